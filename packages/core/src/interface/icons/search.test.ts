/*
 * Checks icon labels and the search over them against the real library, so the cases depend on its
 * names and words.
 */
import { expect, test } from 'vitest';
import { ICON_NAMES } from '../../base/icon-names.ts';
import { iconLabel } from './labels.ts';
import { iconEntries, searchIcons } from './search.ts';

test.each([
  ['x', 'X'],
  ['alarm-clock-off', 'Alarm clock off'],
  ['arrow-down-a-z', 'Arrow down A to Z'],
  ['arrow-up-wide-narrow', 'Arrow up wide to narrow'],
  ['grid-2x2-x', 'Grid 2×2 X'],
  ['house-wifi', 'House Wi-Fi'],
  ['usb-c-port', 'USB-C port'],
  ['rotate-ccw', 'Rotate counterclockwise'],
  ['folder-git-2', 'Folder Git 2'],
  ['bean-off', 'No beans'],
  ['constructor', 'constructor'],
])('the icon %s is called "%s"', (name, label) => {
  // For `constructor`, a plain property lookup would find the inherited function instead of
  // falling back to the name.
  expect(iconLabel(name)).toBe(label);
});

test('every icon has a label of its own and a category', () => {
  const entries = iconEntries();
  // Two icons sharing a label would make the set smaller than the list of names.
  expect(new Set(entries.map(({ label }) => label)).size).toBe(ICON_NAMES.length);
  expect(entries.filter(({ categories }) => categories.length === 0)).toEqual([]);
});

function found(query: string, category?: Parameters<typeof searchIcons>[2]) {
  return searchIcons(iconEntries(), query, category).map(({ name }) => name);
}

// `heelchair` finds nothing because it only occurs inside a word.
test('icons are found by the beginnings of words, and the one that is called so comes first', () => {
  expect(found('  Smoke-Alarm ')[0]).toBe('alarm-smoke');
  expect(found('alarm smoke')[0]).toBe('alarm-smoke');
  expect(found('wheelch')).toContain('accessibility');
  expect(found('heelchair')).toEqual([]);
});

// The category counts only while the query is empty; `bug` is therefore sought in all entries.
test('a category narrows the library until something is sought', () => {
  expect(found('', 'seasons').length).toBeLessThan(10);
  expect(found('bug', 'seasons')).toContain('bug');
});
