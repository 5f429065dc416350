/*
 * Runs the themes window in a browser with its real store, while a fake host takes the place of
 * the hub. Each test calls open, which renders the window and hands out the store and the mocks;
 * the test then acts through clicks, keys or the store and reads the result from the page. The
 * rendered window is also kept in a variable of the module, which cards reads and the cleanup
 * hides, so cards can only be used after open. Where an answer has to come late or fail, the test
 * holds the promise and settles it itself.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { afterEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import type { HubListRequest, HubThemeCard, HubThemeList, HubThemeView } from '../../../shared/contracts/theme-hub.ts';
import { show, type Shown } from '../../kit/testing/show.ts';
import { createThemesStore, type ThemesHost } from './themes-store.ts';
import { ThemesWindow } from './themes-window.tsx';

let shown: Shown | undefined;
// The question mark is for a test that fails before open has rendered anything.
afterEach(() => shown?.hide());

/**
 * A data URL without content, so the pictures ask nothing of the network.
 */
const COVER = { url: 'data:,', width: 160, height: 90 };
const card = (id: string): HubThemeCard => ({
  id,
  name: `Theme ${id}`,
  category: 'business',
  author: null,
  rating: { average: 4, count: 2 },
  installs: 1,
  cover: COVER,
});
/**
 * The default applies to undefined only, so null can be passed for a theme that isn't rated.
 * Without slides the page shows the cover.
 */
const view = (id: string, rating: number | null = 3): HubThemeView => ({
  ...card(id),
  tags: [],
  description: '',
  release: { id: 'r1', cover: COVER, slides: [] },
  added: null,
  viewer: { signedIn: true, rating },
});

/** Two themes at a time. */
async function open(themes: readonly string[], given: Partial<ThemesHost> = {}) {
  // The cursor is the index to start from, as a string; Number(null) is 0, so the first request
  // starts at the beginning. With four themes, null gives a and b with next '2', and '2' gives c
  // and d with next null, since 4 is not less than 4.
  const themesList = vi.fn(async ({ cursor }: HubListRequest): Promise<HubThemeList> => {
    const start = Number(cursor);
    return {
      themes: themes.slice(start, start + 2).map(card),
      next: start + 2 < themes.length ? `${start + 2}` : null,
    };
  });
  const host: ThemesHost = {
    themesList,
    // Gives the card of b its mark, which is why the first test expects 'Theme bAdded':
    // textContent joins the name and the mark without a space.
    themesInstalled: async () => ['b'],
    themesPage: async ({ hubThemeId }) => view(hubThemeId),
    themesAdd: async () => undefined,
    themesNewPresentation: async () => undefined,
    themesDelete: async () => undefined,
    themesRate: async () => undefined,
    ...given,
  };
  // Set before rendering, because the size of the window decides whether the end of the list is in
  // view.
  await page.viewport(900, 600);
  const store = createThemesStore(host);
  const account = { signIn: vi.fn(), publishTheme: vi.fn() };
  shown = show(<ThemesWindow store={store} account={account} />);
  return { shown, store, themesList, account };
}
const cards = () => [...shown!.element.querySelectorAll('.themes-card-name')].map(({ textContent }) => textContent);

test('the list goes on while its end is in view, and keeps its themes when the hub is gone', async () => {
  const { shown: window, themesList, store } = await open(['a', 'b', 'c', 'd']);
  await expect.poll(cards).toEqual(['Theme a', 'Theme bAdded', 'Theme c', 'Theme d']);
  expect(window.find('.themes-card-line').textContent).toContain('by Anonymous');
  // One call without a cursor and one with '2'. The end is still in view then, but with next null
  // nothing more is asked.
  expect(themesList).toHaveBeenCalledTimes(2);

  themesList.mockImplementation(async ({ cursor }) => {
    if (cursor === null) return { themes: [card('a')], next: 'more' };
    throw new AuthorError('Away.');
  });
  // Starts a new list: its first answer brings one card and the cursor 'more', and the listing
  // with that cursor fails.
  store.choose({ sort: 'new' });
  await expect.poll(() => window.find('[role=alert]').textContent).toBe('Away.');
  const asked = themesList.mock.calls.length;
  // Nothing is to happen, so there is nothing to poll for. The wait gives a repeated request time
  // to show up in the count.
  await new Promise((done) => setTimeout(done, 200));
  expect([cards(), themesList.mock.calls.length]).toEqual([['Theme a'], asked]);
});

test('an answer that comes after another choice counts for nothing', async () => {
  const { store, themesList } = await open([]);
  let answerLate: (themes: HubThemeList) => void;
  const late = new Promise<HubThemeList>((settle) => (answerLate = settle));
  // Used up in order: the first choice gets the promise that is still open, the second the answer
  // that is there at once.
  themesList.mockReturnValueOnce(late).mockResolvedValueOnce({ themes: [card('new')], next: null });
  store.choose({ category: 'business' });
  store.choose({ category: null });
  await expect.poll(cards).toEqual(['Theme new']);
  // The function given to a promise runs immediately, so answerLate is set by now, though the
  // compiler can't tell.
  answerLate!({ themes: [card('old')], next: null });
  await new Promise((done) => setTimeout(done, 20));
  expect(cards()).toEqual(['Theme new']);
});

test('stars are sent once, and go back to what they were when the hub refuses', async () => {
  const { rate } = text.themesWindow;
  let refuse: (reason: Error) => void;
  const themesRate = vi.fn(() => new Promise<void>((_, reject) => (refuse = reject)));
  const { shown: window, store } = await open(['a'], { themesRate });
  await store.openPage({ hubThemeId: 'a', releaseId: null });
  const star = (count: number) => window.find(`[aria-label="${rate.star(count)}"]`);
  const lit = () => window.element.querySelectorAll('.themes-stars > .is-lit').length;
  // The view is rated 3 already, and pressing the same star sends nothing.
  await userEvent.click(star(3));
  expect(themesRate).not.toHaveBeenCalled();
  await userEvent.click(star(5));
  // A plain DOM click isn't held back by aria-disabled, so this shows that the component itself
  // drops a press while 5 is on its way.
  star(4).click();
  expect(themesRate.mock.calls).toEqual([[{ hubThemeId: 'a', stars: 5 }]]);
  // The pointer has to be gone before the refusal. Over star 5 it would light five again, and the
  // 3 expected below would never appear.
  await userEvent.unhover(star(5));
  expect(lit()).toBe(5);
  refuse!(new AuthorError(rate.own));
  await expect.poll(() => window.find('.refusal').textContent).toBe(rate.own);
  expect(lit()).toBe(3);

  await userEvent.keyboard('{Escape}');
  expect(window.element.querySelector('.themes-page')).toBeNull();
});

test('somebody without an account is led to one, or to nothing where there are none', async () => {
  const signedOut = { signedIn: false, rating: null };
  const themesPage = async () => ({ ...view('a'), viewer: signedOut });
  const { shown: window, store, account } = await open(['a'], { themesPage });
  await store.openPage({ hubThemeId: 'a', releaseId: null });
  await userEvent.click(window.find('.themes-rating > button'));
  await userEvent.click(window.find('.themes-publish'));
  expect([account.signIn, account.publishTheme].map((call) => call.mock.calls.length)).toEqual([1, 1]);
  // The same store and the same open page, now without an account: both the way to sign in and the
  // one to publish have to go.
  window.render(<ThemesWindow store={store} />);
  expect(window.element.querySelector('.themes-rating, .themes-publish')).toBeNull();
});
