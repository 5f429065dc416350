/**
 * Words that nobody can read whole: the slide's edge or their cell hides a part of them, or their path is too short. Names
 * and numbers that break in a narrow column count as such, too: half a number reads as another one.
 */
import { lazily } from '@velmora/core/base/caches/carried';
import { TEXT_PIECE_CLASS } from '@velmora/core/markup/vocabulary';
import { chartOfPiece } from '@velmora/core/objects/derived-ids';
import { pathLetterRects } from './path-text.ts';
import { isSeen, measurableTextNodes, stretchRects, type TextStretch, wordsOf } from './text-nodes.ts';
import { createWordInk } from './word-ink.ts';

/** In the slide's own pixels. */
const TOLERANCE = 1;

/** What hides them, or the column in which one breaks. */
export type WordsHider = 'slide' | 'cell' | 'path' | 'column';

export const hidesWords = (slide: HTMLElement): boolean => wordsHider(slide, slide) !== undefined;

/** The ids of the objects that hold such words. */
export function objectsHidingWords(slide: HTMLElement): readonly string[] {
  const hiding = Array.from(objectsWithWords(slide)).filter(([, object]) => wordsHider(object, slide));
  return [...new Set(hiding.map(([id]) => chartOfPiece(id) ?? id))];
}

/** Each object that shows words, by its id. */
export function objectsWithWords(slide: HTMLElement): ReadonlyMap<string, HTMLElement> {
  const objects = new Map<string, HTMLElement>();
  for (const words of slide.querySelectorAll('.vq-scene-text-content, .vq-table-cell-content, .vq-path-text-words')) {
    if (!words.textContent?.trim()) continue;
    const object = words.closest<HTMLElement>('[data-vq-object],[inert]'); // copies belong to no object
    const id = object?.dataset.vqObject;
    if (id !== undefined && !objects.has(id)) objects.set(id, object!);
  }
  return objects;
}

/** @param within the slide itself, or one of its objects */
export function wordsHider(within: HTMLElement, slide: HTMLElement): WordsHider | undefined {
  const edge = slide.getBoundingClientRect();
  if (edge.width === 0) return undefined;
  const tolerance = (TOLERANCE * edge.width) / slide.offsetWidth;
  const onPaths = [...within.querySelectorAll<SVGTextElement>(PATH_WORDS)].filter(isSeen);
  if (onPaths.some(leavesPath)) return 'path';
  if (onPaths.some((line) => isCutOff(pathLetterRects(line).map(middleOf), edge, tolerance))) return 'slide';

  const inkOf = lazily(() => createWordInk(slide));
  for (const words of within.querySelectorAll<HTMLElement>('.vq-scene-text-content, .vq-table-cell-content')) {
    const cell = words.matches('.vq-table-cell-content') ? words.getBoundingClientRect() : undefined;
    if (cell && !overlaps(cell, edge)) {
      if (runsOffSlide(words, edge)) return 'slide';
      continue;
    }
    if (!isSeen(words)) continue;
    const texts = restingTexts(words).map((text) => ({ text, lines: stretchRects(text) }));
    const isOffSlide = !texts.some(({ lines }) => lines.some((line) => overlaps(line, edge)));
    if (isOffSlide && cell && texts.length > 0) return 'slide'; // the cell itself begins on it
    if (isOffSlide) continue; // whoever put it there hides it on purpose

    // Lines are higher than their letters and can end with blanks, so ink has the last word. It takes longer to find.
    const hides = (box: DOMRect) => {
      const leaves = (each: DOMRect) => reachesOut(each, box, tolerance);
      const isPassed = (line: DOMRect) => line.top >= box.bottom || line.bottom <= box.top;
      const hidesInk = (word: TextStretch) => stretchRects(word).some(leaves) && inkOf()(word).some(leaves);
      return texts.some(({ text, lines }) => {
        return lines.some(leaves) && (lines.some(isPassed) || wordsOf(text).some(hidesInk));
      });
    };
    if (hides(edge)) return 'slide';
    if (cell && hides(cell)) return 'cell';
    if (cell && texts.some(({ text, lines }) => lines.length > 1 && breaksInside(text))) return 'column';
  }
  return undefined;
}

/** Whether a cell beside the slide belongs to a table that begins on it. */
function runsOffSlide(cell: HTMLElement, edge: DOMRect): boolean {
  const table = cell.closest('table')!.getBoundingClientRect();
  return overlaps(table, edge) && cell.textContent.trim() !== '' && isSeen(cell);
}

/** Digits with what stands between them, also blanks that part thousands. */
const NUMBER = /\d(?:(?:[.,'’:/\u00a0\u202f-]| (?=\d{3}(?!\d)))?\d)+/;
/** Letters of languages that part words by blanks. Long ones are no names, and may have to break. */
const WORD = /(?<!\p{L})[\p{Script=Latin}\p{Script=Greek}\p{Script=Cyrillic}\p{M}]{2,24}(?!\p{L}|\u00ad)/u;
const WHOLE = new RegExp(`${NUMBER.source}|${WORD.source}`, 'gu');

function breaksInside({ text, from, to }: TextStretch): boolean {
  return Array.from(text.data.slice(from, to).matchAll(WHOLE)).some(({ 0: whole, index }) => {
    const [first, ...others] = stretchRects({ text, from: from + index, to: from + index + whole.length });
    return others.some(({ top }) => top >= first!.bottom);
  });
}

/** Words on their way will stand where the others do. */
const PATH_WORDS = '.vq-path-text-words:not([aria-hidden],[aria-hidden] *)';
const ON_THEIR_WAY = `.${TEXT_PIECE_CLASS},.vq-wheel-strip`;

function restingTexts(words: HTMLElement): readonly TextStretch[] {
  return measurableTextNodes(words)
    .filter((text) => !text.parentElement!.closest(ON_THEIR_WAY))
    .map((text) => ({ text, from: 0, to: text.length }));
}

function isCutOff(boxes: readonly DOMRect[], edge: DOMRect, tolerance: number): boolean {
  return boxes.some((box) => overlaps(box, edge)) && boxes.some((box) => reachesOut(box, edge, tolerance));
}

/** What a letter surely covers of its box, however it is turned. */
function middleOf({ x, y, width, height }: DOMRect): DOMRect {
  return new DOMRect(x + width / 4, y + height / 4, width / 2, height / 2);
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
