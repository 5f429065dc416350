/**
 * How far a step reaches: to its last keyframe, cue or effect, and further where repeated copies follow later, where
 * paragraphs take their time to come in, and where models finish their Actions.
 */
import { MAX_PRESENTATION_ANIMATION_TIME } from '../../base/limits.ts';
import { largest, wholeMicroseconds } from '../../base/numbers/rounding.ts';
import { slideRepeaters } from '../../objects/geometry/derived-limit.ts';
import { longestCopyDelay } from '../../objects/geometry/repeaters.ts';
import { ObjectHierarchy } from '../../objects/hierarchy.ts';
import { TEXT_MOTION_DEFAULTS } from '../../objects/motion-defaults.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { ActionLengths, InitialValue, PresentationStep, StepEffect } from '../records.ts';
import { effectivePresentationAnimationKeyframes } from '../values/curve-keyframes.ts';
import { NO_ACTIONS, stepClipEnds } from './action-lengths.ts';

type StepContent = Pick<PresentationStep, 'curves' | 'cues' | 'effects'> &
  Partial<Pick<PresentationStep, 'minDuration'>>;

// Effects

/** Whether the effect happens at one instant. */
function isHeldEffect({ effect }: Pick<StepEffect, 'effect'>): boolean {
  return effect === 'appear' || effect === 'disappear';
}

export function effectEnd(effect: Pick<StepEffect, 'effect' | 'delay' | 'duration'>): number {
  const { delay = 0, duration } = effect;
  return isHeldEffect(effect) ? delay : wholeMicroseconds(delay + duration);
}

// Lengths

/** One play of the step by its own content. */
export function presentationStepOwnLength({ curves, cues = [], effects = [], minDuration = 0 }: StepContent): number {
  return withinLongest(
    largest([
      minDuration,
      ...curves.map((curve) => effectivePresentationAnimationKeyframes(curve).at(-1)?.time ?? 0),
      ...cues.map(({ time }) => time),
      ...effects.map(effectEnd),
    ]),
  );
}

/** How much later than an object the last of its repeated copies plays, by the id of the object. */
export type CopyDelays = ReadonlyMap<string, number>;

/** The same until the last copy of each object has done what the object does. */
function presentationStepDelayedLength(step: StepContent, delays: CopyDelays): number {
  const length = presentationStepOwnLength(step);
  if (delays.size === 0) return length;
  const { curves, effects = [] } = step;
  const ends = [
    ...curves.map((curve) => {
      const delay = delays.get(curve.target.objectId);
      const last = effectivePresentationAnimationKeyframes(curve).at(-1);
      return delay && last ? withinLongest(last.time + delay) : 0;
    }),
    ...effects.map((effect) => {
      const delay = delays.get(effect.objectId);
      return delay ? withinLongest(effectEnd(effect) + delay) : 0;
    }),
  ];
  return largest(ends, length);
}

/** What the length of a step depends on besides its own records. */
export interface StepSurroundings {
  readonly delays: CopyDelays;
  /** The seconds that one paragraph of the object takes to come in. */
  readonly paragraphSeconds: (objectId: string) => number;
  readonly actions: ActionLengths;
}

export function stepSurroundings(
  objects: readonly ObjectRecord[],
  initial: readonly InitialValue[] = [],
  actions: ActionLengths = NO_ACTIONS,
): StepSurroundings {
  return { delays: copyDelays(objects), paragraphSeconds: paragraphDurations(objects, initial), actions };
}

/** One play of the step, until everything that it starts has ended. */
export function presentationStepReach(step: StepContent, surroundings: StepSurroundings): number {
  const { delays, paragraphSeconds, actions } = surroundings;
  const { cues = [] } = step;
  const paragraphs = cues.map(({ time, cue }) =>
    cue.type === 'paragraph' ? withinLongest(time + paragraphSeconds(cue.object)) : 0,
  );
  const clips = actions === NO_ACTIONS ? [] : [...stepClipEnds(step, actions).values()].map(withinLongest);
  return largest([...paragraphs, ...clips], presentationStepDelayedLength(step, delays));
}

/** Paragraphs of a text on a path come in with the text, whose motion then has no paragraphs. */
export function paragraphDurations(
  objects: readonly ObjectRecord[],
  initial: readonly InitialValue[] = [],
): (objectId: string) => number {
  const durations = new Map(
    objects.flatMap((object) => {
      const enter = 'enter' in object ? object.enter : undefined;
      if (!enter?.delivery || deliveryOnPath(object, initial)) return [];
      return [[object.id, enter.duration ?? TEXT_MOTION_DEFAULTS.duration] as const];
    }),
  );
  return (objectId) => durations.get(objectId) ?? 0;
}

/** Whether the object delivers its paragraphs one by one although its words run on a path when the slide starts. */
export function deliveryOnPath(object: ObjectRecord, initial: readonly InitialValue[]): boolean {
  return 'enter' in object && object.enter?.delivery !== undefined && startsOnPath(object, initial);
}

/** Whether its words run on a path when the slide starts. Those are one line. */
export function startsOnPath(object: ObjectRecord, initial: readonly InitialValue[]): boolean {
  const first = initial.find(({ target }) => target.objectId === object.id && target.parameter === 'textPath');
  return Boolean(first ? first.value : 'textPath' in object && object.textPath);
}

/** An object inside of repeated groups waits for the copies of each. */
function copyDelays(objects: readonly ObjectRecord[]): CopyDelays {
  const { repeaters } = slideRepeaters(objects);
  if (repeaters.size === 0) return NO_DELAYS;
  const hierarchy = new ObjectHierarchy(objects);
  const ownDelay = (id: string) => {
    const repeater = repeaters.get(id);
    return repeater ? longestCopyDelay(repeater) : 0;
  };
  const delays = objects.map(({ id }): [string, number] => {
    const groups = hierarchy.ancestorChain(id);
    return [id, groups.reduce((sum, group) => sum + ownDelay(group.id), ownDelay(id))];
  });
  return new Map(delays.filter(([, delay]) => delay > 0));
}

const NO_DELAYS: CopyDelays = new Map();

function withinLongest(seconds: number): number {
  return wholeMicroseconds(Math.min(MAX_PRESENTATION_ANIMATION_TIME, seconds));
}
