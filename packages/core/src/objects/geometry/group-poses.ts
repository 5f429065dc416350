/**
 * Poses of groups applied to records: everything in the group is moved, turned and scaled as one, while the stored
 * records stay as they are.
 *
 * At rest only parent inverses pose anything. `restPlacement` says where they put the objects of a slide, and takes
 * places on the slide back into what the records hold.
 */
import { Carried, lazily, Memo } from '../../base/caches/carried.ts';
import { millionths } from '../../base/numbers/rounding.ts';
import { frameAround, frameCenter, turnedPoint } from '../../geometry/plane.ts';
import type { GroupPose } from '../../scene/types.ts';
import { ObjectHierarchy } from '../hierarchy.ts';
import { fittedBuiltInLength } from '../paint/built-in-lengths.ts';
import { type FramedObject, isFramedObject, type LineObject, type ObjectRecord } from '../records/object-record.ts';
import type { Frame, LineEnd, Point, Repeater } from '../records/property-values.ts';
import { canvasObjectGeometry, groupFrame, type CanvasObject } from './canvas-objects.ts';
import { isAttachedLineEnd } from './line-ends.ts';
import { lineCurrentBend } from './line-route.ts';
import {
  chainedPose,
  flatScaleOf,
  groupTransformPoint,
  IDENTITY_POSE,
  invertedPose,
  parentInverseEntries,
  parentInverseOf,
  transformOrder,
  type ParentInverseEntry,
  type Pose,
} from './poses.ts';
import { anchorOnSlide, scaledProperties, scaleTransformedNumbers } from './scaled-records.ts';
import { objectAnchorPoint } from './anchors.ts';

// Records

const posedRecords = new Memo<ObjectRecord, ObjectRecord>();

/** The record as the pose shows it: the very same one each time, and the given one where nothing changes. */
export function posedRecord(record: ObjectRecord, pose: Pose, defaultScale = 1): ObjectRecord {
  const { center, x, y, angle, k } = pose;
  if (x === 0 && y === 0 && angle === 0 && k === 1) return record;
  return posedRecords.get(record, newlyPosed, center.x, center.y, x, y, angle, k, defaultScale);
}

/** Takes the pose apart, so that an equal one gives the record it gave before. */
function newlyPosed(
  record: ObjectRecord,
  centerX: number,
  centerY: number,
  x: number,
  y: number,
  angle: number,
  k: number,
  defaultScale: number,
): ObjectRecord {
  return recordUnderPose(record, { center: { x: centerX, y: centerY }, x, y, angle, k }, defaultScale);
}

/** A new record each time, for whoever keeps many of the same one. */
export function recordUnderPose(record: ObjectRecord, pose: Pose, defaultScale = 1): ObjectRecord {
  const { angle, k } = pose;
  if (record.type === 'group') {
    const turned = angle === 0 ? record : { ...record, rotation: (record.rotation ?? 0) + angle };
    return k === 1 ? turned : scaledProperties(turned, scaleTransformedNumbers('group'), k);
  }
  if (record.type === 'line') return posedLine(record, pose, defaultScale);
  return isFramedObject(record) ? posedFramed(record, pose) : record;
}

/** Its anchor point is carried along, and it turns and scales there. */
function posedFramed<Framed extends FramedObject>(record: Framed, pose: Pose): Framed {
  const { angle, k } = pose;
  const was = anchorOnSlide(record, objectAnchorPoint(record));
  const is = groupTransformPoint(pose, was);
  const scale = flatScaleOf(record);
  return {
    ...record,
    frame: { ...record.frame, x: record.frame.x + is.x - was.x, y: record.frame.y + is.y - was.y },
    ...(angle !== 0 && { rotation: (record.rotation ?? 0) + angle }),
    ...(k !== 1 && { scale: { x: scale.x * k, y: scale.y * k } }),
  };
}

function posedLine(line: LineObject, pose: Pose, defaultScale: number): LineObject {
  const carried = (end: LineEnd) => (isAttachedLineEnd(end) ? end : groupTransformPoint(pose, end));
  const posed: LineObject = {
    ...line,
    start: carried(line.start),
    end: carried(line.end),
    ...(pose.angle !== 0 && ownBend(line)),
  };
  return pose.k === 1 ? posed : withScaledStroke(posed, pose.k, defaultScale);
}

