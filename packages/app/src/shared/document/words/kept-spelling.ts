/**
 * The Markdown of a text block as its author wrote it. The shared document holds the words alone; as long as they say
 * the same as the author's lines, those lines are what is written back and what an outline shows.
 */
import { fitsMarkdownBlock } from '@velmora/core/presentation/file/markers';
import { openMarkdownFenceCloser } from '@velmora/core/words/markdown/fence-scanner';
import { canonicalEditorMarkdown } from '@velmora/core/words/rich-text/editor-document';
import {
  readRichText,
  spellingWithoutParagraphIds,
  spellingWithParagraphIds,
  withParagraphIds,
} from '@velmora/core/words/rich-text/paragraph-id-spelling';
import { MarkdownTableError } from '@velmora/core/words/rich-text/table-issue';

/** A spelling, and the words that it is read as; none for a table that isn't sound. */
interface ReadSpelling {
  readonly spelling: string;
  readonly words: string | undefined;
}

/** Reading a spelling takes long, so each answer is worked out once, and the last one is remembered. */
export class KeptSpelling {
  readonly spelling: string;
  readonly schema: 'rich-text' | 'table';
  readonly #spell = remembered((words: string) => this.#spelled(words));
  readonly #type = remembered((words: string) => this.#typed(words));
  #whole: ReadSpelling | undefined;
  #withoutIds: ReadSpelling | undefined;

  constructor(spelling: string, schema: 'rich-text' | 'table') {
    this.spelling = spelling;
    this.schema = schema;
  }

  /** Whether the spelling stands for the words and is another one than theirs. */
  readsAs(words: string): boolean {
    this.#whole ??= this.#read(this.spelling);
    return standsFor(this.#whole, words);
  }

  /** The Markdown to write for the words. */
  spell(words: string): string {
    return this.#spell(words);
  }

  /** The author's spelling for words that somebody typed, without ids; none when it says something else. */
  typed(words: string): string | undefined {
    return this.#type(words);
  }

  #spelled(words: string): string {
    if (this.readsAs(words)) return this.spelling;
    if (!this.#hasIds(words) && !this.#hasIds(this.spelling)) return words;
    const spelled = spellingWithParagraphIds(this.spelling, words);
    const isKept = spelled !== undefined && openMarkdownFenceCloser(spelled) === null && fitsMarkdownBlock(spelled);
    return isKept ? spelled : words;
  }

  #typed(words: string): string | undefined {
    const compared = this.#hasIds(words) ? withParagraphIds(readRichText(words), []) : words;
    this.#withoutIds ??= this.#read(
      this.#hasIds(this.spelling) ? (spellingWithoutParagraphIds(this.spelling) ?? this.spelling) : this.spelling,
    );
    return standsFor(this.#withoutIds, compared) ? this.#withoutIds.spelling : undefined;
  }

  /** Only rich text has paragraphs with ids. */
  #hasIds(markdown: string): boolean {
    return this.schema === 'rich-text' && markdown.includes('<!--');
  }

  #read(spelling: string): ReadSpelling {
    try {
      return { spelling, words: canonicalEditorMarkdown(spelling, this.schema) };
    } catch (error) {
      if (error instanceof MarkdownTableError) return { spelling, words: undefined };
      throw error;
    }
  }
}

/** Behind a code block that nothing closes, other words would be code. */
function standsFor(read: ReadSpelling, words: string): boolean {
  return read.words === words && read.spelling !== words && openMarkdownFenceCloser(read.spelling) === null;
}

function remembered<Answer>(answerTo: (question: string) => Answer): (question: string) => Answer {
  let last: { readonly question: string; readonly answer: Answer } | undefined;
  return (question) => {
    if (last?.question !== question) last = { question, answer: answerTo(question) };
    return last.answer;
  };
}
