/** A show before a camera: it stands at any time of its movie, and nothing moves in between. */
import { sameData } from '@velmora/core/base/data/plain-data';
import type { FilmedMovie } from '../../../shared/contracts/movie-page.ts';
import { MOVIE_FRAME_RATE } from '../../../shared/movie/movie-clock.ts';
import { movieMomentAt } from '../../../shared/movie/movie-timeline.ts';
import type { ShownMoment } from '../../../shared/show/shown-moment.ts';
import { secondsToRest } from '../../../shared/show/slide-rest.ts';
import { SlideStage } from '../slide-stage.ts';
import { FilmedMedia, type FilmedSlide } from './filmed-media.ts';
import { FilmedSpace } from './filmed-space.ts';
import { drawSpace } from './filmed-stage.ts';

const MOVIE_CLOCK = { frameRate: MOVIE_FRAME_RATE };

export class FilmedShow {
  readonly #movie: FilmedMovie;
  readonly #stage: SlideStage;
  readonly #media: FilmedMedia;
  readonly #space: FilmedSpace;
  /** What was shown last, and may stay when the next frame is the same. */
  #shown: unknown;

  constructor(host: HTMLElement, movie: FilmedMovie) {
    this.#movie = movie;
    host.classList.toggle('is-transparent', movie.transparent === true);
    this.#stage = new SlideStage(host, movie);
    this.#media = new FilmedMedia(movie);
    this.#space = new FilmedSpace(movie, MOVIE_CLOCK);
  }

  /** Answers whether anything looks different from what was shown before. */
  async show(seconds: number): Promise<boolean> {
    const moment = movieMomentAt(this.#movie.timeline, seconds);
    const places = new Set([moment.slide, ...(moment.transition ? [moment.transition.departure.slide] : [])]);
    for (const place of places) if (!this.#stage.painted(place)) await this.#stage.ready(place);
    const look = this.#lookOf(moment);
    const isMoved = !sameData(look, this.#shown);
    this.#shown = look;
    if (isMoved) {
      this.#stage.show(moment);
      this.#stage.keep(places);
    }
    const slides = Array.from(places, (place): FilmedSlide => {
      return { place, section: this.#stage.painted(place)!.section, leaves: place !== moment.slide };
    });
    let isChanged = await this.#media.show(slides, seconds);
    isChanged = (await drawSpace(this.#stage, this.#space, moment)) || isChanged;
    this.#stage.takePictures();
    return isMoved || isChanged;
  }

  /** All that decides how the moment looks: a step that has come to rest looks the same from then on. */
  #lookOf({ slide, moment, transition }: ShownMoment): unknown {
    if (transition) return { slide, moment, transition };
    const scene = this.#movie.slides[slide]!.animationScene;
    const { stepId, time, waited } = moment;
    if (!scene || stepId === null) return { slide, stepId };
    const sinceStart = time + (waited?.[stepId] ?? 0);
    // An open shutter sees a little of what was before.
    const { motionBlur } = this.#stage.painted(slide)!.drawn.scene.camera;
    const rest = secondsToRest(scene, stepId) + (motionBlur?.shutter ?? 0) / MOVIE_FRAME_RATE;
    return sinceStart >= rest ? { slide, stepId, rest } : { slide, stepId, sinceStart };
  }
}
