import type { PagedList } from '../../core/lists/paged-list';
import type { Photo } from '../../core/records';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';

/** Opens the photo viewer at a photo of a list; its links open pages on the given stack. */
export function viewPhoto(overlays: Overlays, parentNavCtrl: PageStack, photos: PagedList<Photo> | Photo[], photo: Photo): void {
  const items = Array.isArray(photos) ? photos : photos.items;
  // Some lists carry the ids as text.
  const index = items.findIndex(({ photo_id }) => String(photo_id) === String(photo.photo_id));
  void overlays.modal('PhotoDetailPage', { photos, photo, selectedIndex: Math.max(0, index), parentNavCtrl });
}
