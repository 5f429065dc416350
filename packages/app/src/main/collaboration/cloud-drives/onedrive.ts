/** Shared folders of OneDrive: which file of the service a presentation is. */
import { isRecord } from '@velmora/core/base/data/plain-data';
import { askDrive, type DriveAccount, withToken } from './drive-requests.ts';
import { type CloudDriveRoots, type OneDriveRoot, segmentsBelow } from './drive-roots.ts';
import { type DriveFileService, locateFile, type ServiceFile } from './locate-file.ts';
import { quickXorHash } from './quick-xor-hash.ts';
import type { RoomProvider } from './room-provider.ts';

export const MICROSOFT_GRAPH = 'https://graph.microsoft.com/v1.0';

export function oneDriveRoomProvider(service: DriveFileService): RoomProvider {
  return {
    provider: 'onedrive',
    // Compares the account with the local folders and leaves the file itself to `locate`. Unlike
    // `locate` it may reject, which `coveringProvider` counts as not shared.
    async covers(folder) {
      const account = await service.account();
      return account !== null && locationOf(folder, account, await service.locations()) !== undefined;
    },
    locate: (folder, signal) => locateOneDriveFile(folder, service, signal),
    accessToken: (options) => service.accessToken(options),
    joinFields: async () => ({}),
  };
}

/** There is one personal account on a computer at most, and its drive may be another person's than the connected one. */
function locationOf(
  folder: string,
  { id, kind }: DriveAccount,
  { onedrive, platform }: CloudDriveRoots,
): OneDriveRoot | undefined {
  return onedrive.find((each) => {
    // An unknown `cid` passes, and so does one that differs in upper and lower case. Drives of
    // other kinds are matched by kind and folder, not by account.
    const isOther = each.kind === 'personal' && each.cid !== null && each.cid.toLowerCase() !== id.toLowerCase();
    return each.kind === kind && !isOther && segmentsBelow(each.root, folder, platform);
  });
}

/** Never fails: without an answer there is no room this time. */
export async function locateOneDriveFile(
  folder: string,
  service: DriveFileService,
  signal: AbortSignal,
): Promise<string | null> {
  try {
    const [account, locations] = await Promise.all([service.account(), service.locations()]);
    const location = account && locationOf(folder, account, locations);
    // Without a token there is no use in starting the rounds of asking and waiting in
    // `locateFile`.
    if (!location || (await service.accessToken()) === null) return null;
    const place = { root: location.root, platform: locations.platform };
    // The `await` keeps a rejection inside this `try`; a bare `return` would let it past the
    // `catch`.
    return await locateFile(folder, place, (way) => findItem(way, service, signal), signal, service.timing);
  } catch {
    return null;
  }
}

const FIELDS = '?$select=id,file,parentReference,remoteItem';

/** One name at a time: a folder on the way may be a shortcut into somebody else's drive. */
async function findItem(
  way: readonly string[],
  service: DriveFileService,
  signal: AbortSignal,
): Promise<ServiceFile | null> {
  const { api = MICROSOFT_GRAPH, fetch: fetcher } = service;
  // Each address is built on the item before it: `/me/drive/root:/Talks` first, then
  // `/drives/<drive>/items/<id>:/Opening`. The requests therefore can't be made side by side.
  let current = '/me/drive/root';
  let found: ServiceFile | null = null;
  for (const name of way) {
    const address = `${api}${current}:/${encodeURIComponent(name)}${FIELDS}`;
    const answer = await withToken(service, (token) =>
      askDrive(address, { headers: { authorization: `Bearer ${token}` }, signal }, fetcher),
    );
    // A shortcut has an id of its own, but the folder it points to is described in `remoteItem`.
    // The drive and id must come from there, or the next name would be looked for in the wrong
    // drive.
    const item = isRecord(answer) && isRecord(answer.remoteItem) ? answer.remoteItem : answer;
    const { id, file, parentReference } = isRecord(item) ? item : {};
    const drive = isRecord(parentReference) ? parentReference.driveId : undefined;
    if (typeof id !== 'string' || typeof drive !== 'string') return null;
    current = `/drives/${encodeURIComponent(drive)}/items/${encodeURIComponent(id)}`;
    const hashes = isRecord(file) ? file.hashes : undefined;
    const hash = isRecord(hashes) ? hashes.quickXorHash : undefined;
    // Overwritten with each name, so that the last one, the file, remains. An item without a hash
    // holds no bytes, since undefined equals no digest. The drive is part of the id because the
    // file may lie in another one than the author's.
    found = { id: `${drive}/${id}`, holds: (bytes) => hash === quickXorHash(bytes) };
  }
  return found;
}
