/** New places, sizes and turns of objects, as a step keeps them: told by whoever drags what is drawn at the playhead. */
import {
  type DrawnChange,
  type HeldPlace,
  placeAtMoment,
  unposedObjectChanges,
} from '@velmora/core/animation/edits/posed-objects';
import { animatesPresentationParameter } from '@velmora/core/animation/target-values';
import type { AnimationValue } from '@velmora/core/animation/records';
import type { TargetValue } from '@velmora/core/animation/values/object-values';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { millionths } from '@velmora/core/base/numbers/rounding';
import type { ObjectTransform, OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { isAttachedLineEnd } from '@velmora/core/objects/geometry/line-ends';
import type { Frame } from '@velmora/core/objects/records/property-values';
import { currentNumber, isSameNumber, type Recorder, type RecordingContext } from './context.ts';
import { groupValues } from './group-transforms.ts';

export const recordTransforms: Recorder<'transformObjects'> = (context, { slideId, transforms }) => {
  const own = transforms.flatMap((each) => (changesRecord(context, each) ? [ownTransform(context, each)] : []));
  const keyed = transforms.filter((each) => !changesRecord(context, each));
  const operations: readonly OperationRecord[] =
    own.length > 0 ? [{ type: 'transformObjects', slideId, transforms: own }] : [];
  return { operations, values: keyed.flatMap((each) => transformValues(context, each)) };
};

function transformValues(context: RecordingContext, transform: ObjectTransform): readonly TargetValue[] {
  const { objectId } = transform;
  const place = placeAtMoment(context.sample, objectId);
  if (!place) return [];
  if ('iconPosition' in transform) throw new AuthorError(text.animation.refusals.audioPosition);
  if ('space' in transform) return partValues(objectId, transform.space);
  if ('scale' in transform) return partValues(objectId, { scale: transform.scale });
  if (place.own.type === 'group') return groupValues(context, transform, place);
  const changes = inOwnTerms(context, transform, place);
  const { frame, rotation } = changes;
  return [
    ...(frame ? frameValues(context, frame, place) : []),
    ...(rotation === undefined ? [] : turnValues(context, rotation, place)),
    ...endValues(context, objectId, changes),
  ];
}

/** What is typed is told in the objects' own terms already. */
function inOwnTerms({ geometrySpace }: RecordingContext, transform: ObjectTransform, place: HeldPlace): DrawnChange {
  return geometrySpace === 'canvas'
    ? unposedObjectChanges(transform as DrawnChange, place)
    : (transform as DrawnChange);
}

/** Every number of a record becomes a value of its own: `position.x`. */
function partValues(objectId: string, record: object): readonly TargetValue[] {
  return Object.entries(record).flatMap(([name, value]: [string, AnimationValue | undefined]): TargetValue[] => {
    if (value === undefined) return [];
    if (!isRecord(value) || 'w' in value) return [{ target: { objectId, parameter: name }, value }];
    return Object.entries(value).map(([axis, part]) => {
      return { target: { objectId, parameter: `${name}.${axis}` }, value: part as AnimationValue };
    });
  });
}

// Frames

/** A place is kept whole, so that both axes arrive together; of the sides only what changes. */
function frameValues(
  context: RecordingContext,
  frame: NonNullable<DrawnChange['frame']>,
  { own }: HeldPlace,
): readonly TargetValue[] {
  const { id: objectId } = own;
  const before = (own as { readonly frame: Frame }).frame;
  const { geometry } = text.inspector;
  const sides = (['width', 'height'] as const).flatMap((side): TargetValue[] => {
    const value = frame[side];
    if (value === undefined || isSameNumber(value, before[side])) return [];
    const target = { objectId, parameter: `frame.${side}` };
    if (animatesPresentationParameter(own, target.parameter)) return [{ target, value: millionths(value) }];
    throw new AuthorError(text.animation.keyframe.constant(geometry[side]));
  });
  const isMoved = !isSameNumber(frame.x, before.x) || !isSameNumber(frame.y, before.y);
  if (!isMoved) return sides;
  const head = sides.length === 0 && movesByTranslation(context, objectId) ? 'translation' : 'frame';
  const values = (['x', 'y'] as const).map((axis): TargetValue => {
    const target = { objectId, parameter: `${head}.${axis}` };
    const moved = head === 'frame' ? frame[axis] : currentNumber(context, target) + frame[axis] - before[axis];
    return { target, value: millionths(moved) };
  });
  return [...values, ...sides];
}

/** An object that steps have moved from its place, whatever that is, goes on so. */
function movesByTranslation({ slide, scope }: RecordingContext, objectId: string): boolean {
  const last = scope.kind === 'step' ? slide.steps.findIndex(({ id }) => id === scope.stepId) : -1;
  const targets = [
    ...(slide.initial ?? []).map(({ target }) => target),
    ...slide.steps.slice(0, last + 1).flatMap(({ curves }) => curves.map(({ target }) => target)),
  ];
  const moves = (head: string) =>
    targets.some(
      (target) => target.objectId === objectId && target.parameter.split('.', 1)[0] === head && !isSide(target),
    );
  return moves('translation') && !moves('frame');
}

const isSide = ({ parameter }: { readonly parameter: string }): boolean => /\.(width|height)$/.test(parameter);

function turnValues(context: RecordingContext, rotation: number, { own }: HeldPlace): readonly TargetValue[] {
  const target = { objectId: own.id, parameter: 'rotation' };
  const isTurned =
    animatesPresentationParameter(own, 'rotation') && !isSameNumber(rotation, currentNumber(context, target));
  return isTurned ? [{ target, value: millionths(rotation) }] : [];
}

// Lines

function endValues({ sample }: RecordingContext, objectId: string, ends: DrawnChange): readonly TargetValue[] {
  return (['start', 'end'] as const).flatMap((name): TargetValue[] => {
    const end = ends[name];
    if (!end) return [];
    const isFree = typeof sample.value({ objectId, parameter: `${name}.x` }) === 'number';
    if (isAttachedLineEnd(end) || !isFree) throw new AuthorError(text.animation.refusals.connectorAttachments);
    return (['x', 'y'] as const).map((axis) => {
      return { target: { objectId, parameter: `${name}.${axis}` }, value: end[axis] };
    });
  });
}

/** Lines hold on to objects all the time, or not at all; one that nothing animates can still change that. */
function changesRecord({ slide, isNew }: RecordingContext, transform: ObjectTransform): boolean {
  const { objectId } = transform;
  const attaches = ['start', 'end'].some((name) => {
    const end = (transform as DrawnChange)[name as 'start'];
    return end !== undefined && isAttachedLineEnd(end);
  });
  if (!attaches) return isNew(objectId);
  const isAnimated = slide.steps.some(({ curves }) => curves.some(({ target }) => target.objectId === objectId));
  return !isAnimated || isNew(objectId);
}

// Objects that the step brings in

/** The object's own place moves by as much as it was moved here, and all places that steps give it move along. */
function ownTransform(context: RecordingContext, transform: ObjectTransform): ObjectTransform {
  const place = placeAtMoment(context.sample, transform.objectId);
  const stored = context.slide.objects.find(({ id }) => id === transform.objectId);
  if (!place || !stored || !('frame' in transform || 'start' in transform || 'end' in transform)) return transform;
  const changes = place.own.type === 'group' ? (transform as DrawnChange) : inOwnTerms(context, transform, place);
  const [was, is] = [stored, place.own].map((object) => ('frame' in object ? object.frame : undefined));
  const { frame } = changes;
  if (!frame || !was || !is) return { ...transform, ...changes } as ObjectTransform;
  const moved = (axis: 'x' | 'y') => millionths(frame[axis] + was[axis] - is[axis]);
  return { ...transform, ...changes, frame: { ...frame, x: moved('x'), y: moved('y') } } as ObjectTransform;
}
