/**
 * Changes of media files that undo turns back. Other programs may touch the files at any moment, so each turn looks
 * whether they are still the same ones; a step that no longer fits is given up with a sentence, and earlier ones go on.
 */
import { rmdir } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { errnoCode, errorMessage } from '@velmora/core/messages/caught-errors';
import { driveRefusal } from '@velmora/storage/files/drive-refusals';
import { entryAt, sameFileIdentity } from '@velmora/storage/files/file-identity';
import { folderEntries } from '@velmora/storage/files/folder-paths';
import type { DocumentHost } from '../documents/document-host.ts';
import { type Direction, type FileChange, StepRetiredError } from '../history/session-history.ts';
import { makeMediaFolder, MediaHeldError, type MediaMove, MediaNameTakenError, moveMediaFiles } from './media-moves.ts';
import { moveInVersions } from './moves-in-versions.ts';
import type { IdentifiedFile } from './retired-media.ts';

class MediaStepRetiredError extends StepRetiredError {
  constructor(direction: Direction, cause: string, name: string, folder: string | null = null) {
    super(text.mediaFiles.stepRetired(direction, cause, name, folder));
  }
}

/** What stands at the paths now. What is gone isn't in it. */
export async function identified(root: string, paths: readonly string[]): Promise<readonly IdentifiedFile[]> {
  const files: IdentifiedFile[] = [];
  for (const path of paths) {
    const entry = await entryAt(join(root, path));
    if (entry) files.push({ path, identity: { dev: entry.dev, ino: entry.ino } });
  }
  return files;
}

async function requireSame(root: string, files: readonly IdentifiedFile[], direction: Direction): Promise<void> {
  for (const { path, identity } of files) {
    const entry = await entryAt(join(root, path));
    if (!entry) throw new MediaStepRetiredError(direction, 'gone', basename(path));
    if (!sameFileIdentity(entry, identity)) throw new MediaStepRetiredError(direction, 'changed', basename(path));
  }
}

// Moves

/**
 * All of them, or none. The slides on disk show none of these files until the presentation is saved, which is done as soon
 * as the step stands that the move is a part of.
 */
async function moveTogether(host: DocumentHost, moves: readonly MediaMove[]): Promise<void> {
  const { root } = host.folder;
  const { taken, retired: deleted, claim, vacate } = host.fileTurn();
  try {
    await host.unsavedMoves.add(moves);
    const { done, failure } = await moveMediaFiles(root, moves, { taken: [...taken, ...deleted] });
    if (failure) {
      await moveMediaFiles(root, reversed(done));
      throw failure;
    }
  } catch (error) {
    await host.unsavedMoves.forget(moves).catch(() => undefined); // why the files stay where they are matters more
    throw driveRefusal(error, root) ?? error;
  }
  claim(moves.map(({ to }) => to));
  vacate(moves.map(({ from }) => from));
  await moveInVersions(root, moves);
  // A save that fails is tried again, and a presentation that closes is saved anyway.
  void host.lane.unscoped(() => host.save({ autosave: true })).catch(() => undefined);
}

const reversed = (moves: readonly MediaMove[]): readonly MediaMove[] =>
  moves.toReversed().map(({ from, to }) => ({ from: to, to: from }));

export async function moveMedia(host: DocumentHost, moves: readonly MediaMove[]): Promise<FileChange> {
  await moveTogether(host, moves);
  let now = moves;
  let files = await identified(
    host.folder.root,
    moves.map(({ to }) => to),
  );
  return {
    async turn(direction) {
      const { root } = host.folder;
      await requireSame(root, files, direction);
      const back = reversed(now);
      try {
        await moveTogether(host, back);
      } catch (error) {
        if (error instanceof MediaHeldError) throw error; // it can be turned once the other program is closed
        throw retired(error, direction);
      }
      now = back;
      files = await identified(
        root,
        back.map(({ to }) => to),
      );
    },
  };
}

function retired(error: unknown, direction: Direction): MediaStepRetiredError {
  if (!(error instanceof MediaNameTakenError))
    return new MediaStepRetiredError(direction, 'failed', errorMessage(error));
  return new MediaStepRetiredError(direction, 'exists', error.taken, error.folder);
}

// Deleted and copied files

/** @param isThere whether the files were just added; otherwise they are deleted now */
export async function retireMedia(
  { folder, retired: set }: DocumentHost,
  paths: readonly string[],
  { isThere = false } = {},
): Promise<FileChange> {
  const files = await identified(folder.root, paths);
  let isRetired = !isThere;
  if (isRetired) set.retire(files);
  return {
    async turn(direction) {
      await requireSame(folder.root, files, direction);
      if (isRetired) set.restore(files);
      else set.retire(files);
      isRetired = !isRetired;
    },
  };
}

// Folders

export async function makeFolder({ folder }: DocumentHost, path: string): Promise<FileChange> {
  let made: IdentifiedFile | undefined = { path, identity: await makeMediaFolder(folder.root, path) };
  return {
    async turn(direction) {
      const { root } = folder;
      if (!made) {
        try {
          made = { path, identity: await makeMediaFolder(root, path) };
        } catch (error) {
          throw retired(errnoCode(error) === 'EEXIST' ? new MediaNameTakenError(path) : error, direction);
        }
        return;
      }
      await requireSame(root, [made], direction);
      const isEmpty = (await folderEntries(join(root, path))).length === 0;
      if (!isEmpty) throw new MediaStepRetiredError(direction, 'not-empty', basename(path));
      await rmdir(join(root, path));
      made = undefined;
    },
  };
}
