/**
 * Places and sizes as fields show them, and what a typed number does to each object. Fields speak of the objects' own
 * records; a group has the box around its members, and a line that is moved keeps its form.
 */
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { isAttachedLineEnd } from '@velmora/core/objects/geometry/line-ends';
import { flatScaleOf } from '@velmora/core/objects/geometry/poses';
import { isAxisScaledObjectType } from '@velmora/core/objects/object-types';
import type { LineObject } from '@velmora/core/objects/records/object-record';
import type { Frame, LineEnd, Point } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { type DrawnObjects, drawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import { keepsProportions } from '../../../../shared/plans/proportions.ts';
import type { TypedUpdate } from '../../plans/typed-transforms.ts';
import { groupScaleNow } from '../../state/animation/seen-now.ts';
import { generatingObjects } from '../../state/image-generations.ts';

export type PositionParameter =
  | 'frame.x'
  | 'frame.y'
  | 'frame.width'
  | 'frame.height'
  | 'rotation'
  | 'start.x'
  | 'start.y'
  | 'end.x'
  | 'end.y'
  | 'scale.x'
  | 'scale.y'
  /** Of a group: it has one in steps only. */
  | 'scale';

export interface PositionModel {
  readonly grid: readonly PositionParameter[];
  readonly turns: boolean;
  readonly scales: boolean;
  /** Every line holds on to something that isn't selected, so none can be moved. */
  readonly attached: boolean;
}

export function positionModel(objects: readonly SlideObject[]): PositionModel {
  const [only, another] = objects;
  if (only?.type === 'line' && !another) {
    return { grid: ['start.x', 'start.y', 'end.x', 'end.y'], turns: false, scales: false, attached: false };
  }
  const selected = new Set(objects.map(({ id }) => id));
  const isHeld = (end: LineEnd): boolean => isAttachedLineEnd(end) && !selected.has(end.object);
  const lines = objects.filter((object) => object.type === 'line');
  const attached =
    objects.length > 0 &&
    lines.length === objects.length &&
    lines.every(({ start, end }) => isHeld(start) || isHeld(end));
  const isBoxed = lines.length === 0 && objects.some(({ type }) => type !== 'audio');
  return {
    grid: isBoxed ? ['frame.x', 'frame.y', 'frame.width', 'frame.height'] : ['frame.x', 'frame.y'],
    turns: isBoxed && objects.every(({ type }) => type !== 'web-video' && type !== 'audio'),
    scales: isBoxed && objects.every(({ type }) => isAxisScaledObjectType(type)),
    attached,
  };
}

/** Nothing for an object that the parameter says nothing about. */
export function positionValue(
  object: SlideObject,
  parameter: PositionParameter,
  slideObjects: readonly SlideObject[],
): number | undefined {
  const [part, key] = parameter.split('.') as [string, 'x' | 'y' | 'width' | 'height' | undefined];
  const drawn = drawnObjects(slideObjects).get(object.id);
  switch (part) {
    case 'frame':
      return boxOf(object, drawn)?.[key!];
    case 'rotation':
      return 'rotation' in object && typeof object.rotation === 'number' ? object.rotation : 0;
    case 'scale':
      if (key === undefined) return groupScaleNow(object.id);
      return flatScaleOf(object as { readonly scale?: Point })[key as 'x' | 'y'];
    default:
      return drawn?.type === 'line' ? drawn[part as 'start' | 'end'][key as 'x' | 'y'] : undefined;
  }
}

function boxOf(object: SlideObject, drawn: CanvasObject | undefined): Partial<Frame> | undefined {
  if (object.type === 'audio') return object.iconPosition;
  if (drawn?.type === 'line') {
    const { start, end } = drawn;
    return { x: Math.min(start.x, end.x), y: Math.min(start.y, end.y) };
  }
  if (object.type === 'group') return drawn && 'frame' in drawn ? drawn.frame : undefined;
  return 'frame' in object ? (object.frame as Frame) : undefined;
}

/**
 * What a typed number does to each of the objects.
 *
 * @param value the same for all of them, or made of the one that each of them has
 */
export function positionUpdates(
  objects: readonly SlideObject[],
  parameter: PositionParameter,
  value: number | ((current: number) => number),
  slideObjects: readonly SlideObject[],
): readonly TypedUpdate[] {
  const drawn = drawnObjects(slideObjects);
  return objects.flatMap((object) => updateOf(object, parameter, value, drawn, slideObjects) ?? []);
}

function updateOf(
  object: SlideObject,
  parameter: PositionParameter,
  given: number | ((current: number) => number),
  drawn: DrawnObjects,
  slideObjects: readonly SlideObject[],
): TypedUpdate | undefined {
  const { id } = object;
  const current = positionValue(object, parameter, slideObjects);
  if (current === undefined) return undefined;
  const value = typeof given === 'function' ? given(current) : given;
  if (parameter === 'rotation') return { id, rotation: value };
  if (parameter === 'scale') return { id, scale: { x: value, y: value } };
  const [part, key] = parameter.split('.') as ['frame' | 'start' | 'end' | 'scale', string];
  if (part !== 'frame') return { id, [part]: { [key]: value } };
  if (object.type === 'line') return movedLine(object, key as 'x' | 'y', value - current);
  const frame = boxOf(object, drawn.get(id));
  const isSize = key === 'width' || key === 'height';
  if (!isSize || !keepsProportions(object, drawn, generatingObjects())) return { id, frame: { [key]: value } };
  // The other side keeps its proportion. A side of 0 has none.
  const other = key === 'width' ? 'height' : 'width';
  const length = frame?.[other] ?? 0;
  const isInProportion = current > 0 && length > 0;
  return { id, frame: { [key]: value, ...(isInProportion && { [other]: (length * value) / current }) } };
}

/** Ends that hold on to something stay where they are, or go with it. */
function movedLine(line: LineObject, axis: 'x' | 'y', by: number): TypedUpdate | undefined {
  const moved = (end: LineEnd): Partial<Point> | undefined =>
    isAttachedLineEnd(end) ? undefined : { [axis]: end[axis] + by };
  const [start, end] = [moved(line.start), moved(line.end)];
  if (!start && !end) return undefined;
  return { id: line.id, ...(start && { start }), ...(end && { end }) };
}
