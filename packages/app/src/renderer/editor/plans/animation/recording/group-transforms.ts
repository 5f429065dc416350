/**
 * Groups that are moved, turned and scaled in a step. A group has no box of its own: a step gives it a pose, about an
 * anchor point in the box that it has at rest, and the groups around it add theirs.
 */
import type { HeldPlace } from '@velmora/core/animation/edits/posed-objects';
import type { TargetValue } from '@velmora/core/animation/values/object-values';
import { millionths } from '@velmora/core/base/numbers/rounding';
import type { ObjectTransform } from '@velmora/core/edits/operations';
import { frameCenter } from '@velmora/core/geometry/plane';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { groupAnchorOnSlide } from '@velmora/core/objects/geometry/anchors';
import { inputGroupFrame } from '@velmora/core/objects/geometry/group-poses';
import {
  chainedPose,
  composedPose,
  groupTransformPoint,
  IDENTITY_POSE,
  invertedPose,
  type Pose,
} from '@velmora/core/objects/geometry/poses';
import type { GroupObject } from '@velmora/core/objects/records/object-record';
import type { Frame } from '@velmora/core/objects/records/property-values';
import { drawnObjects } from '../../../../../shared/plans/drawn-objects.ts';
import { isSameNumber, type RecordingContext } from './context.ts';

export function groupValues(
  context: RecordingContext,
  transform: ObjectTransform,
  { facing = 0 }: HeldPlace,
): readonly TargetValue[] {
  const { slide, sample } = context;
  const { objectId } = transform;
  const { groupGeometry } = text.animation.refusals;
  const stored = slide.objects.find(({ id }) => id === objectId) as GroupObject;
  const restFrame = inputGroupFrame(slide.objects, objectId);
  const drawn = drawnObjects(sample.objects).get(objectId);
  if (!restFrame || drawn?.type !== 'group') throw new AuthorError(groupGeometry);
  if (!('frame' in transform)) return [];

  const { pose: own, around } = groupPosesOf(context, stored, restFrame);
  if (around.k === 0) throw new AuthorError(groupGeometry);

  const { center } = own;
  const change = drawnChange(drawn, transform);
  const pose = composedPose(composedPose(composedPose(own, around), change), invertedPose(around));
  const at = groupTransformPoint(pose, center);
  const values = {
    'translation.x': at.x - center.x,
    'translation.y': at.y - center.y,
    rotation: (stored.rotation ?? 0) + pose.angle - facing,
    scale: pose.k,
  };
  const isMoved = ['x', 'y'].some((axis) => !isSameNumber(values[`translation.${axis as 'x'}`], own[axis as 'x']));
  return Object.entries(values).flatMap(([parameter, value]) => {
    const target = { objectId, parameter };
    const before = sample.value(target);
    const isKept = parameter.startsWith('translation') ? !isMoved : isSameNumber(value, Number(before ?? value));
    return isKept ? [] : [{ target, value: millionths(value) }];
  });
}

/** The pose that the group has now, and all that those around it add. */
export function groupPosesOf(
  { sample }: Pick<RecordingContext, 'sample'>,
  group: GroupObject,
  restFrame: Frame,
): { readonly pose: Pose; readonly around: Pose } {
  const center = groupAnchorOnSlide(group, restFrame);
  const isOwn = ({ id, inverseOf }: (typeof sample.groupPoses)[number]) => id === group.id && inverseOf === undefined;
  return {
    pose: sample.groupPoses.find(isOwn) ?? { ...IDENTITY_POSE, center },
    around: chainedPose(sample.groupPoses.filter((pose) => pose.members.has(group.id) && !isOwn(pose))),
  };
}

/** What was done to the box of the group, as one pose. Groups keep their proportions, or their members would be bent. */
function drawnChange(
  { frame, rotation = 0 }: Extract<ReturnType<typeof drawnObjects>['objects'][number], { type: 'group' }>,
  transform: Extract<ObjectTransform, { readonly frame: object }>,
): Pose {
  const { frame: next, rotation: turned = rotation } = transform;
  const height = next.height ?? frame.height;
  const k = frame.width === 0 ? 1 : next.width / frame.width;
  if (Math.abs(frame.height * k - height) > 0.01) throw new AuthorError(text.animation.refusals.groupResize);
  const [from, to] = [frameCenter(frame), frameCenter({ ...next, height })];
  return { center: from, x: to.x - from.x, y: to.y - from.y, angle: turned - rotation, k };
}
