/**
 * The numbers of a chart as its table holds them in the file: `1500.3`, whatever the author typed between the digits.
 * Names of rows and columns stay as they are, also where they are numbers.
 */
import { FILE_NUMBER_RULE, FILE_READING_RULE } from '../../base/locales/number-format.ts';
import { plainDigits } from '../../base/text/plain-digits.ts';
import { mergeMarkdownTextNodes } from '../../words/rich-text/record.ts';
import { readSparseTable } from '../../words/rich-text/sparse-table.ts';
import { tableLinesOf } from '../../words/rich-text/table-lines.ts';
import { serializeVelMoraSparseTable } from '../../words/rich-text/write-table.ts';
import type { RichTextNode } from '../../words/rich-text/record.ts';
import { chartWords } from './cell-words.ts';
import { respellChartNumber } from './written-numbers.ts';

/** The same text when no number in it is spelled otherwise, or when it is no table. */
export function fileChartTable(words: string): string {
  const table = readSparseTable(tableLinesOf(words).lines);
  if ('issue' in table) return words;
  let isRespelled = false;
  const body = table.body.map((row) =>
    row.map(([column, cell]) => {
      const respelled = column > 0 ? respellTableCellNumber(cell) : cell;
      isRespelled ||= respelled !== cell;
      return [column, respelled] as const;
    }),
  );
  return isRespelled ? serializeVelMoraSparseTable({ ...table, body }) : words;
}

/** The same cell when it holds no number, or one that is spelled so. Each run of its words keeps its marks. */
function respellTableCellNumber(cell: RichTextNode): RichTextNode {
  const [words, ...more] = cell.content ?? [];
  const runs = words?.content ?? [];
  const texts = runs.map((run) => chartWords([run]));
  const written = texts.join('');
  const number = written.trim();
  const respelled = respellChartNumber(number, FILE_READING_RULE, FILE_NUMBER_RULE);
  if (!words || respelled === null || respelled === number) return cell;

  const parts = cutAlike(
    written.replace(number, () => respelled),
    texts.map(plainDigits),
  );
  if (!parts?.every((part, index) => part === texts[index] || runs[index]?.type === 'text')) return cell;
  const content = runs.map((run, index) => (parts[index] === texts[index] ? run : { ...run, text: parts[index]! }));
  return { ...cell, content: [{ ...words, content: mergeMarkdownTextNodes(content) }, ...more] };
}

/** Cuts the text where the parts of the written one end. It may lack characters of that, and have blanks more. */
function cutAlike(text: string, written: readonly string[]): string[] | undefined {
  let at = 0;
  const parts = written.map((part) => {
    const start = at;
    for (const character of part) {
      const next = text.startsWith(character, at) ? at : text.startsWith(` ${character}`, at) ? at + 1 : undefined;
      if (next !== undefined) at = next + character.length;
    }
    return text.slice(start, at);
  });
  return at === text.length ? parts : undefined;
}
