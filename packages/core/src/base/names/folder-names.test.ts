/*
 * Checks what a typed folder name becomes on each system, with "Old" as the current name
 * throughout; undefined means that the folder keeps it.
 */
import { expect, test } from 'vitest';
import { presentationFolderNewName } from './folder-names.ts';

// Windows strips the dots of ".." first, which leaves nothing, while Linux refuses it as it
// stands.
test.each([
  ['win32', 'Talk. ', { name: 'Talk' }],
  ['win32', 'CON', { refused: 'reserved', name: 'CON' }],
  ['win32', 'A/B', { refused: 'characters', name: 'A/B' }],
  ['win32', '..', undefined],
  ['darwin', 'A/B', { name: 'A:B' }],
  ['darwin', 'A:B', { refused: 'characters', name: 'A:B' }],
  ['linux', 'A/B', { refused: 'characters', name: 'A/B' }],
  ['linux', '..', { refused: 'unusable', name: '..' }],
  ['linux', 'What? ', { name: 'What?' }],
  ['linux', ' Old ', undefined],
  ['linux', ' ', undefined],
])('on %s, an author types %j', (platform, typed, answer) => {
  expect(presentationFolderNewName(typed, 'Old', platform)).toEqual(answer);
});
