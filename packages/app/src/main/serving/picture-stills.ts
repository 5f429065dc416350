/** What a moving picture shows before it moves. Lists of many files show that: all of them would play at once. */
import type { BigIntStats } from 'node:fs';
import { extname } from 'node:path';
import { BoundedCache } from '@velmora/core/base/caches/bounded-cache';
import { staticSvg } from '@velmora/core/media/pictures/svg-stills';
import { nsFileFingerprint } from '@velmora/storage/files/file-identity';
import { readStableFileParts } from '@velmora/storage/files/stable-reads';
import { readGifFirstFrame, readHarmlessSvg, readPngFirstFrameFile } from '@velmora/storage/resources/picture-files';

/** By what the file system tells of each file, which changes with it. */
const harmless = new BoundedCache<string, boolean>(10_000);

/** Whether the drawing can be given to a page, which some would hold up for minutes. */
export async function isHarmlessDrawing(
  path: string,
  identity: BigIntStats,
  containmentRoot: string,
): Promise<boolean> {
  const key = nsFileFingerprint(identity);
  const known = harmless.peek(key);
  if (known !== undefined) return known;
  const { value, fingerprint } = await readStableFileParts(path, 'Drawing', readHarmlessSvg, { containmentRoot });
  return harmless.set(fingerprint, value !== undefined);
}

/**
 * A picture of the same format. Nothing when the file stands still by itself.
 *
 * @param containmentRoot the folder out of which no link may lead
 */
export async function pictureStill(path: string, containmentRoot: string): Promise<Uint8Array | undefined> {
  const options = { containmentRoot, requireNonEmpty: true };
  switch (extname(path).toLowerCase()) {
    case '.gif': {
      const { frame } = (await readGifFirstFrame(path, 'GIF first frame', options)).value;
      return frame === 'invalid' ? undefined : frame;
    }
    case '.png':
      return (await readPngFirstFrameFile(path, 'PNG first frame', options)).value?.frame;
    case '.svg':
      return staticSvg((await readStableFileParts(path, 'SVG still', (range, size) => range(0, size), options)).value);
    default:
      return undefined;
  }
}
