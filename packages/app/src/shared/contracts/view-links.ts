/** Publishing the presentation of a window under a link, and what is known of its link. */
import type { MakerAccount } from './maker-account.ts';
import type { SessionRequest } from './runtime.ts';
import { event, invoke } from './contract.ts';

export type ViewLinkRequest = SessionRequest &
  (
    | { readonly action: 'status' }
    | ({ readonly action: 'unpublish' } & KnownPublications)
    | ({ readonly action: 'publish'; readonly branding: boolean } & KnownPublications)
  );

/** What the author saw when the request was made. */
export interface KnownPublications {
  readonly presentation: string;
  readonly accountId: string;
  readonly version: string | null;
}

export interface PublicationStatus {
  readonly presentation: string;
  /** Another one with each change of the account's links. */
  readonly version: string | null;
  readonly publication: PublishedLink | null;
  /** How many presentations the account may publish, and how many it has published. */
  readonly limit: number;
  readonly used: number;
  /** The service still removes files of an earlier link. */
  readonly cleanupPending?: true;
  /** Absent while nobody is signed in. */
  readonly account?: MakerAccount;
  /** Why the service didn't do what was asked. */
  readonly error?: string;
}

export interface PublishedLink {
  readonly url: string;
  readonly generation: string;
  readonly branding: boolean;
  readonly slides: number;
  readonly bytes: number;
  readonly publishedAt: string;
  /** What the presentation was called then. */
  readonly name: string;
}

export interface PublicationProgress {
  readonly phase: 'preparing' | 'rendering' | 'uploading' | 'publishing';
  readonly done: number;
  readonly total: number;
}

export interface ViewLinkProgress extends SessionRequest {
  readonly progress: PublicationProgress;
}

export const viewLinkContract = {
  /** Null when it was called off, or when the author, asked once more, doesn't want it. */
  viewLink: invoke<(request: ViewLinkRequest) => PublicationStatus | null>('view-link'),
  viewLinkCancel: invoke<(request: SessionRequest) => void>('view-link-cancel'),
  onViewLinkProgress: event<ViewLinkProgress>('view-link-progress'),
};
