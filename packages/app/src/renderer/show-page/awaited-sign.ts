/** Tells presenters why the show hasn't gone on yet: the 3D objects of the slide to which they go are still being made. */
import { text } from '@velmora/core/interface/text/current-text';
import { Box } from 'lucide';
import { element, icon, write } from './elements.ts';
import type { ShowPart } from './show-part.ts';

export function awaitedSign(): ShowPart {
  const words = element('span');
  const sign = element('div', { class: 'glass awaited-sign', role: 'status', hidden: true }, icon(Box), words);
  return {
    element: sign,
    update({ awaits }) {
      sign.hidden = awaits === undefined;
      write(words, awaits === undefined ? '' : text.show.rendering3d(awaits + 1));
    },
  };
}
