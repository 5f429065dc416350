/** Tables: their columns, rows and lines. */
import { FORMAT_BOOLEAN } from '../../values/formats.ts';
import type { PropertyGroup } from './descriptor.ts';
import { anyLength, positiveLength } from './number-domains.ts';

/** The width of a column that no list sets, at a default scale of 1. */
export const DEFAULT_COLUMN_WIDTH = 320;

/** The height of a row that no list sets, before its words are known, at a default scale of 1. */
export const DEFAULT_ROW_HEIGHT = 64;

export const tables = {
  // Both lists may be shorter or longer than the table.
  columnWidths: {
    types: ['table'],
    numericItems: positiveLength,
    animation: false,
  },
  minRowHeights: {
    types: ['table'],
    numericItems: anyLength,
    animation: 'lengths',
  },
  headerRow: {
    types: ['table'],
    value: FORMAT_BOOLEAN,
    defaultValue: true,
    animation: false,
  },
  headerColumn: {
    types: ['table'],
    value: FORMAT_BOOLEAN,
    defaultValue: false,
    animation: false,
  },
  alternatingRows: {
    types: ['table'],
    value: FORMAT_BOOLEAN,
    defaultValue: false,
    animation: false,
  },
  gridlines: {
    types: ['table'],
    values: ['none', 'horizontal', 'all'],
    defaultValue: 'all',
    animation: false,
  },
} as const satisfies PropertyGroup;
