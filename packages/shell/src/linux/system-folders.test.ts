/*
 * The functions get platform, home and environment as arguments, so the cases don't depend on the
 * computer that runs them.
 */
import { expect, test } from 'vitest';
import { preferredLanguages, systemFolder } from './system-folders.ts';

test.each([
  ['linux', { userDirs: 'XDG_DOCUMENTS_DIR="$HOME/Dokumente"\n' }, '/home/a/Dokumente'],
  ['linux', {}, '/home/a/Documents'],
  ['darwin', { userDirs: 'XDG_DOCUMENTS_DIR="$HOME/Dokumente"\n' }, '/home/a/Documents'],
] as const)('documents on %s with %o', (platform, facts, folder) => {
  expect(systemFolder('documents', { platform, home: '/home/a', environment: {}, ...facts })).toBe(folder);
});

test('languages come in the order the user wants them', () => {
  // LANGUAGE goes before the locale, whose encoding is cut off.
  expect(preferredLanguages({ LANGUAGE: 'pt_BR:de', LANG: 'de_AT.UTF-8' })).toEqual(['pt-BR', 'de', 'de-AT']);
  // LC_ALL hides LANG, and `C` gives no tag.
  expect(preferredLanguages({ LANG: 'de_DE.UTF-8', LC_ALL: 'C' })).toEqual([]);
});
