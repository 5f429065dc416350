/** The page on which a show runs, for its audience or its presenter: `ShowPage` says what it does. */
import { PageConnection } from '../bridge/page-bridge.ts';
import { SHOW_PAGE_SERVICE, showPageContract, type ShowDeck, type ShowPage } from '../shared/contracts/show-page.ts';
import { followPresenter } from './show-page/presenter-input.ts';
import { ShowPlayer } from './show-page/show-player.ts';

const slideStyle = document.head.appendChild(document.createElement('style'));
const stage = document.body.appendChild(document.createElement('main'));
stage.style.height = '100%';

let deck: ShowDeck | undefined;
let player: ShowPlayer | undefined;

const showPage: ShowPage = {
  async retake(next) {
    player?.close();
    deck = next;
    slideStyle.textContent = next.style; // fonts are of the whole page
    player = new ShowPlayer(stage, next);
  },
  slideReady: async (slide) => player?.ready(slide),
  applyState: async (shown, now) => player?.apply(shown, now),
  whenStill: async () => player?.whenStill(),
};

const connection = new PageConnection();
connection.offer({ [SHOW_PAGE_SERVICE]: { ...showPage } });
followPresenter(window, connection.bridge(showPageContract), () => deck?.slides ?? []);
