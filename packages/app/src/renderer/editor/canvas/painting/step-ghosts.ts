/**
 * Faint copies of the selected objects where they stand as the edited step begins: its author sees from where the step takes
 * them. Only objects that stand elsewhere by now have one.
 */
import { type SlideSample, sampleSlide } from '@velmora/core/animation/sampling/sample-slide';
import { sameData } from '@velmora/core/base/data/plain-data';
import { drained } from '@velmora/core/base/resumable';
import { text } from '@velmora/core/interface/text/current-text';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { drawMoment, resolveMoment } from '@velmora/core/render/moment';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { SceneDom } from '../../../slide-surface/scene-dom/scene-dom.ts';

/** The slide as it is painted at a moment of the step. */
export interface ShownStep {
  readonly plan: AnimationScene;
  readonly stepId: string;
  readonly objects: readonly ObjectRecord[];
}

/** Copies of everything would only be in the way, and each of them is sampled with every frame of a drag. */
const MOST_GHOSTS = 50;
const OPACITY = '.18';
/** By these the page finds the objects themselves. */
const OWN_ATTRIBUTES = ['data-vq-object', 'data-vq-original', 'data-vq-group'];

export class StepGhosts {
  readonly #layer = Object.assign(document.createElement('div'), { inert: true });
  /** What the copies were made of. */
  #drawn: readonly ObjectRecord[] = [];

  constructor() {
    this.#layer.dataset.vqStepGhost = '';
    this.#layer.ariaHidden = 'true';
    Object.assign(this.#layer.style, { opacity: OPACITY, pointerEvents: 'none' });
  }

  /** @param shown null while the slide is at rest, or plays */
  show(section: HTMLElement, shown: ShownStep | null, selected: readonly string[]): void {
    const start = shown && selected.length > 0 ? stepStart(shown, selected) : undefined;
    if (!start) {
      this.#layer.remove();
      this.#drawn = [];
      return;
    }
    if (!sameData(start.ghosts, this.#drawn)) this.#layer.replaceChildren(...copiesOf(start));
    this.#drawn = start.ghosts;
    // Above all that the slide holds.
    if (section.lastElementChild !== this.#layer) section.append(this.#layer);
  }
}

interface StepStart {
  readonly plan: AnimationScene;
  readonly stepId: string;
  readonly sample: SlideSample;
  readonly ghosts: readonly ObjectRecord[];
}

function stepStart({ plan, stepId, objects }: ShownStep, selected: readonly string[]): StepStart | undefined {
  const hierarchy = slideHierarchy(plan);
  const copied = new Set(hierarchy.expand(selected).map(({ id }) => id));
  if (copied.size > MOST_GHOSTS) return undefined;
  const held = withTheirGroups(plan, copied);
  const context = samplingContext(plan.context, plan.actions);
  const sample = sampleSlide(held, held.animation, startOf(stepId), { context });
  const now = new Map(objects.flatMap((object) => (copied.has(object.id) ? [[object.id, object] as const] : [])));
  const ghosts = sample.objects.filter(
    (object) => copied.has(object.id) && standsElsewhere(object, now.get(object.id)),
  );
  return ghosts.length > 0 ? { plan: held, stepId, sample, ghosts } : undefined;
}

/** Steps that come after one that takes no time start when it does, and have nothing to do with it. */
const startOf = (stepId: string) => ({ stepId, time: 0, ended: true }) as const;

/** Nothing else matters for their places, and slides are large. */
function withTheirGroups(plan: AnimationScene, ids: ReadonlySet<string>): AnimationScene {
  const hierarchy = slideHierarchy(plan);
  const tops = new Set(Array.from(ids, (id) => hierarchy.ancestorChain(id).at(-1)?.id ?? id));
  const members = new Set([...tops].flatMap((id) => [id, ...hierarchy.subtree(id).map((each) => each.id)]));
  const steps = plan.animation.steps.map((step) => ({
    ...step,
    curves: step.curves.filter(({ target }) => members.has(target.objectId)),
  }));
  return {
    ...plan,
    objects: plan.objects.filter(({ id }) => members.has(id)),
    animation: { ...plan.animation, steps },
  };
}

function standsElsewhere(before: ObjectRecord, now: ObjectRecord | undefined): boolean {
  const isSeen = !('visible' in before && before.visible === false) && !('opacity' in before && before.opacity === 0);
  if (!now || !isSeen || now.type !== before.type || before.type === 'audio') return false;
  const placeOf = (object: ObjectRecord): unknown =>
    object.type === 'line' ? [object.start, object.end] : 'frame' in object ? object.frame : undefined;
  return !sameData(placeOf(before), placeOf(now));
}

function copiesOf({ plan, stepId, sample, ghosts }: StepStart): readonly Element[] {
  const ids = new Set(ghosts.map(({ id }) => id));
  const resolved = drained(resolveMoment(plan, startOf(stepId), [], undefined, { sampled: sample }));
  const { nodes } = resolved.resolved;
  const copied = { ...resolved, resolved: { ...resolved.resolved, nodes: nodes.filter(({ id }) => ids.has(id)) } };
  // Filters and gradients are found by their ids, which the slide's own have already.
  const surface = { surface: 'editor', placeholders: text.placeholders, paintScope: `ghost-${stepId}` } as const;
  const { open, parts } = drained(drawMoment(copied, surface));
  const { section } = drained(SceneDom.of({ open, parts: parts.filter(isOfObjects) }));
  for (const element of section.querySelectorAll('*')) {
    for (const name of OWN_ATTRIBUTES) element.removeAttribute(name);
  }
  return [...section.children];
}

/** Not the background of the slide. */
const isOfObjects = ({ key, html }: { readonly key?: string | undefined; readonly html: string }): boolean =>
  key !== undefined || html.startsWith('</');
