/**
 * New places of objects that hold them in their own record: those that the step brings in, which nobody has seen before,
 * and before the first step what nothing animates. Whatever steps do with them goes along.
 */
import { type DrawnChange, type HeldPlace, placeAtMoment } from '@velmora/core/animation/edits/posed-objects';
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import { effectiveValue } from '@velmora/core/animation/values/object-values';
import { MAX_PRESENTATION_ANIMATION_TIME } from '@velmora/core/base/limits';
import { millionths } from '@velmora/core/base/numbers/rounding';
import type { FrameTransform, ObjectTransform, SpaceChange, SpaceTransform } from '@velmora/core/edits/operations';
import { transformedObjects } from '@velmora/core/edits/transform-objects';
import { frameAround, frameCenter } from '@velmora/core/geometry/plane';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { groupAnchorOnSlide } from '@velmora/core/objects/geometry/anchors';
import { inputGroupFrame, restPlacement } from '@velmora/core/objects/geometry/group-poses';
import type { Placement } from '@velmora/core/objects/geometry/group-transforms';
import { isAttachedLineEnd } from '@velmora/core/objects/geometry/line-ends';
import {
  chainedPose,
  flatScaleOf,
  groupTransformPoint,
  invertedPose,
  type Pose,
} from '@velmora/core/objects/geometry/poses';
import type { GroupObject, ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { Frame, LineEnd, Point, SpacePoint } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { unlessRefused } from '../../apply-to-plan.ts';
import { drawnObjects } from '../../../../../shared/plans/drawn-objects.ts';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import { inOwnTerms, isSameNumber, type ObjectShift, type RecordingContext } from './context.ts';
import { mapFrameAboutPivot } from './frame-mapping.ts';
import { groupPosesOf } from './group-transforms.ts';
import { hiddenChangeRefusal } from './hidden-changes.ts';
import { furtherMove } from './member-places.ts';
import { placingValues } from './placing-values.ts';
import { ownRotation, rotationOf } from './space-turns.ts';

/**
 * Both fields may be missing: a group transform without a frame comes back as an empty object,
 * which asks for no change at all. Where both are present, the record and the values in steps are
 * changed separately but by matching amounts.
 */
export interface BaseTransform {
  /** Absent when only what steps say about the object moves. */
  readonly transform?: ObjectTransform;
  /**
   * Holds differences, not new values, so it can be added to whatever a step already says about
   * the object.
   */
  readonly shift?: ObjectShift;
}

/**
 * Picks the way by the shape of the transform, and the order of the checks matters: space and
 * scale are taken before the group check, so a group with either of them never reaches the group
 * branch. An object without a record or a place at the moment, and a moved icon, pass through
 * unchanged and without a shift.
 */
export function baseTransform(context: RecordingContext, transform: ObjectTransform): BaseTransform {
  const { objectId } = transform;
  const stored = slideHierarchy(context.slide).get(objectId);
  const place = placeAtMoment(context.sample, objectId);
  if (!stored || !place || 'iconPosition' in transform) return { transform };
  if ('space' in transform) return spaceTransform(context, transform, stored, place);
  if ('scale' in transform) {
    // Only the changed axes come in the transform, so they are laid over the stored scale, with 1
    // for a missing one. Stored { x: 2, y: 1 } and asked { y: 3 } are checked as { x: 2, y: 3 },
    // while the operation itself goes on as it was asked.
    const { scale = { x: 1, y: 1 } } = stored as { readonly scale?: object };
    return shownOnly(context, stored, { ...stored, scale: { ...scale, ...transform.scale } } as SlideObject, transform);
  }
  if (stored.type === 'group') return 'frame' in transform ? groupTransform(context, transform) : {};
  const changes = inOwnTerms(context, transform, place);
  return 'frame' in transform
    ? frameTransform(context, transform, changes, stored, place)
    : lineTransform(transform, changes, stored, place);
}

/** The change, or a refusal when something that plays hides it. */
function shownOnly(
  { slide, moment, values }: RecordingContext,
  before: SlideObject,
  after: SlideObject,
  transform: ObjectTransform,
): BaseTransform {
  // Compares the record before and after under the values of the moment; a refusal is thrown, so
  // callers never get a partial result.
  const refusal = hiddenChangeRefusal(slide, { before, after }, moment, values);
  if (refusal !== undefined) throw new AuthorError(refusal);
  return { transform };
}

// Frames and lines

function frameTransform(
  context: RecordingContext,
  transform: FrameTransform,
  { frame, rotation }: DrawnChange,
  stored: SlideObject,
  place: HeldPlace,
): BaseTransform {
  // Three states meet here: the record, the object as it stands at the moment in its own terms,
  // and what is asked. The distance from the second to the third is added to the first. With a
  // stored x of 100, 150 at the moment and 170 asked, the difference is 20 and the record gets
  // 120.
  const { own } = place;
  const [was, now] = [stored, own].map((object) => (object as { readonly frame: Frame }).frame) as [Frame, Frame];
  const turnOf = (object: ObjectRecord) => (object as { readonly rotation?: number }).rotation ?? 0;
  if (!frame) return {};
  const by = {
    'frame.x': difference(frame.x, now.x),
    'frame.y': difference(frame.y, now.y),
    'frame.width': difference(frame.width, now.width),
    'frame.height': difference(frame.height, now.height),
    rotation: difference(rotation, turnOf(own)),
  };
  // Tells for each axis whether the record's own value places the object at this moment. Where it
  // doesn't, that coordinate of the record stays, and only the shift carries the distance.
  const places = placingValues(context.slide, stored, context.moment, context.values);
  const turned = millionths(turnOf(stored) + by.rotation);
  const placedBy = (further: Point) => ({
    x: millionths(was.x + (places('own', 'x') ? by['frame.x'] + further.x : 0)),
    y: millionths(was.y + (places('own', 'y') ? by['frame.y'] + further.y : 0)),
    width: millionths(was.width + by['frame.width']),
    ...(frame.height !== undefined && { height: millionths(was.height + by['frame.height']) }),
  });
  // Works out what is still missing after the plain difference. It gets a way to build the record
  // for any extra move, and the center that was asked for on the slide, taken from the transform
  // itself and not from its version in own terms.
  const further = furtherMove(
    context,
    place,
    (more) => ({ ...stored, frame: { ...was, ...placedBy(more) }, rotation: turned }) as SlideObject,
    frameCenter({ ...transform.frame, height: transform.frame.height ?? drawnHeight(place.shown) }),
  );
  const placed = placedBy(further);
  // Exact comparison works because differences below the tolerance have already become 0. If the
  // record stays the same, no transform is returned, but the shift still is, since values in steps
  // may have to move.
  const isSame = Object.entries(placed).every(([side, value]) => value === was[side as 'x']) && by.rotation === 0;
  const { withAnimation: _withAnimation, ...rest } = transform;
  return {
    ...(!isSame && { transform: { ...rest, frame: placed, ...(rotation !== undefined && { rotation: turned }) } }),
    shift: { objectId: stored.id, by: moreShifted(by, further), places },
  };
}

/**
 * Stands in for a height that the transform leaves out, so that the asked center can be found. The
 * scale counts: a height of 100 at a vertical scale of 1.5 gives 150.
 */
const drawnHeight = (shown: ObjectRecord): number =>
  (shown as { readonly frame: Frame }).frame.height * flatScaleOf(shown as { readonly scale?: Point }).y;

/**
 * Adds the extra move to the shift as well, so that steps go the whole distance: 20 with a further
 * 3 makes 23.
 */
function moreShifted(by: ObjectShift['by'], { x, y }: Point): ObjectShift['by'] {
  return { ...by, 'frame.x': by['frame.x']! + x, 'frame.y': by['frame.y']! + y };
}

/**
 * A side that wasn't asked for counts as unmoved, and so does one within the tolerance: 100.00005
 * against 100 gives 0, which keeps rounding noise out of records and keyframes.
 */
function difference(to: number | undefined, from: number): number {
  return to === undefined || isSameNumber(to, from) ? 0 : millionths(to - from);
}

/**
 * Works like a frame, but for each end by itself: a start stored at x 10, standing at 30 and asked
 * at 35 is stored at 15, with a shift of 5. An end that wasn't asked for appears in neither
 * result.
 */
function lineTransform(
  transform: ObjectTransform,
  changes: DrawnChange,
  stored: SlideObject,
  { own }: HeldPlace,
): BaseTransform {
  const by: Record<string, number> = {};
  const ends = (['start', 'end'] as const).flatMap((name) => {
    const [asked, was, now] = [changes, stored, own].map((line) => (line as DrawnChange)[name]) as LineEnd[];
    if (!asked) return [];
    // An attached end has no coordinates to subtract, so if the asked, stored or present end is
    // attached, the asked one is taken whole and gives no shift.
    if (!was || !now || [asked, was, now].some(isAttachedLineEnd)) return [[name, asked] as const];
    const [free, stood, stands] = [asked, was, now] as { readonly x: number; readonly y: number }[];
    for (const axis of ['x', 'y'] as const) by[`${name}.${axis}`] = difference(free![axis], stands![axis]);
    const end = { x: millionths(stood!.x + by[`${name}.x`]!), y: millionths(stood!.y + by[`${name}.y`]!) };
    return [[name, end] as const];
  });
  return {
    transform: { objectId: transform.objectId, ...Object.fromEntries(ends) } as ObjectTransform,
    shift: { objectId: stored.id, by },
  };
}

// Objects in space

/** Places and angles go on from what the object has; its size is a whole that has to show. */
function spaceTransform(
  context: RecordingContext,
  { objectId, space }: SpaceTransform,
  stored: SlideObject,
  { own, shown }: HeldPlace,
): BaseTransform {
  const by: Record<string, number> = {};
  // Fills the shift as a side effect while it builds the new coordinates, so it has to run before
  // the shift is returned. Each axis adds its change to the record's effective value; where that
  // isn't a number, the asked value is taken as it is.
  const moved = (head: 'position' | 'rotation', asked: Partial<SpacePoint>, from: Partial<SpacePoint>) =>
    Object.fromEntries(
      Object.entries(asked).map(([axis, value]) => {
        const parameter = `${head}.${axis}`;
        const was = effectiveValue(stored, parameter, context.values);
        const change = difference(value, from[axis as 'x'] ?? value);
        by[parameter] = change;
        return [axis, typeof was === 'number' ? millionths(was + change) : value];
      }),
    );

  const { position, rotation, ...sizes } = space;
  // A rotation that comes back with a w can't be added up axis by axis, so it replaces the stored
  // one whole and joins the sizes in the check for hidden changes. Other rotations are shifted
  // like positions.
  const turned = rotation && ownRotation(rotation as SpacePoint, own, shown);
  const changed: SpaceChange = {
    ...sizes,
    ...(position && { position: moved('position', position, (own as { position?: SpacePoint }).position ?? {}) }),
    ...(turned && { rotation: ('w' in turned ? turned : moved('rotation', turned, rotationOf(own))) as SpacePoint }),
  };
  const whole = { ...sizes, ...(turned && 'w' in turned && { rotation: turned }) };
  const scale = sizes.scale && { ...(stored as { scale?: object }).scale, ...sizes.scale };
  const after = { ...stored, ...whole, ...(scale && { scale }) } as SlideObject;
  return { ...shownOnly(context, stored, after, { objectId, space: changed }), shift: { objectId, by } };
}

// Groups

/** The group at rest, changed as it is drawn now. A move takes the animation of its members along. */
function groupTransform(context: RecordingContext, transform: FrameTransform): BaseTransform {
  const { slide, sample } = context;
  const { objectId, frame, rotation } = transform;
  // The same group is read twice: from the slide at rest and from the sample at the moment. Both
  // are needed, as the change is measured on the drawn one and applied to the one at rest.
  const [atRest, drawn] = [slide.objects, sample.objects].map((objects) => drawnObjects(objects).get(objectId));
  const own = inputGroupFrame(slide.objects, objectId);
  if (atRest?.type !== 'group' || drawn?.type !== 'group' || !own) {
    throw new AuthorError(text.animation.refusals.groupGeometry);
  }
  const stored = slideHierarchy(slide).get(objectId) as GroupObject;
  const { pose, around } = groupPosesOf(context, stored, own);
  // With a factor of 0 the surroundings shrink everything to a point, and there is no way back
  // from it to divide by.
  if (around.k === 0) throw new AuthorError(text.animation.refusals.groupGeometry);
  // One leads from the slide into the surroundings as they stand at the moment, the other from
  // there out to the slide at rest.
  const [back, forth] = [invertedPose(around), chainedPose(restPlacement(slide.objects).chain(objectId))];

  const from: Placement = { frame: drawn.frame, rotation: drawn.rotation ?? 0 };
  const to: Placement = {
    frame: { ...frame, height: frame.height ?? drawn.frame.height },
    rotation: rotation ?? from.rotation,
  };
  // Both ends of the change go through the same inverse, so a surrounding group that is scaled by
  // 2 turns a drawn move of 40 into one of 20.
  const change = { from: posedPlacement(from, back), to: posedPlacement(to, back) };
  const pivot = groupAnchorOnSlide(stored, own);
  const placement = mapFrameAboutPivot({ frame: own, rotation: stored.rotation ?? 0 }, change, pivot, pose);
  const placed = posedPlacement(placement, forth);
  const isMove =
    isSameNumber(to.frame.width, from.frame.width) &&
    isSameNumber(to.frame.height, from.frame.height) &&
    isSameNumber(to.rotation, from.rotation);
  const { withAnimation: _withAnimation, ...rest } = transform;
  const { x, y, width, height } = placed.frame;
  // A pure move keeps the exact size at rest, because the size worked out through the poses could
  // differ in its last digits and resize the members.
  const sides = isMove ? atRest.frame : { width: millionths(width), height: millionths(height) };
  const changed: FrameTransform = {
    ...rest,
    frame: { x: millionths(x), y: millionths(y), width: sides.width, height: sides.height },
    rotation: millionths(placed.rotation),
    ...(isMove && { withAnimation: true }),
  };
  if (!isMove) refuseHiddenMembers(context, stored, changed);
  return { transform: changed, shift: { objectId, by: { rotation: difference(to.rotation, from.rotation) } } };
}

/**
 * The center goes through the pose while the sides are only scaled: a width of 200 with a factor
 * of 0.5 becomes 100, and a rotation of 10 in a pose turned by 30 becomes 40.
 */
function posedPlacement({ frame, rotation }: Placement, pose: Pose): Placement {
  const center = groupTransformPoint(pose, frameCenter(frame));
  return { frame: frameAround(center, frame.width * pose.k, frame.height * pose.k), rotation: rotation + pose.angle };
}

/** A group grows by its members, and each of them could be held by something that plays, now or later on the same click. */
function refuseHiddenMembers(
  { slide, scene, moment, values }: RecordingContext,
  group: SlideObject,
  transform: FrameTransform,
) {
  const before = slideHierarchy(slide);
  const edited = {
    ...scene.context,
    slideId: slide.id,
    objects: slide.objects,
    animation: () => authoredAnimation(slide),
  };
  // Tries the transform on the objects at rest only to see what becomes of the members; its result
  // isn't kept.
  const after = unlessRefused(slide.objects, () => transformedObjects(edited, { transforms: [transform] }).objects);
  const changes = after.flatMap((object) => {
    const was = before.get(object.id);
    // Compared by identity, so members that the trial left alone drop out, as does the group
    // itself.
    return was && was !== object && was !== group ? [{ before: was, after: object, group }] : [];
  });
  const end = { stepId: moment.stepId, time: MAX_PRESENTATION_ANIMATION_TIME };
  // All members are checked at the present moment first, and only then at the end of the step, so
  // a refusal about what is visible now comes before one about later.
  for (const isLater of [false, true]) {
    for (const change of changes) {
      const refusal = hiddenChangeRefusal(slide, change, isLater ? end : moment, values, isLater);
      if (refusal !== undefined) throw new AuthorError(refusal);
    }
  }
}
