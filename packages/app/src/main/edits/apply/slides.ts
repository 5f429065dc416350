/** Slides added, copied, taken away and put in another order. */
import { isPlainRecord } from '@velmora/core/base/data/plain-data';
import { isPresentationFilePath, visualMediaTypeForPath } from '@velmora/core/base/names/member-paths';
import { idStem, mintId } from '@velmora/core/base/text/stable-ids';
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import { convertPastedObjects } from '@velmora/core/edits/pasted-objects';
import {
  idList,
  planPresentationSlideDuplication,
  planPresentationSlideInsertion,
} from '@velmora/core/edits/section-plans';
import { selectionAfterDeletion, selectionOfSlides } from '@velmora/core/edits/selection';
import { text } from '@velmora/core/interface/text/current-text';
import type { KeyPath } from '@velmora/core/messages/any-message';
import { AuthorError, coded } from '@velmora/core/messages/author-message';
import { locationText } from '@velmora/core/messages/format-message';
import { fileChartTable } from '@velmora/core/objects/charts/cell-numbers';
import { holdsWords } from '@velmora/core/objects/object-words';
import { presentationObjectHolds } from '@velmora/core/objects/object-types';
import type { ObjectEntry } from '@velmora/core/objects/records/object-record';
import { flattenSectionSlides } from '@velmora/core/presentation/sections';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import { duplicatedUnread } from '@velmora/core/presentation/unread-content/uses';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import { slideWordObjects } from '@velmora/core/scene/word-objects';
import { layoutUnread } from '@velmora/core/themes/names';
import type { LayoutRecord } from '@velmora/core/themes/records';
import { shownScheme } from '@velmora/core/themes/schemes';
import { requireStableId } from '@velmora/core/values/ids';
import { normalizePresentationTextValue } from '@velmora/core/words/rich-text/stored-words';
import { readSharedSettings, readUnreadContent, UNREAD } from '../../../shared/document/read-presentation.ts';
import { prepareSlideValues } from '../../../shared/document/write-slide.ts';
import { playSteps } from '../new-entries.ts';
import { type Applier, idEffects, type OperationRun, type PreparedOperation } from '../operation-run.ts';
import { firstWordsOverrides } from '../follow-ups/first-words.ts';
import { copySlide } from '../slide-copies.ts';
import type { StagedNavigation } from '../staged-order.ts';

// New slides

