/** Words that nobody can read whole: the slide's edge or their cell hides a part of them, or their path is too short. */
import { TEXT_PIECE_CLASS, TEXT_PIECE_COPY_CLASS } from '@velmora/core/markup/vocabulary';

/** In the slide's own pixels. */
const TOLERANCE = 1;
/** A line is higher than its letters: as much of it, above and below, is empty. */
const EMPTY_SHARE = 1 / 6;

/** What hides them. */
export type WordsHider = 'slide' | 'cell' | 'path';

export const hidesWords = (slide: HTMLElement): boolean => wordsHider(slide, slide) !== undefined;

/** @param within the slide itself, or one of its objects */
export function wordsHider(within: HTMLElement, slide: HTMLElement): WordsHider | undefined {
  const edge = slide.getBoundingClientRect();
  if (edge.width === 0) return undefined;
  const tolerance = (TOLERANCE * edge.width) / slide.offsetWidth;
  if (
    [...within.querySelectorAll<SVGTextElement>('.vq-path-text-words:not([aria-hidden],[aria-hidden] *)')].some(
      leavesPath,
    )
  )
    return 'path';
  for (const words of within.querySelectorAll<HTMLElement>('.vq-scene-text-content, .vq-table-cell-content')) {
    if (!words.checkVisibility({ opacityProperty: true, visibilityProperty: true })) continue;
    const lines = linesOf(words);
    const isOffSlide = !lines.some((line) => overlaps(line, edge)); // whoever put it there hides it on purpose
    if (isOffSlide) continue;
    const hides = (box: DOMRect) => lines.some((line) => reachesOut(line, box, tolerance));
    if (hides(edge)) return 'slide';
    if (words.matches('.vq-table-cell-content') && hides(words.getBoundingClientRect())) return 'cell';
  }
  return undefined;
}

function linesOf(words: HTMLElement): DOMRect[] {
  const lines: DOMRect[] = [];
  const range = document.createRange();
  const texts = document.createTreeWalker(words, NodeFilter.SHOW_TEXT);
  for (let text = texts.nextNode(); text; text = texts.nextNode()) {
    const isOnItsWay = text.parentElement!.closest(`.${TEXT_PIECE_CLASS},.${TEXT_PIECE_COPY_CLASS}`);
    if (!text.nodeValue?.trim() || isOnItsWay) continue;
    range.selectNodeContents(text);
    for (const { x, y, width, height } of range.getClientRects()) {
      lines.push(new DOMRect(x, y + height * EMPTY_SHARE, width, height * (1 - 2 * EMPTY_SHARE)));
    }
  }
  return lines;
}

function overlaps(line: DOMRect, box: DOMRect): boolean {
  return line.right > box.left && line.left < box.right && line.bottom > box.top && line.top < box.bottom;
}

function reachesOut(line: DOMRect, box: DOMRect, tolerance: number): boolean {
  return (
    line.left < box.left - tolerance ||
    line.top < box.top - tolerance ||
    line.right > box.right + tolerance ||
    line.bottom > box.bottom + tolerance
  );
}

/** Letters beyond the ends of a path aren't drawn. A closed path is written three times, and words may fill one round. */
function leavesPath(words: SVGTextElement): boolean {
  const line = words.querySelector('textPath')!;
  const path = words.ownerSVGElement!.querySelector<SVGPathElement>(`[id="${line.getAttribute('href')!.slice(1)}"]`)!;
  const [room, length] = [path.getTotalLength(), words.getComputedTextLength()];
  if (path.getAttribute('d')!.includes('Z')) return length > room / 3 + TOLERANCE;
  const held = (Number.parseFloat(line.getAttribute('startOffset')!) / 100) * room;
  const anchor = words.getAttribute('text-anchor');
  const before =
    anchor === 'middle' ? 0.5 : (anchor === 'end') === (getComputedStyle(words).direction === 'rtl') ? 0 : 1;
  const start = held - before * length;
  return start < -TOLERANCE || start + length > room + TOLERANCE;
}
