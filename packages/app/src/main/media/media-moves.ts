/**
 * Folders for media, and moves of media files. All moves of one call are checked before the first is made: the slides
 * that show the files follow them together, or not at all.
 */
import { mkdir, readdir, realpath, rename } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { groupedBy } from '@velmora/core/base/data/lists';
import { isHiddenPath, isNormalizedFilePath } from '@velmora/core/base/names/file-paths';
import {
  isGeneratedPicturePath,
  PRESENTATION_GENERATED_DIRECTORY,
  PRESENTATION_MEDIA_DIRECTORY,
} from '@velmora/core/base/names/member-paths';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { asError, errnoCode } from '@velmora/core/messages/caught-errors';
import { writingInto } from '@velmora/storage/files/drive-refusals';
import { publishFileByClaim } from '@velmora/storage/files/durable-writes';
import { entryAt, sameFileIdentity, type FileIdentity } from '@velmora/storage/files/file-identity';
import { syncDirectory } from '@velmora/storage/files/flushes';
import { moveFolder, renameDirectoryToNew, windowsRenameRefusal } from '@velmora/storage/files/folder-moves';
import { folderEntries } from '@velmora/storage/files/folder-paths';
import { containedFolder, FolderPathError } from '@velmora/storage/files/folder-walks';
import { retryRename } from '@velmora/storage/files/retry';
import { mediaEntries, NestedPresentations, topFolderOf } from './media-folders.ts';

// ——— Folders

export async function makeMediaFolder(root: string, path: string): Promise<FileIdentity> {
  const { wouldLeave, notMade } = text.mediaFiles;
  const name = basename(path);
  // The new folder needs a parent inside the presentation: a bare `media` has the dirname `.` and
  // is refused, and so is `themes/set`, whose first segment is not the media folder.
  const isMediaFolder = isNormalizedFilePath(path) && !isHiddenPath(path) && dirname(path) !== '.';
  if (!isMediaFolder || path.split('/', 1)[0] !== PRESENTATION_MEDIA_DIRECTORY) throw new AuthorError(wouldLeave(name));
  // The folder doesn't exist yet, so its parent is what gets checked. For `media/set` the parent
  // is `media` itself, which the guard passes without a look at the disk.
  await new NestedPresentations(root).refuseInside(dirname(path));
  const parent = await holdingFolder(await realpath(root), path, name);
  if (parent === undefined) throw new AuthorError(notMade(name));
  const folder = join(parent, name);
  // Without the recursive option an existing folder makes this fail with EEXIST, and callers see
  // that code.
  await writingInto(root, () => mkdir(folder));
  await syncDirectory(parent);
  const made = await entryAt(folder);
  if (!made) throw new AuthorError(notMade(name));
  return { dev: made.dev, ino: made.ino };
}

/** The folder that the path lies in; nothing when it is missing. */
async function holdingFolder(realRoot: string, path: string, movedName: string): Promise<string | undefined> {
  try {
    // A missing folder gives undefined, so that callers can choose their own sentence. A path that
    // the walk refuses becomes an AuthorError, and other failures pass through unchanged.
    return await containedFolder(realRoot, dirname(path), { listed: true });
  } catch (error) {
    if (!(error instanceof FolderPathError)) throw error;
    throw new AuthorError(text.mediaFiles.wouldLeave(movedName), { cause: error });
  }
}

