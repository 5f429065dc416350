/** Tables as PowerPoint's own. Their margins, the pattern of their lines and what shows through these come later. */
import { compositeColor, type RgbaColor } from '@velmora/core/base/colors/color-math';
import { resolvedColor } from '@velmora/core/base/colors/colors';
import { text } from '@velmora/core/interface/text/current-text';
import { drawnColumn } from '@velmora/core/markup/tables';
import { gradientColorAt } from '@velmora/core/objects/paint/fills';
import { TRANSPARENT } from '@velmora/core/scene/advice/backdrop/fill-colors';
import type { TableNode } from '@velmora/core/scene/node-types';
import { namedFill, seenColor, shownFillColor, solidFill } from '../colors.ts';
import { objectShapeName } from '../element-names.ts';
import { addShape, type SlideContext, warnAbout } from '../export-context.ts';
import { gradientFill } from '../gradients.ts';
import { element, type XmlElement } from '../package/elements.ts';
import { place } from '../package/shape-tree.ts';
import { inlineParagraph } from './rich-text.ts';
import { ANCHORS, type TextContext } from './text-options.ts';

/**
 * Columns and rows are both built from left to right as drawn, since addTable and cell each pass
 * their position through drawnColumn. If one of them stopped doing so, widths would belong to
 * other columns than their contents. A turned table and a shadow only lead to warnings; the table
 * itself is written without them.
 */
export function addTable(node: TableNode, slide: SlideContext, context: TextContext): void {
  const warn = warnAbout(node, slide);
  if (node.rotation !== 0) warn(text.pptx.tableRotation);
  if (node.style.dropShadow) warn(text.pptx.tableTextEffects);
  const { emu } = slide.deck.units;
  const { frame, cells, columnWidths, rowHeights } = node;
  // Not every program mirrors tables, so the columns are written as they stand.
  const columns = columnWidths.map((_, at) => element('a:gridCol', { w: emu(columnWidths[drawnColumn(node, at)]!) }));
  // A row without a height of its own is written with 0, as cellBox also counts it.
  const rows = cells.map((row, at) =>
    element(
      'a:tr',
      { h: emu(rowHeights[at] ?? 0) },
      row.map((_, column) => cell(node, at, column, slide, context)),
    ),
  );
  // The format wants this order: properties, then the grid, then the rows, with one cell in every
  // row for each column of the grid.
  const table = element('a:tbl', {}, element('a:tblPr'), element('a:tblGrid', {}, columns), rows);
  const box = { x: emu(frame.x), y: emu(frame.y), width: emu(frame.width), height: emu(frame.height) };
  addShape(slide, objectShapeName(node.id), (shape) =>
    element(
      'p:graphicFrame',
      {},
      element(
        'p:nvGraphicFramePr',
        {},
        element('p:cNvPr', { id: shape, name: node.id, hidden: node.visible ? undefined : true }),
        element('p:cNvGraphicFramePr', {}, element('a:graphicFrameLocks', { noGrp: true })),
        element('p:nvPr'),
      ),
      { ...place(box), name: 'p:xfrm' },
      element('a:graphic', {}, element('a:graphicData', { uri: TABLES }, table)),
    ),
  );
}

const TABLES = 'http://schemas.openxmlformats.org/drawingml/2006/table';

/**
 * Here column is the place as drawn, while own is the place in the node's data. Content and the
 * header column go by own, so a header stays with its words when columns are drawn in another
 * order; borders and fill go by the drawn place.
 */
function cell(node: TableNode, row: number, column: number, slide: SlideContext, context: TextContext): XmlElement {
  const { cells, headerRow, headerColumn, style } = node;
  const own = drawnColumn(node, column);
  const { align, content } = cells[row]![own]!;
  const isHeader = (headerRow && row === 0) || (headerColumn && own === 0);
  const words = inlineParagraph(content, isHeader, align, context);
  // A line that isn't shown is still written, with no width and no fill, so each cell states all
  // four of its sides. They come before the fill in a:tcPr, as the format demands.
  const borders = bordersOf(node, row, column).map(([name, isShown]) =>
    isShown
      ? element(
          name,
          { w: slide.deck.units.emu(node.strokeWeight) },
          namedFill(node.stroke, slide.scene.colorRoles),
          element('a:prstDash', { val: 'solid' }),
        )
      : element(name, { w: 0 }, element('a:noFill')),
  );
  return element(
    'a:tc',
    {},
    element('a:txBody', {}, element('a:bodyPr'), element('a:lstStyle'), words),
    element(
      'a:tcPr',
      { marL: 0, marR: 0, marT: 0, marB: 0, anchor: ANCHORS[style.verticalAlign] },
      borders,
      cellFill(node, { row, column, isHeader }, slide),
    ),
  );
}

