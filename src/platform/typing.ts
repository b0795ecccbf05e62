import { Injectable, NgZone, inject } from '@angular/core';

const TEXT_FIELD = 'textarea, input:not([type=checkbox], [type=radio], [type=range])';

/** Whether the user is in the middle of a text: it has the focus, and nothing has been tapped or sent since the last letter. */
@Injectable({ providedIn: 'root' })
export class Typing {
  private field?: EventTarget | null;

  constructor() {
    const follow = ({ type, target, key }: Event & { key?: string }) => {
      if (type === 'input') this.field = (target as Element).matches(TEXT_FIELD) ? target : undefined;
      else if (type !== 'keydown' || key === 'Enter') this.field = undefined;
    };
    inject(NgZone).runOutsideAngular(() => {
      for (const type of ['input', 'keydown', 'submit', 'click']) document.addEventListener(type, follow, { capture: true });
    });
  }

  get isOn(): boolean {
    return !!this.field && this.field === document.activeElement;
  }
}
