/** A selection that is dragged: where it lands, and the guides that show why. */
import { millionths } from '@velmora/core/base/numbers/rounding';
import {
  type Axis,
  boundsProbes,
  type ChromeGuides,
  extentOf,
  type GuideElection,
  guideLine,
  type GuideMark,
  SAME_DISTANCE,
  snapAxis,
  type SnapCandidate,
  type SnapContext,
  type SnapMatch,
} from './snapping.ts';

/** What Shift holds a move to. */
export type MoveConstraint = 'x' | 'y' | 'diagonal' | null;

export interface MoveSnap {
  readonly dx: number;
  readonly dy: number;
  readonly guideX: SnapMatch | null;
  readonly guideY: SnapMatch | null;
}

/** Keeps a move on the horizontal, the vertical or a diagonal, whichever is nearest. */
export function constrainedMove(dx: number, dy: number): { dx: number; dy: number; constraint: MoveConstraint } {
  const [across, down] = [Math.abs(dx), Math.abs(dy)];
  if (down <= across * TAN_22_5) return { dx, dy: 0, constraint: 'x' };
  if (across <= down * TAN_22_5) return { dx: 0, dy, constraint: 'y' };
  const length = (across + down) / 2;
  return { dx: Math.sign(dx) * length, dy: Math.sign(dy) * length, constraint: 'diagonal' };
}

const TAN_22_5 = Math.SQRT2 - 1;

/** @param suspended the author holds the command key, and means every fraction of a unit */
export function snapMove(
  context: SnapContext | null,
  { dx, dy }: { readonly dx: number; readonly dy: number },
  suspended: boolean,
  constraint: MoveConstraint,
  held: GuideElection,
): MoveSnap {
  if (suspended) return { dx: millionths(dx), dy: millionths(dy), guideX: null, guideY: null };
  if (constraint === 'diagonal') return snapDiagonal(context, dx, dy, held);
  const whole = { dx: Math.round(dx), dy: Math.round(dy) };
  if (!context) return { ...whole, guideX: null, guideY: null };

  const guideX = constraint === 'y' ? null : snapMoved('x', context, { dx, dy }, held);
  const x = guideX ? dx + guideX.delta : whole.dx;
  const guideY = constraint === 'x' ? null : snapMoved('y', context, { dx: x, dy }, held);
  const y = guideY ? dy + guideY.delta : whole.dy;
  return { dx: millionths(x), dy: millionths(y), guideX, guideY };
}

/** Only one axis can have its guide: the other follows. */
function snapDiagonal(context: SnapContext | null, dx: number, dy: number, held: GuideElection): MoveSnap {
  const slope = Math.sign(dx) * Math.sign(dy);
  const along = (x: number, guides: Pick<MoveSnap, 'guideX' | 'guideY'>): MoveSnap => {
    return { dx: millionths(x), dy: millionths(x * slope), ...guides };
  };
  const unsnapped = along(Math.round(dx), { guideX: null, guideY: null });
  if (!context) return unsnapped;

  const x = snapMoved('x', context, { dx, dy }, held);
  const y = snapMoved('y', context, { dx, dy }, held);
  const isHeld = (match: SnapMatch, axis: Axis) => match.key === held[axis]?.key;
  const prefersY = x && y && (isHeld(x, 'x') === isHeld(y, 'y') ? y.distance < x.distance : isHeld(y, 'y'));
  if (y && (!x || prefersY)) return along(dx + y.delta * slope, { guideX: null, guideY: y });
  return x ? along(dx + x.delta, { guideX: x, guideY: null }) : unsnapped;
}

function snapMoved(
  axis: Axis,
  { bounds, xCandidates, yCandidates, tolerance }: SnapContext,
  { dx, dy }: { readonly dx: number; readonly dy: number },
  held: GuideElection,
): SnapMatch | null {
  const moved = { ...bounds, x: bounds.x + dx, y: bounds.y + dy };
  return snapAxis(axis, moved, axis === 'x' ? xCandidates : yCandidates, held[axis], tolerance);
}

// What the canvas draws

export function moveGuides({ dx, dy, guideX, guideY }: MoveSnap, context: SnapContext | null): ChromeGuides {
  if (!context) return { x: guideX?.line ?? null, y: guideY?.line ?? null, marks: [] };
  const { bounds, xCandidates, yCandidates } = context;
  const moved = { ...bounds, x: bounds.x + dx, y: bounds.y + dy };
  const satisfied = (axis: Axis, candidates: readonly SnapCandidate[]) =>
    candidates.filter(({ kind, feature, position }) => {
      const edge = boundsProbes(axis, moved).find((probe) => probe.feature === feature);
      return kind === 'spacing' && edge !== undefined && Math.abs(edge.position - position) <= SAME_DISTANCE;
    });
  return {
    // The guides were chosen one after the other, so their lines are drawn anew to where the box came to stand.
    x: guideX && guideLine(guideX, extentOf(moved, 'y')),
    y: guideY && guideLine(guideY, extentOf(moved, 'x')),
    marks: [
      ...(guideX ? gapMarks(satisfied('x', xCandidates), moved.y + moved.height / 2) : []),
      ...(guideY ? gapMarks(satisfied('y', yCandidates), moved.x + moved.width / 2) : []),
    ],
  };
}

/** The gaps that are equal, each drawn once. `cross` is where the gaps of the moving thing are drawn. */
export function gapMarks(candidates: readonly SnapCandidate[], cross: number): readonly GuideMark[] {
  const marks = new Map<string, GuideMark>();
  for (const { axis, references = [], gaps = [] } of candidates) {
    const all = [
      ...references.map(({ axisStart, axisEnd, cross: at }) => ({ start: axisStart, end: axisEnd, at })),
      ...gaps.map(({ start, end }) => ({ start, end, at: cross })),
    ];
    for (const { start, end, at } of all) {
      const key = [axis, start.toFixed(3), end.toFixed(3), at.toFixed(3)].join(' ');
      const pointAt = (position: number) => (axis === 'x' ? { x: position, y: at } : { x: at, y: position });
      if (!marks.has(key)) marks.set(key, { kind: 'gap', from: pointAt(start), to: pointAt(end), value: end - start });
    }
  }
  return [...marks.values()];
}
