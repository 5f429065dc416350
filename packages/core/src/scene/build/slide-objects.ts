/** The objects of a slide as they stand at rest: nothing plays, and everything is shown. */
import { restPlacement } from '../../objects/geometry/group-poses.ts';
import type { ResolvedSlide, SlideObject } from '../resolution-types.ts';
import type { SpringStates } from './build-frame.ts';

/** The objects of a slide at some moment. */
export interface SlideObjects {
  readonly objects: readonly SlideObject[];
  /** What is painted, where that is something else: groups that change their size are painted once and then scaled. */
  readonly painted: readonly SlideObject[];
  readonly springs?: SpringStates;
}

export function slideAtRest({ objects }: ResolvedSlide): SlideObjects {
  const placed = restPlacement(objects).records as readonly SlideObject[];
  return { objects: placed, painted: placed };
}
