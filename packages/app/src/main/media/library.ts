/** What authors do with the files of their media library. Slides follow, and each act is one step of the history. */
import { basename, dirname, extname } from 'node:path';
import { freeFileName, portableNameFrom } from '@velmora/core/base/names/file-names';
import {
  isGeneratedPicturePath,
  mediaFileType,
  PRESENTATION_MEDIA_DIRECTORY,
} from '@velmora/core/base/names/member-paths';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { type MediaRemovalPolicy, mediaRemoval } from '@velmora/core/edits/media-removal';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { containedFolder } from '@velmora/storage/files/folder-walks';
import type { MediaRow } from '../../shared/contracts/media-library.ts';
import type { EditingSession } from '../runtime/editing-session/session.ts';
import { makeFolder, moveMedia, retireMedia } from './file-changes.ts';
import { forgetInventory, mediaInventory } from './inventory.ts';
import { takenNames } from './library-copy.ts';
import { type MediaMove, mediaEntriesUnder, pathAfter } from './media-moves.ts';
import { stillUnusedMedia, versionsUses } from './unused-media.ts';

/**
 * Gives a file or folder a new name in its place and returns the resulting path, also when nothing
 * changed. A file keeps its ending whatever was typed: `View.png` for `media/Plan v1.2.jpg` gives
 * `media/View.jpg`.
 */
export async function renameMedia(session: EditingSession, path: string, typed: string): Promise<string> {
  const extension = extname(path);
  const isFile = mediaFileType(path) !== undefined;
  const name = typed.trim();
  // "Plan v1.2" has no ending: only that of a medium is one.
  const stem = mediaFileType(name) ? name.slice(0, name.length - extname(name).length) : name;
  // The fallback serves when the typed text leaves no usable name. Folders have no ending to
  // protect, so their name is taken whole.
  const wanted = isFile
    ? portableNameFrom(stem, { extension, fallback: mediaFileType(path)!.type })
    : portableNameFrom(name, { fallback: text.mediaFiles.untitledFolder });
  // A renamed generated picture moves to the media folder; anything else stays in the folder where
  // it lies.
  const folder = isGeneratedPicturePath(path) ? PRESENTATION_MEDIA_DIRECTORY : dirname(path);
  const to = `${folder}/${wanted}`;
  // An unchanged name adds no step to the history. The comparison is exact, so a change of case
  // alone is still a move.
  if (to !== path) await move(session, [{ from: path, to }], text.mediaFiles.steps.rename);
  return to;
}

/**
 * Returns the new paths of what really moved; anything that lies directly in `folder` already is
 * left out.
 */
export async function moveMediaInto(
  session: EditingSession,
  paths: readonly string[],
  folder: string,
): Promise<readonly string[]> {
  // Moving `media/A` and `media/A/x.jpg` into `media/B` gives one move, to `media/B/A`. Without
  // `outermost` the file would be pulled out of its folder.
  const moves = outermost(paths)
    .filter((path) => dirname(path) !== folder)
    .map((path) => ({ from: path, to: `${folder}/${basename(path)}` }));
  if (moves.length > 0) await move(session, moves, text.mediaFiles.steps.move);
  return moves.map(({ to }) => to);
}

/**
 * Moves files and rewrites the paths that name them as one step, so that undo turns both back
 * together.
 */
async function move(session: EditingSession, moves: readonly MediaMove[], name: string): Promise<void> {
  const { host } = session;
  await session.changeFiles(async () => ({
    name,
    files: await moveMedia(host, moves),
    rename: (path) => pathAfter(moves, path),
  }));
  // The remembered inventory still tells the old paths.
  forgetInventory(host);
}

/** Without what lies in a folder that is named too. */
function outermost(paths: readonly string[]): readonly string[] {
  // Caseless keys, so that a folder covers its files even when the two were spelled differently.
  const keys = new Set(paths.map(caselessKey));
  return [...new Set(paths)].filter((path) => {
    const segments = caselessKey(path).split('/');
    // Tests the proper parents only: for `media/a/b.jpg` these are `media` and `media/a`.
    // Including the whole path would make every entry exclude itself.
    return !segments.some((_, index) => index > 0 && keys.has(segments.slice(0, index).join('/')));
  });
}

/**
 * The name is chosen inside the step, from the names taken at that moment, and handed out through
 * `path`.
 */
export async function newMediaFolder(session: EditingSession, inside = PRESENTATION_MEDIA_DIRECTORY): Promise<string> {
  const { host } = session;
  let path = '';
  await session.changeFiles(async () => {
    const isTop = inside === PRESENTATION_MEDIA_DIRECTORY;
    // Only the media folder itself is created when absent. Any other parent must exist already, or
    // the author gets an error.
    const folder = await containedFolder(host.folder.root, inside, { create: isTop, mode: 0o755 });
    if (folder === undefined) throw new AuthorError(text.mediaFiles.notAFolder(basename(inside)));
    path = `${inside}/${freeFileName(await takenNames(host, inside), text.mediaFiles.untitledFolder)}`;
    return { name: text.mediaFiles.steps.newFolder, files: await makeFolder(host, path) };
  });
  forgetInventory(host);
  return path;
}

