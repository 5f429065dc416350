/** Places for marks and buttons: as near as possible to where they belong, and clear of what lies there. */
import { clamp } from '@velmora/core/base/numbers/rounding';
import { intersectConvexPolygons, type Polygon } from '@velmora/core/geometry/polygons';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';

/** The place in the polygon that is nearest to the wanted one and lies in none of the boxes; null when they cover it. */
export function nearestOutlinePoint(wanted: Point, polygon: Polygon, boxes: readonly Polygon[]): Point | null {
  const overlapping = boxes.flatMap((box) => {
    const part = intersectConvexPolygons(polygon, box);
    return part.length > 0 ? [{ box, part }] : [];
  });
  const shared = overlapping.flatMap(({ part }, index) =>
    overlapping.slice(index + 1).map(({ box }) => intersectConvexPolygons(part, box)),
  );
  const outlines = [polygon, ...overlapping.map(({ part }) => part), ...shared];
  const candidates = outlines.flatMap((outline) =>
    outline.flatMap((from, index) => [from, nearestOnSegment(wanted, from, outline[(index + 1) % outline.length]!)]),
  );
  return nearestOf(
    wanted,
    candidates.filter((point) => !overlapping.some(({ box }) => isInside(box, point))),
  );
}

function nearestOnSegment(wanted: Point, from: Point, to: Point): Point {
  const way = { x: to.x - from.x, y: to.y - from.y };
  const length = way.x ** 2 + way.y ** 2;
  const part = length === 0 ? 0 : clamp(((wanted.x - from.x) * way.x + (wanted.y - from.y) * way.y) / length, 0, 1);
  return { x: from.x + way.x * part, y: from.y + way.y * part };
}

function nearestOf(wanted: Point, points: readonly Point[]): Point | null {
  let nearest: { readonly point: Point; readonly distance: number } | null = null;
  for (const point of points) {
    const distance = Math.hypot(point.x - wanted.x, point.y - wanted.y);
    if (!nearest || distance < nearest.distance) nearest = { point, distance };
  }
  return nearest?.point ?? null;
}

const ON_EDGE = 1e-6;

/** Points on the edge of a convex polygon lie outside. */
function isInside(polygon: Polygon, { x, y }: Point): boolean {
  const sides = polygon.map((from, index) => {
    const to = polygon[(index + 1) % polygon.length]!;
    const length = Math.hypot(to.x - from.x, to.y - from.y);
    return length === 0 ? 0 : ((to.x - from.x) * (y - from.y) - (to.y - from.y) * (x - from.x)) / length;
  });
  return sides.every((side) => side > ON_EDGE) || sides.every((side) => side < -ON_EDGE);
}

// Inside the slide

export interface InsidePlacement {
  /** The corners of what the mark belongs to, in order. */
  readonly box: Polygon;
  readonly slide: { readonly width: number; readonly height: number };
  /** Half of the mark. */
  readonly half: number;
  /** Where the mark should not be, and where it must not be. */
  readonly cleared: readonly Frame[];
  readonly keepOut: readonly Frame[];
  /** First tries to go straight out from the box. */
  readonly stepped?: boolean;
}

type Segment = readonly [Point, Point];

export function placeInsideSlide(
  wanted: Point,
  { box, slide, half, cleared, keepOut, stepped = false }: InsidePlacement,
): Point {
  const region = { x: half, y: half, width: slide.width - 2 * half, height: slide.height - 2 * half };
  const clamped = clampedInto(region, wanted);
  const isEmpty = region.width <= 0 || region.height <= 0;
  if (isEmpty || (clamped.x === wanted.x && clamped.y === wanted.y)) return clamped;

  const edges = edgesOf(box);
  const whole = { x: 0, y: 0, ...slide };
  const around = [...(stepped ? [stepFrom(wanted, box, slide)] : []), ...edgesOf(grownBox(box, half))];
  const attempts: readonly (readonly [readonly Segment[], Frame, readonly Frame[]])[] = [
    [around, region, cleared],
    [edges, region, cleared],
    [edges, region, keepOut],
    [edges, whole, keepOut],
    [edgesOf(cornersOf(region)), region, keepOut],
  ];
  for (const [lines, within, avoided] of attempts) {
    const found = nearestOf(
      wanted,
      lines.flatMap((line) => nearestFree(wanted, line, within, avoided) ?? []),
    );
    const point = found && clampedInto(region, found);
    if (point && !avoided.some((area) => isInFrame(area, point))) return point;
  }
  return clamped;
}

