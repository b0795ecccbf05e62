import { TestBed } from '@angular/core/testing';
import { Overlays } from '../../navigation/overlays';
import { Apps } from '../../platform/apps';
import { Browser } from '../../platform/browser';
import { Coordinates, Position } from '../../platform/position';
import { Venue } from '../records';
import { RideService } from './ride-service';

describe('RideService', () => {
  const venue = { location: { lat: 1, lng: 2 } } as Venue;
  const opened: URL[] = [];
  const open = async (url: string) => void opened.push(new URL(url));
  let hasApp: boolean;
  let position: Promise<Coordinates>;
  let service: RideService;

  beforeEach(() => {
    opened.length = 0;
    TestBed.configureTestingModule({
      providers: [
        { provide: Position, useValue: { current: () => position } },
        { provide: Overlays, useValue: {} },
        { provide: Apps, useValue: { isInstalled: async () => hasApp, open } },
        { provide: Browser, useValue: { openInSystem: open } },
      ],
    });
    service = TestBed.inject(RideService);
  });

  it('reaches less than 32 km', () => {
    const degrees = (km: number) => km / ((6371 * Math.PI) / 180);
    expect(service.checkRideDistance(0, 179.9, degrees(31.9), 179.9)).toBe(true);
    expect(service.checkRideDistance(0, 179.9, degrees(32.01), 179.9)).toBe(false);
    expect(service.checkRideDistance(0, 179.9, 0, -179.9)).toBe(true);
  });

  it('expects no position any more from a phone that has found none', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    position = Promise.reject({ code: 1 });
    expect(service.wasNear(venue)).toBeUndefined();
    expect(await service.checkRideDisplay(venue)).toBe(false);
    expect(service.wasNear(venue)).toBe(false);
  });

  it('expects one only for a short time while the question for it stays open', async () => {
    vi.useFakeTimers();
    let answer!: (position: Coordinates) => void;
    position = new Promise(done => (answer = done));
    const isNear = service.checkRideDisplay(venue);
    await vi.advanceTimersByTimeAsync(6_000);
    expect(service.wasNear(venue)).toBeUndefined();
    await vi.advanceTimersByTimeAsync(1_000);
    expect(service.wasNear(venue)).toBe(false);
    answer({ latitude: 1, longitude: 2 });
    expect(await isNear).toBe(true);
    expect(service.wasNear(venue)).toBe(true);
    vi.useRealTimers();
  });

  it('names the venue to the app alone', async () => {
    const venue = { venue_name: 'A & B', location: { lat: 1, lng: 2 } } as Venue;
    hasApp = true;
    await service.launchUber(venue);
    hasApp = false;
    await service.launchUber(venue);
    expect(
      opened.map(({ protocol, searchParams }) => [protocol, searchParams.get('dropoff[nickname]'), searchParams.get('action')]),
    ).toEqual([
      ['uber:', 'A & B', 'setPickup'],
      ['https:', null, 'setPickup'],
    ]);
  });
});