// Deleting

/** What is about to be deleted, and who would miss it. */
export interface UsedMedia {
  /**
   * Only the files that slides or saved versions use, not all that would be deleted.
   */
  readonly files: readonly MediaRow[];
  /** The folder, when it is one that is deleted. */
  readonly folder: string | null;
  /**
   * Each slide counts once, however many of the files it shows.
   */
  readonly slides: number;
  readonly soundtrack: boolean;
  /** How many saved versions. */
  readonly versions: number;
  /** How many pictures and videos would leave an empty frame. */
  readonly placeholders: number;
}

/** @param ask asked only when somebody would miss the files; nothing when they shall stay */
export async function deleteMedia(
  session: EditingSession,
  paths: readonly string[],
  ask: (used: UsedMedia) => Promise<MediaRemovalPolicy | undefined>,
): Promise<boolean> {
  const { host } = session;
  const { folders, files } = await mediaInventory(host);
  const named = new Set(paths.map(caselessKey));
  const namedFolders = folders.filter((path) => named.has(caselessKey(path)));
  const covered = files.filter(({ file }) => {
    const segments = caselessKey(file).split('/');
    // Unlike in `outermost`, the whole path counts too: `media/a/b.jpg` is covered by `media`,
    // `media/a` or its own name.
    return segments.some((_, index) => named.has(segments.slice(0, index + 1).join('/')));
  });
  const { used: inVersions } = await versionsUses(host);
  const versionsOf = ({ file }: MediaRow) => inVersions.get(caselessKey(file)) ?? [];
  // A file that just a saved version shows is also reason to ask.
  const used = covered.filter((row) => row.used || versionsOf(row).length > 0);
  if (covered.length + namedFolders.length === 0) return false;
  const removed = used.map(({ file }) => file);
  // Applies when nobody has to be asked. It is also the policy under which the placeholders for
  // the question are counted, as `ask` hasn't answered yet.
  let policy: MediaRemovalPolicy | undefined = 'leave-placeholders';
  if (used.length > 0) {
    policy = await ask({
      files: used,
      folder: paths.length === 1 ? (namedFolders[0] ?? null) : null,
      slides: new Set(used.flatMap(({ slides }) => slides)).size,
      soundtrack: used.some(({ soundtrack }) => soundtrack),
      versions: new Set(used.flatMap(versionsOf)).size,
      placeholders: mediaRemoval(host.core.document, removed, policy).placeholders,
    });
  }
  if (policy === undefined) return false;
  // Missing files can't be retired, but they remain in `removed`, so the slides that name them are
  // still repaired.
  const standing = covered.filter(({ missing }) => !missing).map(({ file }) => file);
  // `gone` adds the files found when the step runs, which may include some that came into a folder
  // while the author was deciding.
  return retire(session, standing, namedFolders, (gone) =>
    mediaRemoval(host.core.document, [...removed, ...gone], policy),
  );
}

/** Files that nobody uses. What came into use meanwhile stays. */
export async function cleanUpMedia(session: EditingSession, paths: readonly string[]): Promise<void> {
  // The list may be older than the latest edits, so it is checked again right before deleting.
  const unused = await stillUnusedMedia(session.host, paths);
  if (unused.length > 0) await retire(session, unused);
}

/**
 * Retires files and folders as one step, with the slides' repair where `repair` is given; without
 * it the operation is null. Returns false when `changeFiles` yields no step.
 */
async function retire(
  session: EditingSession,
  named: readonly string[],
  namedFolders: readonly string[] = [],
  repair?: (gone: readonly string[]) => ReturnType<typeof mediaRemoval>,
): Promise<boolean> {
  const { host } = session;
  const step = await session.changeFiles(async () => {
    const { files, folders } = await mediaEntriesUnder(host.folder.root, named, namedFolders);
    return {
      name: text.mediaFiles.steps.delete,
      files: await retireMedia(host, [...files, ...folders]),
      operation: repair?.(files).operation ?? null,
    };
  });
  forgetInventory(host);
  return step !== undefined;
}

// Missing files

/** Everything that uses a file which is missing shows another one instead. */
export async function relinkMedia(session: EditingSession, missing: string, file: string): Promise<void> {
  // The step touches no file, so there is nothing to turn on undo or redo; only the paths in the
  // slides change.
  const nothing = { turn: async () => undefined };
  await session.changeFiles(async () => ({
    name: text.historySteps.relink,
    files: nothing,
    // Compared caselessly, so that a use spelled in other case is relinked too.
    rename: (path) => (caselessKey(path) === caselessKey(missing) ? file : path),
  }));
}
