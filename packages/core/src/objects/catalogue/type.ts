/** Type: how words are set. A chart takes what its labels need. */
import { COLOR_VALUE, FONT_WEIGHTS } from '../../values/colors.ts';
import { formatWords, NONBLANK_LINE_VALUE } from '../../values/formats.ts';
import type { PropertyGroup } from './descriptor.ts';
import { WORDED } from './kind-lists.ts';
import { ems, length } from './number-domains.ts';
import { STYLE_NAME } from './value-formats.ts';

/** What no object and no style sets follows from the font size. */
export const PARAGRAPH_SPACING_PER_FONT_SIZE = 0.5;
/**
 * At the default font size of 32, this ratio gives an indent of 24, and the ratio for paragraphs
 * gives a spacing of 16; at 64 they give 48 and 32. That is why `listIndent` and
 * `paragraphSpacing` below have no `defaultValue`: a fixed number there would stay the same when
 * the font size changes. Both properties are lengths and not ratios, so a value set on an object
 * or in a style replaces the product and isn't multiplied by the font size again.
 */
export const LIST_INDENT_PER_FONT_SIZE = 0.75;

/** The figures of a counter are bold unless it says otherwise; other charts have regular labels. */
export const chartFontWeight = (chartType: string): number => (chartType === 'counter' ? 700 : 400);

/**
 * `fromTextStyle` marks what a text style can supply; `textDirection`, `verticalAlign` and the
 * stroke go without it. For a chart, the explicit `undefined` under `fontSize` and `fontWeight`
 * withdraws the general 32 and 400, so these entries aren't redundant: a counter needs 700 from
 * `chartFontWeight`. A chart's `align` leaves out 'justify' and starts at 'center'.
 * `numberSpacing` and `kerning` have a single word and no default, so the other state is written
 * by leaving the key out. `bulletStyles` needs 1 to 9 entries; with the default three, level 5
 * gets 'square'.
 */
export const type = {
  textStyle: {
    types: WORDED,
    value: STYLE_NAME,
    animation: 'discrete',
  },
  fontFamily: {
    types: [...WORDED, 'chart'],
    value: NONBLANK_LINE_VALUE, // a font role of the theme, or a family's name
    defaultValue: 'body',
    fromTextStyle: true,
    animation: 'discrete',
  },
  fontStyle: {
    types: [...WORDED, 'chart'],
    values: ['normal', 'italic'],
    defaultValue: 'normal',
    fromTextStyle: true,
    animation: 'discrete',
  },
  numberSpacing: {
    types: WORDED,
    values: ['tabular'],
    animation: false,
  },
  kerning: {
    types: WORDED,
    values: ['none'],
    animation: false,
  },
  fontSize: {
    types: [...WORDED, 'chart'],
    numeric: length(1, 720),
    defaultValue: 32,
    defaultsByType: { chart: undefined }, // its labels fit its frame
    fromTextStyle: true,
    animation: 'number',
  },
  fontWeight: {
    types: [...WORDED, 'chart'],
    numeric: { values: FONT_WEIGHTS, unit: 'font weight' },
    defaultValue: 400,
    defaultsByType: { chart: undefined }, // see chartFontWeight
    fromTextStyle: true,
    animation: 'discrete',
  },
  align: {
    types: [...WORDED, 'chart'],
    values: ['left', 'center', 'right', 'justify'],
    valuesByType: { chart: ['left', 'center', 'right'] },
    defaultValue: 'left', // right, where the words run from right to left
    defaultsByType: { chart: 'center' },
    fromTextStyle: true,
    animation: 'discrete',
  },
  textDirection: {
    types: WORDED,
    values: ['ltr', 'rtl'],
    defaultValue: 'ltr',
    animation: false,
  },
  verticalAlign: {
    types: WORDED,
    values: ['top', 'center', 'bottom'],
    defaultValue: 'top',
    animation: 'discrete',
  },
  paddingTop: {
    types: WORDED,
    numeric: length(0, 720),
    defaultValue: 0,
    fromTextStyle: true,
    animation: 'number',
  },
  paddingBottom: {
    types: WORDED,
    numeric: length(0, 720),
    defaultValue: 0,
    fromTextStyle: true,
    animation: 'number',
  },
  paragraphSpacing: {
    types: WORDED,
    numeric: length(0, 200),
    fromTextStyle: true,
    animation: 'number',
  },
  listIndent: {
    types: WORDED,
    numeric: length(0, 200),
    fromTextStyle: true,
    animation: 'number',
  },
  bulletStyles: {
    types: WORDED,
    // By level; deeper levels take the last one.
    value: { kind: 'list', item: formatWords(['disc', 'circle', 'square']), minimum: 1, maximum: 9, positional: true },
    defaultValue: ['disc', 'circle', 'square'],
    fromTextStyle: true,
    animation: false,
  },
  lineHeight: {
    types: WORDED,
    numeric: { minimum: 0.5, maximum: 4, unit: 'line-height ratio' },
    defaultValue: 1.2,
    fromTextStyle: true,
    animation: 'number',
  },
  tracking: {
    types: [...WORDED, 'chart'],
    numeric: ems(-0.5, 2),
    defaultValue: 0,
    fromTextStyle: true,
    animation: 'number',
  },
  case: {
    types: WORDED,
    values: ['none', 'upper', 'lower', 'capitalize'],
    defaultValue: 'none',
    fromTextStyle: true,
    animation: 'discrete',
  },
  textStroke: {
    types: [...WORDED, 'chart'],
    value: COLOR_VALUE,
    defaultValue: 'accent',
    animation: 'color',
  },
  textStrokeWeight: {
    types: [...WORDED, 'chart'],
    numeric: ems(0, 0.5),
    defaultValue: 0,
    animation: 'number',
  },
} as const satisfies PropertyGroup;
