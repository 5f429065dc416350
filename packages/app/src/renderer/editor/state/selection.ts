/** Selecting, as every command, list and gesture does it, and following what is selected. */
import { sameData } from '@velmora/core/base/data/plain-data';
import type { CompositeSelection } from '@velmora/core/edits/selection';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { showNotice } from '../../session/notices.ts';
import type { RuntimeState } from '../../session/runtime-state.ts';
import type { SelectionChange } from '../../session/runtime-store.ts';
import { transportState } from '../../session/step-transport.ts';
import { windowSession, runtimeNow } from './editor-page.ts';
import { setEditorUi } from './editor-ui-store.ts';

export const selectionNow = (): CompositeSelection | null => runtimeNow().snapshot?.document.selection ?? null;

/**
 * Selects at once, and tells the author when the host refuses. It ends when the host has heard of it.
 *
 * @param sectionId the section whose heading was selected together with its slides
 */
export async function applySelection(change: SelectionChange, sectionId: string | null = null): Promise<void> {
  const current = selectionNow();
  if (!current) return;
  const next = typeof change === 'function' ? change(current) : change;
  if (isHeldByAudition(next)) return;
  setEditorUi({ selectedSectionId: sectionId });
  try {
    const answer = await windowSession().runtime.select(next);
    if (answer.status === 'refused') showNotice(answer.message);
  } catch (error) {
    showNotice(failureSentence(error, runtimeNow().snapshot), 'transient', { failure: true });
  }
}

/** What is tried out belongs to its slide: nothing else is selected until it ends. */
function isHeldByAudition({ activeSlideId }: CompositeSelection): boolean {
  const { playback } = transportState.getState();
  return playback?.mode === 'audition' && playback.source.slideId !== activeSlideId;
}

/**
 * Selects objects of the active slide, the last one as the primary one. Who works on a slide has done with others that
 * were chosen in the list: the next command for slides would change them, too.
 */
export function selectObjects(objectIds: readonly string[], primaryObjectId = objectIds.at(-1) ?? null): Promise<void> {
  return applySelection(({ activeSlideId }) => {
    const selectedSlideIds = activeSlideId === null ? [] : [activeSlideId];
    return { activeSlideId, selectedSlideIds, objectIds, primaryObjectId };
  });
}

/** Shows a slide and selects nothing on it. */
export function selectSlides(slideIds: readonly string[], activeSlideId = slideIds.at(-1) ?? null): Promise<void> {
  return applySelection({ activeSlideId, selectedSlideIds: slideIds, objectIds: [], primaryObjectId: null });
}

/** Of several chosen slides only the shown one stays so. Answers whether there were several. */
export function chooseShownSlide(): boolean {
  const { selectedSlideIds = [], activeSlideId } = selectionNow() ?? {};
  if (selectedSlideIds.length < 2 || !activeSlideId) return false;
  void selectSlides([activeSlideId]);
  return true;
}

/** Where a list of the page leads: to an object, or to a slide. What is typed in a field is about what was selected. */
export async function showPlace(slideId: string, objectId?: string): Promise<void> {
  if (!editorSessions.prepareForChange()) return;
  const objectIds = objectId === undefined ? [] : [objectId];
  const primaryObjectId = objectId ?? null;
  await applySelection({ activeSlideId: slideId, selectedSlideIds: [slideId], objectIds, primaryObjectId });
}

export interface SelectionKey {
  readonly sessionId: string | null;
  readonly slideId: string | null;
  readonly objectIds: readonly string[];
  readonly primaryObjectId: string | null;
}

/** Calls back at once, and then whenever other objects are selected or another slide is shown. */
export function followSelection(listener: (key: SelectionKey, before: SelectionKey | null) => void): () => void {
  let known: SelectionKey | null = null;
  const look = (): void => {
    const key = selectionKey();
    if (known && sameData(known, key)) return;
    const before = known;
    known = key;
    listener(key, before);
  };
  look();
  return windowSession().runtime.subscribe((state, before) => {
    if (state.snapshot?.document.selection !== before.snapshot?.document.selection || !state.snapshot) look();
  });
}

export function selectionKey({ snapshot }: Pick<RuntimeState, 'snapshot'> = runtimeNow()): SelectionKey {
  const selection = snapshot?.document.selection;
  return {
    sessionId: snapshot?.sessionId ?? null,
    slideId: selection?.activeSlideId ?? null,
    objectIds: selection?.objectIds ?? [],
    primaryObjectId: selection?.primaryObjectId ?? null,
  };
}
