/**
 * What a show needs to know to move on by itself: how long each click lasts, whether it goes on while the show waits, and
 * which sounds play when. Movies and published presentations read it, too.
 */
import { wholeMicroseconds } from '../../base/numbers/rounding.ts';
import { ObjectHierarchy } from '../../objects/hierarchy.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { MediaTrim } from '../../objects/records/property-values.ts';
import type { Transition } from '../../presentation/file/records.ts';
import type { AnimationMoment, PlayedAnimation, PlayedStep, TimeSpan } from '../records.ts';
import { effectivePresentationStepDuration } from '../steps/clicks.ts';
import { presentationStepLatestCueCrossings } from '../steps/cue-crossings.ts';
import { stepSurroundings } from '../steps/step-reach.ts';
import { timingClick } from './timing-plan.ts';
import { playingSpan, visibleLoopPeriod, visibleSpans, type ShowsAt, type SightStep } from './visible-spans.ts';

export type ShowSchedule = readonly SlideSchedule[];

export interface SlideSchedule {
  readonly id?: string;
  /** The first click plays by itself. */
  readonly autoStart?: true;
  /** Of the transition to the next slide, in seconds. */
  readonly transitionDuration: number;
  readonly scroll?: true;
  /** The slide gives way by itself, so many seconds after its last click. */
  readonly automaticTransition?: { readonly delay: number };
  readonly steps: readonly StepSchedule[];
  /** Those that play from when the slide shows, whatever the clicks do. */
  readonly sounds?: readonly SoundSpan[];
}

export interface StepSchedule {
  readonly id: string;
  readonly duration: number;
  /** The click goes on while the show waits. */
  readonly tailLoops?: true;
  /** Those that the click starts, on its clock. */
  readonly sounds?: readonly SoundSpan[];
  /** The same where the show comes to the click once it is over; from its end on. */
  readonly shownSounds?: readonly SoundSpan[];
}

export interface SoundSpan {
  readonly objectId: string;
  readonly start?: number;
  readonly end: number;
}

export interface ScheduledMedia {
  readonly objectId: string;
  readonly autoplay?: boolean;
  /** Of the file, in seconds. */
  readonly duration: number;
  readonly mediaTrim?: MediaTrim;
}

export interface ScheduledSlide {
  readonly id?: string;
  /** As a show plays it: a step for each click. */
  readonly animation?: PlayedAnimation;
  readonly objects: readonly ObjectRecord[];
  readonly transition?: Transition;
  readonly automaticTransition?: { readonly delay: number };
}

export type Visibility = (objectId: string, moment: AnimationMoment) => boolean;

const START: AnimationMoment = { stepId: null, time: 0 };

export function slideShowSchedule(
  slide: ScheduledSlide,
  media: readonly ScheduledMedia[] = [],
  visible: Visibility = () => true,
): SlideSchedule {
  const { id, animation, objects, transition, automaticTransition } = slide;
  const steps = animation?.steps ?? [];
  const { delays } = stepSurroundings(objects, animation?.initial);
  const sights = media.length > 0 ? sightSteps(objects, steps) : () => [];
  const sound = new Map(media.map((each) => [each.objectId, { ...each, seconds: playingSeconds(each) }]));
  const playsItself = media.filter(({ autoplay, duration }) => autoplay && duration > 0);
  const appears = new Map<PlayedStep, [string, number][]>();
  for (const { objectId } of playsItself) {
    if (visible(objectId, START)) continue;
    const first = firstSight(steps, sights(objectId), (step, time) => visible(objectId, runningAt(step, time)));
    if (first) appears.set(first.step, [...(appears.get(first.step) ?? []), [objectId, first.time]]);
  }

  const stepSchedules = steps.map((step, index): StepSchedule => {
    const { length, tailLoops } = timingClick(step, delays);
    const started = latestStarts(step, appears.get(step) ?? []);
    const spansFrom = (startOf: (time: number) => number) =>
      Array.from(started, ([objectId, time]): SoundSpan[] => {
        const seconds = sound.get(objectId)?.seconds ?? 0;
        if (seconds <= 0) return [];
        const from = startOf(time);
        const shows: ShowsAt = (at) => visible(objectId, runningAt(step, at));
        const span = playingSpan(sights(objectId)[index]!, from, seconds, shows);
        return span ? [soundSpan(objectId, span)] : [];
      }).flat();
    const sounds = spansFrom((time) => time);
    const shownSounds = spansFrom(() => length).map(({ objectId, start = 0, end }) => {
      return soundSpan(objectId, { start: start - length, end: end - length });
    });
    return {
      id: step.id,
      duration: length,
      ...(tailLoops && { tailLoops }),
      ...(sounds.length > 0 && { sounds }),
      ...(shownSounds.length > 0 && { shownSounds }),
    };
  });

  const sounds = playsItself.flatMap(({ objectId }) => {
    const end = wholeMicroseconds(sound.get(objectId)!.seconds);
    const lasts = () => showsInTheEnd(steps.at(-1), sights(objectId).at(-1), (at) => visible(objectId, at));
    return end > 0 && visible(objectId, START) && lasts() ? [{ objectId, end }] : [];
  });
  return {
    ...(id !== undefined && { id }),
    ...(animation?.autoStart && { autoStart: true }),
    transitionDuration: transition && transition.type !== 'none' ? transition.duration : 0,
    ...(transition?.type === 'scroll' && { scroll: true }),
    ...(automaticTransition && { automaticTransition: { delay: automaticTransition.delay } }),
    steps: stepSchedules,
    ...(sounds.length > 0 && { sounds }),
  };
}

