/**
 * The slides of a show in an element of a page: one that shows, on its way in a second one, and unseen those that may come
 * next. Whoever has the stage says which moment it shows.
 */
import { MATERIALIZED_SCENE_CSS } from '@velmora/core/markup/styles/stylesheet';
import { presentationAnimationInterpolated } from '@velmora/core/animation/easing';
import { sameData } from '@velmora/core/base/data/plain-data';
import { clamp } from '@velmora/core/base/numbers/rounding';
import { TRANSITION_DEFAULTS } from '@velmora/core/objects/motion-defaults';
import type { PlayingTransition } from '@velmora/core/presentation/file/records';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { atBoth, type Ends } from '@velmora/core/render/carried-records';
import { type ScrollCourse, scrollCourse } from '@velmora/core/render/scroll-course';
import type { SlideScene } from '@velmora/core/scene/types';
import type { ShowDeck, ShowSlide } from '../../shared/contracts/show-page.ts';
import type { ShownMoment, SlideMoment } from '../../shared/show/shown-moment.ts';
import { lettersLoaded } from '../slide-surface/fonts.ts';
import { MEDIA_CSS } from '../slide-surface/media-style.ts';
import { UNREAD_PICTURE_CSS, watchPictures } from '../slide-surface/picture-reloads.ts';
import { slideReady } from '../slide-surface/slide-ready.ts';
import { CarriedLayer } from './carried-layer.ts';
import { CARRIED_WORDS_CSS } from './carried-words.ts';
import { PlayedSlide } from './played-slide.ts';
import { type StageBox, stageBox } from './stage-box.ts';
import { layFlat, layTransition } from './transition-layers.ts';

/**
 * Slides that may come next lie behind an opaque ground instead of being hidden: so they are painted already when a
 * transition begins, and it only moves them.
 */
const STAGE_CSS = `
:host{display:block;position:relative;overflow:hidden}
.stage{position:absolute;overflow:hidden;isolation:isolate}
.ground{position:absolute;inset:0;background:#000}
.layer{position:absolute;inset:0;overflow:hidden;will-change:transform,opacity}
.layer[inert]{z-index:-1}
.layer>section{transform-origin:0 0;transform:scale(var(--stage-scale))}
.web-videos{position:absolute;inset:0;z-index:1;pointer-events:none}
.web-videos>*{position:absolute;padding:0;border:0;transform-origin:0 0;pointer-events:auto;color-scheme:normal}
.web-videos>button{display:grid;place-items:end start;color:var(--color-lit);background:none;cursor:default}
.web-videos>button>svg{box-sizing:border-box;width:40px;height:40px;margin:8px;padding:8px;border-radius:50%;background:var(--color-shade);fill:none;stroke:currentColor;stroke-width:2;stroke-linecap:round;stroke-linejoin:round}
.web-videos>button:focus-visible{outline:2px solid var(--color-lit);outline-offset:-3px}
.is-one-space canvas.vq-scene-3d{translate:var(--back-in-place)}
.layer.is-readying [data-vq-visible=false]{display:block!important}
:host(.is-transparent) :is(.ground,.vq-scene-fill,.vq-scene-background){display:none!important}
:host(.is-transparent) .vq-scene-slide{background:none}
:host(.is-transparent) .layer[inert]{visibility:hidden}`;

/** What a stage needs of a show. */
export interface StagedSlides {
  readonly slides: readonly Pick<ShowSlide, 'animationScene' | 'motion'>[];
  readonly settings: Pick<ShowDeck['settings'], 'width' | 'height'>;
}

/** Two slides that scroll past each other, side by side in one space. */
export interface SpaceScroll extends Pick<ScrollCourse, 'way' | 'follows'> {
  /** How much of it the camera has gone, from 0 to 1. */
  readonly part: number;
  /** The same so many seconds later. */
  partAfter(seconds: number): number;
}

interface Layer {
  /** Of its slide in the show. */
  readonly place: number;
  readonly element: HTMLElement;
  readonly slide: PlayedSlide;
}

export class SlideStage {
  readonly #deck: StagedSlides;
  readonly #stage = document.createElement('div');
  readonly #ground = document.createElement('div');
  readonly #resizing: ResizeObserver;
  readonly #closing = new AbortController();
  readonly #coming = new Map<number, Promise<void>>();
  #layers: readonly Layer[] = [];
  #box: StageBox | undefined;
  #shown: ShownMoment | undefined;
  #carried: { readonly layer: CarriedLayer; readonly slides: Ends<SlideMoment> } | undefined;

