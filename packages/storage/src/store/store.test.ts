/*
 * Tests the store from outside, on real files in a scratch folder. A test mostly reads or observes
 * first, saves with the token from that, and then often looks at the disk with plain file calls,
 * so that the store's answers aren't their own proof. The order matters: a token from before
 * another save no longer fits. The table at the end checks just the shape of the changes and
 * touches no files.
 */
import {
  chmodSync,
  closeSync,
  mkdirSync,
  openSync,
  readdirSync,
  readFileSync,
  renameSync,
  statSync,
  symlinkSync,
  writeFileSync,
  writeSync,
} from 'node:fs';
import { dirname, join } from 'node:path';
import { setImmediate } from 'node:timers/promises';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { readVersions } from '../versions/saved-versions.ts';
import { storeFileSystem } from './file-system.ts';
import { folderIdentityName } from './paths.ts';
import { PairDiscoveryError } from './presentation-folders.ts';
import { createPresentationStore, readCompositeChanges } from './store.ts';
import { PresentationFolderChangedError, SaveConflictError } from './types.ts';

const MASTER = 'themes/calm/master.json';

/** A presentation with a theme, and a store with a state folder that doesn't exist yet. */
function presentation(folder: string) {
  const root = join(folder, 'talk');
  const at = (name: string) => join(root, name);
  mkdirSync(dirname(at(MASTER)), { recursive: true });
  writeFileSync(at('presentation.velc'), '{}');
  writeFileSync(at('slides.md'), '\ufeff# One');
  writeFileSync(at(MASTER), 'master');
  return { root, at, store: createPresentationStore(undefined, { stateDirectory: join(folder, 'new/state') }) };
}

test('what is saved is read again, and a stale save changes nothing', async ({ folder }) => {
  const { root, at, store } = presentation(folder);
  const first = await store.read(root);
  expect(first.markdown.text).toBe('\ufeff# One');
  const result = await store.save(root, { markdownText: '# Two' }, first.token);
  const second = await store.read(root);
  // The snapshot in the answer must equal a fresh read, token included, so that its holder can
  // save again without reading.
  expect(result).toEqual({ status: 'saved', snapshot: second });
  expect([second.json, second.markdown.text]).toEqual([first.json, '# Two']);
  // The state folder's parent was missing too, and the store makes it open to its owner alone.
  expect(statSync(join(folder, 'new')).mode & 0o777).toBe(0o700);

  const before = statSync(at('slides.md'));
  const stale = await store.save(root, { markdownText: '# Three', jsonText: '{"a":1}' }, first.token);
  expect(stale).toMatchObject({ status: 'conflict', observation: { token: second.token } });
  expect(await store.save(root, { markdownText: '# Two' }, second.token)).toEqual(result); // nothing to write
  // The same stats mean that neither the refused save nor the one with nothing new has replaced
  // the file or written into it.
  expect(statSync(at('slides.md'))).toEqual(before);
  expect(await store.read(root)).toEqual(second);
});

test('of two programs that write while a save lands, one is in the file and the other in a version', async ({
  folder,
}) => {
  const { root, at, store } = presentation(folder);
  const { token } = await store.read(root);
  const opened = openSync(at('slides.md'), 'r+'); // before the save puts another file there
  // A changed inode number shows that the save has put its own file there. Waiting by setImmediate
  // lets the save go on between two looks, yet notices the change soon after it happens.
  const { ino } = statSync(at('slides.md'));
  const save = store.save(root, { markdownText: '# Ours' }, token);
  while (statSync(at('slides.md')).ino === ino) await setImmediate(); // a timer may come after the save's last look
  // This goes into the file that stood there before the save, and its 19 bytes cover all 8 of the
  // old ones. The path by now leads to the save's file, where the second program writes.
  writeSync(opened, '# The first program', 0);
  closeSync(opened);
  writeFileSync(at('slides.md'), '# The second program');
  await save;
  expect(readFileSync(at('slides.md'), 'utf8')).toBe('# The second program');
  const { versions } = await readVersions(root);
  expect(versions.map(({ markdownPath }) => readFileSync(markdownPath, 'utf8'))).toEqual(['# The first program']);
});

