/**
 * Ranges of numbers that many properties share.
 *
 * A property without a natural limit gets one that is wider than any real slide needs. A range may be widened later,
 * never narrowed: a narrower one would make files unreadable that were fine yesterday.
 */
import {
  MAX_LAYOUT_LENGTH,
  MAX_PRESENTATION_ANIMATION_ROTATION,
  MAX_PRESENTATION_ANIMATION_TIME,
} from '../../base/limits.ts';
import { LEAST_POSITIVE } from '../../base/numbers/rounding.ts';
import type { NumberDomain } from '../../values/formats.ts';

export const fraction: NumberDomain = { minimum: 0, maximum: 1, unit: 'fraction' };
export const signedFraction: NumberDomain = { minimum: -1, maximum: 1, unit: 'signed fraction' };

/** Any number of turns either way. */
export const degrees: NumberDomain = {
  minimum: -MAX_PRESENTATION_ANIMATION_ROTATION,
  maximum: MAX_PRESENTATION_ANIMATION_ROTATION,
  unit: 'degrees',
};

/** A length on the slide: it grows with whatever it belongs to. */
export function length(minimum: number, maximum = MAX_LAYOUT_LENGTH): NumberDomain {
  return { minimum, maximum, unit: 'canvas units', exponent: 1 };
}
export const anyLength = length(0);
export const positiveLength = length(LEAST_POSITIVE);
export const signedLength = length(-MAX_LAYOUT_LENGTH);

/** A place on the slide or in space. Places are moved as well as scaled, so they have no exponent. */
export const coordinate: NumberDomain = {
  minimum: -MAX_LAYOUT_LENGTH,
  maximum: MAX_LAYOUT_LENGTH,
  unit: 'canvas units',
};

/** A part of an object's box, which may lie outside of it. */
export const boxFraction: NumberDomain = { minimum: -100, maximum: 100, unit: 'box fraction' };

export function ems(minimum: number, maximum: number): NumberDomain {
  return { minimum, maximum, unit: 'em' };
}

export function seconds(minimum = 0, maximum = MAX_PRESENTATION_ANIMATION_TIME): NumberDomain {
  return { minimum, maximum, unit: 'seconds' };
}

/** What a generator of random numbers starts from. */
export const seed: NumberDomain = { minimum: 0, maximum: 2 ** 32 - 1, integer: true, unit: 'seed' };
