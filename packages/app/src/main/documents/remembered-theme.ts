/** The theme as it is here, for copies of a presentation whose folder is gone or can't be written. */
import { MASTER_FILE, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { writeThemeLayout } from '@velmora/core/themes/layout-file';
import { layoutFileName } from '@velmora/core/themes/names';
import type { ThemeChange } from '@velmora/storage/store/types';
import type { ThemeWorkspace } from './theme-workspace.ts';

/** By their paths in the presentation. Pictures and fonts aren't among them: those went with the folder. */
type RememberedFiles = ReadonlyMap<string, string | Uint8Array>;

export interface RememberedTheme {
  readonly files: RememberedFiles;
  /** What the theme's folder doesn't have yet. */
  readonly edits: readonly ThemeChange[];
}

export function rememberedTheme({
  current: { theme, found },
  pending,
}: Pick<ThemeWorkspace, 'current' | 'pending'>): RememberedTheme {
  const files = new Map<string, string | Uint8Array>();
  if (!found) return { files, edits: pending };
  const { themeKey, sourceBytes } = found.selected;
  const path = (file: string) => `${THEMES_FOLDER}/${themeKey}/${file}`;
  files.set(path(MASTER_FILE), sourceBytes);
  for (const [key, layout] of theme.layouts) files.set(path(layoutFileName(key)), writeThemeLayout(layout));
  for (const { path: edited, text } of pending) {
    if (text === null) files.delete(edited);
    else files.set(edited, text);
  }
  return { files, edits: pending };
}
