/**
 * Writes the entries of a ZIP archive into an open file, one after another. No more than a piece of one passes through
 * memory, however large it is.
 */
import type { FileHandle } from 'node:fs/promises';
import { PassThrough } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import { promisify } from 'node:util';
import { crc32, createDeflateRaw, deflateRaw, deflateRawSync } from 'node:zlib';
import { AuthorError } from '@velmora/core/messages/author-message';
import { writeFully } from '../files/durable-writes.ts';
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

export interface ZipEntry {
  /** Segments are joined with "/", and a folder's name ends with one. */
  readonly name: string;
  readonly isDirectory?: boolean;
  readonly modifiedAt: Date;
  /** A folder has none. */
  readonly content?: Uint8Array | ZipFileContent;
  /** Nothing can make it smaller, so nobody tries: pictures, films. */
  readonly isPacked?: boolean;
}

export interface ZipFileContent {
  /** Its path. */
  readonly file: string;
}

export interface ZipWritingOptions {
  /** What is said of archives that would have 4 GB or more. */
  readonly tooLarge: string;
  /** The same of a single file, by its name in the archive. */
  readonly fileTooLarge?: (name: string) => string;
  readonly signal?: AbortSignal | undefined;
}

/** So many bytes are packed at once, and reach the archive together. Whoever waits meanwhile doesn't notice. */
const BYTES_TOGETHER = 1 << 16;

/** Gives the archive's length. */
export async function writeZipEntries(
  file: FileHandle,
  entries: readonly ZipEntry[],
  options: ZipWritingOptions,
): Promise<number> {
  if (entries.length > MAX_ZIP_COUNT) {
    throw new Error(`ZIP has ${entries.length} files; ZIP64 archives are not supported`);
  }
  const archive = new GatheredWrites(file);
  const written: WrittenEntry[] = [];
  let offset = 0;
  for (const entry of entries) {
    options.signal?.throwIfAborted();
    const { record, end } = await writeZipLocalEntry(archive, entry, offset, options);
    written.push(record);
    offset = end;
  }
  await archive.flush();
  return writeZipCentralDirectory(file, written, offset, options);
}

/** Many small entries in a row would each wait for the drive. */
class GatheredWrites {
  readonly file: FileHandle;
  #pieces: Uint8Array[] = [];
  #bytes = 0;
  #offset = 0;

  constructor(file: FileHandle) {
    this.file = file;
  }

