/**
 * Which Actions play on each model at a moment.
 *
 * Several can at once: one that blends in over those before it, or one that moves other parts of the model than the
 * next. A model that hasn't started any yet already stands as its first one begins.
 */
import { Memo } from '../../base/caches/carried.ts';
import { appendTo, groupedBy } from '../../base/data/lists.ts';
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
import { showingClips } from '../steps/showing-clips.ts';
import type { PlayedMoment } from './played-slide.ts';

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
  moment: Pick<AnimationMoment, 'stepId' | 'time' | 'waited'> & Pick<PlayedMoment, 'ahead'>,
  waits: Waits = moment.waited ?? NO_WAITS,
  actions: ActionLengths = NO_ACTIONS,
): ClipsAtMoment {
  const held = heldClips.get(animation, firstClips);
  if (held.size === 0) return NO_CLIPS;
  const index = animation.steps.findIndex(({ id }) => id === moment.stepId);
  return new Map([...held, ...startedClips(animation, { ...moment, index }, waits, actions)]);
}

const heldClips = new Memo<PlayedAnimation, ClipsAtMoment>();

/** What each object begins with. Until then it stands as this will start. */
function firstClips({ steps }: PlayedAnimation): ClipsAtMoment {
  const clips = new Map<string, ClipOccurrence[]>();
  for (const [place, step] of steps.entries()) {
    const firstPlay = Math.min(effectivePresentationStepDuration(step), step.pass);
    for (const clip of stepCuesClip(step) ? clipsOfClick(step, place, firstPlay) : []) {
      const first = clips.get(clip.cue.object)?.[0];
      if (!first || (first.step === place && first.time === clip.time)) {
        appendTo(clips, clip.cue.object, { ...clip, held: true });
      }
    }
  }
  return clips;
}

/** The clips that have started by a time of a click. */
export function startedClips(
  animation: PlayedAnimation,
  { index, time, ahead }: { readonly index: number } & Pick<PlayedMoment, 'time' | 'ahead'>,
  waits: Waits,
  actions: ActionLengths,
): ClipsAtMoment {
  const { steps } = animation;
  const step = steps[index];
  if (!step) return NO_CLIPS;
  const started = new Map(index > 0 ? histories.get(animation, clipHistory, actions)(index - 1) : NO_CLIPS);
  for (const clip of stepCuesClip(step) ? clipsOfClick(step, index, time) : []) {
    if (ahead?.has(clip.ids.stepId)) continue;
    started.set(clip.cue.object, [...(started.get(clip.cue.object) ?? []), clip]);
  }
  const secondsSince = clickAges(steps, index, time, waits);
  const timed = Array.from(started, ([id, clips]) => {
    const now = clips.map((clip) => ({ ...clip, elapsed: wholeMicroseconds(secondsSince(clip.step) - clip.time) }));
    return [id, uncovered(now, ownEntry(actions.channels, id))] as const;
  });
  return new Map(timed);
}

/** How long ago each click began, those after it and their waits included. */
function clickAges(steps: readonly PlayedStep[], index: number, time: number, waits: Waits): (place: number) => number {
  const ages: number[] = [];
  return (place) => {
    for (let at = index - ages.length; at >= place; at -= 1) {
      const played = at === index ? time : effectivePresentationStepDuration(steps[at]!);
      ages.push((ages.at(-1) ?? 0) + played + (ownEntry(waits, steps[at]!.id) ?? 0));
    }
    return ages[index - place]!;
  };
}

const histories = new Memo<PlayedAnimation, (place: number) => ClipsAtMoment>();

/**
 * The clips that can still show when a click has ended. What a later one has covered never comes back, and a show that
 * waits only covers more: so a long slide needn't be searched from its start at each moment.
 */
function clipHistory({ steps }: PlayedAnimation, { channels }: ActionLengths): (place: number) => ClipsAtMoment {
  const ended: ClipsAtMoment[] = [];
  const starts = [0];
  return (place) => {
    for (let at = ended.length; at <= place; at += 1) {
      const step = steps[at]!;
      const before = ended[at - 1] ?? NO_CLIPS;
      const duration = effectivePresentationStepDuration(step);
      const end = starts[at]! + duration;
      starts.push(end);
      const own = stepCuesClip(step) ? groupedBy(clipsOfClick(step, at, duration), ({ cue }) => cue.object) : NO_CLIPS;
      const isWhole = (clip: ClipOccurrence) => end - starts[clip.step]! - clip.time >= clip.blendIn;
      const now = Array.from(own, ([id, clips]) => {
        return [id, uncovered([...(before.get(id) ?? []), ...clips], ownEntry(channels, id), isWhole)] as const;
      });
      ended.push(now.length === 0 ? before : new Map([...before, ...now]));
    }
    return ended[place]!;
  };
}

function clipsOfClick(step: PlayedStep, place: number, end: number): ClipOccurrence[] {
  const blends = (step.cues ?? []).map(({ cue }) => (cue.type === 'clip' ? (cue.blendIn ?? 0) : 0));
  // Whatever was started before the last two plays can't show any more.
  const last = Math.min(end, effectivePresentationStepDuration(step));
  const after = step.pass > 0 ? Math.max(-1, last - 2 * step.pass - largest(blends, 0)) : -1;
  return presentationStepCueCrossings(step, after, end).flatMap((crossing) => {
    const { cue } = crossing;
    return cue.type === 'clip' ? [occurrenceOf(crossing, cue, step, place)] : [];
  });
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

/** Without the clips of which nothing shows through those that came after them. */
export function uncovered(
  occurrences: readonly ClipOccurrence[],
  channels: ActionChannels | undefined,
  covers: (clip: ClipOccurrence) => boolean = isBlendedIn,
): readonly ClipOccurrence[] {
  return showingClips(occurrences, ({ cue }) => channels && ownEntry(channels.keyed, cue.action), covers, !channels);
}

function isBlendedIn({ elapsed, blendIn }: ClipOccurrence): boolean {
  return elapsed >= blendIn;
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
