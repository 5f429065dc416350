import { cp, readdir, readFile, rename, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import type { PictureTarget } from '@velmora/core/edits/operations';
import { setUnexpectedErrorSink } from '@velmora/core/messages/caught-errors';
import type { HiddenPages, Page } from '@velmora/shell/desktop-shell';
import { afterAll, expect, onTestFinished } from 'vitest';
import type { Answer } from '../../../../../../tests/ai-stand-in/maker.ts';
import { startAiStandIn } from '../../../../../../tests/ai-stand-in/server.ts';
import { test } from '../../../../../../tests/scratch-folder.ts';
import { DEFAULT_APP_SETTINGS } from '../../../shared/app-settings.ts';
import type { ImageGenerationEvent } from '../../../shared/contracts/image-generation.ts';
import { openQuietly } from '../../runtime/open-quietly.ts';
import type { PresentationRuntime } from '../../runtime/presentation-runtime.ts';
import { normalizedPicture } from '../../workers/image-generation-worker/normalize.ts';
import { writtenPng } from '../../workers/image-generation-worker/write-png.ts';
import { LmStudioLoader } from '../local-servers/lm-studio-instances.ts';
import { ModelChoiceService } from '../model-choice-service.ts';
import { ImageGenerationSessions } from './sessions.ts';

const GALLERY = resolve(import.meta.dirname, '../../../../../../fixtures/gallery');
const standIn = await startAiStandIn();
afterAll(() => standIn.stop());

/**
 * 8 by 4 pixels of 4 bytes each, so 128 bytes. The frame of 400 by 200 has the same ratio of 2 to
 * 1.
 */
const PNG = writtenPng({ width: 8, height: 4 }, new Uint8Array(8 * 4 * 4).fill(200));
const picture = (bytes: Uint8Array = PNG) =>
  JSON.stringify({ data: [{ b64_json: Buffer.from(bytes).toString('base64') }] });
/**
 * Counts since the start of the file, new pictures and edits alike, so a test compares it with a
 * count it took earlier.
 */
const paid = () => standIn.asked.filter(({ path }) => path.startsWith('/v1/images/')).length;

/** The provider draws until the test lets it go on. */
function slowPicture(bytes?: Uint8Array): () => void {
  // The promise runs its function at once, so go is already the real one when it is returned. The
  // empty function only gives the variable a value until then.
  let go = (): void => undefined;
  const waits = new Promise<void>((settle) => (go = settle));
  const answer: Answer = { to: '/v1/images/', body: [waits, picture(bytes)] };
  standIn.answer('openai', answer);
  return go;
}

/** The gallery in a window, with a frame for a picture on its first slide. */
async function openWithFrame(home: string, prepare?: (talk: string) => Promise<void>) {
  const talk = join(home, 'talk');
  await cp(GALLERY, talk, { recursive: true });
  await prepare?.(talk);
  const events: ImageGenerationEvent[] = [];
  // Stands for the window. What the sessions send to it lands in events, in order.
  const page = { id: 1, isDestroyed: false, send: (_: string, event: never) => events.push(event) };
  const shown: { runtime?: PresentationRuntime } = {};
  // runtimeIn reads shown.runtime on each call. Opening again therefore puts the new runtime in
  // the same window, and closing leaves the window without one.
  const open = async (folder = talk) => (shown.runtime = await openQuietly(folder));
  // Can be called again after the window has closed, as happens at the end of a test that closed
  // it itself.
  const close = async () => {
    await shown.runtime?.close({ discard: false });
    delete shown.runtime;
  };
  onTestFinished(close);
  // Made once for each test and kept while windows close and open, since it holds the tokens and
  // the running pictures.
  const images = new ImageGenerationSessions({
    runtimes: { runtimeIn: () => shown.runtime },
    pages: () => [page as unknown as Page],
    models: new ModelChoiceService({
      settings: {
        load: async () => ({ ...DEFAULT_APP_SETTINGS, ai: { image: { provider: 'openai', tier: 'best' } } }),
        update: () => Promise.reject(new Error('Nobody chooses')),
      },
      credentials: { load: async () => ({ openai: standIn.keys.openai }) },
      policy: { cloudAi: true },
      hosts: standIn.hosts,
      changed: () => undefined,
    }),
    providers: { hosts: standIn.hosts, loader: new LmStudioLoader() },
    hiddenPages: {} as HiddenPages,
    worker: { ask: async (_, request) => normalizedPicture(request as never) as never },
    documents: () => join(home, 'Documents'),
    backgroundOpacity: async () => 1,
  });
  const runtime = await open();
  const frame = { x: 100, y: 100, width: 400, height: 200 };
  const object = { type: 'image', prompt: 'A quiet harbor', frame } as const;
  const inserted = await runtime.mutate({ operation: { type: 'insertObject', slideId: 'shapes', object } });
  if (inserted.status !== 'applied') throw new Error(inserted.status);
  const target: PictureTarget = { type: 'image-object', slide: 'shapes', object: inserted.ids.objects.created[0]!.id };
  // Looks in the runtime that is open now, not in the first one, so it also works after a
  // reopening. It gives undefined once the slide is deleted.
  const pictureNow = () => {
    const slide = shown.runtime!.session.presentation.slides.find(({ id }) => id === target.slide);
    return slide?.objects.find(({ id }) => id === target.object);
  };
  const token = async (request: object = {}) => {
    const prepared = await images.prepare(shown.runtime!, { target, ...request });
    if (prepared.status !== 'ready') throw new Error(JSON.stringify(prepared));
    return prepared.token;
  };
  // Has a meaning only after confirm, which sends 'started'. With no events yet it would settle at
  // once.
  const ended = () => expect.poll(() => events.at(-1)?.status).not.toBe('started');
  return { talk, images, runtime, open, close, target, events, pictureNow, token, ended };
}

test('a picture outlives the program that asked and the window, and is paid for once', async ({ folder }) => {
  const { images, runtime, open, close, token, pictureNow } = await openWithFrame(folder);
  const finish = slowPicture();
  const before = paid();
  const program = new AbortController();
  const first = await token();
  const made = images.generate(runtime, first, program.signal);
  // The program may go only after the request has arrived. What follows is then about a picture
  // that is already being paid for.
  await expect.poll(paid).toBe(before + 1);
  program.abort();
  await close();
  // The same token leads to the picture that is already running and adds a second signal to it.
  // The first signal is aborted, so without the second one nobody would want the picture and it
  // wouldn't be placed.
  const again = images.generate(await open(), first, new AbortController().signal);
  // Comes after the reopening, so that there is a window to place the picture in.
  finish();
  expect(await again).toEqual({ outcome: 'placed', file: 'media/Quiet Harbor.png' });
  expect(await made).toEqual(await again);
  expect(pictureNow()).toMatchObject({ file: 'media/Quiet Harbor.png', name: 'Quiet Harbor' });
  expect(paid()).toBe(before + 1);
});

test('without a window a picture goes into its folder, and when that is another one among the documents', async ({
  folder,
}) => {
  const { talk, images, close, runtime, token, open } = await openWithFrame(folder);
  // In the first round the folder stays where it was and the picture goes into its media. In the
  // second the folder has moved away, and the picture goes among the documents.
  for (const isReplaced of [false, true]) {
    const finish = slowPicture();
    const started = images.confirm(isReplaced ? await open() : runtime, await token());
    expect(started.status).toBe('started');
    await expect.poll(() => standIn.asked.at(-1)?.path).toContain('/v1/images/');
    await close();
    if (isReplaced) await rename(talk, join(folder, 'moved'));
    // Belongs in the last round, since finished also takes the browser away for good and no other
    // picture could be made after it. It is called before finish, while the picture is still among
    // the running ones it waits for.
    const ended = isReplaced ? images.finished() : undefined;
    finish();
    await ended;
    const place = isReplaced ? join(folder, 'Documents') : join(talk, 'media');
    await expect.poll(() => readdir(place)).toContain('Quiet Harbor.png');
  }
});

test('what changes while a picture is made decides whether it is placed', async ({ folder }) => {
  const { images, runtime, target, token, events, ended, pictureNow, talk } = await openWithFrame(folder);
  const logged: unknown[] = [];
  setUnexpectedErrorSink((error) => logged.push(error));
  onTestFinished(() => setUnexpectedErrorSink((error) => console.error(error)));
  // Makes one picture and runs the change between the request and the answer. It gives the
  // outcome, or the whole last event when that isn't 'completed', so a failure shows its message
  // in the comparison.
  const generated = async (change: () => unknown, bytes?: Uint8Array) => {
    const finish = slowPicture(bytes);
    const count = paid();
    const first = await token();
    expect(images.confirm(runtime, first).status).toBe('started');
    await expect.poll(paid).toBe(count + 1);
    // While one is made, its place takes no other.
    expect(await images.prepare(runtime, { target })).toMatchObject({ status: 'unavailable', running: true });
    // The token was spent by the first confirm, so it counts as expired, and that is found out
    // before the place is looked at.
    expect(images.confirm(runtime, first)).toMatchObject({ status: 'refused', expired: true });
    await change();
    finish();
    await ended();
    const last = events.at(-1)!;
    return last.status === 'completed' ? last.outcome : last;
  };
  const object = { slideId: 'shapes', objectId: (target as { object: string }).object };
  const rewrite = () => {
    const changes = [{ property: 'prompt', value: 'A loud harbor' }] as const;
    return runtime.mutate({ operation: { type: 'updateObjectProperties', ...object, changes } as never });
  };
  // The new prompt stays in the presentation, so the pictures after this one are named after the
  // loud harbor.
  expect(await generated(rewrite)).toBe('changed');
  expect(await generated(() => undefined, PNG.subarray(0, -30))).toBe('saved'); // half a picture
  // The broken picture is logged, the one whose prompt had changed isn't.
  expect(logged).toHaveLength(1);
  expect(pictureNow()).not.toHaveProperty('file');
  // Neither picture was placed, yet both have their files: two more than the gallery came with.
  expect(await readdir(join(talk, 'media'))).toHaveLength((await readdir(join(GALLERY, 'media'))).length + 2);

  // Undo means the step that its author saw.
  const shownStamp = runtime.snapshot.document.history.undoStamp;
  expect(await generated(() => undefined)).toBe('placed');
  // The stamp dates from before the picture was placed, when the rewritten prompt was the last
  // step. Undoing takes that prompt back and leaves the picture where it is.
  await runtime.turnHistory('undo', shownStamp === undefined ? {} : { shownStamp });
  expect(pictureNow()).toMatchObject({ prompt: 'A quiet harbor', file: expect.stringMatching(/^media\/Loud Harbor/) });

  // Has to come last, since the target goes with the slide and no token could be had for it
  // afterwards.
  const deletes = () => runtime.mutate({ operation: { type: 'deleteSlides', slideIds: ['shapes'] } });
  expect(await generated(deletes)).toBe('changed');
});

test('a restyle that its author takes back isn’t placed, and one that he has overtaken isn’t paid for', async ({
  folder,
}) => {
  const { images, runtime, target, token, events, ended, pictureNow } = await openWithFrame(folder);
  // An ordinary picture comes first, because a restyle needs one to start from.
  standIn.answer('openai', { to: '/v1/images/', body: picture() });
  images.confirm(runtime, await token());
  await ended();
  const { file } = pictureNow()!;
  const restyle = { name: 'Ink', prompt: 'As an ink drawing', transparentBackground: false };
  // The press is counted before the preparation begins, and each call raises the number by one.
  const pressed = () => token({ operation: 'restyle', restyle, press: images.press(runtime, { target }) });

  const overtaken = await pressed();
  const last = await pressed();
  // The presses are 1 and 2 by now. Press 1 is behind the last one, so its token is spent without
  // a request.
  expect(images.confirm(runtime, overtaken)).toEqual({ status: 'overtaken' });
  const finish = slowPicture();
  images.confirm(runtime, last);
  await expect.poll(() => standIn.asked.at(-1)?.path).toBe('/v1/images/edits');
  // This is press 3, and it asks for the original. The running restyle belongs to press 2, so it
  // counts as taken back and its outcome is 'changed'.
  images.press(runtime, { target, none: true });
  finish();
  await ended();
  expect(events.at(-1)).toMatchObject({ outcome: 'changed' });
  expect(pictureNow()).toMatchObject({ file });

  standIn.answer('openai', { to: '/v1/images/', body: picture() });
  // Press 4 comes after the wish for the original, so this restyle is placed.
  images.confirm(runtime, await pressed());
  await ended();
  // The restyle that was taken back has kept its file, hence the 2 in this name.
  expect(pictureNow()).toMatchObject({ restyle, restyledFrom: file, file: 'media/Quiet Harbor Ink-2.png' });
});

test('a picture of the theme is redrawn as one of the presentation, which gets the original, too', async ({
  folder,
}) => {
  // Runs on the copied folder before it is opened, so the presentation already has the theme's
  // picture when it loads.
  const { images, runtime, events, ended } = await openWithFrame(folder, async (talk) => {
    const theme = join(talk, 'themes/basic');
    const master = JSON.parse(await readFile(join(theme, 'master.json'), 'utf8'));
    await writeFile(join(theme, 'paper.png'), PNG);
    await writeFile(
      join(theme, 'master.json'),
      JSON.stringify({ ...master, background: { image: { file: 'paper.png' } } }),
    );
  });
  const target = { type: 'slide-background', slide: 'shapes' } as const;
  const restyle = { prompt: 'As a drawing', transparentBackground: false };
  // Asks prepare directly, since the token helper would also do for this target but is made for
  // the frame.
  const prepared = await images.prepare(runtime, { target, operation: 'restyle', restyle });
  if (prepared.status !== 'ready') throw new Error(JSON.stringify(prepared));
  standIn.answer('openai', { to: '/v1/images/', body: picture() });
  images.confirm(runtime, prepared.token);
  await ended();
  expect(events.at(-1)).toMatchObject({ outcome: 'placed' });
  const { background } = runtime.session.presentation.slides.find(({ id }) => id === 'shapes')!;
  // The new picture gets its file before it is placed, and so the plain name. The original is
  // copied into the presentation on placing and gets the number.
  expect(background?.image).toMatchObject({ restyle, restyledFrom: 'media/paper-2.png', file: 'media/paper.png' });
});
