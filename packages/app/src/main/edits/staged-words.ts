/** Words that are planned: of text blocks, tables among them, and the speaker notes of slides. */
import { editorDocumentToMarkdown } from '@velmora/core/words/rich-text/editor-document';
import {
  prepareWords,
  readBlockMarkdown,
  readBlockWords,
  type WordsContent,
  writeBlockWords,
  writeNotesMarkdown,
} from '../../shared/document/block-words.ts';
import { type ElementRecord, type ElementRegistry, slideIdOfType } from '../../shared/document/element-registry.ts';
import type { EntityMap } from '../../shared/document/layout.ts';
import { writeTableEdit } from '../../shared/document/tables/grid.ts';
import { tableMarkdown, type TableWords } from '../../shared/document/tables/table-words.ts';

interface BlockWords {
  readonly content: WordsContent;
  /** The block begins anew instead of having its old words changed. */
  readonly isFresh: boolean;
  /** Rows and columns of the table are those of the block's own table that have the same ids. */
  readonly keepsTracks?: boolean;
}

export class StagedWords {
  readonly #registry: (slideId: string) => ElementRegistry;
  /**
   * One entry for each block: staging it again replaces its content, so only the last words are
   * written.
   */
  readonly #blocks = new Map<ElementRecord, BlockWords>();
  readonly #notes = new Map<EntityMap, string>();

  constructor(registry: (slideId: string) => ElementRegistry) {
    this.#registry = registry;
  }

  has(block: ElementRecord): boolean {
    return this.#blocks.has(block);
  }

  /** The words that the block will have. */
  of(block: ElementRecord): WordsContent {
    // Planned words hide the stored ones. A block that is neither planned here nor in the document
    // reads as empty rich text.
    const staged = this.#blocks.get(block);
    if (staged) return staged.content;
    const registry = this.#standingIn(block);
    return registry ? readBlockWords(registry, block) : prepareWords('', 'rich-text');
  }

  markdown(block: ElementRecord): string {
    const staged = this.#blocks.get(block);
    if (staged) return wordsMarkdown(staged.content);
    const registry = this.#standingIn(block);
    return registry ? readBlockMarkdown(registry, block) : '';
  }

  /** Where the document has the block; nothing for one that is only planned. */
  #standingIn(block: ElementRecord): ElementRegistry | undefined {
    // An entity that is only planned has no document yet, so its slide isn't looked up from it.
    const slideId = block.doc === null ? undefined : slideIdOfType(block);
    return slideId === undefined ? undefined : this.#registry(slideId);
  }

  stage(block: ElementRecord, content: WordsContent): void {
    // Freshness outlasts later stagings: after `stageFresh`, a plain `stage` changes the words but
    // still begins the block anew. `keepsTracks` isn't carried over, because the new content
    // needn't have the rows and columns of the block's own table.
    this.#blocks.set(block, { content, isFresh: this.#blocks.get(block)?.isFresh === true });
  }

  stageFresh(block: ElementRecord, content: WordsContent): void {
    this.#blocks.set(block, { content, isFresh: true });
  }

  stageTable(block: ElementRecord, table: TableWords): void {
    const { isFresh = false } = this.#blocks.get(block) ?? {};
    this.#blocks.set(block, { content: { schema: 'table', table }, isFresh, keepsTracks: true });
  }

  notes(slide: EntityMap): string | undefined {
    // Undefined means that no notes are planned, while an empty string plans empty ones. The
    // reader of `OperationStaging` relies on the difference.
    return this.#notes.get(slide);
  }

  stageNotes(slide: EntityMap, markdown: string): void {
    this.#notes.set(slide, markdown);
  }

  /** @param created blocks that are planned themselves */
  changeNothing(created: Pick<ReadonlyMap<unknown, unknown>, 'has'>): boolean {
    // Words are compared as Markdown. A fresh block counts as a change even with equal words,
    // since its old content is to be left behind.
    const isSame = ([block, { content, isFresh }]: readonly [ElementRecord, BlockWords]) =>
      !isFresh && wordsMarkdown(content) === readBlockMarkdown(this.#standingIn(block)!, block);
    // Planned notes count as a change without being compared. Created blocks are passed over here:
    // `OperationStaging` judges by itself whether they are kept.
    return this.#notes.size === 0 && Array.from(this.#blocks).every((entry) => created.has(entry[0]) || isSame(entry));
  }

  /** @param made the records that stand for new blocks now */
  commitBlocks(made: ReadonlyMap<unknown, ElementRecord>): void {
    for (const [block, words] of this.#blocks) {
      const record = made.get(block) ?? block;
      if (record.doc !== null) this.#write(record, words, made.has(block));
    }
  }

  commitNotes(): void {
    // A planned slide that was left out again never joined the document, so its notes are skipped.
    for (const [slide, markdown] of this.#notes) if (slide.doc !== null) writeNotesMarkdown(slide, markdown);
  }

  #write(record: ElementRecord, { content, isFresh, keepsTracks }: BlockWords, isNew: boolean): void {
    const registry = this.#registry(slideIdOfType(record)!);
    // A record that was just made has no earlier words to leave behind.
    if (isFresh && !isNew) registry.startGeneration(record);
    // The block's table is read only now, at the time of writing, so that the edit is worked out
    // against what it holds at this point. If either side isn't a table, the words are written as
    // a whole.
    const old = keepsTracks && content.schema === 'table' ? readBlockWords(registry, record) : undefined;
    if (content.schema === 'table' && old?.schema === 'table') {
      writeTableEdit(registry.grid(record)!, old.table, content.table);
    } else {
      writeBlockWords(record, content);
    }
  }
}

export function wordsMarkdown(content: WordsContent): string {
  return content.schema === 'table' ? tableMarkdown(content.table) : editorDocumentToMarkdown(content.editor);
}
