/** Makes of what a provider sent a picture for a presentation. */
import { aspectOf } from '@velmora/core/ai/picture-requests/aspect-ratios';
import { cropRectangle, pixelsIn } from './pixels.ts';
import { readStrictPng } from './strict-png.ts';
import type { NormalizeRequest } from './work.ts';
import { writtenPng } from './write-png.ts';

export function normalizedPicture({ bytes, aspectRatio }: NormalizeRequest): Uint8Array {
  // Comes first, so that an empty answer gets its own message and not the reader's.
  if (bytes.length === 0) throw new RangeError('Generated provider output is empty');
  const png = readStrictPng(bytes);
  const area = cropRectangle(png.width, png.height, aspectOf(aspectRatio));
  return writtenPng(area, pixelsIn(png, area));
}
