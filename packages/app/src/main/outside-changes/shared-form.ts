/**
 * What was read from files, as the shared document would give it. An author may spell the same words in many ways; only
 * in one form can two states be compared. Slides that say what a known one says come back as that very record.
 */
import { Memo } from '@velmora/core/base/caches/carried';
import { namedRecord, ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import { drained, type Resumable } from '@velmora/core/base/resumable';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { sameScene } from '@velmora/core/presentation/file/same-scene';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import { buildSharedDocument } from '../../shared/document/build.ts';
import { newSharedDocument } from '../../shared/document/crdt.ts';
import { sharedDocumentHandles } from '../../shared/document/layout.ts';
import { readSharedPresentation, readSharedSlide } from '../../shared/document/read-presentation.ts';

/** A slide as a file had it, with the form that the document gives it. */
interface KnownForm {
  readonly read: SlideRecord;
  readonly shared: SlideRecord;
}

export type KnownForms = Map<string, KnownForm>;

export function inSharedForm(...given: Parameters<typeof findSharedForm>): PresentationRecord {
  return drained(findSharedForm(...given));
}

/** The same with pauses: another program may have changed every slide. */
export function* findSharedForm(
  read: PresentationRecord,
  known: readonly SlideRecord[],
  forms: KnownForms,
  theme?: ResolvedTheme,
): Resumable<PresentationRecord> {
  const knownById = new Map(known.map((slide) => [slide.id, slide]));
  const found = read.slides.map((slide) => ({
    slide,
    shared: foundForms.get(slide, findForm, knownById.get(slide.id), forms.get(slide.id)),
  }));
  const unknown = found.flatMap(({ slide, shared }) => (shared ? [] : [unplaced(slide)]));
  const { sections: _sections, ...whole } = read;
  const handles = sharedDocumentHandles(newSharedDocument());
  yield* buildSharedDocument(handles, { record: { ...whole, slides: unknown } }, { theme });
  for (const { id } of unknown) {
    readSharedSlide(handles, id); // it is known afterwards
    yield;
  }
  const built = readSharedPresentation(handles);
  handles.doc.destroy();

  const builtById = new Map(built.slides.map((slide) => [slide.id, slide]));
  const slides = found.map(({ slide, shared }) => {
    if (shared) return shared;
    const form = builtById.get(slide.id)!;
    forms.set(slide.id, { read: slide, shared: form });
    return asKnown(inSection(form, slide.section), knownById.get(slide.id));
  });
  return { ...built, ...(read.sections && { sections: read.sections }), slides };
}

/** The known slides themselves where they say the same: whoever compares them next is done at once. */
export function withKnownSlides(record: PresentationRecord, known: readonly SlideRecord[]): PresentationRecord {
  const knownById = new Map(known.map((slide) => [slide.id, slide]));
  return { ...record, slides: record.slides.map((slide) => asKnown(slide, knownById.get(slide.id))) };
}

/** The known slide itself, or the slide with those known objects and texts that say the same. */
function asKnown(slide: SlideRecord, known: SlideRecord | undefined): SlideRecord {
  if (!known || slide === known) return slide;
  const textAsKnown = (words: string, before: string | undefined): string =>
    before !== undefined && withoutEndBlanks(before) === withoutEndBlanks(words) ? before : words;
  const objects = namedRecord(
    Object.entries(slide.objects).map(([id, entry]) => {
      const before = ownEntry(known.objects, id);
      return [id, before && sameData(entry, before) ? before : entry] as const;
    }),
  );
  const text = namedRecord(
    Object.entries(slide.text).map(([id, words]) => [id, textAsKnown(words, ownEntry(known.text, id))] as const),
  );
  const notes = slide.notes === undefined ? {} : { notes: textAsKnown(slide.notes, known.notes) };
  const next = { ...slide, objects, text, ...notes };
  return sameScene(next, known) ? known : next;
}

/** Many editors take them away when they save. Somebody may just have typed one, and go on behind it. */
const withoutEndBlanks = (words: string): string => words.replace(/[ \t]+(?=\n\s*\n|$)/g, '');

/** Slides that were read again without a change are the very same records. */
const foundForms = new Memo<SlideRecord, SlideRecord | undefined>();

function findForm(
  slide: SlideRecord,
  shared: SlideRecord | undefined,
  form: KnownForm | undefined,
): SlideRecord | undefined {
  if (shared && sameScene(slide, shared)) return shared;
  if (!form || !sameScene(unplaced(slide), unplaced(form.read))) return undefined;
  return asKnown(inSection(form.shared, slide.section), shared);
}

/**
 * The same for a presentation of which only some slides were read: the others are the known ones themselves, in the
 * order and the sections that were read.
 */
export function editedInSharedForm(
  read: PresentationRecord,
  known: readonly SlideRecord[],
  edited: ReadonlySet<string>,
  theme?: ResolvedTheme,
): PresentationRecord {
  const others = new Map(known.flatMap((slide) => (edited.has(slide.id) ? [] : [[slide.id, slide] as const])));
  const slides = read.slides.filter(({ id }) => !others.has(id));
  const form = inSharedForm({ ...read, slides }, known, new Map(), theme);
  const formed = new Map(form.slides.map((slide) => [slide.id, slide]));
  return {
    ...form,
    slides: read.slides.map(({ id, section }) => formed.get(id) ?? inSection(others.get(id)!, section)),
  };
}

function unplaced({ section: _section, ...slide }: SlideRecord): SlideRecord {
  return slide;
}

function inSection(slide: SlideRecord, section: string | undefined): SlideRecord {
  if (slide.section === section) return slide;
  return section === undefined ? unplaced(slide) : { ...slide, section };
}
