/** When a slide that gives way by itself is left. */
import { wholeMicroseconds } from '../../base/numbers/rounding.ts';

export interface DepartureInput {
  /** The transition to the slide. */
  readonly incoming?: { readonly seconds: number; readonly scroll?: true };
  /** So many seconds after its last click; nothing for a slide that waits for the author. */
  readonly departs?: { readonly delay: number };
}

export interface DepartureSchedule {
  /** On the clock of the slide: its Start, and the start of each click. */
  readonly starts: readonly number[];
  readonly at: number;
}

/** The earliest course of a slide that gives way by itself: each click comes when the one before is over. */
export function departureSchedule(
  lengths: readonly number[],
  { incoming, departs }: DepartureInput,
): DepartureSchedule | undefined {
  if (!departs) return undefined;
  const { seconds: entry = 0, scroll } = incoming ?? {};
  const starts = [0];
  let end = 0;
  for (const [index, length] of lengths.entries()) {
    const start = index === 0 && scroll ? 0 : Math.max(entry, end);
    starts.push(start);
    end = wholeMicroseconds(start + length);
  }
  return { starts, at: wholeMicroseconds(Math.max(entry, end) + departs.delay) };
}
