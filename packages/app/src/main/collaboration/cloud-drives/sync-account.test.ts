/*
 * Takes `SyncAccount` through connecting, renewing its tokens and losing the permission, with a
 * local server as the token address. `openOutside` plays the browser: it calls the redirect
 * address with the state it was handed and the answer that the test chose. What happened is read
 * from `grants`, `told` and `credentials`, which are new for each test. Two accounts made in one
 * test share the saved credentials but not the tokens in memory.
 */
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { SyncAccountStatus } from '../../../shared/contracts/sync-accounts.ts';
import { CredentialStore } from '../../stores/credentials.ts';
import { protectedStorage } from '../../stores/protected-storage.ts';
import { SyncAccount, type SyncAccountServices } from './sync-account.ts';
import { syncServices } from './sync-services.ts';

let folder: string;
let credentials: CredentialStore;
let told: SyncAccountStatus[];
/** What was asked of the service's token address. */
let grants: URLSearchParams[];
let answerGrant: (grant: URLSearchParams) => readonly [status: number, answer: unknown];
const server = createServer((request, response) => {
  let body = '';
  request.on('data', (part) => (body += part));
  request.on('end', () => {
    grants.push(new URLSearchParams(body));
    const [status, answer] = answerGrant(grants.at(-1)!);
    response.writeHead(status).end(JSON.stringify(answer));
  });
});

beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'accounts-'));
  // The key stays in a variable, so the system's own keychain isn't touched.
  let key: Uint8Array | null = null;
  const keyring = { read: async () => key, write: async (fresh: Uint8Array) => void (key = fresh) };
  credentials = new CredentialStore(join(folder, 'credentials.json'), protectedStorage(keyring));
  [told, grants] = [[], []];
  answerGrant = (grant) => [200, tokensFor(grant)];
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
});
afterEach(async () => {
  server.closeAllConnections();
  await new Promise((closed) => server.close(closed));
  await rm(folder, { recursive: true });
});

function tokensFor(grant: URLSearchParams) {
  // The grant is already in the list when this runs, so the first token is `secret-1`. The number
  // thus shows whether a token was fetched or used again.
  const number = grants.length;
  // A renewal brings no lasting token, so the first one must stay in use. Spreading `false` adds
  // nothing.
  const lasting = grant.get('grant_type') === 'authorization_code' && { refresh_token: 'secret-lasting' };
  return { access_token: `secret-${number}`, expires_in: 3600, ...lasting };
}

/** @param answered what the author's browser is sent back with */
function syncAccount(answered: Readonly<Record<string, string>>, change: Partial<SyncAccountServices> = {}) {
  const pages: string[] = [];
  const [, oneDrive] = syncServices({ dropbox: '', onedrive: 'our-id' });
  const account = new SyncAccount({
    service: {
      ...oneDrive,
      tokens: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
      ports: [0],
      // Replaces the question to the service about whose account it is.
      profile: async () => ({ id: 'a1', kind: 'personal', name: 'Ada', email: 'ada@example.org' }),
    },
    credentials,
    isAllowed: true,
    openOutside: async (address) => {
      const { searchParams } = new URL(address);
      const back = new URL(searchParams.get('redirect_uri')!);
      back.search = new URLSearchParams({ state: searchParams.get('state')!, ...answered }).toString();
      // Must not be awaited: the page is answered only after the code has been accepted, and that
      // begins once `openOutside` has returned. Waiting here would block both sides.
      void fetch(back).then(async (page) => pages.push(await page.text()));
    },
    changed: (status) => told.push(status),
    ...change,
  });
  return { account, pages };
}

test('an account is connected in the browser, and its tokens lie nowhere in plain words', async () => {
  const { account, pages } = syncAccount({ code: 'once' });
  await account.connect();
  const ada = { name: 'Ada', email: 'ada@example.org' };
  const status = { provider: 'onedrive', account: ada, connecting: false };
  expect(await account.status()).toEqual(status);
  expect(told.map(({ connecting }) => connecting)).toEqual([true, false]);
  // The page's text may arrive a little after `connect` has settled, hence the polling.
  await expect.poll(() => pages.join()).toContain('Your OneDrive account is connected');
  expect(await readFile(join(folder, 'credentials.json'), 'utf8')).not.toMatch(/secret|ada@/);

  expect(await account.accessToken()).toBe('secret-1');
  expect(await account.accessToken({ fresh: true })).toBe('secret-2');
  expect(grants.at(-1)!.get('refresh_token')).toBe('secret-lasting');
  const { account: later } = syncAccount({});
  // This second account has no token in memory and gets one with the saved refresh token; its next
  // call uses the same token again.
  expect([await later.accessToken(), await later.accessToken()]).toEqual(['secret-3', 'secret-3']);

  // An error of the service rejects but leaves the account connected. Only `invalid_grant`, below,
  // removes it.
  answerGrant = () => [500, {}];
  await expect(account.accessToken({ fresh: true })).rejects.toThrow('answered with 500');
  expect(await account.status()).toEqual(status);
  answerGrant = () => [400, { error: 'invalid_grant' }];
  expect(await account.accessToken({ fresh: true })).toBeNull();
  expect(await account.status()).toEqual({ ...status, account: null });
});

test('whatever goes wrong is told in a sentence, and nothing is saved', async () => {
  const { oneDrive } = text;
  // Carries the same `access_denied` as a plain refusal, so the description has to be looked at
  // before the error code.
  const admin = { error: 'access_denied', error_description: 'AADSTS90094: The grant requires admin permission.' };
  const refusals: readonly (readonly [Parameters<typeof syncAccount>, string])[] = [
    [[{ error: 'access_denied' }], oneDrive.canceled],
    [[admin], oneDrive.adminApproval],
    [[{ error: 'server_error' }], oneDrive.failed],
    [[{}, { isAllowed: false }], oneDrive.turnedOff],
    [[{}, { openOutside: () => Promise.reject(new Error('no browser')) }], oneDrive.failed],
  ];
  for (const [given, sentence] of refusals) {
    await expect(syncAccount(...given).account.connect()).rejects.toThrow(sentence);
  }
  // This browser opens nothing and sends no answer, so the attempt stays open until `stop`.
  const { account } = syncAccount({}, { openOutside: async () => {} });
  const connecting = account.connect();
  expect((await account.status()).connecting).toBe(true);
  account.stop();
  await expect(connecting).rejects.toThrow(oneDrive.canceled);
  expect(await credentials.load()).toEqual({});
  // No attempt came as far as handing in a code.
  expect(grants).toEqual([]);
});
