/** How near things count as near on the screen, in CSS pixels. Divided by the zoom they are lengths on the slide. */
import type { SnapTolerance } from './snapping.ts';

/** A press that moves less is a click. */
export const DRAG_THRESHOLD = 4;
const SNAP_DISTANCES: SnapTolerance = { threshold: 5, release: 1, takeover: 1 };
/** How near the end of a line must come to an object to hold on to it. */
export const ATTACH_DISTANCE = 12;

export function snapToleranceAt(zoom: number): SnapTolerance {
  const { threshold, release, takeover } = SNAP_DISTANCES;
  return { threshold: threshold / zoom, release: release / zoom, takeover: takeover / zoom };
}

/** The shortest side that a gesture gives to a frame. */
export function leastFrameSide(slideHeight: number): number {
  return Math.max(1, slideHeight / 135);
}
