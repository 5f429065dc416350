/**
 * Fills as CSS, and the colour that a gradient has at a point.
 *
 * A gradient belongs to its object's frame. What CSS paints is often another box: one that a speech bubble's tail
 * makes larger, or the letters of a text. `FillPlacement` says where the frame lies in it, and the stops are moved so
 * that each colour stays at its place.
 */
import { colorCss } from '../../base/colors/color-css.ts';
import type { RgbaColor } from '../../base/colors/color-math.ts';
import { resolvedColor } from '../../base/colors/colors.ts';
import { clamp, lerp, RADIANS_PER_DEGREE, thousandths } from '../../base/numbers/rounding.ts';
import type { ColorRoles, CssPaint } from '../../scene/node-types.ts';
import type {
  Fill,
  Frame,
  Gradient,
  GradientStop,
  LinearGradient,
  Point,
  RadialGradient,
} from '../records/property-values.ts';

type Size = Pick<Frame, 'width' | 'height'>;

export interface FillPlacement {
  /** The box that is painted. */
  readonly box?: Size;
  /** The object's frame in it; the whole box when absent. */
  readonly frame?: Frame;
  /** The part of the box that the gradient is fitted to, where it has no line of its own. */
  readonly region?: Frame;
}

/** How far outside of the box a stop can be written, in percent to both sides. */
export const LINEAR_STOP_LIMIT = 1_000_000;

export function fillCss(fill: Fill, placement: FillPlacement = {}): CssPaint {
  switch (fill.type) {
    case 'none':
      return {};
    case 'solid':
      return { color: colorCss(fill.color) };
    case 'linear':
      return { image: placedLinearCss(fill, placement) ?? `linear-gradient(${fill.angle}deg,${stopsCss(fill)})` };
    case 'radial':
      return { image: placedRadialCss(fill, placement) ?? wholeRadialCss(fill) };
  }
}

/**
 * Where each stop stands, from 0 to 1. As in CSS, stops without a position are spread evenly between their
 * neighbours, and none stands before an earlier one.
 */
export function gradientStopPositions(stops: readonly GradientStop[]): number[] {
  const positions: number[] = [];
  let reached = 0;
  for (const [index, { position }] of stops.entries()) {
    const isEnd = index === 0 || index === stops.length - 1;
    if (position === undefined && !isEnd) continue;
    reached = Math.max(reached, position ?? (index === 0 ? 0 : 1));

    const before = positions.length - 1;
    for (let between = before + 1; between < index; between++) {
      positions.push(lerp(positions[before]!, reached, (between - before) / (index - before)));
    }
    positions.push(reached);
  }
  return positions;
}

/** Nothing when a stop has no colour in the scheme or the gradient has no length. */
export function gradientColorAt(
  gradient: Gradient,
  size: Size,
  roles: ColorRoles,
  frame: Frame = wholeBox(size),
): ((point: Point) => RgbaColor) | undefined {
  const colors = gradient.stops.map(({ color }) => resolvedColor(color, roles));
  if (!colors.every((color) => color !== undefined)) return undefined;
  const along = gradient.type === 'linear' ? alongLine(gradient, size, frame) : fromCenter(gradient, size, frame);
  if (!along) return undefined;

  const positions = gradientStopPositions(gradient.stops);
  return (point) => {
    const position = along(point);
    const reached = positions.findIndex((stop) => stop >= position);
    const upper = reached < 0 ? positions.length - 1 : reached;
    const lower = Math.max(0, upper - 1);
    const [from, to] = [positions[lower]!, positions[upper]!];
    const fraction = to > from ? clamp((position - from) / (to - from), 0, 1) : Number(position >= to);
    return mixedColor(colors[lower]!, colors[upper]!, fraction);
  };
}

// Linear gradients

function placedLinearCss(fill: LinearGradient, placement: FillPlacement): string | undefined {
  const positions = placedStopPositions(fill, placement);
  if (!positions) return undefined;
  const { angle, line, stops } = fill;
  const [least, most] = line ? [-LINEAR_STOP_LIMIT, LINEAR_STOP_LIMIT] : [0, 100];
  const placed = stops.map(({ color }, index) => {
    return `${colorCss(color)} ${thousandths(clamp(positions[index]! * 100, least, most))}%`;
  });
  return `linear-gradient(${line ? thousandths(angle) : angle}deg,${placed.join(',')})`;
}

/** Where the stops stand on a line that just fills the box, from 0 to 1. Nothing for a gradient that fills it itself. */
export function placedStopPositions(
  { angle, line, stops }: Omit<LinearGradient, 'type'>,
  { box, frame, region }: FillPlacement,
): readonly number[] | undefined {
  if (!box) return undefined;
  const painted = lengthAcross(box, angle);
  const isFitted = region && hasArea(region) && !isWholeBox(region, box);
  if (!(painted > 0) || !(line || isFitted)) return undefined;
  const { center, length } = line
    ? lineInFrame(line, frame ?? wholeBox(box))
    : { center: middleOf(region!), length: lengthAcross(region!, angle) };
  const offset = distanceAlong(angle, center, centerOf(box));
  return gradientStopPositions(stops).map((position) => ((position - 0.5) * length + offset) / painted + 0.5);
}

