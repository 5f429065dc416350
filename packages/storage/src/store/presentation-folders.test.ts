/*
 * Builds one folder tree step by step on the real disk and asks after each step which presentation
 * surrounds a path. The steps share that tree, so their order counts: the first lookup has to run
 * before the presentation file is written, and the later ones need it there.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { containingPresentation, presentationFolderState } from './presentation-folders.ts';

test('a folder belongs to the nearest presentation around it', async ({ folder }) => {
  const root = join(folder, 'talk');
  mkdirSync(join(root, 'media/old.velc'), { recursive: true }); // a folder is no presentation, whatever its name
  expect(await containingPresentation(join(root, 'media'))).toBeUndefined();
  writeFileSync(join(root, 'Presentation.velc'), '');
  expect(await presentationFolderState(root)).toEqual({ kind: 'pair', json: 'Presentation.velc', markdown: null });
  // Listing a folder that doesn't exist fails, which counts as no presentation, so the search goes
  // on with its parent.
  expect(await containingPresentation(join(root, 'media/not there yet'))).toBe(root);
  expect(await containingPresentation(root)).toBe(root);
  expect(await containingPresentation(folder)).toBeUndefined();
  writeFileSync(join(root, 'presentation (conflicted copy).velc'), ''); // it can't be opened, but it is still one
  expect(await containingPresentation(join(root, 'media'))).toBe(root);
});
