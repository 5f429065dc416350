/** What other applications and plain fields get of copied objects: lines, and tables as spreadsheets read them. */
import { FILE_READING_RULE, localeNumberRule, type NumberRule } from '@velmora/core/base/locales/number-format';
import { cellWords, chartWords } from '@velmora/core/objects/charts/cell-words';
import { SCENE_MARK_TAGS } from '@velmora/core/markup/text/inline-runs';
import { respellChartNumber } from '@velmora/core/objects/charts/written-numbers';
import { BASELINE_TAGS } from '@velmora/core/words/markdown/inline-stretches';
import { isMarkdownLinkMark } from '@velmora/core/words/rich-text/marks';
import type { RichTextNode, TextMark } from '@velmora/core/words/rich-text/record';
import { drawnSemanticTree, sharedTable } from '@velmora/core/words/rich-text/semantic-tree';
import { semanticPlainText, textSourceBlocks } from '@velmora/core/words/rich-text/text-blocks';
import { leadsOutside } from '../../../rich-text-editor/schema/marks.ts';
import { textOfGrid } from '../../../rich-text-editor/table/pasted-cells.ts';
import type { ClipboardObject } from './clipboard-object.ts';
import { NUMBERS_ATTRIBUTE } from './pasted-table.ts';

/** @param rule how the presentation writes the numbers of its charts */
export function copiedWords(objects: readonly Copied[], rule: NumberRule): string {
  return objects
    .map((object) => {
      const cells = cellsOf(object, rule);
      return cells
        ? textOfGrid(cells.map((row) => row.map((cell) => chartWords(cell).trim())))
        : linesOf(object.text ?? '');
    })
    .filter(Boolean)
    .join('\n');
}

/** A table or chart that is copied alone, as a page. It says how its numbers are written, so that nobody has to guess. */
export function copiedTable([object, ...others]: readonly Copied[], locale: string): string | undefined {
  const rows = object && others.length === 0 ? cellsOf(object, localeNumberRule(locale)) : undefined;
  if (!rows) return undefined;
  const table = document.implementation.createHTMLDocument('').createElement('table');
  table.lang = locale;
  if (object!.type === 'chart') table.setAttribute(NUMBERS_ATTRIBUTE, locale); // a table may hold words from anywhere
  for (const cells of rows) {
    const row = table.insertRow();
    for (const cell of cells) row.insertCell().append(...cell.map(shownNodes));
  }
  return table.outerHTML;
}

type Copied = Pick<ClipboardObject, 'type' | 'text'>;

/** The words of the cells. Nothing for what has none. */
function cellsOf(
  { type, text = '' }: Copied,
  rule: NumberRule,
): readonly (readonly (readonly RichTextNode[])[])[] | undefined {
  const { table } = type === 'table' || type === 'chart' ? sharedTable(text) : {};
  return table?.content?.map(({ content: cells = [] }, row) =>
    cells.map((cell, column) => {
      const words = cellWords(cell);
      const isValue = type === 'chart' && row > 0 && column > 0;
      const shown = isValue ? respellChartNumber(words, FILE_READING_RULE, rule, 'as written') : null;
      return shown === null ? (cell.content?.[0]?.content ?? []) : [{ type: 'text', text: shown }];
    }),
  );
}

const MARK_TAGS = { ...BASELINE_TAGS, ...SCENE_MARK_TAGS };

function shownNodes(node: RichTextNode): Node | string {
  if (node.type === 'hardBreak') return document.createElement('br');
  return (node.marks ?? []).reduce<Node | string>(
    (words, mark) => {
      const element = typeof mark === 'string' ? document.createElement(MARK_TAGS[mark]) : linkElement(mark);
      element?.append(words);
      return element ?? words;
    },
    semanticPlainText([node]),
  );
}

/** Nothing for marks that only this application knows. */
function linkElement(mark: TextMark): HTMLElement | undefined {
  if (!isMarkdownLinkMark(mark) || !leadsOutside(mark.href)) return undefined;
  const link = document.createElement('a');
  link.setAttribute('href', mark.href);
  return link;
}

function linesOf(words: string): string {
  const blocks = textSourceBlocks(drawnSemanticTree(words));
  return blocks.flatMap(({ nodes, text }) => (chartWords(nodes) || text).trim() || []).join('\n');
}
