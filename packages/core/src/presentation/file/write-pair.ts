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
import { markdownOfPieces, writeMarkdownPages, type PageWriter } from './write-markdown-member.ts';

export interface PresentationPair {
  readonly jsonText: string;
  readonly markdownText: string;
}

export interface WrittenPair extends PresentationPair {
  readonly json: WrittenJson;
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
  readonly markdown = new LastText();
  #json: WrittenJson | undefined;

  json(pieces: JsonMemberPieces): WrittenJson {
    if (!this.#json || changedSlides(this.#json.pieces, pieces)?.length !== 0) this.#json = writtenJson(pieces);
    return this.#json;
  }
}

class LastText {
  #pieces: readonly string[] | undefined;
  #text = '';

  of(pieces: readonly string[], join: () => string): string {
    const last = this.#pieces;
    if (last?.length !== pieces.length || !pieces.every((piece, at) => piece === last[at])) {
      this.#text = join();
      this.#pieces = pieces;
    }
    return this.#text;
  }
}

export function writePresentationPair(presentation: PresentationRecord, writing: PairWriting = {}): PresentationPair {
  const { jsonText, markdownText } = writtenPair(presentation, writing);
  return { jsonText, markdownText };
}

/** The same for who may not need the text of `presentation.velc`. */
export function writtenPair(
  presentation: PresentationRecord,
  { id = presentation.id, writeSlide, writePage, last = new LastTexts() }: PairWriting = {},
): WrittenPair {
  const written = id === presentation.id ? presentation : { ...presentation, id };
  const json = last.json(drained(writePresentationJson(written, writeSlide)));
  const pages = writeMarkdownPages(written, writePage);
  return {
    json,
    get jsonText() {
      return json.text;
    },
    markdownText: last.markdown.of(
      pages.map(({ text }) => text),
      () => markdownOfPieces(pages),
    ),
  };
}
