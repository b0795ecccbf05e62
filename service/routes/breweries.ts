import { checkinPage } from '../checkin-pages';
import type { Router } from '../router';

export function breweryRoutes({ world, get }: Router): void {
  get('/brewery/checkins/:id', request => {
    const brewery = request.find(world.breweries, 'We do not know this brewery.');
    return checkinPage(request, world, one => one.beer.brewery === brewery && request.canSee(one.by, request.text('type')));
  });

  get('/helpers/brewery_slug/:slug', request => {
    const brewery = [...world.breweries.values()].find(
      one => request.records.brewery(one).brewery_slug === request.param('slug').toLowerCase(),
    );
    return brewery ? { brewery_id: brewery.brewery_id } : {};
  });
}
