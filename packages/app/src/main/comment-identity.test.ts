/*
 * Checks which account signs a comment, by the drive that shares the folder, and that the list of
 * the author's own ids stays the same in each case.
 */
import { expect, test } from 'vitest';
import { commentIdentityOf, type DriveProvider } from './comment-identity.ts';

const LOCAL = { id: 'local:1', name: 'ada' };
const ACCOUNTS = {
  drives: new Map([
    ['dropbox', { id: '2', name: 'Ada\nLovelace' }],
    ['onedrive', { id: '3', name: ' ' }],
  ] as const),
  maker: { name: 'Countess' },
};

// The blank OneDrive name falls back to the local 'ada', not to the maker's 'Countess', who signs
// only outside of shared folders.
test.each<[DriveProvider | null, string, string]>([
  ['dropbox', 'dropbox:2', 'Ada Lovelace'],
  ['onedrive', 'microsoft:3', 'ada'],
  [null, 'local:1', 'Countess'],
])('in a folder of %s the author is %s, %s', async (provider, id, name) => {
  const identity = await commentIdentityOf(LOCAL, ACCOUNTS, { provider: async () => provider });
  expect(identity.author).toEqual({ id, name });
  expect(identity.ownAuthorIds).toEqual(['local:1', 'dropbox:2', 'microsoft:3']);
});