function playingSeconds({ duration, mediaTrim }: ScheduledMedia): number {
  const { start = 0, end = duration } = mediaTrim ?? {};
  return Math.max(0, Math.min(end, duration) - start);
}

function runningAt({ id }: PlayedStep, time: number): AnimationMoment {
  return { stepId: id, time: wholeMicroseconds(time), running: true };
}

function soundSpan(objectId: string, { start, end }: TimeSpan): SoundSpan {
  const from = wholeMicroseconds(start);
  return { objectId, ...(from > 0 && { start: from }), end: wholeMicroseconds(end) };
}

/** The clicks with only those curves that change the sight of the object or of a group around it. */
function sightSteps(
  objects: readonly ObjectRecord[],
  steps: readonly PlayedStep[],
): (objectId: string) => readonly SightStep[] {
  const hierarchy = new ObjectHierarchy(objects);
  const found = new Map<string, readonly SightStep[]>();
  const changing = steps.map((step) => ({
    ...step,
    curves: step.curves.filter(({ target }) => target.parameter === 'visible'),
  }));
  return (objectId) => {
    let own = found.get(objectId);
    if (!own) {
      const ids = new Set([objectId, ...hierarchy.ancestorChain(objectId).map(({ id }) => id)]);
      own = changing.map((step) => ({ ...step, curves: step.curves.filter(({ target }) => ids.has(target.objectId)) }));
      found.set(objectId, own);
    }
    return own;
  };
}

/** Where an object that is hidden at first comes into sight. */
function firstSight(
  steps: readonly PlayedStep[],
  sights: readonly SightStep[],
  shows: (step: PlayedStep, time: number) => boolean,
): { readonly step: PlayedStep; readonly time: number } | undefined {
  for (const [index, step] of steps.entries()) {
    const end = effectivePresentationStepDuration(step);
    const [first] = visibleSpans(sights[index]!, 0, Math.min(end, step.pass), (time) => shows(step, time));
    if (first) return { step, time: first.start };
    if (shows(step, end)) return { step, time: end };
  }
  return undefined;
}

/** When the click starts each sound or video, those that appear in it included. */
function latestStarts(step: PlayedStep, appearing: readonly [string, number][]): ReadonlyMap<string, number> {
  const starts = new Map<string, number>();
  const start = (objectId: string, time: number) => starts.set(objectId, Math.max(time, starts.get(objectId) ?? 0));
  for (const { cue, pass, time } of presentationStepLatestCueCrossings(
    step,
    -1,
    effectivePresentationStepDuration(step),
  )) {
    if (cue.type === 'play') start(cue.object, wholeMicroseconds(pass * step.pass + time));
  }
  for (const [objectId, time] of appearing) start(objectId, time);
  return starts;
}

function showsInTheEnd(
  step: PlayedStep | undefined,
  sight: SightStep | undefined,
  shows: (moment: AnimationMoment) => boolean,
): boolean {
  if (!step || !sight) return true;
  const end = effectivePresentationStepDuration(step);
  const period = visibleLoopPeriod(sight);
  if (period === undefined) return shows(runningAt(step, end));
  return visibleSpans(sight, end, end + period, (time) => shows(runningAt(step, time))).length > 0;
}
