/** What authors do with the files of their media library. Slides follow, and each act is one step of the history. */
import { basename, dirname, extname, join } from 'node:path';
import { compareText } from '@velmora/core/base/data/lists';
import { FolderNames, freeFileName, portableNameFrom } from '@velmora/core/base/names/file-names';
import {
  isGeneratedPicturePath,
  mediaFileType,
  PRESENTATION_MEDIA_DIRECTORY,
} from '@velmora/core/base/names/member-paths';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { type MediaRemovalPolicy, mediaRemoval } from '@velmora/core/edits/media-removal';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { HiddenPages } from '@velmora/shell/desktop-shell';
import { entryAt } from '@velmora/storage/files/file-identity';
import { folderEntries } from '@velmora/storage/files/folder-paths';
import { containedFolder } from '@velmora/storage/files/folder-walks';
import type { ImportedFile } from '../../shared/contracts/media.ts';
import type { DroppedMedia, MediaRow } from '../../shared/contracts/media-library.ts';
import type { EditingSession } from '../runtime/editing-session/session.ts';
import { makeFolder, moveMedia, retireMedia } from './file-changes.ts';
import { failureSentence } from '../windows/failure-words.ts';
import { importFile } from './imports.ts';
import { forgetInventory, mediaInventory } from './inventory.ts';
import { type MediaMove, mediaEntriesUnder } from './media-moves.ts';
import type { FileSizes } from './same-files.ts';
import { unusedMedia } from './unused-media.ts';

export async function renameMedia(session: EditingSession, path: string, typed: string): Promise<string> {
  const extension = extname(path);
  const isFile = mediaFileType(path) !== undefined;
  const name = typed.trim();
  // "Plan v1.2" has no ending: only that of a medium is one.
  const stem = mediaFileType(name) ? name.slice(0, name.length - extname(name).length) : name;
  const wanted = isFile
    ? portableNameFrom(stem, { extension, fallback: mediaFileType(path)!.type })
    : portableNameFrom(name, { fallback: text.mediaFiles.untitledFolder });
  const folder = isGeneratedPicturePath(path) ? PRESENTATION_MEDIA_DIRECTORY : dirname(path);
  const to = `${folder}/${wanted}`;
  if (to !== path) await move(session, [{ from: path, to }], text.mediaFiles.steps.rename);
  return to;
}

export async function moveMediaInto(
  session: EditingSession,
  paths: readonly string[],
  folder: string,
): Promise<readonly string[]> {
  const moves = outermost(paths)
    .filter((path) => dirname(path) !== folder)
    .map((path) => ({ from: path, to: `${folder}/${basename(path)}` }));
  if (moves.length > 0) await move(session, moves, text.mediaFiles.steps.move);
  return moves.map(({ to }) => to);
}

async function move(session: EditingSession, moves: readonly MediaMove[], name: string): Promise<void> {
  const { host } = session;
  await session.changeFiles(async () => ({
    name,
    files: await moveMedia(host, moves),
    rename: (path) => pathAfter(moves, path),
  }));
  forgetInventory(host);
}

/** A file in a folder that moved has moved as well. */
function pathAfter(moves: readonly MediaMove[], path: string): string {
  const key = caselessKey(path);
  for (const { from, to } of moves) {
    const moved = caselessKey(from);
    if (key === moved) return to;
    if (key.startsWith(`${moved}/`)) return to + path.slice(from.length);
  }
  return path;
}

/** Without what lies in a folder that is named too. */
function outermost(paths: readonly string[]): readonly string[] {
  const keys = new Set(paths.map(caselessKey));
  return [...new Set(paths)].filter((path) => {
    const segments = caselessKey(path).split('/');
    return !segments.some((_, index) => index > 0 && keys.has(segments.slice(0, index).join('/')));
  });
}

export async function newMediaFolder(session: EditingSession, inside = PRESENTATION_MEDIA_DIRECTORY): Promise<string> {
  const { host } = session;
  let path = '';
  await session.changeFiles(async () => {
    const isTop = inside === PRESENTATION_MEDIA_DIRECTORY;
    const folder = await containedFolder(host.folder.root, inside, { create: isTop, mode: 0o755 });
    if (folder === undefined) throw new AuthorError(text.mediaFiles.notAFolder(basename(inside)));
    const retired = host.retired.paths.filter((each) => dirname(each) === inside).map((each) => basename(each));
    const names = new FolderNames([...(await folderEntries(folder)), ...retired]);
    path = `${inside}/${freeFileName(names, text.mediaFiles.untitledFolder)}`;
    return { name: text.mediaFiles.steps.newFolder, files: await makeFolder(host, path) };
  });
  forgetInventory(host);
  return path;
}

// Deleting

