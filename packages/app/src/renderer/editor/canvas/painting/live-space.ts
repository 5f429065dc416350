/**
 * The 3D layer of the slide on the canvas. What draws it is large, and comes with the first slide that needs it; a page
 * that gets no WebGL does without: words stay flat there, and marks show where models stand.
 */
import { drained } from '@velmora/core/base/resumable';
import { sameData } from '@velmora/core/base/data/plain-data';
import { type Scene3dFrame, scene3dFrame } from '@velmora/core/markup/scene-3d';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { momentScene, type ResolvedMoment, resolveMoment } from '@velmora/core/render/moment';
import type { Scene3dStage } from '../../../scene3d/page/stage.ts';
import type { FloorGridRecord } from '../../../scene3d/frame/page-frame.ts';
import type { SceneQueries } from '../../../scene3d/page/queries.ts';
import { stepFrames } from '../../../scene3d/step-frames.ts';
import { transportState } from '../../../session/step-transport.ts';
import { hasSpace } from '../../plans/in-space.ts';
import { slidePicturesBridge } from '../../state/editor-page.ts';
import { followSelection, selectionNow } from '../../state/selection.ts';
import { viewNow, viewStore } from '../../state/view-store.ts';
import { zoomStore } from '../../state/zoom-store.ts';
import type { CanvasElements } from '../canvas-elements.ts';
import type { CanvasStore } from '../canvas-store.ts';
import type { CanvasViewport } from '../viewport/viewport.ts';
import { stillScene } from './still-scene.ts';

/** The layer reaches so much farther than the pane on each side, in shares of the pane: scrolling seldom draws it. */
const MARGIN = 1 / 8;
/** In units of the slide. */
const GRID_SQUARE = 200;
/** A pinch changes the zoom again and again. */
const ZOOM_REST_MS = 200;
/** Whoever wants to see a step play waits no longer for it to be ready. */
const MOST_PATIENCE_MS = 2000;

export interface PaintedSpace {
  readonly frame: Scene3dFrame;
  readonly slide: HTMLElement;
  readonly openText: string | null;
}

export class LiveSpace {
  readonly #elements: CanvasElements;
  readonly #store: CanvasStore;
  readonly #viewport: CanvasViewport;
  readonly #ends: (() => void)[] = [];
  #stage: Scene3dStage | undefined;
  #loading: Promise<void> | undefined;
  #painted: PaintedSpace | null = null;
  #region: DOMRect | undefined;
  #zoomRest: ReturnType<typeof setTimeout> | undefined;
  #readyStep: readonly [plan?: AnimationScene, stepId?: string] = [];
  #isClosed = false;
  /** The page gets no WebGL. */
  #isRefused = false;

