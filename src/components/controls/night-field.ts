import { AfterContentInit, Component, ElementRef, Input, inject } from '@angular/core';

/** An input with a floating label, for dark backgrounds: `<label nightField="Username"><input /></label>`. */
@Component({
  selector: 'label[nightField]',
  host: { class: 'night-field' },
  template: '<ng-content select="qv-icon" /><span class="value"><ng-content /><span class="label">{{ nightField }}</span></span>',
})
export class NightField implements AfterContentInit {
  @Input({ required: true }) nightField!: string;

  private readonly host: HTMLElement = inject(ElementRef).nativeElement;

  /** The styles know an empty field by its visible placeholder. */
  ngAfterContentInit(): void {
    this.host.querySelector('input')!.placeholder = ' ';
  }
}
