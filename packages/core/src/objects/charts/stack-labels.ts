/** Where the values of stacked bars and areas stand: on what they tell about, if there is room. */
import { clamp } from '../../base/numbers/rounding.ts';
import { frameAround, frameCenter } from '../../geometry/plane.ts';
import type { Frame } from '../records/property-values.ts';
import { barFrame } from './bars-and-slices.ts';
import type { ChartContext, LabelSpot } from './context.ts';
import { DIGITS_OF_SIZE, framedWords, isShown, LabelRooms, liesWithin, rowHeight } from './label-rooms.ts';
import { BESIDE_POINT, valuePosition } from './layout.ts';
import { areaBase, labelInsideArea, pointX, roomInArea, seriesValue, standsAlone } from './lines-and-areas.ts';
import { estimatedWidth, LABEL_LINE_HEIGHT } from '../paint/text-widths.ts';
import { CHART_KINDS, cellKey, valueAt, valueText } from './values.ts';

interface Candidate extends LabelSpot {
  /** What must hold for the spot to be taken. */
  readonly fits?: (words: Frame) => boolean;
}

export function stackLabelSpots(context: ChartContext): Map<number, LabelSpot> {
  const { elements, plot, chart } = context;
  const candidates = CHART_KINDS[chart.chartType].draws === 'area' ? areaSpots : segmentSpots;
  const rooms = new LabelRooms(plot);
  const spots = new Map<number, LabelSpot>();
  for (const { kind, category, series } of elements) {
    const spot = kind === 'value' && firstFree(context, candidates(context, category, series), category, series, rooms);
    if (spot) spots.set(cellKey(context, category, series), spot);
  }
  return spots;
}

function firstFree(
  context: ChartContext,
  spots: Iterable<Candidate>,
  category: number,
  series: number,
  rooms: LabelRooms,
): LabelSpot | undefined {
  const { size } = context.plot.values;
  const width = estimatedWidth(valueText(context, category, series), context.face) * size;
  for (const { frame, inside, fits } of spots) {
    const words = frameAround(frameCenter(frame), width, size * DIGITS_OF_SIZE);
    if ((fits && !fits(words)) || !rooms.isFree(words)) continue;
    rooms.take(words);
    return { frame: framedWords(words, context.plot), ...(inside && { inside }) };
  }
  return undefined;
}

/** In the middle of a part of a stacked bar that has room for it. */
function segmentSpots(context: ChartContext, category: number, series: number): readonly Candidate[] {
  const frame = barFrame(context, category, series);
  return [{ frame, inside: true, fits: (words) => liesWithin(words, frame, context.plot.slack) }];
}

/** Up to one value in so many points, each looks for room by itself: the first and the last often have none. */
const FEW = 4;

/** Of the way to the next point, which a value further away would seem to belong to. */
const NEARER = 0.49;

/**
 * In the middle of the area at its point, or a little before or behind it where the area is higher. Where that covers
 * its edge or another value, the label goes up or down in the area.
 */
function* areaSpots(context: ChartContext, category: number, series: number): Generator<Candidate> {
  const { plot, axis, data, stacks, face } = context;
  const isFree = plot.values.every <= FEW && plot.names.every === 1;
  if (!stacks[series] || (!isFree && !isShown(plot, category))) return;
  const { size } = plot.values;
  const value = valueAt(context, category, series);
  const width = estimatedWidth(valueText(context, category, series), face) * size;
  const height = rowHeight(plot);
  const x = pointX(plot, category);
  const aside = width / 2 + size * BESIDE_POINT;
  const spot = (away: number): Frame => {
    const point = clamp(category + away / plot.slot, 0, data.categories.length - 1);
    const base = areaBase(context, series, point, Math.sign(value));
    const middle = valuePosition(axis, base + seriesValue(context, series, point) / 2);
    return frameAround({ x: x + away, y: middle }, width, height);
  };
  if (standsAlone(context, series, category)) {
    // There lies no area: it stands beside its point.
    const isLast = category > 0 && category === data.categories.length - 1;
    yield { frame: { ...spot(0), x: isLast ? x - aside - width / 2 : x + aside - width / 2 } };
    return;
  }
  const fits = (words: Frame) => labelInsideArea(context, words, category, series);
  const places = aside < plot.slot * NEARER ? [0, aside, -aside] : [0];
  for (const away of places) yield { frame: spot(away), inside: true, fits };
  const digits = size * DIGITS_OF_SIZE;
  for (const away of places) {
    const left = x + away - width / 2;
    const room = roomInArea(context, { x: left, width }, category, series);
    if (!room || room.bottom - room.top < digits) continue;
    const middle = (room.top + room.bottom) / 2;
    const most = (room.bottom - room.top - digits) / 2;
    const moves = [0, -1, 1, -2, 2].map((rows) => clamp(rows * size * LABEL_LINE_HEIGHT, -most, most));
    for (const move of [...moves, -most, most]) {
      yield { frame: frameAround({ x: x + away, y: middle + move }, width, height), inside: true };
    }
  }
}
