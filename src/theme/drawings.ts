import {
  atOutline,
  callOutline,
  listOutline,
  locateOutline,
  logoFacebook,
  logoFoursquare,
  logoInstagram,
  logoTwitter,
  mapOutline,
  paperPlaneOutline,
  personAddOutline,
  readerOutline,
  refreshOutline,
  removeOutline,
  timeOutline,
} from 'ionicons/icons';
import alert from '../assets/icons/alert.svg';
import back from '../assets/icons/back.svg';
import badge from '../assets/icons/badge.svg';
import bellOn from '../assets/icons/bell-on.svg';
import bell from '../assets/icons/bell.svg';
import bottle from '../assets/icons/bottle.svg';
import brewery from '../assets/icons/brewery.svg';
import calendar from '../assets/icons/calendar.svg';
import camera from '../assets/icons/camera.svg';
import check from '../assets/icons/check.svg';
import chevron from '../assets/icons/chevron.svg';
import close from '../assets/icons/close.svg';
import edit from '../assets/icons/edit.svg';
import empty from '../assets/icons/empty.svg';
import eyeOff from '../assets/icons/eye-off.svg';
import eye from '../assets/icons/eye.svg';
import filter from '../assets/icons/filter.svg';
import find from '../assets/icons/find.svg';
import globe from '../assets/icons/globe.svg';
import goingOn from '../assets/icons/going-on.svg';
import going from '../assets/icons/going.svg';
import heartOn from '../assets/icons/heart-on.svg';
import heart from '../assets/icons/heart.svg';
import help from '../assets/icons/help.svg';
import info from '../assets/icons/info.svg';
import interestedOn from '../assets/icons/interested-on.svg';
import interested from '../assets/icons/interested.svg';
import listAdd from '../assets/icons/list-add.svg';
import lock from '../assets/icons/lock.svg';
import more from '../assets/icons/more.svg';
import offline from '../assets/icons/offline.svg';
import people from '../assets/icons/people.svg';
import plus from '../assets/icons/plus.svg';
import reply from '../assets/icons/reply.svg';
import ride from '../assets/icons/ride.svg';
import sad from '../assets/icons/sad.svg';
import scan from '../assets/icons/scan.svg';
import search from '../assets/icons/search.svg';
import settings from '../assets/icons/settings.svg';
import share from '../assets/icons/share.svg';
import starLine from '../assets/icons/star-line.svg';
import tabActivityOn from '../assets/icons/tab-activity-on.svg';
import tabActivity from '../assets/icons/tab-activity.svg';
import tabDiscoverOn from '../assets/icons/tab-discover-on.svg';
import tabDiscover from '../assets/icons/tab-discover.svg';
import tabInboxOn from '../assets/icons/tab-inbox-on.svg';
import tabInbox from '../assets/icons/tab-inbox.svg';
import tabMapOn from '../assets/icons/tab-map-on.svg';
import tabMap from '../assets/icons/tab-map.svg';
import tabProfileOn from '../assets/icons/tab-profile-on.svg';
import tabProfile from '../assets/icons/tab-profile.svg';
import trash from '../assets/icons/trash.svg';
import trend from '../assets/icons/trend.svg';
import user from '../assets/icons/user.svg';
import venue from '../assets/icons/venue.svg';

/** Ionicons come as data URLs. */
const markup = (address: string): string => address.slice(address.indexOf('<svg'));

/** The markup of every icon, by its name. */
export const drawings = {
  alert,
  back,
  badge,
  bell,
  'bell-on': bellOn,
  bottle,
  brewery,
  calendar,
  camera,
  check,
  chevron,
  close,
  edit,
  empty,
  eye,
  'eye-off': eyeOff,
  filter,
  find,
  globe,
  going,
  'going-on': goingOn,
  heart,
  'heart-on': heartOn,
  help,
  info,
  interested,
  'interested-on': interestedOn,
  'list-add': listAdd,
  lock,
  more,
  offline,
  people,
  plus,
  reply,
  ride,
  sad,
  scan,
  search,
  settings,
  share,
  'star-line': starLine,
  'tab-activity': tabActivity,
  'tab-activity-on': tabActivityOn,
  'tab-discover': tabDiscover,
  'tab-discover-on': tabDiscoverOn,
  'tab-inbox': tabInbox,
  'tab-inbox-on': tabInboxOn,
  'tab-map': tabMap,
  'tab-map-on': tabMapOn,
  'tab-profile': tabProfile,
  'tab-profile-on': tabProfileOn,
  trash,
  trend,
  user,
  venue,

  at: markup(atOutline),
  call: markup(callOutline),
  clock: markup(timeOutline),
  facebook: markup(logoFacebook),
  foursquare: markup(logoFoursquare),
  list: markup(listOutline),
  locate: markup(locateOutline),
  map: markup(mapOutline),
  minus: markup(removeOutline),
  instagram: markup(logoInstagram),
  'paper-plane': markup(paperPlaneOutline),
  'person-add': markup(personAddOutline),
  reader: markup(readerOutline),
  refresh: markup(refreshOutline),
  twitter: markup(logoTwitter),
};
