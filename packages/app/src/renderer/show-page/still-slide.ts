/** A slide as it first shows, in a small box: what comes next, or a place to go to. */
import type { ShowDeck } from '../../shared/contracts/show-page.ts';
import type { PieceNews } from '../../shared/scene3d-movies/manifest.ts';
import { element } from './elements.ts';
import { ShownSpace } from './shown-space.ts';
import { SlideStage } from './slide-stage.ts';
import { STILL_SPACE } from './space-stills.ts';

export class StillSlide {
  readonly element = element('span', { class: 'slide is-empty' });
  readonly #stage: SlideStage;
  readonly #space: ShownSpace;
  #place: number | undefined;

  constructor(deck: ShowDeck) {
    this.#stage = new SlideStage(this.element, deck);
    this.#space = new ShownSpace(deck, this.#stage, STILL_SPACE, () => this.#drawSpace());
  }

  /** Nothing leaves the box empty. */
  show(place: number | undefined): void {
    // A place asked for again starts no second wait, even while the first is still under way.
    if (place === this.#place) return;
    this.#place = place;
    this.element.classList.toggle('is-empty', place === undefined);
    if (place === undefined) return;
    void this.#stage
      .ready(place)
      .catch(() => undefined) // it shows what there is
      .then(() => {
        // Waits may settle out of order: after show(3) and then show(5), a late 3 finds 5 here and
        // leaves the box alone.
        if (this.#place !== place) return;
        this.#stage.show({ slide: place, moment: { stepId: null, time: 0 } });
        // Has to follow the painting, which makes the former slide's layer inert; the stage lets
        // go only of inert layers.
        this.#stage.keep(new Set([place]));
        this.#space.keep(new Set([place]));
        this.#drawSpace();
      });
  }

  takePieces(news: readonly PieceNews[]): void {
    this.#space.take(news);
  }

  close(): void {
    // Makes a wait that settles after this return before it paints on the closed stage.
    this.#place = undefined;
    this.#space.close();
    this.#stage.close();
  }

  #drawSpace(): void {
    // The place is set before its slide is ready, so the stage may have no layer for it yet.
    if (this.#place !== undefined && this.#stage.painted(this.#place)) void this.#space.ready(this.#place);
  }
}
