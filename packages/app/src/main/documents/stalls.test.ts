/*
 * Checks the advice that `missingFolder` gives: its sentence about lost media joins the one about
 * the only copy when the presentation uses media files, and is left out otherwise.
 */
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { expect, test } from 'vitest';
import type { FolderFollowing } from './folder-following.ts';
import { missingFolder } from './stalls.ts';

test('whoever has the only copy reads that it lacks the media, if there were any', async () => {
  const folder = { root: '/none/talk', key: 'none', name: 'talk' } as FolderFollowing;
  const adviceWith = async (files: readonly string[]) =>
    (await missingFolder(folder, { slides: [], soundtrack: { files } } as unknown as PresentationRecord)).advice;
  const onlyCopy = 'This window has the only copy of the presentation. Save it in a new folder.';
  const media = 'The presentation’s media files were in the old folder. A new folder won’t have them.';
  // No file is listed, so `presentationFileUses` is empty and the advice is one sentence.
  expect(await adviceWith([])).toBe(onlyCopy);
  expect(await adviceWith(['media/song.mp3'])).toBe(`${onlyCopy} ${media}`);
});
