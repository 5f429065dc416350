/**
 * Layouts that pasted slides bring into the theme, with their pictures. Only new files are made: whatever the theme has
 * stays as it is, and all of it is taken away again when the slides can't be pasted after all.
 */
import { basename, dirname, join } from 'node:path';
import { namedRecord } from '@velmora/core/base/data/plain-data';
import { FolderNames, freeFileName } from '@velmora/core/base/names/file-names';
import { mediaFileType } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { themeDocumentFilePaths, themeFileUses } from '@velmora/core/themes/file-uses';
import { writeThemeLayout } from '@velmora/core/themes/layout-file';
import { layoutFileName, masterSchemeNames } from '@velmora/core/themes/names';
import type { LayoutRecord, ThemeMaster } from '@velmora/core/themes/records';
import { copyContainedFile, type OwnCopy, ownCopy, removeOwnCopies } from '@velmora/storage/files/copies';
import { writeFileExclusive } from '@velmora/storage/files/durable-writes';
import { pathExists } from '@velmora/storage/files/file-identity';
import { syncDirectory } from '@velmora/storage/files/flushes';
import { folderEntries } from '@velmora/storage/files/folder-paths';
import { containedFolder } from '@velmora/storage/files/folder-walks';
import type { DocumentHost } from '../documents/document-host.ts';
import { inSizeOf } from '../edits/apply/slide-paste.ts';
import { pastedFile, type ReadablePresentations } from '../media/pasted-files.ts';
import type { CopiedSlides } from './slide-clipboard.ts';

/** The layouts that the slides use and the theme lacks. */
export function missingLayouts({ theme }: DocumentHost, { paste }: CopiedSlides): readonly LayoutRecord[] {
  const used = new Set(paste.presentation.slides.map(({ layout }) => layout));
  return paste.layouts.filter(({ key }) => used.has(key) && !theme.resolved.layouts.has(key));
}

/** @returns what takes them away again */
export async function bringLayouts(
  host: DocumentHost,
  copied: CopiedSlides,
  readable: ReadablePresentations,
): Promise<() => Promise<void>> {
  const { root, resolved } = host.theme;
  if (root === undefined) throw new AuthorError(text.presentationRuntime.theme.noEditableTheme);
  const { theme } = inSizeOf(copied.paste, resolved.master);
  const made: OwnCopy[] = [];
  const remove = () => removeOwnCopies(made);
  try {
    for (const { key } of missingLayouts(host, copied)) {
      const layout = fittingLayout(theme.layouts.get(key)!, resolved.master);
      const names = new Map<string, string>();
      for (const path of themeDocumentFilePaths(layout)) {
        const copy = await copyThemeFile(path, root, copied, readable);
        if (!copy) continue; // it was missing there, too
        names.set(path, copy);
        made.push(await ownCopy(join(root, copy)));
      }
      const file = join(root, layoutFileName(key));
      await writeFileExclusive(file, writeThemeLayout(themeFileUses(layout, (path) => names.get(path) ?? path)), 0o644);
      made.push(await ownCopy(file));
    }
    await syncDirectory(root);
    await host.theme.refresh();
    return async () => {
      await remove();
      await host.theme.refresh();
    };
  } catch (error) {
    await remove();
    throw error;
  }
}

/** Without what only the other master has: its colour schemes, and changes of its objects. */
export function fittingLayout({ scheme, ...layout }: LayoutRecord, master: ThemeMaster): LayoutRecord {
  const inherited = master.scene?.objects ?? {};
  const objects = Object.entries(layout.scene.objects).filter(
    ([id, { type }]) => type === 'own' || Object.hasOwn(inherited, id),
  );
  const ids = new Set([...objects.map(([id]) => id), ...Object.keys(inherited)]);
  const order = layout.scene.order?.filter((id) => ids.has(id));
  return {
    ...layout,
    ...(scheme !== undefined && masterSchemeNames(master).includes(scheme) && { scheme }),
    scene: { ...layout.scene, objects: namedRecord(objects), ...(order && { order }) },
  };
}

/** The path of the copy in the theme's folder. */
async function copyThemeFile(
  path: string,
  themeRoot: string,
  { source, themeRoot: root }: CopiedSlides,
  readable: ReadablePresentations,
): Promise<string | undefined> {
  if (!mediaFileType(path)) throw new AuthorError(text.files.notInside);
  const { path: found, containmentRoot } = await pastedFile({ ...source, root }, path, readable);
  if (!(await pathExists(found))) return undefined;
  const below = dirname(path);
  const folder = (await containedFolder(themeRoot, below, { create: true, mode: 0o755 }))!;
  const name = freeFileName(new FolderNames(await folderEntries(folder)), basename(path));
  await copyContainedFile(found, join(folder, name), containmentRoot);
  return below === '.' ? name : `${below}/${name}`;
}