/** Every file and folder that an operation on these paths reaches, each once and in its first spelling. */
export async function mediaEntriesUnder(
  root: string,
  files: readonly string[],
  folders: readonly string[],
): Promise<{ readonly files: readonly string[]; readonly folders: readonly string[] }> {
  // Keyed without regard to capitals, and the first spelling stays. Folders are walked before the
  // listed files are added, so the spelling on disk wins: after `media/set/a.png` was walked, a
  // listed `media/SET/A.png` adds nothing.
  const found = { file: new Map<string, string>(), folder: new Map<string, string>() };
  const add = (kind: 'file' | 'folder', path: string) => {
    const key = caselessKey(path);
    if (!found[kind].has(key)) found[kind].set(key, path);
  };
  const isThere = async (path: string) => (await entryAt(join(root, path)))?.isDirectory() === true;
  // The top folders are looked up once, and paths below a missing one are dropped. Listed files
  // are not looked up themselves, so one that is gone can still be in the result.
  const standing = new Map<string, boolean>();
  for (const folder of [PRESENTATION_MEDIA_DIRECTORY, PRESENTATION_GENERATED_DIRECTORY]) {
    standing.set(folder, await isThere(folder));
  }
  if (standing.get(PRESENTATION_MEDIA_DIRECTORY)) {
    for (const folder of folders) {
      // A folder that an earlier walk reached is not walked again: after `media/set`, its
      // `media/set/deep` is skipped.
      if (found.folder.has(caselessKey(folder)) || !(await isThere(folder))) continue;
      for await (const { path, kind } of mediaEntries(root, folder)) add(kind, path);
    }
  }
  for (const file of files) {
    const top = isGeneratedPicturePath(file) ? PRESENTATION_GENERATED_DIRECTORY : PRESENTATION_MEDIA_DIRECTORY;
    if (standing.get(top)) add('file', file);
  }
  return { files: [...found.file.values()], folders: [...found.folder.values()] };
}

// ——— Moves

export interface MediaMove {
  readonly from: string;
  readonly to: string;
}

export interface MoveOptions {
  /** Paths that are in use or claimed, whether there is a file or not. */
  readonly taken?: readonly string[];
  /** Called once, when all moves have passed their checks. */
  readonly admit?: () => void;
}

/**
 * With a failure, `done` still holds the moves made before it. They are not undone, so whoever
 * follows the files must handle both fields.
 */
export interface MoveResult {
  readonly done: readonly MediaMove[];
  /** What stopped the others. */
  readonly failure?: Error;
}

export class MediaNameTakenError extends AuthorError {
  readonly taken: string;
  /** The folder inside the media folder; null for that one itself. */
  readonly folder: string | null;

  constructor(path: string) {
    const [taken, parent] = [basename(path), dirname(path)];
    const folder = parent === PRESENTATION_MEDIA_DIRECTORY ? null : basename(parent);
    super(text.mediaFiles.existsIn(taken, folder));
    this.taken = taken;
    this.folder = folder;
  }
}

/** Another program has the file open. It can be moved once that is closed. */
export class MediaHeldError extends AuthorError {}

/**
 * Works in two passes. A refused check throws while nothing has moved; an error during the moves
 * is returned beside those already made. Callers therefore need to handle the rejection and the
 * `failure` field.
 */
export async function moveMediaFiles(
  root: string,
  moves: readonly MediaMove[],
  { taken = [], admit }: MoveOptions = {},
): Promise<MoveResult> {
  if (moves.length === 0) return { done: [] };
  const realRoot = await realpath(root);
  if (!(await entryAt(join(realRoot, PRESENTATION_MEDIA_DIRECTORY)))?.isDirectory()) {
    throw new AuthorError(text.mediaFiles.mediaFolderMissing);
  }
  const nested = new NestedPresentations(realRoot);
  const listings: FolderNamesByKey = new Map();
  // The folders around a taken path are reserved too: `media/new/gone.png` also blocks
  // `media/new`, or a folder moved there would surround a path that is still claimed.
  const reserved = new Set(taken.flatMap(pathAndFoldersAround).map(caselessKey));
  const targets = new Set<string>();
  for (const move of moves) {
    const { from, to } = move;
    // Both ends are checked, but the sentence names the new file name in either case.
    for (const path of [from, to]) await requireHoldingFolder(realRoot, path, basename(to));
    const { directory } = await checkMoveEnds(realRoot, move);
    // A folder that moves must not be a presentation itself, so its own path is checked; for a
    // file, checking the folder around it is enough.
    await nested.refuseInside(directory ? from : dirname(from));
    await nested.refuseInside(dirname(to));
    if (directory) await nested.refuseHolding(from);
    // These checks see the disk as it is before the first move. A chain such as a to b, then b to
    // c is refused, because b still stands when the first pair is checked.
    await checkCaselessNeighbours(realRoot, move, listings);

    const key = caselessKey(to);
    // Two moves of one call can want the same name while the disk shows it free, as neither has
    // been made yet.
    if (targets.has(key)) throw new AuthorError(text.mediaFiles.exists(basename(to)));
    targets.add(key);
    // A change of capitals keeps the key, so a file whose own path is among the taken ones can
    // still be respelled.
    if (key !== caselessKey(from) && reserved.has(key)) throw new MediaNameTakenError(to);
  }
  // Runs outside the try below: if it throws, the call rejects and no file has moved.
  admit?.();

  const done: MediaMove[] = [];
  try {
    for (const move of moves) {
      await moveMediaEntry(realRoot, move);
      done.push(move);
    }
    return { done };
  } catch (error) {
    return { done, failure: asError(error) };
  }
}

