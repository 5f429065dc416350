/**
 * The 3D layers of a show: they play the films that were made of them ahead. Where one takes too long, the layer stands as
 * its author saw it last. Where there never will be one, the page itself draws it.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { drawsTextModel, scene3dFrame } from '@velmora/core/markup/scene-3d';
import { PATH_TEXT_CLASS, SCENE_3D_CLASS, TEXT_MODEL_CLASS } from '@velmora/core/markup/vocabulary';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { DrawnMoment } from '@velmora/core/render/moment';
import type { ShowDeck } from '../../shared/contracts/show-page.ts';
import type { PieceMovie, PieceNews } from '../../shared/scene3d-movies/manifest.ts';
import {
  moves,
  type ShownLayer,
  shownLayer,
  shownPassage,
  transitionBetween,
} from '../../shared/scene3d-movies/shown-layer.ts';
import type { ShownShow } from '../../shared/show/running-show.ts';
import type { ShowState } from '../../shared/show/show-state.ts';
import { pageFrame } from '../scene3d/frame/page-frame.ts';
import { layWordsOverLetters } from '../scene3d/page/text-overlays/words-over-letters.ts';
import { isBlank } from '../scene3d-movies/mounted-picture.ts';
import type { LayerMovies } from '../scene3d-movies/layer-movies.ts';
import type { PlayedSlide } from './played-slide.ts';
import type { SlideStage } from './slide-stage.ts';
import type { SpaceStills } from './space-stills.ts';

/** In milliseconds. */
const APPEARING = 200;

export interface SpaceTools {
  /** What plays films is large. */
  readonly movies: () => Promise<{ readonly LayerMovies: typeof LayerMovies }>;
  /** Absent where the page has films of all layers. */
  readonly stills?: typeof SpaceStills;
  /** Small films are enough, where there are some. */
  readonly isSmall?: boolean;
  /** What may play next is made ready, unless told otherwise. */
  readonly looksAhead?: boolean;
}

export class ShownSpace {
  readonly #deck: Pick<ShowDeck, 'slides' | 'settings' | 'schedule' | 'pieces'>;
  readonly #films: Parameters<typeof shownPassage>[0];
  readonly #stage: SlideStage;
  readonly #stills: SpaceStills | undefined;
  readonly #tools: SpaceTools;
  #loading: Promise<void> | undefined;
  #movies: LayerMovies | undefined;
  readonly #arrived: PieceNews[] = [];
  /** How each slide was painted when its words gave way to letters last. */
  readonly #worded = new WeakMap<HTMLElement, DrawnMoment>();
  /** The slides whose films show. */
  #filmed: readonly number[] = [];
  /** The slide that showed last before there was a film of its layer. */
  #bare: number | undefined;
  /** The last rest at which the page drew the layer, or is drawing it. */
  #rest: unknown;
  #waiting: (() => void)[] = [];
  #isClosed = false;
  readonly #landed: () => void;

  /** @param landed called when there is more to paint than at the last time */
  constructor(deck: ShowDeck, stage: SlideStage, tools: SpaceTools, landed: () => void) {
    this.#deck = deck;
    this.#films = { movies: deck.slides.map(({ movies }) => movies), schedule: deck.schedule };
    this.#stage = stage;
    this.#landed = landed;
    this.#stills = tools.stills && new tools.stills(deck, stage);
    this.#tools = tools;
  }

  take(news: readonly PieceNews[]): void {
    this.#arrived.push(...news);
    this.#movies?.take(this.#played(news));
    this.#landed(); // what plays next is decoded ahead
  }

