/**
 * Tables. They are real ones, so that rows grow with their words and can be read aloud. Continuous lines between cells
 * are borders of the stylesheet's; patterned ones are drawn in the cells.
 */
import { colorCss } from '../base/colors/color-css.ts';
import { readingDirection } from '../base/text/writing-direction.ts';
import { wholeCount } from '../base/numbers/rounding.ts';
import { strokePattern } from '../geometry/path-paint.ts';
import type { DropShadow } from '../objects/records/property-values.ts';
import type { TableCell, TableNode } from '../scene/node-types.ts';
import { semanticPlainText } from '../words/rich-text/text-blocks.ts';
import { frameDeclarations, markVariables, objectAttributes } from './attributes.ts';
import { tableGridCells, tableGridOutline } from './dashes/table-grid.ts';
import type { PatternedOutline } from './dashes/outlines.ts';
import { blurFilter } from './object-root.ts';
import { shadowBlur } from './shadows.ts';
import { fillDeclarations, patternEndsOf } from './strokes.ts';
import { JUSTIFIED } from './text/content-box.ts';
import { inlineRunMarkup } from './text/inline-runs.ts';
import { letterDeclarations } from './text/style.ts';
import type { ElementResult, NodeContext, ObjectDrawing } from './types.ts';
import { TABLE_LINES_CLASS } from './vocabulary.ts';
import {
  element,
  joinedDeclarations,
  pixels,
  px,
  svgNumber,
  type Attributes,
  type Markup,
  type MarkupElement,
} from './write.ts';

export function tableElement(node: TableNode, { context }: ObjectDrawing): ElementResult {
  const { cells, columnWidths, headerRow, headerColumn, alternatingRows, gridlines, strokeStyle } = node;
  const grid = gridOf(node);
  const lines = grid && tableGridCells(grid, patternEndsOf(context.options, node.id));
  const rows = cells.map((row, index) =>
    element(
      'tr',
      {},
      ...row.map((_, column) => tableCell(node, index, column, lines?.[index]?.[drawnColumn(node, column)], context)),
    ),
  );
  const columns = columnWidths.map((width) => element('col', { style: { width: px(width) } }));
  const attributes: Attributes = {
    ...objectAttributes(node),
    class: 'vq-scene-object vq-scene-table',
    'data-gridlines': gridlines,
    'data-header-row': String(headerRow),
    'data-header-column': String(headerColumn),
    'data-alternating-rows': String(alternatingRows),
    'data-grid-pattern': grid ? strokeStyle : undefined,
    style: tableDeclarations(node, grid !== undefined),
  };
  const table = element(
    'table',
    { 'aria-label': node.description },
    element('colgroup', {}, ...columns),
    element('tbody', {}, ...rows),
  );
  return { element: { tag: 'div', attributes, children: [table] } };
}

function tableDeclarations(node: TableNode, isPatterned: boolean) {
  const { style, marks, fill, inset, stroke, strokeWeight, blur } = node;
  return joinedDeclarations(
    frameDeclarations(node),
    fillDeclarations(fill),
    letterDeclarations(style),
    {
      'text-shadow': style.dropShadow && wordsShadow(style.dropShadow),
      '--vq-table-inset': px(inset),
      '--vq-table-stroke': colorCss(stroke),
      '--vq-table-stroke-weight': px(isPatterned ? strokeWeight : wholeCount(strokeWeight)),
      '--vq-table-vertical-align': JUSTIFIED[style.verticalAlign],
      '--vq-table-direction': style.direction,
    },
    markVariables(marks),
    { filter: blurFilter(blur) },
  );
}

/** A filter for each cell would make large tables slow. Such a shadow can't be solid beyond the letters. */
function wordsShadow(shadow: DropShadow): string {
  const { offset, color, opacity } = shadow;
  const place = pixels(offset.x, offset.y, 2 * shadowBlur(shadow).deviation);
  return `${place} color-mix(in srgb,${colorCss(color)} ${svgNumber(opacity * 100)}%,transparent)`;
}

/** Its place from the left. In a table that is read from right to left the first column is the last one there. */
export function drawnColumn({ style, columnWidths }: TableNode, column: number): number {
  return style.direction === 'rtl' ? columnWidths.length - 1 - column : column;
}

/** The lines of a table that are dashed or dotted. */
function gridOf(node: TableNode) {
  const { columnWidths, rowHeights, strokeWeight, strokeStyle, gridlines } = node;
  const pattern = strokePattern(strokeStyle);
  if (!pattern || !(strokeWeight > 0) || gridlines === 'none') return undefined;
  const columns = columnWidths.map((_, column) => columnWidths[drawnColumn(node, column)]!);
  return { columns, rows: rowHeights, weight: strokeWeight, pattern, gridlines };
}

/** What the dashes of a table are fitted to; null for continuous lines or none. */
export function tableGridEnd(node: TableNode): PatternedOutline | null {
  const grid = gridOf(node);
  return grid ? tableGridOutline(grid) : null;
}

function tableCell(
  node: TableNode,
  row: number,
  column: number,
  lines: readonly Markup[] | undefined,
  context: NodeContext,
): MarkupElement {
  const { cells, headerRow, headerColumn, rowHeights } = node;
  const cell = cells[row]![column]!;
  const scope = headerRow && row === 0 ? 'col' : headerColumn && column === 0 ? 'row' : undefined;
  const place = { 'data-vq-cell-row': row, 'data-vq-cell-column': column };
  const style = { 'text-align': cell.align };
  const content = [
    lines && element('svg', { class: TABLE_LINES_CLASS, 'aria-hidden': 'true' }, ...lines),
    element(
      'div',
      { class: 'vq-table-cell-content', style: { 'min-height': px(rowHeights[row] ?? 0) } },
      element(
        'span',
        { class: 'vq-table-cell-text', style: cellDirection(cell, node) },
        ...cellWords(cell, node, context),
      ),
    ),
  ];
  return scope ? element('th', { ...place, scope, style }, ...content) : element('td', { ...place, style }, ...content);
}

/** Said where the words are read from the other side than the table. */
function cellDirection({ content }: TableCell, { style }: TableNode) {
  const { direction: ofTable = 'ltr' } = style;
  const direction = readingDirection(semanticPlainText(content), ofTable === 'rtl');
  return direction === ofTable ? undefined : { direction };
}

/** A cell without words is as high as one with a line of them. */
function cellWords({ content }: TableCell, { unknownRoles }: TableNode, { options }: NodeContext): Markup[] {
  const { linkSlideIds, linkTitles } = options;
  const words = inlineRunMarkup(content, { linkSlideIds, linkTitles, unknownRoles });
  return words.length > 0 ? words : [element('br', {})];
}
