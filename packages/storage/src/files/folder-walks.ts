/**
 * Finding a path of a presentation below a folder, segment by segment, without ever passing through a link.
 *
 * Files name each other as their author typed it, and the disk may spell the same name with other capitals or accents.
 * Such a file is found, so that a presentation works wherever it is copied, and its own spelling is told.
 */
import type { BigIntStats, Dirent } from 'node:fs';
import { readdir, realpath } from 'node:fs/promises';
import { join, sep } from 'node:path';
import { iCloudPlaceholderName } from '@velmora/core/base/names/file-names';
import { isNormalizedFilePath } from '@velmora/core/base/names/file-paths';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { AuthorError } from '@velmora/core/messages/author-message';
import { errnoCode, isMissingPath } from '@velmora/core/messages/caught-errors';
import { entryAt } from './file-identity.ts';
import { makeDurableChildDirectory } from './flushes.ts';
import { sameSpelling } from './folder-paths.ts';
import { retryTransientIo } from './retry.ts';

// ——— Listings

/** The entries of a folder, found by name. */
interface FolderListing {
  /** The entry of this name, or else of the same name in another spelling. */
  find(name: string): Dirent | undefined;
  hasFile(name: string): boolean;
}

/** Listings by folder: shared by lookups that belong together, each folder is read once. */
export type FolderListings = Map<string, Promise<FolderListing>>;

function listingOf(folder: string, listings: FolderListings): Promise<FolderListing> {
  let listing = listings.get(folder);
  if (!listing) listings.set(folder, (listing = readListing(folder)));
  return listing;
}

async function readListing(folder: string): Promise<FolderListing> {
  const entries = await retryTransientIo(() => readdir(folder, { withFileTypes: true })).catch((error: unknown) => {
    if (isMissingPath(error)) return [];
    throw error;
  });
  const names = new Map(entries.map((entry) => [entry.name, entry]));
  let caselessNames: Map<string, Dirent> | undefined;
  return {
    hasFile: (name) => names.get(name)?.isFile() === true,
    find(name) {
      const exact = names.get(name);
      if (exact) return exact;
      // Of several spellings the first one by name counts, whatever order the disk lists them in.
      caselessNames ??= new Map(
        [...names].sort(([a], [b]) => (a < b ? 1 : -1)).map(([each, entry]) => [caselessKey(each), entry]),
      );
      return caselessNames.get(caselessKey(name));
    },
  };
}

// ——— Walks

export interface WalkPlace {
  /** The last path that was looked at. */
  readonly path: string;
  readonly parent: string;
  /** Whether that was the path's last segment. */
  readonly leaf: boolean;
}
/** The walk's end: the status of what stands there, or why it has none. */
export type ContainedWalk = WalkPlace & EntryStatus;
type EntryStatus = { readonly stats: BigIntStats } | { readonly error: unknown };

/**
 * Follows the path down from the root, and ends early at whatever isn't a plain folder.
 * @param status gives the status of an entry itself, never of what a link leads to
 */
export async function walkContainedPath(
  root: string,
  path: string,
  status: (path: string) => Promise<BigIntStats>,
  listings: FolderListings = new Map(),
): Promise<ContainedWalk> {
  const segments = path.split('/');
  let parent = root;
  for (const [index, segment] of segments.entries()) {
    const leaf = index === segments.length - 1;
    const found = await entryStatus(parent, segment, status, listings);
    if (leaf || 'error' in found || !found.stats.isDirectory()) return { ...found, parent, leaf };
    parent = found.path;
  }
  throw new TypeError('A path has at least one segment');
}

async function entryStatus(
  folder: string,
  name: string,
  status: (path: string) => Promise<BigIntStats>,
  listings: FolderListings,
): Promise<EntryStatus & { readonly path: string }> {
  const path = join(folder, name);
  try {
    return { path, stats: await status(path) };
  } catch (error) {
    if (errnoCode(error) !== 'ENOENT') return { path, error };
    const listing = await listingOf(folder, listings).catch(() => undefined);
    const spelled = listing?.find(name)?.name;
    if (spelled === undefined || spelled === name) return { path, error };
    const other = join(folder, spelled);
    return status(other).then(
      (stats) => ({ path: other, stats }),
      (otherError: unknown) => ({ path: other, error: otherError }),
    );
  }
}

