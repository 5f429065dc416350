/**
 * Two files that don't name the same slides.
 *
 * An author adds or deletes a slide, and then a text editor saves its older copy of `slides.md`. Read strictly, such a
 * pair would be refused for good. What one file lacks is taken from the last known record instead. Slides that were
 * deleted here stay deleted, unless the file has new words for them. Half of a slide that nobody knows has to wait for
 * its other half.
 */
import { namedRecord } from '@velmora/core/base/data/plain-data';
import type { Issue } from '@velmora/core/issues/issue';
import type { CompositeReading } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { blockingIssues } from './open-refusals.ts';
import { wordsOf } from './typed-words.ts';

const HALF_MISSING: ReadonlySet<string> = new Set(['missing-slide', 'missing-slide-marker']);

/** Whether nothing else is wrong with the files. */
export function lacksHalvesOnly(reading: CompositeReading): boolean {
  return reading.record !== undefined && blockingIssues(reading).every(({ code }) => HALF_MISSING.has(code));
}

/** The slides that stand in one of the files only. */
export function halvesOf(reading: CompositeReading): {
  readonly withoutJson: ReadonlySet<string>;
  readonly withoutWords: ReadonlySet<string>;
} {
  const subjects = (wanted: string) =>
    new Set(blockingIssues(reading).flatMap(({ code, subject }) => (code === wanted && subject ? [subject] : [])));
  return { withoutJson: subjects('missing-slide'), withoutWords: subjects('missing-slide-marker') };
}

export interface KnownParts {
  /** What the files give without some slides. */
  readonly reading: CompositeReading;
  /** The ids of these. */
  readonly awaited: readonly string[];
}

/**
 * A cloud drive has brought half of a slide that nobody knows here, and the other half may come after days. Everything
 * else is whole.
 */
export function withoutUnknownHalves(reading: CompositeReading, isKnown: (slideId: string) => boolean): KnownParts {
  const { record, markdown, issues } = reading;
  const isUnknown = ({ code, subject }: Issue) => HALF_MISSING.has(code) && subject !== undefined && !isKnown(subject);
  const unknown = new Set(issues.filter(isUnknown).map(({ subject }) => subject!));
  if (!record || unknown.size === 0) return { reading, awaited: [] };
  return {
    reading: {
      ...reading,
      record: { ...record, slides: record.slides.filter(({ id }) => !unknown.has(id)) },
      markdown: { ...markdown, blocks: markdown.blocks.filter(({ slideId }) => !unknown.has(slideId)) },
      issues: issues.filter((issue) => !isUnknown(issue)),
    },
    awaited: [...unknown],
  };
}

export interface JoinedHalves {
  readonly record: PresentationRecord;
  /** What each file says by itself. */
  readonly saidBy: { readonly json: PresentationRecord; readonly markdown: PresentationRecord };
}

/**
 * @param lastKnown a slide as it last was, also one that was deleted
 * @param shown the slides of the open presentation, in their order
 */
export function joinHalves(
  reading: CompositeReading,
  lastKnown: (slideId: string) => SlideRecord | undefined,
  shown: ReadonlyMap<string, SlideRecord>,
): JoinedHalves | undefined {
  const { record, markdown } = reading;
  if (!record) return undefined;
  const { withoutJson, withoutWords } = halvesOf(reading);
  if (![...withoutJson, ...withoutWords].every(lastKnown)) return undefined;

  const read = new Map(record.slides.map((slide) => [slide.id, slide]));
  const inMarkdown = markdown.blocks.flatMap(({ slideId, section, textBlocks, notesBlocks }): SlideRecord | [] => {
    if (!withoutJson.has(slideId)) return read.get(slideId) ?? []; // a mistake may keep it from being read
    const { notes: _notes, section: _section, ...known } = lastKnown(slideId)!;
    const notes = notesBlocks[0]?.value;
    return {
      ...known,
      ...(section !== undefined && { section }),
      text: namedRecord(textBlocks.map(({ objectId, value }) => [objectId, value])),
      ...(notes && { notes }),
    };
  });
  const stays = (slide: SlideRecord): boolean => {
    if (!withoutJson.has(slide.id) || shown.has(slide.id)) return true;
    const known = wordsOf(lastKnown(slide.id));
    return [...wordsOf(slide)].some((word) => !known.has(word));
  };
  const slides = inMarkdown.filter(stays);
  const placed = new Set(slides.map(({ id }) => id));
  let neighbour: string | undefined;
  for (const [id, { text, notes, section }] of shown) {
    if (withoutWords.has(id)) {
      const slide = { ...read.get(id)!, text, ...(notes && { notes }), ...(section !== undefined && { section }) };
      slides.splice(slides.findIndex((each) => each.id === neighbour) + 1, 0, slide);
    } else if (!placed.has(id)) continue;
    neighbour = id;
  }
  const whole = { ...record, slides: inKnownSections(record, slides) };
  return {
    record: whole,
    saidBy: {
      json: record,
      markdown: { ...record, slides: inKnownSections(record, inMarkdown) },
    },
  };
}

/** The slides that only one of the files names. */
export function halvesIn({ record, saidBy: { json, markdown } }: JoinedHalves): ReadonlySet<string> {
  if (json === markdown) return new Set();
  const [drawn, written] = [json, markdown].map(({ slides }) => new Set(slides.map(({ id }) => id)));
  return new Set(record.slides.flatMap(({ id }) => (drawn!.has(id) && written!.has(id) ? [] : [id])));
}

/** Each slide in a section that there is: where its own is unknown, with the slide before it. */
export function inKnownSections(
  { sections = [] }: Pick<PresentationRecord, 'sections'>,
  slides: readonly SlideRecord[],
): SlideRecord[] {
  const known = new Set(sections.map(({ id }) => id));
  let neighbour = sections[0]?.id;
  return slides.map((slide) => {
    const { section, ...unplaced } = slide;
    if (neighbour === undefined) return section === undefined ? slide : unplaced;
    if (section === undefined || !known.has(section)) return { ...unplaced, section: neighbour };
    neighbour = section;
    return slide;
  });
}
