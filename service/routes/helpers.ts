/*
 * Answers the calls the app makes at its start, mostly with fixed values, along with small lookups
 * and the tiles of the featured lists. `taken` is the shared reply for calls that are accepted
 * without keeping anything. Of the state touched here only the caller's hidden tiles change; the
 * tile route reads them back on its next call.
 */
import type { DiscoverTile } from '../../src/core/records';
import type { Api } from '../api';
import { items } from '../wire';
import { countries } from '../world/countries';
import { town } from '../world/places';
import { hash } from '../world/random';
import { featured } from '../world/featured';

/** What the app asks at its start, and small services to it. */
export function helpers({ world, get, post, open }: Api): void {
  const taken = () => ({});

  open.get('/ping', taken);
  // An id is the country's place in the table, counted from 1, so inserting a country in the
  // middle would shift the ids of all those after it.
  open.get('/helpers/list_user_countries', () => items(countries.map((country_name, index) => ({ country_id: index + 1, country_name }))));
  open.post('/helpers/store_app_opens', taken);

  // Every user name except `newcomer` counts as having a verified email address.
  get('/helpers/appInit', ask => ({
    settings: { user: { settings: { checkin: ask.caller.settings.settings.checkin } } },
    servingTypes: ask.show.servings(),
    appConfig: [{ name: 'local_badge_setting_tile', setting: true }],
    emailVerify: { is_email_verified: ask.caller.user_name !== 'newcomer' },
    features: { check_in_comment_extend: false, comment_extended: false },
  }));
  get('/helpers/appKeys', () => ({ algolia: { app_id: 'quorvel', search_key: 'local' } }));
  // Every caller gets the town's coordinates; nothing in the request is looked at.
  get('/helpers/ip', () => ({ http_code: 200, data: { latitude: town.lat, longitude: town.lng } }));
  get('/helpers/brewery_slug/:slug', ask => {
    // The slug exists only on the built record, so a record is made for each brewery until one
    // matches. Only the sent slug is lower-cased, so a match depends on the record's slug being in
    // lower case. An unknown slug gives an empty object, not an error.
    const brewery = [...world.breweries.values()].find(one => ask.show.brewery(one).brewery_slug === ask.param('slug').toLowerCase());
    return brewery ? { brewery_id: brewery.brewery_id } : {};
  });
  // Base 36 writes the hash with digits and letters, which keeps the tag short: 1295 would become
  // `zz`.
  post('/helpers/shorten', ask => ({ domain: ask.show.address('/s'), data: { tag: hash(ask.text('url')).toString(36) } }));
  get('/account/messages', () => items([]));
  for (const path of [
    '/account/hidemessage/:id',
    '/helpers/store_user_app_version',
    '/helpers/updatelocation',
    '/helpers/store_push',
    '/helpers/log_photo_errors',
    '/helpers/track_facebook_social_share/:id',
  ]) {
    post(path, taken);
  }

  get('/helpers/cms', ask => {
    const tiles = featured.map((list): DiscoverTile => ({
      discover_id: list.id,
      item_title: list.title,
      item_description: list.text,
      images: { icon: { url: ask.show.address(`/pictures/tiles/${list.id}`) } },
      view_type: 'list',
      target_url: `/featured/${list.id}`,
      template_type: 'beers',
    }));
    // The index links a tile to its list, so `tiles` must keep the order and length of `featured`.
    // Regular tiles are shown even if their id was hidden.
    const sponsored = tiles.filter((tile, index) => featured[index].sponsored && !ask.caller.hiddenTiles.has(tile.discover_id));
    return { sponsored: items(sponsored), regular: items(tiles.filter((_, index) => !featured[index].sponsored)) };
  });
  post('/helpers/hideTile', ask => {
    ask.caller.hiddenTiles.add(ask.number('discover_id') ?? 0);
    return {};
  });
  get('/featured/:id', ask => {
    const list = ask.find(new Map(featured.map(one => [one.id, one])), 'This list is no longer here.');
    // The cut to 25 comes before the records are built, so no record is made for a beer that is
    // not sent.
    const beers = [...world.beers.values()].filter(beer => !beer.retired && list.holds(beer)).slice(0, 25);
    return { title: list.title, items: beers.map(beer => ask.show.beerItem(beer)) };
  });
}
