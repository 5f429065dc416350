/** Which slides a change of the shared document concerns: only those are drawn and read anew. */
import { rootTypeOf, type SharedType } from './crdt.ts';
import { slideIdOfType } from './element-registry.ts';
import type { SharedDocumentHandles } from './layout.ts';

/** The types that a transaction changed, with the keys that changed in each. */
export type TypeChanges = ReadonlyMap<SharedType, ReadonlySet<string | null>>;

/** @param countsSettings whether a change of what holds for the whole presentation concerns every slide */
export function changedSlideIds(
  changes: TypeChanges,
  { settings, slides }: Pick<SharedDocumentHandles, 'settings' | 'slides'>,
  countsSettings: boolean,
): Set<string> {
  if (countsSettings && [...changes.keys()].some((type) => rootTypeOf(type) === settings)) {
    return new Set(slides.keys());
  }
  const ids = new Set<string>();
  for (const [type, keys] of changes) {
    if (type === slides) for (const key of keys) ids.add(key!);
    else {
      const slideId = slideIdOfType(type);
      if (slideId !== undefined) ids.add(slideId);
    }
  }
  return ids;
}
