/**
 * The path of a record: `apiPath('/beer/info', bid)`. Each id is encoded as one segment: ids also come from links, push messages and
 * scanned codes, and must not be able to change the path. A missing or empty id is left out (no user name means "me").
 */
export function apiPath(path: string, ...ids: (string | number | null | undefined)[]): string {
  return [path, ...ids.filter(id => id != null && id !== '').map(id => segment(String(id)))].join('/');
}

function segment(id: string): string {
  // URLs treat "." and ".." as relative segments, even when they are percent-encoded.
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

/** The fields of a query or form. Null and undefined are not sent; false, 0 and "" are. */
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

/** Adds fields to a URL that may already have a query. */
export function withQuery(url: string, fields: Fields): string {
  const query = encodeFields(fields);
  return query ? url + (url.includes('?') ? '&' : '?') + query : url;
}
