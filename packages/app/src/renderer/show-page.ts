/** The page on which a show runs, for its audience or its presenter: `ShowPage` says what it does. */
import { PageConnection } from '../bridge/page-bridge.ts';
import { SHOW_PAGE_SERVICE, showPageContract, type ShowDeck, type ShowPage } from '../shared/contracts/show-page.ts';
import { addInterfaceFonts } from './kit/page/interface-fonts.ts';
import { speakLanguage } from './kit/page/spoken-language.ts';
import { audienceView, type ShowView } from './show-page/audience-view.ts';
import { keepAwake } from './show-page/keep-awake.ts';
import { followPresenter } from './show-page/presenter-input.ts';
import { presenterView } from './show-page/presenter-view.ts';
import type { PresenterVoice } from './show-page/show-part.ts';

/** What hasn't been painted by then, in milliseconds, counts as seen: a page that nobody sees paints nothing. */
const SURELY_SEEN = 300;

const slideStyle = document.head.appendChild(document.createElement('style'));
const connection = new PageConnection();
const host = connection.bridge(showPageContract);

let deck: ShowDeck | undefined;
let view: ShowView | undefined;
/** The last state that the host has told, and the last one that stood on the screen. */
let told = 0;
let seen = 0;

const voice: PresenterVoice = {
  signal: (signal) => host.showSignal(signal, seen),
  command: (command) => host.showCommand(command, seen),
  video: (change) => host.showVideo(change),
};

const showPage: ShowPage = {
  async retake(next, language) {
    if (!deck) addInterfaceFonts(language);
    await speakLanguage(language);
    view?.close();
    deck = next;
    slideStyle.textContent = next.style; // fonts are of the whole page
    view = (next.settings.role === 'presenter' ? presenterView : audienceView)(document.body, next, voice);
  },
  slideReady: async (slide) => view?.player.ready(slide),
  async applyState(shown, now, count) {
    told = Math.max(told, count);
    // While the page was busy with one slide, somebody may have gone on by several.
    await new Promise((settle) => setTimeout(settle));
    if (count < told) return;
    const entered = view?.show(shown, now);
    const see = () => void (seen = Math.max(seen, count));
    requestAnimationFrame(() => setTimeout(see));
    setTimeout(see, SURELY_SEEN);
    await entered;
  },
  whenStill: async () => view?.player.whenStill(),
  scrollNotes: async (direction) => view?.scrollNotes(direction),
  takePieces: async (news) => view?.takePieces(news),
  followVideo: async (change) => view?.player.followVideo(change),
};

keepAwake();
connection.offer({ [SHOW_PAGE_SERVICE]: { ...showPage } });
followPresenter(window, voice, () => deck?.slides ?? []);
const { velmoraEarlyKeys: earlyKeys } = globalThis as { velmoraEarlyKeys?: () => readonly KeyboardEvent[] };
for (const event of earlyKeys?.() ?? []) window.dispatchEvent(event);
