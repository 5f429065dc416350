/** Tables: their cells, their tracks and what is drawn between them. */
import { descriptorDefault } from '../../objects/catalogue/defaults.ts';
import type { ObjectProperty } from '../../objects/catalogue/object-properties.ts';
import { fittedBuiltInLength } from '../../objects/paint/built-in-lengths.ts';
import { paintedTableColumns, tableRowFloors } from '../../objects/tables/tracks.ts';
import { resolvePresentationFieldTree } from '../../words/fields/field-text.ts';
import type { RichTextNode } from '../../words/rich-text/record.ts';
import { sharedTable } from '../../words/rich-text/semantic-tree.ts';
import { cellAlignment } from '../../words/rich-text/table-cells.ts';
import type { Outlined, PaintedTextStyle, TableCell, TableNode } from '../node-types.ts';
import { fillFields, shownFill } from './colors-and-fills.ts';
import type { FramedBase } from './media.ts';
import { pushWarning, type NodeFrame, type ObjectMeasures, type ShownObjectOf } from './node-input.ts';
import { sourceKey, type ResolvedText } from './text-style.ts';
import { undeclaredRoles } from './words.ts';

type Table = ShownObjectOf<'table'>;

/** Nothing for words that are no table: the checks of the slide tell what is wrong with them. */
export function tableNodeOf(
  object: Table,
  { framed, stroke }: { readonly framed: FramedBase; readonly stroke: Outlined },
  { text, styleName, style, marks }: ResolvedText,
  frame: NodeFrame,
  { need }: ObjectMeasures,
): TableNode | undefined {
  const { table, whole } = sharedTable(text);
  // No issue is pushed here, so nothing is told twice.
  if (!table) return undefined;
  const { tree, used, unresolved } = resolvePresentationFieldTree(table);
  // `issueAt` remembers how many issues there were before the table's extra lengths are checked.
  // Moved below those checks, it would count their warnings as well.
  if (used) frame.bindings.set(object.id, { names: unresolved, issueAt: frame.issues.length, table });
  // Looks at the table as written, not at the tree in which the fields are filled in.
  const unknownRoles = undeclaredRoles(object, table, frame);

  const cells = tableCells(tree, style.align);
  // The first row sets the number of columns. A table without rows has none.
  const [rows, columns] = [cells.length, cells[0]?.length ?? 0];
  // Where `sharedTable` tells of a whole table, lengths are counted against that one and not
  // against the rows at hand. Otherwise a part of a table would be warned about lengths that the
  // whole one needs.
  warnOfExtraLengths(object, 'columnWidths', whole?.columns ?? columns, frame);
  warnOfExtraLengths(object, 'minRowHeights', whole?.rows ?? rows, frame);

  const { defaultScale } = frame.context;
  const { width, height } = object.frame;
  const box = { width, height };
  // The same box serves as size and as region of the fill, so it is laid out over the whole table
  // from its top left corner.
  const fill = shownFill(object.fill ?? tableDefault('fill'), frame, { object, property: 'fill' });
  // The columns follow from the object and their number alone, while the rows also take in the
  // heights that a page has measured.
  return {
    ...framed,
    type: 'table',
    cells,
    columnWidths: paintedTableColumns(object, columns, defaultScale),
    rowHeights: tableRowFloors(object, rows, rowNeeds(need)),
    headerRow: object.headerRow ?? tableDefault('headerRow'),
    headerColumn: object.headerColumn ?? tableDefault('headerColumn'),
    alternatingRows: object.alternatingRows ?? tableDefault('alternatingRows'),
    gridlines: object.gridlines ?? tableDefault('gridlines'),
    ...fillFields(fill, { box, region: { x: 0, y: 0, ...box } }),
    ...stroke,
    inset: fittedBuiltInLength('table', object, 'inset', defaultScale),
    ...(styleName !== undefined && { styleName }),
    style,
    marks,
    ...(unknownRoles.length > 0 && { unknownRoles }),
  };
}

/** Cells that their column doesn't align stand as the table's words do. */
export function tableCells({ content: rows = [] }: RichTextNode, align: PaintedTextStyle['align']): TableCell[][] {
  // Only the first block of a cell is taken, and of that its content. An empty cell gives an empty
  // list, so each cell keeps its place in the row.
  return rows.map(({ content = [] }) =>
    content.map((cell) => ({
      align: cellAlignment(cell) ?? align,
      content: cell.content?.[0]?.content ?? [],
    })),
  );
}

/** What a page measured for a table is a height for each row. */
function rowNeeds(need: ObjectMeasures['need']): readonly number[] | undefined {
  // Measures come in two forms: an object with a `height`, or a list with one entry for each row.
  // Only the list fits a table, and the other form is treated as not measured.
  return need && !('height' in need) ? need : undefined;
}

function warnOfExtraLengths(
  object: Table,
  property: 'columnWidths' | 'minRowHeights',
  count: number,
  frame: NodeFrame,
): void {
  // Too few lengths are fine, and none at all count as 0. Three widths for two columns go on to
  // the warning, which tells the 2 there are.
  if ((object[property]?.length ?? 0) <= count) return;
  const tracks = property === 'columnWidths' ? 'columns' : 'rows';
  const message = { code: 'scene.extra-table-lengths', values: { count, tracks } } as const;
  // The property is turned into the spelling of files, so `columnWidths` is told as
  // `column-widths`.
  pushWarning(frame, 'extra-table-lengths', message, { object, property: sourceKey(property) });
}

/**
 * The cast relies on the catalogue having a default for each table property asked for here.
 */
function tableDefault<Property extends keyof Table & ObjectProperty>(property: Property): NonNullable<Table[Property]> {
  return descriptorDefault('table', property) as NonNullable<Table[Property]>;
}
