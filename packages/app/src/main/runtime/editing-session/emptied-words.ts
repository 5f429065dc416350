/**
 * A colleague empties the text in which the author writes, or writes something else there. The text itself still stands, so
 * that he writes on; what was in it a version keeps, and he is told.
 */
import { changedStretch } from '@velmora/core/base/text/changed-stretch';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { TextPlace } from '../../../shared/contracts/runtime-edits.ts';
import { SharedText, type Transaction } from '../../../shared/document/crdt.ts';
import { isLive } from '../../../shared/document/element-registry.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import type { DocumentHost } from '../../documents/document-host.ts';
import { countedWords } from '../../outside-changes/counted-words.ts';
import { areWordsGone } from './lost-words.ts';
import { textPlaceOf } from './text-place.ts';

export interface EmptiedWordsParts {
  readonly host: DocumentHost;
  /** Whether the author is still there. */
  readonly isAt: (place: TextPlace) => boolean;
  readonly report: (error: unknown) => void;
}

export class EmptiedWords {
  readonly #parts: EmptiedWordsParts;
  /** Where he typed last. */
  #written: TextPlace | undefined;
  /** The presentation before a colleague's change. */
  #before: PresentationRecord | undefined;

  constructor(parts: EmptiedWordsParts) {
    this.#parts = parts;
    this.follow();
  }

  /** Follows the document that the host has now. */
  follow(): void {
    const { core, handles } = this.#parts.host;
    handles.doc.on('beforeTransaction', ({ origin }: Transaction) => {
      this.#before = this.#written && origin === ORIGINS.room ? core.document : undefined;
    });
  }

  note({ changed, origin }: Transaction): void {
    if (origin === ORIGINS.historyMirror) {
      const typed = [...changed.keys()].find((type) => type instanceof SharedText);
      this.#written = (typed && textPlaceOf(typed)) ?? this.#written;
    }
    const [place, before] = [this.#written, this.#before];
    if (!place || !before) return;
    const { host, isAt, report } = this.#parts;
    if (isGone(host, place) || !isEmptied(textAt(before, place), textAt(host.core.document, place))) return;
    this.#written = undefined;
    if (isAt(place)) host.lane.enqueue('content', () => host.keepUnseen(before, (document) => document)).catch(report);
  }
}

/** Whoever had the words of a deleted slide or object open hears of that. */
const isGone = ({ handles }: DocumentHost, { slideId, objectId }: TextPlace): boolean =>
  objectId === undefined ? !isLive(handles.slides.get(slideId)) : areWordsGone(handles, { slideId, objectId });

function textAt({ slides }: PresentationRecord, { slideId, objectId }: TextPlace): string {
  const slide = slides.find(({ id }) => id === slideId);
  const words = (objectId === undefined ? slide?.notes : slide?.text[objectId]) ?? '';
  return words.replaceAll('&#32;', ' '); // a blank at the end of an item
}

/** A few letters may be left that were on their way. What was only formatted or moved is still there. */
function isEmptied(old: string, now: string): boolean {
  if (old === now) return false;
  const [were, are] = [old, now].map(lettersOf) as [string, string];
  const { start, end } = changedStretch(were, are);
  if (end - start <= MOST * were.length) return false;
  const [words, left] = [countedWords([old]), countedWords([now])];
  return [...words].filter((word) => !left.has(word)).length > MOST * words.size;
}

/** What share of a text is all of it, but for those letters. */
const MOST = 0.75;

const lettersOf = (markdown: string): string => markdown.replace(/[^\p{L}\p{M}\p{N}]+/gu, '');
