/**
 * What a slide does while a show waits for the next click: it stays still, or repeats a loop. The 3D layer is shown as
 * videos that were rendered ahead, so a loop needs a period in whole frames that fits all that goes on. Where none does,
 * the slide stays still and says why.
 */
import { largest } from '../../base/numbers/rounding.ts';
import type {
  CueIds,
  PlayedCurve,
  PlayedStep,
  PresentationWaitHold,
  TimingInput,
  WaitTail,
  Waits,
} from '../records.ts';
import { type ClipOccurrence, startedClips, uncovered } from '../sampling/action-clips.ts';
import { playedSlide, type PlayedSlide } from '../sampling/played-slide.ts';
import { clipPlayLength } from '../steps/action-lengths.ts';
import { effectivePresentationStepDuration } from '../steps/clicks.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { presentationSharedLoopPeriod, presentationStepWaitLoopCurves } from '../steps/waiting-loops.ts';
import { slideCamera, type FollowedObjects } from './camera-trail.ts';
import { frameFittedLoopPeriod } from './loop-fitting.ts';

/** What the Actions of a click's models need at its wait. */
export interface ClipWaitFacts {
  /** On the clock of the click: when all that plays once has ended. */
  readonly seconds: number;
  /** Of each Action that repeats. */
  readonly periods: readonly ClipPeriod[];
  /** Why no loop can hold what the Actions do. */
  readonly endless?: PresentationWaitHold;
}

export interface ClipPeriod {
  readonly object: string;
  readonly length: number;
  readonly clip: CueIds;
}

type ClickQuestion<Answer> = (index: number, waits: Waits) => Answer;

/** The waits are those of the clicks before. */
export function waitClipFacts(input: TimingInput, slide: PlayedSlide = slideOf(input)): ClickQuestion<ClipWaitFacts> {
  return (index, waits) => {
    const click = slide.played.steps[index]!;
    const duration = effectivePresentationStepDuration(click);
    const clips = startedClips(slide.played, { index, time: duration }, waits, input.actions);
    if (clips.size === 0) return { seconds: 0, periods: [] };

    const needs = Array.from(clips, ([object, playing]) => clipNeeds(input, object, playing, duration)).flat();
    const loops = presentationStepWaitLoopCurves(click, slide.copyDelays);
    const striding = new Set(needs.flatMap(({ object, strides }) => (strides ? [object] : [])));
    const unknown = needs.find((each) => each.unknown)?.unknown;
    const endless = unknown ?? strideHold(input, click, loops, striding);
    const ends = needs.flatMap((each) => each.ends);
    return {
      seconds: largest(ends, 0),
      periods: needs.flatMap(({ period }) => period ?? []),
      ...(endless && { endless }),
    };
  };
}

/** What an Action that plays on an object needs at the wait. */
interface ClipNeeds {
  readonly object: string;
  /** On the clock of the click: when it has blended in, and when it has ended. */
  readonly ends: readonly number[];
  readonly period?: ClipPeriod;
  /** It keeps step with its model, and stands when that does. */
  readonly strides?: true;
  /** Nobody knows how long it is. */
  readonly unknown?: PresentationWaitHold;
}

/** @param duration of the click */
function clipNeeds(
  { actions, action }: TimingInput,
  object: string,
  playing: readonly ClipOccurrence[],
  duration: number,
): ClipNeeds[] {
  const lasting = new Set(uncovered(playing, ownEntry(actions.channels, object), () => true));
  return playing.map((clip, place) => {
    const { cue, elapsed, blendIn, ids } = clip;
    const after = playing[place + 1];
    const hiddenFrom = lasting.has(clip) || !after ? Infinity : duration + after.blendIn - after.elapsed;
    const ends = blendIn > 0 ? [Math.min(duration + blendIn - elapsed, hiddenFrom)] : [];
    if (cue.stride !== undefined) return { object, ends, strides: true };

    const facts = action(object, cue.action);
    if (!facts) return { object, ends, unknown: { cause: 'action', objectId: object, action: cue.action } };
    const length = clipPlayLength(cue, facts.duration);
    if (cue.loop !== 'repeat') return { object, ends: [...ends, Math.min(duration + length - elapsed, hiddenFrom)] };
    return { object, ends, ...(lasting.has(clip) && length > 0 && { period: { object, length, clip: ids } }) };
  });
}

