/*
 * Measures two costs of slide timing as a slide grows: planning its whole clock, and finding a
 * spring camera's state at one moment. Both cases build their slide from the same ten models and a
 * camera that follows `model-0` on a spring. `prepare` does the setup for a size and returns the
 * function to run, so what is made before that `return` is shared by the runs.
 */
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { AnimationMoment, PresentationStep, TimingInput } from '../records.ts';
import { modelActionDurations } from '../steps/action-lengths.ts';
import { CameraSprings, springSlide } from './camera-springs.ts';
import { REST_LOOP } from './loop-fitting.ts';
import { slideTimingPlan } from './timing-plan.ts';

const WALK = { walk: { duration: 1.2 } };

const models = Array.from({ length: 10 }, (_, index) => {
  return { id: `model-${index}`, type: 'model', position: { x: 0, y: 0, z: 0 } } as unknown as ObjectRecord;
});
const camera = {
  id: 'camera',
  type: 'camera',
  constraints: [
    {
      id: 'follow',
      type: 'position',
      target: 'model-0',
      axes: ['x', 'y', 'z'],
      relativeToTarget: true,
      strength: 1,
      spring: { dampingRatio: 0.7, response: 1 },
    },
  ],
} as unknown as ObjectRecord;

/** Each click moves one of ten models, and another starts to walk. */
function clicks(count: number, seconds = 1): PresentationStep[] {
  return Array.from({ length: count }, (_, index) => ({
    id: `click-${index}`,
    minDuration: 0,
    curves: [
      {
        target: { objectId: `model-${index % 10}`, parameter: 'position.x' },
        keyframes: [0, seconds].map((time) => ({ id: `k${time}`, time, value: time })),
      },
    ],
    cues: [
      {
        id: 'walks',
        time: 0,
        cue: { type: 'clip', object: `model-${(index + 3) % 10}`, action: 'walk', loop: 'repeat', blendIn: 3 },
      },
    ],
  }));
}

function inputOf(steps: readonly PresentationStep[]): TimingInput {
  return {
    animation: { steps },
    objects: [...models, camera],
    actions: modelActionDurations(models, () => WALK),
    action: () => WALK.walk,
    size: { width: 1920, height: 1080 },
    restLoop: REST_LOOP,
  };
}

export const benchmarks = [
  {
    name: 'Timing: the clock of a slide with ten walking models',
    sizes: [200, 2000],
    unit: 'clicks',
    prepare(size: number) {
      // The steps stay the same objects from run to run, while `inputOf` wraps them in a new input
      // and animation each time.
      const steps = clicks(size);
      return () => slideTimingPlan(inputOf(steps));
    },
  },
  {
    name: 'Timing: a camera on a spring, one frame before the last',
    sizes: [60, 600],
    unit: 'seconds',
    prepare(size: number) {
      // The target swings between -100 and 100 whatever the models do, so the spring doesn't come
      // to rest.
      const targetsAt = ({ time }: AnimationMoment) => [{ x: 100 * Math.sin(time), y: 0, z: 0 }];
      const springs = new CameraSprings(springSlide(inputOf(clicks(1, size)), targetsAt)!);
      let frame = size * 60;
      return () => {
        // Walks backwards, so a run asks for a moment just before the last one. For 60 seconds it
        // goes from frame 3599 down to 60 and then starts again at 3600.
        frame = frame > 60 ? frame - 1 : size * 60;
        return springs.at({ stepId: 'click-0', time: frame / 60 });
      };
    },
  },
];
