import { TestBed } from '@angular/core/testing';
import { OverlayControllers } from './ionic';
import { LoadingOverlay } from './loading-overlay';

function overlayOf(loadings: object): LoadingOverlay {
  TestBed.configureTestingModule({ providers: [{ provide: OverlayControllers, useValue: { load: async () => ({ loadings }) } }] });
  return TestBed.inject(LoadingOverlay);
}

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
  const overlay = overlayOf({ create: async () => ({ present: slowly(1), dismiss: slowly(-1) }) });
  // Nobody waits: replies may come before the overlay is up.
  await Promise.all(steps.split(' ').map(step => overlay[step as 'on' | 'off']()));
  expect([shown, overlay.isOn]).toEqual([left, !!left]);
});

it('does not show for work that ends while the overlay is being made', async () => {
  const element = { present: vi.fn(), remove: vi.fn() };
  const create = async () => {
    void overlay.off();
    return element;
  };
  const overlay = overlayOf({ create });
  await overlay.on();
  expect([element.present.mock.calls.length, element.remove.mock.calls.length, overlay.isOn]).toEqual([0, 1, false]);
});