  constructor(host: HTMLElement, deck: StagedSlides) {
    this.#deck = deck;
    const root = host.shadowRoot ?? host.attachShadow({ mode: 'open' });
    const style = document.createElement('style');
    style.textContent = `${MATERIALIZED_SCENE_CSS}${MEDIA_CSS}\n${UNREAD_PICTURE_CSS}${STAGE_CSS}${CARRIED_WORDS_CSS}`;
    this.#stage.className = 'stage';
    this.#ground.className = 'ground';
    this.#stage.append(this.#ground);
    root.replaceChildren(style, this.#stage);
    watchPictures(root);
    this.#resizing = new ResizeObserver(() => this.#fit(host));
    this.#resizing.observe(host);
    this.#fit(host);
  }

  /** Paints the moment at once, be its slides ready or not. */
  show(shown: ShownMoment): void {
    const { slide, moment, transition } = shown;
    const to = this.#layerOf(slide);
    to?.slide.paint(moment);
    const departure = transition?.departure;
    const from = departure && this.#layerOf(departure.slide, to);
    if (from) from.slide.paint(departure.moment);
    const isCarried = this.#carry(shown, from, to);
    for (const layer of this.#layers) {
      const { element } = layer;
      element.inert = isCarried || (layer !== to && layer !== from);
      if (element.inert) layFlat(element);
      else element.classList.remove('is-readying');
    }
    this.#shown = shown;
    this.#lay(shown, from, to);
  }

  /** While objects are carried over, what plays on both slides is seen in a layer of its own. */
  takePictures(): void {
    if (!this.#carried) return;
    const [left, next] = this.#carried.slides.map(({ slide }) => this.painted(slide)?.section);
    if (left && next) this.#carried.layer.takePictures([left, next]);
  }

  /** While the slides that show scroll past each other: how far, and where the next one lies. */
  scroll(): SpaceScroll | undefined {
    const { transition } = this.#shown ?? {};
    const motion = transition && this.#deck.slides[transition.departure.slide]!.motion?.transition;
    if (motion?.type !== 'scroll') return undefined;
    const { partAt, ...course } = this.#courseOf(this.#shown!, motion);
    const partAfter = (seconds: number) => partAt(clamp(transition!.progress + seconds / motion.duration, 0, 1));
    return { ...course, part: partAfter(0), partAfter };
  }

  /** Whether the 3D layers hold the whole picture of both slides, so that none of it moves along with its slide. */
  showOneSpace(isOne: boolean): void {
    this.#stage.classList.toggle('is-one-space', isOne);
  }

  /** What the 3D layer of the slide shows. While objects are carried over, those of both slides are on their way. */
  sceneIn3d(place: number): SlideScene | undefined {
    const end = this.#carried?.slides.findIndex(({ slide }) => slide === place) ?? -1;
    return end < 0 ? this.painted(place)?.drawn.scene : this.#carried!.layer.scenes[end];
  }

  /** Settles when the words and pictures of the slide are there, or can't be had. */
  ready(place: number): Promise<void> {
    const known = this.#coming.get(place);
    if (known) return known;
    const coming = this.#make(place).finally(() => this.#coming.delete(place));
    this.#coming.set(place, coming);
    return coming;
  }

  /** Settles when no words of the slide would be boxes, be the rest of it there or not. */
  async readable(place: number): Promise<void> {
    const layer = this.#closing.signal.aborted ? undefined : this.#layerOf(place);
    if (layer) await lettersLoaded(layer.element);
  }

  /** Lets all others go but what shows. */
  keep(places: ReadonlySet<number>): void {
    const [kept, left] = [[] as Layer[], [] as Layer[]];
    for (const layer of this.#layers) {
      const isNeeded = places.has(layer.place) || !layer.element.inert;
      (isNeeded ? kept : left).push(layer);
    }
    for (const { element } of left) element.remove();
    this.#layers = kept;
  }

  /** The slide as it was painted last. */
  painted(place: number): PlayedSlide | undefined {
    return this.#layers.find((layer) => layer.place === place)?.slide;
  }

  /** Of the display, under the slide. */
  pixels(): { readonly width: number; readonly height: number } {
    const [width, height] = this.#box!.pixels;
    return { width, height };
  }

  /** Lays something over all slides, as large as they are. */
  layOver(element: HTMLElement): void {
    this.#stage.append(element);
  }

  /** Where the slide stands in the page. */
  box(): DOMRect {
    return this.#stage.getBoundingClientRect();
  }

  close(): void {
    this.#closing.abort();
    this.#resizing.disconnect();
    this.#layers = [];
    this.#carried?.layer.close();
    this.#carried = undefined;
    this.#stage.replaceChildren();
  }

  /** @param other the layer that shows another moment, maybe of the same slide */
  #layerOf(place: number, other?: Layer): Layer | undefined {
    const known = this.#layers.find((layer) => layer.place === place && layer !== other);
    const scene = this.#sceneOf(place);
    if (known || !scene) return known;
    try {
      return this.#add(place, PlayedSlide.of(scene));
    } catch (error) {
      reportError(error); // the show goes on without it
      return undefined;
    }
  }

  async #make(place: number): Promise<void> {
    const scene = this.#sceneOf(place);
    if (!scene) return;
    let layer = this.#layers.find((each) => each.place === place);
    if (!layer) {
      const slide = await PlayedSlide.ahead(scene, this.#closing.signal);
      layer = this.#layers.find((each) => each.place === place) ?? this.#add(place, slide);
    }
    const { element } = layer;
    // What steps will show is laid out, too: only then its fonts are loaded.
    if (element.inert) element.classList.add('is-readying');
    await slideReady(element);
    layer.slide.layWords();
    element.classList.remove('is-readying');
  }

  #sceneOf(place: number): AnimationScene | undefined {
    return this.#deck.slides[place]?.animationScene;
  }

