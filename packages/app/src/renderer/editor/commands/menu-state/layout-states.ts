/** Whether the layout of a slide can take over what is selected there. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { promotionKinds } from '@velmora/core/edits/themes/promotion-kinds';
import type { MenuFlag } from '@velmora/core/interface/commands/menu-state';
import { groupOf } from '@velmora/core/objects/parents';
import { selectedObjectsOf } from '../../state/shown-objects.ts';
import type { ObjectStateInputs } from './object-states.ts';

export function layoutStates({
  slide,
  objectIds,
  readOnly,
}: Pick<ObjectStateInputs, 'slide' | 'objectIds' | 'readOnly'>): Readonly<Partial<Record<MenuFlag, boolean>>> {
  // Two names are enough to tell one object from several: a second one ends the matter below.
  const [object, another] = selectedObjectsOf(slide, objectIds);
  // The assertion on the slide is reached only once an object was found. Only objects whose
  // provenance is the slide itself go on.
  const isOwn = object && ownEntry(slide!.provenance.objects, object.id)?.level === 'slide';
  // An object inside a group gets no flag either, whatever its type.
  if (!isOwn || another || readOnly || groupOf(object) !== undefined) return {};
  const { artwork, placeholder } = promotionKinds(object.type);
  return { canAddToLayoutAsArtwork: artwork, canAddToLayoutAsPlaceholder: placeholder };
}
