/*
 * Checks how a drive's format is read from a mount table or a lookup's answer, and which formats
 * are refused, with answers made up here instead of real drives.
 */
import { expect, test } from 'vitest';
import { uneditedFormat, volumeFromMountTable } from './volumes.ts';

const TABLE = `/dev/disk3s1 on / (apfs, local, journaled)
//server/share on /Volumes/share (smbfs, nodev, nosuid)
/dev/disk4s1 on /Volumes/My Data (1) (exfat, local)
nonsense on nothing`;

// `/Volumes/shares/x` doesn't lie on `/Volumes/share`: a mount point has to match up to a slash,
// so the root's apfs answers.
test.each([
  ['/Users/a', { format: 'apfs', remote: false }],
  ['/Volumes/share/x', { format: 'smbfs', remote: true }],
  ['/Volumes/shares/x', { format: 'apfs', remote: false }],
  ['/Volumes/My Data (1)', { format: 'exfat', remote: false }],
])('the volume of %s', (path, volume) => {
  expect(volumeFromMountTable(TABLE, path)).toEqual(volume);
});

test('presentations are refused on drives that are known not to suit them', async () => {
  const formatFor = (answer: unknown) => uneditedFormat('C:\\a', () => answer, 'win32');
  expect(await formatFor({ format: 'exFAT' })).toBe('exFAT');
  expect(await formatFor({ format: 'NTFS' })).toBeNull();
  expect(await formatFor({ format: '' })).toBeNull();
  expect(volumeFromMountTable('nonsense', '/')).toBeUndefined();
});
