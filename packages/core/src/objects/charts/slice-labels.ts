/**
 * The circle of a pie, and the labels of its slices. They stand on their slices; where one is too narrow, the label stands
 * beside it, and the circle leaves room for that. Close ones slide along the edge, but never past one another.
 */
import { largest, millionths } from '../../base/numbers/rounding.ts';
import { frameAround, frameCenter } from '../../geometry/plane.ts';
import type { Frame, Point } from '../records/property-values.ts';
import { FULL_TURN } from './bars-and-slices.ts';
import type { LabelSpot, Pie, Slice } from './context.ts';
import { framedWords } from './label-rooms.ts';
import type { ChartPlot } from './layout.ts';
import { estimatedBox, estimatedWidth } from '../paint/text-widths.ts';
import { cellKey, CHART_KINDS, labelLines, valueText, type ChartValues } from './values.ts';

/** Of the plot, when all labels stand on their slices, and the least that others leave. */
const CIRCLE_OF_PLOT = { most: 0.92, least: 0.6 };

/** What the labels of a pie are shrunk to, of their size, when not all of them have room. */
const SIZES = [1, 0.85, 0.7, 0.6];

/** The plot has the size at which all labels have room, or else most of them. */
export function labelledPie(values: ChartValues, plot: ChartPlot, slices: readonly Slice[]): PieOnPlot {
  const labelled = labelledSlices(slices);
  const sizes = SIZES.map((share) => millionths(Math.max(plot.least, plot.values.size * share)));
  let best: PieOnPlot | undefined;
  for (const size of new Set(sizes)) {
    const sized = { ...plot, values: { ...plot.values, size } };
    const pie = { plot: sized, circle: pieCircle(values, sized, slices), slices };
    const labels = sliceLabels(values, pie, labelled);
    if (!best || labels.size > best.labels.size) best = { ...pie, labels };
    if (labels.size === labelled.length) break;
  }
  return best!;
}

export interface PieOnPlot extends Pie {
  readonly plot: ChartPlot;
}

function pieCircle(values: ChartValues, plot: ChartPlot, slices: readonly Slice[]): Frame {
  const { frame, plotHeight } = plot;
  const room = Math.min(frame.width, plotHeight);
  const whole = circleIn(plot, room * CIRCLE_OF_PLOT.most);
  const outside = labelledSlices(slices).filter((category) => !spotOnSlice(values, plot, whole, slices, category));
  if (outside.length === 0) return whole;
  const boxes = outside.map((category) => labelBox(values, plot, category, frame.width / 4));
  const gaps = 2 * gapOf(plot);
  const free = Math.min(
    plotHeight - 2 * largest(boxes.map(({ height }) => height)) - gaps,
    frame.width - 2 * largest(boxes.map(({ width }) => width)) - gaps,
  );
  return circleIn(plot, Math.min(whole.width, Math.max(room * CIRCLE_OF_PLOT.least, free)));
}

function circleIn({ frame, top, plotHeight }: ChartPlot, width: number): Frame {
  const diameter = millionths(width);
  return {
    x: millionths(frame.x + (frame.width - diameter) / 2),
    y: millionths(top + (plotHeight - diameter) / 2),
    width: diameter,
    height: diameter,
  };
}

/** No circle has room for more around it. */
const MOST_LABELS = 200;

/** From the largest slice, which finds its place first. */
function labelledSlices(slices: readonly Slice[]): readonly number[] {
  return [...slices.keys()]
    .filter((category) => slices[category]!.angle > 0)
    .sort((one, other) => slices[other]!.angle - slices[one]!.angle)
    .slice(0, MOST_LABELS);
}

const gapOf = ({ values }: ChartPlot) => values.size * 0.5;

/** @param most names that are longer break; values never do */
function labelBox(values: ChartValues, plot: ChartPlot, category: number, most: number) {
  const { size } = plot.values;
  const whole = estimatedWidth(valueText(values, category, 0), values.face);
  const { width, height } = estimatedBox(labelLines(values, category, 0), values.face, Math.max(most / size, whole));
  return { width: width * size, height: height * size };
}

type BarePie = Omit<PieOnPlot, 'labels'>;

