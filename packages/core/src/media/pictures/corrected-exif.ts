/**
 * EXIF facts for a picture that was drawn anew. They come from its source, and must tell the truth about the new
 * pixels: their size, that they are upright, and that no colour profile came along. The thumbnail shows the old
 * picture and is cut off.
 */
import { latin1, viewOf } from '../bytes.ts';
import type { PictureSize } from './types.ts';

const IMAGE_WIDTH = 256;
const IMAGE_LENGTH = 257;
const ORIENTATION = 274;
const EXIF_DIRECTORY = 34665;
const COLOR_SPACE = 40961;
const PIXEL_X_DIMENSION = 40962;
const PIXEL_Y_DIMENSION = 40963;

const UNCALIBRATED = 65535;
const SHORT = 3;
const LONG = 4;

/** Nothing when the facts are damaged: they are then left out, and never copied as they are. */
export function correctedExif(
  tiff: Uint8Array,
  { width, height }: PictureSize,
  upright: boolean,
): Uint8Array | undefined {
  const corrected = new Uint8Array(tiff);
  const facts = mainDirectory(corrected);
  if (!facts) return undefined;
  const { view, little, main } = facts;
  correctEntries(view, main, little, [
    [IMAGE_WIDTH, width],
    [IMAGE_LENGTH, height],
    ...(upright ? [[ORIENTATION, 1] as const] : []),
  ]);
  view.setUint32(main.end, 0, little); // the next directory would be the thumbnail's

  const pointer = entriesOf(main).find((entry) => view.getUint16(entry, little) === EXIF_DIRECTORY);
  if (pointer === undefined) return corrected;
  const exif = directoryAt(view, view.getUint32(pointer + 8, little), little);
  if (!exif) return undefined;
  correctEntries(view, exif, little, [
    [PIXEL_X_DIMENSION, width],
    [PIXEL_Y_DIMENSION, height],
    [COLOR_SPACE, UNCALIBRATED],
  ]);
  return corrected;
}

/** The first directory, from which all others are found; nothing when the facts are damaged. */
export function mainDirectory(tiff: Uint8Array) {
  const view = viewOf(tiff);
  const order = latin1(tiff, 0, 2);
  const little = order === 'II';
  if (tiff.length < 8 || (!little && order !== 'MM') || view.getUint16(2, little) !== 42) return undefined;
  const main = directoryAt(view, view.getUint32(4, little), little);
  return main && { view, little, main };
}

/** Entries of 12 bytes each; at their end stands the offset of the next directory. */
export interface Directory {
  readonly start: number;
  readonly end: number;
}

export function directoryAt(view: DataView, offset: number, little: boolean): Directory | undefined {
  if (offset + 2 > view.byteLength) return undefined;
  const start = offset + 2;
  const end = start + view.getUint16(offset, little) * 12;
  return end + 4 > view.byteLength ? undefined : { start, end };
}

export function entriesOf({ start, end }: Directory): number[] {
  return Array.from({ length: (end - start) / 12 }, (_, index) => start + index * 12);
}

function correctEntries(
  view: DataView,
  directory: Directory,
  little: boolean,
  values: readonly (readonly [tag: number, value: number])[],
): void {
  const valueOf = new Map(values);
  for (const entry of entriesOf(directory)) {
    const value = valueOf.get(view.getUint16(entry, little));
    if (value === undefined || view.getUint32(entry + 4, little) !== 1) continue;
    const type = view.getUint16(entry + 2, little);
    if (type === LONG) view.setUint32(entry + 8, value, little);
    if (type === SHORT) {
      view.setUint16(entry + 8, value, little);
      view.setUint16(entry + 10, 0, little);
    }
  }
}
