/**
 * What a drag in space writes: new places, turns and sizes of 3D objects. Objects are taken as they are when the edit's
 * turn comes, and the drag only says by how much they change.
 */
import type { Vector3 } from '@velmora/core/base/numbers/quaternions';
import { clamp, LEAST_POSITIVE, millionths } from '@velmora/core/base/numbers/rounding';
import {
  joinOperations,
  type ObjectPropertyChange,
  type ObjectTransform,
  type OperationRecord,
  type SpaceChange,
} from '@velmora/core/edits/operations';
import { nearestEquivalentAngle } from '@velmora/core/geometry/rotations';
import { turnedRotation } from '@velmora/core/geometry/turned-rotation';
import { OBJECT_PROPERTY_DESCRIPTORS } from '@velmora/core/objects/catalogue/object-properties';
import { NO_ROTATION, SPACE_POSITION_VALUE, WHOLE_SCALE } from '@velmora/core/objects/catalogue/spatial-values';
import { resolveSlideCamera } from '@velmora/core/objects/geometry/camera';
import { spaceFrames } from '@velmora/core/objects/geometry/space-frames';
import { CAMERA_ID } from '@velmora/core/objects/object-types';
import type { CameraObject, LightObject, ModelObject, ObjectOf } from '@velmora/core/objects/records/object-record';
import type { Point, SpacePoint } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import { type CameraChange, insideParent, type SpaceEntry } from '../geometry/manipulator/changes.ts';
import { drawnObjects } from '../../../shared/plans/drawn-objects.ts';
import { AXES, type Axis } from '../geometry/manipulator/handles.ts';
import { textInSpace } from './space-texts.ts';

interface EditedSlide {
  readonly id: string;
  readonly objects: readonly SlideObject[];
}

type Spatial = ModelObject | LightObject | ObjectOf<'shadow-catcher'>;

/** Null when nothing is left of what was dragged. */
export function spaceOperation({ id: slideId, objects }: EditedSlide, entries: readonly SpaceEntry[]) {
  const byId = new Map(objects.map((object) => [object.id, object]));
  const transforms: ObjectTransform[] = [];
  const scales: ObjectTransform[] = [];
  const properties: OperationRecord[] = [];
  for (const entry of entries) {
    const object = byId.get(entry.id);
    if (!object || ('locked' in object && object.locked)) continue;
    const space = spaceChange(object, entry);
    if (space) transforms.push({ objectId: entry.id, space });
    const text =
      object.type === 'text' && object.model
        ? textInSpace(object, drawnObjects(objects).get(object.id), entry)
        : undefined;
    if (text?.transform) transforms.push(text.transform);
    if (text?.scale) scales.push(text.scale);
    const changes = object.type === 'light' ? lightChanges(object, entry) : (text?.changes ?? []);
    if (changes.length > 0) {
      properties.push({ type: 'updateObjectProperties', slideId, objectId: entry.id, changes });
    }
  }
  // No object is named twice in one of them.
  const moves = [transforms, scales].filter(({ length }) => length > 0);
  return joinOperations([
    ...moves.map((each) => ({ type: 'transformObjects', slideId, transforms: each }) as const),
    ...properties,
  ]);
}

/** What of the selection stands in space, moved along the slide. */
export function spaceMoves(
  objects: readonly SlideObject[],
  selectedIds: readonly string[],
  { x, y }: Point,
): readonly ObjectTransform[] {
  if (selectedIds.length === 0) return []; // most drags hold nothing in space
  const records = new Map(objects.map((object) => [object.id, object]));
  const frames = spaceFrames(objects);
  return spaceRoots(selectedIds, records).flatMap((id) => {
    const object = records.get(id);
    const parentFrame = frames(id);
    if (!object || ('locked' in object && object.locked)) return [];
    const space = spaceChange(object, { id, delta: [x, -y, 0], ...(parentFrame && { parentFrame }) });
    return space ? [{ objectId: id, space }] : [];
  });
}

/** Those of the objects that hang on none of the others: whatever does goes along. */
export function spaceRoots(ids: readonly string[], records: ReadonlyMap<string, SlideObject>): readonly string[] {
  const chosen = new Set(ids);
  const hangsOnChosen = (id: string, seen: ReadonlySet<string> = new Set()): boolean => {
    const record = records.get(id);
    const parent = record && 'parent' in record ? record.parent : undefined;
    if (parent === undefined || seen.has(parent)) return false;
    return chosen.has(parent) || hangsOnChosen(parent, new Set([...seen, parent]));
  };
  return ids.filter((id) => !hangsOnChosen(id));
}

function spaceChange(object: SlideObject, entry: SpaceEntry): SpaceChange | undefined {
  if (object.type === 'floor') {
    const height = object.position.y + Math.round(entry.delta?.[1] ?? 0);
    return height === object.position.y ? undefined : { position: { y: height } };
  }
  if (object.type !== 'model' && object.type !== 'light' && object.type !== 'shadow-catcher') return undefined;
  const { turn, factors, parentFrame } = entry;
  const position = movedPosition(object, entry);
  const change: SpaceChange = {
    ...(position && { position }),
    ...(turn && {
      rotation: roundedParts(turnedRotation(object.rotation ?? NO_ROTATION, object.rotationMode, turn, parentFrame)),
    }),
    ...(factors && scaledSize(object, factors)),
  };
  return Object.keys(change).length > 0 ? change : undefined;
}