function pathAndFoldersAround(path: string): string[] {
  const segments = path.split('/');
  return segments.map((_, index) => segments.slice(0, index + 1).join('/'));
}

async function requireHoldingFolder(realRoot: string, path: string, movedName: string): Promise<void> {
  // The slash demands something below a top folder. For `slides.md`, `topFolderOf` falls back to
  // the media folder, whose prefix is missing, so the path is refused.
  const isMediaPath = isNormalizedFilePath(path) && !isHiddenPath(path) && path.startsWith(`${topFolderOf(path)}/`);
  if (!isMediaPath) throw new AuthorError(text.mediaFiles.wouldLeave(movedName));
  if ((await holdingFolder(realRoot, path, movedName)) !== undefined) return;
  throw new AuthorError(text.mediaFiles.notAFolder(basename(dirname(path))));
}

export interface MoveEnds {
  readonly directory: boolean;
  /** The new path is the old one in another spelling. */
  readonly respelled: boolean;
}

/**
 * Runs in the checking pass and again right before the move, since the disk may have changed in
 * between.
 */
async function checkMoveEnds(root: string, { from, to }: MediaMove): Promise<MoveEnds> {
  const source = await entryAt(join(root, from));
  if (!source?.isFile() && !source?.isDirectory()) throw new AuthorError(text.mediaFiles.gone(basename(from)));
  const directory = source.isDirectory();
  const isSameName = caselessKey(from) === caselessKey(to);
  // The slash keeps neighbours apart: `media/set` can't go to `media/SET/inner`, but it can go to
  // `media/set2`.
  if (directory && !isSameName && caselessKey(to).startsWith(`${caselessKey(from)}/`)) {
    throw new AuthorError(text.mediaFiles.intoItself(basename(from)));
  }
  const target = await entryAt(join(root, to));
  if (!target) return { directory, respelled: false };
  // An entry at the new path is accepted when it is the source itself, as on a disk that ignores
  // capitals, where `A.png` finds `a.png`. A second hard link under an unrelated name is still
  // refused.
  if (!isSameName || !sameFileIdentity(source, target)) throw new MediaNameTakenError(to);
  return { directory, respelled: true };
}

/** The entries of a folder by caseless key. */
type FolderNamesByKey = Map<string, Map<string, string[]>>;

/** On a disk that tells capitals apart two such names could stand side by side, and would clash on the next one. */
async function checkCaselessNeighbours(
  root: string,
  { from, to }: MediaMove,
  listings: FolderNamesByKey = new Map(),
): Promise<void> {
  const folder = dirname(to);
  // Each target folder is listed once per batch, so many moves into one folder don't read it again
  // and again.
  const names = listings.get(folder) ?? groupedBy(await folderEntries(join(root, folder)), caselessKey);
  listings.set(folder, names);
  const source = await entryAt(join(root, from));
  for (const name of names.get(caselessKey(basename(to))) ?? []) {
    const neighbour = await entryAt(join(root, folder, name));
    // The source is found among its own neighbours when just its capitals change, and must not
    // count as a clash. A neighbour that vanished since the listing doesn't count either.
    if (neighbour && !(source && sameFileIdentity(source, neighbour))) throw new MediaNameTakenError(to);
  }
}

