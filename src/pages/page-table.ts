// Every page that is opened by name, with its URL segment. Pages of priority "low" are fetched in the background after the start,
// the others when they are first opened.
//
// `address` says how a browser's address may open the page; without it, none can. Anybody can write an address, so pages of the
// sign-in and pages that belong in a modal have none.
//   address: 'segment'                   #/settings
//   address: { id: 'beer.bid' }          #/beer?beer={"bid":42}
//   address: { userName: 'username' }    #/profile?username=anna
const linkLists = () => import('./link-lists/link-list-pages');
/**
 * Four pages share this module: BeerPhotosPage, BreweryPhotosPage, UserPhotosPage and
 * VenuePhotosPage. Only UserPhotosPage is "low", but fetching it in the background brings the code
 * of the other three along, although they are "off".
 */
const photos = () => import('./photos/photos-pages');
/**
 * Serves BadgeSettingsPage and ListSettingsPage. Both are "off", so the module arrives when the
 * first of them is opened, and the second then needs no further fetch: import() reuses a module
 * that is already loaded.
 */
const singleSwitch = () => import('./single-switch/single-switch-pages');
/**
 * Eight pages share this module, six of them "low". TopBeersPage and TopStylesPage are "off", yet
 * their code comes with the background fetch of the others. To keep it out of that fetch, all
 * eight would have to be "off".
 */
const statisticsLists = () => import('./statistics-lists/statistics-list-pages');
/**
 * Serves TopRatedBeersPage and TopRatedBreweriesPage, both "off", so nothing here is fetched
 * before one of them is opened.
 */
const topRated = () => import('./top-rated/top-rated-pages');

/**
 * The key is the name by which code opens a page, as in stack.push('GroupAddPage', ...), so
 * renaming a key means changing those calls too. The segment is a separate name for addresses and
 * should be unique, or an address could not tell two pages apart. `as const` keeps the names,
 * segments and priorities as exact literals instead of plain strings, which the types at the end
 * rely on. The import paths are written out in full because a bundler can split off a page's code
 * only when it can read the path.
 */
