/**
 * EXIF facts for a picture that was drawn anew. They come from its source, and must tell the truth about the new
 * pixels: their size, that they are upright, and that no colour profile came along. The thumbnail shows the old
 * picture and is cut off.
 */
import { type Directory, directoryAt, entriesOf, mainDirectory } from './exif-directories.ts';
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
