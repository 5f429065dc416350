/** What a change of the master means for the layouts that stand on it. */
import type { ThemeFiles } from '@velmora/core/edits/themes/file-checks';
import type { LayoutRecord, ThemeMaster, ThemeScene } from '@velmora/core/themes/records';
import type { SharedDocumentHandles } from '../../../shared/document/layout.ts';
import { relayoutSlideForMaster } from '../../edits/relayout/theme-edits.ts';

/** Layouts let go of what the master no longer has. */
export function carryMaster(
  handles: SharedDocumentHandles,
  { parsed, layouts }: ThemeFiles,
  after: ThemeMaster,
  origin: unknown,
): void {
  const before = parsed.master;
  const kept = after.scene?.objects ?? {};
  const removed = new Set(Object.keys(before.scene?.objects ?? {}).filter((id) => !Object.hasOwn(kept, id)));
  if (removed.size === 0) return;
  for (const { layout } of layouts.values()) {
    if (layout && refersToRemovedObjects(layout, removed)) {
      relayoutSlideForMaster(handles, layout.key, { layout, before, after, origin });
    }
  }
}

/** By a change of the object, by its place among others, or by a line that ends at it. */
function refersToRemovedObjects({ scene }: LayoutRecord, removed: ReadonlySet<string>): boolean {
  return Boolean(scene.order?.some((id) => removed.has(id))) || entriesReferTo(scene, removed);
}

function entriesReferTo({ objects }: ThemeScene, removed: ReadonlySet<string>): boolean {
  return Object.entries(objects).some(([id, entry]) => {
    if (removed.has(id)) return true;
    if (entry.type === 'removal') return false;
    const { start, end } = (entry.type === 'own' ? entry.object : entry.properties) as LineEnds;
    return [start, end].some((place) => typeof place?.object === 'string' && removed.has(place.object));
  });
}

interface LineEnds {
  readonly start?: { readonly object?: unknown };
  readonly end?: { readonly object?: unknown };
}
