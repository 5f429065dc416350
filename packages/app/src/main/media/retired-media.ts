/**
 * Deleted media files of an open presentation. They stay where they are, so that undo has them at once; nothing offers
 * them or takes their names meanwhile, and when the presentation closes they go to the trash.
 */
import { join } from 'node:path';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { entryAt, type FileIdentity, sameFileIdentity } from '@velmora/storage/files/file-identity';
import { folderEntries } from '@velmora/storage/files/folder-paths';

export interface IdentifiedFile {
  /** From the presentation's root. */
  readonly path: string;
  readonly identity: FileIdentity;
}

export type Trash = (paths: readonly string[]) => Promise<void>;

export class RetiredMedia {
  readonly #files = new Map<string, IdentifiedFile>();

  get paths(): readonly string[] {
    return Array.from(this.#files.values(), ({ path }) => path);
  }

  has(path: string): boolean {
    return this.#files.has(caselessKey(path));
  }

  retire(files: readonly IdentifiedFile[]): void {
    for (const file of files) this.#files.set(caselessKey(file.path), file);
  }

  restore(files: readonly IdentifiedFile[]): void {
    for (const { path } of files) this.#files.delete(caselessKey(path));
  }

  /** @param used what the files on disk still name: they may have been closed without a save */
  async putInTrash(root: string, used: Iterable<string>, trash: Trash): Promise<void> {
    const kept = new Set(Array.from(used, caselessKey));
    const standing: string[] = [];
    const folders: string[] = [];
    for (const { path, identity } of this.#files.values()) {
      const file = join(root, path);
      const entry = await entryAt(file);
      if (!entry || kept.has(caselessKey(path)) || !sameFileIdentity(entry, identity)) continue;
      if (entry.isDirectory()) folders.push(file);
      else standing.push(file);
    }
    this.#files.clear();
    if (standing.length > 0) await trash(standing);
    // A folder may have got something new since; those inside come first.
    for (const folder of folders.sort((a, b) => b.length - a.length)) {
      if ((await folderEntries(folder)).length === 0) await trash([folder]);
    }
  }
}