  /** Paints the slide that shows. Answers whether its layer goes on moving. */
  follow(shown: ShownShow, seconds: number): boolean {
    const { state, left } = shown;
    if (this.#passOver(shown, seconds)) {
      this.#filmed = [left!.slide, state.slide];
      return true;
    }
    const { slide, entry, step, stepAt = 0, shownAt = 0, leftAt = 0 } = state;
    if (left && left.slide !== slide && seconds < shownAt) this.#stand(left, leftAt);
    const { movies } = this.#deck.slides[slide]!;
    const schedule = this.#deck.schedule[slide]!;
    if (movies) void this.#load(); // nobody has asked whether the slide is ready when a show goes on with a changed one
    const layer = movies && shownLayer(movies, schedule, state, seconds);
    if (layer && this.#play(slide, layer)) {
      this.#filmed = [slide];
      this.#rest = undefined;
      return moves(layer);
    }
    this.#filmed = [];
    if (this.#awaits(slide, layer)) {
      const painted = this.#stage.painted(slide);
      if (painted && this.#worded.has(painted.section)) this.#hideWords(slide, painted);
      if (this.#bare !== slide) void this.#recall(slide);
      this.#bare = slide;
      return false;
    }
    const { duration = 0 } = schedule.steps[step - 1] ?? {};
    const rest = { slide, entry, step };
    if (seconds < stepAt + duration || sameData(rest, this.#rest)) return false;
    this.#rest = rest;
    void this.#stills?.draw(slide);
    return false;
  }

  /**
   * Settles when the layer of a slide that doesn't show yet is there, or what stands in for it.
   *
   * @param atEnd the show comes back to it
   */
  async ready(place: number, atEnd = false): Promise<void> {
    const { movies } = this.#deck.slides[place]!;
    if (movies) await this.#load();
    const layer = { state: movies && atEnd ? movies.states.length - 1 : 0 };
    const before = this.#deck.slides.at(place - 1)!.movies;
    const arrival = atEnd ? undefined : transitionBetween(before, movies)?.videos.arriving;
    for (;;) {
      if (this.#isClosed) return;
      if (!this.#play(place, layer, arrival)) {
        return this.#awaits(place, layer) ? this.#recall(place) : this.#stills?.draw(place);
      }
      if (this.#movies?.isThere(place)) return;
      await new Promise<void>((settle) => this.#waiting.push(settle));
    }
  }

  /** Whether the page has a film of how the layer comes, and nothing to fetch from afar. */
  isFilmed(place: number): boolean {
    const { pieces = [], slides } = this.#deck;
    const first = slides[place]!.movies?.states[0]!.still.key;
    return (
      this.#stills !== undefined && [...pieces, ...this.#arrived].some((news) => news.key === first && 'url' in news)
    );
  }

  /** Settles when all that was asked for is there. */
  async drawn(): Promise<void> {
    await this.#stills?.drawn();
    while (!this.#isClosed && this.#filmed.some((place) => !this.#movies!.isThere(place))) {
      await new Promise<void>((settle) => this.#waiting.push(settle));
    }
  }

  keep(places: ReadonlySet<number>): void {
    this.#movies?.keep(places);
  }

  close(): void {
    this.#isClosed = true;
    this.#movies?.close();
    for (const settle of this.#waiting.splice(0)) settle();
  }

  /** What plays films comes with the first slide that has some: all before it needn't wait. */
  #load(): Promise<void> | undefined {
    const { settings, pieces } = this.#deck;
    if (!pieces) return undefined;
    const paintAgain = () => {
      for (const settle of this.#waiting.splice(0)) settle();
      this.#landed();
    };
    this.#loading ??= this.#tools
      .movies()
      .then(({ LayerMovies: Movies }) => {
        if (this.#isClosed) return;
        const news = this.#played([...pieces, ...this.#arrived]);
        this.#movies = new Movies(settings, news, paintAgain, this.#tools.looksAhead);
        this.#landed();
      })
      .catch(reportError); // without films it stands still
    return this.#loading;
  }

  #played(news: readonly PieceNews[]): readonly PieceNews[] {
    if (!this.#tools.isSmall) return news;
    return news.map((each) => ('url' in each && each.small ? { ...each, url: each.small } : each));
  }

  /** Whether there will be a film for it soon. To draw the layer meanwhile would hold up the page. */
  #awaits(place: number, layer: ShownLayer | undefined): boolean {
    const { movies } = this.#deck.slides[place]!;
    return movies !== undefined && layer !== undefined && this.#movies?.awaits(movies, layer) === true;
  }

  async #recall(place: number): Promise<void> {
    const painted = this.#stage.painted(place);
    if (painted && (await this.#stills?.recall(place))) this.#hideWords(place, painted);
  }

  /** A slide keeps the picture with which it was left. */
  #stand(left: ShowState, leftAt: number): void {
    const { movies } = this.#deck.slides[left.slide]!;
    if (movies) this.#play(left.slide, shownLayer(movies, this.#deck.schedule[left.slide]!, left, leftAt));
  }

  /** Answers whether films show how the layer of one slide goes over to that of the next. */
  #passOver(shown: ShownShow, seconds: number): boolean {
    const passage = shownPassage(this.#films, shown, seconds);
    const isFilmed = passage?.layers.every((layer) => 'passage' in layer && this.#movies?.has(layer.passage.key));
    this.#stage.showOneSpace(isFilmed === true && passage!.kind === 'scroll');
    if (!isFilmed) return false;
    const [left, next] = passage!.layers;
    const [isLeaving, isArriving] = [this.#play(shown.left!.slide, left), this.#play(shown.state.slide, next)];
    return isLeaving && isArriving;
  }

  /** Answers whether there is a film for it. */
  #play(place: number, layer: ShownLayer, arrival?: PieceMovie): boolean {
    const { movies } = this.#deck.slides[place]!;
    const painted = this.#stage.painted(place);
    const mount = painted?.section.querySelector<HTMLCanvasElement>(`canvas.${SCENE_3D_CLASS}`);
    if (!movies || !mount) return false;
    const wasBlank = isBlank(mount);
    if (!this.#movies?.paint(place, mount, movies, layer, arrival)) return false;
    if (this.#bare === place && wasBlank && !isBlank(mount)) mount.animate({ opacity: 0, offset: 0 }, APPEARING);
    this.#stills?.forget(place);
    this.#hideWords(place, painted!);
    return true;
  }

  #hideWords(place: number, painted: PlayedSlide): void {
    if (this.#worded.get(painted.section) === painted.drawn) return;
    this.#worded.set(painted.section, painted.drawn);
    hideWords(painted, this.#deck.slides[place]!.animationScene!);
  }
}

/** Films hold the letters of 3D texts. Those on a path have none. Their links are pressed where the letters are seen. */
function hideWords({ section, drawn }: PlayedSlide, { resources }: AnimationScene): void {
  const frame = scene3dFrame(drawn.scene, resources);
  for (const { id } of frame.nodes.filter(drawsTextModel)) {
    const text = section.querySelector(`[data-vq-object="${CSS.escape(id)}"]`);
    if (!text?.classList.contains(PATH_TEXT_CLASS)) text?.classList.add(TEXT_MODEL_CLASS);
  }
  layWordsOverLetters(section, pageFrame(frame));
}
