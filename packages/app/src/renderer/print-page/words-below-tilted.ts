/**
 * Words in tilted groups that a PDF holds only as shapes: those of tables, and outlined ones, which are pictures there. The
 * same words are laid where they stand, unseen, so that readers find and copy them. They lie level: of letters that rise or
 * fall many readers make no words.
 */
import { TILTED_CLASS } from '@velmora/core/markup/vocabulary';
import { lettersOf, measurableTextNodes, stretchRects, type TextStretch, wordsOf } from '../slide-text/text-nodes.ts';

const ONLY_SHAPES = `.${TILTED_CLASS} :is(.vq-table-cell-text,[style*="text-stroke-width"] .vq-scene-text-content)`;

/** Letters without any colour would be left out. */
const UNSEEN =
  'position:absolute;left:0;top:0;white-space:pre;line-height:1;color:rgb(0 0 0/0.4%);transform-origin:0 0';

/** @param scale of the slides, which stand on their pages */
export function layWordsBelowTilted(root: ParentNode, scale: number): void {
  for (const slide of root.querySelectorAll('section')) {
    const corner = slide.getBoundingClientRect();
    const places = [...slide.querySelectorAll(ONLY_SHAPES)]
      .flatMap(measurableTextNodes)
      .flatMap((text) => wordsOf({ text, from: 0, to: text.length }))
      .flatMap((word) => wordPlace(word) ?? []);
    const words = places.map(({ text, height }) => {
      const word = document.createElement('span');
      word.textContent = text;
      word.ariaHidden = 'true';
      word.style.cssText = `${UNSEEN};font-size:${height / scale}px`;
      return word;
    });
    slide.prepend(...words);
    const widths = words.map(({ offsetWidth }) => offsetWidth);
    for (const [index, { x, y, width }] of places.entries()) {
      const place = `translate(${(x - corner.x) / scale}px,${(y - corner.y) / scale}px)`;
      words[index]!.style.transform = `${place} scaleX(${width / scale / widths[index]!})`;
    }
  }
}

/** As high as its letters, in the middle of the room that it takes from the first to the last of them. */
function wordPlace(word: TextStretch) {
  const letters = lettersOf(word).flatMap(stretchRects);
  if (letters.length === 0) return undefined;
  const [left, right] = [Math.min(...letters.map((each) => each.left)), Math.max(...letters.map((each) => each.right))];
  const [top, bottom] = [Math.min(...letters.map((each) => each.top)), Math.max(...letters.map((each) => each.bottom))];
  const height = Math.min(...letters.map((each) => each.height));
  const text = word.text.data.slice(word.from, word.to);
  return { text, x: left, y: (top + bottom - height) / 2, width: right - left, height };
}
