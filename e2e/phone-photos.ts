import { readFileSync } from 'node:fs';
import type { CameraPlugin, MediaResult, Photo } from '@capacitor/camera';
import type { FilesystemPlugin } from '@capacitor/filesystem';
import type { MediaPlugin } from '@capacitor-community/media';
import sharp from 'sharp';
import { Refusal, photoFile, type Answers, type PhoneState } from './phone-plugins';

const folders = {
  ios: { cache: '/var/mobile/app/Library/Caches', camera: '/var/mobile/app/tmp', picked: '/var/mobile/app/tmp' },
  android: {
    cache: '/data/user/0/app.quorvel/cache',
    camera: '/storage/emulated/0/Android/data/app.quorvel/files/Pictures',
    picked: '/data/user/0/app.quorvel/cache',
  },
};

/** The path that a file's location stands for. */
const pathOf = (location: string) => (location.startsWith('file://') ? decodeURIComponent(location.slice('file://'.length)) : location);
const locationOf = (path: string) => `file://${path.split('/').map(encodeURIComponent).join('/')}`;

/** The plugins that take, edit and store photos. What they return has the format, size, turn and name that it has on the phone. */
export function photoPlugins(phone: PhoneState) {
  const isIos = phone.system === 'ios';
  const folder = folders[phone.system];
  let lastNumber = 0;
  const store = (path: string, content: Buffer) => {
    phone.files[path] = content;
    return path;
  };

  return {
    Camera: {
      getPhoto: async ({ source, quality, width, height }): Promise<Photo> => {
        if (!phone.photo) throw new Refusal('', 'User cancelled photos app');
        const shaped = sharp(readFileSync(photoFile)).autoOrient().resize({ width, height, fit: 'inside', withoutEnlargement: true });
        // Android names the copy of a picked photo after the original.
        const name = isIos ? 'photo-' : source === 'CAMERA' ? 'JPEG_' : `${phone.photo}.`;
        const place = folder[source === 'CAMERA' ? 'camera' : 'picked'];
        const path = store(`${place}/${name}${++lastNumber}.${isIos ? 'jpg' : 'jpeg'}`, await shaped.jpeg({ quality }).toBuffer());
        return { format: 'jpeg', path: locationOf(path), saved: false };
      },
      editURIPhoto: async ({ uri }): Promise<MediaResult> => {
        // Android takes the location for a path as soon as "file://" is cut off.
        const photo = phone.files[isIos ? pathOf(uri) : uri.replace('file://', '')];
        if (!photo) throw new Refusal(isIos ? 'OS-PLUG-CAMR-0028' : 'OS-PLUG-CAMR-0009', 'The photo could not be edited.');
        const path = `${folder.picked}/${++lastNumber}`;
        // iOS cuts the picture out as it is stored, however it is meant to be turned.
        const edited = isIos ? sharp(photo).png() : sharp(photo).autoOrient().jpeg({ quality: 100 });
        const result = store(`${path}.${isIos ? 'png' : 'jpg'}`, await edited.toBuffer());
        return { type: 0, uri: isIos ? locationOf(result) : result, saved: false };
      },
    } satisfies Answers<CameraPlugin>,
    Filesystem: {
      deleteFile: ({ path }) => {
        if (!phone.files[pathOf(path)])
          throw new Refusal('OS-PLUG-FILE-0008', `'deleteFile' failed because file at '${path}' does not exist.`);
        delete phone.files[pathOf(path)];
      },
      writeFile: ({ path, data }) => ({ uri: locationOf(store(`${folder.cache}/${path}`, Buffer.from(data as string, 'base64'))) }),
    } satisfies Answers<FilesystemPlugin>,
    Media: {
      getMedias: async ({ thumbnailWidth: width, thumbnailHeight: height }) => {
        if (phone.permissions.photos !== 'granted') throw new Refusal('accessDenied', 'Access to photos not allowed by user');
        if (!phone.photo) return { medias: [] };
        // The photo fills the size, so that one side is longer.
        const filling = sharp(readFileSync(photoFile)).autoOrient().resize({ width, height, fit: 'outside' }).jpeg({ quality: 95 });
        return { medias: [{ data: (await filling.toBuffer()).toString('base64') } as never] };
      },
    } satisfies Answers<MediaPlugin>,
  };
}
