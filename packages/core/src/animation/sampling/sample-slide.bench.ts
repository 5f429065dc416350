/*
 * Measures sampling a slide in the last of 100 clicks, and turning effects into curves. Each
 * prepare builds the boxes and their steps once and returns the function that does one run. So the
 * runs share one set of steps, and between them only the moment, the dragged box or the step
 * sampler is new.
 */
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import { playableAnimation } from '../effects/expansion.ts';
import type { PresentationAnimation, PresentationStep } from '../records.ts';
import { sampleSlide } from './sample-slide.ts';
import { stepSampler } from './step-values.ts';

const PARAMETERS = ['opacity', 'frame.x', 'frame.y', 'rotation'];
const context = { size: { width: 1920, height: 1080 } };

function boxes(count: number): ObjectRecord[] {
  return Array.from({ length: count }, (_, index) => {
    const frame = { x: index, y: index, width: 100, height: 50 };
    return { id: `box-${index}`, type: 'shape', shapeType: 'rectangle', frame } as ObjectRecord;
  });
}

/** Each click moves five objects, with four curves for each. */
function clicks(count: number, objects: readonly ObjectRecord[]): PresentationAnimation {
  const steps = Array.from({ length: count }, (_, click): PresentationStep => {
    // The index wraps round. With 50 boxes, click 10 is back at box-0 and each box moves in 10
    // clicks, so later clicks start from what earlier ones left; with 500 boxes each moves just
    // once.
    const moved = Array.from({ length: 5 }, (__, index) => objects[(click * 5 + index) % objects.length]!.id);
    const curves = moved.flatMap((objectId) =>
      PARAMETERS.map((parameter) => ({
        target: { objectId, parameter },
        keyframes: [0, 1, 2].map((time) => ({ id: `k${time}`, time, value: time / 2 })),
      })),
    );
    return { id: `click-${click}`, minDuration: 0, curves };
  });
  return { steps };
}

export const benchmarks = [
  {
    name: 'Slides at a moment: a frame of the last of 100 clicks',
    sizes: [50, 500],
    unit: 'objects',
    prepare(size: number) {
      const objects = boxes(size);
      const animation = clicks(100, objects);
      let frame = 0;
      return () => {
        // Successive runs step through 120 moments, from 0 to about 1.98 seconds, just short of
        // the last keyframe at 2, and then start over.
        const moment = { stepId: 'click-99', time: (frame++ % 120) / 60 };
        return sampleSlide({ objects }, animation, moment, { context }).objects;
      };
    },
  },
  {
    name: 'Slides at a moment: one object dragged',
    sizes: [50, 500],
    unit: 'objects',
    prepare(size: number) {
      const [first, ...others] = boxes(size);
      const animation = clicks(100, [first!, ...others]);
      let x = 0;
      return () => {
        x += 1;
        // Only this record is new in a run, with the same id and another x. The other boxes stay
        // the same records, so what is kept by object can still be found for them.
        const dragged = { ...first!, frame: { x, y: 0, width: 100, height: 50 } } as ObjectRecord;
        const moment = { stepId: 'click-99', time: 1 };
        return sampleSlide({ objects: [dragged, ...others] }, animation, moment, { context }).objects;
      };
    },
  },
  {
    name: 'Slides at a moment: effects as curves',
    sizes: [100, 200],
    unit: 'steps',
    prepare(size: number) {
      const objects = boxes(size);
      const steps = objects.map(({ id }, index): PresentationStep => {
        const effect = { objectId: id, kind: 'enter', effect: 'rise', duration: 1 } as const;
        return { id: `step-${index}`, minDuration: 0, curves: [], effects: [effect] };
      });
      // The sampler is made within the run, so nothing it holds passes from one run to the next.
      return () => playableAnimation({ objects, steps }, { ...context, stepSampler: stepSampler(context) }).steps;
    },
  },
];
