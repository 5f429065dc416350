/** A theme goes from one presentation to another one as a file, and is used there until that is undone. */
import { execFile } from 'node:child_process';
import { cp, mkdtemp, readdir, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { expect, onTestFinished, test } from 'vitest';
import { createPresentationFolder } from '../../packages/storage/src/new-presentations/create.ts';
import { startApplication, type TestWindow } from './start-application.ts';

/**
 * Shared by the polls that wait on the application, which starts, paints and saves at its own
 * pace.
 */
const PATIENTLY = { timeout: 20_000 };
const ROOT = resolve(import.meta.dirname, '../..');

/**
 * The slide sits in a shadow root, which a plain document query can't enter, so the script goes
 * through its host. Without a host the expression is undefined rather than an error.
 */
const SLIDE = `document.querySelector('.materialized-slide-host')?.shadowRoot.querySelector('.vq-scene-slide')`;
const read = ({ window }: TestWindow, script: string) => window.page.runScript(script);
/**
 * Gives null while there is no slide, because getComputedStyle would throw on undefined and the
 * poll is meant to go on.
 */
const background = (window: TestWindow) => read(window, `${SLIDE} ? getComputedStyle(${SLIDE}).backgroundColor : null`);
/**
 * Keys go to whatever has the focus, so this waits until the question has it. An Enter pressed
 * sooner would land elsewhere.
 */
const asks = (window: TestWindow) =>
  expect.poll(() => read(window, 'document.activeElement?.localName'), PATIENTLY).toBe('velmora-questions');

/**
 * Reads as latin1, which maps each byte to one character, so pictures and other binary files
 * compare exactly too. Names that begin with a dot are left out, but only below the folder itself:
 * the slice keeps a dot in the path above it from hiding everything.
 */
async function files(folder: string): Promise<Readonly<Record<string, string>>> {
  const entries = await readdir(folder, { recursive: true, withFileTypes: true });
  const paths = entries.filter((entry) => entry.isFile()).map(({ parentPath, name }) => join(parentPath, name));
  const shown = paths.filter((path) => !path.slice(folder.length).includes('/.')).sort();
  return Object.fromEntries(await Promise.all(shown.map(async (path) => [path, await readFile(path, 'latin1')])));
}

async function openThemes(window: TestWindow, count: number): Promise<void> {
  await window.click('[role=tab][id$="-presentation"]');
  await window.click('Change theme…');
  await expect.poll(() => read(window, `document.querySelectorAll('.theme-chooser .theme-tile').length`)).toBe(count);
}

test('a theme is exported, opened in another presentation, used there, and gone when that is undone', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-packages-'));
  const [from, to, file] = ['Talk', 'Other', 'Basic.vlqtheme'].map((name) => join(place, name)) as [
    string,
    string,
    string,
  ];
  await cp(join(ROOT, 'fixtures/gallery'), from, { recursive: true });
  // Begins with the theme "stage", whose near-black background can be told from the gallery's
  // white one in every later check.
  await createPresentationFolder(place, 'Other', join(ROOT, 'packages/app/bundled'), {
    theme: { themeKey: 'stage' },
    systemFolderOf: () => undefined,
  });
  // Taken before the application runs, so the comparison at the end is with the folder exactly as
  // it was created.
  const before = await files(to);
  const application = await startApplication({ opens: from, displays: '{1440x900}' });
  // The application stops first, so that nothing uses the folder while it is removed.
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });

  const talk = application.windows()[0]!;
  await expect.poll(() => background(talk), PATIENTLY).toBe('rgb(255, 255, 255)');
  await openThemes(talk, 7);
  await talk.click('Export theme…');
  await asks(talk);
  await talk.press('Enter'); // "Basic.vlqtheme", beside the presentation
  await talk.shows('Exported the theme “Basic”.');
  // Tests the checksums inside the archive with a tool from outside. A failing exit code rejects
  // the promise, and [^]* lets the pattern run across lines.
  const { stdout } = await promisify(execFile)('unzip', ['-t', file]);
  expect(stdout).toMatch(/basic\/manifest\.json +OK[^]*No errors detected/);
  // Importing the file where it came from adds nothing: the presentation is recognised as having
  // this theme already.
  await talk.click('Import theme…');
  await asks(talk);
  await talk.press('Control+l');
  await talk.type(file);
  await talk.press('Enter');
  await talk.shows('This presentation already has the theme “Basic”.');

  // A second launch opens a window in the running application, hence the count of two. It starts
  // from "/", so the path has to be absolute.
  application.launch({ arguments: [to], folder: '/' });
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(2);
  const other = application.windows()[1]!;
  await expect.poll(() => background(other), PATIENTLY).toBe('rgb(11, 11, 12)');
  // With this window closed, the other presentation is the only one left to be asked about the
  // file launched next.
  await talk.window.close();
  application.launch({ arguments: [file], folder: '/' });
  await asks(other);
  await other.press('Enter'); // "Import"
  await other.shows('Imported the theme “Basic”.');

  await openThemes(other, 8); // the gallery’s “Basic” is another one than the one that ships
  await other.click('Basic');
  await other.click('Choose');
  await expect.poll(() => background(other), PATIENTLY).toBe('rgb(255, 255, 255)');
  // The import and the choice are two steps to undo. This one brings the old background back, and
  // the next takes the imported files away again.
  await other.press('Control+z');
  await expect.poll(() => background(other), PATIENTLY).toBe('rgb(11, 11, 12)');
  await other.press('Control+z');
  await expect.poll(() => files(to), PATIENTLY).toEqual(before);
}, 120_000);
