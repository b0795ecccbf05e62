/** Each tab's index in the tab bar. */
export const Tab = { Activity: 0, Maps: 1, Discover: 2, Profile: 3, Inbox: 4 } as const;
