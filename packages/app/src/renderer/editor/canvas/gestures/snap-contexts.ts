/** What a gesture snaps to. It is collected once, when the gesture begins, however many objects the slide has. */
import { authoredId } from '@velmora/core/objects/derived-ids';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { leastFrameSide, snapToleranceAt } from '../../geometry/screen-distances.ts';
import { edgeSpacingCandidates, moveSnapBase } from '../../geometry/snap-candidates.ts';
import {
  type Axis,
  extentOf,
  type SnapCandidate,
  type SnapContext,
  type SnapReference,
} from '../../geometry/snapping.ts';
import type { DrawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { rotationOf } from '../rotation-of.ts';
import { themeGuidesNow } from '../theme-guides.ts';

/** @param moving what goes with the gesture, and so is nothing to snap to */
export function moveSnapContext(
  context: CanvasContext,
  objects: DrawnObjects,
  moving: ReadonlySet<string>,
  bounds: Frame,
): SnapContext {
  const { slideSize, scale } = context.viewport;
  const settings = { ...slideSize, staticGuides: themeGuidesNow(context) };
  const { base, candidates } = moveSnapBase(objects.byId, moving, settings);
  return {
    bounds,
    xCandidates: [...base, ...edgeSpacingCandidates(candidates, 'x', bounds.width, slideSize)],
    yCandidates: [...base, ...edgeSpacingCandidates(candidates, 'y', bounds.height, slideSize)],
    tolerance: snapToleranceAt(scale),
  };
}

/**
 * The context with only the candidates that can matter where the box is now. A slide with hundreds of objects has
 * thousands of them, and each would be made into a match at every move.
 */
export function nearSnapContext(context: SnapContext, { x: dx, y: dy }: Point): SnapContext {
  const { bounds, tolerance, xCandidates, yCandidates } = context;
  const reach = 2 * (tolerance.threshold + tolerance.release);
  const near = (candidates: readonly SnapCandidate[], axis: Axis, by: number): readonly SnapCandidate[] => {
    const { start, end } = extentOf(bounds, axis);
    const probes = [start + by, (start + end) / 2 + by, end + by];
    return candidates.filter(
      (candidate) =>
        candidate.axis === axis &&
        (candidate.repeat || probes.some((probe) => Math.abs(candidate.position - probe) <= reach)),
    );
  };
  return { ...context, xCandidates: near(xCandidates, 'x', dx), yCandidates: near(yCandidates, 'y', dy) };
}

/** For frames that change their size or angle: the others offer theirs. */
export function frameSnapContext(
  context: CanvasContext,
  objects: DrawnObjects,
  moving: ReadonlySet<string>,
  bounds: Frame,
): SnapContext {
  const { slideSize, scale } = context.viewport;
  const settings = { ...slideSize, staticGuides: themeGuidesNow(context) };
  const { base } = moveSnapBase(objects.byId, moving, settings);
  const references = objects.objects.flatMap((object): SnapReference[] =>
    moving.has(authoredId(object)) || !objects.isVisible(object.id) ? [] : referenceOf(object),
  );
  return {
    bounds,
    xCandidates: base,
    yCandidates: base,
    tolerance: snapToleranceAt(scale),
    references,
    minimumFrame: leastFrameSide(slideSize.height),
  };
}

function referenceOf(object: CanvasObject): SnapReference[] {
  if (object.type === 'line' || object.type === 'audio') return [];
  return [{ frame: object.frame, rotation: rotationOf(object) }];
}