/** Only the axes along which it moved: a step keys what is written. */
function movedPosition(
  { position }: Spatial,
  { delta, shift, parentFrame }: SpaceEntry,
): Partial<SpacePoint> | undefined {
  const way = delta ?? shift;
  if (!way) return undefined;
  const by = insideParent(parentFrame, way);
  // Whole units are what an author reads. Inside of something that is scaled they would be steps of any size.
  const round = delta && !parentFrame ? Math.round : millionths;
  const moved = movedPoint(position, by.map(round) as unknown as Vector3);
  return changedAxes(moved, position);
}

function changedAxes(now: SpacePoint, before: SpacePoint): Partial<SpacePoint> | undefined {
  const changed = AXES.filter((axis) => now[axis] !== before[axis]).map((axis) => [axis, now[axis]]);
  return changed.length > 0 ? Object.fromEntries(changed) : undefined;
}

function movedPoint({ x, y, z }: SpacePoint, by: Vector3): SpacePoint {
  const { minimum, maximum } = SPACE_POSITION_VALUE;
  const along = (value: number, way: number): number => clamp(millionths(value + way), minimum!, maximum!);
  return { x: along(x, by[0]), y: along(y, by[1]), z: along(z, by[2]) };
}

const roundedParts = <Parts extends object>(parts: Parts): Parts =>
  Object.fromEntries(Object.entries(parts).map(([name, part]) => [name, millionths(part as number)])) as Parts;

function scaledSize(object: Spatial, [x, y, z]: Vector3): SpaceChange {
  const longest = SPACE_POSITION_VALUE.maximum!;
  if (object.type === 'shadow-catcher') {
    const side = (length: number, factor: number): number =>
      clamp(millionths(length * factor), LEAST_POSITIVE, longest);
    const up = (object.orientation ?? 'y') === 'z' ? y : z;
    return { width: side(object.width, x), height: side(object.height, up) };
  }
  if (object.type !== 'model') return {};
  const { scale = WHOLE_SCALE } = object;
  // What has no size keeps none, and what is mirrored stays mirrored.
  const scaled = (own: number, factor: number): number =>
    own === 0 ? 0 : Math.sign(own) * clamp(millionths(Math.abs(own) * Math.max(0, factor)), LEAST_POSITIVE, longest);
  const grown = changedAxes({ x: scaled(scale.x, x), y: scaled(scale.y, y), z: scaled(scale.z, z) }, scale);
  return grown ? { scale: grown } : {};
}

/** The surface of an area light has a size, and a light that is aimed has something that it looks at. */
function lightChanges(light: LightObject, { factors, aim, parentFrame }: SpaceEntry): readonly ObjectPropertyChange[] {
  const changes: ObjectPropertyChange[] = [];
  if (factors && light.lightType === 'area') {
    const { defaultValue } = OBJECT_PROPERTY_DESCRIPTORS.size;
    const size = { ...(defaultValue as { x: number; y: number }), ...light.size };
    const side = (length: number, factor: number): number =>
      clamp(millionths(length * factor), LEAST_POSITIVE, SPACE_POSITION_VALUE.maximum!);
    changes.push({ property: 'size', value: { x: side(size.x, factors[0]), y: side(size.y, factors[1]) } });
  }
  if (aim && light.pointOfInterest) {
    const value = movedPoint(light.pointOfInterest, insideParent(parentFrame, aim));
    changes.push({ property: 'pointOfInterest', value });
  }
  return changes;
}

// The camera

export function cameraOperation(
  { id: slideId, objects }: EditedSlide,
  { move, target, turn, around = 0 }: CameraChange,
  size: SlideSize,
): OperationRecord | null {
  const camera = objects.find((object) => object.id === CAMERA_ID) as CameraObject | undefined;
  if (!camera) return null;
  const parentFrame = spaceFrames(objects)(CAMERA_ID);
  // Where its own record has it: what it follows comes on top of that.
  const position = movedPoint(resolveSlideCamera(size, camera).position, insideParent(parentFrame, move));
  const { rotation = NO_ROTATION, rotationMode, pointOfInterest } = camera;
  const turned = turn && turnedRotation(rotation, rotationMode, turn, parentFrame);
  // More than half way round it still turns the way that it was dragged.
  const wound =
    turned && !rotationMode ? { ...turned, y: nearestEquivalentAngle(turned.y, rotation.y + around) } : turned;
  const space: SpaceChange = { position, ...(wound && { rotation: roundedParts(wound) }) };
  const operations: OperationRecord[] = [
    { type: 'transformObjects', slideId, transforms: [{ objectId: CAMERA_ID, space }] },
  ];
  if (target && pointOfInterest) {
    const value = movedPoint(pointOfInterest, insideParent(parentFrame, heldBack(target, camera, objects)));
    const changes: ObjectPropertyChange[] = [{ property: 'pointOfInterest', value }];
    operations.push({ type: 'updateObjectProperties', slideId, objectId: CAMERA_ID, changes });
  }
  return joinOperations(operations);
}

/** A camera that is held to an object moves less than it is dragged, and what it looks at with it. */
function heldBack(way: Vector3, { constraints = [] }: CameraObject, objects: readonly SlideObject[]): Vector3 {
  const left = (axis: Axis): number =>
    constraints
      .filter((held) => held.type === 'position')
      .filter(({ relativeToTarget, axes }) => !relativeToTarget && axes.includes(axis))
      .filter(({ target }) => objects.some(({ id }) => id === target))
      .reduce((share, { strength }) => share * (1 - strength), 1);
  return AXES.map((axis, at) => way[at]! * left(axis)) as unknown as Vector3;
}