export const insertSlide: Applier<'insertSlide'> = (operation, run) => {
  const { afterSlideId, sectionId, scheme, text = {}, file = {}, objects } = operation;
  const { staged, context, handles } = run;
  const { theme } = context;
  // Null and undefined both pass this check but differ later: null asks for the start of the
  // section, undefined leaves the place to the planner.
  if (afterSlideId !== undefined && afterSlideId !== null)
    requireStableId(afterSlideId, ['insertSlide', 'afterSlideId']);
  if (sectionId !== undefined && sectionId !== null) requireStableId(sectionId, ['insertSlide', 'sectionId']);
  const layout = layoutAt(run, operation.layout, ['insertSlide', 'layout']);
  const slideId = newSlideId(run, operation.slideId);
  const ownScheme = schemeAt(run, scheme, layout, ['insertSlide', 'scheme']);
  // A slide without objects or words of its own resolves to just what its layout and theme give
  // it. The ids in `text` and `file` are then checked against those objects.
  const bare: SlideRecord = {
    id: slideId,
    layout: layout.key,
    ...(ownScheme !== undefined && { scheme: ownScheme }),
    skipped: false,
    objects: {},
    text: {},
  };
  const { slide: shown } = resolveSlide(readSharedSettings(handles), bare, theme);

  const words: Record<string, string> = { ...placeholderWords(text, shown, bare, layout) };
  const entries: Record<string, ObjectEntry> = { ...placeholderFiles(file, shown, layout) };
  // A placeholder that receives words may need properties beside them. They are stored as an
  // override entry under the placeholder's id, while the words themselves go into the slide's
  // text.
  for (const object of shown.objects) {
    const properties = words[object.id] === undefined ? undefined : firstWordsOverrides(handles, object);
    if (properties) entries[object.id] = { type: 'override', properties };
  }
  // The ids handed to the conversion as taken. Those of the layout's and the master's scenes are
  // added to the resolved ones, so that a pasted object doesn't share an id with any of them.
  const used = new Set([
    ...shown.objects.map(({ id }) => id),
    ...Object.keys(layout.scene.objects),
    ...Object.keys(theme.master.scene?.objects ?? {}),
  ]);
  const inserted = objects === undefined ? [] : convertPastedObjects(objects, ['insertSlide', 'objects'], used);
  // The words of a pasted object are stored apart from it, in the slide's text, and `move` is
  // taken out so that it doesn't end up in the entry. Whatever else came along stays beside the
  // object.
  for (const { object, text: own, move: _move, ...media } of inserted) {
    entries[object.id] = { type: 'own', object, ...media };
    if (own !== undefined) words[object.id] = own;
  }
  const steps = playSteps(
    inserted.map(({ object }) => object),
    theme.master,
    new Set(),
  );
  // The record has no `steps` field at all when the pasted objects bring none.
  const record: SlideRecord = { ...bare, objects: entries, text: words, ...(steps.length > 0 && { steps }) };

  const { sections, slides } = staged.navigation;
  // The planner gets the anchor's slide, which may be one inserted earlier in the same batch
  // rather than the one the operation names.
  const anchor = anchorOf(run, afterSlideId as string | null | undefined, sectionId as string | null | undefined);
  const plan = planPresentationSlideInsertion({ sections, slides }, slideId, {
    afterSlideId: anchor.afterSlideId,
    sectionId: sectionId as string | null | undefined,
  });
  // Everything that can refuse the input has run by now, so a bad id, layout, scheme, word or file
  // throws before anything is staged. The slide is created first, as the order staged next names
  // its id.
  staged.createSlide(
    slideId,
    prepareSlideValues(record, () => 'rich-text', theme),
  );
  staged.stageNavigation({ sections, slides: plan.slides });
  // Recorded under the place that was asked for, not under the slide it really follows, so the
  // next insertion at that place finds this one as its tail.
  staged.insertedAfter.set(anchor.key, slideId);
  return {
    ids: idEffects({
      slides: { created: [slideId] },
      objects: { created: inserted.map(({ object: { id } }) => ({ slideId, id })) },
      steps: { created: steps.map(({ id }) => ({ slideId, id })) },
    }),
    selection: () => selectionOfSlides([slideId]),
  };
};

/** Slides that one batch inserts at one place stand in the order in which they were inserted. */
function anchorOf(
  { staged }: OperationRun,
  afterSlideId: string | null | undefined,
  sectionId: string | null | undefined,
): { readonly key: string; readonly afterSlideId: string | null | undefined } {
  // With no place named, the planner decides and no earlier insertion is looked up.
  if (afterSlideId === undefined) return { key: '', afterSlideId };
  // Null stands for the start of a section. The section's id is part of the key, so insertions at
  // the starts of two sections don't chain onto each other.
  const key = afterSlideId ?? `start of ${sectionId ?? ''}`;
  const tail = staged.insertedAfter.get(key);
  // Inserting x and then y after a gives a, x, y: the first call records x under a, and the second
  // takes x as its anchor and records y under a. A tail that is no longer among the staged slides
  // is ignored, and the slide asked for counts again.
  return { key, afterSlideId: tail !== undefined && staged.slide(tail) ? tail : afterSlideId };
}

/**
 * An id that the caller wants is refused when it is taken, never changed, so that the caller can
 * rely on it in what follows. Only without one is an id minted.
 */
