import type { Router } from '../router';

export function breweryRoutes({ world, get }: Router): void {
  get('/helpers/brewery_slug/:slug', request => {
    // A landing name is one word: the slug without its dashes.
    const word = (slug = '') => slug.toLowerCase().replaceAll('-', '');
    const brewery = [...world.breweries.values()].find(
      one => word(request.records.brewery(one).brewery_slug) === word(request.param('slug')),
    );
    return brewery ? { brewery_id: brewery.brewery_id } : {};
  });
}
