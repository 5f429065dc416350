/**
 * What a copy of the presentation has beyond the open one. Nobody knows which of the two is newer, so nothing is taken
 * away or written over: slides, objects and words are added, and what was deleted here stays so.
 */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { countedWords } from '../outside-changes/counted-words.ts';
import { joinedWords, mergeWords, wordsIn } from '../outside-changes/merge-words.ts';
import { wordsOf } from './typed-words.ts';

/** Two records whose difference is what the copy adds, for a merge. */
export interface Additions<Record = PresentationRecord> {
  readonly base: Record;
  readonly file: Record;
}

/** @param lastKnown a slide as it last was, also one that was deleted */
export function additionsOf(
  copy: PresentationRecord,
  here: PresentationRecord,
  lastKnown: (slideId: string) => SlideRecord | undefined,
): Additions {
  const shown = new Map(here.slides.map((slide) => [slide.id, slide]));
  const before: SlideRecord[] = [];
  const after: SlideRecord[] = [];
  for (const slide of copy.slides) {
    const own = shown.get(slide.id);
    const known = lastKnown(slide.id);
    if (own) {
      const added = slideAdditions(slide, own, known ?? own);
      before.push(added.base);
      after.push(added.file);
    } else if (!known || hasNewWords(slide, known)) after.push(slide);
  }
  const comments = new Set(here.comments?.map(({ id }) => id));
  const common = copy.comments?.filter(({ id }) => comments.has(id));
  return { base: { ...copy, slides: before, ...(common && { comments: common }) }, file: { ...copy, slides: after } };
}

function hasNewWords(slide: SlideRecord, known: SlideRecord): boolean {
  const old = wordsOf(known);
  return [...wordsOf(slide)].some((word) => !old.has(word));
}

function slideAdditions(copy: SlideRecord, own: SlideRecord, known: SlideRecord): Additions<SlideRecord> {
  const isGone = (id: string) => !ownEntry(own.objects, id) && ownEntry(known.objects, id) !== undefined;
  const standing = Object.entries(copy.objects).filter(([id]) => !isGone(id));
  const both = standing.filter(([id]) => ownEntry(own.objects, id));
  const texts = Object.entries(copy.text).filter(([id]) => !isGone(id));
  const joined = texts.map(([id, words]) => [id, joinedText(ownEntry(own.text, id), words)] as const);
  const notes = joinedText(own.notes, copy.notes ?? '');
  return {
    base: {
      ...copy,
      objects: Object.fromEntries(both),
      text: own.text,
      notes: own.notes ?? '',
    },
    file: {
      ...copy,
      objects: Object.fromEntries(standing),
      text: { ...own.text, ...Object.fromEntries(joined) },
      notes,
    },
  };
}

/** A table stays as it is: its cells can't be had twice. */
function joinedText(own: string | undefined, copied: string): string {
  if (own === undefined || own.trim() === '') return copied;
  if (/^\s*\|/.test(own)) return own;
  // Somebody has gone on with the same text: what both have is taken for what they began with.
  const common = wordsIn(own, '', copied);
  const isSame = 2 * countedWords([common]).size > countedWords([copied]).size;
  return isSame ? mergeWords({ base: common, live: own, file: copied }, 'live', 'mixed') : joinedWords(own, copied);
}
