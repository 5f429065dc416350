/**
 * What the themes window shows: a list that goes on while it is scrolled, and over it the page of one theme. Answers can
 * overtake each other, so each question has a token, and only the latest one's answer counts.
 */
import { text } from '@velmora/core/interface/text/current-text';
import type { ThemeCategory } from '@velmora/core/themes/names';
import { createStore, type StoreApi } from 'zustand/vanilla';
import type { BridgeOf } from '../../../shared/contracts/contract.ts';
import type {
  HubPageRequest,
  HubSort,
  HubThemeCard,
  HubThemeView,
  themeHubContract,
} from '../../../shared/contracts/theme-hub.ts';
import { failureSentence } from '../../session/failure-sentences.ts';

export type ThemesHost = Omit<BridgeOf<typeof themeHubContract>, 'themesPublishOpen'>;

type Token = object;

export interface ThemesWindowState {
  /** What stands in the search field, and what the list was searched for. */
  readonly search: string;
  readonly query: string;
  readonly category: ThemeCategory | null;
  readonly sort: HubSort;
  readonly listing: Token;
  readonly catalog: HubCatalog;
  /** The hub's ids of the themes that this computer has. */
  readonly installed: ReadonlySet<string>;
  readonly page: ShownThemePage | null;
  /** The ratings that are on their way, by the hub's id of the theme. */
  readonly rating: ReadonlyMap<string, SentRating>;
}

export interface HubCatalog {
  readonly themes: readonly HubThemeCard[];
  /** Where the list goes on. */
  readonly next: string | null;
  readonly loading: boolean;
  readonly error: string | null;
}

export interface ShownThemePage {
  readonly request: HubPageRequest;
  /** Another one with each reading. */
  readonly read: Token;
  readonly view: HubThemeView | null;
  readonly error: string | null;
  readonly adding: boolean;
}

export interface SentRating {
  /** Null takes the rating back. */
  readonly stars: number | null;
}

export interface ThemesStore extends StoreApi<ThemesWindowState> {
  /** From the start, or what follows the cursor. */
  readonly listHubThemes: (cursor?: string) => Promise<void>;
  readonly readInstalled: () => Promise<void>;
  readonly search: (words: string) => void;
  readonly choose: (choice: Partial<Pick<ThemesWindowState, 'query' | 'category' | 'sort'>>) => void;
  /** @param quietly what is shown stays until the answer is there */
  readonly openPage: (request: HubPageRequest, quietly?: boolean) => Promise<void>;
  readonly closePage: () => void;
  readonly addTheme: (view: HubThemeView) => Promise<void>;
  readonly rateHubTheme: (view: HubThemeView, stars: number | null) => Promise<void>;
  readonly newPresentation: (view: HubThemeView) => Promise<void>;
}

/** How long typing rests before the list is searched, in milliseconds. */
const SEARCH_REST = 300;

const EMPTY: HubCatalog = { themes: [], next: null, loading: false, error: null };

export function createThemesStore(host: ThemesHost): ThemesStore {
  const store = createStore<ThemesWindowState>(() => ({
    search: '',
    query: '',
    category: null,
    sort: 'installs',
    listing: {},
    catalog: EMPTY,
    installed: new Set(),
    page: null,
    rating: new Map(),
  }));
  const { getState, setState } = store;

  // ——— The list

  const listHubThemes = async (cursor?: string): Promise<void> => {
    const listing: Token = {};
    const { query: q, category, sort, catalog } = getState();
    const before = cursor === undefined ? EMPTY : catalog;
    setState({ listing, catalog: { ...before, loading: true, error: null } });
    const settle = (outcome: Partial<HubCatalog>) => {
      if (getState().listing === listing) setState({ catalog: { ...before, loading: false, error: null, ...outcome } });
    };
    try {
      const { themes, next } = await host.themesList({ q, category, sort, cursor: cursor ?? null });
      settle({ themes: [...before.themes, ...themes], next });
    } catch (error) {
      settle({ error: failureSentence(error) });
    }
  };

  const readInstalled = async (): Promise<void> => {
    const installed = await host.themesInstalled().catch(() => null); // "Added" is only a help
    if (installed) setState({ installed: new Set(installed) });
  };

  const choose: ThemesStore['choose'] = (choice) => {
    setState(choice);
    void listHubThemes();
  };

  let typing: ReturnType<typeof setTimeout> | undefined;
  const search = (words: string): void => {
    setState({ search: words });
    clearTimeout(typing);
    typing = setTimeout(() => {
      const query = words.trim();
      if (query !== getState().query) choose({ query });
    }, SEARCH_REST);
  };

  // ——— The page of a theme

  const changePage = (read: Token, change: Partial<ShownThemePage>): void =>
    setState(({ page }) => (page?.read === read ? { page: { ...page, ...change } } : {}));

  const openPage: ThemesStore['openPage'] = async (request, quietly = false) => {
    const read: Token = {};
    const shown = quietly ? getState().page : null;
    setState({ page: { request, read, view: shown?.view ?? null, error: null, adding: shown?.adding ?? false } });
    try {
      changePage(read, { view: await host.themesPage(request), error: null });
    } catch (error) {
      changePage(read, { error: failureSentence(error) });
    }
  };

  const readAgain = (hubThemeId: string): Promise<void> | undefined => {
    const { page } = getState();
    return page?.request.hubThemeId === hubThemeId ? openPage(page.request, true) : undefined;
  };

  const addTheme: ThemesStore['addTheme'] = async ({ id, release }) => {
    const read = getState().page?.read;
    if (!read || getState().page?.adding) return;
    changePage(read, { adding: true, error: null });
    try {
      await host.themesAdd({ hubThemeId: id, releaseId: release.id });
      changePage(read, { adding: false });
      await Promise.all([readInstalled(), readAgain(id)]);
    } catch (error) {
      changePage(read, { adding: false, error: failureSentence(error) });
    }
  };

  const rateHubTheme: ThemesStore['rateHubTheme'] = async ({ id }, stars) => {
    if (getState().rating.has(id)) return;
    const sent: SentRating = { stars };
    setState(({ rating }) => ({ rating: new Map(rating).set(id, sent) }));
    const read = getState().page?.read;
    if (read) changePage(read, { error: null });
    try {
      await host.themesRate({ hubThemeId: id, stars });
      await readAgain(id);
    } catch (error) {
      if (read) changePage(read, { error: failureSentence(error) });
    } finally {
      setState(({ rating }) => ({ rating: new Map([...rating].filter(([, each]) => each !== sent)) }));
    }
  };

  const newPresentation: ThemesStore['newPresentation'] = async ({ id }) => {
    const read = getState().page?.read;
    try {
      await host.themesNewPresentation(id);
    } catch (error) {
      if (read) changePage(read, { error: failureSentence(error) });
    }
  };

  return {
    ...store,
    listHubThemes,
    readInstalled,
    search,
    choose,
    openPage,
    closePage: () => {
      const { page, catalog } = getState();
      if (!page) return;
      setState({ page: null });
      if (page.view && catalog.error !== null) void listHubThemes(); // the hub can be reached again
    },
    addTheme,
    rateHubTheme,
    newPresentation,
  };
}

/** The short facts below the name of a theme. */
export function themeFacts({ author, installs, rating }: Pick<HubThemeCard, 'author' | 'installs' | 'rating'>) {
  const words = text.themesWindow;
  return [
    words.byline(author ?? undefined),
    words.installs(installs),
    ...(rating.average === null ? [] : [words.rating(rating.average, rating.count)]),
  ];
}
