/** A slide of given objects with the plan that its canvas draws, for tests of edits. */
import { NO_ACTIONS } from '@velmora/core/animation/steps/action-lengths';
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { resolveAimedOperation } from './animation/recording/resolve.ts';
import { applyToPlan } from './apply-to-plan.ts';
import { type DrawnObjects, drawnObjects } from '../../../shared/plans/drawn-objects.ts';

/**
 * Slides, plans and aims made here share it; tests that write operations by hand spell it out as
 * 'slide' and must agree.
 */
export const SLIDE_ID = 'slide';

/**
 * Holds only what the tested edits read. The cast hides the rest from the compiler, so code that
 * reads another field gets undefined.
 */
export function madeSlide(objects: readonly object[], steps: ResolvedSlide['steps'] = []): ResolvedSlide {
  const slide = { id: SLIDE_ID, objects, steps, provenance: { objects: {} }, defaultScale: 1 };
  return slide as unknown as ResolvedSlide;
}

export function madePlan({ objects, steps, initial, heldAnimation }: ResolvedSlide): AnimationScene {
  const context = { slideId: SLIDE_ID, size: { width: 1920, height: 1080 }, defaultScale: 1, motionParagraphs: [] };
  // Left out entirely where the slide has none, so that no key stands there with undefined.
  const animation = { steps, ...(initial && { initial }), ...(heldAnimation && { heldAnimation }) };
  return { objects, animation, context, actions: NO_ACTIONS } as unknown as AnimationScene;
}

/** The slide's objects after an edit of what is drawn. */
export function objectsAfter(slide: ResolvedSlide, operation: OperationRecord | null): readonly SlideObject[] {
  // No operation means nothing to change, which isn't a failure.
  if (!operation) return slide.objects;
  const aim = { sessionId: 'session', slideId: SLIDE_ID, scope: { kind: 'base' }, geometrySpace: 'canvas' } as const;
  // The edit is told in canvas coordinates and has to be resolved for the slide before it fits the
  // plan. If nothing comes of that, the objects stay as they were.
  const landed = resolveAimedOperation(operation, aim, slide, undefined).operation;
  return landed ? applyToPlan(madePlan(slide), landed).objects : slide.objects;
}

/**
 * For comparing places as they are drawn instead of the stored records.
 */
export function drawnAfter(slide: ResolvedSlide, operation: OperationRecord | null): DrawnObjects {
  return drawnObjects(objectsAfter(slide, operation));
}
