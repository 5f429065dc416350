/**
 * Finds out when the system's reports of changed files begin to arrive. A watch that was just asked for may miss the
 * first changes without saying so. So a marker file is written into a folder of our own until its report comes; then
 * every watcher of presentations is told to look once, whatever it heard until then.
 */
import { watch } from 'node:fs';
import { mkdir, rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { HandshakeWatcher, WatchHandshake } from './folder-watcher.ts';

export interface WatchProbeOptions {
  /** Emptied when the probe starts. */
  readonly folder: string;
  readonly onError: (error: unknown) => void;
  /** Tells the names of changed files in the folder. The answer ends the watch. */
  readonly watch?: (folder: string, onName: (name: string) => void, onError: (error: unknown) => void) => () => void;
  readonly write?: (path: string) => Promise<void>;
  readonly schedule?: (work: () => void, delay: number) => () => void;
}

/** When the marker is written again, in milliseconds. After the last one the reports are taken for granted. */
const DELAYS = [20, 50, 100, 250, 500, 1000];

export class FolderWatchProbe implements WatchHandshake {
  readonly #folder: string;
  readonly #onError: (error: unknown) => void;
  readonly #watch: NonNullable<WatchProbeOptions['watch']>;
  readonly #write: NonNullable<WatchProbeOptions['write']>;
  readonly #schedule: NonNullable<WatchProbeOptions['schedule']>;
  readonly #watchers = new Set<HandshakeWatcher>();
  #endWatch: (() => void) | undefined;
  #counter = 0;
  #check: { readonly marker: string; cancel: () => void } | undefined;
  #isClosed = false;

  constructor({
    folder,
    onError,
    watch: watchFolder = watchNames,
    write = (path) => writeFile(path, ''),
    schedule = later,
  }: WatchProbeOptions) {
    this.#folder = folder;
    this.#onError = onError;
    this.#watch = watchFolder;
    this.#write = write;
    this.#schedule = schedule;
  }

  async start(): Promise<void> {
    if (this.#isClosed || this.#endWatch) return;
    await rm(this.#folder, { recursive: true, force: true });
    await mkdir(this.#folder, { recursive: true, mode: 0o700 });
    if (this.#isClosed) return;
    this.#endWatch = this.#watch(
      this.#folder,
      (name) => this.#reported(name),
      (error) => this.#failed(error),
    );
    this.#begin();
  }

  watching(watcher: HandshakeWatcher): void {
    this.#watchers.add(watcher);
    this.#begin();
  }

  stopped(watcher: HandshakeWatcher): void {
    this.#watchers.delete(watcher);
    this.#begin();
  }

  close(): void {
    this.#isClosed = true;
    this.#endCheck();
    this.#endWatch?.();
    this.#endWatch = undefined;
  }

  /** Every change among the watchers begins anew: a new one may still be deaf. */
  #begin(): void {
    this.#endCheck();
    if (this.#isClosed || !this.#endWatch || this.#watchers.size === 0) return;
    const check = { marker: `${process.pid}-${++this.#counter}`, cancel: () => undefined as void };
    this.#check = check;
    const step = (index: number): void => {
      if (this.#check !== check) return;
      const delay = DELAYS[index];
      if (delay === undefined) {
        this.#settle();
        return;
      }
      this.#write(join(this.#folder, check.marker)).catch(() => undefined);
      check.cancel = this.#schedule(() => step(index + 1), delay);
    };
    step(0);
  }

  #reported(name: string): void {
    if (name === this.#check?.marker) this.#settle();
  }

  #failed(error: unknown): void {
    const wasChecking = this.#check !== undefined;
    this.#endWatch?.();
    this.#endWatch = undefined;
    this.#onError(error);
    if (wasChecking) this.#settle();
  }

  #settle(): void {
    this.#endCheck();
    for (const watcher of this.#watchers) watcher.acceptUnnamedChange();
  }

  #endCheck(): void {
    if (!this.#check) return;
    this.#check.cancel();
    rm(join(this.#folder, this.#check.marker), { force: true }).catch(() => undefined);
    this.#check = undefined;
  }
}

function watchNames(folder: string, onName: (name: string) => void, onError: (error: unknown) => void): () => void {
  const watcher = watch(folder, { persistent: false }, (_kind, name) => {
    if (name !== null) onName(name);
  });
  watcher.on('error', onError);
  return () => watcher.close();
}

function later(work: () => void, delay: number): () => void {
  const timer = setTimeout(work, delay);
  return () => clearTimeout(timer);
}
