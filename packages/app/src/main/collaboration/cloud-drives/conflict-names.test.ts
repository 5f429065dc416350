/*
 * Runs the naming rules over tables of entry names and folders, with plain strings and
 * hand-written roots, so nothing is read from a disk or a service.
 */
import { expect, test } from 'vitest';
import { conflictedCopyOf, type CopyingService, copyingServiceOf } from './conflict-names.ts';

// A mark counts only between the stem and the extension of a presentation's own files: the notes
// entry carries a valid Dropbox mark, yet gives undefined because of its stem.
test.each<[CopyingService, string, string | undefined]>([
  ['dropbox', 'slides (Ada’s conflicted copy 2026-12-30).md', 'markdown'],
  ['dropbox', 'Presentation (Konfliktkopie von Ada 2026-12-30).velc', 'json'],
  ['dropbox', 'slides.md', undefined],
  ['dropbox', 'slides (before the talk).md', undefined],
  ['dropbox', 'notes (Ada’s conflicted copy 2026-12-30).md', undefined],
  ['onedrive', 'presentation-DESKTOP-4F2K.velc', 'json'],
  ['onedrive', 'presentation-backup.velc', undefined],
  ['another', 'slides (conflicted copy 2026-12-30 101112).md', 'markdown'],
  ['another', 'slides (1).md', undefined],
])('%s: %s', (service, entry, member) => {
  expect(conflictedCopyOf(entry, service)?.member).toBe(member);
});

// Dropbox is found through its listed root; the iCloud and Google rows match no listed root and
// are recognised by where macOS keeps them.
test.each([
  ['/home/ada/Dropbox/Talk', 'dropbox'],
  ['/home/ada/Library/Mobile Documents/com~apple~CloudDocs/Talk', 'another'],
  ['/home/ada/Library/CloudStorage/GoogleDrive-ada@example.org/My Drive/Talk', 'another'],
  ['/home/ada/Talk', null],
])('%s is synchronised by %s', (folder, service) => {
  const dropbox = [{ kind: 'personal', root: '/home/ada/Dropbox' }] as const;
  const roots = { home: '/home/ada', platform: 'darwin', named: ['/home/ada/Dropbox'], dropbox, onedrive: [] } as const;
  expect(copyingServiceOf(folder, roots)).toBe(service);
});
