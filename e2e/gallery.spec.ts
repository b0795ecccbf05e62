import { expect, test } from './showcase-app';

test('a gallery is swiped through, and leads to what the photo shows', async ({ page }) => {
  await page.goto('/?only=photos');
  await page.locator('photo-grid').getByRole('button').nth(3).click();
  const viewer = page.locator('page-photo-detail');
  const picture = viewer.getByAltText('full size photo');
  const phone = await page.context().newCDPSession(page);
  const touch = async (type: 'touchStart' | 'touchMove' | 'touchEnd', ...xs: number[]) => {
    await phone.send('Input.dispatchTouchEvent', { type, touchPoints: xs.map((x, id) => ({ x, y: 400, id })) });
    await page.evaluate(() => new Promise(requestAnimationFrame));
  };
  const drag = async (from: number[], to: number[]) => {
    await touch('touchStart', ...from);
    for (const part of [0.2, 0.5, 1]) await touch('touchMove', ...from.map((x, index) => x + (to[index] - x) * part));
    await touch('touchEnd');
  };

  await expect(viewer).toContainText('Guest 3');
  await expect(viewer.getByText('The Late Heron')).toHaveCount(0);
  await drag([300], [40]);
  await expect(viewer).toContainText('Guest 4');
  await expect(picture).toHaveCount(1);

  // Two fingers enlarge, and one then moves the photo instead of the gallery.
  await drag([180, 220], [100, 300]);
  await drag([300], [40]);
  await page.waitForTimeout(500);
  await expect(viewer).toContainText('Guest 4');

  await viewer.getByRole('button', { name: 'The Late Heron' }).click();
  await expect(viewer).toHaveCount(0);
  await expect(page.locator('opened-page')).toContainText('VenuePage {"venue":{"venue_name":"The Late Heron"');
});
