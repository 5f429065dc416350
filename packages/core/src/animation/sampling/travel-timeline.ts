/**
 * How far a model has gone, and which way it went last.
 *
 * A walking model takes a step for each stretch of its way, so its Actions need distances between any two moments of a
 * slide, through repeats and the loops of waits. Each click's way is sampled once, into a table; everything else is
 * read from there.
 */
import { lazily } from '../../base/caches/carried.ts';
import { partitionPoint } from '../../base/data/lists.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { clamp, largest, lerp, smallest, wholeMicroseconds } from '../../base/numbers/rounding.ts';
import type { SpacePoint } from '../../objects/records/property-values.ts';
import type { PlayedCurve, PlayedStep, Waits } from '../records.ts';
import { presentationSharedLoopPeriod } from '../steps/waiting-loops.ts';
import { presentationAnimationCurveLoop } from '../values/curve-keyframes.ts';
import type { TravelMode } from './played-slide.ts';

/** Where the model stands at one time. */
export interface TravelSample extends SpacePoint {
  /** How many canvas units are one of its own sizes. */
  readonly scale: number;
  /** Its turn about the vertical axis, in degrees. */
  readonly heading: number;
  /** A path turns it. */
  readonly orients: boolean;
}

export interface TravelHeading {
  readonly x: number;
  readonly z: number;
  /** When its way began to turn it, and how it stood then. */
  readonly setOff?: { readonly time: number; readonly heading: number } | undefined;
}

/** Lists of equal length, with an entry for each sample. */
export interface TravelTable {
  readonly times: readonly number[];
  /** In the model's own sizes. */
  readonly distance: readonly number[];
  readonly heading: readonly (TravelHeading | undefined)[];
  /** The latest sample with a heading, or -1. */
  readonly headed: readonly number[];
}

/** A time at which a loop takes the model back. */
export interface TravelReset {
  readonly time: number;
  /** The model is back at that time, and not only after it. */
  readonly landed: boolean;
}

const SAMPLES_PER_SECOND = 30;
/** A walk of hours is sampled more coarsely; its keyframes always count. */
const MOST_SAMPLES = 20_000;

function samplesPerSecond(length: number): number {
  return Math.min(SAMPLES_PER_SECOND, MOST_SAMPLES / Math.max(1, length));
}

interface TableOptions {
  readonly resets?: readonly TravelReset[];
  /** Beyond these times the model stands. */
  readonly moving?: { readonly from: number; readonly to: number };
}

function travelTable(
  length: number,
  extraTimes: readonly number[],
  sample: (time: number) => TravelSample,
  { resets = [], moving = { from: 0, to: Infinity } }: TableOptions = {},
): TravelTable {
  const pairs = resets.map(({ time, landed }) => (landed ? [time - 1e-6, time] : [time, time + 1e-6]));
  const jumps = new Set(pairs.map(([, jump]) => wholeMicroseconds(jump!)));
  const times = sampleTimes(length, [...extraTimes, ...pairs.flat()], moving);
  const samples = times.map(sample);

  const distance = [0];
  const heading: (TravelHeading | undefined)[] = [undefined];
  const headed = [-1];
  let run: { readonly setOff: TravelHeading['setOff'] } | undefined;
  let lastStep = 0;
  for (let index = 1; index < times.length; index += 1) {
    const [before, now] = [samples[index - 1]!, samples[index]!];
    const isJump = jumps.has(times[index]!);
    const [x, y, z] = [now.x - before.x, now.y - before.y, now.z - before.z];
    const step = Math.hypot(x, y, z);
    const scale = (before.scale + now.scale) / 2;
    distance.push(distance[index - 1]! + (isJump || scale <= 0 ? 0 : step / scale));

    const goesOn = (before.orients || now.orients) && step > 0 && !(isJump && step > lastStep);
    if (!goesOn) run = undefined;
    else run ??= { setOff: before.orients ? { time: times[index - 1]!, heading: before.heading } : undefined };
    const isHeaded = run && !isJump && before.orients && (x !== 0 || z !== 0);
    heading.push(isHeaded ? { x, z, setOff: run!.setOff } : undefined);
    headed.push(isHeaded ? index : headed[index - 1]!);
    lastStep = step;
  }
  return { times, distance, heading, headed };
}

function sampleTimes(length: number, extra: readonly number[], { from, to }: { from: number; to: number }): number[] {
  const rate = samplesPerSecond(length);
  const times = new Set([0, wholeMicroseconds(length)]);
  const last = Math.min(Math.floor(length * rate), Math.ceil(Math.min(to, length) * rate));
  for (let index = Math.max(0, Math.floor(from * rate)); index <= last; index += 1) {
    times.add(wholeMicroseconds(index / rate));
  }
  for (const time of extra) if (time > 0 && time <= length) times.add(wholeMicroseconds(time));
  return [...times].sort((a, b) => a - b);
}

