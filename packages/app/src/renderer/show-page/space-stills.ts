/**
 * The 3D layers of the slides on a stage, as pictures of how they stand at rest. To draw them in each frame would hold up
 * everything else that moves.
 */
import { FilmedSpace, type FilmedSlides } from './filming/filmed-space.ts';
import type { SlideStage, StagedSlides } from './slide-stage.ts';

export class SpaceStills {
  readonly #stage: SlideStage;
  readonly #space: FilmedSpace;
  /** One after the other, so that the last one asked for stays. */
  #drawing: Promise<void> = Promise.resolve();

  constructor({ slides, settings }: StagedSlides, stage: SlideStage) {
    const shown: FilmedSlides = {
      slides,
      settings,
      get size() {
        return stage.pixels();
      },
    };
    this.#stage = stage;
    this.#space = new FilmedSpace(shown);
  }

  /** Settles when the layer stands as the slide was painted last. What can't be drawn stays away, and the show goes on. */
  draw(place: number): Promise<void> {
    this.#drawing = this.#drawing
      .then(async () => {
        const slide = this.#stage.painted(place);
        if (slide) await this.#space.show(place, slide);
      })
      .catch(reportError);
    return this.#drawing;
  }

  /** Something else was drawn there. */
  forget(place: number): void {
    this.#space.forget(place);
  }

  /** Settles when all that was asked for is there. */
  drawn(): Promise<void> {
    return this.#drawing;
  }
}

/** How the pages of a show in the application show 3D layers. */
export const PAGE_SPACE = {
  movies: () => import('../scene3d-movies/layer-movies.ts'),
  stills: SpaceStills,
} as const;
