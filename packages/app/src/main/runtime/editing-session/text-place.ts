/** Whose words a shared text holds. */
import type { TextPlace } from '../../../shared/contracts/runtime-edits.ts';
import { rootTypeOf, type SharedType } from '../../../shared/document/crdt.ts';
import { slideIdOfType } from '../../../shared/document/element-registry.ts';
import { nameOfSharedType } from '../../../shared/document/layout.ts';

export function textPlaceOf(text: SharedType): TextPlace | undefined {
  const slideId = slideIdOfType(text);
  // A text outside any slide has no place at all. Where the root type's name carries no object id,
  // the place still names the slide, with `objectId` undefined.
  return slideId === undefined ? undefined : { slideId, objectId: nameOfSharedType(rootTypeOf(text))?.inc?.id };
}
