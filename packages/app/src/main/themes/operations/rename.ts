/**
 * Another name for a theme, which makes one of the application's a theme of its own. Its key and its folder stay, since slides
 * and saved versions go by them.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { SaveConflictError } from '@velmora/storage/store/types';
import { writeThemeMaster } from '@velmora/core/themes/master-file';
import { idUnderOwnName } from '@velmora/core/themes/own-ids';
import type { EditingSession } from '../../runtime/editing-session/session.ts';
import { foundTheme, presentationThemes, readMasterFile, rewritten, themePath } from './theme-files.ts';
import { ThemeStep } from './theme-step.ts';

export async function renameTheme(session: EditingSession, themeKey: string, name: string): Promise<void> {
  const { host } = session;
  await session.changeThemeFiles(async () => {
    const gallery = await presentationThemes(host.folder.root);
    const theme = foundTheme(gallery, themeKey, text.theme.workspace.gone);
    const { record } = await readMasterFile(theme);
    if (record.name === name) return undefined;
    const names = { undo: record.name, redo: name };
    const ids = { undo: record.id, redo: idUnderOwnName(record.id) };
    const step = await ThemeStep.begin(host, {
      theme: name,
      conflict: text.themeMessages.renameConflict,
      // Only the name is turned, and the id with it: whatever else the master says by then stays.
      texts: async (direction) => {
        const now = await readMasterFile(theme);
        const before = direction === 'redo' ? 'undo' : 'redo';
        if (now.record.name !== names[before]) throw new SaveConflictError();
        const { name: _name, ...others } = now.record;
        const wanted = names[direction];
        const id = others.id === ids[before] ? ids[direction] : others.id;
        const renamed = { ...others, id, ...(wanted !== undefined && { name: wanted }) };
        const after = rewritten(now.text, (source) => writeThemeMaster(renamed, source));
        return [{ path: themePath(themeKey), beforeText: now.text, text: after }];
      },
    });
    return { name: text.historySteps.renameTheme, files: step };
  });
}
