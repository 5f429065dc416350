/**
 * The drawing of each element of a chart as ordinary objects: texts, rectangles and paths. They are placed by the corner
 * of the chart's frame, and know nothing yet of how the chart stands on its slide.
 */
import { readingDirection } from '../../base/text/writing-direction.ts';
import { millionths } from '../../base/numbers/rounding.ts';
import { frameAround, frameCenter } from '../../geometry/plane.ts';
import type { ShownObject } from '../../scene/nodes/node-input.ts';
import type { ColorText, Frame, Paint } from '../records/property-values.ts';
import { areaGeometry, lineGeometry, seriesFrame } from './lines-and-areas.ts';
import { barFrame, sliceGeometry } from './bars-and-slices.ts';
import type { ChartContext } from './context.ts';
import { counterText } from './counter.ts';
import { LINE_OF_BAND, NAME_LINE_HEIGHT, valuePosition } from './layout.ts';
import { legendSwatchSizes } from './legend.ts';
import { chartNameMark } from './name-marks.ts';
import { LABEL_LINE_HEIGHT } from '../paint/text-widths.ts';
import {
  CHART_KINDS,
  cellKey,
  growthShare,
  labelLines,
  legendNames,
  plainMarkdown,
  valueAt,
  valueText,
  type ChartElement,
  type ChartElementKind,
  type ChartName,
} from './values.ts';

/** An object that a chart is drawn with. Its `id` names the part, such as `label-2`. */
export type ChartPiece = Extract<ShownObject, { readonly type: 'text' | 'shape' | 'path' }>;

/** How far an element has grown when the chart has. What doesn't grow is there from the start. */
export function elementShare(
  context: ChartContext,
  { kind, category, series }: ChartElement,
  progress: number,
): number {
  const { chart, data } = context;
  // The context is kept while a chart only grows, so the progress in its chart is the one from
  // when the context was made. The current progress has to replace it here, or the chart would
  // stand still.
  const growing = { ...chart, progress };
  const { draws } = CHART_KINDS[chart.chartType];
  if (kind === 'swatch' || kind === 'key' || kind === 'label') return 1;
  // A counter is one element out of one, so it grows over the whole of the progress.
  if (kind === 'counter') return growthShare(growing, 0, 1);
  // Everything on bars and slices grows by category: all series of a category have the same share,
  // and a value has that of the bar or slice it belongs to.
  if (draws !== 'line' && draws !== 'area') return growthShare(growing, category, data.categories.length);
  // Lines and areas grow by series instead, and a value also waits until its line has come as far
  // as its point.
  const share = growthShare(growing, series, data.series.length);
  return kind === 'value' ? reachedShare(share, context.reaches()[series]![category]!) : share;
}

/** The part of a line's growth in which a value beside it comes in. */
const VALUE_FADE = 0.15;

/**
 * The fade is spread around the reach so that it always fits into the growth. A reach of 0 fades
 * from 0 to 0.15, one of 0.5 from 0.425 to 0.575, and one of 1 from 0.85 to 1, so even the last
 * value is complete when its line is.
 */
function reachedShare(share: number, reach: number): number {
  return Math.min(1, Math.max(0, (share - reach * (1 - VALUE_FADE)) / VALUE_FADE));
}

/**
 * The result is kept and used again while context, element and share stay the same, so a drawer
 * may depend on nothing else. It must not read from the chart what the layout ignores, such as
 * progress or opacity, since the kept context may hold an old value of it.
 */
type Drawer = (context: ChartContext, element: ChartElement, share: number) => ChartPiece | undefined;

/** Nothing for an element that can't be seen yet, or for a label that has no place. */
export function drawnElement(context: ChartContext, element: ChartElement, share: number): ChartPiece | undefined {
  return DRAWERS[element.kind](context, element, share);
}

/**
 * The record has to name each kind of element, so a new kind doesn't compile until it has a
 * drawer.
 */
