/** How the EXIF facts of a picture are stored: as directories of entries, in the manner of TIFF. */
import { latin1, viewOf } from '../bytes.ts';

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
