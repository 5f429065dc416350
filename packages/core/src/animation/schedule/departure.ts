/** How and when a slide is left: by the author, after its last click, or by itself. */
import { namedRecord, namedRecordOf } from '../../base/data/plain-data.ts';
import { wholeMicroseconds } from '../../base/numbers/rounding.ts';
import type { AnimationMoment, TimingInput, Waits } from '../records.ts';
import { REST_LOOP } from './loop-fitting.ts';
import { clicksOfScene3d } from './scene3d-clicks.ts';
import { momentOfItem, positionInStep, slideTimingPlan } from './timing-plan.ts';

export interface DepartureInput extends TimingInput {
  /** The transition to the slide. */
  readonly incoming?: { readonly seconds: number; readonly scroll?: true };
  /** The slide gives way by itself, so many seconds after its last click. */
  readonly departs?: { readonly delay: number };
}

export interface SlideDeparture {
  /** Since the start of the last click. */
  readonly seconds: number;
  readonly moment: AnimationMoment;
  readonly departs?: true;
  /** By the id of each click: the seconds until its wait has settled. */
  readonly clicks: Waits;
}

export function slideDeparture(input: DepartureInput): SlideDeparture {
  const plan = slideTimingPlan({ ...input, restLoop: REST_LOOP });
  const played = plan.flatMap((item) => (item.click ? [{ item, click: item.click }] : []));
  const clicks = namedRecord(
    played.map(({ item, click }) => [click.id, wholeMicroseconds(item.seconds - click.at)] as const),
  );
  const last = played.at(-1);
  if (!last) return { seconds: 0, moment: plan.at(-1)!.start, clicks };

  const lengths = played.map(({ click }) => click.length);
  const schedule = departureSchedule(lengths, input);
  if (!schedule) {
    return { seconds: clicks[last.click.id]!, moment: momentOfItem(last.item, last.item.seconds), clicks };
  }

  // Videos of the 3D layer hold what it did up to its last motion, and the show's own pace counts only from there on.
  const reference = input.scene3d ? lastSceneClick(input) : played.length - 1;
  const waits = namedRecordOf(reference < 0 ? {} : (played[reference]!.item.start.waited ?? {}));
  for (let index = Math.max(0, reference); index < played.length - 1; index += 1) {
    const gap = schedule.starts[index + 2]! - schedule.starts[index + 1]!;
    const wait = wholeMicroseconds(gap - lengths[index]!);
    if (wait > 0) waits[played[index]!.click.id] = wait;
  }
  const seconds = wholeMicroseconds(schedule.at - schedule.starts.at(-1)!);
  return { seconds, moment: positionInStep(last.click, seconds, waits), departs: true, clicks };
}

function lastSceneClick(input: TimingInput): number {
  const { moving, ending } = clicksOfScene3d(input);
  return Math.max(-1, ...moving, ...ending);
}

export interface DepartureSchedule {
  /** On the clock of the slide: its Start, and the start of each click. */
  readonly starts: readonly number[];
  readonly at: number;
}

/** The earliest course of a slide that gives way by itself: each click comes when the one before is over. */
export function departureSchedule(
  lengths: readonly number[],
  { incoming, departs }: Pick<DepartureInput, 'incoming' | 'departs'>,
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
