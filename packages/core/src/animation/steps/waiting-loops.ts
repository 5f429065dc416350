/**
 * A step on the clock of its click: how its plays, and what it repeats while a show waits, fold into one play.
 *
 * A click has one loop for all its curves, or, where several of its steps loop, a loop for each curve (`playedLoop`).
 * Only then does the click's own clock run on, and every curve folds the time for itself.
 */
import { largest, wholeMicroseconds } from '../../base/numbers/rounding.ts';
import type { PlayedCurve, PlayedStep, TimedStep, TimeSpan } from '../records.ts';
import { effectivePresentationAnimationKeyframes, presentationAnimationCurveLoop } from '../values/curve-keyframes.ts';
import { effectivePresentationStepDuration } from './clicks.ts';
import type { CopyDelays } from './step-reach.ts';

type ClockStep = Pick<TimedStep, 'pass' | 'repeatCount' | 'loopStart'> & Pick<PlayedStep, 'curves'>;

/** The stretch of a step that it repeats while the show waits, with the seconds since the time it shows now. */
export interface WrappedSpan extends TimeSpan {
  readonly shift: number;
}

/** The time within one play that the step shows at a time of its clock. */
export function presentationStepLocalTime(step: ClockStep, time: number): number {
  if (loopsApart(step)) return time;
  const end = effectivePresentationStepDuration(step);
  if (time === end) return step.pass;
  if (time < end) return step.pass > 0 ? remainder(time, step.pass) : 0;
  const span = waitLoopOf(step);
  return span ? wholeMicroseconds(span.start + remainder(time - end, span.end - span.start)) : step.pass;
}

/** Nothing while the step itself still plays, and for a step that then stays as it is. */
export function presentationStepWrappedSpan(step: ClockStep, time: number): WrappedSpan | undefined {
  const span = time > effectivePresentationStepDuration(step) && !loopsApart(step) ? waitLoopOf(step) : undefined;
  return span && { ...span, shift: wholeMicroseconds(time - presentationStepLocalTime(step, time)) };
}

function waitLoopOf({ pass, loopStart }: ClockStep): TimeSpan | undefined {
  return loopStart !== undefined && loopStart < pass ? { start: loopStart, end: pass } : undefined;
}

function loopsApart({ curves }: ClockStep): boolean {
  return curves.some(({ playedLoop }) => playedLoop !== undefined);
}

/**
 * The time that a curve shows at a local time of its step. It stays where it was when its own step has ended, and so
 * does what it would repeat when the click has settled.
 */
export function playedCurveTime({ playedLoop, until = Infinity }: PlayedCurve, time: number, settled = false): number {
  if (settled || !isLive(playedLoop) || time <= playedLoop.end) return Math.min(time, until);
  return wholeMicroseconds(playedLoop.start + remainder(time - playedLoop.end, playedLoop.end - playedLoop.start));
}

function isLive(loop: TimeSpan | undefined): loop is TimeSpan {
  return loop !== undefined && loop.end > loop.start;
}

/** As whole numbers, so that no round of a long loop drifts from the others. */
function remainder(time: number, length: number): number {
  return (Math.round(time * 1e6) % Math.round(length * 1e6)) / 1e6;
}

// What goes on

/** The curves that play a loop of their own while the show waits. */
export function presentationStepLiveLoops(
  step: Pick<PlayedStep, 'curves'>,
): readonly (PlayedCurve & { readonly playedLoop: TimeSpan })[] {
  return step.curves.filter((curve): curve is PlayedCurve & { readonly playedLoop: TimeSpan } => {
    return isLive(curve.playedLoop);
  });
}

/** The curves that move while the show waits, those included whose repeated copies alone still do. */
export function presentationStepWaitLoopCurves(step: ClockStep, delays: CopyDelays): readonly PlayedCurve[] {
  const shared = waitLoopOf(step);
  return step.curves.filter((curve) => {
    const loop = isLive(curve.playedLoop) ? curve.playedLoop : shared;
    return loop !== undefined && curveStillFrom(curve, step.pass, delays) > loop.start;
  });
}

/** When the last curve of the click has come to rest, loops of the wait aside. */
export function presentationClickStillSeconds(step: ClockStep, delays: CopyDelays): number {
  const { pass, repeatCount = 1, curves } = step;
  const within = largest(
    curves.map((curve) => curveStillFrom(curve, pass, delays)),
    0,
  );
  return within === 0 ? 0 : wholeMicroseconds(pass * (repeatCount - 1) + Math.min(pass, within));
}

function curveStillFrom(curve: PlayedCurve, pass: number, delays: CopyDelays): number {
  const { target, until = pass } = curve;
  const moved = presentationAnimationCurveLoop(curve)
    ? until
    : (effectivePresentationAnimationKeyframes(curve).at(-1)?.time ?? 0);
  return moved + (delays.get(target.objectId) ?? 0);
}

// One period for several loops

/** Times are kept in whole microseconds: many rounds of a third of a second miss the second by this much at most. */
export const LOOP_TOLERANCE = 0.0001;

/** How far a time is from a whole number of periods. */
export function loopMisfit(time: number, period: number): number {
  return Math.abs(time - Math.max(1, Math.round(time / period)) * period);
}

const LONGEST_SHARED_PERIOD = 3600;
const MOST_ROUNDS = 10_000;

/** The shortest time after which all the loops begin again together; nothing when there is none up to the longest. */
export function presentationSharedLoopPeriod(
  periods: readonly number[],
  longest = LONGEST_SHARED_PERIOD,
): number | undefined {
  const unit = largest(periods, 0);
  if (unit <= 0) return undefined;
  const rounds = Math.min(MOST_ROUNDS, Math.floor((longest + LOOP_TOLERANCE) / unit));
  for (let round = 1; round <= rounds; round += 1) {
    const period = wholeMicroseconds(round * unit);
    if (periods.every((each) => loopMisfit(period, each) < LOOP_TOLERANCE)) return period;
  }
  return undefined;
}
