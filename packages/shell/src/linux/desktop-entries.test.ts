/*
 * Turns the text of entries into command lines, given as plain strings, and a folder of real entry
 * files into a list of programs.
 */
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { commandOf, programsFor } from './desktop-entries.ts';

const entry = (more: string) => `[Desktop Entry]\nName=Paint\nMimeType=image/png;image/jpeg;\n${more}\n`;
/**
 * Its Exec would win over the one above if reading didn't stop at the next line that begins with a
 * bracket.
 */
const NEXT = '[Desktop Action new]\nName=New\nExec=other\n';

// `%F` becomes the file; without it the file goes last, and a code such as `%i` is dropped.
test.each([
  [`${entry('Exec=paint --new %F')}\n${NEXT}`, ['paint', '--new', '/a b.png']],
  [entry('Exec="/opt/My \\"Paint\\"/run" %i'), ['/opt/My "Paint"/run', '/a b.png']],
  [entry(''), undefined],
])('a picture is opened by %j', (text, words) => {
  expect(commandOf(text, '/a b.png')).toEqual(words);
});

test('programs are offered for what they open, unless they hide', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'entries-'));
  onTestFinished(() => rm(folder, { recursive: true }));
  await writeFile(join(folder, 'paint.desktop'), entry('Exec=paint'));
  await writeFile(join(folder, 'hidden.desktop'), entry('Exec=paint\nNoDisplay=true'));
  await writeFile(join(folder, 'notes.txt'), entry('Exec=paint'));
  // The folder `none` doesn't exist and counts as empty.
  expect(await programsFor('image/png', [folder, join(folder, 'none')])).toEqual([
    { name: 'Paint', path: join(folder, 'paint.desktop') },
  ]);
  expect(await programsFor('image/gif', [folder])).toEqual([]);
});
