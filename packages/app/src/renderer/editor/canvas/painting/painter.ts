/**
 * Decides what stands on the slide: the last drawing of the host, the same with edits that are on their way, or what a
 * gesture would make of it. All of it is painted into the same elements, so nothing flashes when one follows another.
 */
import type { AnimationMoment } from '@velmora/core/animation/records';
import { linesOnTiltedTexts } from '@velmora/core/animation/space/tilted-texts';
import { drained, inSlices, type Resumable } from '@velmora/core/base/resumable';
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { text } from '@velmora/core/interface/text/current-text';
import type { Scene3dFrame } from '@velmora/core/markup/scene-3d';
import { canvasObjectGeometry, type CanvasMemo } from '@velmora/core/objects/geometry/canvas-objects';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { restingObjects } from '@velmora/core/objects/geometry/resting-objects';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import {
  drawMoment,
  type DrawnMoment,
  type MomentDraft,
  type MomentMemo,
  newMomentMemo,
  type ResolvedMoment,
  resolveMoment,
} from '@velmora/core/render/moment';
import type { DrawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import type { ProjectionSlide } from '../../../../shared/contracts/runtime-snapshot.ts';
import type { PendingWrites } from '../../../session/pending-writes.ts';
import type { SceneDom } from '../../../slide-surface/scene-dom/scene-dom.ts';
import { tiltView } from '../../geometry/line-ends.ts';
import { tryOnPlan } from '../../plans/apply-to-plan.ts';
import { objectsInOwnForm } from '../../plans/animation/seen-slide.ts';
import { hasSpace } from '../../plans/in-space.ts';
import type { DrawnSlideState } from '../../state/canvas-slots.ts';
import {
  draftOperation,
  type PropertyDraft,
  type PropertyDrafts,
  propertyDraftsOf,
  slideDrafts,
} from '../../state/property-drafts.ts';
import { followSelection, selectionNow } from '../../state/selection.ts';
import { type CanvasStore, NO_OBJECTS } from '../canvas-store.ts';
import type { ShownPage } from '../shown-page.ts';
import { DrawnState } from './drawn-state.ts';
import { type LiveSpace, momentSpace } from './live-space.ts';
import type { ShownScope } from './shown-scope.ts';
import { type ShownStep, StepGhosts } from './step-ghosts.ts';
import { StepMarks } from './step-marks.ts';
import { stillScene } from './still-scene.ts';
import { TriedWords } from './tried-words.ts';

const STANDING: AnimationMoment = { stepId: null, time: 0 };

/** What the page knows of words before the host does. */
export interface OwnWords {
  /** What is typed stands on the slide at once. */
  readonly typedOver: (plan: AnimationScene, slideId: string) => AnimationScene;
  /** The scene of a drawing, with texts in the sizes that were measured here. */
  readonly sceneOf: (section: ProjectionSlide) => AnimationScene | undefined;
  /** The text whose words are open: its size is measured with each key. */
  readonly openText: () => string | null;
}

export interface PaintedSlide {
  readonly plan: AnimationScene;
  /** In their own terms; in a step with the values that they have at the playhead. */
  readonly objects: readonly SlideObject[];
}

export class CanvasPainter {
  readonly #store: CanvasStore;
  readonly #writes: PendingWrites;
  readonly #drafts: PropertyDrafts;
  readonly #drawnState = new DrawnState();
  readonly #words: OwnWords;
  readonly #scope: ShownScope;
  readonly #space: LiveSpace;
  readonly #triedWords = new TriedWords();
  readonly #stepMarks = new StepMarks();
  readonly #stepGhosts = new StepGhosts();
  #shownStep: ShownStep | null = null;
  readonly #unsubscribe: readonly (() => void)[];
  #page: ShownPage | undefined;
  #dom: SceneDom | undefined;
  #preview: OperationRecord | null = null;
  #isChanging = false;
  #painted: PaintedSlide | null = null;
  #held: OperationRecord | null = null;
  #memo: MomentMemo = newMomentMemo();
  /** Ends what gets the memo ready. */
  #ahead = new AbortController();
  #canvasMemo: CanvasMemo = {};
  /** What stands on the slide now, when anything of it stands in space. */
  #resolved: ResolvedMoment | undefined;

  constructor(store: CanvasStore, writes: PendingWrites, words: OwnWords, scope: ShownScope, space: LiveSpace) {
    this.#space = space;
    this.#words = words;
    this.#scope = scope;
    this.#store = store;
    this.#writes = writes;
    this.#drafts = propertyDraftsOf(writes);
    this.#unsubscribe = [
      ...[this.#drafts, scope].map((shown) => shown.subscribe(() => this.paint())),
      followSelection(() => this.#showGhosts()),
    ];
  }

  get page(): ShownPage | undefined {
    return this.#page;
  }

  /** Another slide stands there, or nothing that could be painted on. */
  adopt(page: ShownPage, dom: SceneDom | undefined): void {
    this.#memo = newMomentMemo();
    this.#canvasMemo = {};
    this.#preview = null;
    this.#dom = dom;
    this.rewrite(page);
    this.#ahead.abort();
    this.#ahead = new AbortController();
    const { signal } = this.#ahead;
    void this.#writeAhead(signal).catch((error: unknown) => signal.aborted || reportError(error));
  }

  /**
   * The host has written what is shown first, so the page would have to write all objects at the first gesture. It does
   * so before, while nothing else happens.
   */
  async #writeAhead(signal: AbortSignal): Promise<void> {
    await idle();
    const plan = signal.aborted ? undefined : this.drawn()?.plan;
    const memo = newMomentMemo();
    if (plan) await inSlices(standing(plan, memo), signal, idle);
    if (plan && !this.#memo.html.last) this.#memo = memo;
  }

  /** The host has drawn the slide anew. */
  rewrite(page: ShownPage): void {
    this.#page = page;
    this.paint();
    // Only now nothing is missing when the edits that it shows are forgotten.
    if (this.#dom) this.#writes.presented(page, page.slideId);
  }

  /** What the slide would be after the operation, which speaks in the objects' own terms. Null: as it is. */
  preview(operation: OperationRecord | null): void {
    if (operation === this.#preview) return;
    this.#preview = operation;
    this.paint();
  }

  /** The same for what stays open while gestures come and go, such as a crop. */
  hold(operation: OperationRecord | null): void {
    if (operation === this.#held) return;
    this.#held = operation;
    this.paint();
  }

  /** Several things that change in one go are painted once, at its end. */
  together<Result>(change: () => Result): Result {
    this.#isChanging = true;
    try {
      return change();
    } finally {
      this.#isChanging = false;
      this.paint();
    }
  }

  /** What edits are planned on. */
  drawn(): DrawnSlideState | null {
    const section = this.#page?.section;
    const base = section && this.#words.sceneOf(section);
    return base ? this.#drawnState.of(base, this.#page!.slideId, this.#writes.getState()) : null;
  }

  /** The slide as it is painted, with everything that is tried out. */
  get painted(): PaintedSlide | null {
    return this.#painted;
  }

  paint(): void {
    if (this.#isChanging) return;
    const [page, dom] = [this.#page, this.#dom];
    if (!page?.section || !dom) {
      this.#space.show(null);
      this.#store.setState({ slideId: page?.slideId ?? null, objects: NO_OBJECTS, space: null });
      return;
    }
    const state = this.drawn();
    const drafts = this.#drafts.getState().filter(({ slideId }) => slideId === page.slideId);
    const typed = state && this.#words.typedOver(state.plan, page.slideId);
    const drafted = typed && this.#scope.recorded(draftOperation(page.slideId, drafts), typed, page.slideId);
    const tried = [drafted, this.#held, this.#preview].filter((operation) => !!operation);
    const planned = typed && (this.#scope.auditioned(page.slideId) ?? tried.reduce(tryOnPlan, typed));
    const design = slideDrafts(drafts);
    let records = this.#paintPlan(planned && this.#triedWords.sized(planned), design, page, dom);
    if (planned && planned !== state!.base && this.#isOtherwiseSized(planned, state!.base, drafts, dom)) {
      records = this.#paintPlan(this.#triedWords.sized(planned), design, page, dom);
    }
    this.#showGhosts();
    const { held } = canvasObjectGeometry(records, this.#canvasMemo);
    const space = this.#resolved ? momentSpace(this.#resolved, this.#store.getState().space) : null;
    this.#space.show(space && { frame: space, slide: dom.section, openText: this.#words.openText() });
    this.#store.setState({ slideId: page.slideId, objects: withLinesOnTexts(held, space), space });
  }

  /** Gestures that give objects another box plan their sizes themselves. */
  #isOtherwiseSized(
    plan: AnimationScene,
    drawn: AnimationScene,
    drafts: readonly PropertyDraft[],
    { section }: SceneDom,
  ): boolean {
    const { gesture } = this.#store.getState();
    if (gesture && gesture.kind !== 'adjust') return false;
    const placed = new Set(drafts.flatMap(({ property, objectId }) => (property === 'transform' ? [objectId] : [])));
    return this.#triedWords.measure(plan, drawn, { slide: section, open: this.#words.openText(), placed });
  }

  /** Fonts have come, in which words take another room. */
  fontsCame(): void {
    if (this.#triedWords.forget()) this.paint();
  }

  /** What the host has drawn is painted as it was written. */
  #paintPlan(
    plan: AnimationScene | null,
    drafts: readonly MomentDraft[],
    { section, slideId }: ShownPage,
    dom: SceneDom,
  ): readonly ObjectRecord[] {
    const moment = plan && this.#scope.momentOf(plan, slideId);
    this.#painted = plan && { plan, objects: plan.objects };
    const isInSpace = plan !== null && hasSpace(plan.objects);
    this.#resolved = undefined;
    this.#shownStep = null;
    if (!plan || (!moment && plan === section!.animationScene && drafts.length === 0)) {
      dom.paint(section!);
      this.#stepMarks.mark(dom, []);
      if (isInSpace)
        this.#resolved = drained(resolveMoment(stillScene(plan), STANDING, [], this.#memo, { still: true }));
      return section!.animationScene ? restingObjects(section!.animationScene.objects) : [];
    }
    const resolved = drained(
      resolveMoment(moment ? plan : stillScene(plan), moment ?? STANDING, drafts, this.#memo, { still: !moment }),
    );
    dom.paint(drained(drawn(resolved)));
    if (isInSpace) this.#resolved = resolved;
    const { sample } = resolved;
    this.#stepMarks.mark(dom, moment ? sample.objects : []);
    if (moment) {
      // Most paintings are over before anybody asks.
      this.#painted = {
        plan,
        get objects() {
          return objectsInOwnForm(sample);
        },
      };
    }
    if (moment?.stepId && !moment.running) this.#shownStep = { plan, stepId: moment.stepId, objects: sample.objects };
    return sample.objects;
  }

  #showGhosts(): void {
    if (this.#dom) this.#stepGhosts.show(this.#dom.section, this.#shownStep, selectionNow()?.objectIds ?? []);
  }

  dispose(): void {
    this.#ahead.abort();
    for (const end of this.#unsubscribe) end();
  }
}

/** Lines are held by their ends as these are seen. */
function withLinesOnTexts(held: DrawnObjects, space: Scene3dFrame | null): DrawnObjects {
  const objects = space ? linesOnTiltedTexts(held.objects, () => tiltView(space)) : held.objects;
  return objects === held.objects ? held : new ObjectHierarchy(objects);
}

const idle = () => new Promise((begin) => requestIdleCallback(begin));

function* standing(plan: AnimationScene, memo: MomentMemo): Resumable<DrawnMoment> {
  return yield* drawn(yield* resolveMoment(stillScene(plan), STANDING, [], memo, { still: true }));
}

function drawn(resolved: ResolvedMoment): Resumable<DrawnMoment> {
  const scene3dMount = hasSpace(resolved.plan.objects);
  return drawMoment(resolved, { surface: 'editor', placeholders: text.placeholders, scene3dMount });
}
