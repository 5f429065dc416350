/** Slides that one of the two files lacked, and that were joined from what is known here. See `half-pairs.ts`. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { readTableMarkdown } from '../../shared/document/tables/table-words.ts';
import { wordsIn } from '../outside-changes/merge-words.ts';
import { slidesOf } from './changes-since.ts';

/**
 * A slide that `slides.md` lacked was joined from what was known here: nobody who wrote that file had its words, or knew
 * its place. Who writes these very words now had them from before.
 */
export function withWordsSaidIn(
  record: PresentationRecord,
  said: PresentationRecord,
  now: PresentationRecord,
): PresentationRecord {
  const named = slidesOf(said);
  const isNamed = ({ id }: SlideRecord): boolean => named.has(id);
  if (record.slides.every(isNamed)) return record;
  const joined = record.slides.filter((slide) => !isNamed(slide));
  const written = slidesOf(now);
  const bare = joined.map(({ notes: _notes, ...slide }): SlideRecord => {
    const theirs = written.get(slide.id)?.text;
    const common = Object.entries(slide.text).flatMap(([id, words]) => {
      const others = ownEntry(theirs, id);
      return others === undefined || readTableMarkdown(words) ? [] : [[id, wordsIn(words, '', others)] as const];
    });
    return { ...slide, text: Object.fromEntries(common) };
  });
  return { ...record, slides: [...record.slides.filter(isNamed), ...bare] };
}
