/*
 * Links accounts to other networks and finds people through them. A link shows as a name in
 * `settings.contact`; Facebook also has a `facebook` object with the token by which `linked` finds
 * the person. Linking and unlinking must keep the two in step. The anonymous routes serve a
 * visitor who has not signed in yet.
 */
import { ApiError } from '../api-error';
import { items } from '../format';
import type { Router } from '../router';
import { isBlocked } from '../world/relationships';
import type { Person } from '../world/types';

/**
 * These names are also the keys of `settings.contact`, which is why `networkNamed` returns the
 * narrow type and not a plain text.
 */
const networks = ['twitter', 'facebook', 'foursquare'] as const;

function networkNamed(name: string): (typeof networks)[number] {
  const network = networks.find(known => known === name);
  if (!network) throw new ApiError('We do not know this network.');
  return network;
}

/** Linked accounts. Facebook is simulated: it always answers with the same profile. */
export function socialAccountRoutes({ world, get, post, anonymous }: Router): void {
  const linked = (token: string): Person | undefined => [...world.people.values()].find(person => person.facebook?.token === token);
  // A token that is already linked signs its owner in with the account's access token; an unknown
  // one leads to a new account.
  anonymous.post('/account/checksocial', request => {
    const person = linked(request.text('social_token'));
    return person ? { result: 'existing', access_token: person.token } : { result: 'new', email: '' };
  });
  anonymous.post('/helpers/facebook_call', request => ({
    id: '70210',
    name: 'Fenna Brook',
    first_name: 'Fenna',
    last_name: 'Brook',
    email: 'fenna@skerrymouth.example',
    birthday: '04/17/1990',
    picture: { data: { url: request.records.address('/pictures/people/miraholt'), is_silhouette: false } },
  }));
  get('/helpers/facebook_permissions', request => {
    if (!request.caller.facebook) throw new ApiError('No Facebook account is linked.', 404);
    return { data: [{ permission: 'publish_actions', status: 'granted' }] };
  });
  post('/account/addsocial', request => {
    const token = request.text('social_token');
    const owner = linked(token);
    // Linking one's own account again is allowed and refreshes the stored token and name.
    if (owner && owner !== request.caller) throw new ApiError('This Facebook account is linked to somebody else.');
    // Sharing of badges is switched on at the first link only. This has to come before the contact
    // name is set below, or each link would look like a repeated one. Somebody who turned sharing
    // off and links again keeps it off.
    if (!request.caller.settings.contact.facebook) request.caller.settings.settings.badge.badges_to_facebook = 1;
    request.caller.facebook = { token, id: request.text('account_id') };
    request.caller.settings.contact.facebook = request.text('account_name');
    return {};
  });
  post('/account/removesocial', request => {
    const network = networkNamed(request.text('social_type'));
    // An empty name means not linked, and also takes the person out of the contact search.
    request.caller.settings.contact[network] = '';
    // Just Facebook keeps a token; without this line the person would still be found by it.
    if (network === 'facebook') request.caller.facebook = undefined;
    return {};
  });

  // The networks are simulated: the caller's contacts there are all users who have linked that network.
  get('/search/social/:network', request => {
    const network = networkNamed(request.param('network'));
    const { caller, records } = request;
    // Leaves out the caller and anyone for whom `isBlocked` holds.
    const contacts = [...world.people.values()].filter(
      person => person.settings.contact[network] && person !== caller && !isBlocked(caller, person),
    );
    return items(contacts.map(person => ({ user: records.user(person) })));
  });
}
