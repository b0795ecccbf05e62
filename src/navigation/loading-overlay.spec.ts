/*
 * Tests how LoadingOverlay counts running work and queues its showing and hiding, with a stub in
 * place of the lazily loaded Ionic controller. Each test passes its own `create`, so it decides
 * when the element is made, presented and dismissed, and then checks what `during` leaves behind.
 */
import { TestBed } from '@angular/core/testing';
import { OverlayControllers } from './ionic';
import { LoadingOverlay } from './loading-overlay';

function overlayOf(loadings: object): LoadingOverlay {
  TestBed.configureTestingModule({ providers: [{ provide: OverlayControllers, useValue: { load: async () => ({ loadings }) } }] });
  return TestBed.inject(LoadingOverlay);
}

it('shows one overlay until the last work has ended, also when that fails', async () => {
  let shown = 0;
  // The count changes only when the timer fires, so `shown` tells finished transitions, not
  // started ones.
  const slowly = (change: number) => () => new Promise<void>(done => setTimeout(() => done(void (shown += change))));
  const overlay = overlayOf({ create: async () => ({ present: slowly(1), dismiss: slowly(-1) }) });
  let fail!: (error: unknown) => void;
  const long = overlay.during(() => new Promise((_, reject) => (fail = reject)));
  // The wanted count goes 1, 2, 1 here. The short work settles only after the queued updates, so
  // the overlay is already up.
  expect(await overlay.during(async () => 'short')).toBe('short');
  expect([shown, overlay.isOn]).toEqual([1, true]);
  fail('refused');
  await expect(long).rejects.toBe('refused');
  expect([shown, overlay.isOn]).toEqual([0, false]);
});

it('shows again for work that starts while the overlay is leaving', async () => {
  const steps: string[] = [];
  let next: Promise<unknown> | undefined;
  const work = () => overlay.during(() => new Promise(done => setTimeout(done)));
  const dismiss = async () => {
    // Starts the second work while the element still exists. Its update waits in the queue until
    // the dismissal has cleared the element, then presents anew. `??=` keeps the second dismissal
    // from starting a third work.
    next ??= work();
    steps.push('dismiss');
  };
  const overlay: LoadingOverlay = overlayOf({ create: async () => ({ present: async () => steps.push('present'), dismiss }) });
  await work();
  await next;
  expect(steps).toEqual(['present', 'dismiss', 'present', 'dismiss']);
});

it('does not show for work that ends while the overlay is being made', async () => {
  const element = { present: vi.fn(), remove: vi.fn() };
  let end!: () => void;
  const create = () => {
    // `during` calls the work before the queued update reaches `create`, so `end` is set by now.
    // The timer below lets the wanted count drop to 0 before the element arrives.
    end();
    return new Promise(made => setTimeout(made, 0, element));
  };
  const overlay = overlayOf({ create });
  await overlay.during(() => new Promise<void>(done => (end = done)));
  expect([element.present.mock.calls.length, element.remove.mock.calls.length, overlay.isOn]).toEqual([0, 1, false]);
});

it('takes the taps from the start of the work until the overlay shows', async () => {
  const isShielded = () => !!document.querySelector('.tap-shield');
  let show: (() => void) | undefined;
  const present = () => new Promise<void>(shown => (show = shown));
  const overlay = overlayOf({ create: async () => ({ present, dismiss: async () => undefined }) });
  let end!: () => void;
  const work = overlay.during(() => new Promise<void>(done => (end = done)));
  // No await comes before this check: the shield must be there as soon as `during` returns.
  expect(isShielded()).toBe(true);
  await vi.waitUntil(() => show);
  show!();
  await vi.waitUntil(() => !isShielded());
  end();
  await work;
  expect(isShielded()).toBe(false);
});
