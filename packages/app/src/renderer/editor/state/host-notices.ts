/**
 * Shows what the host has to say, one after the other, in place of what was said before. A warning stays until the host
 * takes it back.
 */
import { type Notice, noticeState, showNotice } from '../../session/notices.ts';
import { waitingNotices } from '../../session/runtime-notices.ts';

export function followRuntimeNotices(): () => void {
  let own: Notice | null = null;
  const showNext = (): void => {
    const { waiting, warning } = waitingNotices.getState();
    const [next, ...rest] = waiting;
    const { notice } = noticeState.getState();
    const mustWait = notice !== null && (notice.warning || notice === own);
    if (!next || (mustWait && !next.warning)) return;
    waitingNotices.setState({ waiting: rest, warning: next.warning ? next : warning });
    showNotice(next.message, next.warning ? 'persistent' : 'transient', { warning: next.warning === true });
    own = noticeState.getState().notice;
  };
  const ends = [waitingNotices.subscribe(showNext), noticeState.subscribe(showNext)];
  showNext();
  return () => {
    for (const end of ends) end();
  };
}
