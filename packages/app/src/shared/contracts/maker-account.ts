/** The author's account with the maker of the application, and the links under which presentations are published. */
import { invoke, sendSync } from './contract.ts';

export interface MakerAccount {
  readonly id: string;
  /** Empty for somebody who has given none. */
  readonly name: string;
  readonly email: string;
  /** An address that pages may load. */
  readonly photo: string | null;
}

export type AccountRequest =
  | { readonly action: 'status' | 'profile' | 'manage' | 'sign-out' }
  | { readonly action: 'send-code'; readonly email: string }
  | { readonly action: 'sign-in'; readonly email: string; readonly code: string; readonly terms?: true };

export interface AccountAnswer {
  /** Null while nobody is signed in. */
  readonly account: MakerAccount | null;
}

export interface ViewLink {
  /** The id of the presentation. */
  readonly presentation: string;
  readonly name: string;
  readonly publishedAt: string;
}

export interface ViewLinkList {
  readonly account?: { readonly id: string };
  /** Another one with each change of the account's links. */
  readonly version: string | null;
  /** The newest first. */
  readonly links: readonly ViewLink[];
  /** Why the service didn't do what was asked. */
  readonly error?: string;
}

export type ViewLinksRequest =
  | { readonly action: 'list' }
  | {
      readonly action: 'delete';
      readonly accountId: string;
      readonly version: string | null;
      readonly presentation: string;
    };

export const makerAccountContract = {
  velmoraAccount: invoke<(request: AccountRequest) => AccountAnswer>('velmora-account'),
  /** Ends the sign-ins of this window. */
  velmoraAccountCancel: invoke<() => void>('velmora-account-cancel'),
  /** Null when the author, asked once more, keeps the link. */
  viewLinks: invoke<(request: ViewLinksRequest) => ViewLinkList | null>('view-links'),
};

export const accountOfferContract = {
  /** Whether there is a site to have an account with. */
  offersMakerAccount: sendSync<boolean>('offers-maker-account'),
};
