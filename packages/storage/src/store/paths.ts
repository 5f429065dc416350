/**
 * Where the store keeps what a save needs besides the members themselves.
 *
 * Nothing of it lies in the presentation's folder. Each presentation has a workspace in the state folder, found by the
 * identity of its folder and not by its path: a presentation that is moved or renamed keeps its workspace.
 */
import { readdir } from 'node:fs/promises';
import { basename, dirname, join, parse, relative, resolve, sep } from 'node:path';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE } from '@velmora/core/base/names/member-paths';
import { authored } from '@velmora/core/messages/author-message';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { JOURNAL_FILE, TRANSACTION_FOLDER_PREFIX } from '../constants.ts';
import { sha256 } from '../files/digests.ts';
import { realPathToBe } from '../files/folder-paths.ts';
import { unlessMissing } from '../files/missing-files.ts';
import { retryTransientIo } from '../files/retry.ts';
import { presentationWorkspacesFolder } from '../files/state-folder.ts';
import { PairDiscoveryError, presentationFolderState } from './presentation-folders.ts';
import {
  PresentationFolderChangedError,
  PresentationStoreError,
  type FolderIdentity,
  type PresentationStorePaths,
  type StoreCallOptions,
  type StoreContext,
  type StoreFileSystem,
} from './types.ts';

const PRIVATE_FOLDER = 0o700;

export async function presentationStorePaths(
  { fileSystem, configuredStateDirectory }: StoreContext,
  givenRoot: string,
  { folder, beside }: Pick<StoreCallOptions, 'folder' | 'beside'> = {},
): Promise<PresentationStorePaths> {
  if (typeof givenRoot !== 'string' || givenRoot.trim() === '') {
    throw new TypeError('Composite presentation root must be a non-empty path');
  }
  const root = await retryTransientIo(() => fileSystem.realpath(resolve(givenRoot)));
  const stats = await retryTransientIo(() => fileSystem.lstat(root));
  if (!stats.isDirectory()) {
    const error = new PresentationStoreError(`Presentation root is not a real directory: ${root}`);
    throw authored(error, { code: 'file.location-not-folder', values: { location: root } });
  }
  const identity = fileSystem.directoryIdentitySync(root);
  const name = folderIdentityName(identity);
  if (folder !== undefined && folder !== name) throw new PresentationFolderChangedError(root);

  const workspaces = presentationWorkspacesFolder(await realPathToBe(configuredStateDirectory));
  return { root, ...(await memberPaths(root, beside)), identity, ...workspacePaths(join(workspaces, name)) };
}

/** A program that replaces a file may have moved the old one away just now, so a missing member has a path too. */
async function memberPaths(
  root: string,
  beside: StoreCallOptions['beside'],
): Promise<Pick<PresentationStorePaths, 'json' | 'markdown'>> {
  const state = await presentationFolderState(root, beside);
  if (state.kind === 'many' || state.kind === 'renamed') throw new PairDiscoveryError(root, state);
  const { json = PRESENTATION_FILE, markdown = null } = state.kind === 'pair' ? state : {};
  return { json: join(root, json), markdown: join(root, markdown ?? PRESENTATION_MARKDOWN_FILE) };
}

export function workspacePaths(
  workspace: string,
): Pick<PresentationStorePaths, 'workspace' | 'workspaceKey' | 'journal'> {
  return {
    workspace,
    workspaceKey: sha256(basename(workspace)).slice(0, 32),
    journal: join(workspace, JOURNAL_FILE),
  };
}

export function transactionFolder(
  { workspace }: Pick<PresentationStorePaths, 'workspace'>,
  transaction: string,
): string {
  return join(workspace, TRANSACTION_FOLDER_PREFIX + transaction);
}

// ——— Names of folders

/** Names a folder wherever it is moved on its drive: a presentation's workspace, and the `folder` of store calls. */
export function folderIdentityName({ volume, ino, born }: FolderIdentity): string {
  return `${volume}-${ino}-${born}`;
}

export function readFolderIdentityName(name: string): FolderIdentity | undefined {
  const [, volume, ino, born] = /^(\d+)-(\d+)-(\d+)$/.exec(name) ?? [];
  return volume && ino && born ? { volume, ino, born } : undefined;
}

