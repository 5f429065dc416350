/** The presenter's display: what the audience sees, what comes next, notes and times. */
import { text } from '@velmora/core/interface/text/current-text';
import { AArrowDown, AArrowUp, ArrowLeft, ArrowRight } from 'lucide';
import type { ShowDeck } from '../../shared/contracts/show-page.ts';
import type { ShowView } from './audience-view.ts';
import { awaitedSign } from './awaited-sign.ts';
import { presenterCovers } from './covers.ts';
import { button, element, icon, titled, write } from './elements.ts';
import { keysSheet } from './keys-sheet.ts';
import { laserPointer } from './laser.ts';
import { slideNotes } from './notes.ts';
import { presenterTimes } from './presenter-times.ts';
import type { PresenterVoice, ShowPart } from './show-part.ts';
import { ShowPlayer } from './show-player.ts';
import { COPY_SPACE } from './space-stills.ts';
import { StillSlide } from './still-slide.ts';
import { slideSwitcher } from './switcher.ts';
import { videoControls } from './video-controls.ts';
import { WebVideoButtons } from './web-video-buttons.ts';

/**
 * Builds the whole display once and puts it in place of what the page held. From then on it
 * changes through the returned view: the player paints the slide, and each part takes what it
 * needs from the same shown state.
 */
export function presenterView(page: HTMLElement, deck: ShowDeck, voice: PresenterVoice): ShowView {
  const { command } = voice;
  const { show } = text;
  const stage = element('span', { class: 'slide' });
  const now = element('div', { class: 'slide-place' }, stage);
  const head = element('h2');
  const coming = nextSlide(deck);
  const notes = slideNotes(deck, 'presenter-notes');
  const view = element('main', { class: 'presenter' });
  page.replaceChildren(view); // the slides take their size from it
  const webVideos = deck.settings.silent && new WebVideoButtons(deck.settings, voice.video);
  const player = new ShowPlayer(stage, deck, COPY_SPACE, webVideos);
  const [covers, awaited, steps] = [presenterCovers(), awaitedSign(), presenterSteps(deck)];
  // The box is asked for through a function, as the slide may stand elsewhere by the time the
  // laser needs it.
  const laser = laserPointer(now, () => player.slideBox(), voice);
  const videos = videoControls(now, player, voice);
  // The start of the timer is a moment on the host's clock, so it has to be compared with the
  // player's estimate of that clock and not with the page's own.
  const times = presenterTimes(deck, () => player.now(), voice);
  const [switcher, keys] = [slideSwitcher(deck, voice), keysSheet()];
  now.append(videos.element, covers.element, awaited.element, laser.element);

  // Makes a handler for a button and sends nothing yet: -1 is for smaller notes, 1 for larger
  // ones.
  const size = (delta: 1 | -1) => () => command({ type: 'notes-size', delta });
  const { smallerNotes, largerNotes } = show;
  const smaller = button(smallerNotes.label, 'scene-icon-button end', size(-1), icon(AArrowDown));
  const larger = button(largerNotes.label, 'scene-icon-button', size(1), icon(AArrowUp));
  // For the style sheet: a deck of 1600 by 900 gives about 1.78.
  view.style.setProperty('--slide-ratio', String(deck.settings.width / deck.settings.height));
  view.append(
    element(
      'div',
      { class: 'presenter-now' },
      element('div', { class: 'presenter-head' }, head),
      now,
      steps.element,
      times.element,
      presenterControls(voice),
    ),
    element(
      'div',
      { class: 'presenter-then' },
      element('div', { class: 'presenter-head' }, element('h2', {}, show.next)),
      coming.element,
      element(
        'div',
        { class: 'presenter-head' },
        element('h2', {}, show.presenterNotes),
        titled(smaller, smallerNotes),
        titled(larger, largerNotes),
      ),
      notes.element,
    ),
    switcher.element,
    keys.element,
  );
  // Only the slide itself goes on with a click.
  view.addEventListener('click', (event) => {
    // The path was fixed when the click was sent, so it holds even if a handler has taken the
    // pressed element out of the page since. The event still travels on, only marked as prevented.
    if (!event.composedPath().includes(now)) event.preventDefault();
  });
  // Whatever has to follow the show must be in this list, as it alone decides what is updated and
  // closed.
  const parts: readonly ShowPart[] = [videos, covers, awaited, laser, steps, times, coming, notes, switcher, keys];
  return {
    player,
    show(shown, at) {
      // The player comes first: it paints a changed state before it returns, so the parts that
      // look at its slide or videos find the new one. The promise settles later, when the
      // transition is over or the next state has come.
      const entered = player.apply(shown, at);
      // Slides are counted from 0 in the state and from 1 for people.
      write(head, show.slideOf(shown.state.slide + 1, deck.slides.length));
      for (const part of parts) part.update(shown);
      return entered;
    },
    takePieces(news) {
      player.takePieces(news);
      // The preview has a picture of its own, so the news has to reach it as well as the player.
      coming.takePieces?.(news);
    },
    scrollNotes: (direction) => notes.scroll(direction),
    close() {
      // The parts go before the player, because the laser, the times and the video controls still
      // ask it for things while they live.
      for (const part of parts) part.close?.();
      player.close();
    },
  };
}

/**
 * The first three buttons send commands, which change the state of the show; the last sends a
 * signal instead. Nothing changes here until the host answers with a new state.
 */
function presenterControls({ command, signal }: PresenterVoice): HTMLElement {
  const { label, previous, next, goToSlide, end } = text.show.controls;
  return element(
    'div',
    { class: 'presenter-controls', role: 'toolbar', 'aria-label': label },
    titled(
      button(previous.label, 'button', () => command({ type: 'previous' }), icon(ArrowLeft)),
      previous,
    ),
    titled(
      button(next.label, 'button next', () => command({ type: 'next' }), next.label, icon(ArrowRight)),
      next,
    ),
    titled(
      button(goToSlide.label, 'button', () => command({ type: 'go-to-open' }), goToSlide.label),
      goToSlide,
    ),
    titled(
      button(end.label, 'button', () => signal({ signal: 'quit' }), end.label),
      end,
    ),
  );
}

/** One mark for each click, filled when it has played. */
function presenterSteps({ schedule }: ShowDeck): ShowPart {
  const left = element('span');
  const marks = element('div', { class: 'presenter-steps', 'aria-label': text.show.steps });
  return {
    element: marks,
    update({ state: { slide, step } }) {
      // With three steps and step 1, the first mark is filled and two are left. Once step has
      // reached the count, the text is empty.
      const count = schedule[slide]!.steps.length;
      const played = Array.from({ length: count }, (_, at) => element('i', { class: at < step ? 'is-played' : '' }));
      write(left, step < count ? text.show.stepsLeft(count - step) : '');
      // The marks are made anew at each update, while the element with the text is kept and put
      // back behind them.
      marks.replaceChildren(...played, left);
    },
  };
}

/**
 * Shows the slide after the current one as a still. It follows the order of the deck and leaves
 * the steps of the current slide aside.
 */
function nextSlide(deck: ShowDeck): ShowPart {
  const picture = new StillSlide(deck);
  return {
    element: element('div', { class: 'slide-place' }, picture.element),
    update({ state: { slide, loops } }) {
      const next = slide + 1 < deck.slides.length ? slide + 1 : undefined;
      // On the last of three slides, index 2, next is undefined: a show that loops previews slide
      // 0, and one that doesn't passes undefined.
      picture.show(next ?? (loops ? 0 : undefined));
    },
    takePieces: (news) => picture.takePieces(news),
    close: () => picture.close(),
  };
}
