/**
 * Unpacks a ZIP archive that may come from anybody. Nothing is written before its whole list of entries has passed.
 * Then they are unpacked beside the destination, each no further than the size it declared, and one rename puts them
 * there.
 */
import { mkdir, open, rm, statfs, writeFile, type FileHandle } from 'node:fs/promises';
import { dirname, join, resolve } from 'node:path';
import { PassThrough } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import { crc32, createInflateRaw, inflateRawSync } from 'node:zlib';
import { sideBySide } from '@velmora/core/base/async';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { writeFully } from '../files/durable-writes.ts';
import { pathExists } from '../files/file-identity.ts';
import { renameDirectory } from '../files/folder-moves.ts';
import { containedPath } from '../files/folder-paths.ts';
import { retryTransientIo } from '../files/retry.ts';
import { stagedFolderName } from '../files/staged-names.ts';
import { CHUNK_BYTES, fileBytes, fileChunks } from './file-chunks.ts';
import { readZipEntries, type PlacedEntry } from './zip-entries.ts';
import { DEFLATED, MAX_ZIP_BYTES } from './zip-format.ts';

export interface ExtractOptions {
  /** Gives how many bytes still fit on the folder's volume. */
  readonly freeBytes?: (folder: string) => Promise<number>;
}

/**
 * Folders aren't counted, and `bytes` is the unpacked size.
 */
export interface ExtractedZip {
  readonly files: number;
  readonly bytes: number;
}

/** Unpacks the archive into a folder that must be new. */
export async function extractZipArchive(
  archive: string,
  destination: string,
  { freeBytes = freeBytesAt }: ExtractOptions = {},
): Promise<ExtractedZip> {
  const file = await retryTransientIo(() => open(archive, 'r'));
  try {
    const entries = await readZipEntries(file);
    const target = resolve(destination);
    const parent = dirname(target);
    // The parent of a root is the root itself, which is how one is recognised.
    if (parent === target || (await pathExists(target))) {
      throw new Error(`ZIP destination must be a new non-root path: ${destination}`);
    }
    // Made before the free space is asked for, since `statfs` needs a folder that exists.
    await mkdir(parent, { recursive: true, mode: PRIVATE_FOLDER });
    // Declared sizes are enough here, because unpacking stops any entry that goes beyond its own.
    const needed = entries.reduce((sum, { size }) => sum + size, 0);
    if (needed > MAX_ZIP_BYTES) throw new AuthorError(text.files.packageTooLarge); // a small file can unpack to anything
    if (needed > (await freeBytes(parent))) throw noSpace(needed);

    // In the same parent, and so on the same volume, where a rename moves the folder without
    // copying.
    const staged = join(parent, stagedFolderName());
    try {
      await mkdir(staged, { mode: PRIVATE_FOLDER });
      const extracted = await extractEntries(file, entries, staged);
      // Comes after every entry was checked, so the destination's name never shows a half-unpacked
      // folder.
      await renameDirectory(staged, target);
      return extracted;
    } catch (error) {
      // A failed clean-up is swallowed, or it would hide the error that says what went wrong.
      await rm(staged, { recursive: true, force: true }).catch(() => {});
      const code = errnoCode(error);
      // Other programs can fill the disk after the space was checked.
      if (code === 'ENOSPC') throw noSpace(needed);
      if (code === 'ENAMETOOLONG') throw new Error('ZIP holds a name too long to unpack', { cause: error });
      throw error;
    }
  } finally {
    await file.close();
  }
}

const PRIVATE_FOLDER = 0o700;

async function freeBytesAt(folder: string): Promise<number> {
  const { bavail, bsize } = await statfs(folder);
  // `bavail` leaves out the blocks that are reserved for the system's administrator, which `bfree`
  // would count.
  return bavail * bsize;
}

function noSpace(bytes: number): Error {
  // Rounded up to whole megabytes: 5 bytes become 1, and 1,000,001 become 2.
  return new AuthorError(text.files.noSpace(Math.ceil(bytes / 1e6)));
}

