/**
 * The dashed and dotted lines of a table that is being edited. Slides draw them cell by cell; here one drawing lies over
 * the table and follows the sizes of its rows, so nothing of it stands among the words.
 */
import { strokePattern } from '@velmora/core/geometry/path-paint';
import { tableGridCells } from '@velmora/core/markup/dashes/table-grid';
import { TABLE_LINES_CLASS } from '@velmora/core/markup/vocabulary';
import { printMarkup } from '@velmora/core/markup/write';
import type { TableLook } from '../editor-options.ts';
import { cleanedMarkup } from '../../slide-surface/sanitize/clean.ts';

const SVG = 'http://www.w3.org/2000/svg';

/**
 * The drawing starts out empty: the caller places `element`, gives the look through `draw`, and
 * calls `stop` to end the watching of the table's size.
 */
export function drawnTableLines(table: HTMLElement) {
  const element = document.createElementNS(SVG, 'svg');
  element.classList.add(TABLE_LINES_CLASS);
  element.setAttribute('aria-hidden', 'true');
  let look: TableLook | undefined;
  // Runs for a new look and for a new size alike. A size that is reported before the first `draw`
  // finds no look and leaves the drawing empty.
  const redraw = () => {
    const pattern =
      look && look.strokeWeight > 0 && look.gridlines !== 'none' ? strokePattern(look.strokeStyle) : undefined;
    if (!look || !pattern) {
      element.replaceChildren();
      return;
    }
    // Heights come from the rows as they are laid out, not from the look's `rowHeights`.
    const rows = [...table.querySelectorAll('tr')].map((row) => Number.parseFloat(getComputedStyle(row).height));
    const { columnWidths, strokeWeight: weight, gridlines, isRightToLeft } = look;
    // Places are counted from the left, so the first column's width goes last here. `toReversed`
    // copies, which leaves the look's own list as it was.
    const columns = isRightToLeft ? columnWidths.toReversed() : columnWidths;
    const cells = tableGridCells({ columns, rows, weight, pattern, gridlines });
    let top = 0;
    const drawn = cells.flatMap((row, index) => {
      let left = 0;
      // With columns of 100 and 50 and rows of 20 and 30, the second cell of the second row lands
      // at x 100, y 20.
      const inRow = row.map((lines, column) => {
        const width = columns[column] ?? 0;
        const place = `x="${left}" y="${top}" width="${width}" height="${rows[index] ?? 0}"`;
        left += width;
        return `<svg ${place}>${printMarkup(lines)}</svg>`;
      });
      top += rows[index] ?? 0;
      return inRow;
    });
    // The outer `svg` only serves the parsing. Its children move into `element`, which stays the
    // same node with its class through every redraw.
    const drawing = cleanedMarkup(`<svg xmlns="${SVG}">${drawn.join('')}</svg>`).firstElementChild;
    element.replaceChildren(...(drawing?.childNodes ?? []));
  };
  const sizes = new ResizeObserver(redraw);
  sizes.observe(table);
  return {
    element,
    draw(next: TableLook) {
      look = next;
      redraw();
    },
    stop: () => sizes.disconnect(),
  };
}
