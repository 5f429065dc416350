/** One slide as it plays: painted at one moment after the other into elements that stay. */
import type { AnimationMoment } from '@velmora/core/animation/records';
import { sameData } from '@velmora/core/base/data/plain-data';
import { drained, inSlices, type Resumable } from '@velmora/core/base/resumable';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import {
  drawMoment,
  type DrawnMoment,
  exposedScenes,
  newMomentMemo,
  type ResolvedMoment,
  resolveMoment,
} from '@velmora/core/render/moment';
import type { ShutterTiming } from '@velmora/core/render/shutter';
import { SceneDom } from '../slide-surface/scene-dom/scene-dom.ts';

interface Painting {
  readonly resolved: ResolvedMoment;
  readonly drawn: DrawnMoment;
}

const START: AnimationMoment = { stepId: null, time: 0 };

export class PlayedSlide {
  readonly section: HTMLElement;
  readonly #scene: AnimationScene;
  readonly #dom: SceneDom;
  #memo;
  #moment = START;
  #painting: Painting;

  private constructor(scene: AnimationScene, dom: SceneDom, painting: Painting, memo = newMomentMemo()) {
    this.#scene = scene;
    this.#dom = dom;
    this.#painting = painting;
    this.#memo = memo;
    this.section = dom.section;
  }

  /** As it first shows. */
  static of(scene: AnimationScene): PlayedSlide {
    return drained(PlayedSlide.#built(scene));
  }

  /** The same without holding up what plays meanwhile. */
  static ahead(scene: AnimationScene, signal: AbortSignal): Promise<PlayedSlide> {
    return inSlices(PlayedSlide.#built(scene), signal);
  }

  static *#built(scene: AnimationScene): Resumable<PlayedSlide> {
    const memo = newMomentMemo();
    const painting = yield* drawing(scene, START, memo);
    return new PlayedSlide(scene, yield* SceneDom.of(painting.drawn), painting, memo);
  }

  /** What was painted last. */
  get drawn(): DrawnMoment {
    return this.#painting.drawn;
  }

  /** The slide while the shutter of a movie's camera is open around that moment. */
  exposed(movie: ShutterTiming): ReturnType<typeof exposedScenes> {
    return exposedScenes(this.#painting.resolved, movie);
  }

  paint(moment: AnimationMoment): void {
    if (sameData(moment, this.#moment)) return;
    this.#moment = moment;
    if (this.#draw()) this.#drawAnew();
  }

  /** Words along a path stand letter by letter until the slide has been laid out once. Nobody may see that. */
  layWords(): void {
    if (this.#dom.layWords()) this.#drawAnew();
  }

  #drawAnew(): void {
    this.#memo = newMomentMemo();
    this.#draw();
  }

  #draw(): boolean {
    this.#painting = drained(drawing(this.#scene, this.#moment, this.#memo));
    return this.#dom.paint(this.drawn);
  }
}

function* drawing(
  scene: AnimationScene,
  moment: AnimationMoment,
  memo: ReturnType<typeof newMomentMemo>,
): Resumable<Painting> {
  const resolved = yield* resolveMoment(scene, moment, [], memo);
  return { resolved, drawn: yield* drawMoment(resolved, { surface: 'static', scene3dMount: true }) };
}
