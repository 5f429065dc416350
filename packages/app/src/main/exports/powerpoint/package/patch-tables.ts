/** The margins of cells, and the lines between them as the slide draws them. */
import type { ColorRoles, TableNode } from '@velmora/core/scene/node-types';
import { namedFill } from '../colors.ts';
import { powerPointDash } from '../stroke-styles.ts';
import type { SlideUnits } from '../units.ts';
import { changeEvery, childOf, element, withAttributes, withChild, type XmlElement } from './elements.ts';

/**
 * Borders are sought only inside cell properties.
 */
const CELLS: ReadonlySet<string> = new Set(['a:tcPr']);
const BORDERS: ReadonlySet<string> = new Set(['a:lnL', 'a:lnR', 'a:lnT', 'a:lnB']);

export function patchTable(
  table: XmlElement,
  { inset, stroke, strokeStyle, opacity }: TableNode,
  roles: ColorRoles,
  units: SlideUnits,
): XmlElement {
  // One inset serves all four sides of each cell.
  const margin = units.emu(inset);
  const margins = { marL: margin, marR: margin, marT: margin, marB: margin };
  const { dash, cap } = powerPointDash(strokeStyle);
  // Tables arrive with solid lines; colour, opacity and dash pattern are the same for the whole
  // table.
  const [color, pattern] = [namedFill(stroke, roles, opacity), element('a:prstDash', { val: dash })];
  // Margins go to each cell, but only borders with an `a:solidFill` are restyled. Without that
  // check, a border that the slide leaves undrawn would get a colour and show up.
  return changeEvery(table, CELLS, (cell) =>
    changeEvery(withAttributes(cell, margins), BORDERS, (line) =>
      childOf(line, 'a:solidFill') ? withAttributes(withChild(withChild(line, color), pattern), { cap }) : line,
    ),
  );
}
