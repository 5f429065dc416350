/** Packs a folder into a ZIP archive. One file at a time passes through memory, and no more than a piece of it. */
import { lstat, readdir, type FileHandle } from 'node:fs/promises';
import { dirname, join, posix, resolve } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { crc32, createDeflateRaw } from 'node:zlib';
import { compareText } from '@velmora/core/base/data/lists';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { writeFileDurably, writeFully } from '../files/durable-writes.ts';
import { sameSpelling } from '../files/folder-paths.ts';
import { makeDirectory } from '../files/flushes.ts';
import { retryTransientIo } from '../files/retry.ts';
import { withStableFile } from '../files/stable-reads.ts';
import { CHUNK_BYTES, fileChunks } from './file-chunks.ts';
import {
  CENTRAL_HEADER,
  DEFLATED,
  END_RECORD,
  LOCAL_HEADER,
  MAX_ZIP_BYTES,
  MAX_ZIP_COUNT,
  STORED,
  UNIX_KIND,
  ZIP_FLAGS,
  zipRecordBytes,
  type RecordValues,
} from './zip-format.ts';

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
  let bytes = 0;
  const write = async (file: FileHandle) => {
    const written: WrittenEntry[] = [];
    let offset = 0;
    for (const entry of entries) {
      const { record, end } = await writeZipLocalEntry(file, entry, offset);
      written.push(record);
      offset = end;
    }
    bytes = await writeZipCentralDirectory(file, written, offset);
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

interface SourceEntry extends ZipName {
  readonly modifiedAt: Date;
  /** Where the bytes are; a folder has none. */
  readonly file?: string;
}

async function zipSourceEntries(source: string, outPath: string, options: ZipOptions): Promise<SourceEntry[]> {
  const { prefix = '', extraDirectories = [] } = options;
  if (!(await lstat(source)).isDirectory()) throw new Error(`ZIP source is not a folder: ${source}`);
  const files = await collectZipSources(source, prefix, outPath);
  const folders = extraDirectories.map((name) => {
    return { name: posix.join(prefix, name, '/'), isDirectory: true, modifiedAt: new Date() };
  });
  const entries = [...files, ...folders].sort((a, b) => a.name.localeCompare(b.name, 'en'));
  checkZipNameCollisions(entries);
  if (entries.length > MAX_ZIP_COUNT) {
    throw new Error(`ZIP has ${entries.length} files; ZIP64 archives are not supported`);
  }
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
      found.push({ name, isDirectory: false, modifiedAt: mtime, file: path });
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

// ——— Writing

interface WrittenEntry {
  readonly name: Buffer;
  readonly isDirectory: boolean;
  /** What both headers of the entry tell. */
  readonly facts: RecordValues<typeof LOCAL_HEADER>;
  readonly offset: number;
}

async function writeZipLocalEntry(
  archive: FileHandle,
  entry: SourceEntry,
  offset: number,
): Promise<{ readonly record: WrittenEntry; readonly end: number }> {
  const name = Buffer.from(entry.name);
  if (name.length > MAX_ZIP_COUNT) throw new Error(`ZIP filename is too long: ${entry.name}`);
  if (offset > MAX_ZIP_BYTES) throw new AuthorError(text.files.packageTooLarge);

  const dataOffset = offset + LOCAL_HEADER.size + name.length;
  const data = entry.file === undefined ? NO_DATA : await deflateZipData(archive, entry.name, entry.file, dataOffset);
  const facts = {
    versionNeeded: 20,
    flags: ZIP_FLAGS.utf8Name,
    method: entry.isDirectory ? STORED : DEFLATED,
    ...dosTime(entry.modifiedAt),
    ...data,
    nameLength: name.length,
    extraLength: 0,
  };
  await writeFully(archive, Buffer.concat([zipRecordBytes(LOCAL_HEADER, facts), name]), offset);
  return { record: { name, isDirectory: entry.isDirectory, facts, offset }, end: dataOffset + data.compressedSize };
}

const NO_DATA = { crc: 0, size: 0, compressedSize: 0 };

async function deflateZipData(
  archive: FileHandle,
  name: string,
  path: string,
  dataOffset: number,
): Promise<typeof NO_DATA> {
  return withStableFile(path, 'File', {}, async ({ file, stats, verifyRead }) => {
    if (stats.size > MAX_ZIP_BYTES) throw new AuthorError(text.files.tooLargeToPack(name));
    const size = Number(stats.size);
    let [crc, compressedSize] = [0, 0];
    await pipeline(
      fileChunks(file, 0, size),
      async function* (chunks: AsyncIterable<Buffer>) {
        for await (const chunk of chunks) {
          crc = crc32(chunk, crc);
          yield chunk;
        }
      },
      createDeflateRaw({ chunkSize: CHUNK_BYTES }),
      async (chunks: AsyncIterable<Buffer>) => {
        for await (const chunk of chunks) {
          await writeFully(archive, chunk, dataOffset + compressedSize);
          compressedSize += chunk.length;
          if (compressedSize > MAX_ZIP_BYTES) throw new AuthorError(text.files.packageTooLarge);
        }
      },
    );
    await verifyRead(size);
    return { crc, size, compressedSize };
  });
}

/** Writes what ends the archive, and gives the archive's length. */
async function writeZipCentralDirectory(
  archive: FileHandle,
  entries: readonly WrittenEntry[],
  start: number,
): Promise<number> {
  let end = start;
  for (const { name, isDirectory, facts, offset } of entries) {
    const header = zipRecordBytes(CENTRAL_HEADER, {
      ...facts,
      versionMadeBy: 0x0314, // Unix
      commentLength: 0,
      disk: 0,
      internalAttributes: 0,
      externalAttributes: (isDirectory ? UNIX_KIND.folder | 0o755 : UNIX_KIND.file | 0o644) * 0x10000,
      localOffset: offset,
    });
    await writeFully(archive, Buffer.concat([header, name]), end);
    end += header.length + name.length;
  }
  if (start > MAX_ZIP_BYTES || end - start > MAX_ZIP_BYTES) throw new AuthorError(text.files.packageTooLarge);

  const record = zipRecordBytes(END_RECORD, {
    disk: 0,
    centralDisk: 0,
    diskEntries: entries.length,
    entries: entries.length,
    centralSize: end - start,
    centralOffset: start,
    commentLength: 0,
  });
  await writeFully(archive, record, end);
  return end + record.length;
}

/** The author's own time in steps of two seconds. The format counts years from 1980 and has seven bits for them. */
function dosTime(date: Date): { readonly time: number; readonly date: number } {
  const year = Math.min(Math.max(date.getFullYear() - 1980, 0), 127);
  return {
    time: (date.getHours() << 11) | (date.getMinutes() << 5) | (date.getSeconds() >> 1),
    date: (year << 9) | ((date.getMonth() + 1) << 5) | date.getDate(),
  };
}
