import { NgTemplateOutlet } from '@angular/common';
import { Component, DestroyRef, Input, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { QvCard } from '../../components/controls/qv-card';
import { SearchBar } from '../../components/controls/search-bar';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { AddFriendButton } from '../../components/people/add-friend-button';
import { UserRow } from '../../components/people/user-row';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { EmptyItem } from '../../components/state/empty-item';
import { ApiService } from '../../core/api/api-service';
import { UserService } from '../../core/data/user-service';
import { keepUpToDate } from '../../core/lists/copies';
import type { UserPagedList } from '../../core/lists/list-requests';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { User } from '../../core/records';
import { SearchService } from '../../core/search/search-service';
import type { SocialNetwork } from '../../core/sharing/social-networks';
import { injectClosePage } from '../../navigation/close-page';
import { PageStack } from '../../navigation/page-stack';
import { Networks } from './networks';

const SEARCH_FAILURE = 'Could not search for friends';

/** Finds people by name or among the contacts of a linked network, and invites others. Pushed, or the first page of a modal. */
@Component({
  selector: 'page-friends-find',
  imports: [
    PAGE_FRAME,
    AddFriendButton,
    CenteredSpinner,
    EmptyItem,
    IonButton,
    IonButtons,
    NgTemplateOutlet,
    QvCard,
    SearchBar,
    Tappable,
    UserRow,
  ],
  providers: [Networks],
  templateUrl: './friends-find-page.html',
  styleUrl: './friends-find-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class FriendsFindPage implements OnInit {
  @Input() params?: { searchTerm?: string };

  private readonly closePage = injectClosePage();
  private readonly destroyRef = inject(DestroyRef);
  private readonly qv = inject(ApiService);
  private readonly searchSvc = inject(SearchService);
  private readonly stack = inject(PageStack);
  private readonly userSvc = inject(UserService);
  protected readonly networks = inject(Networks);

  protected searchTerm = '';
  protected readonly found = loader(async () => {
    const text = this.searchTerm.trim();
    const user = await this.qv.getUser();
    return this.searchSvc.algoliaSearchFriends(text, user!.uid, false);
  }, SEARCH_FAILURE);
  /** The result of a network scan. It has no further pages. */
  protected scanned?: UserPagedList;
  /** No overlay covers the page while an account is being linked, so a second tap would link it again. */
  private isScanning = false;

  constructor() {
    trackPageViews('FriendsFindPage');
    this.destroyRef.onDestroy(keepUpToDate(() => this.scanned));
  }

  ngOnInit(): void {
    void this.networks.settings.load();
    this.search(this.params?.searchTerm ?? '');
  }

  protected get isSearching(): boolean {
    return !!this.searchTerm.trim();
  }

  protected search(text: string): void {
    this.searchTerm = text;
    if (this.isSearching) void this.found.load();
    else this.found.reset();
  }

  protected async scan(network: SocialNetwork): Promise<void> {
    if (this.isScanning) return;
    this.isScanning = true;
    try {
      const isLinked = this.networks.isLinked(network) || (await this.networks.link(network));
      if (!isLinked || this.destroyRef.destroyed) return;
      this.scanned = await this.qv.attempt(() => this.userSvc.scanSocial(network.id), SEARCH_FAILURE);
    } finally {
      this.isScanning = false;
    }
  }

  /** Clears the rows, or closes the page when there are none. */
  protected cancel(): void {
    if (!this.found.value?.length && !this.scanned?.length) return void this.closePage();
    this.scanned = undefined;
    this.search('');
  }

  protected viewProfile(user: User): void {
    void this.stack.push('ProfilePage', { username: user.user_name });
  }
}
