/** Whether a point lies in an outline, by how often a line from there crosses it. */
import type { Point } from '@velmora/core/objects/records/property-values';

export function polygonHolds(outline: readonly Point[], { x, y }: Point): boolean {
  let isInside = false;
  for (const [index, from] of outline.entries()) {
    const to = outline[(index + 1) % outline.length]!;
    const isCrossed = from.y > y !== to.y > y && x < from.x + ((y - from.y) / (to.y - from.y)) * (to.x - from.x);
    if (isCrossed) isInside = !isInside;
  }
  return isInside;
}
