/** The upright box around an object as it stands on the slide, by itself or with the copies that a repeater draws. */
import { Carried } from '@velmora/core/base/caches/carried';
import { groupedBy } from '@velmora/core/base/data/lists';
import { polygonBounds } from '@velmora/core/geometry/polygons';
import { enclosing, frameCorners } from '@velmora/core/geometry/plane';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { linePathExtent, linePoints } from '@velmora/core/objects/geometry/line-route';
import { drawnPoint } from '@velmora/core/objects/geometry/scaled-records';
import { groupOf } from '@velmora/core/objects/parents';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { DrawnObjects } from './drawn-objects.ts';

/** With everything that is seen of it. */
export function boundsWithCopies(drawn: DrawnObjects, object: CanvasObject): Frame | undefined {
  const boxes = [object, ...copiesOf(drawn, object)].flatMap((each) => objectBounds(each) ?? []);
  return boxes.length > 0 ? boxes.reduce(enclosing) : undefined;
}

const copies = new Carried<DrawnObjects, ReadonlyMap<string, readonly CanvasObject[]>>();

/** Those that stand beside it. Whatever else is drawn of it belongs to the copies of a group. */
function copiesOf(drawn: DrawnObjects, object: CanvasObject): readonly CanvasObject[] {
  if (!('repeater' in object) || !object.repeater) return [];
  let known = copies.get(drawn);
  if (!known) copies.set(drawn, (known = copiesByOriginal(drawn)));
  return known.get(object.id)?.filter((copy) => groupOf(copy) === groupOf(object)) ?? [];
}

function copiesByOriginal({ objects }: DrawnObjects): ReadonlyMap<string, readonly CanvasObject[]> {
  return groupedBy(objects.filter(isCopy), ({ original }) => original);
}

const isCopy = (object: CanvasObject): object is CanvasObject & { readonly original: string } => 'original' in object;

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
