/**
 * The one number that shapes a spring, a bounce, a swing or a move that pulls back, and the time that a spring or a swing
 * can have of its own. Other easings have neither.
 */
import type { NumberRange } from '@velmora/core/base/numbers/rounding';
import { MAX_PRESENTATION_ANIMATION_TIME } from '@velmora/core/base/limits';
import { LEAST_POSITIVE } from '@velmora/core/base/numbers/rounding';
import {
  BACK_DRAG_MAX,
  DEFAULT_BACK,
  DEFAULT_BOUNCINESS,
  DEFAULT_DAMPING_RATIO,
  type Easing,
  MAX_BACK,
  MIN_DAMPING_RATIO,
  RESPONSE_DRAG_RANGE,
} from '@velmora/core/objects/motion-defaults';
import { canonicalEasing } from '@velmora/core/objects/records/easings';
import { fromPercent, toPercent } from '../../../kit/fields/percent.ts';

export interface ShapeField {
  readonly key: 'damping' | 'back' | 'amplitude' | 'bounciness';
  /** As its field shows it. */
  readonly value: number;
  readonly defaultValue: number;
  readonly min: number;
  readonly max?: number;
  readonly step: number;
  readonly unit?: string;
  /** What dragging the name covers, where the allowed range is too wide for it. */
  readonly dragRange?: NumberRange;
}

interface Shape extends Omit<ShapeField, 'value'> {
  /** Its key in the easing's record. */
  readonly member: string;
}

const PERCENT = { min: 0, max: 100, step: 5, unit: '%' } as const;

const DAMPING: Shape = {
  ...PERCENT,
  key: 'damping',
  member: 'damping-ratio',
  defaultValue: toPercent(DEFAULT_DAMPING_RATIO),
  min: toPercent(MIN_DAMPING_RATIO),
};
const BACK: Shape = {
  key: 'back',
  member: 'back',
  defaultValue: DEFAULT_BACK,
  min: 0,
  max: MAX_BACK,
  step: 0.1,
  dragRange: { min: 0, max: BACK_DRAG_MAX },
};
const AMPLITUDE: Shape = {
  key: 'amplitude',
  member: 'amplitude',
  defaultValue: 100,
  min: 0,
  step: 10,
  unit: '%',
  dragRange: { min: 0, max: 400 },
};
const BOUNCINESS: Shape = {
  ...PERCENT,
  key: 'bounciness',
  member: 'bounciness',
  defaultValue: toPercent(DEFAULT_BOUNCINESS),
};

const SHAPES: ReadonlyMap<string, Shape> = new Map([
  ['spring', DAMPING],
  ['anticipate', BACK],
  ['overshoot', BACK],
  ['anticipate-overshoot', BACK],
  ['elastic', AMPLITUDE],
  ['bounce', BOUNCINESS],
]);

const recordOf = (easing: Easing) => (typeof easing === 'string' ? { type: easing } : easing);

export function shapeField(easing: Easing): ShapeField | undefined {
  const record = recordOf(easing);
  const shape = SHAPES.get(record.type);
  if (!shape) return undefined;
  const { member, ...field } = shape;
  const value = (record as Readonly<Record<string, unknown>>)[member];
  if (typeof value !== 'number') return { ...field, value: field.defaultValue };
  return { ...field, value: field.unit === '%' ? toPercent(value) : value };
}

/** The easing with another shape; null brings the usual one back. One that has become another kind stays as it is. */
export function withShape(easing: Easing, key: ShapeField['key'], value: number | null): Easing {
  const record = recordOf(easing);
  const shape = SHAPES.get(record.type);
  if (shape?.key !== key) return easing;
  const shown = value ?? shape.defaultValue;
  return canonicalEasing({ ...record, [shape.member]: shape.unit === '%' ? fromPercent(shown) : shown } as Easing);
}

// Times

export interface TimingField {
  readonly key: 'response' | 'period';
  /** Null: it fits the move. */
  readonly value: number | null;
  readonly min: number;
  readonly max: number;
  readonly step: number;
  readonly unit: string;
  readonly dragRange: NumberRange;
}

const TIMINGS: ReadonlyMap<string, TimingField['key']> = new Map([
  ['spring', 'response'],
  ['elastic', 'period'],
]);

export function timingField(easing: Easing): TimingField | undefined {
  const record = recordOf(easing);
  const key = TIMINGS.get(record.type);
  if (!key) return undefined;
  const value = (record as Readonly<Record<string, unknown>>)[key];
  return {
    key,
    value: typeof value === 'number' ? value : null,
    min: LEAST_POSITIVE,
    max: MAX_PRESENTATION_ANIMATION_TIME,
    step: 0.05,
    unit: 's',
    dragRange: { min: RESPONSE_DRAG_RANGE.minimum, max: RESPONSE_DRAG_RANGE.maximum },
  };
}

/** Null lets it fit the move again. */
export function withTiming(easing: Easing, key: TimingField['key'], value: number | null): Easing {
  const record = recordOf(easing);
  if (TIMINGS.get(record.type) !== key) return easing;
  const { [key]: _before, ...rest } = record as Readonly<Record<string, unknown>>;
  return canonicalEasing({ ...rest, ...(value !== null && { [key]: value }) } as Easing);
}
