/**
 * The 3D layer of the slide that somebody edits, drawn live. Its canvas lies over the slide and reaches beyond it, as far
 * as the part that is looked at: what stands beside the slide is seen, and a large zoom costs no more than a small one.
 *
 * Each change is drawn at once. While things move, what takes long is left out; it comes back when they rest.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { drawsTextModel, type Scene3dFrame } from '@velmora/core/markup/scene-3d';
import { movingForm } from '../frame/moving-form.ts';
import { type FloorGridRecord, pageFrame, type PageFrame } from '../frame/page-frame.ts';
import { frameVariants } from '../frame/variants.ts';
import type { TextOrigins } from '../frame/text-places.ts';
import { Scene3dRenderer, type Region } from '../renderer.ts';
import type { PlacedScene } from '../scene/placer.ts';
import { growTree } from '../scene/picking-trees.ts';
import type { StepFrames } from '../step-frames.ts';
import { PRIMING_SIZE } from '../values.ts';
import { GlassGround } from './glass-ground.ts';
import { SceneQueries } from './queries.ts';
import { letteredTexts, StagedWords } from './staged-words.ts';
import { Stills, type StillStore } from './stills.ts';

export interface StagedLayer {
  readonly frame: Scene3dFrame;
  /** The slide's section, with the words of its 3D texts. */
  readonly slide: HTMLElement;
  /** The text whose words are open: they are seen, and not their letters. */
  readonly openText: string | null;
  /** Squares on the floor, by which its author sees how deep everything stands. */
  readonly floorGrid?: FloorGridRecord | undefined;
}

export interface StageView {
  /** In slide pixels. */
  readonly region: Region;
  /** Pixels of the screen for one of the slide. */
  readonly pixelRatio: number;
}

interface Drawn {
  readonly frame: PageFrame;
  readonly origins: TextOrigins;
  readonly view: StageView;
}

