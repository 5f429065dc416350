/** Where on the screen letters are painted, however their text is turned and scaled. */
import { caseTransformedText } from '@velmora/core/animation/text-motion/letter-case';
import { createInkMeasurer } from './ink.ts';
import { lettersOf, stretchRects, type TextStretch } from './text-nodes.ts';
import { textOutline, textRun } from './text-run.ts';
import { mapped, transformChain, type LinearMap, type TransformChain } from './transform-chain.ts';

/** The letters of longer ones are measured one by one, as those of words that are broken into lines. */
const LONGEST_WORD = 100;
/** Beyond that nobody reads them, and each letter takes longer to find than the one before: their lines tell enough. */
const MOST_LETTERS = 1000;

/** Good for as long as nothing on the slide changes. */
export type WordInk = (word: TextStretch) => readonly DOMRect[];

export function createWordInk(slide: HTMLElement): WordInk {
  const measure = createInkMeasurer(slide.ownerDocument);
  const chains = new Map<Element, TransformChain>();
  const shown = slide.getBoundingClientRect().width / slide.offsetWidth;
  return (word) => {
    const length = word.to - word.from;
    if (length > MOST_LETTERS) return stretchRects(word);
    const isWhole = length <= LONGEST_WORD && stretchRects(word).length === 1;
    return (isWhole ? [word] : lettersOf(word)).flatMap(inkOf);
  };

  function inkOf({ text, from, to }: TextStretch): readonly DOMRect[] {
    const [box] = stretchRects({ text, from, to });
    const element = text.parentElement!;
    const { flat, folded, linear } = transformChain(element, slide, chains);
    if (!box || folded) return [];
    const style = getComputedStyle(element);
    const map = linear.map((factor) => factor * shown) as unknown as LinearMap;
    const letters = caseTransformedText(text.data.slice(from, to), CASES[style.textTransform] ?? 'none');
    const letter = flat && measure(letters, textRun(style), { linear: map, outline: textOutline(style, false) });
    if (!letter) return [box];
    if (!letter.ink) return [];

    // However a box is turned, its middle stays the middle of the box around it.
    const { ink, advance, device } = letter;
    const [x, y] = mapped(map, advance / 2, (device.descent - device.ascent) / 2);
    const [left, top] = [box.x + box.width / 2 - x, box.y + box.height / 2 - y];
    return [new DOMRect(left + ink.left, top + ink.top, ink.right - ink.left, ink.bottom - ink.top)];
  }
}

const CASES: Readonly<Record<string, 'upper' | 'lower' | 'capitalize'>> = {
  uppercase: 'upper',
  lowercase: 'lower',
  capitalize: 'capitalize',
};
