/** New values of keyframes that are dragged up or down together, as far as all of them can go. */
import type { AnimationTarget } from '@velmora/core/animation/records';
import { animationValueBounds } from '@velmora/core/animation/target-values';
import { withinAnimationDomain } from '@velmora/core/animation/values/curve-sampling';
import type { ObjectType } from '@velmora/core/objects/object-types';
import type { NumberDomain } from '@velmora/core/values/formats';

export interface ValueDragItem {
  readonly target: AnimationTarget;
  readonly type: ObjectType | undefined;
  /** Absent: it only follows in time. */
  readonly value?: number | undefined;
}

const ROUNDS = 40;

/** At worst the values that they have. */
export function graphValueDrag(items: readonly ValueDragItem[], delta: number): readonly (number | undefined)[] {
  const attempt = (fraction: number, fine: boolean): readonly (number | undefined)[] | undefined => {
    const values = items.map(({ target, type, value }) => {
      if (value === undefined || fraction === 0) return value;
      const moved = value + roundedShift(delta * fraction, animationValueBounds(target.parameter, type), fine);
      return withinAnimationDomain(target, moved, type);
    });
    // What one of them can't do, the others don't do either: their distances stay.
    const isWhole = values.every((value, place) => {
      const { target, type, value: from } = items[place]!;
      const bounds = animationValueBounds(target.parameter, type);
      if (value === undefined || from === undefined || !bounds) return true;
      const wanted = from + roundedShift(delta * fraction, bounds, fine);
      return Math.abs(wanted - value) < 1e-9 || bounds.integer === true;
    });
    return isWhole ? values : undefined;
  };
  const whole = attempt(1, false);
  if (whole) return whole;
  let [least, most] = [0, 1];
  for (let round = 0; round < ROUNDS; round += 1) {
    const middle = (least + most) / 2;
    if (attempt(middle, false)) least = middle;
    else most = middle;
  }
  return attempt(least, true) ?? attempt(least, false) ?? items.map(({ value }) => value);
}

/** Lengths and angles are dragged by hundredths, whole numbers by ones. */
function roundedShift(shift: number, bounds: NumberDomain | undefined, fine: boolean): number {
  if (bounds?.integer) return Math.round(shift);
  if (fine || isFraction(bounds)) return Math.round(shift * 1000) / 1000;
  return Math.round(shift * 100) / 100;
}

const isFraction = (bounds: NumberDomain | undefined): boolean => bounds?.minimum === 0 && bounds.maximum === 1;
