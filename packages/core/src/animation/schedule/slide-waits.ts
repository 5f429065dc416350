/** Where a show holds a slide until the next click, and how the slide stands there. */
import type { WaitPlace } from '../../automation/measure-results.ts';
import { wholeMicroseconds } from '../../base/numbers/rounding.ts';
import type { AnimationMoment, SlideTimingPlan, TimingInput } from '../records.ts';
import { scene3dMotionPlan } from './motion-plan.ts';
import { momentOfItem, slideTimingPlan } from './timing-plan.ts';

export interface SlideWait extends WaitPlace {
  /** So many seconds after everything has settled. */
  momentAt(seconds: number): AnimationMoment;
}

export function slideWaits(input: TimingInput): readonly SlideWait[] {
  const plan = slideTimingPlan(input);
  const motionOf = layerMotions(input, plan);
  let slideTime = 0;
  const waits = plan.map((item, place): SlideWait => {
    slideTime = wholeMicroseconds(slideTime + item.seconds);
    return {
      afterClickStepId: item.click?.id ?? null,
      beforeClickStepId: plan[place + 1]?.click?.id ?? null,
      slideTime,
      ...motionOf(place),
      momentAt: (seconds) => momentOfItem(item, wholeMicroseconds(item.seconds + seconds)),
    };
  });
  const { click, start } = plan[0]!;
  if (!click || click.at === 0) return waits;
  // The slide stands at its start while it comes in, and then its first click plays by itself.
  const entering = {
    afterClickStepId: null,
    beforeClickStepId: click.id,
    slideTime: click.at,
    motion: 'still',
  } as const;
  return [{ ...entering, momentAt: () => start }, ...waits];
}

/** The 3D layer plays on from a click that it has no part in, and may stop where everything else loops. */
function layerMotions(input: TimingInput, plan: SlideTimingPlan) {
  const layer = input.scene3d?.size ? scene3dMotionPlan(input) : undefined;
  const startsItself = plan[0]!.click !== undefined;
  return (place: number): Pick<WaitPlace, 'motion' | 'period' | 'hold'> => {
    const own = plan[place]!.tail;
    const reached = layer?.stepMotions.slice(0, place + (startsItself ? 2 : 1)).findLast((motion) => motion !== null);
    const tail = (layer && layer.motions[reached ?? 0]!.tail) ?? own;
    const hold = tail.kind === 'still' && tail.hold;
    const shown = tail.kind === 'still' && own.kind === 'loop' ? own : tail;
    return { motion: shown.kind, ...(shown.kind === 'loop' && { period: shown.period }), ...(hold && { hold }) };
  };
}
