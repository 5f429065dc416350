/**
 * Layouts that pasted slides bring into the theme, with their pictures. Whatever the theme has stays as it is, and undoing
 * the paste takes all of it away again.
 */
import { basename } from 'node:path';
import { FolderNames } from '@velmora/core/base/names/file-names';
import { mediaFileType } from '@velmora/core/base/names/member-paths';
import { carriedLayout } from '@velmora/core/edits/landing/carried-layout';
import { layoutCounterpart } from '@velmora/core/edits/landing/layout-counterpart';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { themeDocumentFilePaths, themeFileUses } from '@velmora/core/themes/file-uses';
import { writeThemeLayout } from '@velmora/core/themes/layout-file';
import { humanizeThemeKey, layoutFileName } from '@velmora/core/themes/names';
import type { LayoutRecord, ResolvedTheme } from '@velmora/core/themes/records';
import { listThemePayloadFiles } from '@velmora/storage/themes/folder';
import type { DocumentHost } from '../documents/document-host.ts';
import { inSizeOf } from '../edits/apply/slide-paste.ts';
import { pastedFile, type ReadablePresentations } from '../media/pasted-files.ts';
import { layoutArrival } from '../themes/operations/layout-arrivals.ts';
import { type CarriedLayout, ThemeFileNames, underFreeKey } from '../themes/operations/layout-transfers.ts';
import { ThemeStep, turnedTexts } from '../themes/operations/theme-step.ts';
import type { CopiedSlides } from './slide-clipboard.ts';

/** The layouts that the slides use and the theme lacks. */
export function missingLayouts({ theme }: DocumentHost, { paste }: CopiedSlides): readonly LayoutRecord[] {
  // The paste may also carry layouts that its slides used earlier, and those are not brought
  // along.
  const used = new Set(paste.presentation.slides.map(({ layout }) => layout));
  const { layouts } = theme.resolved;
  return paste.layouts.filter((layout) => used.has(layout.key) && !layoutCounterpart(layout, layouts));
}

/** They stand in the theme as soon as the step has begun, so that the slides can land on them. */
export async function beginWithLayouts(
  host: DocumentHost,
  copied: CopiedSlides,
  readable: ReadablePresentations,
): Promise<ThemeStep> {
  const { root: themeRoot, resolved } = host.theme;
  // Without a folder of its own the theme has no place to which layouts could be written.
  if (themeRoot === undefined) throw new AuthorError(text.presentationRuntime.theme.noEditableTheme);
  const { theme } = inSizeOf(copied.paste, resolved.master);
  const files = await ThemeFileNames.of(themeRoot);
  // Starts with the file names in the theme's folder and grows with each layout below, so it also
  // holds names that are not written yet.
  const taken = new FolderNames(await listThemePayloadFiles(themeRoot));
  const missing = missingLayouts(host, copied);
  refuseUnread(missing, resolved, taken);
  // Stands for layouts without files. Once a file is read, the containment root of the last one
  // takes its place.
  let sourceRoot = themeRoot;
  const [from, to] = [theme, resolved].map(({ master, layouts: all }) => ({ master, layouts: [...all.values()] }));
  const carriage = { from: from!, to: to! };
  const layouts: CarriedLayout[] = [];
  for (const { key } of missing) {
    // The missing record gives only the key; the layout itself is taken from the theme that
    // inSizeOf returns.
    const layout = carriedLayout(theme.layouts.get(key)!, carriage);
    const names = new Map<string, string>();
    for (const path of themeDocumentFilePaths(layout)) {
      // A layout may name only media files. Any other path stops the paste here, before the
      // theme's step has begun.
      if (!mediaFileType(path)) throw new AuthorError(text.files.notInside);
      // The paths in a layout start from its theme's folder, not from the presentation's, so the
      // root of the source is exchanged for this read.
      const { root, containmentRoot } = await pastedFile({ ...copied.source, root: copied.themeRoot }, path, readable);
      sourceRoot = containmentRoot;
      const placed = (await files.place(root, [path])).get(path);
      if (placed !== undefined) names.set(path, placed); // or it was missing there, too
    }
    // A path without a new name stays as it is written.
    const placed = themeFileUses(layout, (path) => names.get(path) ?? path);
    const arrived = underFreeKey(placed, taken);
    // Reserves the name for the rest of the loop. If two layouts would end up under the same key,
    // the second finds it taken and gets another.
    taken.add(layoutFileName(arrived.key));
    layouts.push({ key: arrived.key, name: arrived.name ?? humanizeThemeKey(key), text: writeThemeLayout(arrived) });
  }
  const transfer = { layouts, files: files.added };
  const { arriving, changes } = await layoutArrival(host, basename(themeRoot), sourceRoot, transfer);
  // Whatever can refuse the layouts or their files has run by now, so a refusal above leaves the
  // theme without a begun step.
  const step = await ThemeStep.begin(host, {
    theme: resolved.master.name,
    conflict: text.presentationRuntime.theme.workspaceChanged,
    arriving,
    texts: turnedTexts(changes),
    textsFirst: true,
  });
  // The slides are inserted after this returns, and the refreshed theme is the one in which they
  // find their layouts.
  await host.theme.refresh();
  return step;
}

/** A layout of the theme that can't be read now may be the very one that the slides want. */
function refuseUnread(missing: readonly LayoutRecord[], { master, layouts }: ResolvedTheme, taken: FolderNames): void {
  // A file of that name lies in the folder, yet no layout was read from it. For a missing layout
  // "quote", that is a quote file on disk without a "quote" among the resolved layouts. Bringing a
  // second one under another key could double it, so the paste is refused with the names of such
  // layouts.
  const unread = missing.filter(({ key }) => taken.clashes(layoutFileName(key)) && !layouts.has(key));
  if (unread.length === 0) return;
  const names = unread.map(({ key, name }) => name ?? humanizeThemeKey(key));
  throw new AuthorError(text.presentationRuntime.theme.missingLayouts(master.name, names));
}
