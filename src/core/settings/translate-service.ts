import { Injectable } from '@angular/core';
import { translations } from './translations';

@Injectable({ providedIn: 'root' })
export class TranslateService {
  private lang = '';

  use(lang: string): void {
    this.lang = lang;
  }

  /** A key without a text is shown as it is. */
  instant(key: string): string {
    return translations[this.lang]?.[key] || key;
  }
}