/** When the curve's loops take the model back. Loops too short for the table count as still. */
function travelResets(curve: PlayedCurve, most: number, playsLoops: boolean): TravelReset[] {
  const shortest = 1 / samplesPerSecond(most);
  const { until = Infinity } = curve;
  const played = playsLoops ? curve.playedLoop : undefined;
  const own = presentationAnimationCurveLoop(curve);
  const jumps: number[] = [];
  if (own?.mode === 'repeat' && own.end - own.start >= shortest) {
    const end = Math.min(most, played?.end ?? Infinity, until);
    for (let time = own.end; time < end; time += own.end - own.start) jumps.push(wholeMicroseconds(time));
  }
  const resets = jumps.map((time) => ({ time, landed: false }));
  if (!played || played.end - played.start < shortest) return resets;

  const repeated = jumps.filter((time) => time >= played.start);
  const length = played.end - played.start;
  for (let round = played.end; round <= most + 1e-9; round += length) {
    resets.push({ time: wholeMicroseconds(round), landed: round !== played.end });
    for (const jump of repeated) {
      const time = wholeMicroseconds(jump + round - played.start);
      if (time <= most) resets.push({ time, landed: false });
    }
  }
  return resets;
}

// All clicks

export interface TravelClick {
  readonly id: string;
  readonly pass: number;
  readonly repeat: number;
  readonly loopStart?: number;
  /** Of the loops that go on while the show waits. */
  readonly period?: number;
  readonly table: TravelTable;
  /** The way without what goes on; only where something does. */
  readonly settled?: () => TravelTable;
}

/** The index of a click, and the seconds on its clock. */
export interface TravelMoment {
  readonly step: number;
  readonly time: number;
}

interface Standing {
  readonly pass: number;
  readonly repeat: number;
  readonly loopStart?: number | undefined;
  readonly period?: number | undefined;
  readonly facing: TravelTable;
  readonly time: number;
}

/** Samples the model's way at a time of a click. */
export type TravelSampler = (click: number, time: number, mode: TravelMode) => TravelSample;

/** The curves of the clicks are those of the model. */
export function travelTimeline(clicks: readonly PlayedStep[], sampler: TravelSampler): TravelTimeline {
  return new TravelTimeline(clicks.map((step, index) => travelClick(step, index, sampler)));
}

function travelClick(step: PlayedStep, index: number, sampler: TravelSampler): TravelClick {
  const { id, pass, repeatCount: repeat = 1, loopStart, curves } = step;
  const moving = curves.filter(({ target }) => target.parameter.startsWith('position.'));
  const loops = moving.flatMap(({ playedLoop }) =>
    playedLoop && playedLoop.end > playedLoop.start ? [playedLoop.end - playedLoop.start] : [],
  );
  const period = loops.length > 0 ? (presentationSharedLoopPeriod(loops) ?? largest(loops)) : 0;
  const length = pass + period;
  const keyframeTimes = curves.flatMap(({ from = 0, keyframes }) => [
    from,
    ...keyframes.flatMap(({ time, start = time, interrupted }) => [time, start, interrupted?.end ?? time]),
  ]);
  const goesOn = moving.some((curve) => curve.playedLoop !== undefined || curve.loop !== undefined);
  const ends = moving.flatMap(({ keyframes }) =>
    keyframes.map(({ time, interrupted }) => Math.max(time, interrupted?.end ?? 0)),
  );
  const from = moving.length > 0 ? smallest(moving.map((curve) => curve.from ?? 0)) : Infinity;
  const span = { from, to: goesOn ? Infinity : largest(ends, from) };
  const tableOf = (seconds: number, mode: TravelMode) =>
    travelTable(seconds, [...keyframeTimes, pass], (time) => sampler(index, time, mode), {
      resets: moving.flatMap((curve) => travelResets(curve, seconds, mode === 'running')),
      moving: span,
    });
  return {
    id,
    pass,
    repeat,
    ...(loopStart !== undefined && { loopStart }),
    ...(period > 0 && { period }),
    table: tableOf(length, 'running'),
    ...(curves.some(({ playedLoop }) => playedLoop) && { settled: lazily(() => tableOf(pass, 'settled')) }),
  };
}

export class TravelTimeline {
  readonly clicks: readonly TravelClick[];

  constructor(clicks: readonly TravelClick[]) {
    this.clicks = clicks;
  }

