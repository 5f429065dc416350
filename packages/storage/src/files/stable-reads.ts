/**
 * Reading files that others may rewrite, replace, link or move at any moment.
 *
 * A stable read gives bytes of one regular file that didn't change while it was read. It follows no link: with a
 * containment root the file lies inside that folder, and no folder on the way is a link. It stays within a limit of
 * bytes. What can't be read so fails, and the label says what it was: "Image", "Theme file".
 */
import { constants, type BigIntStats } from 'node:fs';
import { lstat, open, type FileHandle } from 'node:fs/promises';
import { createHash } from 'node:crypto';
import { basename } from 'node:path';
import { MAX_FILE_READ_BYTES, MAX_TEXT_FILE_BYTES } from '@velmora/core/base/limits';
import { decodeUtf8 } from '@velmora/core/base/text/utf8';
import type { RangeReader } from '@velmora/core/media/part-readings';
import { authored, authoredDecodeError, readFailedMessage } from '@velmora/core/messages/author-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { isDatalessStats } from './cloud-placeholders.ts';
import { nsFileFingerprint, settledFileStats } from './file-identity.ts';
import { readInFolder } from './folder-moves.ts';
import { isWithinFolder, posixRelativePath } from './folder-paths.ts';
import { walkContainedPath } from './folder-walks.ts';
import { ICloudFileUnavailableError, IncompleteFileReadError, UnstableFileReadError } from './read-errors.ts';
import { retryTransientIo } from './retry.ts';

export interface StableReadOptions {
  /** The most bytes that the file may have. */
  readonly limit?: number;
  /** The folder that must hold the file. */
  readonly containmentRoot?: string;
  /** Refuses an empty file as incomplete. */
  readonly requireNonEmpty?: boolean;
  /** This process has just written the file and nobody else knows it: there is no wait until its times tell changes. */
  readonly justWritten?: boolean;
}

/** A file that is open for a stable read. */
export interface OpenRead {
  readonly file: FileHandle;
  /** Its status when it was opened. */
  readonly stats: BigIntStats;
  readonly path: string;
  /** Fails when the file changed since, or has another size than what was read. */
  verifyRead(total: number): Promise<void>;
}

export interface StableSnapshot {
  readonly bytes: Uint8Array;
  /** Of the whole file, also when only a part was read. */
  readonly size: number;
  readonly fingerprint: string;
}

const CHUNK_BYTES = 1 << 20;

// ——— Whole files

export async function readStableFileSnapshot(
  path: string,
  limit: number,
  label: string,
  options: StableReadOptions = {},
): Promise<StableSnapshot> {
  let bytes = new Uint8Array();
  const beyond = new Uint8Array(1); // takes what a growing file has more than it had
  const facts = await readStableFileStream(path, label, { ...options, limit }, (size, offset) => {
    if (offset === 0) bytes = new Uint8Array(size);
    return offset < size ? bytes.subarray(offset) : beyond;
  });
  return { bytes, ...facts };
}

export async function readStableUtf8FileSnapshot(
  path: string,
  limit: number,
  label: string,
  options: StableReadOptions = {},
): Promise<StableSnapshot & { readonly text: string }> {
  const snapshot = await readStableFileSnapshot(path, limit, label, options);
  try {
    return { ...snapshot, text: decodeUtf8(snapshot.bytes, basename(path)) };
  } catch (error) {
    throw authoredDecodeError(error, basename(path));
  }
}

/** A text file of the author's, as long as texts can be. Every refusal has words for the author. */
export function readBoundedText(
  path: string,
  label: string,
  options: Pick<StableReadOptions, 'containmentRoot'> = {},
): Promise<StableSnapshot & { readonly text: string }> {
  return readStableUtf8FileSnapshot(path, MAX_TEXT_FILE_BYTES, label, options);
}

