/** Themes that others have published, on a hub of themes in the network. */
import type { ThemeCategory } from '@velmora/core/themes/names';
import { invoke } from './contract.ts';

export const HUB_SORTS = ['installs', 'rating', 'new'] as const;
export type HubSort = (typeof HUB_SORTS)[number];

export interface HubListRequest {
  /** The words to look for. */
  readonly q: string;
  readonly category: ThemeCategory | null;
  readonly sort: HubSort;
  /** Where the list goes on; null begins it. */
  readonly cursor: string | null;
}

export interface HubPictureView {
  /** An address that pages may load. */
  readonly url: string;
  readonly width: number;
  readonly height: number;
}

export interface HubRating {
  /** From 1 to 5; null while nobody has rated. */
  readonly average: number | null;
  readonly count: number;
}

export interface HubThemeCard {
  readonly id: string;
  readonly name: string;
  readonly category: ThemeCategory | null;
  readonly author: string | null;
  readonly rating: HubRating;
  readonly installs: number;
  readonly cover: HubPictureView;
}

export interface HubThemeList {
  readonly themes: readonly HubThemeCard[];
  /** The cursor of what follows. */
  readonly next: string | null;
}

export interface HubReleaseRequest {
  readonly hubThemeId: string;
  readonly releaseId: string;
}

export interface HubPageRequest {
  readonly hubThemeId: string;
  /** Null for the latest one. */
  readonly releaseId: string | null;
}

export interface HubThemeView extends Omit<HubThemeCard, 'cover'> {
  readonly tags: readonly string[];
  readonly description: string;
  readonly release: {
    readonly id: string;
    readonly cover: HubPictureView;
    readonly slides: readonly HubPictureView[];
  };
  /** Whether this computer has this release, or another one of the theme. */
  readonly added: 'this' | 'other' | null;
  readonly viewer: { readonly signedIn: boolean; readonly rating: number | null };
}

export interface HubRatingRequest {
  readonly hubThemeId: string;
  /** From 1 to 5; null takes the rating back. */
  readonly stars: number | null;
}

export const themeHubContract = {
  themesList: invoke<(request: HubListRequest) => HubThemeList>('themes-list'),
  /** The ids of the themes that this computer has from the hub. */
  themesInstalled: invoke<() => readonly string[]>('themes-installed'),
  themesPage: invoke<(request: HubPageRequest) => HubThemeView>('themes-page'),
  /** From then on new presentations can begin with it. */
  themesAdd: invoke<(request: HubReleaseRequest) => void>('themes-add'),
  /** Shows an editor window in which the theme is chosen for a new presentation. */
  themesNewPresentation: invoke<(hubThemeId: string) => void>('themes-new-presentation'),
  /** No new presentation can begin with it any more. The word is the `id` of a theme for new presentations. */
  themesDelete: invoke<(catalogKey: string) => void>('themes-delete'),
  /** Offers the theme of an open presentation to the hub, in its window. */
  themesPublishOpen: invoke<() => void>('themes-publish-open'),
  themesRate: invoke<(request: HubRatingRequest) => void>('themes-rate'),
};
