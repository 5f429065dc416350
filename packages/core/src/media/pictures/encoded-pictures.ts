/** The size and the orientation of a picture, read from its header by the format its type names. */
import { part, readFromBytes, readFromFile, type PartReading, type RangeReader } from '../part-readings.ts';
import { bmpSize } from './headers/bmp.ts';
import { gifSize } from './headers/gif.ts';
import { heifFacts } from './headers/heif.ts';
import { jpegFacts } from './headers/jpeg.ts';
import { pngOrientation, pngStoredSize } from './headers/png.ts';
import { svgFileSize } from './headers/svg.ts';
import { webpSize } from './headers/webp.ts';
import type { PictureFacts, PictureSize } from './types.ts';

const READERS = new Map<string, (fileSize: number) => PartReading<PictureFacts | undefined>>([
  ['image/png', pngFacts],
  ['image/jpeg', jpegFacts],
  ['image/gif', () => uprightFacts(gifSize)],
  ['image/webp', () => uprightFacts(webpSize)],
  ['image/bmp', () => uprightFacts(bmpSize)],
  ['image/avif', heifFacts],
  ['image/heic', heifFacts],
  ['image/heif', heifFacts],
  ['image/svg+xml', svgFacts],
]);

/** What the picture's header tells; nothing when the bytes are no picture of that type. */
export function* encodedPictureFacts(fileSize: number, mime: string): PartReading<PictureFacts | undefined> {
  const reader = READERS.get(mime);
  return reader && (yield* reader(fileSize));
}

export function readEncodedPicture(
  read: RangeReader,
  fileSize: number,
  mime: string,
): Promise<PictureFacts | undefined> {
  return readFromFile(encodedPictureFacts(fileSize, mime), read);
}

export function encodedImageSize(bytes: Uint8Array, mime: string): PictureSize | undefined {
  const facts = readFromBytes(encodedPictureFacts(bytes.length, mime), bytes);
  return facts && { width: facts.width, height: facts.height };
}

/** The size at which the picture is seen: a picture that lies on its side is as wide as it is stored high. */
export function displayedSize({ width, height, orientation }: PictureFacts): PictureSize {
  return orientation >= 5 ? { width: height, height: width } : { width, height };
}

/** The proportions in the smallest whole numbers, such as "16:9". */
export function imageAspectRatio(width: number, height: number): string {
  if (!(width > 0 && height > 0 && width < Infinity && height < Infinity)) {
    throw new Error('Image size must be positive');
  }
  const [w, h] = [Math.round(width * 1e6), Math.round(height * 1e6)] as const;
  if (![w, h].every((side) => Number.isSafeInteger(side) && side >= 1)) {
    throw new Error('Image size exceeds supported precision');
  }
  const divisor = greatestCommonDivisor(w, h);
  return `${w / divisor}:${h / divisor}`;
}

function greatestCommonDivisor(a: number, b: number): number {
  return b === 0 ? a : greatestCommonDivisor(b, a % b);
}

function* pngFacts(): PartReading<PictureFacts | undefined> {
  const size = pngStoredSize(yield* part(0, 24));
  return size && { ...size, orientation: yield* pngOrientation() };
}

function* svgFacts(): PartReading<PictureFacts | undefined> {
  const size = yield* svgFileSize();
  return size && { ...size, orientation: 1 };
}

/** For formats that don't turn their pictures, and tell the size in their first bytes. */
function* uprightFacts(sizeIn: (head: Uint8Array) => PictureSize | undefined): PartReading<PictureFacts | undefined> {
  const size = sizeIn(yield* part(0, 30));
  return size && { ...size, orientation: 1 };
}
