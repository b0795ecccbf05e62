// Draws bitmaps of the icons that lists and feeds show many times: a browser paints a bitmap several times faster than an SVG file.
// Run it after a change to one of these icons: node scripts/bitmaps.js
// `ignore` in angular.json keeps the SVG files that nothing else shows out of the build.
import { chromium } from '@playwright/test';
import { readdirSync, readFileSync } from 'node:fs';
import sharp from 'sharp';
import { findChromium } from './prepare.js';

/** The sharpest phones have three pixels to the point. */
const SCALE = 3;
const icons = ['chevron', 'comment', 'had-it', 'more', 'placeholder-avatar', 'supporter-ribbon', 'toast', 'toast-on', 'verified'];
const ratings = readdirSync('src/assets/ratings').filter(name => name.endsWith('.svg'));

const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage({ deviceScaleFactor: SCALE });

async function draw(file, width) {
  await page.setContent(
    `<style>body { margin: 0 } svg { display: block; width: ${width}px }</style>${readFileSync(`${file}.svg`, 'utf8')}`,
  );
  const picture = await page.locator('body > svg').screenshot({ omitBackground: true });
  await sharp(picture).png({ palette: true, effort: 10 }).toFile(`${file}.png`);
}

for (const icon of icons) await draw(`src/assets/icons/${icon}`, icon === 'placeholder-avatar' ? 44 : 24);
for (const rating of ratings) await draw(`src/assets/ratings/${rating.replace('.svg', '')}`, 118);
await browser.close();
