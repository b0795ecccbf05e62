import { Component, ElementRef, Input, inject } from '@angular/core';
import { drawings } from './drawings';

export type IconName = keyof typeof drawings;

/** A sign in the colour and size of the text. It comes with the code: Ionic's own fetches each, and draws it after its page. */
@Component({
  selector: 'qv-icon',
  template: '',
  host: { role: 'img', '[attr.aria-label]': 'label', '[attr.aria-hidden]': '!label || null' },
})
export class Icon {
  private readonly host: HTMLElement = inject(ElementRef).nativeElement;

  /** Without one it is decoration. */
  @Input() label?: string;

  @Input({ required: true }) set name(name: IconName) {
    this.host.innerHTML = drawings[name];
  }
}
