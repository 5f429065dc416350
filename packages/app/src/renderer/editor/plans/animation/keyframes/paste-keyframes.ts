/**
 * Copied keyframes that are put into a step. A keyframe that stands at the same time is replaced; a point that the step
 * keys by its axes gets a keyframe on each of them, and the other way round.
 */
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import { joinedCurveOfAxis, stepCurve } from '@velmora/core/animation/edits/step-edit-form';
import { applyStepUpdate, type KeyframeChanges } from '@velmora/core/animation/edits/step-update';
import type {
  AnimationKeyframe,
  AnimationTarget,
  AnimationValue,
  PresentationStep,
} from '@velmora/core/animation/records';
import {
  isPresentationPointParameter,
  presentationAnimationTargetKey,
  presentationPointComponents,
} from '@velmora/core/animation/targets';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import { mintId } from '@velmora/core/base/text/stable-ids';
import type { Axis } from '@velmora/core/objects/records/property-values';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { DrawnScene } from '../../../../session/submit-edit.ts';
import { joinMoves } from '../motion-paths/joined-keyframes.ts';
import { keyingRefusal } from '../recording/keying-check.ts';
import { canonicalValue, type KeyframeReference, type KeyframeUpdate } from './named-keyframes.ts';

/**
 * The keyframeId is a proposal: a keyframe standing at the same place keeps its own id, and an id
 * that the step already uses is replaced by a new one.
 */
export interface PastedKeyframe extends KeyframeReference {
  readonly keyframe: Omit<AnimationKeyframe, 'id'>;
}

type KeyframeEntry = NonNullable<KeyframeChanges[string]>;

/** What can't be keyed in the step is left out, and a refusal says why. */
export function pasteKeyframes(
  slide: ResolvedSlide,
  step: PresentationStep,
  pasted: readonly PastedKeyframe[],
  scene: DrawnScene,
): KeyframeUpdate & { readonly refusal?: string } {
  const scope = { kind: 'step', stepId: step.id } as const;
  // Refusals go by target, so a refused target loses all its pasted keyframes while those of other
  // targets still go in.
  const refusals = new Map(
    pasted.map(({ target }) => [presentationAnimationTargetKey(target), keyingRefusal(slide, scope, target)]),
  );
  // When several targets are refused, the first refusal speaks for all of them.
  const refusal = [...refusals.values()].find((each) => each !== undefined);
  const taken = pasted.filter(({ target }) => refusals.get(presentationAnimationTargetKey(target)) === undefined);
  return { ...new Pasting(slide, step, scene).update(taken), ...(refusal !== undefined && { refusal }) };
}

/**
 * Collects the changes of one paste. The step itself stays as it was throughout, so what this
 * paste has already placed has to be looked up in the two maps.
 */
class Pasting {
  readonly #slide: ResolvedSlide;
  readonly #step: PresentationStep;
  readonly #scene: DrawnScene;
  /**
   * By keyframe id. Two axes that share an id meet in one entry here.
   */
  readonly #written = new Map<string, KeyframeEntry>();
  /** By target and time. */
  readonly #ids = new Map<string, string>();
  /** Ids are copied along, perhaps into the very step that they are from. */
  readonly #taken: ReadonlySet<string>;

  constructor(slide: ResolvedSlide, step: PresentationStep, scene: DrawnScene) {
    this.#slide = slide;
    this.#step = step;
    this.#scene = scene;
    const { curves, cues = [] } = step;
    // Cues count too, so a pasted keyframe can't take the id of a cue either.
    this.#taken = new Set([...curves.flatMap(({ keyframes }) => keyframes), ...cues].map(({ id }) => id));
  }

