import { withLatinDigits } from '../../components/text/latin-digits';

/** The decimal separator of the phone's language. */
const ownPoint = withLatinDigits((1.5).toLocaleString()).charAt(1);

/** A number with any usual separators between its digits, and perhaps a currency sign or the dash of "12,-". */
const AMOUNT = /^\s*\p{Sc}?\s*(-?[.,]?\d+(?:[.,'’\s]\d+)*)(?:[.,][-–]?)?\s*\p{Sc}?\s*$/u;

/**
 * Two decimals; null for what is no number. The last separator is a decimal point if one or two digits follow it, and so is the only one
 * if the phone's language uses it that way: "4.999". All others group.
 */
export function withCents(price: string | null, point = ownPoint): string | null {
  const amount = AMOUNT.exec(withLatinDigits(price ?? ''))?.[1];
  if (!amount) return null;
  const [, whole, separator, end] = /^(.*)([^\d-])(\d+)$/.exec(amount) ?? [];
  const hasDecimals = end && (end.length < 3 || (separator === point && /^-?\d*$/.test(whole)));
  return Number(hasDecimals ? `${ungrouped(whole)}.${end}` : ungrouped(amount)).toFixed(2);
}

/** Fills in an amount from its cents, as a cash register does: each digit typed at the end moves the others one place up. */
export function centsFirst(text: string): string {
  const digits = withLatinDigits(text).replace('.', '').padStart(2, '0');
  const amount = parseFloat(`${digits.slice(0, -2)}.${digits.slice(-2)}`);
  return text && !isNaN(amount) ? amount.toFixed(2) : '';
}

const ungrouped = (amount: string): string => amount.replace(/[^\d-]/g, '');
