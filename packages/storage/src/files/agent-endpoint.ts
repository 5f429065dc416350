/**
 * Where the running application takes the requests of other programs. The address follows from the state folder alone, and
 * a record there says that somebody listens, or why nobody does.
 *
 * Nobody logs in: whoever can open the socket may ask. So it stands in a folder that only its owner can enter.
 */
import { createHash } from 'node:crypto';
import { chmod, lstat, mkdir, rm, rmdir } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { readStateFile, writeStateFile } from './state-records.ts';

const RECORD = 'agent-endpoint';

export type EndpointRecord = { readonly endpoint: string } | { readonly failed: string };

/** A longer path is cut silently, and then all applications would share one name. */
const LONGEST_SOCKET_PATH = 103;

export function agentEndpointAddress(stateFolder: string, platform = process.platform): string {
  const key = createHash('sha256').update(stateFolder).digest('hex').slice(0, 16);
  if (platform === 'win32') return `\\\\.\\pipe\\velmora-agent-${key}`;
  const path = join(stateFolder, 'agent', 'agent.sock');
  if (Buffer.byteLength(path) < LONGEST_SOCKET_PATH) return path;
  return join(tmpdir(), `velmora-${process.getuid?.() ?? 0}-${key}`, 'agent.sock');
}

/** Makes the folder in which the socket is to stand, and removes a socket that a killed application left there. */
export async function prepareEndpointFolder(address: string): Promise<void> {
  if (process.platform === 'win32') return;
  const folder = dirname(address);
  await mkdir(folder, { recursive: true, mode: 0o700 });
  await requireOwnFolder(folder);
  await chmod(folder, 0o700);
  await rm(address, { force: true });
}

export async function removeEndpointSocket(address: string): Promise<void> {
  if (process.platform === 'win32') return;
  await rm(address, { force: true });
  await rmdir(dirname(address));
}

/** Whoever asks tells what its author is working on: only the author's own application may hear that. */
export async function requireOwnFolder(folder: string): Promise<void> {
  const found = await lstat(folder);
  if (!found.isDirectory() || found.uid !== process.getuid?.()) {
    throw new Error(`${folder} belongs to somebody else.`);
  }
}

export async function readEndpointRecord(stateFolder: string): Promise<EndpointRecord | undefined> {
  const reading = await readStateFile(recordPath(stateFolder), RECORD);
  if (reading.standing !== 'readable') return undefined;
  const { endpoint, failed } = reading.fields;
  if (typeof endpoint === 'string') return { endpoint };
  return typeof failed === 'string' ? { failed } : undefined;
}

export async function writeEndpointRecord(stateFolder: string, record: EndpointRecord): Promise<void> {
  await writeStateFile(recordPath(stateFolder), RECORD, record);
}

export async function removeEndpointRecord(stateFolder: string): Promise<void> {
  await rm(recordPath(stateFolder), { force: true });
}

const recordPath = (stateFolder: string) => join(stateFolder, 'agent-endpoint.json');
