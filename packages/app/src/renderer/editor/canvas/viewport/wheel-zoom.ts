/** What a turn of the wheel does to the zoom. */

/**
 * A pinch on a trackpad arrives as small turns with the control key. A mouse wheel with that key arrives the same way,
 * but with a hundred at a time: each of its notches counts as much as a firm pinch.
 */
const MOST_DELTA = 10;

export function pinchFactor({ deltaY, deltaMode }: Pick<WheelEvent, 'deltaY' | 'deltaMode'>): number {
  const pixels = deltaMode === WheelEvent.DOM_DELTA_PIXEL ? deltaY : deltaY * LINE;
  return Math.exp(-Math.min(Math.max(pixels, -MOST_DELTA), MOST_DELTA) / 100);
}

const LINE = 16;
