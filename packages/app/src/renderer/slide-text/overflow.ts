/** Texts that can't be read whole: their words run past the frame, something hides a part of them, or no font has the letters. */
import { chartOfPiece } from '@velmora/core/objects/derived-ids';
import type { TextNeed } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import { objectsWithWords, type WordsHider, wordsHider } from './hidden-words.ts';
import { lacksLetters } from './missing-letters.ts';
import { measureTextObjects } from './text-sizes.ts';

export interface OverflowingText {
  readonly id: string;
  /** The side of its frame that is too short for the words. */
  readonly side?: 'width' | 'height';
  readonly hidden?: WordsHider | 'letters';
  /** Of a chart whose number doesn't fit: the box that holds it. */
  readonly room?: SlideSize;
}

/** In the slide's own pixels. */
const TOLERANCE = 1;

/** What was found of each object, and in which markup. */
export type FoundTexts = Map<string, { readonly markup: string; readonly found: readonly OverflowingText[] }>;

/**
 * @param skipped an object that is being edited: it follows its words by itself
 * @param known from the last time: objects that stand there as they did aren't looked at again
 */
export function overflowingTexts(
  slide: HTMLElement,
  skipped: string | null = null,
  known: FoundTexts = new Map(),
): readonly OverflowingText[] {
  const objects = new Map(Array.from(objectsWithWords(slide)).filter(([id]) => id !== skipped));
  for (const id of known.keys()) if (!objects.has(id)) known.delete(id);
  const markups = new Map(Array.from(objects, ([id, object]) => [id, markupOf(object, slide)]));
  const changed = Array.from(objects).filter(([id]) => known.get(id)?.markup !== markups.get(id));
  const boxes = new Map(changed.map(([id, object]) => [id, wordsBox(object)]));
  const needs = changed.length > 0 ? measureTextObjects(slide, new Set(boxes.keys())) : {};
  for (const [id, object] of changed) {
    const found = overflowOf(
      id,
      boxes.get(id),
      needs[id],
      lacksLetters(object) ? 'letters' : wordsHider(object, slide),
    );
    known.set(id, { markup: markups.get(id)!, found });
  }
  return Array.from(objects.keys()).flatMap((id) => known.get(id)!.found);
}

/** Everything that can change the room of its words, or hide them. */
function markupOf(object: HTMLElement, slide: HTMLElement): string {
  let markup = object.outerHTML;
  for (let around = object; around !== slide;) {
    around = around.parentElement!;
    markup += (around.cloneNode(false) as HTMLElement).outerHTML;
  }
  return markup;
}

function overflowOf(
  id: string,
  box: SlideSize | undefined,
  need: TextNeed | undefined,
  hidden: OverflowingText['hidden'],
): readonly OverflowingText[] {
  const side = box && need && 'height' in need ? shortSide(box, need) : undefined;
  if (!side && !hidden) return [];
  const found = { ...(side && { side }), ...(hidden && { hidden }) };
  const chart = chartOfPiece(id);
  return [
    chart === undefined ? { id, ...found } : { id: chart, ...found, ...(side && { room: roomFor(box!, need!) }) },
  ];
}

function roomFor(box: SlideSize, need: TextNeed): SlideSize {
  if (!('height' in need)) return box;
  return { width: Math.max(box.width, need.width), height: Math.max(box.height, need.height) };
}

function wordsBox(object: HTMLElement): SlideSize | undefined {
  const words = object.querySelector<HTMLElement>('.vq-scene-text-content');
  if (!words) return undefined;
  const { width, height } = getComputedStyle(words);
  return { width: Number.parseFloat(width), height: Number.parseFloat(height) };
}

/** Words that wrap need more height when they lack width, so the height has the say. */
function shortSide(box: SlideSize, need: SlideSize): OverflowingText['side'] {
  if (need.height > box.height + TOLERANCE) return 'height';
  return need.width > box.width + TOLERANCE ? 'width' : undefined;
}
