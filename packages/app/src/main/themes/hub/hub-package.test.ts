/*
 * Makes a German presentation from the bundled files, reads the theme's id from its master.json
 * and asks refuseUnchangedStarter about it twice. The untouched copy must be refused under its
 * German name, and the same copy must pass after one edit.
 */
import { readFile, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { createPresentationFolder } from '@velmora/storage/new-presentations/create';
import { expect } from 'vitest';
import { test } from '../../../../../../tests/scratch-folder.ts';
import { refuseUnchangedStarter } from './hub-package.ts';

const SHIPPED = resolve(import.meta.dirname, '../../../../bundled');

test('a shipped theme in German words isn’t published before somebody changes it', async ({ folder }) => {
  const root = await createPresentationFolder(folder, 'Talk', SHIPPED, {
    locale: 'de',
    systemFolderOf: () => undefined,
  });
  const themeRoot = join(root, 'themes/basic');
  const master = join(themeRoot, 'master.json');
  const source = await readFile(master, 'utf8');
  const theme = { themeRoot, themeKey: 'basic', themeId: (JSON.parse(source) as { readonly id: string }).id };
  const refusal = text.hubThemes.publish.starter('Schlicht');
  await expect(refuseUnchangedStarter(theme, SHIPPED, join(folder, 'one'))).rejects.toThrow(refusal);
  // Only the name changes and the id stays, so the content decides. Each call gets a scratch path
  // of its own.
  await writeFile(master, source.replace('Schlicht', 'Hafen'));
  await refuseUnchangedStarter(theme, SHIPPED, join(folder, 'other'));
});
