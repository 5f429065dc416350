/**
 * Folders that belong to one run of the application: scratch files that nobody needs afterwards, and caches that the
 * next run may still use. Each run has a folder of its own, so a crash leaves nothing that another run takes for its
 * own work; the next one clears up.
 */
import { randomUUID } from 'node:crypto';
import type { Dirent } from 'node:fs';
import { mkdir, mkdtemp, readdir, readFile, rename, rm, rmdir, stat, utimes, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { domainHash } from '@velmora/core/base/digests';
import { isStagedName, stagedFileName } from '@velmora/storage/files/staged-names';

export class ScratchFolders {
  readonly #root: string;
  readonly #runName: string;

  constructor(root: string, runName: string = randomUUID()) {
    this.#root = root;
    this.#runName = runName;
  }

  /** This run's folder, which may not be there yet. */
  get folder(): string {
    return join(this.#root, this.#runName);
  }

  /** Makes a new folder whose name begins with the prefix. */
  async temporary(prefix: string): Promise<string> {
    await mkdir(this.folder, { recursive: true, mode: 0o700 });
    return mkdtemp(join(this.folder, prefix));
  }

  /** Removes what earlier runs left. Nothing depends on it, so failures are only told. */
  async removeEarlier(onError: (error: unknown) => void): Promise<void> {
    const others = (await entriesOf(this.#root)).filter(({ name }) => name !== this.#runName);
    await sideBySide(others, ({ name }) => rm(join(this.#root, name), { recursive: true, force: true }).catch(onError));
  }
}

/** Files under keys, in a folder that may be unknown: then nothing is kept. Its failures never stop anybody. */
export class RunCacheFolder {
  readonly #folder: string | null;
  readonly #domain: string;

  constructor(folder: string | null, domain: string) {
    this.#folder = folder;
    this.#domain = domain;
  }

  fileName(key: string, extension: string): string {
    return `${domainHash(this.#domain, [key])}.${extension}`;
  }

  async read(key: string, extension: string): Promise<Uint8Array | null> {
    return this.#folder === null ? null : readUsedFile(join(this.#folder, this.fileName(key, extension)));
  }

  /** Tells whether the bytes are kept now. */
  async write(key: string, extension: string, bytes: Uint8Array): Promise<boolean> {
    if (this.#folder === null) return false;
    const staged = join(this.#folder, stagedFileName());
    try {
      await writeFile(staged, bytes, { mode: 0o600, flag: 'wx' });
      await rename(staged, join(this.#folder, this.fileName(key, extension)));
      return true;
    } catch {
      await rm(staged, { force: true }).catch(() => {}); // the next run removes it
      return false;
    }
  }
}

export interface CachedFile {
  readonly bytes: Uint8Array;
  /** Whether an earlier run made it. */
  readonly earlier: boolean;
}

/** A cache that starts with what earlier runs left, as far as it fits the budget in bytes. */
export class RunCache {
  readonly #own: Promise<RunCacheFolder>;
  readonly #earlier: Promise<ReadonlyMap<string, string>>;

  constructor(root: string, runName: string, domain: string, budget: number) {
    const pruned = pruneEarlierRuns(root, runName, budget).catch(() => undefined);
    this.#own = pruned.then((files) => new RunCacheFolder(files ? join(root, runName) : null, domain));
    this.#earlier = pruned.then((files) => files ?? new Map());
  }

  async read(key: string, extension: string): Promise<CachedFile | null> {
    const own = await this.#own;
    const bytes = await own.read(key, extension);
    if (bytes) return { bytes, earlier: false };
    const path = (await this.#earlier).get(own.fileName(key, extension));
    const left = path === undefined ? null : await readUsedFile(path);
    return left && { bytes: left, earlier: true };
  }

  async write(key: string, extension: string, bytes: Uint8Array): Promise<boolean> {
    return (await this.#own).write(key, extension, bytes);
  }
}

interface KeptFile {
  readonly name: string;
  readonly run: string;
  readonly path: string;
  readonly size: number;
  readonly used: number;
}

/**
 * Clears up after earlier runs and gives what is left of them, by file name. Of several files of one name this run's
 * own stays, or else the one used last; then those go that weren't used for longest, until the rest fits the budget.
 */
async function pruneEarlierRuns(root: string, runName: string, budget: number): Promise<ReadonlyMap<string, string>> {
  await mkdir(join(root, runName), { recursive: true, mode: 0o700 });
  const entries = await entriesOf(root);
  const loose = entries.filter((entry) => !entry.isDirectory());
  for (const { name } of loose) void removeFile(join(root, name));

  const runs = entries.filter((entry) => entry.isDirectory()).map(({ name }) => name);
  const files = (await sideBySide(runs, (run) => keptFiles(root, run, run === runName))).flat();
  const isBetter = (a: KeptFile, b: KeptFile) =>
    (a.run === runName) !== (b.run === runName) ? a.run === runName : a.used > b.used;

  const kept = new Map<string, KeptFile>();
  const dropped: KeptFile[] = [];
  for (const file of files) {
    const other = kept.get(file.name);
    if (other && !isBetter(file, other)) dropped.push(file);
    else {
      if (other) dropped.push(other);
      kept.set(file.name, file);
    }
  }

  let room = budget;
  for (const file of [...kept.values()].sort((a, b) => b.used - a.used)) {
    room -= file.size;
    if (room >= 0 || file.run === runName) continue;
    kept.delete(file.name);
    dropped.push(file);
  }
  await sideBySide(dropped, ({ path }) => removeFile(path));
  const others = runs.filter((run) => run !== runName);
  await sideBySide(others, (run) => rmdir(join(root, run)).catch(() => {})); // one that still holds files stays

  const earlier = [...kept.values()].filter(({ run }) => run !== runName);
  return new Map(earlier.map(({ name, path }) => [name, path]));
}

/** The files of a run. What a crashed run was writing, and what is no file, goes; this run may be writing already. */
async function keptFiles(root: string, run: string, isOwn: boolean): Promise<KeptFile[]> {
  const entries = await entriesOf(join(root, run));
  const isKept = (entry: Dirent) => entry.isFile() && !isStagedName(entry.name);
  const others = isOwn ? [] : entries.filter((entry) => !isKept(entry));
  await sideBySide(others, ({ name }) => removeFile(join(root, run, name)));

  const files = await sideBySide(entries.filter(isKept), async ({ name }): Promise<KeptFile[]> => {
    const path = join(root, run, name);
    const stats = await stat(path).catch(() => undefined);
    return stats ? [{ name, run, path, size: stats.size, used: stats.mtimeMs }] : [];
  });
  return files.flat();
}

/** Reading a file counts as using it. */
async function readUsedFile(path: string): Promise<Uint8Array | null> {
  try {
    const bytes = await readFile(path);
    const now = new Date();
    await utimes(path, now, now).catch(() => {});
    return bytes;
  } catch {
    return null;
  }
}

/** An unreadable folder counts as empty. */
function entriesOf(folder: string): Promise<Dirent[]> {
  return readdir(folder, { withFileTypes: true }).catch(() => []);
}

function removeFile(path: string): Promise<void> {
  return rm(path, { recursive: true, force: true }).catch(() => {}); // the next run tries again
}
