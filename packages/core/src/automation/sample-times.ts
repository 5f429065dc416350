/** The times at which a request looks at motion: evenly spread, and never more of them than one request may take. */
import type { TimeSpan } from '../animation/records.ts';
import { wholeMicroseconds } from '../base/numbers/rounding.ts';
import { AgentError } from '../messages/request-errors.ts';
import { AUTOMATION_LIMITS } from './limits.ts';
import type { WaitPlace } from './measure-results.ts';

/** So many a second, unless the request says how many or they would be too many. */
const SAMPLE_RATE = 10;

interface Sampling {
  /** Samples a second. Other requests take as many as there may be. */
  readonly rate?: number | undefined;
  readonly most?: number;
}

/** From the start of the range to its end, both included. */
export function rangeTimes(
  { start, end }: TimeSpan,
  { rate, most = AUTOMATION_LIMITS.rangeSamples, usual = SAMPLE_RATE }: Sampling & { readonly usual?: number } = {},
): readonly number[] {
  if (rate !== undefined) {
    const count = countIn(end - start, rate);
    if (count <= most) return timesAt(start, end, rate);
    const words = `The range takes ${count} samples, and one request takes at most ${most}`;
    throw new AgentError('too-large', `${words}: lower "slides_measure_3d.sampleRate", or narrow the range.`);
  }
  let divisor = Math.max(1, Math.floor((usual * (end - start)) / most));
  while (countIn(end - start, usual / divisor) > most) divisor += 1;
  return timesAt(start, end, usual / divisor);
}

/** With the end, which seldom falls on an even time. */
function countIn(length: number, rate: number): number {
  const steps = evenSteps(length, rate);
  return steps + 1 + (wholeMicroseconds(steps / rate) < wholeMicroseconds(length) ? 1 : 0);
}

function timesAt(start: number, end: number, rate: number): readonly number[] {
  const even = Array.from({ length: evenSteps(end - start, rate) + 1 }, (_, step) =>
    wholeMicroseconds(start + step / rate),
  );
  return even.at(-1)! < end ? [...even, end] : even;
}

function evenSteps(length: number, rate: number): number {
  return Math.floor(length * rate + 1e-6);
}

/** For each wait, seconds into it: one period of a loop, and one look at what stands still. */
export function waitTimes(
  waits: readonly Pick<WaitPlace, 'period'>[],
  { rate, most = AUTOMATION_LIMITS.rangeSamples }: Sampling = {},
): readonly (readonly number[])[] {
  const looped = waits.reduce((seconds, { period = 0 }) => seconds + period, 0);
  // A period that isn't a whole number of samples takes one more.
  const used = rate ?? Math.min(SAMPLE_RATE, Math.max(0, most - waits.length) / Math.max(looped, 1e-6));
  const counts = waits.map(({ period = 0 }) => Math.max(1, Math.ceil(period * used - 1e-6)));
  const total = counts.reduce((sum, count) => sum + count, 0);
  if (total > most) {
    const words = `The slide’s waits take ${total} samples, and one request takes at most ${most}`;
    throw new AgentError('too-large', `${words}: lower "slides_measure_3d.sampleRate".`);
  }
  return counts.map((count) =>
    Array.from({ length: count }, (_, sample) => (sample === 0 ? 0 : wholeMicroseconds(sample / used))),
  );
}
