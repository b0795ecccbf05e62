/*
 * Runs PhotoService on fakes of the device, the API service and the choice sheet, and checks which
 * photo comes back, which file is deleted and what is reported. The fakes are shared, so their
 * recorded calls are cleared before each test. A test that goes through the sheet sets `choose`
 * first.
 */
import { TestBed } from '@angular/core/testing';
import { Choice, Overlays } from '../../navigation/overlays';
import { Camera } from '../../platform/camera';
import { Files } from '../../platform/files';
import { Platform } from '../../platform/platform';
import { ApiService } from '../api/api-service';
import { PhotoService } from './photo-service';

describe('PhotoService', () => {
  const camera = {
    take: vi.fn(async () => 'taken'),
    pick: vi.fn(async () => 'picked'),
    edit: vi.fn(async (photo: string) => `${photo}, edited`),
    requestPermission: vi.fn(async () => 'granted'),
  };
  const files = { delete: vi.fn(async () => undefined) };
  const qv = { trackEventView: vi.fn(), handleError: vi.fn() };
  let choose: string;
  let service: PhotoService;

  beforeEach(() => {
    localStorage.clear();
    vi.clearAllMocks();
    // Reads `choose` only when the sheet opens, so a test can set it after this setup.
    const sheet = async <V>(_: string, choices: Choice<V>[]) => choices.find(({ text }) => text === choose)?.value;
    TestBed.configureTestingModule({
      providers: [
        { provide: Platform, useValue: { isDevice: true, isIos: false } },
        { provide: Camera, useValue: camera },
        { provide: Files, useValue: files },
        { provide: ApiService, useValue: qv },
        { provide: Overlays, useValue: { sheet } },
      ],
    });
    service = TestBed.inject(PhotoService);
  });
  const set = (values: object) =>
    Object.entries(values).forEach(([key, value]) => localStorage.setItem(`CapacitorStorage.${key}`, String(value)));

  // With the editor, "taken" becomes "taken, edited" and the unedited "taken" is deleted; without
  // it, "taken" is itself the result and must stay.
  it.each([
    ['Camera', true, 'taken, edited', ['taken']],
    ['Camera', false, 'taken', []],
    ['Photo Gallery', true, 'picked, edited', ['picked']],
  ])('%s, with the editor: %s', async (source, photo_editor, photo, deleted) => {
    choose = source;
    set({ photo_editor });
    expect(await service.actionSheet()).toBe(photo);
    expect(files.delete.mock.calls).toEqual(deleted.map(file => [file]));
  });

  it('skips the editor and its statistics where the caller crops', async () => {
    expect(await service.getFromCamera(true)).toBe('taken');
    expect(qv.trackEventView).not.toHaveBeenCalled();
  });

  it('is silent when the user backs out, and reports a failure', async () => {
    choose = 'Camera';
    // A string that ends in "cancelled." counts as backing out; the rejection holds for one call
    // only.
    camera.take.mockRejectedValueOnce('Camera cancelled.');
    expect(await service.actionSheet(true)).toBeNull();
    expect(qv.handleError).not.toHaveBeenCalled();

    // Not a string, so the statistics get it as JSON, while `handleError` gets the object itself.
    camera.take.mockRejectedValueOnce({ code: 1 });
    expect(await service.actionSheet(true)).toBeNull();
    expect(qv.handleError).toHaveBeenCalledWith({ code: 1 }, 'Could not get the photo');
    expect(qv.trackEventView).toHaveBeenCalledWith('{"code":1}', 'cameraError');
  });
});
