/**
 * How much room words take. Fonts decide that, so only a page can tell.
 *
 * All sizes are in the slide's own pixels: however the page enlarges a slide, or an object is turned and scaled, styles
 * give the lengths from before that. An object is given free sides for as long as it is measured, all of them at once,
 * so that the page lays out its slides one time and not once for each text.
 */
import { groupedBy } from '@velmora/core/base/data/lists';
import { namedRecord } from '@velmora/core/base/data/plain-data';
import {
  TEXT_CHART_NAME_ATTRIBUTE,
  TEXT_FITS_WIDTH_ATTRIBUTE,
  TEXT_PIECE_CLASS,
  TEXT_PIECE_COPY_CLASS,
} from '@velmora/core/markup/vocabulary';
import { measureOfNames } from '@velmora/core/objects/charts/name-marks';
import { chartOfPiece } from '@velmora/core/objects/derived-ids';
import type { TextNeed, TextNeeds } from '@velmora/core/scene/resolution-types';

/** The needs of the texts, shapes, tables and charts that stand in the root, or of those with these ids. */
export function measureTextObjects(root: ParentNode, ids?: ReadonlySet<string>): TextNeeds {
  const measures = new Map<string, Measure>();
  for (const object of root.querySelectorAll<HTMLElement>('[data-vq-object]')) {
    const id = object.dataset.vqObject!;
    // An object may stand there twice, in a shadow or in pieces: the first one is the object itself.
    if (measures.has(id) || (ids && !ids.has(id)) || object.getClientRects().length === 0) continue;
    const measure = measureOf(object);
    if (measure) measures.set(id, measure);
  }
  for (const [id, names] of chartNames(root)) if (!ids || ids.has(id)) measures.set(id, namesMeasure(names));
  const all = [...measures.values()];
  return withChanges(
    all.flatMap(({ changes }) => changes),
    () => namedRecord(Array.from(measures, ([id, { read }]) => [id, read()])),
  );
}

interface Measure {
  readonly changes: readonly StyleChange[];
  readonly read: () => TextNeed;
}

function measureOf(object: HTMLElement): Measure | undefined {
  const { vqType } = object.dataset;
  if (vqType === 'table') return tableMeasure(object);
  const words = object.querySelector<HTMLElement>('.vq-scene-text-content');
  return words && (vqType === 'text' || vqType === 'shape') ? wordsMeasure(object, words) : undefined;
}

function wordsMeasure(object: HTMLElement, words: HTMLElement): Measure {
  const fitsWidth = object.hasAttribute(TEXT_FITS_WIDTH_ATTRIBUTE);
  const ghosts = [...words.querySelectorAll<HTMLElement>(':scope>[data-vq-ghost-for]')];
  return {
    changes: [
      [words, 'height', 'auto'],
      [words, 'column-fill', 'balance'], // as low as the columns can be
      ...(fitsWidth ? [[words, 'width', 'max-content'] as const] : []),
      ...ghosts.map((ghost) => [ghost, 'display', 'none'] as const),
      ...movingPieces(words),
      ...(words.childElementCount === ghosts.length ? [[words, 'min-height', emptyHeight(words)] as const] : []),
    ],
    read() {
      const { width, height } = getComputedStyle(words);
      // One long word can reach out of its box.
      const reaches = words.scrollWidth > Math.ceil(Number.parseFloat(width)) ? words.scrollWidth : 0;
      return { width: Math.max(length(width), reaches), height: length(height) };
    },
  };
}

/** Words on their way need no more room than those in place. */
function movingPieces(words: HTMLElement): StyleChange[] {
  const moved = [
    ...words.querySelectorAll<HTMLElement>(`.${TEXT_PIECE_CLASS},.${TEXT_PIECE_COPY_CLASS},[style*=transform]`),
  ];
  return moved.map((piece) => {
    if (piece.classList.contains(TEXT_PIECE_COPY_CLASS)) return [piece, 'display', 'none'];
    return piece.classList.contains(TEXT_PIECE_CLASS) ? [piece, 'position', 'static'] : [piece, 'transform', 'none'];
  });
}

/** A box without words is as high as one with a line of them. */
function emptyHeight(words: HTMLElement): string {
  const { paddingTop, paddingBottom } = getComputedStyle(words);
  return `calc(1lh + ${paddingTop} + ${paddingBottom})`;
}

/**
 * Each row is as high as its highest cell. The words tell that, whatever height the row has: to give a thousand cells
 * another style for a moment takes longer than all else that a key brings about.
 */
function tableMeasure(object: HTMLElement): Measure {
  const rows = [...object.querySelectorAll('tr')].map((row) => [...row.querySelectorAll('.vq-table-cell-text')]);
  return {
    changes: [],
    read() {
      const [first] = rows.flat();
      if (!first) return [];
      const { paddingTop, paddingBottom } = getComputedStyle(first.parentElement!);
      const around = Number.parseFloat(paddingTop) + Number.parseFloat(paddingBottom);
      const heightOf = (words: Element) => roundedUp(around + Number.parseFloat(getComputedStyle(words).height));
      return rows.map((words) => Math.max(0, ...words.map(heightOf)));
    },
  };
}

/** A chart is drawn with other objects. The names among them are marked, and tell by their ids whose they are. */
function chartNames(root: ParentNode): ReadonlyMap<string, readonly HTMLElement[]> {
  const names = [...root.querySelectorAll<HTMLElement>(`[${TEXT_CHART_NAME_ATTRIBUTE}]`)];
  const charts = groupedBy(names, ({ dataset }) => chartOfPiece(dataset.vqObject ?? ''));
  return new Map([...charts].flatMap(([id, own]) => (id === undefined ? [] : [[id, own] as const])));
}

function namesMeasure(names: readonly HTMLElement[]): Measure {
  const lines = names.map((name) => name.querySelector<HTMLElement>('.vq-scene-text-content')!);
  return {
    changes: lines.map((line) => [line, 'width', 'max-content']),
    read: () =>
      measureOfNames(
        lines.map((line, index) => {
          const { width, fontSize } = getComputedStyle(line);
          const mark = names[index]!.getAttribute(TEXT_CHART_NAME_ATTRIBUTE)!;
          return { mark, size: Number.parseFloat(fontSize), width: length(width) };
        }),
      ),
  };
}

const length = (css: string): number => roundedUp(Number.parseFloat(css));

/** Words that lack a hundredth of a pixel break into another line. */
function roundedUp(pixels: number): number {
  return Math.ceil(pixels * 100 - 0.001) / 100;
}

type StyleChange = readonly [element: HTMLElement, property: string, value: string];

/** The styles keep their very text: others search it. */
function withChanges<Result>(changes: readonly StyleChange[], read: () => Result): Result {
  const before = new Map(changes.map(([element]) => [element, element.getAttribute('style')]));
  try {
    for (const [element, property, value] of changes) element.style.setProperty(property, value, 'important');
    return read();
  } finally {
    for (const [element, style] of before) {
      if (style === null) element.removeAttribute('style');
      else element.setAttribute('style', style);
    }
  }
}
