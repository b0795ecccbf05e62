import { createHash } from 'node:crypto';
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

const sharp = await import('sharp').then(
  module => module.default,
  () => undefined,
);
const folder = 'node_modules/.cache/quorvel-photos';

/** Develops a drawn scene into a picture of that width, as a camera's would arrive. Scrolling past drawings costs a browser far more. */
export async function photograph(scene: string, width: number): Promise<Buffer | undefined> {
  if (!sharp) return undefined;
  const file = join(folder, `${createHash('sha256').update(scene).digest('hex').slice(0, 24)}-${width}.webp`);
  const kept = await readFile(file).catch(() => undefined);
  if (kept) return kept;
  const picture = await sharp(Buffer.from(scene), { density: (72 * width) / 650 })
    .resize(width)
    .webp({ quality: 82, effort: 2 })
    .toBuffer();
  await mkdir(folder, { recursive: true })
    .then(() => writeFile(file, picture))
    .catch(() => undefined);
  return picture;
}
