import { InjectionToken, Type } from '@angular/core';
import type { PageName, PageTable } from '../pages/page-table';
import type { CloseModal } from './close-modal';

export type { PageName };

type Page<N extends PageName> = PageTable[N]['load'] extends () => Promise<Record<N, Type<infer P>>> ? P : never;

/** What the page takes: the type of its one input, `params`. */
export type PageParams<N extends PageName> = 'params' extends keyof Page<N> ? Page<N>['params'] : undefined;

/** What the page returns when it closes its modal, as declared with `injectCloseModal`. */
export type PageResult<N extends PageName> = Page<N> extends { closeModal: CloseModal<infer R> } ? R : undefined;

/** The arguments after a page's name: none, an optional or a required parameter object. */
export type ParamsOf<N extends PageName> = [PageParams<N>] extends [undefined]
  ? [params?: Record<string, never>]
  : undefined extends PageParams<N>
    ? [params?: PageParams<N>]
    : [params: PageParams<N>];

/** The lifecycle events that the stack sends a page, and the hooks that it may call. All are optional. */
export interface PageHooks {
  /** Hides the tab bar while this page is on top. */
  readonly hidesTabBar?: boolean;
  ionViewWillEnter?(): void;
  ionViewDidEnter?(): void;
  ionViewWillLeave?(): void;
  ionViewDidLeave?(): void;
  /** Asked before back leaves this page, and before the modal that it is in closes, also while another page covers it. */
  mayClose?(): boolean | Promise<boolean>;
  /** Called on the back button and on a tap on the page's own tab. Returns true if the page handled it, e.g. by closing its search. */
  stepBack?(by: 'back' | 'tab'): boolean;
}

/** What an address may give a page: nothing, or one id or user name, named by its path within the page's parameters. */
export type AddressRule<Path = string> = true | { id: Path } | { userName: Path };

/** The keys of a page's parameters, and "key.key" one level down. */
type ParamPath<P> = [keyof P] extends [never]
  ? string
  : { [K in keyof P & string]: NonNullable<P[K]> extends object ? `${K}.${keyof NonNullable<P[K]> & string}` : K }[keyof P & string];

/**
 * Checks each row: its file must have a class of the page's name, and the path in its `address` must exist. A page that needs parameters
 * cannot open without.
 */
export type CheckedPageTable = {
  [N in PageName]: PageRow & {
    load: () => Promise<Record<N, Type<unknown>>>;
    address?: Exclude<AddressRule<ParamPath<NonNullable<PageParams<N>>>>, undefined extends PageParams<N> ? never : true>;
  };
};

export interface PageRow {
  load: () => Promise<Partial<Record<PageName, Type<unknown>>>>;
  preload?: false;
  address?: AddressRule;
}

export const PAGE_TABLE = new InjectionToken<Record<PageName, PageRow>>('page table');
