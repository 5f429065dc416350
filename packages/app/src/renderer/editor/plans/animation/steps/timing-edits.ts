/** "Delay", "Duration", "Stagger", "Repeat" and "Loop start", of a step or of some of its objects. */
import { stepEditForm } from '@velmora/core/animation/edits/step-edit-form';
import type { PresentationStep } from '@velmora/core/animation/records';
import { NO_ACTIONS } from '@velmora/core/animation/steps/action-lengths';
import {
  effectEnd,
  presentationStepReach,
  stepSurroundings,
  type StepSurroundings,
} from '@velmora/core/animation/steps/step-reach';
import { deliveryRanks } from '@velmora/core/animation/text-motion/delivery-order';
import { largest, smallest, wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { DrawnScene } from '../../../../session/submit-edit.ts';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import { answered } from '../answered.ts';
import type { ValueBefore } from '../keyframes/remove-keyframes.ts';
import { retimeStep, type StepAnswer, type TimeMap } from './retime.ts';
import { type ObjectSpan, stepDelay, stepObjectSpans, valuesBefore } from './spans.ts';

/** What sets the length of a step, so that no other one can be chosen. */
export type FixedLength = 'instant' | 'clips' | 'paragraphs' | 'kept';

/**
 * Times are in seconds. A single move from 1 to 3 gives a delay of 1 and a duration of 2, so the
 * part ends at their sum.
 */
export interface StepTiming {
  readonly delay: number;
  /** From there to the end. */
  readonly duration: number;
  /**
   * Left out when the length can be chosen. `setStepDuration` answers `instant` with no operation
   * and refuses the other three with a message of their own.
   */
  readonly fixed?: FixedLength;
}

/**
 * The fields and the edits of delay, duration and stagger all read a step through this record, so
 * an edit starts from the same numbers that the author sees.
 */
interface TimedPart extends StepTiming {
  readonly step: PresentationStep;
  readonly spans: readonly ObjectSpan[];
  readonly valueBefore: ValueBefore;
  readonly ends: readonly PartEnd[];
}

/** How long something goes on after the delay: `stretches` follows the duration, `stays` doesn't. */
interface PartEnd {
  readonly stretches: number;
  readonly stays: number;
}

/**
 * Undefined means the whole step. An empty list is still a choice and picks no object, so test for
 * undefined and not for length.
 */
type ObjectIds = readonly string[] | undefined;

/** As the fields show it; nothing for a step that is gone. Without ids it is that of the whole step. */
export function stepTiming(
  slide: ResolvedSlide,
  stepId: string,
  scene: DrawnScene,
  objectIds?: readonly string[],
): StepTiming | undefined {
  // The object returned carries more fields than `StepTiming` names, which matters to code that
  // compares or copies it whole.
  return timedPart(slide, stepId, scene, objectIds);
}

function timedPart(
  slide: ResolvedSlide,
  stepId: string,
  scene: DrawnScene,
  objectIds: ObjectIds,
): TimedPart | undefined {
  const step = stepEditForm(slide, stepId);
  if (!step) return undefined;
  const valueBefore = valuesBefore(slide, stepId, scene);
  const spans = stepObjectSpans(slide, step, valueBefore);
  const chosen = objectIds && new Set(objectIds);
  const delay = stepDelay(spans, chosen);
  const surroundings = stepSurroundings(slide.objects, slide.initial, scene.actions);
  const ends = partEnds(step, delay, surroundings, chosen);
  const content = largest(
    ends.map(({ stretches, stays }) => stretches + stays),
    0,
  );
  // Only the whole step counts its closing pause and its clips. Chosen objects are measured up to
  // the last of their own ends.
  const whole = chosen ? content : presentationStepReach(step, surroundings) - delay;
  const duration = wholeMicroseconds(Math.max(content, whole));
  const fixed = fixedLength(step, { ends, duration, delay }, surroundings, chosen);
  return { step, spans, valueBefore, ends, delay, duration, ...(fixed && { fixed }) };
}

function partEnds(
  { curves, cues = [], effects = [] }: PresentationStep,
  delay: number,
  { delays, paragraphSeconds }: StepSurroundings,
  chosen: ReadonlySet<string> | undefined,
): readonly PartEnd[] {
  // Without a choice `chosen?.has` gives undefined, not false, so every object passes. A time
  // before the delay counts as 0 instead of a negative stretch. Cues hand in their own `stays`,
  // and since a 0 there is not undefined, the object's entry in `delays` isn't added to them.
  const endOf = (objectId: string, time: number, stays = delays.get(objectId) ?? 0): readonly PartEnd[] =>
    chosen?.has(objectId) === false ? [] : [{ stretches: Math.max(0, time - delay), stays }];
  return [
    ...curves.flatMap(({ target, keyframes }) => keyframes.flatMap(({ time }) => endOf(target.objectId, time))),
    ...cues.flatMap(({ time, cue }) =>
      endOf(cue.object, time, cue.type === 'paragraph' ? paragraphSeconds(cue.object) : 0),
    ),
    ...effects.flatMap((effect) => endOf(effect.objectId, effectEnd(effect))),
  ];
}

function fixedLength(
  step: PresentationStep,
  { ends, duration, delay }: Pick<TimedPart, 'ends' | 'duration' | 'delay'>,
  surroundings: StepSurroundings,
  chosen: ReadonlySet<string> | undefined,
): FixedLength | undefined {
  const isStretched = ends.some(({ stretches }) => stretches > 0);
  // The reach is measured again without the clips' actions. If the step is shorter that way, a
  // clip sets its end, and scaling the keyframes wouldn't give the length asked for.
  const withoutClips = presentationStepReach(step, { ...surroundings, actions: NO_ACTIONS }) - delay;
  if (!chosen && duration > wholeMicroseconds(withoutClips)) return isStretched ? 'kept' : 'clips';
  // Something that stretches can take a new length. A step without ends can too, because its pause
  // alone is changed.
  if (isStretched || ends.length === 0) return undefined;
  const staying = largest(
    ends.map(({ stays }) => stays),
    0,
  );
  // With ends of 0 + 1.5 and 0 + 0.8 the duration is 1.5, which is just what can't be stretched. A
  // longer pause makes the two differ, and the length of the whole step stays open to choice.
  if (staying > 0 && duration === wholeMicroseconds(staying)) return 'paragraphs';
  return chosen ? 'instant' : undefined;
}

// Delay

export function setStepDelay(
  slide: ResolvedSlide,
  stepId: string,
  delay: number,
  scene: DrawnScene,
  objectIds?: readonly string[],
): StepAnswer {
  const { delayRemoved, delayNegative } = text.steps.refusals;
  return answered(() => {
    const part = timedPart(slide, stepId, scene, objectIds);
    if (!part) throw new AuthorError(delayRemoved);
    // Written as a negated condition so that NaN is refused as well; `delay < 0` would let it
    // through.
    if (!(delay >= 0 && Number.isFinite(delay))) throw new AuthorError(delayNegative);
    // The new delay is absolute, so the times move by the difference: from 1 to 0.4 shifts
    // everything by -0.6. Rounding first keeps tiny floating-point differences from becoming an
    // edit.
    const shift = wholeMicroseconds(delay - part.delay);
    if (shift === 0 || part.ends.length === 0) return { operation: null };
    return retimePart(slide, part, (time) => time + shift, objectIds);
  });
}

/** The length of the step and its loop follow, unless only some objects get other times. */
function retimePart(
  slide: ResolvedSlide,
  { step, valueBefore }: TimedPart,
  timeAfter: (time: number) => number,
  objectIds: ObjectIds,
  minDuration = timeAfter(step.minDuration),
): StepAnswer {
  // `minDuration` matters only in this branch. For some objects the step's own length and loop
  // start aren't passed on, since the other objects still play by them.
  if (!objectIds) {
    const loopStart = step.loopStart === undefined ? undefined : timeAfter(step.loopStart);
    return { ...retimeStep(slide, step, { timeOf: timeAfter, minDuration, loopStart }, valueBefore), timeAfter };
  }
  const chosen = new Set(objectIds);
  const timeOf: TimeMap = (time, objectId) => (chosen.has(objectId) ? timeAfter(time) : time);
  return { ...retimeStep(slide, step, { timeOf }, valueBefore), timeAfter };
}

// Duration

export function setStepDuration(
  slide: ResolvedSlide,
  stepId: string,
  duration: number,
  scene: DrawnScene,
  objectIds?: readonly string[],
): StepAnswer {
  const { durationRemoved, durationZero, durationParagraphs } = text.steps.refusals;
  return answered(() => {
    const part = timedPart(slide, stepId, scene, objectIds);
    if (!part) throw new AuthorError(durationRemoved);
    if (!(duration > 0 && Number.isFinite(duration))) throw new AuthorError(durationZero);
    const { delay, fixed, step } = part;
    // These two cases come before the refusals, so entering the length already shown changes
    // nothing and gives no message, even when the length is fixed.
    if (fixed === 'instant' || wholeMicroseconds(duration) === part.duration) return { operation: null };
    if (fixed) throw new AuthorError(text.steps.timing.duration[fixed]);
    // One locked object holds back the whole edit. Stretching only the others would change how the
    // objects are timed against each other.
    const locked = stretchedLocked(slide, part, objectIds);
    if (locked.length > 0) {
      return {
        operation: null,
        held: text.infoView.reasons.lockedNamed(locked.map((each) => objectDisplayName(each))),
      };
    }
    const factor = stretchFactor(part, duration);
    if (factor === undefined) throw new AuthorError(durationParagraphs);
    // The delay is the fixed point of the scaling. With a delay of 1 and a factor of 2, a time of
    // 0.5 stays, 2 becomes 3 and 3 becomes 5.
    const timeAfter = (time: number) => (time <= delay ? time : delay + (time - delay) * factor);
    // A pause at the end keeps its share.
    const isPaused = step.minDuration >= wholeMicroseconds(delay + part.duration);
    // When the pause sets the end, the new end is written directly, because the factor may be
    // smaller than the duration asks for, or 1 when nothing stretches. Otherwise the shorter
    // `minDuration` is scaled like any other time.
    return retimePart(slide, part, timeAfter, objectIds, isPaused ? delay + duration : timeAfter(step.minDuration));
  });
}

/** Nothing when what can't be stretched takes longer than that. */
function stretchFactor({ ends, duration: before }: TimedPart, duration: number): number | undefined {
  if (ends.some(({ stays }) => stays > duration)) return undefined;
  const moving = ends.filter(({ stretches }) => stretches > 0);
  // Each end allows its own factor. One that stretches for 2 and stays for 1 may grow by (5 - 1) /
  // 2 = 2 to fill a duration of 5, as 2 * 2 + 1 = 5. The smallest factor keeps all of them within
  // the duration.
  const limits = moving.map(({ stretches, stays }) => (duration - stays) / stretches);
  const content = largest(
    moving.map(({ stretches, stays }) => stretches + stays),
    0,
  );
  // If the content ends before the part does, it grows in proportion with the pause: content of 1
  // in a duration of 2 gets the factor 2 for a new duration of 4, though its own limit would be 4.
  const factor = content < before ? Math.min(duration / before, smallest(limits)) : smallest(limits);
  if (limits.length === 0) return 1;
  // A factor of 0 comes up when an end's `stays` uses up the whole duration. It would squeeze all
  // later times onto the delay, so the caller refuses it.
  return factor > 0 ? factor : undefined;
}

/** A step keeps its length as long as somebody has locked an object that it moves. */
function stretchedLocked(
  slide: ResolvedSlide,
  { spans, delay }: TimedPart,
  objectIds: ObjectIds,
): readonly SlideObject[] {
  const hierarchy = slideHierarchy(slide);
  return spans.flatMap(({ objectId, end }) => {
    const isAsked = !objectIds || objectIds.includes(objectId);
    // An object that is done by the delay keeps its times under the scaling, so its lock doesn't
    // matter here.
    const object = isAsked && end > delay ? hierarchy.get(objectId) : undefined;
    return object && hierarchy.hasFlag(objectId, 'locked') ? [object] : [];
  });
}

// Stagger

/** `custom` keeps the order in which the objects start now. */
export type StaggerOrder = 'forward' | 'backward' | 'center-to-ends' | 'custom';

export function setStepStagger(
  slide: ResolvedSlide,
  stepId: string,
  stagger: number,
  order: StaggerOrder,
  scene: DrawnScene,
): StepAnswer {
  const { staggerRemoved, staggerNegative, staggerObjects } = text.steps.refusals;
  return answered(() => {
    const part = timedPart(slide, stepId, scene, undefined);
    if (!part) throw new AuthorError(staggerRemoved);
    if (!(stagger >= 0 && Number.isFinite(stagger))) throw new AuthorError(staggerNegative);
    const { spans, delay, step, valueBefore } = part;
    if (spans.length < 2) throw new AuthorError(staggerObjects);
    const ranks = order === 'custom' ? startRanks(spans) : deliveryRanks(order, 0, [spans.length]).ranks;
    // Each object's new start is counted from the step's delay, not from its old start, so
    // repeating the edit doesn't add up. Four objects that start at 1 with a stagger of 0.2 go to
    // 1, 1.2, 1.4 and 1.6, by shifts of 0, 0.2, 0.4 and 0.6.
    const shifts = new Map(
      spans.map(({ objectId, start }, index) => [objectId, wholeMicroseconds(delay + ranks[index]! * stagger - start)]),
    );
    if ([...shifts.values()].every((shift) => shift === 0)) return { operation: null };
    // All times of an object move by the same shift, so it plays as long as before. As the shifts
    // differ between objects, no single `timeAfter` is added to the answer.
    const timeOf: TimeMap = (time, objectId) => time + (shifts.get(objectId) ?? 0);
    return retimeStep(slide, step, { timeOf }, valueBefore);
  });
}

/**
 * Gives each span its place in the order of starts, listed in the order of `spans`: starts of 1.4,
 * 1 and 1.2 give 2, 0 and 1. The sort is stable and works on a copy, so objects that start
 * together keep their order and still get different ranks.
 */
function startRanks(spans: readonly ObjectSpan[]): readonly number[] {
  const turns = spans.toSorted((a, b) => a.start - b.start);
  return spans.map((span) => turns.indexOf(span));
}
