// The settings pages that hold one switch of the server. Headings, explanations and labels are translation keys.
import { Component, Directive, OnInit, inject } from '@angular/core';
import { SETTINGS_PAGE } from '../../components/settings/settings-page';
import { ApiService } from '../../core/api/api-service';
import { report } from '../../core/api/report';
import { UserService } from '../../core/data/user-service';
import { trackPageViews } from '../../core/phone/page-views';
import type { UserSettings } from '../../core/records';
import { type ServerSetting, ServerSwitches, formFlag } from '../../core/settings/server-setting';
import { injectClosePage } from '../../navigation/close-page';

const imports = [SETTINGS_PAGE];
const templateUrl = './single-switch-page.html';
const FAILURE = 'Could not perform this action';

/**
 * The shared course of these pages: load the settings when the page opens, and explain and close
 * if that gives nothing. A subclass supplies the texts, the one switch and the failure message.
 * The decorator has no selector; Angular needs it on a base class that uses lifecycle hooks and
 * injection.
 */
@Directive()
abstract class SingleSwitchPage implements OnInit {
  protected readonly qv = inject(ApiService);
  protected readonly userSvc = inject(UserService);
  /**
   * Base class fields are initialised before those of a subclass, so the setting fields below can
   * already call add on this object. The function is called later, when the settings are loaded.
   */
  protected readonly switches = new ServerSwitches<UserSettings>(() => this.userSvc.settings());
  private readonly closePage = injectClosePage();

  protected abstract readonly title: string;
  protected abstract readonly heading: string;
  protected abstract readonly explainer: string;
  protected abstract readonly label: string;
  protected abstract readonly setting: ServerSetting<boolean>;

  async ngOnInit(): Promise<void> {
    // The error handler logs first and then lets the subclass show its own message, before the
    // result is tested below.
    const settings = await this.qv.attempt(
      () => this.switches.load(),
      error => {
        this.qv.logError(error);
        this.explainFailure();
      },
    );
    // Without loaded settings the switch would have no value from the server to show, so the page
    // closes instead of offering it.
    if (!settings) await this.closePage();
  }

  /**
   * Tells the user that loading failed. Logging and closing are done by ngOnInit, so an
   * implementation only shows the message.
   */
  protected abstract explainFailure(): void;
}

/** Whether past check-ins count for new core badges. */
@Component({ selector: 'page-badge-settings', imports, templateUrl })
export class BadgeSettingsPage extends SingleSwitchPage {
  protected readonly title = 'Badges';
  protected readonly heading = 'earn_core_badges_header';
  protected readonly explainer = 'earn_core_badges_explainer';
  protected readonly label = 'earn_core_badges_toggle_header';
  /**
   * The three functions read the flag from the loaded settings, send a new value to the server,
   * and take the error if that fails. The double negation turns 1 into true, and 0 or a missing
   * field into false.
   */
  protected readonly setting = this.switches.add(
    ({ retro_status }) => !!retro_status,
    on => this.userSvc.toggleRetroStatus(formFlag(on)),
    report,
  );

  /**
   * The page name is given here and not in the base class, so that each page is tracked under its
   * own name.
   */
  constructor() {
    super();
    trackPageViews('BadgeSettingsPage');
  }

  protected explainFailure(): void {
    void this.qv.displayError(undefined, FAILURE);
  }
}

/** Whether the user gets alerts about the beers on the wish list. */
@Component({ selector: 'page-list-settings', imports, templateUrl })
export class ListSettingsPage extends SingleSwitchPage {
  protected readonly title = 'Lists';
  protected readonly heading = 'wish_list_subscribe_header';
  protected readonly explainer = 'wish_list_subscribe_explainer';
  protected readonly label = 'wish_list_subscribe_toggle';
  /**
   * Works like the switch for badges, with the wish list flag as its source and its own call to
   * the server.
   */
  protected readonly setting = this.switches.add(
    ({ wish_list_subscribe_status }) => !!wish_list_subscribe_status,
    on => this.userSvc.toggleWishListSubcribe(formFlag(on)),
    report,
  );

  constructor() {
    super();
    trackPageViews('ListSettingsPage');
  }

  protected explainFailure(): void {
    void this.qv.displayError(FAILURE);
  }
}
