/** Edits made at a moment of a slide, for tests: what becomes of the slide, and where its objects are then. */
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import type { InitialValue, PresentationStep } from '@velmora/core/animation/records';
import type { ObjectTransform, OperationRecord } from '@velmora/core/edits/operations';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { AnimationScope } from '../../../../session/edit-scope.ts';
import type { EditAim } from '../../../../session/submit-edit.ts';
import { applyToPlan } from '../../apply-to-plan.ts';
import { type DrawnObjects, drawnObjects } from '../../../../../shared/plans/drawn-objects.ts';
import { madePlan, madeSlide, SLIDE_ID } from '../../made-slide.ts';
import { seenSlide, slideOfPlan } from '../seen-slide.ts';
import { resolveAimedOperation } from './resolve.ts';

/**
 * An edit is a function of the slide as it is seen, so it can reckon from where objects stand at
 * that moment. When it gives null, `edited` resolves nothing and hands the slide back as it was.
 */
export type Edit = (seen: ResolvedSlide) => OperationRecord | null;

/** A slide whose effects play. */
export function playingSlide(
  objects: readonly object[],
  steps: readonly PresentationStep[],
  initial: readonly InitialValue[] = [],
): ResolvedSlide {
  const slide = madeSlide(objects);
  // The plan of the bare slide takes the initial values first and then the steps, each applied to
  // the result of the one before; `slideOfPlan` then reads the finished slide back.
  const started = applyToPlan(madePlan(slide), { type: 'updateInitial', slideId: SLIDE_ID, values: initial });
  return slideOfPlan(slide, applyToPlan(started, { type: 'insertSteps', slideId: SLIDE_ID, steps }));
}

/** What the edit makes of the slide when it is made in the scope. */
export function edited(
  slide: ResolvedSlide,
  scope: AnimationScope,
  edit: Edit,
  geometrySpace: EditAim['geometrySpace'] = 'canvas',
) {
  const scene = madePlan(slide);
  const aim = { sessionId: 'session', slideId: SLIDE_ID, scope, geometrySpace };
  // The edit is asked with the slide as the aim shows it, but resolved against the recorded
  // `slide` and the same `scene`. Passing the seen slide on to the resolver would mix up what is
  // drawn with what the records hold.
  const asked = edit(seenSlide(slide, aim, scene));
  const { operation, refusal } = asked ? resolveAimedOperation(asked, aim, slide, { scene }) : { operation: null };
  // Without an operation the very same slide comes back, so a refused edit leaves nothing to undo,
  // and `refusal` tells why. Results can be chained: the slide of one call is the start of the
  // next.
  return { slide: operation ? slideOfPlan(slide, applyToPlan(scene, operation)) : slide, operation, refusal };
}

export function drawnAt(slide: ResolvedSlide, time: number, stepId: string | null = 'step'): DrawnObjects {
  return drawnObjects(heldSample(slide, { stepId, time }, { size: { width: 1920, height: 1080 } }).objects);
}

/**
 * The cast hides two cases: an id that isn't drawn throws here, and an object without a frame,
 * such as a line, gives undefined.
 */
export const boxOf = (objects: DrawnObjects, id: string): Frame => (objects.get(id) as { frame: Frame }).frame;

export function transform(...transforms: readonly ObjectTransform[]): Edit {
  return () => ({ type: 'transformObjects', slideId: SLIDE_ID, transforms });
}

export function setProperty(objectId: string, property: string, value: unknown): Edit {
  // `as never` lets tests name properties and values as plain strings and data, past the types of
  // the operation.
  const changes = [{ property, value }] as never;
  return () => ({ type: 'updateObjectProperties', slideId: SLIDE_ID, objectId, changes });
}
