/**
 * Steps on the clock. An author writes steps, a show plays clicks: a step that waits for a click, together with those
 * that start with it or after it. Here each step gets its length, and the steps of a click become one.
 */
import { MAX_PRESENTATION_ANIMATION_TIME } from '../../base/limits.ts';
import { largest, wholeMicroseconds } from '../../base/numbers/rounding.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type {
  ActionLengths,
  AnimationClick,
  AnimationKeyframe,
  ClickMember,
  PlayedAnimation,
  PlayedCue,
  PlayedCurve,
  PlayedStep,
  PresentationAnimation,
  PresentationStep,
  TimedAnimation,
  TimedStep,
} from '../records.ts';
import { presentationAnimationKeyframeOrder, presentationTargetOrder, stepPlace } from '../targets.ts';
import { NO_ACTIONS } from './action-lengths.ts';
import { presentationStepByComponents } from './point-curves.ts';
import { presentationStepOwnLength, presentationStepReach, stepSurroundings } from './step-reach.ts';

type Starting = Pick<PresentationStep, 'start'>;

/** Whether the step plays on the click of the one before it. The first step always leads its click. */
export function presentationStepJoinsClick(steps: readonly Starting[], index: number): boolean {
  return index > 0 && steps[index]?.start !== undefined;
}

/** Whether the step plays on a click together with others. */
export function presentationStepSharesClick(steps: readonly Starting[], index: number): boolean {
  return presentationStepJoinsClick(steps, index) || presentationStepJoinsClick(steps, index + 1);
}

// Timed steps

/** Each authored step with the length of one play. */
export function timedPresentationAnimation(
  animation: PresentationAnimation,
  objects: readonly ObjectRecord[],
  actions: ActionLengths = NO_ACTIONS,
): TimedAnimation {
  const surroundings = stepSurroundings(objects, animation.initial, actions);
  const { steps } = animation;
  return {
    ...animation,
    steps: steps.map((step, index) => {
      const pass = presentationStepReach(step, surroundings);
      const { repeatCount, ...once } = step;
      if (repeatCount === undefined || presentationStepSharesClick(steps, index)) return { ...once, pass };
      return { ...step, pass, repeatCount: playsWithinLongest(repeatCount, pass) };
    }),
  };
}

function playsWithinLongest(plays: number, pass: number): number {
  return pass > 0 ? Math.max(1, Math.min(plays, Math.floor(MAX_PRESENTATION_ANIMATION_TIME / pass))) : plays;
}

/** The seconds that a step takes with all its plays. */
export function effectivePresentationStepDuration({
  pass,
  repeatCount = 1,
}: Pick<TimedStep, 'pass' | 'repeatCount'>): number {
  return wholeMicroseconds(Math.min(MAX_PRESENTATION_ANIMATION_TIME, pass * repeatCount));
}

export interface RepeatCountProblem {
  readonly stepId: string;
  readonly at: KeyPath;
  readonly message: AuthorMessage;
}

/** Steps that would repeat for longer than an animation can last. */
export function repeatCountProblems(
  animation: PresentationAnimation,
  objects: readonly ObjectRecord[],
): RepeatCountProblem[] {
  const { steps } = animation;
  if (steps.every(({ repeatCount }) => repeatCount === undefined)) return [];
  const timed = timedPresentationAnimation(animation, objects);
  return steps.flatMap(({ id, repeatCount }, index) => {
    const plays = timed.steps[index]!.repeatCount ?? 1;
    if (repeatCount === undefined || plays === repeatCount || presentationStepSharesClick(steps, index)) return [];
    const values = { step: id, plays, limit: MAX_PRESENTATION_ANIMATION_TIME };
    return [{ stepId: id, at: stepPlace(id), message: { code: 'animation.repeat-count-limit', values } }];
  });
}

// Clicks

/** One step for each click. */
export function playedPresentationAnimation(timed: TimedAnimation): PlayedAnimation {
  return { ...timed, steps: animationClicks(timed.steps).map(mergeMemberSteps) };
}

