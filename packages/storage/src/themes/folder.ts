/**
 * The folder of one theme: which files belong to it, and what it says of itself.
 */
import type { Dirent } from 'node:fs';
import { chmod, copyFile, constants, mkdir, readdir } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { compareText, groupedBy } from '@velmora/core/base/data/lists';
import { isFolderBookkeepingEntry, materializedNameForICloudPlaceholder } from '@velmora/core/base/names/file-names';
import { isThemeFilePath, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError, coded } from '@velmora/core/messages/author-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { masterJsonSize, readThemeJsonEnvelope, type ThemeJsonEnvelope } from '@velmora/core/themes/envelope';
import { copiedThemeFile, isThemeJsonFile } from '@velmora/core/themes/names';
import type { SlideSize } from '@velmora/core/themes/records';
import { throwForICloudPlaceholders } from '../files/cloud-placeholders.ts';
import { copyCheckedFile, type CheckedCopyOptions } from '../files/copies.ts';
import { retryTransientIo } from '../files/retry.ts';
import { readBoundedText } from '../files/stable-reads.ts';

// ——— Listings

export function listedEntries(folder: string): Promise<Dirent[]> {
  return retryTransientIo(() => readdir(folder, { withFileTypes: true }));
}

/** Whether a theme may hold an entry of this path: hidden files and what systems and drives leave there aren't its own. */
export function isThemeEntry(path: string): boolean {
  return isThemeFilePath(path) && !isFolderBookkeepingEntry(basename(path)) && copiedThemeFile(path) === undefined;
}

/** The theme files among the entries of a theme's folder, and names that differ only in their letter case. */
export function themeFolderFiles(entries: readonly Dirent[]): {
  readonly names: readonly string[];
  readonly duplicates: readonly (readonly string[])[];
} {
  const names = entries
    .filter((entry) => entry.isFile() && isThemeJsonFile(entry.name))
    .map(({ name }) => name)
    .sort(compareText);
  const groups = [...groupedBy(names, caselessKey).values()];
  // Slides know layouts by their lower case, so the file that is called so counts.
  const counted = groups.map((group) => group.find((name) => name === name.toLowerCase()) ?? group[0]!);
  return { names: counted, duplicates: groups.filter((group) => group.length > 1) };
}

export function duplicatesMessage(files: readonly string[]): AuthorMessage {
  return { code: 'file.duplicates', values: { files, name: files[0]!.toLowerCase() } };
}

export interface ThemeFolderFiles {
  /** Paths below the folder, joined with "/". Sorted. */
  readonly files: readonly string[];
  /** Files that are with a cloud drive. */
  readonly away: readonly string[];
}

export async function listThemeFolderFiles(folder: string): Promise<ThemeFolderFiles> {
  const files: string[] = [];
  const away: string[] = [];
  const { symbolicLink, notFileOrFolder } = text.themeMessages;
  const named = (path: string) => `${basename(folder)}/${path}`;
  const walk = async (below: string): Promise<void> => {
    for (const entry of await listedEntries(join(folder, below))) {
      const path = below + entry.name;
      const awayName = materializedNameForICloudPlaceholder(entry.name);
      if (awayName !== undefined && isThemeEntry(below + awayName)) away.push(below + awayName);
      if (!isThemeEntry(path)) continue;
      if (entry.isSymbolicLink()) throw new AuthorError(symbolicLink(named(path)));
      if (entry.isDirectory()) await walk(`${path}/`);
      else if (entry.isFile()) files.push(path);
      else throw new AuthorError(notFileOrFolder(named(path)));
    }
  };
  await walk('');
  return { files: files.sort(compareThemePaths), away: away.sort(compareThemePaths) };
}

/** The one order of theme paths, in lists and manifests. */
const compareThemePaths: (a: string, b: string) => number = compareText;

export async function listThemePayloadFiles(folder: string): Promise<readonly string[]> {
  return (await listThemeFolderFiles(folder)).files;
}

// ——— A quick look

export interface ThemeFileSummary extends ThemeJsonEnvelope {
  readonly source: string;
  readonly path: string;
}

export interface ThemeSummary {
  readonly themeRoot: string;
  readonly themeKey: string;
  readonly id: string;
  readonly name: string;
  readonly category?: string;
  /** The size of its slides. */
  readonly canvas: SlideSize;
  readonly master: ThemeFileSummary;
  readonly layouts: readonly ThemeFileSummary[];
}

/** What a theme says of itself, for lists. It isn't read stably, and its scenes aren't read at all. */
export async function readTheme(folder: string): Promise<ThemeSummary> {
  const themeKey = basename(folder);
  const entries = await listedEntries(folder);
  await throwForICloudPlaceholders(
    entries.map(({ name }) => name),
    folder,
    isThemeJsonFile,
  );
  const { names, duplicates } = themeFolderFiles(entries);
  if (duplicates[0]) throw new AuthorError(duplicatesMessage(duplicates[0]));

  const files = await sideBySide(names, async (name): Promise<ThemeFileSummary> => {
    const path = join(folder, name);
    const { text } = await readBoundedText(path, 'Theme JSON', { containmentRoot: folder });
    return { ...readThemeJsonEnvelope(text, name, themeKey), source: text, path };
  });
  const master = files.find(({ role }) => role === 'master');
  if (!master) throw coded(new Error(), masterMissing(themeKey));
  return {
    themeRoot: folder,
    themeKey,
    id: master.themeId!,
    name: master.name,
    ...(master.category !== undefined && { category: master.category }),
    canvas: masterJsonSize(master.source),
    master,
    layouts: files.filter(({ role }) => role === 'layout'),
  };
}

export function masterMissing(themeKey: string): AuthorMessage {
  return { code: 'discovery.master-missing', values: { folder: `${THEMES_FOLDER}/${themeKey}` } };
}

// ——— Copies

/** Copies all files of a theme into another folder. */
export async function copyThemePayload(source: string, target: string): Promise<void> {
  const files = await listThemePayloadFiles(source);
  await sideBySide(files, async (file) => {
    const copy = join(target, file);
    await mkdir(dirname(copy), { recursive: true });
    await copyFile(join(source, file), copy, constants.COPYFILE_EXCL | constants.COPYFILE_FICLONE);
  });
}

/** Copies one file of a theme; what arrives must have the digest. */
export async function copyThemeFileChecked(
  source: string,
  target: string,
  sha256: string,
  options: CheckedCopyOptions = {},
): Promise<void> {
  await mkdir(dirname(target), { recursive: true });
  await copyCheckedFile(source, target, sha256, options);
  await chmod(target, 0o600);
}
