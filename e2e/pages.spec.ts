/*
 * Runs the page checks over the whole page table, one test for each page, on a narrow screen with
 * a known location. `openings` says how a page is opened and with which parameters, and
 * `selectors` how its element is found where `selectorOf` is not to be asked; a loop joins the two
 * and hands them to `checkPage`. The parameters are functions, called only while a test runs,
 * because they are made from a check-in that the running app's service supplies. First pages of
 * tabs go through `checkTab` instead, and two pages get a second test in another state.
 */
import { pageTable, type PageName } from '../src/pages/page-table';
import { selectorOf, test } from './app';
import { checkPage, checkTab, modal, popover, pushed, type Opening } from './page-checks';

/**
 * Shared by the openings of GroupActivityPage, GroupAddPage and GroupEditPage, so a change here
 * reaches all three.
 */
const group = { list_id: 1064, list_name: 'Harbour Wall', member_count: 6 };
/**
 * Used with `hours` by VerifiedVenueDetailPage, where both are spread after the sample venue and
 * so replace whatever it has under these names. The long numbers take up room, which matters
 * because `checkPage` reports what is wider than the 320 px screen, at normal and at doubled text
 * size.
 */
const stats = { total_count: 12345, total_user_count: 9999, monthly_count: 120, user_count: 3 };
/**
 * Wednesday is the longest English day name, and so the hardest to fit beside its opening times.
 */
const hours = { items: [{ day_name: 'Wednesday', is_open: true, hours: [{ start_time: '11:30:00', end_time: '22:30:00' }] }] };

/** The first bottle of demo's cellar. */
const cellared = (beer: object) => ({
  list_item_id: 1036,
  item_type: 'beer',
  beer,
  list_meta: { list_id: 1035, edit_item_view: 1, is_notes: 1 },
});

