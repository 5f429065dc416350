/** The page that the audience sees. When its presenter sees no other, it has the controls and the notes, too. */
import { text } from '@velmora/core/interface/text/current-text';
import type { ShowDeck } from '../../shared/contracts/show-page.ts';
import type { PieceNews } from '../../shared/scene3d-movies/manifest.ts';
import type { ShownShow } from '../../shared/show/running-show.ts';
import { awaitedSign } from './awaited-sign.ts';
import { controlBar, watchPointer } from './control-bar.ts';
import { showCovers } from './covers.ts';
import { element } from './elements.ts';
import { keysSheet } from './keys-sheet.ts';
import { laserPointer } from './laser.ts';
import { slideNotes } from './notes.ts';
import type { PresenterVoice, ShowPart } from './show-part.ts';
import { ShowPlayer } from './show-player.ts';
import { PAGE_SPACE } from './space-stills.ts';
import { slideSwitcher } from './switcher.ts';
import { videoControls } from './video-controls.ts';
import { WebVideoFrames } from './web-videos.ts';

/** A page of a show: it draws what the host says. */
export interface ShowView {
  readonly player: ShowPlayer;
  show(shown: ShownShow, now: number): Promise<void>;
  /** Pieces of 3D layers that were filmed meanwhile. */
  takePieces(news: readonly PieceNews[]): void;
  scrollNotes(direction: 'up' | 'down'): void;
  close(): void;
}

/**
 * Takes over the whole page, so a view that stood there must be closed by its owner first;
 * replacing its elements doesn't end its listeners.
 */
export function audienceView(page: HTMLElement, deck: ShowDeck, voice: PresenterVoice): ShowView {
  const stage = element('div', { class: 'show-stage' });
  const view = element('main', { class: 'audience' }, stage);
  // A deck of 1600 by 900 gives 1.777…, which the styles can use to fit the stage.
  view.style.setProperty('--slide-ratio', String(deck.settings.width / deck.settings.height));
  page.replaceChildren(view);
  const hasWebVideos = deck.slides.some(({ webVideos }) => webVideos);
  const webVideos = hasWebVideos ? new WebVideoFrames(deck.settings, voice.video) : undefined;
  const player = new ShowPlayer(stage, deck, PAGE_SPACE, webVideos);
  const notes = slideNotes(deck, 'over-notes-text');
  const heading = element('h3', {}, text.show.presenterNotes);
  const overNotes = element('div', { class: 'glass over-notes', hidden: true }, heading, notes.element);
  const parts: ShowPart[] = [
    videoControls(view, player, voice),
    showCovers(deck.settings.overlayNotes ? undefined : ''), // else the presenter's display tells what to press
    laserPointer(view, () => player.slideBox(), voice),
  ];
  // Without overlay notes the notes are still built and can be scrolled, but their element never
  // gets onto the page.
  if (deck.settings.overlayNotes) {
    const over: ShowPart = {
      element: overNotes,
      update(shown) {
        notes.update(shown);
        overNotes.hidden = !shown.state.notesVisible;
      },
    };
    parts.push(awaitedSign(), over, slideSwitcher(deck, voice), keysSheet());
  }
  // Parts must be in the list by now: one pushed later would be updated and closed but never seen.
  view.append(...parts.map((part) => part.element));
  // The control bar is no part, so it is neither updated with the state nor closed with the
  // others.
  if (deck.settings.overlayNotes) view.append(controlBar(voice));
  const stopWatching = watchPointer(view);
  return {
    player,
    show(shown, now) {
      // Not awaited, so that covers, notes and pointer follow the new state while the slide is
      // still entering. The caller gets the promise.
      const entered = player.apply(shown, now);
      for (const part of parts) part.update(shown);
      // The comparisons make a real boolean. An undefined second argument would let `toggle` flip
      // the class at every update.
      view.classList.toggle('is-switching', shown.state.goTo !== undefined || shown.state.keysVisible === true);
      return entered;
    },
    takePieces: (news) => player.takePieces(news),
    scrollNotes: (direction) => notes.scroll(direction),
    // Ends listeners, parts and player but leaves the elements standing; the next view replaces
    // them.
    close() {
      stopWatching();
      for (const part of parts) part.close?.();
      player.close();
    },
  };
}
