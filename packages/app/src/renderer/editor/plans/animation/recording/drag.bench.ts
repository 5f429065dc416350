/*
 * Measures what one edit by dragging costs in an animated slide, with growing numbers of objects,
 * steps or later keyframes. Each setup builds a slide and a plan with its steps once and returns a
 * function that makes one move of the first box, resolves it for the first step and puts the
 * result on the plan. The plan is never replaced by that result, so every call starts from the
 * same state and only the distance grows.
 */
import type { AnimationTarget, PresentationStep } from '@velmora/core/animation/records';
import { applyToPlan, tryOnPlan } from '../../apply-to-plan.ts';
import { madePlan, madeSlide, SLIDE_ID } from '../../made-slide.ts';
import { moveByVector } from '../../selection-moves.ts';
import { seenSlide, slideOfPlan } from '../seen-slide.ts';
import { resolveAimedOperation } from './resolve.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };

/** All objects move in the first step, and later ones play effects on the one that is dragged. */
function dragIn(objectCount: number, stepCount: number) {
  // All boxes share one frame and lie on top of each other; only their ids differ.
  const objects = Array.from({ length: objectCount }, (_, index) => {
    return { id: `box-${index}`, type: 'shape', shapeType: 'rectangle', frame };
  });
  const curves = objects.map(({ id }) => {
    return { target: { objectId: id, parameter: 'opacity' }, keyframes: [{ id, time: 1, value: 0.5 }] };
  });
  const pulse = { objectId: 'box-0', kind: 'emphasis', effect: 'pulse', duration: 1 } as const;
  // With five steps, the first holds one opacity curve for each object and the other four each
  // hold a pulse on the dragged box.
  const steps = Array.from({ length: stepCount }, (_, index): PresentationStep => {
    const id = `step-${index}`;
    return index === 0 ? { id, minDuration: 1, curves } : { id, minDuration: 1, curves: [], effects: [pulse] };
  });
  const slide = madeSlide(objects);
  const scene = applyToPlan(madePlan(slide), { type: 'insertSteps', slideId: SLIDE_ID, steps });
  const scope = { kind: 'step', stepId: 'step-0' } as const;
  const aim = { sessionId: 'session', slideId: SLIDE_ID, scope, geometrySpace: 'canvas' } as const;
  const keyframeId = ({ parameter }: AnimationTarget, time: number) => `${parameter} ${time}`;
  // Grows with each call, so that no two calls ask for the same move and an answer remembered for
  // one can't serve the next.
  let x = 0;
  return () => {
    x += 1;
    const standing = slideOfPlan(slide, scene);
    const move = moveByVector(seenSlide(standing, aim, scene), ['box-0'], { x, y: 0 })!;
    const { operation } = resolveAimedOperation(move, aim, standing, { keyframeId, scene });
    // The move is only tried on the plan, and the slide is then read as seen at the step, as a
    // drag needs it for its next frame.
    const tried = slideOfPlan(slide, tryOnPlan(scene, operation!));
    return seenSlide(tried, aim, scene);
  };
}

/** The step brings the object in, so that its own place changes, and later keyframes have to lead where they led. */
function releaseBefore(keyframeCount: number) {
  const objects = Array.from({ length: 50 }, (_, index) => {
    return { id: `box-${index}`, type: 'shape', shapeType: 'rectangle', frame };
  });
  const enter = { objectId: 'box-0', kind: 'enter', effect: 'fade', duration: 1 } as const;
  const target = { objectId: 'box-0', parameter: 'frame.x' };
  const keyframes = Array.from({ length: keyframeCount }, (_, index) => {
    // Values run from 100 to 160 and start again after seven keys: the ninth key is at 0.9 with
    // 110. Neighboring keys thus always differ.
    return { id: `key-${index}`, time: (index + 1) / 10, value: 100 + 10 * (index % 7) };
  });
  const steps: readonly PresentationStep[] = [
    { id: 'step-0', minDuration: 1, curves: [], effects: [enter] },
    { id: 'step-1', minDuration: 1, curves: [{ target, keyframes }] },
  ];
  const slide = madeSlide(objects);
  const scene = applyToPlan(madePlan(slide), { type: 'insertSteps', slideId: SLIDE_ID, steps });
  const aim = { sessionId: 'session', slideId: SLIDE_ID, scope: { kind: 'step', stepId: 'step-0' } } as const;
  let x = 0;
  return () => {
    x += 1;
    const standing = slideOfPlan(slide, scene);
    const canvas = { ...aim, geometrySpace: 'canvas' } as const;
    const move = moveByVector(seenSlide(standing, canvas, scene), ['box-0'], { x, y: 0 })!;
    // Applies the operation instead of trying it, and passes no source of keyframe ids, unlike the
    // drag above.
    return applyToPlan(scene, resolveAimedOperation(move, canvas, standing, { scene }).operation!);
  };
}

/**
 * Sizes mean something different in each entry, as the unit says: the first varies objects over 5
 * steps, the second steps over 50 objects, the third keyframes in the second step.
 */
export const benchmarks = [
  {
    name: 'Animation: a frame of dragging in a step',
    sizes: [50, 500],
    unit: 'objects',
    prepare: (size: number) => dragIn(size, 5),
  },
  {
    name: 'Animation: a frame of dragging before steps with effects',
    sizes: [5, 50],
    unit: 'steps',
    prepare: (size: number) => dragIn(50, size),
  },
  {
    name: 'Animation: the release of what a step brings in',
    sizes: [10, 100],
    unit: 'later keyframes',
    prepare: releaseBefore,
  },
];
