/** Shared folders of Dropbox: which file of the service a presentation is. */
import { createHash } from 'node:crypto';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { askDrive, DriveHttpError, withToken } from './drive-requests.ts';
import { type CloudDriveRoots, type DropboxRoot, segmentsBelow } from './drive-roots.ts';
import type { DropboxRootsStore } from './dropbox-roots-store.ts';
import { type DriveFileService, locateFile, type ServiceFile } from './locate-file.ts';
import type { RoomProvider } from './room-provider.ts';

export const DROPBOX_API = 'https://api.dropboxapi.com/2';

export interface DropboxAccountService extends DriveFileService {
  readonly roots: Pick<DropboxRootsStore, 'get' | 'set'>;
}

export function dropboxRoomProvider(service: DropboxAccountService): RoomProvider {
  return {
    provider: 'dropbox',
    async covers(folder) {
      const location = locationOf(folder, await service.locations());
      // The kinds must agree: a folder in the business Dropbox isn't covered while a personal
      // account is connected. Without an account the kind is undefined, which equals neither.
      return location !== undefined && location.kind === (await service.account())?.kind;
    },
    locate: (folder, signal) => locateDropboxFile(folder, service, signal),
    accessToken: (options) => service.accessToken(options),
    // Gives the remembered root without asking the service for one, so the fields stay empty until
    // a search has stored it for this account.
    async joinFields() {
      const account = await service.account();
      const root = account && (await service.roots.get(account.id));
      return root ? { root } : {};
    },
  };
}

function locationOf(folder: string, { dropbox, platform }: CloudDriveRoots): DropboxRoot | undefined {
  return dropbox.find(({ root }) => segmentsBelow(root, folder, platform));
}

/** Never fails: without an answer there is no room this time. */
export async function locateDropboxFile(
  folder: string,
  service: DropboxAccountService,
  signal: AbortSignal,
): Promise<string | null> {
  try {
    const locations = await service.locations();
    const location = locationOf(folder, locations);
    // Checked before the search, so that a folder outside Dropbox or a missing account costs no
    // request for metadata.
    if (!location || (await service.accessToken()) === null) return null;
    // One instance serves the whole search, so the root namespace found for the first path is used
    // for the following ones.
    const files = new DropboxFiles(service, signal);
    const place = { root: location.root, platform: locations.platform };
    // The service's paths start at the Dropbox root and use slashes on Windows too: Talks and
    // Opening become "/Talks/Opening".
    return await locateFile(folder, place, (way) => files.find(`/${way.join('/')}`), signal, service.timing);
  } catch {
    return null;
  }
}

class DropboxFiles {
  readonly #service: DropboxAccountService;
  readonly #signal: AbortSignal;
  #root: string | undefined;
  /** The root was remembered, and may be an old one. */
  #mayBeOld = false;

  constructor(service: DropboxAccountService, signal: AbortSignal) {
    this.#service = service;
    this.#signal = signal;
  }

