/** What authors do with whole slides: new ones, copies, their order, and going from one to the next. */
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { mintId } from '@velmora/core/base/text/stable-ids';
import { text } from '@velmora/core/interface/text/current-text';
import type { LayoutRecord } from '@velmora/core/themes/records';
import type { RuntimeSnapshot } from '../../../shared/contracts/runtime-snapshot.ts';
import { windowSession, runtimeNow } from '../state/editor-page.ts';
import { setEditorUi } from '../state/editor-ui-store.ts';
import { selectSlides } from '../state/selection.ts';
import { viewNow } from '../state/view-store.ts';
import { type CommandRequest, listMeant } from './command-request.ts';
import { inputAwaitsPage, keysAwait, pressesAwaitPage } from './keys/new-on-its-way.ts';
import { movedSection, selectedSection, slidesOfSection } from './sections.ts';
import { moveSlidesOperation } from './slide-moves.ts';
import { tellUndoable } from './undoable-notice.ts';

type SlidesOf = (snapshot: RuntimeSnapshot) => OperationRecord | null;

async function submitForSlides(produce: SlidesOf, { holds }: CommandRequest): Promise<void> {
  await windowSession().submitEdit(produce, undefined, undefined, { expected: holds });
}

/** The new slide is shown then, and what its author does next is meant for that. */
const showNew = (produce: SlidesOf, request: CommandRequest): Promise<void> =>
  inputAwaitsPage(submitForSlides(produce, request));

/** With the layout of the active slide, mostly. */
export function newSlide(request: CommandRequest): Promise<void> {
  // In the list and the outline people write on.
  const takesWords = listMeant(request) === 'slides' || viewNow().sidebarView === 'outline';
  return showNew((snapshot) => {
    const layout = layoutForNewSlide(snapshot, takesWords);
    return layout === undefined ? null : newSlideOperation(snapshot, layout);
  }, request);
}

/** After the last selected slide. In a selected section it comes last. */
export function newSlideOperation(
  { document: { presentation, selection } }: RuntimeSnapshot,
  layout: string,
  scheme?: string,
): OperationRecord {
  const section = selectedSection(presentation);
  const chosen = new Set(selection.selectedSlideIds);
  const after = section
    ? slidesOfSection(presentation, section.id).at(-1)
    : presentation.slides.findLast(({ id }) => chosen.has(id));
  const taken = new Map(presentation.slides.map(({ id }) => [id, true]));
  return {
    type: 'insertSlide',
    layout,
    slideId: mintId('slide', taken),
    ...(scheme !== undefined && { scheme }),
    ...(section && { sectionId: section.id }),
    ...(after && { afterSlideId: after.id, sectionId: after.section ?? null }),
  };
}

/** Of these, one begins something: what an author writes next is something else. */
const OPENING_LAYOUTS: ReadonlySet<string> = new Set(['title', 'section']);

/**
 * Nobody wants a second title slide: after it, as after the first slide, comes a layout with room for words.
 *
 * @param takesWords something is about to be written there, which a blank slide has no place for
 */
export function layoutForNewSlide(
  { document, layouts, master }: RuntimeSnapshot,
  takesWords = false,
): string | undefined {
  const usable = layouts.filter(({ error }) => error === undefined);
  const { presentation, selection } = document;
  const active = presentation.slides.find(({ id }) => id === selection.activeSlideId);
  const isUsable = usable.some(({ key }) => key === active?.layout);
  const isOpening = active === presentation.slides[0] || OPENING_LAYOUTS.has(active?.layout ?? '');
  const isFit = !isOpening && (!takesWords || hasWordsPlaceholder(master?.layouts.get(active?.layout ?? '')));
  if (active?.layout !== undefined && isUsable && isFit) return active.layout;
  const size = master?.document.size ?? { width: 1920, height: 1080 };
  const withContent = usable.find(({ key }) => {
    const layout = master?.layouts.get(key);
    return layout && hasContentPlaceholder(layout, size);
  });
  return (withContent ?? usable[0])?.key;
}

const hasWordsPlaceholder = (layout: LayoutRecord | undefined): boolean =>
  Object.values(layout?.scene.objects ?? {}).some(
    (entry) => entry.type === 'own' && entry.placeholder === true && entry.object.type === 'text',
  );

/** One that takes a good part of the slide, and isn't its title. */
function hasContentPlaceholder({ scene }: LayoutRecord, { width, height }: { width: number; height: number }): boolean {
  return Object.entries(scene.objects).some(([id, entry]) => {
    if (id === 'title' || entry.type !== 'own' || entry.placeholder !== true || !('frame' in entry.object))
      return false;
    const { frame } = entry.object;
    return frame.width * frame.height >= (width * height) / 5;
  });
}

export function duplicateSlides(request: CommandRequest): Promise<void> {
  return showNew(
    ({ document }) => ({ type: 'duplicateSlides', slideIds: document.selection.selectedSlideIds }),
    request,
  );
}