export function withScaledStroke(line: LineObject, factor: number, defaultScale = 1): LineObject {
  const strokeWeight = fittedBuiltInLength('line', line, 'strokeWeight', defaultScale);
  return scaledProperties({ ...line, strokeWeight }, scaleTransformedNumbers('line'), factor);
}

/** A curved line that is turned keeps the way it bends. */
export function ownBend(line: Pick<LineObject, 'connection' | 'bend'>): { bend?: number } {
  return line.connection === 'curved' && line.bend === undefined ? { bend: lineCurrentBend(line) } : {};
}

const freedRecords = new Carried<ObjectRecord, ObjectRecord>();

/** The record after its own parent inverse was applied: it must not be applied again. */
export function posedByOwnInverse(record: ObjectRecord, pose: Pose & Partial<ParentInverseEntry>): ObjectRecord {
  if (pose.inverseOf !== record.id || !parentInverseOf(record)) return record;
  let freed = freedRecords.get(record);
  if (!freed) {
    const { parentInverse: _parentInverse, ...rest } = record as FramedObject;
    freedRecords.set(record, (freed = rest as FramedObject));
  }
  return freed;
}

/** All records under the poses that reach them, one pose after the other; the same list when there are none. */
export function posedThrough<Posing extends GroupPose>(
  records: readonly ObjectRecord[],
  poses: readonly Posing[],
  posed: (record: ObjectRecord, pose: Posing) => ObjectRecord,
  skipped: (pose: Posing) => ReadonlySet<string> | undefined = () => undefined,
): readonly ObjectRecord[] {
  const reaching = poses.filter(({ members }) => members.size > 0);
  if (reaching.length === 0) return records;

  const result = [...records];
  const places = new Map(records.map(({ id }, place) => [id, place]));
  for (const pose of reaching) {
    const passedOver = skipped(pose);
    for (const id of pose.members) {
      const place = places.get(id);
      if (place !== undefined && !passedOver?.has(id)) result[place] = posed(result[place]!, pose);
    }
  }
  return result;
}

// Changes of places

/** What an edit says about the place of one object. Frames are those that are drawn. */
export interface PlaceChange {
  readonly objectId: string;
  /** Without its height for what finds its own. */
  readonly frame?: Point & { readonly width: number; readonly height?: number };
  readonly rotation?: number;
  readonly start?: LineEnd;
  readonly end?: LineEnd;
  readonly bend?: number;
  readonly iconPosition?: Point;
  readonly repeater?: Repeater;
  readonly space?: object;
  readonly scale?: object;
}

/** The change under the poses, or with `inverse` without them. */
export function posedTransform(
  transform: PlaceChange,
  chain: readonly Pose[],
  inverse = false,
  height = 0,
): PlaceChange {
  if (chain.length === 0 || transform.space || transform.scale) return transform;
  const pose = inverse ? invertedPose(chainedPose(chain)) : chainedPose(chain);
  const carried = (point: Point) => rounded(groupTransformPoint(pose, point));
  const { frame, rotation, start, end, iconPosition } = transform;
  if (iconPosition) return { ...transform, iconPosition: carried(iconPosition) };
  if (rotation !== undefined) {
    return {
      ...transform,
      rotation: millionths(rotation + pose.angle),
      ...(frame && { frame: { ...frame, ...carriedCorner(frame, frame.height ?? height, carried) } }),
    };
  }
  return {
    ...transform,
    ...(start && !isAttachedLineEnd(start) && { start: carried(start) }),
    ...(end && !isAttachedLineEnd(end) && { end: carried(end) }),
  };
}

function carriedCorner(
  { x, y, width }: Point & { width: number },
  height: number,
  carried: (p: Point) => Point,
): Point {
  const corner = frameAround(carried(frameCenter({ x, y, width, height })), width, height);
  return rounded(corner);
}

function rounded({ x, y }: Point): Point {
  return { x: millionths(x), y: millionths(y) };
}

/** A change as it is drawn, taken back into the records. `height` stands for that of a frame that has none. */
export function inversesTakenBack(transform: PlaceChange, chain: readonly Pose[], height = 0): PlaceChange {
  return posedTransform(transform, chain, true, height);
}

