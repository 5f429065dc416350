/*
 * Measures how long the choices for the “Add effect” menu take with 5 and with 50 selected
 * objects. The slide and its steps are prepared once, and the function that comes back builds a
 * planner and asks it for entrances, emphasis and exits.
 */
import type { PresentationStep } from '@velmora/core/animation/records';
import { applyToPlan } from '../../apply-to-plan.ts';
import { madePlan, madeSlide, SLIDE_ID } from '../../made-slide.ts';
import { slideOfPlan } from '../seen-slide.ts';
import { EffectPlanner } from './planner.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const SLIDE_SIZE = { size: { width: 1920, height: 1080 } };

/** All of them are selected on a slide with a hundred objects, twenty of which come in with steps. */
function openedMenu(count: number) {
  const objects = Array.from({ length: 100 }, (_, index) => {
    return { id: `box-${index}`, type: 'shape', shapeType: 'rectangle', text: 'Some words', frame };
  });
  // The selection starts with these same twenty objects: of 5 selected all have an entrance
  // already, of 50 only 20 do.
  const steps = objects.slice(0, 20).map(({ id }): PresentationStep => {
    const effects = [{ objectId: id, kind: 'enter', effect: 'rise', duration: 1 }] as const;
    return { id: `step-${id}`, minDuration: 1, curves: [], effects };
  });
  const slide = madeSlide(objects);
  const playing = slideOfPlan(slide, applyToPlan(madePlan(slide), { type: 'insertSteps', slideId: SLIDE_ID, steps }));
  const objectIds = objects.slice(0, count).map(({ id }) => id);
  return () => {
    // Planner and context are new in each run, so that no run can use what an earlier planner
    // holds.
    const options = { slide: { ...playing, stepDuration: 0.5 }, objectIds, at: steps.length, stepId: null };
    const planner = new EffectPlanner({ ...options, context: { ...SLIDE_SIZE } });
    return (['enter', 'emphasis', 'exit'] as const).map((kind) => planner.choices(kind));
  };
}

export const benchmarks = [
  { name: 'Animation: opening “Add effect”', sizes: [5, 50], unit: 'objects', prepare: openedMenu },
];
