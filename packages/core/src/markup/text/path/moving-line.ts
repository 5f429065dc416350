/**
 * A line on a path whose pieces come in or go out. Each piece on its way is a text of its own. Until a page has told where
 * the letters lie, that text holds the whole line and shows only the piece: so it is in its place without being measured.
 */
import { combineEffectLooks, textPieceMotionLook, type Look } from '../../../animation/text-motion/piece-looks.ts';
import type { PathSpan } from '../../../animation/text-motion/path-line.ts';
import { RADIANS_PER_DEGREE, thousandths } from '../../../base/numbers/rounding.ts';
import type { Point } from '../../../base/paths/contours.ts';
import { estimatedWidth } from '../../../objects/paint/text-widths.ts';
import { markedSizeScale } from '../../../objects/paint/type-sizes.ts';
import { element, svgNumber, type Markup, type MarkupElement } from '../../write.ts';
import { isUnseen, pieceBlur } from '../pieces/looks.ts';
import { laidLine } from './laid-lines.ts';
import { flight, lineStart, lonePiece, type MovingPiece } from './lone-piece.ts';
import { pathSpanMarkup, pathWords, type PathTextLayout } from './path-words.ts';

/** How many letters all the texts may hold together. With more, the pieces only fade where they stand. */
const MOST_LETTERS = 50_000;

export function lineAtMoment(layout: PathTextLayout): MarkupElement[] {
  const { spans } = layout.line;
  const looks = spans.map((span) => lookOf(layout, span));
  const moving = movingPieces(spans, looks);
  const letters = spans.reduce((sum, { text }) => sum + text.length, 0);
  const laid = layout.laidKey === undefined ? undefined : laidLine(layout.laidKey);
  const flies = laid !== undefined || moving.length * letters <= MOST_LETTERS;
  const words = spans.map((span, index): Markup => {
    const look = looks[index];
    const markup = pathSpanMarkup(layout, span);
    if (!look) return markup;
    if (flies || isUnseen(look)) return hidden(markup);
    return element('tspan', { style: { 'fill-opacity': thousandths(look.opacity) } }, markup);
  });
  const isTurned = ({ from, to, look }: MovingPiece) =>
    look.rotation !== 0 && spans.slice(from, to).reduce((sum, { text }) => sum + text.length, 0) > 1;
  const apart = (piece: MovingPiece) => {
    if (laid) return lonePiece(layout, piece, laid);
    return isTurned(piece) ? turnedPiece(layout, piece) : flyingPiece(layout, piece);
  };
  return [pathWords(layout, words), ...(flies ? moving.map(apart) : [])];
}

function lookOf({ line }: PathTextLayout, { pieces = [] }: PathSpan): Look | undefined {
  return combineEffectLooks(
    (line.motions ?? []).map(({ motion, total, turns }, index) => {
      const piece = pieces[index];
      return piece === undefined ? undefined : textPieceMotionLook(motion, piece, total, turns);
    }),
  );
}

/** The pieces that show and aren't in place. */
function movingPieces(spans: readonly PathSpan[], looks: readonly (Look | undefined)[]): MovingPiece[] {
  const pieces: MovingPiece[] = [];
  for (const [index, look] of looks.entries()) {
    if (!look || isUnseen(look)) continue;
    const last = pieces.at(-1);
    const isSame = last?.to === index && spans[index - 1]!.pieces?.join() === spans[index]!.pieces?.join();
    if (isSame) pieces[pieces.length - 1] = { ...last, to: index + 1 };
    else pieces.push({ from: index, to: index + 1, look });
  }
  return pieces;
}

/** SVG turns letters one by one. So the whole line turns, about where the middle of the piece should lie. */
function turnedPiece(layout: PathTextLayout, { from, to, look }: MovingPiece): MarkupElement {
  const { line, style, way } = layout;
  const { fontSize, fontWeight: weight, tracking } = style;
  const em = markedSizeScale(line.spans[from]!.marks);
  const widthOf = (spans: readonly PathSpan[]) =>
    spans.reduce((sum, { text, marks }) => {
      return sum + estimatedWidth(text, { weight, tracking }) * markedSizeScale(marks) * fontSize;
    }, 0);
  const [length, begins, ends] = [
    widthOf(line.spans),
    widthOf(line.spans.slice(0, from)),
    widthOf(line.spans.slice(0, to)),
  ];
  const middle = (begins + ends) / 2;
  const center = lineStart(layout, length) + (style.direction === 'rtl' ? length - middle : middle);
  const markup = line.spans.map((span) => pathSpanMarkup(layout, span));
  const words = [hidden(...markup.slice(0, from)), ...markup.slice(from, to), hidden(...markup.slice(to))];
  return element(
    'g',
    { transform: flight(way, center, look, em * fontSize) },
    pathWords(layout, words, {
      hidden: true,
      opacity: look.opacity < 1 ? thousandths(look.opacity) : undefined,
      filter: look.blur > 0 ? pieceBlur(look.blur / look.scale, { fontSize, em }) : undefined,
    }),
  );
}

function flyingPiece(layout: PathTextLayout, { from, to, look }: MovingPiece): MarkupElement {
  const { spans } = layout.line;
  const { fontSize } = layout.style;
  const em = markedSizeScale(spans[from]!.marks);
  const letter = em * fontSize;
  const turned = turnedLetter(look);
  const [dx, dy] = [thousandths((look.x + turned.x) * letter), thousandths((look.y + turned.y) * letter)];
  const markup = spans.map((span) => pathSpanMarkup(layout, span));
  const shown = element(
    'tspan',
    {
      dx: dx || undefined,
      dy: dy || undefined,
      rotate: look.rotation || undefined,
      style: { 'font-size': look.scale === 1 ? undefined : `${svgNumber(thousandths(look.scale))}em` },
    },
    ...markup.slice(from, to),
  );
  // What follows stands where it stood: it counts when the line is held by its middle or its end.
  const rest = element('tspan', { dx: -dx || undefined, dy: -dy || undefined }, hidden(...markup.slice(to)));
  return pathWords(layout, [hidden(...markup.slice(0, from)), shown, ...(to < spans.length ? [rest] : [])], {
    hidden: true,
    opacity: look.opacity < 1 ? thousandths(look.opacity) : undefined,
    filter: look.blur > 0 ? pieceBlur(look.blur, { fontSize, em }) : undefined,
  });
}

/** SVG turns a letter about the corner where it begins. This brings its middle back, in font sizes. */
function turnedLetter({ rotation, scale }: Look): Point {
  const half = (AVERAGE_LETTER / 2) * scale;
  const angle = rotation * RADIANS_PER_DEGREE;
  return { x: half * (1 - Math.cos(angle)), y: -half * Math.sin(angle) };
}
const AVERAGE_LETTER = 0.5;

function hidden(...words: readonly Markup[]): Markup {
  return words.length > 0 ? element('tspan', { style: { visibility: 'hidden' } }, ...words) : undefined;
}
