/**
 * The order in which the pieces of a text take their turns, and when each of them does.
 *
 * Pieces come in groups, one for each paragraph. Groups follow one another; within a group the order is the motion's.
 */
import { clamp } from '../../base/numbers/rounding.ts';
import { TEXT_MOTION_DEFAULTS } from '../../objects/motion-defaults.ts';
import type { EnterMotion, ExitMotion } from '../../objects/records/property-values.ts';

export type MotionSetting = EnterMotion | ExitMotion;
export type DeliveryOrder = NonNullable<MotionSetting['order']>;

/** Lists by piece, in the order of the text. */
export interface PieceTurns {
  readonly ranks: readonly number[];
  /** How many groups come before that of the piece. */
  readonly before: readonly number[];
  /** The number of gaps between groups. */
  readonly count: number;
}

/** `counts` says how many pieces each group has. */
export function deliveryRanks(order: DeliveryOrder = 'forward', seed: number, counts: readonly number[]): PieceTurns {
  const total = counts.reduce((sum, count) => sum + count, 0);
  const shuffled = order === 'random' ? seededPieceShuffle(counts, seed) : [];
  const isBackwards = order === 'backward';
  const ranks: number[] = [];
  const before: number[] = [];
  for (const [group, count] of counts.entries()) {
    const offset = ranks.length;
    const base = isBackwards ? total - offset - count : offset;
    const within = order === 'random' ? shuffled.slice(offset, offset + count) : ranksWithin(order, count);
    for (const rank of within) {
      ranks.push(base + rank);
      before.push(isBackwards ? counts.length - 1 - group : group);
    }
  }
  return { ranks, before, count: Math.max(0, counts.length - 1) };
}

/** Whole paragraphs take their turns like the pieces of one group, and a motion may pause between any two. */
export function paragraphTurns(order: DeliveryOrder | undefined, seed: number, count: number): PieceTurns {
  const { ranks } = deliveryRanks(order, seed, [count]);
  return { ranks, before: ranks, count: Math.max(0, count - 1) };
}

/** The turn of each position in a group. Of two as far from the middle, the first goes first. */
function ranksWithin(order: Exclude<DeliveryOrder, 'random'>, count: number): readonly number[] {
  const places = Array.from({ length: count }, (_, place) => place);
  if (order === 'forward') return places;
  if (order === 'backward') return places.toReversed();
  const distance = (place: number) => Math.abs(2 * place - (count - 1));
  const sign = order === 'center-to-ends' ? 1 : -1;
  const ranks = Array<number>(count).fill(0);
  const turns = places.toSorted((a, b) => sign * (distance(a) - distance(b)) || a - b);
  for (const [rank, place] of turns.entries()) ranks[place] = rank;
  return ranks;
}

/** The same order for the same seed and counts, everywhere and for ever: files hold only the seed. */
export function seededPieceShuffle(counts: readonly number[], seed: number): readonly number[] {
  const total = counts.reduce((sum, count) => sum + count, 0);
  let state = (Math.imul(total, 2_654_435_761) + Math.imul(seed + 1, 40_503)) >>> 0;
  return counts.flatMap((count) => {
    const places = Array.from({ length: count }, (_, place) => place);
    for (let last = count - 1; last > 0; last -= 1) {
      state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
      // The state times the number of places over 2³², in halves so that no digit is lost.
      const [high, low] = [state >>> 16, state & 0xffff];
      const chosen = Math.floor((high * (last + 1) + Math.floor((low * (last + 1)) / 65_536)) / 65_536);
      [places[last], places[chosen]] = [places[chosen]!, places[last]!];
    }
    const ranks = Array<number>(count).fill(0);
    for (const [rank, place] of places.entries()) ranks[place] = rank;
    return ranks;
  });
}

// Times

export interface PieceTurn {
  readonly rank: number;
  /** How long the pauses before it are. */
  readonly held: number;
  /** How long the whole motion is. All three count in the time from one piece to the next. */
  readonly intervals: number;
}

type Timing = Pick<MotionSetting, 'spread' | 'pause'>;

export function textPieceTurn(
  { spread, pause = TEXT_MOTION_DEFAULTS.pause }: Timing,
  piece: number,
  total: number,
  { ranks, before, count }: PieceTurns,
): PieceTurn {
  return {
    rank: ranks[piece] ?? 0,
    held: pause * (before[piece] ?? 0),
    intervals: Math.max(0, total - 1) + pause * count + spread,
  };
}

/** How far the piece has come, from 0 to 1. The last one arrives with the motion's end. */
export function textPieceProgress(
  setting: Timing & Pick<MotionSetting, 'progress'>,
  piece: number,
  total: number,
  turns: PieceTurns,
): number {
  const { rank, held, intervals } = textPieceTurn(setting, piece, total, turns);
  const progress = clamp((setting.progress * intervals - rank - held) / setting.spread, 0, 1);
  return setting.progress >= 1 ? 1 : progress;
}
