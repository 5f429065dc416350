/**
 * The flat objects of a slide as they stand on its canvas: with frames that turn and scale about their middle, lines
 * with places for ends, and groups with the box of their members.
 *
 * This runs for every frame of an animation. An object that hasn't changed, and whose targets or members haven't, comes
 * back as the very same record: later stages compare by identity.
 */
import { Carried } from '../../base/caches/carried.ts';
import { frameAround, frameCenter, frameCorners, turnedPoint } from '../../geometry/plane.ts';
import { polygonBounds } from '../../geometry/polygons.ts';
import { HierarchyShape, ObjectHierarchy } from '../hierarchy.ts';
import { isAxisScaledObjectType, isPresentationSpaceObject } from '../object-types.ts';
import type { AudioObject, GroupObject, LineObject, ObjectRecord } from '../records/object-record.ts';
import type { AttachedLineEnd, Frame, LineEnd, Point } from '../records/property-values.ts';
import {
  isAttachedLineEnd,
  isLineEndTarget,
  lineScaleOf,
  resolvedLineEnds,
  sameLineEnds,
  scaledLineEnds,
  type LineEndTarget,
  type PlacedLineEnds,
} from './line-ends.ts';
import { linePathExtent, linePoints } from './line-route.ts';
import { isClipSource, siblingMasks } from './masks.ts';
import { parentOrderedObjects, type ParentOrderMemo } from './parent-first-order.ts';
import { drawnObject, drawnPoint, scaleAppliedRecord, type DrawnObject } from './scaled-records.ts';
import { flippedPoint, shapePolygon } from './shape-outlines.ts';

export type CanvasObject = LineEndTarget | CanvasLine | CanvasGroup | AudioObject;

export interface CanvasLine extends Omit<LineObject, 'start' | 'end'>, PlacedLineEnds {
  readonly startAnchor?: AttachedLineEnd;
  readonly endAnchor?: AttachedLineEnd;
}

export interface CanvasGroup extends GroupObject {
  readonly frame: Frame;
  /** Nothing in it is visible, though the group is. */
  readonly unseen?: true;
}

export interface CanvasGeometry {
  readonly hierarchy: ObjectHierarchy;
  /** Groups before their members; without lines that have lost their target and groups without members. */
  readonly geometry: readonly CanvasObject[];
  /** The same objects with their scale in their frames. */
  readonly held: ObjectHierarchy<CanvasObject>;
}

/** What a view of one slide keeps from call to call. */
export interface CanvasMemo extends ParentOrderMemo {
  ordered?: HierarchyShape | undefined;
  painted?: HierarchyShape | undefined;
}

export function resolveCanvasObjects(objects: readonly ObjectRecord[], memo?: CanvasMemo): readonly CanvasObject[] {
  return canvasObjectGeometry(objects, memo).geometry;
}

export function canvasObjectGeometry(objects: readonly ObjectRecord[], memo: CanvasMemo = {}): CanvasGeometry {
  const flat = objects.filter((object) => !isPresentationSpaceObject(object));
  const ordered = parentOrderedObjects(flat, memo);
  memo.ordered = HierarchyShape.of(ordered, memo.ordered);
  const hierarchy = new ObjectHierarchy(ordered, memo.ordered);

  const placed = placedObjects(ordered);
  const masks = ordered.some(isClipSource) ? siblingMasks(ordered, hierarchy) : undefined;
  for (const object of ordered) {
    if (object.type !== 'group') continue;
    const members = groupMembers(object.id, hierarchy, placed, masks);
    const record = resolvedGroupRecord(object, members, hierarchy);
    if (record) placed.set(object.id, record);
  }
  const geometry = ordered.flatMap(({ id }) => placed.get(id) ?? []);
  return {
    hierarchy,
    geometry,
    get held() {
      memo.painted = HierarchyShape.of(geometry, memo.painted);
      return new ObjectHierarchy(geometry.map(heldObject), memo.painted);
    },
  };
}

/** All but the groups. */
function placedObjects(objects: readonly ObjectRecord[]): Map<string, CanvasObject> {
  const targets = new Map<string, LineEndTarget>();
  for (const object of objects) {
    if (isLineEndTarget(object)) targets.set(object.id, object.type === 'web-video' ? object : drawnObject(object));
  }
  const targetOf = (end: LineEnd) => (isAttachedLineEnd(end) ? targets.get(end.object) : undefined);

  const placed = new Map<string, CanvasObject>(targets);
  for (const object of objects) {
    if (object.type === 'audio') placed.set(object.id, object);
    const line = object.type === 'line' && resolvedLineRecord(object, targetOf(object.start), targetOf(object.end));
    if (line) placed.set(object.id, line);
  }
  return placed;
}

const heldObjects = new Carried<CanvasObject, CanvasObject>();

function heldObject(object: CanvasObject): CanvasObject {
  if (!isAxisScaledObjectType(object.type)) return object;
  let held = heldObjects.get(object);
  if (!held) heldObjects.set(object, (held = scaleAppliedRecord(object as DrawnObject)));
  return held;
}

// Lines

interface ResolvedLine {
  readonly targets: readonly [LineEndTarget | undefined, LineEndTarget | undefined];
  readonly record: CanvasLine | undefined;
}

