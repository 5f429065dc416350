/** The real file system, as the store uses it. */
import {
  closeSync,
  fstat,
  linkSync,
  lstatSync,
  openSync,
  readFile as readFileOf,
  readSync,
  renameSync,
  unlinkSync,
  type BigIntStats,
  type PathLike,
} from 'node:fs';
import { lstat, mkdir, realpath, rm, utimes } from 'node:fs/promises';
import { promisify } from 'node:util';
import { writeFileExclusive } from '../files/durable-writes.ts';
import { FileBytes, readFileBytes, readFileBytesSync } from '../files/file-bytes.ts';
import { syncDirectory } from '../files/flushes.ts';
import { PLAIN_READ } from '../files/stable-reads.ts';
import type { StoreFileSystem } from './types.ts';

const statusSync = (path: PathLike): BigIntStats => lstatSync(path, { bigint: true });

export const storeFileSystem: StoreFileSystem = {
  realpath: (path) => realpath(path),
  lstat: (path) => lstat(path, { bigint: true }),
  readFile: readFileBytes,
  mkdir: async (path, options) => void (await mkdir(path, options)),
  rm,
  writeFileExclusive,
  setTime: (path, time) => utimes(path, time, time),
  fsyncDirectory: syncDirectory,

  lstatSync: statusSync,
  readFileSync: readFileBytesSync,
  renameSync,
  unlinkSync,
  linkSync,
  claimFileSync: (path) => closeSync(openSync(path, 'wx', 0o600)),
  directoryIdentitySync(path) {
    const { dev, ino, birthtimeNs } = statusSync(path);
    return { volume: String(dev), ino: String(ino), born: String(birthtimeNs) };
  },
  holdFileSync(path) {
    const file = openSync(path, PLAIN_READ);
    noteReading(file);
    return {
      stats: () => promisify(fstat)(file, { bigint: true }),
      read: async () => new FileBytes([await promisify(readFileOf)(file)]),
      close: () => closeSync(file),
    };
  },
};

/** So that another instance sees that this one knew its file. Whether it is the right one is found out later. */
function noteReading(file: number): void {
  try {
    readSync(file, Buffer.alloc(1), 0, 1, 0);
  } catch {
    // a folder stands there by now, or the drive is gone
  }
}
