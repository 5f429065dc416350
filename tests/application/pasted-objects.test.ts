/** What objects need goes with them into another presentation. */
import { cp, mkdir, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { TINY_PICTURES } from '../../packages/core/src/media/pictures/tiny-pictures.ts';
import { startApplication, type TestWindow } from './start-application.ts';

/**
 * Both tests prepare copies of the gallery on disk, start the application on them, copy objects by
 * keyboard, and then check the window as well as the files. The first carries a group from one
 * presentation into another and from there into a theme; the second duplicates a picture that
 * belongs to a layout. Fixture files have to be changed before the application starts, and its
 * results are read from the folders again after it has saved. Polling bridges the time until a
 * window or a file catches up.
 */
const PATIENTLY = { timeout: 20_000 };
const GALLERY = resolve(import.meta.dirname, '../../fixtures/gallery');

/**
 * Just the part of the file that the tests look into. The intersection in written lets the
 * remaining fields pass through untouched when the presentation is written back.
 */
interface Written {
  readonly slides: Readonly<Record<string, { readonly objects: readonly Record<string, unknown>[] }>>;
}

/**
 * Reads from disk at each call, so it tells what has been saved and not what a window currently
 * holds.
 */
const written = async (root: string) =>
  JSON.parse(await readFile(join(root, 'presentation.velc'), 'utf8')) as Written & Record<string, unknown>;

test('a group comes with its picture, its text style and the line that holds on to it, and goes by one undo', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-pasted-'));
  const [talk, other] = [join(place, 'Talk'), join(place, 'Other')];
  // Both presentations start out alike. What Talk gains below, the picture and the text style, is
  // therefore exactly what Other lacks.
  for (const root of [talk, other]) await cp(GALLERY, root, { recursive: true });
  await writeFile(join(talk, 'media/Harbour.png'), TINY_PICTURES.png);
  const master = join(talk, 'themes/basic/master.json');
  const theme = JSON.parse(await readFile(master, 'utf8')) as { 'text-styles': object };
  // The style is added to Talk's theme alone, so its name means nothing in the other presentation.
  const styles = { ...theme['text-styles'], loud: { 'font-size': 77, color: 'accent' } };
  await writeFile(master, JSON.stringify({ ...theme, 'text-styles': styles }));
  const presentation = await written(talk);
  const frame = { x: 200, y: 200, width: 400, height: 300 };
  // Replaces the objects of one slide. The picture and the text are in the group, while the line
  // stands outside and is tied to the picture by its id. The text sits at y 520, just below the
  // picture, which ends at 200 + 300 = 500.
  const shapes = {
    ...presentation.slides.shapes,
    objects: [
      { id: 'both', type: 'group' },
      { id: 'harbour', type: 'image', parent: 'both', file: 'media/Harbour.png', frame, alt: 'Harbour' },
      { id: 'name', type: 'text', parent: 'both', frame: { ...frame, y: 520 }, 'text-style': 'loud', name: 'Name' },
      { id: 'string', type: 'line', start: { object: 'harbour', side: 'right' }, end: { x: 900, y: 300 } },
    ],
  };
  await writeFile(
    join(talk, 'presentation.velc'),
    JSON.stringify({ ...presentation, slides: { ...presentation.slides, shapes } }),
  );

  const application = await startApplication({ opens: talk, displays: '{1440x900}' });
  // The application has to stop before its folders are deleted, as it may still be using them.
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  const read = (window: TestWindow, script: string) => window.window.page.runScript(script);
  const objectsOn = (window: TestWindow) =>
    read(window, `document.querySelectorAll('.scene-layer').length`) as Promise<number>;
  const window = application.windows()[0]!;
  await expect.poll(() => objectsOn(window), PATIENTLY).toBeGreaterThan(1);
  // Presses the keys anew at each poll, since a press that comes too early has no effect.
  const selected = async () => {
    await window.press('Control+a'); // nothing happens while the presentation still opens
    return read(window, `document.querySelectorAll('.scene-layer.is-selected').length`);
  };
  await expect.poll(selected, PATIENTLY).toBeGreaterThan(1);
  await window.press('Control+c');

  // Opens the other presentation in the running application, which then has two windows to copy
  // between.
  application.launch({ arguments: [other], folder: '/' });
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(2);
  const second = application.windows()[1]!;
  await expect.poll(() => objectsOn(second), PATIENTLY).toBeGreaterThan(3);
  const before = await objectsOn(second);
  await second.window.focus();
  await second.press('Control+v');
  // Undo follows the paste without a wait on purpose: it has to take back a paste that may still
  // be copying files.
  await second.press('Control+z'); // what isn't there yet
  // The last history button is enabled only when there is something to redo, which proves that the
  // paste arrived and was undone.
  const isUndone = `document.querySelector('.scene-history-tools button:last-child').ariaDisabled === null`;
  await expect.poll(() => read(second, isUndone), PATIENTLY).toBe(true);
  await second.press('Control+Shift+z');
  await expect.poll(() => objectsOn(second), PATIENTLY).toBeGreaterThan(before);
  // The file came along with the paste itself; nothing has been saved so far.
  expect(await readdir(join(other, 'media'))).toContain('Harbour.png');
  await second.press('Control+s');
  // Pasted objects are appended to the slide, so the four copied ones are the last four.
  const pasted = async () => (await written(other)).slides.shapes!.objects.slice(-4);
  const has = (type: string, more: object) => expect.objectContaining({ type, ...more });
  // Waits for the save to reach the disk. After that the file can be read without polling.
  await expect.poll(async () => (await pasted()).map(({ type }) => type), PATIENTLY).toContain('group');
  const [group, picture] = await pasted();
  // Ids may be new, so they are compared with one another: both members name the pasted group, and
  // the line holds on to the pasted picture. The values of the style, 77 and accent, are now
  // written on the text itself.
  expect(await pasted()).toEqual([
    has('group', {}),
    has('image', { parent: group!.id, file: 'media/Harbour.png' }),
    has('text', { parent: group!.id, 'font-size': 77, color: 'accent' }),
    has('line', { start: { object: picture!.id, side: 'right' } }),
  ]);
  await second.press('Control+z');
  // Back to the exact count from before: a single undo removes all four objects.
  await expect.poll(() => objectsOn(second), PATIENTLY).toBe(before);

  // The theme has files of its own.
  await rm(join(other, 'media/Harbour.png'));
  await second.press('Control+/');
  await second.type('edit theme');
  await second.press('Enter');
  await expect.poll(() => read(second, `!!document.querySelector('.scene-theme-breadcrumb')`), PATIENTLY).toBe(true);
  await second.press('Control+v');
  // The folder may not exist until the first file is put there. An empty list in that case keeps
  // the poll going instead of failing it.
  const ofTheme = () => readdir(join(other, 'themes/basic/media')).catch(() => []);
  await expect.poll(ofTheme, PATIENTLY).toContain('Harbour.png');
  // Means something only because the file was deleted above: pasting into the theme must not bring
  // it back into the presentation's own folder.
  await expect.poll(() => readdir(join(other, 'media')), PATIENTLY).not.toContain('Harbour.png');
}, 120_000);

