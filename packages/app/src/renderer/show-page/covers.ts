/** What hides the slides: a blank screen, and the end of the show. */
import { text } from '@velmora/core/interface/text/current-text';
import { element } from './elements.ts';
import type { ShowPart } from './show-part.ts';

/** @param hint what to press at the end */
export function showCovers(hint = text.show.lastSlideReached): ShowPart {
  const { endOfPresentation } = text.show;
  const blank = element('div', { class: 'vq-blank' });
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
      // On its way out it keeps its colour.
      if (blankScreen !== null) blank.classList.toggle('is-white', blankScreen === 'white');
    },
  };
}
