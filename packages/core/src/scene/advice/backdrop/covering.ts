/**
 * What certainly lies inside of an outline, and what may touch it. Words are judged by what lies behind them, so each
 * answer leans to the same side: inside means all of it, and whatever comes close meets.
 */
import { GEOMETRY_EPSILON } from '../../../base/numbers/rounding.ts';
import type { Point } from '../../../base/paths/contours.ts';
import { polygonBounds, segmentsDistance, type Polygon } from '../../../geometry/polygons.ts';

/** Whether the region lies in what the outlines enclose, at least the margin away from all of them. */
export function encloses(
  outlines: readonly Polygon[],
  region: Polygon,
  { margin = 0, evenodd = false }: { readonly margin?: number; readonly evenodd?: boolean } = {},
): boolean {
  return outlines.every((outline) => keepsClear(outline, region, margin)) && winds(outlines, region[0]!, evenodd);
}

export function meets(polygon: Polygon, region: Polygon): boolean {
  return !keepsClear(polygon, region, 0) || winds([polygon], region[0]!, false);
}

/** Whether the line around a polygon runs past a convex region, at least the distance away from it. */
export function keepsClear(polygon: Polygon, region: Polygon, distance: number): boolean {
  const reach = polygonBounds(region);
  const isNear = (a: Point, b: Point) =>
    Math.max(a.x, b.x) >= reach.x - distance &&
    Math.min(a.x, b.x) <= reach.x + reach.width + distance &&
    Math.max(a.y, b.y) >= reach.y - distance &&
    Math.min(a.y, b.y) <= reach.y + reach.height + distance;

  return polygon.every((from, index) => {
    const to = polygon[(index + 1) % polygon.length]!;
    if (!isNear(from, to)) return true;
    if (winds([region], from, false)) return false;
    return region.every((a, edge) => {
      const apart = segmentsDistance(from, to, a, region[(edge + 1) % region.length]!);
      return apart > 0 && apart >= distance - GEOMETRY_EPSILON;
    });
  });
}

/** Whether the outlines go around the point: an odd number of times, or more often one way than the other. */
function winds(outlines: readonly Polygon[], { x, y }: Point, evenodd: boolean): boolean {
  let turns = 0;
  for (const outline of outlines) {
    let a = outline.at(-1)!;
    for (const b of outline) {
      const isCrossed = a.y > y !== b.y > y && x < a.x + ((y - a.y) / (b.y - a.y)) * (b.x - a.x);
      if (isCrossed) turns += b.y > a.y ? 1 : -1;
      a = b;
    }
  }
  return evenodd ? turns % 2 !== 0 : turns !== 0;
}
