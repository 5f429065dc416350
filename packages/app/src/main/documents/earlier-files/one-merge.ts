/**
 * What files say whose writers had read older ones, for a merge of three. What the writer of a file had and leaves out, he
 * has deleted. What he never had stays as it is here. What is new and stands in one of the files only waits for the other.
 */
import { isRecord, namedRecord, ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import type { CompositeReading } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { readTableMarkdown } from '../../../shared/document/tables/table-words.ts';
import type { PairMember } from '../../collaboration/cloud-drives/conflict-names.ts';
import { mergeOrder } from '../../outside-changes/merge-order.ts';
import { mergeWords, type Versions } from '../../outside-changes/merge-words.ts';
import { halvesOf, inKnownSections, type JoinedHalves, type KnownParts, withoutUnknownHalves } from '../half-pairs.ts';
import { slidesOf } from './changes-since.ts';
import type { SaidBy } from './earlier-pair.ts';

/** What each of two files says by itself, also of slides that the other one lacks. */
export function saidApart(
  { record, markdown }: CompositeReading,
  inForm: (read: PresentationRecord) => PresentationRecord,
): SaidBy | undefined {
  if (!record) return undefined;
  const json = inForm(record);
  const drawn = slidesOf(json);
  const slides = markdown.blocks.map(({ slideId, ...block }) => {
    return drawn.get(slideId) ?? { id: slideId, layout: '', skipped: false, objects: {}, ...wordsIn(block) };
  });
  return { json, markdown: { ...json, slides } };
}

type Words = Pick<SlideRecord, 'text' | 'notes' | 'section'>;

export interface KnownReading extends SaidBy {
  /** Whether a slide was shown here, so that it was deleted when it isn't any more. */
  readonly hasShown: (slideId: string) => boolean;
}

export interface ReadPresentation {
  readonly known: KnownParts;
  readonly joined: JoinedHalves;
}

/**
 * The presentation that the files give here.
 *
 * @param had what each of their writers had read
 */
export function presentationIn(
  reading: CompositeReading,
  had: KnownReading,
  here: PresentationRecord,
): ReadPresentation {
  const record = reading.record!;
  const { withoutJson, withoutWords } = halvesOf(reading);
  const [shown, drawnBefore, writtenBefore] = [slidesOf(here), slidesOf(had.json), slidesOf(had.markdown)];
  const read = slidesOf(record);
  const awaited = new Set<string>();
  const whole: SlideRecord[] = [];
  const written: SlideRecord[] = [];
  for (const { slideId: id, ...block } of reading.markdown.blocks) {
    if (!withoutJson.has(id)) {
      const slide = read.get(id); // a mistake may keep it from being read
      if (slide) for (const slides of [whole, written]) slides.push(slide);
      continue;
    }
    const words = wordsIn(block);
    const own = shown.get(id);
    const drawn = own ?? drawnBefore.get(id) ?? writtenBefore.get(id);
    if (drawn) written.push(withWords(drawn, words));
    if (drawnBefore.has(id)) continue; // deleted in the other file
    if (own) whole.push(withWords(own, words));
    else if (!writtenBefore.has(id) || !had.hasShown(id)) awaited.add(id);
  }
  for (const slide of record.slides) {
    const { id } = slide;
    if (!withoutWords.has(id) || writtenBefore.has(id)) continue; // whole, or deleted in slides.md
    const own = shown.get(id);
    if (own) whole.splice(placeAsHere(id, whole, here), 0, withWords(slide, own));
    else if (!drawnBefore.has(id) || !had.hasShown(id)) awaited.add(id);
  }
  const known = withoutUnknownHalves(reading, (id) => !awaited.has(id));
  const rest = known.reading.record!;
  const markdown = {
    ...rest,
    slides: inKnownSections(
      rest,
      written.filter(({ id }) => !awaited.has(id)),
    ),
  };
  const joined = { record: { ...rest, slides: inKnownSections(rest, whole) }, saidBy: { json: rest, markdown } };
  return { known, joined };
}

/** Behind the slide that it follows here. */
function placeAsHere(id: string, slides: readonly SlideRecord[], here: PresentationRecord): number {
  const before = here.slides.slice(
    0,
    here.slides.findIndex((slide) => slide.id === id),
  );
  const there = new Set(slides.map((slide) => slide.id));
  const neighbour = before.findLast((slide) => there.has(slide.id));
  return slides.findIndex((slide) => slide.id === neighbour?.id) + 1;
}

function wordsIn({
  section,
  textBlocks,
  notesBlocks,
}: Omit<CompositeReading['markdown']['blocks'][number], 'slideId'>) {
  const notes = notesBlocks[0]?.value;
  const text = namedRecord(textBlocks.map(({ objectId, value }) => [objectId, value]));
  return { text, ...(notes && { notes }), ...(section !== undefined && { section }) };
}

function withWords(slide: SlideRecord, { text, notes, section }: Words): SlideRecord {
  const { notes: _notes, section: _section, ...drawn } = slide;
  return { ...drawn, text, ...(notes && { notes }), ...(section !== undefined && { section }) };
}

export interface ReadBase {
  readonly base: PresentationRecord;
  /** Slides whose place the writer of `slides.md` had never read. */
  readonly unplaced: ReadonlySet<string>;
}

/**
 * What stood there for whoever wrote the files.
 *
 * @param file what they give here, in the document's form
 * @param named the slides that each of them names
 */
export function baseOf(
  had: KnownReading,
  file: PresentationRecord,
  here: PresentationRecord,
  named: Readonly<Record<PairMember, ReadonlySet<string>>>,
): ReadBase {
  const [drawnBefore, writtenBefore] = [slidesOf(had.json), slidesOf(had.markdown)];
  const [now, shown] = [slidesOf(file), slidesOf(here)];
  const unplaced = new Set([...now.keys()].filter((id) => !writtenBefore.has(id)));
  const ids = new Set([...writtenBefore.keys(), ...drawnBefore.keys(), ...now.keys()]);
  const slides = Array.from(ids).flatMap((id): SlideRecord | [] => {
    const [drawn, words, next] = [drawnBefore.get(id), writtenBefore.get(id), now.get(id)];
    if (next && !shown.has(id) && !had.hasShown(id)) return []; // only now it is whole
    if (drawn && drawn === words && (!next || (named.json.has(id) && named.markdown.has(id)))) return drawn;
    if (!next) return drawn && words ? withWords(drawn, words) : (drawn ?? words ?? []);
    if (!(drawn && words) && !shown.has(id)) return []; // somebody wants it back
    if (!named.markdown.has(id)) return withWords(drawn ?? next, next);
    if (!named.json.has(id)) return withWords(next, words ?? { text: {} });
    return drawn || words ? withWords(drawn ?? next, words ?? { text: {} }) : [];
  });
  const { sections, footer, frontmatter } = had.markdown;
  const { sections: _sections, footer: _footer, frontmatter: _frontmatter, ...settings } = had.json;
  const ofWords = {
    ...(sections && { sections }),
    ...(footer !== undefined && { footer }),
    ...(frontmatter !== undefined && { frontmatter }),
  };
  return { base: { ...settings, ...ofWords, slides }, unplaced };
}

/**
 * What a file says by itself that both of these were merged into, as far as it matters for comparing: where both changed
 * the same value, the first one's stands.
 */
export function withBothRead(member: PairMember, sides: Versions<PresentationRecord>): PresentationRecord {
  const { base, live, file } = sides;
  const slides = { base: slidesOf(base), live: slidesOf(live), file: slidesOf(file) };
  const idsOf = (side: PresentationRecord) => side.slides.map(({ id }) => id);
  const order = mergeOrder({ base: idsOf(base), live: idsOf(live), file: idsOf(file) });
  const merged = order.flatMap((id): SlideRecord | [] => {
    const [old, ours, theirs] = [slides.base.get(id), slides.live.get(id), slides.file.get(id)];
    if (!ours || !theirs) return old ? [] : (ours ?? theirs ?? []);
    return bothChanges(old ?? { text: {} }, ours, theirs, member === 'markdown') as SlideRecord;
  });
  const [{ slides: _base, ...before }, { slides: _live, ...here }, { slides: _file, ...there }] = [base, live, file];
  return { ...(bothChanges(before, here, there, false) as PresentationRecord), slides: merged };
}

function bothChanges(base: unknown, live: unknown, file: unknown, areWords: boolean): unknown {
  if (sameData(base, file) || sameData(live, file)) return live;
  if (sameData(base, live)) return file;
  if (areWords && typeof live === 'string' && typeof file === 'string' && !readTableMarkdown(live)) {
    return mergeWords({ base: typeof base === 'string' ? base : '', live, file }, 'live', 'mixed');
  }
  if (!isRecord(live) || !isRecord(file)) return live;
  const old = isRecord(base) ? base : {};
  const keys = new Set([...Object.keys(live), ...Object.keys(file)]);
  return namedRecord(
    Array.from(keys).flatMap((key) => {
      const value = bothChanges(ownEntry(old, key), ownEntry(live, key), ownEntry(file, key), areWords);
      return value === undefined ? [] : [[key, value] as const];
    }),
  );
}