/** Either the largest slices have their labels on them, or none has, if there is room for all beside them. */
function sliceLabels(values: ChartValues, pie: BarePie, categories: readonly number[]): Map<number, LabelSpot> {
  const { plot, circle, slices } = pie;
  const onSlices = new Map<number, LabelSpot>();
  for (const category of categories) {
    const spot = spotOnSlice(values, plot, circle, slices, category);
    if (spot) onSlices.set(category, { ...spot, frame: framedWords(spot.frame, plot) });
  }
  const spotsBeside = (others: ReadonlyMap<number, LabelSpot>) => {
    const beside = categories.filter((category) => !others.has(category));
    const spots = spotsOfOwnSlices(pie, spotsBesideSlices(values, pie, beside), others);
    return spots.map(({ category, frame }) => [category, { frame: framedWords(frame, plot) }] as const);
  };
  const isBySize = categories.slice(0, onSlices.size).every((category) => onSlices.has(category));
  const all = isBySize ? [] : spotsBeside(new Map());
  const labels = all.length === categories.length ? all : [...onSlices, ...spotsBeside(onSlices)];
  return new Map(labels.map(([category, spot]) => [cellKey(values, category, 0), spot]));
}

// On the slice

/** Of the radius, from the middle of the circle; narrow slices have more room near the edge. */
const PLACES_ON_PIE = [0.62, 0.74];

function spotOnSlice(
  values: ChartValues,
  plot: ChartPlot,
  circle: Frame,
  slices: readonly Slice[],
  category: number,
): LabelSpot | undefined {
  const { hole = 0 } = CHART_KINDS[values.chart.chartType];
  const { start, angle } = slices[category]!;
  const [center, radius] = [frameCenter(circle), circle.width / 2];
  const isOnSlice = (point: Point) => {
    const [x, y] = [point.x - center.x, point.y - center.y];
    const distance = Math.hypot(x, y);
    const turn = (Math.atan2(x, -y) + FULL_TURN) % FULL_TURN;
    const isBetween = angle >= FULL_TURN - 0.000001 || (turn >= start - 1e-9 && turn <= start + angle + 1e-9);
    return distance <= radius + plot.slack && distance >= radius * hole - plot.slack && isBetween;
  };
  for (const place of hole > 0 ? [(1 + hole) / 2] : PLACES_ON_PIE) {
    const middle = pointAt(center, start + angle / 2, radius * place);
    for (const most of [0.5, 0.3]) {
      const { width, height } = labelBox(values, plot, category, circle.width * most);
      const frame = frameAround(middle, width, height);
      if (edgePoints(frame).every(isOnSlice)) return { frame, inside: true };
    }
  }
  return undefined;
}

function pointAt({ x, y }: Point, angle: number, distance: number): Point {
  return { x: x + Math.sin(angle) * distance, y: y - Math.cos(angle) * distance };
}

function edgePoints({ x, y, width, height }: Frame): Point[] {
  return [0, 0.5, 1].flatMap((across) => [0, 1].map((down) => ({ x: x + across * width, y: y + down * height })));
}

// Beside it

interface SpotBeside {
  readonly category: number;
  /** In the middle of its slice. */
  readonly ideal: number;
  /** The most that it may be away from there. */
  readonly slide: number;
  readonly angle: number;
  readonly frame: Frame;
}

/** How far a label slides along the edge, of its own length there. */
const MOST_SLIDE = 2;

/** When so many have found no room, the smaller ones won't either. */
const MOST_LEFT_OUT = 8;

/** @param categories from the largest slice: when there isn't room for all of them, the smallest have no label */
function spotsBesideSlices(values: ChartValues, pie: BarePie, categories: readonly number[]): readonly SpotBeside[] {
  const { plot, circle, slices } = pie;
  const radius = circle.width / 2 + gapOf(plot);
  let spots: readonly SpotBeside[] = [];
  let leftOut = 0;
  for (const category of categories) {
    const ideal = slices[category]!.start + slices[category]!.angle / 2;
    const [across, down] = [Math.abs(Math.sin(ideal)), Math.abs(Math.cos(ideal))];
    const room = Math.max(plot.values.size * 4, plot.frame.width / 2 - across * radius);
    const box = labelBox(values, plot, category, room);
    const slide = (MOST_SLIDE * (down * box.width + across * box.height)) / radius;
    const frame = { x: 0, y: 0, ...box };
    const more = [...spots, movedTo(pie, { category, ideal, slide, angle: ideal, frame }, ideal)];
    const spread = spreadSpots(pie, more);
    if (spread) spots = spread;
    else if ((leftOut += 1) > MOST_LEFT_OUT) break;
  }
  return spots;
}

/**
 * Without those that would be read as the value of another slice.
 *
 * @param others slices that have their labels on them
 */
