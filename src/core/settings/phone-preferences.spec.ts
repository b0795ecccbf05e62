/*
 * Runs PhonePreferences on the real settings and storage services, with 'km' stored for the unit
 * and nothing for the clock. The cases cover a choice that races a read, and a failed read
 * followed by storing everything.
 */
import { TestBed } from '@angular/core/testing';
import { Overlays } from '../../navigation/overlays';
import { ApiService } from '../api/api-service';
import { PhonePreferences } from './phone-preferences';
import { StorageService } from './storage-service';

describe('PhonePreferences', () => {
  const create = () => new PhonePreferences(keys => ({ unit: keys.DISTANCE_PREF, clock: keys.TIME_FORMAT_PREF }));
  let prefs: ReturnType<typeof create>;
  let storage: StorageService;

  beforeEach(async () => {
    localStorage.clear();
    TestBed.configureTestingModule({ providers: [{ provide: Overlays, useValue: {} }] });
    storage = TestBed.inject(StorageService);
    await storage.set('distance_pref', 'km');
    // The class calls inject() in its field initializers, so it can only be created inside an
    // injection context.
    prefs = TestBed.runInInjectionContext(create);
  });

  it('keeps a choice that was made while the values were being read', async () => {
    const reading = prefs.read();
    prefs.save('unit', 'm');
    await reading;
    expect(prefs.values).toEqual({ unit: 'm', clock: '12' });
  });

  it('does not overwrite a value that it could not read', async () => {
    vi.spyOn(TestBed.inject(ApiService), 'logError').mockReturnValue();
    // Fields are read in the order of the map, so the one failing call is that for `unit`. It
    // stays undefined, and storeAll() skips it.
    vi.spyOn(storage, 'get').mockRejectedValueOnce(new Error('Unreadable'));
    await prefs.read();
    prefs.values.clock = '24';
    await prefs.storeAll();
    expect([await storage.get('distance_pref'), await storage.get('timeFormat')]).toEqual(['km', '24']);
  });
});
