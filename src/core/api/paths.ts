/**
 * The path of a record: `apiPath('/beer/info', bid)`. Each id becomes one segment, whatever it holds: ids also come from links,
 * pushes and codes, and must not lead to another path. An absent or empty one is left out, as where no name means one's own record.
 */
export function apiPath(path: string, ...ids: (string | number | null | undefined)[]): string {
  return [path, ...ids.filter(id => id != null && id !== '').map(id => segment(String(id)))].join('/');
}

function segment(id: string): string {
  // Addresses treat these two as steps, encoded or not.
  if (id === '.' || id === '..') throw new Error('This is not an id.');
  return encode(id);
}

/** Escapes all but letters, digits, "-", "_", "." and "~". Half an emoji, left over where a text was cut, cannot be encoded. */
export function encode(text: string): string {
  return encodeURIComponent(text.replace(/\p{Surrogate}/gu, '\uFFFD')).replace(
    /[!'()*]/g,
    sign => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`,
  );
}

type Scalar = string | number | boolean;

/** The fields of a query or a form. Absent ones are not sent; false, 0 and the empty text are. */
export type Fields = Record<string, Scalar | readonly Scalar[] | null | undefined>;

export function encodeFields(fields: Fields): string {
  return Object.entries(fields)
    .flatMap(([name, value]) => {
      if (value == null) return [];
      if (typeof value === 'object') return value.map(element => `${encode(name)}[]=${encode(String(element))}`);
      return `${encode(name)}=${encode(String(value))}`;
    })
    .join('&');
}

/** Adds fields to the query that an address may already have. */
export function withQuery(url: string, fields: Fields): string {
  const query = encodeFields(fields);
  return query ? url + (url.includes('?') ? '&' : '?') + query : url;
}
