import { TestBed } from '@angular/core/testing';
import { OverlayKit } from './kit';
import { LoadingOverlay } from './loading-overlay';

it.each([
  ['on', 1],
  ['on off', 0],
  ['on on off', 1],
  ['on on off off', 0],
  ['off off on', 1],
  ['on off on', 1],
])('after %s, %i overlay is left', async (steps, left) => {
  let shown = 0;
  const slowly = (change: number) => () => new Promise<void>(done => setTimeout(() => done(void (shown += change))));
  const loadings = { create: async () => ({ present: slowly(1), dismiss: slowly(-1) }) };
  TestBed.configureTestingModule({ providers: [{ provide: OverlayKit, useValue: { load: async () => ({ loadings }) } }] });
  const overlay = TestBed.inject(LoadingOverlay);
  // Nobody waits: replies may come before the overlay is up.
  await Promise.all(steps.split(' ').map(step => overlay[step as 'on' | 'off']()));
  expect([shown, overlay.isOn]).toEqual([left, !!left]);
});
