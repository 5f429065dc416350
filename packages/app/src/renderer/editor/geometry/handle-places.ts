/** Where the handles of an object stand, and what a dragged one of them means. */
import { clamp, millionths, RADIANS_PER_DEGREE } from '@velmora/core/base/numbers/rounding';
import { frameCenter, turnedPoint } from '@velmora/core/geometry/plane';
import { DEFAULT_SPEECH_BUBBLE_TAIL, outlines } from '@velmora/core/objects/catalogue/outlines';
import { lines } from '@velmora/core/objects/catalogue/lines';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { lineBendPoint } from '@velmora/core/objects/geometry/line-route';
import { drawnPoint } from '@velmora/core/objects/geometry/scaled-records';
import { flippedPoint } from '@velmora/core/objects/geometry/shape-outlines';
import type { ShapeObject } from '@velmora/core/objects/records/object-record';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { handleSigns, isCorner, RESIZE_HANDLES, type ResizeHandle } from './resize.ts';

interface TurnedFrame {
  readonly frame: Frame;
  readonly rotation?: number;
}

// Resizing

/** On a side that is shorter on the screen, handles would lie on one another. */
const ROOM_FOR_HANDLE = 24;

/** @param proportional the object keeps its proportions, so only its corners can be pulled */
export function resizeHandlesOf(
  object: Pick<CanvasObject, 'type'> & Partial<TurnedFrame>,
  proportional: boolean,
  unitsPerPixel: number,
): readonly ResizeHandle[] {
  const { type, frame } = object;
  if (type === 'line' || type === 'audio' || !frame) return [];
  const room = ROOM_FOR_HANDLE * unitsPerPixel;
  return RESIZE_HANDLES.filter((handle) => {
    if (isCorner(handle)) return true;
    return !proportional && (handleSigns(handle).x === 0 ? frame.width : frame.height) >= room;
  });
}

// Stars

const { minimum: FEWEST, maximum: MOST } = outlines.pointCount.numeric;
/** The handle goes clockwise round the star, and leaves the top free to tell the fewest points from the most. */
const [FIRST_ANGLE, ANGLES] = [20, 320];
const STAR_HANDLE_REACH = 0.36;

export function starHandlePlace(star: TurnedFrame & Pick<ShapeObject, 'pointCount'>): Point {
  const { pointCount = outlines.pointCount.defaultValue } = star;
  const angle = (FIRST_ANGLE + (ANGLES * (pointCount - FEWEST)) / (MOST - FEWEST)) * RADIANS_PER_DEGREE;
  return drawnPoint(star, {
    x: 0.5 + STAR_HANDLE_REACH * Math.sin(angle),
    y: 0.5 - STAR_HANDLE_REACH * Math.cos(angle),
  });
}

/** How many points the star gets with its handle there. */
export function starPointsAt(star: TurnedFrame, point: Point): number {
  const at = fractionAt(star, point);
  const clockwise = Math.atan2(at.x - 0.5, 0.5 - at.y) / RADIANS_PER_DEGREE;
  const angle = clockwise < 0 ? clockwise + 360 : clockwise;
  const share = clamp((angle - FIRST_ANGLE) / ANGLES, 0, 1);
  return Math.round(FEWEST + share * (MOST - FEWEST));
}

function fractionAt({ frame, rotation = 0 }: TurnedFrame, point: Point): Point {
  const { x, y } = turnedPoint(point, -rotation, frameCenter(frame));
  return { x: (x - frame.x) / (frame.width || 1), y: (y - frame.y) / (frame.height || 1) };
}

// Speech bubbles

type SpeechBubble = TurnedFrame & Pick<ShapeObject, 'tail' | 'flip'>;

export function tailHandlePlace(bubble: SpeechBubble): Point {
  const { tail = DEFAULT_SPEECH_BUBBLE_TAIL, flip } = bubble;
  return drawnPoint(bubble, flippedPoint(flip, tail));
}

export function draggedTail(bubble: SpeechBubble, offset: Point): Point {
  const { x, y } = tailHandlePlace(bubble);
  const tail = flippedPoint(bubble.flip, fractionAt(bubble, { x: x + offset.x, y: y + offset.y }));
  const { x: across, y: down } = outlines.tail.numericComponents;
  return { x: within(tail.x, across), y: within(tail.y, down) };
}

interface Bounds {
  readonly minimum?: number;
  readonly maximum?: number;
}

function within(value: number, { minimum = -Infinity, maximum = Infinity }: Bounds): number {
  return millionths(clamp(value, minimum, maximum));
}

// Curved lines

interface BentLine {
  readonly start: Point;
  readonly end: Point;
  readonly bend?: number;
}

/** How near the handle must come to the straight line, in pixels of the screen, to lie on it. */
const STRAIGHT_DISTANCE = 6;

export function bendHandlePlace({ start, end, bend = lines.bend.defaultValue }: BentLine): Point {
  return lineBendPoint(start, end, bend);
}

export function draggedBend(line: BentLine, offset: Point, zoom: number, suspended: boolean): number {
  const { start, end, bend = lines.bend.defaultValue } = line;
  const way = { x: end.x - start.x, y: end.y - start.y };
  const length = Math.hypot(way.x, way.y);
  if (length === 0) return bend;
  const bent = bend + (offset.x * way.y - offset.y * way.x) / length ** 2;
  const isNearlyStraight = Math.abs(bent) * length * zoom <= STRAIGHT_DISTANCE;
  return !suspended && isNearlyStraight ? 0 : within(bent, lines.bend.numeric);
}
