/**
 * Sockets by which a saving process shows that it lives. Nothing is ever said over them: the system closes them when
 * the process ends, however it ends, and whoever gets a connection knows that it hasn't.
 */
import { randomBytes } from 'node:crypto';
import { lstat, mkdir } from 'node:fs/promises';
import { connect, createServer } from 'node:net';
import { basename, dirname, join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { errnoCode, isMissingPath } from '@velmora/core/messages/caught-errors';
import { namesIn } from './paths.ts';
import {
  PresentationStoreError,
  type EndpointProbe,
  type PresentationStorePaths,
  type TransactionEndpoint,
  type TransactionOwnership,
} from './types.ts';

const WINDOWS_PIPES = '\\\\.\\pipe\\';
/** macOS takes no more, Linux four more. Node.js 20 cuts a longer path without a word, and all saves would share it. */
const LONGEST_SOCKET_PATH = 103;
const SUFFIX = /^[0-9a-f]{8}$/;
const BIND_ATTEMPTS = 8;
const PROBE_TIMEOUT = 2000;

export type WorkspaceNames = Pick<PresentationStorePaths, 'workspace' | 'workspaceKey'>;

interface EndpointPlace {
  readonly folder: string;
  /** Begins the names of all endpoints of the workspace, and of no others. */
  readonly prefix: string;
}

/** The workspace itself, where the path is short enough; a folder near the root otherwise. */
export function endpointPlace(
  { workspace, workspaceKey }: WorkspaceNames,
  platform: NodeJS.Platform = process.platform,
): EndpointPlace {
  if (platform === 'win32') return { folder: WINDOWS_PIPES, prefix: `velmora-${workspaceKey}-` };
  const near = { folder: workspace, prefix: 'owner-' };
  const length = Buffer.byteLength(join(workspace, `${near.prefix}01234567`));
  if (length <= LONGEST_SOCKET_PATH) return near;
  return { folder: `/tmp/velmora-${process.getuid?.()}`, prefix: `${workspaceKey}-` };
}

/** Opens an endpoint of the workspace, which must exist. */
export async function bindTransactionEndpoint(
  ownership: TransactionOwnership,
  paths: WorkspaceNames,
): Promise<TransactionEndpoint> {
  const { folder, prefix } = endpointPlace(paths);
  if (folder !== WINDOWS_PIPES && folder !== paths.workspace) await makePrivateFolder(folder);
  for (let attempt = 1; ; attempt++) {
    try {
      return await ownership.bind(join(folder, prefix + randomBytes(4).toString('hex')));
    } catch (error) {
      if (attempt === BIND_ATTEMPTS || !['EADDRINUSE', 'EEXIST'].includes(errnoCode(error) ?? '')) throw error;
    }
  }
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

/** Whether an endpoint of the workspace belongs to a living process, or may do so. */
export async function someEndpointLives(ownership: TransactionOwnership, paths: WorkspaceNames): Promise<boolean> {
  const { folder, prefix } = endpointPlace(paths);
  const endpoints = (await namesIn(folder)).filter((name) => isEndpointName(name, prefix));
  const probes = await sideBySide(endpoints, (name) => ownership.probe(join(folder, name)));
  return probes.some((probe) => probe !== 'dead');
}

/** The file that an endpoint of this workspace leaves behind when its process is killed; pipes leave none. */
export function leftEndpointFile(paths: WorkspaceNames, endpoint: string): string | undefined {
  const { folder, prefix } = endpointPlace(paths);
  const isOurs = folder !== WINDOWS_PIPES && dirname(endpoint) === folder && isEndpointName(basename(endpoint), prefix);
  return isOurs ? endpoint : undefined;
}

function isEndpointName(name: string, prefix: string): boolean {
  return name.startsWith(prefix) && SUFFIX.test(name.slice(prefix.length));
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
