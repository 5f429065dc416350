/** JPEG pictures of a model, which services write far larger than anybody can see. */
import type { MapPicture } from '../../shared/model-pictures.ts';
import { pictureOf, pixelsOf } from './pixels.ts';

const QUALITY = 0.92;
/** A picture loses a little each time it is written, so it has to be worth it. */
const WORTHWHILE = 0.75;

export async function rewriteMaps(maps: readonly MapPicture[]): Promise<readonly (MapPicture | null)[]> {
  const written: (MapPicture | null)[] = [];
  for (const map of maps) {
    const smaller = await pictureOf(await pixelsOf(map), 'image/jpeg', QUALITY);
    written.push(smaller.data.length < WORTHWHILE * map.data.length ? smaller : null);
  }
  return written;
}
