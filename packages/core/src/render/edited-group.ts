/**
 * Where the box of a group stands while an author changes it: the change is told in the group's own place, and the box
 * is drawn where the groups around it and the moment of the animation put it.
 */
import type { SlideSample } from '../animation/sampling/sample-slide.ts';
import { frameAround, frameCenter, turnedPoint } from '../geometry/plane.ts';
import { groupAnchorOnSlide } from '../objects/geometry/anchors.ts';
import { groupFrame, resolveCanvasObjects } from '../objects/geometry/canvas-objects.ts';
import { restPlacement } from '../objects/geometry/group-poses.ts';
import { chainedPose, groupTransformPoint, type Pose } from '../objects/geometry/poses.ts';
import type { GroupObject, ObjectRecord } from '../objects/records/object-record.ts';
import type { Frame } from '../objects/records/property-values.ts';

export interface GroupPlace {
  readonly frame: Frame;
  readonly rotation?: number;
}

/** Without a sample, as the slide stands at rest. */
export function editedGroupFrame(
  objects: readonly ObjectRecord[],
  group: GroupObject,
  { frame, rotation = group.rotation ?? 0 }: GroupPlace,
  sample?: SlideSample,
): Required<GroupPlace> {
  const placement = restPlacement(objects);
  const edited = { frame, rotation };
  if (!sample) return underPose(edited, chainedPose(placement.chain(group.id)));

  const poses = sample.groupPoses.filter(({ members }) => members.has(group.id));
  const turn = sample.groupValues.get(group.id)?.rotation;
  const moved = poses.map((pose): Pose => {
    if (pose.id !== group.id || pose.inverseOf !== undefined) return pose;
    const center = groupAnchorOnSlide({ ...group, rotation }, frame);
    return { ...pose, center, angle: turn === undefined ? 0 : turn - rotation };
  });
  const posed = underPose(edited, chainedPose(moved));
  const before = placement.inputFrame(group.id);
  const drawn = groupFrame(resolveCanvasObjects(sample.objects), group.id);
  if (!before || !drawn) return posed;

  // Members that move by themselves have made the box another one than that of the group at rest.
  const rested = underPose({ frame: before, rotation: group.rotation ?? 0 }, chainedPose(poses));
  const grown = { x: ratio(posed.frame.width, rested.frame.width), y: ratio(posed.frame.height, rested.frame.height) };
  const [is, was] = [frameCenter(drawn), frameCenter(rested.frame)];
  const strayed = turnedPoint({ x: is.x - was.x, y: is.y - was.y }, -rested.rotation);
  const offset = turnedPoint({ x: strayed.x * grown.x, y: strayed.y * grown.y }, posed.rotation);
  const center = frameCenter(posed.frame);
  return {
    frame: frameAround(
      { x: center.x + offset.x, y: center.y + offset.y },
      drawn.width * grown.x,
      drawn.height * grown.y,
    ),
    rotation: posed.rotation,
  };
}

function underPose({ frame, rotation }: Required<GroupPlace>, pose: Pose): Required<GroupPlace> {
  const center = groupTransformPoint(pose, frameCenter(frame));
  return { frame: frameAround(center, frame.width * pose.k, frame.height * pose.k), rotation: rotation + pose.angle };
}

function ratio(after: number, before: number): number {
  return before === 0 ? 1 : after / before;
}
