/*
 * Checks which old track each new one is taken for, first on bare lists of keys and then on whole
 * tables. Results give the old position for each new one, or null for a track that is new.
 */
import { expect, test } from 'vitest';
import { alignKeyLists, matchTableTracks } from './match-tracks.ts';
import { readTableMarkdown } from './table-words.ts';

// Each letter is one key. In the fourth case a comes twice, so it isn't taken for moved, and no
// old place is free behind d.
test.each([
  ['what was added and removed', 'abc', 'axbc', [0, null, 1, 2], []],
  ['what was changed in its place', 'abc', 'axc', [0, 1, 2], []],
  ['what moved', 'abcd', 'bcda', [1, 2, 3, 0], [3]],
  ['but not what comes twice', 'aabcd', 'bcdaa', [2, 3, 4, null, null], []],
  ['equal ones between changed ones', 'a--b', 'x--', [0, 1, 2], []],
])('%s', (_, old, next, kept, moved) => {
  expect(alignKeyLists(old.split(''), next.split(''))).toEqual({ kept, moved: new Set(moved) });
});

const match = (old: string, next: string, mode?: 'category') => {
  const { rows, columns } = matchTableTracks(readTableMarkdown(old)!, readTableMarkdown(next)!, mode);
  return [rows.kept, columns.kept];
};

test('rows are told by the columns that both tables have', () => {
  const old = '| a | b |\n|-|-|\n| 1 | 2 |\n| 3 | 4 |';
  expect(match(old, '| a | n | b |\n|-|-|-|\n| 3 | x | 4 |\n| 1 | y | 2 |')).toEqual([
    [0, 2, 1],
    [0, null, 1],
  ]);
  expect(match(old, '| **a** | b |\n|-|-|\n| 1 | *2* |\n| 3 | 4 |')).toEqual([
    [0, 1, 2],
    [0, 1],
  ]);
  expect(match(old, '| a | b |\n|-|-|\n| 3 | 8 |\n| 1 | 9 |', 'category')).toEqual([
    [0, 2, 1],
    [0, 1],
  ]);
  const seats = '| Party | Seats |\n|-|-|\n| Red | 48% |\n| Blue | 47% |\n| Green | 8% |';
  const inGerman = (blue: string) => `| Partei | Sitze |\n|-|-|\n| Blau | ${blue} |\n| Grün | 8 % |\n| Rot | 48 % |`;
  // No name is shared, but the figures are the same apart from spaces, so they decide. With 46
  // they differ, and the rows are paired by place.
  expect(match(seats, inGerman('47 %'), 'category')[0]).toEqual([0, 2, 3, 1]);
  expect(match(seats, inGerman('46 %'), 'category')[0]).toEqual([0, 1, 2, 3]);
});
