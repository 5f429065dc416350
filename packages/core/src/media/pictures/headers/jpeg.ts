/** JPEG: segments, each with a marker and a length, up to the start of the scanned pixels. */
import { latin1, viewOf } from '../../bytes.ts';
import { MOST_CHUNKS, part, type PartReading } from '../../part-readings.ts';
import type { PictureFacts } from '../types.ts';
import { tiffOrientation } from './tiff.ts';

export interface JpegSegment {
  readonly marker: number;
  /** Where its data begins, and where it ends. */
  readonly data: number;
  readonly end: number;
}

export const APP1 = 0xe1;
/** What an APP1 segment with EXIF facts begins with. */
export const EXIF_HEADER = 'Exif\0\0';

const END_OF_IMAGE = 0xd9;
const START_OF_SCAN = 0xda;

/** The segments up to the first whose marker `stops` accepts, or up to the scan. */
export function* jpegSegments(stops: (marker: number) => boolean): PartReading<JpegSegment[]> {
  const segments: JpegSegment[] = [];
  const start = yield* part(0, 2);
  if (start[0] !== 0xff || start[1] !== 0xd8) return segments;

  let at = 2;
  for (let markers = 0; markers < MOST_CHUNKS; markers++) {
    at = yield* afterFill(at);
    const [marker] = yield* part(at, 1);
    if (marker === undefined || marker === END_OF_IMAGE || marker === START_OF_SCAN) break;
    at += 1;
    if (marker === 0x01 || (marker >= 0xd0 && marker <= 0xd7)) continue; // these have no data

    const counted = yield* part(at, 2);
    const length = counted.length < 2 ? 0 : viewOf(counted).getUint16(0);
    if (length < 2) break;
    segments.push({ marker, data: at + 2, end: at + length });
    if (stops(marker)) break;
    at += length;
  }
  return segments;
}

/** No program writes more. */
const LONGEST_FILL = 1 << 20;

/** Any number of 0xFF bytes may stand before a marker. */
function* afterFill(start: number): PartReading<number> {
  let at = start;
  for (let length = 4; ; length = 4096) {
    const bytes = yield* part(at, length);
    const fill = bytes.findIndex((byte) => byte !== 0xff);
    if (fill >= 0) return at + fill;
    at += bytes.length;
    if (bytes.length < length || at - start > LONGEST_FILL) return at;
  }
}

export function* jpegFacts(): PartReading<PictureFacts | undefined> {
  const segments = yield* jpegSegments(startsFrame);
  const frame = segments.at(-1);
  if (!frame || !startsFrame(frame.marker) || frame.end - frame.data < 5) return undefined;

  let orientation = 1;
  for (const { marker, data, end } of segments) {
    if (marker !== APP1 || end - data <= EXIF_HEADER.length) continue;
    if (latin1(yield* part(data, EXIF_HEADER.length)) !== EXIF_HEADER) continue;
    orientation = yield* tiffOrientation(data + EXIF_HEADER.length, end - data - EXIF_HEADER.length);
    break;
  }

  const size = yield* part(frame.data, 5);
  if (size.length < 5) return undefined;
  return { width: viewOf(size).getUint16(3), height: viewOf(size).getUint16(1), orientation };
}

/** The markers 0xC0 to 0xCF, but three of them name tables. */
export function startsFrame(marker: number): boolean {
  return marker >= 0xc0 && marker <= 0xcf && marker !== 0xc4 && marker !== 0xc8 && marker !== 0xcc;
}
