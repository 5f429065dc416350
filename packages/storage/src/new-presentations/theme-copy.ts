/** Themes on their way into a presentation. From then on they are its author's. */
import { chmod, readdir } from 'node:fs/promises';
import { join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { namedRecord } from '@velmora/core/base/data/plain-data';
import { LIKELY_SCRIPTS, localeParts } from '@velmora/core/base/locales/locale-tables';
import { canonicalLocale, isRightToLeftLocale } from '@velmora/core/base/locales/locale-tags';
import { layoutWithRoom, letterRoomOf, masterWithRoom } from '@velmora/core/themes/letter-room';
import { mirroredScene } from '@velmora/core/themes/mirrored-scene';
import type { ThemeScene } from '@velmora/core/themes/records';
import { NEW_MEMBER_MODE } from '../store/member-changes.ts';
import { changeThemeFolder } from '../themes/changed-folder.ts';
import { copyThemePayload, readTheme } from '../themes/folder.ts';
import { localizeThemeFolder, type TableOf, type TranslationTable } from '../themes/translations.ts';

/**
 * Copies a theme for slides in this language. One of the application speaks it, has room for its letters, begins on the
 * right where it is read from there, and counts answers as people do in it.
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
  const signs = SIGNS.get(scriptOf(locale));
  if (signs) await changeThemeFolder(folder, { master: withSigns(signs), layout: withSigns(signs) });
  return table;
}

/** What themes draw beside questions and answers, as it is written in other scripts. */
const SIGNS: ReadonlyMap<string | undefined, ReadonlyMap<string, string>> = new Map([
  ['Arab', new Map(Object.entries({ '?': '؟', A: 'أ', B: 'ب', C: 'ج', D: 'د' }))],
  ['Hebr', new Map(Object.entries({ A: 'א', B: 'ב', C: 'ג', D: 'ד' }))],
]);

function scriptOf(locale: string | undefined): string | undefined {
  const tag = locale === undefined ? null : canonicalLocale(locale);
  return tag === null ? undefined : localeParts(tag, LIKELY_SCRIPTS).script;
}

const withSigns =
  (signs: ReadonlyMap<string, string>) =>
  <Drawn extends { readonly scene: ThemeScene }>(drawn: Drawn): Drawn => {
    const words = Object.entries(drawn.scene.text).map(([id, text]) => [id, signs.get(text) ?? text] as const);
    return { ...drawn, scene: { ...drawn.scene, text: namedRecord(words) } };
  };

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
