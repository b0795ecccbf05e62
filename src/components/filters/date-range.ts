import type { Overlays } from '../../navigation/overlays';

/** The periods, in days, that the user's statistics can cover. */
export const ranges = [7, 30, 45, 60, 90];

export function chooseRange(overlays: Overlays, current?: number): Promise<number | undefined> {
  const choices = ranges.map(days => ({ text: `${days} Days`, value: days, checked: days === current }));
  return overlays.sheet('Select a date range', [...choices, { text: 'Cancel' }]);
}