  /** The distance in one click from its start to a time. */
  within({ table, pass, repeat, loopStart, period }: TravelClick, time: number): number {
    const until = (at: number) => distanceAt(table, at);
    if (period !== undefined) {
      if (time <= pass) return until(time);
      const [rounds, rest] = rounded(time - pass, period);
      return until(pass) + rounds * (until(pass + period) - until(pass)) + until(pass + rest) - until(pass);
    }
    const whole = until(pass);
    const end = pass * repeat;
    if (time < end) {
      const [plays, rest] = rounded(time, pass);
      return plays * whole + until(rest);
    }
    if (loopStart === undefined || loopStart >= pass) return repeat * whole;
    const [rounds, rest] = rounded(time - end, pass - loopStart);
    const before = until(loopStart);
    return repeat * whole + rounds * (whole - before) + until(loopStart + rest) - before;
  }

  /** When the click's way is over, the show's wait included where it goes on through that. */
  end({ id, pass, repeat, loopStart, period }: TravelClick, waits: Waits = {}): number {
    const goesOn = period !== undefined || (loopStart !== undefined && loopStart < pass);
    return pass * repeat + (goesOn ? (ownEntry(waits, id) ?? 0) : 0);
  }

  clockAt({ pass, repeat }: TravelClick, { time }: TravelMoment, settled: boolean): number {
    return settled ? Math.min(time, pass * repeat) : time;
  }

  between(from: TravelMoment, to: TravelMoment, waits: Waits = {}, settled = false): number {
    let sum = 0;
    for (let index = Math.max(0, from.step); index <= to.step; index += 1) {
      const click = this.clicks[index]!;
      const end = index === to.step ? this.clockAt(click, to, settled) : this.end(click, waits);
      const start = index === from.step ? Math.min(from.time, end) : 0;
      sum += this.within(click, end) - this.within(click, start);
    }
    return sum;
  }

  /** Which of a click's tables tells how the model stands, and at what time of it. */
  standing(index: number, moment: TravelMoment, settled: boolean): Standing {
    const click = this.clicks[index]!;
    const { pass, repeat, loopStart, period, table } = click;
    const isCurrent = index === moment.step;
    if (click.settled && (settled || !isCurrent)) {
      const time = isCurrent ? Math.min(moment.time, pass) : pass;
      return { pass, repeat: 1, facing: click.settled(), time };
    }
    const time = isCurrent ? this.clockAt(click, moment, settled) : pass * repeat;
    return { pass, repeat, loopStart, period, facing: table, time };
  }

  /** The way the model went last, and the click in which it did. */
  heading(moment: TravelMoment, settled = false): (TravelHeading & { readonly click: number }) | undefined {
    for (let click = moment.step; click >= 0; click -= 1) {
      const heading = headingIn(this.standing(click, moment, settled));
      if (heading) return { ...heading, click };
    }
    return undefined;
  }
}

function headingIn({ pass, repeat, loopStart, period, facing, time }: Standing): TravelHeading | undefined {
  const { times, headed, heading } = facing;
  const end = pass * repeat;
  let at = pass;
  /** What was before belongs to the round before. */
  let floor: number | undefined;
  if (period !== undefined) {
    at = time <= pass ? time : pass + rounded(time - pass, period)[1];
  } else if (time < end) {
    const [plays, rest] = rounded(time, pass);
    at = rest;
    if (plays > 0) floor = 0;
  } else if (time > end && loopStart !== undefined && loopStart < pass) {
    at = loopStart + rounded(time - end, pass - loopStart)[1];
    floor = loopStart;
  }
  const last = headed[sampleBefore(times, at)] ?? -1;
  if (last >= 0 && (floor === undefined || times[last]! > floor)) return heading[last];
  const latest = headed.at(-1) ?? -1;
  return floor !== undefined && latest >= 0 ? heading[latest] : undefined;
}

/** The whole rounds in a time, and what is left of it. */
function rounded(time: number, length: number): readonly [rounds: number, rest: number] {
  const rounds = Math.floor(time / length);
  return [rounds, clamp(time - rounds * length, 0, length)];
}

/** The index of the last sample at or before the time. */
function sampleBefore(times: readonly number[], time: number): number {
  return partitionPoint(0, times.length, (index) => times[index]! <= time) - 1;
}

function distanceAt({ times, distance }: TravelTable, time: number): number {
  const index = sampleBefore(times, time);
  if (index < 0) return 0;
  const [start, end] = [times[index]!, times[index + 1]];
  if (end === undefined) return distance[index]!;
  return lerp(distance[index]!, distance[index + 1]!, (time - start) / (end - start));
}
