/** Both files of a presentation, written from its record. */
import { drained } from '../../base/resumable.ts';
import type { PresentationRecord } from './records.ts';
import { presentationJsonText, writePresentationJson, type SlideJsonWriter } from './write-json-member.ts';
import { markdownOfPieces, writeMarkdownPages, type PageWriter } from './write-markdown-member.ts';

export interface PresentationPair {
  readonly jsonText: string;
  readonly markdownText: string;
}

export interface PairWriting {
  /** The identity of a copy. */
  readonly id?: string;
  /** How slides are written, for who keeps what was written of them: a `SlidePageCache` gives both. */
  readonly writeSlide?: SlideJsonWriter | undefined;
  readonly writePage?: PageWriter | undefined;
}

export function writePresentationPair(
  presentation: PresentationRecord,
  { id = presentation.id, writeSlide, writePage }: PairWriting = {},
): PresentationPair {
  const written = id === presentation.id ? presentation : { ...presentation, id };
  return {
    jsonText: presentationJsonText(drained(writePresentationJson(written, writeSlide))),
    markdownText: markdownOfPieces(writeMarkdownPages(written, writePage)),
  };
}
