/** What a change of the master means for the layouts that stand on it. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { ThemeFiles } from '@velmora/core/edits/themes/file-checks';
import { changesReplaced, objectReplacements } from '@velmora/core/edits/themes/replacements';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import { humanizeThemeKey } from '@velmora/core/themes/names';
import type { LayoutRecord, ThemeMaster, ThemeScene } from '@velmora/core/themes/records';
import { slideListNumbers } from '@velmora/core/words/fields/slide-numbers';
import type { SharedDocumentHandles } from '../../../shared/document/layout.ts';
import { relayoutSlideForMaster } from '../../edits/relayout/theme-edits.ts';
import { MASTER_PAGE } from './session-files.ts';

/** What layouts and slides have changed on objects can't be told of others that take their place. */
export function refuseLostChanges(
  operation: OperationRecord,
  page: string,
  { parsed, layouts }: ThemeFiles,
  slides: readonly SlideRecord[],
): void {
  const isMaster = page === MASTER_PAGE;
  const scene = isMaster ? parsed.record.scene : layouts.get(page)?.layout?.scene;
  const typeOf = (id: string) => {
    const entry = scene && ownEntry(scene.objects, id);
    return entry?.type === 'own' ? entry.object.type : undefined;
  };
  const numbers = slideListNumbers(slides);
  const { replacementRefused } = text.themeMessages;
  for (const replacement of objectReplacements(operation, typeOf)) {
    const layout = isMaster
      ? [...layouts.values()].find((each) => each.layout && changesReplaced(each.layout.scene, replacement))
      : undefined;
    const slide = slides.find((each) => (isMaster || each.layout === page) && changesReplaced(each, replacement));
    const name = layout && (layout.layout!.name ?? humanizeThemeKey(layout.key));
    if (name !== undefined) throw new AuthorError(replacementRefused({ layout: name }, replacement.kind));
    if (slide) throw new AuthorError(replacementRefused({ slide: numbers.get(slide.id)! }, replacement.kind));
  }
}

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
