/** A model makes pictures for slides, and everything may change while it does. */
import { execFile } from 'node:child_process';
import { readdir, readFile, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { expect, test } from 'vitest';
import { writtenPng } from '../../packages/app/src/main/workers/image-generation-worker/write-png.ts';
import { asks } from './export-menu.ts';
import { openWithModel } from './open-with-model.ts';

/**
 * The tests let a provider that they control draw pictures, and change things while it is at work.
 * Each queues an answer with draw, triggers the request, waits until paid shows that it has
 * arrived, and calls the returned function when the picture may land. The first test does so
 * through the window, the second through command-line calls. The length of paid is checked along
 * the way, so that a repeated or needless request would be noticed.
 */
const PATIENTLY = { timeout: 20_000 };
const LAUNCHER = resolve(import.meta.dirname, '../../native/velc/launcher');

/** A sky over a sea, in the given hue. */
function drawn(hue: number): string {
  const [width, height] = [640, 360];
  const pixels = new Uint8Array(width * height * 4);
  // Four bytes make a pixel, so at / 4 is its index and dividing by the width gives its row: at
  // 2560 is pixel 640, the first of row 1. The sky darkens from 255 at the top to 182 in row 219,
  // and the sea is 90 throughout. Hue 0 weakens blue, any other hue weakens red.
  for (let at = 0; at < pixels.length; at += 4) {
    const line = Math.floor(at / 4 / width);
    const shade = line < 220 ? 255 - line / 3 : 90;
    pixels.set([shade * (hue === 0 ? 1 : 0.6), shade * 0.8, shade * (hue === 0 ? 0.5 : 1), 255], at);
  }
  return Buffer.from(writtenPng({ width, height }, pixels)).toString('base64');
}

async function openWithPictures(prepare?: (folder: string) => Promise<void>) {
  const opened = await openWithModel({ image: { provider: 'openai', tier: 'balanced' } }, prepare);
  const { standIn } = opened;
  // Requests for text go to other paths and don't count here.
  const paid = () => standIn.asked.filter(({ path }) => path.startsWith('/v1/images/'));
  /** The provider draws the next picture until it is told to finish. */
  const draw = (hue: number) => {
    // A placeholder until the promise is created. Its executor runs at once, so the function
    // returned below is always the one that settles waits.
    let finish = (): void => undefined;
    const waits = new Promise<void>((settle) => (finish = settle));
    // The body begins with a promise, which holds back the picture after it until finish is
    // called.
    standIn.answer('openai', {
      to: '/v1/images/',
      body: [waits, JSON.stringify({ data: [{ b64_json: drawn(hue) }] })],
    });
    return finish;
  };
  return { ...opened, paid, draw };
}

test('a prompt becomes a picture, is redrawn in a style, and whatever changes meanwhile, nothing paid for is lost', async () => {
  const { application, window, folder, read, run, paid, placeOf, draw } = await openWithPictures();
  const media = () => readdir(join(folder, 'media'));
  const restyles = 'section[aria-label="Restyle"] button';

  // Its author types beside it when it lands.
  const finish = draw(0);
  await run('Generate image');
  await window.click('.image-prompt');
  await window.type('A calm sea below a wide evening sky');
  await window.click('.flat-dialog .primary');
  await expect.poll(() => paid().length, PATIENTLY).toBe(1);
  await expect.poll(() => read(`document.querySelector('.materialized-image-progress') !== null`)).toBe(true);
  // Opens the text for editing while the picture is still being drawn. Half of the words are typed
  // before it lands and half after, so the saved sentence shows that the landing didn't disturb
  // the typing.
  await window.click(await placeOf('Words'), { count: 2 });
  await window.press('End');
  for (const key of ' are') await window.press(key);
  finish();
  // The name comes from the prompt, shortened to a few of its words, and also becomes the name of
  // the file.
  await expect.poll(() => window.text(), PATIENTLY).toContain('Calm Wide Evening');
  for (const key of ' here') await window.press(key);
  await window.press('Escape');
  await window.press('Control+s');
  const words = () => readFile(join(folder, 'slides.md'), 'utf8');
  await expect.poll(words, PATIENTLY).toContain('Words in a shape are here\n');
  expect(await media()).toContain('Calm Wide Evening.png');
  await window.click('Calm Wide Evening');

  // Drawn anew, and taken back.
  draw(1)();
  await window.click(restyles);
  await asks(window, 'Clay miniature');
  for (const key of ['ArrowDown', 'ArrowDown', 'Enter']) await window.press(key);
  await expect.poll(media, PATIENTLY).toContain('Calm Wide Evening Action movie poster.png');
  // A restyle starts from the existing picture and so goes to the path for edits.
  expect(paid().at(-1)!.path).toBe('/v1/images/edits');
  await expect.poll(() => window.text(restyles), PATIENTLY).toBe('Action movie poster');
  await window.press('Control+z');
  // Undo takes the style back along with the picture.
  await expect.poll(() => window.text(restyles), PATIENTLY).toBe('None');

  // Another prompt while the provider draws.
  const changed = draw(0);
  await window.click('.image-prompt');
  await window.type('A calm lake');
  await window.click('.flat-dialog .primary');
  // The third request, after the first picture and its restyle.
  await expect.poll(() => paid().length, PATIENTLY).toBe(3);
  await window.click('.image-prompt');
  await window.type('A wild river');
  await window.click('.flat-dialog .primary');
  // A second prompt for the same image is turned down while the first is pending.
  await window.shows('VelMora is already generating this image.');
  await window.click('Cancel');
  changed();
  // The prompt is no longer the one that was asked for, so the finished picture isn't put on the
  // slide but is kept among the media.
  await window.shows('left the new image in the Media list because the image or its settings changed');
  // Still three: the prompt that was turned down never reached the provider.
  expect(paid()).toHaveLength(3);

  // The window closes, and the application ends.
  const late = draw(1);
  await window.click('section[aria-label="Generate image"] .primary:enabled');
  await expect.poll(() => paid().length, PATIENTLY).toBe(4);
  const before = (await media()).length;
  await window.press('Control+w');
  expect(await application.ended).toBe(0);
  // Asked for before the picture is released but awaited only afterwards, since the remaining work
  // can't finish without the provider's answer.
  const ended = application.lastWork();
  late();
  await ended;
  // One more file than before: the picture was stored although its window had already closed.
  expect(await media()).toHaveLength(before + 1);
  expect(paid()).toHaveLength(4);
});

test('a program has a picture made, and gets it by the same call when it was cut off', async () => {
  const frame = { x: 0, y: 0, width: 640, height: 360 };
  const { state, paid, draw } = await openWithPictures(async (folder) => {
    const file = join(folder, 'presentation.velc');
    const presentation = JSON.parse(await readFile(file, 'utf8'));
    // The image has a prompt and no file yet. Its frame of 640 by 360 is what leads to the aspect
    // ratio 16:9 below.
    presentation.slides.shapes.objects.push({ id: 'sea', type: 'image', frame, prompt: 'An open sea' });
    await writeFile(file, JSON.stringify(presentation));
  });
  // Runs the launcher as a process of its own, pointed at the state folder of the opened
  // application. Anything on stdout is taken as the answer, even if the process reports an error;
  // only an empty stdout makes the call fail.
  const velc = (command: string, request: object, signal?: AbortSignal): Promise<Record<string, unknown>> =>
    new Promise((settle, fail) => {
      const env = { ...process.env, VELMORA_STATE_DIR: state };
      execFile(LAUNCHER, [command, JSON.stringify(request)], { env, signal, killSignal: 'SIGKILL' }, (error, stdout) =>
        stdout === '' ? fail(error!) : settle(JSON.parse(stdout)),
      );
    });
  const prepared = await velc('images_prepare', { slideId: 'shapes', objectId: 'sea' });
  expect(prepared).toMatchObject({ status: 'ready', provider: 'OpenAI', aspectRatio: '16:9' });
  const { token } = prepared;
  const finish = draw(0);
  const connection = new AbortController();
  // The catch is attached right away, so that the abort turns into a plain value and not into an
  // unhandled rejection.
  const first = velc('images_generate', { token }, connection.signal).catch(() => 'cut off');
  // The connection is cut only after the provider has been asked, because that is when a lost
  // answer would cost a second picture.
  await expect.poll(() => paid().length, PATIENTLY).toBe(1);
  connection.abort();
  expect(await first).toBe('cut off');
  const again = velc('images_generate', { token });
  // The delay gives the repeated call time to arrive while the picture is still being drawn, so
  // that it has to join the work under way.
  setTimeout(finish, 1000);
  expect(await again).toMatchObject({ file: 'media/Open Sea.png', status: 'applied' });
  // Even after the picture is applied, the same token gives the same answer, and the count below
  // stays at one request.
  expect(await velc('images_generate', { token })).toEqual(await again);
  expect(paid()).toHaveLength(1);
});
