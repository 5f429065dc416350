/** The edit that changed points of a path come to. */
import type { PathContour } from '@velmora/core/base/paths/contours';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { type EditedPath, storedPath } from '../geometry/edited-path.ts';
import type { AnimationScope } from '../../session/edit-scope.ts';
import type { HandleCommit } from './handle-commit.ts';

/**
 * Frames and paths that keyframes tell must go on meaning the same, and those that an edit in a step is about to make:
 * with a frame that changed on the way, points that nobody moved would wander.
 */
export function pathCommit(
  before: CanvasObject,
  path: EditedPath,
  contours: readonly PathContour[],
  slide: Pick<ResolvedSlide, 'initial' | 'steps'>,
  scope: AnimationScope,
): HandleCommit {
  const { geometry, frame } = storedPath(path, contours, scope.kind !== 'base' || isAnimated(before.id, slide));
  return { before, changes: [{ property: path.property, value: geometry }], ...(frame && { frame }) };
}

function isAnimated(id: string, { initial = [], steps }: Pick<ResolvedSlide, 'initial' | 'steps'>): boolean {
  return [...initial, ...steps.flatMap(({ curves }) => curves)].some(({ target }) => target.objectId === id);
}
