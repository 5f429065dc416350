/** Offering the theme of an open presentation to the hub, from which others can take it. */
import type { ThemeCategory } from '@velmora/core/themes/names';
import { invoke } from './contract.ts';
import type { SessionRequest } from './runtime.ts';

/** What would be published. */
export interface HubPublishInfo {
  /** Stays the same in every copy of the theme. */
  readonly themeId: string;
  readonly name: string;
  readonly category: string | null;
  readonly slides: number;
  readonly skipped: number;
  /** How many videos and sounds the example leaves out. */
  readonly leftOut: number;
  readonly signedIn: boolean;
  /** As the author listed it before. */
  readonly published: ThemeListing | null;
}

export interface ThemeListing {
  readonly hubThemeId: string;
  readonly name: string;
  readonly category: ThemeCategory | null;
  readonly description: string;
  readonly tags: readonly string[];
}

export interface HubPublishRequest extends SessionRequest {
  /** The theme that the author saw. */
  readonly themeId: string;
  readonly name: string;
  readonly category: string;
  readonly description: string;
  readonly tags: readonly string[];
  /** Null for a theme that the hub doesn't have yet. */
  readonly hubThemeId: string | null;
  /** Sends what the hub didn't answer once more, whatever else the request says. */
  readonly retry: boolean;
}

export type HubPublishAnswer =
  | {
      readonly status: 'published';
      readonly hubThemeId: string;
      /** The address of the theme's page. */
      readonly page: string;
      /** The hub had the theme before. */
      readonly update: boolean;
    }
  | { readonly status: 'already-published'; readonly hubThemeId: string }
  /** Nobody knows whether the hub has it. */
  | { readonly status: 'unanswered' | 'signed-out' | 'name-required' }
  | { readonly status: 'rejected'; readonly reasons: readonly string[] }
  | { readonly status: 'refused'; readonly message: string; readonly problems?: readonly string[] };

/** What the hub takes. */
export const LISTING_LIMITS = { description: 500, tags: 8 } as const;

export const themePublishingContract = {
  themesPublishInfo: invoke<(request: SessionRequest) => HubPublishInfo>('themes-publish-info'),
  themesPublish: invoke<(request: HubPublishRequest) => HubPublishAnswer>('themes-publish'),
  /** Saves the name that the hub shows on all themes of the account. */
  themesPublicName: invoke<(name: string) => void>('themes-public-name'),
};
