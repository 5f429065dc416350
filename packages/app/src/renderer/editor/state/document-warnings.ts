/** Tells what is wrong with the shown slide, and takes that back as soon as it no longer holds. */
import { messageSentence } from '../../session/failure-sentences.ts';
import { showNotice, withdrawNotice } from '../../session/notices.ts';
import { isRuntimeReadOnly } from '../../session/runtime-state.ts';
import { documentWarningNotice, type WarningNotice } from '../plans/document-warnings.ts';
import { windowSession, runtimeNow } from './editor-page.ts';

export function followDocumentWarnings(): () => void {
  let told: WarningNotice | null = null;
  let [isDue, isOver] = [false, false];
  const look = (): void => {
    isDue = false;
    if (isOver) return;
    const next = currentWarning();
    if (next?.message === told?.message && next?.persistent === told?.persistent) return;
    if (next) showNotice(next.message, next.persistent ? 'persistent' : 'transient');
    else if (told) withdrawNotice(told.message);
    told = next;
  };
  const end = windowSession().runtime.subscribe((state, before) => {
    if (isDue || (state.snapshot === before.snapshot && state.surfaceRender === before.surfaceRender)) return;
    isDue = true;
    queueMicrotask(look);
  });
  return () => {
    isOver = true;
    end();
  };
}

function currentWarning(): WarningNotice | null {
  const state = runtimeNow();
  const { snapshot, surfaceRender } = state;
  if (!snapshot || isRuntimeReadOnly(state)) return null;
  const { issues, presentation, selection } = snapshot.document;
  const drawn = surfaceRender?.projection?.issues ?? [];
  return documentWarningNotice([...new Set([...issues, ...drawn])], selection.activeSlideId, {
    slides: presentation.slides,
    sentence: (message) => messageSentence(message, snapshot),
  });
}
