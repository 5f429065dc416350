/**
 * Members of groups that are drawn turned or scaled. A group is posed about its own middle, which moves with each of its
 * members: a member that is put somewhere would end up beside that place.
 */
import type { HeldPlace } from '@velmora/core/animation/edits/posed-objects';
import { groupPoses } from '@velmora/core/animation/sampling/group-poses';
import { chainedPose, groupTransformPoint, invertedPose } from '@velmora/core/objects/geometry/poses';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { RecordingContext } from './context.ts';

/**
 * How much further the object has to be moved, as its record tells it, so that its middle is drawn at the place. What is
 * typed is a place in the record and has to go no further.
 *
 * @param objectAt the record at rest, moved by so much more
 */
export function furtherMove(
  { slide, sample, geometrySpace }: Pick<RecordingContext, 'slide' | 'sample' | 'geometrySpace'>,
  { carrying }: HeldPlace,
  objectAt: (further: Point) => SlideObject,
  wanted: Point,
): Point {
  const isPosed = carrying.some((pose) => !('inverseOf' in pose) && (pose.angle !== 0 || pose.k !== 1));
  if (!isPosed || geometrySpace === 'parameter') return { x: 0, y: 0 };
  const middle = groupTransformPoint(invertedPose(chainedPose(carrying)), wanted);
  const missing = (further: Point): Point => {
    const moved = objectAt(further);
    const objects = slide.objects.map((object) => (object.id === moved.id ? moved : object));
    const poses = groupPoses(objects, sample.groupValues, undefined, sample.objectsBeforeGroups);
    const pose = chainedPose(poses.filter(({ members }) => members.has(moved.id)));
    return between(groupTransformPoint(pose, { x: middle.x + further.x, y: middle.y + further.y }), wanted);
  };
  let further: Point = { x: 0, y: 0 };
  for (let round = 0; round < ROUNDS; round += 1) {
    const left = missing(further);
    if (Math.hypot(left.x, left.y) < CLOSE) break;
    // Where a little more to the right, and a little more down, takes it.
    const right = between(missing({ x: further.x + 1, y: further.y }), left);
    const down = between(missing({ x: further.x, y: further.y + 1 }), left);
    const area = right.x * down.y - right.y * down.x;
    if (Math.abs(area) < 1e-6) break;
    further = {
      x: further.x + (left.x * down.y - left.y * down.x) / area,
      y: further.y + (right.x * left.y - right.y * left.x) / area,
    };
  }
  return further;
}

/** The box of a group follows its members in straight lines, but for corners on the way. */
const ROUNDS = 8;
const CLOSE = 0.001;

const between = (from: Point, to: Point): Point => ({ x: to.x - from.x, y: to.y - from.y });
