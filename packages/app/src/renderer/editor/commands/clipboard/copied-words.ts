/** What other applications and plain fields get of copied objects: lines, and tables as spreadsheets read them. */
import { FILE_READING_RULE, type NumberRule } from '@velmora/core/base/locales/number-format';
import { respellChartNumber } from '@velmora/core/objects/charts/written-numbers';
import { drawnSemanticTree, sharedTable } from '@velmora/core/words/rich-text/semantic-tree';
import { semanticPlainText, textSourceBlocks } from '@velmora/core/words/rich-text/text-blocks';
import { textOfGrid } from '../../../rich-text-editor/table/pasted-cells.ts';
import type { ClipboardObject } from './clipboard-object.ts';

/** @param rule how the presentation writes the numbers of its charts */
export function copiedWords(objects: readonly Pick<ClipboardObject, 'type' | 'text'>[], rule: NumberRule): string {
  return objects
    .map(({ type, text = '' }) => {
      const { table } = type === 'table' || type === 'chart' ? sharedTable(text) : {};
      if (!table) return linesOf(text);
      const grid = (table.content ?? []).map(({ content: cells = [] }) =>
        cells.map(({ content = [] }) => semanticPlainText(content).trim()),
      );
      const shown = (words: string) => respellChartNumber(words, FILE_READING_RULE, rule, 'as written') ?? words;
      return textOfGrid(type === 'chart' ? grid.map((row) => row.map(shown)) : grid);
    })
    .filter(Boolean)
    .join('\n');
}

function linesOf(words: string): string {
  const blocks = textSourceBlocks(drawnSemanticTree(words));
  return blocks.flatMap(({ text }) => text.trim() || []).join('\n');
}
