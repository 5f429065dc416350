/** Going back to what the layout says. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { kebabCaseKey } from '@velmora/core/base/text/keys';
import { staysOnReset } from '@velmora/core/edits/landing/content-keys';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { RELATION_KEYS } from '@velmora/core/objects/catalogue/key-families';
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

/** What a slide gives an inherited object of its own, beside its words and what else `stays`. */
function changedLook(
  { provenance: { objects } }: ResolvedSlide,
  id: string,
  stays: (objectId: string, key: string) => boolean,
): readonly ObjectProperty[] {
  const { level, overridden = [], kept } = ownEntry(objects, id) ?? {};
  if (level === undefined || level === 'slide' || kept) return [];
  return overridden.filter((property) => property !== 'text' && !stays(id, kebabCaseKey(property))) as ObjectProperty[];
}

const GIVEN_BACK_TOGETHER: readonly (readonly string[])[] = [RELATION_KEYS, ['rotation', 'rotation-mode']];

/** What can be given back one by one, each under the name of its first property. */
export function resettableProperties(slide: ResolvedSlide, objectId: string): readonly ObjectProperty[] {
  const changed = changedLook(slide, objectId, staysOn(slide));
  const familyOf = (property: string) => GIVEN_BACK_TOGETHER.find((keys) => keys.includes(kebabCaseKey(property)));
  return changed.filter((property, index) => {
    const family = familyOf(property);
    return !family || changed.findIndex((each) => familyOf(each) === family) === index;
  });
}

/**
 * Null when none of them differs from its layout or master. Their content stays.
 *
 * @param only these properties go back, instead of all
 */
export function resetOperation(
  slide: ResolvedSlide,
  objectIds: readonly string[],
  only?: readonly ObjectProperty[],
): OperationRecord | null {
  const stays = staysOn(slide);
  return joinOperations(
    objectIds.flatMap((id): OperationRecord[] => {
      const changed = changedLook(slide, id, stays);
      const properties = only ? changed.filter((property) => only.includes(property)) : changed;
      if (properties.length === 0) return [];
      return [{ type: 'revertObjects', slideId: slide.id, objectIds: [id], properties }];
    }),
  );
}

/** Whether the slide differs from its layout in something else than its content. */
export function differsFromLayout(slide: ResolvedSlide): boolean {
  const { schemeOverridden, reordered, removed, objects } = slide.provenance;
  if (schemeOverridden || reordered || removed.length > 0) return true;
  const stays = staysOn(slide);
  return Object.keys(objects).some((id) => changedLook(slide, id, stays).length > 0);
}

const staysOn = (slide: ResolvedSlide) => staysOnReset(slide.objects, slide);
