/** In which order the objects of a step start, and how long after one another. */
import { deliveryRanks } from '@velmora/core/animation/text-motion/delivery-order';
import { wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import type { ObjectSpan } from './steps/spans.ts';
import type { StaggerOrder } from './steps/timing-edits.ts';

export interface ShownStagger {
  /** Nothing for objects that start at times of their own. */
  readonly seconds: number | undefined;
  readonly order: StaggerOrder;
}

export function shownStagger(spans: readonly Pick<ObjectSpan, 'start'>[]): ShownStagger {
  const starts = spans.map(({ start }) => start);
  const first = Math.min(...starts);
  const sorted = starts.toSorted((a, b) => a - b);
  // The gap between the two earliest starts is the candidate spacing for all; a lone object gets
  // 0.
  const seconds = wholeMicroseconds((sorted[1] ?? first) - first);
  // Sorted starts must lie on multiples of that gap: 0, 0.1, 0.5 fails, as the third would have to
  // be 0.2.
  const isEven = sorted.every((start, place) => Math.abs(start - first - place * seconds) < TOLERANCE);
  if (seconds === 0 && isEven) return { seconds, order: 'forward' };
  // The first order whose ranks reproduce the starts wins. For 0.3, 0, 0.6 the ranks 1, 0, 2 times
  // 0.3 give center-to-ends.
  const order = ORDERS.find((each) => {
    const { ranks } = deliveryRanks(each, 0, [starts.length]);
    return isEven && starts.every((start, place) => Math.abs(start - first - ranks[place]! * seconds) < TOLERANCE);
  });
  return { seconds: isEven ? seconds : undefined, order: order ?? 'custom' };
}

/**
 * In seconds; it absorbs floating-point error and the rounding of the gap.
 */
const TOLERANCE = 1e-5;
export const ORDERS = ['forward', 'backward', 'center-to-ends'] as const satisfies readonly StaggerOrder[];
