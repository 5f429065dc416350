/**
 * Which Actions play on each model at a moment.
 *
 * Several can at once: one that blends in over those before it, or one that moves other parts of the model than the
 * next. A model that hasn't started any yet already stands as its first one begins.
 */
import { Memo } from '../../base/caches/carried.ts';
import { appendTo } from '../../base/data/lists.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { clamp, largest, wholeMicroseconds } from '../../base/numbers/rounding.ts';
import type { ActionPose } from '../../scene/node-types.ts';
import type {
  ActionChannels,
  ActionLengths,
  AnimationMoment,
  ClipCue,
  CueIds,
  PlayedAnimation,
  PlayedStep,
  Waits,
} from '../records.ts';
import { NO_ACTIONS } from '../steps/action-lengths.ts';
import { effectivePresentationStepDuration } from '../steps/clicks.ts';
import { presentationStepCueCrossings, stepCuesClip, type CueCrossing } from '../steps/cue-crossings.ts';

/** One time that a clip was started. */
export interface ClipOccurrence {
  readonly cue: ClipCue;
  readonly ids: CueIds;
  /** The index of its click. */
  readonly step: number;
  /** On the clock of that click. */
  readonly time: number;
  /** Seconds from then to the moment, those that the show waited included. */
  readonly elapsed: number;
  readonly blendIn: number;
  /** It hasn't started yet, and shows as it will begin. */
  readonly held?: true;
}

/** By the id of the object, in the order in which they started. */
export type ClipsAtMoment = ReadonlyMap<string, readonly ClipOccurrence[]>;

const NO_CLIPS: ClipsAtMoment = new Map();
const NO_WAITS: Waits = {};

/** The moment is one of a click; a show's waits are given apart from it, unless the moment holds them. */
export function clipsAtMoment(
  animation: PlayedAnimation,
  moment: Pick<AnimationMoment, 'stepId' | 'time' | 'waited'>,
  waits: Waits = moment.waited ?? NO_WAITS,
  actions: ActionLengths = NO_ACTIONS,
): ClipsAtMoment {
  if (clipSteps.get(animation, stepsWithClips).length === 0) return NO_CLIPS;
  const index = animation.steps.findIndex(({ id }) => id === moment.stepId);
  const fired = firedClips(animation, index, moment.time);

  // How long each click has been over at the moment, from the last one backwards.
  const secondsOf = (place: number) => {
    const step = animation.steps[place]!;
    const played = place === index ? moment.time : effectivePresentationStepDuration(step);
    return played + (ownEntry(waits, step.id) ?? 0);
  };
  const after = new Map<number, number>();
  for (let place = index, sum = 0; place >= 0; place -= 1) after.set(place, (sum += secondsOf(place)));

  const clips = new Map<string, ClipOccurrence[]>();
  for (const [id, occurrences] of fired) {
    const timed = occurrences.map((each) => ({
      ...each,
      elapsed: wholeMicroseconds(after.get(each.step)! - each.time),
    }));
    clips.set(id, uncovered(timed, ownEntry(actions.channels, id)));
  }
  addHeldClips(animation, index, clips);
  return clips;
}

const clipSteps = new Memo<PlayedAnimation, readonly number[]>();

function stepsWithClips({ steps }: PlayedAnimation): readonly number[] {
  return steps.flatMap((step, index) => (stepCuesClip(step) ? [index] : []));
}