function spotsOfOwnSlices(
  pie: BarePie,
  given: readonly SpotBeside[],
  others: ReadonlyMap<number, LabelSpot>,
): readonly SpotBeside[] {
  const seeming = given.filter((spot) => seemsAnothers(pie, spot, given, others));
  if (seeming.length === 0) return given;
  const angleOf = ({ category }: SpotBeside) => pie.slices[category]!.angle;
  const least = seeming.reduce((one, other) => (angleOf(other) < angleOf(one) ? other : one));
  const rest = given.filter((spot) => spot !== least);
  const back = rest.map((spot) => movedTo(pie, spot, spot.ideal));
  return spotsOfOwnSlices(pie, spreadSpots(pie, back) ?? rest, others);
}

/** Whether a label stands at another slice, and that one's own label doesn't. */
function seemsAnothers(
  { slices }: BarePie,
  { category, angle }: SpotBeside,
  spots: readonly SpotBeside[],
  others: ReadonlyMap<number, LabelSpot>,
): boolean {
  const own = distanceAside(slices[category]!, angle);
  if (own === 0) return false;
  return slices.some((slice, other) => {
    const away = distanceAside(slice, angle);
    if (slice.angle <= 0 || away >= own || others.has(other)) return false;
    const theirs = spots.find((spot) => spot.category === other);
    return !theirs || distanceAside(slice, theirs.angle) > away;
  });
}

/** How far a direction lies beside a slice. */
function distanceAside({ start, angle }: Slice, direction: number): number {
  const away = Math.abs(direction - start - angle / 2) % FULL_TURN;
  return Math.max(0, Math.min(away, FULL_TURN - away) - angle / 2);
}

function movedTo({ plot, circle }: BarePie, spot: SpotBeside, angle: number): SpotBeside {
  const { width, height } = spot.frame;
  const distance = distanceOutside(angle, circle.width / 2 + gapOf(plot), width / 2, height / 2);
  return { ...spot, angle, frame: frameAround(pointAt(frameCenter(circle), angle, distance), width, height) };
}

/** In radians, and how often neighbours make way for each other by so much. */
const [STEP, ROUNDS] = [0.02, 60];

/** The labels in the order of their slices, with none on another; nothing when one would have to go too far. */
function spreadSpots(pie: BarePie, given: readonly SpotBeside[]): readonly SpotBeside[] | undefined {
  const air = pie.plot.values.size * 0.3;
  const spots = given.toSorted((one, other) => one.category - other.category);
  for (let round = 0; round < ROUNDS; round++) {
    let isSpread = true;
    for (const [index, spot] of spots.entries()) {
      const after = (index + 1) % spots.length;
      const next = spots[after]!;
      const turn = next.angle - spot.angle + (after === 0 ? FULL_TURN : 0);
      if (turn > FULL_TURN / 2 || (turn > 0 && isApart(spot.frame, next.frame, air))) continue;
      isSpread = false;
      spots[index] = movedTo(pie, spot, spot.angle - STEP);
      spots[after] = movedTo(pie, next, next.angle + STEP);
    }
    if (!isSpread) continue;
    const isRight = ({ ideal, angle, slide, frame }: SpotBeside) =>
      Math.abs(angle - ideal) <= slide && isInPlot(frame, pie.plot);
    return spots.every(isRight) ? spots : undefined;
  }
  return undefined;
}

/** How far from its middle a box has to stand in a direction to touch a circle from outside. */
function distanceOutside(angle: number, radius: number, wide: number, high: number): number {
  const [x, y] = [Math.abs(Math.sin(angle)), Math.abs(Math.cos(angle))];
  const level = (radius + wide) / x;
  if (level * y <= high) return level;
  const upright = (radius + high) / y;
  if (upright * x <= wide) return upright;
  const along = wide * x + high * y;
  return along + Math.sqrt(Math.max(0, along ** 2 - wide ** 2 - high ** 2 + radius ** 2));
}

const isApart = (a: Frame, b: Frame, air: number): boolean =>
  a.x >= b.x + b.width + air || b.x >= a.x + a.width + air || a.y >= b.y + b.height || b.y >= a.y + a.height;

function isInPlot({ x, y, width, height }: Frame, { frame, top, legend, slack }: ChartPlot): boolean {
  return (
    x >= frame.x - slack &&
    y >= top - slack &&
    x + width <= frame.x + frame.width + slack &&
    y + height <= top + frame.height - legend + slack
  );
}
