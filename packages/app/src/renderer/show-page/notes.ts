/** The notes of the slide that shows, at the size that the presenter has chosen. */
import { isRightToLeftLocale } from '@velmora/core/base/locales/locale-tags';
import { readingDirection } from '@velmora/core/base/text/writing-direction';
import { text } from '@velmora/core/interface/text/current-text';
import type { ShowDeck } from '../../shared/contracts/show-page.ts';
import { USUAL_NOTES_SIZE } from '../../shared/show/show-state.ts';
import { element } from './elements.ts';
import type { ShowPart } from './show-part.ts';

export interface NotesPart extends ShowPart {
  scroll(direction: 'up' | 'down'): void;
}

/** How much of what is to be seen a press scrolls by. */
const SCROLL_SHARE = 0.7;

export function slideNotes({ slides, settings }: Pick<ShowDeck, 'slides' | 'settings'>, look: string): NotesPart {
  const notes = element('div', { class: look });
  const isRightToLeft = isRightToLeftLocale(settings.locale);
  let shown = -1;
  let size: number | undefined;
  return {
    element: notes,
    update({ state: { slide, notesVisible, notesSize = USUAL_NOTES_SIZE } }) {
      notes.hidden = !notesVisible;
      if (notesSize !== size) resizeWords(notes, notesSize);
      size = notesSize;
      if (slide === shown) return;
      shown = slide;
      const lines = slides[slide]!.notes;
      notes.replaceChildren(
        ...(lines.length > 0
          ? lines.map((line) => element('p', { dir: readingDirection(line, isRightToLeft) }, line))
          : [element('p', { class: 'is-empty' }, text.show.noNotes)]),
      );
      requestAnimationFrame(() => (notes.scrollTop = 0)); // else all of the page is laid out for it
    },
    scroll(direction) {
      const distance = SCROLL_SHARE * notes.clientHeight;
      notes.scrollBy({ top: direction === 'up' ? -distance : distance, behavior: 'smooth' });
    },
  };
}

/** Who has read down to somewhere goes on reading there. */
function resizeWords(notes: HTMLElement, size: number): void {
  const { scrollTop, scrollHeight } = notes;
  notes.style.setProperty('--notes-size', String(size));
  if (scrollTop > 0) notes.scrollTop = (scrollTop * notes.scrollHeight) / scrollHeight;
}
