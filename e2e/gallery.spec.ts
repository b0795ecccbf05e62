/*
 * Drives the photo viewer with touches: a swipe leads to the next photo, an enlarged photo keeps
 * its place, and the venue's button closes the viewer and opens the venue.
 */
import { fingersOn } from './fingers';
import { expect, test } from './showcase-app';

test('a gallery is swiped through, and leads to what the photo shows', async ({ page }) => {
  await page.goto('/?only=photos');
  await page.locator('photo-grid').getByRole('button').nth(3).click();
  const viewer = page.locator('page-photo-detail');
  const picture = viewer.getByAltText('full size photo');
  const drag = await fingersOn(page, 400);
  const swipe = () => drag([300], [250], [170], [40]);

  await expect(viewer).toContainText('Guest 3');
  await expect(viewer.getByText('The Late Heron')).toHaveCount(0);
  await swipe();
  await expect(viewer).toContainText('Guest 4');
  await expect(picture).toHaveCount(1);

  // Two fingers enlarge, and one then moves the photo instead of the gallery.
  await drag([180, 220], [160, 240], [100, 300]);
  await swipe();
  // 'Guest 4' is on screen already and would pass at once; the pause gives an unwanted change of
  // photo time to show.
  await page.waitForTimeout(500);
  await expect(viewer).toContainText('Guest 4');

  await viewer.getByRole('button', { name: 'The Late Heron' }).click();
  await expect(viewer).toHaveCount(0);
  await expect(page.locator('opened-page')).toContainText('VenuePage {"venue":{"venue_name":"The Late Heron"');
});
