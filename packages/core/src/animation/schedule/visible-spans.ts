/**
 * When an object shows during a click, and how long a sound plays then: it plays only while its object shows, and goes on
 * after each break.
 */
import { largest, smallest, wholeMicroseconds } from '../../base/numbers/rounding.ts';
import { ANIMATION_FRAME_RATE } from '../../objects/motion-defaults.ts';
import type { PlayedCurve, PlayedStep, TimeSpan } from '../records.ts';
import { effectivePresentationStepDuration } from '../steps/clicks.ts';
import { presentationSharedLoopPeriod, presentationStepLiveLoops } from '../steps/waiting-loops.ts';
import { effectivePresentationAnimationKeyframes, presentationAnimationCurveLoop } from '../values/curve-keyframes.ts';

/** A click, with no curves for sight but those that matter. */
export type SightStep = Pick<PlayedStep, 'pass' | 'repeatCount' | 'loopStart' | 'curves'>;

/** Whether the object shows at a time of the click, which runs on past its end. */
export type ShowsAt = (time: number) => boolean;

/** A click can blink for a day. Nobody hears more breaks than these. */
const MOST_CHANGES = 10_000;
const SHORTEST_LOOP = 1 / ANIMATION_FRAME_RATE;
/** Loops that line up more rarely are heard as the longest of them. */
const MOST_SHARED_ROUNDS = 100;

export function visibleSpans(step: SightStep, from: number, to: number, shows: ShowsAt): TimeSpan[] {
  const times = changeTimes(step, from, to);
  const spans: { start: number; end: number }[] = [];
  for (const [index, end] of times.entries()) {
    const start = times[index - 1];
    if (start === undefined || !shows((start + end) / 2)) continue;
    const last = spans.at(-1);
    if (last?.end === start) last.end = end;
    else spans.push({ start, end });
  }
  return spans;
}

/** The times at which the sight of something can change, with both ends of the stretch. */
function changeTimes(step: SightStep, from: number, to: number): number[] {
  const { pass, repeatCount = 1, loopStart = pass } = step;
  const end = pass * repeatCount;
  const times = new Set([from, to]);
  const repeat = (changes: readonly number[], length: number, start: number, until: number) => {
    const first = Math.max(0, Math.floor((from - start) / length));
    for (let round = first; start + round * length < until && times.size < MOST_CHANGES; round += 1) {
      for (const change of changes) times.add(wholeMicroseconds(start + round * length + change));
    }
  };
  const changes = playChanges(step);
  if (pass > 0) repeat(changes, pass, 0, Math.min(to, end));
  if (to > end && pass - loopStart >= SHORTEST_LOOP) {
    const repeated = changes.filter((time) => time >= loopStart).map((time) => time - loopStart);
    repeat([0, ...repeated], pass - loopStart, end, to);
  }
  for (const curve of sightLoops(step)) {
    const { start, end: loopEnd } = curve.playedLoop;
    const repeated = curveChanges(curve, loopEnd).filter((time) => time > start);
    repeat([0, ...repeated.map((time) => time - start)], loopEnd - start, loopEnd, to);
  }
  return [...times].filter((time) => time >= from && time <= to).sort((a, b) => a - b);
}

function playChanges({ curves, pass }: SightStep): number[] {
  const sights = curves.filter(changesSight);
  return [...new Set([0, pass, ...sights.flatMap((curve) => curveChanges(curve, pass))])];
}

function changesSight({ target }: PlayedCurve): boolean {
  return target.parameter === 'visible';
}

/** When the curve reaches one of its keyframes, again and again where it loops. */
function curveChanges(curve: PlayedCurve, pass: number): number[] {
  const { from = 0, until = pass } = curve;
  const keys = effectivePresentationAnimationKeyframes(curve).map(({ time }) => time);
  const times = [from, until, ...keys];
  const loop = presentationAnimationCurveLoop(curve);
  if (loop && loop.end - loop.start >= SHORTEST_LOOP) {
    const length = loop.end - loop.start;
    const offsets = keys.filter((time) => time >= loop.start).map((time) => time - loop.start);
    const last = Math.min(until, pass);
    for (let round = 1; loop.start + round * length < last && times.length < MOST_CHANGES; round += 1) {
      const isBackwards = loop.mode === 'ping-pong' && round % 2 === 1;
      const start = loop.start + round * length;
      times.push(...offsets.map((offset) => start + (isBackwards ? length - offset : offset)));
    }
  }
  return times.filter((time) => time >= 0 && time <= pass);
}

function sightLoops(step: SightStep) {
  return presentationStepLiveLoops(step).filter((curve) => {
    return changesSight(curve) && curve.playedLoop.end - curve.playedLoop.start >= SHORTEST_LOOP;
  });
}

/** How often what shows changes in the same way while the show waits; nothing when it stays. */
export function visibleLoopPeriod(step: SightStep): number | undefined {
  const { pass, loopStart = pass } = step;
  if (pass - loopStart >= SHORTEST_LOOP) return pass - loopStart;
  const lengths = sightLoops(step).map(({ playedLoop }) => playedLoop.end - playedLoop.start);
  if (lengths.length === 0) return undefined;
  return presentationSharedLoopPeriod(lengths, MOST_SHARED_ROUNDS * smallest(lengths)) ?? largest(lengths);
}

// Sounds

/**
 * When a sound of so many seconds plays that starts at a time of the click. Nothing when its object is out of sight
 * before the sound has ended, and stays so.
 */
export function playingSpan(step: SightStep, from: number, seconds: number, shows: ShowsAt): TimeSpan | undefined {
  if (!(seconds > 0)) return { start: from, end: from };
  const end = effectivePresentationStepDuration(step);
  const sound = new PlayingSound(seconds);
  const spansIn = (start: number, to: number) => visibleSpans(step, start, to, shows);

  const { pass, repeatCount = 1 } = step;
  if (from < end && repeatCount > 1 && pass > 0) {
    const play = Math.floor(from / pass);
    const next = Math.min(end, (play + 1) * pass);
    sound.playOver(spansIn(from, next));
    if (next < end) sound.playRepeated(spansIn(next, next + pass), pass, repeatCount - play - 1);
  } else if (from < end) {
    sound.playOver(spansIn(from, end));
  }
  if (sound.span) return sound.span;

  const rest = Math.max(from, end);
  const period = visibleLoopPeriod(step);
  if (period !== undefined) sound.playRepeated(spansIn(rest, rest + period), period, Infinity);
  else if (shows(rest)) sound.playOver([{ start: rest, end: Infinity }]);
  return sound.span;
}

class PlayingSound {
  span: TimeSpan | undefined;
  #start: number | undefined;
  #left: number;

  constructor(seconds: number) {
    this.#left = seconds;
  }

  playOver(spans: readonly TimeSpan[]): void {
    for (const { start, end } of spans) {
      if (this.span) return;
      this.#start ??= start;
      if (end - start >= this.#left) this.span = { start: this.#start, end: wholeMicroseconds(start + this.#left) };
      else this.#left -= end - start;
    }
  }

  /** The spans come again every so many seconds. */
  playRepeated(spans: readonly TimeSpan[], every: number, rounds: number): void {
    const visible = spans.reduce((sum, { start, end }) => sum + end - start, 0);
    if (this.span || visible <= 0 || rounds <= 0) return;
    this.#start ??= spans[0]!.start;
    const whole = Math.min(rounds, Math.ceil(this.#left / visible) - 1);
    this.#left -= whole * visible;
    if (whole === rounds) return;
    const later = whole * every;
    this.playOver(spans.map(({ start, end }) => ({ start: start + later, end: end + later })));
  }
}
