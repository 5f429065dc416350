/*
 * Checks which error codes become a sentence for the author, and what the sentence says.
 */
import { expect, test } from 'vitest';
import { driveRefusal } from './drive-refusals.ts';

// The root has an empty base name, so its path is shown instead. EIO belongs to neither group and
// gives undefined.
test.each([
  ['EROFS', '/mnt/Disc', 'The folder “Disc” is read-only. Make it writable, then try again.'],
  ['EACCES', '/', 'The folder “/” is read-only. Make it writable, then try again.'],
  ['ENOSPC', '/mnt/Disc', 'The presentation can’t be saved because the drive is full. Free up some space.'],
  ['EIO', '/mnt/Disc', undefined],
])('%s in %s', (code, folder, sentence) => {
  expect(driveRefusal(Object.assign(new Error(), { code }), folder)?.message).toBe(sentence);
});

test('a full drive keeps other things than saving from being done', () => {
  expect(driveRefusal(Object.assign(new Error(), { code: 'ENOSPC' }), '/', 'No room.')?.message).toBe('No room.');
});