type Border = 'a:lnL' | 'a:lnR' | 'a:lnT' | 'a:lnB';

/** Each line belongs to one cell, but for those around the table. */
function bordersOf(
  { gridlines, strokeWeight }: TableNode,
  row: number,
  column: number,
): readonly (readonly [Border, boolean])[] {
  // Any value of gridlines but 'none' gives lines between rows, and only 'all' adds those between
  // columns. A stroke of 0 gives neither.
  const hasRows = gridlines !== 'none' && strokeWeight > 0;
  const hasColumns = gridlines === 'all' && strokeWeight > 0;
  // A cell draws its right and bottom lines, and neighbours leave those to it. With 'all' in a
  // table of two by two, the first cell has four lines and the last one only right and bottom.
  return [
    ['a:lnL', hasColumns && column === 0],
    ['a:lnR', hasColumns],
    ['a:lnT', hasRows && row === 0],
    ['a:lnB', hasRows],
  ];
}

/** How much of the text's colour lies over the table's own. */
const TINTS = { header: 0.1, everyOther: 0.05 };

interface CellPlace {
  readonly row: number;
  /** As it is drawn, from the left. */
  readonly column: number;
  /**
   * Worked out by the caller, because a header column is known by its place in the data and not by
   * the drawn one above.
   */
  readonly isHeader: boolean;
}

/** A gradient runs over the whole table. */
function cellFill(node: TableNode, place: CellPlace, { scene: { colorRoles } }: SlideContext): XmlElement {
  const { alternatingRows, style, gradient, opacity } = node;
  // A header's tint wins over that of alternating rows. Rows count from 0, so the second, fourth
  // and so on are tinted, whether or not the first is a header.
  const tint = place.isHeader ? TINTS.header : alternatingRows && place.row % 2 === 1 ? TINTS.everyOther : 0;
  const ink = resolvedColor(style.color, colorRoles);
  // Without a tint or a text colour the base passes through, even when undefined. Otherwise the
  // ink's alpha is scaled: ink at 0.8 covers a header with 0.08.
  const tinted = (base: RgbaColor | undefined) =>
    tint === 0 || !ink ? base : compositeColor({ ...ink, a: ink.a * tint }, base ?? TRANSPARENT);
  if (!gradient) return solidFill(tinted(shownFillColor(node, colorRoles)), opacity);

  const { frame, ...box } = cellBox(node, place);
  if (gradient.type === 'radial') {
    // A radial gradient becomes one flat colour for each cell, taken at its middle. Subtracting
    // the negative frame.x leads back to the table: a cell 100 wide that starts at 200 asks for x
    // = 50 + 200 = 250.
    const middle = { x: box.width / 2 - frame.x, y: box.height / 2 - frame.y };
    return solidFill(tinted(gradientColorAt(gradient, frame, colorRoles)?.(middle)), opacity);
  }
  // Opacity goes into the alpha here, as gradientFill gets no opacity of its own, unlike solidFill
  // above.
  const colorOf = (color: string) => {
    const shown = tinted(seenColor(color, colorRoles)) ?? TRANSPARENT;
    return { ...shown, a: shown.a * opacity };
  };
  return gradientFill(gradient, colorOf, { box, frame });
}

/** With the frame of the table as it is seen from the corner of the cell. */
function cellBox(node: TableNode, { row, column }: CellPlace) {
  const { columnWidths, rowHeights } = node;
  const widths = columnWidths.map((_, at) => columnWidths[drawnColumn(node, at)]!);
  const [x, y] = [sum(widths.slice(0, column)), sum(rowHeights.slice(0, row))];
  // For widths of 100, 200 and 50, the cell in column 2 starts at 300, so the frame has x = -300
  // and width 350.
  const frame = { x: -x, y: -y, width: sum(widths), height: sum(rowHeights) };
  return { width: widths[column]!, height: rowHeights[row] ?? 0, frame };
}

const sum = (lengths: readonly number[]): number => lengths.reduce((total, length) => total + length, 0);