test('a copy of a picture that the layout shows has a file of its own', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-copied-'));
  const talk = join(place, 'Talk');
  await cp(GALLERY, talk, { recursive: true });
  const layout = join(talk, 'themes/basic/blank.json');
  const blank = JSON.parse(await readFile(layout, 'utf8')) as { readonly objects?: readonly object[] };
  const frame = { x: 800, y: 300, width: 400, height: 400 };
  const logo = { id: 'logo', type: 'image', file: 'media/Logo.png', frame, alt: 'Logo' };
  // Adds the picture to the layout, keeping whatever objects the layout has. A layout without a
  // list counts as empty.
  await writeFile(layout, JSON.stringify({ ...blank, objects: [...(blank.objects ?? []), logo] }));
  await mkdir(join(talk, 'themes/basic/media'), { recursive: true });
  // The file is put into the theme's folder alone, so a Logo.png that turns up in the
  // presentation's folder later has to come from the copying.
  await writeFile(join(talk, 'themes/basic/media/Logo.png'), TINY_PICTURES.png);

  const application = await startApplication({ opens: talk, displays: '{1440x900}' });
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  const window = application.windows()[0]!;
  await window.shows('Logo');
  await window.click('Logo');
  // The clicked picture belongs to the layout. Its duplicate lands on the slide as an object of
  // its own and needs its file there.
  await window.press('Control+d');
  await expect.poll(() => readdir(join(talk, 'media')), PATIENTLY).toContain('Logo.png');
  await window.press('Control+s');
  const objects = async () => (await written(talk)).slides.shapes!.objects;
  // The path reads the same as in the layout, but on a slide it points into the presentation's
  // media folder, not the theme's.
  const copy = expect.objectContaining({ type: 'image', file: 'media/Logo.png' });
  await expect.poll(async () => (await objects()).at(-1), PATIENTLY).toEqual(copy);
}, 60_000);
