/**
 * Brings the folder watcher's reports to the document host: in order, one at a time, and joined while one is at work.
 *
 * Not every change is reported. Systems watch only so many folders, and none tells what other computers write on a
 * network drive, or that a drive is ejected. There the presentation's two files are looked at every few seconds.
 */
import { lstat } from 'node:fs/promises';
import { join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE } from '@velmora/core/base/names/member-paths';
import { nsFileFingerprint } from '@velmora/storage/files/file-identity';
import { isNetworkDrive, isOtherDrive } from '@velmora/storage/files/volumes';
import { type FolderBatch, FolderWatcher, type FolderWatcherOptions } from './folder-watcher.ts';

const LOOK_EVERY = 2000;

export type WatcherFactory = (options: FolderWatcherOptions) => Pick<FolderWatcher, 'prepare' | 'close'>;

export class DiskDelivery {
  readonly #makeWatcher: WatcherFactory;
  readonly #report: (error: unknown) => void;
  #watcher: ReturnType<WatcherFactory> | undefined;
  #target: ((batch: FolderBatch) => Promise<unknown>) | undefined;
  #waiting: FolderBatch | undefined;
  #isApplying = false;
  #isClosed = false;
  #looks: NodeJS.Timeout | undefined;

  constructor(report: (error: unknown) => void, makeWatcher: WatcherFactory = (given) => new FolderWatcher(given)) {
    this.#report = report;
    this.#makeWatcher = makeWatcher;
  }

  /** Watches this folder from now on, and no other. */
  async watch(root: string): Promise<void> {
    const old = this.#watcher;
    clearInterval(this.#looks);
    const watcher = this.#makeWatcher({
      root,
      onBatch: (batch) => {
        if (this.#watcher === watcher) this.#deliver(batch);
      },
      onError: (error) => {
        this.#report(error);
        if (this.#watcher === watcher) this.#lookRegularly(root);
      },
      onDeliveryError: this.#report,
    });
    this.#watcher = watcher;
    await old?.close().catch(this.#report);
    await watcher.prepare();
    if ((await isNetworkDrive(root)) || (await isOtherDrive(root))) this.#lookRegularly(root);
  }

  #lookRegularly(root: string): void {
    clearInterval(this.#looks);
    if (this.#isClosed) return;
    const pair = [PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE].map((name) => join(root, name));
    const files = new FileFingerprintFilter();
    const look = async () => {
      const changed = await files.changed(pair);
      if (changed.length > 0 && !this.#isClosed) this.#deliver({ pair: true, dependencies: [], versions: false });
    };
    this.#looks = setInterval(() => void look(), LOOK_EVERY).unref();
  }

  /** What was reported until now is applied first. */
  stands(target: (batch: FolderBatch) => Promise<unknown>): void {
    this.#target = target;
    if (this.#waiting) void this.#apply();
  }

  async close(): Promise<void> {
    this.#isClosed = true;
    clearInterval(this.#looks);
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
    ...((a.isDrafted || b.isDrafted) && { isDrafted: true }),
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
