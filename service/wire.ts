/*
 * Puts dates, lists and names into the forms that replies and web addresses use.
 */
import type { Items } from '../src/core/records';

/**
 * For example, 0 becomes "Thu, 01 Jan 1970 00:00:00 +0000".
 */
export const dateText = (at: number) => new Date(at).toUTCString().replace('GMT', '+0000');
export const items = <T>(list: T[]): Items<T> => ({ count: list.length, items: list });

/**
 * NFD does not split these letters, so removing accents would leave them as they are. The keys
 * must match the character class in `plain`, or a letter turns into "undefined".
 */
const special: Record<string, string> = { ø: 'o', æ: 'ae', ł: 'l', ß: 'ss', '’': "'" };

/** Without capitals and accents. */
export const plain = (text: string) =>
  text
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/[øæłß’]/g, letter => special[letter]);

/** A name as it stands in web addresses. */
export const slug = (name: string) =>
  plain(name)
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');
