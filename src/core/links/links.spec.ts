import { TestBed } from '@angular/core/testing';
import { Browser } from '../../platform/browser';
import { Platform } from '../../platform/platform';
import { Links } from './links';

it.each([
  ['https://a.example/x', 'app https://a.example/x'],
  ['a.example:8080/x', 'app http://a.example:8080/x'],
  ['FTP://a.example', 'system FTP://a.example'],
  ['javascript:alert(1)', undefined],
  ['tel:5551234567', undefined],
  ['quorvel://profile?id=1', undefined],
])('opens %s outside the pages of the app, or not at all', async (url, expected) => {
  vi.spyOn(console, 'error').mockReturnValue();
  let opened: string | undefined;
  const browser = {
    openInApp: async (address: string) => (opened = `app ${address}`),
    openInSystem: async (address: string) => (opened = `system ${address}`),
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: Browser, useValue: browser },
      { provide: Platform, useValue: { isIos: true } },
    ],
  });
  await TestBed.inject(Links).visitURL(url);
  expect(opened).toBe(expected);
});