/** The SHA-256 of a file of any size, with one chunk of it in memory. */
export async function digestStableFile(
  path: string,
  label: string,
  options: StableReadOptions = {},
): Promise<{ readonly sha256: string; readonly size: number; readonly fingerprint: string }> {
  const hash = createHash('sha256');
  let buffer: Uint8Array | undefined;
  const facts = await readStableFileStream(
    path,
    label,
    options,
    (size) => (buffer ??= new Uint8Array(Math.min(size + 1, CHUNK_BYTES))),
    (chunk) => hash.update(chunk),
  );
  return { sha256: hash.digest('hex'), ...facts };
}

export async function fileSha256(path: string): Promise<string> {
  return (await digestStableFile(path, 'File')).sha256;
}

/**
 * Reads a file from its start to its end, chunk by chunk.
 * @param bufferFor gets the file's size and the offset of the next chunk, and gives the room for it
 * @param consume gets each chunk; its room may be used again after that
 */
export function readStableFileStream(
  path: string,
  label: string,
  options: StableReadOptions,
  bufferFor: (size: number, offset: number) => Uint8Array,
  consume: (chunk: Uint8Array) => unknown = () => {},
): Promise<{ readonly size: number; readonly fingerprint: string }> {
  return withStableFile(path, label, options, async (read) => {
    const { limit = Number.MAX_SAFE_INTEGER } = options;
    const size = Number(read.stats.size);
    let total = 0;
    for (;;) {
      const buffer = bufferFor(size, total);
      // One byte past the limit tells of a file that grew.
      const length = Math.min(buffer.length, limit + 1 - total, MAX_FILE_READ_BYTES);
      const { bytesRead } = await read.file.read(buffer, 0, length, total);
      if (bytesRead === 0) break;
      total += bytesRead;
      if (total > limit) throw tooLarge(label, limit, read.path);
      // A movie that is being exported would be read on for as long as it grows.
      if (total > size) throw changed(label, read.path);
      await consume(buffer.subarray(0, bytesRead));
    }
    await read.verifyRead(total);
    return { size: total, fingerprint: nsFileFingerprint(read.stats) };
  });
}

// ——— Parts of files

export function readStableFileParts<Value>(
  path: string,
  label: string,
  reader: (range: RangeReader, size: number) => Promise<Value>,
  options: StableReadOptions = {},
): Promise<{ readonly value: Value; readonly fingerprint: string; readonly size: number; readonly path: string }> {
  return withStableFile(path, label, options, async (read) => {
    const size = Number(read.stats.size);
    const range: RangeReader = async (offset, length) => {
      if (![offset, length].every((each) => Number.isSafeInteger(each) && each >= 0)) {
        throw new TypeError('A file range must be non-negative safe integers');
      }
      const bytes = await readFilePart(read.file, offset, length, size);
      if (bytes.length < Math.min(length, size - offset)) throw changed(label, read.path);
      return bytes;
    };
    const value = await reader(range, size);
    await read.verifyRead(size);
    return { value, fingerprint: nsFileFingerprint(read.stats), size, path: read.path };
  });
}

export async function readStableFileRange(
  path: string,
  offset: number,
  length: number,
  label: string,
  options: StableReadOptions = {},
): Promise<StableSnapshot> {
  const { value, ...facts } = await readStableFileParts(path, label, (range) => range(offset, length), options);
  return { bytes: value, size: facts.size, fingerprint: facts.fingerprint };
}

/** The file's first bytes. None at all only checks the file and takes its fingerprint. */
export function readStableFilePrefixSnapshot(
  path: string,
  length: number,
  label: string,
  options: StableReadOptions = {},
): Promise<StableSnapshot> {
  return readStableFileRange(path, 0, length, label, options);
}

/** At most so many bytes of an open file of this size; fewer at its end. */
export async function readFilePart(
  file: FileHandle,
  offset: number,
  length: number,
  size: number,
): Promise<Uint8Array> {
  const bytes = new Uint8Array(Math.max(0, Math.min(length, size - offset)));
  let filled = 0;
  while (filled < bytes.length) {
    const { bytesRead } = await file.read(bytes, filled, bytes.length - filled, offset + filled);
    if (bytesRead === 0) break;
    filled += bytesRead;
  }
  return bytes.subarray(0, filled);
}

// ——— The open file

