// The records of the REST API, exactly as the server sends them. They are shared by reference and never copied into classes.
export type * from './account';
export type * from './badge';
export type * from './beer';
export type * from './brewery';
export type * from './checkin';
export type * from './common';
export type * from './discover';
export type * from './event';
export type * from './inbox';
export type * from './list';
export type * from './statistics';
export type * from './user';
export type * from './venue';
