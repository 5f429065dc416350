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
  await writeFile(file, JSON.stringify({ ...layout, objects: layout.objects.toReversed() }));
  expect(await workspace.refresh()).toBe(true);
  expect(ids()).toContain('byline body title'); // from back to front
  themeKey = 'stage';
  expect(await workspace.refresh()).toBe(true);
  expect(workspace.resolved.master.name).toBe('Stage');
  expect(read).toHaveBeenCalledTimes(3);
});
