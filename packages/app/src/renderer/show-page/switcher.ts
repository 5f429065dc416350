/** Goes to any slide: by its number, or by its picture. */
import { text } from '@velmora/core/interface/text/current-text';
import { ChevronLeft, ChevronRight } from 'lucide';
import { clamp } from '@velmora/core/base/numbers/rounding';
import type { ShowDeck } from '../../shared/contracts/show-page.ts';
import { switcherNumber } from '../../shared/show/show-commands.ts';
import { button, element, icon, write } from './elements.ts';
import type { PresenterVoice, ShowPart } from './show-part.ts';
import { StillSlide } from './still-slide.ts';

/** How many slides it shows at a time. */
const SHOWN = 5;

/**
 * The page's state decides whether the switcher is open: it shows while goTo is defined and hides
 * once it isn't. Slides are counted from 0 in here and from 1 in what is read, hence the steps of
 * one between them. The pictures are kept by slide, so a new drawing reuses those that stay in
 * view.
 */
export function slideSwitcher(deck: ShowDeck, { command }: PresenterVoice): ShowPart {
  const count = deck.slides.length;
  const { goToSlide, ofSlides, slideOf, controls } = text.show;
  const number = element('output');
  const list = element('ol');
  const heading = element('h3', {}, goToSlide, number, element('span', {}, ofSlides(count)));
  const switcher = element('div', { class: 'glass switcher', hidden: true }, heading, list);
  const pictures = new Map<number, SmallSlide>();
  let chosen = -1;
  let first = 0;

  const turn = (direction: 1 | -1) => () => {
    // Turns by five slides but stops at the last full row. Of 12 slides, later goes from 0 to 5
    // and then to 7, not 10; earlier goes from 7 to 2 and then to 0.
    first = clamp(first + direction * SHOWN, 0, Math.max(0, count - SHOWN));
    draw();
  };
  const earlier = button(controls.earlier, 'scene-icon-button', turn(-1), icon(ChevronLeft));
  const later = button(controls.later, 'scene-icon-button', turn(1), icon(ChevronRight));

  function draw(): void {
    const places = Array.from({ length: Math.min(SHOWN, count) }, (_, index) => first + index);
    keepOnly(new Set(places));
    earlier.disabled = first === 0;
    later.disabled = first + SHOWN >= count;
    const slides = places.map((slide) => {
      const picture = pictures.get(slide) ?? new SmallSlide(deck, slide);
      pictures.set(slide, picture);
      const go = () => command({ type: 'go-to', slide });
      const label = slideOf(slide + 1, count);
      const place = button(label, 'switcher-slide', go, picture.element, String(slide + 1));
      return element('li', { class: slide === chosen ? 'is-chosen' : undefined }, place);
    });
    list.replaceChildren(element('li', {}, earlier), ...slides, element('li', {}, later));
  }

  // Closes the pictures that leave the row, for a drawn slide has to be closed too. A Map may lose
  // entries while it is walked through.
  function keepOnly(places: ReadonlySet<number>): void {
    for (const [slide, picture] of pictures) {
      if (places.has(slide)) continue;
      picture.close();
      pictures.delete(slide);
    }
  }

  const close = (): void => {
    keepOnly(new Set());
    list.replaceChildren();
    // No slide has this number, so the next opening draws the row again even for the same slide.
    chosen = -1;
  };
  return {
    element: switcher,
    update({ state }) {
      const isOpen = state.goTo !== undefined;
      // Must be asked before hidden is set, because hidden still tells whether the switcher was
      // open until now.
      if (!isOpen && !switcher.hidden) close();
      switcher.hidden = !isOpen;
      if (!isOpen) return;
      const now = switcherNumber(state, count) - 1;
      write(number, state.goTo || String(now + 1));
      if (now === chosen) return;
      chosen = now;
      // Puts the chosen slide in the middle where it can. Of 12 slides, slide 6 gives 4 to 8,
      // slide 0 gives 0 to 4, and slide 11 gives 7 to 11.
      first = clamp(now - Math.floor(SHOWN / 2), 0, Math.max(0, count - SHOWN));
      draw();
    },
    close,
  };
}

/** The picture that is kept of the slide, or else the slide itself. */
class SmallSlide {
  element: HTMLElement;
  #drawn: StillSlide | undefined;
  #isClosed = false;

  constructor(deck: ShowDeck, slide: number) {
    const draw = (): HTMLElement => {
      this.#drawn = new StillSlide(deck);
      this.#drawn.show(slide);
      return this.#drawn.element;
    };
    const { picture } = deck.slides[slide]!;
    if (picture === undefined) {
      this.element = draw();
      return;
    }
    const image = element('img', { src: picture, alt: '' });
    this.element = element('span', { class: 'slide' }, image);
    const replace = () => {
      // The picture may fail after the row has moved on. A slide drawn then would never be closed.
      if (this.#isClosed) return;
      const before = this.element;
      this.element = draw();
      before.replaceWith(this.element);
    };
    image.addEventListener('error', replace, { once: true });
  }

  close(): void {
    this.#isClosed = true;
    this.#drawn?.close();
  }
}