function clampedInto({ x, y, width, height }: Frame, point: Point): Point {
  return { x: clamp(point.x, x, Math.max(x, x + width)), y: clamp(point.y, y, Math.max(y, y + height)) };
}

function edgesOf(polygon: Polygon): readonly Segment[] {
  return polygon.map((from, index) => [from, polygon[(index + 1) % polygon.length]!] as const);
}

function cornersOf({ x, y, width, height }: Frame): Polygon {
  return [
    { x, y },
    { x: x + width, y },
    { x: x + width, y: y + height },
    { x, y: y + height },
  ];
}

/** The box with each corner moved out along both of its edges. */
function grownBox(box: Polygon, by: number): Polygon {
  return box.map((corner, index) => {
    const [before, after] = [box.at(index - 1)!, box[(index + 1) % box.length]!];
    const out = (from: Point) => {
      const length = Math.hypot(corner.x - from.x, corner.y - from.y) || 1;
      return { x: ((corner.x - from.x) / length) * by, y: ((corner.y - from.y) / length) * by };
    };
    const [a, b] = [out(before), out(after)];
    return { x: corner.x + a.x + b.x, y: corner.y + a.y + b.y };
  });
}

/** As far as anything on the slide could be, along the side from the third corner to the fourth. */
function stepFrom(wanted: Point, box: Polygon, { width, height }: InsidePlacement['slide']): Segment {
  const [, , third = wanted, fourth = wanted] = box;
  const length = Math.hypot(fourth.x - third.x, fourth.y - third.y) || 1;
  const reach = width + height;
  return [
    wanted,
    {
      x: wanted.x + ((fourth.x - third.x) / length) * reach,
      y: wanted.y + ((fourth.y - third.y) / length) * reach,
    },
  ];
}

/** The point of the segment in the region that is nearest to the wanted one and in none of the areas. */
function nearestFree(wanted: Point, [from, to]: Segment, region: Frame, areas: readonly Frame[]): Point | undefined {
  const inRegion = partWithin(from, to, region);
  if (!inRegion) return undefined;
  let free = [inRegion];
  for (const area of areas) {
    const taken = partWithin(from, to, area);
    if (!taken || taken.start === taken.end) continue;
    free = free.flatMap(({ start, end }) =>
      [
        { start, end: Math.min(end, taken.start) },
        { start: Math.max(start, taken.end), end },
      ].filter((part) => part.start <= part.end),
    );
  }
  const at = (part: number): Point => ({ x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part });
  const points = free.map(({ start, end }) => nearestOnSegment(wanted, at(start), at(end)));
  return nearestOf(wanted, points) ?? undefined;
}

interface Part {
  readonly start: number;
  readonly end: number;
}

/** What of a segment lies in a frame, in fractions of its length. */
function partWithin(from: Point, to: Point, { x, y, width, height }: Frame): Part | undefined {
  let [start, end] = [0, 1];
  const bounds = [
    [from.x, to.x - from.x, x, x + width],
    [from.y, to.y - from.y, y, y + height],
  ] as const;
  for (const [at, way, least, most] of bounds) {
    if (way === 0) {
      if (at < least || at > most) return undefined;
      continue;
    }
    const [one, other] = [(least - at) / way, (most - at) / way];
    start = Math.max(start, Math.min(one, other));
    end = Math.min(end, Math.max(one, other));
  }
  return start <= end ? { start, end } : undefined;
}

function isInFrame({ x, y, width, height }: Frame, point: Point): boolean {
  const isWithin = (at: number, start: number, length: number) => at > start + ON_EDGE && at < start + length - ON_EDGE;
  return isWithin(point.x, x, width) && isWithin(point.y, y, height);
}
