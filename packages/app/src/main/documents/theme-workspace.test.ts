/*
 * Runs `ThemeWorkspace` on temporary folders that hold copies of bundled themes. One test counts
 * how often the resolver is called, the other lets the files of a newly chosen theme come one by
 * one. In place of a document, both change a `themeKey` variable that the workspace asks for at
 * each `refresh`.
 */
import { cp, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { resolveThemeFromFiles, ThemeWorkspace } from './theme-workspace.ts';

const SHIPPED = resolve(import.meta.dirname, '../../../bundled');

test('themes are read again only when something in their folder changed', async () => {
  const root = await mkdtemp(join(tmpdir(), 'theme-workspace-'));
  onTestFinished(() => rm(root, { recursive: true }));
  for (const key of ['basic', 'stage']) {
    await cp(join(SHIPPED, 'themes', key), join(root, 'themes', key), { recursive: true });
  }
  let themeKey = 'basic';
  // The first theme is read without the spy, so the three calls at the end are the two changed
  // files and the change of key.
  const read = vi.fn(resolveThemeFromFiles);
  const workspace = new ThemeWorkspace(await resolveThemeFromFiles(root, themeKey), {
    resolve: read,
    presentationRoot: () => root,
    themeKey: () => themeKey,
    changed: () => undefined,
  });
  expect(await workspace.refresh()).toBe(false);
  expect(read).not.toHaveBeenCalled();

  const file = join(root, 'themes/basic/title.json');
  await writeFile(file, (await readFile(file, 'utf8')).replace('"name": "', '"name": "New '));
  expect(await workspace.refresh()).toBe(true);
  expect(workspace.resolved.layouts.get('title')?.name).toMatch(/^New /);
  const layout = JSON.parse(await readFile(file, 'utf8'));
  const ids = () => Object.keys(workspace.resolved.layouts.get('title')!.scene.objects).join(' ');
  expect(ids()).toContain('title body byline');
  // Only the order of the objects differs now, and `keepUnchangedThemeParts` must not take that
  // for an unchanged layout.
  await writeFile(file, JSON.stringify({ ...layout, objects: layout.objects.toReversed() }));
  expect(await workspace.refresh()).toBe(true);
  expect(ids()).toContain('byline body title'); // from back to front
  // No file changes here. The current root ends in `basic` and no longer fits the key, which is
  // enough to read again.
  themeKey = 'stage';
  expect(await workspace.refresh()).toBe(true);
  expect(workspace.resolved.master.name).toBe('Stage');
  expect(read).toHaveBeenCalledTimes(3);
});

test('the theme in use stays until the chosen one is there with all that the slides need, or time is up', async () => {
  const root = await mkdtemp(join(tmpdir(), 'theme-workspace-'));
  onTestFinished(() => rm(root, { recursive: true }));
  await cp(join(SHIPPED, 'themes/basic'), join(root, 'themes/basic'), { recursive: true });
  // A minute is longer than the test runs, so waiting ends only where `patience` is set to 0.
  let [themeKey, patience] = ['basic', 60_000];
  const workspace = new ThemeWorkspace(await resolveThemeFromFiles(root, themeKey), {
    resolve: resolveThemeFromFiles,
    presentationRoot: () => root,
    themeKey: () => themeKey,
    changed: () => undefined,
    arrival: { layouts: () => ['title'], patience: async () => patience, lookAgain: () => undefined },
  });
  // The elements are evaluated in order, so the second one shows the theme as `refresh` has left
  // it.
  const shown = async () => [await workspace.refresh(), workspace.resolved.refusal ?? workspace.resolved.master.name];
  themeKey = 'stage';
  expect(await shown()).toEqual([false, 'Basic']);
  const copy = (name: string) => cp(join(SHIPPED, 'themes/stage', name), join(root, 'themes/stage', name));
  // The master alone is not enough: `arrival.layouts` asks for `title`, which is still to come.
  await copy('master.json');
  expect(await shown()).toEqual([false, 'Basic']);
  await copy('title.json');
  expect(await shown()).toEqual([true, 'Stage']);

  themeKey = 'lesson';
  expect(await shown()).toEqual([false, 'Stage']);
  // With 0 nothing is left to wait for, so even a refused theme replaces Stage. `refresh` keeps
  // the shown theme over a refused one only when both have the same key.
  patience = 0;
  expect(await shown()).toEqual([true, expect.objectContaining({ code: expect.any(String) })]);
});
