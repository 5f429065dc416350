/** What somebody did that he may not have meant, and hardly sees: he is told, and can take it back. */
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { noticeState, showNotice } from '../../session/notices.ts';
import { windowSession } from '../state/editor-page.ts';
import { turnDocument } from './history.ts';

/**
 * @param step what is taken back
 * @param holds whether it is still so: the notice goes when it isn't
 */
export function tellUndoable(
  message: string,
  step: string | undefined,
  holds: (slides: readonly ResolvedSlide[]) => boolean,
): void {
  const { label, detail: info } = text.commands.undo;
  showNotice(message, 'transient', { action: { label, info, run: () => turnDocument('undo', step) } });
  const { notice } = noticeState.getState();
  const stop = windowSession().runtime.subscribe(({ snapshot }) => {
    const isShown = noticeState.getState().notice === notice;
    if (isShown && holds(snapshot?.document.presentation.slides ?? [])) return;
    stop();
    if (isShown) showNotice(null);
  });
}
