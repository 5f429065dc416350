/** What hides the slides: a blank screen, and the end of the show. */
import { text } from '@velmora/core/interface/text/current-text';
import { EyeOff } from 'lucide';
import type { BlankScreen } from '../../shared/show/show-state.ts';
import { element, icon, write } from './elements.ts';
import type { ShowPart } from './show-part.ts';

/** @param hint what to press at the end */
export function showCovers(hint = text.show.lastSlideReached): ShowPart {
  const blank = element('div', { class: 'vq-blank' });
  return coversWith(blank, hint, (screen) => blank.classList.toggle('is-white', screen === 'white'));
}

/** Presenters go on seeing the slide, and read what hides it from their audience. */
export function presenterCovers(): ShowPart {
  const words = element('span');
  const sign = element('div', { class: 'glass blank-sign', role: 'status' }, icon(EyeOff), words);
  return coversWith(sign, text.show.lastSlideReached, (screen) => write(words, text.show.keys[screen]));
}

function coversWith(blank: HTMLElement, hint: string, change: (screen: BlankScreen) => void): ShowPart {
  const { endOfPresentation } = text.show;
  const end = element(
    'div',
    { class: 'vq-end', role: 'status' },
    element('h3', {}, endOfPresentation),
    element('p', {}, hint),
  );
  return {
    element: element('div', { class: 'show-covers' }, end, blank),
    update({ state: { blankScreen }, ended = false }) {
      end.classList.toggle('is-shown', ended);
      blank.classList.toggle('is-shown', blankScreen !== null);
      if (blankScreen !== null) change(blankScreen); // on its way out it keeps its look
    },
  };
}
