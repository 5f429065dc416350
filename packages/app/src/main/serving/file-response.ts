/**
 * Answers that are files. Each of them can be asked for in parts, so that a movie can be wound to any place, and a file
 * of any size passes with one chunk in memory.
 */
import { open } from 'node:fs/promises';
import { isMissingPath } from '@velmora/core/messages/caught-errors';
import type { ServedRequest, ServedResponse } from '@velmora/shell/desktop-shell';
import { sameFileIdentity, type FileIdentity } from '@velmora/storage/files/file-identity';
import { readInFolder } from '@velmora/storage/files/folder-moves';
import { isTransientError, retryTransientIo } from '@velmora/storage/files/retry';
import { PLAIN_READ, readFilePart } from '@velmora/storage/files/stable-reads';
import { parseByteRange, type ByteRange } from './byte-ranges.ts';

export const FILE_NOT_FOUND: ServedResponse = {
  status: 404,
  headers: { 'content-type': 'text/plain; charset=utf-8' },
  body: new TextEncoder().encode('File not found'),
};

export interface RangeRequest {
  readonly method: ServedRequest['method'];
  readonly rangeHeader: string | null;
  readonly size: number;
  /** In milliseconds. */
  readonly modifiedAt: number;
  readonly contentType: string;
}

/** @param bodyOf gives the bytes of the range, or of the whole file; not asked when only headers are wanted */
function rangeResponse(
  request: RangeRequest,
  bodyOf: (range: ByteRange | undefined) => NonNullable<ServedResponse['body']>,
): ServedResponse {
  const { size, modifiedAt } = request;
  const headers = { 'accept-ranges': 'bytes', 'last-modified': new Date(modifiedAt).toUTCString() };
  let range: ByteRange | undefined;
  try {
    range = parseByteRange(request.rangeHeader, size);
  } catch {
    return { status: 416, headers: { ...headers, 'content-range': `bytes */${size}` } };
  }
  const { start, end } = range ?? { start: 0, end: size - 1 };
  return {
    status: range ? 206 : 200,
    headers: {
      ...headers,
      'content-length': String(end - start + 1),
      'content-type': request.contentType,
      ...(range && { 'content-range': `bytes ${start}-${end}/${size}` }),
    },
    ...(request.method === 'GET' && { body: bodyOf(range) }),
  };
}

export function bytesResponse(request: Omit<RangeRequest, 'size'>, bytes: Uint8Array): ServedResponse {
  return rangeResponse({ ...request, size: bytes.length }, (range) =>
    range ? bytes.subarray(range.start, range.end + 1) : bytes,
  );
}

export interface FileRangeRequest extends RangeRequest {
  /** Where the file is now: its folder may move while it is sent. */
  readonly locate: () => string;
  /** The file that was admitted. Bytes of another one are never sent. */
  readonly identity: FileIdentity;
  /** Looks for a file that is missing for a moment, because it is being moved by somebody else. */
  readonly follows?: boolean;
  /** Present for a file that a cloud drive may have to fetch first. */
  readonly downloads?: DownloadTurns & { readonly fingerprint: string };
  /** Ends when nobody wants the answer any more. */
  readonly signal: AbortSignal;
}

/** Lets reads of files that are still being fetched come one after the other. */
export interface DownloadTurns {
  /** Whether all of the file is on this disk. */
  whole(file: string): boolean;
  turn<Result>(file: string, fingerprint: string, read: () => Promise<Result>, signal: AbortSignal): Promise<Result>;
}

const CHUNK_BYTES = 1 << 20;

/** Sends a file from the disk, and reads no further than the page has taken. */
export function fileRangeResponse(request: FileRangeRequest): ServedResponse {
  return rangeResponse(request, (range) => fileChunks(request, range ?? { start: 0, end: request.size - 1 }));
}

async function* fileChunks(request: FileRangeRequest, { start, end }: ByteRange): AsyncGenerator<Uint8Array> {
  const { locate, downloads, signal } = request;
  let waits = downloads !== undefined;
  for (let position = start; position <= end;) {
    const read = () => readChunk(request, position, Math.min(CHUNK_BYTES, end + 1 - position));
    waits &&= !downloads!.whole(locate());
    const chunk = await (waits ? downloads!.turn(locate(), downloads!.fingerprint, read, signal) : read());
    if (chunk.length === 0) return; // the file ends earlier than it did
    position += chunk.length;
    yield chunk;
  }
}

function readChunk(request: FileRangeRequest, position: number, length: number): Promise<Uint8Array> {
  const { locate, identity, follows = false } = request;
  const passes = (error: unknown) => isTransientError(error) || (follows && isMissingPath(error));
  const attempt = () => {
    const located = locate();
    return readInFolder(located, async (resolvePath) => {
      // Opened anew for each chunk: a file held open couldn't be moved or replaced on Windows.
      const file = await open(resolvePath(located), PLAIN_READ);
      try {
        const stats = await file.stat({ bigint: true });
        if (!sameFileIdentity(stats, identity)) throw new Error(`${located} is another file than the one admitted`);
        return await readFilePart(file, position, length, Number(stats.size));
      } finally {
        await file.close();
      }
    });
  };
  return retryTransientIo(attempt, { retryWhen: passes });
}
