import { afterAll, beforeEach, expect, onTestFinished, test } from 'vitest';
import { startSite } from '../../../../../tests/application/stand-in-account.ts';
import { accountRequest } from '../requests/account.ts';
import type { Credentials } from '../stores/credentials.ts';
import { AccountSession, type AccountServices } from './account-session.ts';
import { accountSession } from './session-check.ts';

const site = await startSite();
afterAll(() => site[Symbol.asyncDispose]());

let kept: Credentials = {};
let { origin } = site;
beforeEach(() => {
  kept = {};
  ({ origin } = site);
});
const credentials: AccountServices['credentials'] = {
  load: async () => kept,
  // Replaces only what the caller last saw, as the session relies on: null stands for no account,
  // and a stale `expected` or an aborted signal changes nothing and gives false.
  async replaceAccount(provider, expected, next, signal) {
    if (signal?.aborted || (kept[provider] ?? null) !== expected) return false;
    kept = { [provider]: next ?? undefined };
    return true;
  },
};
const told: unknown[] = [];
const account = new AccountSession({
  // Read anew at each call, so a test moves the session to another site by assigning `origin`.
  origin: async () => origin,
  credentials,
  picture: (address) => address,
  report: (error) => told.push(error),
});
const { signal } = new AbortController();
const EMAIL = 'ada@example.org';

/**
 * `stop` reaches only the sign-in itself; the code is always sent first.
 */
async function signIn(stop = signal) {
  await account.sendCode(EMAIL, signal);
  await account.signIn({ email: EMAIL, code: site.codes.get(EMAIL)!, terms: true }, stop);
}

test('an author signs in with a code, is known without a connection, and signs out', async () => {
  await account.sendCode(EMAIL, signal);
  const wrong = account.signIn({ email: EMAIL, code: '999999', terms: true }, signal);
  await expect(wrong).rejects.toThrow('That code is wrong or has expired.');
  await signIn();
  const known = { id: 'user_1', name: 'Ada Example', email: EMAIL, photo: null };
  expect(await account.status()).toEqual(known);
  // A 503 counts as not knowing, not as signed out: the saved author stays, and the reason goes to
  // `report`.
  site.interfere({ status: 503 });
  expect(await account.refresh(signal)).toEqual(known);
  expect(String(told)).toContain('answered 503');
  origin = 'https://elsewhere.example'; // another site never gets the token
  // The stored secret names its site, so it is passed over here but not erased, and counts again
  // once the origin is back.
  expect(await account.status()).toBeNull();
  ({ origin } = site);
  await account.signOut();
  expect(await account.status()).toBeNull();
  // `signOut` doesn't wait for the site to be told, hence the polling.
  await expect.poll(() => site.sessions.size).toBe(0);
});

test('a sign-in that the site has forgotten ends', async () => {
  await signIn();
  site.forget();
  expect(await account.refresh(signal)).toBeNull();
  expect(kept.velmora).toBeUndefined();
});

test('a sign-in that is stopped or overtaken leaves nothing behind', async () => {
  const stop = new AbortController();
  await account.sendCode(EMAIL, signal);
  // An answer that never comes keeps the sign-in waiting, so that the abort after 50 ms ends it,
  // long before its own 20 seconds are over.
  site.interfere(new Promise(() => undefined));
  const code = site.codes.get(EMAIL)!;
  const stopped = expect(account.signIn({ email: EMAIL, code, terms: true }, stop.signal)).rejects.toThrow('Stopped');
  setTimeout(() => stop.abort(new Error('Stopped')), 50);
  await stopped;

  site.interfere(new Promise(() => undefined));
  const first = expect(account.signIn({ email: EMAIL, code, terms: true }, signal)).rejects.toThrow('Another window');
  // Lets the first sign-in get under way and meet the held answer before the second one replaces
  // it.
  await new Promise((wake) => setTimeout(wake, 50));
  await account.signIn({ email: EMAIL, code, terms: true }, signal);
  await first;
  // Only the second sign-in still has a session: a token that was given out but not saved is
  // signed out again.
  expect(site.sessions.size).toBe(1);
});

test('a sign-in that is stopped once it is saved stays whole', async () => {
  const stop = new AbortController();
  const { replaceAccount } = credentials;
  // The store is shared, so the original method has to come back even when this test fails.
  onTestFinished(() => void Object.assign(credentials, { replaceAccount }));
  Object.assign(credentials, {
    replaceAccount: async (...words: Parameters<typeof replaceAccount>) => {
      const isSaved = await replaceAccount(...words);
      // The abort falls between saving and the return to `signIn`, which must then neither throw
      // nor sign the saved token out.
      stop.abort(new Error('Stopped'));
      return isSaved;
    },
  });
  await signIn(stop.signal);
  expect(await account.refresh(signal)).toMatchObject({ email: EMAIL });
});

// Expectations are matched in part: "another page" leaves its detail open, because that holds the
// words of a parse error.
test.each<[string, { readonly status: number; readonly body?: string }, object]>([
  ['a redirect', { status: 302 }, { status: 'unavailable', detail: 'The account website answered 302' }],
  ['a dead session', { status: 401 }, { status: 'signed-out' }],
  ['no session', { status: 200, body: 'null' }, { status: 'signed-out' }],
  ['another page', { status: 200, body: '<html>' }, { status: 'unavailable' }],
  [
    'an unknown shape',
    { status: 200, body: '{}' },
    { status: 'unavailable', detail: expect.stringContaining('shape') },
  ],
  [
    'a name that is none',
    { status: 200, body: '{"user": {"id": "u", "emailVerified": true, "name": 5}}' },
    { status: 'signed-in', user: { id: 'u', emailVerified: true } },
  ],
])('the site answers with %s', async (_, answer, expected) => {
  site.interfere(answer);
  expect(await accountSession('t'.repeat(20), site.origin)).toMatchObject(expected);
  // One character fewer is refused before any request. Had the address been tried, the failed
  // connection would have given "unavailable".
  expect(await accountSession('t'.repeat(19), 'http://127.0.0.1:1')).toEqual({ status: 'signed-out' });
});

test('requests are read before anything is asked', () => {
  const request = { action: 'sign-in', email: ' Ada@Example.org ', code: '012345' };
  // The address comes back trimmed and in lower case, and `terms` may be left out, though false is
  // refused below.
  expect(accountRequest(request)).toEqual({ ...request, email: EMAIL });
  expect(() => accountRequest({ ...request, code: '12345a' })).toThrow('Enter the six-digit code.');
  for (const email of ['ada@example', 'a@b@c.org', '', 5]) {
    expect(() => accountRequest({ action: 'send-code', email })).toThrow('Enter a valid email address.');
  }
  expect(() => accountRequest({ ...request, terms: false })).toThrow('Invalid terms agreement');
  expect(() => accountRequest({ action: 'status', email: EMAIL })).toThrow('may not have the key');
});
