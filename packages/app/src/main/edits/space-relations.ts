/** How 3D objects that were hung on something or taken off it are written. */
import type { SpaceRelation } from '@velmora/core/edits/space-parents';
import { isNoRotation, isWholeScale } from '@velmora/core/objects/catalogue/spatial-values';
import type { ObjectPropertyWriter } from './property-writer.ts';

export function writeSpaceRelation(writer: ObjectPropertyWriter, id: string, relation: SpaceRelation): void {
  if (relation.parent !== null) {
    writer.setRelation(id, relation);
    return;
  }
  writer.setRelation(id, { parent: null });
  const isOwn = !writer.view.isInherited(id);
  const { rotation, scale, ...place } = relation.placement;
  for (const [property, value] of Object.entries(place)) {
    if (value !== undefined) writer.setProperty(id, property, value);
  }
  // An own object leaves out what goes without saying; an inherited one would show its layout's.
  if (rotation) writer.setProperty(id, 'rotation', isOwn && isNoRotation(rotation) ? null : rotation);
  if (scale) writer.setProperty(id, 'scale', isOwn && isWholeScale(scale) ? null : scale);
}
