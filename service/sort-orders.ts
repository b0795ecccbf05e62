import type { SortOption } from '../src/core/records';

/** The orders of a list by the key that `sort` names. The first one is the default. */
export type SortOrders<T> = Record<string, { label: string; compare: (a: T, b: T) => number }>;

export function sorted<T>(rows: T[], orders: SortOrders<T>, key: string): T[] {
  const { compare } = Object.hasOwn(orders, key) ? orders[key] : Object.values(orders)[0];
  return [...rows].sort(compare);
}

export const sortOptions = <T>(orders: SortOrders<T>): SortOption[] =>
  Object.entries(orders).map(([sort_key, { label }]) => ({ sort_key, sort_name: label }));