/** How the app opens each page, with parameters made from a check-in. A page without a line is pushed without parameters. */
// prettier-ignore
const openings: Partial<Record<PageName, Opening>> = {
  AddFlavorProfilePage: pushed(({ beer }, callback) => ({ beer, onFlavorProfilesSelected: callback })),
  AddToListPage: modal(({ beer }) => ({ item: { item_id: beer.bid, item_type: 'beer' } })),
  AddLocationPage: pushed(() => ({ coordinates: { latitude: 55.42, longitude: -1.6 } })),
  BadgeDetailPage: pushed(() => ({ badge: { badge_id: 19, badge_name: 'Heron Watch' } })),
  BadgePackPage: pushed(() => ({ username: 'demo', packId: 1, authUser: true })),
  BadgeListPage: pushed(() => ({ username: 'demo', segment: 'local_badges', authUser: true })),
  BadgeSortPage: modal(() => ({ sortingOptions: [{ sort_name: 'Recently Unlocked', sort_key: 'unlocked' }], selected: 'unlocked' })),
  BarcodeBeerListPage: modal(({ beer, brewery }) => ({ barcode: '4006381333931', beers: [{ ...beer, brewery }], unverified: true })),
  BeerPage: pushed(({ beer }) => ({ beer })),
  BeerPhotosPage: pushed(({ beer }) => ({ beer })),
  BeerRatingDetailPage: pushed(({ beer }) => ({ bid: beer.bid })),
  BeerSearchPage: modal(({ beer, brewery }) => ({ searchType: 'all', searchResults: { beers: [{ ...beer, brewery }], homebrews: [] } })),
  BreweryBeerListPage: pushed(({ brewery }) => ({ brewery })),
  BreweryDetailPage: pushed(({ brewery }) => ({ brewery })),
  BreweryLocationListPage: pushed(({ venue }) => ({ venues: [{ venue }] })),
  BreweryPage: pushed(({ brewery }) => ({ brewery })),
  BreweryPhotosPage: pushed(({ brewery }) => ({ brewery })),
  BrewerySearchPage: pushed((_, callback) => ({ onBrewerySelected: callback })),
  ChangeBeerPage: pushed((_, callback) => ({ onBeerChangeSelected: callback })),
  CheckinDetailPage: pushed(checkin => ({ checkin })),
  CheckinFilterPage: pushed(({ beer }) => ({ filterId: beer.bid, filterType: 'beer' })),
  CheckinPage: modal(({ beer, brewery }) => ({ beer, brewery })),
  CheersPage: modal(checkin => ({ checkin: { ...checkin, promotions: { items: [] }, list_remove_options: { items: [] } } })),
  CommentEditModalPage: modal(({ comments }) => ({ comment: comments.items[0] }), 'dialog'),
  CommentEditPage: pushed((_, callback) => ({ commentStr: 'Nice.', onCommentSave: callback })),
  CountryFiltersPage: modal(),
  CreateAccountPage: modal(),
  CreateBeerCheckPage: modal(({ beer, brewery }) => ({ beers: [{ ...beer, brewery }, beer] })),
  CreateBeerPage: modal(() => ({ options: { beerName: 'Paper Moon' } })),
  CreateBreweryPage: modal(),
  CustomListEditItemPage: pushed(({ beer }) => ({ item: cellared(beer), authUser: true })),
  CustomListEditSetPricePage: pushed((_, callback) => ({ price: '8.50', onPriceEntered: callback })),
  CreateCustomListPage: modal(),
  CustomListDetailPage: pushed(() => ({ customList: { list_id: 1035 }, isAuthUser: true })),
  CustomListItemPhotoDetailPage: modal(({ beer, media, created_at }) => ({ item: { item_type: 'beer', beer, created_at, photo_raw: media.items[0].photo.photo_img_og } })),
  CustomListNearbyPage: pushed(() => ({ listId: 0 })),
  CustomListsPage: pushed(() => ({ username: 'demo', isAuthUser: true })),
  EventAttendListPage: pushed(() => ({ eventId: 805, mode: 'friends', filter: 'interested' })),
  EventDetailPage: pushed(() => ({ event_id: 801 })),
  EventSelectPage: pushed(({ venue }) => ({ foursquareVenueId: venue.foursquare.foursquare_id })),
  FilterModalPage: modal(() => ({ title: 'Sort', items: [{ key: 'Newest', value: 'date' }] })),
  FindItPage: pushed(({ beer }) => ({ beer })),
  FriendsFindPage: modal(),
  FriendsPage: pushed(() => ({ user: { uid: 1, user_name: 'demo' }, isAuthedProfile: true })),
  GroupActivityPage: pushed(() => ({ group })),
  GroupAddPage: pushed(() => ({ group })),
  GroupEditPage: pushed(() => ({ group })),
  GroupsPage: modal(() => ({ target_id: 3 })),
  ImageDetailPage: modal(({ media }) => ({ photo_url: media.items[0].photo.photo_img_og })),
  InfoPopupPage: modal(() => ({ payload: { message_id: 1, message: 'We have <b>moved</b>.', button_enabled: true, button_text: 'Read More' } }), 'inset-message'),
  IntroExplainerPage: modal(() => ({ firstTime: true })),
  ListViewPage: pushed(() => ({ endpoint: '/featured/2', template_type: 'beers' })),
  LocationTroubleshootPage: modal(() => ({ lat: 55.4200001234567, lng: -1.6000001234567 })),
  LoginPage: modal(),
  MapBreweryFiltersPage: modal(() => ({ mapFilter: {} })),
  MapVenueFiltersPage: modal(() => ({ mapFilter: {}, currentCategories: [1, 2].map(id => ({ category_id: id, category_name: 'Bottle Shop', total_count: id })) })),
  MenuFilterPage: modal(() => ({ menuOptions: [{ menu_id: 1, menu_name: 'On Tap' }], selected: 'all' })),
  MenusPage: pushed(() => ({ venue: { venue_id: 301 } })),
  NewGroupPage: modal(),
  NFCScanReadyPage: modal(undefined, 'inset'),
  PhotoDetailPage: modal(({ media, ...checkin }) => ({ photo: { ...checkin, ...media.items[0] } })),
  ProfilePage: pushed(({ user }) => ({ username: user.user_name, user })),
  PromoDetailPage: pushed(() => ({ promoId: 1 })),
  QuickCheckinPage: modal(({ beer, brewery }) => ({ beer: { ...beer, brewery } }), 'inset'),
  RatingsByBreweryPage: pushed(({ brewery }) => ({ breweries: [{ brewery, average_score: 4, total_count: 12 }] })),
  ServingStylePage: pushed(() => ({ editCheckin: true })),
  SimpleBeerListPage: pushed(({ brewery }) => ({ brewery })),
  StyleDetailPage: pushed(({ beer, brewery }) => ({ styleId: beer.beer_style_id, similarBeers: [{ beer: { ...beer, brewery } }] })),
  StylePickerPage: pushed(({ beer }, callback) => ({ styles: [{ type_id: 1, type_name: beer.beer_style }], onStyleSelected: callback })),
  TagFriendsPage: modal(),
  ToastedListPage: pushed(({ checkin_id }) => ({ checkinId: checkin_id })),
  TooltipPage: popover(() => ({ text: 'How strong it is.' })),
  TopBeersPage: pushed(({ beer, brewery, created_at }) => ({ beers: [{ ...beer, brewery, count: 2, recent_created_at: created_at }] })),
  TopVenuesPage: pushed(({ venue, created_at }) => ({ venues: [{ ...venue, total_count: 2, recently_created_at: created_at }] })),
  UserPhotosPage: pushed(({ user }) => ({ user })),
  UserSubscriptionsPage: pushed(({ user }) => ({ user })),
  VenueEventsPage: pushed(() => ({ venue: { venue_id: 304 } })),
  VenuePhotosPage: pushed(({ venue }) => ({ venue })),
  VenueFriendActivityPage: pushed(({ venue }) => ({ venue })),
  VenuePage: pushed(() => ({ venue: { venue_id: 304 } })),
  VerifiedVenueDetailPage: pushed(({ venue, checkin_comment }) => ({ venue: { ...venue, stats, hours, attributes: { meta: { venue_description: checkin_comment.repeat(9) } } } })),
};