  #add(place: number, slide: PlayedSlide): Layer {
    const element = document.createElement('div');
    element.className = 'layer';
    element.inert = true;
    element.append(slide.section);
    this.#stage.append(element);
    const layer = { place, element, slide };
    this.#layers = [...this.#layers, layer];
    return layer;
  }

  #fit(host: HTMLElement): void {
    const { width, height } = host.getBoundingClientRect();
    const box = stageBox(this.#deck.settings, { width, height }, devicePixelRatio);
    this.#box = box;
    const { style } = this.#stage;
    for (const side of ['left', 'top', 'width', 'height'] as const) style[side] = `${box[side]}px`;
    style.setProperty('--stage-scale', String(box.scale));
    if (this.#shown?.transition) this.show(this.#shown);
  }

  /** Answers whether both slides are seen in one layer. */
  #carry({ transition, slide, moment }: ShownMoment, from: Layer | undefined, to: Layer | undefined): boolean {
    const motion = transition && this.#deck.slides[transition.departure.slide]!.motion?.transition;
    if (!transition || !from || !to || motion?.type !== 'carry-over') {
      this.#carried?.layer.close();
      this.#carried = undefined;
      return false;
    }
    const { interpolation = TRANSITION_DEFAULTS.interpolation, match } = motion;
    const way = presentationAnimationInterpolated(transition.progress, interpolation);
    const slides = [transition.departure, { slide, moment }] as const;
    if (this.#carried && sameData(this.#carried.slides, slides)) {
      this.#carried.layer.paint(way);
      return true;
    }
    this.#carried?.layer.close();
    const layer = new CarriedLayer(
      atBoth(slides, (each) => ({ scene: this.#sceneOf(each.slide)!, moment: each.moment })),
      way,
    );
    this.#stage.append(layer.element);
    if (match === 'word' || match === 'character') layer.carryWords([from.slide.section, to.slide.section], match);
    layer.paint(way);
    this.#carried = { layer, slides };
    return true;
  }

  #courseOf({ slide, transition }: ShownMoment, motion: PlayingTransition): ScrollCourse {
    const { slide: place, moment } = transition!.departure;
    const left = { scene: this.#sceneOf(place), moment };
    return scrollCourse(motion, this.#deck.settings, left, this.#sceneOf(slide));
  }

  #lay(shown: ShownMoment, from: Layer | undefined, to: Layer | undefined): void {
    const { transition } = shown;
    const motion = transition && this.#deck.slides[transition.departure.slide]!.motion?.transition;
    if (!from || !to || !motion || motion.type === 'none' || motion.type === 'carry-over') {
      if (to) layFlat(to.element);
      layFlat(this.#ground);
      return;
    }
    const roles = from.slide.drawn.scene.colorRoles;
    const layers = { from: from.element, to: to.element, ground: this.#ground };
    if (motion.type !== 'scroll') return layTransition(layers, motion, transition.progress, this.#box!, roles);
    const part = this.#courseOf(shown, motion).partAt(transition.progress);
    layTransition(layers, { ...motion, interpolation: 'linear' }, part, this.#box!, roles);
  }
}
