/** A video of the web on a slide, with the title and the picture that its site gives. */
import { cp, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { TINY_PICTURES } from '../../packages/core/src/media/pictures/tiny-pictures.ts';
import { startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };

test('a video is inserted by its address, and shows its picture also in the next run', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-web-video-'));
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

  const showsPoster = `{
    const picture = document.querySelector('.materialized-slide-host')?.shadowRoot.querySelector('.vq-scene-web-video img');
    return picture?.alt === 'Lime trees' && picture.naturalWidth === 40;
  }`;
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
    await window.press('Control+a');
    await window.type('https://youtu.be/dQw4w9WgXcQ');
    await window.press('Enter');
    await expect.poll(() => read(`(() => ${showsPoster})()`), PATIENTLY).toBe(true);
    if (process.env.PICTURES) await writeFile(`${process.env.PICTURES}/web-video.png`, await window.picture());
    await window.press('Control+s');
    const written = () => readFile(join(folder, 'presentation.velc'), 'utf8');
    await expect.poll(written, PATIENTLY).toContain('https://www.youtube.com/watch?v=dQw4w9WgXcQ');
  }
  site.mockClear();
  await using application = await startApplication({ opens: folder, state });
  const { page } = application.windows()[0]!.window;
  await expect.poll(() => page.runScript(`(() => ${showsPoster})()`), PATIENTLY).toBe(true);
  expect(site).not.toHaveBeenCalled();
});