/**
 * Workspaces of the same folder from when its drive had another number. Drives are numbered anew when the computer
 * starts, and that is when the journal of a power cut is looked for.
 */
export async function earlierWorkspaces({
  identity,
  workspace,
}: Pick<PresentationStorePaths, 'identity' | 'workspace'>): Promise<string[]> {
  if (identity.born === '0') return []; // the drive doesn't tell, and the rest of the identity is given out again
  const workspaces = dirname(workspace);
  return (await namesIn(workspaces))
    .filter((name) => {
      const other = readFolderIdentityName(name);
      return other?.ino === identity.ino && other.born === identity.born && other.volume !== identity.volume;
    })
    .map((name) => join(workspaces, name));
}

/** The names in a folder of the store; none when there is no such folder. */
export async function namesIn(folder: string): Promise<string[]> {
  return (await unlessMissing(() => readdir(folder))) ?? [];
}

// ——— Making folders that survive a crash

/** Makes the state folder. Once per process it is flushed into the folders above it. */
function prepareStateDirectory(context: StoreContext): Promise<string> {
  const { fileSystem, ownership, configuredStateDirectory: configured } = context;
  return ownership.anchors.stateDirectory(configured, async () => {
    let folder = parse(configured).root;
    const above: string[] = [];
    for (const segment of relative(folder, configured).split(sep)) {
      above.push(folder);
      folder = join(folder, segment);
      if (!(await unlessMissing(() => fileSystem.lstat(folder)))) await makeFolder(fileSystem, folder);
    }
    const real = await retryTransientIo(() => fileSystem.realpath(configured));
    for (const each of above) await flushReadableFolder(fileSystem, each);
    return real;
  });
}

/** Makes the workspace, before a save writes anything. */
export async function prepareWorkspace(context: StoreContext, { workspace }: PresentationStorePaths): Promise<void> {
  const { fileSystem, ownership } = context;
  const state = await prepareStateDirectory(context);
  const workspaces = presentationWorkspacesFolder(state);
  if (dirname(workspace) !== workspaces) {
    throw new PresentationStoreError(`The state folder ${state} moved during the save`);
  }
  await retryTransientIo(() => fileSystem.mkdir(workspace, { recursive: true, mode: PRIVATE_FOLDER }));
  await requireRealFolder(fileSystem, workspaces);
  const { dev, ino } = await requireRealFolder(fileSystem, workspace);

  const key = `${dev}:${ino}`;
  if (ownership.anchors.anchoredWorkspace(workspace, key)) return;
  for (const folder of [state, workspaces]) await retryTransientIo(() => fileSystem.fsyncDirectory(folder));
  ownership.anchors.anchorWorkspace(workspace, key);
}

/** Makes the folder of one save. It reaches the disk together with the journal that is put beside it. */
export async function makeTransactionFolder(fileSystem: StoreFileSystem, folder: string): Promise<void> {
  await retryTransientIo(() => fileSystem.mkdir(folder, { mode: PRIVATE_FOLDER }));
}

/** The folder's status; a link or a file in its place is refused. */
export async function requireRealFolder(fileSystem: StoreFileSystem, folder: string) {
  const stats = await retryTransientIo(() => fileSystem.lstat(folder));
  if (!stats.isDirectory()) throw new PresentationStoreError(`${folder} is not a real directory`);
  return stats;
}

async function makeFolder(fileSystem: StoreFileSystem, folder: string): Promise<void> {
  try {
    await retryTransientIo(() => fileSystem.mkdir(folder, { mode: PRIVATE_FOLDER }));
  } catch (error) {
    if (errnoCode(error) !== 'EEXIST') throw error; // another process makes it too
  }
}

/** Folders near the root may be closed to the author. Nothing of ours is new there. */
async function flushReadableFolder(fileSystem: StoreFileSystem, folder: string): Promise<void> {
  try {
    await retryTransientIo(() => fileSystem.fsyncDirectory(folder));
  } catch (error) {
    if (!['EACCES', 'EPERM'].includes(errnoCode(error) ?? '')) throw error;
  }
}
