/**
 * How objects stand on the slide.
 *
 * An object is turned and scaled about its anchor point, whatever its frame says. Groups pass on more: a pose moves,
 * turns and scales everything in a group as one. And an object that changed groups while they were in motion has a
 * parent inverse, a pose of its own that keeps it where it was drawn.
 */
import { compareText } from '../../base/data/lists.ts';
import { turnedPoint } from '../../geometry/plane.ts';
import type { GroupPose } from '../../scene/types.ts';
import { WHOLE_FLAT_SCALE } from '../catalogue/spatial-values.ts';
import type { ObjectRecord } from '../records/object-record.ts';
import type { FlatParentInverse, Frame, Point } from '../records/property-values.ts';
import { objectAnchorPoint, type AnchoredObject } from './anchors.ts';

export type PosedObject = AnchoredObject & { readonly rotation?: number; readonly scale?: Point };

export function flatScaleOf(object: { readonly scale?: Point }): Point {
  return object.scale ?? WHOLE_FLAT_SCALE;
}

/** Where a point of the frame, measured from its top left corner, is drawn. */
export function framePointOnSlide(object: PosedObject, frame: Frame, point: Point): Point {
  const anchor = objectAnchorPoint(object);
  const scale = flatScaleOf(object);
  const held = { x: anchor.x * frame.width, y: anchor.y * frame.height };
  const offset = turnedPoint(
    { x: (point.x - held.x) * scale.x, y: (point.y - held.y) * scale.y },
    object.rotation ?? 0,
  );
  return { x: frame.x + held.x + offset.x, y: frame.y + held.y + offset.y };
}

// Poses

/** Turns and scales about the centre, then moves. */
export type Pose = Pick<GroupPose, 'center' | 'x' | 'y' | 'angle' | 'k'>;

export const IDENTITY_POSE: Pose = { center: { x: 0, y: 0 }, x: 0, y: 0, angle: 0, k: 1 };

/** The place to which a pose carries a point. */
export function groupTransformPoint({ center, x, y, angle, k }: Pose, point: Point): Point {
  const offset = turnedPoint({ x: (point.x - center.x) * k, y: (point.y - center.y) * k }, angle);
  return { x: center.x + x + offset.x, y: center.y + y + offset.y };
}

/** The pose that does the first, then the other. */
export function composedPose(first: Pose, then: Pose): Pose {
  const { x, y } = groupTransformPoint(then, groupTransformPoint(first, IDENTITY_POSE.center));
  return { center: IDENTITY_POSE.center, x, y, angle: first.angle + then.angle, k: first.k * then.k };
}

/** The pose that undoes another, which must have a size. */
export function invertedPose(pose: Pose): Pose {
  const [angle, k] = [-pose.angle, 1 / pose.k];
  const { x, y } = groupTransformPoint(pose, IDENTITY_POSE.center);
  const back = turnedPoint({ x: -x * k, y: -y * k }, angle);
  return { center: IDENTITY_POSE.center, x: back.x, y: back.y, angle, k };
}

/** All the poses, in the order in which they apply. */
export function chainedPose(poses: readonly Pose[]): Pose {
  return poses.length === 1 ? poses[0]! : poses.reduce(composedPose, IDENTITY_POSE);
}

// Parent inverses

/** The parent inverse of one object, as a pose of the object and everything in it. */
export interface ParentInverseEntry extends GroupPose {
  readonly inverseOf: string;
}

export function parentInverseOf(object: ObjectRecord): FlatParentInverse | undefined {
  const inverse = 'parentInverse' in object ? object.parentInverse : undefined;
  return inverse && 'rotation' in inverse ? inverse : undefined; // objects in space have matrices
}

export function parentInversePose({ x, y, rotation, scale }: FlatParentInverse): Pose {
  return { center: IDENTITY_POSE.center, x, y, angle: rotation, k: scale };
}

/** The parent inverse that keeps an object where it is drawn when other poses take the place of the ones it had. */
export function inverseAcross(poses: readonly Pose[], across: readonly Pose[] = []): FlatParentInverse {
  const pose = composedPose(chainedPose(poses), invertedPose(chainedPose(across)));
  const { x, y } = groupTransformPoint(pose, IDENTITY_POSE.center);
  return { x, y, rotation: pose.angle, scale: pose.k };
}

export function parentInverseEntries(
  objects: readonly ObjectRecord[],
  subtree: (id: string) => readonly { readonly id: string }[],
): ParentInverseEntry[] {
  return objects.flatMap((object) => {
    const inverse = parentInverseOf(object);
    if (!inverse) return [];
    const { id } = object;
    const members = new Set([id, ...subtree(id).map((member) => member.id)]);
    return [{ ...parentInversePose(inverse), id, members, inverseOf: id }];
  });
}

/**
 * The order in which poses apply: from the innermost group outwards. A parent inverse comes after the pose of its own
 * object and before that of the group around it.
 */
export function transformOrder(depth: (id: string) => number) {
  return (a: GroupPose, b: GroupPose): number =>
    depth(b.id) - depth(a.id) || compareText(a.id, b.id) || Number('inverseOf' in a) - Number('inverseOf' in b);
}
