/** A place for a button beside an object that lies at the edge of the slide: on the slide, and clear of what stands there. */
import { clamp } from '@velmora/core/base/numbers/rounding';
import type { Polygon } from '@velmora/core/geometry/polygons';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import type { SlideSize } from '@velmora/core/themes/records';

export interface InsidePlacement {
  /** The corners of what the button belongs to, in order. */
  readonly box: Polygon;
  readonly slide: SlideSize;
  /** Half of the button. */
  readonly half: number;
  /** Where its middle must not be. */
  readonly keepOut: readonly Frame[];
}

type Segment = readonly [Point, Point];

/** The wanted place itself if the button lies on the slide there. */
export function placeInsideSlide(wanted: Point, { box, slide, half, keepOut }: InsidePlacement): Point {
  const region = { x: half, y: half, width: slide.width - 2 * half, height: slide.height - 2 * half };
  const clamped = clampedInto(region, wanted);
  const isEmpty = region.width <= 0 || region.height <= 0;
  if (isEmpty || (clamped.x === wanted.x && clamped.y === wanted.y)) return clamped;

  const whole = { x: 0, y: 0, ...slide };
  const attempts: readonly (readonly [readonly Segment[], Frame])[] = [
    [edgesOf(grownBox(box, half)), region],
    [edgesOf(box), region],
    [edgesOf(box), whole],
    [edgesOf(cornersOf(region)), region],
  ];
  for (const [lines, within] of attempts) {
    const found = nearestOf(
      wanted,
      lines.flatMap((line) => nearestFree(wanted, line, within, keepOut) ?? []),
    );
    const point = found && clampedInto(region, found);
    if (point && !keepOut.some((area) => isInFrame(area, point))) return point;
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
      ].filter((part) => part.start < part.end),
    );
  }
  const at = (part: number): Point => ({ x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part });
  const points = free.map(({ start, end }) => nearestOnSegment(wanted, at(start), at(end)));
  return nearestOf(wanted, points) ?? undefined;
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

const ON_EDGE = 1e-6;

function isInFrame({ x, y, width, height }: Frame, point: Point): boolean {
  const isWithin = (at: number, start: number, length: number) => at > start + ON_EDGE && at < start + length - ON_EDGE;
  return isWithin(point.x, x, width) && isWithin(point.y, y, height);
}
