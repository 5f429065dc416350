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
import { SceneQueries } from './queries.ts';
import { StagedWords } from './staged-words.ts';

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
  readonly #renderer = new Scene3dRenderer();
  readonly queries = new SceneQueries(() => this.#placedNow(), this.#renderer);
  readonly #words = new StagedWords();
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
  #rest: number | undefined;
  #isClosed = false;

  /** @throws when the page gets no WebGL */
  constructor(arrived: () => void) {
    this.#arrived = arrived;
    this.canvas.setAttribute('aria-hidden', 'true');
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
      this.canvas.hidden = true;
      return;
    }
    const nodes = layer.frame.nodes.filter(({ id }) => id !== layer.openText);
    const { floorGrid } = layer;
    const frame: PageFrame = { ...pageFrame({ ...layer.frame, nodes }), ...(floorGrid && { floorGrid }) };
    // Floors and cameras are the same records again and again while flat objects move.
    if (!this.#frame || !sameData(frame, this.#frame)) this.#frame = frame;
    if (isOther) {
      this.canvas.hidden = true;
      this.#drawn = undefined;
      requestIdleCallback(() => this.#sweep(), { timeout: MOST_REST_MS });
    }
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

  /** Loads what a slide that is about to come needs, and draws it once, unseen. */
  async prepare(frame: Scene3dFrame): Promise<void> {
    const coming = pageFrame(frame);
    await this.#renderer.prepare(coming);
    if (this.#isClosed || !this.#view) return;
    this.#ready = readinessKey(coming);
    if (this.#near.some((frame) => this.#warm.has(frame) && sameData(frame, coming))) return;
    this.#renderer.pixelRatio = this.#view.pixelRatio;
    this.#renderer.draw(coming, { region: this.#view.region, unseen: true });
    this.#placed = undefined;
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
    this.#draw();
  }

  close(): void {
    this.#isClosed = true;
    if (this.#rest !== undefined) cancelIdleCallback(this.#rest);
    this.canvas.remove();
    this.#renderer.dispose();
  }

  /** Models and places whose light isn't there yet come when they come. */
  async #bring(frame: PageFrame): Promise<void> {
    if (this.#isReady(frame)) return;
    await this.#renderer.prepare(frame);
    this.#ready = readinessKey(frame);
    if (this.#isClosed || frame !== this.#frame) return;
    this.#drawAnew();
    requestIdleCallback(() => this.#growTrees());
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

  #drawAnew(): void {
    this.#drawn = undefined;
    this.#draw();
    this.#arrived();
  }

  /** Draws the layer unless it stands there like this. */
  #draw(): void {
    const { slide } = this.#layer ?? {};
    const [frame, view] = [this.#frame, this.#view];
    if (!slide || !frame || !view || this.#isClosed) return;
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
    this.#renderer.draw(next.frame, { region: view.region, origins });
    this.#lay(frame, view.region);
    this.canvas.hidden = false;
  }

  /** In shares of the slide: while its author zooms, the picture grows with the slide. */
  #lay({ width, height }: PageFrame, region: Region): void {
    const { style } = this.canvas;
    style.left = `${(region.x / width) * 100}%`;
    style.top = `${(region.y / height) * 100}%`;
    style.width = `${(region.width / width) * 100}%`;
    style.height = `${(region.height / height) * 100}%`;
  }

  /** Placed once for all questions that come before the next drawing. */
  #placedNow(): PlacedScene | undefined {
    const drawn = this.#drawn;
    if (drawn) this.#placed ??= this.#renderer.place(drawn.frame, { origins: drawn.origins });
    return this.#placed;
  }
}

const KEPT_SLIDES = 2;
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
