/*
 * Checks what placeIn makes of a relay's roster for one window: the name it goes by, its role, the
 * writer and the others.
 */
import { expect, test } from 'vitest';
import { placeIn } from './roster.ts';

test.each([
  [{ alias: ' ', name: ' Ada ' }, 'Ada'],
  [{ alias: 'Countess', name: 'Ada' }, 'Countess'],
  [{ name: 'A\tda' }, null],
  [{ alias: 'x'.repeat(1000), name: 'Ada' }, 'Ada'],
])('%o is called %s', (person, name) => {
  const members = [{ peer: 'new', readOnly: false, ...person }];
  expect(placeIn({ you: 'new', writer: null, members, proving: [] }, new Set())?.name).toBe(name);
});

test('a lost connection is neither a member nor the writer', () => {
  const member = (peer: string, readOnly = false) => ({ peer, name: peer, readOnly });
  const roster = { you: 'new', writer: 'old', members: [member('old'), member('new'), member('ben')], proving: [] };
  // The roster still has 'old' as member and writer. The lost set takes it out of both, so only
  // ben is left and nobody writes; the window doesn't become the writer for that.
  expect(placeIn(roster, new Set(['old']))).toMatchObject({ role: 'follower', writer: null, others: [member('ben')] });
  expect(placeIn({ ...roster, writer: 'new' }, new Set())?.role).toBe('writer');
  expect(placeIn({ ...roster, members: [member('new', true)] }, new Set())?.role).toBe('viewer');
  expect(placeIn({ ...roster, members: [] }, new Set())).toBeNull();
});
