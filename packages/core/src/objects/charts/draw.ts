/**
 * Charts as ordinary objects. Behind each chart of a slide stand the texts, shapes and paths that it is drawn with, so
 * that whatever paints, checks or exports objects knows nothing of charts.
 *
 * This runs for every frame in which a chart moves, grows or fades. A part that looks as it did comes back as the very
 * object it was.
 */
import { isRightToLeftLocale } from '../../base/locales/locale-tags.ts';
import { localeNumberRule } from '../../base/locales/number-format.ts';
import { millionths } from '../../base/numbers/rounding.ts';
import { frameAround, frameCenter } from '../../geometry/plane.ts';
import type { ColorRoles, DerivedFrom } from '../../scene/node-types.ts';
import type { ShownObject, ShownObjectOf } from '../../scene/nodes/node-input.ts';
import type { TextNeeds } from '../../scene/resolution-types.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { isWholeFlatScale } from '../catalogue/spatial-values.ts';
import { authoredId, chartPieceId } from '../derived-ids.ts';
import { framePointOnSlide } from '../geometry/poses.ts';
import type { ChartContext } from './context.ts';
import { drawnElement, elementShare, type ChartPiece } from './elements.ts';
import { chartContext } from './make-context.ts';
import { chartNamesBox } from './name-measures.ts';
import { chartData, labelFace, showsValues, valueAt, type ChartElement, type WordedChart } from './values.ts';

type ShownChart = ShownObjectOf<'chart'>;

export interface ChartDrawing {
  readonly colors: ColorRoles;
  readonly memo?: ChartMemo;
  /** What pages measured for the slide. */
  readonly needs?: TextNeeds | undefined;
}

/** What is kept of the charts of one list of objects, by the id of the chart. */
export type ChartMemo = Map<string, DrawnChart>;

export function createChartMemo(): ChartMemo {
  return new Map();
}

interface DrawnChart {
  readonly chart: ShownChart;
  readonly reads: readonly unknown[];
  readonly context: ChartContext;
  /** By element. */
  readonly drawn: (DrawnPiece | undefined)[];
  /** What the list of objects holds in the chart's place. */
  shown: ShownChart;
}

/** A part as it was last drawn, with what it was drawn from. */
interface DrawnPiece {
  readonly share: number;
  readonly stance: ShownChart;
  readonly isFirst: boolean;
  /** Before it was brought to its place. */
  readonly plain: ChartPiece | undefined;
  readonly piece: ChartPiece | undefined;
}

/** The very same list when no chart is on it. */
export function expandCharts<Item extends ShownObject>(
  objects: readonly Item[],
  locale: string,
  { colors, needs, memo = createChartMemo() }: ChartDrawing,
): readonly (Item | ShownObject)[] {
  if (!objects.some(({ type }) => type === 'chart')) return objects;
  return objects.flatMap((object): readonly (Item | ShownObject)[] => {
    if (object.type !== 'chart') return [object];
    const need = ownEntry(needs, authoredId(object));
    const kept = keptChart(object, [locale, colors, need], memo);
    const chart = standingChart(kept, object);
    return [chart, ...chartPieces(kept, chart, object.progress ?? 1)];
  });
}

function keptChart(chart: ShownChart, reads: readonly [string, ColorRoles, unknown], memo: ChartMemo): DrawnChart {
  const last = memo.get(chart.id);
  if (last && reads.every((read, index) => read === last.reads[index]) && sameLayout(last.chart, chart)) return last;
  const context = standingContext(chart, ...reads);
  const shown = context.elements.length === 0 ? { ...chart, blank: true as const } : chart;
  const made: DrawnChart = { chart, reads, context, drawn: [], shown };
  memo.set(chart.id, made);
  return made;
}

/** With the corner of its frame at 0, 0. */
function standingContext(chart: WordedChart, locale: string, colors: ColorRoles, need?: unknown): ChartContext {
  const { frame, text } = chart;
  const inPlace: WordedChart = { ...chart, frame: { x: 0, y: 0, width: frame.width, height: frame.height } };
  const values = {
    chart: inPlace,
    data: chartData(text),
    rule: localeNumberRule(locale),
    isRightToLeft: isRightToLeftLocale(locale),
    face: labelFace(chart),
  };
  return chartContext(values, colors, chartNamesBox(inPlace), need);
}

/**
 * Whether some values have no label because there is no room for one.
 *
 * @param need what a page measured of the chart
 */
