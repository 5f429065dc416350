/** Every menu, switch and button of the inspector, on one object of each kind. */
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { copyGalleryInSpace } from './gallery-in-space.ts';
import { writeScriptedPages } from './scripted-pages.ts';
import { startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 30_000 };

/** By slide. The slides themselves have tabs, too. */
const OBJECTS: Readonly<Record<string, readonly string[]>> = {
  shapes: ['rectangle', ''],
  texts: ['lists', 'code'],
  tables: ['plain'],
  charts: ['column', 'counter'],
  lines: ['curved', 'path', 'icon'],
  pictures: ['plain', 'video', 'sound', 'web'],
  groups: ['half'],
  growth: ['arch'],
  motions: ['random'],
  skipped: ['robot', 'catcher', 'ground', 'sun', 'camera', ''],
};

// The work is done in the page by `inspector`, which the scripted page puts on the global object.
// This test only walks through `OBJECTS`, gathers what each tab answers and looks at the files at
// the end.
test('every control changes the files or says why it can’t, and undo takes it back in one step', async () => {
  const home = await mkdtemp(join(tmpdir(), 'velmora-controls-'));
  onTestFinished(() => rm(home, { recursive: true, force: true, maxRetries: 5 }));
  const folder = join(home, 'Talk');
  await copyGalleryInSpace(folder);
  const pages = await writeScriptedPages(home, 'inspector-in-page.ts');
  await using application = await startApplication({ opens: folder, displays: '{1700x1200}', pages });
  const { page } = application.windows()[0]!.window;
  // The script becomes the body of an async arrow function, so it has to be a single expression. A
  // promise it gives is settled before the answer comes back.
  const run = (script: string) => page.runScript(`(async () => ${script})()`) as Promise<readonly string[]>;
  const files = () =>
    Promise.all(['presentation.velc', 'slides.md'].map((name) => readFile(join(folder, name), 'utf8')));
  const before = await files();
  await expect.poll(() => run('inspector.isReady()'), PATIENTLY).toBe(true);

  const faults: Record<string, readonly string[]> = {};
  for (const [slide, objects] of Object.entries(OBJECTS)) {
    for (const object of objects) {
      // An empty name leaves the second argument out: `inspector.select('shapes')` selects the
      // slide with no object on it.
      const select = `inspector.select('${slide}'${object && `, '${object}'`})`;
      for (const tab of await run(select)) {
        // Selected anew for each tab, because trying the controls of the tab before may have
        // changed the selection.
        await run(select);
        const found = await run(`inspector.tryTab('${tab}')`);
        // Faults are gathered instead of thrown, so one run tells about all tabs.
        if (found.length > 0) faults[`${slide} ${object} ${tab}`] = found;
      }
    }
  }
  expect(faults).toEqual({});
  await expect.poll(files, PATIENTLY).toEqual(before);
}, 400_000);
