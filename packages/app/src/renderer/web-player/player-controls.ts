/** The bar below the slides of a published presentation. It always shows: on a telephone there is nothing else to go by. */
import { text } from '@velmora/core/interface/text/current-text';
import { ArrowLeft, ArrowRight, Maximize, Minimize, Play, Square } from 'lucide';
import { BRANDING_ATTRIBUTE } from '../../shared/web-publication/player-page.ts';
import { button, element, icon, titled } from '../show-page/elements.ts';
import type { PresenterVoice, ShowPart } from '../show-page/show-part.ts';

/**
 * Whether the show moves on by itself. The state is kept by whoever hands this in; the bar only
 * asks for it.
 */
export interface PlayingSwitch {
  readonly play: (plays: boolean) => void;
  readonly isPlaying: () => boolean;
}

const LOOK = 'scene-icon-button';
const MAKER = 'VelMora';
/** How long a message stays, in milliseconds. */
const READING = 4000;

/**
 * The buttons for playing and stopping are both in the bar at all times, and `data-playing` tells
 * which state holds.
 */
export function playerControls(
  body: HTMLElement,
  { command }: Pick<PresenterVoice, 'command'>,
  { play, isPlaying }: PlayingSwitch,
): ShowPart {
  const { label, previous, next } = text.show.controls;
  const { play: toPlay, stop, madeWith } = text.webPlayer;
  const message = element('div', { id: 'vq-web-message', role: 'status' });
  // Makes the handler for one of the two buttons. It names `bar`, which is made only below: that
  // works because nothing calls it before a click.
  const press = (plays: boolean) => () => {
    play(plays);
    bar.dataset.playing = String(plays);
  };
  const bar = element(
    'div',
    { id: 'vq-web-controls', role: 'toolbar', 'aria-label': label, 'data-playing': String(isPlaying()) },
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
    ...(body.hasAttribute(BRANDING_ATTRIBUTE) ? [credit(madeWith)] : []),
    fullScreenButton(message),
  );
  return {
    element: element('div', {}, message, bar),
    // The show can start or stop without these buttons, so the state is asked for anew with each
    // update.
    update: () => void (bar.dataset.playing = String(isPlaying())),
  };
}

/** The line that tells the maker, with its name in bold. */
function credit(madeWith: string): HTMLElement {
  // "Made with X today" gives "Made with " and " today", with the name set between them. In a text
  // without the name all of it comes before, and the name follows.
  const [before = '', after = ''] = madeWith.split(MAKER, 2);
  return element('span', { class: 'vq-web-credit' }, before, element('b', {}, MAKER), after);
}

function fullScreenButton(message: HTMLElement): HTMLElement {
  const { enter, exit, info, refused } = text.webPlayer.fullScreen;
  // A browser may refuse, or not know the method at all: a rejected promise and a call that throws
  // both end in the message.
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
  // Label and icon follow the event rather than the click, because full screen is also left by
  // Escape or by the browser itself.
  document.addEventListener('fullscreenchange', () => {
    const isFull = document.fullscreenElement !== null;
    control.setAttribute('aria-label', isFull ? exit : enter);
    control.replaceChildren(icon(isFull ? Minimize : Maximize));
  });
  return control;
}
