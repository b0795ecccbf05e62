import { Directive } from '@angular/core';

/** Makes a clickable row usable by keyboard and screen reader: `<beer-item qvTap (click)="…" />`. */
@Directive({
  selector: '[qvTap]',
  host: { class: 'tap', role: 'link', tabindex: '0', '(keydown.enter)': 'click($event)', '(keydown.space)': 'click($event)' },
})
export class Tappable {
  protected click(event: Event): void {
    if (event.target !== event.currentTarget) return;
    event.preventDefault();
    (event.target as HTMLElement).click();
  }
}
