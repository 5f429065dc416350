/**
 * Shows what the host has to say, one after the other, in place of what was said before. A warning stays until the host
 * takes it back, and the way to a saved version until its author has read of it.
 */
import { type Notice, type NoticeAction, noticeState, showNotice } from '../../session/notices.ts';
import { waitingNotices } from '../../session/runtime-notices.ts';

export function followRuntimeNotices(wayToVersion: (version: string) => NoticeAction): () => void {
  let own: Notice | null = null;
  const showNext = (): void => {
    const { waiting, warning } = waitingNotices.getState();
    const [next, ...rest] = waiting;
    const { notice } = noticeState.getState();
    const mustWait = notice !== null && (notice.warning || notice === own);
    if (!next || (mustWait && !next.warning)) return;
    waitingNotices.setState({ waiting: rest, warning: next.warning ? next : warning });
    const { message, warning: isWarning = false, version } = next;
    showNotice(message, isWarning || version !== undefined ? 'persistent' : 'transient', {
      warning: isWarning,
      ...(version !== undefined && { action: wayToVersion(version) }),
    });
    own = noticeState.getState().notice;
  };
  const ends = [waitingNotices.subscribe(showNext), noticeState.subscribe(showNext)];
  showNext();
  return () => {
    for (const end of ends) end();
  };
}
