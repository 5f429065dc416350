/**
 * Figures that can't be read as a table, put into one so that they can be mended: a script wrote a number too many into a
 * row, or a line of words above. No word of them is left out.
 */
import { blankMarkdownLine } from '@velmora/core/base/text/lines';
import { filledCells } from '@velmora/core/words/rich-text/table-lines';

/** Markdown: what stood above the table comes into its corner, and what had no column gets one. */
export function tableOfLooseFigures(lines: readonly string[]): string {
  const filled = lines.filter((line) => !blankMarkdownLine(line));
  const rules = filled.findIndex((line) => /^[\s|:-]*--[\s|:-]*$/.test(line));
  const first = Math.max(0, rules < 0 ? filled.findIndex((line) => line.includes('|')) : rules - 1);
  const aligns = rules < 0 ? [] : cellsOf(filled[rules]!);
  const rows = filled.filter((_, index) => index >= first && index !== rules).map(cellsOf);
  const above = filled
    .slice(0, first)
    .join(' ')
    .replaceAll('|', String.raw`\|`);
  const width = Math.max(2, ...rows.map((row) => row.length));
  const [header = [], ...body] = rows;
  const written = (row: readonly string[]) =>
    `| ${Array.from({ length: width }, (_, column) => row[column] ?? '').join(' | ')} |`;
  const corner = [above, header[0] ?? ''].filter(Boolean).join(' ');
  return [
    written([corner, ...header.slice(1)]),
    written(Array.from({ length: width }, (_, column) => aligns[column] ?? aligns.at(-1) ?? '---')),
    ...(body.length > 0 ? body : [[]]).map(written),
  ].join('\n');
}

function cellsOf(line: string): string[] {
  const cells: string[] = [];
  for (const { column, source } of filledCells(line)) cells[column] = source.trim();
  return cells;
}
