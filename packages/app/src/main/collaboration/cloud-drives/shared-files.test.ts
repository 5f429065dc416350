/*
 * Tries the Dropbox and OneDrive lookups, the QuickXorHash digest and the joining of a room, with
 * a local HTTP server in place of the cloud services. A test sets `answer`, which the server calls
 * for each request once it is noted in `asked`. The folder, the address and `asked` are made anew
 * before each test, so the helpers that read them must be called from within one. Both drives are
 * said to lie at the same folder, `Drive` in the temporary home.
 */
import { createServer, type IncomingHttpHeaders, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { mkdir, mkdtemp, readFile, realpath, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { madeRelay } from '../made-relay.ts';
import type { CloudDriveRoots } from './drive-roots.ts';
import { type DropboxAccountService, dropboxContentHash, dropboxRoomProvider, locateDropboxFile } from './dropbox.ts';
import { DropboxRootsStore } from './dropbox-roots-store.ts';
import type { DriveFileService } from './locate-file.ts';
import { locateOneDriveFile, oneDriveRoomProvider } from './onedrive.ts';
import { quickXorHash } from './quick-xor-hash.ts';
import { cloudRoomJoiner } from './room-joiner.ts';

interface Asked {
  readonly path: string;
  readonly headers: IncomingHttpHeaders;
  readonly body: string;
}

let home: string;
let folder: string;
let api: string;
let asked: Asked[];
/** What the service answers; a number is a refusal. */
let answer: (request: Asked) => unknown;
const server = createServer((request, response: ServerResponse) => {
  let body = '';
  request.on('data', (part) => (body += part));
  request.on('end', () => {
    const each = { path: decodeURIComponent(request.url!), headers: request.headers, body };
    asked.push(each);
    const value = answer(each);
    // A pair is a status with its content, a bare number a status with an empty object, and
    // anything else is content sent with 200.
    const [status, content] = Array.isArray(value) ? value : typeof value === 'number' ? [value, {}] : [200, value];
    response.writeHead(status).end(JSON.stringify(content));
  });
});

beforeEach(async () => {
  // Links are resolved at once, since the temporary folder may lie behind one, as it does on
  // macOS, and paths below it are compared by their text.
  home = await realpath(await mkdtemp(join(tmpdir(), 'shared-')));
  folder = join(home, 'Drive/Talks/Opening');
  await mkdir(folder, { recursive: true });
  await writeFile(join(folder, 'presentation.velc'), '{"id": "a"}');
  // The lookup goes on only when the folder's state is `pair`, hence a second file beside the
  // presentation.
  await writeFile(join(folder, 'slides.md'), 'Words');
  // With port 0 the system picks a free one, so the address is known only after listening has
  // begun.
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  api = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  asked = [];
});
afterEach(async () => {
  // `fetch` keeps connections open for later use, and `close` would wait for them.
  server.closeAllConnections();
  await new Promise((closed) => server.close(closed));
  await rm(home, { recursive: true, force: true });
});

const locations = async (): Promise<CloudDriveRoots> => {
  const root = join(home, 'Drive');
  return {
    home,
    platform: 'linux',
    named: [root],
    dropbox: [{ kind: 'personal', root }],
    onedrive: [{ kind: 'personal', root, cid: '0123456789ABCDEF' }],
  };
};
const ownBytes = () => readFile(join(folder, 'presentation.velc'));
const never = new AbortController().signal;
/**
 * The second question comes after 5 ms, while the long patience keeps a slow computer from giving
 * up too early. `longest` stays as `locateFile` has it.
 */
const timing = { first: 5, patience: 60_000 };

const dropbox = (change: Partial<DropboxAccountService> = {}): DropboxAccountService => ({
  locations,
  account: async () => ({ id: 'dbid:ada', kind: 'personal' }),
  // The two tokens differ so that a test can tell whether a fresh one was asked for after a
  // refusal.
  accessToken: async ({ fresh = false } = {}) => (fresh ? 'fresh' : 'old'),
  roots: new DropboxRootsStore(join(home, 'state')),
  api,
  timing,
  ...change,
});

test('Dropbox is asked by the path in the account’s own root, until both have the same file', async () => {
  // One hash is used up by each answer about the file: the first doesn't fit the local bytes, the
  // second does. A 401 returns before the `shift` and uses up none.
  const hashes = ['of an older file', dropboxContentHash(await ownBytes())];
  answer = ({ path, headers }) => {
    if (headers.authorization !== 'Bearer fresh') return 401;
    if (path === '/users/get_current_account') {
      return { account_id: 'dbid:ada', root_info: { root_namespace_id: '12' } };
    }
    return { '.tag': 'file', id: 'id:deck', content_hash: hashes.shift() };
  };
  const service = dropbox();
  expect(await locateDropboxFile(folder, service, never)).toBe('id:deck');
  // Nothing is left, so the file was asked for again after the mismatch.
  expect(hashes).toEqual([]);
  const { path, headers, body } = asked.at(-1)!;
  expect([path, JSON.parse(body)]).toEqual(['/files/get_metadata', { path: '/Talks/Opening/presentation.velc' }]);
  expect(JSON.parse(String(headers['dropbox-api-path-root']))).toEqual({ '.tag': 'root', root: '12' });
  expect(await dropboxRoomProvider(service).joinFields()).toEqual({ root: '12' });
});

test('a remembered root that is an old one is put right once', async () => {
  const service = dropbox();
  await service.roots.set('dbid:ben', '7');
  // Both accounts start with the same old root, which shows below that correcting Ada's leaves
  // Ben's alone.
  await service.roots.set('dbid:ada', '7');
  const hash = dropboxContentHash(await ownBytes());
  const right = JSON.stringify({ '.tag': 'root', root: '12' });
  answer = ({ headers }) =>
    headers['dropbox-api-path-root'] === right
      ? { '.tag': 'file', id: 'id:deck', content_hash: hash }
      : [422, { error: { '.tag': 'invalid_root', invalid_root: { root_namespace_id: '12' } } }];
  expect(await locateDropboxFile(folder, service, never)).toBe('id:deck');
  expect([await service.roots.get('dbid:ada'), await service.roots.get('dbid:ben')]).toEqual(['12', '7']);

  // Now every root is refused. Two requests in all show that one correction is tried and that the
  // lookup then ends.
  answer = () => [422, { error: { root_namespace_id: '13' } }];
  asked = [];
  expect(await locateDropboxFile(folder, service, never)).toBeNull();
  expect(asked).toHaveLength(2);
});

// The last answer has no `content_hash` and so fits no bytes. Waits of 1, 2, 4 and 8 ms make 15,
// so at the latest the next one, of 16, would go beyond the patience of 20 ms, and the lookup
// ends.
test.each([
  ['the service has no such file', {}, 409],
  ['the service fails', {}, 500],
  ['no account is connected', { accessToken: async () => null }, 200],
  ['the files stay different', { timing: { first: 1, patience: 20 } }, { '.tag': 'file', id: 'id:deck' }],
])('there is no room when %s', async (_, change, answered) => {
  // Questions about the account are still answered well, so that it is the request for the file
  // that meets the failure.
  answer = ({ path }) => (path.startsWith('/users') ? { root_info: { root_namespace_id: '1' } } : answered);
  expect(await locateDropboxFile(folder, dropbox(change), never)).toBeNull();
});

test('OneDrive is asked name by name, also through a shortcut into somebody else’s drive', async () => {
  const hash = quickXorHash(await ownBytes());
  const parentReference = { driveId: 'own' };
  // The way leaves the author's drive and comes back: `Talks` is a shortcut into `b!ben`, and
  // `Opening` in there names the drive `own` again. The lookup must take the drive from each
  // answer and can't keep the one it began with.
  const answers: Readonly<Record<string, unknown>> = {
    '/me/drive/root:/Talks': { id: 'short', remoteItem: { id: 'talks', parentReference: { driveId: 'b!ben' } } },
    '/drives/b!ben/items/talks:/Opening': { id: 'opening', parentReference },
    '/drives/own/items/opening:/presentation.velc': {
      id: 'deck',
      parentReference,
      file: { hashes: { quickXorHash: hash } },
    },
  };
  // The wanted fields follow a `?` and are cut off. An address outside the table gets a 404, so a
  // single wrong step makes the lookup fail.
  answer = ({ path }) => answers[path.split('?')[0]!] ?? 404;
  const service: DriveFileService = {
    locations,
    // The same digits as the `cid` in `locations`, but in lower case, so the comparison has to
    // ignore case.
    account: async () => ({ id: '0123456789abcdef', kind: 'personal' }),
    accessToken: async () => 'token',
    api,
    timing,
  };
  expect(await locateOneDriveFile(folder, service, never)).toBe('own/deck');
  const other: DriveFileService = { ...service, account: async () => ({ id: 'other', kind: 'personal' }) };
  expect(await oneDriveRoomProvider(service).covers(folder)).toBe(true);
  expect(await oneDriveRoomProvider(other).covers(folder)).toBe(false);
  // This folder isn't below the drive's root.
  expect(await locateOneDriveFile(join(home, 'Elsewhere'), service, never)).toBeNull();
});

test('digests are those that the services publish', () => {
  // Without bytes nothing is mixed in, and a length of 0 changes nothing either.
  expect(quickXorHash(new Uint8Array())).toBe(Buffer.alloc(20).toString('base64'));
  // The byte 1 lands in the first place. The length, also 1, is mixed into the last eight of the
  // twenty bytes, which begin at index 12.
  expect(Buffer.from(quickXorHash(Uint8Array.of(1)), 'base64').toString('hex')).toBe(
    '0100000000000000000000000100000000000000',
  );
  const bytes = Uint8Array.from({ length: 1000 }, (_, index) => (index * 37) & 0xff);
  let wide = 0n; // the same, bit by bit
  const ones = (1n << 160n) - 1n;
  for (const [index, byte] of bytes.entries()) {
    // What goes beyond bit 160 comes back in at the bottom. The byte at index 14 starts at bit
    // 154, so its two highest bits wrap round to bits 0 and 1.
    const moved = BigInt(byte) << BigInt((index * 11) % 160);
    wide ^= (moved & ones) ^ (moved >> 160n);
  }
  // Bit 96 is where byte 12 begins, the first of the eight that take the length.
  wide ^= 1000n << 96n;
  // Hexadecimal text starts with the highest byte and the digest with the lowest, hence the
  // reversal. The padding keeps leading zeros, without which the bytes would shift.
  const expected = Buffer.from(wide.toString(16).padStart(40, '0'), 'hex').reverse();
  expect(quickXorHash(bytes)).toBe(expected.toString('base64'));
});

test('the first drive that shares the folder leads to the room of its file', async () => {
  const relay = await madeRelay({ people: { fresh: { name: 'Ada' } } });
  const { address } = relay;
  const handlers = { onRoster: () => {}, onFrame: () => {}, onClose: () => {} };
  try {
    const hash = dropboxContentHash(await ownBytes());
    const info = { account_id: 'dbid:ada', root_info: { root_namespace_id: '12' } };
    answer = ({ path }) => (path.startsWith('/users') ? info : { '.tag': 'file', id: 'id:deck', content_hash: hash });
    // The only Dropbox folder in `locations` is a personal one, so a business account doesn't
    // cover it.
    const business = dropbox({ account: async () => ({ id: 'dbid:firm', kind: 'business' }) });
    // A provider that rejects must count as not sharing the folder and must not keep the next from
    // being asked.
    const failing = { ...dropboxRoomProvider(business), covers: () => Promise.reject(new Error('unreadable')) };
    expect(await cloudRoomJoiner([failing, dropboxRoomProvider(business)], address).covers(folder)).toBeNull();

    const joiner = cloudRoomJoiner([dropboxRoomProvider(dropbox())], address);
    const provider = (await joiner.covers(folder))!;
    // No file is given in `place`, so the joiner looks it up itself.
    const joined = await joiner.join(folder, handlers, never, { provider });
    expect(joined).toMatchObject({ kind: 'joined', provider: 'dropbox', file: 'id:deck' });
    if (joined.kind === 'joined') joined.connection.close();
    expect(relay.asked.at(-1)!.searchParams.get('root')).toBe('12');

    // The signal has already ended, so the outcome is `none` and no failure is reported.
    expect(await joiner.join(folder, handlers, AbortSignal.abort(), { provider })).toEqual({ kind: 'none' });
    const signedOut = cloudRoomJoiner([dropboxRoomProvider(dropbox({ accessToken: async () => null }))], address);
    // With the file given nothing is looked up, and the missing token is first met while joining.
    const place = { provider, file: 'id:deck' };
    expect(await signedOut.join(folder, handlers, never, place)).toEqual({ kind: 'refused' });
  } finally {
    await relay.close();
  }
  // The relay is closed by now. An error that isn't a `RelayRefusal` is told as `failed`, not as
  // `refused`.
  const gone = cloudRoomJoiner([dropboxRoomProvider(dropbox())], address);
  const place = { provider: 'dropbox', file: 'id:deck' };
  expect(await gone.join(folder, handlers, never, place)).toEqual({ kind: 'failed' });
});
