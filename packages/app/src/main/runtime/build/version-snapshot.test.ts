/*
 * Reads saved versions with unusable paths through a bare host that offers only a root folder:
 * failures of the file system end as null, while a TypeError passes on to the caller.
 */
import type { SavedVersion } from '@velmora/storage/versions/saved-versions';
import { expect, test } from 'vitest';
import { readVersionSnapshot, type VersionsContext } from './version-snapshot.ts';

const version = {
  id: 'a',
  number: 1,
  created: '',
  jsonPath: '/none/presentation.velc',
  markdownPath: '/none/slides.md',
};

const shown = (saved: object) => {
  const host = { folder: { availableRoot: async () => '/none' } } as unknown as VersionsContext['host'];
  const versions = [saved as SavedVersion];
  return readVersionSnapshot({ host, sessionId: 's', saved: { versions, unreadable: [] } as never }, 'a');
};

test('a version whose files can’t be read isn’t shown, and a fault of the program isn’t taken for that', async () => {
  await expect(shown(version)).resolves.toBeNull();
  // A name of 300 letters is longer than common file systems allow, so this read fails otherwise
  // than for a missing file.
  await expect(shown({ ...version, jsonPath: `/${'x'.repeat(300)}` })).resolves.toBeNull();
  await expect(shown({ ...version, jsonPath: undefined })).rejects.toThrow(TypeError);
});
