/** The links under which the author's presentations are published: read, and deleted one at a time. */
import { createStore, type StoreApi } from 'zustand/vanilla';
import type { ViewLink, ViewLinkList } from '../../shared/contracts/maker-account.ts';
import { latestRequests } from '../kit/dialogs/async-answer.ts';
import type { FailureWords } from '../kit/control-props.ts';
import type { AccountHost } from './sign-in-controller.ts';

export interface ViewLinksView {
  /** The last one; null until there is one. */
  readonly list: ViewLinkList | null;
  readonly busy: 'loading' | 'deleting' | null;
  readonly error: string | null;
}

export interface ViewLinksController {
  readonly view: StoreApi<ViewLinksView>;
  /** `quiet` keeps what is shown until there is an answer. */
  readonly refresh: (quiet?: boolean) => Promise<void>;
  /** Whether the link is gone. */
  readonly remove: (link: ViewLink) => Promise<boolean>;
  /** What is still on its way counts no more. */
  readonly leave: () => void;
}

export function createViewLinks(host: Pick<AccountHost, 'viewLinks'>, words: FailureWords): ViewLinksController {
  const view = createStore<ViewLinksView>(() => ({ list: null, busy: 'loading', error: null }));
  const requests = latestRequests();
  let reads = 0;
  const take = (list: ViewLinkList) => view.setState({ list, error: list.error ?? null });

  const refresh = async (quiet = false) => {
    if (view.getState().busy === 'deleting') return;
    if (!quiet) view.setState({ busy: 'loading' });
    const request = requests.next();
    reads += 1;
    try {
      const list = await host.viewLinks({ action: 'list' }).finally(() => (reads -= 1));
      if (requests.isLatest(request) && list) take(list);
    } catch (error) {
      if (requests.isLatest(request)) view.setState({ error: words(error) });
    }
    if (requests.isLatest(request)) view.setState({ busy: null });
  };

  const remove = async ({ presentation }: ViewLink) => {
    const { busy, list } = view.getState();
    if (busy === 'deleting' || !list?.account) return false;
    const wasReading = reads > 0;
    view.setState({ busy: 'deleting', error: null });
    const request = requests.next();
    let isGone = false;
    let isKept = false;
    try {
      const { account, version } = list;
      const left = await host.viewLinks({ action: 'delete', accountId: account.id, version, presentation });
      if (!requests.isLatest(request)) return false;
      if (left) take(left);
      isGone = left !== null && left.error === undefined;
      isKept = left === null;
    } catch (error) {
      if (!requests.isLatest(request)) return false;
      view.setState({ error: words(error) });
    }
    view.setState({ busy: null });
    if (isKept && wasReading) void refresh(true); // its answer came while the author was asked, and was dropped
    return isGone;
  };
  return { view, refresh, remove, leave: requests.drop };
}
