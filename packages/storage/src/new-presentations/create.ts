/**
 * Making a new presentation. It is put together in a hidden folder beside its place and moved there when it is whole and
 * on the disk, so nobody ever finds half of one.
 */
import { randomUUID } from 'node:crypto';
import { mkdir, readdir, rm, writeFile } from 'node:fs/promises';
import { basename, join, resolve } from 'node:path';
import { MAX_TEXT_FILE_BYTES } from '@velmora/core/base/limits';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { inSlices } from '@velmora/core/base/resumable';
import { AuthorError, authorMessageOf } from '@velmora/core/messages/author-message';
import { errnoCode, isMissingPath } from '@velmora/core/messages/caught-errors';
import { readPresentationJsonStage } from '@velmora/core/presentation/file/read-json-member';
import { ThemeDiscoveryError } from '@velmora/core/themes/discovered';
import { readOnlyFolder, writingInto } from '../files/drive-refusals.ts';
import { publishFileAtOnce } from '../files/durable-writes.ts';
import { pathExists } from '../files/file-identity.ts';
import { syncDirectory, syncTree } from '../files/flushes.ts';
import { renameDirectoryToNew } from '../files/folder-moves.ts';
import { removeStagedLeftovers } from '../files/staged-leftovers.ts';
import { stagedFolderName } from '../files/staged-names.ts';
import { readStableUtf8FileSnapshot } from '../files/stable-reads.ts';
import { presentationFolderState } from '../store/presentation-folders.ts';
import { readTheme } from '../themes/folder.ts';
import { discoverSelectedMaster } from '../themes/select-master.ts';
import { shippedTranslations, type TableOf } from '../themes/translations.ts';
import { copyExampleResources, presentationFromExample, presentationFromLayouts } from './first-slides.ts';
import { checkPresentationLocation, type LocationHooks } from './location.ts';
import { DEFAULT_THEME_KEY, layoutKeysInOrder, shippedExampleFolder, shippedThemeFolder } from './shipped-themes.ts';
import { copyThemeFor, letAuthorWrite } from './theme-copy.ts';
import { markMoving, removeUnfinishedPresentation } from './unfinished.ts';

/** A theme of the application, or any theme's folder with the example that belongs to it. */
export type StartTheme =
  | { readonly themeKey: string }
  | { readonly themeSource: { readonly themeRoot: string; readonly exampleRoot?: string; readonly table?: TableOf } };

export interface CreateOptions extends LocationHooks {
  /**
   * The application's default theme when absent.
   */
  readonly theme?: StartTheme | undefined;
  /** Begins with the slides of the theme's example instead of a single one. */
  readonly createExampleSlides?: boolean;
  readonly locale?: string | undefined;
}

/** Makes the presentation's folder and gives its path. The author reads why it can't be made there. */
export async function createPresentationFolder(
  givenLocation: string,
  name: string,
  shippedRoot: string,
  options: CreateOptions,
): Promise<string> {
  const location = resolve(givenLocation);
  const target = join(location, name);
  // Goes before the check, so that what a killed call left in the target no longer counts when the
  // check looks at it.
  await removeUnfinishedPresentation(target);
  const { refusal, standing } = await checkPresentationLocation(location, name, options);
  if (refusal) throw new AuthorError(refusal);

  // The hidden folder has to lie on the same drive as its final place, or nothing could be renamed
  // into it. A standing folder gets its members one by one, and may be a drive of its own, so the
  // work is done inside it; otherwise the work is done beside the target.
  const around = standing ? target : location;
  await removeStagedLeftovers(around);
  const staging = join(around, stagedFolderName());
  return writingInto(around, async () => {
    // Where no folder stands yet, this very folder is renamed to become the presentation, so it
    // gets an ordinary folder's rights from the start.
    await mkdir(staging, { mode: 0o755 }).catch(async (error: unknown) => {
      // Folders that the system itself fills say so when they take nothing.
      const isThere = isMissingPath(error) && (await pathExists(around));
      throw isThere ? readOnlyFolder(around, error) : error;
    });
    try {
      await writeNewPresentation(staging, shippedRoot, options);
      // The contents have to be on the disk before a rename shows them under their final names;
      // after a power cut those names could otherwise lead to empty files.
      await syncTree(staging);
      if (standing) {
        await publishIntoStandingFolder(staging, target);
      } else {
        await unlessTaken(name, location, () => renameDirectoryToNew(staging, target));
        // The rename changed the parent folder's list of names, which has to reach the disk as
        // well.
        await syncDirectory(location);
      }
    } finally {
      // After a rename there is nothing here any more, which `force` accepts. Otherwise it clears
      // what is left, and a failure to do so doesn't hide the error that led here.
      await rm(staging, { recursive: true, force: true }).catch(() => {});
    }
    return target;
  });
}

