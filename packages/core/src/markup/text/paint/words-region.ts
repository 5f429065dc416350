/**
 * Where the letters of a text can be. Filters cut off whatever lies outside of their region, and take longer the larger
 * it is.
 */
import type { Rect } from '../../../base/paths/contours.ts';
import { SCENE_HEADING_SIZE_SCALES } from '../../../objects/paint/type-sizes.ts';
import { wordsBox } from '../../../scene/advice/backdrop/places.ts';
import type { ShapeText, TextNode } from '../../../scene/node-types.ts';
import type { SlideSize } from '../../../themes/records.ts';

/**
 * The part of what is seen that letters can reach, both from the corner of the words' box. A word that is too long for
 * its line runs on where reading leads, as far as the slide shows it. Upwards and downwards the measured height says all.
 */
export function wordsRegion(text: TextNode | ShapeText, box: SlideSize, seen: Rect): Rect {
  const { style, wordsHeight } = text;
  if (wordsHeight === undefined || isElsewhere(text)) return seen;
  // Letters lean out of their lines, and lines can stand closer than letters are high.
  const lean = style.fontSize * SCENE_HEADING_SIZE_SCALES[0] + (style.textStroke?.weight ?? 0);
  const words = wordsBox({ style, wordsHeight, frame: box });
  const top = Math.max(seen.y, words.y - lean);
  const bottom = Math.min(seen.y + seen.height, words.y + words.height + lean);
  const left = style.direction === 'rtl' ? seen.x : Math.max(seen.x, -lean);
  const right = style.direction === 'rtl' ? Math.min(seen.x + seen.width, box.width + lean) : seen.x + seen.width;
  return { x: left, y: top, width: right - left, height: bottom - top };
}

/** Words on a path, words that are moving, and names in charts don't keep to their box. */
function isElsewhere(text: TextNode | ShapeText): boolean {
  const moves = text.enter ?? text.exit ?? text.paragraphEnters ?? text.pieceWipe;
  return Boolean(moves) || ('type' in text && Boolean(text.textPath ?? text.runsOn ?? text.wheels));
}
