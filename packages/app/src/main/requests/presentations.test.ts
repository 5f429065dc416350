/*
 * Runs `choosePresentation` with a stubbed file dialog on a gallery fixture, once choosing the
 * folder and once the file in it, and expects the same folder to reach `open` both times, in that
 * order.
 */
import { join, resolve } from 'node:path';
import { expect, test } from 'vitest';
import { choosePresentation, type PresentationServices } from './presentations.ts';

test('a presentation opens by its folder, and by the file in it', async () => {
  const folder = resolve(import.meta.dirname, '../../../../../fixtures/gallery');
  const opened: string[] = [];
  const recents = { usualFolder: async () => undefined };
  for (const chosen of [folder, join(folder, 'presentation.velc')]) {
    const questions = { openDialog: async () => [chosen] } as unknown as PresentationServices['questions'];
    await choosePresentation({ questions, recents, open: async (root) => void opened.push(root) }, undefined);
  }
  expect(opened).toEqual([folder, folder]);
});
