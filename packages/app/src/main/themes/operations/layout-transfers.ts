/**
 * Layouts on their way into another theme: under keys that are free there, in the size of its slides, and with the files
 * that they show. Nothing is written here.
 */
import { stat } from 'node:fs/promises';
import { basename, extname, join } from 'node:path';
import { FolderNames, numberedFileName } from '@velmora/core/base/names/file-names';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { carriedLayout, type LayoutHome, withKnownScheme } from '@velmora/core/edits/landing/carried-layout';
import { masterObjects, rescaleLayout } from '@velmora/core/edits/theme-slide-size';
import { withoutByteOrderMark } from '@velmora/core/base/text/utf8';
import { text } from '@velmora/core/interface/text/current-text';
import { themeDocumentFilePaths, themeFileUses } from '@velmora/core/themes/file-uses';
import { parseThemeLayout, writeThemeLayout } from '@velmora/core/themes/layout-file';
import { humanizeThemeKey, layoutFileName } from '@velmora/core/themes/names';
import type { LayoutRecord } from '@velmora/core/themes/records';
import { requestICloudDownloads } from '@velmora/storage/files/cloud-placeholders';
import { findListedFile, type FolderListings } from '@velmora/storage/files/folder-walks';
import { ICloudFileUnavailableError } from '@velmora/storage/files/read-errors';
import { fileSha256 } from '@velmora/storage/files/stable-reads';
import { listThemePayloadFiles } from '@velmora/storage/themes/folder';
import { rescalingOf } from '../../edits/apply/slide-size.ts';
import { type FoundTheme, freeKey, readMasterFile, rewritten, themeFileText } from './theme-files.ts';
import { isSameSize } from './slide-size.ts';

export interface TransferTarget extends LayoutHome {
  /** Where its files are now. */
  readonly folder: string;
}

export interface CarriedLayout {
  readonly key: string;
  readonly name: string;
  readonly text: string;
}

export interface LayoutTransfer {
  readonly layouts: readonly CarriedLayout[];
  /** Files that the theme lacks: where each comes from, and its path in the theme. */
  readonly files: readonly { readonly source: string; readonly path: string }[];
}

export interface TransferOptions {
  readonly policy?: 'fit' | 'fill' | undefined;
  /** The original stays, so a copy beside one of the same name gets another. */
  readonly isCopy?: boolean;
  /** Changes of objects that the other master lacks stay with the layout: it may come back. */
  readonly keepsChanges?: boolean;
}

export async function transferredLayouts(
  source: FoundTheme,
  keys: readonly string[],
  target: TransferTarget,
  { policy = 'fit', isCopy = false, keepsChanges = false }: TransferOptions = {},
): Promise<LayoutTransfer> {
  const original = await readMasterFile(source);
  const sizes = { from: original.master.size, to: target.master.size };
  const rescaling = isSameSize(sizes.from, sizes.to)
    ? undefined
    : rescalingOf({ ...sizes, policy }, ['rescale'], original.master, target.master);
  const inherited = masterObjects(original.record);
  const taken = new FolderNames(await listThemePayloadFiles(target.folder));
  const files = await ThemeFileNames.of(target.folder);

  const from = { master: original.master, layouts: source.layouts.flatMap(({ layout }) => layout ?? []) };
  const carriage = { from, to: target, ...(rescaling && { factor: rescaling.fit.factor }) };
  const fitting = (layout: LayoutRecord) =>
    keepsChanges ? withKnownScheme(layout, target.master) : carriedLayout(layout, carriage);
  const layouts: CarriedLayout[] = [];
  for (const key of keys) {
    const read = await themeFileText(join(source.themeRoot, layoutFileName(key)), source.themeRoot);
    const layout = parseThemeLayout(withoutByteOrderMark(read), key);
    const sized = rescaling ? rescaleLayout(layout, { ...rescaling, rounding: 'fine' }, inherited) : layout;
    const names = await files.place(source.themeRoot, themeDocumentFilePaths(sized));
    const placed = themeFileUses(fitting(sized), (path) => names.get(path) ?? path);
    const carried = underFreeKey(placed, taken, isCopy);
    taken.add(layoutFileName(carried.key));
    layouts.push({
      key: carried.key,
      name: carried.name ?? humanizeThemeKey(carried.key),
      text: rewritten(read, (now) => writeThemeLayout(carried, now)),
    });
  }
  return { layouts, files: files.added };
}

