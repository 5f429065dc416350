/** The path that the pen or the pencil is drawing. */
import { writePathData } from '@velmora/core/base/paths/write-path-data';
import type { CanvasState } from '../canvas-store.ts';
import type { Mark } from './marks.ts';

/**
 * Turns the unfinished drawing into what the overlay shows: one string of path data for the line,
 * and marks for the points and handles. Both functions read the same part of the canvas state and
 * change nothing, so they can be called again after each change.
 */
type Drawing = Pick<CanvasState, 'penPoints' | 'penNext' | 'pencilStroke'>;

/** With the stretch to where the next point would stand. */
export function pathDraftLine({ penPoints, penNext, pencilStroke }: Drawing): string | null {
  if (pencilStroke !== null) return pencilStroke;
  if (penPoints.length === 0) return null;
  // The next point joins a copy of the list, so the points in the store stay as they are.
  const points = penNext ? [...penPoints, penNext] : penPoints;
  return writePathData([{ closed: false, points }], { precision: 2 });
}

export function pathDraftMarks({ penPoints }: Drawing): readonly Mark[] {
  const last = penPoints.at(-1);
  // Handles show on the last point alone. A missing one is dropped before the keys are counted, so
  // a point with just an outgoing handle has it under "handle 0".
  const handles = [last?.in, last?.out].flatMap((handle) => handle ?? []);
  return [
    ...handles.map((place, index) => ({ key: `handle ${index}`, className: 'materialized-path-handle', place })),
    ...penPoints.map(({ x, y }, index) => ({ key: `${index}`, className: 'materialized-pen-point', place: { x, y } })),
  ];
}
