/** Slides that one of the two files lacked, and that were joined from what is known here. See `half-pairs.ts`. */
import { namedRecord, ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import type { CompositeReading } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { readTableMarkdown } from '../../../shared/document/tables/table-words.ts';
import type { PairMember } from '../../collaboration/cloud-drives/conflict-names.ts';
import { wordsIn } from '../../outside-changes/merge-words.ts';
import { slidesOf } from './changes-since.ts';

/** The record without them: whoever wrote the file may never have had them. */
export function withoutJoined(record: PresentationRecord, said: PresentationRecord): PresentationRecord {
  const named = slidesOf(said);
  const isNamed = ({ id }: SlideRecord): boolean => named.has(id);
  return record.slides.every(isNamed) ? record : { ...record, slides: record.slides.filter(isNamed) };
}

/**
 * A slide that `slides.md` lacked was joined from what was known here: nobody who wrote that file had its words, or knew
 * its place. Who writes these very words now had them from before.
 */
export function withWordsSaidIn(
  record: PresentationRecord,
  said: PresentationRecord,
  now: PresentationRecord,
): PresentationRecord {
  const others = withoutJoined(record, said);
  if (others === record) return record;
  const [named, written] = [slidesOf(said), slidesOf(now)];
  const joined = record.slides.filter(({ id }) => !named.has(id));
  const bare = joined.map((slide) => withCommonWords(slide, written.get(slide.id)));
  return { ...record, slides: [...others.slides, ...bare] };
}

export interface JoinedFiles {
  /** What the files said when they were last read or saved here. */
  readonly known: PresentationRecord;
  /** What they say now, with the slides that were joined. */
  readonly file: PresentationRecord;
  /** The slides that each of them names now. */
  readonly named: Readonly<Record<PairMember, ReadonlySet<string>>>;
  /** Somebody else wrote `slides.md`. */
  readonly areWordsNew: boolean;
}

/**
 * What one of the files lacks of a slide was joined from what is known here, and whoever wrote that file changed nothing of
 * it. It may be so new that he had never read it.
 *
 * @param read what he had read
 */
export function withPartsFromHere(
  read: PresentationRecord,
  { known, file, named, areWordsNew }: JoinedFiles,
): PresentationRecord {
  const [had, stood] = [slidesOf(read), slidesOf(known)];
  const changed = new Map<string, SlideRecord>();
  for (const slide of file.slides) {
    const { id } = slide;
    const before = had.get(id) ?? stood.get(id);
    if (!before) continue;
    let part = had.get(id);
    if (!named.markdown.has(id)) part = withWordsOfSlide(before, slide);
    else if (!named.json.has(id)) part = areWordsNew ? (part ?? withCommonWords(slide, before)) : slide;
    if (part && part !== had.get(id)) changed.set(id, part);
  }
  if (changed.size === 0) return read;
  const slides = read.slides.map((slide) => changed.get(slide.id) ?? slide);
  for (const [index, { id }] of file.slides.entries()) {
    if (!changed.has(id) || had.has(id)) continue;
    const before = slides.findIndex((slide) => slide.id === file.slides[index - 1]?.id);
    slides.splice(before + 1, 0, changed.get(id)!);
  }
  return { ...read, slides };
}

export const slidesNamedIn = ({ record, markdown }: CompositeReading): JoinedFiles['named'] => ({
  json: new Set(record?.slides.map(({ id }) => id)),
  markdown: new Set(markdown.blocks.map(({ slideId }) => slideId)),
});

function withWordsOfSlide(slide: SlideRecord, { text, notes }: SlideRecord): SlideRecord {
  if (sameData([slide.text, slide.notes], [text, notes])) return slide;
  const { notes: _notes, ...rest } = slide;
  return { ...rest, text, ...(notes !== undefined && { notes }) };
}

/** The slide with only those of its words that the other one has as well. */
function withCommonWords({ notes, ...slide }: SlideRecord, other: SlideRecord | undefined): SlideRecord {
  const text = Object.entries(slide.text).flatMap(([id, words]) => {
    const others = ownEntry(other?.text, id);
    return others === undefined || readTableMarkdown(words) ? [] : [[id, wordsIn(words, '', others)] as const];
  });
  const common = notes && other?.notes && wordsIn(notes, '', other.notes);
  return { ...slide, text: namedRecord(text), ...(common && { notes: common }) };
}
