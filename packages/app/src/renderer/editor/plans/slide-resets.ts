/** Going back to what the layout says. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { kebabCaseKey } from '@velmora/core/base/text/keys';
import { CONTENT_KEYS } from '@velmora/core/edits/landing/landed-slides';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { RELATION_KEYS } from '@velmora/core/objects/catalogue/key-families';
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import type { ObjectProvenance, ResolvedSlide } from '@velmora/core/scene/resolution-types';

/** What a slide gives an inherited object of its own, beside its words and other content. */
function changedLook({ level, overridden, kept }: ObjectProvenance): readonly ObjectProperty[] {
  if (level === 'slide' || kept) return [];
  return overridden.filter(
    (property) => property !== 'text' && !CONTENT_KEYS.has(kebabCaseKey(property)),
  ) as ObjectProperty[];
}

const GIVEN_BACK_TOGETHER: readonly (readonly string[])[] = [RELATION_KEYS, ['rotation', 'rotation-mode']];

/** What can be given back one by one, each under the name of its first property. */
export function resettableProperties(slide: ResolvedSlide, objectId: string): readonly ObjectProperty[] {
  const provenance = ownEntry(slide.provenance.objects, objectId);
  const changed = provenance ? changedLook(provenance) : [];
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
  return joinOperations(
    objectIds.flatMap((id): OperationRecord[] => {
      const provenance = ownEntry(slide.provenance.objects, id);
      const changed = provenance ? changedLook(provenance) : [];
      const properties = only ? changed.filter((property) => only.includes(property)) : changed;
      if (properties.length === 0) return [];
      return [{ type: 'revertObjects', slideId: slide.id, objectIds: [id], properties }];
    }),
  );
}

/** Whether the slide differs from its layout in something else than its content. */
export function differsFromLayout({ provenance }: ResolvedSlide): boolean {
  const { schemeOverridden, reordered, removed, objects } = provenance;
  if (schemeOverridden || reordered || removed.length > 0) return true;
  return Object.values(objects).some((object) => changedLook(object).length > 0);
}
