/*
 * Fixes which texts pass as stable ids or UUIDs, and that minting avoids ids already taken.
 */
import { expect, test } from 'vitest';
import { isLowercaseCanonicalUuid, mintId, validStableId } from './stable-ids.ts';

test('stable ids are lowercase words joined by single hyphens', () => {
  const accepted = ['a', 'z9', 's2-intro', 'a-b-c'];
  // `a--` and `a--b` are separate cases: a doubled hyphen is refused at the end as well as between
  // words.
  const refused = ['', 'A', '2nd', 'a-', '-a', 'a--b', 'a--', 'a_b', 'a\n', 'é', null, 7];
  expect([...accepted, ...refused].filter(validStableId)).toEqual(accepted);
});

test('a UUID is accepted in one spelling only', () => {
  const uuid = '0f8fad5b-d9cb-469f-a165-70867728950e';
  const others = [uuid.toUpperCase(), `{${uuid}}`, uuid.replaceAll('-', ''), `${uuid}\n`, 7];
  expect([uuid, ...others].filter(isLowercaseCanonicalUuid)).toEqual([uuid]);
});

test('a minted id is stable, carries its prefix and is never one that is taken', () => {
  const taken = new Set<string>();
  // Odd counts pass the prefix and even ones none, which gives the 100 prefixed ids out of 200
  // expected below.
  for (let count = 0; count < 200; count++) taken.add(mintId(count % 2 ? 'text' : undefined, taken));
  expect(taken.size).toBe(200);
  expect([...taken].every(validStableId)).toBe(true);
  expect([...taken].filter((id) => id.startsWith('text-'))).toHaveLength(100);

  // Two answers of "taken", then "free": the list ends empty only if each clash leads to a new
  // draw.
  const refusals = [true, true, false];
  mintId('group', { has: () => refusals.shift()! });
  expect(refusals).toEqual([]);
});
