/**
 * Folders whose media pages may read, each under a key, for as long as somebody holds them. A page also needs the grant
 * of the key.
 */
import { realpath, stat } from 'node:fs/promises';
import { resolve } from 'node:path';
import { mediaFileType } from '@velmora/core/base/names/member-paths';
import type { ServedRequest, ServedResponse, Serving, Unsubscribe } from '@velmora/shell/desktop-shell';
import { isWithinFolder } from '@velmora/storage/files/folder-paths';
import { retryTransientIo } from '@velmora/storage/files/retry';
import { fileRangeResponse } from './file-response.ts';

const NOT_FOUND: ServedResponse = {
  status: 404,
  headers: { 'content-type': 'text/plain; charset=utf-8' },
  body: new TextEncoder().encode('File not found'),
};

interface HeldFolder {
  readonly locate: () => string;
  holders: number;
}

export class HeldFolders {
  readonly #folders = new Map<string, HeldFolder>();

  constructor(serving: Pick<Serving, 'serve'>) {
    serving.serve('vq-file', (request) => {
      const held = this.#folders.get(request.key);
      return held ? serveMediaFile(request, held.locate) : NOT_FOUND;
    });
  }

  /** @param locate tells where the folder is now: authors move their presentations while they are open */
  hold(key: string, locate: () => string): Unsubscribe {
    const held = this.#folders.get(key) ?? { locate, holders: 0 };
    held.holders += 1;
    this.#folders.set(key, held);
    let isHeld = true;
    return () => {
      if (!isHeld) return;
      isHeld = false;
      held.holders -= 1;
      if (held.holders === 0) this.#folders.delete(key);
    };
  }
}

/** Only media are given out, and only from inside the folder, wherever links lead. */
async function serveMediaFile(request: ServedRequest, locate: () => string): Promise<ServedResponse> {
  const { method, path, range, query, signal } = request;
  const contentType = mediaFileType(path)?.mime;
  if (contentType === undefined) return NOT_FOUND;
  try {
    const folder = await realpath(locate());
    const file = await realpath(resolve(folder, path));
    if (!isWithinFolder(folder, file)) return NOT_FOUND;
    const identity = await retryTransientIo(() => stat(file, { bigint: true }));
    if (!identity.isFile()) return NOT_FOUND;
    const answer = fileRangeResponse({
      method,
      rangeHeader: range,
      size: Number(identity.size),
      modifiedAt: Number(identity.mtimeMs),
      contentType,
      locate: () => resolve(locate(), path),
      identity,
      signal,
    });
    // An address with a version is another one once the file has changed.
    return query
      ? { ...answer, headers: { ...answer.headers, 'cache-control': 'max-age=31536000, immutable' } }
      : answer;
  } catch {
    return NOT_FOUND;
  }
}
