/**
 * Where the words of an object really are on the screen: they can fill only a part of its frame, run past it, or be on
 * their way. All boxes are those of the screen, also around what is turned.
 */
import type { Rect } from '@velmora/core/base/paths/contours';
import { PATH_TEXT_CLASS } from '@velmora/core/markup/vocabulary';
import { listMarkerBoxes } from './list-markers.ts';
import { paintsSomething, visibleBox } from './painted-boxes.ts';
import { boxAround, pathTextInkBox } from './path-text.ts';
import { shownTextPieces } from './shown-pieces.ts';
import { measurableTextNodes, stretchRects, wordsOf } from './text-nodes.ts';

const WORDS = '.vq-scene-text-content';

/** @param wholeRanges a box for each line of a text; otherwise for each word */
export function objectWordRects(object: Element, wholeRanges = true): readonly DOMRect[] {
  const pieces = shownTextPieces(object);
  const wheels = new Set<Element>();
  const rects = measurableTextNodes(object).flatMap((own) => {
    const shown = pieces.get(own) ?? [{ from: 0, to: own.length, text: own, at: 0 }];
    return shown.flatMap(({ from, to, text, at }) => {
      const wheel = text.parentElement!.closest('.vq-wheel');
      if (wheel) {
        wheels.add(wheel); // it shows a part of the digits that it holds
        return [];
      }
      const stretch = { text, from: at, to: at + to - from };
      return (wholeRanges ? [stretch] : wordsOf(stretch)).flatMap(stretchRects);
    });
  });
  const onPath = object.matches(`.${PATH_TEXT_CLASS}`)
    ? Array.from(object.querySelectorAll<SVGTextElement>('.vq-path-text-words'), pathTextInkBox)
    : [];
  const boxes = [...rects, ...Array.from(wheels, (wheel) => wheel.getBoundingClientRect()), ...onPath];
  return boxes.filter((box) => box !== null && (box.width > 0 || box.height > 0)) as readonly DOMRect[];
}

/**
 * All that the words of an object paint: letters, bullets, lines beside quotes.
 *
 * @param scale pixels of the screen for each of the slide
 * @param extras also what the object paints behind its words
 * @returns from the corner of the object's frame, in pixels of the slide; null when there is nothing
 */
export function objectInkBox(object: HTMLElement, scale = 1, extras = false): Rect | null {
  const table = object.querySelector(':scope.vq-scene-table>table');
  const around = boxAround([
    ...(table ? [table.getBoundingClientRect()] : wordPaintRects(object, scale)),
    ...(extras ? [...object.querySelectorAll<HTMLElement>(BEHIND_WORDS)].filter(paintsSomething).map(visibleBox) : []),
  ]);
  if (!around) return null;
  const frame = object.getBoundingClientRect();
  return {
    x: (around.x - frame.x) / scale,
    y: (around.y - frame.y) / scale,
    width: around.width / scale,
    height: around.height / scale,
  };
}

const BEHIND_WORDS = ':is(.vq-object-fill,.vq-object-stroke):not([inert] *)';

function wordPaintRects(object: Element, scale: number): readonly DOMRect[] {
  const words = object.matches(`.${PATH_TEXT_CLASS}`) ? null : object.querySelector(WORDS);
  const parts = words ? [...words.querySelectorAll<HTMLElement>('*')].filter(paintsSomething) : [];
  const markers = words ? listMarkerBoxes(words, 1 / scale) : [];
  return [
    ...objectWordRects(object),
    ...parts.map(visibleBox),
    ...markers.map(({ left, right, top, bottom }) => new DOMRect(left, top, right - left, bottom - top)),
  ];
}