  async find(path: string): Promise<ServiceFile | null> {
    // The cheapest source comes first: this instance, then the store, then a request to the
    // service.
    this.#root ??= (await this.#rememberedRoot()) ?? (await this.#askRoot());
    try {
      return serviceFile(await this.#ask('files/get_metadata', { path }, this.#root));
    } catch (error) {
      if (!(error instanceof DriveHttpError)) throw error;
      // Dropbox answers 409 when the call itself fails, as for a path that doesn't exist. That
      // counts as no file, while other failures end the search.
      if (error.status === 409) return null;
      if (error.status !== 422 || !this.#mayBeOld) throw error;
      // Cleared before the second try, so that another 422 is thrown instead of calling this
      // method without end.
      this.#mayBeOld = false;
      this.#root = (await this.#namedRoot(error)) ?? (await this.#askRoot());
      return this.find(path);
    }
  }

  async #rememberedRoot(): Promise<string | undefined> {
    const account = await this.#service.account();
    const root = account && (await this.#service.roots.get(account.id));
    // Only a root from the store can be outdated. Without an account or an entry the value is
    // null, and the root is then asked for anew.
    this.#mayBeOld = root !== null;
    return root ?? undefined;
  }

  /** The refusal names the right one. */
  async #namedRoot({ body }: DriveHttpError): Promise<string | undefined> {
    const account = await this.#service.account();
    const root = rootInRefusal(body);
    // Undefined makes `find` ask the service for the root instead.
    if (!account || root === undefined) return undefined;
    await this.#remember(account.id, root);
    return root;
  }

  async #askRoot(): Promise<string> {
    // Sent without a root, since the root is what this call has to find out.
    const answer = await this.#ask('users/get_current_account');
    const { account_id: id, root_info: info } = isRecord(answer) ? answer : {};
    const root = isRecord(info) ? info.root_namespace_id : undefined;
    if (typeof root !== 'string') throw new Error('Dropbox names no root namespace');
    // The id is needed only as the key in the store; without it the root still serves this search.
    if (typeof id === 'string') await this.#remember(id, root);
    return root;
  }

  /** When it can't be remembered, it is asked for again the next time. */
  async #remember(accountId: string, root: string): Promise<void> {
    await this.#service.roots.set(accountId, root).catch(() => undefined);
  }

  #ask(call: string, body?: Readonly<Record<string, unknown>>, root?: string): Promise<unknown> {
    const { api = DROPBOX_API, fetch: fetcher } = this.#service;
    // The headers are built inside the callback, so a second try after a 401 carries the renewed
    // token.
    return withToken(this.#service, (token) => {
      const headers = {
        authorization: `Bearer ${token}`,
        ...(root !== undefined && { 'dropbox-api-path-root': JSON.stringify({ '.tag': 'root', root }) }),
        ...(body && { 'content-type': 'application/json' }),
      };
      const request = { method: 'POST', headers, signal: this.#signal, ...(body && { body: JSON.stringify(body) }) };
      return askDrive(`${api}/${call}`, request, fetcher);
    });
  }
}

function serviceFile(metadata: unknown): ServiceFile | null {
  // Folders and deleted entries have other tags and give null. If the hash is missing, `holds` is
  // false for any bytes, because a digest is a string and never undefined.
  const { '.tag': tag, id, content_hash: hash } = isRecord(metadata) ? metadata : {};
  if (tag !== 'file' || typeof id !== 'string') return null;
  return { id, holds: (bytes) => dropboxContentHash(bytes) === hash };
}

/**
 * Unwraps `invalid_root` and then `root_info` where they are present, so the id is found at any of
 * these depths. A body that isn't JSON, or has no such id, gives undefined.
 */
function rootInRefusal(body: string): string | undefined {
  try {
    const { error }: { error?: unknown } = JSON.parse(body);
    const named = isRecord(error) && isRecord(error.invalid_root) ? error.invalid_root : error;
    const info = isRecord(named) && isRecord(named.root_info) ? named.root_info : named;
    return isRecord(info) && typeof info.root_namespace_id === 'string' ? info.root_namespace_id : undefined;
  } catch {
    return undefined;
  }
}

const BLOCK_BYTES = 4 << 20;

/** As the service publishes it: the digest of the digests of all blocks. */
export function dropboxContentHash(bytes: Uint8Array): string {
  const whole = createHash('sha256');
  // A file of 5 MiB has blocks of 4 MiB and 1 MiB, so the outer digest runs over two digests of 32
  // bytes each. `subarray` stops at the end of the bytes, which makes the last block shorter.
  // Empty input skips the loop and gives the digest of nothing.
  for (let at = 0; at < bytes.length; at += BLOCK_BYTES) {
    whole.update(
      createHash('sha256')
        .update(bytes.subarray(at, at + BLOCK_BYTES))
        .digest(),
    );
  }
  return whole.digest('hex');
}
