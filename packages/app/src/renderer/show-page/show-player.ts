/**
 * Plays a show as its host says: paints frame by frame while something moves, and rests when nothing does. The slides that
 * may come next are made ready meanwhile.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import type { ShowDeck, VideoChange } from '../../shared/contracts/show-page.ts';
import type { PieceNews } from '../../shared/scene3d-movies/manifest.ts';
import type { ShownShow } from '../../shared/show/running-show.ts';
import { elapsedSeconds } from '../../shared/show/slide-clock.ts';
import { shownMoment } from '../../shared/show/shown-moment.ts';
import { ShowMedia } from './show-media.ts';
import { secondsToRest } from '../../shared/show/slide-rest.ts';
import { ShownSpace, type SpaceTools } from './shown-space.ts';
import { SlideStage } from './slide-stage.ts';
import { SoundtrackPlayer } from './soundtrack-player.ts';
import type { WebVideos } from './web-videos.ts';

/** An audience waits no longer than this for a slide, whatever is missing but the letters of its words. In milliseconds. */
const PATIENCE = 1500;
/** For a 3D layer whose film is there, and has only to be read. */
const FILM_PATIENCE = 15_000;

export class ShowPlayer {
  readonly #deck: ShowDeck;
  readonly #stage: SlideStage;
  readonly #media: ShowMedia;
  readonly #space: ShownSpace;
  readonly #soundtrack: SoundtrackPlayer | undefined;
  #shown: ShownShow | undefined;
  /** How far the page's clock is ahead of the host's. What took longest on its way tells least. */
  #ahead = Infinity;
  #frame = 0;
  #isMoving = false;
  #isHeard = false;
  /** The slide to which the show may go next, wherever it stands. */
  #asked = 0;
  /** They wait for the end of the transition, and for rest. */
  readonly #entering = new Waiting();
  readonly #resting = new Waiting();