/** Runs work on the open file. What it made of the file counts only once `verifyRead` has passed. */
export function withStableFile<Result>(
  givenPath: string,
  label: string,
  options: StableReadOptions,
  work: (read: OpenRead) => Promise<Result>,
): Promise<Result> {
  return readInFolder(givenPath, async (resolvePath) => {
    const path = resolvePath(givenPath);
    const root = options.containmentRoot === undefined ? undefined : resolvePath(options.containmentRoot);
    const file = await retryTransientIo(() => open(path, PLAIN_READ));
    try {
      const status = () => file.stat({ bigint: true });
      const stats = options.justWritten ? await status() : await settledFileStats(await status(), status);
      checkKind(stats, path, label, options);
      const fingerprint = nsFileFingerprint(stats);
      await checkPlace(path, fingerprint, label, root);

      const verifyRead = async (total: number) => {
        const now = await status();
        if (nsFileFingerprint(now) !== fingerprint || now.size !== BigInt(total)) throw changed(label, path);
        await checkPlace(path, fingerprint, label, root);
      };
      return await work({ file, stats, path, verifyRead }).catch((error: unknown) => {
        if (isReadFailure(error) && isDatalessStats(stats))
          throw new ICloudFileUnavailableError(path, { cause: error });
        throw error;
      });
    } finally {
      await file.close();
    }
  });
}

/** Links aren't followed, and a pipe doesn't hold the reader. Windows knows neither flag: the checks find its links. */
export const PLAIN_READ = constants.O_RDONLY | (constants.O_NOFOLLOW ?? 0) | (constants.O_NONBLOCK ?? 0);

function checkKind(stats: BigIntStats, path: string, label: string, options: StableReadOptions): void {
  const { limit = Number.MAX_SAFE_INTEGER, requireNonEmpty = false } = options;
  if (!stats.isFile()) throw refused(`${label} is not a regular file: ${path}`, path);
  if (requireNonEmpty && stats.size === 0n) throw new IncompleteFileReadError(path);
  if (stats.size > limit) throw tooLarge(label, limit, path);
}

/** The path must still lead to the file that was opened, and in a plain way. */
async function checkPlace(path: string, fingerprint: string, label: string, root: string | undefined): Promise<void> {
  const stats = root === undefined ? await linkStatus(path) : await statusInside(root, path, label);
  if (!stats?.isFile() || nsFileFingerprint(stats) !== fingerprint) throw changed(label, path);
}

async function statusInside(root: string, path: string, label: string): Promise<BigIntStats | undefined> {
  const rootStats = await linkStatus(root);
  if (rootStats?.isSymbolicLink()) {
    throw refused(`${label} containing directory is not a real directory: ${root}`, path);
  }
  if (!rootStats?.isDirectory()) throw changed(label, path);
  if (!isWithinFolder(root, path)) throw refused(`${label} escapes its containing directory: ${path}`, path);
  const walk = await walkContainedPath(root, posixRelativePath(root, path), (each) => lstat(each, { bigint: true }));
  if ('error' in walk) return undefined;
  if (!walk.leaf && walk.stats.isSymbolicLink()) {
    const link = posixRelativePath(root, walk.path);
    throw refused(`${label} traverses a symbolic link: ${path}`, path, { code: 'file.linked', values: { path: link } });
  }
  return walk.leaf ? walk.stats : undefined;
}

function linkStatus(path: string): Promise<BigIntStats | undefined> {
  return lstat(path, { bigint: true }).catch(() => undefined);
}

function isReadFailure(error: unknown): boolean {
  return error instanceof Error && 'syscall' in error && (error.syscall === 'read' || error.syscall === 'copyfile');
}

// ——— Refusals

function changed(label: string, path: string): Error {
  return new UnstableFileReadError(`${label} changed while it was being read: ${path}`, path);
}

function tooLarge(label: string, limit: number, path: string): Error {
  return refused(`${label} exceeds the ${limit}-byte limit: ${path}`, path);
}

/** The text is for the log; the author reads the message. */
function refused(text: string, path: string, authorMessage: AuthorMessage = readFailedMessage(basename(path))): Error {
  return authored(Object.assign(new Error(text), { authorMessage }));
}
