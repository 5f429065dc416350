/** The player of published presentations. It runs in any browser and reads the record beside its page. */
import { text } from '@velmora/core/interface/text/current-text';
import { PUBLICATION_PAGE, type PublicationPage } from '../../shared/web-publication/page-record.ts';
import { PLAYER_TEXTS_ATTRIBUTE } from '../../shared/web-publication/player-page.ts';
import { installPlayerTexts } from '../../shared/web-publication/player-texts.ts';
import { element } from '../show-page/elements.ts';
import { keepAwake } from '../show-page/keep-awake.ts';
import { playPublication } from './published-show.ts';

// Has to run before the next line, which reads its words out of `text` once and keeps them.
installPlayerTexts(JSON.parse(document.body.getAttribute(PLAYER_TEXTS_ATTRIBUTE)!));
const { opening, failed } = text.webPlayer;
const cover = element('div', { id: 'vq-cover', role: 'status' }, opening);

/**
 * The cover goes only when the first slide shows. Whatever fails before that, be it the request,
 * the JSON or the show, leaves it there with other words.
 */
async function open(): Promise<void> {
  document.body.append(cover);
  try {
    const answer = await fetch(PUBLICATION_PAGE);
    // `fetch` doesn't reject for an answer such as 404, so the status is looked at here.
    if (!answer.ok) throw new Error(`The record of the presentation can't be had: ${answer.status}`);
    await playPublication(document.body, (await answer.json()) as PublicationPage);
    cover.remove();
    keepAwake();
  } catch (error) {
    // For the console and the page's error listeners; the viewer reads only the general words.
    reportError(error);
    cover.textContent = failed;
  }
}

void open();
