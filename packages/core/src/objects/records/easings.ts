/**
 * Easings as presentations keep them: each in its shortest spelling, so that the same motion is always the same data.
 */
import { sameData } from '../../base/data/plain-data.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import type { FormatReading } from '../../values/format-reading.ts';
import { readFormatValue } from '../../values/read-value.ts';
import {
  DEFAULT_BACK,
  DEFAULT_BOUNCINESS,
  EASING_PRESETS,
  easingControlPoints,
  INTERPOLATION_VALUE,
  type Easing,
} from '../motion-defaults.ts';

/** A name that stands for exactly this easing, or the record without what goes without saying. */
export function canonicalEasing(easing: Easing): Easing {
  if (typeof easing === 'string') return easing;
  switch (easing.type) {
    case 'cubic-bezier': {
      const points = easingControlPoints(easing);
      return EASING_PRESETS.find((name) => sameData(easingControlPoints(name), points)) ?? easing;
    }
    case 'elastic': {
      const { type, amplitude = 1, period } = easing;
      if (amplitude !== 1) return easing;
      return period === undefined ? type : { type, period };
    }
    case 'bounce':
      return easing.bounciness === DEFAULT_BOUNCINESS ? easing.type : easing;
    case 'spring':
      return easing;
    default:
      return easing.back === DEFAULT_BACK ? easing.type : easing;
  }
}

export function readInterpolation(value: unknown, at: KeyPath, reading?: FormatReading): Easing {
  return canonicalEasing(readFormatValue(INTERPOLATION_VALUE, value, at, reading) as Easing);
}