  /** @param webVideos plays those of other sites, which else show their pictures */
  constructor(host: HTMLElement, deck: ShowDeck, space: SpaceTools, webVideos?: WebVideos) {
    this.#deck = deck;
    this.#stage = new SlideStage(host, deck);
    this.#media = new ShowMedia(deck, this.#stage, webVideos);
    this.#space = new ShownSpace(deck, this.#stage, space, () => this.#shown && this.#play());
    const { soundtrack, silent } = deck.settings;
    if (!soundtrack || silent) return;
    const { fadeIn = 0, fadeOut = 0, volume } = soundtrack;
    const callbacks = { level: () => volume, ended: () => this.#soundtrack?.close() };
    this.#soundtrack = new SoundtrackPlayer({ ...soundtrack, fadeIn, fadeOut }, callbacks);
    this.#soundtrack.load();
  }

  /**
   * Settles when the transition to the slide is over, or when the next state has come.
   *
   * @param now on the clock of the host
   */
  apply(shown: ShownShow, now: number): Promise<void> {
    this.#ahead = Math.min(this.#ahead, performance.now() - now);
    if (this.#shown && sameData(onSlides(this.#shown), onSlides(shown))) return Promise.resolve();
    const isHeard = shown.state.blankScreen === null && !shown.ended;
    if (isHeard !== this.#isHeard) this.#soundtrack?.stand(!isHeard);
    this.#isHeard = isHeard;
    this.#shown = shown;
    this.#entering.end();
    const entered = this.#entering.join();
    this.#play();
    void entered.then(() => this.#readyAhead(shown));
    return entered;
  }

  /** Somebody has pressed something: what the browser kept silent until then may be heard. */
  start(): void {
    this.videos.start();
    if (this.#isHeard) this.#soundtrack?.stand(false);
  }

  /** On the clock of the host. */
  now(): number {
    return performance.now() - this.#ahead;
  }

  /** Where the slide stands in the page. */
  slideBox(): DOMRect {
    return this.#stage.box();
  }

  /** For the controls of its videos. */
  get videos(): ShowMedia['playback'] {
    return this.#media.playback;
  }

  /** Pieces of 3D layers that were filmed meanwhile. */
  takePieces(news: readonly PieceNews[]): void {
    this.#space.take(news);
    const shown = this.#shown;
    if (shown) void this.#entering.join().then(() => this.#readyAhead(shown));
  }

  /** Does what was done with the video on another page. */
  followVideo(change: VideoChange): void {
    this.#media.followVideo(change);
  }

  async whenStill(): Promise<void> {
    if (this.#isMoving) await this.#resting.join();
    await this.#space.drawn();
  }

  /** Settles when the slide can be shown whole, or when patience ends. */
  async ready(slide: number): Promise<void> {
    this.#asked = slide;
    const shown = this.#shown?.state.slide;
    const objects = slide === shown ? this.#space.drawn() : this.#readySlide(slide, slide + 1 === shown);
    await doneWithin(
      PATIENCE,
      objects.then(() => this.#media.ready(slide)),
    );
    const isPlaying = slide === shown && this.#isMoving; // it may be behind for ever
    if (!isPlaying && this.#space.isFilmed(slide)) await doneWithin(FILM_PATIENCE, objects);
    await this.#stage.readable(slide);
  }

  close(): void {
    cancelAnimationFrame(this.#frame);
    this.#entering.end();
    this.#resting.end();
    this.#media.close();
    this.#space.close();
    this.#soundtrack?.close();
    this.#stage.close();
  }

  /** The clock is read once for each frame: pictures, transition and sounds are of the same moment. */
  readonly #play = (): void => {
    cancelAnimationFrame(this.#frame);
    const shown = this.#shown!;
    const now = this.now();
    const seconds = elapsedSeconds(shown.state, now);
    const moment = shownMoment(shown, this.#deck.schedule, now);
    this.#stage.show(moment);
    this.#media.follow(moment, shown, seconds);
    const isSpaceMoving = this.#space.follow(shown, seconds);
    this.#stage.takePictures();
    if (!moment.transition) this.#entering.end();
    this.#isMoving = this.#moves(shown, seconds, isSpaceMoving);
    if (this.#isMoving) this.#frame = requestAnimationFrame(this.#play);
    else this.#resting.end();
  };

  async #readySlide(slide: number, atEnd = false): Promise<void> {
    await this.#stage.ready(slide);
    if (slide !== this.#shown?.state.slide) await this.#space.ready(slide, atEnd);
  }

  #moves({ state, ended }: ShownShow, seconds: number, isSpaceMoving: boolean): boolean {
    const { slide, step, stepAt = 0, shownAt = 0, clockHeld } = state;
    if (clockHeld !== undefined || ended) return false;
    if (isSpaceMoving) return true;
    const scene = this.#deck.slides[slide]!.animationScene;
    const current = this.#deck.schedule[slide]!.steps[step - 1];
    const restsAt = current && scene ? stepAt + secondsToRest(scene, current.id) : 0;
    return seconds < Math.max(shownAt, restsAt);
  }

  /** The next slide first; the one before is the next most likely. */
  async #readyAhead(shown: ShownShow): Promise<void> {
    const { slide, loops } = shown.state;
    const count = this.#deck.slides.length;
    const next = slide + 1 < count ? slide + 1 : loops ? 0 : slide;
    const places = [next, Math.max(0, slide - 1)];
    await this.#stage.ready(slide).catch(() => undefined); // on a slow line its own pictures come first
    for (const place of places) {
      if (this.#shown !== shown) return;
      await this.#readySlide(place, place < slide).catch(() => undefined);
    }
    if (this.#shown !== shown) return;
    this.#stage.keep(new Set([this.#asked, ...places]));
    this.#space.keep(new Set([this.#asked, slide, ...places]));
  }
}

/** Settles when it is done, or can't be, or has taken too long. In milliseconds. */
async function doneWithin(patience: number, work: Promise<unknown>): Promise<void> {
  await Promise.race([work.catch(() => undefined), new Promise((settle) => setTimeout(settle, patience))]);
}

/** Without what only lies over the slides: a laser moves at the pointer's rate. */
function onSlides({ state, left, ended }: ShownShow) {
  const over = ['notesVisible', 'keysVisible', 'goTo', 'laser', 'laserAt', 'notesSize', 'timerStartedAt'];
  return { left, ended, state: Object.fromEntries(Object.entries(state).filter(([name]) => !over.includes(name))) };
}

/** Calls that wait for something which happens again and again. */
class Waiting {
  #calls: (() => void)[] = [];

  join(): Promise<void> {
    return new Promise((settle) => this.#calls.push(settle));
  }

  end(): void {
    for (const settle of this.#calls.splice(0)) settle();
  }
}
