/**
 * What is offered to the theme hub: the theme of a presentation, with the presentation as its example and a picture of each
 * slide. Notes, comments, videos and sounds stay with the author.
 */
import { mkdir, readdir, readFile, writeFile } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import {
  MASTER_FILE,
  type MediaFileType,
  mediaFileType,
  PRESENTATION_FILE,
  PRESENTATION_MARKDOWN_FILE,
  THEME_EXAMPLE_DIRECTORY,
  THEME_PACKAGE_EXTENSION,
  THEME_PREVIEWS_DIRECTORY,
  THEMES_FOLDER,
} from '@velmora/core/base/names/member-paths';
import { mediaRemoval } from '@velmora/core/edits/media-removal';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { presentationFileUses } from '@velmora/core/presentation/file/file-uses';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { writePresentationPair } from '@velmora/core/presentation/file/write-pair';
import { selectableFontFamily } from '@velmora/core/themes/fonts';
import { writeThemeMaster } from '@velmora/core/themes/master-file';
import { isThemeCategory } from '@velmora/core/themes/names';
import { idOfChangedTheme, isShippedThemeId } from '@velmora/core/themes/own-ids';
import { RENDER_FONT_ROLES } from '@velmora/core/values/colors';
import { writeZipArchive } from '@velmora/storage/archives/write-zip';
import { copyContainedFile } from '@velmora/storage/files/copies';
import { pathExists } from '@velmora/storage/files/file-identity';
import { createPresentationFolder } from '@velmora/storage/new-presentations/create';
import { listBundledThemes, shippedThemeFolder } from '@velmora/storage/new-presentations/shipped-themes';
import { discoverThemeLayouts } from '@velmora/storage/themes/discovery';
import { copyPackagedFiles, verifyThemePackageFolder, writeThemePackageFolder } from '@velmora/storage/themes/package';
import { languageOfCopy, packagedDigests } from '@velmora/storage/themes/theme-ids';
import { shippedTranslations, themeName } from '@velmora/storage/themes/translations';
import { copySharedDocument } from '../../../shared/document/crdt.ts';
import { sharedDocumentHandles } from '../../../shared/document/layout.ts';
import { readSharedPresentation } from '../../../shared/document/read-presentation.ts';
import { captureSlidePictures } from '../../capture/capture-slides.ts';
import type { HiddenWork } from '../../capture/hidden-page.ts';
import type { DocumentHost } from '../../documents/document-host.ts';
import { runOperation } from '../../edits/run-operation.ts';
import { type ExportChoice, type ExportDocument, StaticExportRefusedError } from '../../output/export-document.ts';
import type { ScratchFolders } from '../../run-folders.ts';
import type { EditingSession } from '../../runtime/editing-session/session.ts';
import { readMasterFile, rewritten } from '../operations/theme-files.ts';
import { inScratchFolder, missingThemeFiles, writePendingEdits } from '../package-files.ts';

/**
 * What the author entered for the hub, with the ids that decide what is released. The themeId is
 * compared with the theme found while packing, so a theme that was exchanged in the meantime is
 * refused.
 */
export interface HubListing {
  /** The id of the theme that the author saw. */
  readonly themeId: string;
  /**
   * Space around it is cut off. What remains must be a single line that isn't empty.
   */
  readonly name: string;
  /**
   * A plain string here, so prepareHubPackage checks it with isThemeCategory before it copies
   * anything.
   */
  readonly category: string;
  /** The theme of the hub that gets another release. */
  readonly hubThemeId: string | null;
}

export interface HubPackageServices {
  readonly hidden: HiddenWork;
  readonly scratch: Pick<ScratchFolders, 'temporary'>;
  /** The folder of what comes with the application. */
  readonly shippedRoot: string;
  /** The slides of a presentation's folder, ready to be drawn. */
  readonly documentOf: (folder: string, choice: ExportChoice) => Promise<ExportDocument>;
}

/**
 * The themeKey is the theme's folder name and also the prefix inside the archive. The themeId can
 * differ from the one in the listing, because a changed shipped theme gets a new id.
 */
export interface HubPackage {
  readonly archive: Uint8Array<ArrayBuffer>;
  readonly themeKey: string;
  /** The id of the theme in the package. */
  readonly themeId: string;
}