// At rest

export interface RestPlacement {
  readonly records: readonly ObjectRecord[];
  placed(id: string): ObjectRecord | undefined;
  /** The parent inverses that reach an object, in the order in which they apply. */
  chain(id: string | undefined): readonly ParentInverseEntry[];
  /** The record as its chain shows it. */
  record(record: ObjectRecord): ObjectRecord;
  point(id: string, point: Point, inverse?: boolean): Point;
  vector(id: string, vector: Point, inverse?: boolean): Point;
  /** The box of a group before the poses that move the group itself. */
  inputFrame(groupId: string): Frame | undefined;
}

const placements = new Carried<readonly ObjectRecord[], RestPlacement>();

export function restPlacement(objects: readonly ObjectRecord[]): RestPlacement {
  let placement = placements.get(objects);
  if (!placement) placements.set(objects, (placement = newRestPlacement(objects)));
  return placement;
}

export function inputGroupFrame(objects: readonly ObjectRecord[], groupId: string): Frame | undefined {
  return restPlacement(objects).inputFrame(groupId);
}

function newRestPlacement(objects: readonly ObjectRecord[]): RestPlacement {
  const hierarchy = new ObjectHierarchy(objects);
  const depth = (id: string) => hierarchy.ancestorChain(id).length;
  const entries = parentInverseEntries(objects, (id) => hierarchy.subtree(id)).sort(transformOrder(depth));
  const posed = (record: ObjectRecord, entry: ParentInverseEntry) =>
    posedByOwnInverse(posedRecord(record, entry), entry);

  const records = posedThrough(objects, entries, posed);
  const placedById = lazily(() => new Map(records.map((record) => [record.id, record])));
  const geometry = lazily(() => canvasObjectGeometry(records).geometry);
  const chains = new Map<string, readonly ParentInverseEntry[]>();
  const inputFrames = new Map<string, Frame | undefined>();

  const chain = (id: string | undefined): readonly ParentInverseEntry[] => {
    if (entries.length === 0 || id === undefined) return [];
    let reaching = chains.get(id);
    if (!reaching) chains.set(id, (reaching = entries.filter(({ members }) => members.has(id))));
    return reaching;
  };
  const poseOf = (id: string, inverse: boolean): Pose => {
    const pose = chainedPose(chain(id));
    return inverse && pose !== IDENTITY_POSE ? invertedPose(pose) : pose;
  };
  const inputFrame = (groupId: string) => {
    if (chain(groupId).length === 0) return groupFrame(geometry(), groupId);
    const inner = entries.filter(({ members }) => !members.has(groupId));
    return groupFrame(innerGeometry(groupId, hierarchy, inner, posed), groupId);
  };

  return {
    records,
    placed: (id) => placedById().get(id),
    chain,
    record: (record) => chain(record.id).reduce(posed, record),
    point: (id, point, inverse = false) => groupTransformPoint(poseOf(id, inverse), point),
    vector(id, { x, y }, inverse = false) {
      const { angle, k } = poseOf(id, inverse);
      return turnedPoint({ x: x * k, y: y * k }, angle);
    },
    inputFrame(groupId) {
      if (!inputFrames.has(groupId)) inputFrames.set(groupId, inputFrame(groupId));
      return inputFrames.get(groupId);
    },
  };
}

/** The group with what it needs to have a box: its members, and whatever their lines hold on to. */
function innerGeometry(
  groupId: string,
  hierarchy: ObjectHierarchy,
  entries: readonly ParentInverseEntry[],
  posed: (record: ObjectRecord, entry: ParentInverseEntry) => ObjectRecord,
): readonly CanvasObject[] {
  const needed = new Set([groupId]);
  for (const member of hierarchy.subtree(groupId)) {
    needed.add(member.id);
    if (member.type !== 'line') continue;
    for (const end of [member.start, member.end]) if (isAttachedLineEnd(end)) needed.add(end.object);
  }
  const records = hierarchy.objects.filter(({ id }) => needed.has(id));
  return canvasObjectGeometry(posedThrough(records, entries, posed)).geometry;
}
