export type Fields = Record<string, unknown>;

export const isRecord = (value: unknown): value is Fields => !!value && typeof value === 'object' && !Array.isArray(value);

/** How the API says that there is no such record. */
export const isNothing = (value: unknown): boolean => value === undefined || value === null || (Array.isArray(value) && !value.length);

/** Both records in one, field by field at any depth. The newer one wins, and its arrays replace the older ones whole. Changes neither. */
export function merged<A extends object, B extends object>(older: A, newer: B): A & B {
  const result = { ...older } as Fields;
  for (const [key, value] of Object.entries(newer)) {
    const held = result[key];
    if (isRecord(value)) result[key] = merged(isRecord(held) ? held : {}, value);
    else if (value !== undefined) result[key] = Array.isArray(value) ? [...value] : value;
  }
  return result as A & B;
}
