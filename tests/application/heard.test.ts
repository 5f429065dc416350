/** A talk that is made, commented and exported by keys alone, with nothing to go by but what a screen reader is told. */
import { execFile } from 'node:child_process';
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { expect, onTestFinished, test } from 'vitest';
import { createPresentationFolder } from '../../packages/storage/src/new-presentations/create.ts';
import { listenerAt } from './screen-reader.ts';
import { startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 30_000 };
const ROOT = resolve(import.meta.dirname, '../..');
const run = promisify(execFile);

// Each key waits for what the last one made the screen reader say. Pressed earlier, it would go to
// whatever had the focus before.
test('eight slides with a picture, a table and a chart are made, commented and exported by what is heard', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-heard-'));
  const folder = join(place, 'Talk');
  await createPresentationFolder(place, 'Talk', join(ROOT, 'packages/app/bundled'), {
    theme: { themeKey: 'basic' },
    createExampleSlides: false,
    systemFolderOf: () => undefined,
  });
  const application = await startApplication({ opens: folder });
  // The application is stopped before its folder goes, as it might still write there. The retries
  // help where a file is held a little longer.
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true, maxRetries: 5 });
  });
  const window = application.windows()[0]!;
  const { hears, pressUntil } = listenerAt(window);
  // Begins and ends with the focus on the slide: Tab finds the object, Enter edits it and Escape
  // goes back. The next call can therefore start the same way.
  const write = async (object: string, words: string) => {
    await pressUntil('Tab', `~ ${object}\n`);
    await window.press('Enter');
    await hears('textbox Edit');
    await window.type(words);
    await window.press('Escape');
    await hears('group Slide');
  };

  await hears('group Slide 1');
  await write('Title', 'Ships of the harbour');
  // Seven layouts follow the first slide, so `Text` becomes slide 2 and `Closing` slide 8.
  const layouts = ['Text', 'Two columns', 'Picture and text', 'Table', 'Chart', 'Quote', 'Closing'];
  for (const [index, layout] of layouts.entries()) {
    await window.press('Control+Shift+n');
    await hears('listbox Slides to add');
    // The first letter is pressed until the right layout is heard, because `Text`, `Two columns`
    // and `Table` share theirs.
    await pressUntil(layout[0]!.toLowerCase(), `> option ${layout}`);
    await window.press('Enter');
    await hears(`group Slide ${index + 2}`);
    await write('Title', `About ${layout}`);
    if (layout === 'Picture and text') {
      await pressUntil('Tab', '~ Image\n');
      await window.press('Enter');
      await hears('dialog Choose an image or video file');
      // The slash opens a field for the path, so the picture is found without going through
      // folders. What the field holds already is selected and typed over.
      await window.press('/');
      await hears('textbox Location');
      await window.press('Control+a');
      await window.type(join(ROOT, 'fixtures/gallery/media/window.jpg'));
      await window.press('Enter');
      await hears('~ Window\n');
    }
    if (layout === 'Table') {
      await pressUntil('Tab', '~ Table\n');
      await window.press('Enter');
      await hears('grid Edit Table');
      for (const cell of ['Ship', 'Length']) {
        await window.type(cell);
        await window.press('Tab');
      }
      await window.press('Escape');
      await hears('group Slide');
    }
    if (layout === 'Chart') {
      await pressUntil('Tab', '~ Chart\n');
      await window.press('Enter');
      // F6 leaves the slide for the panel with the chart's settings, and later leads back to it.
      await pressUntil('F6', 'tab Style');
      await pressUntil('Tab', 'textbox Series 1 name');
      await window.press('Control+a');
      await window.type('Ferries');
      await window.press('Enter');
      await pressUntil('F6', 'group Slide');
    }
  }

  await window.press('r'); // a tool that waits for the mouse, or for a key
  await hears('Enter: Add at the center.');
  await window.press('Escape');

  await window.press('c');
  await expect.poll(() => window.text('.scene-comments'), PATIENTLY).not.toBe(''); // in place of the inspector
  await pressUntil('Tab', 'button New comment');
  await window.press('Enter');
  await hears('textbox Write a comment…');
  await window.type('Too long?');
  await window.press('Enter');
  const written = () => readFile(join(folder, 'presentation.velc'), 'utf8');
  await expect.poll(written, PATIENTLY).toContain('Too long?');
  // Several things may be open by now, so Escape is pressed until the slide is heard again.
  await pressUntil('Escape', 'group Slide 8');

  await window.press('F10');
  await hears('menuitem File');
  await pressUntil('ArrowDown', 'menuitem Export to');
  await window.press('ArrowRight');
  await hears('menuitem PDF…');
  await window.press('Enter');
  await hears('textbox Name: Talk.pdf');
  await window.press('Enter');
  // The first Enter confirmed the name, and this one exports.
  await hears('button Export'); // places are still empty
  await window.press('Enter');
  await hears('Exported “Talk.pdf”.');
  const { stdout } = await run('pdftotext', [join(place, 'Talk.pdf'), '-']);
  // `pdftotext` ends each page with a form feed, so eight pages split into nine pieces, the last
  // of them empty.
  expect(stdout.split('\f')).toHaveLength(9);
  for (const words of ['Ships of the harbour', 'Length', 'Ferries', 'About Closing']) expect(stdout).toContain(words);
}, 240_000);
