import type { Items } from '../src/core/records';

export const dateText = (at: number) => new Date(at).toUTCString().replace('GMT', '+0000');
export const items = <T>(list: T[]): Items<T> => ({ count: list.length, items: list });
export const rounded = (value: number, decimals = 2) => Math.round(value * 10 ** decimals) / 10 ** decimals;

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

/** Whether every word of a search occurs in one of the texts. An empty search matches everything. */
export function matchesSearch(search: string, ...texts: string[]): boolean {
  const text = normalize(texts.join(' '));
  return normalize(search)
    .split(/\s+/)
    .every(word => text.includes(word));
}
