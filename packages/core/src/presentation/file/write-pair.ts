/** Both files of a presentation, written from its record. */
import { drained } from '../../base/resumable.ts';
import type { PresentationRecord } from './records.ts';
import {
  changedSlides,
  type JsonMemberPieces,
  type SlideJsonWriter,
  writePresentationJson,
  type WrittenJson,
  writtenJson,
} from './write-json-member.ts';
import {
  type MarkdownPiece,
  type PageWriter,
  writeMarkdownPages,
  type WrittenMarkdown,
  writtenMarkdown,
} from './write-markdown-member.ts';

export interface PresentationPair {
  readonly jsonText: string;
  readonly markdownText: string;
}

export interface WrittenPair extends PresentationPair {
  readonly json: WrittenJson;
  readonly markdown: WrittenMarkdown;
}

export interface PairWriting {
  /** The identity of a copy. */
  readonly id?: string;
  /** How slides are written, for who keeps what was written of them: a `SlidePageCache` gives both. */
  readonly writeSlide?: SlideJsonWriter | undefined;
  readonly writePage?: PageWriter | undefined;
  /** The texts that were written last, for who writes again and again. */
  readonly last?: LastTexts | undefined;
}

/** A file of the same pieces is the very same text: to put a long one together costs more than to write a slide. */
export class LastTexts {
  #json: WrittenJson | undefined;
  #markdown: WrittenMarkdown | undefined;

  json(pieces: JsonMemberPieces): WrittenJson {
    if (!this.#json || changedSlides(this.#json.pieces, pieces)?.length !== 0) this.#json = writtenJson(pieces);
    return this.#json;
  }

  markdown(pieces: readonly MarkdownPiece[]): WrittenMarkdown {
    const written = writtenMarkdown(pieces);
    if (!this.#markdown?.text.equals(written.text)) this.#markdown = written;
    return this.#markdown;
  }
}

export function writePresentationPair(presentation: PresentationRecord, writing: PairWriting = {}): PresentationPair {
  const { jsonText, markdownText } = writtenPair(presentation, writing);
  return { jsonText, markdownText };
}

/** The same for who may not need the whole texts. */
export function writtenPair(
  presentation: PresentationRecord,
  { id = presentation.id, writeSlide, writePage, last = new LastTexts() }: PairWriting = {},
): WrittenPair {
  const written = id === presentation.id ? presentation : { ...presentation, id };
  const json = last.json(drained(writePresentationJson(written, writeSlide)));
  const markdown = last.markdown(writeMarkdownPages(written, writePage));
  return {
    json,
    markdown,
    get jsonText() {
      return json.text;
    },
    get markdownText() {
      return String(markdown.text);
    },
  };
}
