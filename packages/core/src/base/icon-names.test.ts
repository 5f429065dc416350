/*
 * Pins the icon list by length and sample entries, and checks that name lookup is exact.
 */
import { expect, test } from 'vitest';
import { ICON_NAMES, isIconName } from './icon-names.ts';

test('the names are those of the icon set, in their order', () => {
  expect(ICON_NAMES).toHaveLength(1838);
  expect(ICON_NAMES.slice(14, 16)).toEqual(['align-center-horizontal', 'align-center-vertical']);
  expect(ICON_NAMES.at(-1)).toBe('zoom-out');
});

// A Set does the lookup, so inherited names like constructor don't match.
test.each([
  ['grid-2x2-x', true],
  ['Zap', false],
  ['', false],
  ['constructor', false],
])('%j is an icon: %s', (name, known) => {
  expect(isIconName(name)).toBe(known);
});
