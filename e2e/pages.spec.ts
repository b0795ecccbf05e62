import { pageTable, type PageName } from '../src/pages/page-table';
import { expect, openPage, test } from './app';

/** What a page is opened with, made from a check-in with a photo and comments. */
type Make = (checkin: Record<string, any>) => object; // eslint-disable-line @typescript-eslint/no-explicit-any

const params: Partial<Record<PageName, Make>> = {
  AddFlavorProfilePage: ({ beer }) => ({ beer }),
  AddLocationPage: () => ({ coordinates: { latitude: 55.42, longitude: -1.6 } }),
  BeerPage: ({ beer }) => ({ beer }),
  ChangeBeerPage: () => ({ search: '' }),
  CheckinDetailPage: checkin => ({ checkin }),
  CheckinFilterPage: ({ beer }) => ({ filterId: beer.bid, filterType: 'beer' }),
  CheckinPage: ({ beer, brewery }) => ({ beer, brewery }),
  CheersPage: checkin => ({ checkin: { ...checkin, promotions: { items: [] }, list_remove_options: { items: [] } } }),
  CommentEditModalPage: ({ comments }) => ({ comment: comments.items[0] }),
  CommentEditPage: () => ({ comment: 'Nice.' }),
  CustomListItemPhotoDetailPage: ({ beer, media }) => ({ item: { beer, photo_raw: media.items[0].photo.photo_img_og } }),
  EventSelectPage: ({ venue }) => ({ foursquareVenueId: venue.foursquare.foursquare_id }),
  ImageDetailPage: ({ media }) => ({ photo_url: media.items[0].photo.photo_img_og }),
  IntroExplainerPage: () => ({ firstTime: true }),
  ModalRootPage: () => ({ rootPage: 'HelpPage' }),
  PhotoDetailPage: ({ media, ...checkin }) => ({ photo: { ...checkin, ...media.items[0] } }),
  QuickCheckinPage: ({ beer, brewery }) => ({ beer: { ...beer, brewery } }),
  ServingStylePage: () => ({ editCheckin: true }),
  ToastedListPage: ({ checkin_id }) => ({ checkinId: checkin_id }),
  TooltipPage: () => ({ text: 'How strong it is.' }),
};

// Pages that are not built yet share one.
const built = (Object.keys(pageTable) as PageName[]).filter(name => pageTable[name].load !== pageTable.HelpPage.load);

test.use({ geolocation: { latitude: 55.42, longitude: -1.6 }, permissions: ['geolocation'] });

for (const name of [...built, 'HelpPage' as const]) {
  test(`${name} opens without an error`, async ({ app }) => {
    const errors: string[] = [];
    app.on('pageerror', error => errors.push(String(error)));
    app.on('console', message => message.type() === 'error' && errors.push(message.text()));
    const token = await app.evaluate(() => JSON.parse(localStorage.getItem('CapacitorStorage.access_token')!) as string);
    const { response } = await (await app.request.get(`/v4/checkin/recent?access_token=${token}`)).json();
    const checkin = response.checkins.items.find(
      (one: { media: { items: unknown[] }; comments: { items: unknown[] } }) => one.media.items.length && one.comments.items.length,
    );

    await openPage(app, name, params[name]?.(checkin));
    const selector = name === 'HelpPage' ? 'page-not-here' : `page-${pageTable[name].segment}`;
    await expect(app.locator(selector).last()).toBeVisible();
    await app.waitForLoadState('networkidle');
    expect(errors).toEqual([]);
  });
}
