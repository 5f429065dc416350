/**
 * The words of a text block in the shared document: a text with blocks and marks, or a table cell by cell. Both are
 * brought to new words with the smallest change, so that what others type meanwhile stays in its place.
 */
import { editorDocumentToMarkdown, markdownToEditorDocument } from '@velmora/core/words/rich-text/editor-document';
import type { EditorNode } from '@velmora/core/words/rich-text/editor-lists';
import type { SharedText } from './crdt.ts';
import { elementContextOf, type ElementRecord, type ElementRegistry, FILL_TYPE } from './element-registry.ts';
import { readSequenceValues } from './entity-values.ts';
import { type EntityMap, notesOf } from './layout.ts';
import { readGridTable, writeTableEdit } from './tables/grid.ts';
import { giveTableIdentities } from './tables/match-tracks.ts';
import { readTableMarkdown, tableMarkdown, type TableWords } from './tables/table-words.ts';
import { deltaOf, deltaToEditorDoc } from './words/delta.ts';
import { rewriteSharedText } from './words/rewrite.ts';

export type WordsContent =
  | { readonly schema: 'rich-text'; readonly editor: EditorNode }
  | { readonly schema: 'table'; readonly table: TableWords };

/** Words that should be a table and aren't one are kept as text. */
export function prepareWords(markdown: string, schema: WordsContent['schema']): WordsContent {
  // These ids are the same in every copy that is built from the same files.
  const table = schema === 'table' ? readTableMarkdown(markdown, (axis, index) => `${axis}-${index + 1}`) : undefined;
  return table ? { schema: 'table', table } : { schema: 'rich-text', editor: markdownToEditorDocument(markdown) };
}

/** Runs inside a transaction. */
export function writeBlockWords(record: ElementRecord, content: WordsContent, generation?: number): void {
  const registry = elementContextOf(record)?.registry;
  const element = registry?.elementOf(record);
  if (!registry || !element) throw new Error("A block's words are written once the block is in the document");
  const current = generation ?? registry.generation(record);
  if (content.schema === 'rich-text') {
    const at = tableOf(registry, record, current) ? registry.startGeneration(record) : current;
    rewriteSharedText(registry.words(record, at), content.editor);
    return;
  }

  if (element.isHeldByName) throw new Error('Words by name are rich text');
  const old = tableOf(registry, record, current);
  if (old) {
    const next = giveTableIdentities(old, content.table, isChart(record) ? 'category' : 'words');
    writeTableEdit(registry.grid(record, current)!, old, next);
    return;
  }
  const isUsed = registry.isFilled(record, 'words', current) || registry.isFilled(record, 'grid', current);
  const at = isUsed ? registry.startGeneration(record) : current;
  writeTableEdit(registry.grid(record, at)!, undefined, content.table);
  if (at > 0 && element.inc.kind === 'themed') registry.renew(record, at);
}

function isChart(record: ElementRecord): boolean {
  const { type, [FILL_TYPE]: filled = type } = readSequenceValues(record);
  return filled === 'chart';
}

function tableOf(registry: ElementRegistry, record: ElementRecord, generation: number): TableWords | undefined {
  if (!registry.isFilled(record, 'grid', generation)) return undefined;
  const grid = registry.grid(record, generation);
  return grid && readGridTable(grid);
}

/** The words as they are, so that a copy has the same paragraphs, rows and columns. */
export function readBlockWords(registry: ElementRegistry, record: ElementRecord): WordsContent {
  const generation = registry.generation(record);
  const table = tableOf(registry, record, generation);
  if (table) return { schema: 'table', table };
  const text = registry.isFilled(record, 'words', generation) ? registry.words(record, generation) : undefined;
  return { schema: 'rich-text', editor: text ? deltaToEditorDoc(deltaOf(text)) : markdownToEditorDocument('') };
}

export function readBlockMarkdown(registry: ElementRegistry, record: ElementRecord): string {
  const generation = registry.generation(record);
  const table = tableOf(registry, record, generation);
  if (table) return tableMarkdown(table);
  return registry.isFilled(record, 'words', generation) ? readTextMarkdown(registry.words(record, generation)) : '';
}

/** Of a slide that the document holds. */
export function writeNotesMarkdown(slide: EntityMap, markdown: string): void {
  rewriteSharedText(notesOf(slide)!, markdownToEditorDocument(markdown));
}

export function readNotesMarkdown(slide: EntityMap): string {
  const notes = notesOf(slide);
  return notes ? readTextMarkdown(notes) : '';
}

function readTextMarkdown(text: SharedText): string {
  return text.length === 0 ? '' : editorDocumentToMarkdown(deltaToEditorDoc(deltaOf(text)));
}
