/** In what unit, steps and range a row shows the number of a property. */
import type { NumberRange } from '@velmora/core/base/numbers/rounding';
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import { numberBounds } from '@velmora/core/objects/catalogue/property-formats';
import type { ObjectType } from '@velmora/core/objects/object-types';
import { fromPercent, toPercent } from '../../../kit/fields/percent.ts';

/**
 * Steps, digits and span count in the unit the row shows and not in what records hold: with
 * `percent`, a step of 1 moves the record by 0.01.
 */
export interface RowUnit {
  readonly unit?: string;
  readonly step: number;
  /**
   * With 0 digits, `SelectionNumberRow` also makes its field take whole numbers only.
   */
  readonly digits: number;
  /** Records hold a fraction. */
  readonly percent?: true;
  /** What a slider or a dragged name covers, where the allowed range is too wide for it. */
  readonly span?: NumberRange;
}

/**
 * This is also what `rowUnit` falls back to, and several entries below spread it, so a change here
 * reaches them and each property that isn't listed.
 */
const PX: RowUnit = { unit: 'px', step: 1, digits: 2 };
const PERCENT: RowUnit = { unit: '%', step: 1, digits: 2, percent: true };
/**
 * The span limits only sliders and dragging; what may be typed comes from `rowBounds`. The tilt
 * entries narrow it to 180 either way.
 */
const DEGREES: RowUnit = { unit: '°', step: 1, digits: 2, span: { min: -360, max: 360 } };
const SECONDS: RowUnit = { unit: 's', step: 0.1, digits: 2 };

/** By property, or by one number of its record. Everything else is a length in pixels. */
const UNITS: Readonly<Partial<Record<ObjectProperty | `${ObjectProperty}.${string}`, RowUnit>>> = {
  opacity: PERCENT,
  grayscale: PERCENT,
  exposure: PERCENT,
  contrast: PERCENT,
  saturation: PERCENT,
  temperature: PERCENT,
  volume: PERCENT,
  progress: PERCENT,
  pathOffset: PERCENT,
  leadingZeroOpacity: PERCENT,
  reflection: PERCENT,
  roughness: PERCENT,
  reach: { ...PX, step: 10 },
  lineHeight: { unit: '×', step: 0.05, digits: 2, span: { min: 0.5, max: 3 } },
  tracking: { unit: 'em', step: 0.01, digits: 3, span: { min: -0.2, max: 0.5 } },
  textStrokeWeight: { unit: 'em', step: 0.01, digits: 3 },
  fontSize: { ...PX, span: { min: 8, max: 400 } },
  strokeWeight: { ...PX, span: { min: 0, max: 40 } },
  cornerRadius: { ...PX, span: { min: 0, max: 200 } },
  blur: { ...PX, span: { min: 0, max: 100 } },
  inset: { ...PX, span: { min: 0, max: 120 } },
  posterTime: SECONDS,
  audioFadeIn: SECONDS,
  audioFadeOut: SECONDS,
  fadeIn: SECONDS,
  fadeOut: SECONDS,
  spread: { step: 1, digits: 0 },
  columnCount: { step: 1, digits: 0 },
  focalLength: { unit: 'mm', step: 1, digits: 2 },
  coneAngle: DEGREES,
  falloffAngle: DEGREES,
  lightAngle: DEGREES,
  intensity: { step: 0.1, digits: 2, span: { min: 0, max: 10 } },
  'motionBlur.shutter': { step: 0.05, digits: 2, span: { min: 0, max: 2 } },
  'motionBlur.samples': { step: 1, digits: 0 },
  'renderEffects.distance': { ...PX, step: 10 },
  environmentRotation: DEGREES,
  'anchorPoint.x': { ...PERCENT, span: { min: 0, max: 100 } },
  'anchorPoint.y': { ...PERCENT, span: { min: 0, max: 100 } },
  'tilt.x': { ...DEGREES, span: { min: -180, max: 180 } },
  'tilt.y': { ...DEGREES, span: { min: -180, max: 180 } },
  'trim.start': PERCENT,
  'trim.end': PERCENT,
  'wipe.progress': PERCENT,
  'wipe.angle': DEGREES,
  'wipe.feather': PX,
  'repeater.copies': { step: 1, digits: 0 },
  'repeater.rotation': DEGREES,
  'repeater.scale': PERCENT,
  'repeater.anchorPoint.x': { ...PERCENT, span: { min: 0, max: 100 } },
  'repeater.anchorPoint.y': { ...PERCENT, span: { min: 0, max: 100 } },
  'repeater.stagger': SECONDS,
  'repeater.endOpacity': PERCENT,
  'repeater.rotationRandomness': DEGREES,
  'repeater.scaleRandomness': PERCENT,
  'repeater.staggerRandomness': SECONDS,
  'repeater.seed': { step: 1, digits: 0 },
};

/**
 * A part is looked up by its full path, so `repeater` with `anchorPoint.x` finds
 * `repeater.anchorPoint.x`. A part without an entry gets pixels and doesn't take over the entry of
 * its property. A property held as a fraction therefore needs its own line in `UNITS`, else 0.4
 * would show as 0.4 px.
 */
export function rowUnit(property: ObjectProperty, part?: string): RowUnit {
  return (part === undefined ? UNITS[property] : UNITS[`${property}.${part}`]) ?? PX;
}

/**
 * Whatever isn't a number gives null, which covers a value that is unset or mixed. A fraction of
 * 0.4 becomes 40.
 */
export const shownNumber = (value: unknown, { percent }: RowUnit): number | null =>
  typeof value !== 'number' ? null : percent ? toPercent(value) : value;

/**
 * Undoes `shownNumber`, so both need the same unit: 40 goes back to 0.4. Null has no meaning here;
 * callers deal with an emptied field first.
 */
export const writtenNumber = (value: number, { percent }: RowUnit): number => (percent ? fromPercent(value) : value);

/** What all the kinds allow, as the row shows it. */
export function rowBounds(property: ObjectProperty, types: Iterable<ObjectType>, part?: string): Partial<NumberRange> {
  const unit = rowUnit(property, part);
  // Starts without limits, so with no types at all the result is an empty object.
  let [min, max] = [-Infinity, Infinity];
  for (const type of types) {
    // A kind that sets no bounds, or only one of them, leaves the open side as the other kinds
    // have it.
    const { minimum = -Infinity, maximum = Infinity } = numberBounds(property, type, part) ?? {};
    // Keeps the overlap: 0 to 100 with 10 to 50 gives 10 to 50, whichever kind comes first.
    [min, max] = [Math.max(min, minimum), Math.min(max, maximum)];
  }
  // An open side is left out instead of being given as infinity. Limits are converted only now,
  // after being compared as records hold them: 0 to 1 becomes 0 to 100 for a percentage.
  return {
    ...(Number.isFinite(min) && { min: shownNumber(min, unit)! }),
    ...(Number.isFinite(max) && { max: shownNumber(max, unit)! }),
  };
}
