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
  // The scale of a group is that of its members, whose box it is.
  if (object.type === 'group') return objectBoundsOfFrame(object.frame, object.rotation);
  return polygonBounds(CORNERS.map((corner) => drawnPoint(object, corner)));
}

/** The same for a frame that turns about its middle. */
export function objectBoundsOfFrame(frame: Frame, rotation = 0): Frame {
  return polygonBounds(CORNERS.map((corner) => drawnPoint({ frame, rotation }, corner)));
}
