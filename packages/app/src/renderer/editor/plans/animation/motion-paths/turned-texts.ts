/**
 * 3D texts that were turned together with others go around the common middle, too. They lie on the slide, where no path
 * leads through space. So each axis has an easing of its own, and those that turn back on a long way get a keyframe there.
 */
import { presentationAnimationInterpolated } from '@velmora/core/animation/easing';
import { nearestEasing } from '@velmora/core/animation/easing-edits';
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import { objectCurves } from '@velmora/core/animation/edits/step-edit-form';
import type { KeyframeChanges } from '@velmora/core/animation/edits/step-update';
import type { AnimationKeyframe, AnimationTarget } from '@velmora/core/animation/records';
import type { TargetValue } from '@velmora/core/animation/values/object-values';
import type { Vector3 } from '@velmora/core/base/numbers/quaternions';
import { lerp, millionths, wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import type { Easing } from '@velmora/core/objects/motion-defaults';
import type { Keying, RecordingContext } from '../recording/context.ts';
import { anglesOf } from '../../space-texts.ts';
import type { RoundWay } from './round-ways.ts';
import { turnBetween, type ValueOf, wayBetween } from './turn-ways.ts';

/** The slide counts downward, and space upward. */
const AXES = [
  { axis: 'x', parameter: 'frame.x', sign: 1 },
  { axis: 'y', parameter: 'frame.y', sign: -1 },
  { axis: 'z', parameter: 'z', sign: 1 },
] as const;
const TURNS: ReadonlySet<string> = new Set(['rotation', 'tilt.x', 'tilt.y']);

/** Farther around, in degrees, an axis turns back on the way. */
const ONE_WAY = 100;

/** The 3D texts to which an edit gives another turn. */
export function turnedTexts({ slide }: RecordingContext, edited: readonly TargetValue[]): ReadonlySet<string> {
  const turned = new Set(edited.flatMap(({ target }) => (TURNS.has(target.parameter) ? [target.objectId] : [])));
  if (turned.size === 0) return turned;
  const texts = slide.objects.filter((object) => object.type === 'text' && object.model && turned.has(object.id));
  return new Set(texts.map(({ id }) => id));
}

/** @param keyframes what the edit writes for the text */
export function textLedRound(
  context: RecordingContext,
  { step, moment }: Keying,
  objectId: string,
  keyframes: KeyframeChanges,
  valueNow: ValueOf,
): KeyframeChanges {
  const { slide, values, keyframeId } = context;
  const time = moment.keyTime({ objectId, parameter: 'z' });
  const moves = objectCurves(step, objectId).filter(({ target }) => /^(frame|translation|z)/.test(target.parameter));
  // Where it moves otherwise already, its author has led it.
  const isLed = moves.some(({ loop, keyframes: known, target }) => {
    return loop || target.parameter === 'frame.position' || known.some((keyframe) => keyframe.time !== time);
  });
  if (time === 0 || isLed) return keyframes;

  const from = heldSample(slide, { stepId: step.id, time: 0 }, values);
  const way = wayOf(objectId, from.value, valueNow);
  const written = Object.entries(keyframes);
  const easing = written.find(([, keyframe]) => keyframe?.interpolation)?.[1]?.interpolation ?? 'ease-in-out';
  const progress = (part: number) => presentationAnimationInterpolated(part, easing);
  const parts = Math.abs(way.sweep) > ONE_WAY ? [0, 0.5, 1] : [0, 1];
  const led = AXES.flatMap(({ axis, parameter, sign }) => {
    const target = { objectId, parameter };
    const at = (part: number) => way.at(progress(part))[axis];
    if (parts.every((part) => Math.abs(at(part) - at(0)) < LEAST_WAY)) return [];
    const begun = Number(from.value(target) ?? 0);
    return parts.slice(1).map((part, index) => {
      const start = parts[index]!;
      const keyTime = wholeMicroseconds(time * part);
      const known = written.find(([, each]) => each?.target.parameter === parameter && each.time === keyTime)?.[0];
      const value = part === 1 ? valueNow(target) : undefined;
      const keyframe: Omit<AnimationKeyframe, 'id'> & { readonly target: AnimationTarget } = {
        target,
        time: keyTime,
        value: value ?? millionths(begun + sign * (at(part) - at(0))),
        interpolation: easingBetween(at, start, part) ?? easing,
      };
      return [known ?? keyframeId(target, keyTime), keyframe] as const;
    });
  });
  return { ...keyframes, ...Object.fromEntries(led) };
}

/** Of shorter ways nobody sees where they lead. */
const LEAST_WAY = 1;

function easingBetween(at: (part: number) => number, start: number, end: number): Easing | undefined {
  const way = at(end) - at(start);
  return Math.abs(way) < LEAST_WAY
    ? undefined
    : nearestEasing((time) => (at(lerp(start, end, time)) - at(start)) / way);
}

function wayOf(objectId: string, before: ValueOf, now: ValueOf): RoundWay {
  const stand = (valueOf: ValueOf) => {
    const number = (parameter: string) => Number(valueOf({ objectId, parameter }) ?? 0);
    const position = AXES.map(({ parameter, sign }) => sign * number(parameter)) as unknown as Vector3;
    return { position, angles: anglesOf({ x: number('tilt.x'), y: number('tilt.y') }, number('rotation')) };
  };
  const [from, to] = [stand(before), stand(now)];
  const { axis, angle } = turnBetween(from.angles, to.angles);
  return wayBetween(from.position, to.position, { axis: [-axis[1], axis[0], axis[2]], angle });
}
