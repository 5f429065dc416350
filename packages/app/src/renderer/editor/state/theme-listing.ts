/** How an author lists a theme on the hub, and what the hub wouldn't take. */
import { text } from '@velmora/core/interface/text/current-text';
import { createStore } from 'zustand/vanilla';
import type { BridgeOf } from '../../../shared/contracts/contract.ts';
import {
  type HubPublishInfo,
  LISTING_LIMITS,
  type themePublishingContract,
} from '../../../shared/contracts/theme-publishing.ts';

export type ThemePublishingBridge = BridgeOf<typeof themePublishingContract>;

/** The presentation whose theme is offered; null while the dialog is closed. */
export const themePublishingDialog = createStore<{ readonly sessionId: string | null }>(() => ({ sessionId: null }));

/** As typed. */
export interface TypedListing {
  readonly name: string;
  /** Empty until one is chosen. */
  readonly category: string;
  readonly description: string;
  /** With commas between them. */
  readonly tags: string;
}

/** What the listing begins with: what the hub has, or else what the theme says of itself. */
export function offeredListing(info: HubPublishInfo | null): TypedListing {
  const own = info?.published;
  return {
    name: own?.name ?? info?.name ?? '',
    category: own?.category ?? info?.category ?? '',
    description: own?.description ?? '',
    tags: (own?.tags ?? []).join(', '),
  };
}

export function listingTags({ tags }: Pick<TypedListing, 'tags'>): string[] {
  return [...new Set(tags.split(',').flatMap((tag) => tag.trim().toLowerCase() || []))];
}

const TAG = /^[a-z0-9][a-z0-9 -]{0,22}[a-z0-9]$/;

/** The first thing that is wrong; null when the hub can take the listing. */
export function listingProblem(listing: TypedListing): string | null {
  const { problems } = text.publishTheme;
  const tags = listingTags(listing);
  if (listing.name.trim() === '') return problems.name;
  if (listing.category === '') return problems.category;
  if (listing.description.trim().length > LISTING_LIMITS.description) {
    return problems.description(LISTING_LIMITS.description);
  }
  if (tags.length > LISTING_LIMITS.tags) return problems.tagCount(LISTING_LIMITS.tags);
  return tags.every((tag) => TAG.test(tag)) ? null : problems.tag;
}
