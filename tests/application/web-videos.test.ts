/** A video of the web on a slide, with the title and the picture that its site gives. */
import { cp, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { TINY_PICTURES } from '../../packages/core/src/media/pictures/tiny-pictures.ts';
import { Protocol } from '../../packages/shell/src/chromium/protocol.ts';
import { SLIDES_ARE_DRAWN } from './drawn-thumbnails.ts';
import { PLAYER, PLAYER_SITE, playWebVideo } from './stand-in-video-site.ts';
import { startApplication } from './start-application.ts';

/**
 * Drives the whole application through two tests of a web video on a slide. The first stubs the
 * global fetch, inserts the video by its address, saves, and starts the application again on the
 * same folders to see that the picture needs no fetch. The second gives a show in which requests
 * for the player's site are answered by standInPlayer, which patches the prototype of Protocol and
 * so has to be called before the application starts. Both work on a temporary copy of the gallery,
 * which is removed when the test ends.
 */
const PATIENTLY = { timeout: 30_000 };

test('a video is inserted by its address, and shows its picture also in the next run', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-web-video-'));
  // Both runs are given the same two folders, so whatever the first leaves in either of them is
  // there for the second.
  const [folder, state] = [join(place, 'Talk'), join(place, 'state')];
  await cp(resolve(import.meta.dirname, '../../fixtures/gallery'), folder, { recursive: true });
  onTestFinished(() => rm(place, { recursive: true, maxRetries: 5 }));
  // The host runs in this process, so this is the whole web for it.
  const site = vi.fn(async (address: string) =>
    address.startsWith('https://pictures.example/')
      ? new Response(new Uint8Array(TINY_PICTURES.jpeg))
      : Response.json({ type: 'video', title: 'Lime trees', thumbnail_url: 'https://pictures.example/1.jpg' }),
  );
  vi.stubGlobal('fetch', site);
  onTestFinished(() => void vi.unstubAllGlobals());

  // The body of a function, which the polls wrap into a call. The alt text alone would also match
  // a picture that failed to load; naturalWidth stays 0 until the picture is decoded.
  const showsPoster = `{
    const picture = document.querySelector('.materialized-slide-host')?.shadowRoot.querySelector('.vq-scene-web-video img');
    return picture?.alt === 'Lime trees' && picture.naturalWidth === 40;
  }`;
  // The block ends the first application: `await using` disposes of it at the closing brace,
  // before the second one starts on the same folders.
  {
    await using application = await startApplication({ opens: folder, state });
    const window = application.windows()[0]!;
    const read = (script: string) => window.window.page.runScript(script);
    await expect
      .poll(() => read(`document.querySelector('.materialized-canvas-slide:not([data-awaiting])') !== null`), PATIENTLY)
      .toBe(true);
    await window.press('Control+/');
    await window.type('web video');
    await window.press('Enter');
    await window.shows('Insert web video');
    await window.type('https://example.com/film');
    await window.press('Enter');
    await window.shows('That isn’t a YouTube or Vimeo video URL.');
    // Selects the refused address, so that the next typing replaces it instead of being added to
    // it.
    await window.press('Control+a');
    await window.type('https://youtu.be/dQw4w9WgXcQ');
    await window.press('Enter');
    await expect.poll(() => read(`(() => ${showsPoster})()`), PATIENTLY).toBe(true);
    if (process.env.PICTURES) await writeFile(`${process.env.PICTURES}/web-video.png`, await window.picture());
    await window.press('Control+s');
    const written = () => readFile(join(folder, 'presentation.velc'), 'utf8');
    // The short address that was typed is written in its long form, with the same id behind
    // `watch?v=`. Saving goes on after the key press, so the file is polled.
    await expect.poll(written, PATIENTLY).toContain('https://www.youtube.com/watch?v=dQw4w9WgXcQ');
  }
  // Forgets the calls of the first run but keeps the stub in place, so that the last expectation
  // counts the second run alone.
  site.mockClear();
  await using application = await startApplication({ opens: folder, state });
  const { page } = application.windows()[0]!.window;
  await expect.poll(() => page.runScript(`(() => ${showsPoster})()`), PATIENTLY).toBe(true);
  // Comes after the wait for the picture; earlier it could pass merely because nothing had been
  // loaded yet.
  expect(site).not.toHaveBeenCalled();
});

