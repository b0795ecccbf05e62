import type { NdefRecord } from '../../platform/nfc';

const WELL_KNOWN = 1;
const PREFIXES = ['', 'http://www.', 'https://www.', 'http://', 'https://'];

/** The text of a tag's first record. */
export function readTag([record]: Pick<NdefRecord, 'tnf' | 'type' | 'payload'>[]): string | undefined {
  if (!record) return undefined;
  const payload = new Uint8Array(record.payload);
  const type = record.tnf === WELL_KNOWN ? String.fromCharCode(...record.type) : '';
  if (type === 'U') return (PREFIXES[payload[0]] ?? '') + decode(payload.slice(1));
  if (type === 'T') {
    // The first byte holds the encoding and the length of the language code that follows it.
    const isUtf16 = payload[0] >= 0x80;
    return decode(payload.slice(1 + (payload[0] & 0x3f)), isUtf16 ? 'utf-16be' : 'utf-8');
  }
  return decode(payload);
}

const decode = (bytes: Uint8Array, encoding = 'utf-8'): string => new TextDecoder(encoding).decode(bytes);
