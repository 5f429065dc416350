/**
 * Second copies of a theme's files, which a cloud drive leaves when two computers wrote them at once. As with those of the
 * presentation's own files, whoever wrote one sees to it: it goes to the trash once the theme's files have what it says.
 * Everybody else passes over it.
 */
import { join } from 'node:path';
import { copiedThemeFile } from '@velmora/core/themes/names';
import { unlessMissing } from '@velmora/storage/files/missing-files';
import { folderEntries } from '@velmora/storage/files/folder-paths';
import type { Trash } from '../../media/retired-media.ts';
import { themeFileText } from '../operations/theme-files.ts';

export interface FoundCopy {
  readonly path: string;
  /** The one that it is a copy of. */
  readonly file: string;
  readonly text: string;
}

export async function copiesIn(folder: string): Promise<readonly FoundCopy[]> {
  const names = (await unlessMissing(() => folderEntries(folder))) ?? [];
  const found: FoundCopy[] = [];
  for (const name of names) {
    const file = copiedThemeFile(name);
    if (file === undefined) continue;
    const path = join(folder, name);
    const text = await themeFileText(path, folder).catch(() => undefined); // its owner may take it away just now
    if (text !== undefined) found.push({ path, file, text });
  }
  return found;
}

/** A drive that brings a copy back within this time isn't argued with, in milliseconds. */
const BACK_SOON = 60_000;

export class OwnCopies {
  readonly #trash: Trash | undefined;
  /** Copies of which the pages have everything, and the files may not have it yet. By path. */
  readonly #merged = new Map<string, FoundCopy>();
  /** When copies were put in the trash, by what names them and what they said. */
  readonly #cleared = new Map<string, number>();

  constructor(trash: Trash | undefined) {
    this.#trash = trash;
  }

  /** Whosever they are. */
  async find(folder: string): Promise<readonly FoundCopy[]> {
    return (await copiesIn(folder)).filter((copy) => !this.#merged.has(copy.path) && !this.#isBack(copy));
  }

  #isBack(copy: FoundCopy): boolean {
    return performance.now() - (this.#cleared.get(keyOf(copy)) ?? -Infinity) < BACK_SOON;
  }

  merged(copies: readonly FoundCopy[]): void {
    for (const copy of copies) this.#merged.set(copy.path, copy);
  }

  /** The files have everything that the pages say: what the copies say is safe. */
  async saved(): Promise<void> {
    const copies = [...this.#merged.values()];
    if (copies.length === 0) return;
    this.#merged.clear();
    for (const copy of copies) this.#cleared.set(keyOf(copy), performance.now());
    await this.#trash?.(copies.map(({ path }) => path)).catch(() => undefined);
  }
}

const keyOf = ({ path, text }: FoundCopy) => `${path}\n${text}`;
