import { PushMessage } from '../../platform/push';

export interface PushPayload {
  pushType: string;
  /** The id of what to open, or a web address. */
  actionId: string;
  /** 0: the server does not want to know that the message was opened. */
  pushId: number;
}

/** iOS may wrap the payload once more. */
export function payloadOf({ additionalData }: PushMessage, isIos: boolean): PushPayload {
  const fields = (isIos && additionalData.extras) || additionalData;
  return {
    pushType: String(fields['pushType'] ?? ''),
    actionId: String(fields['action_id'] ?? ''),
    pushId: parseInt(String(fields['push_id']), 10) || 0,
  };
}

/** The page type, as links name it, that an opened message leads to. */
export function pageOf(pushType: string): string {
  if (pushType === 'friend') return 'profile';
  return pushType === 'checkin' ? 'detail' : pushType;
}

/** What a message that comes while the app is in front is news for. */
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

/** The icons of iOS go by the numbers of its standard ones. */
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
