/**
 * Removing workspaces that no presentation needs any more, once when the application starts.
 *
 * That a folder's identity leads nowhere proves little: drives are unplugged, and their numbers pass to others. So only
 * empty workspaces go. A journal waits for its drive to come back, and agent chats are the author's.
 */
import { realpath, rmdir } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { entryAt } from '../files/file-identity.ts';
import { syncDirectory } from '../files/flushes.ts';
import { presentationWorkspacesFolder } from '../files/state-folder.ts';
import { storeFileSystem } from './file-system.ts';
import { processOwnership } from './journal-owner.ts';
import { namesIn, readFolderIdentityName, workspacePaths } from './paths.ts';
import { removeAbandonedTransactions } from './recovery.ts';
import { removeDeadEndpoints } from './transaction-endpoints.ts';
import { PresentationStoreError, type FolderIdentity } from './types.ts';

/** Tells, for each identity, whether its presentation is gone. */
export type WorkspaceJudge = (identities: readonly FolderIdentity[]) => Promise<readonly ('gone' | 'kept')[]>;

export async function pruneWorkspaces(stateDirectory: string, judge: WorkspaceJudge): Promise<void> {
  const folder = presentationWorkspacesFolder(stateDirectory);
  const entry = await entryAt(folder);
  if (!entry) return;
  if (!entry.isDirectory() || (await realpath(folder)) !== join(await realpath(stateDirectory), basename(folder))) {
    throw new PresentationStoreError(`${folder} is not the state folder's own`);
  }
  const names = (await namesIn(folder)).filter((name) => readFolderIdentityName(name));
  if (names.length === 0) return;
  const standings = await judge(names.map((name) => readFolderIdentityName(name)!));

  let hasRemoved = false;
  for (const name of names.filter((_, index) => standings[index] === 'gone')) {
    const workspace = join(folder, name);
    const paths = workspacePaths(workspace);
    await removeAbandonedTransactions(OWN, paths);
    await removeDeadEndpoints(OWN, paths);
    hasRemoved = (await removeIfEmpty(workspace)) || hasRemoved;
  }
  if (hasRemoved) await syncDirectory(folder);
}

const OWN = { fileSystem: storeFileSystem, ownership: processOwnership };

async function removeIfEmpty(folder: string): Promise<boolean> {
  try {
    await rmdir(folder);
    return true;
  } catch (error) {
    if (['ENOTEMPTY', 'EEXIST', 'ENOENT'].includes(errnoCode(error) ?? '')) return false;
    throw error;
  }
}
