/**
 * A piece of a line on a path that is drawn alone: as it rests, with one element around it that slides it along the path,
 * lifts it off, turns and scales it.
 */
import type { Look } from '../../../animation/text-motion/piece-looks.ts';
import { RADIANS_PER_DEGREE, thousandths } from '../../../base/numbers/rounding.ts';
import type { PathContour, Point } from '../../../base/paths/contours.ts';
import { writePathData } from '../../../base/paths/write-path-data.ts';
import { pathContourLength, pathContourPointAt, type PathPlace } from '../../../geometry/path-lengths.ts';
import { markedSizeScale } from '../../../objects/paint/type-sizes.ts';
import { renderedName } from '../../vocabulary.ts';
import { element, numbers, svgNumber, type MarkupElement } from '../../write.ts';
import { pieceBlur } from '../pieces/looks.ts';
import type { LaidLine } from './laid-lines.ts';
import { pathAnchor, pathSpanMarkup, pathWords, type PathTextLayout } from './path-words.ts';

/** Spans that lie side by side and move as one. */
export interface MovingPiece {
  readonly from: number;
  readonly to: number;
  readonly look: Look;
}

export function lonePiece(layout: PathTextLayout, { from, to, look }: MovingPiece, laid: LaidLine): MarkupElement {
  const { line, style, way } = layout;
  const spans = line.spans.slice(from, to);
  const place = lengthOf(line.spans.slice(0, from));
  const [begins, ends] = [laid[place]!, laid[place + lengthOf(spans)]!];
  const start = lineStart(layout, laid.at(-1)!) + begins;
  const length = ends - begins;

  const em = markedSizeScale(spans[0]!.marks);
  const letter = em * style.fontSize;
  const wiped = look.wipe < 1 ? renderedName('clip', `${layout.path} ${from}`) : undefined;
  const words = pathWords(
    { ...layout, start: svgNumber(thousandths(start)) },
    spans.map((span) => pathSpanMarkup(layout, span)),
    {
      hidden: true,
      anchor: 'start',
      opacity: look.opacity < 1 ? thousandths(look.opacity) : undefined,
      filter: look.blur > 0 ? pieceBlur(look.blur / look.scale, { fontSize: style.fontSize, em }) : undefined,
      'clip-path': wiped && `url(#${wiped})`,
    },
  );
  const shown = wiped && wipedPart(way, wiped, { start, end: start + length * look.wipe }, letter);
  return element('g', { transform: flight(way, start + length / 2, look, letter) }, shown, words);
}

const lengthOf = (spans: readonly { readonly text: string }[]): number =>
  spans.reduce((sum, { text }) => sum + text.length, 0);

/** How far along the path the left end of the line lies. */
export function lineStart({ held, style }: Pick<PathTextLayout, 'held' | 'style'>, length: number): number {
  const [first, last] = style.direction === 'rtl' ? [length, 0] : [0, length];
  return held - { start: first, middle: length / 2, end: last }[pathAnchor(style)];
}

/** The transform of a piece whose middle lies there on the way. Nothing for one that stands where it belongs. */
export function flight(way: PathContour, center: number, look: Look, letter: number): string | undefined {
  const matrix = flightMatrix(way, center, look, letter);
  return matrix && `matrix(${numbers(...matrix)})`;
}

function flightMatrix(
  way: PathContour,
  center: number,
  { x, y, rotation, scale }: Look,
  letter: number,
): readonly number[] | undefined {
  if (x === 0 && y === 0 && rotation === 0 && scale === 1) return undefined;
  const [rest, over] = [placeOnWay(way, center), placeOnWay(way, center + x * letter)];
  if (!rest || !over) return undefined;
  const target = besideWay(over, y * letter);
  const turn = directionOf(over) + rotation * RADIANS_PER_DEGREE - directionOf(rest);
  const [cos, sin] = [Math.cos(turn) * scale, Math.sin(turn) * scale];
  const { point } = rest;
  const moved = [target.x - cos * point.x + sin * point.y, target.y - sin * point.x - cos * point.y];
  return [cos, sin, -sin, cos, ...moved].map((number) => Math.round(number * 1e5) / 1e5);
}

/** A closed way goes on with its next round, an open one straight on. */
function placeOnWay(way: PathContour, distance: number): PathPlace | undefined {
  const length = pathContourLength(way);
  if (!(length > 0)) return undefined;
  const along = way.closed ? ((distance % length) + length) % length : Math.min(Math.max(distance, 0), length);
  const place = pathContourPointAt(way, along / length);
  if (!place || way.closed || along === distance) return place;
  const { point, tangent } = place;
  const beyond = distance - along;
  return { point: { x: point.x + tangent.x * beyond, y: point.y + tangent.y * beyond }, tangent };
}

const directionOf = ({ tangent }: PathPlace): number => Math.atan2(tangent.y, tangent.x);

/** Downwards, as the letters stand. */
function besideWay({ point, tangent }: PathPlace, distance: number): Point {
  return { x: point.x - tangent.y * distance, y: point.y + tangent.x * distance };
}

/** How far letters reach over their line and below it, in their size. */
const REACH = { up: -1.3, down: 0.6 };
/** Of the line that the edge of a wipe follows. */
const CORNERS = 12;

function wipedPart(
  way: PathContour,
  id: string,
  { start, end }: { readonly start: number; readonly end: number },
  letter: number,
): MarkupElement {
  const from = start - letter / 4; // letters lean over their own start
  const places = Array.from({ length: CORNERS + 1 }, (_, corner) =>
    placeOnWay(way, from + ((end - from) * corner) / CORNERS),
  ).filter((place) => place !== undefined);
  const above = places.map((place) => besideWay(place, REACH.up * letter));
  const below = places.map((place) => besideWay(place, REACH.down * letter));
  const data = writePathData([{ closed: true, points: [...above, ...below.toReversed()] }], { precision: 2 });
  return element('clipPath', { id }, element('path', { d: data }));
}
