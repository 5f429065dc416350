/**
 * When the sounds and videos of a movie play, as a show would play them: by themselves once their slide has come, or from
 * the cues of its steps. A medium stands still while its object is hidden.
 */
import type { TimeSpan } from '@velmora/core/animation/records';
import { playedSlide } from '@velmora/core/animation/sampling/played-slide';
import { effectivePresentationStepDuration } from '@velmora/core/animation/steps/clicks';
import { presentationStepCueCrossings } from '@velmora/core/animation/steps/cue-crossings';
import { partitionPoint } from '@velmora/core/base/data/lists';
import { clamp, wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import type { Resumable } from '@velmora/core/base/resumable';
import type { PlayedMedium, SlideMovie, SlideSound } from '../show/played-media.ts';
import { sampledParts, showsObject } from '../show/sampled-part.ts';
import type { SlideToSchedule } from '../show/schedule-slides.ts';
import { frameSeconds, movieFrameAt } from './movie-clock.ts';
import { movieMomentAt, type MovieTimeline, type SlideSpan } from './movie-timeline.ts';

export type SoundingMedium = SlideSound | SlideMovie;

/** Times are in seconds of the movie. */
export interface PlayStart {
  readonly item: SoundingMedium;
  /** Absent for what plays by itself. */
  readonly stepId?: string;
  readonly start: number;
}

export interface MediaPlay extends PlayStart {
  /** The next play of the same object, or the end of the slide. */
  readonly end: number;
  /** When it runs in between, one after the other. */
  readonly intervals: readonly TimeSpan[];
  /** How loud it is from when on. */
  readonly volumes: readonly VolumeChange[];
}

export interface VolumeChange {
  readonly at: number;
  readonly volume: number;
}

const isSounding = (medium: PlayedMedium): medium is SoundingMedium => medium.kind !== 'gif';

/** In the order of the steps. A cue that comes again starts its medium anew. */
function mediaPlayStarts({ media = [], animationScene }: SlideToSchedule, span: SlideSpan): readonly PlayStart[] {
  const sounding = media.filter(isSounding);
  const alone = sounding.flatMap((item): PlayStart[] =>
    item.autoplay ? [{ item, start: item.startsHidden ? span.start : span.transitionEnd }] : [],
  );
  const waiting = new Map(sounding.filter(({ autoplay }) => !autoplay).map((item) => [item.objectId, item]));
  if (!animationScene || waiting.size === 0) return alone;

  const { animation, objects, actions } = animationScene;
  const clicks = new Map(playedSlide(animation, objects, actions).played.steps.map((click) => [click.id, click]));
  const cued = span.steps.flatMap(({ stepId, start, until }) => {
    const click = clicks.get(stepId);
    if (!click) return [];
    const plays = { ...click, cues: (click.cues ?? []).filter(({ cue }) => cue.type === 'play') };
    const last = Math.min(effectivePresentationStepDuration(click), until - start);
    return presentationStepCueCrossings(plays, -1, last).flatMap(({ cue, pass, time }): PlayStart[] => {
      const item = cue.type === 'play' ? waiting.get(cue.object) : undefined;
      return item ? [{ item, stepId, start: wholeMicroseconds(start + pass * click.pass + time) }] : [];
    });
  });
  return [...alone, ...cued];
}

/** All plays of a slide, whose sight and loudness are looked at frame by frame while they can change. */
export function* mediaPlays(
  slide: SlideToSchedule,
  timeline: Pick<MovieTimeline, 'states' | 'schedule'>,
  span: SlideSpan,
): Resumable<readonly MediaPlay[]> {
  const starts = mediaPlayStarts(slide, span);
  const partOf = slide.animationScene && sampledParts(slide.animationScene, 'visible', 'volume');
  const plays: MediaPlay[] = [];
  for (const [index, play] of starts.entries()) {
    const { item, start } = play;
    const next = starts.find((other, at) => at > index && other.item === item && other.start >= start);
    const end = Math.min(next?.start ?? span.end, span.end);
    if (end <= start) continue;
    const part = partOf?.(item.objectId);
    const levels: Level[] = [];
    for (const at of part?.moves ? timesOfChange(span, start, end) : [start]) {
      yield;
      levels.push({ at, ...levelAt(part, item, timeline, at) });
    }
    plays.push({ ...play, end, intervals: runningSpans(levels, end), volumes: volumeChanges(levels) });
  }
  return plays;
}

interface Level {
  readonly at: number;
  readonly volume: number;
  readonly shows: boolean;
}

function levelAt(
  part: ReturnType<ReturnType<typeof sampledParts>> | undefined,
  { objectId, volume: usual }: SoundingMedium,
  timeline: Pick<MovieTimeline, 'states' | 'schedule'>,
  at: number,
): Omit<Level, 'at'> {
  if (!part) return { volume: usual, shows: true };
  const sample = part.at(movieMomentAt(timeline, at).moment);
  const volume = sample.value({ objectId, parameter: 'volume' });
  return { volume: clamp(typeof volume === 'number' ? volume : usual, 0, 1), shows: showsObject(sample) };
}

/** The start, and every frame of the steps that play meanwhile. */
function* timesOfChange({ steps }: SlideSpan, start: number, end: number): Generator<number> {
  yield start;
  for (const step of steps) {
    const last = Math.min(end, step.tailLoops ? step.until : step.start + step.duration + frameSeconds(1));
    for (let frame = movieFrameAt(Math.max(start, step.start)); frameSeconds(frame) < last; frame += 1) {
      if (frameSeconds(frame) > start) yield frameSeconds(frame);
    }
  }
}

function runningSpans(levels: readonly Level[], end: number): readonly TimeSpan[] {
  const spans: TimeSpan[] = [];
  for (const [index, { at, shows }] of levels.entries()) {
    if (!shows) continue;
    const until = levels[index + 1]?.at ?? end;
    const last = spans.at(-1);
    if (last?.end === at) spans[spans.length - 1] = { ...last, end: until };
    else spans.push({ start: at, end: until });
  }
  return spans;
}

function volumeChanges(levels: readonly Level[]): readonly VolumeChange[] {
  return levels.flatMap(({ at, volume }, index) => (levels[index - 1]?.volume === volume ? [] : [{ at, volume }]));
}

// The clock of a medium

/** How long it has played, breaks left out. */
function keptTime(intervals: readonly TimeSpan[], seconds: number): number {
  const begun = partitionPoint(0, intervals.length, (index) => intervals[index]!.start <= seconds);
  const whole = intervals.slice(0, Math.max(0, begun - 1)).reduce((sum, { start, end }) => sum + end - start, 0);
  const current = intervals[begun - 1];
  return current ? wholeMicroseconds(whole + Math.min(seconds, current.end) - current.start) : 0;
}

/** From a time of the movie to that of the medium's part, or null before it plays. */
export function keptTimeClock(
  intervals: readonly TimeSpan[],
  length: number,
  loops: boolean,
): (seconds: number) => number | null {
  return (seconds) => {
    const [first] = intervals;
    if (!first || seconds < first.start) return null;
    const played = keptTime(intervals, seconds);
    return loops && length > 0 ? wholeMicroseconds(played % length) : Math.min(played, length);
  };
}
