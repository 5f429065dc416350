/** The words on a slide as they are painted: where, in which colours and how large. */
import type { RgbaColor } from '@velmora/core/base/colors/color-math';
import { namedRecord } from '@velmora/core/base/data/plain-data';
import { UNSEEN_LETTERS } from '@velmora/core/markup/styles/text-models';
import { LETTERS_COLOR_PROPERTY, PATH_TEXT_CLASS, TEXT_MODEL_CLASS } from '@velmora/core/markup/vocabulary';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { InkedRun, InkedText } from '@velmora/core/scene/advice/pixel-contrast';
import { pathLetterRects } from '../slide-text/path-text.ts';
import { shownTextPieces } from '../slide-text/shown-pieces.ts';
import { isSeen, measurableTextNodes, stretchRects } from '../slide-text/text-nodes.ts';
import { textOutline } from '../slide-text/text-run.ts';
import { transformChain, type TransformChain } from '../slide-text/transform-chain.ts';

export interface InkedWords {
  readonly texts: readonly InkedText[];
  /** Objects whose letters have no colour of their own: a gradient, a blend with what lies behind, a place in space. */
  readonly unmeasured: readonly string[];
}

export function inkedWords(slide: HTMLElement): InkedWords {
  const chains = new Map<Element, TransformChain>();
  const texts: InkedText[] = [];
  const unmeasured: string[] = [];
  for (const { id, letters } of wordedObjects(slide)) {
    const runs = letters.map(({ element, rects }) => runOf(element, rects, slide, chains));
    if (runs.every((run) => run !== undefined)) texts.push({ id, runs: joinedRuns(runs) });
    else unmeasured.push(id);
  }
  return { texts, unmeasured: unmeasured.sort() };
}

/** Where the flat words on the slide stand, in its own pixels, by the ids of their objects. */
export function wordPlaces(slide: HTMLElement): ReadonlyMap<string, readonly Frame[]> {
  const { left, top, width } = slide.getBoundingClientRect();
  const scale = width / slide.offsetWidth;
  const flat = wordedObjects(slide).filter(({ object }) => !object.matches(`.${TEXT_MODEL_CLASS}`));
  return new Map(
    flat.map(({ id, letters }) => [
      id,
      letters.flatMap(({ rects }) =>
        rects.map((rect) => ({
          x: (rect.left - left) / scale,
          y: (rect.top - top) / scale,
          width: rect.width / scale,
          height: rect.height / scale,
        })),
      ),
    ]),
  );
}

/** Objects without any letters that show aren't among them. */
function wordedObjects(slide: HTMLElement) {
  return Array.from(slide.querySelectorAll<HTMLElement>('[data-vq-object]'), (object) => {
    const letters = object.closest('[inert],[data-vq-ghost-for]') ? [] : shownLetters(object);
    return { id: object.dataset.vqObject!, object, letters };
  }).filter(({ letters }) => letters.length > 0);
}

interface Letters {
  readonly element: Element;
  readonly rects: readonly DOMRect[];
}

function shownLetters(object: HTMLElement): readonly Letters[] {
  const pieces = shownTextPieces(object);
  const words = object.matches(`.${PATH_TEXT_CLASS}`) ? [] : measurableTextNodes(object);
  const inLines = words.flatMap((own): readonly Letters[] => {
    const shown = pieces.get(own) ?? [{ from: 0, to: own.length, text: own, at: 0 }];
    return shown.flatMap(({ from, to, text, at, ...piece }) => {
      const rects = 'unseen' in piece ? [] : stretchRects({ text, from: at, to: at + to - from });
      return [{ element: text.parentElement!, rects }];
    });
  });
  const onPath = Array.from(
    object.querySelectorAll<SVGTextElement>('.vq-path-text-words:not([aria-hidden])'),
    (line) => {
      return { element: line, rects: pathLetterRects(line) };
    },
  );
  return [...inLines, ...onPath].filter(({ element, rects }) => rects.length > 0 && isSeen(element));
}

/** Nothing for letters that can't be measured. */
function runOf(
  element: Element,
  rects: readonly DOMRect[],
  slide: HTMLElement,
  chains: Map<Element, TransformChain>,
): InkedRun | undefined {
  const style = getComputedStyle(element);
  const isPainted = style.getPropertyValue(LETTERS_COLOR_PROPERTY) !== '';
  if (isPainted || element.closest(`.${TEXT_MODEL_CLASS},.vq-wheel`)) return undefined;
  const opacity = opacityWithin(element, slide);
  const isSvg = element instanceof SVGElement;
  const paint = isSvg ? style.fill : style.webkitTextFillColor;
  if (opacity === undefined || paint.startsWith('url(')) return undefined;

  const color = colorOf(paint, opacity);
  const stroke = textOutline(style, isSvg)
    ? colorOf(isSvg ? style.stroke : style.webkitTextStrokeColor, opacity)
    : undefined;
  const [a, b, c, d] = transformChain(element, slide, chains).linear;
  const size = Number.parseFloat(style.fontSize) * Math.sqrt(Math.abs(a * d - b * c));
  return { color, ...(stroke && { stroke }), rects, size, weight: Number(style.fontWeight) };
}

/** Of all that is around the letters. Nothing when something there blends with what lies behind. */
function opacityWithin(element: Element, slide: HTMLElement): number | undefined {
  let opacity = 1;
  for (let around: Element | null = element; around && around !== slide; around = around.parentElement) {
    const style = getComputedStyle(around);
    if (style.mixBlendMode !== 'normal') return undefined;
    opacity *= Number(style.opacity);
  }
  return opacity;
}

const painter = new OffscreenCanvas(1, 1).getContext('2d', { willReadFrequently: true })!;

/** Browsers write colours in many ways. This one reads them all. */
function colorOf(color: string, opacity: number): RgbaColor {
  painter.clearRect(0, 0, 1, 1);
  painter.fillStyle = color;
  painter.fillRect(0, 0, 1, 1);
  const [r, g, b, a] = Array.from(painter.getImageData(0, 0, 1, 1).data, (channel) => channel / 255);
  return { r: r!, g: g!, b: b!, a: a! * opacity };
}

/** The words of one look as one run, wherever they stand. */
function joinedRuns(runs: readonly InkedRun[]): readonly InkedRun[] {
  const byLook = namedRecord<InkedRun>();
  for (const { rects, ...look } of runs) {
    const name = JSON.stringify(look);
    byLook[name] = { ...look, rects: [...(byLook[name]?.rects ?? []), ...rects] };
  }
  return Object.values(byLook);
}

// Out of the picture

const WORDS = '.is-wordless :is(.vq-scene-text-content,.vq-table-cell-content)';

/** Takes all words of a slide with the class `is-wordless` out of its picture. Everything else stays where it is. */
export const WORDLESS_CSS =
  `${WORDS},${WORDS} *,${WORDS} *::before,${WORDS} *::marker{${UNSEEN_LETTERS}}` +
  '.is-wordless svg :is(text,textPath,tspan){fill:transparent!important;stroke:transparent!important}';
