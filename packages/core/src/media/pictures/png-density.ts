/**
 * How much smaller than its pixels a PNG is meant to be seen. Screenshots of sharp displays have two or three pixels
 * where their reader saw one, and say so by their density.
 */
import { viewOf } from '../bytes.ts';
import { MOST_CHUNKS, part, type PartReading } from '../part-readings.ts';
import { PNG_SIGNATURE, pngChunkAt, pngStoredSize } from './headers/png.ts';

const METERS_PER_INCH = 0.0254;
/** Pixels per inch at which systems count one pixel as one. */
const PLAIN_DENSITIES = [72, 96];

/** Whole pixels per point, if there are several. Other densities are those of printers and cameras, and say nothing. */
export function* pngPixelsPerPoint(): PartReading<number | undefined> {
  if (!pngStoredSize(yield* part(0, 24))) return undefined;
  let chunk = yield* pngChunkAt(PNG_SIGNATURE.length);
  for (let count = 0; chunk && chunk.type !== 'IDAT' && chunk.type !== 'IEND' && count < MOST_CHUNKS; count++) {
    if (chunk.type === 'pHYs' && chunk.length === 9) return pixelsPerPoint(yield* part(chunk.data, 9));
    chunk = yield* pngChunkAt(chunk.next);
  }
  return undefined;
}

function pixelsPerPoint(density: Uint8Array): number | undefined {
  if (density.length < 9 || density[8] !== 1) return undefined; // only the proportions of a pixel are told
  const [x, y] = [viewOf(density).getUint32(0), viewOf(density).getUint32(4)];
  if (x !== y) return undefined;
  const factors = PLAIN_DENSITIES.map((plain) => (x * METERS_PER_INCH) / plain);
  const whole = factors.find((factor) => factor > 1.5 && Math.abs(factor - Math.round(factor)) < 0.01);
  return whole && Math.round(whole);
}
