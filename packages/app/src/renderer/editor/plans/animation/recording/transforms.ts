/** New places, sizes and turns of objects, as a step keeps them: told by whoever drags what is drawn at the playhead. */
import { type DrawnChange, type HeldPlace, placeAtMoment } from '@velmora/core/animation/edits/posed-objects';
import { animatesPresentationParameter } from '@velmora/core/animation/target-values';
import type { AnimationValue } from '@velmora/core/animation/records';
import type { TargetValue } from '@velmora/core/animation/values/object-values';
import { isRecord, ownEntry } from '@velmora/core/base/data/plain-data';
import { millionths } from '@velmora/core/base/numbers/rounding';
import type { ObjectTransform, OperationRecord, SpaceTransform } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { isAttachedLineEnd } from '@velmora/core/objects/geometry/line-ends';
import type { TableObject } from '@velmora/core/objects/records/object-record';
import type { Frame, SpacePoint } from '@velmora/core/objects/records/property-values';
import { resizedMinRowHeights } from '@velmora/core/objects/tables/resized-tracks';
import { drawnObjects } from '../../../../../shared/plans/drawn-objects.ts';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import { baseTransform } from './base-transforms.ts';
import {
  animatedUntil,
  currentNumber,
  inOwnTerms,
  isAnimated,
  isSameNumber,
  type Recorder,
  type RecordingContext,
} from './context.ts';
import { groupValues } from './group-transforms.ts';
import { scaledContentValues } from './scaled-content.ts';
import { ownRotation } from './space-turns.ts';

/**
 * Splits every transform into a part for the object's record and a part for the animation. The
 * record parts are gathered in one operation, or none when there is nothing to move; the others
 * become values for the caller to key. `baseTransform` may also give a shift, which is handed on
 * beside them.
 */
export const recordTransforms: Recorder<'transformObjects'> = (context, { slideId, transforms }) => {
  const split = transforms.map((transform) => splitTransform(context, transform));
  const own = split.flatMap(({ own: each }) => (each ? [baseTransform(context, each)] : []));
  const moved = own.flatMap(({ transform }) => transform ?? []);
  const operations: readonly OperationRecord[] =
    moved.length > 0 ? [{ type: 'transformObjects', slideId, transforms: moved }] : [];
  return {
    operations,
    values: split.flatMap(({ keyed }) => (keyed ? transformValues(context, keyed) : [])),
    shifts: own.flatMap(({ shift }) => shift ?? []),
  };
};

interface SplitTransform {
  /** Changes the object's own record. */
  readonly own?: ObjectTransform;
  /** Becomes values of the animation. */
  readonly keyed?: ObjectTransform;
}

/**
 * The order of the checks decides. Scaling a group comes first, as it has to be keyed even for a
 * new object. New objects and lines being attached change their record. After that, whatever is
 * edited in a step or already animated is keyed.
 */
function splitTransform(context: RecordingContext, transform: ObjectTransform): SplitTransform {
  const { objectId } = transform;
  if (scalesGroup(context, transform)) return { keyed: transform };
  if (context.isNew(objectId) || attachesLine(context, transform)) return { own: transform };
  // Before the first step there is nothing that a group or a 3D object could come from.
  if (context.keying || isAnimated(context, objectId)) return { keyed: transform };
  // Reached before the first step with an object that nothing animates. Its position goes to the
  // record, its rotation and scale to the animation, so a transform with both gives two parts; a
  // part with nothing in it is left out.
  if ('space' in transform) {
    const { position, ...space } = transform.space;
    return {
      ...(position && { own: { objectId, space: { position } } }),
      ...(Object.keys(space).length > 0 && { keyed: { objectId, space } }),
    };
  }
  return isGroupMove(context, transform) ? { own: transform } : { keyed: transform };
}

/** At rest a group has no scale. */
function scalesGroup({ slide }: RecordingContext, transform: ObjectTransform): boolean {
  return 'scale' in transform && slideHierarchy(slide).get(transform.objectId)?.type === 'group';
}

/**
 * True when the frame has the size and turn that the group is drawn with. What the transform
 * leaves out counts as unchanged: for a group 300 by 200, a frame of width 300 without a height is
 * a move, one of width 310 is not.
 */