/** The clips that have started by the time of a click, with nothing elapsed yet. */
export function firedClips(animation: PlayedAnimation, index: number, time: number): Map<string, ClipOccurrence[]> {
  const fired = new Map<string, ClipOccurrence[]>();
  for (const place of clipSteps.get(animation, stepsWithClips)) {
    if (place > index) break;
    const step = animation.steps[place]!;
    const duration = effectivePresentationStepDuration(step);
    const end = place === index ? time : duration;
    const blends = (step.cues ?? []).map(({ cue }) => (cue.type === 'clip' ? (cue.blendIn ?? 0) : 0));
    // Whatever was started before the last two plays can't show any more.
    const after = step.pass > 0 ? Math.max(-1, Math.min(end, duration) - 2 * step.pass - largest(blends, 0)) : -1;
    for (const crossing of presentationStepCueCrossings(step, after, end)) {
      const { cue } = crossing;
      if (cue.type === 'clip') appendTo(fired, cue.object, occurrenceOf(crossing, cue, step, place));
    }
  }
  return fired;
}

function occurrenceOf(
  { id, ids, time, pass }: CueCrossing,
  cue: ClipCue,
  step: PlayedStep,
  place: number,
): ClipOccurrence {
  return {
    cue,
    ids: ids ?? { stepId: step.id, cueId: id },
    step: place,
    time: wholeMicroseconds(pass * step.pass + time),
    elapsed: 0,
    blendIn: cue.blendIn ?? 0,
  };
}

/** For objects that have no clip yet, those that they will begin with. */
export function addHeldClips(animation: PlayedAnimation, index: number, clips: Map<string, ClipOccurrence[]>): void {
  for (const place of clipSteps.get(animation, stepsWithClips)) {
    if (place < index) continue;
    const step = animation.steps[place]!;
    const firstPlay = Math.min(effectivePresentationStepDuration(step), step.pass);
    for (const crossing of presentationStepCueCrossings(step, -1, firstPlay)) {
      const { cue } = crossing;
      if (cue.type !== 'clip') continue;
      const occurrence = occurrenceOf(crossing, cue, step, place);
      const first = clips.get(cue.object)?.[0];
      const joinsFirst = first?.held && first.step === place && first.time === occurrence.time;
      if (!first || joinsFirst) appendTo(clips, cue.object, { ...occurrence, held: true });
    }
  }
}

/** Without the clips of which nothing shows through those that came after them. */
function uncovered(occurrences: ClipOccurrence[], channels: ActionChannels | undefined): ClipOccurrence[] {
  const covered = new Set<number>();
  let isAllCovered = false;
  const shown = occurrences.toReversed().filter(({ cue, elapsed, blendIn }) => {
    const driven = channels && ownEntry(channels.keyed, cue.action);
    const isHidden = isAllCovered || (driven !== undefined && driven.every((channel) => covered.has(channel)));
    if (elapsed >= blendIn) {
      if (!channels) isAllCovered = true;
      for (const channel of driven ?? []) covered.add(channel);
    }
    return !isHidden;
  });
  return shown.toReversed();
}

// Poses

export interface ClipPosing {
  readonly rest?: AnimationMoment['rest'];
  /** How far the object has travelled since the clip started, in its own sizes; nothing when it doesn't travel. */
  readonly travelled: (occurrence: ClipOccurrence) => number | undefined;
}

/** The Action on top of those that started before it. */
export function clipPoseLayer(
  occurrence: ClipOccurrence,
  under: ActionPose | undefined,
  { rest, travelled }: ClipPosing,
): ActionPose {
  const { cue, elapsed, blendIn, held } = occurrence;
  const { action, loop, clipTrim, clipScale = 1, clipOffset, stride } = cue;
  const distance = stride && !held ? travelled(occurrence) : undefined;
  const isBlending = !held && elapsed < blendIn;
  return {
    action,
    ...(stride && distance !== undefined
      ? { cycles: distance / stride }
      : {
          elapsed: elapsed / clipScale,
          ...(rest &&
            loop === 'repeat' &&
            !held && { rest: { seconds: rest.seconds / clipScale, period: rest.period / clipScale } }),
        }),
    ...(loop && { loop }),
    ...(clipTrim && { clipTrim }),
    ...(isBlending && { blend: clamp(elapsed / blendIn, 0, 1) }),
    ...(clipOffset && { clipOffset }),
    ...(under && { under }),
  };
}
