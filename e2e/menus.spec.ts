/*
 * These tests follow a venue's menus through two kinds of view: cards with sections, and a flat
 * list of beers as soon as a search, filter or sort order applies. Each step checks the headings,
 * beers and summary on the page, and often the request behind them as collected by
 * watchRequests(). Refused and held requests show what stays on the page when a load fails or is
 * overtaken. The shared helpers from ./lists operate the search box and the filter panel.
 */
import type { Page } from '@playwright/test';
import { dismiss, earnNothing, expect, hold, openPage, openTab, refresh, refuse, test, waitForQuiet } from './app';
import { applyFilter, button, scrollToEnd, search } from './lists';

/**
 * The id and slug return in the expected requests and shared links below, so they have to change
 * together.
 */
const shop = { venue_id: 308, venue_name: 'Bottle & Barometer', venue_slug: 'bottle-barometer' };

const menus = (page: Page) => page.locator('page-menus');
const cards = (page: Page) => menus(page).getByRole('heading', { level: 2 });
const beers = (page: Page) => menus(page).locator('menu-item');
const summary = (page: Page) => menus(page).locator('.applied-filters');
/**
 * These headings stand for the view with sections. In the flat list there are none, which is how
 * the tests tell the two apart.
 */
const shopCards = ['All Menus', 'The Fridge', 'The Shelves'];

/** Collects the requests for menus, without their common start and the token. */
function watchRequests(page: Page): string[] {
  // The array is returned at once and goes on filling. From
  // `/inventory/view/308?track=false&access_token=x` it keeps `view/308?track=false`, and other
  // addresses add nothing.
  const requests: string[] = [];
  page.on('request', request => requests.push(...(request.url().match(/(?<=\/inventory\/).*(?=&access_token)/) ?? [])));
  return requests;
}

test('at the bar: from the venue to its menu to a check-in there', async ({ app }) => {
  await openPage(app, 'VenuePage', { venue: { venue_id: 301 } });
  await app.locator('page-venue').getByRole('button', { name: 'Menus' }).click();
  await expect(cards(app)).toHaveText(['All Menus', 'On Tap', 'To Take Home']);
  const beer = beers(app).first();
  await expect(beer).toContainText(/New\s*Kilt Trip.*Half Pint\s*£ \d\.\d0/);

  await beer.getByText('Half Pint').click();
  await expect(app.locator('page-beer')).toContainText('Kilt Trip');
  await app.locator('page-beer').getByRole('button', { name: 'Back' }).click();

  await beer.getByRole('button', { name: 'more' }).click();
  await app.locator('ion-action-sheet').getByRole('button', { name: 'Check-in', exact: true }).click();
  const form = app.locator('page-checkin');
  // The button to remove the location shows that the form already carries the venue whose menu the
  // user came from.
  await expect(form.getByRole('button', { name: 'remove location' })).toBeVisible();
  await earnNothing(app);
  await form.locator('ion-footer').getByRole('button', { name: 'Check-in', exact: true }).click();
  await expect(app.getByText(/^Success!/)).toBeVisible();
  await expect(app.locator('page-activity checkin-content').first()).toContainText(/Kilt Trip.*Quay & Barrel|Quay & Barrel.*Kilt Trip/);
});

test('the end of a long menu is laid out when the user gets near it', async ({ app }) => {
  await openPage(app, 'MenusPage', { venue: shop });
  // With this option checkVisibility() returns false for content that the browser skips under
  // `content-visibility: auto`, although the element is in the document.
  const isLaidOut = () =>
    beers(app)
      .last()
      .evaluate(beer => beer.checkVisibility({ contentVisibilityAuto: true }));
  // The list has to be there first, and its start in view, before the end can be tested as not
  // laid out.
  await expect(beers(app).first()).toBeVisible();
  expect(await isLaidOut()).toBe(false);
  await beers(app).last().scrollIntoViewIfNeeded();
  await expect(beers(app).last()).toBeInViewport();
  expect(await isLaidOut()).toBe(true);
});

