/**
 * Where the values of lines stand. Those of a category stand above each other like their lines: laid out from the highest
 * down, or from the lowest up where that way leaves no room above the names.
 */
import type { Frame } from '../records/property-values.ts';
import type { ChartContext, LabelSpot } from './context.ts';
import { DIGITS_OF_SIZE, framedWords, isShown, LabelRooms, liesWithin, plotRoom, rowHeight } from './label-rooms.ts';
import { type ChartPlot, LINE_OF_BAND, valuePosition } from './layout.ts';
import { labelTouchesLine, pointX } from './lines-and-areas.ts';
import { estimatedWidth } from '../paint/text-widths.ts';
import { cellKey, valueAt, valueText } from './values.ts';

export function lineLabelSpots(context: ChartContext): Map<number, LabelSpot> {
  const { plot, data } = context;
  const rooms = new LabelRooms(plot);
  const spots = new Map<number, LabelSpot>();
  for (const [category, row] of data.numbers.entries()) {
    if (!isShown(plot, category)) continue;
    const fromTheTop = [...row.keys()]
      .filter((series) => row[series])
      .sort((one, other) => row[other]!.value - row[one]!.value);
    const down = ownLabels(context, category, fromTheTop, rooms, 1);
    const up = down.cost > 0 ? ownLabels(context, category, fromTheTop.toReversed(), rooms, -1) : down;
    for (const { series, words } of (up.cost < down.cost ? up : down).labels) {
      rooms.take(words);
      spots.set(cellKey(context, category, series), { frame: framedWords(words, plot) });
    }
  }
  return spots;
}

interface CategoryLabels {
  readonly labels: readonly { readonly series: number; readonly words: Frame }[];
  /** How badly they stand. */
  readonly cost: number;
}

/** Behind the point of another line, on a line, or nowhere. */
const [BEYOND, ON_LINE, LEFT_OUT] = [1, 3, 100];

/** How often the labels of a category are laid out anew because one of them has found no place. */
const TRIES = 3;

/**
 * A line that has no label is no longer one of those that have theirs in order: the others then keep away from it.
 *
 * @param way 1 when the labels go down from one to the next, and -1 when they go up
 */
function ownLabels(
  context: ChartContext,
  category: number,
  order: readonly number[],
  rooms: LabelRooms,
  way: 1 | -1,
): CategoryLabels {
  let bare: ReadonlySet<number> = new Set();
  for (let attempt = 0; attempt < TRIES; attempt++) {
    const found = categoryLabels(context, category, order, rooms, way, bare);
    const labelled = new Set(found.labels.map(({ series }) => series));
    const left = new Set(order.filter((series) => !labelled.has(series)));
    if (found.labels.every(({ series, words }) => !seemsAnothers(context, category, series, words, left))) return found;
    bare = left;
  }
  return categoryLabels(context, category, order, rooms, way, new Set(order));
}

function categoryLabels(
  context: ChartContext,
  category: number,
  order: readonly number[],
  rooms: LabelRooms,
  way: 1 | -1,
  bare: ReadonlySet<number>,
): CategoryLabels {
  const labels: CategoryLabels['labels'][number][] = [];
  let cost = 0;
  for (const series of order) {
    const last = labels.at(-1)?.words.y ?? -Infinity * way;
    const others = labels.map(({ words }) => words);
    const free = labelPlaces(context, category, series).filter(
      (words) =>
        (words.y - last) * way >= 0 &&
        rooms.isFree(words, others) &&
        !seemsAnothers(context, category, series, words, bare),
    );
    const apart = free.filter((words) => !labelTouchesLine(context, withLine(words, context.plot)));
    const clear = apart.length > 0 ? apart : free.filter((words) => !labelTouchesLine(context, words));
    const own = clear.find((words) => !liesBeyondLine(context, category, series, words));
    const words = own ?? clear[0] ?? free[0];
    if (words) labels.push({ series, words });
    cost += own ? 0 : clear.length > 0 ? BEYOND : words ? ON_LINE : LEFT_OUT;
  }
  return { labels, cost };
}

