/** Items by key, in the order of their first appearance. Items whose key is `undefined` are left out. */
export function groupBy<T, K>(all: Iterable<T>, keyOf: (item: T) => K | undefined): [K, T[]][] {
  const groups = new Map<K, T[]>();
  for (const item of all) {
    const key = keyOf(item);
    if (key === undefined) continue;
    if (!groups.has(key)) groups.set(key, []);
    groups.get(key)?.push(item);
  }
  return [...groups];
}

/** The member with a name that came from outside. "constructor" and the like, which every object has, are no members. */
export const memberNamed = <T>(record: Record<string, T>, name: string): T | undefined =>
  Object.hasOwn(record, name) ? record[name] : undefined;
