/*
 * Checks on real storage how settings fall back to their defaults and which of them outlast a
 * reset, and how the names of server flags become storage keys.
 */
import { TestBed } from '@angular/core/testing';
import { Overlays } from '../../navigation/overlays';
import { SettingsService, flagKey } from './settings-service';

describe('SettingsService', () => {
  let settingsSvc: SettingsService;

  beforeEach(() => {
    localStorage.clear();
    TestBed.configureTestingModule({ providers: [{ provide: Overlays, useValue: {} }] });
    settingsSvc = TestBed.inject(SettingsService);
  });

  it('reads what was stored, false included, and else the default', async () => {
    const { DISTANCE_PREF, USE_PHOTO_EDITOR, SAVE_ALTERED_PHOTOS, CURRENT_LOCATION } = settingsSvc;
    await settingsSvc.local(USE_PHOTO_EDITOR, false);
    const values = await settingsSvc.localMulti(DISTANCE_PREF, USE_PHOTO_EDITOR, SAVE_ALTERED_PHOTOS, CURRENT_LOCATION);
    // In order: a default, a stored false that wins over the default true, another default, and a
    // key declared without one.
    expect(values).toEqual(['m', false, true, undefined]);
  });

  it('resets the preferences, but not what has to last', async () => {
    const { TIME_FORMAT_PREF, FIND_BEER_DISTANCE } = settingsSvc;
    await settingsSvc.local(TIME_FORMAT_PREF, '24');
    await settingsSvc.local(FIND_BEER_DISTANCE, 50);
    await settingsSvc.storeFlags([{ name: 'local_badge_setting_tile', setting: true }]);
    // The clock format returns to '12'. The distance was declared with `lasting` and keeps 50
    // instead of its default 10, and flag keys are not on the list of keys to reset.
    await settingsSvc.clearCache();
    expect(await settingsSvc.localMulti(TIME_FORMAT_PREF, FIND_BEER_DISTANCE)).toEqual(['12', 50]);
    expect(await settingsSvc.local('APP_LOCAL_BADGE_SETTING_TILE')).toBe(true);
  });

  // "newHTMLView2 beta" splits into new, HTML, View, 2 and beta: a run of capitals ends before the
  // one that starts a capitalized word.
  it.each([
    ['local_badge_setting_tile', 'APP_LOCAL_BADGE_SETTING_TILE'],
    ['localBadgeSettingTile', 'APP_LOCAL_BADGE_SETTING_TILE'],
    ['newHTMLView2 beta', 'APP_NEW_HTML_VIEW_2_BETA'],
  ])('stores the flag %s as %s', (name, key) => expect(flagKey(name)).toBe(key));
});
