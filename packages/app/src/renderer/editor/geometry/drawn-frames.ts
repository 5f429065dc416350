/** A frame that is drawn from corner to corner: a new box, a shape, an icon. */
import { millionths } from '@velmora/core/base/numbers/rounding';
import { roundedFrame } from '@velmora/core/geometry/plane';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { snapAlongRay } from './point-snapping.ts';
import type { ResizeHandle } from './resize.ts';
import { type ResizeSnap, sizeMatches } from './resize-snapping.ts';
import {
  type Axis,
  chooseSnap,
  type GuideElection,
  type SizeMatch,
  type SnapChoice,
  snapMatches,
  type SnapContext,
  type SnapMatch,
  type Span,
} from './snapping.ts';

export interface DrawingOptions {
  /** All sides equal. */
  readonly square: boolean;
  /**
   * The start is then the middle: the offset counts to both sides, and neither guides nor equal
   * sizes are looked for.
   */
  readonly fromCenter: boolean;
  /**
   * Turns snapping off and keeps the offset to millionths instead of whole units.
   */
  readonly suspended: boolean;
}

const NOTHING = { guideX: null, guideY: null, width: null, height: null };

export function snapDrawnFrame(
  context: SnapContext | null,
  start: Point,
  pointer: Point,
  { square, fromCenter, suspended }: DrawingOptions,
  held: GuideElection,
): ResizeSnap {
  // A pointer level with the start counts as below or right of it, so a drag that hasn't moved yet
  // gives 'se'.
  const handle = `${pointer.y < start.y ? 'n' : 's'}${pointer.x < start.x ? 'w' : 'e'}` as ResizeHandle;
  const drawn = square ? squareCorner(start, pointer) : pointer;
  const settled = suspended ? millionths : Math.round;
  // The offset is rounded, not the corner, so the size comes out whole even from a fractional
  // start: from 10.4 to 20.1 is 9.7, which becomes 10 and puts the corner at 20.4.
  const delta = { x: settled(drawn.x - start.x), y: settled(drawn.y - start.y) };
  const corner = { x: start.x + delta.x, y: start.y + delta.y };
  if (fromCenter) {
    const opposite = { x: start.x - delta.x, y: start.y - delta.y };
    return { frame: spanned(opposite, corner), handle, ...NOTHING };
  }
  if (suspended || !context) return { frame: spanned(start, corner), handle, ...NOTHING };
  if (square) {
    // A square has one snapped point for both axes, because snapping each axis by itself could
    // make its sides unequal.
    const { point, guideX, guideY } = snapAlongRay(context, start, corner, false, held);
    return { frame: spanned(start, point), handle, ...NOTHING, guideX, guideY };
  }
  // Matches are measured from the pointer itself; the rounded corner only serves an axis on which
  // nothing is chosen.
  const x = drawnEdge('x', context, start, pointer, corner, held);
  const y = drawnEdge('y', context, start, pointer, corner, held);
  return {
    frame: spanned(start, { x: x.at, y: y.at }),
    handle,
    guideX: x.guide,
    guideY: y.guide,
    width: x.size,
    height: y.size,
  };
}

/** As far across as down, by the longer of the two ways. */
function squareCorner(start: Point, pointer: Point): Point {
  // With 30 across and -50 down, the side is 50 and the corner lies at +50, -50.
  const [dx, dy] = [pointer.x - start.x, pointer.y - start.y];
  const side = Math.max(Math.abs(dx), Math.abs(dy));
  return { x: start.x + (dx < 0 ? -side : side), y: start.y + (dy < 0 ? -side : side) };
}

function spanned(a: Point, b: Point): Frame {
  return roundedFrame({
    x: Math.min(a.x, b.x),
    y: Math.min(a.y, b.y),
    width: Math.abs(b.x - a.x),
    height: Math.abs(b.y - a.y),
  });
}

/**
 * Where one side of the frame ends up on an axis. At most one of guide and size is set, and
 * neither if nothing was near.
 */
interface Edge {
  readonly at: number;
  readonly guide: SnapMatch | null;
  readonly size: SizeMatch | null;
}

function drawnEdge(
  axis: Axis,
  context: SnapContext,
  start: Point,
  pointer: Point,
  corner: Point,
  held: GuideElection,
): Edge {
  const { xCandidates, yCandidates, tolerance, references = [], minimumFrame = 0 } = context;
  // Matches are collected beyond the threshold by the release distance, so that a held one isn't
  // lost before chooseSnap can weigh it.
  const limit = tolerance.threshold + tolerance.release;
  const dimension = axis === 'x' ? 'width' : 'height';
  const cross = axis === 'x' ? 'y' : 'x';
  const band: Span = {
    start: Math.min(start[cross], pointer[cross]),
    end: Math.max(start[cross], pointer[cross]),
  };
  const probe = { position: pointer[axis], band };
  const candidates = axis === 'x' ? xCandidates : yCandidates;
  const guides = snapMatches(axis, [probe], candidates, held[axis] ?? null, limit).flatMap((guide) =>
    guide.distance <= limit
      ? [{ ...choiceOf(guide, `${axis}:${guide.key}`), at: guide.position, guide, size: null }]
      : [],
  );
  const way = pointer[axis] - start[axis];
  const sizes = sizeMatches(references, dimension, Math.abs(way), false, minimumFrame).flatMap((size) => {
    // Sizes have no direction, so the match is laid off towards the pointer: from 200 to 130, a
    // matching size of 72 puts the edge at 128.
    const at = start[axis] + (way < 0 ? -size.size.value : size.size.value);
    return size.distance <= limit ? [{ ...choiceOf(size, size.key), at, guide: null, size }] : [];
  });
  const heldGuide = held[axis];
  // The prefix must be the one given to the guides above, or a held guide would not be found
  // again. A held guide goes before a held size.
  const heldKey = heldGuide ? `${axis}:${heldGuide.key}` : (held[dimension]?.key ?? null);
  return (
    chooseSnap<SnapChoice & Edge>([...guides, ...sizes], heldKey, tolerance) ?? {
      at: corner[axis],
      guide: null,
      size: null,
    }
  );
}

function choiceOf({ distance, priority }: SnapChoice, key: string): SnapChoice {
  return { key, distance, priority };
}
