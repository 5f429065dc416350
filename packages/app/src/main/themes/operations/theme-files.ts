/** The themes of an open presentation, as operations on them find them. */
import { basename, join } from 'node:path';
import { FolderNames } from '@velmora/core/base/names/file-names';
import { isThemeKey, MASTER_FILE, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { numberedName, slug } from '@velmora/core/base/text/slugs';
import { decodeUtf8KeepingMark, withoutByteOrderMark } from '@velmora/core/base/text/utf8';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError, authorMessageOf } from '@velmora/core/messages/author-message';
import { type SelectedMaster, ThemeDiscoveryError } from '@velmora/core/themes/discovered';
import { parseThemeMaster, type ThemeMasterReading } from '@velmora/core/themes/master-file';
import { folderEntries } from '@velmora/storage/files/folder-paths';
import { unlessMissing } from '@velmora/storage/files/missing-files';
import { readBoundedText } from '@velmora/storage/files/stable-reads';
import type { DiscoveredLayout } from '@velmora/storage/themes/discovered-records';
import { discoverThemeGallery, type ThemeGallery } from '@velmora/storage/themes/select-master';

export type { ThemeGallery };

/** A theme whose master can be read. */
export interface FoundTheme extends SelectedMaster {
  readonly name: string;
  /** Also those that can't be read. */
  readonly layouts: readonly DiscoveredLayout[];
}

/** The themes of the presentation. Fails with a sentence when their folder can't be read. */
export async function presentationThemes(root: string): Promise<ThemeGallery> {
  try {
    return await discoverThemeGallery(root);
  } catch (error) {
    throw discoveryRefusal(error);
  }
}

/** @param gone what its author hears when the theme isn't there any more */
export function foundTheme(
  gallery: ThemeGallery,
  themeKey: string,
  gone: string = text.presentationRuntime.theme.selectedGone,
): FoundTheme {
  const found = gallery.masters.get(themeKey);
  if (!found) throw new AuthorError(gone);
  if (found instanceof ThemeDiscoveryError) throw discoveryRefusal(found);
  return { ...found, name: found.master.name, layouts: gallery.layouts.filter((each) => each.themeKey === themeKey) };
}

function discoveryRefusal(error: unknown): unknown {
  if (!(error instanceof ThemeDiscoveryError)) return error;
  const { selectedGone, workspaceChanged } = text.presentationRuntime.theme;
  if (error.code === 'missing-theme-master') return new AuthorError(selectedGone, { cause: error });
  const message = authorMessageOf(error)!;
  return new AuthorError(message.code === 'themes.unstable' ? workspaceChanged : message, { cause: error });
}

/** A theme file's text, with its byte order mark if it has one: a change names the text that it replaces. */
export async function themeFileText(path: string, themeRoot: string): Promise<string> {
  const { bytes } = await readBoundedText(path, 'Theme JSON', { containmentRoot: themeRoot });
  return decodeUtf8KeepingMark(bytes, basename(path));
}

export interface MasterFile extends ThemeMasterReading {
  readonly text: string;
}

export async function readMasterFile({
  path,
  themeRoot,
}: Pick<SelectedMaster, 'path' | 'themeRoot'>): Promise<MasterFile> {
  const read = await themeFileText(path, themeRoot);
  return { ...parseThemeMaster(withoutByteOrderMark(read), { themeKey: basename(themeRoot) }), text: read };
}

/** The text that `write` makes of a file's text, with the byte order mark that this one has. */
export const rewritten = (source: string, write: (source: string) => string): string =>
  source.slice(0, source.length - withoutByteOrderMark(source).length) + write(withoutByteOrderMark(source));

/** The path of a theme's file from the presentation's root. */
export const themePath = (themeKey: string, file: string = MASTER_FILE): string =>
  `${THEMES_FOLDER}/${themeKey}/${file}`;

const LONGEST_KEY = 64;

/** A key for a new theme: its name, as far as a key can say it. */
export async function freeThemeKey(root: string, name: string): Promise<string> {
  const taken = new FolderNames(await unlessMissing(() => folderEntries(join(root, THEMES_FOLDER))));
  return freeKey(name, 'theme', taken);
}

export function freeKey(name: string, fallback: string, taken: Pick<FolderNames, 'clashes'>): string {
  const wanted = slug(name);
  const base = isThemeKey(wanted) ? wanted : wanted === '' ? fallback : `${fallback}-${wanted}`;
  for (let candidate = 1; ; candidate++) {
    const key = numberedName(base, candidate, LONGEST_KEY);
    if (!taken.clashes(key)) return key;
  }
}
