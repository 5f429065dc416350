/** What pictures on disk show: their sizes, and the stills of those that move. */
import { MAX_DECODED_IMAGE_PIXELS } from '@velmora/core/base/limits';
import { mediaFileType } from '@velmora/core/base/names/member-paths';
import { positiveFinite } from '@velmora/core/base/numbers/rounding';
import { joinedBytes } from '@velmora/core/media/bytes';
import { readFromFile, type RangeReader } from '@velmora/core/media/part-readings';
import { readEncodedPicture } from '@velmora/core/media/pictures/encoded-pictures';
import { gifFirstFrameEnd } from '@velmora/core/media/pictures/headers/gif';
import { pngPicture } from '@velmora/core/media/pictures/png-stills';
import { hidesEndlessDrawing } from '@velmora/core/media/pictures/svg-references';
import type { PictureFacts, PictureSize } from '@velmora/core/media/pictures/types';
import { readStableFileParts, type StableReadOptions } from '../files/stable-reads.ts';

/** The size as the file stores it, before its orientation turns it. */
export async function imageFileSize(path: string): Promise<PictureFacts> {
  const type = mediaFileType(path);
  if (type?.type !== 'image') throw new Error('Unsupported image size');
  const { value } = await readStableFileParts(path, 'Image', (range, size) =>
    readEncodedPicture(range, size, type.mime),
  );
  if (!value || !isUsableSize(value, type.mime)) throw new Error('Unreadable image size');
  return value;
}

/** Drawings have no pixels of their own: they are drawn as large as they are shown. */
export function isUsableSize({ width, height }: PictureSize, mime: string): boolean {
  if (!positiveFinite(width) || !positiveFinite(height)) return false;
  return mime === 'image/svg+xml' || width * height <= MAX_DECODED_IMAGE_PIXELS;
}

/** A drawing is read whole, and browsers keep many times its length in memory. */
export const LARGEST_SVG = 2 ** 26;

export interface SvgFile {
  readonly bytes: Uint8Array;
  readonly text: string;
}

/** Nothing when the drawing would hold up every page that shows it. */
export async function readHarmlessSvg(range: RangeReader, size: number): Promise<SvgFile | undefined> {
  if (size > LARGEST_SVG) return undefined;
  const bytes = await range(0, size);
  const text = new TextDecoder().decode(bytes);
  return hidesEndlessDrawing(text) ? undefined : { bytes, text };
}

export function readPngFirstFrameFile(path: string, label: string, options: StableReadOptions) {
  return readStableFileParts(path, label, (range, size) => readFromFile(pngPicture(size), range), options);
}

export interface GifFile {
  /** The file's beginning. */
  readonly bytes: Uint8Array;
  /**
   * A GIF of the first picture alone. "invalid" when the file is no GIF that can be shown; nothing when it doesn't move,
   * or begins with a picture that is too large to be carried along.
   */
  readonly frame?: Uint8Array | 'invalid';
}

const FIRST_READ = 1 << 16;
const LARGEST_FRAME = 1 << 25;
const GIF_END = 0x3b;

export function readGifFirstFrame(path: string, label: string, options: StableReadOptions) {
  return readStableFileParts(path, label, gifFile, options);
}

async function gifFile(range: RangeReader, size: number): Promise<GifFile> {
  // Each reading is twice as long as the last one, since the frame is looked for from the start each time.
  for (let length = FIRST_READ; ; length *= 2) {
    const bytes = await range(0, length);
    const end = gifFirstFrameEnd(bytes);
    if (end === undefined || (end === 'more' && length >= size)) return { bytes, frame: 'invalid' };
    if (end === 'more' && length < LARGEST_FRAME) continue;
    if (end === 'more' || (await range(end, 1))[0] === GIF_END) return { bytes };
    return { bytes, frame: joinedBytes([bytes.subarray(0, end), Uint8Array.of(GIF_END)]) };
  }
}