const DRAWERS: Readonly<Record<ChartElementKind, Drawer>> = {
  counter(context, _element, share) {
    // While the digits roll, the rest holds a line height and perhaps wheels. It is spread after
    // the label so that this line height replaces the usual one.
    const { size, text, ...rolling } = counterText(context, share);
    const { align = 'center', color = 'text' } = context.chart;
    const label = textPiece(context, 0, { frame: context.plot.frame, text, size, align, color });
    // Digits of equal width keep the number from shifting sideways while it counts.
    return { ...label, ...rolling, numberSpacing: 'tabular' };
  },

  swatch({ plot, chart, data, colors }, { category: entry }) {
    const key = plot.keys[entry]!;
    const side = millionths(legendSwatchSizes(plot.legendBand).side);
    const { draws } = CHART_KINDS[chart.chartType];
    // An entry of the legend is a category where slices are drawn, and a series everywhere else.
    const color = draws === 'slice' ? colors.category(entry) : colors.series(entry);
    // Where each bar has a colour of its own, that of the series stands for none of them.
    if (draws === 'bar' && data.categories.every((_, category) => colors.bar(category, entry) !== color))
      return undefined;
    return {
      id: `swatch-${entry}`,
      type: 'shape',
      shapeType: 'rectangle',
      frame: {
        x: millionths(key.x),
        y: millionths(key.y + (plot.legendBand - side) / 2),
        width: side,
        height: side,
      },
      fill: solid(color),
      strokeWeight: 0,
    };
  },

  key(context, { category: entry }) {
    const { plot, data, chart, colors } = context;
    const key = plot.keys[entry]!;
    const name = legendNames(chart, data)[entry]!;
    // The numbers of category names and values come first. With 4 categories and 2 series, names
    // have 0 to 3, values 4 to 11, and the legend starts at 4 * 3 = 12. Without series, one number
    // for each category is still set aside.
    const number = data.categories.length * (1 + Math.max(1, data.series.length)) + entry;
    const frame = {
      x: millionths(key.x + legendSwatchSizes(plot.legendBand).before),
      y: key.y,
      width: key.name,
      height: plot.legendBand,
    };
    const color = chart.color ?? colors.names;
    return {
      ...textPiece(context, number, { frame, text: name.markdown, size: plot.legendSize, align: 'left', color }),
      ...nameDirection(context, name),
      chartName: chartNameMark(context.names, 'legend'),
    };
  },

  label(context, { category }) {
    const { plot, chart, colors } = context;
    const { names, slot, frame, top, plotHeight, band, horizontal, labelColumn } = plot;
    const name = plot.categoryNames[category]!;
    // With 3 for `every`, only the categories 0, 3, 6 and so on have a name.
    if (category % names.every !== 0) return undefined;
    const shared = { text: name.markdown, size: names.size };
    if (horizontal) {
      // Beside horizontal bars, each name has the column of names in width and one slot in height.
      // Its lines stand closer together than those of other labels, as the layout reckoned when it
      // chose the size.
      const box = { x: frame.x, y: top + category * slot, width: labelColumn, height: slot };
      const color = chart.color ?? 'text';
      return {
        ...textPiece(context, category, { ...shared, frame: box, align: 'right', color }),
        ...nameDirection(context, name),
        lineHeight: NAME_LINE_HEIGHT,
        chartName: chartNameMark(context.names, 'column'),
      };
    }
    if (name.words === '') return undefined;
    // This centres the first line in the band. When the line is higher than the band, it starts
    // right below the plot.
    const below = Math.max(0, (band - names.size * LABEL_LINE_HEIGHT) / 2);
    // A name also takes the room of the neighbours that are left out. With slots of 40 and every
    // second name shown, category 2 has its centre at 100 and its box from 60 to 140.
    const width = slot * names.every;
    const box = {
      x: frame.x + (category + 0.5) * slot - width / 2,
      y: top + plotHeight + below,
      width,
      height: Math.max(1, band - below),
    };
    const label = textPiece(context, category, { ...shared, frame: box, color: chart.color ?? colors.names });
    // The box is only as high as the rest of the band. Further lines go on below it, into the
    // height that the layout took from the plot, so the text has to start at the top.
    return { ...label, ...nameDirection(context, name), verticalAlign: 'top', runsOn: true };
  },

  bar(context, { category, series }, share) {
    const frame = barFrame(context, category, series, share);
    // A bar without any length, as at the start of its growth, has no piece.
    if (frame.width <= 0 || frame.height <= 0) return undefined;
    return {
      id: `bar-${category}-${series}`,
      type: 'shape',
      shapeType: 'rectangle',
      frame,
      fill: solid(context.colors.bar(category, series)),
      strokeWeight: 0,
    };
  },

  slice({ chart, pie, colors }, { category }, share) {
    // Elements of this kind need a context with a pie.
    const { circle, slices } = pie!;
    const { start, angle } = slices[category]!;
    // A slice opens from its own start, which stays where it is: at a share of 0.5 it ends halfway
    // through its angle.
    if (angle * share <= 0) return undefined;
    const { hole } = CHART_KINDS[chart.chartType];
    return {
      id: `slice-${category}`,
      type: 'path',
      geometry: sliceGeometry(start, start + angle * share, hole),
      frame: circle,
      fill: solid(colors.category(category)),
      stroke: 'background',
      strokeWeight: millionths(circle.width * 0.006),
    };
  },

  line(context, { series }, share) {
    const { plot, axis, colors } = context;
    // The geometry is that of the whole line at any share. Only the trim changes while it grows,
    // and it is gone at 1.
    if (share <= 0) return undefined;
    return {
      id: `series-${series}`,
      type: 'path',
      geometry: lineGeometry(context, series),
      frame: seriesFrame(plot, axis),
      stroke: colors.series(series),
      strokeWeight: millionths(plot.band * LINE_OF_BAND),
      ...(share < 1 && { trim: { start: 0, end: share } }),
    };
  },

  area(context, { series }, share) {
    const { plot, axis, colors, stacks } = context;
    // A series without a stack has no area to draw.
    if (share <= 0 || !stacks[series]) return undefined;
    return {
      id: `series-${series}`,
      type: 'path',
      geometry: areaGeometry(context, series),
      frame: seriesFrame(plot, axis),
      fill: solid(colors.series(series)),
      strokeWeight: 0,
      ...(share < 1 && { wipe: { progress: share, angle: 90, feather: 0 } }),
    };
  },

  value(context, element, share) {
    if (share <= 0) return undefined;
    const { chart } = context;
    const { draws, stacked } = CHART_KINDS[chart.chartType];
    const piece =
      draws === 'bar' && !stacked ? barValue(context, element, share) : spottedValue(context, element, share);
    // The value fades in with its share. The opacity of the chart is multiplied in later, when the
    // piece is placed.
    return piece && share < 1 ? { ...piece, opacity: millionths(share) } : piece;
  },
};