function isGroupMove({ sample }: RecordingContext, transform: ObjectTransform): boolean {
  const group = drawnObjects(sample.objects).get(transform.objectId);
  if (group?.type !== 'group' || !('frame' in transform)) return false;
  const { frame, rotation = group.rotation ?? 0 } = transform;
  const { width, height } = group.frame;
  const isAsLarge = isSameNumber(frame.width, width) && isSameNumber(frame.height ?? height, height);
  return isAsLarge && isSameNumber(rotation, group.rotation ?? 0);
}

/** Lines hold on to objects all the time, or not at all; one that nothing animates can still change that. */
function attachesLine(context: RecordingContext, transform: ObjectTransform): boolean {
  // An attached end goes to the record as long as nothing animates the line. For an animated line
  // this is false, and `endValues` then refuses the attachment.
  const ends = transform as DrawnChange;
  const attaches = [ends.start, ends.end].some((end) => end !== undefined && isAttachedLineEnd(end));
  return attaches && !isAnimated(context, transform.objectId);
}

/**
 * Tells the kinds of transform apart by the keys they carry. Groups leave before the frame is
 * looked at, since their size isn't a value of their own.
 */
function transformValues(context: RecordingContext, transform: ObjectTransform): readonly TargetValue[] {
  const { objectId } = transform;
  const place = placeAtMoment(context.sample, objectId);
  // An object that the sample has no place for gets no values, and nothing is refused.
  if (!place) return [];
  if ('iconPosition' in transform) throw new AuthorError(text.animation.refusals.audioPosition);
  if ('space' in transform) return spaceValues(context, transform, place);
  if ('scale' in transform) {
    // A group is scaled by one number, so the x stands for both axes. Other objects keep a value
    // for each axis, `scale.x` and `scale.y`.
    return partValues(objectId, { scale: scalesGroup(context, transform) ? transform.scale.x : transform.scale });
  }
  if (place.own.type === 'group') return groupValues(context, transform, place);
  // Scaling as a whole is tried for frames dragged on the canvas, before they are turned into the
  // object's own terms. It gives undefined for other kinds of objects and for an unchanged width,
  // and then the usual way follows.
  const isDrawn = context.geometrySpace === 'canvas' && 'frame' in transform;
  const scaled = isDrawn ? scaledContentValues(transform, place) : undefined;
  if (scaled) return scaled;
  const changes = inOwnTerms(context, transform, place);
  const { frame, rotation } = changes;
  return [
    ...(frame ? frameValues(context, frame, place) : []),
    ...(rotation === undefined ? [] : turnValues(context, rotation, place)),
    ...endValues(context, objectId, changes),
  ];
}

/** Of a turn only the angles that change: the others go on as they do. */
function spaceValues(
  context: RecordingContext,
  { objectId, space: { rotation, ...space } }: SpaceTransform,
  { own, shown }: HeldPlace,
): readonly TargetValue[] {
  // The rotation arrives as it is drawn and has to be told as the object's own first; comparing
  // before that would find changes that the path alone makes.
  const turned = rotation && ownRotation(rotation as SpacePoint, own, shown);
  const turns = turned ? partValues(objectId, { rotation: turned }) : [];
  // Angles are compared one by one, so a turn about y keys `rotation.y` and leaves x and z alone.
  // A quaternion is no number and is kept whole. Position and scale aren't filtered.
  const isChanged = ({ target, value }: TargetValue) =>
    typeof value !== 'number' || !isSameNumber(value, currentNumber(context, target));
  return [...partValues(objectId, space), ...turns.filter(isChanged)];
}

