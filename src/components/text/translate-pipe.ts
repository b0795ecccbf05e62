import { Pipe, PipeTransform, inject } from '@angular/core';
import { TranslateService } from '../../core/settings/translate-service';

/** The text of a key in the user's language. */
@Pipe({ name: 'translate' })
export class TranslatePipe implements PipeTransform {
  private readonly translateSvc = inject(TranslateService);

  transform(key: string | null | undefined): string {
    return key ? this.translateSvc.instant(key) : '';
  }
}
