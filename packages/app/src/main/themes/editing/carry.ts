/** What a change of the master means for the layouts that stand on it. */
import type { ThemeFiles } from '@velmora/core/edits/themes/file-checks';
import { type Replacement, replacementBlocked, speaksOf } from '@velmora/core/edits/themes/replacements';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import { PAGE_LAYOUT, themeOfPage } from '@velmora/core/scene/theme-pages';
import { humanizeThemeKey } from '@velmora/core/themes/names';
import type { LayoutRecord, ThemeMaster, ThemeScene } from '@velmora/core/themes/records';
import { slideListNumbers } from '@velmora/core/words/fields/slide-numbers';
import type { SharedDocumentHandles } from '../../../shared/document/layout.ts';
import type { OperationContext } from '../../edits/operation-run.ts';
import { inheritingPage } from '../../edits/relayout/replaced-objects.ts';
import { regrownTexts, withTextsInPlace } from '../../edits/relayout/regrown-texts.ts';
import { relayoutSlideForMaster } from '../../edits/relayout/theme-edits.ts';
import { stageSlideRecord } from '../../edits/slide-record-writes.ts';
import { OperationStaging } from '../../edits/staging.ts';
import { MASTER_PAGE } from './session-files.ts';

/**
 * One set of pages, searched through `records` and resolved through `handles`. `context` is a
 * function because it is built per page, and just for pages that a replacement concerns.
 */
export interface Pages {
  readonly handles: SharedDocumentHandles;
  readonly records: readonly SlideRecord[];
  readonly context: (page: SlideRecord) => OperationContext;
}

/** Refuses to replace objects on which layouts or slides have changed what can't be told of others. */
export function refuseLostChanges(
  replacements: readonly Replacement[],
  { layouts, slides, files }: { readonly layouts: Pages; readonly slides: Pages; readonly files: ThemeFiles },
): void {
  const { replacementRefused } = text.themeMessages;
  const numbers = slideListNumbers(slides.records);
  // The first blocked page ends the search by throwing; when nothing is blocked the function
  // returns without having changed anything. For each replacement layouts are searched before
  // slides, so if both are blocked the message names the layout.
  for (const replacement of replacements) {
    const isBlocked = ({ handles, context }: Pages) => {
      // `speaksOf` is asked first, so the inheriting page is worked out just for pages that the
      // replacement concerns.
      return (page: SlideRecord): boolean =>
        speaksOf(page, replacement) && replacementBlocked(replacement, inheritingPage(handles, page.id, context(page)));
    };
    const layout = layouts.records.find(isBlocked(layouts))?.id;
    if (layout !== undefined) {
      // A layout without a readable record or name still has to be named in the message, so its
      // key stands in.
      const name = files.layouts.get(layout)?.layout?.name ?? humanizeThemeKey(layout);
      throw new AuthorError(replacementRefused({ layout: name }, replacement.kind));
    }
    const slide = slides.records.find(isBlocked(slides));
    if (slide) throw new AuthorError(replacementRefused({ slide: numbers.get(slide.id)! }, replacement.kind));
  }
}

export interface MasterEdit {
  readonly handles: SharedDocumentHandles;
  /** The theme before the edit. */
  readonly files: ThemeFiles;
  readonly after: ThemeMaster;
  readonly origin: unknown;
  readonly textSizes: NonNullable<OperationContext['textSizes']>;
}

/** Layouts let go of what the master no longer has, and keep the texts that they have moved in their places. */
export function carryMaster(edit: MasterEdit): void {
  // The order matters: the second step reads its records from the same handles, so it builds on
  // what the first has left there.
  letGoOfRemoved(edit);
  keepGrownTexts(edit);
}

/** A layout's change of a text is a difference to the master, which may let the text grow another way now. */
function keepGrownTexts({ handles, files: { parsed, layouts }, after, origin, textSizes }: MasterEdit): void {
  // Any layout will do, because it is paired with the old and the new master alike, so that what
  // differs between `was` and `is` comes from the master. Without a layout there is nothing to
  // carry.
  const [any] = [...layouts.values()].flatMap(({ layout }) => layout ?? []);
  if (!any) return;
  const [was, is] = [parsed.master, after].map((master) => themeOfPage({ master, layout: any }));
  const texts = regrownTexts(PAGE_LAYOUT, was!, is!);
  if (texts.size === 0) return;
  const staged = new OperationStaging(handles);
  for (const key of layouts.keys()) {
    if (!staged.slide(key)) continue;
    const { record } = staged.readSlide(key);
    // A layout stands on the master as a slide stands on its layout, so the master's sizes go in
    // as those of the layout.
    const measured = { slide: textSizes.get(key), layout: textSizes.get(MASTER_PAGE) };
    stageSlideRecord(staged, key, record, withTextsInPlace(record, texts, measured));
  }
  if (!staged.netEmpty()) handles.doc.transact(() => staged.commit(), origin);
}

/**
 * Compares the ids before and after: with objects a and b before, b and c after, just a counts as
 * removed. A master left without a scene has lost all its objects. Layouts that refer to none of
 * the removed ids are not touched.
 */
function letGoOfRemoved({ handles, files: { parsed, layouts }, after, origin }: MasterEdit): void {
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
    // Asked before the kind of entry, so even a removal counts when it names an object that the
    // master no longer has.
    if (removed.has(id)) return true;
    if (entry.type === 'removal') return false;
    // An own object carries its line ends in full, a changed one just among its properties. Either
    // may lack them or hold something else, hence the check for a string below. A line whose
    // `end.object` is a removed id makes the layout refer to it.
    const { start, end } = (entry.type === 'own' ? entry.object : entry.properties) as LineEnds;
    return [start, end].some((place) => typeof place?.object === 'string' && removed.has(place.object));
  });
}

interface LineEnds {
  readonly start?: { readonly object?: unknown };
  readonly end?: { readonly object?: unknown };
}
