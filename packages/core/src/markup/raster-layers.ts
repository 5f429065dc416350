/**
 * Layers that a page paints once and keeps.
 *
 * Pages are painted in tiles, and a blurred shadow is reckoned anew for each of them, with all that lies around the tile
 * as far as the blur reaches. For a large shadow in a large picture that takes many seconds. On a layer of its own it is
 * blurred in one go.
 */
import type { Rect } from '../base/paths/contours.ts';

/** What tiles may go through, all together, before the shadow gets its layer. */
const PIXEL_BUDGET = 2 ** 26;
/** Pixels of a picture or a screen for one of the slide's own. */
const LARGEST_SCALE = 4;
/** The side of a tile, in pixels of the screen. */
const TILE = 256;

/**
 * @param reach how far what a filter paints lies from what it is made of
 * @param shown how large the object is ever drawn
 */
export function passesPixelBudget({ width, height }: Rect, reach: number, shown: number): boolean {
  const scale = LARGEST_SCALE * shown;
  const around = 1 + (2 * reach * scale) / TILE;
  return width * height * (scale * around) ** 2 > PIXEL_BUDGET;
}
