/** The bar below the slides of a published presentation. It always shows: on a telephone there is nothing else to go by. */
import { ArrowLeft, ArrowRight, Maximize, Minimize, Play, Square } from 'lucide';
import { BRANDING_ATTRIBUTE } from '../../shared/web-publication/player-page.ts';
import { WEB_PLAYER_TEXTS } from '../../shared/web-publication/player-texts.ts';
import { button, element, icon } from '../show-page/elements.ts';
import type { PresenterVoice, ShowPart } from '../show-page/show-part.ts';

export interface PlayingSwitch {
  readonly play: (plays: boolean) => void;
  readonly isPlaying: () => boolean;
}

const LOOK = 'scene-icon-button';
/** How long a message stays, in milliseconds. */
const READING = 4000;

export function playerControls(
  body: HTMLElement,
  { command }: Pick<PresenterVoice, 'command'>,
  { play, isPlaying }: PlayingSwitch,
): ShowPart {
  const { controls, previous, next, play: toPlay, stop, credit } = WEB_PLAYER_TEXTS;
  const message = element('div', { id: 'vq-web-message', role: 'status' });
  const press = (plays: boolean) => () => {
    play(plays);
    bar.dataset.playing = String(plays);
  };
  const bar = element(
    'div',
    { id: 'vq-web-controls', role: 'toolbar', 'aria-label': controls, 'data-playing': String(isPlaying()) },
    titled(
      button(previous.label, LOOK, () => command({ type: 'previous' }), icon(ArrowLeft)),
      previous,
    ),
    titled(
      button(next.label, LOOK, () => command({ type: 'next' }), icon(ArrowRight)),
      next,
    ),
    titled(button(toPlay.label, `${LOOK} vq-play`, press(true), icon(Play)), toPlay),
    titled(button(stop.label, `${LOOK} vq-stop`, press(false), icon(Square)), stop),
    ...(body.hasAttribute(BRANDING_ATTRIBUTE)
      ? [element('span', { class: 'vq-web-credit' }, `${credit.madeWith} `, element('b', {}, credit.maker))]
      : []),
    fullScreenButton(message),
  );
  return {
    element: element('div', {}, message, bar),
    update: () => void (bar.dataset.playing = String(isPlaying())),
  };
}

function titled(control: HTMLElement, { info }: { readonly info: string }): HTMLElement {
  control.title = info;
  return control;
}

function fullScreenButton(message: HTMLElement): HTMLElement {
  const { enter, exit, info, refused } = WEB_PLAYER_TEXTS.fullScreen;
  const toggle = async (): Promise<void> => {
    try {
      await (document.fullscreenElement ? document.exitFullscreen() : document.documentElement.requestFullscreen());
    } catch {
      message.textContent = refused;
      setTimeout(() => (message.textContent = ''), READING);
    }
  };
  const control = titled(
    button(enter, LOOK, () => void toggle(), icon(Maximize)),
    { info },
  );
  control.dataset.action = 'fullscreen';
  document.addEventListener('fullscreenchange', () => {
    const isFull = document.fullscreenElement !== null;
    control.setAttribute('aria-label', isFull ? exit : enter);
    control.replaceChildren(icon(isFull ? Minimize : Maximize));
  });
  return control;
}
