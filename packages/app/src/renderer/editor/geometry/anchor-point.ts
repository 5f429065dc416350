/** The anchor point of an object, dragged on the canvas. Corners, sides and the middle hold it when it comes near. */
import { clamp, millionths } from '@velmora/core/base/numbers/rounding';
import { turnedPoint } from '@velmora/core/geometry/plane';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';

export interface AnchorBasis {
  /** Where the anchor point is drawn. */
  readonly painted: Point;
  /** How far that moves when the anchor point goes from one side of the frame to the other. */
  readonly across: Point;
  readonly down: Point;
}

/** @param frame as it is drawn, turned about its middle */
export function anchorBasis(frame: Frame, rotation: number, anchorPoint: Point): AnchorBasis {
  const across = turnedPoint({ x: frame.width, y: 0 }, rotation);
  const down = turnedPoint({ x: 0, y: frame.height }, rotation);
  const center = { x: frame.x + frame.width / 2, y: frame.y + frame.height / 2 };
  const [x, y] = [anchorPoint.x - 0.5, anchorPoint.y - 0.5];
  const painted = { x: center.x + across.x * x + down.x * y, y: center.y + across.y * x + down.y * y };
  return { painted, across, down };
}

const PRESETS = [0, 0.5, 1];
const FARTHEST = 4;

/** @param tolerance in units of the slide */
export function anchorPointForDrag(
  anchorPoint: Point,
  { across, down }: AnchorBasis,
  offset: Point,
  tolerance: number,
  suspended: boolean,
): Point {
  const determinant = across.x * down.y - across.y * down.x;
  if (determinant === 0) return anchorPoint;
  const free = {
    x: anchorPoint.x + (offset.x * down.y - offset.y * down.x) / determinant,
    y: anchorPoint.y + (offset.y * across.x - offset.x * across.y) / determinant,
  };
  const reach = suspended ? undefined : tolerance;
  return {
    x: heldFraction(free.x, anchorPoint.x, Math.hypot(across.x, across.y), reach),
    y: heldFraction(free.y, anchorPoint.y, Math.hypot(down.x, down.y), reach),
  };
}

/** An anchor point that is far outside already can stay there. */
function heldFraction(value: number, current: number, length: number, tolerance: number | undefined): number {
  const preset = PRESETS.find((each) => tolerance !== undefined && Math.abs(each - value) * length <= tolerance);
  return millionths(preset ?? clamp(value, Math.min(-FARTHEST, current), Math.max(FARTHEST, current)));
}
