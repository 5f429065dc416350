/** Tells what is wrong with the shown slide, and takes that back as soon as it no longer holds. */
import type { Issue } from '@velmora/core/issues/issue';
import { messageSentence } from '../../session/failure-sentences.ts';
import { showNotice, withdrawNotice } from '../../session/notices.ts';
import { isRuntimeReadOnly, isThemeAwaited, type RuntimeState } from '../../session/runtime-state.ts';
import { documentWarningNotice, type WarningNotice } from '../plans/document-warnings.ts';
import { windowSession, runtimeNow } from './editor-page.ts';
import { unplayableVideos } from './unplayable-videos.ts';

/**
 * Keeps what was told last in `told`. Every look works out the warning anew and speaks only where
 * the two differ, so a notice that the author has closed doesn't come back while its warning stays
 * the same.
 */
export function followDocumentWarnings(): () => void {
  let told: WarningNotice | null = null;
  let [isDue, isOver] = [false, false];
  const look = (): void => {
    isDue = false;
    if (isOver) return;
    const next = currentWarning();
    if (next?.message === told?.message && next?.persistent === told?.persistent) return;
    // A new warning is shown without withdrawing the old one first; only when none follows is the
    // old one withdrawn, by its message.
    if (next) showNotice(next.message, next.persistent ? 'persistent' : 'transient');
    else if (told) withdrawNotice(told.message);
    told = next;
  };
  const lookSoon = () => {
    // Several state changes in one turn lead to a single look, which reads the state as it stands
    // after them.
    if (isDue) return;
    isDue = true;
    queueMicrotask(look);
  };
  const end = windowSession().runtime.subscribe((state, before) => {
    // Compared by identity: a change elsewhere in the state doesn't start a look.
    const isSame = (['snapshot', 'surfaceRender', 'folderEditing'] as const).every((key) => state[key] === before[key]);
    if (!isSame) lookSoon();
  });
  lookSoon(); // the presentation may be there already
  return () => {
    // A look that is already queued can't be called back, so it checks this flag before it shows
    // anything.
    isOver = true;
    end();
  };
}

function currentWarning(): WarningNotice | null {
  const state = runtimeNow();
  const { snapshot } = state;
  if (!snapshot || isRuntimeReadOnly(state) || isThemeAwaited(state)) return null;
  const { presentation, selection } = snapshot.document;
  return documentWarningNotice(issuesOf(state), selection.activeSlideId, {
    slides: presentation.slides,
    standIns: presentation.standIns,
    sentence: (message) => messageSentence(message, snapshot),
    unplayable: unplayableVideos(state),
  });
}

/** What reading the presentation told, and what drawing it did. */
export function issuesOf({ snapshot, surfaceRender }: RuntimeState): readonly Issue[] {
  // The set drops an issue only if both lists hold the same object; equal copies both stay.
  return [...new Set([...(snapshot?.document.issues ?? []), ...(surfaceRender?.projection?.issues ?? [])])];
}
