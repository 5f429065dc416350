/**
 * How many dashes a run gets, and how long they are. A run begins and ends in the middle of a dash, so that corners are
 * always drawn; the pattern is stretched or squeezed until it comes out even.
 *
 * While an animation changes a line, its pattern is blended between the two ends of the step instead: dashes that were
 * fitted anew for every frame would tremble.
 */
import { sameData } from '../../base/data/plain-data.ts';
import { clamp, GEOMETRY_EPSILON, lerp } from '../../base/numbers/rounding.ts';
import type { StrokePattern } from '../../geometry/path-paint.ts';
import { runLengths, type DashLine, type DashOutline, type PatternedOutline } from './outlines.ts';

/** In pixels: half a dash and a gap, then `marks` times a dash and a gap, then `far`, which begins the last dash. */
export interface FittedRun {
  readonly dash: number;
  readonly gap: number;
  readonly marks: number;
  readonly far: number;
}

/** How an outline with its weight looks at the start and at the end of the step that plays. */
export type PatternEnds = readonly [start: PatternedOutline, end: PatternedOutline];

export function fittedRuns({ outline, weight }: PatternedOutline, pattern: StrokePattern, ends?: PatternEnds) {
  const lengths = runLengths(outline);
  const blended = ends && blendedRuns({ outline, weight }, lengths, pattern, ends);
  return lengths.map((length, run) => blended?.[run] ?? fittedRun(length, pattern, weight));
}

function fittedRun(length: number, pattern: StrokePattern, weight: number): FittedRun {
  const period = (pattern.dash + pattern.gap) * weight;
  const periods = Math.max(1, Math.round(length / period));
  const scale = length / periods / (pattern.dash + pattern.gap);
  const [dash, gap] = [pattern.dash * scale, pattern.gap * scale];
  return { dash, gap, marks: periods - 1, far: dash / 2 };
}

/** Nothing when the ends tell nothing about this outline. */
function blendedRuns(
  { outline, weight }: PatternedOutline,
  lengths: readonly number[],
  pattern: StrokePattern,
  [start, end]: PatternEnds,
): FittedRun[] | undefined {
  if (![weight, start.weight, end.weight].every((each) => each > 0)) return undefined;
  if ([start, end].some((each) => each.weight === weight && sameData(each.outline, outline))) return undefined;
  const [before, after] = [start, end].map((each) => (isAlike(each.outline, outline) ? runLengths(each.outline) : []));
  if (before!.length !== lengths.length || after!.length !== lengths.length) return undefined;

  return lengths.map((length, run) => {
    const [first, last] = [
      fittedRun(before![run]!, pattern, start.weight),
      fittedRun(after![run]!, pattern, end.weight),
    ];
    const [from, to, here] = [before![run]! / start.weight, after![run]! / end.weight, length / weight];
    const position = from === to ? 0 : clamp((here - from) / (to - from), 0, 1);
    const scale = weight * (here < Math.min(from, to) ? here / Math.min(from, to) : 1);
    const dash = lerp(first.dash / start.weight, last.dash / end.weight, position) * scale;
    const gap = lerp(first.gap / start.weight, last.gap / end.weight, position) * scale;
    return dash + gap > 0 ? laidRun(length, dash, gap) : fittedRun(length, pattern, weight);
  });
}

/** A dash that has room for less than itself at the end runs on into the last one. */
function laidRun(length: number, dash: number, gap: number): FittedRun {
  const room = length - dash / 2 - gap;
  const marks = Math.max(0, Math.floor(room / (dash + gap)));
  const left = room - marks * (dash + gap);
  return left > dash + GEOMETRY_EPSILON
    ? { dash, gap, marks: marks + 1, far: 0 }
    : { dash, gap, marks, far: Math.max(0, left) };
}

function isAlike(end: DashOutline, outline: DashOutline): boolean {
  if (end.kind !== 'lines' || outline.kind !== 'lines') return end.kind === outline.kind;
  return (
    end.lines.length === outline.lines.length && end.lines.every((line, index) => sameForm(line, outline.lines[index]!))
  );
}

function sameForm({ contour }: DashLine, line: DashLine): boolean {
  return contour.closed === line.contour.closed && contour.points.length === line.contour.points.length;
}

/**
 * The outline with the corners that both ends have. In between a corner may be so flat that it looks like none, and
 * its dash would jump.
 */
export function withCornersOfEnds(outline: DashOutline, ends: PatternEnds | undefined): DashOutline {
  if (!ends || outline.kind !== 'lines') return outline;
  const [start, end] = [ends[0].outline, ends[1].outline];
  if (start.kind !== 'lines' || end.kind !== 'lines' || !isAlike(start, outline) || !isAlike(end, outline))
    return outline;
  const corners = start.lines.map((line) => line.corners);
  if (
    !sameData(
      corners,
      end.lines.map((line) => line.corners),
    )
  )
    return outline;
  return { kind: 'lines', lines: outline.lines.map((line, index) => ({ ...line, corners: corners[index]! })) };
}
