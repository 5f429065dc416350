/** The editing session of a window, put together: its presentation, where edits land, and those that are on their way. */
import { DeletedSlide } from './deleted-slide.ts';
import { DuplicateOffsets } from './duplicate-offsets.ts';
import { createEditScopeStore, type EditScopeStore } from './edit-scope.ts';
import { PendingWrites } from './pending-writes.ts';
import { watchOtherPeople } from './presence.ts';
import { renderEntryOf } from './render-state.ts';
import { watchRuntimeNotices } from './runtime-notices.ts';
import type { RuntimeState } from './runtime-state.ts';
import { RuntimeStore } from './runtime-store.ts';
import type { SessionPort } from './session-port.ts';
import { stopTransport } from './step-transport.ts';
import { type EditSubmissionParts, editSubmission, type SubmitEdit } from './submit-edit.ts';

export interface WindowSession {
  readonly runtime: RuntimeStore;
  readonly scopes: EditScopeStore;
  readonly pendingWrites: PendingWrites;
  readonly offsets: DuplicateOffsets;
  readonly deletedSlide: DeletedSlide;
  readonly submitEdit: SubmitEdit;
  readonly dispose: () => void;
}

export type WindowSessionOptions = Pick<EditSubmissionParts, 'prepare' | 'resolve' | 'seen' | 'planned'>;

/**
 * Builds the session's parts around one runtime and ties them to its state through `follow`. The
 * caller owns the result and has to call `dispose`, or the subscriptions stay.
 */
export function createWindowSession(port: SessionPort, options: WindowSessionOptions = {}): WindowSession {
  const runtime = new RuntimeStore(port);
  const [scopes, pendingWrites, offsets] = [createEditScopeStore(), new PendingWrites(), new DuplicateOffsets()];

  const follow = (state: RuntimeState, before: RuntimeState): void => {
    const { snapshot } = state;
    const isOther = snapshot?.sessionId !== before.snapshot?.sessionId;
    // Offsets, pending writes and the editing scope belong to one shown presentation. A closed one
    // counts as another too, since its session id turns undefined.
    if (isOther || snapshot?.shown.key !== before.snapshot?.shown.key) {
      scopes.reset();
      pendingWrites.reset();
      offsets.reset();
      stopTransport();
    }
    // Stands after the reset on purpose: closing leaves no snapshot, and the stores must be
    // emptied even so.
    if (!snapshot) return;
    const { selection, presentation } = snapshot.document;
    // Compared by identity, so a new selection object with the same content is observed again.
    if (selection !== before.snapshot?.document.selection) {
      offsets.observeSelection(selection.activeSlideId, selection.objectIds);
      // Who comes back to a slide edits that itself, and no step by surprise.
      if (scopes.getState().editing.slideId !== selection.activeSlideId) scopes.reset();
    }
    if (pendingWrites.getState().length === 0) return;
    // Of the shown slide the canvas tells what it has painted.
    const slides = new Set(presentation.slides.map(({ id }) => id));
    // Three answers are possible: undefined for a slide that is gone, null for the active slide or
    // one without a drawing, and otherwise the ordinal that its drawing was made from.
    pendingWrites.drawn((slideId) => {
      if (!slides.has(slideId)) return undefined;
      return slideId === selection.activeSlideId ? null : (renderEntryOf(state, slideId)?.inputs.ordinal ?? null);
    });
  };
  const deletedSlide = new DeletedSlide(runtime);
  // `deletedSlide.stop` is handed over without its object, so it must not depend on being called
  // as a method.
  const ends = [runtime.subscribe(follow), deletedSlide.stop, watchRuntimeNotices(port), watchOtherPeople(port)];
  return {
    runtime,
    scopes,
    pendingWrites,
    offsets,
    deletedSlide,
    submitEdit: editSubmission({ runtime, scopes, offsets, ...options }),
    // The watchers end first, so that `follow` no longer reacts to whatever the runtime does while
    // it is taken down.
    dispose: () => {
      for (const end of ends) end();
      runtime.dispose();
    },
  };
}
