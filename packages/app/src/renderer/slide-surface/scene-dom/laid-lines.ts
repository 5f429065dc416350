/**
 * Tells how the letters of words along a path lie, as soon as a line whose pieces will move has been laid out. Whatever is
 * written of the slide from then on makes use of it.
 */
import { forgetLaidLines, keepLaidLine, laidLine } from '@velmora/core/markup/text/path/laid-lines';
import { LAID_LINE_ATTRIBUTE } from '@velmora/core/markup/vocabulary';

document.fonts.addEventListener('loadingdone', forgetLaidLines);

/**
 * Answers whether more is known now: then the slide, written anew, looks otherwise.
 *
 * @param drawings those of lines along paths
 */
export function layLines(drawings: Iterable<Element>): boolean {
  let isNew = false;
  for (const drawing of drawings) {
    const key = drawing.getAttribute(LAID_LINE_ATTRIBUTE);
    if (key === null || laidLine(key) || document.fonts.status === 'loading') continue;
    const words = drawing.querySelector<SVGTextElement>('text');
    const line = words && lettersAlong(words);
    if (line) keepLaidLine(key, line);
    isNew ||= line !== undefined;
  }
  return isNew;
}

/** Nothing for a line that isn't laid out now. */
function lettersAlong(words: SVGTextElement): readonly number[] | undefined {
  const count = words.getNumberOfChars();
  if (count === 0 || count !== words.textContent.length || !(words.getComputedTextLength() > 0)) return undefined;
  return Array.from({ length: count + 1 }, (_, place) => (place === 0 ? 0 : words.getSubStringLength(0, place)));
}
