/**
 * Sockets by which a saving process shows that it lives. Nothing is ever said over them: the system closes them when
 * the process ends, however it ends, and whoever gets a connection knows that it hasn't.
 */
import { lstat, mkdir } from 'node:fs/promises';
import { connect, createServer } from 'node:net';
import { dirname, join } from 'node:path';
import { errnoCode, isMissingPath } from '@velmora/core/messages/caught-errors';
import { namesIn } from './paths.ts';
import {
  PresentationStoreError,
  type EndpointProbe,
  type PresentationStorePaths,
  type StoreContext,
  type TransactionEndpoint,
} from './types.ts';

/** macOS takes no more, Linux four more. Node.js 20 cuts a longer path without a word, and all saves would share it. */
const LONGEST_SOCKET_PATH = 103;
const PROBE_TIMEOUT = 2000;
const ENDPOINT_PREFIX = 'owner-';

type WorkspaceNames = Pick<PresentationStorePaths, 'workspace' | 'workspaceKey'>;

/**
 * The endpoint of a transaction: in the workspace, or in a folder near the root when that path is too long. Anybody who
 * finds the transaction's folder knows by its name whom to ask.
 */
export function transactionEndpointName(
  { workspace, workspaceKey }: WorkspaceNames,
  transaction: string,
  platform: NodeJS.Platform = process.platform,
): string {
  const suffix = transaction.slice(0, 8); // as random as the whole
  if (platform === 'win32') return `\\\\.\\pipe\\velmora-${workspaceKey}-${suffix}`;
  const near = join(workspace, ENDPOINT_PREFIX + suffix);
  if (Buffer.byteLength(near) <= LONGEST_SOCKET_PATH) return near;
  return `/tmp/velmora-${process.getuid?.()}/${workspaceKey}-${suffix}`;
}

/** Opens the endpoint of a new transaction. Its workspace must exist, and its own folder is made afterwards. */
export async function bindTransactionEndpoint(
  { ownership }: StoreContext,
  paths: WorkspaceNames,
  transaction: string,
): Promise<TransactionEndpoint> {
  const name = transactionEndpointName(paths, transaction);
  if (process.platform !== 'win32' && dirname(name) !== paths.workspace) await makePrivateFolder(dirname(name));
  return ownership.bind(name);
}

/** Everybody may write beside this folder, so it must prove to be ours. */
async function makePrivateFolder(folder: string): Promise<void> {
  await mkdir(folder, { mode: 0o700 }).catch((error: unknown) => {
    if (errnoCode(error) !== 'EEXIST') throw error;
  });
  const stats = await lstat(folder);
  if (!stats.isDirectory() || stats.uid !== process.getuid?.() || (stats.mode & 0o077) !== 0) {
    throw new PresentationStoreError(`${folder} is not a private directory`);
  }
}

/** Removes the file that a socket leaves behind when its process is killed. Pipes leave none. */
export async function removeLeftEndpoint(
  { fileSystem }: Pick<StoreContext, 'fileSystem'>,
  paths: WorkspaceNames,
  transaction: string,
): Promise<void> {
  if (process.platform === 'win32') return;
  await fileSystem.rm(transactionEndpointName(paths, transaction), { force: true }).catch(() => {});
}

/**
 * The same for saves that were killed before they made their folder. A socket answers only a moment after its file is
 * there, so this is for workspaces in which nobody saves.
 */
export async function removeDeadEndpoints(
  { fileSystem, ownership }: Pick<StoreContext, 'fileSystem' | 'ownership'>,
  { workspace }: Pick<WorkspaceNames, 'workspace'>,
): Promise<void> {
  const endpoints = (await namesIn(workspace)).filter((name) => name.startsWith(ENDPOINT_PREFIX));
  for (const path of endpoints.map((name) => join(workspace, name))) {
    if ((await ownership.probe(path)) === 'dead') await fileSystem.rm(path, { force: true });
  }
}

export async function openEndpoint(name: string): Promise<TransactionEndpoint> {
  const server = createServer((socket) => socket.destroy());
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(name, resolve);
  });
  server.unref();
  server.on('error', () => {}); // a visitor that failed
  return { name, close: () => new Promise((resolve) => void server.close(() => resolve())) };
}

export function probeEndpoint(name: string): Promise<EndpointProbe> {
  return new Promise((resolve) => {
    const socket = connect(name);
    const answer = (probe: EndpointProbe) => {
      socket.destroy();
      resolve(probe);
    };
    socket.once('connect', () => answer('accepts'));
    socket.once('error', (error) => {
      const isDead = errnoCode(error) === 'ECONNREFUSED' || isMissingPath(error);
      // Only a living process has a queue that can be full.
      answer(isDead ? 'dead' : errnoCode(error) === 'EAGAIN' ? 'accepts' : 'indeterminate');
    });
    socket.setTimeout(PROBE_TIMEOUT, () => answer('indeterminate'));
  });
}
