/**
 * Somebody else has deleted the slide that the window showed, and another one stands in its place. What its author presses
 * in that moment is still meant for the one that is gone.
 */
import type { RuntimeState } from './runtime-state.ts';
import type { RuntimeStore } from './runtime-store.ts';

/** In milliseconds: until he has seen it, and his finger obeys. */
const MOMENT = 1000;

export class DeletedSlide {
  readonly stop: () => void;
  #at = -Infinity;

  constructor(runtime: Pick<RuntimeStore, 'subscribe' | 'isEditing'>) {
    this.stop = runtime.subscribe((state, before) => {
      if (hasLostShown(state, before) && !runtime.isEditing) this.#at = performance.now();
    });
  }

  isStillMeant(): boolean {
    return performance.now() - this.#at < MOMENT;
  }
}

function hasLostShown({ snapshot }: RuntimeState, { snapshot: before }: RuntimeState): boolean {
  if (!snapshot || snapshot.sessionId !== before?.sessionId || snapshot.shown.key !== before.shown.key) return false;
  const { activeSlideId } = before.document.selection;
  if (activeSlideId === null || activeSlideId === snapshot.document.selection.activeSlideId) return false;
  return snapshot.document.presentation.slides.every(({ id }) => id !== activeSlideId);
}
