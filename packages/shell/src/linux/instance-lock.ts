/**
 * One instance per state folder. The first one listens on a socket there; a later one hands it what it was asked to
 * open and ends. A socket whose owner died is taken over.
 */
import { createHash } from 'node:crypto';
import { mkdir, rm, stat } from 'node:fs/promises';
import { createConnection, createServer, type Server, type Socket } from 'node:net';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';

/** A longer path is cut silently, and then all instances would share one name. */
const LONGEST_SOCKET_PATH = 107;
const LOCK_IS_ABANDONED_AFTER = 5000;
const ANSWER_PATIENCE = 10_000;

export class InstanceLock {
  readonly #folder: string;
  #server: Server | undefined;

  constructor(stateFolder: string) {
    this.#folder = stateFolder;
  }

  /** True when this process is the first; false when another one took the record. */
  async take(record: unknown, receive: (record: unknown) => void): Promise<boolean> {
    await mkdir(this.#folder, { recursive: true, mode: 0o700 }).catch((error) => refuseFolder(this.#folder, error));
    const path = await endpoint(this.#folder);
    const making = join(this.#folder, 'instance.lock');
    for (;;) {
      if (await handOver(path, record)) return false;
      if (!(await takeFolder(making))) {
        await wait(20);
        continue;
      }
      try {
        // Somebody may have begun to listen between the first look and the lock.
        if (await handOver(path, record)) return false;
        if (process.platform !== 'win32') await rm(path, { force: true });
        this.#server = await listen(path, receive);
        return true;
      } finally {
        await rm(making, { recursive: true, force: true });
      }
    }
  }

  release(): void {
    this.#server?.close();
    this.#server = undefined;
  }
}

async function endpoint(folder: string): Promise<string> {
  const key = createHash('sha256').update(folder).digest('hex').slice(0, 16);
  if (process.platform === 'win32') return `\\\\.\\pipe\\velmora-${key}`;
  const path = join(folder, 'instance.sock');
  if (Buffer.byteLength(path) < LONGEST_SOCKET_PATH) return path;
  const short = join(tmpdir(), `velmora-${process.getuid?.() ?? 0}`);
  await mkdir(short, { recursive: true, mode: 0o700 });
  const { uid, mode } = await stat(short);
  if (uid !== process.getuid?.() || (mode & 0o077) !== 0) throw new Error(`${short} belongs to somebody else.`);
  return join(short, `${key}.sock`);
}

/** Gives the record to the instance that listens. False when none does. */
function handOver(path: string, record: unknown): Promise<boolean> {
  return new Promise((settle, fail) => {
    const socket = createConnection(path);
    const patience = setTimeout(() => {
      fail(new Error('It is running already, but doesn’t answer.'));
      socket.destroy();
    }, ANSWER_PATIENCE);
    socket.on('connect', () => socket.end(JSON.stringify(record)));
    socket.on('data', () => settle(true)); // the other side says that it has read all
    socket.on('error', () => settle(false));
    socket.on('close', () => {
      clearTimeout(patience);
      settle(false);
    });
  });
}

function listen(path: string, receive: (record: unknown) => void): Promise<Server> {
  const server = createServer({ allowHalfOpen: true }, (socket) => readRecord(socket, receive));
  return new Promise((settle, fail) => {
    server.once('error', fail);
    server.listen(path, () => settle(server));
    server.unref();
  });
}

function readRecord(socket: Socket, receive: (record: unknown) => void): void {
  const pieces: Buffer[] = [];
  socket.on('data', (piece) => pieces.push(piece));
  socket.on('error', () => socket.destroy());
  socket.on('end', () => {
    const record = readJson(Buffer.concat(pieces).toString('utf8'));
    if (record === undefined) {
      socket.destroy(); // a start that died while it spoke, or somebody who only looked whether we are here
      return;
    }
    socket.end('1');
    receive(record);
  });
}

function readJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

async function takeFolder(path: string): Promise<boolean> {
  try {
    await mkdir(path);
    return true;
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EEXIST') refuseFolder(dirname(path), error);
    const made = await stat(path).catch(() => undefined);
    if (made && Date.now() - made.mtimeMs > LOCK_IS_ABANDONED_AFTER) await rm(path, { recursive: true, force: true });
    return false;
  }
}

/** Nobody else holds the lock: this process may not write there, or the disk is full. */
function refuseFolder(folder: string, error: unknown): never {
  const { code, message } = error as NodeJS.ErrnoException;
  throw new Error(`It can’t write in its state folder ${folder} (${code ?? message}).`, { cause: error });
}
