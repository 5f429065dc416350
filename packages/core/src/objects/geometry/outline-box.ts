/** What the outline of an object covers, measured from the corner of its frame. */
import { pathPaint } from '../../geometry/path-paint.ts';
import type { FramedObject, ObjectOf } from '../records/object-record.ts';
import type { Frame } from '../records/property-values.ts';
import { shapePolygonPaint } from './shape-paint.ts';

export function objectOutlineBox(object: FramedObject | ObjectOf<'web-video'>): Frame {
  const { width, height } = object.frame;
  if (object.type === 'path') {
    // Only the size is passed on, so the place of the frame never enters the result.
    const { box, outline } = pathPaint(object.geometry, { width, height }, object.trim);
    // The outline counts from the corner of box, so both offsets add up.
    return { x: box.x + outline.x, y: box.y + outline.y, width: outline.width, height: outline.height };
  }
  if (object.type === 'shape') {
    const { shapeType, strokeWeight = 0, strokeStyle } = object;
    const paint = shapePolygonPaint(shapeType, object, { frame: { width, height }, strokeWeight, strokeStyle });
    // A shape without polygon paint falls through to the last return and counts as its whole
    // frame.
    if (paint) return paint.bounds;
  }
  return { x: 0, y: 0, width, height };
}