/** Every number of a record becomes a value of its own: `position.x`. */
function partValues(objectId: string, record: object): readonly TargetValue[] {
  return Object.entries(record).flatMap(([name, value]: [string, AnimationValue | undefined]): TargetValue[] => {
    if (value === undefined) return [];
    // A quaternion, known by its `w`, has no parts that could be animated apart, so it stays one
    // value. A position of (1, 2, 3) becomes `position.x` 1, `position.y` 2 and `position.z` 3.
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
  const sides = (['width', 'height'] as const).flatMap((side): readonly TargetValue[] => {
    const value = frame[side];
    if (value === undefined || isSameNumber(value, before[side])) return [];
    const target = { objectId, parameter: `frame.${side}` };
    // A table's height can't be keyed itself, so this comes before the check whether the side
    // animates.
    if (own.type === 'table' && side === 'height') return rowValues(context, own, value);
    if (animatesPresentationParameter(own, target.parameter)) return [{ target, value: millionths(value) }];
    // One side that can't be animated refuses the whole edit, even if the place alone could have
    // been keyed.
    throw new AuthorError(text.animation.keyframe.constant(geometry[side]));
  });
  const isMoved = !isSameNumber(frame.x, before.x) || !isSameNumber(frame.y, before.y);
  if (!isMoved) return sides;
  // A translation can't hold a size, so as soon as a side changes the place is told as `frame`
  // too.
  const head = sides.length === 0 && movesByTranslation(context, objectId) ? 'translation' : 'frame';
  const values = (['x', 'y'] as const).map((axis): TargetValue => {
    const target = { objectId, parameter: `${head}.${axis}` };
    // A translation is counted from the record's place, so the move is added to the one that is
    // there: with `translation.x` at 10, a frame at 100 and 130 asked for, it becomes 10 + 130 −
    // 100 = 40.
    const moved = head === 'frame' ? frame[axis] : currentNumber(context, target) + frame[axis] - before[axis];
    return { target, value: millionths(moved) };
  });
  return [...values, ...sides];
}

/** A table is as high as its rows. */
function rowValues({ scene }: RecordingContext, table: TableObject, height: number): readonly TargetValue[] {
  const needs = ownEntry(scene.context.textNeeds, table.id);
  // The height that the texts need is passed on when it is known as a list, one number per row;
  // otherwise the rows are worked out without it.
  const rows = resizedMinRowHeights(table, Array.isArray(needs) ? (needs as readonly number[]) : undefined, height);
  return rows ? [{ target: { objectId: table.id, parameter: 'minRowHeights' }, value: rows as AnimationValue }] : [];
}

/**
 * An object that stands away from its place, or that this step moves from there, goes on so. An entrance or a bounce that
 * is over has left it at its place.
 */
function movesByTranslation(context: RecordingContext, objectId: string): boolean {
  if (context.geometrySpace === 'parameter') return false; // a typed place is that of its record
  const isPlace = (parameter: string) => parameter.startsWith('frame.') && !isSide(parameter);
  // A place that is already keyed as `frame` goes on as `frame`, or two sets of values would move
  // the object. Keyed sides don't count, as they say nothing about the place.
  if ([...animatedUntil(context, objectId)].some(isPlace)) return false;
  // Before the first step there is no step to look into, and the translation at that moment alone
  // decides.
  const curves = context.keying?.step.curves ?? [];
  return (
    curves.some(({ target }) => target.objectId === objectId && target.parameter.startsWith('translation')) ||
    ['x', 'y'].some((axis) => currentNumber(context, { objectId, parameter: `translation.${axis}` }) !== 0)
  );
}

const isSide = (parameter: string): boolean => /\.(width|height)$/.test(parameter);

/**
 * A turn that changes nothing gives no value, and neither does one on an object whose rotation
 * doesn't animate; unlike a side, that isn't refused.
 */
function turnValues(context: RecordingContext, rotation: number, { own }: HeldPlace): readonly TargetValue[] {
  const target = { objectId: own.id, parameter: 'rotation' };
  const isTurned =
    !isSameNumber(rotation, currentNumber(context, target)) && animatesPresentationParameter(own, 'rotation');
  return isTurned ? [{ target, value: millionths(rotation) }] : [];
}

// Lines

function endValues({ sample }: RecordingContext, objectId: string, ends: DrawnChange): readonly TargetValue[] {
  return (['start', 'end'] as const).flatMap((name): TargetValue[] => {
    const end = ends[name];
    if (!end) return [];
    // An end is free when the sample has a number for its x. Keyframes can move a free end, but
    // they can neither attach it nor let go of an attached one, so both are refused.
    const isFree = typeof sample.value({ objectId, parameter: `${name}.x` }) === 'number';
    if (isAttachedLineEnd(end) || !isFree) throw new AuthorError(text.animation.refusals.connectorAttachments);
    return (['x', 'y'] as const).map((axis) => {
      return { target: { objectId, parameter: `${name}.${axis}` }, value: end[axis] };
    });
  });
}
