/** Packs a folder into a ZIP archive. */
import { lstat, readdir, type FileHandle } from 'node:fs/promises';
import { dirname, join, posix, resolve } from 'node:path';
import { compareText } from '@velmora/core/base/data/lists';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { writeFileDurably } from '../files/durable-writes.ts';
import { sameSpelling } from '../files/folder-paths.ts';
import { makeDirectory } from '../files/flushes.ts';
import { retryTransientIo } from '../files/retry.ts';
import { writeZipEntries, type ZipEntry } from './zip-writer.ts';

export interface ZipOptions {
  /** The folder inside the archive that holds everything. */
  readonly prefix?: string;
  /** Folders to add although no file may lie in them, as paths below the prefix. */
  readonly extraDirectories?: readonly string[];
}

export interface WrittenZip {
  readonly outPath: string;
  /** How many entries the archive has. */
  readonly files: number;
  /** The archive's size. */
  readonly bytes: number;
}

/** The archive appears whole or not at all. It may lie in the folder that it packs. */
export async function writeZipArchive(source: string, archive: string, options: ZipOptions = {}): Promise<WrittenZip> {
  const outPath = resolve(archive);
  const entries = await zipSourceEntries(resolve(source), outPath, options);
  await makeDirectory(dirname(outPath));
  const { packageTooLarge: tooLarge, tooLargeToPack: fileTooLarge } = text.files;
  let bytes = 0;
  const write = async (file: FileHandle) => {
    bytes = await writeZipEntries(file, entries, { tooLarge, fileTooLarge });
  };
  await writeFileDurably(outPath, write, { mode: 0o600 });
  return { outPath, files: entries.length, bytes };
}

// ——— What goes into the archive

/** A name in an archive. Segments are joined with "/", and a folder's name ends with one. */
export interface ZipName {
  readonly name: string;
  readonly isDirectory: boolean;
}

type SourceEntry = ZipEntry & ZipName;

async function zipSourceEntries(source: string, outPath: string, options: ZipOptions): Promise<SourceEntry[]> {
  const { prefix = '', extraDirectories = [] } = options;
  if (!(await lstat(source)).isDirectory()) throw new Error(`ZIP source is not a folder: ${source}`);
  const files = await collectZipSources(source, prefix, outPath);
  const folders = extraDirectories.map((name) => {
    return { name: posix.join(prefix, name, '/'), isDirectory: true, modifiedAt: new Date() };
  });
  const entries = [...files, ...folders].sort((a, b) => a.name.localeCompare(b.name, 'en'));
  checkZipNameCollisions(entries);
  return entries;
}

/** The files below the folder. Folders aren't listed: unpacking a file makes those around it. */
async function collectZipSources(folder: string, prefix: string, outPath: string): Promise<SourceEntry[]> {
  const found: SourceEntry[] = [];
  for (const each of await retryTransientIo(() => readdir(folder, { withFileTypes: true }))) {
    const path = join(folder, each.name);
    const name = posix.join(prefix, each.name);
    if (path === outPath) continue;
    if (each.isSymbolicLink()) throw new Error(`ZIP sources may not contain symbolic links: ${path}`);
    if (each.isDirectory()) {
      found.push(...(await collectZipSources(path, name, outPath)));
    } else if (each.isFile()) {
      const { mtime } = await retryTransientIo(() => lstat(path));
      found.push({ name, isDirectory: false, modifiedAt: mtime, content: { file: path } });
    } else {
      throw new Error(`ZIP sources may contain only files and folders: ${path}`);
    }
  }
  return found;
}

/**
 * Refuses names of which a file system could keep only one: the same name twice, a file where a folder must be, and
 * two spellings of one name.
 */
export function checkZipNameCollisions(names: readonly ZipName[]): void {
  const keyed = names.map(({ name, isDirectory }) => {
    const segments = name.replace(/\/$/, '').split('/');
    return { segments, isDirectory, key: segments.map(caselessKey).join('\0') };
  });
  // By their keys all names that begin alike stand together, and what lies in a folder follows it.
  keyed.sort((a, b) => compareText(a.key, b.key));
  for (const [index, later] of keyed.entries()) {
    const earlier = keyed[index - 1];
    if (!earlier) continue;
    refuseTwoSpellings(earlier.segments, later.segments);
    if (earlier.key === later.key || (!earlier.isDirectory && later.key.startsWith(`${earlier.key}\0`))) {
      const path = earlier.segments.join('/');
      throw new Error(`ZIP has a duplicate or file/directory path collision at "${path}"`);
    }
  }
}

function refuseTwoSpellings(earlier: readonly string[], later: readonly string[]): void {
  for (const [index, segment] of earlier.entries()) {
    const other = later[index];
    if (other === undefined || caselessKey(segment) !== caselessKey(other)) return;
    if (segment === other) continue;
    const [first, second] = [earlier, later].map((segments) => segments.slice(0, index + 1).join('/')) as [
      string,
      string,
    ];
    const { encoded, spelled } = text.files.oneName;
    throw new AuthorError(sameSpelling(segment, other) ? encoded(first) : spelled(first, second));
  }
}
