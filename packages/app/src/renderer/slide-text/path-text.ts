/** Where the letters of words along a path stand on the screen. */
import { RADIANS_PER_DEGREE } from '@velmora/core/base/numbers/rounding';
import {
  letterCells,
  letterLayers,
  type LetterCell,
  type LetterChord,
} from '@velmora/core/markup/text/path/letter-cells';
import { textNodes } from './text-nodes.ts';

/**
 * A box for each letter that shows. They are asked for together: browsers go through the whole line again for every
 * question about a single letter.
 */
export function pathLetterRects(words: SVGTextElement): readonly DOMRect[] {
  const range = document.createRange();
  return textNodes(words).flatMap((text) => {
    if (!isShown(text)) return [];
    range.selectNodeContents(text);
    return Array.from(range.getClientRects());
  });
}

const isShown = ({ parentElement }: Text): boolean => parentElement!.checkVisibility({ visibilityProperty: true });

/** The box around all of its letters, or null when none shows. */
export function pathTextInkBox(words: SVGTextElement): DOMRect | null {
  return boxAround(pathLetterRects(words));
}

export function boxAround(boxes: readonly DOMRect[]): DOMRect | null {
  if (boxes.length === 0) return null;
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity];
  for (const box of boxes) {
    [left, top] = [Math.min(left, box.left), Math.min(top, box.top)];
    [right, bottom] = [Math.max(right, box.right), Math.max(bottom, box.bottom)];
  }
  return new DOMRect(left, top, right - left, bottom - top);
}

export interface PathTextLetters {
  /** Of the path, and of the words on it, in the slide's own pixels. */
  readonly pathLength: number;
  readonly length: number;
  /** For each UTF-16 code unit. */
  readonly letters: readonly LetterCell[];
  readonly layers: readonly number[];
}

/** Browsers go through the whole line for each letter. */
const MOST_LETTERS = 500;

/**
 * The room of each letter, from the corner of the object's frame.
 *
 * @param line the drawing that holds the path
 * @returns null while any of the words moves or is hidden
 */
export function pathTextLetters(line: SVGSVGElement): PathTextLetters | null {
  const path = line.querySelector<SVGPathElement>(':scope>defs>path');
  const [words, ...more] = line.querySelectorAll<SVGTextElement>('.vq-path-text-words');
  const text = words?.querySelector('textPath')?.textContent ?? '';
  if (!path || !words || more.length > 0 || textNodes(words).some((node) => !isShown(node))) return null;
  if (text === '' || text.length !== words.getNumberOfChars() || text.length > MOST_LETTERS) return null;

  let along = 0;
  const chords = Array.from({ length: text.length }, (_, index): LetterChord => {
    const [advance, angle] = [words.getSubStringLength(index, 1), words.getRotationOfChar(index) * RADIANS_PER_DEGREE];
    const [p, q] = [words.getStartPositionOfChar(index), words.getEndPositionOfChar(index)];
    const normal = { x: Math.sin(angle), y: -Math.cos(angle) };
    along += advance;
    return { p, q, normal, inked: text[index]!.trim() !== '', along: along - advance, advance };
  });
  const letters = letterCells(chords, Number.parseFloat(getComputedStyle(words).fontSize));
  const [pathLength, length] = [path.getTotalLength(), words.getComputedTextLength()];
  return { pathLength, length, letters, layers: letterLayers(text, letters) };
}
