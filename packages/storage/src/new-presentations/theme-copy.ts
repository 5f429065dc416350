/** Themes on their way into a presentation. From then on they are its author's. */
import { chmod, readdir } from 'node:fs/promises';
import { join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { isRightToLeftLocale } from '@velmora/core/base/locales/locale-tags';
import { layoutWithRoom, letterRoomOf, masterWithRoom } from '@velmora/core/themes/letter-room';
import { mirroredScene } from '@velmora/core/themes/mirrored-scene';
import type { ThemeScene } from '@velmora/core/themes/records';
import { NEW_MEMBER_MODE } from '../store/member-changes.ts';
import { changeThemeFolder } from '../themes/changed-folder.ts';
import { copyThemePayload, readTheme } from '../themes/folder.ts';
import { localizeThemeFolder, type TableOf, type TranslationTable } from '../themes/translations.ts';

/**
 * Copies a theme for slides in this language. One of the application speaks it, has room for its letters and begins on the
 * right where it is read from there.
 *
 * @param theme with its words in other languages, which only those of the application have
 */
export async function copyThemeFor(
  locale: string | undefined,
  theme: { readonly themeRoot: string; readonly table?: TableOf | undefined },
  folder: string,
): Promise<TranslationTable | undefined> {
  await copyThemePayload(theme.themeRoot, folder);
  await letAuthorWrite(folder);
  if (!theme.table) return undefined;
  const table = await theme.table(locale);
  if (table) await localizeThemeFolder(folder, table);
  const room = letterRoomOf(locale);
  if (room) {
    await changeThemeFolder(folder, {
      master: (master) => masterWithRoom(master, room),
      layout: (layout, master) => layoutWithRoom(layout, master, room),
    });
  }
  if (isRightToLeftLocale(locale)) await mirrorThemeFolder(folder);
  return table;
}

async function mirrorThemeFolder(folder: string): Promise<void> {
  const { canvas } = await readTheme(folder);
  const mirrored = <Drawn extends { readonly scene: ThemeScene }>(drawn: Drawn): Drawn => ({
    ...drawn,
    scene: mirroredScene(drawn.scene, canvas),
  });
  await changeThemeFolder(folder, { master: mirrored, layout: mirrored });
}

/** An installed application's files may be read-only, and their copies with them. */
export async function letAuthorWrite(folder: string): Promise<void> {
  const entries = await readdir(folder, { withFileTypes: true, recursive: true });
  await sideBySide(entries, (entry) =>
    chmod(join(entry.parentPath, entry.name), entry.isDirectory() ? 0o755 : NEW_MEMBER_MODE),
  );
}