/**
 * Works in a scratch folder: it copies the theme and refuses what can't be published, then writes
 * the package with example and pictures, and at last checks and zips it. The listing's name and
 * category and the final id are written to the copy only, so the theme in the presentation keeps
 * its own master file.
 */
export async function prepareHubPackage(
  session: EditingSession,
  { themeId, hubThemeId, category, name: given }: HubListing,
  services: HubPackageServices,
): Promise<HubPackage> {
  const { publish, noCategory } = text.hubThemes;
  const name = given.trim();
  // Trimming comes first, so a line break after the name does no harm, while one between two words
  // is refused.
  if (name === '' || /[\r\n]/.test(name)) throw new AuthorError(publish.nameMissing);
  if (!isThemeCategory(category)) throw new AuthorError(noCategory(name));

  return inScratchFolder(services.scratch, async (folder) => {
    const { host } = session;
    const { record, themeKey, themeRoot } = await host.lane.enqueue('theme', async () => {
      // The theme is copied from disk next, so edits that are still pending have to be written
      // before, or the copy would lack them.
      await writePendingEdits(session);
      const { theme, core } = host;
      if (theme.root === undefined) throw new AuthorError(publish.noTheme);
      // Lies under the themes folder with its own folder name, because refuseMissingFiles
      // discovers layouts from the scratch folder as if that were a presentation.
      const copy = join(folder, THEMES_FOLDER, basename(theme.root));
      await copyPackagedFiles(theme.root, copy);
      return { record: core.document, themeKey: basename(copy), themeRoot: copy };
    });
    // The cover is drawn from the first slide, so a presentation without slides has nothing to
    // show.
    if (record.slides.length === 0) throw new AuthorError(publish.noSlides);
    const master = await readMasterFile({ path: join(themeRoot, MASTER_FILE), themeRoot });
    if (master.record.id !== themeId) throw new AuthorError(publish.themeChanged);
    await refuseMissingFiles(folder, themeKey);
    // Has to run before the master file is rewritten below. Otherwise another name in the listing
    // would be enough to make an unchanged shipped theme count as changed.
    await refuseUnchangedStarter({ themeRoot, themeId }, services.shippedRoot, folder);
    // What the hub has already is known there by the id that it came with.
    const isOwn = hubThemeId !== null || !isShippedThemeId(themeId);
    // A changed shipped theme can't keep the shipped id, so it gets one derived from the digests
    // of its files. They are taken before the listing's name and category go into the master file.
    const id = isOwn ? themeId : idOfChangedTheme(await packagedDigests(themeRoot));
    const listed = { ...master.record, id, name, category };
    await writeFile(
      join(themeRoot, MASTER_FILE),
      rewritten(master.text, (source) => writeThemeMaster(listed, source)),
    );

    // The pictures are drawn from this folder, which still has the videos and sounds. The example
    // inside the package is written separately, with empty frames in their places.
    const drawn = join(folder, 'drawn');
    await writeExamplePresentation(host.folder.root, record, drawn);
    const written = await writeThemePackageFolder({ themeKey, themeRoot }, join(folder, 'package'));
    const example = join(written.themeRoot, THEME_EXAMPLE_DIRECTORY);
    await writeExamplePresentation(host.folder.root, withoutMovies(host), example);
    await drawPreviews({ themeRoot, exampleRoot: drawn }, join(written.themeRoot, THEME_PREVIEWS_DIRECTORY), {
      ...services,
      folder,
    });

    // Both checks need the finished folder, so they come after the example and the pictures and
    // before the archive is written.
    await verifyThemePackageFolder(written.themeRoot);
    await checkHubReadiness(written.themeRoot);
    const archive = join(folder, themeKey + THEME_PACKAGE_EXTENSION);
    await writeZipArchive(written.themeRoot, archive, { prefix: themeKey });
    // Read into memory here, so that the result doesn't depend on the scratch folder once this
    // callback has ended.
    return { archive: new Uint8Array(await readFile(archive)), themeKey, themeId: id };
  });
}

// ——— The theme

async function refuseMissingFiles(folder: string, themeKey: string): Promise<void> {
  const missing = missingThemeFiles(await discoverThemeLayouts(folder), themeKey);
  if (!missing) return;
  const { file, others, master, layouts } = missing;
  throw new AuthorError(text.hubThemes.publish.filesMissing(file, others, master, layouts));
}

