/** Going back to what the layout says. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { kebabCaseKey } from '@velmora/core/base/text/keys';
import { CONTENT_KEYS } from '@velmora/core/edits/landing/landed-slides';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import type { ObjectProvenance, ResolvedSlide } from '@velmora/core/scene/resolution-types';

/** What a slide gives an inherited object of its own, beside its content. */
function changedLook({ level, overridden, kept }: ObjectProvenance): readonly ObjectProperty[] {
  if (level === 'slide' || kept) return [];
  return overridden.filter((property) => !CONTENT_KEYS.has(kebabCaseKey(property))) as ObjectProperty[];
}

/** Null when none of them differs from its layout or master. Their content stays. */
export function resetOperation(slide: ResolvedSlide, objectIds: readonly string[]): OperationRecord | null {
  return joinOperations(
    objectIds.flatMap((id): OperationRecord[] => {
      const provenance = ownEntry(slide.provenance.objects, id);
      const properties = provenance ? changedLook(provenance) : [];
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
