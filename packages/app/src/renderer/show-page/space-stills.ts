/**
 * The 3D layers of the slides on a stage, as pictures of how they stand at rest. To draw them in each frame would hold up
 * everything else that moves.
 */
import { scene3dFrame } from '@velmora/core/markup/scene-3d';
import { SCENE_3D_CLASS } from '@velmora/core/markup/vocabulary';
import type { ShowDeck } from '../../shared/contracts/show-page.ts';
import { pageFrame } from '../scene3d/frame/page-frame.ts';
import { Stills } from '../scene3d/page/stills.ts';
import { fitMount, isBlank } from '../scene3d-movies/mounted-picture.ts';
import { FilmedSpace, type FilmedSlides } from './filming/filmed-space.ts';
import type { SlideStage, StagedSlides } from './slide-stage.ts';

export class SpaceStills {
  readonly #deck: StagedSlides;
  readonly #kept: Stills | undefined;
  readonly #stage: SlideStage;
  readonly #space: FilmedSpace;
  /** One after the other, so that the last one asked for stays. */
  #drawing: Promise<void> = Promise.resolve();

  constructor(deck: StagedSlides & Pick<ShowDeck, 'spaces'>, stage: SlideStage) {
    const { slides, settings, spaces } = deck;
    this.#deck = deck;
    this.#kept = spaces === undefined ? undefined : new Stills(keptBelow(spaces));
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

  /** Answers whether the layer stands now as its author saw it last. */
  async recall(place: number): Promise<boolean> {
    const slide = this.#stage.painted(place);
    const mount = slide?.section.querySelector<HTMLCanvasElement>(`canvas.${SCENE_3D_CLASS}`);
    if (!mount || !isBlank(mount)) return false;
    const frame = scene3dFrame(slide!.drawn.scene, this.#deck.slides[place]!.animationScene!.resources);
    const picture = await this.#kept?.find(pageFrame(frame));
    const isWanted = picture && isBlank(mount); // its film may have come meanwhile
    if (isWanted) {
      fitMount(mount, picture, this.#deck.settings);
      mount.getContext('2d')!.drawImage(picture, 0, 0);
    }
    picture?.close();
    return isWanted === true;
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

/** @param address of the folder in which they are kept */
function keptBelow(address: string): ConstructorParameters<typeof Stills>[0] {
  return {
    async spaceStill(name) {
      const answer = await fetch(`${address}/${name}`);
      return answer.ok ? new Uint8Array(await answer.arrayBuffer()) : null;
    },
    keepSpaceStill: async () => undefined,
  };
}

/** How the pages of a show in the application show 3D layers. */
export const PAGE_SPACE = {
  movies: () => import('../scene3d-movies/layer-movies.ts'),
  stills: SpaceStills,
} as const;

/** The same for the copy that presenters see. */
export const COPY_SPACE = { ...PAGE_SPACE, isSmall: true } as const;

/** The same for slides on which nothing will ever move. */
export const STILL_SPACE = { ...PAGE_SPACE, looksAhead: false } as const;
