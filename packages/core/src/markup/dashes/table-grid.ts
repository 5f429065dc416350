/**
 * The dashed lines of a table. Every cell draws the lines at its right and its bottom, so that they move with it when
 * words make a row grow. What lies around a crossing is one path of the cell at its corner: a dash that bends there.
 */
import { clamp } from '../../base/numbers/rounding.ts';
import type { StrokePattern } from '../../geometry/path-paint.ts';
import type { TableNode } from '../../scene/node-types.ts';
import { element, numbers, type Markup, type MarkupElement } from '../write.ts';
import { fittedRuns, type FittedRun, type PatternEnds } from './fitting.ts';
import type { PatternedOutline } from './outlines.ts';

export interface TableGrid {
  readonly columns: readonly number[];
  readonly rows: readonly number[];
  readonly weight: number;
  readonly pattern: StrokePattern;
  readonly gridlines: TableNode['gridlines'];
}

/** The grid as something that a pattern is fitted to: first the lines across, then those down. */
export function tableGridOutline({ columns, rows, weight, gridlines }: Omit<TableGrid, 'pattern'>): PatternedOutline {
  const across = gridlines === 'all' ? columns : [sum(columns)];
  const down = gridlines === 'all' ? rows : [];
  // The first line lies inside of the table, where the others lie before the cell that they begin.
  const runs = [across, down].flatMap((lengths) =>
    lengths.map((length, index) => Math.max(0, index === 0 ? length - weight : length)),
  );
  return { outline: { kind: 'grid', runs }, weight };
}

/** What each cell draws, row by row. */
export function tableGridCells(grid: TableGrid, ends?: PatternEnds): Markup[][][] {
  const { columns, rows, gridlines, pattern } = grid;
  if (columns.length === 0 || gridlines === 'none') return rows.map(() => columns.map(() => []));
  const runs = fittedRuns(tableGridOutline(grid), pattern, ends);
  const drawing: GridDrawing = {
    ...grid,
    across: runs.slice(0, runs.length - (gridlines === 'all' ? rows.length : 0)),
    down: gridlines === 'all' ? runs.slice(columns.length) : [],
  };
  const marks = columns.map((_, column) => columnMarks(drawing, column));
  return rows.map((_, row) => {
    const rowMarks = drawing.down[row] && downMarks(drawing, drawing.down[row], row);
    return columns.map((__, column) => cellLines(drawing, row, column, marks[column]!, rowMarks));
  });
}

interface GridDrawing extends TableGrid {
  readonly across: readonly FittedRun[];
  readonly down: readonly FittedRun[];
}

function cellLines(grid: GridDrawing, row: number, column: number, across: EdgeMarks, down?: EdgeMarks): Markup[] {
  const isLast = { row: row === grid.rows.length - 1, column: column === grid.columns.length - 1 };
  return [
    row === 0 ? across.near : undefined,
    column === 0 ? down?.near : undefined,
    crossing(grid, row, column),
    atFarEdge({ x: true }, [down?.far, isLast.column ? crossing(grid, row, column + 1) : undefined]),
    atFarEdge({ y: true }, [across.far, isLast.row ? crossing(grid, row + 1, column) : undefined]),
    atFarEdge({ x: true, y: true }, [isLast.row && isLast.column ? crossing(grid, row + 1, column + 1) : undefined]),
  ];
}

/** What is drawn from the right or the lower end of a cell, however large it turns out. */
function atFarEdge({ x, y }: { x?: true; y?: true }, lines: readonly Markup[]): MarkupElement | undefined {
  if (lines.every((line) => line === undefined)) return undefined;
  return element('svg', { x: x && '100%', y: y && '100%' }, ...lines);
}

// Between crossings

interface EdgeMarks {
  readonly near: Markup;
  readonly far: Markup;
}

