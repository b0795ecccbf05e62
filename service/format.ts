import type { Items } from '../src/core/records';

export const dateText = (at: number) => new Date(at).toUTCString().replace('GMT', '+0000');
export const items = <T>(list: T[]): Items<T> => ({ count: list.length, items: list });

const special: Record<string, string> = { ø: 'o', æ: 'ae', ł: 'l', ß: 'ss', '’': "'" };

/** Lower case and without accents, for comparing texts. */
export const normalize = (text: string) =>
  text
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/[øæłß’]/g, letter => special[letter]);

/** A name as it appears in URLs. */
export const slug = (name: string) =>
  normalize(name)
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');
