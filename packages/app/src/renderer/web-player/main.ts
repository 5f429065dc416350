/** The player of published presentations. It runs in any browser, reads the record beside its page and asks nobody anything. */
import { PUBLICATION_PAGE, type PublicationPage } from '../../shared/web-publication/page-record.ts';
import { WEB_PLAYER_TEXTS } from '../../shared/web-publication/player-texts.ts';
import { element } from '../show-page/elements.ts';
import { keepAwake } from '../show-page/keep-awake.ts';
import { playPublication } from './published-show.ts';

const cover = element('div', { id: 'vq-cover', role: 'status' }, WEB_PLAYER_TEXTS.opening);

async function open(): Promise<void> {
  document.body.append(cover);
  try {
    const answer = await fetch(PUBLICATION_PAGE);
    if (!answer.ok) throw new Error(`The record of the presentation can't be had: ${answer.status}`);
    await playPublication(document.body, (await answer.json()) as PublicationPage);
    cover.remove();
    keepAwake();
  } catch (error) {
    reportError(error);
    cover.textContent = WEB_PLAYER_TEXTS.failed;
  }
}

void open();
