/**
 * Words that two texts share, on their way from their place in the one to their place in the other, while everything else
 * of the texts fades. The words themselves stay where they are and aren't seen meanwhile: copies move.
 */
import { groupedBy } from '@velmora/core/base/data/lists';
import { lerp } from '@velmora/core/base/numbers/rounding';
import type { Rect } from '@velmora/core/base/paths/contours';
import { LETTERS_COLOR_PROPERTY, PATH_TEXT_CLASS } from '@velmora/core/markup/vocabulary';
import { CARRIED_SIDE_ATTRIBUTE } from '@velmora/core/render/carried-objects';
import { atBoth, type Ends } from '@velmora/core/render/carried-records';
import { shownTextPieces } from '../slide-text/shown-pieces.ts';
import { lettersOf, measurableTextNodes, stretchRects, type TextStretch, wordsOf } from '../slide-text/text-nodes.ts';
import { transformChain } from '../slide-text/transform-chain.ts';

export type CarriedPieces = 'word' | 'character';

/**
 * The registry of highlights belongs to the document, so all instances share the one under this
 * name, and each must take out just the ranges it has put in.
 */
const HIGHLIGHT = 'vq-carried';

/** For the root in which the slides stand. */
export const CARRIED_WORDS_CSS = `
::highlight(${HIGHLIGHT}){color:transparent;-webkit-text-fill-color:transparent;-webkit-text-stroke-color:transparent;text-decoration-color:transparent}
.carried-words{position:absolute;left:0;top:0;transform-origin:0 0;transform:scale(var(--stage-scale));isolation:isolate}
.carried-words>span{position:absolute;left:0;top:0;transform-origin:0 0;white-space:pre}`;

/** A piece as it stands on one of the slides. */
interface StandingPiece {
  readonly words: string;
  /**
   * In the slide's own pixels from its top left corner, with the scale at which it is shown
   * divided out.
   */
  readonly rect: Rect;
  /**
   * Declarations of CSS. Two pieces are compared by them, and a copy is styled with them.
   */
  readonly look: string;
  /** Among all pieces of its object. */
  readonly place: number;
}

interface FlyingCopy {
  readonly element: HTMLElement;
  /**
   * The box it was made for. What it measures on its way is reached by scaling from this one.
   */
  readonly own: Rect;
  readonly rects: Ends<Rect>;
  /** How much of it is seen, on its way from 0 to 1. */
  readonly opacity: (way: number) => number;
}

/**
 * The constructor measures and hides but places nothing: until the first paint the copies stand
 * unscaled in the corner.
 */
export class CarriedWords {
  readonly element = document.createElement('div');
  readonly #copies: readonly FlyingCopy[];
  readonly #hidden: readonly Range[];

  /**
   * @param carried the drawing of both slides
   * @param slides as they stand, unseen, with their words laid out
   */
  constructor(carried: HTMLElement, slides: Ends<HTMLElement>, pieces: CarriedPieces) {
    this.element.className = 'carried-words';
    const copies: FlyingCopy[] = [];
    const hidden: Range[] = [];
    for (const [id, drawn] of changedTexts(carried)) {
      // Measured on the slides themselves, while the ranges to hide come from the drawing that is
      // seen. A piece's place links the two, so both must be cut into the same pieces.
      const standing = atBoth(slides, (slide) => standingPieces(slide, id, pieces));
      const written = atBoth(drawn, (text) => piecesOf(text, pieces));
      for (const pair of pairsOf(standing)) {
        copies.push(...copiesOf(pair));
        // A place without a counterpart in the drawing gives no range, and nothing is hidden for
        // it.
        hidden.push(...pair.flatMap(({ place }, end) => rangeOf(written[end as 0 | 1][place]) ?? []));
      }
    }
    this.#copies = copies;
    this.#hidden = hidden;
    this.element.append(...copies.map(({ element }) => element));
    const highlight = CSS.highlights.get(HIGHLIGHT) ?? new Highlight();
    for (const range of hidden) highlight.add(range);
    CSS.highlights.set(HIGHLIGHT, highlight);
  }

  /**
   * Both copies of a pair fill the same box. From width 40 to 80, halfway is 60: the copy made at
   * 40 is scaled by 1.5, the one made at 80 by 0.75. The translation comes first, so that it isn't
   * scaled.
   */
  paint(way: number): void {
    for (const { element, own, rects, opacity } of this.#copies) {
      const [from, to] = rects;
      const [x, y] = [lerp(from.x, to.x, way), lerp(from.y, to.y, way)];
      const [width, height] = [lerp(from.width, to.width, way), lerp(from.height, to.height, way)];
      element.style.transform = `translate(${x}px,${y}px) scale(${width / own.width},${height / own.height})`;
      element.style.opacity = String(opacity(way));
    }
  }

