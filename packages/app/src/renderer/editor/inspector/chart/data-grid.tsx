/**
 * The numbers of a chart, series across and categories down. Of a large chart only the cells in sight are there; every
 * cell has its place in the grid, so the others keep their room.
 */
import './chart.css';
import type { NumberRule } from '@velmora/core/base/locales/number-format';
import { text } from '@velmora/core/interface/text/current-text';
import type { SparseTable } from '@velmora/core/words/rich-text/sparse-table';
import { Plus, X } from 'lucide';
import { type FocusEvent, type UIEvent, useLayoutEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import type { TrackAxis } from '../../../../shared/document/layout.ts';
import { Icon } from '../../../kit/controls/icon.tsx';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { takeTurn } from '../../../kit/history-turn.ts';
import { areaOf, DataCell } from './data-cell.tsx';
import { type ChartData, FEWEST_TRACKS } from './data-edits.ts';
import {
  type CellPlace,
  changedCell,
  dataTableSize,
  lacksNumber,
  placesBefore,
  shownCell,
} from '../../plans/chart-data.ts';

/** In pixels, with the gaps. The style sheet has the same. */
const [ROW_HEIGHT, COLUMN_WIDTH] = [30, 58];
/** How many fit into the pane, with some to spare on both sides. */
const [ROWS, COLUMNS, SPARE] = [9, 12, 2];

export function DataGrid({ data }: { readonly data: ChartData & { readonly table: SparseTable } }) {
  const words = text.chartData;
  const { table, rule, reason } = data;
  // Who goes on behind the last number finds an empty row there: its first word makes a category of it.
  const { count: rows, keyOf: rowKey, added: newRow, setAdded: setNewRow } = useTracks('row', table);
  // Stands there before the data has it, so that its name can be typed at once.
  const { count: columns, keyOf: columnKey, added: newColumn, setAdded: setNewColumn } = useTracks('column', table);
  const grid = useRef<HTMLDivElement>(null);
  const [first, setFirst] = useState<CellPlace>({ row: 0, column: 0 });
  const follow = ({ currentTarget: { scrollTop, scrollLeft } }: UIEvent<HTMLElement>) => {
    const row = Math.floor(scrollTop / ROW_HEIGHT);
    const column = Math.floor(scrollLeft / COLUMN_WIDTH);
    if (row !== first.row || column !== first.column) setFirst({ row, column });
  };
  /** Where Tab began to go along a row: Return leads on below that cell. */
  const rowStart = useRef<CellPlace>(undefined);
  const fieldsOf = (row: number) => [
    ...(grid.current?.querySelectorAll<HTMLInputElement>(`[data-cell^="${row} "]`) ?? []),
  ];
  const enter = ({ row, column }: CellPlace): boolean => {
    if (row === rows && fieldsOf(row - 1).some(({ value }) => value !== '')) flushSync(() => setNewRow(row));
    const field = fieldsOf(row).find(({ dataset }) => dataset.cell === `${row} ${column}`);
    field?.focus();
    rowStart.current = undefined;
    return field !== undefined;
  };
  const before = useRef(table);
  /** The cell that has the keyboard. */
  const entered = useRef<CellPlace>(undefined);
  useLayoutEffect(() => {
    const last = before.current;
    before.current = table;
    // Its row or column has gone. The next key isn't meant for the whole chart.
    if (entered.current && document.activeElement === document.body) {
      const { row, column } = entered.current;
      enter({ row: Math.min(row, rows - 1), column: Math.min(column, columns - 1) });
    }
    // Who undoes or redoes goes on in the cell that this changes.
    if (last === table || !takeTurn() || !grid.current?.contains(document.activeElement)) return;
    const place = changedCell(last, table);
    if (place && enter(place)) queueMicrotask(() => (document.activeElement as HTMLInputElement).select());
  });
  const add = (axis: 'row' | 'column'): void => {
    data.add(axis);
    if (axis === 'column') flushSync(() => setNewColumn(columns));
    enter(axis === 'row' ? { row: rows, column: 0 } : { row: 0, column: columns });
  };
  const follows = ({ target }: FocusEvent<HTMLElement>): void => {
    const [row, column] = (target.dataset.cell ?? '').split(' ').map(Number);
    entered.current = row === undefined || column === undefined ? undefined : { row, column };
  };
  const leave = ({ relatedTarget }: FocusEvent<HTMLElement>): void => {
    entered.current = undefined;
    if ((relatedTarget as HTMLElement | null)?.dataset.cell !== `0 ${newColumn}`) setNewColumn(0);
    if (!fieldsOf(newRow).some((field) => field === relatedTarget)) setNewRow(0);
  };

  const shownRows = inSight(first.row, ROWS, rows);
  const shownColumns = [0, ...inSight(first.column, COLUMNS, columns)];
  const nameOf = (place: CellPlace): string => shownCell(table, place, rule);
  const cell = (row: number, column: number) => (
    <DataCell
      key={columnKey(column)}
      chartId={data.id}
      place={{ row, column }}
      label={cellLabel(table, { row, column }, rule)}
      value={nameOf({ row, column })}
      lacksNumber={lacksNumber(table, { row, column })}
      rule={rule}
      disabled={reason !== undefined}
      onWrite={(cells, stepName) => data.write({ row, column }, cells, stepName)}
      onTab={() => {
        if (rowStart.current?.row !== row) rowStart.current = { row, column };
      }}
      onEnter={(by, key) => {
        const start = key === 'Enter' && rowStart.current?.row === row ? rowStart.current : { column };
        enter({ row: row + by, column: start.column });
      }}
      onLastTab={row === rows - 1 && column === columns - 1 ? () => enter({ row: rows, column: 0 }) : undefined}
    />
  );
  return (
    <div
      ref={grid}
      className={reason === undefined ? 'scene-chart-data' : 'scene-chart-data is-disabled'}
      role="group"
      aria-label={words.title}
      data-info-title={words.title}
      data-info={words.info}
      data-info-keys={encodeInfoRows(words.rows)}
      data-info-reason={reason}
      style={{ '--series': columns - 1, '--categories': rows - 1 }}
      onScroll={follow}
      onMouseDown={() => (rowStart.current = undefined)}
      onFocus={follows}
      onBlur={leave}
    >
      {[0, ...shownRows].map((row) => (
        <div key={rowKey(row)} className="scene-chart-row">
          {shownColumns.map((column) => cell(row, column))}
        </div>
      ))}
      {/* Behind the cells, so that Tab goes from number to number. */}
      <TrackButton
        icon={Plus}
        {...words.addColumn}
        place={{ row: 0, column: columns }}
        edge="right"
        disabled={reason !== undefined}
        onPress={() => add('column')}
      />
      {shownRows.map((row) => (
        <TrackButton
          key={`row ${row}`}
          icon={X}
          label={words.removeRow.label(nameOf({ row, column: 0 }), row)}
          title={words.removeRow.title}
          info={words.removeRow.info}
          reason={rows <= FEWEST_TRACKS ? words.removeRow.lastReason : undefined}
          place={{ row, column: columns }}
          edge="right"
          disabled={reason !== undefined}
          onPress={() => data.remove('row', row)}
        />
      ))}
      <TrackButton
        icon={Plus}
        {...words.addRow}
        place={{ row: rows, column: 0 }}
        edge="bottom"
        disabled={reason !== undefined}
        onPress={() => add('row')}
      />
      {shownColumns.slice(1).map((column) => (
        <TrackButton
          key={`column ${column}`}
          icon={X}
          label={words.removeColumn.label(nameOf({ row: 0, column }), column)}
          title={words.removeColumn.title}
          info={words.removeColumn.info}
          reason={columns <= FEWEST_TRACKS ? words.removeColumn.lastReason : undefined}
          place={{ row: rows, column }}
          edge="bottom"
          disabled={reason !== undefined}
          onPress={() => data.remove('column', column)}
        />
      ))}
    </div>
  );
}

/** The rows or columns that are shown. Each keeps its key where others put some before it, so its open cell goes with it. */
function useTracks(axis: TrackAxis, table: SparseTable) {
  const size = dataTableSize(table)[`${axis}s`];
  /** The place of one that may not be in the data yet, or 0. */
  const [added, setAdded] = useState(0);
  const [known, setKnown] = useState({ table, keys: [] as readonly number[], free: 0 });
  const keyOf = (place: number): number => known.keys[place] ?? known.free + place;
  const count = Math.max(size, added + 1);
  if (known.table !== table) {
    const before = placesBefore(axis, known.table, table, added);
    const sizeBefore = dataTableSize(known.table)[`${axis}s`];
    const isUndone = added < sizeBefore; // the data had it, and it is gone
    const places = before.includes(added) || isUndone ? before : [...before, added];
    const free = known.free + Math.max(known.keys.length, sizeBefore, added + 1);
    const keys = places.map((place, index) => (place === null ? free + index : keyOf(place)));
    setKnown({ table, keys, free: free + keys.length });
    setAdded(Math.max(0, places.indexOf(added)));
  }
  return { count, keyOf, added, setAdded };
}

/** The tracks behind the names that are in sight. */
function inSight(first: number, room: number, count: number): readonly number[] {
  const from = Math.max(1, first + 1 - SPARE);
  const to = Math.min(count, first + 1 + room + SPARE);
  return Array.from({ length: Math.max(0, to - from) }, (_, index) => from + index);
}

function cellLabel(table: SparseTable, { row, column }: CellPlace, rule: NumberRule): string {
  const words = text.chartData;
  if (row === 0) return column === 0 ? words.categoryHeading : words.seriesName(column);
  if (column === 0) return words.categoryName(row);
  const series = shownCell(table, { row: 0, column }, rule);
  return words.cell(series, column, shownCell(table, { row, column: 0 }, rule), row);
}

interface TrackButtonProps {
  readonly icon: typeof Plus;
  readonly label: string;
  readonly title?: string;
  readonly info: string;
  readonly reason?: string | undefined;
  readonly place: CellPlace;
  /** Where it stays in sight. */
  readonly edge: 'right' | 'bottom';
  readonly disabled: boolean;
  readonly onPress: () => void;
}

function TrackButton({ icon, label, title = label, info, reason, place, edge, disabled, onPress }: TrackButtonProps) {
  return (
    <button
      type="button"
      className={`scene-icon-button ${icon === Plus ? 'scene-chart-add' : 'scene-chart-remove'} is-at-${edge}`}
      style={areaOf(place)}
      aria-label={label}
      data-info-title={title}
      data-info={info}
      data-info-reason={reason}
      disabled={disabled || reason !== undefined}
      onClick={onPress}
    >
      <Icon of={icon} />
    </button>
  );
}
