/**
 * Copies that outlast the output they were made for, so that the next one of the same window needn't make them again. A
 * copy is a second name of the same file on the disk: it takes no room, and whoever removes one leaves the other.
 */
import { link, mkdir, readdir, rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { pathExists } from '@velmora/storage/files/file-identity';

export class KeptCopies {
  readonly #folder: string;

  /** @param folder made when there is something to keep */
  constructor(folder: string) {
    this.#folder = folder;
  }

  /** Puts the copy that is kept under the name at the path. Tells whether there was one. */
  async place(name: string, path: string): Promise<boolean> {
    const kept = join(this.#folder, name);
    if (!(await pathExists(kept).catch(() => false))) return false;
    await mkdir(dirname(path), { recursive: true });
    return link(kept, path).then(
      () => true,
      () => false,
    );
  }

  /** Nothing depends on what is kept: where the disk can't, it isn't. */
  async offer(name: string, path: string): Promise<void> {
    const keep = async () => {
      await mkdir(this.#folder, { recursive: true, mode: 0o700 });
      await link(path, join(this.#folder, name));
    };
    await keep().catch(() => undefined);
  }

  /** Files change, and nobody asks for what they were before. */
  async keepOnly(names: ReadonlySet<string>): Promise<void> {
    const kept = await readdir(this.#folder).catch(() => []);
    const gone = kept.filter((name) => !names.has(name));
    await Promise.all(gone.map((name) => rm(join(this.#folder, name), { force: true }).catch(() => undefined)));
  }

  clear(): Promise<void> {
    return this.keepOnly(new Set());
  }
}
