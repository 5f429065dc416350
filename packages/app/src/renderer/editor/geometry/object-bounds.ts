/** The upright box around an object as it stands on the slide. */
import { polygonBounds } from '@velmora/core/geometry/polygons';
import { frameCorners } from '@velmora/core/geometry/plane';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { linePathExtent, linePoints } from '@velmora/core/objects/geometry/line-route';
import { drawnPoint } from '@velmora/core/objects/geometry/scaled-records';
import type { Frame } from '@velmora/core/objects/records/property-values';

const CORNERS = frameCorners({ x: 0, y: 0, width: 1, height: 1 });

/** Nothing for a sound: its icon is as large on the screen at every zoom. */
export function objectBounds(object: CanvasObject): Frame | undefined {
  if (object.type === 'audio') return undefined;
  if (object.type === 'line') return polygonBounds(linePathExtent(linePoints(object)));
  // The box of a group turns about its middle, too; its scale is that of its members.
  const box = object.type === 'group' ? { frame: object.frame, rotation: object.rotation ?? 0 } : object;
  return polygonBounds(CORNERS.map((corner) => drawnPoint(box, corner)));
}
