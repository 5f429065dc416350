/** Runs an edit that may add steps to the slide, and shows the new ones. */
import type { CommandResult } from '../../../shared/contracts/runtime-edits.ts';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { showNotice } from '../../session/notices.ts';
import { isRuntimeReadOnly } from '../../session/runtime-state.ts';
import { stopTransport } from '../../session/step-transport.ts';
import { windowSession, runtimeNow } from './editor-page.ts';

/** @returns null when it didn't run or failed; the author has been told why */
export async function runStepEdit(request: () => Promise<CommandResult | null>): Promise<CommandResult | null> {
  if (isRuntimeReadOnly(runtimeNow())) return null;
  stopTransport();
  // The request is made only once the open editor sessions have been flushed; a failed flush ends
  // the edit here.
  if (!editorSessions.flushForPersistence()) return null;
  const { offsets, scopes } = windowSession();
  offsets.reset();
  const before = activeSteps();
  // Taken before the request, since the ids that were there already are what tells new steps from
  // old ones.
  const known = new Set(before?.steps);
  try {
    const result = await request();
    if (result?.status === 'refused') showNotice(result.message);
    const after = activeSteps();
    // Ids are compared only within one slide: after a move to another, all its steps would seem
    // new. With a, b before and a, c, b after, this gives c.
    const added = after && after.slideId === before?.slideId ? after.steps.filter((id) => !known.has(id)) : [];
    const [first] = added;
    // Of several new steps the first in slide order is shown; a refused or null result leaves the
    // scope alone.
    if (result?.status === 'applied' && after && first !== undefined) {
      scopes.showScope(after.slideId, { kind: 'step', stepId: first });
    }
    return result;
  } catch (error) {
    showNotice(failureSentence(error, runtimeNow().snapshot), 'transient', { failure: true });
    return null;
  }
}

/**
 * Reads the runtime afresh at each call; undefined without a snapshot or a matching active slide.
 */
function activeSteps(): { readonly slideId: string; readonly steps: readonly string[] } | undefined {
  const { snapshot } = runtimeNow();
  const slideId = snapshot?.document.selection.activeSlideId;
  const slide = snapshot?.document.presentation.slides.find(({ id }) => id === slideId);
  return slide && { slideId: slide.id, steps: slide.steps.map(({ id }) => id) };
}
