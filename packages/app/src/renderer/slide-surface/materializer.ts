/**
 * Shows one slide after the other in an element, and keeps the shown one up to date.
 *
 * A new writing of the same slide changes the elements that stand there. Another slide is built beside it, unseen, and
 * takes its place in one step once it is whole; of slides that are asked for quickly only the last one is ever shown.
 */
import { inSlices } from '@velmora/core/base/resumable';
import { MATERIALIZED_SCENE_CSS } from '@velmora/core/markup/styles/stylesheet';
import type { PageFontFace } from '@velmora/core/render/prepared-resources';
import { dropFonts, useFonts } from './fonts.ts';
import { MEDIA_CSS } from './media-style.ts';
import { UNREAD_PICTURE_CSS, watchPictures } from './picture-reloads.ts';
import { SceneDom, type WrittenSlide } from './scene-dom/scene-dom.ts';
import { fontsForNewWords, leaveStage, stage, STAGED_CSS, stageReady } from './staging.ts';

export interface SurfaceSlide {
  /** Which slide it is, of everything that the element can show. */
  readonly key: string;
  readonly width: number;
  readonly height: number;
  readonly fonts: readonly PageFontFace[];
  /** Absent while it isn't drawn yet. */
  readonly written?: WrittenSlide | undefined;
  /** A colour that stands there until then. */
  readonly ground?: string;
}

export interface SurfaceFollower<Slide extends SurfaceSlide> {
  /** The author works here: while a slide is being built for it, all others wait. */
  readonly comesFirst?: boolean;
  /** Objects that lie beside the slide are to be seen, too. */
  readonly showsBeside?: boolean;
  /** Whatever else the slide needs that is about to come. It isn't held back for long. */
  ready?(slide: Slide): Promise<unknown>;
  /** Another slide stands there. Nothing stands there without elements but its ground. */
  adopted?(slide: Slide, dom: SceneDom | undefined): void;
  /** The shown slide was written anew. Without this it is painted as it was written. */
  rewritten?(slide: Slide, dom: SceneDom): void;
}

const OWN_CSS = ':host{display:block;position:relative}.vq-slide-ground{position:absolute;inset:0}';
const BESIDE_CSS = '.vq-scene-slide{overflow:visible}';
/** A picture of a slide isn't pressed: what the pointer would find of its shapes only takes time to paint. */
const PICTURE_CSS = '.vq-shape-hit{display:none}';

/** For what a follower gets ready. */
const PATIENCE_MS = 500;

let surfaces = 0;
/** Settles when nothing is being built that comes first. */
let first: Promise<unknown> = Promise.resolve();

const behindFirst = () => new Promise((resolve) => setTimeout(resolve)).then(() => first);

export class SlideSurface<Slide extends SurfaceSlide = SurfaceSlide> {
  readonly root: ShadowRoot;
  readonly #style = document.createElement('style');
  readonly #follower: SurfaceFollower<Slide>;
  readonly #fontKey = `surface ${(surfaces += 1)}`;
  #shown: { readonly slide: Slide; readonly dom: SceneDom | undefined } | undefined;
  /** The slide that is being built, in its newest writing. */
  #coming: { slide: Slide; readonly stop: AbortController } | undefined;
  #writing = 0;

  constructor(host: HTMLElement, follower: SurfaceFollower<Slide> = {}) {
    this.root = host.shadowRoot ?? host.attachShadow({ mode: 'open' });
    const own = `${OWN_CSS}${follower.showsBeside ? BESIDE_CSS : PICTURE_CSS}`;
    this.#style.textContent = `${MATERIALIZED_SCENE_CSS}${MEDIA_CSS}\n${UNREAD_PICTURE_CSS}${STAGED_CSS}${own}`;
    this.root.replaceChildren(this.#style);
    watchPictures(this.root);
    this.#follower = follower;
  }

  get dom(): SceneDom | undefined {
    return this.#shown?.dom;
  }

  show(slide: Slide): void {
    useFonts(this.#fontKey, slide.fonts);
    this.#writing += 1;
    if (this.#coming && isSameSurface(this.#coming.slide, slide)) {
      if (slide.written) this.#coming.slide = slide;
      return;
    }
    this.#coming?.stop.abort();
    this.#coming = undefined;
    const shown = this.#shown;
    if (!slide.written) {
      if (!shown || !isSameSurface(shown.slide, slide)) this.#adopt(slide, undefined);
    } else if (shown?.dom && shown.slide.written && isSameSurface(shown.slide, slide)) {
      void this.#rewrite(slide, shown.slide.written, shown.dom);
    } else {
      const built = this.#build(slide, slide.written);
      if (this.#follower.comesFirst) first = built.catch(() => undefined);
    }
  }

  async #rewrite(slide: Slide, before: WrittenSlide, dom: SceneDom): Promise<void> {
    const writing = this.#writing;
    const fonts = slide.written !== before && fontsForNewWords(this.root, before, slide.written!, dom.edited);
    if (fonts) {
      await fonts;
      if (writing !== this.#writing) return;
    }
    this.#shown = { slide, dom };
    if (this.#follower.rewritten) this.#follower.rewritten(slide, dom);
    else dom.paint(slide.written!);
  }

  async #build(slide: Slide, written: WrittenSlide): Promise<void> {
    const coming = { slide, stop: new AbortController() };
    this.#coming = coming;
    const isCurrent = (): boolean => this.#coming === coming;
    if (!this.#follower.comesFirst) await first;
    const giveWay = this.#follower.comesFirst ? undefined : behindFirst;
    const dom = await inSlices(SceneDom.of(written), coming.stop.signal, giveWay).catch((error: unknown) => {
      if (isCurrent()) reportError(error);
      return undefined;
    });
    if (!isCurrent()) return;
    if (!dom) {
      this.#coming = undefined; // its next writing may be sound
      this.#adopt(coming.slide, undefined);
      return;
    }
    stage(this.root, dom.section);
    const others = this.#follower.ready?.(coming.slide).catch(reportError);
    const patience = new Promise((settle) => setTimeout(settle, PATIENCE_MS));
    await Promise.all([stageReady(dom.section), others && Promise.race([others, patience])]);
    if (!isCurrent()) return dom.section.remove();
    this.#coming = undefined;
    if (coming.slide !== slide) dom.paint(coming.slide.written!);
    this.#adopt(coming.slide, dom);
  }

  #adopt(slide: Slide, dom: SceneDom | undefined): void {
    this.#shown = { slide, dom };
    const element = dom?.section ?? groundOf(slide);
    const others = [...this.root.children].filter((other) => other !== element && other !== this.#style);
    for (const other of others) other.remove();
    if (element.parentNode !== this.root) this.root.append(element);
    leaveStage(element);
    this.#follower.adopted?.(slide, dom);
  }

  close(): void {
    this.#writing += 1;
    this.#coming?.stop.abort();
    this.#coming = this.#shown = undefined;
    this.root.replaceChildren();
    dropFonts(this.#fontKey);
  }
}

function isSameSurface(a: SurfaceSlide, b: SurfaceSlide): boolean {
  return a.key === b.key && a.width === b.width && a.height === b.height;
}

function groundOf({ ground = 'transparent' }: SurfaceSlide): HTMLElement {
  const element = document.createElement('div');
  element.className = 'vq-slide-ground';
  element.style.background = ground;
  return element;
}
