/** The pages on which a show plays: in windows that fill their displays, or laid over the window in which it is made. */
import { interfaceLanguage } from '@velmora/core/interface/text/current-text';
import { WEB_VIDEO_PLAYERS } from '@velmora/core/objects/records/web-video-links';
import type { Bounds, ConnectedPage, PageSource, Serving, Window, Windows } from '@velmora/shell/desktop-shell';
import { WindowClosedError } from '@velmora/shell/window-closed';
import { SHOW_PAGE_FILE, SHOW_PAGE_SERVICE, type ShowDeck, type ShowPage } from '../../shared/contracts/show-page.ts';

export interface ShowSurface {
  readonly page: ConnectedPage;
  /** Absent when the page lies over the owner's. */
  readonly window?: Window;
  /** Takes all of its place. The page can have its slides meanwhile. */
  fill(): Promise<void>;
  focus(): Promise<void>;
  close(): Promise<void>;
}

const SOURCE: PageSource = { file: SHOW_PAGE_FILE, frames: WEB_VIDEO_PLAYERS };

export async function windowSurface(
  windows: Windows,
  openedBy: Window,
  { title, bounds, isFramed = false }: { readonly title: string; readonly bounds: Bounds; readonly isFramed?: boolean },
): Promise<ShowSurface> {
  const window = await windows.open({ page: SOURCE, title, bounds, openedBy, routesKeys: true });
  const fill = async () => {
    try {
      if (!isFramed) await window.setFullScreen(true);
    } catch (error) {
      throw window.isDestroyed ? new WindowClosedError({ cause: error }) : error;
    }
  };
  return { page: window.page, window, fill, focus: () => window.focus(), close: () => window.close() };
}

export async function laidSurface(owner: Window): Promise<ShowSurface> {
  const page = await owner.lay(SOURCE);
  const focus = async () => {
    await owner.focus();
    await page.focus();
  };
  return { page, fill: async () => undefined, focus, close: () => page.close() };
}

/** Lets the page read the files of the show, and gives it the slides. */
export async function giveSlides(
  { page }: ShowSurface,
  deck: ShowDeck,
  serving: Pick<Serving, 'grant'>,
  fileKeys: readonly string[],
): Promise<void> {
  for (const key of fileKeys) serving.grant(page, 'vq-file', key);
  await showPageOf(page).retake(deck, interfaceLanguage());
}

/** What the page offers, as calls. */
export function showPageOf(page: ConnectedPage): ShowPage {
  const call = (method: keyof ShowPage, ...words: readonly unknown[]) =>
    page.call(SHOW_PAGE_SERVICE, method, words) as Promise<void>;
  return {
    retake: (deck, language) => call('retake', deck, language),
    slideReady: (slide) => call('slideReady', slide),
    applyState: (shown, now, count) => call('applyState', shown, now, count),
    whenStill: () => call('whenStill'),
    scrollNotes: (direction) => call('scrollNotes', direction),
    takePieces: (news) => call('takePieces', news),
    followVideo: (change) => call('followVideo', change),
  };
}
