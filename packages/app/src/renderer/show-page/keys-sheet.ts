/** The sheet of shortcuts. */
import { text } from '@velmora/core/interface/text/current-text';
import { showKeyRows } from '../../shared/show/shortcut-sheet.ts';
import { element } from './elements.ts';
import type { ShowPart } from './show-part.ts';

/**
 * The rows are built once, when the part is made. After that an update only hides or shows the
 * finished sheet.
 */
export function keysSheet(): ShowPart {
  const rows = Object.values(showKeyRows()).map(({ label, keys }) =>
    element('div', {}, element('dt', {}, label), element('dd', {}, keys)),
  );
  const heading = element('h3', {}, text.show.keyboardShortcuts);
  const sheet = element('div', { class: 'glass shortcuts', hidden: true }, heading, element('dl', {}, ...rows));
  return {
    element: sheet,
    // Here `void` drops the value of the assignment, so that the update returns nothing.
    update: ({ state }) => void (sheet.hidden = !state.keysVisible),
  };
}
