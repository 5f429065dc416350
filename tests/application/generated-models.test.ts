/** Meshy makes a 3D model for a slide, which costs credits at each step. */
import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { readGlb } from '@velmora/core/media/models/glb';
import { glbAccessorReader } from '@velmora/core/media/models/gltf-accessors';
import { glbRig } from '@velmora/core/media/models/model-rig';
import type { Answer } from '../ai-stand-in/maker.ts';
import { asks } from './export-menu.ts';
import { openWithModel } from './open-with-model.ts';
import type { StartedApplication, TestWindow } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };
/**
 * A POST to exactly this path starts a build. A request for something below it, after a slash, is
 * a look at a build that is under way.
 */
const TO_MODEL = '/openapi/v1/image-to-3d';

/** As its author does it. */
async function saveKey(application: StartedApplication, editor: TestWindow, key: string): Promise<void> {
  // The settings open as a second window, so the key must not be typed before that window exists
  // and has drawn its section.
  await editor.press('Control+,');
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(2);
  const settings = application.windows()[1]!;
  await settings.shows('Presenting');
  await settings.click('AI');
  await settings.shows('Meshy');
  // The button is reached through the span that names the service, as other rows may have the same
  // kind of button. It is scrolled to the center first because the mouse needs a point inside the
  // visible part of the window.
  const place = `(() => {
    const name = [...document.querySelectorAll('span')].find((each) => each.textContent === 'Meshy');
    const button = name.parentElement.querySelector('button');
    button.scrollIntoView({ block: 'center' });
    const { x, y, width, height } = button.getBoundingClientRect();
    return { x: x + width / 2, y: y + height / 2 };
  })()`;
  await settings.click((await settings.window.page.runScript(place)) as { x: number; y: number });
  // What is typed goes to whatever has the focus, so the password field must have it before the
  // key comes.
  await expect.poll(() => settings.window.page.runScript('document.activeElement.type')).toBe('password');
  await settings.type(key);
  await settings.press('Enter');
  // The offer to remove the key shows that it was accepted. Only then may the window close.
  await settings.shows('Remove key');
  settings.window.close();
}

test('a description becomes a model on the slide, and a stop costs what Meshy has begun', async () => {
  const { application, window, folder, run, standIn } = await openWithModel({});
  await saveKey(application, window, standIn.keys.meshy);
  const media = () => readdir(join(folder, 'media'));
  // Only POSTs count as paid. The looks at a running build and the DELETE of a stopped one stay
  // out.
  const paid = () => standIn.asked.filter(({ method, path }) => method === 'POST' && path.startsWith('/openapi/'));
  const looks = () => standIn.asked.filter(({ path }) => path.startsWith(`${TO_MODEL}/`)).length;
  const held = (status: string): Answer => ({ to: `${TO_MODEL}/`, body: { status, progress: 40 } });

  await run('Generate 3D model');
  await window.shows('212 credits left');
  await window.type('A lime tree in summer');
  await window.click('.model-sheet .primary');
  await window.shows('Build this model');

  // While it waits, a stop costs nothing.
  standIn.answer('meshy', held('PENDING'), held('PENDING'));
  await window.click('.model-sheet .primary');
  // The stop must come after the first look, so that the build is known to be waiting and not
  // merely about to be sent.
  await expect.poll(looks, PATIENTLY).toBe(1);
  await window.click('.model-sheet .is-running');
  await expect.poll(() => window.text('.model-sheet .is-running'), PATIENTLY).toBe('');
  expect(standIn.asked.some(({ method }) => method === 'DELETE')).toBe(true);

  // Once it has begun, the author is asked, and the model comes all the same.
  standIn.answer('meshy', held('IN_PROGRESS'), held('IN_PROGRESS'));
  await window.click('.model-sheet .primary');
  // The looks are counted from the start of the test, so the one of the stopped build is among
  // them. More than three means that the new build has been looked at several times and was seen
  // in progress.
  await expect.poll(looks, PATIENTLY).toBeGreaterThan(3);
  await window.click('.model-sheet .is-running');
  await asks(window, 'If you stop, Meshy doesn’t refund the 30 credits.');
  await window.press('Enter');
  await window.shows('The model is saved');
  expect(await media()).toContain('Lime Tree Summer.glb');
  // The primary button was clicked three times: for the preview, for the build that was stopped
  // and for the one that came through. Neither stop adds a POST.
  expect(paid()).toHaveLength(3);

  await window.click('Insert');
  await window.press('Control+s');
  const saved = () => readFile(join(folder, 'presentation.velc'), 'utf8');
  // The file is read again and again, since the keys return before the deck is written.
  await expect.poll(saved, PATIENTLY).toContain('media/Lime Tree Summer.glb');
});

