/**
 * A program that writes an older copy of the files takes out of them what people have typed since. Each of their windows
 * puts that back with its next save, and to the others it would seem to be new: they have it already, and had it twice.
 */
import { namedRecord, ownEntry } from '@velmora/core/base/data/plain-data';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { readTableMarkdown } from '../../../shared/document/tables/table-words.ts';
import { mergeWords, type Versions, wordsIn } from '../../outside-changes/merge-words.ts';
import { slidesOf } from './changes-since.ts';

/**
 * What the program wrote, with the words that were in the files by then: as a colleague saves it who has nothing to add.
 *
 * @param versions `base`: what the program had read. `live`: what the files said before it wrote
 */
export function withLaterWords({ base, live, file }: Versions<PresentationRecord>): PresentationRecord {
  const [read, later] = [slidesOf(base), slidesOf(live)];
  const slides = file.slides.map((slide) => {
    const [before, known] = [read.get(slide.id), later.get(slide.id)];
    if (!known || known === slide || known === before) return slide;
    const text = Object.entries(slide.text).map(([id, words]) => {
      const versions = { base: ownEntry(before?.text, id) ?? '', live: ownEntry(known.text, id) ?? words, file: words };
      const isTable = Object.values(versions).some((each) => readTableMarkdown(each) !== undefined);
      return [id, isTable ? words : mergeWords(versions, 'file')] as const;
    });
    return { ...slide, text: namedRecord(text) };
  });
  return { ...file, slides };
}

/**
 * As much of that as a colleague had who has saved his files over the program's. He may not have read the newest save
 * from here before the program wrote: words that he lacks and the program didn't write are none that he deleted.
 *
 * @param taken gives `withLaterWords`
 * @param written by the program
 */
export function readByColleague(
  taken: PresentationRecord,
  written: PresentationRecord,
  file: PresentationRecord,
): PresentationRecord {
  if (taken === written) return written;
  const [programs, theirs] = [slidesOf(written), slidesOf(file)];
  const slides = taken.slides.map((slide) => {
    const [plain, saved] = [programs.get(slide.id), theirs.get(slide.id)];
    if (!saved || slide === plain) return slide;
    const text = Object.entries(slide.text).map(([id, words]) => {
      const old = ownEntry(plain?.text, id) ?? '';
      return [id, words === old ? words : wordsIn(words, old, ownEntry(saved.text, id) ?? '')] as const;
    });
    return { ...slide, text: namedRecord(text) };
  });
  return { ...taken, slides };
}
