import { TestBed } from '@angular/core/testing';
import { EventBus } from '../../navigation/events';
import { Overlays } from '../../navigation/overlays';
import { Browser } from '../../platform/browser';
import { NdefRecord, Nfc } from '../../platform/nfc';
import { Platform } from '../../platform/platform';
import { buildSettings } from '../build-settings';
import { Codes } from './codes';

describe('Codes', () => {
  const { webSite, nfcDomain } = buildSettings;
  let published: [string, unknown][];
  let readers: ((records: NdefRecord[]) => void)[];

  /** The text as it is read from an NFC URI record. */
  const read = (text: string) =>
    readers.forEach(reader => reader([{ tnf: 1, type: [0x55], id: [], payload: [4, ...new TextEncoder().encode(text)] }]));

  function start(system: 'android' | 'ios'): Codes {
    published = [];
    readers = [];
    const onTag = (reader: (typeof readers)[0]) => {
      readers.push(reader);
      return () => (readers = readers.filter(other => other !== reader));
    };
    const open = async (url: string) => void published.push(['web', url]);
    const fakes = [
      { provide: Platform, useValue: { isIos: system === 'ios', isAndroid: system === 'android' } },
      { provide: Nfc, useValue: { onTag } },
      { provide: Browser, useValue: { openInApp: open, openInSystem: open } },
      { provide: Overlays, useValue: {} },
    ];
    const codes = TestBed.configureTestingModule({ providers: fakes }).inject(Codes);
    for (const topic of ['system:notification', 'nfc:close'] as const)
      TestBed.inject(EventBus).subscribe(topic, payload => published.push([topic, payload]));
    return codes;
  }

  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  it.each<[string, object, [string, unknown]]>([
    [`quorvel.example/beer/42`, {}, ['system:notification', { pageType: 'beer', actionId: '42' }]],
    [`quorvel.example/SomeBrewery`, { brewery_id: 7 }, ['system:notification', { pageType: 'brewery', actionId: '7' }]],
    [`quorvel.example/nobody`, {}, ['web', `${webSite}/short/t?url=https%3A%2F%2Fquorvel.example%2Fnobody&source=nfc`]],
    [`${nfcDomain}/x1`, {}, ['web', `${webSite}/short/t?url=https%3A%2F%2F${nfcDomain}%2Fx1&source=nfc`]],
  ])('opens the tag %s on iOS once, however often it has begun to listen', async (text, response, opened) => {
    vi.spyOn(globalThis, 'fetch').mockImplementation(async () => Response.json({ response }));
    const codes = start('ios');
    codes.listenForTags();
    codes.listenForTags();
    read(text);
    await vi.advanceTimersByTimeAsync(100);
    expect(published).toEqual([opened]);
  });

  it('hands tags to the page that asks for them on Android', async () => {
    start('android').listenForTags();
    read('quorvel.example/beer/42');
    await vi.advanceTimersByTimeAsync(100);
    expect(published).toEqual([['nfc:close', { nfcData: 'https://quorvel.example/beer/42' }]]);
  });
});
