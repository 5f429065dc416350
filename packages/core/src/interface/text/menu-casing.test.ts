/*
 * Checks the capitals of menus, titles and command tables with the English rules. The shared
 * functions are built for systems other than macOS, and a macOS set is built only to show that it
 * leaves menu texts alone.
 */
import { expect, test } from 'vitest';
import { englishCasing } from './en/casing.ts';

const { menuCase, titleCase, windowsCase } = englishCasing(false);

test.each([
  ['Find and Replace…', 'Find and replace…'],
  ['Convert to PowerPoint', 'Convert to PowerPoint'],
  ['Export Slides as PNGs…', 'Export slides as PNGs…'],
  ['Import 3D Model', 'Import 3D model'],
  ['Reveal in File Explorer', 'Reveal in File Explorer'],
  ['Agents Keep Media', 'Agents keep Media'],
  ['Look Up “Two Words” Again', 'Look up “Two Words” again'],
])('outside macOS "%s" reads "%s"', (text, cased) => {
  expect(menuCase(text)).toBe(cased);
  expect(englishCasing(true).menuCase(text)).toBe(text);
});

test('values in a menu text keep their case, and what follows one is not a first word', () => {
  // The tag sees the pieces "", " Color Of " and "…". Only the piece at index 0 may keep a first
  // capital, so "Color" is lowered.
  expect(menuCase`${'Big Sur'} Color Of ${'My Theme'}…`).toBe('Big Sur color of My Theme…');
});

test('a title lowers the small words inside it only', () => {
  expect(titleCase('to the left of')).toBe('To the Left Of');
  expect(titleCase('auto-size')).toBe('Auto-Size');
});

test('a command’s menu title becomes its label where they differ by case alone', () => {
  // "skip" differs in words and is only recased, "about" has no menu title to change, and "find"
  // takes over its label.
  const commands = {
    skip: { label: 'Skip or unskip slide', menu: 'Skip Slide' },
    about: { label: 'About VelMora' },
    find: { label: 'Find and replace…', menu: 'Find and Replace…' },
  };
  expect(windowsCase(commands)).toEqual({
    skip: { label: 'Skip or unskip slide', menu: 'Skip slide' },
    about: { label: 'About VelMora' },
    find: { label: 'Find and replace…', menu: 'Find and replace…' },
  });
});