// Recording a trace would slow down each of these many checks.
test.use({
  viewport: { width: 320, height: 640 },
  geolocation: { latitude: 55.42, longitude: -1.6 },
  permissions: ['geolocation'],
  trace: 'off',
});

// ModalRootPage is in every modal, and the other two are checked as tabs below.
const checkedElsewhere: PageName[] = ['ModalRootPage', 'DiscoverPage', 'MapPage'];
/**
 * An entry here wins over `selectorOf`. It must be spelled exactly like the element in the app:
 * `checkPage` waits for that element to become visible, so a selector that matches nothing fails
 * the test.
 */
const selectors: Partial<Record<PageName, string>> = {
  NFCScanReadyPage: 'page-nfc-scan-ready',
  QuickCheckinPage: 'page-quick-check-in',
  RatingsByServingTypePage: 'page-ratings-by-serving-types',
  TopServingStylesPage: 'page-top-serving-types',
  TrendingLocationsPage: 'page-tending-locations',
};
// The tests come from the table's keys, so a page added there is checked without a line here, as
// long as it opens without parameters. TrendingLocationsPage, for one, has a selector above but no
// opening, and is pushed bare as 'page-tending-locations'. In that case `checkPage` does not fetch
// the sample check-in either, since an optional call skips its arguments when there is no
// function.
for (const name of (Object.keys(pageTable) as PageName[]).filter(name => !checkedElsewhere.includes(name)))
  test(name, ({ app }) => checkPage(app, name, selectors[name] ?? selectorOf(name), openings[name] ?? pushed()));

// The loop has already checked this page pushed, with the same bottle and `authUser`; here it is a
// modal with `edit` and `override`. The title says more than the page name because Playwright
// refuses two tests with the same title in a file.
test('CustomListEditItemPage as a form', ({ app }) =>
  checkPage(
    app,
    'CustomListEditItemPage',
    'page-custom-list-edit-item',
    modal(({ beer }) => ({ item: cellared(beer), edit: true, override: true })),
  ));

// In the loop the page is handed a whole check-in. Here it gets just an id and has to load the
// rest, so under the failing service it may also close and leave an alert, which `checkPage`
// accepts.
test('CheckinDetailPage without the bar for comments, which only friends have', ({ app }) =>
  checkPage(
    app,
    'CheckinDetailPage',
    'page-checkin-detail',
    pushed(() => ({ checkin_id: 1190 })),
  ));

test('ActivityPage', ({ app }) => checkTab(app, 'Activity', 'page-activity'));
// The title is free, since `checkedElsewhere` keeps MapPage out of the loop. The tab itself is
// called Maps.
test('MapPage', ({ app }) => checkTab(app, 'Maps', 'page-map'));
// ProfilePage is not in `checkedElsewhere`, so the loop also pushes it, with the sample check-in's
// user. As a tab it is given no user at all.
test('ProfilePage as a tab', ({ app }) => checkTab(app, 'Profile', 'page-profile'));

test.describe('starting with the feed', () => {
  // `checkTab` needs the app to start on another tab than the one it checks. If Discover came
  // first, its page would have loaded from the working service before the 500s are set up. Inside
  // `describe` the setting stays with this one test.
  test.use({ settings: { defaultLoadPattern: false } });
  test('DiscoverPage', ({ app }) => checkTab(app, 'Discover', 'page-discover'));
});
