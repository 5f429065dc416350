/**
 * Moving, resizing and turning a group. Its box follows from its members, so a change of the group becomes a change of
 * each of them.
 *
 * Frames are drawn ones throughout; `storedFrame` turns them into what a record holds.
 */
import { finiteNumber, millionths, RADIANS_PER_DEGREE } from '../../base/numbers/rounding.ts';
import { frameAround, frameCenter, roundedFrame, turnedPoint } from '../../geometry/plane.ts';
import { authored } from '../../messages/author-message.ts';
import { PresentationOperationRefusedError } from '../../messages/refused-operation.ts';
import { ObjectHierarchy } from '../hierarchy.ts';
import type { Frame, Point, Repeater } from '../records/property-values.ts';
import { groupFrame, type CanvasObject } from './canvas-objects.ts';
import { ownBend, type PlaceChange } from './group-poses.ts';

export interface Placement {
  readonly frame: Frame;
  readonly rotation: number;
}

export interface GroupFrameMapping {
  /** How much longer things become along the width and the height of the group. */
  readonly sx: number;
  readonly sy: number;
  point(point: Point): Point;
  /** Whether something that is turned so far has its width along the height of the group. */
  crosses(rotation: number): boolean;
  box(frame: Frame, rotation: number): Frame;
}

export function groupFrameMapping(before: Placement, after: Placement): GroupFrameMapping {
  const [sx, sy] = [after.frame.width / before.frame.width, after.frame.height / before.frame.height];
  const [from, to] = [frameCenter(before.frame), frameCenter(after.frame)];
  const point = ({ x, y }: Point) => {
    const inside = turnedPoint({ x: x - from.x, y: y - from.y }, -before.rotation);
    const turned = turnedPoint({ x: inside.x * sx, y: inside.y * sy }, after.rotation);
    return { x: millionths(to.x + turned.x), y: millionths(to.y + turned.y) };
  };
  const crosses = (rotation: number) => Math.abs(Math.sin((rotation - before.rotation) * RADIANS_PER_DEGREE)) > 0.5;
  const box = (frame: Frame, rotation: number) => {
    const [across, down] = crosses(rotation) ? [sy, sx] : [sx, sy];
    return roundedFrame(frameAround(point(frameCenter(frame)), frame.width * across, frame.height * down));
  };
  return { sx, sy, point, crosses, box };
}

type Hierarchy = ObjectHierarchy<CanvasObject>;

/** What happens to each member of a group that gets another frame and rotation. */
export function groupMemberTransforms(
  objects: readonly CanvasObject[],
  groupId: string,
  frame: Frame,
  rotation: number,
  hierarchy: Hierarchy = new ObjectHierarchy(objects),
  current: Frame | undefined = groupFrame(objects, groupId),
): PlaceChange[] {
  const group = hierarchy.get(groupId);
  if (group?.type !== 'group' || !current) throw new PresentationOperationRefusedError({ code: 'edit.empty-group' });
  const numbers = [frame.x, frame.y, frame.width, frame.height, rotation];
  if (!numbers.every(finiteNumber) || frame.width <= 0 || frame.height <= 0) {
    throw new TypeError('A group transform requires a finite positive frame and rotation');
  }
  const was = group.rotation ?? 0;
  const mapping = groupFrameMapping({ frame: current, rotation: was }, { frame, rotation });
  const members = hierarchy.subtree(groupId);
  if (Math.abs(mapping.sx - mapping.sy) > 1e-6 && mustKeepProportions(members, was)) {
    throw authored(new TypeError(), { code: 'edit.proportional-group' });
  }
  return members.flatMap((member) => memberTransform(member, mapping, rotation - was) ?? []);
}

/** A box that stands aslant in its group would have to become a parallelogram. */
export function mustKeepProportions(members: readonly CanvasObject[], rotation: number): boolean {
  return members.some((member) => {
    if (member.type === 'line' || member.type === 'audio' || member.type === 'group') return false;
    const quarters = (rotationOf(member) - rotation) / 90;
    return Math.abs(quarters - Math.round(quarters)) > 1e-6;
  });
}

function rotationOf(object: CanvasObject): number {
  return ('rotation' in object && object.rotation) || 0;
}

function memberTransform(member: CanvasObject, mapping: GroupFrameMapping, turn: number): PlaceChange | undefined {
  const objectId = member.id;
  if (member.type === 'audio') return undefined;
  if (member.type === 'line') {
    const { start, end, startAnchor, endAnchor } = member;
    return {
      objectId,
      ...(!startAnchor && { start: mapping.point(start) }),
      ...(!endAnchor && { end: mapping.point(end) }),
      ...(Math.abs(turn) > 1e-8 && ownBend(member)),
    };
  }
  const own = rotationOf(member);
  const rotation = millionths(own + turn);
  const crosses = mapping.crosses(own);
  const repeater = stretchedRepeater(member, crosses ? [mapping.sy, mapping.sx] : [mapping.sx, mapping.sy]);
  if (member.type === 'group') return { objectId, rotation, ...repeater };

  const { height, ...rest } = mapping.box(member.frame, own);
  const isAsHigh = member.type === 'table' && (crosses ? mapping.sx : mapping.sy) === 1;
  return { objectId, frame: isAsHigh ? rest : { ...rest, height }, rotation, ...repeater };
}

/** Copies keep their distances in what is stretched. They have no repeater themselves that could change. */
export function stretchedRepeater(object: CanvasObject, [sx, sy]: readonly [number, number]): { repeater?: Repeater } {
  const repeater = 'repeater' in object ? object.repeater : undefined;
  if (!repeater || 'original' in object) return {};
  const position = { x: millionths(repeater.position.x * sx), y: millionths(repeater.position.y * sy) };
  const positionRandomness = millionths(repeater.positionRandomness * Math.sqrt(sx * sy));
  const isSame =
    position.x === repeater.position.x &&
    position.y === repeater.position.y &&
    positionRandomness === repeater.positionRandomness;
  return isSame ? {} : { repeater: { ...repeater, position, positionRandomness } };
}

/** The changes with each one of a group replaced by those of its members. No object may be changed twice. */
export function expandGroupTransforms(
  objects: readonly CanvasObject[],
  transforms: readonly PlaceChange[],
  hierarchy: Hierarchy = new ObjectHierarchy(objects),
): PlaceChange[] {
  const expanded = transforms.flatMap((transform) => {
    const { objectId, frame, rotation } = transform;
    const group = hierarchy.get(objectId);
    if (group?.type !== 'group' || !frame) return transform;
    const members = groupMemberTransforms(
      objects,
      objectId,
      { ...frame, height: frame.height ?? group.frame.height },
      rotation ?? group.rotation ?? 0,
      hierarchy,
      group.frame,
    );
    return members.filter((member) => !('original' in hierarchy.get(member.objectId)!));
  });

  const met = new Set<string>();
  for (const { objectId } of expanded) {
    if (met.has(objectId)) throw new TypeError(`Overlapping group transforms include "${objectId}" twice`);
    met.add(objectId);
  }
  return expanded;
}
