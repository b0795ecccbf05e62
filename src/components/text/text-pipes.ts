import { Pipe, PipeTransform } from '@angular/core';
import pluralize from 'pluralize';
import { shorten } from './shorten';

pluralize.addIrregularRule('has', 'have');

/**
 * The singular or plural of an English word: `'other' | pluralize: count`. Its rules are large, so what the first page shows does without.
 */
@Pipe({ name: 'pluralize' })
export class PluralizePipe implements PipeTransform {
  transform(word: string, count: number, inclusive = false): string {
    return pluralize(word, count, inclusive);
  }
}

/** Line feeds as markup, for `[serverText]`. */
@Pipe({ name: 'lineBreak' })
export class LineBreakPipe implements PipeTransform {
  transform(text: string | null | undefined): string {
    return text?.replaceAll('\n', '<br />') ?? '';
  }
}

@Pipe({ name: 'truncate' })
export class TruncatePipe implements PipeTransform {
  transform(text: string, limit: number | string = 500, suffix = '...'): string {
    const length = parseInt(String(limit), 10);
    return text.length > length ? shorten(text, length) + suffix : text;
  }
}
