/**
 * Puts the theme of a package into a presentation, whole or not at all.
 *
 * The files are copied beside the presentation's own, and one rename takes them to the other themes. Until then a journal
 * names the copy, so that the next install clears up after a crash. Whoever calls this keeps other work off the folder.
 */
import { chmod, mkdir, rm, stat } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { FolderNames, freeFileName } from '@velmora/core/base/names/file-names';
import { isThemeKey, MASTER_FILE, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { AuthorError, authorMessageOf, isAuthorError } from '@velmora/core/messages/author-message';
import { errnoCode, errorMessage, isMissingPath, reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { ThemeManifest, ThemePackageFile } from '@velmora/core/themes/manifest-file';
import { freeDisplayName, humanizeThemeKey, isNumberedName, themeJsonName } from '@velmora/core/themes/names';
import { idOfChangedTheme } from '@velmora/core/themes/own-ids';
import { parseJsonFile } from '@velmora/core/values/read-json';
import { iCloudPlaceholderPath, requestICloudDownloads } from '../files/cloud-placeholders.ts';
import { writeFileExclusive } from '../files/durable-writes.ts';
import { entryAt, pathExists } from '../files/file-identity.ts';
import { syncDirectory, syncTree } from '../files/flushes.ts';
import { renameDirectoryToNew } from '../files/folder-moves.ts';
import { isWithinFolder } from '../files/folder-paths.ts';
import { containedFolder } from '../files/folder-walks.ts';
import { ICloudFileUnavailableError } from '../files/read-errors.ts';
import { retryTransientIo } from '../files/retry.ts';
import { readBoundedText } from '../files/stable-reads.ts';
import { isStagedFolderName, stagedFolderName } from '../files/staged-names.ts';
import { letAuthorWrite } from '../new-presentations/theme-copy.ts';
import { copyThemeFileChecked, listedEntries } from './folder.ts';
import {
  readThemePackageFolder,
  themeFolderManifest,
  type VerifiedThemePackage,
  verifyThemePackage,
} from './package.ts';
import { isPackagedAs, isPackagedUnderName, type ThemeIdentity, writeThemeIdentity } from './theme-ids.ts';

export interface ThemeInstallOptions {
  /** Looks at the theme in its place, where it may have another name. When that fails, the theme goes again. */
  readonly validatePublished?: (themePath: string, name: string) => Promise<unknown>;
  readonly signal?: AbortSignal;
}

export interface InstalledTheme {
  readonly themePath: string;
  readonly manifest: ThemeManifest;
  readonly content: string;
}

/** Stands in the presentation's folder while a theme is on its way. */
export const THEME_INSTALL_JOURNAL = '.vq-theme-install.json';

export async function installThemeFolder(
  presentationRoot: string,
  packageFolder: string,
  options: ThemeInstallOptions = {},
): Promise<InstalledTheme> {
  const status = await retryTransientIo(() => stat(presentationRoot)).catch((error: unknown) => {
    throw new Error(`Cannot install a theme in ${presentationRoot}: ${errorMessage(error)}`, { cause: error });
  });
  if (!status.isDirectory()) throw new Error(`Presentation root is not a folder: ${presentationRoot}`);
  await recoverThemeInstall(presentationRoot);

  const themes = (await containedFolder(presentationRoot, THEMES_FOLDER, { create: true, mode: 0o755 }))!;
  const verified = await readThemePackageFolder(packageFolder);
  const { folders, installed, away } = await installedThemes(themes);
  const identity = await identityBeside(installed, packageFolder, verified);
  if (away[0] !== undefined) {
    await requestICloudDownloads(away);
    throw new ICloudFileUnavailableError(away[0]); // it may be the very same theme
  }
  const destination = join(themes, freeFileName(new FolderNames(folders), verified.manifest.themeKey));
  if (isWithinFolder(destination, packageFolder)) throw new AuthorError({ code: 'theme.install-inside-destination' });
  return commitThemeInstall(presentationRoot, { folder: packageFolder, verified, ...identity }, destination, options);
}

/**
 * The id and the name that the theme gets here. Its maker may have changed it since it came the last time, and the slides
 * stand on the one that came: both stay, until the author changes over.
 */
async function identityBeside(
  installed: InstalledThemes['installed'],
  packageFolder: string,
  { id, name, manifest: { files } }: VerifiedThemePackage,
): Promise<Required<ThemeIdentity>> {
  const found = installed.get(id);
  const own = idOfChangedTheme(files);
  const isSame = found && (await holdsTheme(found, packageFolder, { name, files }));
  const same = isSame ? found : installed.get(own);
  if (same) throw new AuthorError({ code: 'theme.already-installed', values: { name: same.name } });
  const names = new FolderNames(Array.from(installed.values(), (theme) => theme.name));
  return { id: found ? own : id, name: freeDisplayName(names, name) };
}

async function holdsTheme(
  theme: { readonly themeRoot: string; readonly name: string },
  packageFolder: string,
  { name, files }: { readonly name: string; readonly files: readonly ThemePackageFile[] },
): Promise<boolean> {
  return isNumberedName(theme.name, name)
    ? isPackagedUnderName(theme, packageFolder, files)
    : isPackagedAs(theme.themeRoot, files);
}

// ——— What is there

export interface InstalledThemes {
  /** The names of all entries, also of those that are no themes. */
  readonly folders: readonly string[];
  /** By their ids. */
  readonly installed: ReadonlyMap<string, { readonly name: string; readonly themeRoot: string }>;
  /** Masters that are with a cloud drive. */
  readonly away: readonly string[];
}

async function installedThemes(themesFolder: string): Promise<InstalledThemes> {
  const entries = await listedEntries(themesFolder);
  const keys = entries.filter((entry) => entry.isDirectory() && isThemeKey(entry.name)).map(({ name }) => name);
  const found = await sideBySide(keys, (key) => installedMaster(join(themesFolder, key), key));
  return {
    folders: entries.map(({ name }) => name),
    installed: new Map(found.flatMap((each) => (each && 'id' in each ? [[each.id, each]] : []))),
    away: found.flatMap((each) => (each && 'away' in each ? [each.away] : [])),
  };
}

type FoundMaster =
  | { readonly id: string; readonly name: string; readonly themeRoot: string }
  | { readonly away: string }
  | undefined;

/** A master that can't be read has no id that another one could share. */
async function installedMaster(folder: string, key: string): Promise<FoundMaster> {
  const path = join(folder, MASTER_FILE);
  try {
    const { text } = await readBoundedText(path, 'Theme JSON', { containmentRoot: folder });
    const master = parseJsonFile(text, MASTER_FILE);
    if (!isRecord(master) || typeof master.id !== 'string') return undefined;
    return { id: master.id, name: themeJsonName(master.name, humanizeThemeKey(key)), themeRoot: folder };
  } catch (error) {
    const isAway = error instanceof ICloudFileUnavailableError;
    if (isAway || (isMissingPath(error) && (await pathExists(iCloudPlaceholderPath(path))))) return { away: path };
    return undefined;
  }
}

// ——— The transaction

/** With the id and the name that it gets in the presentation. */
interface ArrivingTheme extends Required<ThemeIdentity> {
  readonly folder: string;
  readonly verified: VerifiedThemePackage;
}

async function commitThemeInstall(
  root: string,
  arriving: ArrivingTheme,
  destination: string,
  { validatePublished, signal }: ThemeInstallOptions,
): Promise<InstalledTheme> {
  let { verified } = arriving;
  const stagingName = stagedFolderName();
  const staging = join(root, stagingName);
  let isPublished = false;
  signal?.throwIfAborted();
  await writeFileExclusive(join(root, THEME_INSTALL_JOURNAL), JSON.stringify({ version: 1, stagingName }), 0o600);
  await syncDirectory(root);
  try {
    verified = await copyPackageFiles(arriving, staging);
    signal?.throwIfAborted();
    await publish(staging, destination);
    isPublished = true;
    await syncDirectory(join(destination, '..'));
    await syncDirectory(root);
    if (!(await holdsPackage(destination, verified))) {
      throw new Error('Published theme no longer matches its staged content');
    }
    await validatePublished?.(destination, arriving.name);
    await removeJournal(root);
    return { themePath: destination, manifest: verified.manifest, content: verified.content };
  } catch (error) {
    try {
      // What somebody else has written there meanwhile isn't ours to remove.
      if (isPublished && (await holdsPackage(destination, verified))) await renameDirectoryToNew(destination, staging);
      await rm(staging, { recursive: true, force: true });
      await removeJournal(root);
    } catch (recoveryError) {
      const words = [error, recoveryError].map(errorMessage).join('; recovery error: ');
      throw new AggregateError([error, recoveryError], `Theme install failed and recovery also failed: ${words}`, {
        cause: recoveryError,
      });
    }
    if (isAuthorError(error) || authorMessageOf(error) || signal?.aborted) throw error;
    const message = `${errorMessage(error)}. The theme transaction was recovered automatically.`;
    throw new Error(message, { cause: error });
  }
}

/**
 * Only what the manifest lists: neither the example nor the pictures of the theme.
 *
 * @returns what the copy is
 */
async function copyPackageFiles(
  { folder, verified, id, name }: ArrivingTheme,
  staging: string,
): Promise<VerifiedThemePackage> {
  const { themeKey, files } = verified.manifest;
  await mkdir(staging, { mode: 0o700 });
  const changed = () => new Error('Verified theme source changed while it was copied');
  await sideBySide(files, ({ file, sha256 }) =>
    copyThemeFileChecked(join(folder, file), join(staging, file), sha256, { containmentRoot: folder, changed }),
  );
  const identity = { ...(id !== verified.id && { id }), ...(name !== verified.name && { name }) };
  const isRenamed = Object.keys(identity).length > 0;
  if (isRenamed) await writeThemeIdentity(staging, themeKey, identity);
  await letAuthorWrite(staging);
  await chmod(staging, 0o755);
  await syncTree(staging);
  return isRenamed ? verifyThemePackage(staging, await themeFolderManifest(staging, themeKey)) : verified;
}

async function publish(staging: string, destination: string): Promise<void> {
  try {
    await renameDirectoryToNew(staging, destination);
  } catch (error) {
    if (!['EEXIST', 'ENOTEMPTY'].includes(errnoCode(error) ?? '')) throw error;
    const values = { name: basename(destination), folder: THEMES_FOLDER };
    throw new AuthorError({ code: 'file.exists-in', values }, { cause: error });
  }
}

async function holdsPackage(folder: string, { manifest, content }: VerifiedThemePackage): Promise<boolean> {
  const found = await verifyThemePackage(folder, manifest).catch(() => undefined);
  return found?.content === content;
}

// ——— After a crash

/**
 * Removes what an interrupted install left. The journal comes with the presentation's folder, and so perhaps from somebody
 * else: nothing but a folder of the kind that installs make is removed for it.
 */
async function recoverThemeInstall(root: string): Promise<void> {
  const journal = join(root, THEME_INSTALL_JOURNAL);
  if (!(await entryAt(journal))) return;
  const stagingName = await journaledName(root, journal);
  if (typeof stagingName === 'string' && isStagedFolderName(stagingName)) {
    const staging = join(root, stagingName);
    if ((await entryAt(staging))?.isDirectory()) await rm(staging, { recursive: true, force: true });
  } else if (stagingName !== undefined) {
    reportUnexpectedError(new Error(`Removed nothing for a theme install journal that isn't ours: ${journal}`));
  }
  await removeJournal(root);
}

/** Nothing when the journal itself was cut short: then there is no copy yet. */
async function journaledName(root: string, journal: string): Promise<unknown> {
  try {
    const { text } = await readBoundedText(journal, 'Theme install journal', { containmentRoot: root });
    const record = parseJsonFile(text, THEME_INSTALL_JOURNAL);
    return isRecord(record) && record.version === 1 ? record.stagingName : null;
  } catch {
    return undefined;
  }
}

async function removeJournal(root: string): Promise<void> {
  await syncDirectory(root);
  await rm(join(root, THEME_INSTALL_JOURNAL), { force: true });
}
