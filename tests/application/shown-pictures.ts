/** What an audience sees, and whether a movie, a PDF or a picture shows the same. */
import { execFile } from 'node:child_process';
import { promisify } from 'node:util';
import sharp from 'sharp';
import { expect } from 'vitest';
import { text } from '../../packages/core/src/interface/text/current-text.ts';
import type { StartedApplication, TestWindow } from './start-application.ts';

const run = promisify(execFile);

/** The two windows of a show, once both are there. */
export async function showWindows(application: StartedApplication, patience = 60_000) {
  const shown = () => application.windows().slice(1);
  const isPresenter = async (window: TestWindow) => (await window.text()).includes(text.show.presenterNotes);
  const presenters = async () => (await Promise.all(shown().map(isPresenter))).filter(Boolean).length;
  await expect.poll(async () => shown().length === 2 && (await presenters()) === 1, { timeout: patience }).toBe(true);
  const [one, other] = shown() as [TestWindow, TestWindow];
  return (await isPresenter(one)) ? { presenter: one, audience: other } : { presenter: other, audience: one };
}

/** Waits until a window of a show has its first slide. */
export async function showsSlide({ window }: TestWindow, patience = 60_000): Promise<void> {
  const isThere = `[...document.querySelectorAll('.show-stage, .slide')].some(
    ({ shadowRoot }) => shadowRoot?.querySelector('.layer:not([inert])'),
  )`;
  await expect.poll(() => window.page.runScript(isThere), { timeout: patience }).toBe(true);
}

/**
 * What a window shows once nothing moves there any more.
 *
 * @param before what it showed before it was asked for something else, which may take a while to begin
 */
export async function pictureAtRest(window: Pick<TestWindow, 'picture'>, before?: Uint8Array): Promise<Uint8Array> {
  const isOther = async () => !before || (await pictureDifference(await window.picture(), before)) > 0;
  await expect.poll(isOther, { timeout: 60_000 }).toBe(true);
  await new Promise((settle) => setTimeout(settle, 300));
  for (let last = await window.picture(); ;) {
    await new Promise((settle) => setTimeout(settle, 400));
    const now = await window.picture();
    if ((await pictureDifference(last, now)) === 0) return now;
    last = now;
  }
}

/** Of all colours of all pixels, from 0 to 255. */
export async function pictureDifference(one: Uint8Array, other: Uint8Array): Promise<number> {
  const pixels = (picture: Uint8Array) => sharp(picture).resize(1280, 720).removeAlpha().raw().toBuffer();
  const [a, b] = await Promise.all([pixels(one), pixels(other)]);
  return a.reduce((sum, value, at) => sum + Math.abs(value - b[at]!), 0) / a.length;
}

/** A frame of a movie, as PNG. */
export async function movieFrame(movie: string, second: number): Promise<Uint8Array> {
  const frame = ['-v', 'error', '-ss', String(second), '-i', movie, '-frames:v', '1', '-c:v', 'png'];
  const { stdout } = await run('ffmpeg', [...frame, '-f', 'image2pipe', 'pipe:1'], {
    encoding: 'buffer',
    maxBuffer: 1 << 24,
  });
  return stdout;
}