/** What is about to be deleted, and who would miss it. */
export interface UsedMedia {
  readonly files: readonly MediaRow[];
  /** The folder, when it is one that is deleted. */
  readonly folder: string | null;
  readonly slides: number;
  readonly soundtrack: boolean;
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
    return segments.some((_, index) => named.has(segments.slice(0, index + 1).join('/')));
  });
  const used = covered.filter((row) => row.used);
  if (covered.length + namedFolders.length === 0) return false;
  const removed = used.map(({ file }) => file);
  let policy: MediaRemovalPolicy | undefined = 'leave-placeholders';
  if (used.length > 0) {
    policy = await ask({
      files: used,
      folder: paths.length === 1 ? (namedFolders[0] ?? null) : null,
      slides: new Set(used.flatMap(({ slides }) => slides)).size,
      soundtrack: used.some(({ soundtrack }) => soundtrack),
      placeholders: mediaRemoval(host.core.document, removed, policy).placeholders,
    });
  }
  if (policy === undefined) return false;
  const standing = covered.filter(({ missing }) => !missing).map(({ file }) => file);
  return retire(session, standing, namedFolders, (gone) =>
    mediaRemoval(host.core.document, [...removed, ...gone], policy),
  );
}

/** Files that nobody uses. What came into use meanwhile stays. */
export async function cleanUpMedia(session: EditingSession, paths: readonly string[]): Promise<void> {
  const wanted = new Set(paths.map(caselessKey));
  const unused = (await unusedMedia(session.host)).map(({ file }) => file);
  const named = unused.filter((file) => wanted.has(caselessKey(file)));
  if (named.length > 0) await retire(session, named);
}

async function retire(
  session: EditingSession,
  named: readonly string[],
  namedFolders: readonly string[] = [],
  repair?: (gone: readonly string[]) => ReturnType<typeof mediaRemoval>,
): Promise<boolean> {
  const { host } = session;
  const isDone = await session.changeFiles(async () => {
    const { files, folders } = await mediaEntriesUnder(host.folder.root, named, namedFolders);
    return {
      name: text.mediaFiles.steps.delete,
      files: await retireMedia(host, [...files, ...folders]),
      operation: repair?.(files).operation ?? null,
    };
  });
  forgetInventory(host);
  return isDone;
}

// Adding

export interface CopyOptions {
  readonly folder?: string | undefined;
  /** The folder out of which no link may lead. */
  readonly containmentRoot?: string | undefined;
  readonly hiddenPages?: HiddenPages | undefined;
}

/** Files that were dropped on the library, and whole folders of them. One that can't be used leaves the others alone. */
export async function copyIntoMedia(
  session: EditingSession,
  paths: readonly string[],
  { folder = PRESENTATION_MEDIA_DIRECTORY, containmentRoot, hiddenPages }: CopyOptions = {},
): Promise<DroppedMedia> {
  const { host } = session;
  const files: ImportedFile[] = [];
  const refused: string[] = [];
  const sizes: FileSizes = new Map();
  const below = folder.slice(PRESENTATION_MEDIA_DIRECTORY.length + 1);
  for (const { path, inside } of await droppedFiles(paths)) {
    const place = [below, inside].filter(Boolean).join('/');
    try {
      const reuse = place === '' ? 'anywhere' : 'never';
      files.push(
        await importFile(host, path, {
          folder: place,
          reuse,
          sizes,
          ...(containmentRoot !== undefined && { containmentRoot }),
          ...(hiddenPages && { hiddenPages }),
        }),
      );
    } catch (error) {
      refused.push(failureSentence(error));
    }
  }
  const created = files.flatMap(({ file, created: isNew }) => (isNew ? [file] : []));
  if (created.length > 0) {
    await session.changeFiles(async () => ({
      name: text.mediaFiles.steps.copy,
      files: await retireMedia(host, created, { isThere: true }),
    }));
  }
  forgetInventory(host);
  return { files: files.map(({ file }) => file), refused };
}

/** As many as anybody drops on purpose; a whole disk is none. */
const MOST_DROPPED = 5000;

async function droppedFiles(paths: readonly string[]) {
  const found: { readonly path: string; readonly inside: string }[] = [];
  const open = paths.map((path) => ({ path, inside: '' }));
  for (const { path, inside } of open) {
    const entry = await entryAt(path);
    if (!entry?.isDirectory()) {
      found.push({ path, inside });
    } else {
      const name = portableNameFrom(basename(path), { fallback: text.mediaFiles.untitledFolder });
      const names = (await folderEntries(path)).filter((each) => !each.startsWith('.')).sort(compareText);
      open.push(
        ...names.map((each) => ({ path: join(path, each), inside: inside === '' ? name : `${inside}/${name}` })),
      );
    }
    if (open.length > MOST_DROPPED) throw new RangeError('Too many files were dropped at once');
  }
  return found;
}

/** Everything that uses a file which is missing shows another one instead. */
export async function relinkMedia(session: EditingSession, missing: string, file: string): Promise<void> {
  const nothing = { turn: async () => undefined };
  await session.changeFiles(async () => ({
    name: text.historySteps.relink,
    files: nothing,
    rename: (path) => (caselessKey(path) === caselessKey(missing) ? file : path),
  }));
}
