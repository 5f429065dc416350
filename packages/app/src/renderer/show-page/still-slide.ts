/** A slide as it first shows, in a small box: what comes next, or a place to go to. */
import type { ShowDeck } from '../../shared/contracts/show-page.ts';
import { element } from './elements.ts';
import { SlideStage } from './slide-stage.ts';
import { SpaceStills } from './space-stills.ts';

export class StillSlide {
  readonly element = element('span', { class: 'slide is-empty' });
  readonly #stage: SlideStage;
  readonly #space: SpaceStills;
  #place: number | undefined;

  constructor(deck: Pick<ShowDeck, 'slides' | 'settings'>) {
    this.#stage = new SlideStage(this.element, deck);
    this.#space = new SpaceStills(deck, this.#stage);
  }

  /** Nothing leaves the box empty. */
  show(place: number | undefined): void {
    if (place === this.#place) return;
    this.#place = place;
    this.element.classList.toggle('is-empty', place === undefined);
    if (place === undefined) return;
    void this.#stage
      .ready(place)
      .catch(() => undefined) // it shows what there is
      .then(() => {
        if (this.#place !== place) return;
        this.#stage.show({ slide: place, moment: { stepId: null, time: 0 } });
        this.#stage.keep(new Set([place]));
        void this.#space.draw(place);
      });
  }

  close(): void {
    this.#place = undefined;
    this.#stage.close();
  }
}
