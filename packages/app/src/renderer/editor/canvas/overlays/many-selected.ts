/**
 * The boxes around the members of a large selection, as one drawing: that many elements would take longer to follow a
 * gesture than the objects themselves.
 */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { frameCorners } from '@velmora/core/geometry/plane';
import { drawnPoint } from '@velmora/core/objects/geometry/scaled-records';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { SlideSize } from '@velmora/core/themes/records';
import { createPathLines } from './path-edit.ts';
import { isLargeSelection, type SelectionView } from './selection.ts';

/**
 * The corners of a box of size 1, because drawnPoint takes places as shares of a frame.
 */
const CORNERS = frameCorners({ x: 0, y: 0, width: 1, height: 1 });

type ShownSelection = Pick<SelectionView, 'selected' | 'gesture' | 'placeOf'>;

/**
 * Makes both drawings once, rings before lines, and returns what gives them the same path data
 * each time.
 */
export function createManySelected(layer: HTMLElement): (selection: ShownSelection, size: SlideSize) => void {
  const drawings = ['materialized-selection-rings', 'materialized-selection-lines'].map((name) =>
    createPathLines(layer, name),
  );
  return (selection, size) => {
    // A selection that isn't large passes null, so the drawings also hear of it when a large one
    // shrinks.
    const data = isLargeSelection(selection.selected) ? boxesData(selection) : null;
    for (const draw of drawings) draw(data, size);
  };
}

function boxesData({ selected, gesture, placeOf }: ShownSelection): string {
  return selected
    .map((id) => {
      // While copies are being made, the box goes around the copy of an object; an id without a
      // copy stands for itself. Objects without a place add nothing to the path.
      const seen = placeOf(ownEntry(gesture?.copies, id) ?? id);
      return seen ? boxData(seen.place, seen.rotation ?? 0) : '';
    })
    .join('');
}

/**
 * An unturned frame of 30 by 40 at (10, 20) becomes 'M10 20h30v40h-30Z'. Only a turned one needs
 * its four corners worked out.
 */
function boxData(frame: Frame, rotation: number): string {
  const { x, y, width, height } = frame;
  if (rotation === 0) return `M${x} ${y}h${width}v${height}h${-width}Z`;
  const points = CORNERS.map((corner) => drawnPoint({ frame, rotation }, corner));
  return `M${points.map((point) => `${point.x} ${point.y}`).join('L')}Z`;
}
