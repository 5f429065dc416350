/** Which stretches of a line are dashes, in lengths along it. */
import { clamp, GEOMETRY_EPSILON } from '../../base/numbers/rounding.ts';
import type { PathContour } from '../../base/paths/contours.ts';
import { measuredContour } from '../../geometry/path-lengths.ts';
import type { FittedRun } from './fitting.ts';
import { runStops, type DashLine } from './outlines.ts';

/** On a closed line it may begin before the first point or end after the last one. */
export type DashSpan = readonly [from: number, to: number];

/**
 * Lays a dash over each stop and the whole marks of a run between two stops, then fits the result
 * to the arrow heads and cuts it to start and end. Needs at least one run.
 */
export function dashSpans(line: DashLine, runs: readonly FittedRun[], weight: number): DashSpan[] {
  const { contour, corners, start, end, startHead, endHead } = line;
  const { total } = measuredContour(contour);
  const isSmoothLoop = contour.closed && corners.length === 0;
  const [first] = runs as readonly [FittedRun];
  // Puts the seam in the middle of a gap: with dash 6 and gap 4 the first dash covers seam + 2 to
  // seam + 8.
  const shift = isSmoothLoop ? seamLength(contour) + (first.dash + first.gap) / 2 : 0;
  const stops = runStops(line).map((stop) => stop + shift);

  // A closed line gets no opening dash, since the last run ends with the one over the first stop.
  let spans: DashSpan[] = contour.closed ? [] : [[stops[0]! - first.dash / 2, stops[0]! + first.dash / 2]];
  for (const [index, { dash, gap, marks, far }] of runs.entries()) {
    // From a stop at 0, dash 6 and gap 4 put the marks at 7 to 13, 17 to 23 and so on.
    const [from, to] = [stops[index]! + dash / 2 + gap, stops[index + 1]!];
    for (let mark = 0; mark < marks; mark++) {
      const at = from + mark * (dash + gap);
      spans.push([at, at + dash]);
    }
    const next = runs[index + 1] ?? (contour.closed ? first : runs[index]!);
    spans.push([to - far, to + next.dash / 2]);
  }

  // An uncut loop keeps spans that reach past its first point, so that a dash there stays whole.
  if (contour.closed && start <= 0 && end >= total) return spans;
  const dashAt = (place: number) =>
    runs[
      clamp(
        stops.findLastIndex((stop) => stop <= place),
        0,
        runs.length - 1,
      )
    ]!.dash;
  if (endHead !== undefined) spans = endingAt(spans, endHead, dashAt(endHead));
  // Negated lengths turn the start into an end, and reversing keeps the spans ascending, which
  // endingAt relies on.
  if (startHead !== undefined) spans = mirrored(endingAt(mirrored(spans), -startHead, dashAt(startHead)));
  // A span of a loop may be visible only a full turn earlier or later.
  const turns = contour.closed ? [-total, 0, total] : [0];
  return turns.flatMap((turn) => spans.flatMap((span) => drawnPart(span, turn, line, weight)));
}

/** The spans up to a dash that has its middle under the arrow head. */
function endingAt(spans: readonly DashSpan[], head: number, dash: number): DashSpan[] {
  const begin = head - dash / 2;
  const before = spans.filter(([from]) => from <= begin);
  const last = before.at(-1);
  // With head 50 and dash 6, a span 45 to 51 grows to 45 to 53, while after 35 to 41 a new one, 47
  // to 53, is added.
  return last && last[1] >= begin
    ? [...before.slice(0, -1), [last[0], head + dash / 2]]
    : [...before, [begin, head + dash / 2]];
}

function mirrored(spans: readonly DashSpan[]): DashSpan[] {
  return spans.map(([from, to]): DashSpan => [-to, -from]).toReversed();
}

function drawnPart([from, to]: DashSpan, turn: number, { start, end }: DashLine, weight: number): DashSpan[] {
  // A dot has no length and would fail the test below, so it counts while its middle is within
  // half the weight of the visible stretch.
  const isDot = to - from <= GEOMETRY_EPSILON;
  if (isDot) {
    const isSeen = from + turn >= start - weight / 2 && from + turn <= end + weight / 2;
    return isSeen ? [[from + turn, to + turn]] : [];
  }
  const [left, right] = [Math.max(from + turn, start), Math.min(to + turn, end)];
  return right - left > GEOMETRY_EPSILON ? [[left, right]] : [];
}

/** Where the pattern of a line without corners meets itself: in the middle of its top, as far as that is straight. */
function seamLength(contour: PathContour): number {
  const { parts, starts } = measuredContour(contour);
  const places = contour.points;
  const [left, right] = [Math.min(...places.map(({ x }) => x)), Math.max(...places.map(({ x }) => x))];
  const top = { x: (left + right) / 2, y: Math.min(...places.map(({ y }) => y)) };
  let nearest = { distance: Infinity, length: 0 };
  for (const [index, { from, to, straight }] of parts.entries()) {
    const [dx, dy] = [to.x - from.x, to.y - from.y];
    const length = Math.hypot(dx, dy);
    // Skipping parts without length also avoids a division by zero; with no straight part the seam
    // stays at 0.
    if (!straight || length === 0) continue;
    const along = clamp(((top.x - from.x) * dx + (top.y - from.y) * dy) / length ** 2, 0, 1);
    const distance = Math.hypot(from.x + dx * along - top.x, from.y + dy * along - top.y);
    if (distance < nearest.distance) nearest = { distance, length: starts[index]! + along * length };
  }
  return nearest.length;
}