/** Makes one move that was checked. */
async function moveMediaEntry(root: string, move: MediaMove): Promise<void> {
  // An unchanged path returns without touching the disk, and the caller still counts it as done.
  if (move.from === move.to) return;
  const { directory, respelled } = await checkMoveEnds(root, move);
  const [from, to] = [join(root, move.from), join(root, move.to)];
  try {
    if (directory) {
      await moveFolder(from, async (movedTo) => {
        // For a respelling the new name already leads to the entry itself, so a plain rename is
        // used. The other ways expect a name that is still free.
        await (respelled ? retryRename(() => rename(from, to)) : renameDirectoryToNew(from, to));
        movedTo(to);
      });
    } else {
      await (respelled ? retryRename(() => rename(from, to)) : publishFileByClaim(from, to));
    }
  } catch (error) {
    // Somebody may take the name after the last check; the author then gets the same error as if
    // the check had found it.
    if (['EEXIST', 'ENOTEMPTY'].includes(errnoCode(error) ?? '')) throw new MediaNameTakenError(move.to);
    throw (await heldRefusal(error, from, directory)) ?? error;
  }
  // The entry leaves one folder and enters another, so both are synced. The Set makes it one sync
  // when they are the same.
  for (const folder of new Set([dirname(from), dirname(to)])) await syncDirectory(folder);
}

// ——— What other programs hold

async function heldRefusal(error: unknown, path: string, directory: boolean): Promise<Error | undefined> {
  if (!windowsRenameRefusal(error)) return undefined;
  const { openElsewhere, folderOpenElsewhere } = text.mediaFiles;
  if (!directory) return new MediaHeldError(openElsewhere(basename(path)), { cause: error });
  const held = await heldEntryUnder(error, path);
  // When the search finds nothing inside, the moved folder itself is named.
  const sentence =
    held?.held === 'file' ? openElsewhere(basename(held.path)) : folderOpenElsewhere(basename(held?.path ?? path));
  return new MediaHeldError(sentence, { cause: error });
}

export interface HeldEntry {
  /** From the folder that was looked through. */
  readonly path: string;
  readonly held: 'file' | 'folder';
}

/** The first entry of a folder that another program has open, after Windows refused to rename the folder. */
export async function heldEntryUnder(
  error: unknown,
  folder: string,
  isHeld: (path: string) => Promise<boolean> = refusesRenaming,
  platform: NodeJS.Platform = process.platform,
): Promise<HeldEntry | undefined> {
  if (!windowsRenameRefusal(error, platform)) return undefined;
  const search = async (below: string): Promise<HeldEntry | undefined> => {
    // A folder that can't be read counts as empty, so the search goes on with its neighbours.
    const entries = await readdir(join(folder, below), { withFileTypes: true }).catch(() => []);
    for (const entry of entries) {
      const path = below === '' ? entry.name : `${below}/${entry.name}`;
      // Links are neither kind here, so the search doesn't follow them out of the folder or round
      // in circles.
      if (!entry.isDirectory() && !entry.isFile()) continue;
      if (await isHeld(join(folder, path))) return { path, held: entry.isDirectory() ? 'folder' : 'file' };
      const inner = entry.isDirectory() ? await search(path) : undefined;
      if (inner) return inner;
    }
    return undefined;
  };
  return search('');
}

/** Windows lets nobody rename what is open, not even to the name that it has. */
async function refusesRenaming(path: string): Promise<boolean> {
  // A rename to the same name changes nothing when it succeeds. Errors other than the Windows
  // refusal count as not held.
  return rename(path, path).then(
    () => false,
    (error: unknown) => windowsRenameRefusal(error),
  );
}

// ——— Where files went

/** A file in a folder that moved has moved as well. */
export function pathAfter(moves: readonly MediaMove[], path: string): string {
  // The first move that fits decides, and its result isn't run through later ones. With
  // `media/set` moved to `media/Album`, `media/set/c.png` keeps its tail `/c.png` and becomes
  // `media/Album/c.png`.
  const key = caselessKey(path);
  for (const { from, to } of moves) {
    const moved = caselessKey(from);
    if (key === moved) return to;
    if (key.startsWith(`${moved}/`)) return to + path.slice(from.length);
  }
  return path;
}
