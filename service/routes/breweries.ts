import type { Router } from '../router';

export function breweryRoutes({ world, get }: Router): void {
  get('/helpers/brewery_slug/:slug', request => {
    const brewery = [...world.breweries.values()].find(
      one => request.records.brewery(one).brewery_slug === request.param('slug').toLowerCase(),
    );
    return brewery ? { brewery_id: brewery.brewery_id } : {};
  });
}
