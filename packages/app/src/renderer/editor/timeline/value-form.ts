/** How the number of an animated property is written in fields and read out. */
import type { AnimationCurve } from '@velmora/core/animation/records';
import { animationValueBounds, animationValueKind, isScaleParameter } from '@velmora/core/animation/target-values';
import type { ObjectType } from '@velmora/core/objects/object-types';
import { measureText } from '../../kit/fields/number-text.ts';
import { fromPercent, toPercent } from '../../kit/fields/percent.ts';

/**
 * Numbers pass through this form in two scales: `min`, `max` and `step` are in the scale of the
 * field, and `shown` and `kept` lead from the stored value to the field and back. The two must
 * stay inverse to each other.
 */
export interface ValueForm {
  readonly unit?: string;
  readonly min?: number;
  readonly max?: number;
  readonly step: number;
  readonly shown: (value: number) => number;
  readonly kept: (shown: number) => number;
}

const same = (value: number): number => value;

/** Nothing for what isn't a number. */
export function valueForm({ target }: Pick<AnimationCurve, 'target'>, type?: ObjectType): ValueForm | undefined {
  if (animationValueKind(target, type) !== 'number') return undefined;
  const { parameter } = target;
  const { minimum, maximum } = animationValueBounds(parameter, type) ?? {};
  // A range of exactly 0 to 1 is offered as 0 to 100 with a percent sign. Any other range, such as
  // 0 to 2, goes on below with its stored numbers.
  if (minimum === 0 && maximum === 1) {
    return { unit: '%', min: 0, max: 100, step: 1, shown: toPercent, kept: fromPercent };
  }
  const isScale = isScaleParameter(parameter);
  // The words may stand anywhere in the parameter's name, in capitals or not.
  const isAngle = /rotation|tilt/i.test(parameter);
  // Bounds that are unknown leave their keys out altogether, as spreading `false` adds nothing.
  return {
    ...(isScale && { unit: '×' }),
    ...(isAngle && { unit: '°' }),
    ...(minimum !== undefined && { min: minimum }),
    ...(maximum !== undefined && { max: maximum }),
    step: isScale ? 0.1 : 1,
    shown: same,
    kept: same,
  };
}

export const writtenSeconds = (time: number): string => measureText(time, 's', 2);

/**
 * Without a form the stored number is written as it is, with no unit.
 */
export const writtenValue = (value: number, form: ValueForm | undefined): string =>
  measureText(form ? form.shown(value) : value, form?.unit, 2);
