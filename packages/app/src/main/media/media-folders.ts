/**
 * The folders that hold a presentation's media, and walks through them. Other programs may change them at any moment, and
 * an author may even have put another presentation into them: that one's files are its own.
 */
import type { Dirent } from 'node:fs';
import { readdir, realpath } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { PRESENTATION_FILE_DIRECTORIES, PRESENTATION_MEDIA_DIRECTORY } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { entryAt } from '@velmora/storage/files/file-identity';
import { isWithinFolder, sameSpelling } from '@velmora/storage/files/folder-paths';
import { retryTransientIo } from '@velmora/storage/files/retry';
import { isPresentation } from '@velmora/storage/store/presentation-folders';

export function topFolderOf(path: string): string {
  const top = path.split('/', 1)[0]!;
  return PRESENTATION_FILE_DIRECTORIES.includes(top) ? top : PRESENTATION_MEDIA_DIRECTORY;
}

/** What is put into the folder must land inside the presentation, whatever was done to its folders meanwhile. */
export async function checkMediaFolders(
  folder: string,
  topFolder: string,
  realRoot: string,
  directory: string,
): Promise<void> {
  for (const each of [topFolder, folder]) {
    if ((await entryAt(each))?.isDirectory()) continue;
    throw new AuthorError(text.mediaFiles.mediaFolderMissing);
  }
  const realTop = await realpath(topFolder);
  const isInPlace = sameSpelling(realTop, join(realRoot, directory)) && isWithinFolder(realTop, await realpath(folder));
  if (!isInPlace) throw new AuthorError(text.mediaFiles.mediaFolderMissing);
}

export interface MediaEntry {
  /** From the presentation's root. */
  readonly path: string;
  readonly kind: 'file' | 'folder';
}

/** A media folder and everything in it, a folder before what it holds. What can't be listed counts as empty. */
export async function* mediaEntries(root: string, folder: string): AsyncGenerator<MediaEntry> {
  const folders = [folder];
  for (let each = folders.pop(); each !== undefined; each = folders.pop()) {
    const entries = await entriesOf(join(root, each));
    if (isPresentation(entries)) continue;
    yield { path: each, kind: 'folder' };
    for (const entry of entries) {
      if (entry.name.startsWith('.')) continue;
      const path = `${each}/${entry.name}`;
      if (entry.isDirectory()) folders.push(path);
      else if (entry.isFile()) yield { path, kind: 'file' };
    }
  }
}

function entriesOf(folder: string): Promise<Dirent[]> {
  return retryTransientIo(() => readdir(folder, { withFileTypes: true })).catch(() => []);
}

/** Refuses what belongs to a presentation inside the media folder. One guard serves one operation on many paths. */
export class NestedPresentations {
  readonly #root: string;
  readonly #known = new Map<string, Promise<boolean>>();

  constructor(root: string) {
    this.#root = root;
  }

  /** The folder, and those around it, must not be presentations of their own. */
  async refuseInside(folder: string): Promise<void> {
    const segments = folder.split('/');
    for (let length = 2; length <= segments.length; length++) {
      const path = segments.slice(0, length).join('/');
      if (await this.#isPresentation(path)) throw new AuthorError(text.mediaFiles.ownPresentation(basename(path)));
    }
  }

  /** A folder that holds one would take it along. */
  async refuseHolding(folder: string): Promise<void> {
    const folders = [folder];
    for (const each of folders) {
      if (each !== folder && (await this.#isPresentation(each))) {
        throw new AuthorError(text.mediaFiles.holdsPresentation(basename(folder), basename(each)));
      }
      const entries = await entriesOf(join(this.#root, each));
      folders.push(...entries.filter((entry) => entry.isDirectory()).map(({ name }) => `${each}/${name}`));
    }
  }

  #isPresentation(folder: string): Promise<boolean> {
    let known = this.#known.get(folder);
    if (!known) this.#known.set(folder, (known = entriesOf(join(this.#root, folder)).then(isPresentation)));
    return known;
  }
}
