/**
 * Where the presentation's folder is. An author may rename or move it while the presentation is open, or delete it and
 * restore it: then another folder stands at the old path, and the watch on the old one is dead. So it is when a drive
 * was ejected and is back, with the very same folder.
 */
import { basename } from 'node:path';
import { isMissingPath } from '@velmora/core/messages/caught-errors';
import { findMovedFolder } from '@velmora/storage/files/moved-folders';
import { storeFileSystem } from '@velmora/storage/store/file-system';
import { folderIdentityName } from '@velmora/storage/store/paths';

export interface FolderFollowingOptions {
  readonly root: string;
  /** Whether the folder holds this very presentation. */
  readonly isOurs: (root: string) => Promise<boolean>;
  /** Waited for before anything is read there. */
  readonly relocated: (root: string) => Promise<void>;
}

export class FolderFollowing {
  readonly #options: FolderFollowingOptions;
  readonly #listeners = new Set<(root: string) => void>();
  #root: string;
  #key: string;
  #isAway = false;
  /** Everybody is being told of another place. */
  #moving: Promise<void> | undefined;

  constructor(options: FolderFollowingOptions) {
    this.#options = options;
    this.#root = options.root;
    this.#key = identityNameAt(options.root)!;
  }

  get root(): string {
    return this.#root;
  }

  get name(): string {
    return basename(this.#root) || this.#root;
  }

  /** The folder identity name. */
  get key(): string {
    return this.#key;
  }

  onRelocated(listener: (root: string) => void): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  /** The root while the folder exists, else null. One that moved is followed, and a restored one is taken. */
  async availableRoot(): Promise<string | null> {
    await this.#moving?.catch(() => undefined); // whoever moves it hears of that
    const found = identityNameAt(this.#root);
    if (found === this.#key) return this.#isAway ? this.#adopt(this.#root, found) : this.#root;
    if (found !== undefined && (await this.#options.isOurs(this.#root))) return this.#adopt(this.#root, found);
    const moved = await findMovedFolder(this.#root, async (folder) => this.standsAt(folder));
    this.#isAway = moved === undefined;
    return moved === undefined ? null : this.#adopt(moved, this.#key);
  }

  standsAt(path: string): boolean {
    return identityNameAt(path) === this.#key;
  }

  /** The folder was just renamed by ourselves. */
  async movedTo(root: string): Promise<void> {
    await this.#adopt(root, this.#key);
  }

  async #adopt(root: string, key: string): Promise<string> {
    this.#root = root;
    this.#key = key;
    this.#isAway = false;
    this.#moving = this.#tell(root).finally(() => (this.#moving = undefined));
    await this.#moving;
    return root;
  }

  async #tell(root: string): Promise<void> {
    await this.#options.relocated(root);
    for (const listener of this.#listeners) listener(root);
  }
}

/** The folder identity name of what stands there; none where nothing does. */
export function identityNameAt(folder: string): string | undefined {
  try {
    return folderIdentityName(storeFileSystem.directoryIdentitySync(folder));
  } catch (error) {
    if (isMissingPath(error)) return undefined;
    throw error;
  }
}
