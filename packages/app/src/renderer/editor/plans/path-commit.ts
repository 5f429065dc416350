/** The edit that changed points of a path come to. */
import type { PathContour } from '@velmora/core/base/paths/contours';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { type EditedPath, storedPath } from '../geometry/edited-path.ts';
import type { HandleCommit } from './handle-commit.ts';

/** @param slide its keyframes tell frames and paths, which must go on meaning the same */
export function pathCommit(
  before: CanvasObject,
  path: EditedPath,
  contours: readonly PathContour[],
  slide: Pick<ResolvedSlide, 'initial' | 'steps'>,
): HandleCommit {
  const { geometry, frame } = storedPath(path, contours, isAnimated(before.id, slide));
  return { before, changes: [{ property: path.property, value: geometry }], ...(frame && { frame }) };
}

function isAnimated(id: string, { initial = [], steps }: Pick<ResolvedSlide, 'initial' | 'steps'>): boolean {
  return [...initial, ...steps.flatMap(({ curves }) => curves)].some(({ target }) => target.objectId === id);
}