/** Lines are told by their middle. */
function withLine({ x, y, width, height }: Frame, { band }: ChartPlot): Frame {
  const half = (band * LINE_OF_BAND) / 2;
  return { x: x - half, y: y - half, width: width + 2 * half, height: height + 2 * half };
}

function liesBeyondLine({ lines }: ChartContext, category: number, series: number, { y, height }: Frame): boolean {
  const [from, to] = [lines[series]!.heights[category]!, y + height / 2];
  return lines.some(({ heights }) => (heights[category]! - from) * (heights[category]! - to) < 0);
}

/** Lines that are closer than that, in rows, have their values above each other, in the same order. */
const CLOSE = 0.9;

/** A value is read as that of a line which is so much nearer than its own. */
const NEARER = 1.5;

/**
 * Whether the words would be read as a value of another line, which doesn't run along their own.
 *
 * @param bare lines without a label
 */
function seemsAnothers(
  { plot, lines }: ChartContext,
  category: number,
  series: number,
  { y, height }: Frame,
  bare: ReadonlySet<number>,
): boolean {
  const [from, to] = [lines[series]!.heights[category]!, y + height / 2];
  return lines.some(({ heights }, other) => {
    const at = heights[category]!;
    if (other === series || (!bare.has(other) && Math.abs(at - from) <= CLOSE * rowHeight(plot))) return false;
    return (at - from) * (at - to) < 0 || Math.abs(at - to) * NEARER < Math.abs(from - to);
  });
}

/** Further away from its point, nobody would know what a value belongs to. */
const MOST_ROWS = 3;

/** How much of the air beside its line a value gives up. */
const TIGHT = 0.4;

/** How far a label stands aside, of its width, where lines run through all places in the middle. */
const MOST_LEAN = 0.6;

/** And of the way to the next point, which a value further away would seem to belong to. */
const MOST_OF_SLOT = 0.4;

/** Above a gain and below a loss, then in rows further away. */
function labelPlaces(context: ChartContext, category: number, series: number): readonly Frame[] {
  const { plot, axis, data, face } = context;
  const { size } = plot.values;
  const value = valueAt(context, category, series);
  const row = rowHeight(plot);
  const anchor = valuePosition(axis, value);
  const [width, height] = [estimatedWidth(valueText(context, category, series), face) * size, size * DIGITS_OF_SIZE];
  const closer = (height - row) * TIGHT; // between lines that leave no whole row
  const more = Array.from({ length: Math.min(data.series.length, MOST_ROWS) }, (_, index) => (index + 1) * row);
  const rows = [0, closer, ...more];
  const [above, below] = [rows.map((away) => anchor - away - row), rows.map((away) => anchor + away)];
  const free = freeSide(context, category, series, row * 2);
  const places = free === 'below' ? [...below, ...above] : free ? [...above, ...below] : inTurns(value, above, below);
  const x = pointX(plot, category) - width / 2;
  const lean = Math.min(width * MOST_LEAN, plot.slot * MOST_OF_SLOT);
  return places
    .flatMap((y) => [0, -lean, lean].map((aside) => ({ x: x + aside, y: y + (row - height) / 2, width, height })))
    .filter((words) => liesWithin(words, plotRoom(plot), plot.slack));
}

const inTurns = (value: number, above: readonly number[], below: readonly number[]) =>
  above.flatMap((y, row) => (value < 0 ? [below[row]!, y] : [y, below[row]!]));

/** Where another line runs close on one side only, a value would seem to be that line's there. */
function freeSide(
  { lines }: ChartContext,
  category: number,
  series: number,
  reach: number,
): 'above' | 'below' | undefined {
  const at = lines[series]!.heights[category]!;
  const close = lines.flatMap(({ heights }, other) => {
    const distance = heights[category]! - at;
    return other !== series && Math.abs(distance) < reach ? [distance] : [];
  });
  if (close.length === 0) return undefined;
  if (close.every((distance) => distance > 0)) return 'above';
  return close.every((distance) => distance < 0) ? 'below' : undefined;
}
