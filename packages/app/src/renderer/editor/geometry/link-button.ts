/** The button of a linked object, beside its top right corner, or inside of it at the edge of the slide. */
import { frameCenter, turnedPoint } from '@velmora/core/geometry/plane';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import type { SlideSize } from '@velmora/core/themes/records';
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

/** Where the object is seen: a frame that is turned about its middle. */
interface TurnedFrame {
  readonly place: Frame;
  readonly rotation?: number;
}

export function linkButtonPlacement(
  { place, rotation: turn = 0 }: TurnedFrame,
  unitsPerPixel: number,
  buttonSize: number,
  slide: SlideSize,
): LinkButtonPlace {
  const corners = cornersOf(place, turn);
  const [corner, , , fourth] = corners;
  const axis = turnedPoint({ x: 1, y: 0 }, turn);
  const distance = (BUTTON_OFFSET * unitsPerPixel) / Math.max(Math.abs(axis.x), Math.abs(axis.y));
  const up = { x: axis.y, y: -axis.x };
  const facesBox = (fourth.x - corner.x) * up.x + (fourth.y - corner.y) * up.y > 1e-6;
  const away = facesBox ? { x: -up.x, y: -up.y } : up;
  const size = buttonSize * unitsPerPixel;
  const beside = {
    x: corner.x + axis.x * (distance + size / 2) + (away.x * size) / 2,
    y: corner.y + axis.y * (distance + size / 2) + (away.y * size) / 2,
  };
  const taken = HANDLE_ROOM * unitsPerPixel + size / 2;
  const handle = { x: corner.x - taken, y: corner.y - taken, width: 2 * taken, height: 2 * taken };
  const half = size / 2 + EDGE_GAP * unitsPerPixel;
  return { center: placeInsideSlide(beside, { box: corners, slide, half, keepOut: [handle] }), size };
}

/** From the top right one clockwise. */
function cornersOf(frame: Frame, turn: number): readonly [Point, Point, Point, Point] {
  const { x, y, width, height } = frame;
  const turned = (corner: Point): Point => turnedPoint(corner, turn, frameCenter(frame));
  return [
    turned({ x: x + width, y }),
    turned({ x: x + width, y: y + height }),
    turned({ x, y: y + height }),
    turned({ x, y }),
  ];
}
