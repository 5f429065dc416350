/** The size of a table, its headers and its lines. */
import { text } from '@velmora/core/interface/text/current-text';
import { tableShape } from '@velmora/core/objects/tables/table-words';
import { MAX_TABLE_CELLS } from '@velmora/core/words/markdown/limits';
import { Grid3x3, Rows3, Square } from 'lucide';
import { IntegerStepper } from '../../../kit/fields/integer-stepper.tsx';
import { type TableAxis, tableCountOperation } from '../../plans/table-tracks.ts';
import { themeWordsReason } from '../../plans/text-facts.ts';
import { useInspector } from '../frame/context.ts';
import { NOT_SHOWN, useRowFact } from '../moment/row-facts.ts';
import { RowGroup } from './row-group.tsx';
import { SegmentedPropertyRow, SelectionNumberRow, SelectionSwitchRow } from './selection-rows.tsx';

export function TableStyleRows() {
  const { gridlines, headers } = text.inspector.table;
  // The size rows read and change the text of one table, so they are left out for several objects.
  const isOne = useRowFact(({ objects }) => objects.length === 1);
  return (
    <>
      {isOne && <TableSizeRows />}
      <RowGroup>
        <SelectionSwitchRow property="headerRow" words={headers.headerRow} />
        <SelectionSwitchRow property="headerColumn" words={headers.headerColumn} />
        <SelectionSwitchRow property="alternatingRows" words={headers.alternatingRows} />
        <SegmentedPropertyRow
          property="gridlines"
          words={gridlines}
          iconOnly
          options={[
            { value: 'none', label: gridlines.none, icon: Square },
            { value: 'horizontal', label: gridlines.horizontal, icon: Rows3 },
            { value: 'all', label: gridlines.all, icon: Grid3x3 },
          ]}
        />
        <SelectionNumberRow property="inset" words={text.inspector.style.rows.padding} max={720} />
      </RowGroup>
    </>
  );
}

/**
 * The counts aren't properties of their own: they are read from the text of the table, and a
 * change goes through an operation on the slide.
 */
function TableSizeRows() {
  const inspector = useInspector();
  const { id, rows, columns, reason } = useRowFact(({ objects: [table], slide }) => {
    // Without a table as the first object, or without a slide, there are no counts to read and no
    // id to edit.
    if (table?.type !== 'table' || !slide) return NOT_SHOWN;
    // A table without text is read as empty, and a count that can't be told from it becomes 1.
    const { rows = 1, columns = 1 } = tableShape(table.text ?? '');
    return { id: table.id, rows, columns, reason: themeWordsReason(table, slide, 'table') };
  });
  // Takes a function instead of a number, so that a step is added to the count given to it by the
  // operation and not to the one last drawn. An entered count ignores the current one.
  const change = (axis: TableAxis, countOf: (current: number) => number) =>
    inspector.onEdit((slide) => tableCountOperation(slide, id, axis, countOf));
  // Rows and columns share one limit of cells, so the most of one depends on the other: a limit of
  // 100 cells and 7 columns would allow 14 rows. A table that is already larger keeps its own
  // count as the maximum, so its value stays within the range.
  const stepper = (axis: TableAxis, count: number, others: number) => {
    const words = text.inspector.table[axis === 'row' ? 'rows' : 'columns'];
    // The id is part of the key, so selecting another table starts a fresh stepper and doesn't
    // keep what was being entered for the last one.
    return (
      <IntegerStepper
        key={`${id} ${axis}`}
        label={words.label}
        info={words.info}
        reason={reason}
        value={count}
        min={1}
        max={Math.max(count, Math.floor(MAX_TABLE_CELLS / others))}
        addLabel={words.add.label}
        addInfo={words.add.info}
        removeLabel={words.remove.label}
        removeInfo={words.remove.info}
        onCommit={(next) => change(axis, () => next)}
        onStep={(by) => void change(axis, (current) => current + by)}
      />
    );
  };
  return (
    <RowGroup>
      {stepper('row', rows, columns)}
      {stepper('column', columns, rows)}
    </RowGroup>
  );
}