function newSlideId({ staged }: OperationRun, wanted: unknown): string {
  const used = new Set(staged.usedSlideIds);
  if (wanted === undefined) return mintId('slide', used);
  requireStableId(wanted, ['insertSlide', 'slideId']);
  if (used.has(wanted)) throw coded(new RangeError(), { code: 'edit.slide-exists', values: { slide: wanted } });
  return wanted;
}

/**
 * Tells three failures apart: a key that is no string, a layout of the theme that couldn't be
 * read, and one that the theme doesn't have. `at` is the key path of the value in the operation,
 * for the message.
 */
export function layoutAt({ context }: OperationRun, key: unknown, at: KeyPath): LayoutRecord {
  if (typeof key !== 'string') throw new TypeError(`${locationText(at)} must be a layout`);
  const layout = context.theme.layouts.get(key);
  const failure = context.theme.layoutErrors?.get(key);
  // A recorded failure counts only if there is no layout under the key; it carries the reason why
  // reading failed.
  if (!layout && failure) throw new AuthorError(layoutUnread(key, failure.reason));
  // Whoever chose it saw another theme, or wrote the name himself.
  if (!layout) throw new AuthorError(text.themeMessages.layoutNotInTheme);
  return layout;
}

/** The scheme that the slide has to name; nothing for the one that its layout gives it anyway. */
export function schemeAt(
  { context }: OperationRun,
  scheme: unknown,
  layout: LayoutRecord,
  at: KeyPath,
): string | undefined {
  // Without a wish the slide names no scheme and goes by its layout.
  if (scheme === undefined) return undefined;
  if (typeof scheme !== 'string') throw new TypeError(`${locationText(at)} must be a scheme name`);
  const { master } = context.theme;
  // Light and dark are accepted even if the master doesn't list them. Any other name must be the
  // master's own key, so an inherited name such as "toString" doesn't pass.
  if (scheme !== 'light' && scheme !== 'dark' && !Object.hasOwn(master.schemes ?? {}, scheme)) {
    throw coded(new TypeError(), { code: 'theme.scheme-missing', values: { scheme } });
  }
  // If the layout already shows dark, asking for dark stores nothing and the slide keeps following
  // its layout; asking for light stores light.
  return scheme === shownScheme(master, layout.scheme) ? undefined : scheme;
}

/**
 * Pairs each given id with the resolved object it names, for words and files alike. An unknown id
 * or a value that isn't a string throws, so one bad entry refuses the whole insertion.
 */
function givenById(key: 'text' | 'file', given: unknown, shown: ResolvedSlide, { key: layout }: LayoutRecord) {
  if (!isPlainRecord(given)) {
    throw new TypeError(`insertSlide.${key} must be an object of object id to ${key === 'text' ? 'words' : 'file'}`);
  }
  return Object.entries(given).map(([id, value]) => {
    const object = shown.objects.find((each) => each.id === id);
    if (!object) throw new RangeError(`The layout "${layout}" has no object "${id}"`);
    if (typeof value !== 'string') throw new TypeError(`insertSlide.${key}.${id} must be a string`);
    return { id, object, value };
  });
}

function placeholderWords(
  text: unknown,
  shown: ResolvedSlide,
  bare: SlideRecord,
  layout: LayoutRecord,
): Readonly<Record<string, string>> {
  // Holding words isn't enough: the object must also be one of the placeholders that the slide can
  // fill. Other words belong to the layout and are refused below with a message of their own.
  const { placeholders, tablePlaceholders } = slideWordObjects(bare, layout);
  const writable = new Set([...placeholders, ...tablePlaceholders]);
  const words = givenById('text', text, shown, layout).flatMap(({ id, object, value }) => {
    if (presentationObjectHolds(object.type) !== 'words') {
      throw new TypeError(`insertSlide.text.${id} names an object without words`);
    }
    if (!writable.has(id))
      throw coded(new RangeError(), { code: 'edit.layout-words', values: { id, layout: layout.key } });
    const written = normalizePresentationTextValue(value);
    // Judged after normalizing. Text that holds no words gets no entry, and so insertSlide makes
    // no override for that placeholder either.
    if (!holdsWords(written)) return [];
    // A chart's words are its table, which is brought into its file form before it is stored.
    return [[id, object.type === 'chart' ? fileChartTable(written) : written] as const];
  });
  return Object.fromEntries(words);
}

