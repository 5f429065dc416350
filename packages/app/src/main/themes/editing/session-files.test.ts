/*
 * Takes each bundled theme from its files to a shared document and back, and expects the same
 * text. The helper reads a theme folder into the shape that themePages turns into pages. The test
 * then has filesOfPages write these pages again and compares the result with what was read.
 */
import { readdir, readFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { drained } from '@velmora/core/base/resumable';
import { readLayoutFile, type ThemeFiles } from '@velmora/core/edits/themes/file-checks';
import { parseThemeMaster } from '@velmora/core/themes/master-file';
import { expect, test } from 'vitest';
import { newSharedDocument } from '../../../shared/document/crdt.ts';
import { sharedDocumentHandles } from '../../../shared/document/layout.ts';
import { readSharedPresentation } from '../../../shared/document/read-presentation.ts';
import { buildThemeDocument } from '../../edits/theme-document.ts';
import { differingFiles, filesOfPages, themePages } from './session-files.ts';

/**
 * Four levels up from this folder is packages/app.
 */
const THEMES = resolve(import.meta.dirname, '../../../../bundled/themes');

async function shippedTheme(themeKey: string): Promise<ThemeFiles> {
  const read = (file: string) => readFile(join(THEMES, themeKey, file), 'utf8');
  const masterText = await read('master.json');
  const names = await readdir(join(THEMES, themeKey));
  // `title.json` gives the key `title`; the master isn't a layout and is read above.
  const keys = names
    .filter((name) => name.endsWith('.json') && name !== 'master.json')
    .map((name) => name.slice(0, -5));
  const layouts = keys.map(async (key) => [key, readLayoutFile(await read(`${key}.json`), key)] as const);
  return {
    masterText,
    parsed: parseThemeMaster(masterText, { themeKey }),
    layouts: new Map(await Promise.all(layouts)),
  };
}

test('themes that are opened for editing keep every byte of their files', async () => {
  for (const themeKey of await readdir(THEMES)) {
    const disk = await shippedTheme(themeKey);
    const handles = sharedDocumentHandles(newSharedDocument());
    expect(drained(buildThemeDocument(handles, themePages(disk))).size).toBe(0);
    // Nothing is known of the pages, so each file is written anew.
    const readings = new Map([...disk.layouts.keys(), 'master'].map((id) => [id, [undefined, {}] as const]));
    // Since the readings name every layout, all are dropped first, and only those with a page come
    // back.
    const { files } = filesOfPages(handles, readSharedPresentation(handles).slides, { files: disk, readings }, disk);
    expect(files.layouts.size, themeKey).toBe(disk.layouts.size);
    // A lost layout would be listed here too, with null as its text.
    expect(differingFiles(disk, files)).toEqual([]);
  }
});