/** A selected section goes with its slides. What a colleague has deleted first takes nothing else along. */
export function deleteSlides(request: CommandRequest): Promise<void> {
  let meant: readonly string[] | undefined;
  const deletion = submitForSlides(({ document }) => {
    if (windowSession().deletedSlide.isStillMeant()) return null;
    const { selectedSlideIds } = document.selection;
    meant ??= selectedSlideIds; // it may be planned again, when another slide is selected
    const section = selectedSection(document.presentation);
    if (section) return { type: 'deleteSection', sectionId: section.id, withSlides: true };
    const slideIds = selectedSlideIds.filter((id) => meant?.includes(id));
    return slideIds.length === 0 ? null : { type: 'deleteSlides', slideIds };
  }, request);
  return pressesAwaitPage(deletion);
}

/** Nobody sees that a slide is missing in the show before it is too late: who pressed a letter is told. */
export async function toggleSkipped({ holds, byLetter }: CommandRequest): Promise<void> {
  let skipped: readonly string[] = [];
  const toggle: SlidesOf = ({ document }) => {
    const chosen = new Set(document.selection.selectedSlideIds);
    const slides = document.presentation.slides.filter(({ id }) => chosen.has(id));
    const value = !slides.every((slide) => slide.skipped);
    skipped = value ? slides.map(({ id }) => id) : [];
    return joinOperations(
      slides.map(({ id }) => ({
        type: 'updateSlideProperties',
        slideId: id,
        changes: [{ property: 'skipped', value }],
      })),
    );
  };
  const result = await windowSession().submitEdit(toggle, undefined, undefined, { expected: holds });
  if (!byLetter || skipped.length === 0 || result?.status !== 'applied') return;
  tellUndoable(text.notices.slidesSkipped(skipped.length), result.step, (slides) =>
    slides.some((slide) => slide.skipped && skipped.includes(slide.id)),
  );
}

/** Back to what their layouts say; their content stays. */
export function resetSlides(request: CommandRequest): Promise<void> {
  return submitForSlides(({ document }) => {
    const { selectedSlideIds: slideIds } = document.selection;
    return slideIds.length === 0 ? null : { type: 'resetSlides', slideIds };
  }, request);
}

/**
 * Keys that follow wait for the move: the arrows go on from the new place.
 *
 * @param toward −1 for earlier, 1 for later
 */
export const moveSlides =
  (toward: -1 | 1) =>
  (request: CommandRequest): Promise<void> =>
    keysAwait(() =>
      submitForSlides(({ document }) => {
        const { presentation, selection } = document;
        const section = selectedSection(presentation);
        if (section) return movedSection(presentation, section.id, toward);
        return moveSlidesOperation(presentation, selection.selectedSlideIds, toward);
      }, request),
    );

/**
 * Slides that were dropped somewhere else in their list.
 *
 * @param beforeSlideId a slide of that section, or null for its end. They may be dropped in front of one of themselves:
 *   then they go in front of the next one that stays.
 */
export function placeSlides(
  slideIds: readonly string[],
  sectionId: string | null,
  beforeSlideId: string | null,
): Promise<unknown> {
  return windowSession().submitEdit(({ document }) => {
    const { presentation } = document;
    const moving = new Set(slideIds);
    const moved = presentation.slides.flatMap(({ id }) => (moving.has(id) ? [id] : []));
    if (moved.length === 0) return null;
    const section = sectionId === null ? presentation.slides : slidesOfSection(presentation, sectionId);
    const from = beforeSlideId === null ? -1 : section.findIndex(({ id }) => id === beforeSlideId);
    const next = from < 0 ? undefined : section.slice(from).find(({ id }) => !moving.has(id));
    return { type: 'moveSlides', slideIds: moved, sectionId, beforeSlideId: next?.id ?? null };
  });
}

/** Shows another slide: the next one, or the one at an end. */
export const openGoToSlide = (): void => setEditorUi({ choosingSlide: true });

/** @param number as lists show it, from 1 */
export async function goToSlideNumber(number: number): Promise<void> {
  const id = runtimeNow().snapshot?.document.presentation.slides[number - 1]?.id;
  if (id !== undefined) await selectSlides([id]);
}

export function goToSlide(to: 'next' | 'previous' | 'first' | 'last'): Promise<void> {
  const { snapshot } = runtimeNow();
  if (!snapshot) return Promise.resolve();
  const { presentation, selection } = snapshot.document;
  const ids = presentation.slides.map(({ id }) => id);
  const place = ids.indexOf(selection.activeSlideId ?? '');
  const target = { next: place + 1, previous: place - 1, first: 0, last: ids.length - 1 }[to];
  const id = ids[target];
  return id === undefined ? Promise.resolve() : selectSlides([id]);
}
