/*
 * Most of these tests go through a real disk: a folder, or entries built by hand, is packed,
 * unpacked with the reader and compared byte by byte. A cancelled write and a symbolic link must
 * also leave the directory as it was. The name collision tests touch no disk, so they use the
 * plain runner without the scratch folder.
 */
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, symlinkSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test as plainTest } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { writeFileDurably } from '../files/durable-writes.ts';
import { extractZipArchive } from './read-zip.ts';
import { checkZipNameCollisions, writeZipArchive } from './write-zip.ts';
import { writeZipEntries } from './zip-writer.ts';

test('a folder that was packed comes out of the archive as it was', async ({ folder }) => {
  const [source, back] = [join(folder, 'theme'), join(folder, 'deep/back')];
  const archive = join(source, 'dist/theme.zip');
  mkdirSync(join(source, 'dist'), { recursive: true });
  const contents = new Map([
    ['master.json', Buffer.from('{}')],
    ['empty', Buffer.alloc(0)],
    ['dist/größe ☃.png', Buffer.alloc(700_000, 'several pieces ')],
  ]);
  for (const [name, bytes] of contents) writeFileSync(join(source, name), bytes);

  const written = await writeZipArchive(source, archive, { prefix: 'basic', extraDirectories: ['fonts'] });
  // Four entries are the three files plus the added "fonts/". "dist" gets no entry of its own,
  // since unpacking the picture creates it.
  expect(written).toEqual({ outPath: archive, files: 4, bytes: statSync(archive).size });
  expect(statSync(archive).mode & 0o777).toBe(0o600);

  // Only files count here, not "fonts/": 2 + 0 + 700,000 bytes.
  expect(await extractZipArchive(archive, back)).toEqual({ files: 3, bytes: 700_002 });
  expect(readdirSync(join(back, 'basic')).sort()).toEqual(['dist', 'empty', 'fonts', 'master.json']);
  expect(readdirSync(join(back, 'basic/dist'))).toEqual(['größe ☃.png']); // the archive itself isn't in it
  for (const [name, bytes] of contents) expect(readFileSync(join(back, 'basic', name)).equals(bytes)).toBe(true);
});

test('an archive holds what was in memory beside files, packed or as it is', async ({ folder }) => {
  const [film, archive] = [join(folder, 'film.mp4'), join(folder, 'deck.zip')];
  const moving = Buffer.alloc(600_000, 'moving pictures ');
  writeFileSync(film, moving);
  const modifiedAt = new Date();
  const entries = [
    { name: 'words.xml', modifiedAt, content: Buffer.from('<a>ä</a>') },
    { name: 'media/1.mp4', modifiedAt, content: { file: film }, isPacked: true },
  ];
  await writeFileDurably(archive, (file) => writeZipEntries(file, entries, { tooLarge: 'Too large' }));
  // The repeating text would shrink if deflated, so finding it unbroken proves that isPacked
  // stored it as it is.
  expect(readFileSync(archive).includes(moving)).toBe(true);
  await extractZipArchive(archive, join(folder, 'back'));
  expect(readFileSync(join(folder, 'back/words.xml'), 'utf8')).toBe('<a>ä</a>');
  expect(readFileSync(join(folder, 'back/media/1.mp4')).equals(moving)).toBe(true);

  // The signal is already aborted, so the write throws its reason before the first entry.
  const stopped = { tooLarge: 'Too large', signal: AbortSignal.abort(new Error('Enough')) };
  const work = writeFileDurably(archive, (file) => writeZipEntries(file, entries, stopped));
  await expect(work).rejects.toThrow('Enough');
  // The earlier deck.zip keeps its place, and no temporary file stays beside it.
  expect(readdirSync(folder).sort()).toEqual(['back', 'deck.zip', 'film.mp4']);
});

test('links are refused, and no archive is left', async ({ folder }) => {
  mkdirSync(join(folder, 'theme'));
  symlinkSync('/etc/hostname', join(folder, 'theme/link'));
  const archive = join(folder, 'theme.zip');
  await expect(writeZipArchive(join(folder, 'theme'), archive)).rejects.toThrow('may not contain symbolic links');
  // The link is met while the sources are listed, before the archive is opened for writing.
  expect(existsSync(archive)).toBe(false);
});

// Names are compared in key order, not as given: "media/a.png" sorts before "Media/b.png", so the
// message names "media" first. In the last row "x-b" sorts after "x/a/b", which leaves the file
// "x/a" right before the name that needs it as a folder.
plainTest.each([
  ['a.png A.png', '“a.png” and “A.png” count as one name'],
  ['Media/b.png media/a.png', '“media” and “Media” count as one name'],
  ['\u00e9/a e\u0301/b', 'Two names in the theme package look like “\u00e9”'],
  ['x x/', 'path collision at "x"'],
  ['x/ x/a x-b x/a/b', 'path collision at "x/a"'],
])('of %s a disk can keep only one', (names, refusal) => {
  const entries = names.split(' ').map((name) => ({ name, isDirectory: name.endsWith('/') }));
  expect(() => checkZipNameCollisions(entries)).toThrow(refusal);
});

plainTest('a folder, what lies in it, and names that only begin alike get on', () => {
  // Only whole segments are compared, so "x-a" and "xa" don't clash with the folder "x/".
  const entries = ['x/', 'x/a', 'x-a', 'xa', 'X\u00e4'].map((name) => ({ name, isDirectory: name === 'x/' }));
  checkZipNameCollisions(entries);
});