test('filters, sort order and search work together', async ({ app }) => {
  const requests = watchRequests(app);
  // The request for the plain sections. It leaves out the choices for the filters, which need not
  // be fetched again once they are there.
  const sections = 'view/308?format=pagination&s_limit=15&s_offset=0&track=false';
  // Just the first load fails. The retry must ask for the filter choices again, since the failed
  // one brought none.
  await refuse(app, '**/inventory/view/**', 1);
  await openPage(app, 'MenusPage', { venue: shop });
  await dismiss(app);
  await button(menus(app), 'Try again?').click();
  await expect(cards(app)).toHaveText(shopCards);
  expect(requests.at(-1), 'the choices are still wanted').toContain('styles=true&breweries=true&countries=true');

  await search(menus(app), 'ipa');
  await expect(summary(app)).toContainText(/SHOWING \d+ FILTERED RESULTS FOR\s*"IPA"/);
  await applyFilter(menus(app), 'Filter by Brewery', 'Drumlin Beerworks');
  await applyFilter(menus(app), 'Sort by', 'Highest ABV');
  // A count of zero would also hold for an empty list, so the next check makes sure that there are
  // beers.
  await expect(beers(app).filter({ hasNotText: /Drumlin Beerworks\s*IPA/ })).toHaveCount(0);
  await expect(beers(app).first()).toBeVisible();
  await expect
    .poll(() => requests.at(-1))
    .toMatch(/^searchmenu\/308\?q=format=pagination&q=ipa&brewery_id=\d+&sort=highest_abv&track=false$/);

  // A cancelled search takes the filters with it, and does not come back with the next one.
  await button(menus(app), 'Cancel search').click();
  await expect(cards(app)).toHaveText(shopCards);
  await expect(summary(app)).toHaveCount(0);
  await applyFilter(menus(app), 'Sort by', 'Highest ABV');
  await expect(beers(app)).toHaveCount(15);
  // A sort order alone uses the ordinary view in flat form. Neither the search text nor the
  // brewery from before may turn up in it.
  expect(requests.at(-1)).toBe('view/308?format=flat_containers&sort=highest_abv&s_limit=15&s_offset=0&track=false');
  // A page holds 15 beers, so reaching the end once makes 30.
  await scrollToEnd(menus(app));
  await expect(beers(app)).toHaveCount(30);

  // A page that is overtaken by a search is dropped.
  const release = await hold(app, '**/inventory/view/*offset=30*');
  // The page must really be under way before the search overtakes it, hence the wait for its
  // request.
  await Promise.all([app.waitForRequest(/&offset=30/), scrollToEnd(menus(app))]);
  await search(menus(app), 'morning shift');
  await expect(beers(app)).toHaveCount(1);
  // The old page arrives now. Its beers must not be added to the single search result.
  await Promise.all([app.waitForResponse(/&offset=30/), release()]);
  // When this search fails, the previous beer stays, but the summary goes because it would
  // describe another search.
  await refuse(app, '**/inventory/searchmenu/**', 1);
  await search(menus(app), 'fog');
  await dismiss(app);
  await expect(beers(app)).toHaveText([/Morning Shift/]);
  await expect(summary(app), 'these are not the beers for that').toHaveCount(0);

  // A search without a match keeps its summary and says that nothing was found, rather than
  // falling back to the cards.
  await search(menus(app), 'lemonade');
  await expect(summary(app)).toContainText('SHOWING 0 FILTERED RESULTS');
  await expect(menus(app)).toContainText('No beers found.');
  await expect(cards(app)).toHaveCount(0);

  // The results go with the last filter, whether it is unset or cleared.
  await search(menus(app), '');
  await expect(cards(app)).toHaveText(shopCards);
  await applyFilter(menus(app), 'Sort by', 'Name');
  await expect(cards(app)).toHaveCount(0);
  // A plain string would match any name that contains it, so the pattern pins the entry down to
  // exactly All.
  await applyFilter(menus(app), 'Sort by', /^All$/);
  await expect(cards(app)).toHaveText(shopCards);
  await applyFilter(menus(app), 'Filter by Country', 'United Kingdom');
  await expect(cards(app)).toHaveCount(0);
  await button(menus(app), 'filters').click();
  await button(menus(app), 'Clear').click();
  await expect(cards(app)).toHaveText(shopCards);
  expect(requests.at(-1)).toBe(sections);
});