/** Everybody has the application's own themes already, in all languages. */
export async function refuseUnchangedStarter(
  { themeRoot, themeId }: { readonly themeRoot: string; readonly themeId: string },
  shippedRoot: string,
  scratch: string,
): Promise<void> {
  // Looked up by id alone. A theme whose id belongs to none of the bundled themes passes without
  // any comparison of files.
  const starter = (await listBundledThemes(shippedRoot)).find(({ id }) => id === themeId);
  if (!starter) return;
  const tableOf = shippedTranslations(shippedRoot);
  const source = { themeRoot: shippedThemeFolder(shippedRoot, starter.themeKey), table: tableOf };
  const language = await languageOfCopy(themeRoot, source, join(scratch, 'starters'));
  // No language means that the copy equals the shipped theme in none of them, so somebody has
  // changed it.
  if (language === undefined) return;
  const table = await tableOf(language);
  // The message names the theme in the language of the copy, such as "Schlicht" for a German one.
  // Without a table for that language the shipped name is used.
  throw new AuthorError(text.hubThemes.publish.starter(table ? themeName(starter.name, table) : starter.name));
}

/** The rules of the hub, which asks for more than other packages need. */
async function checkHubReadiness(packageFolder: string): Promise<void> {
  const { noCategory, font, noExample, previews } = text.hubThemes;
  const { master, record } = await readMasterFile({
    path: join(packageFolder, MASTER_FILE),
    themeRoot: packageFolder,
  });
  const { name, fonts } = master;
  if (!isThemeCategory(record.category)) throw new AuthorError(noCategory(name));
  // Each font role must do without font files and use a family that can be selected. A theme that
  // brings files is refused even if its family could be selected.
  for (const { family, files } of RENDER_FONT_ROLES.map((role) => fonts[role])) {
    if (files.length > 0 || !selectableFontFamily(family)) throw new AuthorError(font(name, family));
  }
  const example = join(packageFolder, THEME_EXAMPLE_DIRECTORY);
  if (!(await pathExists(example))) throw new AuthorError(noExample(name));
  const pictures = join(packageFolder, THEME_PREVIEWS_DIRECTORY);
  // A folder that can't be read counts as one without pictures, so the author gets the message
  // about previews and not a file system error.
  const slides = await readdir(join(pictures, SLIDES)).catch((): string[] => []);
  // Three files must be exactly 1.jpg, 2.jpg and 3.jpg: with 1.jpg, 2.jpg and 4.jpg the search for
  // 3.jpg fails. An empty list passes here, which is why the number is also compared with the
  // slides of the example.
  const numbered = slides.every((_, index) => slides.includes(pictureName(index)));
  const { slides: shown } = JSON.parse(await readFile(join(example, PRESENTATION_FILE), 'utf8')) as { slides: object };
  const isWhole = numbered && slides.length === Object.keys(shown).length;
  if (!isWhole || !(await pathExists(join(pictures, COVER)))) throw new AuthorError(previews(name));
}

// ——— The example

const isMovie = (type: MediaFileType | undefined): boolean => type?.type === 'video' || type?.type === 'audio';

/** The media files that an example leaves out. */
export function filesLeftOut(record: PresentationRecord): readonly string[] {
  // Judged by the path. A file of unknown type isn't listed here, so it stays in the record and
  // writeExamplePresentation refuses it.
  return [...presentationFileUses(record).keys()].filter((path) => isMovie(mediaFileType(path)));
}

/** The presentation as it would be if its author took the videos and sounds out, with empty frames in their places. */
function withoutMovies({ core: { document }, handles, theme }: DocumentHost): PresentationRecord {
  // Without an operation there is nothing to take out, and the document itself is returned, not a
  // copy.
  const { operation } = mediaRemoval(document, filesLeftOut(document), 'leave-placeholders');
  if (!operation) return document;
  // The removal runs on a copy of the shared document, so the author's open presentation keeps its
  // videos. The result is read before the copy is destroyed, and the copy is destroyed even if the
  // operation fails.
  const copy = copySharedDocument(handles.doc);
  try {
    const tried = sharedDocumentHandles(copy);
    runOperation(tried, operation, { origin: 'publish', theme: theme.resolved });
    return readSharedPresentation(tried);
  } finally {
    copy.destroy();
  }
}