/**
 * Turns each file into an override that changes nothing but the placeholder's `file`; the rest
 * still comes from the layout.
 */
function placeholderFiles(
  file: unknown,
  shown: ResolvedSlide,
  layout: LayoutRecord,
): Readonly<Record<string, ObjectEntry>> {
  const files = givenById('file', file, shown, layout).flatMap(({ id, object, value }) => {
    if (object.type !== 'image' && object.type !== 'video') {
      throw new TypeError(`insertSlide.file.${id} names an object that is no picture`);
    }
    // An empty path is no error: the placeholder stays as the layout has it.
    if (value === '') return [];
    // Both must hold: the path lies where the presentation keeps its files, and its name tells a
    // known image or video type.
    if (!isPresentationFilePath(value) || visualMediaTypeForPath(value) === undefined) {
      throw new TypeError(
        `insertSlide.file.${id} must be an image or video in the presentation's media or generated folder`,
      );
    }
    return [[id, { type: 'override', properties: { file: value } }] as const];
  });
  return Object.fromEntries(files);
}

// Copies

export const duplicateSlides: Applier<'duplicateSlides'> = ({ slideIds }, run) => {
  const { staged, handles } = run;
  const wanted = new Set(slideIdsAt(run, slideIds, ['duplicateSlides', 'slideIds']));
  const { sections, slides } = staged.navigation;
  const used = new Set(staged.usedSlideIds);
  // Goes through the slides in the order of the presentation, so the copies come in that order
  // however `slideIds` lists them.
  const copies = slides.flatMap(({ id }) => {
    if (!wanted.has(id)) return [];
    const copyId = mintId(copyPrefix(id), used);
    // Two sources can have the same prefix, so each new id counts as taken before the next one is
    // minted.
    used.add(copyId);
    return [{ sourceId: id, copyId }];
  });
  // Planned from the navigation read above, before the copies are staged, so that it holds the
  // sources but none of the copies.
  const order = planPresentationSlideDuplication({ sections, slides }, copies);
  const made = copies.map(({ sourceId, copyId }) => copySlide(staged, sourceId, copyId));
  staged.stageNavigation({ sections, slides: order });

  const unread = readUnreadContent(handles.settings, staged.get(handles.settings, UNREAD));
  const extended = duplicatedUnread(
    unread,
    copies.map(({ sourceId, copyId }) => [sourceId, copyId] as const),
  );
  // Compared by identity: the same object back means that the copied slides had nothing to carry
  // over, and the settings are left unwritten.
  if (extended !== unread) staged.stage([[handles.settings, UNREAD, JSON.stringify(extended)]]);
  const copyIds = copies.map(({ copyId }) => copyId);
  return {
    ids: idEffects({
      slides: { created: copyIds },
      objects: { created: made.flatMap(({ objects }) => objects) },
      steps: { created: made.flatMap(({ steps }) => steps) },
    }),
    selection: () => selectionOfSlides(copyIds),
  };
};

/** The ids of copies of copies don't grow: a copy has an ending or a number of its own in place of its source's. */
export function copyPrefix(id: string): string {
  // Only the last number goes: a stem of "plan-2024-3" becomes "plan-2024". Without this, copying
  // a copy would add one number after another.
  return idStem(id).replace(/-[0-9]+$/, '');
}

// Order

