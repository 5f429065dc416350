/** What windows ask of the theme hub. Its pictures reach them at addresses of ours. */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { isThemeCategory } from '@velmora/core/themes/names';
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../../shared/contracts/contract.ts';
import {
  HUB_SORTS,
  type HubListRequest,
  type HubPageRequest,
  type HubRatingRequest,
  type HubReleaseRequest,
  type HubThemeCard,
  type themeHubContract,
} from '../../../shared/contracts/theme-hub.ts';
import {
  requestRecord,
  requireIdText,
  requireString,
  requireWholeNumber,
  requireWord,
} from '../../requests/argument-checkers.ts';
import { hubCatalogKey } from '../catalogue.ts';
import type { HubAccount } from './account.ts';
import type { HubCard } from './answers.ts';
import type { ThemeHubClient } from './client.ts';
import type { HubImageViews } from './images.ts';
import type { HubThemeAdder, HubThemeLibrary } from './library.ts';

export interface ThemeHubServices {
  /** The hub at the address that is set now. */
  readonly hub: () => Promise<ThemeHubClient>;
  readonly library: HubThemeLibrary;
  readonly adder: HubThemeAdder;
  readonly images: HubImageViews;
  readonly account: HubAccount;
  /** Shows a window in which a new presentation can begin with the theme. */
  readonly newPresentation: (catalogKey: string) => Promise<unknown>;
  readonly openPublishing: (page: Page) => Promise<void>;
}

export function themeHubHandlers(services: ThemeHubServices): HandlersOf<typeof themeHubContract, Page> {
  const { hub, library, adder, images, account } = services;
  // Calling images.view is what makes a cover reachable, as it notes the hub's address under the
  // key that it gives out. Fields are named one by one, so the rest of the hub's card, such as its
  // release, stays here.
  const cardOf = ({ id, name, category, author, rating, installs, release }: HubCard): HubThemeCard => {
    return { id, name, category, author, rating, installs, cover: images.view(release.cover) };
  };
  return {
    themesList: {
      validate: [listRequest],
      handle: async (_, request) => {
        const { themes, next } = await (await hub()).list(request);
        return { themes: themes.map(cardOf), next };
      },
    },
    themesInstalled: { handle: async () => (await library.list()).map(({ hubThemeId }) => hubThemeId) },
    themesPage: {
      validate: [pageRequest],
      handle: async (_, { hubThemeId, releaseId }) => {
        // The page request needs the client and the token, so these come first. Without a token
        // the page is still shown, as for someone who isn't signed in.
        const [client, token] = await Promise.all([hub(), account.token()]);
        // The library is asked at the same time, as its answer doesn't depend on the hub's. A
        // theme that isn't added gives undefined.
        const [page, added] = await Promise.all([
          client.page(hubThemeId, releaseId ?? undefined, token),
          library.find(hubThemeId),
        ]);
        // The release can be another than the one on the theme's card, so cover and slides below
        // are taken from it. With release r1 in the library and r2 on the page, added is 'other';
        // with r2 in both it is 'this'; with none it is null.
        const { theme, release, viewer } = page;
        // The card's cover is left out, so that the only cover in the answer is that of the
        // release shown.
        const { cover: _cover, ...card } = cardOf(theme);
        return {
          ...card,
          tags: theme.tags,
          description: theme.description,
          release: {
            id: release.releaseId,
            cover: images.view(release.cover),
            slides: release.slides.map((slide) => images.view(slide)),
          },
          added: added ? (added.releaseId === release.releaseId ? 'this' : 'other') : null,
          viewer: { signedIn: viewer.signedIn, rating: viewer.rating },
        };
      },
    },
    themesAdd: {
      validate: [releaseRequest],
      handle: async (_, { hubThemeId, releaseId }) => {
        // One client serves the look-up, the download and the count, so an address that is changed
        // meanwhile doesn't spread one adding over two hubs.
        const client = await hub();
        await adder.add(await client.release(hubThemeId, releaseId), client);
      },
    },
    themesNewPresentation: {
      validate: [(value) => requireIdText(value, 'Theme')],
      // Here the window sends the hub's id, and the catalog key is made from it. themesDelete gets
      // the finished key instead.
      handle: async (_, hubThemeId) => {
        await services.newPresentation(hubCatalogKey(hubThemeId));
      },
    },
    themesDelete: {
      validate: [(value) => requireIdText(value, 'Theme')],
      handle: async (_, catalogKey) => {
        // The key isn't taken apart: one is made for each added theme and compared. A key that
        // fits none deletes nothing, without an error.
        const added = (await library.list()).find(({ hubThemeId }) => hubCatalogKey(hubThemeId) === catalogKey);
        if (added) await library.remove(added.hubThemeId);
      },
    },
    themesPublishOpen: { handle: (page) => services.openPublishing(page) },
    themesRate: {
      validate: [ratingRequest],
      handle: async (_, { hubThemeId, stars }) => {
        const token = await account.token();
        // Null when there is no token, so the hub isn't asked. That case and a token that the hub
        // turns down both lead to the signed-out error below.
        const rated = token === undefined ? null : await (await hub()).rate(hubThemeId, stars, token);
        if (rated) return;
        // Only a token that was really sent can have been refused.
        if (token !== undefined) await account.refused(token);
        throw new AuthorError(text.themesWindow.rate.signedOut);
      },
    },
  };
}

// ——— Requests

function listRequest(value: unknown): HubListRequest {
  const { q, category, sort, cursor } = requestRecord(value, 'Theme list', ['q', 'category', 'sort', 'cursor']);
  // An unknown category becomes null, and the list comes without that filter. The other fields go
  // through checkers that require their form, except that cursor may be null.
  return {
    q: requireString(q, 'Searched words'),
    category: isThemeCategory(category) ? category : null,
    sort: requireWord(sort, HUB_SORTS, 'Sort'),
    cursor: cursor === null ? null : requireIdText(cursor, 'Cursor'),
  };
}

/**
 * A null releaseId asks for no particular release. The handler turns it into undefined for the
 * client.
 */
function pageRequest(value: unknown): HubPageRequest {
  const { hubThemeId, releaseId } = requestRecord(value, 'Theme page', ['hubThemeId', 'releaseId']);
  return {
    hubThemeId: requireIdText(hubThemeId, 'Theme'),
    releaseId: releaseId === null ? null : requireIdText(releaseId, 'Release'),
  };
}

/**
 * Unlike for a page, the release can't be null here: what is added is the exact release that the
 * window names.
 */
function releaseRequest(value: unknown): HubReleaseRequest {
  const { hubThemeId, releaseId } = requestRecord(value, 'Theme release', ['hubThemeId', 'releaseId']);
  return { hubThemeId: requireIdText(hubThemeId, 'Theme'), releaseId: requireIdText(releaseId, 'Release') };
}

/**
 * The error text below spells this number out, so the two must change together.
 */
const MOST_STARS = 5;

function ratingRequest(value: unknown): HubRatingRequest {
  const { hubThemeId, stars } = requestRecord(value, 'Rating', ['hubThemeId', 'stars']);
  // Null is a valid request and goes on to the hub as it is, past the check of the range.
  const given = stars === null ? null : requireWholeNumber(stars, 'Stars');
  // Both ends are included: 1 and 5 pass, 0 and 6 are refused.
  if (given !== null && (given < 1 || given > MOST_STARS)) throw new TypeError('A rating has 1 to 5 stars');
  return { hubThemeId: requireIdText(hubThemeId, 'Theme'), stars: given };
}