  async write(piece: Uint8Array, offset: number): Promise<void> {
    if (offset !== this.#offset + this.#bytes) await this.flush();
    if (this.#bytes === 0) this.#offset = offset;
    this.#pieces.push(piece);
    this.#bytes += piece.length;
    if (this.#bytes >= BYTES_TOGETHER) await this.flush();
  }

  async flush(): Promise<void> {
    const pieces = this.#pieces;
    [this.#pieces, this.#bytes] = [[], 0];
    if (pieces.length > 0) await writeFully(this.file, Buffer.concat(pieces), this.#offset);
  }
}

interface WrittenEntry {
  readonly name: Buffer;
  readonly isDirectory: boolean;
  /** What both headers of the entry tell. */
  readonly facts: RecordValues<typeof LOCAL_HEADER>;
  readonly offset: number;
}

async function writeZipLocalEntry(
  archive: GatheredWrites,
  entry: ZipEntry,
  offset: number,
  options: ZipWritingOptions,
): Promise<{ readonly record: WrittenEntry; readonly end: number }> {
  const { isDirectory = false, isPacked = false, modifiedAt } = entry;
  const name = Buffer.from(entry.name);
  if (name.length > MAX_ZIP_COUNT) throw new Error(`ZIP filename is too long: ${entry.name}`);
  if (offset > MAX_ZIP_BYTES) throw new AuthorError(options.tooLarge);

  const dataOffset = offset + LOCAL_HEADER.size + name.length;
  const { packed, ...data } = await writeZipContent(archive, entry, dataOffset, options);
  const facts = {
    versionNeeded: 20,
    flags: ZIP_FLAGS.utf8Name,
    method: isDirectory || isPacked ? STORED : DEFLATED,
    ...dosTime(modifiedAt),
    ...data,
    nameLength: name.length,
    extraLength: 0,
  };
  await archive.write(Buffer.concat([zipRecordBytes(LOCAL_HEADER, facts), name, packed]), offset);
  return { record: { name, isDirectory, facts, offset }, end: dataOffset + data.compressedSize };
}

const EMPTY = new Uint8Array();

interface WrittenContent {
  /** What follows the header and isn't in the archive yet. */
  readonly packed: Uint8Array;
  readonly crc: number;
  readonly size: number;
  readonly compressedSize: number;
}

async function writeZipContent(
  archive: GatheredWrites,
  { name, content, isPacked = false }: ZipEntry,
  dataOffset: number,
  options: ZipWritingOptions,
): Promise<WrittenContent> {
  if (content === undefined) return { packed: EMPTY, crc: 0, size: 0, compressedSize: 0 };
  if (content instanceof Uint8Array) {
    const isSmall = content.length <= BYTES_TOGETHER;
    const packed = isPacked ? content : isSmall ? deflateRawSync(content) : await deflated(content);
    return { packed, crc: crc32(content), size: content.length, compressedSize: packed.length };
  }
  return withStableFile(content.file, 'File', {}, async ({ file, stats, verifyRead }) => {
    if (stats.size > MAX_ZIP_BYTES) throw new AuthorError(options.fileTooLarge?.(name) ?? options.tooLarge);
    const size = Number(stats.size);
    const written = await packInto(archive.file, fileChunks(file, 0, size), { isPacked, dataOffset, ...options });
    await verifyRead(size);
    return written;
  });
}

const deflated = promisify<Uint8Array, Buffer>(deflateRaw);

async function packInto(
  archive: FileHandle,
  content: AsyncIterable<Uint8Array>,
  { isPacked, dataOffset, tooLarge, signal }: ZipWritingOptions & { isPacked: boolean; dataOffset: number },
): Promise<WrittenContent> {
  let [crc, size, compressedSize] = [0, 0, 0];
  await pipeline(
    content,
    async function* (chunks: AsyncIterable<Uint8Array>) {
      for await (const chunk of chunks) {
        crc = crc32(chunk, crc);
        size += chunk.length;
        yield chunk;
      }
    },
    isPacked ? new PassThrough() : createDeflateRaw({ chunkSize: CHUNK_BYTES }),
    async (chunks: AsyncIterable<Buffer>) => {
      for await (const chunk of chunks) {
        await writeFully(archive, chunk, dataOffset + compressedSize);
        compressedSize += chunk.length;
        if (compressedSize > MAX_ZIP_BYTES) throw new AuthorError(tooLarge);
      }
    },
    { signal },
  );
  return { packed: EMPTY, crc, size, compressedSize };
}

/** Writes what ends the archive, and gives the archive's length. */
async function writeZipCentralDirectory(
  archive: FileHandle,
  entries: readonly WrittenEntry[],
  start: number,
  { tooLarge }: ZipWritingOptions,
): Promise<number> {
  const headers = entries.flatMap(({ name, isDirectory, facts, offset }) => {
    const header = zipRecordBytes(CENTRAL_HEADER, {
      ...facts,
      versionMadeBy: 0x0314, // Unix
      commentLength: 0,
      disk: 0,
      internalAttributes: 0,
      externalAttributes: (isDirectory ? UNIX_KIND.folder | 0o755 : UNIX_KIND.file | 0o644) * 0x10000,
      localOffset: offset,
    });
    return [header, name];
  });
  const directory = Buffer.concat(headers);
  const end = start + directory.length;
  if (start > MAX_ZIP_BYTES || end - start > MAX_ZIP_BYTES) throw new AuthorError(tooLarge);

  const record = zipRecordBytes(END_RECORD, {
    disk: 0,
    centralDisk: 0,
    diskEntries: entries.length,
    entries: entries.length,
    centralSize: end - start,
    centralOffset: start,
    commentLength: 0,
  });
  await writeFully(archive, Buffer.concat([directory, record]), start);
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