  /**
   * All keyframes are written before any path is handled, because joining the axes of a point
   * needs their entries in place.
   */
  update(pasted: readonly PastedKeyframe[]): KeyframeUpdate {
    for (const { target, keyframeId, keyframe } of pasted) {
      // Times are compared exactly further on, so they are rounded before anything looks for a
      // keyframe at the same time.
      const time = wholeMicroseconds(keyframe.time);
      const parts = this.#isKeyedByAxes(target) ? axisKeyframes(target, keyframe) : [{ target, keyframe }];
      for (const [place, part] of parts.entries()) {
        // The first part keeps the proposed id; a second axis needs an id of its own.
        this.#write(part.target, { ...part.keyframe, time }, place === 0 ? keyframeId : newKeyframeId());
      }
    }
    // A point that isn't keyed by its axes has its path written with the keyframe already.
    // Splitting into axes drops it, so it is put back here.
    const bent = pasted.filter(({ target, keyframe }) => keyframe.path && this.#isKeyedByAxes(target));
    return bent.reduce((update, each) => this.#withPath(update, each), {
      keyframes: Object.fromEntries(this.#written),
    } as KeyframeUpdate);
  }

  /**
   * One keyed axis is enough, even when the other has no curve yet.
   */
  #isKeyedByAxes({ objectId, parameter }: AnimationTarget): boolean {
    return presentationPointComponents(parameter).some((axis) => {
      return stepCurve(this.#step, { objectId, parameter: axis.parameter });
    });
  }

  /**
   * Writes one keyframe to the curve that holds the given target. When that curve keys the whole
   * point and an axis is given, the other coordinate is kept.
   */
  #write(given: AnimationTarget, keyframe: Omit<AnimationKeyframe, 'id'>, freshId: string): void {
    const { target, axis } = joinedCurveOfAxis(this.#step, given);
    const value = canonicalValue(this.#slide, given, keyframe.value);
    const place = `${presentationAnimationTargetKey(target)} ${keyframe.time}`;
    const standing = stepCurve(this.#step, target)?.keyframes.findLast(({ time }) => time === keyframe.time);
    // The order matters: an id this paste gave to the same place comes first, so that x and y at
    // one time end in one keyframe. Then comes the keyframe that stands there, which is thereby
    // replaced, and last the proposed id or a new one.
    const id = this.#ids.get(place) ?? standing?.id ?? (this.#taken.has(freshId) ? newKeyframeId() : freshId);
    this.#ids.set(place, id);
    if (!axis) {
      this.#written.set(id, { ...keyframe, value, target });
      return;
    }
    const known = this.#written.get(id);
    // Pasting x 300 and then y 200 at one time first gives x 300 with the y the step has at that
    // moment, and then builds on that entry to reach 300, 200.
    const whole = known ? known.value : this.#valueAt(target, keyframe.time);
    // The interrupted move of an axis has a single coordinate as its value, which doesn't fit a
    // keyframe of the whole point.
    const { interrupted: _interrupted, ...plain } = keyframe;
    this.#written.set(id, { ...known, ...plain, value: withAxis(whole, axis, value), target });
  }

  #valueAt(target: AnimationTarget, time: number): AnimationValue | undefined {
    const { context, actions } = this.#scene;
    const moment = { stepId: this.#step.id, time, ended: true } as const;
    return heldSample(this.#slide, moment, samplingContext(context, actions)).value(target);
  }

  /** Only a whole point can go along a path, so the axes are joined. */
  #withPath(update: KeyframeUpdate, { target, keyframe }: PastedKeyframe): KeyframeUpdate {
    const { objectId, parameter } = target;
    if (!isPresentationPointParameter(parameter)) return update;
    // The join has to see the keyframes just pasted, and they aren't in the step yet.
    const step = applyStepUpdate(this.#step, update, this.#slide);
    const joined = joinMoves(this.#slide, step, objectId, parameter, (axis) => this.#valueAt(axis, 0));
    const time = wholeMicroseconds(keyframe.time);
    // The joined keyframe is found by time because its id may differ from the proposed one. It
    // exists as long as both places round the time alike.
    const { id, ...ended } = joined.curve.keyframes.find((each) => each.time === time)!;
    const axes = new Set(presentationPointComponents(parameter).map((axis) => axis.parameter));
    // The entries for the single axes go, since the joined curve takes their place.
    const others = Object.entries(update.keyframes ?? {}).filter(([, entry]) => {
      return entry?.target.objectId !== objectId || !axes.has(entry.target.parameter);
    });
    const bent = { ...ended, target, ...(keyframe.path && { path: keyframe.path }) };
    // The bent keyframe comes last so that it overrides the entry without a path that the join may
    // have made for the same id.
    return {
      keyframes: { ...Object.fromEntries(others), ...joined.update.keyframes, [id]: bent },
      loops: [...(update.loops ?? []), ...(joined.update.loops ?? [])],
    };
  }
}

const newKeyframeId = (): string => mintId('keyframe', new Map());

/**
 * Splits a point into a keyframe for each axis: 300, 200 becomes 300 on x and 200 on y, with the
 * same easing. The value an interrupted move was heading for is split in the same way.
 */
function axisKeyframes(target: AnimationTarget, keyframe: Omit<AnimationKeyframe, 'id'>) {
  const { path: _path, interrupted, ...rest } = keyframe;
  return presentationPointComponents(target.parameter).map(({ axis, parameter }) => {
    const part = (value: AnimationValue): AnimationValue => (value as Readonly<Record<Axis, number>>)[axis];
    return {
      target: { ...target, parameter },
      keyframe: {
        ...rest,
        value: part(keyframe.value),
        ...(interrupted && { interrupted: { ...interrupted, value: part(interrupted.value) } }),
      },
    };
  });
}

/**
 * Without a known point the result holds just this one axis.
 */
function withAxis(point: AnimationValue | undefined, axis: Axis, value: AnimationValue): AnimationValue {
  return { ...(isRecord(point) ? point : {}), [axis]: value };
}
