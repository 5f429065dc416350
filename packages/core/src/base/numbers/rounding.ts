/**
 * Rounding, and the small numeric helpers that reading, geometry and animation share.
 *
 * Positions and sizes are kept as whole millionths and times as whole microseconds. No rounding gives negative
 * zero, and rounding twice gives what rounding once gave: else opening and saving a file would change it.
 */

/** The least positive number that is kept. "More than 0" is read as "at least this". */
export const LEAST_POSITIVE = 0.000001;

/** A length or gap of this size counts as none: rounding the places of two points can make or take as much. */
export const GEOMETRY_EPSILON = 0.000001;

export const RADIANS_PER_DEGREE = Math.PI / 180;

export function millionths(value: number): number {
  const scaled = Math.abs(value) * 1e6;
  if (scaled < 2 ** 51) return positiveZero(Math.round(value * 1e6) / 1e6);
  // Products of this size are no longer exact to the half, but the written decimals are; beyond 2^53 the number
  // itself has no millionths.
  return scaled < 2 ** 53 ? Number(value.toFixed(6)) : value;
}

/** Seconds as the timeline keeps them. */
export function wholeMicroseconds(seconds: number): number {
  return millionths(seconds);
}

/**
 * Seconds rounded up to the next whole microsecond, for a length that must not fall short of what it covers. The
 * noise of earlier sums doesn't count: 0.1 + 0.2 is 0.3.
 */
export function upToMicrosecond(seconds: number): number {
  const nearest = millionths(seconds);
  return nearest >= seconds - 1e-9 ? nearest : millionths(nearest + 0.000001);
}

export function hundredths(value: number): number {
  return positiveZero(Math.round(value * 100) / 100);
}

export function thousandths(value: number): number {
  return positiveZero(Math.round(value * 1000) / 1000);
}

export function tenThousandths(value: number): number {
  return positiveZero(Number(value.toFixed(4)));
}

/** How many whole things a measured amount holds: 0 for nothing, and at least 1 for anything that can be seen. */
export function wholeCount(value: number): number {
  const amount = tenThousandths(value);
  return amount > 0 ? Math.max(1, Math.floor(amount)) : 0;
}

/** The number with at most nine significant digits, written as shortly as it reads back. */
export function nineDigitText(value: number): string {
  const isShort = Number.isInteger(value) && Math.abs(value) < 1e9;
  return String(isShort ? value : Number(value.toPrecision(9)));
}

/** The number without the noise that sums and products of decimals leave. */
export function cleanFloatingPoint(value: number): number {
  if (Math.abs(value) < 1e-10) return 0;
  const whole = Math.round(value);
  return Math.abs(value - whole) < 1e-9 ? positiveZero(whole) : value;
}

function positiveZero(value: number): number {
  return value + 0;
}

export interface NumberRange {
  readonly min: number;
  readonly max: number;
}

/** The value brought between the two; `most` wins where they cross. */
export function clamp(value: number, least: number, most: number): number {
  return Math.min(most, Math.max(least, value));
}

export function lerp(a: number, b: number, t: number): number {
  return a + (b - a) * t;
}

/** Whether a length is at least another, but for what arithmetic may have lost. */
export function atLeastAsLong(a: number, b: number): boolean {
  return a >= b * (1 - 1e-9);
}

export function samePoint(
  a: { readonly x: number; readonly y: number },
  b: { readonly x: number; readonly y: number },
): boolean {
  return a.x === b.x && a.y === b.y;
}

export function finiteNumber(value: unknown): value is number {
  return typeof value === 'number' && Number.isFinite(value);
}

export function positiveFinite(value: unknown): value is number {
  return finiteNumber(value) && value > 0;
}

/** The largest of the numbers and the start value, for lists of any length. */
export function largest(numbers: Iterable<number>, start = -Infinity): number {
  let result = start;
  for (const number of numbers) result = Math.max(result, number);
  return result;
}

export function smallest(numbers: Iterable<number>, start = Infinity): number {
  let result = start;
  for (const number of numbers) result = Math.min(result, number);
  return result;
}
