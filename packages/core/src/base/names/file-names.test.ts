/*
 * Checks which file names count as portable, how one is made from free text, and how a taken name
 * gets a number. Both ways of making names must stay within 255 bytes, so long inputs test where
 * they cut. The last test tells what systems leave in folders, and iCloud placeholders, from
 * files.
 */
import { expect, test } from 'vitest';
import { utf8Length } from '../text/utf8.ts';
import {
  FolderNames,
  freeFileName,
  holdsWindowsRefusedCharacter,
  isFolderBookkeepingPath,
  isPortableName,
  materializedNameForICloudPlaceholder,
  numberedFileName,
  portableNameFrom,
} from './file-names.ts';

test.each([
  ['report.pdf', true],
  ['COM10', true],
  ['CON x', true],
  ['LPT¹', false],
  ['nul.tar', false],
  ['report.', false],
  ['report ', false],
  ['a:b', false],
  ['a\u0085', false],
  ['', false],
])('%j is portable: %s', (name, portable) => {
  expect(isPortableName(name)).toBe(portable);
});

test('Windows itself takes the second row of control characters', () => {
  expect([holdsWindowsRefusedCharacter('a\u0085'), holdsWindowsRefusedCharacter('a\u0001')]).toEqual([false, true]);
});

// The device check sees the whole name, extension included, and the hyphen goes before the first
// dot: "AUX.final" becomes "AUX-.final".
test.each([
  ['Q3: Plan/Review.', { extension: '.pdf' }, 'Q3- Plan-Review.pdf'],
  ['con', { extension: '.txt' }, 'con-.txt'],
  ['AUX.final', {}, 'AUX-.final'],
  [' .. ', { extension: '.md' }, 'Untitled.md'],
  ['a#b', { refusing: '#', suffix: ' copy' }, 'a-b copy'],
])('a name made from %j with %o', (text, options, name) => {
  expect(portableNameFrom(text, { ...options, fallback: 'Untitled' })).toBe(name);
});

test('a long name is cut between characters as a reader counts them', () => {
  const name = portableNameFrom('é🇩🇪'.repeat(100), { extension: '.vlqtheme', fallback: 'Untitled' });
  expect(name).toMatch(/^(?:é🇩🇪)+é?\.vlqtheme$/);
  expect(utf8Length(name)).toBeLessThanOrEqual(255);
  // The extension takes 9 bytes and leaves 246. 24 pairs of 10 bytes and one more é fill 242, and
  // the next flag would need 8.
  expect(utf8Length(name)).toBeGreaterThan(244);
});

test('a free name differs from every name in the folder by more than letter case', () => {
  const names = new FolderNames(['Photo.PNG', 'photo-2.png', 'Cafe\u0301']);
  expect(freeFileName(names, 'photo.png')).toBe('photo-3.png');
  // The composed é must clash with the e and combining accent in the list.
  expect(freeFileName(names, 'caf\u00e9')).toBe('caf\u00e9-2');
  expect(freeFileName(names, 'other.png')).toBe('other.png');
});

// An extension begins with a letter and follows something other than a dot, so ".2" and ".hidden"
// are none. "-2.png" takes 6 of the 255 bytes and leaves 249.
test.each([
  ['Version 1.2', 'Version 1.2-2'],
  ['.hidden', '.hidden-2'],
  [`${'x'.repeat(251)}.png`, `${'x'.repeat(249)}-2.png`],
])('the number stands before an extension: %s', (name, second) => {
  expect(numberedFileName(name, 2)).toBe(second);
});

test('what file managers and cloud drives leave in folders is told from files', () => {
  const paths = ['a/.DS_Store', 'Thumbs.db', 'a/._b.png', 'Icon\r', 'icon', 'a/dropbox.png'];
  expect(paths.filter(isFolderBookkeepingPath)).toEqual(['a/.DS_Store', 'Thumbs.db', 'a/._b.png', 'Icon\r']);
  expect(['.slides.md.icloud', 'slides.md', '.icloud'].map(materializedNameForICloudPlaceholder)).toEqual([
    'slides.md',
    undefined,
    undefined,
  ]);
});
