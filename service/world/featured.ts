import type { Beer } from './types';

/** Lists that the search tab offers. */
export const featured: { id: number; title: string; text: string; art: string; sponsored?: true; holds: (beer: Beer) => boolean }[] = [
  {
    id: 1,
    title: 'Slow Thaw Week',
    text: 'Check in any bock before Sunday and thaw out a badge',
    art: 'Slow Thaw',
    sponsored: true,
    holds: beer => beer.style.type_name.startsWith('Bock'),
  },
  {
    id: 2,
    title: 'First Warm Evenings',
    text: 'Saisons and wheat beers for the balcony',
    art: 'Wild Quince',
    holds: beer => beer.style.family === 'wheat' || beer.style.type_name === 'Saison',
  },
  {
    id: 3,
    title: 'Dark and Not Heavy',
    text: 'Stouts and porters under six percent',
    art: 'Night Ferry',
    holds: beer => beer.style.family === 'dark' && beer.abv < 6,
  },
  {
    id: 4,
    title: 'Made Within Earshot',
    text: 'Brewed where you can hear the foghorn',
    art: 'Fog Signal',
    holds: beer => beer.brewery.city === 'Skerrymouth',
  },
];
