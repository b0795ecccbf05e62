/** "12 Quay Street Porthaven, CW", without what is missing. */
export function addressLine(address: string | undefined, city: string | undefined, state: string | undefined): string {
  return [address, [city, state].filter(Boolean).join(', ')].filter(Boolean).join(' ');
}