function alongLine({ angle, line }: LinearGradient, size: Size, frame: Frame) {
  const { center, length } = line
    ? lineInFrame(line, frame)
    : { center: centerOf(size), length: lengthAcross(size, angle) };
  return length > 0 ? (point: Point) => 0.5 + distanceAlong(angle, point, center) / length : undefined;
}

function lineInFrame({ x, y, length }: NonNullable<LinearGradient['line']>, frame: Frame) {
  return { center: pointInFrame({ x, y }, frame), length: length * Math.hypot(frame.width, frame.height) };
}

/** How long a gradient is that just fills the box: its ends run through two corners. */
function lengthAcross({ width, height }: Size, angle: number): number {
  const radians = angle * RADIANS_PER_DEGREE;
  return Math.abs(width * Math.sin(radians)) + Math.abs(height * Math.cos(radians));
}

function distanceAlong(angle: number, point: Point, from: Point): number {
  const radians = angle * RADIANS_PER_DEGREE;
  return (point.x - from.x) * Math.sin(radians) - (point.y - from.y) * Math.cos(radians);
}

// Radial gradients

function placedRadialCss(fill: RadialGradient, { box, frame, region }: FillPlacement): string | undefined {
  if (!box) return undefined;
  const whole = wholeBox(box);
  const fitted = region ?? whole;
  const held = frame ?? whole;
  if (!hasArea(fitted) || (isWholeBox(fitted, box) && isWholeBox(held, box))) return undefined;

  const center = pointInFrame(fill.center, held);
  const { x, y } = radialSize(fill, center, fitted);
  const size =
    fill.shape === 'circle' ? `circle ${thousandths(x)}px` : `ellipse ${thousandths(x)}px ${thousandths(y)}px`;
  const positions = gradientStopPositions(fill.stops);
  const stops = fill.stops.map(({ color }, index) => `${colorCss(color)} ${thousandths(positions[index]! * 100)}%`);
  return `radial-gradient(${size} at ${thousandths(center.x)}px ${thousandths(center.y)}px,${stops.join(',')})`;
}

function wholeRadialCss(fill: RadialGradient): string {
  const shape = fill.shape === 'circle' ? 'circle' : 'ellipse';
  const [x, y] = [thousandths(fill.center.x * 100), thousandths(fill.center.y * 100)];
  return `radial-gradient(${shape} farthest-corner at ${x}% ${y}%,${stopsCss(fill)})`;
}

function fromCenter(gradient: RadialGradient, size: Size, frame: Frame) {
  const center = pointInFrame(gradient.center, frame);
  const radius = radialSize(gradient, center, wholeBox(size));
  if (!(radius.x > 0 && radius.y > 0)) return () => 0;
  return ({ x, y }: Point) => Math.hypot((x - center.x) / radius.x, (y - center.y) / radius.y);
}

/** The radii with which the last colour just reaches the farthest corner, as `farthest-corner` does. */
function radialSize({ shape }: RadialGradient, center: Point, { x, y, width, height }: Frame): Point {
  const across = Math.max(Math.abs(center.x - x), Math.abs(x + width - center.x));
  const down = Math.max(Math.abs(center.y - y), Math.abs(y + height - center.y));
  if (shape !== 'circle') return { x: across * Math.SQRT2, y: down * Math.SQRT2 };
  const radius = Math.hypot(across, down);
  return { x: radius, y: radius };
}

// Both

function stopsCss({ stops }: Gradient): string {
  return stops
    .map(({ color, position }) =>
      position === undefined ? colorCss(color) : `${colorCss(color)} ${thousandths(position * 100)}%`,
    )
    .join(',');
}

/** Colours count as much as they are seen, so that a transparent one doesn't darken its neighbour. */
export function mixedColor(from: RgbaColor, to: RgbaColor, fraction: number): RgbaColor {
  const a = lerp(from.a, to.a, fraction);
  const channel = (name: 'r' | 'g' | 'b') => (a > 0 ? lerp(from[name] * from.a, to[name] * to.a, fraction) / a : 0);
  return { r: channel('r'), g: channel('g'), b: channel('b'), a };
}

function pointInFrame({ x, y }: Point, frame: Frame): Point {
  return { x: frame.x + x * frame.width, y: frame.y + y * frame.height };
}

function wholeBox({ width, height }: Size): Frame {
  return { x: 0, y: 0, width, height };
}

function isWholeBox({ x, y, width, height }: Frame, box: Size): boolean {
  return x === 0 && y === 0 && width === box.width && height === box.height;
}

function hasArea({ width, height }: Size): boolean {
  return width > 0 && height > 0;
}

function centerOf({ width, height }: Size): Point {
  return { x: width / 2, y: height / 2 };
}

function middleOf({ x, y, width, height }: Frame): Point {
  return { x: x + width / 2, y: y + height / 2 };
}