/** At the end of its bar, which it follows while the bar grows. */
function barValue(context: ChartContext, { category, series }: ChartElement, share: number): ChartPiece | undefined {
  const spot = context.spots().get(cellKey(context, category, series));
  if (!spot) return undefined;
  const { chart, plot, axis } = context;
  const value = valueAt(context, category, series);
  // The spot belongs to the full bar, so this is the way back to where the bar ends now. For a
  // value of 80 at half its growth, on an axis from 0 to 100 that is 200 long, it is 80 to the
  // left, or 80 down on upright bars.
  const away = valuePosition(axis, value * share) - valuePosition(axis, value);
  const [x, y] = plot.horizontal ? [away, 0] : [0, away];
  return textPiece(context, valueNumber(context, category, series), {
    frame: { ...spot.frame, x: spot.frame.x + x, y: spot.frame.y + y },
    text: plainMarkdown(valueText(context, category, series, share)),
    size: plot.values.size,
    color: chart.color ?? 'text',
    ...(spot.align && { align: spot.align }),
  });
}

function spottedValue(
  context: ChartContext,
  { category, series }: ChartElement,
  share: number,
): ChartPiece | undefined {
  const { chart, data, colors, plot } = context;
  const spot = context.spots().get(cellKey(context, category, series));
  if (!spot) return undefined;
  const { draws } = CHART_KINDS[chart.chartType];
  // Values on slices and stacked bars count up. Those of lines and areas show their final number
  // from the start and only fade in.
  const grows = draws === 'slice' || draws === 'bar';
  const lines = labelLines(context, category, series, grows ? share : 1).map(plainMarkdown);
  // When there are several lines, the first is the name of the category, and it is replaced by the
  // name's own Markdown so that its formatting stays. The blank line between them makes each a
  // paragraph.
  const text = lines.length > 1 ? [data.categories[category]!.markdown, ...lines.slice(1)].join('\n\n') : lines[0]!;
  const fill = draws === 'slice' ? colors.category(category) : colors.series(series);
  // Inside its part, the text takes a colour chosen for that fill, even when the chart has a text
  // colour of its own.
  const color = spot.inside ? colors.textOn(fill) : (chart.color ?? 'text');
  const { align } = spot;
  // The size stays that of the final spot; only the centre moves with a growing part.
  const { width, height } = spot.frame;
  // A part of a stack takes its value along while it grows.
  const frame =
    draws === 'bar' && share < 1
      ? frameAround(frameCenter(barFrame(context, category, series, share)), width, height)
      : spot.frame;
  const label = { frame, text, size: plot.values.size, color, ...(align && { align }) };
  const piece = textPiece(context, valueNumber(context, category, series), label);
  return { ...piece, ...(lines.length > 1 && nameDirection(context, data.categories[category]!)), paragraphSpacing: 0 };
}