export function underFreeKey(layout: LayoutRecord, taken: FolderNames, isCopy = false): LayoutRecord {
  const { key } = layout;
  if (!taken.clashes(layoutFileName(key))) return layout;
  const keys = { clashes: (name: string) => taken.clashes(layoutFileName(name)) };
  const name = layout.name ?? humanizeThemeKey(key);
  if (!isCopy) return { ...layout, key: freeKey(key, 'layout', keys), name };
  const copyName = text.copyName(name);
  return { ...layout, key: freeKey(copyName, 'layout', keys), name: copyName };
}

/** Names for files that come into a theme. A file that it has already, under whatever name, is used again. */
export class ThemeFileNames {
  readonly added: { source: string; path: string }[] = [];
  readonly #folder: string;
  readonly #files: readonly { readonly path: string; readonly size: number }[];
  readonly #taken: FolderNames;
  readonly #placed = new Map<string, string>();

  private constructor(folder: string, files: readonly { readonly path: string; readonly size: number }[]) {
    this.#folder = folder;
    this.#files = files;
    this.#taken = new FolderNames(files.map(({ path }) => path));
  }

  static async of(folder: string): Promise<ThemeFileNames> {
    const files: { path: string; size: number }[] = [];
    for (const path of await listThemePayloadFiles(folder)) {
      files.push({ path, size: (await stat(join(folder, path))).size });
    }
    return new ThemeFileNames(folder, files);
  }

  /**
   * @param wanted where a file is to stand, if that is free
   * @returns the new path of each file; one that is missing where it comes from isn't among them
   */
  async place(
    root: string,
    paths: readonly string[],
    wanted = (path: string): string => path,
  ): Promise<ReadonlyMap<string, string>> {
    const listings: FolderListings = new Map();
    for (const path of paths) {
      // Slides show a file also when its name is spelled otherwise, so it has to come along.
      const found = this.#placed.has(path) ? undefined : await findListedFile(root, path, listings);
      if (found?.kind === 'away') await refuseAway(join(root, path));
      if (found?.kind !== 'file') continue;
      const source = join(root, found.file);
      const same = await this.#same(source, wanted(path));
      this.#placed.set(path, same ?? this.#free(wanted(path)));
      if (same === undefined) this.added.push({ source, path: this.#placed.get(path)! });
    }
    return this.#placed;
  }

  /** Another copy of a file that the theme has. */
  duplicate(path: string): string {
    const copy = this.#free(path);
    this.added.push({ source: join(this.#folder, path), path: copy });
    return copy;
  }

  async #same(source: string, wanted: string): Promise<string | undefined> {
    const { size } = await stat(source);
    const isLikely = (path: string) => caselessKey(extname(path)) === caselessKey(extname(wanted));
    const alike = this.#files.filter((file) => file.size === size && isLikely(file.path));
    if (alike.length === 0) return undefined;
    const rank = (path: string) => (path === wanted ? 0 : basename(path) === basename(wanted) ? 1 : 2);
    const digest = await fileSha256(source);
    for (const { path } of alike.toSorted((a, b) => rank(a.path) - rank(b.path))) {
      if ((await fileSha256(join(this.#folder, path))) === digest) return path;
    }
    return undefined;
  }

  #free(wanted: string): string {
    const folder = wanted.slice(0, wanted.lastIndexOf('/') + 1);
    for (let number = 1; ; number++) {
      const path = folder + numberedFileName(wanted.slice(folder.length), number);
      if (this.#taken.clashes(path)) continue;
      this.#taken.add(path);
      return path;
    }
  }
}

/** It has to be here before it can be copied. */
async function refuseAway(path: string): Promise<never> {
  await requestICloudDownloads([path]);
  throw new ICloudFileUnavailableError(path);
}
