/** Moves the selected objects by a vector, as they are drawn. */
import type { Point } from '@velmora/core/objects/records/property-values';
import { moveByVector } from '../plans/selection-moves.ts';
import { windowSession } from '../state/editor-page.ts';
import { activeSlideOf } from '../state/shown-objects.ts';

/** @param coalesceKey moves with the same one are one step of the history */
export function moveSelectionBy(vector: Point, coalesceKey: string) {
  return windowSession().submitEdit(
    (snapshot, seen) => {
      const slide = activeSlideOf({ snapshot });
      return slide && moveByVector(seen(slide), snapshot.document.selection.objectIds, vector);
    },
    coalesceKey,
    undefined,
    { step: 'move' },
  );
}
