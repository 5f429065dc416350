/** A new theme with the look of the one in use. It has no layouts: those that slides use come when they move to it. */
import { randomUUID } from 'node:crypto';
import { mkdir, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { MASTER_FILE, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { masterFilePaths } from '@velmora/core/themes/file-uses';
import { writeThemeMaster } from '@velmora/core/themes/master-file';
import { copyContainedFile } from '@velmora/storage/files/copies';
import { findListedFile } from '@velmora/storage/files/folder-walks';
import type { EditingSession } from '../../runtime/editing-session/session.ts';
import { foundTheme, freeThemeKey, presentationThemes, readMasterFile, rewritten } from './theme-files.ts';
import { ThemeStep } from './theme-step.ts';

/** @returns the key of the new theme */
export async function createTheme(session: EditingSession, name: string): Promise<string> {
  const { host } = session;
  let themeKey = '';
  await session.changeThemeFiles(async () => {
    const { root } = host.folder;
    const source = foundTheme(await presentationThemes(root), host.core.document.theme);
    themeKey = await freeThemeKey(root, name);
    const held = await host.heldThemes.room(themeKey);
    const folder = join(root, held);
    await mkdir(folder, { mode: 0o755 });

    const { record, master, text: read } = await readMasterFile(source);
    // Themes are told apart by their ids, whatever they are called.
    const { layoutOrder: _order, ...own } = { ...record, id: randomUUID(), name };
    await writeFile(
      join(folder, MASTER_FILE),
      rewritten(read, (now) => writeThemeMaster(own, now)),
    );
    for (const file of masterFilePaths(master)) await copyThemeFile(source.themeRoot, folder, file);

    const step = await ThemeStep.begin(host, {
      theme: name,
      conflict: text.presentationRuntime.theme.workspaceChanged,
      arriving: [{ path: `${THEMES_FOLDER}/${themeKey}`, held }],
    });
    return { name: text.historySteps.newTheme, files: step };
  });
  return themeKey;
}

/** A file that is missing there is missing in the copy, too. */
async function copyThemeFile(from: string, to: string, file: string): Promise<void> {
  const found = await findListedFile(from, file);
  if (found.kind !== 'file') return;
  const copy = join(to, file);
  await mkdir(dirname(copy), { recursive: true });
  await copyContainedFile(join(from, found.file), copy, from);
}
