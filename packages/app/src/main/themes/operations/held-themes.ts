/**
 * Theme files that a step took away, or hasn't put in their place yet. They lie in a hidden folder of the presentation,
 * so that each way is a rename on any drive. When the presentation closes, deleted themes go to the trash.
 */
import { mkdir, rm } from 'node:fs/promises';
import { join } from 'node:path';
import { pathExists } from '@velmora/storage/files/file-identity';
import { stagedFolderName } from '@velmora/storage/files/staged-names';
import type { Trash } from '../../media/retired-media.ts';

export class HeldThemes {
  readonly #root: () => string;
  readonly #deleted = new Set<string>();
  #folder: string | undefined;
  #places = 0;

  constructor(root: () => string) {
    this.#root = root;
  }

  /** Room for one file or folder of that name, as a path below the presentation's root. */
  async room(name: string): Promise<string> {
    this.#folder ??= stagedFolderName();
    const place = `${this.#folder}/${++this.#places}`;
    await mkdir(join(this.#root(), place), { recursive: true, mode: 0o700 });
    return `${place}/${name}`;
  }

  /** What lies there is the author's, who may look for it in the trash. */
  deleted(place: string): void {
    this.#deleted.add(place);
  }

  async end(trash: Trash | undefined): Promise<void> {
    if (this.#folder === undefined) return;
    const root = this.#root();
    for (const path of Array.from(this.#deleted, (place) => join(root, place))) {
      if (trash && (await pathExists(path))) await trash([path]);
    }
    await rm(join(root, this.#folder), { recursive: true, force: true });
  }
}
