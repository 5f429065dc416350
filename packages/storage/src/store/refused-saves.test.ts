/** Saves that meet a failure, or another program, at one of their steps. */
import { closeSync, mkdirSync, openSync, readdirSync, readFileSync, writeFileSync, writeSync } from 'node:fs';
import { basename, join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { isRetryableRead } from '../files/read-errors.ts';
import { storeFileSystem } from './file-system.ts';
import { createTransactionOwnership } from './journal-owner.ts';
import { createPresentationStore } from './store.ts';
import { SaveConflictError, type StoreFileSystem } from './types.ts';

/**
 * Stands in for an operation and ignores what it is given. It throws at once; inside the async
 * replacements below that becomes a rejection.
 */
const full = () => {
  throw Object.assign(new Error('The disk is full'), { code: 'ENOSPC' });
};
const { fsyncDirectory, linkSync, renameSync, writeFileExclusive } = storeFileSystem;

// Each row names the step, makes the operations that go wrong there, and gives the message that
// the author gets. The fourth entry is what slides.md must hold afterwards: the old text, unless a
// row says otherwise. The operations are made from the root because each run has its own folder.
test.for<[string, (root: string) => Partial<StoreFileSystem>, string, string?]>([
  ['the journal is written', () => ({ linkSync: full }), 'The disk is full'],
  [
    'the first bytes are written',
    (root) => ({
      // The state folder lies beside the presentation, not in it, so what the save writes there
      // still succeeds and only writes into the presentation fail.
      writeFileExclusive: async (path, bytes, mode) =>
        path.startsWith(root) ? full() : writeFileExclusive(path, bytes, mode),
    }),
    'The disk is full',
  ],
  [
    'the second file is changed',
    (root) => ({ renameSync: (from, to) => (to === join(root, 'slides.md') ? full() : renameSync(from, to)) }),
    'The disk is full',
  ],
  [
    'all files are changed',
    (root) => {
      // Only the first flush of the root fails. Taking the save back may have to flush the same
      // folder, and that must work.
      let flushes = 0;
      return { fsyncDirectory: async (path) => (path === root && flushes++ === 0 ? full() : fsyncDirectory(path)) };
    },
    'The disk is full',
  ],
  [
    'somebody writes the second file between the last look and its change',
    (root) => ({
      // The real rename comes first, so the foreign text lands when the first file is replaced and
      // slides.md isn't yet. The save must then put back presentation.velc and leave “by hand”
      // standing.
      renameSync(from, to) {
        renameSync(from, to);
        if (to === join(root, 'presentation.velc')) writeFileSync(join(root, 'slides.md'), 'by hand');
      },
    }),
    'Presentation member changed identity during replacement: ',
    'by hand',
  ],
])('a save that fails when %s is taken back', async ([, refusing, message, slides = 'old slides'], { folder }) => {
  const root = join(folder, 'talk');
  mkdirSync(root);
  writeFileSync(join(root, 'presentation.velc'), 'old json');
  writeFileSync(join(root, 'slides.md'), 'old slides');
  const options = { stateDirectory: join(folder, 'state') };
  const failing = createPresentationStore({ ...storeFileSystem, ...refusing(root) }, options);
  const { token } = await failing.read(root);
  const save = failing.save(root, { jsonText: 'new json', markdownText: 'new slides' }, token);
  await expect(save).rejects.toThrow(message);
  // The promise has settled already, so this gives the same error without saving again.
  const isTriedAgain = isRetryableRead(await save.catch((error: unknown) => error));
  expect(isTriedAgain).toBe(slides === 'by hand'); // the next attempt finds what somebody wrote

  const texts = ['presentation.velc', 'slides.md'].map((name) => readFileSync(join(root, name), 'utf8'));
  expect(texts).toEqual(['old json', slides]);
  expect(readdirSync(folder, { recursive: true }).filter((name) => /save|owner|\.vq-/.test(String(name)))).toEqual([]);
  // With the real file system and the same state folder, the next save must go through at once;
  // anything left behind could stand in its way.
  const store = createPresentationStore(undefined, options);
  expect((await store.save(root, { jsonText: 'new' }, (await store.read(root)).token)).status).toBe('saved');
});

test('what a program writes into a file while it is replaced comes after the save', async ({ folder }) => {
  const slides = join(folder, 'slides.md');
  writeFileSync(join(folder, 'presentation.velc'), 'old');
  writeFileSync(slides, 'old slides');
  const letters = [...'by hand'];
  let isFirst = true;
  const busy = (from: string, to: string) => {
    // Opening with “w” empties the old file, and the handle stays with that file when the rename
    // puts another in its place. Renames onto other files leave isFirst alone and pass straight
    // through.
    const file = to === slides && isFirst ? openSync(slides, 'w') : undefined;
    renameSync(from, to);
    if (file === undefined) return;
    isFirst = false;
    // One letter goes into the replaced file every 5 ms, seven in all, so the writing goes on for
    // some 35 ms after the rename has returned.
    const writing = setInterval(() => {
      writeSync(file, letters.shift()!);
      if (letters.length > 0) return;
      clearInterval(writing);
      closeSync(file);
    }, 5);
  };
  const options = { stateDirectory: join(folder, 'state') };
  const store = createPresentationStore({ ...storeFileSystem, renameSync: busy }, options);
  const { token } = await store.read(folder);
  const save = await store.save(folder, { jsonText: 'new', markdownText: 'new slides' }, token);
  expect(save).toMatchObject({ status: 'saved', snapshot: { markdown: { text: 'new slides' } } });
  expect(await store.read(folder)).toMatchObject({ json: { text: 'new' }, markdown: { text: 'by hand' } });
});

test('a link that was made although it failed commits the save', async ({ folder }) => {
  writeFileSync(join(folder, 'presentation.velc'), 'old');
  writeFileSync(join(folder, 'slides.md'), 'old');
  // The link stands before the error is thrown, so the error alone doesn't tell whether the
  // journal was published.
  const lying = (from: string, to: string) => (linkSync(from, to), full());
  const store = createPresentationStore(
    { ...storeFileSystem, linkSync: lying },
    { stateDirectory: join(folder, 'state') },
  );
  const { token } = await store.read(folder);
  expect((await store.save(folder, { markdownText: 'new' }, token)).status).toBe('saved');
});

test('a save that is refused leaves what another process saved meanwhile', async ({ folder }) => {
  const theme = 'themes/calm/master.json';
  mkdirSync(join(folder, 'themes/calm'), { recursive: true });
  const write = (name: string, text: string) => writeFileSync(join(folder, name), text);
  write('presentation.velc', 'old');
  write('slides.md', 'old');
  write(theme, 'old');
  const stateDirectory = join(folder, 'state');
  // An ownership of its own lets this store act like another process, though both run in this one.
  const other = createPresentationStore(undefined, { stateDirectory, ownership: createTransactionOwnership() });
  const { token } = await other.read(folder);
  const changes = { markdownText: 'new', themes: [{ path: theme, beforeText: 'old', text: 'new' }] };
  let answer: Promise<unknown> | undefined;
  const overtaken = createPresentationStore(
    {
      ...storeFileSystem,
      async fsyncDirectory(path) {
        // The other save starts at the first flush of a folder whose name begins with “save-”, and
        // that flush waits for it. Later ones wait for the same promise and start no second save.
        if (basename(path).startsWith('save-')) await (answer ??= other.save(folder, changes, token));
        await fsyncDirectory(path);
      },
    },
    { stateDirectory },
  );
  await expect(overtaken.save(folder, changes, token)).rejects.toThrow(SaveConflictError);
  expect(await answer).toMatchObject({ status: 'saved' });
  // Both saves carry the very same bytes, so comparing contents can't tell whose they are. The
  // refused one must not put “old” back over them.
  expect(['slides.md', theme].map((name) => readFileSync(join(folder, name), 'utf8'))).toEqual(['new', 'new']);
  expect(readdirSync(stateDirectory, { recursive: true }).filter((name) => String(name).includes('save'))).toEqual([]);
});