test('a character is built from the selected picture, gets Actions, and is saved although its author leaves', async () => {
  const { application, window, folder, run, read, standIn } = await openWithModel({});
  await saveKey(application, window, standIn.keys.meshy);
  // Gives the bodies of the POSTs to exactly this path, in the order they were asked, so that both
  // their number and their content can be checked.
  const posted = (path: string) =>
    standIn.asked.filter((asked) => asked.method === 'POST' && asked.path === path).map(({ body }) => body);
  await read(`document.querySelector('[data-vq-slide=pictures]').scrollIntoView({ block: 'center' })`);
  await window.click('[data-vq-slide=pictures]');
  // The slide has to be drawn before an object on it can be clicked. That object is what the sheet
  // then takes as its picture.
  await expect.poll(() => read(`document.querySelector('[data-vq-layer=plain]') !== null`), PATIENTLY).toBe(true);
  await window.click('[data-vq-layer=plain]');
  await run('Generate 3D model');
  await window.shows('212 credits left');
  await window.click('Character');
  const kind = () => window.text('.model-sheet [aria-checked=true]');
  await expect.poll(kind, PATIENTLY).toBe('Character');
  await window.click('.model-sheet .primary');
  await window.shows('Rig character', 20_000);
  // The selected picture travels inside the request as a JPEG data URL, and a character is asked
  // for in a T-pose.
  expect(posted(TO_MODEL)).toMatchObject([
    { image_url: expect.stringMatching(/^data:image\/jpeg;base64,/), pose_mode: 't-pose' },
  ]);
  await window.click('[data-info-title="Rig character"]');
  await window.shows('Big Wave Hello', 20_000);
  await window.click('Search Actions');
  await window.type('dance');
  // The whole text of the list is compared, so this waits until the search has left a single
  // action.
  await expect.poll(() => window.text('.model-sheet-actions'), PATIENTLY).toBe('Robot Dance');
  await window.click('Robot Dance');
  await expect.poll(() => read(`document.querySelector('.model-sheet-actions :checked') !== null`)).toBe(true);
  await window.click('section[aria-label=Actions] .button');
  await expect.poll(() => posted('/openapi/v1/animations'), PATIENTLY).toMatchObject([{ action_ids: [210] }]);
  await window.shows('The model is saved', 20_000);
  const [animated] = (await readdir(join(folder, 'media'))).filter((name) => name.endsWith('-rigged-2.glb'));
  const glb = readGlb(await readFile(join(folder, 'media', animated!)));
  // The order counts here: the clip of the model itself, then walking and running, and the chosen
  // action last.
  expect(Object.keys(glbRig(glb).actions)).toEqual(['Armature|clip', 'Walk', 'Run', 'Robot Dance']);
  const places = glb.json.meshes![0]!.primitives![0]!.attributes!.TEXCOORD_0!;
  // The holes skip seven numbers, so `otherX` is the ninth. With two numbers for each vertex, it
  // is the first coordinate of the fifth vertex, compared with that of the first.
  const [x, , , , , , , , otherX] = glbAccessorReader(glb).read(places);
  expect(x).not.toBeCloseTo(otherX!, 3); // its picture was laid out anew
  await window.click('Insert');
  await expect.poll(() => window.text('.model-sheet'), PATIENTLY).toBe('');

  await run('Generate 3D model');
  await window.type('Rocket');
  await window.click('.model-sheet .primary');
  await window.shows('Build this model', 20_000);
  await window.click('.model-sheet .primary');
  // The first of the two is the character's. Quitting before the second was posted would leave no
  // build to wait for.
  await expect.poll(() => posted(TO_MODEL).length, PATIENTLY).toBe(2);
  await window.press('Control+q');
  await asks(window, 'VelMora isn’t done with a preview or a 3D model from Meshy yet.');
  // Shift+Tab moves to another button than the one that has the focus at first, so this Enter
  // gives a different answer from a plain one.
  await window.press('Shift+Tab');
  await window.press('Enter');
  expect(await application.ended).toBe(0);
  // The build had only just been posted when the author quit, so the folder may be read only once
  // the last work is done.
  await application.lastWork();
  expect(await readdir(join(folder, 'media'))).toContain('Rocket.glb');
});
