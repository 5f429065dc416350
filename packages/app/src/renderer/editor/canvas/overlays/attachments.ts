/** The object that the end of a line would hold on to, with the places on it that offer themselves. */
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { seenConnectionPoints, tiltView } from '../../geometry/line-ends.ts';
import type { CanvasState } from '../canvas-store.ts';
import { rotationOf } from '../rotation-of.ts';
import type { Mark } from './marks.ts';

/**
 * Nothing is marked without an attachment, or when its object is no longer among the objects.
 * Lines and audio objects don't count as targets either.
 */
export function attachmentMarks({
  objects,
  attachment,
  space,
}: Pick<CanvasState, 'objects' | 'attachment' | 'space'>): readonly Mark[] {
  const target = attachment ? objects.get(attachment.object) : undefined;
  if (!attachment || !target || target.type === 'line' || target.type === 'audio') return [];
  // These are the points as they are seen, with the tilt of the space worked in. Each is keyed by
  // its side, so its element stays when another side is taken.
  const points = seenConnectionPoints({ objects, planeOf: tiltView(space) }, target.id);
  return [
    {
      key: 'target',
      className: `materialized-line-target${isRound(target) ? ' is-round' : ''}`,
      place: target.frame,
      rotation: rotationOf(target),
    },
    ...points.map(({ point, side }) => ({
      key: side,
      className: `materialized-connection-point${side === attachment.side ? ' is-taken' : ''}`,
      place: point,
    })),
  ];
}

/**
 * Other shapes get the outline without the round class, whatever their form.
 */
function isRound(object: CanvasObject): boolean {
  return object.type === 'shape' && object.shapeType === 'ellipse';
}
