/*
 * Finds one entry in the first directory of a TIFF stream inside a larger file, reading just the
 * header, the count and the entries. Offsets in the stream count from its own start, so `offset`
 * is added for each read.
 */
import { latin1, viewOf } from '../../bytes.ts';
import { part, type PartReading } from '../../part-readings.ts';

const ORIENTATION = 274;
const SHORT = 3;
const ENTRY = 12;

/** The orientation in a TIFF stream, the form in which all formats hold EXIF facts; 1 whenever it can't be told. */
export function* tiffOrientation(offset: number, length: number): PartReading<number> {
  const head = yield* part(offset, 8);
  if (length < 8 || head.length < 8) return 1;
  const order = latin1(head, 0, 2);
  const little = order === 'II';
  if ((!little && order !== 'MM') || viewOf(head).getUint16(2, little) !== 42) return 1;

  const directory = viewOf(head).getUint32(4, little);
  if (directory + 2 > length) return 1;
  const counted = yield* part(offset + directory, 2);
  if (counted.length < 2) return 1;
  const count = viewOf(counted).getUint16(0, little);
  // A count too high for the stream is cut to what `length` leaves; the check above keeps that
  // from being negative.
  const entries = yield* part(offset + directory + 2, Math.min(count * ENTRY, length - directory - 2));

  const view = viewOf(entries);
  for (let at = 0; at + ENTRY <= entries.length; at += ENTRY) {
    if (view.getUint16(at, little) !== ORIENTATION) continue;
    if (view.getUint16(at + 2, little) !== SHORT || view.getUint32(at + 4, little) !== 1) continue;
    // A single SHORT stands in the first two of the four value bytes, in both byte orders.
    const orientation = view.getUint16(at + 8, little);
    return orientation >= 1 && orientation <= 8 ? orientation : 1;
  }
  return 1;
}
