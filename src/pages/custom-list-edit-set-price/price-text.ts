/** Two decimals; null for what is no number. A comma before three digits groups thousands; any other is a decimal point. */
export function withCents(price: string | null): string | null {
  const amount = parseFloat((price ?? '').replace(/,(?=\d{3}(\D|$))/g, '').replace(',', '.'));
  return isNaN(amount) ? null : amount.toFixed(2);
}

/** Fills in an amount from its cents, as a cash register does: each digit typed at the end moves the others one place up. */
export function centsFirst(text: string): string {
  const digits = text.replace('.', '').padStart(2, '0');
  return (text && withCents(`${digits.slice(0, -2)}.${digits.slice(-2)}`)) || '';
}
