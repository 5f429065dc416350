/*
 * Tries the stores for page settings and application settings against real files, with a fresh
 * temporary folder for each test. What a store did is judged by the files it leaves or by what it
 * reads back: changes that run together must all survive, and files that are newer, broken or
 * impossible to open each have their own outcome. The store under test is made inside the test, so
 * no memory carries over.
 */
import { mkdir, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { AppSettingsStore } from './app-settings.ts';
import { StoredSettings } from './stored-settings.ts';

let folder: string;
// `void` drops the path that the assignment yields, so the hook returns nothing to vitest.
beforeEach(async () => void (folder = await mkdtemp(join(tmpdir(), 'velmora-stores-'))));
afterEach(() => rm(folder, { recursive: true, force: true }));

const written = async (name: string) => JSON.parse(await readFile(join(folder, name), 'utf8')) as unknown;
/**
 * Given as the log of `StoredSettings`. When a write fails, its throw rejects the promise that
 * `written` awaits, and so fails the test.
 */
const fail = (error: unknown) => expect.unreachable(String(error));

test('what pages remember is written behind them, all changes of a moment at once', async () => {
  const settings = new StoredSettings(folder, fail);
  expect(settings.remember('pane.notes', 'open')).toBe(true);
  expect(settings.remember('pane.notes', 'open')).toBe(false);
  // On an ordinary object, assigning this key would set the prototype and the entry would be lost.
  settings.remember('__proto__', 'a key like any other');
  settings.remember('pane.notes', null);
  await settings.written();
  expect(await written('stored-settings.json')).toMatchObject({ type: 'stored-settings' });
  // A second store has nothing in memory, so this reads what the first one wrote.
  const all = new StoredSettings(folder, fail).all();
  expect(Object.entries(all)).toEqual([['__proto__', 'a key like any other']]);
});

test('settings are changed one after another, and written only when something changed', async () => {
  const store = new AppSettingsStore(join(folder, 'settings.json'));
  const same = await store.update((settings) => ({ ...settings }));
  expect(same.changed).toBe(false);
  expect(await readdir(folder)).toEqual([]);
  // Both start at once. If they worked from the same old settings, the later write would undo the
  // earlier one.
  await Promise.all([
    store.update((settings) => ({ ...settings, backgroundImageOpacity: 0.5 })),
    store.update((settings) => ({ ...settings, interfaceLanguage: 'de' })),
  ]);
  expect(await written('settings.json')).toMatchObject({
    'background-image-opacity': 0.5,
    'interface-language': 'de', // the start reads this one by itself
  });
  await expect(store.update((settings) => ({ ...settings, backgroundImageOpacity: 2 }))).rejects.toThrow(
    'Application settings do not match the current format',
  );
});

test("a newer version's settings stay as they are, and unreadable ones are moved aside", async () => {
  const path = join(folder, 'settings.json');
  const store = new AppSettingsStore(path);
  const newer = JSON.stringify({ velmora: '1.1', type: 'settings', 'present-in': 'hologram' });
  await writeFile(path, newer);
  expect((await store.load()).presentIn).toBe('fullScreen');
  await expect(store.update((settings) => ({ ...settings, presentIn: 'window' }))).rejects.toThrow(
    'A newer version of VelMora saved your settings',
  );
  expect(await readFile(path, 'utf8')).toBe(newer);

  // The same unknown value as above, but under version 1.0 it counts as unreadable instead of
  // newer. Two broken files in turn show that the second one set aside gets a number and doesn't
  // replace the first.
  for (const broken of ['{', JSON.stringify({ velmora: '1.0', type: 'settings', 'present-in': 'hologram' })]) {
    await writeFile(path, broken);
    await store.update((settings) => ({ ...settings, presentIn: 'window' }));
    expect((await store.load()).presentIn).toBe('window');
  }
  expect((await readdir(folder)).toSorted()).toEqual([
    'settings.json',
    'settings.unreadable-2.json',
    'settings.unreadable.json',
  ]);
});

test("settings that can't be opened count as none, and aren't written over", async () => {
  const path = join(folder, 'settings.json');
  // A folder in the file's place makes reading fail with EISDIR, which is neither a missing file
  // nor a broken one.
  await mkdir(path);
  const store = new AppSettingsStore(path);
  expect((await store.load()).presentIn).toBe('fullScreen');
  await expect(store.update((settings) => ({ ...settings, presentIn: 'window' }))).rejects.toThrow('EISDIR');
  expect(await readdir(folder)).toEqual(['settings.json']);
});
