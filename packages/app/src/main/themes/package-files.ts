/** Themes as single files: one that a presentation has is exported, and one that somebody sent is imported. */
import { readdir, rm } from 'node:fs/promises';
import { basename, dirname, extname, join, resolve } from 'node:path';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { THEME_MANIFEST_FILE, THEME_PACKAGE_EXTENSION, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError, isAuthorError } from '@velmora/core/messages/author-message';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { formatAuthorMessage } from '@velmora/core/messages/format-message';
import { embeddedFontFamilies } from '@velmora/core/themes/fonts';
import { isMasterFile } from '@velmora/core/themes/names';
import type { SlideSize } from '@velmora/core/themes/records';
import { extractZipArchive } from '@velmora/storage/archives/read-zip';
import { writeZipArchive } from '@velmora/storage/archives/write-zip';
import { writingInto } from '@velmora/storage/files/drive-refusals';
import { pathExists } from '@velmora/storage/files/file-identity';
import { isWithinFolder, realPathToBe } from '@velmora/storage/files/folder-paths';
import { presentationThemeOf } from '@velmora/storage/new-presentations/create';
import { discoverThemeLayouts, type LayoutDiscovery } from '@velmora/storage/themes/discovery';
import { readTheme } from '@velmora/storage/themes/folder';
import { installThemeFolder } from '@velmora/storage/themes/install';
import { verifyThemePackageFolder, writeThemePackageFolder } from '@velmora/storage/themes/package';
import type { ScratchFolders } from '../run-folders.ts';
import type { EditingSession } from '../runtime/editing-session/session.ts';
import { idOfItsOwn, type OwnIdServices, takeId } from './own-ids.ts';
import { type FoundTheme, foundTheme, presentationThemes } from './operations/theme-files.ts';
import { ThemeStep } from './operations/theme-step.ts';

type Scratch = Pick<ScratchFolders, 'temporary'>;

/**
 * Lends `work` a temporary folder that is gone once the work has settled, whether it succeeded or
 * failed. Whatever must outlast it has to be copied out before `work` settles.
 */
export async function inScratchFolder<Result>(
  scratch: Scratch,
  work: (folder: string) => Promise<Result>,
): Promise<Result> {
  const folder = await scratch.temporary('theme-');
  try {
    // The `await` matters: with a bare `return`, the folder would be removed while the work is
    // still using it.
    return await work(folder);
  } finally {
    await rm(folder, { recursive: true, force: true });
  }
}

// ——— Import

export interface PackagedTheme {
  readonly themeKey: string;
  readonly name: string;
  readonly canvas: SlideSize;
}

export interface ThemeInstallRequest {
  /** Asked once it is sure that the file holds a theme. */
  readonly confirm?: (theme: PackagedTheme) => Promise<boolean>;
  readonly signal?: AbortSignal | undefined;
  /** Another program asks for it. */
  readonly isOutside?: boolean;
}

export interface InstalledTheme extends PackagedTheme {
  /**
   * What `changeThemeFiles` gave back for the installation.
   */
  readonly step: string | undefined;
}

/** Gives the theme as the presentation has it now; nothing when the author doesn't want it after all. */
export async function installThemePackage(
  session: EditingSession,
  archive: string,
  scratch: Scratch,
  request: ThemeInstallRequest = {},
): Promise<InstalledTheme | undefined> {
  // Asked before anything is unpacked, so a session that refuses changes costs no work and no
  // question.
  if (session.refusal !== undefined) throw new AuthorError(session.refusal);
  return inScratchFolder(scratch, async (folder) =>
    installUnpacked(session, await unpackedTheme(archive, join(folder, 'package')), request),
  );
}

/** The same with the theme that another presentation uses; nothing when the folder holds no presentation. */
export async function installThemeOf(
  presentation: string,
  session: EditingSession,
  scratch: Scratch,
  request: ThemeInstallRequest = {},
): Promise<InstalledTheme | undefined> {
  if (session.refusal !== undefined) throw new AuthorError(session.refusal);
  // Read before a scratch folder is made, as there may be no theme to copy.
  const theme = await presentationThemeOf(presentation, request.signal);
  if (!theme) return undefined;
  // The theme is first written out as a package folder, so it takes the same way as an unpacked
  // file: verified, confirmed, installed.
  return inScratchFolder(scratch, async (folder) =>
    installUnpacked(session, (await writeThemePackageFolder(theme, folder)).themeRoot, request),
  );
}

