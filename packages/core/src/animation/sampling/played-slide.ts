/**
 * A slide's animation in the form in which it is sampled: by click, and within a click by object.
 *
 * What one object does depends on nothing that others do. So every question about a moment is asked object by object,
 * and an edit of one object leaves all that was worked out for the others.
 */
import { Carried } from '../../base/caches/carried.ts';
import { appendTo } from '../../base/data/lists.ts';
import { clamp, wholeMicroseconds } from '../../base/numbers/rounding.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type {
  ActionLengths,
  AnimationMoment,
  InitialValue,
  PlayedAnimation,
  PlayedCurve,
  PlayedStep,
  PresentationAnimation,
  TimedAnimation,
} from '../records.ts';
import {
  animationClicks,
  effectivePresentationStepDuration,
  mergeMemberSteps,
  timedPresentationAnimation,
} from '../steps/clicks.ts';
import { presentationStepByComponents } from '../steps/point-curves.ts';
import { stepSurroundings, type CopyDelays } from '../steps/step-reach.ts';
import { presentationStepLocalTime, presentationStepWrappedSpan, type WrappedSpan } from '../steps/waiting-loops.ts';

export interface PlayedSlide {
  readonly timed: TimedAnimation;
  /** Points are moved by their axes. */
  readonly played: PlayedAnimation;
  /** By the id of the step: its click, and when it starts there. */
  readonly places: ReadonlyMap<string, StepPlace>;
  /** By the id of the object. */
  readonly parts: ReadonlyMap<string, ObjectPart>;
  readonly copyDelays: CopyDelays;
}

export interface StepPlace {
  readonly click: number;
  readonly start: number;
}

/** All that an animation does with one object. */
export interface ObjectPart {
  readonly initial: readonly InitialValue[];
  /** The clicks that move the object, in their order. */
  readonly clicks: readonly ClickPart[];
}

export interface ClickPart {
  readonly click: number;
  /** The length of one play of the click. */
  readonly pass: number;
  readonly curves: readonly PlayedCurve[];
}

interface KeptSlide {
  readonly objects: readonly ObjectRecord[];
  readonly actions: ActionLengths;
  readonly slide: PlayedSlide;
}

const playedSlides = new Carried<PresentationAnimation, KeptSlide>();

/** Made anew only for another animation, or when something changed on an object that decides how long steps take. */
export function playedSlide(
  animation: PresentationAnimation,
  objects: readonly ObjectRecord[],
  actions: ActionLengths,
): PlayedSlide {
  const last = playedSlides.get(animation);
  const isSame = last?.actions.key === actions.key && takeTheSameTime(last.objects, objects);
  const slide = isSame ? last.slide : newPlayedSlide(animation, objects, actions);
  if (last?.objects !== objects || !isSame) playedSlides.set(animation, { objects, actions, slide });
  return slide;
}

const TIMING = ['id', 'parent', 'repeater', 'enter', 'textPath'] as const;

function takeTheSameTime(before: readonly ObjectRecord[], after: readonly ObjectRecord[]): boolean {
  if (before === after) return true;
  return (
    before.length === after.length &&
    before.every((object, index) => {
      const other = after[index]!;
      return object === other || TIMING.every((name) => object[name as 'id'] === other[name as 'id']);
    })
  );
}

function newPlayedSlide(
  animation: PresentationAnimation,
  objects: readonly ObjectRecord[],
  actions: ActionLengths,
): PlayedSlide {
  const byAxes = { ...animation, steps: animation.steps.map(presentationStepByComponents) };
  const timed = timedPresentationAnimation(byAxes, objects, actions);
  const clicks = animationClicks(timed.steps);
  const played: PlayedAnimation = { ...timed, steps: clicks.map(mergeMemberSteps) };
  const places = clicks.flatMap(({ members }, click) =>
    members.map(({ step, start }) => [step.id, { click, start }] as const),
  );
  return {
    timed,
    played,
    places: new Map(places),
    parts: objectParts(played),
    copyDelays: stepSurroundings(objects, animation.initial, actions).delays,
  };
}