/** A model that walks on in a loop comes to no rest, and its steps to no period. */
function strideHold(
  { objects }: TimingInput,
  click: PlayedStep,
  loops: readonly PlayedCurve[],
  striding: ReadonlySet<string>,
): PresentationWaitHold | undefined {
  const moving = loops.filter(
    ({ target }) => striding.has(target.objectId) && target.parameter.startsWith('position.'),
  );
  if (moving.length === 0) return undefined;
  const walking = new Set(moving.map(({ target }) => target.objectId));
  const ids = objects.flatMap(({ id }) => (walking.has(id) ? [id] : []));
  return { cause: 'stride', walking: ids, steps: loopingSteps(click, moving) };
}

function slideOf({ animation, objects, actions }: TimingInput): PlayedSlide {
  return playedSlide(animation, objects, actions);
}

/** The steps whose loops move the curves. */
function loopingSteps(click: PlayedStep, curves: readonly PlayedCurve[]): string[] {
  return [...new Set(curves.map(({ playedLoop, member }) => (playedLoop && member) || (click.loopMember ?? click.id)))];
}

// Tails

export interface ClickWait {
  /** On the clock of the click: when everything has ended that ends. */
  readonly seconds: number;
  readonly tail: WaitTail;
}

export interface ClickTrail {
  /** The seconds that a camera which follows adds. */
  readonly extra: number;
  readonly mayLoop: boolean;
  readonly followed: FollowedObjects;
}

/** The waits are those of the clicks before. */
export function waitTails(
  input: TimingInput,
  slide: PlayedSlide = slideOf(input),
): (index: number, waits: Waits, trail: ClickTrail) => ClickWait {
  const factsOf = waitClipFacts(input, slide);
  return (index, waits, trail) => {
    const click = slide.played.steps[index]!;
    const facts = factsOf(index, waits);
    const seconds = Math.max(effectivePresentationStepDuration(click), facts.seconds) + trail.extra;
    const looping = presentationStepWaitLoopCurves(click, slide.copyDelays);
    return { seconds, tail: waitTail(input, click, looping, facts, trail) };
  };
}

function waitTail(
  { objects, scene3d, layer3d, restLoop }: TimingInput,
  click: PlayedStep,
  looping: readonly PlayedCurve[],
  { periods, endless }: ClipWaitFacts,
  { extra, mayLoop, followed: { posed } }: ClickTrail,
): WaitTail {
  const loops = [...new Set(looping.map((curve) => loopLength(click, curve)))];
  const isFollowed = ({ object }: ClipPeriod) => extra > 0 && posed.has(object);
  const followed = periods.filter(isFollowed);
  const others = periods.filter((each) => !isFollowed(each));
  const isFitted = !scene3d || periods.length > 0 || looping.some(({ target }) => scene3d.has(target.objectId));

  if (endless) return { kind: 'still', hold: endless };
  const goesOn = loops.length > 0 || periods.length > 0;
  if (!mayLoop) {
    const camera = slideCamera(objects);
    return { kind: 'still', ...(camera && { hold: { cause: 'camera', objectId: camera.id } }) };
  }
  if (!goesOn) return { kind: 'still' };
  const lengths = { loops, followed: lengthsOf(followed), others: lengthsOf(others) };
  const period = layer3d || isFitted ? frameFittedLoopPeriod(lengths, restLoop) : presentationSharedLoopPeriod(loops);
  if (period !== undefined) return { kind: 'loop', period };
  if (!isFitted) return { kind: 'still' };
  return {
    kind: 'still',
    hold: {
      cause: 'loops',
      clips: followed.map(({ clip }) => clip),
      followed: [...new Set(followed.map(({ object }) => object))],
      looped: [...new Set(looping.map(({ target }) => target.objectId))],
      steps: loopingSteps(click, looping),
    },
  };
}

function loopLength({ pass, loopStart = 0 }: PlayedStep, { playedLoop }: PlayedCurve): number {
  return playedLoop && playedLoop.end > playedLoop.start ? playedLoop.end - playedLoop.start : pass - loopStart;
}

function lengthsOf(periods: readonly ClipPeriod[]): number[] {
  return periods.map(({ length }) => length);
}
