/** Where the letters of words along a path stand on the screen. */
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