async function writeNewPresentation(folder: string, shippedRoot: string, options: CreateOptions): Promise<void> {
  const { theme = { themeKey: DEFAULT_THEME_KEY }, createExampleSlides = false, locale } = options;
  // A given source may come without an example or a table. Its own exampleRoot, when it has one,
  // replaces the undefined that is set first.
  const { exampleRoot, ...source } =
    'themeSource' in theme
      ? { exampleRoot: undefined, ...theme.themeSource }
      : {
          themeRoot: shippedThemeFolder(shippedRoot, theme.themeKey),
          exampleRoot: shippedExampleFolder(shippedRoot, theme.themeKey),
          table: shippedTranslations(shippedRoot),
        };
  const themeKey = basename(source.themeRoot);
  const themeCopy = join(folder, THEMES_FOLDER, themeKey);
  const table = await copyThemeFor(locale, source, themeCopy);
  // Reads the copy, not the source, so the slides are built on the layouts that the presentation
  // really holds.
  const layouts = layoutKeysInOrder(await readTheme(themeCopy));

  const presentation = { id: randomUUID(), themeKey, locale };
  const { jsonText, markdownText } = createExampleSlides
    ? await presentationFromExample(presentation, exampleRoot, table)
    : presentationFromLayouts(presentation, layouts, table);
  // A theme without an example was refused by presentationFromExample just above, so exampleRoot
  // is set here.
  if (createExampleSlides) await copyExampleResources(exampleRoot!, folder);
  await writeFile(join(folder, PRESENTATION_MARKDOWN_FILE), markdownText);
  await writeFile(join(folder, PRESENTATION_FILE), jsonText);
  // Comes last, so that it covers all that was written or copied above.
  await letAuthorWrite(folder);
}

// ——— Publishing

/**
 * Moves everything into a folder that the author has made already. `presentation.velc` comes last: with it the folder
 * becomes a presentation.
 */
async function publishIntoStandingFolder(staging: string, target: string): Promise<void> {
  const last = [PRESENTATION_MARKDOWN_FILE, PRESENTATION_FILE];
  const entries = await readdir(staging, { withFileTypes: true });
  // Names that aren't in `last` give -1 and come first: `themes` is -1, `slides.md` 0 and
  // `presentation.velc` 1.
  entries.sort((a, b) => last.indexOf(a.name) - last.indexOf(b.name));
  // Set before the first move, so that a later call can recognise a move that was cut short, and
  // after the listing, so that the mark isn't moved along.
  await markMoving(staging);

  const moved: string[] = [];
  try {
    for (const entry of entries) {
      const { name } = entry;
      const [from, to] = [join(staging, name), join(target, name)];
      // All the other members must be on the disk under their new names before the file appears
      // that makes the folder a presentation.
      if (name === PRESENTATION_FILE) await syncDirectory(target);
      await unlessTaken(name, target, () =>
        entry.isDirectory() ? renameDirectoryToNew(from, to) : publishFileAtOnce(from, to),
      );
      // Noted only after the move succeeded. A name that was taken belongs to the author and must
      // not be removed in the catch below.
      moved.push(to);
    }
  } catch (error) {
    // Takes back only what this call moved, the latest first. Failures are passed over, so that
    // the author learns why the move itself failed.
    for (const path of moved.reverse()) await rm(path, { recursive: true, force: true }).catch(() => {});
    throw error;
  }
  // Stands outside the try: by now the presentation is complete, and a failed flush no longer
  // takes it apart.
  await syncDirectory(target);
}

/**
 * Something may have taken the name since the location was checked. The move then fails with one
 * of these two codes, and the author is told that the name exists; other errors pass through
 * unchanged.
 */
async function unlessTaken(name: string, folder: string, move: () => Promise<void>): Promise<void> {
  try {
    await move();
  } catch (error) {
    if (!['EEXIST', 'ENOTEMPTY'].includes(errnoCode(error) ?? '')) throw error;
    throw new AuthorError({ code: 'file.exists-in', values: { name, folder } }, { cause: error });
  }
}

// ——— The theme of another presentation

export interface PresentationTheme {
  readonly themeKey: string;
  readonly themeRoot: string;
}

/** The theme that a presentation uses; nothing when the folder holds no presentation. */
export async function presentationThemeOf(
  folder: string,
  signal?: AbortSignal,
): Promise<PresentationTheme | undefined> {
  const state = await presentationFolderState(folder);
  if (state.kind !== 'pair') return undefined;
  // The file's name comes from what was found in the folder, not from PRESENTATION_FILE.
  const jsonPath = join(folder, state.json);
  const { text } = await readStableUtf8FileSnapshot(jsonPath, MAX_TEXT_FILE_BYTES, 'Presentation', {
    requireNonEmpty: true,
  });
  const { record, issues } = await inSlices(
    readPresentationJsonStage({ root: folder, jsonPath, jsonText: text }),
    signal,
  );
  // Only a missing record stops this; issues beside a readable record don't. The author gets the
  // first error's message, or a general one when it has none.
  if (!record) {
    const reason = issues.find(({ severity }) => severity === 'error')?.authorMessage;
    const values = { file: jsonPath, reason: reason ?? ({ code: 'file.pair-unreadable' } as const) };
    throw new AuthorError({ code: 'file.in-file', values });
  }
  try {
    const { themeKey, themeRoot } = await discoverSelectedMaster(folder, record.theme);
    return { themeKey, themeRoot };
  } catch (error) {
    // Only this kind of error is turned into a message for the author; others go on as they are.
    if (!(error instanceof ThemeDiscoveryError)) throw error;
    throw new AuthorError(authorMessageOf(error)!, { cause: error });
  }
}
