/*
 * Follows badges from being earned to being shared: the overview, a pack, the list of another
 * user, the detail page and the share sheet. The tests open a page directly with its parameters,
 * or reach it by clicks where the way there is part of the check. Only the first test changes the
 * data, with check-ins sent straight to the service before the last one is made in the app.
 */
import { expect, openPage, openTab, refuse, test, tokenOf } from './app';

test.use({ permissions: ['geolocation'], geolocation: { latitude: 55.42, longitude: -1.6 } });

test('a badge that a check-in earns stands in the overview, and tells what earned it and what the next level takes', async ({
  newcomer: app,
}) => {
  const params = await tokenOf(app, 'newcomer');
  // Four of the five check-ins go straight to the service. The fifth is made in the app, because
  // only there do the cards for the earned badge appear.
  for (const bid of [5013, 5014, 5019, 5020]) await app.request.post('/v4/checkin/add', { params, form: { bid } });
  await openPage(app, 'BeerPage', { beer: { bid: 5012 } });
  await app.locator('page-beer').getByRole('button', { name: 'Check-in', exact: true }).click();
  await app.locator('page-checkin ion-footer').getByRole('button', { name: 'Check-in', exact: true }).click();
  await expect(app.locator('page-cheers')).toContainText('Hop Scotch (Level 1)');
  await app.getByRole('button', { name: 'Close All Cards' }).click();

  await openTab(app, 'Profile');
  await app.locator('profile-badges').getByRole('button', { name: 'SEE ALL' }).click();
  const beerBadges = app.locator('page-badges .card', { hasText: 'Beer Badges' });
  await expect(beerBadges).toContainText('2 of 18 Unlocked');
  // The newest badge stands first, so this has to be the one just earned.
  const newest = beerBadges.locator('badge-grid-horizontal').first();
  await expect(newest).toContainText('Hop Scotch (Level 1)');
  await newest.click();

  const badge = app.locator('page-badge-detail');
  await expect(badge).toContainText('Next Level Hint: Drink five more pale ales or IPAs.');
  // The five check-ins that earned level 1 don't count again: the next level starts at 0 of 5.
  await expect(badge).toContainText('You have 0 of 5 check-ins toward the next level.');
  await expect(badge.locator('.card', { hasText: 'Unlocked' }).locator('beer-item')).toContainText('Fog Signal');
  await expect(badge.locator('status-list beer-item')).toHaveCount(5);
  await badge.locator('status-list beer-item', { hasText: 'Gull With a Plan' }).click();
  // The beer page opened at the start may still be in the document, hence the last one.
  await expect(app.locator('page-beer').last()).toContainText('Gull With a Plan');
});

test('somebody without a local badge is invited to those nearby, but only on the own page', async ({ newcomer: app }) => {
  // The two pages end up on top of each other, the user's own one last, so that its button can be
  // clicked.
  for (const authUser of [false, true]) {
    await openPage(app, 'BadgesPage', { username: 'newcomer', authUser });
    await expect(app.locator('page-badges').last()).toContainText('0 of 18 Unlocked');
  }
  const invitation = app.getByRole('button', { name: 'See Nearby', includeHidden: true });
  // Hidden buttons are counted too. A single one shows that the covered page for `authUser: false`
  // has none.
  await expect(invitation).toHaveCount(1);
  await invitation.click();
  await expect(app.locator('page-local-badges')).toContainText('Regular at the Quay');
});

test('a pack shows its badges, and a locked one its hint and progress', async ({ app }) => {
  await openPage(app, 'BadgesPage', { username: 'demo', authUser: true });
  await app.getByRole('button', { name: /Coast Path/ }).click();
  const pack = app.locator('page-badge-pack');
  await expect(pack.locator('badge-tile')).toHaveCount(8);
  await pack.getByRole('button', { name: 'Low Beam' }).click();
  const badge = app.locator('page-badge-detail');
  await expect(badge).toContainText('Hint: Check in at eight different pubs.');
  await expect(badge).toContainText('You have 7 of 8 check-ins toward this badge.');
  // Only an earned badge can be shared.
  await expect(badge.getByRole('button', { name: 'share' })).toHaveCount(0);
});

test("a badge that only the user has stays locked in somebody else's list", async ({ app }) => {
  await openPage(app, 'BadgeListPage', { username: 'newcomer', segment: 'beer', authUser: false });
  const tile = app.locator('page-badge-list').getByRole('button', { name: /^Pucker Up/ });
  await tile.click();
  // The detail page tells of the signed-in user, who has this badge, while the list belongs to
  // somebody who doesn't.
  await expect(app.locator('page-badge-detail')).toContainText('Unlocked');
  await app.goBack();
  // A string has to match the whole text, so anything added to the tile after the visit would
  // fail.
  await expect(tile).toHaveText('Pucker Up');
});

test('a badge that cannot be loaded keeps what is known, and loads when asked again', async ({ app }) => {
  // Only the first request is refused, so the second attempt below gets a real answer.
  await refuse(app, '**/badges/status/**', 1);
  // The parameters hold little more than the name, which is all the page can show when loading
  // fails.
  await openPage(app, 'BadgeDetailPage', { badge: { badge_id: 5, user_badge_id: 0, badge_name: 'Style Council' } });
  await expect(app.locator('ion-alert')).toContainText('Not now.');
  await app.getByRole('button', { name: 'OK' }).click();
  const badge = app.locator('page-badge-detail');
  await expect(badge).toContainText('Style Council');
  // A failed request must not look like a badge that has no status.
  await expect(badge).not.toContainText('There is no status available');
  await badge.getByRole('button', { name: 'Try again?' }).click();
  await expect(badge).toContainText('Your Style List');
  await badge.getByRole('button', { name: /^IPA - Hazy/ }).click();
  await expect(app.locator('page-user-beer-list beer-item').first()).toContainText('IPA - Hazy');
});

test.describe('on a phone', () => {
  test.use({ device: 'android' });

  test('an earned badge is shared on the networks', async ({ app, phone }) => {
    phone.state.apps.push('com.instagram.android');
    await openPage(app, 'BadgesPage', { username: 'demo', authUser: true });
    await app.getByRole('button', { name: /^Heron Watch/ }).click();
    // Opens the sheet anew for each network.
    const choose = async (network: string) => {
      await app.locator('page-badge-detail').getByRole('button', { name: 'share' }).click();
      await app.locator('ion-action-sheet').getByRole('button', { name: network }).click();
    };
    await choose('Twitter');
    // The call to the plugin follows some time after the click. Polling also makes sure that there
    // is an entry before the first is read.
    await expect.poll(() => phone.asked('InAppBrowser.openInExternalBrowser')).toHaveLength(1);
    const { url } = phone.asked('InAppBrowser.openInExternalBrowser')[0] as { url: string };
    expect(new URL(url).searchParams.get('text')).toBe('I just earned the "Heron Watch" badge on Quorvel');
    // The link travels in its own parameter, apart from the text, and ends in a number, as in
    // "/b/12".
    expect(new URL(url).searchParams.get('url')).toMatch(/\/b\/\d+$/);

    await choose('Instagram');
    // Instagram has a step in between that has to be confirmed before the share starts.
    await app.getByRole('button', { name: 'OK' }).click();
    await expect.poll(() => phone.asked('Share.share')).toHaveLength(1);
    // The text goes by way of the clipboard. The list covers the whole test, so it also shows that
    // sharing to Twitter wrote nothing there.
    expect(phone.asked('Clipboard.write')).toEqual([
      { string: 'I just earned the "Heron Watch" badge on @quorvel #quorvel #quorvelbadge' },
    ]);
  });
});
