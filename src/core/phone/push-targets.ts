import { PushMessage } from '../../platform/push';

export interface PushPayload {
  pushType: string;
  /** The id of what to open, or a web address. */
  actionId: string;
  /** 0: do not report to the server that the message was opened. */
  pushId: number;
}

/** On iOS the payload may be nested one level deeper. */
export function payloadOf({ additionalData }: PushMessage, isIos: boolean): PushPayload {
  const fields = (isIos && additionalData.extras) || additionalData;
  return {
    pushType: String(fields['pushType'] ?? ''),
    actionId: String(fields['action_id'] ?? ''),
    pushId: parseInt(String(fields['push_id']), 10) || 0,
  };
}

/** The deep link page type that an opened message leads to. */
export function pageOf(pushType: string): string {
  if (pushType === 'friend') return 'profile';
  return pushType === 'checkin' ? 'detail' : pushType;
}

/** Which unread indicator a message updates when it arrives in the foreground. */
export function kindOf(pushType: string): 'friend' | 'inbox' | 'venue' | '' {
  switch (pushType) {
    case 'profile':
    case 'friend':
      return 'friend';
    case 'detail':
    case 'checkin':
      return 'inbox';
    case 'venue':
    case 'venuemenu':
    case 'eventview':
    case 'eventlist':
      return 'venue';
    default:
      return '';
  }
}

/** iOS icons are given as the numbers of its standard icons. */
export const appShortcuts = [
  { id: 'qv_scan', title: 'Scan', description: 'Search using scanner', androidIcon: 'scanner', iosIcon: 20, pageType: 'scan' },
  {
    id: 'qv_search_sc',
    title: 'Search',
    description: 'Find beer, breweries, venues',
    androidIcon: 'search',
    iosIcon: 5,
    pageType: 'search',
  },
  {
    id: 'qv_inbox_sc',
    title: 'Notifications',
    description: 'Recent toasts and comments',
    androidIcon: 'inbox',
    iosIcon: 17,
    pageType: 'inbox',
  },
  { id: 'qv_nearby_sc', title: 'Nearby', description: 'Venues and breweries near you', androidIcon: 'nearby', iosIcon: 4, pageType: 'map' },
];
