/*
 * Leads one user through the app in a single long test, which the projects of the config run as a
 * browser and as an iPhone. The steps share one session, and each begins where the one before it
 * ended. The scroll position read before the check-in is compared after it, and the text of that
 * check-in is what the comment step looks for. So a step cannot be moved or run alone.
 */
import { expect, test } from './webkit';

/** For each tab, something that leads to another page. */
const tabs = [
  { tab: 'Discover', row: 'page-discover start-view button', page: 'page-verified-venue-list' },
  { tab: 'Activity', row: 'page-activity [aria-label="view details"]', page: 'page-checkin-detail' },
  { tab: 'Maps', row: 'page-map map-venue-card venue-item', page: 'page-venue' },
  { tab: 'Profile', row: 'page-profile [aria-label^=friends]', page: 'page-friends' },
  { tab: 'Inbox', row: 'page-inbox notification-row', page: 'page-checkin-detail' },
];

test('the main road leads from the sign-in to a refreshed feed', async ({ app, device, service }) => {
  await test.step('sign in', async () => {
    await app.type('[name=username]', 'demo');
    await app.type('[name=password]', 'demo');
    await app.tap('button', 'Log in');
    await app.tap('button', 'Next');
    await app.tap('button', "Let's Go!");
  });

  for (const { tab, row, page } of tabs)
    await test.step(`open ${tab} for the first time, and a page in it`, async () => {
      await app.tap(`.tab-bar [aria-label^=${tab}]`);
      await app.tap(row);
      await app.see(`${page} [aria-label=Back]`);
      // There the comment box has the place of the tab bar.
      if (page === 'page-checkin-detail') await app.expectGone('.tab-bar');
      // The browser run goes back through the history, the iPhone run by the button in the page.
      if (device === 'browser') await app.goBack();
      else await app.tap(`${page} [aria-label=Back]`);
      await app.see(row);
      // The row alone would not show that going back kept the tab selected.
      await app.see(`.tab-bar [aria-label^=${tab}][aria-selected=true]`);
    });

  const beers = 'page-user-beer-list beer-item';
  let place: number;
  await test.step('look through the own beers', async () => {
    await app.tap('.tab-bar [aria-label^=Profile]');
    await app.tap('page-profile .figure', 'Unique');
    await app.scrollTo(`${beers}:nth-of-type(25)`);
    // Row 45 is waited for only after the list has moved to row 25, so that rows which load on
    // scrolling have a reason to come.
    place = await app.scrollTo(`${beers}:nth-of-type(45)`);
  });

  await test.step('find a beer and check it in', async () => {
    await app.tap('.tab-bar [aria-label=Discover]');
    await app.type('page-discover input', 'lant');
    await app.tap('page-discover beer-item', 'Lantern Hill Pale Ale');
    await app.tap('page-beer button', 'Check-in');
    await app.type('page-checkin textarea', 'Bitter in a good way.');
    await app.tap('page-checkin ion-button', 'Save');
    await app.tap('page-checkin ion-footer button', 'Check-in');
    await app.tap('page-cheers button', 'Close All Cards');
    await app.see('page-activity checkin-content', 'Bitter in a good way.');
  });

  await test.step('find the own beers where they were left, though this one has moved to the top', async () => {
    await app.tap('.tab-bar [aria-label^=Profile]');
    // The list is still scrolled far down, so its first row is out of sight: `see` would wait for
    // it in vain, while `expectText` reads it anyway. It also makes sure that the new row is in
    // before the position is measured.
    await app.expectText(`${beers}:first-of-type`, 'Lantern Hill Pale Ale');
    expect(await app.scrollTop(beers)).toBe(place);
    await app.tap('.tab-bar [aria-label^=Activity]');
  });

  await test.step('comment on it', async () => {
    await app.tap('page-activity [aria-label="view details"]');
    await app.see('page-checkin-detail checkin-notes', 'Bitter in a good way.');
    await app.type('page-checkin-detail textarea', 'And cold.');
    await app.tap('page-checkin-detail [aria-label="Send comment"]');
    await app.see('page-checkin-detail checkin-comment', 'And cold.');
    await app.tap('page-checkin-detail [aria-label=Back]');
  });

  await test.step('refresh the feed', async () => {
    const post = async (path: string, form: Record<string, string>) =>
      (await (await fetch(`${service}/v4/${path}`, { method: 'POST', body: new URLSearchParams(form) })).json()).response;
    // Another user checks in straight at the service, so the app has not made this change itself.
    const { access_token } = await post('xauth', { user_name: 'joelindner', user_password: 'joelindner' });
    await post(`checkin/add?access_token=${access_token}`, { bid: '5012', shout: 'Guess where I am.' });
    // On the iPhone a pull stretches the list only if it starts at scroll position 0, so the feed
    // must be at its top here.
    await app.pull('page-activity checkin-content');
    await app.see('page-activity checkin-content', 'Guess where I am.');
  });
});