/** The steps by click, each with its time on the click's clock. */
export function animationClicks(steps: readonly TimedStep[]): AnimationClick[] {
  const clicks: ClickMember[][] = [];
  for (const [index, step] of steps.entries()) {
    const members = clicks.at(-1);
    if (!members || !presentationStepJoinsClick(steps, index)) {
      clicks.push([{ step, start: 0, end: effectivePresentationStepDuration(step) }]);
      continue;
    }
    const before = members.at(-1)!; // just the step before, even when an earlier one lasts longer
    const start = step.start === 'with-previous' ? before.start : before.end;
    members.push({ step, start, end: sum(start, effectivePresentationStepDuration(step)) });
  }
  return clicks.map((members) => ({
    lead: members[0]!.step,
    members,
    end: largest(members.map(({ end }) => end)),
  }));
}

export function mergeMemberSteps(click: AnimationClick): PlayedStep {
  const { lead, members, end } = click;
  const { start: _start, ...alone } = lead;
  if (members.length === 1) return alone;

  const looping = members.filter(({ step }) => step.loopStart !== undefined);
  const loopMember = looping.length === 1 && loopsForAll(looping[0]!, click) ? looping[0] : undefined;
  const loopsApart = looping.length > 0 && !loopMember;
  const cues = members.flatMap(memberCues).sort(presentationAnimationKeyframeOrder);
  const merged = {
    id: lead.id,
    ...(lead.name !== undefined && { name: lead.name }),
    minDuration: end,
    ...(loopMember && { loopStart: loopStartOf(loopMember), loopMember: loopMember.step.id }),
    curves: members.flatMap((member) => memberCurves(member, end, loopsApart)),
    ...(cues.length > 0 && { cues }),
  };
  return { ...merged, pass: presentationStepOwnLength(merged) };
}

/** A loop can stand for that of its click when everything else has ended by then, so that only it plays again. */
function loopsForAll(member: ClickMember, { members, end }: AnimationClick): boolean {
  const loopStart = loopStartOf(member);
  return member.end === end && members.every((other) => other === member || other.end <= loopStart);
}

function loopStartOf({ start, step }: ClickMember): number {
  return sum(start, step.loopStart ?? 0);
}

/**
 * The curves of one step on the clock of its click. Points are told by their axes: another step of the click may move one
 * axis of a point that this step moves as a whole.
 */
export function memberCurves(member: ClickMember, clickEnd: number, loopsApart: boolean): PlayedCurve[] {
  const { step, start, end } = member;
  const playedLoop =
    loopsApart && step.loopStart !== undefined ? { playedLoop: { start: loopStartOf(member), end } } : undefined;
  return presentationStepByComponents(step)
    .curves.filter(({ keyframes }) => keyframes.length > 0)
    .sort(presentationTargetOrder)
    .map((curve) => ({
      ...curve,
      keyframes: start === 0 ? curve.keyframes : curve.keyframes.map((keyframe) => laterKeyframe(keyframe, start)),
      member: step.id,
      ...(start > 0 && { from: start }),
      ...((loopsApart || end < clickEnd) && { until: end }),
      ...playedLoop,
    }));
}

function laterKeyframe(keyframe: AnimationKeyframe, delay: number): AnimationKeyframe {
  const { start, time, interrupted } = keyframe;
  return {
    ...keyframe,
    time: sum(time, delay),
    ...(start !== undefined && { start: sum(start, delay) }),
    ...(interrupted && { interrupted: { ...interrupted, end: sum(interrupted.end, delay) } }),
  };
}

function memberCues({ step, start }: ClickMember, place: number): PlayedCue[] {
  return (step.cues ?? []).map((cue) => ({
    ...cue,
    id: `${String(place).padStart(3, '0')}.${cue.id}`,
    time: sum(cue.time, start),
    ids: { stepId: step.id, cueId: cue.id },
  }));
}

function sum(a: number, b: number): number {
  return wholeMicroseconds(a + b);
}
