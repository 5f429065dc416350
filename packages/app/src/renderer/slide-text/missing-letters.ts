/** Letters that no font has. Nobody can read them: the last font draws a box for each. */
import { sceneFontFamily } from '@velmora/core/markup/fonts';
import { cssString } from '@velmora/core/markup/write';
import { textNodes } from './text-nodes.ts';

const BOXES = sceneFontFamily('Adobe NotDef');

/** By family and letter: texts share most of their letters. */
const known = new Map<string, boolean>();

/** Other fonts may have come. */
export const forgetLetters = (): void => known.clear();

/** @param object with words that are laid out: the page loads only fonts that they need */
export function lacksLetters(object: HTMLElement): boolean {
  const hasBoxes = Array.from(document.fonts).some(
    ({ family, status }) => family.includes(BOXES) && status === 'loaded',
  );
  if (!hasBoxes || document.fonts.status !== 'loaded') return false; // until then other fonts stand in
  return textNodes(object).some(({ data, parentElement }) => {
    const { fontFamily } = getComputedStyle(parentElement!);
    return Array.from(new Set(data)).some((letter) => isBox(letter, fontFamily));
  });
}

function isBox(letter: string, families: string): boolean {
  const key = letter + families;
  const found = known.get(key) ?? (/\S/u.test(letter) && looksTheSame(letter, families, cssString(BOXES)));
  known.set(key, found);
  return found;
}

const pen = new OffscreenCanvas(1, 1).getContext('2d')!;

function looksTheSame(letter: string, ...fonts: readonly string[]): boolean {
  const [first, second] = fonts.map((families) => {
    pen.font = `100px ${families}`;
    const { width, actualBoundingBoxLeft, actualBoundingBoxRight, actualBoundingBoxAscent } = pen.measureText(letter);
    return [width, actualBoundingBoxLeft, actualBoundingBoxRight, actualBoundingBoxAscent];
  });
  return first![0]! > 0 && first!.every((size, index) => size === second![index]);
}
