/** The button of a linked object, beside its top right corner, or inside of it at the edge of the slide. */
import { frameCenter, turnedPoint } from '@velmora/core/geometry/plane';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import type { SlideSize } from '@velmora/core/themes/records';
import { objectBounds } from '../../../shared/plans/object-bounds.ts';
import { placeInsideSlide } from './inside-slide.ts';

const BUTTON_OFFSET = 10;
/** From the corner of the object: a handle stands there. */
const HANDLE_ROOM = 8;
/** To the edge of the slide. */
const EDGE_GAP = 4;

export interface LinkButtonPlace {
  /** The middle of the button. */
  readonly center: Point;
  readonly size: number;
}

/** The corners of an object's box, from its top right one clockwise, and how it is turned. */
interface TurnedBox {
  readonly corners: readonly Point[];
  readonly turn: number;
}

/** Nothing for an object without a box. */
export function linkButtonPlacement(
  object: CanvasObject,
  unitsPerPixel: number,
  buttonSize: number,
  slide: SlideSize,
): LinkButtonPlace | undefined {
  const box = boxOf(object);
  const [corner, , , fourth] = box?.corners ?? [];
  if (!box || !corner) return undefined;
  const axis = turnedPoint({ x: 1, y: 0 }, box.turn);
  const distance = (BUTTON_OFFSET * unitsPerPixel) / Math.max(Math.abs(axis.x), Math.abs(axis.y));
  const up = { x: axis.y, y: -axis.x };
  const facesBox = fourth !== undefined && (fourth.x - corner.x) * up.x + (fourth.y - corner.y) * up.y > 1e-6;
  const away = facesBox ? { x: -up.x, y: -up.y } : up;
  const size = buttonSize * unitsPerPixel;
  const beside = {
    x: corner.x + axis.x * (distance + size / 2) + (away.x * size) / 2,
    y: corner.y + axis.y * (distance + size / 2) + (away.y * size) / 2,
  };
  const taken = HANDLE_ROOM * unitsPerPixel + size / 2;
  const handle = { x: corner.x - taken, y: corner.y - taken, width: 2 * taken, height: 2 * taken };
  const half = size / 2 + EDGE_GAP * unitsPerPixel;
  return { center: placeInsideSlide(beside, { box: box.corners, slide, half, keepOut: [handle] }), size };
}

function boxOf(object: CanvasObject): TurnedBox | undefined {
  const isFramed = object.type !== 'line' && object.type !== 'audio';
  const frame: Frame | undefined = isFramed ? object.frame : objectBounds(object);
  if (!frame) return undefined;
  const turn = (isFramed && 'rotation' in object && object.rotation) || 0;
  const { x, y, width, height } = frame;
  const corners = [
    { x: x + width, y },
    { x: x + width, y: y + height },
    { x, y: y + height },
    { x, y },
  ].map((corner) => turnedPoint(corner, turn, frameCenter(frame)));
  return { corners, turn };
}
