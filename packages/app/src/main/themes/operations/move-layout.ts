/** A layout moved or copied into another theme of the presentation, with the files that it shows. */
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { masterFilePaths, themeDocumentFilePaths } from '@velmora/core/themes/file-uses';
import { layoutFileName } from '@velmora/core/themes/names';
import type { ThemeChange } from '@velmora/storage/store/types';
import type { DiscoveredLayout } from '@velmora/storage/themes/discovered-records';
import type { EditingSession } from '../../runtime/editing-session/session.ts';
import { layoutArrival, orderChange } from './layout-arrivals.ts';
import { transferredLayouts } from './layout-transfers.ts';
import { type FoundTheme, foundTheme, presentationThemes, themeFileText, themePath } from './theme-files.ts';
import { ThemeStep, turnedTexts } from './theme-step.ts';

export interface LayoutMove {
  /** Names the layout among those of all themes. */
  readonly layoutId: string;
  /**
   * Has to differ from the theme that the layout is in, or the move is refused.
   */
  readonly targetThemeKey: string;
  /** The original stays. */
  readonly isCopy: boolean;
}

/** @returns the names of the layout and of its new theme */
export async function moveLayout(
  session: EditingSession,
  { layoutId, targetThemeKey, isCopy }: LayoutMove,
): Promise<{ readonly layout: string; readonly theme: string }> {
  const { host } = session;
  const { themeMessages, historySteps, presentationRuntime } = text;
  // Filled inside the change, because the names are known only there, and returned once it is
  // done.
  let moved = { layout: '', theme: '' };
  await session.changeThemeFiles(async () => {
    const gallery = await presentationThemes(host.folder.root);
    const layout = gallery.layouts.find(({ id }) => id === layoutId);
    if (!layout) throw new AuthorError(presentationRuntime.theme.workspaceChanged);
    if (layout.themeKey === targetThemeKey) throw new AuthorError(themeMessages.sameDestination);
    // Past this point `layout.layout` is there, which `filesOnlyFor` relies on.
    if (!layout.layout) throw new AuthorError(themeMessages.duplicateUnreadable(layoutFileName(layout.key)));
    const { theme: current, slides } = host.core.document;
    // Slides name a layout by its key alone, within the presentation's theme. The same key in
    // another theme is another layout, so it counts 0 uses. With three slides on it a move is
    // refused with 3, while a copy goes on.
    const uses = layout.themeKey === current ? slides.filter((slide) => slide.layout === layout.key).length : 0;
    if (uses > 0 && !isCopy) throw new AuthorError(presentationRuntime.theme.layoutInUse(uses, 'move'));

    const source = foundTheme(gallery, layout.themeKey);
    const target = foundTheme(gallery, targetThemeKey);
    // Layouts that couldn't be read drop out here.
    const layouts = target.layouts.flatMap((each) => each.layout ?? []);
    const place = { folder: target.themeRoot, master: target.master, layouts };
    // A move keeps changes to objects that the new master lacks, a copy doesn't. Only a copy gets
    // a copy's name when its key is taken.
    const transfer = await transferredLayouts(source, [layout.key], place, { isCopy, keepsChanges: !isCopy });
    const { arriving, changes } = await layoutArrival(host, targetThemeKey, source.themeRoot, transfer);
    moved = { layout: layout.name, theme: target.name };
    // Arrival and removal go into a single step, so the layout can't end up in both themes or in
    // neither by undoing half of a move.
    return {
      name: isCopy ? historySteps.duplicateToTheme : historySteps.moveToTheme,
      files: await ThemeStep.begin(host, {
        theme: target.name,
        conflict: presentationRuntime.theme.workspaceChanged,
        arriving,
        ...(isCopy
          ? { texts: turnedTexts(changes) }
          : {
              texts: turnedTexts([...changes, ...(await layoutRemoval(source, layout))]),
              leaving: filesOnlyFor(source, layout).map((path) => themePath(source.themeKey, path)),
            }),
      }),
    };
  });
  return moved;
}

/**
 * A text of null takes the layout's file away. The master changes only if its order lists the key:
 * from [a, b] without a it becomes [b], and from [a] the order is left out altogether.
 */
async function layoutRemoval({ themeRoot, themeKey }: FoundTheme, { key, path }: DiscoveredLayout) {
  const beforeText = await themeFileText(path, themeRoot);
  const removal: ThemeChange = { path: themePath(themeKey, layoutFileName(key)), beforeText, text: null };
  return [removal, ...(await orderChange(themeRoot, (order) => order.filter((each) => each !== key)))];
}

/** What nobody else in the theme shows. A layout that can't be read may show anything. */
function filesOnlyFor({ master, layouts }: FoundTheme, moved: DiscoveredLayout): readonly string[] {
  const others = layouts.filter(({ key }) => key !== moved.key);
  // One unreadable layout is enough to keep all files, and it makes the `layout!` below hold.
  if (others.some(({ layout }) => !layout)) return [];
  const used = [...masterFilePaths(master), ...others.flatMap(({ layout }) => themeDocumentFilePaths(layout!))];
  // Paths are compared without regard to case, so a file that another layout spells "Logo.png"
  // stays when this one says "logo.png".
  const kept = new Set(used.map(caselessKey));
  return themeDocumentFilePaths(moved.layout!).filter((path) => !kept.has(caselessKey(path)));
}
