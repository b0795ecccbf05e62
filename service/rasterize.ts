import { createHash } from 'node:crypto';
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

const sharp = await import('sharp').then(
  module => module.default,
  () => undefined,
);
const folder = 'node_modules/.cache/quorvel-photos';

/**
 * Renders an SVG picture as a bitmap, at its own size unless a width is given, and keeps it on disk. A real service sends bitmaps, and a
 * browser scrolls past them much faster than past SVG.
 */
export async function rasterize(scene: string, width?: number, format: 'webp' | 'jpeg' = 'webp'): Promise<Buffer | undefined> {
  if (!sharp) return undefined;
  const file = join(folder, `${createHash('sha256').update(scene).digest('hex').slice(0, 24)}-${width ?? 'own'}.${format}`);
  const cached = await readFile(file).catch(() => undefined);
  if (cached) return cached;
  const picture = await sharp(Buffer.from(scene), width ? { density: (72 * width) / 650 } : {})
    .resize(width)
    .toFormat(format, { quality: 82, effort: 2 })
    .toBuffer();
  await mkdir(folder, { recursive: true })
    .then(() => writeFile(file, picture))
    .catch(() => undefined);
  return picture;
}