/**
 * The common end of both imports. The package is verified first, then the author is asked, and the
 * presentation's files are touched last. `packageFolder` has to exist until this settles.
 */
async function installUnpacked(
  session: EditingSession,
  packageFolder: string,
  { confirm, signal, isOutside = false }: ThemeInstallRequest,
): Promise<InstalledTheme | undefined> {
  const { manifest, name, size } = await verifyThemePackageFolder(packageFolder);
  const packaged = { themeKey: manifest.themeKey, name, canvas: size };
  // Without `confirm` nobody is asked. The question comes before `changeThemeFiles`, so no change
  // is under way while the author thinks about it.
  if (confirm && !(await confirm(packaged))) return undefined;
  // The request may have been called off while the question was open.
  signal?.throwIfAborted();

  // Holds the package's own key and name until the installation says which ones the theme really
  // got.
  let theme: PackagedTheme = packaged;
  const made = await session.changeThemeFiles(async () => {
    const { host } = session;
    let step: ThemeStep | undefined;
    // The step is made while the theme can still go again.
    const validatePublished = async (themePath: string, ownName: string) => {
      // The folder's name is the key: a theme published in a folder `plain-2` is reported as
      // `plain-2`, whatever key its manifest has.
      theme = { ...packaged, themeKey: basename(themePath), name: ownName };
      const conflict = text.presentationRuntime.theme.workspaceChanged;
      step = await ThemeStep.begin(host, { theme: ownName, conflict, arrived: [`${THEMES_FOLDER}/${theme.themeKey}`] });
    };
    // `validatePublished` sets both `theme` and `step`, so the `step!` below relies on its having
    // run by the time this settles.
    await installThemeFolder(host.folder.root, packageFolder, { validatePublished, ...(signal && { signal }) });
    return { name: text.historySteps.installTheme, isOutside, files: step! };
  });
  // Read after the change, so it carries the key and name under which the theme was installed.
  return { ...theme, step: made };
}

/** Gives the one folder in the archive, if that may be a theme's package. */
export async function unpackedTheme(archive: string, folder: string): Promise<string> {
  const { notTheme, oneFolder, themeFolder } = text.themeMessages;
  try {
    await extractZipArchive(archive, folder);
  } catch (error) {
    // Node's codes for broken compressed data begin with `Z_`, such as `Z_DATA_ERROR`. Those, and
    // errors without a code, mean that the file is no theme. Others, such as `ENOSPC`, are about
    // the computer and are passed on as they are, like errors already worded for the author.
    const code = errnoCode(error);
    if (isAuthorError(error) || (code !== undefined && !code.startsWith('Z_'))) throw error;
    throw new AuthorError(notTheme, { cause: error });
  }
  // Loose files beside the folder don't count: one folder and a stray text file pass, while no
  // folder or two are refused.
  const folders = (await readdir(folder, { withFileTypes: true })).filter((entry) => entry.isDirectory());
  if (folders.length !== 1) throw new AuthorError(oneFolder);
  const found = join(folder, folders[0]!.name);
  if (await pathExists(join(found, THEME_MANIFEST_FILE))) return found;
  // Without a manifest it is refused either way. Reading it as a theme merely decides what the
  // author is told: that this is a bare theme folder, or no theme at all.
  const isTheme = await readTheme(found).then(
    () => true,
    () => false,
  );
  throw new AuthorError(isTheme ? themeFolder : notTheme);
}

// ——— Export

/** Refuses a theme that can't be handed on. It is asked before its author chooses a place for the file, too. */
export async function themeToExport(session: EditingSession, themeKey: string): Promise<FoundTheme> {
  // The theme is read from disk below, so edits that are still pending would otherwise be left out
  // of the export.
  await writePendingEdits(session);
  const theme = foundTheme(await presentationThemes(session.host.folder.root), themeKey);
  // A theme with embedded fonts is refused, and the message names the families.
  const families = embeddedFontFamilies(theme.master);
  if (families.length > 0) throw new AuthorError(text.themeMessages.embeddedFonts(families));
  return theme;
}

export interface ExportServices extends OwnIdServices {
  readonly scratch: Scratch;
}

