/**
 * The folder of a theme package: a theme's files with the manifest that lists them. An exported theme is such a folder,
 * packed into one file.
 */
import type { Dirent } from 'node:fs';
import { mkdir, writeFile } from 'node:fs/promises';
import { basename, dirname, join, resolve } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { isThemeKey, THEME_MANIFEST_FILE } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError, authored, authorMessageOf } from '@velmora/core/messages/author-message';
import { masterJsonSize, readThemeJsonEnvelope } from '@velmora/core/themes/envelope';
import {
  firstManifestMismatch,
  newThemeManifest,
  parseThemeManifest,
  type ThemeManifest,
  type ThemePackageFile,
  themePackageFingerprint,
  writeThemeManifest,
} from '@velmora/core/themes/manifest-file';
import { isThemeJsonPath } from '@velmora/core/themes/names';
import type { SlideSize } from '@velmora/core/themes/records';
import { copyContainedFile } from '../files/copies.ts';
import { sha256 } from '../files/digests.ts';
import { digestStableFile, readBoundedText } from '../files/stable-reads.ts';
import { listedEntries, listThemePayloadFiles } from './folder.ts';
import { type PackageEntry, themePackageEntryRules } from './package-entries.ts';
import { listThemePackageFiles } from './packaged-files.ts';
import { writeThemeIdentity } from './theme-ids.ts';

/** A theme whose files are the ones that its manifest lists. */
export interface VerifiedThemePackage {
  readonly manifest: ThemeManifest;
  readonly id: string;
  readonly name: string;
  /** The size of its slides. */
  readonly size: SlideSize;
  /** The same for two packages that hold the same. */
  readonly content: string;
}

// ——— Reading

export interface ThemeFolderReading {
  readonly files: readonly ThemePackageFile[];
  readonly id: string;
  readonly name: string;
  readonly canvas: SlideSize;
}

/** Every file of the theme with its digest, and what the master says of the theme. */
async function readThemeFolderMaster(folder: string, themeKey: string): Promise<ThemeFolderReading> {
  let master: Omit<ThemeFolderReading, 'files'> | undefined;
  const paths = await listThemePayloadFiles(folder);
  const files = await sideBySide(paths, async (file): Promise<ThemePackageFile> => {
    const path = join(folder, file);
    if (!isThemeJsonPath(file)) {
      const { sha256: digest, size } = await digestStableFile(path, 'Theme file', { containmentRoot: folder });
      return { file, sha256: digest, bytes: size };
    }
    const { bytes, text: source } = await readBoundedText(path, 'Theme JSON file', { containmentRoot: folder });
    const { role, themeId, name } = readThemeJsonEnvelope(source, file, themeKey);
    if (role === 'master') master = { id: themeId!, name, canvas: masterJsonSize(source) };
    return { file, sha256: sha256(bytes), bytes: bytes.length };
  });
  if (!master) {
    throw new AuthorError({ code: 'discovery.master-missing', values: { folder: basename(folder) } });
  }
  return { files, ...master };
}

/** The manifest that the folder would have as it is now. */
export async function themeFolderManifest(folder: string, themeKey: string): Promise<ThemeManifest> {
  return newThemeManifest(themeKey, (await readThemeFolderMaster(folder, themeKey)).files);
}

/** Refuses a folder whose files aren't the ones that the manifest lists. */
export async function verifyThemePackage(folder: string, manifest: ThemeManifest): Promise<VerifiedThemePackage> {
  const { files, id, name, canvas } = await readThemeFolderMaster(folder, manifest.themeKey);
  const file = firstManifestMismatch(files, manifest.files);
  if (file !== undefined) throw new AuthorError({ code: 'theme.package-mismatch', values: { file } });
  return { manifest, id, name, size: canvas, content: themePackageFingerprint(manifest, files) };
}

/** Reads a package by its own manifest. */
export async function readThemePackageFolder(given: string): Promise<VerifiedThemePackage> {
  const folder = resolve(given);
  const themeKey = basename(folder);
  try {
    const path = join(folder, THEME_MANIFEST_FILE);
    const { text: source } = await readBoundedText(path, 'Theme manifest', { containmentRoot: folder });
    const manifest = parseThemeManifest(source, themeKey);
    if (!isThemeKey(themeKey)) {
      throw new AuthorError({ code: 'format.map-key', values: { key: themeKey, describe: 'describe.theme-key' } });
    }
    return await verifyThemePackage(folder, manifest);
  } catch (error) {
    throw error instanceof Error && authorMessageOf(error) ? authored(error) : error;
  }
}

/** For packages that come from outside: nothing else may lie in the folder. */
export async function verifyThemePackageFolder(folder: string): Promise<VerifiedThemePackage> {
  const verified = await readThemePackageFolder(folder);
  await checkThemePackageFolder(folder, verified.manifest);
  return verified;
}

async function checkThemePackageFolder(folder: string, manifest: ThemeManifest): Promise<void> {
  const entries: PackageEntry[] = [];
  const open = [''];
  for (let below = open.pop(); below !== undefined; below = open.pop()) {
    for (const entry of await listedEntries(join(folder, below))) {
      const path = below + entry.name;
      refuseOtherEntry(entry, path);
      entries.push({ path, directory: entry.isDirectory() });
      if (entry.isDirectory()) open.push(`${path}/`);
    }
  }
  refuseFirstIssue(manifest, entries);
}

function refuseOtherEntry(entry: Dirent, path: string): void {
  const { symbolicLink, notFileOrFolder } = text.themeMessages;
  if (entry.isSymbolicLink()) throw new AuthorError(symbolicLink(path));
  if (!entry.isFile() && !entry.isDirectory()) throw new AuthorError(notFileOrFolder(path));
}

function refuseFirstIssue({ themeKey, files }: ThemeManifest, entries: readonly PackageEntry[]): void {
  const listed = files.map(({ file }) => file);
  const [first] = themePackageEntryRules(themeKey, entries, listed);
  if (first) throw new AuthorError(first.message);
}

// ——— Writing

export interface WrittenThemePackage {
  readonly themeRoot: string;
  readonly verified: VerifiedThemePackage;
}

/** What a package holds of the theme, without the manifest. */
export async function copyPackagedFiles(themeRoot: string, folder: string): Promise<void> {
  await sideBySide(await listThemePackageFiles(themeRoot), async ({ file, packaged }) => {
    const copy = join(folder, packaged);
    await mkdir(dirname(copy), { recursive: true });
    await copyContainedFile(join(themeRoot, file), copy, themeRoot);
  });
}

/**
 * Puts the theme into a folder of its own below the given one, with the manifest that makes it a package.
 *
 * @param id the one that the theme has there; absent, it keeps its own
 */
export async function writeThemePackageFolder(
  theme: { readonly themeKey: string; readonly themeRoot: string },
  folder: string,
  id?: string,
): Promise<WrittenThemePackage> {
  const { themeKey } = theme;
  const themeRoot = join(folder, themeKey);
  await copyPackagedFiles(theme.themeRoot, themeRoot);
  if (id !== undefined) await writeThemeIdentity(themeRoot, themeKey, { id });
  const manifest = await themeFolderManifest(themeRoot, themeKey);
  await writeFile(join(themeRoot, THEME_MANIFEST_FILE), writeThemeManifest(manifest), { flag: 'wx' });

  const verified = await readThemePackageFolder(themeRoot);
  const entries = [...manifest.files.map(({ file }) => file), THEME_MANIFEST_FILE];
  refuseFirstIssue(
    manifest,
    entries.map((path) => ({ path, directory: false })),
  );
  return { themeRoot, verified };
}
