/**
 * How large slides are, and with them what has no size of its own yet. Lengths in canvas units are chosen for slides
 * of the default size, so new objects on others start larger or smaller in proportion.
 */
import { MAX_CAPTURE_SIDE } from '../base/limits.ts';
import { clamp, millionths } from '../base/numbers/rounding.ts';
import { DEFAULT_UNIT_SCALE } from '../objects/geometry/space-matrices.ts';
import type { NumberDomain } from '../values/formats.ts';
import type { SlideSize, ThemeMaster } from './records.ts';

export const DEFAULT_SLIDE_SIZE: SlideSize = { width: 1920, height: 1080 };

/** The sizes that authors are offered. */
export const SLIDE_SIZES: readonly SlideSize[] = [
  DEFAULT_SLIDE_SIZE,
  { width: 1440, height: 1080 },
  { width: 1080, height: 1920 },
];

/** A slide is also a picture of this many pixels. */
export const SLIDE_SIDE: NumberDomain = { minimum: 1, maximum: MAX_CAPTURE_SIDE, integer: true, unit: 'canvas units' };

/** Within these bounds every default length stays in the range of its property. */
export const MASTER_DEFAULT_SCALE_VALUE: NumberDomain = { minimum: 0.04, maximum: 10, unit: 'ratio' };

export const MASTER_UNIT_SCALE_VALUE: NumberDomain = {
  minimum: 1e-9,
  maximum: 1000,
  exact: true,
  unit: 'meters per canvas unit',
};

/** How slides of this size compare with those of the default size. */
export function slideSizeRatio({ width, height }: SlideSize): number {
  return Math.min(width / DEFAULT_SLIDE_SIZE.width, height / DEFAULT_SLIDE_SIZE.height);
}

/** The scale of new objects and of lengths that nobody set. */
export function masterDefaultScale({ size, defaultScale }: Pick<ThemeMaster, 'size' | 'defaultScale'>): number {
  const { minimum, maximum } = MASTER_DEFAULT_SCALE_VALUE;
  return defaultScale ?? clamp(millionths(slideSizeRatio(size)), minimum!, maximum!);
}

/** The unit scale without the noise of scaling a slide back and forth. */
export function keptUnitScale(scale: number): number {
  const isDefault = Math.abs(scale / DEFAULT_UNIT_SCALE - 1) < 1e-9;
  return isDefault ? DEFAULT_UNIT_SCALE : Number(scale.toPrecision(12));
}
