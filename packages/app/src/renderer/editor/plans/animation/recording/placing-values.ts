/**
 * Which values put an object where it stands at a moment: its own place, an initial value or keyframes. When the object
 * is moved there, these move, and wherever later steps take it stays as it is.
 *
 * Each value is moved by a little to see whether the object follows. In the middle of a move both of its ends count, and
 * what moves both moves the object by just as much.
 */
import { type LoneObject, loneObject, loneObjectValues } from '@velmora/core/animation/edits/lone-object';
import type { AnimationMoment } from '@velmora/core/animation/records';
import type { SamplingContext } from '@velmora/core/animation/sampling/sample-slide';
import { presentationPointComponents } from '@velmora/core/animation/targets';
import { Memo } from '@velmora/core/base/caches/carried';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { type KeyedValue, shiftedAnimation } from './shift-values.ts';

type Axis = 'x' | 'y';

/** Whether the value places the object on the axis. The object's own place has no target. */
export type PlacingValues = (value: KeyedValue | 'own', axis: Axis) => boolean;

export const FRAME_AXES: Readonly<Record<string, Axis>> = { 'frame.x': 'x', 'frame.y': 'y' };

type Moment = Pick<AnimationMoment, 'stepId' | 'time' | 'ended'>;

const known = new Memo<SlideObject, PlacingValues>();

/** The same answer for as long as the object and the steps are the same: a drag asks at every frame. */
export function placingValues(
  slide: ResolvedSlide,
  object: SlideObject,
  moment: Moment,
  context: SamplingContext,
): PlacingValues {
  const { steps, initial } = slide;
  const { stepId, time, ended } = moment;
  const make = (each: SlideObject, ..._same: readonly unknown[]) => newPlacingValues(slide, each, moment, context);
  return known.get(object, make, steps, initial, stepId, time, ended);
}

/** A value on one of its axes. */
interface Unit {
  readonly name: string;
  readonly axis: Axis;
  readonly stepId?: string | undefined;
  readonly nudged: LoneObject;
}

function newPlacingValues(
  slide: ResolvedSlide,
  { id }: SlideObject,
  moment: Moment,
  context: SamplingContext,
): PlacingValues {
  const whole = loneObject(slide, id, context.actions);
  const lone = whole && playedUntil(whole, moment);
  const units = lone ? unitsOf(lone) : [];
  if (!lone || units.length <= OWN_UNITS) return (value) => value === 'own';

  const follows = (at: Moment) => {
    const still = placeAt(lone, at, context);
    return ({ nudged }: Unit): boolean => placeAt(nudged, at, context).some((part, index) => part !== still[index]);
  };
  const placing = new Set(units.filter(follows(moment)));
  // A path keeps its form only when both of its ends and both axes go the same way.
  const joined = leavingMoves(lone).map(({ name, at }) => {
    const moves = follows(at);
    return units.filter((unit) => unit.name === name || (unit.stepId === at.stepId && moves(unit)));
  });
  for (let before = 0; before < placing.size;) {
    before = placing.size;
    for (const group of joined)
      if (group.some((unit) => placing.has(unit))) for (const unit of group) placing.add(unit);
  }
  const names = new Set(Array.from(placing, ({ name, axis }) => `${name} ${axis}`));
  return (value, axis) => names.has(`${nameOf(value)} ${axis}`);
}

/** The object's own place on both axes. */
const OWN_UNITS = 2;

/** Without the clicks after the one of the moment: they have no say in it. */
function playedUntil({ object, animation }: LoneObject, { stepId }: Moment): LoneObject {
  const { steps } = animation;
  const place = steps.findIndex(({ id }) => id === stepId);
  const next = steps.findIndex(({ start }, index) => index > place && start === undefined);
  const played = place < 0 ? [] : steps.slice(0, next < 0 ? undefined : next);
  return { object, animation: { ...animation, steps: played } };
}

function placeAt(object: LoneObject, at: Moment, context: SamplingContext): readonly unknown[] {
  const value = loneObjectValues(object, at, context);
  return Object.keys(FRAME_AXES).map(value);
}

function nameOf(value: KeyedValue | 'own'): string {
  if (value === 'own') return value;
  const { target, stepId, keyframeId } = value;
  return stepId === undefined ? `initial ${target.parameter}` : `keyframe ${stepId} ${keyframeId}`;
}

function unitsOf(lone: LoneObject): readonly Unit[] {
  const { object, animation } = lone;
  const { frame } = object as { readonly frame: Readonly<Record<Axis, number>> };
  const own = (['x', 'y'] as const).map((axis): Unit => {
    const nudged = { ...object, frame: { ...frame, [axis]: frame[axis] + 1 } } as typeof object;
    return { name: 'own', axis, nudged: { ...lone, object: nudged } };
  });
  const keyed = [
    ...(animation.initial ?? []).map(({ target }): KeyedValue => ({ target })),
    ...animation.steps.flatMap(({ id: stepId, curves }) =>
      curves.flatMap(({ target, keyframes }) => keyframes.map(({ id }) => ({ target, stepId, keyframeId: id }))),
    ),
  ];
  return [
    ...own,
    ...keyed.flatMap((value) => {
      const name = nameOf(value);
      return axesOf(value).map(([parameter, axis]): Unit => {
        const nudged = shiftedAnimation(animation, (each, part) =>
          part === parameter && nameOf(each) === name ? 1 : 0,
        );
        return { name, axis, stepId: value.stepId, nudged: { ...lone, animation: nudged } };
      });
    }),
  ];
}

function axesOf({ target: { parameter } }: KeyedValue): readonly (readonly [string, Axis])[] {
  const parts = presentationPointComponents(parameter).map((each) => each.parameter);
  return [parameter, ...parts].flatMap((part) => {
    const axis = FRAME_AXES[part];
    return axis ? [[part, axis] as const] : [];
  });
}

/** Moves along a path, or cut short: with the moment at which each begins. */
function leavingMoves({ animation }: LoneObject): readonly { readonly name: string; readonly at: Moment }[] {
  return animation.steps.flatMap(({ id: stepId, curves }) =>
    curves.flatMap(({ target, keyframes }) =>
      keyframes.flatMap(({ id: keyframeId, path, interrupted, start }, index) => {
        if (!path && !interrupted) return [];
        const value = { target, stepId, keyframeId };
        if (axesOf(value).length === 0) return [];
        return [{ name: nameOf(value), at: { stepId, time: start ?? keyframes[index - 1]?.time ?? 0 } }];
      }),
    ),
  );
}