/** Answers for the site of the player, whatever page asks for it. Gives what the player says it does. */
function standInPlayer(): () => Promise<string> {
  // Addresses by request id. The command that continues a request names only its id, so the
  // address has to be remembered from the event that paused it.
  const asked = new Map<string, string>();
  let browser: Protocol['browser'] | undefined;
  const { open, send } = Protocol.prototype;
  const opened = vi.spyOn(Protocol.prototype, 'open').mockImplementation(function (this: Protocol, id) {
    const session = open.call(this, id);
    // Listens before the caller gets the session, and so before the caller can continue a paused
    // request.
    session.on('Fetch.requestPaused', ({ requestId, request }) => void asked.set(requestId, request.url));
    return session;
  });
  const sent = vi.spyOn(Protocol.prototype, 'send').mockImplementation(function (this: Protocol, session, name, words) {
    const { requestId = '' } = (words ?? {}) as { readonly requestId?: string };
    const isPlayer = name === 'Fetch.continueRequest' && asked.get(requestId)?.startsWith(PLAYER_SITE);
    // Everything but the player's site goes on as it was sent, including commands without a
    // request id, since the empty id finds no address.
    if (!isPlayer) return send.call(this, session, name, words) as never;
    browser = this.browser;
    const responseHeaders = [{ name: 'content-type', value: 'text/html' }];
    // The protocol takes the body of a fulfilled request in base64.
    const body = Buffer.from(PLAYER).toString('base64');
    const answer = { requestId, responseCode: 200, responseHeaders, body };
    return send.call(this, session, 'Fetch.fulfillRequest', answer) as never;
  });
  onTestFinished(() => [opened, sent].forEach((spy) => spy.mockRestore()));
  return async () => {
    // The player tells its state in the fragment of its own address: one that ends in `#Playing`
    // gives `Playing`, one without a fragment gives an empty string. Until the player has been
    // requested there is no browser to ask, and this throws.
    const { targetInfos } = await browser!.send('Target.getTargets');
    return targetInfos.find(({ url }) => url.startsWith(PLAYER_SITE))!.url.split('#')[1] ?? '';
  };
}

test('a video plays over its picture in a show, and leaves the keys to the presenter', async () => {
  const player = standInPlayer();
  const place = await mkdtemp(join(tmpdir(), 'velmora-web-video-'));
  const folder = join(place, 'Talk');
  await cp(resolve(import.meta.dirname, '../../fixtures/gallery'), folder, { recursive: true });
  await playWebVideo(folder);
  await using application = await startApplication({ opens: folder, displays: '{1280x800}{1024x768}' });
  onTestFinished(() => rm(place, { recursive: true, maxRetries: 5 }));
  const editor = application.windows()[0]!;
  await expect.poll(() => editor.window.page.runScript(SLIDES_ARE_DRAWN), PATIENTLY).toBe(true);
  await editor.click('Present');
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(3);
  // The first window is the editor. The order of the other two isn't relied on: they are told
  // apart by the words `Presenter notes`.
  const shown = application.windows().slice(1);
  const texts = () => Promise.all(shown.map((window) => window.text()));
  await expect.poll(async () => (await texts()).join(), PATIENTLY).toContain('Slide 1 of 13');
  const isPresenter = (await texts()).map((words) => words.includes('Presenter notes'));
  const [audience, presenter] = [shown[isPresenter.indexOf(false)]!, shown[isPresenter.indexOf(true)]!];
  await presenter.press('6');
  await presenter.press('Enter');
  await presenter.shows('Slide 6 of 13');
  // The catch turns the failure before the player exists into an empty string, so that polling
  // goes on.
  await expect.poll(() => player().catch(() => ''), PATIENTLY).toBe('Playing');
  await audience.click({ x: 860, y: 540 });
  await presenter.click({ x: 688, y: 382 });
  await expect.poll(player).toBe('Paused');
  // Still slide 6, so neither click on the way to the pause moved the show on.
  await presenter.shows('Slide 6 of 13');
  // Pressed in the window whose video was clicked before: the key must still reach the show.
  await audience.press('ArrowRight');
  await presenter.shows('Slide 7 of 13');
});
