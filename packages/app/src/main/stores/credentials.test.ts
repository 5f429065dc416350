/*
 * Runs the credential store against real files in a temporary folder, with a keyring that is held
 * in memory. The cases cover encryption on writing, the guarded replacing of a sign-in, a keyring
 * that fails, and which account tokens are accepted.
 */
import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { accountCredential, CredentialStore } from './credentials.ts';
import { protectedStorage } from './protected-storage.ts';

async function credentialStore() {
  const folder = await mkdtemp(join(tmpdir(), 'velmora-credentials-'));
  onTestFinished(() => rm(folder, { recursive: true }));
  const path = join(folder, 'credentials.json');
  // Null stands for a keyring that holds no key yet. What is written stays in this variable, so
  // later reads in the same test find the same key.
  let key: Uint8Array | null = null;
  const keyring = { read: async () => key, write: async (fresh: Uint8Array) => void (key = fresh) };
  return { path, store: new CredentialStore(path, protectedStorage(keyring)) };
}

test('keys are written encrypted only, also those that an older file held plainly', async () => {
  const { path, store } = await credentialStore();
  const providers = { openai: { storage: 'plaintext', value: 'sk-old' } };
  await writeFile(path, JSON.stringify({ velmora: '1.0', type: 'credentials', providers }));
  expect(await store.load()).toEqual({ openai: 'sk-old' });
  // Setting one key rewrites the other as well: afterwards the file shows neither in plain text,
  // though both still load.
  await store.set('gemini', 'sk-new');
  expect(await readFile(path, 'utf8')).not.toMatch(/sk-/);
  expect(await store.load()).toEqual({ openai: 'sk-old', gemini: 'sk-new' });
});

// The second argument is the value the caller believes is stored, with null for none; the third is
// the new one, with null to remove it. On a mismatch the result is false and the stored value
// stays 'first'.
test('a sign-in is replaced only when it is still the one that was read', async () => {
  const { store } = await credentialStore();
  expect(await store.replaceAccount('velmora', null, 'first')).toBe(true);
  expect(await store.replaceAccount('velmora', 'other', 'second')).toBe(false);
  expect(await store.load()).toEqual({ velmora: 'first' });
  expect(await store.replaceAccount('velmora', 'first', null)).toBe(true);
  expect(await store.load()).toEqual({});
});

test('without a keyring nothing is saved', async () => {
  // Only the path is taken from the helper, because its own store has a working keyring.
  const { path } = await credentialStore();
  const locked = { read: () => Promise.reject(new Error('locked')), write: async () => undefined };
  const store = new CredentialStore(path, protectedStorage(locked));
  await expect(store.set('openai', 'sk-new')).rejects.toThrow('Secure storage is unavailable.');
});

// Twenty characters are enough and nineteen are too few. The last token has 21 with its line
// break, so it is refused for that character and not for its length.
test.each([
  ['a'.repeat(20), true],
  ['a'.repeat(19), false],
  [`${'a'.repeat(20)}\n`, false],
])('an account with the token %j reads: %s', (accessToken, reads) => {
  const account = { id: '1', name: 'me@example.com' };
  const value = JSON.stringify({ provider: 'velmora', accessToken, account });
  expect(accountCredential(value) !== null).toBe(reads);
});
