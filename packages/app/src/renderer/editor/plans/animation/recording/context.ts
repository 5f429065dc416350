/**
 * One edit made outside of Base, on its way to become keyframes.
 *
 * Authors and commands make edits as if nothing moved. A recorder takes one operation of such an edit apart: what can
 * animate becomes values, which one writer turns into keyframes or initial values; the rest goes on as it is, or is
 * refused with a sentence (an `AuthorError`).
 */
import { type KeyMoment, keyTimeInStep } from '@velmora/core/animation/edits/keyframe-placing';
import { type DrawnChange, type HeldPlace, unposedObjectChanges } from '@velmora/core/animation/edits/posed-objects';
import { stepEditForm } from '@velmora/core/animation/edits/step-edit-form';
import type {
  AnimationMoment,
  AnimationTarget,
  AnimationValue,
  PresentationStep,
} from '@velmora/core/animation/records';
import type { SamplingContext, SlideSample } from '@velmora/core/animation/sampling/sample-slide';
import { presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import type { TargetValue } from '@velmora/core/animation/values/object-values';
import { Memo } from '@velmora/core/base/caches/carried';
import type { ObjectTransform, OperationOf, OperationRecord, OperationType } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { PendingWriteHandle } from '../../../../session/pending-writes.ts';
import type { DrawnScene, EditAim } from '../../../../session/submit-edit.ts';
import { isBroughtInBy } from './brought-in.ts';
import type { PlacingValues } from './placing-values.ts';
import { scopeMoment, scopeSample } from '../seen-slide.ts';

export interface RecordingContext {
  /** At rest, with the curves of its effects. */
  readonly slide: ResolvedSlide;
  readonly scope: Exclude<EditAim['scope'], { kind: 'base' }>;
  readonly geometrySpace: EditAim['geometrySpace'];
  readonly scene: DrawnScene;
  /** What decides values that objects don't set themselves. */
  readonly values: SamplingContext;
  /** The one that its author looks at. */
  readonly moment: AnimationMoment;
  /** The slide at that moment. */
  readonly sample: SlideSample;
  /** Absent before the first step. */
  readonly keying?: Keying;
  readonly keyframeId: PendingWriteHandle['keyframeId'];
  /** What earlier operations of the same edit have given targets, by their key. */
  readonly edited: ReadonlyMap<string, TargetValue>;
  /**
   * Whether the step brings the object in for the first time. Nobody has seen it before, so its own record changes, and
   * its entrance stays.
   */
  readonly isNew: (objectId: string) => boolean;
}

/** Where keyframes go. */
export interface Keying {
  /** In the form in which it is edited, as it was before the edit. */
  readonly step: PresentationStep;
  readonly moment: KeyMoment;
}

export interface Recorded {
  /** What changes the slide itself. */
  readonly operations?: readonly OperationRecord[];
  /** What animates. */
  readonly values?: readonly TargetValue[];
  /** How far objects were moved that hold their places themselves: what steps do with them moves along. */
  readonly shifts?: readonly ObjectShift[];
  /** Why a part was left out. */
  readonly refusal?: string;
}

export interface ObjectShift {
  readonly objectId: string;
  /** By parameter. */
  readonly by: Readonly<Record<string, number>>;
  /** Of the object's places only those move that it has now. */
  readonly places?: PlacingValues;
}

export type Recorder<Type extends OperationType> = (
  context: RecordingContext,
  operation: OperationOf<Type>,
) => Recorded;

export function recordingContext(
  slide: ResolvedSlide,
  { scope, geometrySpace }: EditAim,
  scene: DrawnScene | undefined,
  keyframeId: PendingWriteHandle['keyframeId'],
): RecordingContext {
  if (scope.kind === 'base') throw new TypeError('Nothing is recorded in Base');
  const sample = scene && scopeSample(slide, scope, scene);
  const moment = scopeMoment(slide, scope, scene?.actions);
  const keying = scope.kind === 'step' ? keyingIn(slide, scope, scene) : undefined;
  const { selectedStepRemoved, slideChanged } = text.animation.refusals;
  if (scope.kind === 'step' && !keying) throw new AuthorError(selectedStepRemoved);
  if (!sample || !moment) throw new AuthorError(slideChanged);
  return {
    slide,
    scope,
    geometrySpace,
    scene,
    values: samplingContext(scene.context, scene.actions),
    moment,
    sample,
    ...(keying && { keying }),
    keyframeId,
    edited: new Map(),
    isNew: (id) => keying !== undefined && isBroughtInBy(slide, keying.step.id, id),
  };
}

function keyingIn(
  slide: ResolvedSlide,
  { stepId, time }: { readonly stepId: string; readonly time?: number },
  scene: DrawnScene | undefined,
): Keying | undefined {
  const step = stepEditForm(slide, stepId);
  const moment = keyTimeInStep(slide, stepId, time, scene?.actions);
  return step && moment && { step, moment };
}

/** The parameters of an object that have got values by the time that the step has played. */
export function animatedUntil({ slide, scope }: Pick<RecordingContext, 'slide' | 'scope'>, objectId: string) {
  const stepId = scope.kind === 'step' ? scope.stepId : null;
  return animatedParameters.get(slide.steps, newAnimatedParameters, slide.initial, stepId).get(objectId) ?? NONE;
}

/** Whether anything animates the object anywhere on the slide. */
export function isAnimated({ slide }: Pick<RecordingContext, 'slide'>, objectId: string): boolean {
  return animatedObjects.get(slide.steps, newAnimatedParameters, slide.initial).has(objectId);
}

type Parameters = ReadonlyMap<string, ReadonlySet<string>>;

const NONE: ReadonlySet<string> = new Set();
const animatedParameters = new Memo<ResolvedSlide['steps'], Parameters>();
const animatedObjects = new Memo<ResolvedSlide['steps'], Parameters>();

function newAnimatedParameters(
  steps: ResolvedSlide['steps'],
  initial: ResolvedSlide['initial'] = [],
  stepId?: string | null,
): Parameters {
  const last = stepId === undefined ? steps.length : steps.findIndex(({ id }) => id === stepId) + 1;
  const found = new Map<string, Set<string>>();
  for (const { target } of [...initial, ...steps.slice(0, last).flatMap(({ curves }) => curves)]) {
    const { objectId, parameter } = target;
    found.set(objectId, (found.get(objectId) ?? new Set()).add(parameter));
  }
  return found;
}

/** What the target holds at the playhead, after all that the edit has done so far. */
export function currentValue(
  { edited, sample }: RecordingContext,
  target: AnimationTarget,
): AnimationValue | undefined {
  const known = edited.get(presentationAnimationTargetKey(target));
  return known ? known.value : sample.value(target);
}

export function currentNumber(context: RecordingContext, target: AnimationTarget, fallback = 0): number {
  const value = currentValue(context, target);
  return typeof value === 'number' ? value : fallback;
}

/** A new place in the terms of the object's record. What is typed is told so already. */
export function inOwnTerms(
  { geometrySpace }: Pick<RecordingContext, 'geometrySpace'>,
  transform: ObjectTransform,
  place: HeldPlace,
): DrawnChange {
  const change = transform as DrawnChange;
  return geometrySpace === 'canvas' ? unposedObjectChanges(change, place) : change;
}

/** Places are worked out from what is drawn, and differ in their last digits. */
const SAME = 0.0001;

export const isSameNumber = (a: number, b: number): boolean => Math.abs(a - b) <= SAME;
