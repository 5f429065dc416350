/** Sections made, renamed, ordered and taken away, and slides that move between them. */
import { mintId } from '@velmora/core/base/text/stable-ids';
import type { ArrivedOperation } from '@velmora/core/edits/operations';
import { type NavigationOperation, readNavigationOperation } from '@velmora/core/edits/section-plans';
import { coded } from '@velmora/core/messages/author-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import { flattenSectionSlides } from '@velmora/core/presentation/sections';
import type { OperationRun } from '../operation-run.ts';
import type { StagedNavigation } from '../staged-order.ts';
import { changeNavigation, slideIdsAt } from './slides.ts';

/** Every operation on sections is a change of the one order in which sections and slides stand. */
export const changeSections = (operation: ArrivedOperation<NavigationOperation['type']>, run: OperationRun) =>
  changeNavigation(run, planned(readNavigationOperation(operation), run));

/**
 * Works out the complete new navigation from the staged one and changes nothing itself; the result
 * is handed to changeNavigation as a whole.
 */
function planned(operation: NavigationOperation, run: OperationRun): StagedNavigation {
  const { sections, slides } = run.staged.navigation;
  switch (operation.type) {
    case 'insertSection':
      return withSection(operation, run);
    case 'renameSection': {
      const { sectionId, name } = operation;
      // Called for its check alone: an unknown section throws here, where the map below would
      // quietly rename nothing.
      sectionPlace(run, sectionId);
      return { sections: sections.map((each) => (each.id === sectionId ? { ...each, name } : each)), slides };
    }
    case 'reorderSections': {
      const { order } = operation;
      // Ids are looked up before the lengths are compared, so an unknown section is named in the
      // error even when the list is also too short.
      const ordered = order.map((id) => sections[sectionPlace(run, id)]!);
      if (order.length !== sections.length) throw new RangeError('reorderSections.order must name every section');
      // Slides stand in one flat list, so they have to be laid out again in the new order of their
      // sections.
      return { sections: ordered, slides: flattenSectionSlides(ordered, slides) };
    }
    case 'deleteSection':
      return withoutSection(operation, run);
    case 'deleteAllSections':
      // The slides are rebuilt from their ids alone, which drops the section key and keeps their
      // order.
      return { sections: [], slides: slides.map(({ id }) => ({ id })) };
    case 'moveSlides':
      return withSlidesMoved(operation, run);
  }
}

function sectionPlace({ staged }: OperationRun, sectionId: string): number {
  const place = staged.navigation.sections.findIndex(({ id }) => id === sectionId);
  if (place < 0) throw new RangeError(`Unknown section "${sectionId}"`);
  return place;
}

/** The new section takes the slides from the given one to the end of theirs. The first section takes all slides. */
function withSection(
  { sectionId, beforeSlideId, name }: Extract<NavigationOperation, { type: 'insertSection' }>,
  { staged }: OperationRun,
): StagedNavigation {
  const { sections, slides } = staged.navigation;
  // Ids are taken from the stored handles as well as from the staged sections, so a new section
  // cannot get an id that either of them holds.
  const used = new Set([...staged.handles.sections.keys(), ...sections.map(({ id }) => id)]);
  if (sectionId !== undefined && used.has(sectionId)) {
    throw coded(new TypeError(), { code: 'edit.id-taken', values: { at: 'insertSection.sectionId', id: sectionId } });
  }
  const id = sectionId ?? mintId('section', used);
  const section = { id, name };
  // Here -1 also stands for no slide given, so the check below has to ask for null again before it
  // calls a slide unknown.
  const first = beforeSlideId === null ? -1 : slides.findIndex((slide) => slide.id === beforeSlideId);
  if (beforeSlideId !== null && first < 0) throw new RangeError(`Unknown slide "${beforeSlideId}"`);
  // Sections cover all slides or none. The first one takes those before the given slide too, so
  // that none is left without a section.
  if (sections.length === 0)
    return { sections: [section], slides: slides.map((slide) => ({ id: slide.id, section: id })) };
  // Without a slide to begin at, the new section is put last and starts empty.
  if (beforeSlideId === null) return { sections: [...sections, section], slides };

  // With slides a1, a2, a3 in A and b1 in B, a new section before a2 is placed between A and B and
  // takes a2 and a3. The comparison with the divided section keeps b1 where it is.
  const divided = slides[first]!.section;
  const place = sections.findIndex((each) => each.id === divided) + 1;
  return {
    sections: sections.toSpliced(place, 0, section),
    slides: slides.map((slide, index) =>
      index >= first && slide.section === divided ? { id: slide.id, section: id } : slide,
    ),
  };
}

/** Slides that stay join the section before theirs. */
function withoutSection(
  { sectionId, withSlides }: Extract<NavigationOperation, { type: 'deleteSection' }>,
  run: OperationRun,
): StagedNavigation {
  const { sections, slides } = run.staged.navigation;
  const place = sectionPlace(run, sectionId);
  const left = sections.toSpliced(place, 1);
  // Deleting the slides as well works for any section, the first included, since no slide is left
  // that needs a new home.
  if (withSlides) return { sections: left, slides: slides.filter(({ section }) => section !== sectionId) };
  const before = sections[place - 1];
  if (!before) throw refused({ code: 'slides.first-section' });
  // Only the section of the slides changes: they already stand right behind those of the section
  // before, so their order can stay.
  const joined = slides.map((slide) => (slide.section === sectionId ? { id: slide.id, section: before.id } : slide));
  return { sections: left, slides: joined };
}

function withSlidesMoved(
  { slideIds, sectionId, beforeSlideId }: Extract<NavigationOperation, { type: 'moveSlides' }>,
  run: OperationRun,
): StagedNavigation {
  const { sections, slides } = run.staged.navigation;
  // Once there are sections, a slide cannot be moved out of all of them; null is meant for a
  // presentation without any.
  if (sectionId === null && sections.length > 0) throw refused({ code: 'slides.into-section' });
  if (sectionId !== null) sectionPlace(run, sectionId);
  const moving = new Set(slideIdsAt(run, slideIds, ['moveSlides', 'slideIds']));
  const section = sectionId ?? undefined;
  // The moved slides keep the order they have in the presentation, whatever the order of slideIds.
  // The section key is left out entirely when there is none.
  const moved = slides.flatMap(({ id }) => (moving.has(id) ? [{ id, ...(section !== undefined && { section }) }] : []));
  const staying = slides.filter(({ id }) => !moving.has(id));
  // Without a slide to stand before, they go behind the last one staying in the section. An empty
  // section gives -1 + 1 = 0, and flattenSectionSlides then puts the slides under their section.
  let place = staying.findLastIndex((slide) => slide.section === section) + 1;
  if (beforeSlideId !== null) {
    // Looked up among the slides that stay, because a position in the full list would be wrong
    // once the moving ones are taken out. A slide that is itself moving is therefore refused.
    place = staying.findIndex((slide) => slide.id === beforeSlideId && slide.section === section);
    if (place < 0) throw new RangeError('moveSlides.beforeSlideId must be a slide of the section that stays there');
  }
  return { sections, slides: flattenSectionSlides(sections, staying.toSpliced(place, 0, ...moved)) };
}

function refused(message: AuthorMessage): PresentationOperationRefusedError {
  return new PresentationOperationRefusedError(message);
}
