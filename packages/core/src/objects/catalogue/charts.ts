/** Charts. Their numbers and names are the words of the object; here stands how they are drawn. */
import { COLOR_VALUE } from '../../values/colors.ts';
import { FORMAT_NULL, type ListFormat } from '../../values/formats.ts';
import type { PropertyGroup } from './descriptor.ts';
import { fraction } from './number-domains.ts';

/** Colours by index. Null keeps the theme's own, so that the third can be set alone. */
const COLORS_BY_INDEX: ListFormat = {
  kind: 'list',
  item: { kind: 'any-of', of: [COLOR_VALUE, FORMAT_NULL] },
  positional: true,
};

export const charts = {
  chartType: {
    types: ['chart'],
    values: ['column', 'stacked-column', 'bar', 'stacked-bar', 'line', 'stacked-area', 'pie', 'donut', 'counter'],
    defaultValue: 'column',
    animation: false,
  },
  progress: {
    types: ['chart'],
    numeric: fraction,
    defaultValue: 1,
    animation: 'number',
  },
  delivery: {
    types: ['chart'],
    values: ['all-at-once', 'by-element'],
    defaultValue: 'all-at-once',
    animation: false,
  },
  spread: {
    types: ['chart'],
    numeric: { minimum: 1, maximum: 65_535 }, // elements that grow at once
    defaultValue: 1,
    animation: false,
  },
  digits: {
    types: ['chart'],
    values: ['change', 'roll'],
    defaultValue: 'change',
    animation: false,
  },
  leadingZeroOpacity: {
    types: ['chart'],
    numeric: fraction,
    defaultValue: 0.25,
    animation: 'number',
  },
  valueLabels: {
    types: ['chart'],
    values: ['auto', 'none'],
    defaultValue: 'auto',
    animation: false,
  },
  legend: {
    types: ['chart'],
    values: ['top', 'none'],
    defaultValue: 'top',
    animation: false,
  },
  seriesColors: {
    types: ['chart'],
    value: COLORS_BY_INDEX,
    animation: false,
  },
  categoryColors: {
    types: ['chart'],
    value: COLORS_BY_INDEX,
    animation: false,
  },
} as const satisfies PropertyGroup;
