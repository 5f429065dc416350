/*
 * Writes a short history of both files to disk, breaks off its last line, and checks that a second
 * opening rebuilds each text from the changes before it.
 */
import { appendFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../../../tests/scratch-folder.ts';
import { KeptFiles } from './kept-files.ts';

test('each file is known as it was, also after a crash amid the last one', async ({ folder }) => {
  const path = join(folder, 'state/files.jsonl');
  const kept = await KeptFiles.open(path);
  const slides = ['a', 'b'].map((id) => `<!-- slide: ${id} -->\nWords\n`);
  await kept.add('json', 'j1', '{}', ['a']);
  await kept.add('markdown', 'm1', slides.join(''), ['a', 'b']);
  await kept.add('markdown', 'm2', slides[1]!.replace('Words', 'Other words'), ['b']);
  await kept.add('json', 'j2', '{"slides": {}}', ['b']);
  // Without a line break at its end, this piece is dropped on opening and the four whole lines
  // stay.
  appendFileSync(path, '{"member":"json","na');
  const again = await KeptFiles.open(path);
  expect(again.digests('markdown')).toEqual(['m1', 'm2']);
  expect(again.pairAt('markdown', 'm1')).toEqual({ jsonText: '{}', markdownText: slides.join('') });
  expect(again.pairAt('json', 'j2').markdownText).toContain('Other words');
  // "a" is gone from the last files, yet counts as shown once.
  expect(['a', 'b', 'c'].map((id) => again.hasShown(id))).toEqual([true, true, false]);
});
