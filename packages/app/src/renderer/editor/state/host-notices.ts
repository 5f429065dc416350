/** Shows what the host has to say, one after the other. A warning stays until the host takes it back. */
import { noticeState, showNotice } from '../../session/notices.ts';
import { waitingNotices } from '../../session/runtime-notices.ts';

export function followRuntimeNotices(): () => void {
  const showNext = (): void => {
    const { waiting, warning } = waitingNotices.getState();
    const [next, ...rest] = waiting;
    const isShown = noticeState.getState().notice !== null;
    if (!next || (isShown && !next.warning)) return;
    waitingNotices.setState({ waiting: rest, warning: next.warning ? next : warning });
    showNotice(next.message, next.warning ? 'persistent' : 'transient', { warning: next.warning === true });
  };
  const ends = [waitingNotices.subscribe(showNext), noticeState.subscribe(showNext)];
  showNext();
  return () => {
    for (const end of ends) end();
  };
}