/** Values are numbered after the names of the categories and before those of the legend. */
function valueNumber(context: ChartContext, category: number, series: number): number {
  return context.data.categories.length + cellKey(context, category, series);
}

/** Each name is read in its own direction, wherever it stands. Numbers run from left to right. */
function nameDirection({ isRightToLeft }: ChartContext, { words }: ChartName): { readonly textDirection?: 'rtl' } {
  return readingDirection(words, isRightToLeft) === 'rtl' ? { textDirection: 'rtl' } : {};
}

interface Label {
  readonly frame: Frame;
  /** Markdown. */
  readonly text: string;
  readonly size: number;
  readonly color: Paint;
  readonly align?: 'left' | 'center' | 'right';
}

/**
 * The common base of all texts of a chart. Callers spread it first and then override fields such
 * as the line height or the vertical alignment. The number becomes the id, so it must differ
 * between the texts of one chart.
 */
function textPiece({ chart, face }: ChartContext, number: number, label: Label): Extract<ChartPiece, { type: 'text' }> {
  const { fontFamily, fontStyle, tracking, textStroke, textStrokeWeight } = chart;
  const { frame, text, size, color, align = 'center' } = label;
  // The weight comes from the face that the widths were estimated with, so that text is drawn as
  // it was measured. Styles that the chart doesn't set are left out instead of being passed on as
  // undefined.
  return {
    id: `label-${number}`,
    type: 'text',
    frame: { x: millionths(frame.x), y: millionths(frame.y), width: frame.width, height: frame.height },
    text,
    ...(fontFamily !== undefined && { fontFamily }),
    ...(fontStyle && { fontStyle }),
    fontSize: size,
    fontWeight: face.weight,
    ...(tracking !== undefined && { tracking }),
    ...(textStroke !== undefined && { textStroke }),
    ...(textStrokeWeight !== undefined && { textStrokeWeight }),
    lineHeight: LABEL_LINE_HEIGHT,
    color,
    align,
    verticalAlign: 'center',
  };
}

function solid(color: ColorText) {
  return { type: 'solid', color } as const;
}
