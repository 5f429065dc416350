/**
 * The colours of a chart. What its author leaves open comes from the colours of the slide: the accent first, then the
 * quiet colour, then tints and shades of both, so that a chart looks like the rest of its theme.
 */
import { compositeColor, contrastRatio, type RgbaColor } from '../../base/colors/color-math.ts';
import { colorHex, resolvedColor } from '../../base/colors/colors.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import type { ColorRoles } from '../../scene/node-types.ts';
import type { ChartObject } from '../records/object-record.ts';
import type { ColorText } from '../records/property-values.ts';
import type { ChartData } from './values.ts';

export interface ChartColors {
  series(series: number): ColorText;
  category(category: number): ColorText;
  /** Bars of a single series can be told apart by their category: so one of them can stand out. */
  bar(category: number, series: number): ColorText;
  /** Names stand back behind the values. */
  readonly names: ColorText;
  /** What reads on a fill. */
  textOn(fill: ColorText): ColorText;
}

/** A colour mixed with another: so much of the way from the first to the second. */
type Mix = readonly [from: string, to: string, part: number];

const PALETTE: readonly (string | Mix)[] = [
  'accent',
  'muted',
  ['accent', 'background', 0.45],
  ['accent', 'text', 0.5],
  ['muted', 'background', 0.45],
  ['text', 'background', 0.1],
  ['accent', 'background', 0.25],
  ['muted', 'text', 0.5],
  ['accent', 'background', 0.55],
  ['accent', 'text', 0.25],
  ['muted', 'background', 0.55],
  ['muted', 'text', 0.25],
];

const BLACK: RgbaColor = { r: 0, g: 0, b: 0, a: 1 };
const WHITE: RgbaColor = { r: 1, g: 1, b: 1, a: 1 };

export function chartColors(
  { seriesColors = [], categoryColors = [] }: ChartObject,
  { series }: ChartData,
  roles: ColorRoles,
): ChartColors {
  const background = resolvedColor('background', roles) ?? WHITE;
  const text = resolvedColor('text', roles) ?? BLACK;
  const muted = resolvedColor('muted', roles) ?? mixed(text, background, 0.4);
  const named: Readonly<Record<string, RgbaColor>> = {
    background,
    text,
    muted,
    accent: resolvedColor('accent', roles) ?? text,
  };
  const palette = PALETTE.map((entry): ColorText => {
    if (typeof entry !== 'string') return colorHex(mixed(named[entry[0]]!, named[entry[1]]!, entry[2]));
    return ownEntry(roles, entry) === undefined ? colorHex(named[entry]!) : entry;
  });
  const own = (colors: readonly (ColorText | null)[], index: number) =>
    colors[index] ?? palette[index % palette.length]!;
  return {
    series: (index) => own(seriesColors, index),
    category: (index) => own(categoryColors, index),
    bar: (category, index) => (series.length === 1 ? categoryColors[category] : undefined) ?? own(seriesColors, index),
    names: ownEntry(roles, 'muted') === undefined ? 'text' : 'muted',
    textOn(fill) {
      const painted = resolvedColor(fill, roles);
      const behind = (painted && compositeColor(painted, background)) ?? background;
      return contrastRatio(background, behind) > contrastRatio(text, behind) ? 'background' : 'text';
    },
  };
}

function mixed(from: RgbaColor, to: RgbaColor, part: number): RgbaColor {
  const channel = (name: 'r' | 'g' | 'b') => from[name] + (to[name] - from[name]) * part;
  return { r: channel('r'), g: channel('g'), b: channel('b'), a: 1 };
}
