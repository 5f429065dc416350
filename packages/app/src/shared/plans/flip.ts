/**
 * Objects that are mirrored, left to right or top to bottom. One by itself is mirrored in its frame, a group about its
 * box: every member gets the place, the turn and the look that it has in a mirror.
 */
import type { AnimationValue } from '@velmora/core/animation/records';
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import { isRecord, sameData } from '@velmora/core/base/data/plain-data';
import { millionths } from '@velmora/core/base/numbers/rounding';
import { writePathData } from '@velmora/core/base/paths/write-path-data';
import {
  joinOperations,
  type ObjectPropertyChange,
  type ObjectTransform,
  type OperationRecord,
} from '@velmora/core/edits/operations';
import { frameAround, frameCenter, spannedBox, turnedPoint } from '@velmora/core/geometry/plane';
import { grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import { DEFAULT_SPEECH_BUBBLE_TAIL } from '@velmora/core/objects/catalogue/outlines';
import type { CanvasGroup, CanvasLine, CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { lineCurrentBend } from '@velmora/core/objects/geometry/line-route';
import type { ObjectOf } from '@velmora/core/objects/records/object-record';
import type { AttachedLineEnd, Fill, Frame, LineEnd, Point } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { pathGeometryContours } from '@velmora/core/values/path-data';
import { type DrawnObjects, drawnObjects } from './drawn-objects.ts';

export type FlipDirection = 'horizontal' | 'vertical';
type Slide = Pick<ResolvedSlide, 'id' | 'objects' | 'initial' | 'steps' | 'heldAnimation'>;

// Whether it can be done

/** The families of parameters that a mirror would have to change, too. */
const PLACED: ReadonlySet<string> = new Set(
  'frame start end bend rotation translation scale anchorPoint iconPosition flip direction tail geometry'.split(' '),
);

export type FlipRefusal = 'flipLocked' | 'flipAnimated';

/**
 * The name of the notice that says why not; nothing when the objects can be flipped.
 *
 * @param scope in a step the mirrored places become keyframes, and no others are in the way
 */
export function flipRefusal(
  slide: Slide,
  selectedIds: Iterable<string>,
  scope: 'base' | 'start' | 'step' = 'base',
): FlipRefusal | undefined {
  const drawn = drawnObjects(slide.objects);
  const roots = drawn.selectionRoots(selectedIds);
  const flipped = new Set(drawn.expand(roots.map(({ id }) => id)).map(({ id }) => id));
  if ([...flipped].some((id) => drawn.hasFlag(id, 'locked'))) return 'flipLocked';
  if (scope !== 'base') return undefined;

  const isRoot = new Set(roots.map(({ id }) => id));
  const { initial, steps } = authoredAnimation(slide);
  const animated = [
    ...initial.map(({ target, value }) => ({ target, values: [value] })),
    ...steps.flatMap(({ curves }) =>
      curves.map(({ target, keyframes }) => ({ target, values: keyframes.map(({ value }) => value) })),
    ),
  ];
  const isInTheWay = animated.some(({ target: { objectId, parameter }, values }) => {
    const family = parameter.split('.', 1)[0]!;
    if (!flipped.has(objectId)) return false;
    if (family === 'repeater') return !isRoot.has(objectId);
    return PLACED.has(family) || ((family === 'fill' || family === 'stroke') && values.some(isGradient));
  });
  return isInTheWay ? 'flipAnimated' : undefined;
}

function isGradient(value: AnimationValue): boolean {
  return isRecord(value) && (value.type === 'linear' || value.type === 'radial');
}

// Flipping

/** Null when nothing of the selection looks different in a mirror. */
export function flipOperation(
  slide: Pick<ResolvedSlide, 'id' | 'objects'>,
  selectedIds: Iterable<string>,
  direction: FlipDirection,
): OperationRecord | null {
  const drawn = drawnObjects(slide.objects);
  const groups: ObjectTransform[] = [];
  const places: ObjectTransform[] = [];
  const changes = new Map<string, readonly ObjectPropertyChange[]>();
  const roots = drawn.selectionRoots(selectedIds);
  const flipped = new Set(drawn.expand(roots.map(({ id }) => id)).map(({ id }) => id));
  for (const root of roots) {
    const inside = drawn.subtree(root.id).filter((member) => member !== root && !('original' in member));
    const members = root.type === 'group' ? inside : [root];
    for (const member of members) {
      const copies = member === root ? [] : repeaterChanges(member, direction);
      changes.set(member.id, [...flipChanges(member, direction), ...copies]);
    }
    if (root.type !== 'group' && root.type !== 'line') continue;
    const mirror =
      root.type === 'group'
        ? mirrorOf(mirroredBox(root, slide.objects, drawn, flipped), root.rotation ?? 0, direction)
        : mirrorOf(lineBox(root, drawn), 0, direction);
    for (const member of members) {
      const place = mirroredPlace(member, mirror, flipped);
      if (place) (member.type === 'group' ? groups : places).push(place);
    }
  }
  const slideId = slide.id;
  return joinOperations([
    // A group takes its members along, so the outer ones turn first, and then each member gets its own place.
    ...groups.map((group) => ({ type: 'transformObjects', slideId, transforms: [group] }) as const),
    ...(places.length > 0 ? [{ type: 'transformObjects', slideId, transforms: places } as const] : []),
    ...Array.from(changes).flatMap(([objectId, each]): OperationRecord[] =>
      each.length > 0 ? [{ type: 'updateObjectProperties', slideId, objectId, changes: each }] : [],
    ),
  ]);
}

/**
 * The box of what is mirrored in the group. A line that holds on to something outside reaches there before and after, and
 * the corners of an elbow don't turn with their group: about a box around those, the group would come to stand elsewhere
 * each time.
 */
function mirroredBox(
  group: CanvasGroup,
  objects: Slide['objects'],
  drawn: DrawnObjects,
  flipped: ReadonlySet<string>,
): Frame {
  const isHeldOutside = (anchor: AttachedLineEnd | undefined) => anchor !== undefined && !flipped.has(anchor.object);
  const lines = new Map(
    drawn.subtree(group.id).flatMap((line) => {
      if (line.type !== 'line') return [];
      const isBent = line.connection === 'elbow' && Boolean(group.rotation);
      return isBent || isHeldOutside(line.startAnchor) || isHeldOutside(line.endAnchor) ? [[line.id, line]] : [];
    }),
  );
  if (lines.size === 0) return group.frame;
  const mirrored = objects.flatMap((object): Slide['objects'] => {
    const line = lines.get(object.id);
    if (!line || object.type !== 'line') return [object];
    const free = [line.startAnchor ? [] : line.start, line.endAnchor ? [] : line.end].flat();
    const [start, end = start] = free;
    return start && end ? [{ ...object, connection: 'straight', start, end }] : [];
  });
  const box = drawnObjects(mirrored).get(group.id);
  return box?.type === 'group' ? box.frame : group.frame;
}

/** A line that an object holds at one end goes to the other side of that object. */
function lineBox({ start, end, startAnchor, endAnchor }: CanvasLine, drawn: DrawnObjects): Frame {
  const anchor = startAnchor && endAnchor ? undefined : (startAnchor ?? endAnchor);
  const holder = anchor && drawn.get(anchor.object);
  return holder && 'frame' in holder ? (holder.frame as Frame) : spannedBox(start, end);
}

interface Mirror {
  readonly direction: FlipDirection;
  readonly rotation: number;
  point(point: Point): Point;
}

function mirrorOf(box: Frame, rotation: number, direction: FlipDirection): Mirror {
  const center = frameCenter(box);
  return {
    direction,
    rotation,
    point(point) {
      const { x, y } = turnedPoint(point, -rotation, center);
      const seen = direction === 'horizontal' ? { x: 2 * center.x - x, y } : { x, y: 2 * center.y - y };
      const back = turnedPoint(seen, rotation, center);
      return { x: millionths(back.x), y: millionths(back.y) };
    },
  };
}

/** Null for what stays: a line between two objects, a group that isn't turned otherwise. */
function mirroredPlace(object: CanvasObject, mirror: Mirror, flipped: ReadonlySet<string>): ObjectTransform | null {
  const { id: objectId } = object;
  if (object.type === 'audio') return { objectId, iconPosition: mirror.point(object.iconPosition) };
  if (object.type === 'line') {
    const start = mirroredEnd(object.start, object.startAnchor, mirror, flipped);
    const end = mirroredEnd(object.end, object.endAnchor, mirror, flipped);
    return start || end ? { objectId, ...(start && { start }), ...(end && { end }) } : null;
  }
  const own = ('rotation' in object && object.rotation) || 0;
  const rotation = mirroredTurn(own, mirror);
  if (object.type === 'group' && rotation === own) return null;
  const { width, height } = object.frame;
  const { height: high, ...place } = frameAround(mirror.point(frameCenter(object.frame)), width, height);
  const findsHeight = object.type === 'table' || (object.type === 'text' && grownSides(object).height);
  return { objectId, frame: findsHeight ? place : { ...place, height: high }, rotation };
}

/** An end that holds on to an object of the flipped group takes the side that this now has there. */
function mirroredEnd(
  point: Point,
  anchor: AttachedLineEnd | undefined,
  mirror: Mirror,
  flipped: ReadonlySet<string>,
): LineEnd | undefined {
  if (!anchor) return mirror.point(point);
  const side = SIDES_IN_MIRROR[mirror.direction][anchor.side];
  return side && flipped.has(anchor.object) ? { object: anchor.object, side } : undefined;
}

type Sides = Partial<Record<AttachedLineEnd['side'], AttachedLineEnd['side']>>;

const SIDES_IN_MIRROR: Readonly<Record<FlipDirection, Sides>> = {
  horizontal: { left: 'right', right: 'left' },
  vertical: { top: 'bottom', bottom: 'top' },
};

function mirroredTurn(rotation: number, mirror: Mirror): number {
  return millionths((2 * mirror.rotation - rotation) % 360) || 0;
}

// Looks

/** What the look of an object needs to be that of its mirror image. */
function flipChanges(object: CanvasObject, direction: FlipDirection): readonly ObjectPropertyChange[] {
  switch (object.type) {
    case 'image':
    case 'video':
    case 'icon':
      return [toggledFlip(object.flip, direction)];
    case 'line':
      return object.connection === 'curved' ? [{ property: 'bend', value: -lineCurrentBend(object) || 0 }] : [];
    case 'path': {
      const mirrored = ({ x, y }: Point) => (direction === 'horizontal' ? { x: 1 - x, y } : { x, y: 1 - y });
      const value = writePathData(pathGeometryContours(object.geometry), { transform: mirrored });
      return [{ property: 'geometry', value }, ...gradientChanges(object, direction)];
    }
    case 'shape':
      return [...shapeChanges(object, direction), ...gradientChanges(object, direction)];
    case 'text':
      return gradientChanges(object, direction);
    default:
      return [];
  }
}

const OPPOSITE = { left: 'right', right: 'left', up: 'down', down: 'up' } as const;
const ARROWS_ALONG: Readonly<Record<FlipDirection, readonly string[]>> = {
  horizontal: ['left', 'right'],
  vertical: ['up', 'down'],
};
/** Shapes that look the same in one of the mirrors. */
const ONE_SIDED: Readonly<Record<FlipDirection, readonly string[]>> = {
  horizontal: ['chevron'],
  vertical: ['triangle', 'star'],
};

function shapeChanges(shape: ObjectOf<'shape'>, direction: FlipDirection): readonly ObjectPropertyChange[] {
  const { shapeType, direction: points = 'right', tail = DEFAULT_SPEECH_BUBBLE_TAIL, flip } = shape;
  if (shapeType === 'arrow') {
    return ARROWS_ALONG[direction].includes(points) ? [{ property: 'direction', value: OPPOSITE[points] }] : [];
  }
  if (shapeType === 'speech-bubble') {
    const value = direction === 'horizontal' ? { ...tail, x: 1 - tail.x } : { ...tail, y: 1 - tail.y };
    return [{ property: 'tail', value }];
  }
  return ONE_SIDED[direction].includes(shapeType) ? [toggledFlip(flip, direction)] : [];
}

/** In a mirrored group the copies go the other way. */
function repeaterChanges(object: CanvasObject, direction: FlipDirection): readonly ObjectPropertyChange[] {
  const repeater = 'repeater' in object ? object.repeater : undefined;
  if (!repeater) return [];
  const { position, anchorPoint, rotation } = repeater;
  const axis = direction === 'horizontal' ? 'x' : 'y';
  const value = {
    ...repeater,
    position: { ...position, [axis]: -position[axis] || 0 },
    anchorPoint: { ...anchorPoint, [axis]: 1 - anchorPoint[axis] },
    rotation: -rotation || 0,
  };
  return sameData(value, repeater) ? [] : [{ property: 'repeater', value }];
}

function toggledFlip(flip: ObjectOf<'image'>['flip'], direction: FlipDirection): ObjectPropertyChange {
  const across = (flip === 'horizontal' || flip === 'both') !== (direction === 'horizontal');
  const down = (flip === 'vertical' || flip === 'both') !== (direction === 'vertical');
  const value = across && down ? 'both' : across ? 'horizontal' : down ? 'vertical' : null;
  return value === null ? { property: 'flip', value, clear: true } : { property: 'flip', value };
}

function gradientChanges(object: CanvasObject, direction: FlipDirection): readonly ObjectPropertyChange[] {
  return (['fill', 'stroke'] as const).flatMap((property) => {
    const paint = (object as { readonly fill?: unknown; readonly stroke?: unknown })[property];
    if (!isGradient(paint as AnimationValue)) return [];
    const value = mirroredGradient(paint as Fill, direction);
    return sameData(value, paint) ? [] : [{ property, value }];
  });
}

function mirroredGradient(fill: Fill, direction: FlipDirection): Fill {
  const mirrored = <Place extends Point>(place: Place): Place =>
    direction === 'horizontal' ? { ...place, x: 1 - place.x } : { ...place, y: 1 - place.y };
  if (fill.type === 'radial') return { ...fill, center: mirrored(fill.center) };
  if (fill.type !== 'linear') return fill;
  const angle = ((direction === 'horizontal' ? -fill.angle : 180 - fill.angle) + 360) % 360;
  return { ...fill, angle, ...(fill.line && { line: mirrored(fill.line) }) };
}
