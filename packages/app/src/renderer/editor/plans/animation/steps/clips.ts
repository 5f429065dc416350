/** Clips, the Actions that a step plays on models: how long they take, and the bars that the timeline shows of them. */
import type { ActionLengths, ClipCue, PresentationStep, StepCue } from '@velmora/core/animation/records';
import { actionLength, clipPlayLength, stepClipEnds } from '@velmora/core/animation/steps/action-lengths';
import { clamp, LEAST_POSITIVE, millionths, wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import type { OperationOf } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { MAX_STEP_DURATION, MIN_STEP_DURATION } from '@velmora/core/objects/motion-defaults';
import type { StepAnswer } from './retime.ts';

// Lengths

/** A step that gets a cue, or is made for one, lasts until what the cue starts has ended. */
export function fitStepDurationToCues<Operation extends OperationOf<'insertSteps' | 'updateStep'>>(
  operation: Operation,
  actions: ActionLengths,
  step?: PresentationStep,
): Operation {
  if (operation.type === 'insertSteps') {
    const steps = operation.steps.map((each) => {
      const { cues = [], minDuration = 0 } = each;
      return { ...each, minDuration: fittedDuration(minDuration, cues, cues[0], actions) };
    });
    return { ...operation, steps };
  }
  const set = Object.entries(operation.cues ?? {}).flatMap(([id, cue]) => (cue ? [{ ...cue, id }] : []));
  if (!step || set.length === 0) return operation;
  const kept = (step.cues ?? []).filter(({ id }) => !Object.hasOwn(operation.cues!, id));
  return { ...operation, minDuration: fittedDuration(step.minDuration, [...kept, ...set], set[0], actions) };
}

function fittedDuration(
  duration: number,
  cues: readonly StepCue[],
  cue: StepCue | undefined,
  actions: ActionLengths,
): number {
  const end = cue ? (stepClipEnds({ cues }, actions).get(cue.id) ?? cue.time) : 0;
  return clamp(Math.max(duration, wholeMicroseconds(end)), MIN_STEP_DURATION, MAX_STEP_DURATION);
}

/** Lets one play of a clip last so long. A clip that follows its model's travel has no length of its own. */
export function clipScaleForDuration(
  slideId: string,
  step: PresentationStep,
  cueId: string,
  seconds: number,
  actions: ActionLengths,
): StepAnswer {
  const found = step.cues?.find(({ id }) => id === cueId);
  const length = found?.cue.type === 'clip' ? playLength(found.cue, actions) : undefined;
  if (!found || found.cue.type !== 'clip' || !length) return { operation: null };
  if (!(seconds > 0 && Number.isFinite(seconds))) {
    return { operation: null, refusal: text.steps.refusals.durationZero };
  }
  const { clipScale = 1, ...cue } = found.cue;
  const scale = Math.max(LEAST_POSITIVE, millionths((clipScale * seconds) / length));
  if (scale === clipScale) return { operation: null };
  const scaled = scale === 1 ? cue : { ...cue, clipScale: scale };
  const cues = { [cueId]: { time: found.time, cue: scaled } };
  return { operation: { type: 'updateStep', slideId, stepId: step.id, cues } };
}

function playLength(cue: ClipCue, actions: ActionLengths): number | undefined {
  const length = cue.stride === undefined ? actionLength(actions, cue.object, cue.action) : undefined;
  return length === undefined ? undefined : clipPlayLength(cue, length);
}

// Bars

export interface ClipBar {
  /** The id of its cue. */
  readonly id: string;
  readonly action: string;
  readonly start: number;
  readonly end: number;
  /** The model holds the last pose of the Action from here on. */
  readonly holdFrom?: number;
  /** The seconds of one play, of a clip that plays more than once. */
  readonly cycle?: number;
  readonly blendIn: number;
  /** Bars that overlap lie in several lanes; the first one is 0. */
  readonly lane: number;
}

/** @param stepEnd no bar reaches beyond it */
export function clipBarLayout(
  step: Pick<PresentationStep, 'cues'>,
  objectId: string,
  stepEnd: number,
  actions: ActionLengths,
): readonly ClipBar[] {
  const ends = stepClipEnds(step, actions);
  const lanes: number[] = [];
  return (step.cues ?? []).flatMap(({ id, time, cue }): ClipBar[] => {
    if (cue.type !== 'clip' || cue.object !== objectId) return [];
    const start = Math.min(time, stepEnd);
    const end = Math.max(start, Math.min(stepEnd, ends.get(id) ?? Infinity));
    const free = lanes.findIndex((taken) => taken <= start + SAME_TIME);
    const lane = free < 0 ? lanes.length : free;
    lanes[lane] = Math.max(end, start + LEAST_POSITIVE);
    const played = playLength(cue, actions);
    const isShort = played !== undefined && played > 0 && start + played < end - SAME_TIME;
    return [
      {
        id,
        action: cue.action,
        start,
        end,
        ...(isShort && (cue.loop ? { cycle: played } : { holdFrom: start + played })),
        blendIn: Math.min(cue.blendIn ?? 0, end - start),
        lane,
      },
    ];
  });
}

const SAME_TIME = 1e-9;
