/**
 * Dashed and dotted strokes as path data. Each dash is a line of its own, so that one lies around every corner and the
 * pattern closes without a seam; CSS and SVG can't do that. Where there are too many to be told apart, a plain dash
 * array does.
 */
import { GEOMETRY_EPSILON } from '../../base/numbers/rounding.ts';
import { writePathData, writePathPoint, writePathSegment, type PathWriting } from '../../base/paths/write-path-data.ts';
import { eachTrimmedPart, measuredContour, pathContourPointAt } from '../../geometry/path-lengths.ts';
import { trimPathContours, type StrokePattern } from '../../geometry/path-paint.ts';
import { element, numbers, svgNumber, type MarkupElement } from '../write.ts';
import { fittedRuns, withCornersOfEnds, type FittedRun, type PatternEnds } from './fitting.ts';
import { runStops, type DashLine, type DashOutline, type PatternedOutline } from './outlines.ts';
import { dashSpans, type DashSpan } from './spans.ts';

/** More than these would make path data of some 50,000 characters. */
export const MAX_DASHES = 1500;

export interface DashedPath {
  readonly d: string;
  readonly pathLength?: number;
  readonly 'stroke-dasharray'?: string;
  readonly 'stroke-dashoffset'?: number;
}

type PathPaintAttributes = Readonly<Record<'fill' | 'stroke', string>> & Readonly<Record<string, string | number>>;

/** The stroke as one path element: its dashes first, then what it is painted with. */
export function fittedPatternPath(
  patterned: PatternedOutline,
  pattern: StrokePattern,
  paint: PathPaintAttributes,
  ends?: PatternEnds,
): MarkupElement | undefined {
  const dashed = dashedOutlinePath(patterned, pattern, ends);
  return dashed && element('path', { ...dashed, ...paint });
}

/** Nothing for what has no outline of its own. */
export function dashedOutlinePath(
  { outline: given, weight }: PatternedOutline,
  pattern: StrokePattern,
  ends?: PatternEnds,
): DashedPath | undefined {
  const outline = withCornersOfEnds(given, ends);
  if (outline.kind === 'grid') return undefined;
  const runs = fittedRuns({ outline, weight }, pattern, ends);
  const plain = { 'stroke-dasharray': numbers(pattern.dash * weight, pattern.gap * weight) };
  if (outline.kind === 'ellipse') {
    const d = ellipseData(outline);
    return { d, ...((ends && blendedEllipse(runs[0]!)) ?? closedEllipse(runs[0]!) ?? plain) };
  }
  const count = runs.reduce((sum, { marks }) => sum + marks + 2, 0);
  return count > MAX_DASHES
    ? { d: drawnData(outline.lines), ...plain }
    : { d: dashesData(outline.lines, runs, weight) };
}

// Ellipses

function ellipseData({ box }: Extract<DashOutline, { kind: 'ellipse' }>): string {
  const [rx, ry] = [box.width / 2, box.height / 2];
  const [x, y] = [box.x + rx, box.y + ry];
  const quarter = (toX: number, toY: number) => `A${numbers(rx, ry)} 0 0 1 ${numbers(toX, toY)}`;
  return [
    `M${numbers(x, y - ry)}`,
    quarter(x + rx, y),
    quarter(x, y + ry),
    quarter(x - rx, y),
    quarter(x, y - ry),
  ].join(' ');
}

/** Whole dashes all around, with the middle of a gap at the top. */
function closedEllipse({ dash, gap, marks }: FittedRun): Omit<DashedPath, 'd'> | undefined {
  const [written, space] = [Number(svgNumber(dash)), Number(svgNumber(gap))];
  if (!(written + space > 0)) return undefined;
  return {
    pathLength: (marks + 1) * (written + space),
    'stroke-dasharray': numbers(written, space),
    'stroke-dashoffset': written + space / 2,
  };
}

/** During a step the dashes seldom come out even, so the array goes all around once and its first dash takes the rest. */
function blendedEllipse({ dash, gap, marks, far }: FittedRun): Omit<DashedPath, 'd'> | undefined {
  if (!(dash + gap > GEOMETRY_EPSILON) || marks > MAX_DASHES) return undefined;
  const lengths = [far + dash / 2, ...Array.from({ length: marks }, () => [gap, dash]).flat(), gap];
  const pathLength = lengths.reduce((sum, length) => sum + length, 0);
  const offset = (far - (gap + dash) / 2) % pathLength;
  return {
    pathLength,
    'stroke-dasharray': numbers(...lengths),
    'stroke-dashoffset': offset < 0 ? offset + pathLength : offset,
  };
}

// Lines

const WRITING: PathWriting = { precision: 3 };

function dashesData(lines: readonly DashLine[], runs: readonly FittedRun[], weight: number): string {
  let next = 0;
  const dashes = lines.flatMap((line) => {
    const own = runs.slice(next, (next += runStops(line).length - 1));
    return dashSpans(line, own, weight).map((span) => dashData(line, span));
  });
  return dashes.join(' ');
}

function dashData({ contour }: DashLine, [from, to]: DashSpan): string {
  const measured = measuredContour(contour);
  const { total } = measured;
  const first = contour.closed && total > 0 ? ((from % total) + total) % total : from;
  const last = first + to - from;
  const commands: string[] = [];
  const draw = (start: number, end: number) =>
    eachTrimmedPart(measured, { start: start / total, end: end / total }, (_, piece) => {
      if (commands.length === 0) commands.push(`M${writePathPoint(piece.from, WRITING)}`);
      commands.push(writePathSegment(piece, WRITING));
    });
  if (last - first > GEOMETRY_EPSILON) {
    draw(first, Math.min(last, total));
    if (contour.closed && last > total) draw(0, last - total); // on an open line that is a rounding error
  }
  if (commands.length > 0) return commands.join(' ');
  const dot = writePathPoint(pathContourPointAt(contour, total > 0 ? first / total : 0)!.point, WRITING);
  return `M${dot} L${dot}`; // a line without length is a dot where lines have round ends
}

/** What is drawn of the lines, in one piece each. */
function drawnData(lines: readonly DashLine[]): string {
  const drawn = lines.flatMap(({ contour, start, end }) => {
    const { total } = measuredContour(contour);
    return total > 0 ? trimPathContours([contour], { start: start / total, end: end / total }) : [];
  });
  return writePathData(drawn, WRITING);
}