function objectParts({ initial = [], steps }: PlayedAnimation): ReadonlyMap<string, ObjectPart> {
  type Part = { initial: InitialValue[]; clicks: ClickPart[] };
  const parts = new Map<string, Part>();
  const partOf = (id: string) => {
    let part = parts.get(id);
    if (!part) parts.set(id, (part = { initial: [], clicks: [] }));
    return part;
  };
  for (const value of initial) partOf(value.target.objectId).initial.push(value);
  for (const [click, { curves, pass }] of steps.entries()) {
    const byObject = new Map<string, PlayedCurve[]>();
    for (const curve of curves) if (curve.keyframes.length > 0) appendTo(byObject, curve.target.objectId, curve);
    for (const [id, own] of byObject) partOf(id).clicks.push({ click, pass, curves: own });
  }
  return parts;
}

// Moments

/** Whether what goes on past the end of a click counts. Absent: as the moment itself says. */
export type TravelMode = 'running' | 'settled';

/** A moment on the clock of its click. */
export interface PlayedMoment {
  /** -1 for the slide's Start. */
  readonly click: number;
  /** Absent at the Start. */
  readonly step?: PlayedStep;
  readonly time: number;
  /** How much earlier the moment that was asked for begins to count: its step may start within the click. */
  readonly offset: number;
  /** When the click ends. */
  readonly end: number;
  /** The click is over, and what it would repeat stands still. */
  readonly settled: boolean;
  /** Steps of the click that would begin just now, and haven't. */
  readonly ahead?: ReadonlySet<string>;
}

const START: PlayedMoment = { click: -1, time: 0, offset: 0, end: 0, settled: false };

export function playedMoment(
  slide: PlayedSlide,
  { stepId, time: seconds, running, ended }: AnimationMoment,
  travel?: TravelMode,
): PlayedMoment {
  if (!Number.isFinite(seconds) || seconds < 0) {
    throw new RangeError('Animation sample time must be finite nonnegative seconds');
  }
  if (stepId === null) return START;
  const { places, played } = slide;
  const place = places.get(stepId);
  if (!place) throw new RangeError(`Unknown animation step "${stepId}"`);

  const { click, start: offset } = place;
  const step = played.steps[click]!;
  const end = effectivePresentationStepDuration(step);
  const time = wholeMicroseconds(seconds + offset);
  const settled = travel === 'settled' || (!running && time >= end);
  const ahead = ended && { ahead: stepsAhead(slide, stepId, time) };
  return { click, step, time: running ? time : clamp(time, 0, end), offset, end, settled, ...ahead };
}

/** What starts with a step that takes no time has begun when that ends; what comes after it hasn't. */
function stepsAhead({ places, timed: { steps } }: PlayedSlide, stepId: string, time: number): ReadonlySet<string> {
  const { click } = places.get(stepId)!;
  const place = steps.findIndex(({ id }) => id === stepId);
  const next = steps.findIndex(({ start }, index) => index > place && start !== 'with-previous');
  const later = next < 0 ? [] : steps.slice(next).map(({ id }) => ({ id, ...places.get(id)! }));
  return new Set(later.filter((each) => each.click === click && each.start >= time).map(({ id }) => id));
}

/** A time within one play of a click. */
export interface ClickTime {
  readonly time: number;
  /** What the show's wait repeats, when the time is one of it. */
  readonly wrapped?: WrappedSpan | undefined;
  readonly settled?: boolean;
  readonly ahead?: PlayedMoment['ahead'];
}

/** What the click shows at the moment, so many seconds behind: repeated copies follow what they repeat. */
export function clickTime({ step, time, end, settled, ahead }: PlayedMoment, behind = 0): ClickTime {
  if (!step) return { time: 0 };
  const at = Math.max(0, wholeMicroseconds((settled ? Math.min(time, end) : time) - behind));
  const wrapped = settled ? undefined : presentationStepWrappedSpan(step, at);
  return { time: presentationStepLocalTime(step, at), wrapped, settled, ...(ahead && { ahead }) };
}