export function slideIdsAt({ staged }: OperationRun, value: unknown, at: KeyPath): readonly string[] {
  // Looks at the staged slides, so a slide inserted earlier in the same batch can be named
  // already. The first unknown id refuses the whole list.
  const ids = idList(value, at);
  const unknown = ids.find((id) => !staged.slide(id));
  if (unknown !== undefined) throw new RangeError(`Unknown slide "${unknown}" in ${locationText(at)}`);
  return ids;
}

/**
 * The sections are passed on unchanged, so a section stays even when its last slide goes. An empty
 * list of ids ends as no change.
 */
export const deleteSlides: Applier<'deleteSlides'> = ({ slideIds }, run) => {
  const gone = new Set(slideIdsAt(run, slideIds, ['deleteSlides', 'slideIds']));
  const { sections, slides } = run.staged.navigation;
  return changeNavigation(run, { sections, slides: slides.filter(({ id }) => !gone.has(id)) });
};

export const reorderSlides: Applier<'reorderSlides'> = ({ order }, run) => {
  const { sections, slides } = run.staged.navigation;
  // Keeps the whole navigation entries, not just the ids, so that each slide goes into the new
  // order with the section it had.
  const byId = new Map(slides.map((slide) => [slide.id, slide]));
  const ids = slideIdsAt(run, order, ['reorderSlides', 'order']);
  // slideIdsAt has refused unknown ids by now; the count catches an order that leaves slides out,
  // which changeNavigation would otherwise take for deletions.
  if (ids.length !== slides.length) throw new RangeError('reorderSlides.order must name every slide');
  return changeNavigation(run, {
    sections,
    slides: flattenSectionSlides(
      sections,
      ids.map((id) => byId.get(id)!),
    ),
  });
};

/** Plans another order of slides, with or without some of them, and tells what went and came with that. */
export function changeNavigation({ staged }: OperationRun, target: StagedNavigation): PreparedOperation {
  // Shared by operations that delete, reorder or change sections. A slide missing from `target`
  // counts as deleted, so a caller has to pass on every slide that should stay.
  const before = staged.navigation;
  // Two navigations are equal if their sections are, and their slides have the same order and
  // sections. A slide without a section counts as having null.
  const places = ({ sections, slides }: StagedNavigation) =>
    JSON.stringify([sections, slides.map(({ id, section = null }) => [id, section])]);
  // Thrown before anything is staged, so an operation without effect leaves no write behind.
  if (places(before) === places(target)) throw new PresentationNoChangeError();
  const stays = new Set(target.slides.map(({ id }) => id));
  const deleted = before.slides.flatMap(({ id }) => (stays.has(id) ? [] : [id]));
  // Only objects of the slide's own are reported as deleted; an override merely adjusts an object
  // that the layout gives. The records are read while the deleted slides are still in the staged
  // navigation.
  const objects = deleted.flatMap((slideId) =>
    Object.entries(staged.readSlide(slideId).record.objects).flatMap(([id, { type }]) =>
      type === 'own' ? [{ slideId, id }] : [],
    ),
  );
  staged.stageNavigation(target);
  const idsOf = ({ sections }: StagedNavigation): string[] => sections.map(({ id }) => id);
  const [was, is] = [idsOf(before), idsOf(target)];
  // The place of the first deleted slide in the old order: 1 when b and c go from a, b, c, d. It
  // is -1 if none goes, but then no selection is made from it.
  const firstPlace = before.slides.findIndex(({ id }) => !stays.has(id));
  return {
    ids: idEffects({
      sections: { created: is.filter((id) => !was.includes(id)), deleted: was.filter((id) => !is.includes(id)) },
      slides: { deleted },
      objects: { deleted: objects },
    }),
    ...(deleted.length > 0 && {
      // A plain reorder brings no selection of its own. After a deletion, the slides that stay are
      // passed in their new order.
      selection: (selection) => selectionAfterDeletion(selection, new Set(deleted), [...stays], firstPlace),
    }),
  };
}
