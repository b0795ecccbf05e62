import type { World } from '../world/world';
import { lookup } from './lookup';

/** The beers that carry each code. Breweries often keep the code of a beer for its next vintage. */
const confirmed: Record<string, string[]> = {
  '5901234123457': ['Lantern Hill Pale Ale'],
  '5012345678900': ['Frost on the Anvil', 'Frost on the Anvil (2023)', 'Frost on the Anvil (2024)'],
};

/** Codes whose beer people disagree about. */
const proposed: Record<string, string[]> = {
  '4006381333931': ['Fog Signal', 'Fog Signal: Extra Fog'],
  '9780201379624': ['Night Ferry'],
};

export function seedBarcodes(world: World): void {
  const { beer } = lookup(world);
  const beers = (names: string[]) => new Set(names.map(beer));
  for (const [code, names] of Object.entries(confirmed)) world.barcodes.set(code, { confirmed: beers(names), proposed: new Set() });
  for (const [code, names] of Object.entries(proposed)) world.barcodes.set(code, { confirmed: new Set(), proposed: beers(names) });
}