export type ListedFile =
  /** A folder on the way couldn't be listed. */
  | { readonly kind: 'unread' }
  | { readonly kind: 'missing' }
  /** The file is with a cloud drive. */
  | { readonly kind: 'away' }
  /** Something else than folders and a file stands there. */
  | { readonly kind: 'other' }
  /** `file` is the path as the disk spells it; `listed` tells it where the asked path is spelled otherwise. */
  | { readonly kind: 'file'; readonly file: string; readonly listed?: string };

/** Finds a file by listings alone: cheap for many files of few folders. */
export async function findListedFile(
  root: string,
  path: string,
  listings: FolderListings = new Map(),
): Promise<ListedFile> {
  const segments = path.split('/');
  const last = segments.pop()!;
  const spelled: string[] = [];
  for (const segment of segments) {
    const listing = await listingOf(join(root, ...spelled), listings).catch(() => undefined);
    if (!listing) return { kind: 'unread' };
    const entry = listing.find(segment);
    if (!entry) return { kind: 'missing' };
    if (!entry.isDirectory()) return { kind: 'other' };
    spelled.push(entry.name);
  }

  const listing = await listingOf(join(root, ...spelled), listings).catch(() => undefined);
  if (!listing) return { kind: 'unread' };
  const entry = listing.find(last);
  if (!entry) return { kind: listing.hasFile(iCloudPlaceholderName(last)) ? 'away' : 'missing' };
  if (!entry.isFile()) return { kind: 'other' };
  const file = [...spelled, entry.name].join('/');
  return sameSpelling(file, path) ? { kind: 'file', file } : { kind: 'file', file, listed: file.normalize('NFC') };
}

/** The path of a file as the disk spells it: archives may bring a name back with its accents stored otherwise. */
export async function spelledOnDisk(root: string, path: string): Promise<string> {
  if (await entryAt(join(root, path))) return path;
  const found = await findListedFile(root, path);
  return found.kind === 'file' ? found.file : path;
}

// ——— Folders inside a presentation

/** A folder path leaves its expected place. */
export class FolderPathError extends Error {
  readonly folder: string;

  constructor(folder: string, words: string) {
    super(`Folder "${folder}" ${words}`);
    this.name = 'FolderPathError';
    this.folder = folder;
  }
}

export interface ContainedFolderOptions {
  /** Makes what is missing. */
  readonly create?: boolean;
  /** Permission bits of folders made on the way. */
  readonly mode?: number;
  /** The path was read from the disk, where names may hold what the application itself never writes. */
  readonly listed?: boolean;
}

/**
 * The absolute path of a folder below the root, which "" and "." name themselves. Nothing when it is missing.
 * Writing into a folder that a link leads to would change files outside the presentation, so links are refused.
 */
export async function containedFolder(
  root: string,
  path: string,
  { create = false, mode, listed = false }: ContainedFolderOptions = {},
): Promise<string | undefined> {
  if (path === '' || path === '.') return root;
  if (!(listed ? isListedPath(path) : isNormalizedFilePath(path))) {
    throw new AuthorError(`"${path}" is not a folder inside the presentation`);
  }
  let folder = root;
  for (const segment of path.split('/')) {
    folder = join(folder, segment);
    let entry = await entryAt(folder);
    if (!entry && !create) return undefined;
    if (!entry) {
      await makeDurableChildDirectory(folder, mode);
      entry = await entryAt(folder);
    }
    if (!entry?.isDirectory()) throw new FolderPathError(path, 'traverses a symbolic link or non-directory segment');
  }
  const expected = join(await realpath(root), ...path.split('/'));
  if (!sameSpelling(await realpath(folder), expected)) {
    throw new FolderPathError(path, 'does not resolve to its expected directory');
  }
  return folder;
}

function isListedPath(path: string): boolean {
  return path
    .split('/')
    .every((name) => !['', '.', '..'].includes(name) && !name.includes(sep) && !name.includes('\0'));
}