export const pageTable = {
  AccessibilitySettingsPage: {
    segment: 'accessibility-settings',
    priority: 'off',
    address: 'segment',
    // The import sits inside a function, so reading the table fetches nothing; the request starts
    // when load() is called. It gives a promise of the component class, which rejects if the code
    // cannot be fetched.
    load: () => import('./accessibility-settings/accessibility-settings-page').then(m => m.AccessibilitySettingsPage),
  },
  AccountPage: {
    segment: 'account',
    priority: 'off',
    address: 'segment',
    // The address form 'segment' carries no params, so a page that uses it must be able to start
    // without any. This one opens with #/account.
    load: () => import('./account/account-page').then(m => m.AccountPage),
  },
  AddFlavorProfilePage: {
    segment: 'add-flavor-profile',
    priority: 'low',
    // Priority and address are independent. This page is fetched in the background but cannot be
    // opened by an address, while AccountPage above is the reverse.
    load: () => import('./add-flavor-profile/add-flavor-profile-page').then(m => m.AddFlavorProfilePage),
  },
  AddLocationPage: {
    segment: 'add-location',
    priority: 'low',
    load: () => import('./add-location/add-location-page').then(m => m.AddLocationPage),
  },
  AddToListPage: {
    segment: 'add-to-list',
    priority: 'low',
    load: () => import('./add-to-list/add-to-list-page').then(m => m.AddToListPage),
  },
  AdvancedSettingsPage: {
    segment: 'advanced-settings',
    priority: 'off',
    address: 'segment',
    load: () => import('./advanced-settings/advanced-settings-page').then(m => m.AdvancedSettingsPage),
  },
  BadgeDetailPage: {
    segment: 'badge-detail',
    priority: 'off',
    load: () => import('./badge-detail/badge-detail-page').then(m => m.BadgeDetailPage),
  },
  BadgeListPage: {
    segment: 'badge-list',
    priority: 'low',
    load: () => import('./badge-list/badge-list-page').then(m => m.BadgeListPage),
  },
  BadgePackPage: { segment: 'badge-pack', priority: 'low', load: () => import('./badge-pack/badge-pack-page').then(m => m.BadgePackPage) },
  BadgeSortPage: { segment: 'badge-sort', priority: 'low', load: () => import('./badge-sort/badge-sort-page').then(m => m.BadgeSortPage) },
  BadgeSettingsPage: {
    segment: 'badge-settings',
    priority: 'off',
    address: 'segment',
    // The class lives in the shared single-switch module, not in a folder named after the segment.
    // Making this page "low" would bring ListSettingsPage's code forward as well.
    load: () => singleSwitch().then(m => m.BadgeSettingsPage),
  },
  BadgesPage: { segment: 'badges', priority: 'low', load: () => import('./badges/badges-page').then(m => m.BadgesPage) },
  BarcodeBeerListPage: {
    segment: 'barcode-beer-list',
    priority: 'low',
    load: () => import('./barcode-beer-list/barcode-beer-list-page').then(m => m.BarcodeBeerListPage),
  },
  BeerPhotosPage: { segment: 'beer-photos', priority: 'off', load: () => photos().then(m => m.BeerPhotosPage) },
  BeerRatingDetailPage: {
    segment: 'beer-rating-detail',
    priority: 'low',
    load: () => import('./beer-rating-detail/beer-rating-detail-page').then(m => m.BeerRatingDetailPage),
  },
  BeerSearchPage: {
    segment: 'beer-search',
    priority: 'low',
    load: () => import('./beer-search/beer-search-page').then(m => m.BeerSearchPage),
  },
  BeerSubscriptionsPage: {
    segment: 'beer-subscriptions',
    priority: 'low',
    load: () => import('./beer-subscriptions/beer-subscriptions-page').then(m => m.BeerSubscriptionsPage),
  },
  BeerPage: { segment: 'beer', priority: 'low', address: { id: 'beer.bid' }, load: () => import('./beer/beer-page').then(m => m.BeerPage) },
  BreweryDetailPage: {
    segment: 'brewery-detail',
    priority: 'low',
    load: () => import('./brewery-detail/brewery-detail-page').then(m => m.BreweryDetailPage),
  },
  BreweryBeerListPage: {
    segment: 'brewery-beer-list',
    priority: 'low',
    load: () => import('./brewery-beer-list/brewery-beer-list-page').then(m => m.BreweryBeerListPage),
  },
  BreweryPhotosPage: { segment: 'brewery-photos', priority: 'off', load: () => photos().then(m => m.BreweryPhotosPage) },
  BrewerySearchPage: {
    segment: 'brewery-search',
    priority: 'off',
    load: () => import('./brewery-search/brewery-search-page').then(m => m.BrewerySearchPage),
  },
  BreweryLocationListPage: {
    segment: 'brewery-location-list',
    priority: 'off',
    load: () => import('./brewery-location-list/brewery-location-list-page').then(m => m.BreweryLocationListPage),
  },
  BreweryPage: {
    segment: 'brewery',
    priority: 'low',
    address: { id: 'brewery.brewery_id' },
    // The dot in the path means that the id is a field of a record:
    // #/brewery?brewery={"brewery_id":101}. TestPanel pushes the same shape, { brewery: {
    // brewery_id } }, so the page finds its id in one place however it was opened.
    load: () => import('./brewery/brewery-page').then(m => m.BreweryPage),
  },
  ChangeBeerPage: {
    segment: 'change-beer',
    priority: 'off',
    load: () => import('./change-beer/change-beer-page').then(m => m.ChangeBeerPage),
  },
  CameraSettingsPage: {
    segment: 'camera-settings',
    priority: 'off',
    address: 'segment',
    load: () => import('./camera-settings/camera-settings-page').then(m => m.CameraSettingsPage),
  },
  ChangeUsernamePage: {
    segment: 'change-username',
    priority: 'off',
    load: () => import('./change-username/change-username-page').then(m => m.ChangeUsernamePage),
  },
  ChangePasswordPage: {
    segment: 'change-password',
    priority: 'low',
    // Neither this page nor ChangeUsernamePage has an address, so both are opened by name from
    // within the app. They differ in priority: this one is fetched ahead, the other when first
    // opened.
    load: () => import('./change-password/change-password-page').then(m => m.ChangePasswordPage),
  },
  CheckinFilterPage: {
    segment: 'checkin-filter',
    priority: 'low',
    load: () => import('./checkin-filter/checkin-filter-page').then(m => m.CheckinFilterPage),
  },
  CheckinDetailPage: {
    segment: 'checkin-detail',
    priority: 'low',
    address: { id: 'checkin_id' },
    // A path without a dot names a top-level param, so the id is not wrapped in a record.
    // TestPanel can also pass focusComment, which is not part of the address path.
    load: () => import('./checkin-detail/checkin-detail-page').then(m => m.CheckinDetailPage),
  },
  CheersPage: { segment: 'cheers', priority: 'off', load: () => import('./cheers/cheers-page').then(m => m.CheersPage) },
  CheckinPage: { segment: 'checkin', priority: 'low', load: () => import('./checkin/checkin-page').then(m => m.CheckinPage) },
  CommentEditModalPage: {
    segment: 'comment-edit-modal',
    priority: 'low',
    load: () => import('./comment-edit-modal/comment-edit-modal-page').then(m => m.CommentEditModalPage),
  },
  CommentEditPage: {
    segment: 'comment-edit',
    priority: 'low',
    // Has its own entry beside CommentEditModalPage, with a different component and segment; the
    // caller chooses between them by key.
    load: () => import('./comment-edit/comment-edit-page').then(m => m.CommentEditPage),
  },
  CountryFiltersPage: {
    segment: 'country-filters',
    priority: 'off',
    load: () => import('./country-filters/country-filters-page').then(m => m.CountryFiltersPage),
  },
  CreateBeerCheckPage: {
    segment: 'create-beer-check',
    priority: 'off',
    load: () => import('./create-beer-check/create-beer-check-page').then(m => m.CreateBeerCheckPage),
  },
  CreateAccountPage: {
    segment: 'create-account',
    priority: 'off',
    // Has no address, in line with the rule for sign-in pages. LoginPage has none either, but it
    // is "low", so its code is fetched ahead while this page waits until it is opened.
    load: () => import('./create-account/create-account-page').then(m => m.CreateAccountPage),
  },
  CreateBeerGuidelinesPage: {
    segment: 'create-beer-guidelines',
    priority: 'low',
    address: 'segment',
    // This page can be reached by an address, but CreateBeerPage below cannot: the guidelines can
    // be linked to, the form itself is opened by name.
    load: () => import('./create-beer-guidelines/create-beer-guidelines-page').then(m => m.CreateBeerGuidelinesPage),
  },
  CreateBeerPage: {
    segment: 'create-beer',
    priority: 'off',
    load: () => import('./create-beer/create-beer-page').then(m => m.CreateBeerPage),
  },
  CreateBreweryPage: {
    segment: 'create-brewery',
    priority: 'low',
    load: () => import('./create-brewery/create-brewery-page').then(m => m.CreateBreweryPage),
  },
  CreateCustomListPage: {
    segment: 'create-custom-list',
    priority: 'low',
    load: () => import('./create-custom-list/create-custom-list-page').then(m => m.CreateCustomListPage),
  },
  CustomListDetailPage: {
    segment: 'custom-list-detail',
    priority: 'low',
    address: { id: 'customList.list_id' },
    // The id is nested: #/custom-list-detail?customList={"list_id":1046}. TestPanel also passes
    // is_wish_list, and a username for the wish list, neither of which the path names. Keep that
    // in mind when the page comes to depend on more than the id.
    load: () => import('./custom-list-detail/custom-list-detail-page').then(m => m.CustomListDetailPage),
  },
  CustomListEditItemPage: {
    segment: 'custom-list-edit-item',
    priority: 'low',
    load: () => import('./custom-list-edit-item/custom-list-edit-item-page').then(m => m.CustomListEditItemPage),
  },
  CustomListItemPhotoDetailPage: {
    segment: 'custom-list-item-photo-detail',
    priority: 'low',
    load: () => import('./custom-list-item-photo-detail/custom-list-item-photo-detail-page').then(m => m.CustomListItemPhotoDetailPage),
  },
  CustomListEditSetPricePage: {
    segment: 'custom-list-edit-set-price',
    priority: 'low',
    load: () => import('./custom-list-edit-set-price/custom-list-edit-set-price-page').then(m => m.CustomListEditSetPricePage),
  },
  CustomListNearbyPage: {
    segment: 'custom-list-nearby',
    priority: 'low',
    load: () => import('./custom-list-nearby/custom-list-nearby-page').then(m => m.CustomListNearbyPage),
  },
  CustomListsPage: {
    segment: 'custom-lists',
    priority: 'low',
    load: () => import('./custom-lists/custom-lists-page').then(m => m.CustomListsPage),
  },
  DateTimeSettingsPage: {
    segment: 'date-time-settings',
    priority: 'off',
    address: 'segment',
    load: () => import('./date-time-settings/date-time-settings-page').then(m => m.DateTimeSettingsPage),
  },
  DiscoverPage: { segment: 'discover', priority: 'off', load: () => import('./discover/discover-page').then(m => m.DiscoverPage) },
  EditProfilePage: {
    segment: 'edit-profile',
    priority: 'low',
    load: () => import('./edit-profile/edit-profile-page').then(m => m.EditProfilePage),
  },
  EarnedLocalBadgesPage: {
    segment: 'earned-local-badges',
    priority: 'low',
    address: 'segment',
    load: () => import('./earned-local-badges/earned-local-badges-page').then(m => m.EarnedLocalBadgesPage),
  },
  EventAttendListPage: {
    segment: 'event-attend-list',
    priority: 'low',
    load: () => import('./event-attend-list/event-attend-list-page').then(m => m.EventAttendListPage),
  },
  EventSelectPage: {
    segment: 'event-select',
    priority: 'off',
    load: () => import('./event-select/event-select-page').then(m => m.EventSelectPage),
  },
  EventDetailPage: {
    segment: 'event-detail',
    priority: 'low',
    address: { id: 'event_id' },
    // TestPanel's { event_id: 802 } has the same top-level shape as this path, unlike the venue
    // and brewery pages, which nest their ids.
    load: () => import('./event-detail/event-detail-page').then(m => m.EventDetailPage),
  },
  EventsPage: {
    segment: 'events',
    priority: 'low',
    address: 'segment',
    // Needs no record, so its segment is enough. VenueEventsPage needs a venue's id in its
    // address, and UserEventsPage has no address at all.
    load: () => import('./events/events-page').then(m => m.EventsPage),
  },
  FilterModalPage: {
    segment: 'filter-modal',
    priority: 'low',
    load: () => import('./filter-modal/filter-modal-page').then(m => m.FilterModalPage),
  },
  FollowUsPage: {
    segment: 'follow-us',
    priority: 'off',
    address: 'segment',
    // Shares the link-lists module with HelpPage. Both are "off", so the first one opened fetches
    // the code for the two.
    load: () => linkLists().then(m => m.FollowUsPage),
  },
  FindItPage: { segment: 'find-it', priority: 'low', load: () => import('./find-it/find-it-page').then(m => m.FindItPage) },
  FriendsPage: { segment: 'friends', priority: 'low', load: () => import('./friends/friends-page').then(m => m.FriendsPage) },
  GeneralSettingsPage: {
    segment: 'general-settings',
    priority: 'off',
    address: 'segment',
    load: () => import('./general-settings/general-settings-page').then(m => m.GeneralSettingsPage),
  },
  FriendsFindPage: {
    segment: 'friends-find',
    priority: 'low',
    load: () => import('./friends-find/friends-find-page').then(m => m.FriendsFindPage),
  },
  GlobalFeedPage: {
    segment: 'global-feed',
    priority: 'low',
    address: 'segment',
    load: () => import('./global-feed/global-feed-page').then(m => m.GlobalFeedPage),
  },
  GroupActivityPage: {
    segment: 'group-activity',
    priority: 'low',
    address: { id: 'group.list_id' },
    // A group is identified by list_id, so an address reads #/group-activity?group={"list_id":7}.
    // NewGroupPage also passes a `group`, to GroupAddPage, but that one holds just a list_name,
    // because the group has no id before it is created.
    load: () => import('./group-activity/group-activity-page').then(m => m.GroupActivityPage),
  },
  GroupEditPage: { segment: 'group-edit', priority: 'low', load: () => import('./group-edit/group-edit-page').then(m => m.GroupEditPage) },
  GroupsPage: { segment: 'groups', priority: 'low', load: () => import('./groups/groups-page').then(m => m.GroupsPage) },
  GroupAddPage: { segment: 'group-add', priority: 'low', load: () => import('./group-add/group-add-page').then(m => m.GroupAddPage) },
  HelpPage: { segment: 'help', priority: 'off', address: 'segment', load: () => linkLists().then(m => m.HelpPage) },
  InboxPage: { segment: 'inbox', priority: 'low', address: 'segment', load: () => import('./inbox/inbox-page').then(m => m.InboxPage) },
  ImageDetailPage: {
    segment: 'image-detail',
    priority: 'low',
    load: () => import('./image-detail/image-detail-page').then(m => m.ImageDetailPage),
  },
  InfoPopupPage: { segment: 'info-popup', priority: 'off', load: () => import('./info-popup/info-popup-page').then(m => m.InfoPopupPage) },
  IntroExplainerPage: {
    segment: 'intro-explainer',
    priority: 'low',
    load: () => import('./intro-explainer/intro-explainer-page').then(m => m.IntroExplainerPage),
  },
  ListViewPage: { segment: 'list-view', priority: 'low', load: () => import('./list-view/list-view-page').then(m => m.ListViewPage) },
  ListSettingsPage: {
    segment: 'list-settings',
    priority: 'off',
    address: 'segment',
    // Look for this class in the single-switch module; there is no list-settings folder behind
    // this import.
    load: () => singleSwitch().then(m => m.ListSettingsPage),
  },
  LocalBadgesPage: {
    segment: 'local-badges',
    priority: 'low',
    address: 'segment',
    load: () => import('./local-badges/local-badges-page').then(m => m.LocalBadgesPage),
  },
  LocationSettingsPage: {
    segment: 'location-settings',
    priority: 'off',
    address: 'segment',
    load: () => import('./location-settings/location-settings-page').then(m => m.LocationSettingsPage),
  },
  LocationTroubleshootPage: {
    segment: 'location-troubleshoot',
    priority: 'low',
    load: () => import('./location-troubleshoot/location-troubleshoot-page').then(m => m.LocationTroubleshootPage),
  },
  LoginPage: { segment: 'login', priority: 'low', load: () => import('./login/login-page').then(m => m.LoginPage) },
  MapBreweryFiltersPage: {
    segment: 'map-brewery-filters',
    priority: 'low',
    // The two map filter pages have no address, while MapPage, which lies between them in the
    // table, can be opened by its segment.
    load: () => import('./map-brewery-filters/map-brewery-filters-page').then(m => m.MapBreweryFiltersPage),
  },
  MapPage: { segment: 'map', priority: 'low', address: 'segment', load: () => import('./map/map-page').then(m => m.MapPage) },
  MapVenueFiltersPage: {
    segment: 'map-venue-filters',
    priority: 'low',
    load: () => import('./map-venue-filters/map-venue-filters-page').then(m => m.MapVenueFiltersPage),
  },
  MenuFilterPage: {
    segment: 'menu-filter',
    priority: 'low',
    load: () => import('./menu-filter/menu-filter-page').then(m => m.MenuFilterPage),
  },
  MenusPage: { segment: 'menus', priority: 'low', load: () => import('./menus/menus-page').then(m => m.MenusPage) },
  ModalRootPage: { segment: 'modal-root', priority: 'off', load: () => import('../navigation/modal-root-page').then(m => m.ModalRootPage) },
  NewGroupPage: { segment: 'new-group', priority: 'low', load: () => import('./new-group/new-group-page').then(m => m.NewGroupPage) },
  NFCScanReadyPage: {
    segment: 'nfc-scan-ready',
    priority: 'low',
    // The page ends by closing its modal, both on Cancel and when a tag has been read. An address
    // would open it outside a modal, where that would not fit, so it has none.
    load: () => import('./nfc-scan-ready/nfc-scan-ready-page').then(m => m.NFCScanReadyPage),
  },
  NoConnectionPage: {
    segment: 'no-connection',
    priority: 'low',
    // This page is needed when the server cannot be reached. As "low" its code is fetched in the
    // background after the start; with "off" a browser would first ask for it at the moment when
    // the connection may be down.
    load: () => import('./no-connection/no-connection-page').then(m => m.NoConnectionPage),
  },
  NotificationSettingsPage: {
    segment: 'notification-settings',
    priority: 'low',
    address: 'segment',
    // The page module imports AlertDistance, DevicePush and TestPanel directly, so they load
    // together with it, TestPanel's code included even on a phone, where the panel is never
    // created.
    load: () => import('./notification-settings/notification-settings-page').then(m => m.NotificationSettingsPage),
  },
  PhotoDetailPage: {
    segment: 'photo-detail',
    priority: 'low',
    load: () => import('./photo-detail/photo-detail-page').then(m => m.PhotoDetailPage),
  },
  ProfilePage: {
    segment: 'profile',
    priority: 'low',
    address: { userName: 'username' },
    // `userName` in place of `id` says that the address identifies the record by a user's name.
    // The value is a plain top-level param, the same `username` that TestPanel pushes.
    load: () => import('./profile/profile-page').then(m => m.ProfilePage),
  },
  PrivacyPage: {
    segment: 'privacy',
    priority: 'off',
    address: 'segment',
    load: () => import('./privacy/privacy-page').then(m => m.PrivacyPage),
  },
  PromoDetailPage: {
    segment: 'promo-detail',
    priority: 'off',
    address: { id: 'promoId' },
    // The param is spelled promoId, in camel case, unlike event_id and checkin_id. The path has to
    // match the param's name exactly.
    load: () => import('./promo-detail/promo-detail-page').then(m => m.PromoDetailPage),
  },
  QuickCheckinPage: {
    segment: 'quick-check-in',
    priority: 'low',
    // Segment and folder are written 'quick-check-in', although the key says Checkin and
    // CheckinPage uses 'checkin'. A segment therefore cannot be worked out from the key; read it
    // from the table.
    load: () => import('./quick-check-in/quick-check-in-page').then(m => m.QuickCheckinPage),
  },
  RatingsByBreweryPage: { segment: 'ratings-by-brewery', priority: 'low', load: () => statisticsLists().then(m => m.RatingsByBreweryPage) },
  RatingsByServingTypePage: {
    segment: 'ratings-by-serving-types',
    priority: 'low',
    // The segment ends in a plural, 'serving-types', where the key has the singular.
    // TopServingStylesPage goes further and uses 'top-serving-types' for Styles.
    load: () => statisticsLists().then(m => m.RatingsByServingTypePage),
  },
  RatingsByStylePage: { segment: 'ratings-by-style', priority: 'low', load: () => statisticsLists().then(m => m.RatingsByStylePage) },
  RecommendedPage: {
    segment: 'recommended',
    priority: 'low',
    load: () => import('./recommended/recommended-page').then(m => m.RecommendedPage),
  },
  RegionAndLanguagePage: {
    segment: 'region-and-language',
    priority: 'low',
    address: 'segment',
    load: () => import('./region-and-language/region-and-language-page').then(m => m.RegionAndLanguagePage),
  },
  ServingStylePage: {
    segment: 'serving-style',
    priority: 'off',
    load: () => import('./serving-style/serving-style-page').then(m => m.ServingStylePage),
  },
  SimpleBeerListPage: {
    segment: 'simple-beer-list',
    priority: 'low',
    load: () => import('./simple-beer-list/simple-beer-list-page').then(m => m.SimpleBeerListPage),
  },
  SettingsPage: {
    segment: 'settings',
    priority: 'low',
    address: 'segment',
    // Being "low", the main settings page is fetched ahead, while pages such as CameraSettingsPage
    // and GeneralSettingsPage are "off" and wait until the user opens them.
    // NotificationSettingsPage is "low" as well.
    load: () => import('./settings/settings-page').then(m => m.SettingsPage),
  },
  StyleDetailPage: {
    segment: 'style-detail',
    priority: 'low',
    load: () => import('./style-detail/style-detail-page').then(m => m.StyleDetailPage),
  },
  SocialSettingsPage: {
    segment: 'social-settings',
    priority: 'off',
    address: 'segment',
    load: () => import('./social-settings/social-settings-page').then(m => m.SocialSettingsPage),
  },
  StylePickerPage: {
    segment: 'style-picker',
    priority: 'low',
    load: () => import('./style-picker/style-picker-page').then(m => m.StylePickerPage),
  },
  TagFriendsPage: {
    segment: 'tag-friends',
    priority: 'low',
    load: () => import('./tag-friends/tag-friends-page').then(m => m.TagFriendsPage),
  },
  ToastedListPage: {
    segment: 'toasted-list',
    priority: 'low',
    load: () => import('./toasted-list/toasted-list-page').then(m => m.ToastedListPage),
  },
  TooltipPage: { segment: 'tooltip', priority: 'low', load: () => import('./tooltip/tooltip-page').then(m => m.TooltipPage) },
  TopBeersPage: { segment: 'top-beers', priority: 'off', load: () => statisticsLists().then(m => m.TopBeersPage) },
  TopBreweriesPage: { segment: 'top-breweries', priority: 'low', load: () => statisticsLists().then(m => m.TopBreweriesPage) },
  TopRatedBeersPage: {
    segment: 'top-rated-beers',
    priority: 'off',
    address: 'segment',
    // Has an address of its own, though it shares its module with TopRatedBreweriesPage; the
    // segment, not the module, decides which of the two classes is shown.
    load: () => topRated().then(m => m.TopRatedBeersPage),
  },
  TopRatedBreweriesPage: {
    segment: 'top-rated-breweries',
    priority: 'off',
    address: 'segment',
    load: () => topRated().then(m => m.TopRatedBreweriesPage),
  },
  TopServingStylesPage: { segment: 'top-serving-types', priority: 'low', load: () => statisticsLists().then(m => m.TopServingStylesPage) },
  TopStylesPage: { segment: 'top-styles', priority: 'off', load: () => statisticsLists().then(m => m.TopStylesPage) },
  TopVenuesPage: { segment: 'top-venues', priority: 'low', load: () => statisticsLists().then(m => m.TopVenuesPage) },
  TrendingBeersPage: {
    segment: 'trending-beers',
    priority: 'low',
    address: 'segment',
    // Unlike the two top-rated pages, this one and TrendingLocationsPage have separate modules, so
    // each is a fetch of its own.
    load: () => import('./trending-beers/trending-beers-page').then(m => m.TrendingBeersPage),
  },
  UserBeerListPage: {
    segment: 'user-beer-list',
    priority: 'low',
    address: { userName: 'username' },
    // Uses the same top-level `username` as ProfilePage and UserVenueListPage, so their addresses
    // differ in the segment alone.
    load: () => import('./user-beer-list/user-beer-list-page').then(m => m.UserBeerListPage),
  },
  TrendingLocationsPage: {
    segment: 'trending-locations',
    priority: 'low',
    address: 'segment',
    load: () => import('./trending-locations/trending-locations-page').then(m => m.TrendingLocationsPage),
  },
  UserBlockPage: {
    segment: 'user-block',
    priority: 'low',
    address: 'segment',
    load: () => import('./user-block/user-block-page').then(m => m.UserBlockPage),
  },
  UserEventsPage: {
    segment: 'user-events',
    priority: 'low',
    load: () => import('./user-events/user-events-page').then(m => m.UserEventsPage),
  },
  UserStatisticsPage: {
    segment: 'user-statistics',
    priority: 'low',
    address: 'segment',
    // In spite of the key, the address names no user: #/user-statistics is complete. The same goes
    // for UserStatsMapPage and UserBlockPage, whereas UserBeerListPage needs a username.
    load: () => import('./user-statistics/user-statistics-page').then(m => m.UserStatisticsPage),
  },
  UserPhotosPage: {
    segment: 'user-photos',
    priority: 'low',
    address: { userName: 'user.user_name' },
    // The name is nested here and spelled with an underscore:
    // #/user-photos?user={"user_name":"anna"}. The flat `username` of ProfilePage would not match
    // this path.
    load: () => photos().then(m => m.UserPhotosPage),
  },
  UserStatsMapPage: {
    segment: 'user-stats-map',
    priority: 'low',
    address: 'segment',
    load: () => import('./user-stats-map/user-stats-map-page').then(m => m.UserStatsMapPage),
  },
  UserSubscriptionsPage: {
    segment: 'user-subscriptions',
    priority: 'low',
    load: () => import('./user-subscriptions/user-subscriptions-page').then(m => m.UserSubscriptionsPage),
  },
  UserVenueListPage: {
    segment: 'user-venue-list',
    priority: 'low',
    address: { userName: 'username' },
    load: () => import('./user-venue-list/user-venue-list-page').then(m => m.UserVenueListPage),
  },
  VenueEventsPage: {
    segment: 'venue-events',
    priority: 'low',
    address: { id: 'venue.venue_id' },
    // Takes the same path as VenuePage, so #/venue-events?venue={"venue_id":301} differs from that
    // venue's own address in the segment only.
    load: () => import('./venue-events/venue-events-page').then(m => m.VenueEventsPage),
  },
  VenuePhotosPage: { segment: 'venue-photos', priority: 'off', load: () => photos().then(m => m.VenuePhotosPage) },
  VenueFriendActivityPage: {
    segment: 'venue-friend-activity',
    priority: 'low',
    load: () => import('./venue-friend-activity/venue-friend-activity-page').then(m => m.VenueFriendActivityPage),
  },
  VenueSubscriptionsPage: {
    segment: 'venue-subscriptions',
    priority: 'low',
    load: () => import('./venue-subscriptions/venue-subscriptions-page').then(m => m.VenueSubscriptionsPage),
  },
  VenuePage: {
    segment: 'venue',
    priority: 'low',
    address: { id: 'venue.venue_id' },
    // TestPanel can add `menu: true` beside the venue. The address path covers the venue's id and
    // does not mention that option.
    load: () => import('./venue/venue-page').then(m => m.VenuePage),
  },
  VerifiedVenueListPage: {
    segment: 'verified-venue-list',
    priority: 'low',
    address: 'segment',
    load: () => import('./verified-venue-list/verified-venue-list-page').then(m => m.VerifiedVenueListPage),
  },
  VerifiedVenueDetailPage: {
    segment: 'verified-venue-detail',
    priority: 'low',
    // The list above can be opened by its segment, but this page has no address and is opened by
    // name.
    load: () => import('./verified-venue-detail/verified-venue-detail-page').then(m => m.VerifiedVenueDetailPage),
  },
} as const;

/**
 * Derived from the value, so a new entry is included without a second declaration. As a type it
 * vanishes at compile time and loads no page.
 */
export type PageTable = typeof pageTable;
/**
 * The union of all keys. Where a parameter has this type, a misspelled page name is a compile
 * error instead of a failed lookup at run time.
 */
export type PageName = keyof PageTable;
