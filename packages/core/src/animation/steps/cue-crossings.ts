/** Which cues a step passes between two moments, as it plays again and again. */
import { partitionPoint } from '../../base/data/lists.ts';
import { wholeMicroseconds } from '../../base/numbers/rounding.ts';
import type { PlayedCue, StepCue, TimedStep } from '../records.ts';
import { presentationAnimationKeyframeOrder } from '../targets.ts';

type CuedStep<Cue extends StepCue> = Pick<TimedStep, 'pass' | 'repeatCount'> & { readonly cues?: readonly Cue[] };

/** A cue in one of the step's plays; the first play is 0. */
export type CueCrossing<Cue extends StepCue = PlayedCue> = Cue & { readonly pass: number };

/**
 * A step of a microsecond that repeats for an hour crosses its cues billions of times. No more than so many are told:
 * the last ones, since each play starts over what the one before it did.
 */
const MOST_CROSSINGS = 10_000;

/** The cues after one time of the step's clock and up to another, play by play. */
export function presentationStepCueCrossings<Cue extends StepCue>(
  step: CuedStep<Cue>,
  after: number,
  upTo: number,
): CueCrossing<Cue>[] {
  const cues = orderedCues(step);
  const { pass: length } = step;
  if (!(upTo > after) || cues.length === 0) return [];
  if (length <= 0) return after < 0 && upTo >= 0 ? cues.map((cue) => ({ ...cue, pass: 0 })) : [];

  const last = lastPlay(step, upTo);
  const first = Math.max(0, Math.floor(after / length) - 1, last - Math.ceil(MOST_CROSSINGS / cues.length));
  const crossings: CueCrossing<Cue>[] = [];
  for (let pass = first; pass <= last; pass += 1) {
    for (const cue of cues) {
      const time = momentOf(cue, pass, length);
      if (time > after && time <= upTo) crossings.push({ ...cue, pass });
    }
  }
  return crossings;
}

/** Of each cue only its latest crossing in that span, in the order of their moments. */
export function presentationStepLatestCueCrossings<Cue extends StepCue>(
  step: CuedStep<Cue>,
  after: number,
  upTo: number,
): CueCrossing<Cue>[] {
  const { pass: length } = step;
  if (length <= 0 || !(upTo > after)) return presentationStepCueCrossings(step, after, upTo);
  return orderedCues(step)
    .flatMap((cue) => {
      const plays = Math.max(0, lastPlay(step, upTo) + 1);
      const pass = partitionPoint(0, plays, (each) => momentOf(cue, each, length) <= upTo) - 1;
      const time = momentOf(cue, pass, length);
      return pass >= 0 && time > after ? [{ time, crossing: { ...cue, pass } }] : [];
    })
    .sort((a, b) => a.time - b.time || a.crossing.pass - b.crossing.pass)
    .map(({ crossing }) => crossing);
}

function orderedCues<Cue extends StepCue>({ cues = [] }: CuedStep<Cue>): Cue[] {
  return cues.toSorted(presentationAnimationKeyframeOrder);
}

function lastPlay({ pass, repeatCount = 1 }: CuedStep<StepCue>, upTo: number): number {
  return Math.min(repeatCount - 1, Math.floor(upTo / pass) + 1);
}

function momentOf({ time }: StepCue, pass: number, length: number): number {
  return wholeMicroseconds(pass * length + time);
}

export function stepCuesClip({ cues = [] }: CuedStep<StepCue>): boolean {
  return cues.some(({ cue }) => cue.type === 'clip');
}
