/**
 * Words that the author is typing while another program writes their text anew. Of two sentences that don't go together
 * the program's has its way, but he types on: without its beginning, the rest of a word would stick to a neighbour.
 */
import { namedRecord, ownEntry } from '@velmora/core/base/data/plain-data';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { readTableMarkdown } from '../../shared/document/tables/table-words.ts';
import { mergeTypedTable } from '../outside-changes/merge-tables.ts';
import type { Typing, Versions } from '../outside-changes/merge-words.ts';
import { mergeTyped } from '../outside-changes/typed-line.ts';
import { slidesOf } from './earlier-files/changes-since.ts';

/**
 * What the program had read and what it wrote, as if both had the texts in which somebody types.
 *
 * @param saved what the files said before it wrote: what differs from that is being typed
 */
export function withTypedWords(
  { base, live, file }: Versions<PresentationRecord>,
  saved: PresentationRecord,
  typing?: Typing,
): Pick<Versions<PresentationRecord>, 'base' | 'file'> {
  const [had, stood, written] = [slidesOf(base), slidesOf(saved), slidesOf(file)];
  const [read, said] = [new Map<string, SlideRecord>(), new Map<string, SlideRecord>()];
  for (const slide of live.slides) {
    const [old, was, next] = [had.get(slide.id), stood.get(slide.id), written.get(slide.id)];
    if (!old || !was || !next || slide === was || next === old) continue;
    const isGone = (id: string) => Object.hasOwn(old.objects, id) && !Object.hasOwn(next.objects, id);
    for (const [id, words] of Object.entries(textsOf(slide))) {
      const [before = '', known, theirs = ''] = [old, was, next].map((each) => ownEntry(textsOf(each), id));
      if (known === words || theirs === before || isGone(id)) continue;
      const texts = { base: before, live: words, file: theirs };
      const isTable = readTableMarkdown(words) !== undefined;
      const merged = isTable ? mergeTypedTable(texts, typing, mergeTyped) : mergeTyped(texts, 'file', typing);
      if (!merged) continue;
      read.set(slide.id, withText(read.get(slide.id) ?? old, id, words));
      said.set(slide.id, withText(said.get(slide.id) ?? next, id, merged));
    }
  }
  const withSlides = (record: PresentationRecord, slides: ReadonlyMap<string, SlideRecord>) =>
    slides.size === 0 ? record : { ...record, slides: record.slides.map((slide) => slides.get(slide.id) ?? slide) };
  return { base: withSlides(base, read), file: withSlides(file, said) };
}

/** Stands for the notes among the ids of texts. */
const NOTES = '';

const textsOf = ({ text, notes }: SlideRecord) => (notes === undefined ? text : { ...text, [NOTES]: notes });

function withText(slide: SlideRecord, id: string, words: string): SlideRecord {
  if (id === NOTES) return { ...slide, notes: words };
  return { ...slide, text: namedRecord([...Object.entries(slide.text), [id, words]]) };
}