const ACCEPTED = ['image/jpeg', 'image/png'];

/** Only what viewers see goes along. */
async function writeExamplePresentation(root: string, record: PresentationRecord, folder: string): Promise<void> {
  // Save ids, frontmatter and comments are dropped by leaving them out of the rest, and the notes
  // of each slide likewise in the next step. A new private field of the record would go along
  // unless it is named here too.
  const { saveId: _saveId, mdSaveId: _mdSaveId, frontmatter: _matter, comments: _comments, ...kept } = record;
  const slides = record.slides.map(({ notes: _notes, ...slide }) => slide);
  const { jsonText, markdownText } = writePresentationPair({ ...kept, slides });
  await mkdir(folder, { recursive: true });
  await writeFile(join(folder, PRESENTATION_FILE), jsonText);
  await writeFile(join(folder, PRESENTATION_MARKDOWN_FILE), markdownText);
  // Copies just the files that the record uses, so media left unused in the presentation's folder
  // stay behind.
  await sideBySide([...presentationFileUses(record).keys()], async (path) => {
    const type = mediaFileType(path);
    // Videos and sounds pass because the folder for drawing still has them; for the package they
    // are gone from the record already. Models pass too, and anything else must be JPEG or PNG, so
    // a GIF picture stops the publishing with its file name.
    if (!isMovie(type) && type?.type !== 'model' && !ACCEPTED.includes(type?.mime ?? '')) {
      throw new AuthorError(text.hubThemes.publish.mediaType(basename(path)));
    }
    await mkdir(dirname(join(folder, path)), { recursive: true });
    await copyContainedFile(join(root, path), join(folder, path), root);
  });
}

// ——— The pictures

const SLIDES = 'slides';
const COVER = 'cover.jpg';
/**
 * Counts from 1, so index 0 gives "1.jpg". Drawing and checkHubReadiness share it and have to
 * agree on the names.
 */
const pictureName = (index: number): string => `${index + 1}.jpg`;

/** In pixels. */
const WIDTH = { cover: 960, slide: 1600 };

/** Drawn from a new presentation, as those who add the theme will get it. */
async function drawPreviews(
  themeSource: { readonly themeRoot: string; readonly exampleRoot: string },
  pictures: string,
  { hidden, shippedRoot, documentOf, folder }: HubPackageServices & { readonly folder: string },
): Promise<void> {
  // Takes the theme from the scratch copy, whose master file has the listing's name by now, and
  // the slides from the example.
  const added = await createPresentationFolder(folder, 'added', shippedRoot, {
    theme: { themeSource },
    createExampleSlides: true,
    systemFolderOf: () => undefined,
  });
  await mkdir(join(pictures, SLIDES), { recursive: true });
  // Skipped slides are drawn too, since checkHubReadiness wants as many pictures as the example
  // has slides. Only a refused export becomes a message for the author; other errors go on
  // unchanged.
  const document = await documentOf(added, { includeSkipped: true }).catch((error: unknown) => {
    if (!(error instanceof StaticExportRefusedError)) throw error;
    throw new AuthorError(text.hubThemes.publish.unrenderable, { cause: error });
  });
  try {
    // The cover is the first slide alone, captured apart because it has a width of its own. For a
    // document 1920 wide the factor is 960 / 1920 = 0.5, and for the slide pictures 1600 / 1920,
    // about 0.83.
    const first = { ...document, slides: document.slides.slice(0, 1) };
    await captureSlidePictures(hidden, first, {
      format: 'jpeg',
      factor: WIDTH.cover / document.width,
      onPicture: (jpeg) => writeFile(join(pictures, COVER), jpeg),
    });
    await captureSlidePictures(hidden, document, {
      format: 'jpeg',
      factor: WIDTH.slide / document.width,
      onPicture: (jpeg, index) => writeFile(join(pictures, SLIDES, pictureName(index)), jpeg),
    });
  } finally {
    // Runs after a failed capture as well. The shortened document for the cover is only a shallow
    // copy, so one cleanup serves both.
    await document.cleanup();
  }
}
