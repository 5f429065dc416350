/** The dialog that publishes the open presentation under a link: what is known of the link, and what is being done to it. */
import { createStore, type StoreApi } from 'zustand/vanilla';
import type { ThemePublishingBridge } from './theme-listing.ts';
import type { BridgeOf } from '../../../shared/contracts/contract.ts';
import type { makerAccountContract } from '../../../shared/contracts/maker-account.ts';
import type {
  PublicationProgress,
  PublicationStatus,
  viewLinkContract,
  ViewLinkRequest,
} from '../../../shared/contracts/view-links.ts';

export type PublishingBridge = BridgeOf<typeof viewLinkContract> &
  BridgeOf<typeof makerAccountContract> &
  ThemePublishingBridge;

/** The presentation whose link is shown; null while the dialog is closed. */
export const viewLinkDialog = createStore<{ readonly sessionId: string | null }>(() => ({ sessionId: null }));

export interface ViewLinkView {
  /** Null until it is known. */
  readonly status: PublicationStatus | null;
  readonly busy: 'loading' | 'publish' | 'unpublish' | null;
  readonly error: string | null;
  readonly progress: PublicationProgress | null;
  /** 3D objects were filmed before the upload. */
  readonly rendered: boolean;
  readonly canceling: boolean;
  /** Whether the player will say what the presentation was made with. */
  readonly branding: boolean;
  readonly copied: boolean;
}

export interface ViewLinkController {
  readonly view: StoreApi<ViewLinkView>;
  readonly refresh: () => Promise<void>;
  readonly publish: () => Promise<void>;
  readonly unpublish: () => Promise<void>;
  readonly signOut: () => Promise<void>;
  readonly stop: () => void;
  readonly copy: () => Promise<void>;
  readonly setBranding: (branding: boolean) => void;
}

export interface ViewLinkOptions {
  readonly host: Pick<PublishingBridge, 'viewLink' | 'viewLinkCancel' | 'onViewLinkProgress' | 'velmoraAccount'>;
  readonly sessionId: string;
  readonly words: (error: unknown) => string;
  /** Settles when all that was typed is in the presentation. */
  readonly settle: () => Promise<unknown>;
}

export function createViewLink({ host, sessionId, words, settle }: ViewLinkOptions): ViewLinkController {
  const view = createStore<ViewLinkView>(() => ({
    status: null,
    busy: null,
    error: null,
    progress: null,
    rendered: false,
    canceling: false,
    branding: true,
    copied: false,
  }));

  /** One thing at a time; what is called off leaves everything as it was. */
  const run = async (busy: NonNullable<ViewLinkView['busy']>, ask: () => Promise<PublicationStatus | null>) => {
    if (view.getState().busy) return;
    view.setState({ busy, error: null, copied: false });
    try {
      const status = await ask();
      if (status) view.setState({ status, ...(status.publication && { branding: status.publication.branding }) });
    } catch (error) {
      view.setState({ error: words(error) });
    }
    view.setState({ busy: null, progress: null, rendered: false, canceling: false });
  };
  const refresh = () => run('loading', () => host.viewLink({ sessionId, action: 'status' }));
  const known = () => {
    const { status } = view.getState();
    if (!status?.account) throw new Error('Nobody is signed in');
    return { sessionId, presentation: status.presentation, accountId: status.account.id, version: status.version };
  };
  const change = (request: () => ViewLinkRequest) => async () => {
    const stopListening = host.onViewLinkProgress((told) => {
      const { progress } = told;
      if (told.sessionId !== sessionId) return;
      view.setState(({ rendered }) => ({ progress, rendered: rendered || progress.phase === 'rendering' }));
    });
    try {
      await settle();
      return await host.viewLink(request());
    } finally {
      stopListening();
    }
  };
  return {
    view,
    refresh,
    publish: () =>
      run(
        'publish',
        change(() => ({ ...known(), action: 'publish', branding: view.getState().branding })),
      ),
    unpublish: () =>
      run(
        'unpublish',
        change(() => ({ ...known(), action: 'unpublish' })),
      ),
    async signOut() {
      await run('loading', async () => {
        await host.velmoraAccount({ action: 'sign-out' });
        return host.viewLink({ sessionId, action: 'status' });
      });
    },
    stop() {
      view.setState({ canceling: true });
      host.viewLinkCancel({ sessionId }).catch(() => undefined); // the work itself tells how it ended
    },
    async copy() {
      await navigator.clipboard.writeText(view.getState().status!.publication!.url);
      view.setState({ copied: true });
    },
    setBranding: (branding) => view.setState({ branding }),
  };
}
