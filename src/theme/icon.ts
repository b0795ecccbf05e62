import { Component, ElementRef, Input, inject } from '@angular/core';
import { drawings } from './drawings';

export type IconName = keyof typeof drawings;

/** An icon in the colour and size of the text. Icons are bundled: `ion-icon` fetches each one and draws it after its page. */
@Component({
  selector: 'qv-icon',
  template: '',
  host: { role: 'img', '[attr.aria-label]': 'label', '[attr.aria-hidden]': '!label || null' },
})
export class Icon {
  private readonly host: HTMLElement = inject(ElementRef).nativeElement;

  /** Without a label the icon is decorative, and hidden from screen readers. */
  @Input() label?: string;

  @Input({ required: true }) set name(name: IconName) {
    this.host.innerHTML = drawings[name];
  }
}
