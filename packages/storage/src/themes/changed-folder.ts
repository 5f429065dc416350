/** Changes what the files of a theme say, in a copy that nobody uses yet. */
import { writeFile } from 'node:fs/promises';
import { parseThemeLayout, writeThemeLayout } from '@velmora/core/themes/layout-file';
import { parseThemeMaster, writeThemeMaster } from '@velmora/core/themes/master-file';
import type { LayoutRecord, MasterRecord } from '@velmora/core/themes/records';
import { readTheme } from './folder.ts';

export interface ThemeChange {
  /**
   * Must return a new record rather than alter the given one, because that same object goes to
   * each layout call afterwards.
   */
  readonly master: (master: MasterRecord) => MasterRecord;
  /** @param master as it was before */
  readonly layout: (layout: LayoutRecord, master: MasterRecord) => LayoutRecord;
}

export async function changeThemeFolder(folder: string, change: ThemeChange): Promise<void> {
  const { themeKey, master, layouts } = await readTheme(folder);
  const { record } = parseThemeMaster(master.source, { themeKey });
  await writeChanged(master, writeThemeMaster(change.master(record), master.source));
  // Files are written one after another, so an error at one layout leaves the master and the
  // earlier layouts changed already.
  for (const file of layouts) {
    const layout = parseThemeLayout(file.source, file.key);
    await writeChanged(file, writeThemeLayout(change.layout(layout, record), file.source));
  }
}

async function writeChanged(file: { readonly path: string; readonly source: string }, text: string): Promise<void> {
  // The text is compared with the source that was read, so a change that leaves a file's text as
  // it was causes no write.
  if (text !== file.source) await writeFile(file.path, text);
}
