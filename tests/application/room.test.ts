/** A model in the room: dropped on a slide, turned, lit and moved in a step. Whoever sees the slide sees the same. */
import { execFile } from 'node:child_process';
import { cp, mkdir, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { promisify } from 'node:util';
import sharp from 'sharp';
import { expect, onTestFinished, test } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { onPath } from '../../packages/shell/src/find-programs.mjs';
import { asks, chooseExport } from './export-menu.ts';
import { middleOf } from './found.ts';
import { movieFrame, pictureAtRest, pictureDifference, showsSlide, showWindows } from './shown-pictures.ts';
import { type PagePoint, startApplication, type TestWindow } from './start-application.ts';

const PATIENTLY = { timeout: 60_000 };
const GALLERY = resolve(import.meta.dirname, '../../fixtures/gallery');
const run = promisify(execFile);

test('a dropped model is turned, lit and moved, and looks the same in editor, show, PNG, PDF and movie', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-room-'));
  const folder = join(place, 'Room');
  await writeRoom(folder);
  // The show needs an audience window beside the editor, so the application gets two displays of
  // different heights.
  const application = await startApplication({ opens: folder, displays: '{1280x800}{1280x720}' });
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true, maxRetries: 5 });
  });
  const editor = application.windows()[0]!;
  // This middleOf hides the imported one: it takes a selector and is bound to the editor, as are
  // the other helpers.
  const { read, middleOf, fill, saved } = authorIn(editor, folder);

  const { session } = editor.window.page as ChromiumPage;
  const at = await middleOf('.materialized-canvas-slide:not([data-awaiting])');
  const data = { items: [], files: [join(GALLERY, 'media/tree.glb')], dragOperationsMask: 1 };
  // A drop is the end of a sequence: the drag has to enter and hover before it can be let go. The
  // same point serves all three events, 150 pixels left of the slide's middle and 120 below it.
  for (const type of ['dragEnter', 'dragOver', 'drop'] as const) {
    await session.send('Input.dispatchDragEvent', { type, x: at.x - 150, y: at.y + 120, data });
  }
  const heading = () => read(`document.querySelector('.scene-inspector h2')?.innerText`);
  // The heading names what the inspector is about. Waiting for it makes sure that the fields
  // filled next belong to the object just selected.
  await expect.poll(heading, PATIENTLY).toBe('Tree');
  await editor.click('[role=tab][id$="-arrange"]');
  await fill('Rotation Y', '40');
  // The value is awaited in the file on disk, not in the window, so this also shows that the edit
  // was saved.
  await expect.poll(async () => JSON.stringify(await saved('model')), PATIENTLY).toContain('40');
  await editor.click('.scene-layer[aria-label="Key light"]');
  await expect.poll(heading, PATIENTLY).toBe('Key light');
  await editor.click('[role=tab][id$="-light"]');
  await fill('Intensity', '1.2');
  await expect.poll(async () => JSON.stringify(await saved('light')), PATIENTLY).toContain('1.2');

  await editor.click('.scene-layer[aria-label="Tree"]');
  await expect.poll(heading, PATIENTLY).toBe('Tree');
  await editor.click('[role=tab][id$="-animate"]');
  await editor.click('button[aria-label="Add step"]');
  await expect
    .poll(() => read(`document.querySelector('.scene-canvas-header.is-step') !== null`), PATIENTLY)
    .toBe(true);
  await middleOf('[data-vq-space-handle="axis-x"] .is-line');
  // A point on the line itself, 60% along it: for a line of 100 units, the one at 60. It is in the
  // units of the drawing, and the screen matrix turns it into page coordinates, which pulling
  // needs.
  const arrow = (await read(`(() => {
    const line = document.querySelector('[data-vq-space-handle="axis-x"] .is-line');
    const along = line.getPointAtLength(line.getTotalLength() * 0.6);
    const { x, y } = new DOMPoint(along.x, along.y).matrixTransform(line.getScreenCTM());
    return { x, y };
  })()`)) as PagePoint;
  await editor.pull(arrow, { x: arrow.x + 250, y: arrow.y });
  await expect.poll(async () => JSON.stringify(await steps(folder)), PATIENTLY).toContain('.position.x');
  await editor.click('Done animating');
  // Taken after leaving the step, so it is compared with the first picture of the show, before the
  // model moves.
  const edited = await pictureAtRest(editor);
  const slide = (await read(
    `document.querySelector('.materialized-canvas-slide').getBoundingClientRect().toJSON()`,
  )) as DOMRect;

  await editor.click('Present');
  const { audience } = await showWindows(application, 240_000);
  await showsSlide(audience, 240_000);
  const first = await pictureAtRest(audience);
  await audience.press('ArrowRight');
  // The first picture is handed over along with the window, as the slide before the step.
  const last = await pictureAtRest(audience, first);
  // The step has to change the picture visibly. Otherwise the comparisons below couldn't tell a
  // slide before its step from one after it.
  expect(await pictureDifference(first, last)).toBeGreaterThan(3);
  await audience.press('Escape').catch(() => undefined); // its page goes at once
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(1);
  // The picture shows the whole editor, so the slide is cut out of it. The bounds are rounded
  // because sharp takes whole pixels only.
  const canvas = sharp(edited).extract({
    left: Math.round(slide.x),
    top: Math.round(slide.y),
    width: Math.round(slide.width),
    height: Math.round(slide.height),
  });
  expect(await pictureDifference(await canvas.png().toBuffer(), first)).toBeLessThan(3); // its handles are over it

  // Enter confirms the export dialog and then the question about accessibility issues, which has
  // to be up before the second Enter.
  const exported = async (entry: 'PDF…' | 'PNGs…', title: string, told: string) => {
    await chooseExport(editor, entry, title);
    await editor.press('Enter');
    await asks(editor, 'Export with accessibility issues?');
    await editor.press('Enter');
    await editor.shows(told, 120_000);
  };
  await exported('PNGs…', 'Export slides as PNGs', 'Exported “Room slides”.');
  // A still export shows the slide after its steps, so it is held against the last picture, and
  // more strictly than the editor was: below 1 instead of 3.
  expect(await pictureDifference(await readFile(join(place, 'Room slides/slide-01.png')), last)).toBeLessThan(1);
  await exported('PDF…', 'Export PDF', 'Exported “Room.pdf”.');
  // The PDF is compared only where pdftoppm is installed; elsewhere the message about the export
  // is all that is checked. With -singlefile the name gets no page number, hence page.png.
  if (onPath('pdftoppm')) {
    await run('pdftoppm', ['-r', '72', '-png', '-singlefile', join(place, 'Room.pdf'), join(place, 'page')]);
    expect(await pictureDifference(await readFile(join(place, 'page.png')), last)).toBeLessThan(1);
  }

  await chooseExport(editor, 'Movie…', 'Export movie');
  await editor.click('720p');
  for (const label of ['Slide delay', 'Click delay']) {
    await editor.click(`[role=dialog] input[aria-label^="${label}"]`);
    // Selecting everything first makes the typed delay replace the old one instead of adding to
    // it.
    await editor.press('Control+a');
    await editor.type('0.5');
    await editor.press('Tab');
  }
  await editor.click('Export…');
  await asks(editor, 'New folder');
  await editor.press('Enter');
  await asks(editor, 'Export with accessibility issues?');
  await editor.press('Enter');
  await editor.shows('Exported “Room.mp4”.', 240_000);
  const movie = join(place, 'Room.mp4');
  // Both delays are 0.5 seconds. At 0.2 the first delay is still running, so the model hasn't
  // moved; 1.3 lies past the two together, 1.0, and has to show it moved.
  expect(await pictureDifference(await movieFrame(movie, 0.2), first)).toBeLessThan(3);
  expect(await pictureDifference(await movieFrame(movie, 1.3), last)).toBeLessThan(3);
}, 900_000);

