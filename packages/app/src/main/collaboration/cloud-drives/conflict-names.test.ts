import { expect, test } from 'vitest';
import { conflictedCopyOf, type CopyingService } from './conflict-names.ts';

test.each<[CopyingService, string, string | undefined]>([
  ['dropbox', 'slides (Ada’s conflicted copy 2026-12-30).md', 'markdown'],
  ['dropbox', 'Presentation (Konfliktkopie von Ada 2026-12-30).velc', 'json'],
  ['dropbox', 'slides.md', undefined],
  ['dropbox', 'slides (before the talk).md', undefined],
  ['dropbox', 'notes (Ada’s conflicted copy 2026-12-30).md', undefined],
  ['onedrive', 'presentation-DESKTOP-4F2K.velc', 'json'],
  ['onedrive', 'presentation-backup.velc', undefined],
])('%s: %s', (service, entry, member) => {
  expect(conflictedCopyOf(entry, service)?.member).toBe(member);
});
