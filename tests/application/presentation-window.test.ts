/*
 * Starts the application on a presentation folder made in a temporary place and reads what its
 * window draws. Keys move between the slides; then slides.md is rewritten on disk, and the open
 * window has to follow by itself. Slides are read through slideShows, which polls, because drawing
 * comes later than the key or the write that causes it.
 */
import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { systemFolderOf } from '@velmora/shell/linux/system-folders';
import { createPresentationFolder } from '@velmora/storage/new-presentations/create';
import { expect, test } from 'vitest';
import { startApplication, type TestWindow } from './start-application.ts';

const SHIPPED = resolve(import.meta.dirname, '../../.build/bundled');

test('a window shows a presentation, and what becomes of its files', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-plain-'));
  const options = { theme: { themeKey: 'basic' }, createExampleSlides: true, systemFolderOf };
  const folder = await createPresentationFolder(place, 'Talk', SHIPPED, options);
  await using application = await startApplication({ opens: folder });
  const window = application.windows()[0]!;
  await slideShows(window, 'Open until ten');
  if (process.env.PICTURES) await writeFile(`${process.env.PICTURES}/first.png`, await window.picture());

  await window.press('PageDown');
  await slideShows(window, 'People don’t need more books');
  await window.press('End');
  await slideShows(window, 'Leave the light on');

  const markdown = join(folder, 'slides.md');
  const words = await readFile(markdown, 'utf8');
  await writeFile(markdown, words.replace('Leave the light on', 'Lights out'));
  await slideShows(window, 'Lights out');

  // Only the first marker loses its colon, as a string pattern replaces one match. The text comes
  // from before the last write, so it ends with the old words again; a window that still says the
  // new ones has kept its last good slides and drawn nothing of the broken file.
  await writeFile(markdown, words.replace('<!-- slide:', '<!-- slide'));
  await window.shows('isn’t under a slide marker');
  await slideShows(window, 'Lights out');
  if (process.env.PICTURES) await writeFile(`${process.env.PICTURES}/broken.png`, await window.picture());
  await rm(place, { recursive: true });
});

async function slideShows(window: TestWindow, words: string): Promise<void> {
  // Gives an empty string while there is no host or shadow root, so the poll goes on instead of
  // failing.
  const shown = () =>
    window.window.page.runScript("document.querySelector('.materialized-slide-host')?.shadowRoot?.textContent ?? ''");
  await expect.poll(shown, { timeout: 20_000, interval: 20 }).toContain(words);
}