/** A presentation of one empty slide. */
async function writeRoom(folder: string): Promise<void> {
  await mkdir(folder);
  await cp(join(GALLERY, 'themes'), join(folder, 'themes'), { recursive: true });
  // The deck and the words carry the same id, and both name the slide “room”, which is also the
  // key slideIn reads.
  const id = '5d5a7a0e-3c3f-4f5e-8d0b-2b8a4f6e1c10';
  const deck = { velmora: '1.0', type: 'presentation', id, theme: 'basic', slides: { room: { layout: 'blank' } } };
  await writeFile(join(folder, 'presentation.velc'), JSON.stringify(deck));
  await writeFile(join(folder, 'slides.md'), `---\nvelmora: "1.0"\nid: "${id}"\n---\n\n<!-- slide: room -->\n`);
}

/**
 * Both lists are optional because the slide starts with nothing but a layout.
 */
interface SavedSlide {
  readonly objects?: readonly { readonly type: string }[];
  readonly steps?: readonly object[];
}

async function slideIn(folder: string): Promise<SavedSlide> {
  return JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8')).slides.room;
}

const steps = async (folder: string) => (await slideIn(folder)).steps;

function authorIn(window: TestWindow, folder: string) {
  const read = (script: string) => window.window.page.runScript(script);
  return {
    read,
    // The selector ends up between single quotes in the script, so it may contain double quotes
    // but no single ones.
    middleOf: (selector: string) => middleOf(window, `document.querySelector('${selector}')`),
    async fill(field: string, value: string) {
      await window.click(`.scene-inspector input[aria-label="${field}"]`);
      await window.press('Control+a');
      await window.type(value);
      await window.press('Enter');
    },
    saved: async (type: string) => (await slideIn(folder)).objects?.filter((object) => object.type === type),
  };
}
