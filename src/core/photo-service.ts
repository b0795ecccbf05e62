import { Injectable } from '@angular/core';

/** The one place where the app gets a photo from the device. A photo is the location of an image file. */
@Injectable({ providedIn: 'root' })
export class PhotoService {
  getFromCamera(_skipEditor = false): Promise<string> {
    return Promise.reject('Camera not available');
  }

  getFromLibrary(_skipEditor = false): Promise<string> {
    return Promise.reject('Camera not available');
  }

  /** The newest photo of the camera roll, on iOS; null elsewhere. */
  getLastPhotoTaken(_skipEditor = false): Promise<string | null> {
    return Promise.resolve(null);
  }

  /** Lets the user choose the road. Answers null when there is no photo, as after "Cancel"; shows failures itself. */
  actionSheet(_skipEditor = false): Promise<string | null> {
    return Promise.resolve(null);
  }

  /** Sends the user to the system settings where a permission is missing. */
  async switchToSettings(_message: string, _title = 'Error'): Promise<void> {}
}