async function extractEntries(
  archive: FileHandle,
  entries: readonly PlacedEntry[],
  folder: string,
): Promise<ExtractedZip> {
  const placed = entries.map((entry) => ({ entry, path: containedPath(folder, entry.name) }));
  // An archive may list files without their folders, so each file's parent is added too. The set
  // keeps `a/b.txt` and `a/c.txt` from asking for `a` twice.
  const folders = new Set(placed.map(({ entry, path }) => (entry.isDirectory ? path : dirname(path))));
  for (const each of folders) await mkdir(each, { recursive: true, mode: PRIVATE_FOLDER });

  const files = placed.filter(({ entry }) => !entry.isDirectory);
  // The next batch waits for this one: 250 files go as 100, 100 and 50.
  for (let start = 0; start < files.length; start += BATCH) {
    await sideBySide(files.slice(start, start + BATCH), ({ entry, path }) => {
      // Both sizes count, because the small way holds packed and unpacked bytes in memory at once.
      // Little packed data that declares 900,000 bytes is streamed.
      const isSmall = Math.max(entry.size, entry.compressedSize) <= CHUNK_BYTES;
      return isSmall ? extractSmallEntry(archive, path, entry) : extractZipEntry(archive, path, entry);
    });
  }
  // The declared sizes are also the written ones, since an entry that differs has thrown by now.
  return { files: files.length, bytes: files.reduce((sum, { entry }) => sum + entry.size, 0) };
}

/** So many files are still unpacked behind a damaged one. */
const BATCH = 100;

/** Streams would take far longer to set up than a small file takes to unpack, and there may be thousands. */
async function extractSmallEntry(archive: FileHandle, path: string, entry: PlacedEntry): Promise<void> {
  const { name, size, crc, method, dataOffset, compressedSize } = entry;
  const packed = await fileBytes(archive, dataOffset, compressedSize);
  const content = method === DEFLATED ? inflated(packed, entry) : packed;
  // Catches stored data that is too long, and inflated data that is one byte over.
  if (content.length > size) throw largerThanDeclared(name);
  if (content.length !== size || crc32(content) !== crc) throw damaged(name);
  // With `wx` an existing file is an error, so no entry can write over another.
  await writeFile(path, content, { flag: 'wx', mode: 0o600 });
}

function inflated(packed: Buffer, { name, size }: PlacedEntry): Buffer {
  try {
    // The extra byte lets zlib return a slightly long result: "hello" declared as 4 bytes fits the
    // limit of 5 and is refused by the caller. It also serves empty entries, as zlib takes no
    // limit below 1.
    return inflateRawSync(packed, { maxOutputLength: size + 1 });
  } catch (error) {
    // Other errors of zlib, such as those for damaged data, go on unchanged.
    throw errnoCode(error) === 'ERR_BUFFER_TOO_LARGE' ? largerThanDeclared(name) : error;
  }
}

function largerThanDeclared(name: string): Error {
  return new Error(`ZIP entry "${name}" is larger than it declares`);
}

function damaged(name: string): Error {
  return new Error(`ZIP integrity check failed for "${name}"`);
}

/**
 * Reads, inflates and writes piece by piece, so memory use doesn't grow with the entry.
 */
async function extractZipEntry(archive: FileHandle, path: string, entry: PlacedEntry): Promise<void> {
  const { name, size, crc, method, dataOffset, dataEnd } = entry;
  const file = await open(path, 'wx', 0o600);
  // The checksum of no bytes is 0, so an empty start needs no special case.
  let [written, found] = [0, 0];
  try {
    await pipeline(
      fileChunks(archive, dataOffset, dataEnd),
      method === DEFLATED ? createInflateRaw({ chunkSize: CHUNK_BYTES }) : new PassThrough(),
      async (chunks: AsyncIterable<Buffer>) => {
        for await (const chunk of chunks) {
          // Tested before the write, so no byte beyond the declared size reaches the disk. With
          // 900,000 declared, three full chunks bring `written` to 786,432, and a fourth that
          // would pass the limit is refused.
          if (written + chunk.length > size) throw largerThanDeclared(name);
          await writeFully(file, chunk, written);
          written += chunk.length;
          // Carries the checksum on from the last chunk, so the pieces must come in the file's
          // order.
          found = crc32(chunk, found);
        }
      },
    );
    // Too few bytes or other content shows only once the whole stream has ended.
    if (written !== size || found !== crc) throw damaged(name);
  } finally {
    await file.close();
  }
}
