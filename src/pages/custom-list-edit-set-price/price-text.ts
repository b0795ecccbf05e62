/** Two decimals; null for what is no number. */
export function withCents(price: string | number | null): string | null {
  const amount = parseFloat(String(price));
  return isNaN(amount) ? null : amount.toFixed(2);
}

/** Fills in an amount from its cents, as a cash register does: each digit typed at the end moves the others one place up. */
export function centsFirst(text: string): string {
  const digits = text.replace('.', '').padStart(2, '0');
  return (text && withCents(`${digits.slice(0, -2)}.${digits.slice(-2)}`)) || '';
}
