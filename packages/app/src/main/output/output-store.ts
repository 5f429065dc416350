/**
 * One folder of copies for the outputs of a presentation, served under one key. Outputs that run side by side, or one
 * after another, show mostly the same files: each is copied once, and goes when no output shows it any more.
 */
import { randomUUID } from 'node:crypto';
import { rm } from 'node:fs/promises';
import { join } from 'node:path';
import type { ScratchFolders } from '../run-folders.ts';
import type { HeldFolders } from '../serving/held-folders.ts';

/** What one output holds of the store. */
export interface OutputHold {
  /** Keeps what stands in the folder under this name, or will. Waits while it is being removed. */
  claim(name: string): Promise<void>;
  /** The last one takes the folder with it. Never fails. */
  release(): Promise<void>;
}

export interface StoreServices {
  readonly heldFolders: Pick<HeldFolders, 'hold'>;
  readonly scratch: Pick<ScratchFolders, 'temporary' | 'folder'>;
}

export class OutputStore {
  readonly key: string;
  readonly folder: string;
  readonly #heldFolders: StoreServices['heldFolders'];
  /** The names that each holder claims. */
  readonly #holders = new Set<ReadonlySet<string>>();
  readonly #removals = new Map<string, Promise<void>>();
  #isClosed = false;

  private constructor(key: string, folder: string, heldFolders: StoreServices['heldFolders']) {
    this.key = key;
    this.folder = folder;
    this.#heldFolders = heldFolders;
  }

  /** @param key under which pages reach its folder; no other open store may have it */
  static async open({ heldFolders, scratch }: StoreServices, key: string = randomUUID()): Promise<OutputStore> {
    return new OutputStore(key, await scratch.temporary('output-'), heldFolders);
  }

  get isClosed(): boolean {
    return this.#isClosed;
  }

  hold(): OutputHold {
    if (this.#isClosed) throw new Error('The output store has gone with its last holder');
    const names = new Set<string>();
    this.#holders.add(names);
    const withdraw = this.#heldFolders.hold(this.key, () => this.folder);
    let released: Promise<void> | undefined;
    return {
      claim: async (name) => {
        names.add(name);
        await this.#removals.get(name);
      },
      release: () => {
        if (!released) {
          withdraw();
          released = this.#letGo(names);
        }
        return released;
      },
    };
  }

  async #letGo(names: ReadonlySet<string>): Promise<void> {
    this.#holders.delete(names);
    if (this.#holders.size === 0) {
      this.#isClosed = true;
      await Promise.all(this.#removals.values());
      return removeEntry(this.folder);
    }
    const others = [...this.#holders];
    const unclaimed = [...names].filter((name) => !others.some((claimed) => claimed.has(name)));
    await Promise.all(unclaimed.map((name) => this.#remove(name)));
  }

  #remove(name: string): Promise<void> {
    const removal = removeEntry(join(this.folder, name)).then(() => {
      if (this.#removals.get(name) === removal) this.#removals.delete(name);
    });
    this.#removals.set(name, removal);
    return removal;
  }
}

function removeEntry(path: string): Promise<void> {
  return rm(path, { recursive: true, force: true }).catch(() => undefined); // the next run clears up
}