test('a chosen menu shows itself alone, and search and filters show the beers of all menus', async ({ app }) => {
  const title = menus(app).locator('ion-title');
  // Before choosing, `marked` is compared with the entry the chooser shows as current.
  const choose = async (marked: string, name: string) => {
    await button(menus(app), 'Menus').click();
    await expect(app.locator('page-menu-filter').getByRole('radio', { checked: true })).toHaveText(marked);
    await app.locator('page-menu-filter').getByText(name).click();
  };
  await openPage(app, 'MenusPage', { venue: shop });
  await applyFilter(menus(app), 'Filter by Brewery', 'Drumlin Beerworks');
  await expect(beers(app)).toHaveCount(6);
  // The search narrows the brewery's beers further, from 6 to 3, so both conditions apply.
  await search(menus(app), 'ipa');
  await expect(beers(app)).toHaveCount(3);

  // Choosing a menu clears the search and the filter, in the controls as well as in the results.
  await choose('All Menus', 'The Shelves');
  await expect(cards(app)).toHaveText(['The Shelves']);
  await expect(menus(app).getByRole('searchbox')).toHaveValue('');
  await expect(summary(app)).toHaveCount(0);
  await button(menus(app), 'filters').click();
  await expect(menus(app).getByRole('button', { name: 'Filter by Brewery' })).toContainText('All');

  await search(menus(app), 'ipa');
  // There are 9 matches instead of the earlier 3, because the brewery filter is gone and the
  // search covers all menus despite the chosen one.
  await expect(beers(app)).toHaveCount(9);
  await expect(title).toHaveText('All Menus');
  await expect(menus(app).locator('dropdown-filters')).toBeHidden();
  // Cancelling leads back to the menu chosen before the search, not to all menus.
  await button(menus(app), 'Cancel search').click();
  await expect(cards(app)).toHaveText(['The Shelves']);
  await expect(title).toHaveText('Menu');
});