/** The whole dashes above and below the cells of a column. A line that runs on through several shares its own out. */
function columnMarks(grid: GridDrawing, column: number): EdgeMarks {
  const { columns, across, weight, gridlines } = grid;
  const isShared = gridlines !== 'all';
  const run = across[isShared ? 0 : column]!;
  const left = isShared ? sum(columns.slice(0, column)) : 0;
  const begin = (column === 0 || isShared ? weight / 2 : -weight / 2) - left + run.dash / 2 + run.gap;
  const period = run.dash + run.gap;
  // A dash over two columns belongs to the second one, which is painted later.
  const endedBy = (place: number) => clamp(Math.floor((place - begin - run.dash) / period) + 1, 0, run.marks);
  const first = isShared && column > 0 ? endedBy(-weight / 2) : 0;
  const last = isShared && column < columns.length - 1 ? endedBy(columns[column]! - weight / 2) : run.marks;
  if (!(last > first)) return { near: undefined, far: undefined };
  const [from, to] = [begin + first * period, begin + (last - 1) * period + run.dash];
  const line = (y: number) => dashedLine(`M${numbers(from, y)} L${numbers(endOfLine(from, to, run), y)}`, run);
  return { near: line(weight / 2), far: line(-weight / 2) };
}

/** The same beside the cells of a row. */
function downMarks({ weight }: GridDrawing, run: FittedRun, row: number): EdgeMarks {
  const from = (row === 0 ? weight / 2 : -weight / 2) + run.dash / 2 + run.gap;
  const to = from + run.marks * (run.dash + run.gap) - run.gap;
  if (run.marks === 0) return { near: undefined, far: undefined };
  const line = (x: number) => dashedLine(`M${numbers(x, from)} L${numbers(x, endOfLine(from, to, run))}`, run);
  return { near: line(weight / 2), far: line(-weight / 2) };
}

/** A last dot would be lost to rounding if the line ended right on it. */
function endOfLine(from: number, to: number, { dash, gap }: FittedRun): number {
  return dash > 0 && to > from ? to : to + gap / 4;
}

function dashedLine(d: string, { dash, gap }: FittedRun): MarkupElement {
  return element('path', { d, 'stroke-dasharray': numbers(dash, gap) });
}

// Crossings

/** What lies around a crossing, from the corner of the cell there; at the far ends of the table, of the last one. */
function crossing(grid: GridDrawing, row: number, column: number): Markup {
  const { columns, across, down, weight, gridlines, pattern } = grid;
  const isAll = gridlines === 'all';
  if (!isAll && column > 0 && column < columns.length) return undefined;
  const x = column === 0 ? weight / 2 : -weight / 2;
  const y = row === 0 ? weight / 2 : -weight / 2;
  const arms: CrossingArms = {
    left: column > 0 ? across[isAll ? column - 1 : 0]?.far : undefined,
    right: column < columns.length ? half(across[isAll ? column : 0]) : undefined,
    up: down[row - 1]?.far,
    down: half(down[row]),
  };
  return element('path', { d: pattern.dash === 0 ? `M${numbers(x, y)} L${numbers(x, y)}` : crossingPath(x, y, arms) });
}

function half(run: FittedRun | undefined): number | undefined {
  return run && run.dash / 2;
}

interface CrossingArms {
  readonly left: number | undefined;
  readonly right: number | undefined;
  readonly up: number | undefined;
  readonly down: number | undefined;
}

function crossingPath(x: number, y: number, { left, right, up, down }: CrossingArms): string {
  const across = [left !== undefined && [x - left, y], right !== undefined && [x + right, y]].filter((end) => !!end);
  const upright = [up !== undefined && [x, y - up], down !== undefined && [x, y + down]].filter((end) => !!end);
  const path = (...places: readonly (readonly number[])[]) =>
    places.map((place, index) => `${index === 0 ? 'M' : 'L'}${numbers(...place)}`).join(' ');
  // At a corner of the table the dash bends.
  if (across.length === 1 && upright.length === 1) return path(across[0]!, [x, y], upright[0]!);
  return [across, upright]
    .filter((ends) => ends.length > 0)
    .map((ends) => (ends.length === 2 ? path(...ends) : path([x, y], ends[0]!)))
    .join(' ');
}

function sum(lengths: readonly number[]): number {
  return lengths.reduce((total, length) => total + length, 0);
}
