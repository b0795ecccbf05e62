/** The start of a text, at most `limit` UTF-16 code units long. An emoji or accented letter that does not fit is left out whole. */
export function shorten(text: string, limit: number): string {
  if (text.length <= limit) return text;
  return text.slice(0, new Intl.Segmenter().segment(text).containing(limit)!.index);
}