  /**
   * The highlight stays registered, as it may hold ranges of another instance.
   */
  close(): void {
    const highlight = CSS.highlights.get(HIGHLIGHT);
    for (const range of this.#hidden) highlight?.delete(range);
    this.element.remove();
  }
}

/** The texts that fade from one slide to the other, with both of their drawings. */
function changedTexts(carried: HTMLElement): readonly (readonly [id: string, drawn: Ends<HTMLElement>])[] {
  // A text drawn once for both slides stands under neither side, so it isn't found here and gets
  // no copies.
  const texts = (side: string) =>
    carried.querySelectorAll<HTMLElement>(
      `[${CARRIED_SIDE_ATTRIBUTE}=${side}] .vq-scene-text:not(.${PATH_TEXT_CLASS})`,
    );
  const left = new Map(Array.from(texts('left'), (text) => [text.dataset.vqObject, text]));
  return Array.from(texts('next')).flatMap((text) => {
    const id = text.dataset.vqObject!;
    const before = left.get(id);
    return before ? [[id, [before, text]] as const] : [];
  });
}

/**
 * The index in this list is the place by which pieces of different drawings are matched.
 */
function piecesOf(text: HTMLElement, pieces: CarriedPieces): readonly TextStretch[] {
  return measurableTextNodes(text).flatMap((node) => {
    const words = wordsOf({ text: node, from: 0, to: node.length });
    return pieces === 'word' ? words : words.flatMap(lettersOf);
  });
}

/** None for words that are turned, painted in a gradient, or in motion themselves. */
function standingPieces(slide: HTMLElement, id: string, pieces: CarriedPieces): readonly StandingPiece[] {
  const text = slide.querySelector<HTMLElement>(`[data-vq-object="${CSS.escape(id)}"]`);
  const chains = new Map();
  if (!text || !transformChain(text, slide, chains).upright || shownTextPieces(text).size > 0) return [];
  if (getComputedStyle(text).getPropertyValue(LETTERS_COLOR_PROPERTY) !== '') return [];
  const corner = slide.getBoundingClientRect();
  // A slide 1600 wide that is shown 800 wide gives 0.5, so a word 100 pixels from the corner on
  // the screen stands at 200 on the slide.
  const shown = corner.width / slide.offsetWidth;
  // The place is counted before any piece is dropped. Gaps remain, and later pieces keep their
  // index.
  return piecesOf(text, pieces).flatMap((stretch, place) => {
    const [box, ...broken] = stretchRects(stretch);
    // A piece broken over lines has several boxes and can't fly as one. One without width would
    // make the scale in paint divide by zero.
    if (!box || broken.length > 0 || box.width === 0) return [];
    const rect = {
      x: (box.x - corner.x) / shown,
      y: (box.y - corner.y) / shown,
      width: box.width / shown,
      height: box.height / shown,
    };
    const element = stretch.text.parentElement!;
    const words = stretch.text.data.slice(stretch.from, stretch.to);
    return [{ words, rect, place, look: lookOf(element, transformChain(element, slide, chains).linear[0]) }];
  });
}

const LOOK = [
  'color',
  'font-family',
  'font-feature-settings',
  'font-kerning',
  'font-style',
  'font-variation-settings',
  'font-weight',
  'paint-order',
  'text-decoration',
  'text-transform',
  '-webkit-text-stroke',
];

/**
 * Computed lengths know nothing of transforms, and the copy stands outside those of the text. So
 * they are multiplied: 20px at a scale of 1.5 becomes 30px. A letter-spacing of "normal" isn't a
 * number and counts as 0.
 */
function lookOf(element: Element, scale: number): string {
  const style = getComputedStyle(element);
  const lengths = ['font-size', 'letter-spacing'].map(
    (name) => `${name}:${(Number.parseFloat(style.getPropertyValue(name)) || 0) * scale}px`,
  );
  return [...LOOK.map((name) => `${name}:${style.getPropertyValue(name)}`), ...lengths].join(';');
}

/** Equal pieces, the first with the first. */
function pairsOf([left, next]: Ends<readonly StandingPiece[]>): readonly Ends<StandingPiece>[] {
  // Each piece is taken out once used. From "a b a" to "a a c" the first "a" meets the first and
  // the second the second, while "b" and "c" stay without a partner and fade with their texts.
  const waiting = groupedBy(next, ({ words }) => words);
  return left.flatMap((piece) => {
    const other = waiting.get(piece.words)?.shift();
    return other ? [[piece, other] as const] : [];
  });
}

function copiesOf(pair: Ends<StandingPiece>): readonly FlyingCopy[] {
  const [left, next] = pair;
  const rects = atBoth(pair, ({ rect }) => rect);
  // With the same look one copy is enough, and it needn't fade even if its box changes.
  if (left.look === next.look) return [{ ...copyOf(next), rects, opacity: () => 1 }];
  // The two opacities add up to 1 all the way, as 0.7 and 0.3. The container is isolated, so the
  // blending adds up the copies and not the slide beneath.
  const coming = copyOf(next);
  coming.element.style.mixBlendMode = 'plus-lighter'; // together they are as strong as one
  return [
    { ...copyOf(left), rects, opacity: (way) => 1 - way },
    { ...coming, rects, opacity: (way) => way },
  ];
}

function copyOf({ words, rect, look }: StandingPiece): Pick<FlyingCopy, 'element' | 'own'> {
  const element = document.createElement('span');
  // A line as high as the measured box gives the span that same height, so the box can serve as
  // its own size without measuring again.
  element.style.cssText = `${look};line-height:${rect.height}px`;
  element.textContent = words;
  return { element, own: rect };
}

function rangeOf(stretch: TextStretch | undefined): Range | undefined {
  if (!stretch) return undefined;
  const range = document.createRange();
  range.setStart(stretch.text, stretch.from);
  range.setEnd(stretch.text, stretch.to);
  return range;
}