export function leavesOutValues(chart: WordedChart, locale: string, need?: unknown): boolean {
  if (!showsValues(chart)) return false;
  const context = standingContext(chart, locale, {}, need);
  return context.elements.some((element) => {
    const hasPart = element.kind === 'value' && valueAt(context, element.category, element.series) !== 0;
    return hasPart && !drawnElement(context, element, 1) && !isLossOfPie(context, element);
  });
}

/** It has no slice, so it isn't room that it lacks. */
function isLossOfPie(context: ChartContext, { category }: ChartElement): boolean {
  return context.pie !== undefined && context.pie.slices[category]!.angle <= 0;
}

/** What changes nothing about how a chart is laid out. */
const OUTSIDE_LAYOUT: ReadonlySet<string> = new Set([
  'frame',
  'progress',
  'opacity',
  'blur',
  'visible',
  'locked',
  'rotation',
  'scale',
  'anchorPoint',
  'anchor',
]);

function sameLayout(before: ShownChart, after: ShownChart): boolean {
  if (before === after) return true;
  const { width, height } = after.frame;
  return before.frame.width === width && before.frame.height === height && sameFields(before, after, OUTSIDE_LAYOUT);
}

function sameFields(before: object, after: object, except: ReadonlySet<string>): boolean {
  const [was, is] = [before, after] as Readonly<Record<string, unknown>>[];
  return [...Object.keys(before), ...Object.keys(after)].every((name) => except.has(name) || was![name] === is![name]);
}

/**
 * The chart itself, which draws nothing: the same record while it only grows. A chart without parts has a ghost in the
 * editor.
 */
function standingChart(kept: DrawnChart, chart: ShownChart): ShownChart {
  if (!sameFields(kept.shown, chart, GROWING)) {
    kept.shown = kept.context.elements.length === 0 ? { ...chart, blank: true } : chart;
  }
  return kept.shown;
}

const GROWING: ReadonlySet<string> = new Set(['progress', 'blank']);

// Pieces

function chartPieces({ context, drawn }: DrawnChart, stance: ShownChart, progress: number): ChartPiece[] {
  let isFirst = true;
  return context.elements.flatMap((element, index) => {
    const share = elementShare(context, element, progress);
    let kept = drawn[index];
    if (!kept || kept.share !== share || kept.stance !== stance || kept.isFirst !== isFirst) {
      const plain = kept?.share === share ? kept.plain : drawnElement(context, element, share);
      kept = { share, plain, stance, isFirst, piece: plain && placedPiece(plain, stance, isFirst) };
      drawn[index] = kept;
    }
    if (kept.piece) isFirst = false;
    return kept.piece ?? [];
  });
}

/** A part with all that it takes over from its chart. */
function placedPiece(piece: ChartPiece, chart: ShownChart, isFirst: boolean): ChartPiece {
  const { opacity, parent, blur, visible, locked, link } = chart;
  return {
    ...piece,
    id: chartPieceId(piece.id, chart.id),
    original: authoredId(chart),
    ...(parent !== undefined && { parent }),
    ...(blur && { blur }),
    ...(visible !== undefined && { visible }),
    ...(locked !== undefined && { locked }),
    ...(link !== undefined && { link }),
    ...(opacity !== undefined && { opacity: millionths((piece.opacity ?? 1) * opacity) }),
    ...placeOnSlide(piece, chart),
    ...chartPieceAccess(chart, piece, isFirst),
  };
}

function placeOnSlide({ frame }: ChartPiece, chart: ShownChart): Pick<ChartPiece, 'frame' | 'rotation' | 'scale'> {
  const { frame: box, rotation, scale } = chart;
  const { width, height } = frame;
  if (!rotation && isWholeFlatScale(scale)) {
    return { frame: { x: millionths(box.x + frame.x), y: millionths(box.y + frame.y), width, height } };
  }
  const center = framePointOnSlide(chart, box, frameCenter(frame));
  return {
    frame: frameAround(center, width, height),
    ...(rotation && { rotation }),
    ...(scale && { scale }),
  };
}

/**
 * What assistive technology makes of a part. The description of a chart is read once, at its first part, and in place of
 * all of them.
 */
function chartPieceAccess(
  chart: ShownChart,
  { frame }: ChartPiece,
  isFirst: boolean,
): DerivedFrom & Pick<ChartPiece, 'description' | 'unread'> {
  const { width, height } = chart.frame;
  const chartFrame = { x: millionths(-frame.x), y: millionths(-frame.y), width, height };
  if (chart.decorative) return { unread: true, chartFrame };
  if (chart.alt?.trim()) {
    return { readByChart: true, chartFrame, ...(isFirst ? { description: chart.alt } : { unread: true }) };
  }
  return { chartFrame, ...(chart.chartType !== 'counter' && { unnamedChart: authoredId(chart) }) };
}
