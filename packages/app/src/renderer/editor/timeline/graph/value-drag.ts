/** New values of keyframes that are dragged up or down together. Each stays within what its property can hold. */
import type { AnimationTarget } from '@velmora/core/animation/records';
import { animationValueBounds } from '@velmora/core/animation/target-values';
import { withinAnimationDomain } from '@velmora/core/animation/values/curve-sampling';
import { millionths } from '@velmora/core/base/numbers/rounding';
import type { ObjectType } from '@velmora/core/objects/object-types';

export interface ValueDragItem {
  readonly target: AnimationTarget;
  readonly type: ObjectType | undefined;
  /** Absent: it only follows in time. */
  readonly value?: number | undefined;
}

export function graphValueDrag(items: readonly ValueDragItem[], delta: number): readonly (number | undefined)[] {
  return items.map(({ target, type, value }) => {
    if (value === undefined || delta === 0) return value;
    const gap = valueGap(target, type);
    return withinAnimationDomain(target, millionths(value + Math.round(delta / gap) * gap), type);
  });
}

/** Pointers are no finer: hundredths, and thousandths of what lies between nothing and all. */
function valueGap({ parameter }: AnimationTarget, type?: ObjectType): number {
  const { minimum, maximum, integer } = animationValueBounds(parameter, type) ?? {};
  if (integer) return 1;
  return minimum === 0 && maximum === 1 ? 0.001 : 0.01;
}