test('a search that has failed ends with the choice of a menu, and does not come back with the network', async ({ app, context }) => {
  const choose = async (name: string) => {
    await button(menus(app), 'Menus').click();
    await app.locator('page-menu-filter').getByText(name).click();
    await expect(cards(app)).toHaveText([name]);
  };
  await openPage(app, 'MenusPage', { venue: shop });
  await choose('The Fridge'); // fetches the chooser's code
  await context.setOffline(true);
  // This search fails for want of a network and leaves its text behind, which the choice of a menu
  // has to clear.
  await search(menus(app), 'ipa');
  await app.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await choose('The Shelves');
  await expect(menus(app).getByRole('searchbox')).toHaveValue('');
  // A repeat of the failed search would replace the chosen menu with a flat list. The page is
  // given time to settle before that is ruled out.
  await context.setOffline(false);
  await expect(app.getByText(/^Looks like you don't have a network connection/)).toHaveCount(0);
  await waitForQuiet(app);
  await expect(cards(app)).toHaveText(['The Shelves']);
});

test('opened from the inbox, the page is never blank', async ({ app }) => {
  await openTab(app, 'Inbox');
  await app.locator('page-inbox').getByRole('tab', { name: 'Venues' }).click();
  const seeMenu = app.locator('venue-update-card', { hasText: 'The Depot' }).getByText('See Menu');
  const depotCards = ['All Menus', 'On Tap', 'To Take Home'];
  await seeMenu.click();
  await expect(summary(app)).toHaveText('SORTED BY "NEWEST FIRST"');
  await expect(beers(app).first()).toContainText(/\d{4} at \d+:\d\d [ap]m/);
  await scrollToEnd(menus(app));
  // The sixteenth beer belongs to the second page.
  await expect(beers(app).nth(15), 'the list pages without an applied filter').toBeAttached();
  await search(menus(app), 'copperline');
  await expect(beers(app)).toHaveCount(1);
  // Cancelling the search ends in the cards and not in the list sorted by date that the page
  // opened with.
  await button(menus(app), 'Cancel search').click();
  await expect(cards(app)).toHaveText(depotCards);
  await button(menus(app), 'Back').click();

  // An empty list of newest beers must make the page fall back to the cards.
  await app.route('**/inventory/view/*flat_containers*', route =>
    route.fulfill({ json: { response: { format: 'flat_containers', total_count: 0, items: [] } } }),
  );
  await seeMenu.click();
  await expect(cards(app)).toHaveText(depotCards);
  await button(menus(app), 'Back').click();

  // This venue has no menus in either form, so a message takes the place of the cards and the
  // search box is left out.
  await openPage(app, 'MenusPage', { venue: { venue_id: 316 }, sort: 'date' });
  await expect(menus(app)).toContainText('This venue has not published any menus.');
  await expect(menus(app).getByRole('searchbox')).toHaveCount(0);
  await menus(app).getByText('Tap here to go back.').click();
  await expect(menus(app)).toHaveCount(0);
});

test.describe('on a phone', () => {
  test.use({ device: 'android' });

  test('a long menu is extended, chosen and shared, and its use is counted', async ({ app, phone }) => {
    const requests = watchRequests(app);
    // `values` is filled by the listener after it has been returned, so the caller's array grows
    // with each matching request.
    const posted = (field: string, url: string, values: unknown[] = []) => {
      app.on('request', request => request.url().includes(url) && values.push(new URLSearchParams(request.postData()!).get(field)));
      return values;
    };
    const [actions, shortened] = [posted('action', '/track_menu'), posted('url', '/shorten')];
    // When a single menu is shown, both locators mean the same element.
    const [fridge, shelves] = [menus(app).locator('menu').first(), menus(app).locator('menu').last()];
    await openPage(app, 'MenusPage', { venue: shop });

    await expect(fridge.locator('menu-item')).toHaveCount(15);
    // The first Show More fails and the second has to fetch the same items, bringing the 15 up to
    // 24.
    await refuse(app, '**/inventory/seemore/**', 1);
    await button(menus(app), 'Show More').click();
    await dismiss(app);
    await button(menus(app), 'Show More').click();
    await expect(fridge.locator('menu-item')).toHaveCount(24);
    await button(menus(app), 'Show More Sections').click();
    await expect(shelves.locator('.menu-section')).toHaveCount(19);
    await expect(menus(app).getByText('Show More')).toHaveCount(0);
    // Items continue at offset 15 within their section, sections at s_offset 15 within their menu.
    // The refused attempt lies before these two.
    expect(requests.slice(-2)).toEqual([
      'seemore/308?section_id=308000&offset=15&limit=15&track=false',
      'seemoremenu/308?offset=0&limit=15&s_limit=15&s_offset=15&menu_id=3081&track=false',
    ]);

    const chooser = app.locator('page-menu-filter');
    const choose = async (marked: string, name: string) => {
      await button(menus(app), 'Menus').click();
      await expect(chooser.getByRole('radio', { checked: true })).toHaveText(marked);
      await chooser.getByText(name).click();
      await expect(chooser).toHaveCount(0);
    };
    await choose('All Menus', 'The Shelves');
    // Neither choosing the current menu again nor cancelling may change the choice.
    await choose('The Shelves', 'The Shelves');
    await choose('The Shelves', 'Cancel');
    // A refresh drops the added sections, from 19 back to 15, but keeps the chosen menu.
    await refresh(menus(app));
    await expect(shelves.locator('.menu-section')).toHaveCount(15);
    await expect(cards(app)).toHaveText(['The Shelves']);
    await expect(menus(app).locator('ion-title')).toHaveText('Menu');

    await button(menus(app), 'Share').click();
    await expect
      .poll(() => phone.asked('Share.share'))
      .toMatchObject([{ text: "Bottle & Barometer's The Shelves on Quorvel ", dialogTitle: 'Share All Menu' }]);
    await choose('The Shelves', 'All Menus');
    await expect(cards(app)).toHaveText(shopCards);
    // Sharing fails from here on, but the link has been shortened by then, so the list below holds
    // two: one with the id of the chosen menu and one without.
    phone.failing.add('Share.share');
    await button(menus(app), 'Share').first().click();
    await dismiss(app, 'Could not share menu');
    expect(shortened.map(url => String(url).replace(/^.*\/v\//, ''))).toEqual([
      'bottle-barometer/308?ng_menu_id=3081',
      'bottle-barometer/308',
    ]);

    await applyFilter(menus(app), 'Sort by', 'Name');
    await expect(cards(app)).toHaveCount(0);
    await scrollToEnd(menus(app));
    await expect(beers(app)).toHaveCount(30);
    // This ends the series of counted actions. Show More was clicked twice for items but is
    // counted once, as the first attempt failed.
    await search(menus(app), 'fog');
    await expect
      .poll(() => actions)
      .toEqual(['fullMenu', 'seeMoreItems', 'seeMoreMenuSection', 'fullMenu', 'fullMenuFiltered', 'seeMorePagiation', 'search']);
  });
});