/** Gives the theme's name. */
export async function exportThemePackage(
  session: EditingSession,
  themeKey: string,
  given: string,
  { scratch, catalogue }: ExportServices,
): Promise<string> {
  const { host } = session;
  const { exportInside, extension } = text.themeMessages;
  const destination = resolve(given);
  // Real paths are compared rather than the ones given, and the destination needn't exist yet.
  if (isWithinFolder(await realPathToBe(host.folder.root), await realPathToBe(destination))) {
    throw new AuthorError(exportInside);
  }
  if (extname(destination).toLowerCase() !== THEME_PACKAGE_EXTENSION) throw new AuthorError(extension);

  // Everything is put together and checked in the scratch folder first, so a theme that is refused
  // leaves nothing at the destination.
  return inScratchFolder(scratch, async (folder) => {
    // Saving, reading and copying are one task in the `theme` lane, so that other work queued
    // there doesn't come between them. The archive is then made from the copy, outside the lane.
    const { name, themeRoot, id } = await host.lane.enqueue('theme', async () => {
      const theme = await themeToExport(session, themeKey);
      // Undefined when the theme keeps its id. Then the copy is written without a new one, and the
      // presentation isn't changed at the end either.
      const own = await idOfItsOwn(theme, catalogue, join(folder, 'shipped'));
      // The copy lies under `THEMES_FOLDER` in the scratch folder, as it would in a presentation,
      // so that the discovery below can take `folder` for its root.
      const written = await writeThemePackageFolder(theme, join(folder, THEMES_FOLDER), own);
      return { name: theme.name, themeRoot: written.themeRoot, id: own };
    });
    refuseMissingFiles(await discoverThemeLayouts(folder), themeKey);
    const driveFull = formatAuthorMessage(text.authorMessages, { code: 'folder.drive-full' });
    // The prefix puts the files into one folder named after the key, which is what `unpackedTheme`
    // asks for on import.
    const write = () => writeZipArchive(themeRoot, destination, { prefix: themeKey });
    await writingInto(dirname(destination), write, driveFull);
    // Comes after the archive is written: if the export fails, the presentation keeps the id it
    // had. `takeId` reports its own failures, so the finished export still counts.
    if (id !== undefined) await takeId(session, themeKey, id, text.historySteps.exportTheme);
    return name;
  });
}

/** What was changed of the theme is first of all in its files. */
export async function writePendingEdits({ host }: EditingSession): Promise<void> {
  if (host.theme.pending.length === 0) return;
  // A failed save comes back as a result with a `message`. It has to be thrown here, or the export
  // would go on with old files.
  const saved = await host.save();
  if ('message' in saved) throw new AuthorError(saved.message);
}

function refuseMissingFiles(discovery: LayoutDiscovery, themeKey: string): void {
  const missing = missingThemeFiles(discovery, themeKey);
  if (!missing) return;
  const { file, others, master, layouts } = missing;
  throw new AuthorError(text.themeMessages.filesMissing(file, others, master, layouts));
}

export interface MissingThemeFiles {
  /** The first one, as the theme names it. */
  readonly file: string;
  readonly others: number;
  /** Whether the master names it. */
  readonly master: boolean;
  /** What the layouts are called that name it. */
  readonly layouts: readonly string[];
}

/**
 * Sums up the missing files around the first one found. Null when nothing is missing, and also
 * when the discovery has no theme with this key.
 */
export function missingThemeFiles(
  { issues, layouts, themes }: LayoutDiscovery,
  themeKey: string,
): MissingThemeFiles | null {
  const theme = themes.find((each) => each.themeKey === themeKey);
  if (!theme) return null;
  const missing = issues.flatMap(({ message, path }) => {
    if (message.code !== 'theme-file.file-missing' || path === undefined) return [];
    const { missing: file } = message.values;
    // True for documents directly in this theme's folder. Issues of other themes, or from deeper
    // folders, are left out.
    const isOwn = join(theme.themeRoot, basename(path)) === path;
    // `Logo.png` and `logo.png` share a key and count as one missing file.
    return isOwn ? [{ file, key: caselessKey(file), document: path }] : [];
  });
  const [first] = missing;
  if (!first) return null;
  // Each document that names the first file, in whatever spelling.
  const naming = missing.filter(({ key }) => key === first.key).map(({ document }) => document);
  // If the master names `Logo.png` and one layout names both `logo.png` and `photo.png`, this
  // gives `Logo.png`, 1 other, true for the master, and that layout's name.
  return {
    file: first.file,
    others: new Set(missing.map(({ key }) => key)).size - 1,
    master: naming.some((path) => isMasterFile(basename(path))),
    layouts: layouts.filter(({ path }) => naming.includes(path)).map(({ name }) => name),
  };
}
