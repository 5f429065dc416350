/** Brings the folder watcher's reports to the document host: in order, one at a time, and joined while one is at work. */
import { lstat } from 'node:fs/promises';
import { sideBySide } from '@velmora/core/base/async';
import { nsFileFingerprint } from '@velmora/storage/files/file-identity';
import { type FolderBatch, FolderWatcher, type FolderWatcherOptions } from './folder-watcher.ts';

export type WatcherFactory = (options: FolderWatcherOptions) => Pick<FolderWatcher, 'prepare' | 'close'>;

export class DiskDelivery {
  readonly #makeWatcher: WatcherFactory;
  readonly #report: (error: unknown) => void;
  #watcher: ReturnType<WatcherFactory> | undefined;
  #target: ((batch: FolderBatch) => Promise<unknown>) | undefined;
  #waiting: FolderBatch | undefined;
  #isApplying = false;
  #isClosed = false;

  constructor(report: (error: unknown) => void, makeWatcher: WatcherFactory = (given) => new FolderWatcher(given)) {
    this.#report = report;
    this.#makeWatcher = makeWatcher;
  }

  /** Watches this folder from now on, and no other. */
  async watch(root: string): Promise<void> {
    const old = this.#watcher;
    const watcher = this.#makeWatcher({
      root,
      onBatch: (batch) => {
        if (this.#watcher === watcher) this.#deliver(batch);
      },
      onError: this.#report,
      onDeliveryError: this.#report,
    });
    this.#watcher = watcher;
    await old?.close().catch(this.#report);
    await watcher.prepare();
  }

  /** What was reported until now is applied first. */
  stands(target: (batch: FolderBatch) => Promise<unknown>): void {
    this.#target = target;
    if (this.#waiting) void this.#apply();
  }

  async close(): Promise<void> {
    this.#isClosed = true;
    await this.#watcher?.close();
  }

  #deliver(batch: FolderBatch): void {
    this.#waiting = this.#waiting ? joinedBatch(this.#waiting, batch) : batch;
    if (this.#target && !this.#isApplying) void this.#apply();
  }

  async #apply(): Promise<void> {
    this.#isApplying = true;
    for (let batch = this.#waiting; batch && !this.#isClosed; batch = this.#waiting) {
      this.#waiting = undefined;
      await this.#target!(batch).catch(this.#report);
    }
    this.#isApplying = false;
  }
}

function joinedBatch(a: FolderBatch, b: FolderBatch): FolderBatch {
  return {
    pair: a.pair || b.pair,
    dependencies: [...new Set([...a.dependencies, ...b.dependencies])],
    versions: a.versions || b.versions,
  };
}

/** Tells which files really changed since they were last asked about: many programs touch files without changing them. */
export class FileFingerprintFilter {
  readonly #known = new Map<string, string>();

  async changed(paths: readonly string[]): Promise<string[]> {
    const isChanged = await sideBySide(paths, async (path) => {
      const stats = await lstat(path, { bigint: true }).catch(() => undefined);
      if (!stats?.isFile()) {
        this.#known.delete(path);
        return true;
      }
      const fingerprint = nsFileFingerprint(stats);
      const isSame = this.#known.get(path) === fingerprint;
      this.#known.set(path, fingerprint);
      return !isSame;
    });
    return paths.filter((_, index) => isChanged[index]);
  }
}
