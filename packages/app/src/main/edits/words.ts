/**
 * Words as an operation gives them, put into a block of a slide. What they were before decides what stays: paragraphs,
 * rows and columns keep their ids, and the Markdown that an author typed is kept for as long as it says the same.
 */
import type { EditorNode } from '@velmora/core/words/rich-text/editor-lists';
import { giveTableIdentities } from '../../shared/document/tables/match-tracks.ts';
import { prepareWords, type WordsContent } from '../../shared/document/block-words.ts';
import { newSharedDocument } from '../../shared/document/crdt.ts';
import type { ElementRecord } from '../../shared/document/element-registry.ts';
import { SPELLING } from '../../shared/document/read-slide.ts';
import { trackListsOf } from '../../shared/document/tables/track-lists.ts';
import { deltaOf, deltaToEditorDoc } from '../../shared/document/words/delta.ts';
import { KeptSpelling } from '../../shared/document/words/kept-spelling.ts';
import { rewriteSharedText } from '../../shared/document/words/rewrite.ts';
import { fileChartTable } from '@velmora/core/objects/charts/cell-numbers';
import { presentationTextSchema } from '@velmora/core/objects/object-types';
import { coded } from '@velmora/core/messages/author-message';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import {
  encodeMarkdownPayload,
  fitsMarkdownBlock,
  MAX_MARKDOWN_BLOCK_LENGTH,
} from '@velmora/core/presentation/file/markers';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { openMarkdownFenceCloser } from '@velmora/core/words/markdown/fence-scanner';
import { editorLeafBlocks, statedId } from '@velmora/core/words/rich-text/editor-document';
import { normalizePresentationTextValue } from '@velmora/core/words/rich-text/stored-words';
import type { SlideEditContext } from './slide-edit-context.ts';
import { wordsMarkdown } from './staged-words.ts';
import type { OperationStaging } from './staging.ts';
import { followTableTracks } from './table-tracks.ts';

/** The words for an object of the kind, or why no file could hold them. */
export function readWords(value: string, type: SlideObject['type']): WordsContent {
  const words = normalizePresentationTextValue(value);
  if (openMarkdownFenceCloser(words) !== null) {
    throw new PresentationOperationRefusedError({ code: 'edit.unclosed-fence' });
  }
  const content = prepareWords(type === 'chart' ? fileChartTable(words) : words, schemaOf(type));
  refuseTooLong(wordsMarkdown(content));
  return content;
}

export function refuseTooLong(words: string): void {
  const limit = MAX_MARKDOWN_BLOCK_LENGTH;
  if (encodeMarkdownPayload(words).length < limit) return;
  throw new PresentationOperationRefusedError({ code: 'edit.text-too-long', values: { limit } });
}

function schemaOf(type: SlideObject['type']): 'rich-text' | 'table' {
  return presentationTextSchema(type) === 'table' ? 'table' : 'rich-text';
}

/** The words with the ids that their paragraphs, rows and columns have from the old ones. */
export function identifiedWords(old: WordsContent, next: WordsContent, type: SlideObject['type']): WordsContent {
  if (old.schema === 'table' && next.schema === 'table') {
    const mode = type === 'chart' ? 'category' : 'words';
    return { schema: 'table', table: giveTableIdentities(old.table, next.table, mode) };
  }
  if (old.schema === 'table' || next.schema === 'table') return next;
  return { schema: 'rich-text', editor: withParagraphsOf(old.editor, next.editor) };
}

/** Which paragraph is which is only known once the text is rewritten, so that is tried out beside the document. */
function withParagraphsOf(old: EditorNode, next: EditorNode): EditorNode {
  if (!editorLeafBlocks(old).some((block) => statedId(block) !== undefined)) return next;
  const doc = newSharedDocument();
  const text = doc.getText('words');
  doc.transact(() => {
    rewriteSharedText(text, old);
    rewriteSharedText(text, next);
  });
  const rewritten = deltaToEditorDoc(deltaOf(text));
  doc.destroy();
  return rewritten;
}

/** Plans the words of a block that the object has, with the lengths and colours of its rows and columns. */
export function stageObjectWords(
  view: SlideEditContext,
  object: SlideObject,
  block: ElementRecord,
  next: WordsContent,
): void {
  const { staged } = view;
  const old = staged.words(block);
  if (old.schema === 'table' && next.schema === 'table') {
    staged.stageTable(block, next.table);
    followTableTracks(view, object, old.table, next.table);
    return;
  }
  staged.stageWords(block, next);
  if (old.schema !== next.schema) keepTrackLists(view, object);
}

/** Words that are no table have no rows to keep anything for: the object itself holds it until they are one again. */
function keepTrackLists(view: SlideEditContext, { id, type }: SlideObject): void {
  const own = view.ownEntry(id);
  const overrides = view.overridesOf(id);
  for (const { key } of trackListsOf(type)) {
    const value = own ? view.staged.get(own, key) : overrides[key];
    if (value !== undefined) view.staged.stage([own ? [own, key, value] : view.overrideWrite(id, key, value)]);
  }
}

// Spelling

/**
 * Keeps the Markdown that was typed, as long as it says the same as the words.
 *
 * @param typed absent: what was typed earlier
 */
export function stageSpelling(staged: OperationStaging, block: ElementRecord, typed?: string): void {
  const current = staged.get(block, SPELLING);
  const spelling = typed ?? current;
  const content = staged.words(block);
  const words = wordsMarkdown(content);
  const isKept =
    typeof spelling === 'string' &&
    fitsMarkdownBlock(spelling) &&
    new KeptSpelling(spelling, content.schema).spell(words) !== words;
  const next = isKept ? spelling : undefined;
  if (next !== current) staged.stage([[block, SPELLING, next]]);
}

/** Words for something that has to be a table. */
export function readTableWords(value: string, type: 'table' | 'chart', label: string): WordsContent {
  const content = readWords(value, type);
  if (content.schema === 'table') return content;
  throw coded(new TypeError(`${label} must be a table`), { code: 'table.expected-gfm' });
}