export class Scene3dStage {
  /** Shows how the slide looked the last time, until its layer is there. */
  readonly still = document.createElement('canvas');
  readonly #renderer = new Scene3dRenderer();
  readonly queries = new SceneQueries(() => this.#placedNow(), this.#renderer);
  readonly #words = new StagedWords();
  readonly #ground = new GlassGround(() => !this.#isClosed && this.#drawAnew());
  readonly #stills: Stills | undefined;
  /** Told when something was drawn that nobody had asked for just then. */
  readonly #arrived: () => void;
  #layer: StagedLayer | undefined;
  #frame: PageFrame | undefined;
  #view: StageView | undefined;
  #isMoving = false;
  /** The frame that was drawn in full. */
  #still: PageFrame | undefined;
  #drawn: Drawn | undefined;
  #placed: PlacedScene | undefined;
  /** Tells what was loaded last. */
  #ready: readonly unknown[] | undefined;
  /** Of the slides that were shown before this one: most authors go back. */
  #earlier: readonly PageFrame[] = [];
  /** Those that may come next. */
  #near: readonly PageFrame[] = [];
  /** What of them a first drawing needs is there. */
  #warm = new WeakSet<PageFrame>();
  /** For a slide that is about to come. */
  #found: { readonly frame: PageFrame; readonly picture: ImageBitmap } | undefined;
  /** Whose picture is looked for. */
  #seeking: PageFrame | undefined;
  #standingIn: AbortController | undefined;
  /** On its way. */
  #bringing: PageFrame | undefined;
  #rest: number | undefined;
  #stillRest: ReturnType<typeof setTimeout> | undefined;
  #isClosed = false;

  /**
   * @param stills where pictures stay that stand in for layers
   * @throws when the page gets no WebGL
   */
  constructor(arrived: () => void, stills?: StillStore) {
    this.#arrived = arrived;
    this.#stills = stills && new Stills(stills);
    this.still.hidden = true;
    for (const canvas of [this.canvas, this.still]) canvas.setAttribute('aria-hidden', 'true');
    this.canvas.addEventListener('webglcontextrestored', () => {
      this.#warm = new WeakSet();
      this.#drawAnew();
    });
  }

  get canvas(): HTMLCanvasElement {
    return this.#renderer.canvas;
  }

  /** The layer as it is now; null for a slide that has none. */
  show(layer: StagedLayer | null): void {
    const isOther = layer?.slide !== this.#layer?.slide;
    if (isOther && this.#frame) this.#earlier = [this.#frame, ...this.#earlier].slice(0, KEPT_SLIDES);
    this.#layer = layer ?? undefined;
    if (!layer) {
      this.#frame = this.#drawn = this.#placed = undefined;
      this.canvas.hidden = this.still.hidden = true;
      return;
    }
    const nodes = layer.frame.nodes.filter(({ id }) => id !== layer.openText);
    const { floorGrid } = layer;
    const frame: PageFrame = { ...pageFrame({ ...layer.frame, nodes }), ...(floorGrid && { floorGrid }) };
    // Floors and cameras are the same records again and again while flat objects move.
    if (!this.#frame || !sameData(frame, this.#frame)) {
      this.#frame = frame;
      this.still.hidden = true;
      this.#standingIn?.abort();
    }
    if (isOther) {
      this.canvas.hidden = true;
      this.#drawn = undefined;
      requestIdleCallback(() => this.#sweep(), { timeout: MOST_REST_MS });
      this.#standIn();
      if (this.still.hidden && !this.#isLoaded(this.#frame)) void this.#seekStill(this.#frame);
    }
    this.#lookBelow();
    this.#draw();
    void this.#bring(this.#frame);
  }

  look(view: StageView): void {
    this.#view = view;
    this.#draw();
  }

  /** Something moves, or plays. */
  set moving(isMoving: boolean) {
    if (isMoving === this.#isMoving) return;
    this.#isMoving = isMoving;
    if (this.#rest !== undefined) cancelIdleCallback(this.#rest);
    this.#rest = isMoving ? undefined : requestIdleCallback(() => this.#draw(), { timeout: MOST_REST_MS });
  }

  /** Loads what a slide that is about to come needs, and draws it once, unseen. A picture can stand in for that. */
  async prepare(frame: Scene3dFrame): Promise<void> {
    const coming = pageFrame(frame);
    const isWarm = this.#near.some((near) => this.#warm.has(near) && sameData(near, coming));
    const loading = this.#renderer.prepare(coming);
    loading.catch(() => undefined); // it is asked for again when the slide is there
    if (!isWarm && !this.#isLoaded(coming) && (await this.#findStill(coming))) return;
    await loading;
    if (this.#isClosed || !this.#view) return;
    this.#ready = readinessKey(coming);
    if (isWarm) return;
    this.#renderer.pixelRatio = this.#view.pixelRatio;
    this.#renderer.draw(coming, { region: this.#view.region, unseen: true });
    this.#placed = undefined;
  }

  #isLoaded({ nodes }: PageFrame): boolean {
    const { loaded } = this.#renderer.files;
    return nodes.every((node) => !('file' in node) || !node.file || loaded.has(node.file.url));
  }

  async #findStill(frame: PageFrame): Promise<boolean> {
    const picture = await this.#stills?.find(frame);
    if (!picture) return false;
    this.#found?.picture.close();
    this.#found = { frame, picture };
    this.#standIn();
    return true;
  }

  /** The slide came before anything of it could be made ready. */
  async #seekStill(frame: PageFrame): Promise<void> {
    if (!this.#stills) return;
    this.#seeking = frame;
    await this.#findStill(frame);
    if (this.#seeking !== frame) return;
    this.#seeking = undefined;
    if (!this.#isClosed) this.#drawAnew();
  }

  #standIn(): void {
    const { slide } = this.#layer ?? {};
    const [frame, found] = [this.#frame, this.#found];
    if (!slide || !frame || !found || this.#isReady(frame) || !sameData(found.frame, frame)) return;
    this.#found = undefined;
    Object.assign(this.still, { width: found.picture.width, height: found.picture.height });
    this.still.getContext('bitmaprenderer')!.transferFromImageBitmap(found.picture);
    layOver(this.still, frame, { x: 0, y: 0, width: frame.width, height: frame.height });
    this.#words.giveWay(slide, letteredTexts(frame));
    this.still.hidden = false;
    this.canvas.hidden = true;
  }

  /** Gets the layers of slides ready that may come next, and lets go of others. False when the signal ended it. */
  async prepareAhead(frames: readonly Scene3dFrame[], signal: AbortSignal): Promise<boolean> {
    const known = this.#near;
    this.#near = frames.map(pageFrame).map((frame) => known.find((each) => sameData(each, frame)) ?? frame);
    const pause = async (): Promise<void> => {
      this.#placed = undefined;
      await new Promise((settle) => requestIdleCallback(settle));
    };
    for (const frame of this.#near) {
      if (this.#warm.has(frame)) continue;
      const isWarm = await this.#renderer.warm(frame, { origins: anyOrigins(frame), signal, pause });
      this.#placed = undefined;
      if (!isWarm) return false;
      this.#warm.add(frame);
    }
    return true;
  }

  /** Gets everything ready that a step draws, before it plays. Ends early with the signal. */
  async prepareStep({ frames, ...varied }: StepFrames, signal: AbortSignal): Promise<void> {
    const shown = new Set<string>();
    const pause = (): Promise<void> => new Promise((settle) => setTimeout(settle));
    for (const frame of frames) {
      const page = pageFrame(frame);
      const objects = page.nodes.map(({ id }) => id).join(' ');
      const variants = shown.has(objects) ? [] : frameVariants(page, varied, PRIMING_SIZE.width);
      shown.add(objects);
      for (const each of [page, ...variants]) {
        const isWarm = await this.#renderer.warm(each, { origins: anyOrigins(each), signal, pause });
        this.#placed = undefined;
        if (!isWarm) return;
      }
    }
  }

  fontsCame(): void {
    this.#words.forget();
    this.#ground.forget();
    this.#lookBelow();
    this.#draw();
  }

  close(): void {
    this.#isClosed = true;
    if (this.#rest !== undefined) cancelIdleCallback(this.#rest);
    clearTimeout(this.#stillRest);
    this.#ground.forget();
    this.#standingIn?.abort();
    this.#found?.picture.close();
    this.canvas.remove();
    this.still.remove();
    this.#renderer.dispose();
  }

  /** Models and places whose light isn't there yet come when they come. */
  async #bring(frame: PageFrame): Promise<void> {
    if (frame === this.#bringing || this.#isReady(frame)) return;
    this.#bringing = frame;
    try {
      await this.#renderer.load(frame);
      if (!this.still.hidden && frame === this.#frame) await this.#warmUp(frame);
      await this.#renderer.prepare(frame);
    } finally {
      if (frame === this.#bringing) this.#bringing = undefined;
    }
    this.#ready = readinessKey(frame);
    if (this.#isClosed || frame !== this.#frame) return;
    this.still.hidden = true;
    this.#lookBelow();
    this.#drawAnew();
    requestIdleCallback(() => this.#growTrees());
  }

  /** While a picture stands in, nobody has to wait for the first drawing. */
  async #warmUp(frame: PageFrame): Promise<void> {
    this.#standingIn = new AbortController();
    const { signal } = this.#standingIn;
    const pause = () => new Promise((settle) => requestIdleCallback(settle, { timeout: MOST_PAUSE_MS }));
    await this.#renderer.warm(frame, { origins: anyOrigins(frame), signal, pause });
  }

  /** One at a time: the largest take a while. */
  #growTrees(): void {
    const objects = this.#isClosed ? [] : (this.#placedNow()?.objects ?? []);
    if (growTree(objects.map(({ object }) => object))) requestIdleCallback(() => this.#growTrees());
  }

  /** Releases what only slides show that were left a while ago. */
  #sweep(): void {
    if (this.#isClosed || !this.#frame) return;
    this.#renderer.sweep([this.#frame, ...this.#earlier, ...this.#near]);
    // What a coming slide had got ready is gone as well.
    if (!this.#isReady(this.#frame)) this.#ready = undefined;
    this.#growTrees();
  }

  #isReady(frame: PageFrame): boolean {
    return this.#ready !== undefined && sameData(readinessKey(frame), this.#ready);
  }

  #lookBelow(): void {
    const [layer, frame] = [this.#layer, this.#frame];
    if (layer && frame && this.#renderer.showsGlass(frame)) this.#ground.look(layer.slide, frame);
  }

  #drawAnew(): void {
    this.#drawn = undefined;
    this.#draw();
    this.#arrived();
  }

  /** Draws the layer unless it stands there like this. */
  #draw(): void {
    const { slide } = this.#layer ?? {};
    const [frame, view] = [this.#frame, this.#view];
    if (!slide || !frame || !view || this.#isClosed || !this.still.hidden || frame === this.#seeking) return;
    const { loaded } = this.#renderer.files;
    const lettered = frame.nodes.filter(
      (node) => drawsTextModel(node) && 'file' in node && node.file && loaded.has(node.file.url),
    );
    const origins = this.#words.giveWay(slide, new Set(lettered.map(({ id }) => id)));
    // As long as only flat objects move, the full picture stands.
    if (!this.#isMoving) this.#still = frame;
    const next: Drawn = { frame: frame === this.#still ? frame : movingForm(frame), origins, view };
    if (this.#drawn && isSameDrawing(next, this.#drawn)) return;
    this.#drawn = next;
    this.#placed = undefined;
    this.#renderer.pixelRatio = view.pixelRatio;
    this.#renderer.draw(next.frame, { region: view.region, origins, ground: this.#ground.of(slide) });
    layOver(this.canvas, frame, view.region);
    this.canvas.hidden = false;
    clearTimeout(this.#stillRest);
    if (next.frame === frame && this.#isReady(frame) && this.#isLoaded(frame))
      this.#stillRest = setTimeout(() => this.#keepStill(next), STILL_MS);
  }

  /** The browser has thrown away what was drawn earlier, so it is drawn once more. */
  #keepStill(drawn: Drawn): void {
    const { frame, origins, view } = drawn;
    if (!this.#stills || this.#isClosed || drawn !== this.#drawn || frame.floorGrid || this.#layer?.openText) return;
    requestIdleCallback(() => {
      if (this.#isClosed || drawn !== this.#drawn) return;
      this.#placed = undefined;
      const ground = this.#ground.of(this.#layer?.slide);
      this.#renderer.draw(frame, { region: view.region, origins, ground });
      void this.#stills!.keep(frame, this.canvas, view.region).catch(() => undefined); // the next visit waits instead
    });
  }

  /** Placed once for all questions that come before the next drawing. */
  #placedNow(): PlacedScene | undefined {
    const drawn = this.#drawn;
    if (drawn) this.#placed ??= this.#renderer.place(drawn.frame, { origins: drawn.origins });
    return this.#placed;
  }
}

/** In shares of the slide: while its author zooms, the picture grows with the slide. */
function layOver({ style }: HTMLCanvasElement, { width, height }: PageFrame, region: Region): void {
  style.left = `${(region.x / width) * 100}%`;
  style.top = `${(region.y / height) * 100}%`;
  style.width = `${(region.width / width) * 100}%`;
  style.height = `${(region.height / height) * 100}%`;
}

const KEPT_SLIDES = 2;
const MOST_PAUSE_MS = 50;
/** A layer that stands unchanged for so long is worth a picture. */
const STILL_MS = 3000;
/** However busy the page is, the full picture comes after so many milliseconds. */
const MOST_REST_MS = 500;

function readinessKey({ nodes, world }: PageFrame): readonly unknown[] {
  const { environment, color, intensity } = world;
  return [nodes.map((node) => ('file' in node ? node.file?.url : undefined)), environment, color, intensity > 0];
}

/** Where its words stand is known only once the slide is there. */
function anyOrigins({ nodes }: PageFrame): TextOrigins {
  return new Map(nodes.map(({ id }) => [id, { x: 0, y: 0 }]));
}

function isSameDrawing(a: Drawn, b: Drawn): boolean {
  return sameData(a.frame, b.frame) && sameData(a.view, b.view) && sameData([...a.origins], [...b.origins]);
}