const resolvedLines = new Carried<LineObject, ResolvedLine>();

/** Nothing for a line whose target is missing. */
function resolvedLineRecord(
  line: LineObject,
  startTarget: LineEndTarget | undefined,
  endTarget: LineEndTarget | undefined,
): CanvasLine | undefined {
  const last = resolvedLines.get(line);
  if (last && last.targets[0] === startTarget && last.targets[1] === endTarget) return last.record;

  const placed = resolvedLineEnds(line, startTarget, endTarget);
  const ends = placed && scaledLineEnds(placed, lineScaleOf(line));
  const isKept = ends && last?.record && sameLineEnds(ends, last.record);
  const record = isKept ? last.record : ends && canvasLine(line, ends);
  resolvedLines.set(line, { targets: [startTarget, endTarget], record });
  return record;
}

function canvasLine(line: LineObject, ends: PlacedLineEnds): CanvasLine {
  const { start, end } = line;
  return {
    ...line,
    ...ends,
    ...(isAttachedLineEnd(start) && { startAnchor: start }),
    ...(isAttachedLineEnd(end) && { endAnchor: end }),
  };
}

// Groups

interface GroupMember {
  readonly object: Exclude<CanvasObject, CanvasGroup>;
  /** Whether the box of the group reaches around it. */
  readonly counts: boolean;
}

/**
 * Everything in the group but groups. What a mask of the group clips doesn't count: the group looks as large as the
 * mask.
 */
function groupMembers(
  id: string,
  hierarchy: ObjectHierarchy,
  placed: ReadonlyMap<string, CanvasObject>,
  masks: ReadonlyMap<string, ObjectRecord> | undefined,
): GroupMember[] {
  return hierarchy.subtree(id).flatMap((member) => {
    const object = member.type === 'group' ? undefined : placed.get(member.id);
    if (!object || object.type === 'group') return [];
    const mask = masks?.get(member.id);
    const isClippedHere = mask && hierarchy.ancestorChain(mask.id).some((group) => group.id === id);
    return [{ object, counts: !isClippedHere }];
  });
}

interface ResolvedGroup {
  readonly members: readonly GroupMember[];
  readonly unseen: boolean;
  readonly record: CanvasGroup | undefined;
}

const resolvedGroups = new Carried<GroupObject, ResolvedGroup>();

function resolvedGroupRecord(
  group: GroupObject,
  members: readonly GroupMember[],
  hierarchy: ObjectHierarchy,
): CanvasGroup | undefined {
  const unseen = group.visible !== false && members.every(({ object }) => !hierarchy.isVisible(object.id));
  const last = resolvedGroups.get(group);
  if (last && last.unseen === unseen && sameMembers(last.members, members)) return last.record;

  const frame = groupMembersBox(group, members);
  const isKept = frame && last?.record && last.unseen === unseen && sameFrame(frame, last.record.frame);
  const record = isKept ? last.record : frame && { ...group, frame, ...(unseen && { unseen }) };
  resolvedGroups.set(group, { members, unseen, record });
  return record;
}

function sameMembers(a: readonly GroupMember[], b: readonly GroupMember[]): boolean {
  return (
    a.length === b.length &&
    a.every(({ object, counts }, index) => object === b[index]!.object && counts === b[index]!.counts)
  );
}

export function sameFrame(a: Frame, b: Frame): boolean {
  return a.x === b.x && a.y === b.y && a.width === b.width && a.height === b.height;
}

/** The box around the members along the axes of the group; nothing when none has a place. */
function groupMembersBox(
  { rotation = 0 }: Pick<GroupObject, 'rotation'>,
  members: readonly GroupMember[],
): Frame | undefined {
  const points = members.flatMap(({ object, counts }) => (counts ? extentPoints(object, -rotation) : []));
  if (points.length === 0) return undefined;
  const box = polygonBounds(points);
  const center = turnedPoint(frameCenter(box), rotation);
  return frameAround(center, Math.max(1, box.width), Math.max(1, box.height));
}

/** Points that bound an object, after the slide was turned about its origin. */
function extentPoints(object: GroupMember['object'], degrees: number): readonly Point[] {
  if (object.type === 'audio') return [];
  if (object.type === 'line') {
    const { quadratic, points } = linePoints(object);
    return linePathExtent({ quadratic, points: points.map((point) => turnedPoint(point, degrees)) });
  }
  return outlineExtent(object).map((point) => turnedPoint(drawnPoint(object, point), degrees));
}

/** In fractions of the frame. Only the tail of a speech bubble leaves it. */
function outlineExtent(object: LineEndTarget): readonly Point[] {
  if (object.type !== 'shape' || object.shapeType !== 'speech-bubble') return FRAME_CORNERS;
  return shapePolygon(object.shapeType, object)!.map((point) => flippedPoint(object.flip, point));
}

const FRAME_CORNERS = frameCorners({ x: 0, y: 0, width: 1, height: 1 });

/** The box of a group among the objects of a canvas. */
export function groupFrame(geometry: readonly CanvasObject[], id: string): Frame | undefined {
  const group = geometry.find((object) => object.id === id);
  return group?.type === 'group' ? group.frame : undefined;
}
