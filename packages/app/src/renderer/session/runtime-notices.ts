/** The host's notices, as far as the window hasn't shown them yet. */
import { createStore } from 'zustand/vanilla';
import type { RuntimeNotice } from '../../shared/contracts/runtime.ts';
import { withdrawNotice } from './notices.ts';
import type { SessionPort } from './session-port.ts';

export interface WaitingNotices {
  /** In the order in which they came. */
  readonly waiting: readonly RuntimeNotice[];
  /** The one that is shown as a warning. */
  readonly warning: RuntimeNotice | null;
}

export const waitingNotices = createStore<WaitingNotices>(() => ({ waiting: [], warning: null }));

export function watchRuntimeNotices(port: Pick<SessionPort, 'onRuntimeNotice'>): () => void {
  return port.onRuntimeNotice((notice) => {
    const { waiting, warning } = waitingNotices.getState();
    if (!notice.withdrawn) {
      waitingNotices.setState({ waiting: [...waiting, notice] });
      return;
    }
    const isMeant = ({ sessionId, message }: RuntimeNotice): boolean =>
      sessionId === notice.sessionId && message === notice.message;
    waitingNotices.setState({
      waiting: waiting.filter((each) => !isMeant(each)),
      warning: warning && isMeant(warning) ? null : warning,
    });
    withdrawNotice(notice.message);
  });
}
