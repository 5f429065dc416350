/** Words of a drawing as Markdown, and tables and charts, whose words are tables too. */
import type { DrawnChart, DrawnTable } from './design.ts';

/** In a drawing each line is a paragraph; in Markdown an empty line stands between two. */
export function paragraphs(text: string): string {
  const isItem = (line: string) => /^ *(?:- |\d+\. )/.test(line);
  return text
    .split('\n')
    .filter((line) => line.trim() !== '')
    .map((line, index, lines) => (index > 0 && !(isItem(line) && isItem(lines[index - 1]!)) ? `\n${line}` : line))
    .join('\n');
}

export function tableWords({ table, align = [], strong = [] }: DrawnTable): string {
  const [head = [], ...rows] = table;
  const bold = (cells: readonly string[], row: number) =>
    strong.includes(row + 1) ? cells.map((cell) => (cell === '' ? '' : `**${cell}**`)) : cells;
  return [head, head.map((_, column) => (align[column] === 'right' ? '---:' : '---')), ...rows.map(bold)]
    .map(tableLine)
    .join('\n');
}

export function chartWords({ categories, series, unit = '' }: DrawnChart): string {
  const rows = categories.map((category, index) => [
    category,
    ...series.map(({ values }) => (values[index] === undefined ? '' : `${values[index]}${unit}`)),
  ]);
  const head = ['', ...series.map(({ name }) => name)];
  return [head, head.map((_, column) => (column === 0 ? '---' : '---:')), ...rows].map(tableLine).join('\n');
}

function tableLine(cells: readonly string[]): string {
  return `| ${cells.join(' | ')} |`;
}

/** How wide the columns of a table are that fills the frame: as the drawing says, or by their longest words. */
export function columnWidths({ table, widths }: DrawnTable, width: number): number[] {
  const columns = table[0] ?? [];
  // Many columns leave little to each: a long head breaks sooner than a short name.
  const [least, most] = columns.length > 4 ? [13, 15] : [9, 28];
  const shares =
    widths ??
    columns.map((_, column) => Math.min(most, Math.max(least, ...table.map((row) => row[column]?.length ?? 0))) + 3);
  const total = shares.reduce((sum, share) => sum + share, 0);
  const whole = shares.map((share) => Math.floor((width * share) / total));
  return whole.map((each, column) => (column === 0 ? each + width - whole.reduce((sum, one) => sum + one, 0) : each));
}
