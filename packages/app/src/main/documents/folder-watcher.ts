/**
 * Watching a presentation's folder. Authors work on its files with other programs too, and a cloud drive brings what
 * others wrote. The watcher only says where something may have happened, in batches; whether anything changed is for
 * those to decide who know the files.
 */
import { basename, dirname, join, sep } from 'node:path';
import { subscribe, type AsyncSubscription, type BackendType, type Event } from '@parcel/watcher';
import { isFolderBookkeepingEntry, materializedNameForICloudPlaceholder } from '@velmora/core/base/names/file-names';
import { PRESENTATION_FILE_DIRECTORIES, THEMES_FOLDER, VERSIONS_FOLDER } from '@velmora/core/base/names/member-paths';
import { isPresentationFileName, isPresentationMarkdownFileName } from '@velmora/core/presentation/file/folder-members';
import { posixRelativePath } from '@velmora/storage/files/folder-paths';
import { isStagedName } from '@velmora/storage/files/staged-names';

export interface FolderBatch {
  /** One of the presentation's two files was touched, or the folder itself. */
  readonly pair: boolean;
  /** Absolute paths of what was touched among the files that slides show. A folder stands for everything in it. */
  readonly dependencies: readonly string[];
  readonly versions: boolean;
  /** A program on this computer has put a draft in the place of one of the two files: it had written it beside them. */
  readonly isDrafted?: boolean;
}

/** Tells watchers, once the system's reports are known to arrive, that something may have happened before. */
export interface WatchHandshake {
  watching(watcher: HandshakeWatcher): void;
  stopped(watcher: HandshakeWatcher): void;
}

export interface HandshakeWatcher {
  acceptUnnamedChange(): void;
}

export interface FolderWatcherOptions {
  /** The folder's real path. */
  readonly root: string;
  readonly onBatch: (batch: FolderBatch) => unknown;
  /** The folder isn't watched, or no longer. */
  readonly onError: (error: unknown) => void;
  /** A batch was reported, and its receiver failed. */
  readonly onDeliveryError: (error: unknown) => void;
  readonly handshake?: WatchHandshake;
}

/** Other programs' own folders, and the files inside saved versions, never matter; each would cost a watch. */
const PASSED_OVER = ['**/.*/*', `${VERSIONS_FOLDER}/*/*`];

/** The system's own service: by itself the library would rather talk to a daemon that the author happens to run. */
const BACKENDS: Partial<Record<NodeJS.Platform, BackendType>> = {
  darwin: 'fs-events',
  linux: 'inotify',
  win32: 'windows',
};

const ANYTHING: FolderBatch = { pair: true, dependencies: [], versions: true };

export class FolderWatcher implements HandshakeWatcher {
  readonly #options: FolderWatcherOptions;
  #subscription: Promise<AsyncSubscription> | undefined;
  #closed = false;

  constructor(options: FolderWatcherOptions) {
    this.#options = options;
  }

  get root(): string {
    return this.#options.root;
  }

  /** Begins to watch. Whatever happens after this is done is reported. A failure is told to `onError`. */
  async prepare(): Promise<void> {
    if (this.#closed || this.#subscription) return;
    const { root, onError, handshake } = this.#options;
    const backend = BACKENDS[process.platform];
    this.#subscription = subscribe(root, (error, events) => this.#receive(error, events), {
      ignore: PASSED_OVER,
      ...(backend && { backend }),
    });
    try {
      await this.#subscription;
      if (!this.#closed) handshake?.watching(this);
    } catch (error) {
      this.#subscription = undefined;
      if (!this.#closed) onError(error);
    }
  }

  async close(): Promise<void> {
    if (this.#closed) return;
    this.#closed = true;
    this.#options.handshake?.stopped(this);
    const subscription = await this.#subscription?.catch(() => undefined);
    await subscription?.unsubscribe().catch(() => undefined); // an ejected drive has taken the watch with it
  }

  acceptUnnamedChange(): void {
    this.#deliver(ANYTHING);
  }

  #receive(error: Error | null, events: readonly Event[] | undefined): void {
    if (this.#closed) return;
    // When too much happens at once, the system drops reports and says so.
    if (error && /dropped|re-?scan/i.test(error.message)) this.#deliver(ANYTHING);
    else if (error) this.#options.onError(error);
    const batch = folderBatch(
      this.root,
      (events ?? []).map(({ path }) => path),
    );
    const isDrafted = batch?.pair && events?.some(({ path, type }) => type === 'delete' && this.#isDraft(path));
    if (batch) this.#deliver(isDrafted ? { ...batch, isDrafted } : batch);
  }

  /** Of another program. Second copies of the two files go when somebody has seen to them. */
  #isDraft(path: string): boolean {
    const name = basename(path);
    const isMember = isPresentationFileName(name) || isPresentationMarkdownFileName(name);
    return dirname(path) === this.root && !isMember && !isStagedName(name);
  }

  #deliver(batch: FolderBatch): void {
    if (this.#closed) return;
    const { onBatch, onDeliveryError } = this.#options;
    void (async () => onBatch(batch))().catch(onDeliveryError);
  }
}

const FILE_FOLDERS = new Set([...PRESENTATION_FILE_DIRECTORIES, THEMES_FOLDER]);

/** What the touched paths mean for the presentation; nothing when none of them matters. */
export function folderBatch(root: string, paths: readonly string[]): FolderBatch | undefined {
  const dependencies = new Set<string>();
  let pair = false;
  let versions = false;
  for (const path of paths) {
    const segments = posixRelativePath(root, path).split('/');
    const last = segments.pop()!;
    // The file that is away or has arrived, not the entry that stands in for it.
    const name = materializedNameForICloudPlaceholder(last) ?? last;
    const top = segments[0] ?? name;
    if (
      segments.length === 0 &&
      (name === '' || isPresentationFileName(name) || isPresentationMarkdownFileName(name))
    ) {
      pair = true;
    } else if (top === VERSIONS_FOLDER) {
      versions = true;
    } else if (FILE_FOLDERS.has(top) && ![...segments, name].some(isPassedOver)) {
      dependencies.add(join(root, segments.join(sep), name));
    }
  }
  if (!pair && !versions && dependencies.size === 0) return undefined;
  return { pair, dependencies: [...dependencies], versions };
}

function isPassedOver(name: string): boolean {
  return name.startsWith('.') || isFolderBookkeepingEntry(name);
}