test('a theme file is saved only over what its author read', async ({ folder }) => {
  const { root, at, store } = presentation(folder);
  const { token } = await store.read(root);
  // Null claims that there is no theme file yet, a string tells what it held. The JSON text goes
  // along in each attempt, so the unchanged “{}” further down shows that a refused theme holds
  // back the whole save.
  const save = (beforeText: string | null) =>
    store.save(root, { jsonText: '[]', themes: [{ path: MASTER, beforeText, text: 'new' }] }, token);
  await expect(save(null)).rejects.toThrow(SaveConflictError);
  await expect(save('other')).rejects.toThrow(SaveConflictError);
  expect(readFileSync(at('presentation.velc'), 'utf8')).toBe('{}');
  expect((await save('master')).status).toBe('saved');
  expect(readFileSync(at(MASTER), 'utf8')).toBe('new');
});

test('files that are links or read-only stay as they are', async ({ folder }) => {
  const { root, at, store } = presentation(folder);
  const { token } = await store.read(root);
  chmodSync(at('slides.md'), 0o444);
  await expect(store.save(root, { markdownText: '# Two' }, token)).rejects.toThrow('slides.md is read-only');

  renameSync(at('themes/calm'), join(folder, 'elsewhere'));
  symlinkSync(join(folder, 'elsewhere'), at('themes/calm'));
  // The text behind the link is still “master”, so it's the link that gets the save refused and
  // not a changed theme.
  const themes = [{ path: MASTER, beforeText: 'master', text: 'new' }];
  await expect(store.save(root, { themes }, token)).rejects.toThrow('can’t read “themes/calm” because it’s a link');
  renameSync(at('slides.md'), at('notes.md'));
  symlinkSync(at('notes.md'), at('slides.md'));
  await expect(store.read(root)).rejects.toThrow('can’t read “slides.md” because it’s a link');
});

test('a save makes a file that is missing; reading refuses to go on without it', async ({ folder }) => {
  const { root, at, store } = presentation(folder);
  renameSync(at('slides.md'), at('notes.md'));
  // Observing reports the missing file and still gives a token, with which a save can make it.
  const { token, markdown } = await store.observe(root);
  expect(markdown).toEqual({ status: 'missing' });
  await expect(store.read(root)).rejects.toThrow('“talk” has no “slides.md”.');
  expect((await store.save(root, { markdownText: '# New' }, token)).status).toBe('saved');
  expect(statSync(at('slides.md')).mode & 0o777).toBe(0o644);

  writeFileSync(at('slides copy.md'), '');
  await expect(store.read(root)).rejects.toThrow(PairDiscoveryError);
});

test('a folder is the same after a move, and another one at its path is not', async ({ folder }) => {
  const { root, store } = presentation(folder);
  // The name comes from the folder's identity, not from its path. So it still fits after the
  // rename, and both saves share one folder in the state directory.
  const name = folderIdentityName(storeFileSystem.directoryIdentitySync(root));
  const { token } = await store.read(root, { folder: name });
  await store.save(root, { markdownText: '# Two' }, token);
  const moved = join(folder, 'moved');
  renameSync(root, moved);
  const { token: next } = await store.observe(moved, { folder: name });
  expect((await store.save(moved, { markdownText: '# Three' }, next)).status).toBe('saved');
  expect(readdirSync(join(folder, 'new/state/tvq'))).toEqual([name]);

  // This puts a new folder at the old path, with the same files but another identity, so the name
  // from before must be refused.
  presentation(folder);
  await expect(store.read(root, { folder: name })).rejects.toThrow(PresentationFolderChangedError);
});

/**
 * Valid as it stands, so that a row can spoil one thing about it and the message must come from
 * that. Given twice it is refused for the repeated path.
 */
const THEME = { path: MASTER, beforeText: 'a', text: 'b' };
test.each<[unknown, string]>([
  [[], 'Composite presentation changes must be an object'],
  [{ themes: [], other: 1 }, 'Theme changes must list at least one theme JSON file'],
  [{ themes: [{ ...THEME, extra: 1 }] }, 'theme change must have exactly these keys: path, beforeText, text'],
  [{ themes: [{ ...THEME, path: 'themes/../a/b.json' }] }, 'is not the path of a theme JSON file'],
  [{ themes: [{ ...THEME, path: 'slides.md' }] }, 'is not the path of a theme JSON file'],
  [{ themes: [{ ...THEME, text: '' }] }, 'Theme change must contain source strings, or null for a file it makes'],
  [{ themes: [{ ...THEME, beforeText: null, text: null }] }, 'Theme change must contain source strings'],
  [{ themes: [THEME, THEME] }, 'Theme changes must name each theme JSON file once'],
  [{ jsonText: '', other: 1 }, 'Composite presentation changes contain an unknown property'],
  [{ jsonText: 1 }, 'Composite presentation changes must contain strings'],
])('changes %j are refused', (changes, message) => {
  expect(() => readCompositeChanges(changes)).toThrow(message);
});