  constructor(elements: CanvasElements, store: CanvasStore, viewport: CanvasViewport) {
    this.#elements = elements;
    this.#store = store;
    this.#viewport = viewport;
    const scrolled = (): void => this.#look();
    elements.viewport.addEventListener('scroll', scrolled, { passive: true });
    const observer = new ResizeObserver(() => this.#look(true));
    observer.observe(elements.viewport);
    const fontsCame = (): void => this.#stage?.fontsCame();
    document.fonts.addEventListener('loadingdone', fontsCame);
    this.#ends.push(
      () => elements.viewport.removeEventListener('scroll', scrolled),
      () => observer.disconnect(),
      () => document.fonts.removeEventListener('loadingdone', fontsCame),
      () => clearTimeout(this.#zoomRest),
      zoomStore.subscribe(() => {
        clearTimeout(this.#zoomRest);
        this.#zoomRest = setTimeout(() => this.#look(true), ZOOM_REST_MS);
      }),
      store.subscribe(({ gesture }, before) => gesture !== before.gesture && this.#tellMotion()),
      transportState.subscribe(() => this.#tellMotion()),
      followSelection(() => this.#showPainted()),
      viewStore.subscribe(() => this.#showPainted()),
    );
  }

  /** What lies where; nothing until something is drawn. */
  get queries(): SceneQueries | undefined {
    return this.#painted ? this.#stage?.queries : undefined;
  }

  get isRefused(): boolean {
    return this.#isRefused;
  }

  /** The painter has changed the slide. */
  show(painted: PaintedSpace | null): void {
    this.#painted = painted && isDrawnIn(painted.frame) ? painted : null;
    if (this.#painted) void this.#load();
    this.#showPainted();
  }

  #showPainted(): void {
    this.#stage?.show(this.#painted && { ...this.#painted, floorGrid: this.#floorGrid(this.#painted) });
  }

  /** On a floor that is selected: nothing else of it could be seen. */
  #floorGrid({ frame }: PaintedSpace): FloorGridRecord | undefined {
    const selected = selectionNow()?.objectIds ?? [];
    const floor = frame.nodes.find((node) => node.type === 'floor' && selected.includes(node.id));
    if (floor?.type !== 'floor' || !viewNow().wireframesVisible) return undefined;
    const color = getComputedStyle(this.#elements.container).getPropertyValue('--color-handle').trim();
    return { height: floor.height, square: GRID_SQUARE, color };
  }

  /** Gets what a slide shows that is about to come. */
  async prepare(plan: AnimationScene | undefined): Promise<void> {
    const frame = plan && restingSpace(plan);
    if (!frame || !isDrawnIn(frame)) return;
    await this.#load();
    await this.#stage?.prepare(frame);
  }

  /** Gets slides ready that may come next, a little at a time. False when the signal ended it. */
  async prepareAhead(plans: readonly AnimationScene[], signal: AbortSignal): Promise<boolean> {
    const frames = plans.flatMap((plan) => restingSpace(plan) ?? []).filter(isDrawnIn);
    if (frames.length > 0) await this.#load();
    return (await this.#stage?.prepareAhead(frames, signal)) ?? true;
  }

  /** What gets a step ready before it plays; nothing when it shows nothing in space, or was the last one to be ready. */
  stepPreparation(plan: AnimationScene, stepId: string): ((signal: AbortSignal) => Promise<void>) | undefined {
    const [readyPlan, readyStep] = this.#readyStep;
    if (this.#isRefused || !hasSpace(plan.objects) || (plan === readyPlan && stepId === readyStep)) return undefined;
    return async (signal) => {
      await this.#load();
      const frames = stepFrames(plan, stepId);
      const patience = AbortSignal.any([signal, AbortSignal.timeout(MOST_PATIENCE_MS)]);
      if (frames) await this.#stage?.prepareStep(frames, patience);
      if (!signal.aborted) this.#readyStep = [plan, stepId];
    };
  }

  dispose(): void {
    this.#isClosed = true;
    for (const end of this.#ends) end();
    this.#stage?.close();
  }

  #load(): Promise<void> {
    this.#loading ??= import('../../../scene3d/page/stage.ts').then(({ Scene3dStage }) => {
      if (this.#isClosed) return;
      const arrived = (): void => this.#store.setState(({ spaceArrivals }) => ({ spaceArrivals: spaceArrivals + 1 }));
      try {
        this.#stage = new Scene3dStage(arrived, slidePicturesBridge());
      } catch (error) {
        console.warn('The 3D layer of slides is not drawn:', error);
        this.#isRefused = true;
        arrived();
        return;
      }
      this.#stage.canvas.className = 'materialized-space-layer';
      this.#stage.still.className = 'materialized-space-still';
      this.#elements.card.after(this.#stage.still, this.#stage.canvas);
      this.#tellMotion();
      this.#look(true);
      this.#showPainted();
      arrived();
    });
    return this.#loading;
  }

  #tellMotion(): void {
    if (!this.#stage) return;
    this.#stage.moving = this.#store.getState().gesture !== null || transportState.getState().playback !== null;
  }

  /** @param isAnew the zoom or the pane has changed, and not only the part that is seen */
  #look(isAnew = false): void {
    const { scale } = this.#viewport;
    const { viewport, size } = this.#elements;
    if (!this.#stage || scale === 0) return;
    const [pane, slide] = [viewport.getBoundingClientRect(), size.getBoundingClientRect()];
    const [left, top] = [(pane.left - slide.left) / scale, (pane.top - slide.top) / scale];
    const [width, height] = [pane.width / scale, pane.height / scale];
    const seen = this.#region;
    const isInSight =
      seen && left >= seen.left && top >= seen.top && left + width <= seen.right && top + height <= seen.bottom;
    if (isInSight && !isAnew) return;
    const [beyond, above] = [width * MARGIN, height * MARGIN];
    this.#region = new DOMRect(left - beyond, top - above, width + 2 * beyond, height + 2 * above);
    const { x, y, width: across, height: down } = this.#region;
    this.#stage.look({ region: { x, y, width: across, height: down }, pixelRatio: scale * devicePixelRatio });
  }
}

const isDrawnIn = ({ nodes }: Scene3dFrame): boolean => nodes.length > 0;

/** The layer at a moment; the very same record as the last one where nothing in it has changed. */
export function momentSpace(resolved: ResolvedMoment, last: Scene3dFrame | null): Scene3dFrame {
  const frame = scene3dFrame(momentScene(resolved), resolved.designed.resources);
  return last && sameData(frame, last) ? last : frame;
}

function restingSpace(plan: AnimationScene): Scene3dFrame | null {
  if (!hasSpace(plan.objects)) return null;
  return momentSpace(
    drained(resolveMoment(stillScene(plan), { stepId: null, time: 0 }, [], undefined, { still: true })),
    null,
  );
}
