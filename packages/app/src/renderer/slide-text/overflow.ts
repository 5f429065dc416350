/** Texts that don't fit: their words run past the frame, or something hides a part of them. */
import { chartOfPiece } from '@velmora/core/objects/derived-ids';
import type { TextNeed } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import { objectsWithWords, type WordsHider, wordsHider } from './hidden-words.ts';
import { measureTextObjects } from './text-sizes.ts';

export interface OverflowingText {
  readonly id: string;
  /** The side of its frame that is too short for the words. */
  readonly side?: 'width' | 'height';
  readonly hidden?: WordsHider;
  /** Of a chart whose number doesn't fit: the box that holds it. */
  readonly room?: SlideSize;
}

/** In the slide's own pixels. */
const TOLERANCE = 1;

/** @param skipped an object that is being edited: it follows its words by itself */
export function overflowingTexts(slide: HTMLElement, skipped: string | null = null): readonly OverflowingText[] {
  const objects = new Map(Array.from(objectsWithWords(slide)).filter(([id]) => id !== skipped));
  const boxes = new Map(Array.from(objects, ([id, object]) => [id, wordsBox(object)]));
  const needs = measureTextObjects(slide, new Set(objects.keys()));
  return Array.from(objects).flatMap(([id, object]): readonly OverflowingText[] => {
    const [box, need] = [boxes.get(id), needs[id]];
    const side = box && need && 'height' in need ? shortSide(box, need) : undefined;
    const hidden = wordsHider(object, slide);
    if (!side && !hidden) return [];
    const found = { ...(side && { side }), ...(hidden && { hidden }) };
    const chart = chartOfPiece(id);
    return [
      chart === undefined ? { id, ...found } : { id: chart, ...found, ...(side && { room: roomFor(box!, need!) }) },
    ];
  });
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
