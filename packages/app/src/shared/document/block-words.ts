/**
 * The words of a text block in the shared document. They stand there as their Markdown until the conversions of `words/`
 * and `tables/` are there, so letters merge, but formatting and table cells don't yet.
 */
import type { SharedText } from './crdt.ts';
import { elementContextOf, type ElementRecord, type ElementRegistry } from './element-registry.ts';
import { type EntityMap, notesOf } from './layout.ts';

export interface WordsContent {
  readonly schema: 'rich-text' | 'table';
  readonly markdown: string;
}

export function prepareWords(markdown: string, schema: WordsContent['schema']): WordsContent {
  return { schema, markdown };
}

export function writeBlockWords(
  record: ElementRecord,
  content: WordsContent,
  _trackId?: (axis: 'row' | 'column', index: number) => string,
): void {
  write(elementContextOf(record)!.registry.words(record), content.markdown);
}

export function readBlockMarkdown(registry: ElementRegistry, record: ElementRecord): string {
  return registry.words(record).toString();
}

export function writeNotesMarkdown(slide: EntityMap, markdown: string): void {
  write(notesOf(slide)!, markdown);
}

export function readNotesMarkdown(slide: EntityMap): string {
  return notesOf(slide)?.toString() ?? '';
}

function write(text: SharedText, markdown: string): void {
  text.delete(0, text.length);
  text.insert(0, markdown);
}
