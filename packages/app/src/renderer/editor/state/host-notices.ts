/**
 * Shows what the host has to say, one after the other, in place of what was said before. A warning stays until the host
 * takes it back, and the way to a saved version until its author has read of it.
 */
import { type Notice, type NoticeAction, noticeState, showNotice } from '../../session/notices.ts';
import { waitingNotices } from '../../session/runtime-notices.ts';

export function followRuntimeNotices(wayToVersion: (version: string) => NoticeAction): () => void {
  let own: Notice | null = null;
  let isShowing = false;
  const showNext = (): void => {
    if (isShowing) return;
    const { waiting, warning } = waitingNotices.getState();
    const [next, ...rest] = waiting;
    const { notice } = noticeState.getState();
    const mustWait = notice !== null && (notice.warning || notice === own);
    if (!next || (mustWait && !next.warning)) return;
    const { message, warning: isWarning = false, version } = next;
    isShowing = true;
    showNotice(message, isWarning || version !== undefined ? 'persistent' : 'transient', {
      warning: isWarning,
      ...(version !== undefined && { action: wayToVersion(version), canWait: true }),
    });
    own = noticeState.getState().notice;
    isShowing = false;
    waitingNotices.setState({ waiting: rest, warning: next.warning ? next : warning }); // and on with those
  };
  const ends = [waitingNotices.subscribe(showNext), noticeState.subscribe(showNext)];
  showNext();
  return () => {
    for (const end of ends) end();
  };
}
