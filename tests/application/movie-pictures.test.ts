/** A movie shows what a show would: the same pictures in the middle of each transition, and while steps play. */
import { execFileSync } from 'node:child_process';
import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { openSlideOutputs, scenePieces } from '../../packages/app/scripts/slide-outputs.ts';
import { writeMovieExport } from '../../packages/app/src/main/exports/movie/export-movie.ts';
import { showDeckOf } from '../../packages/app/src/main/show/show-document.ts';
import { MOVIE_PAGE_FILE } from '../../packages/app/src/shared/contracts/movie-page.ts';
import { PIECE_PAGE_FILE } from '../../packages/app/src/shared/contracts/piece-page.ts';
import { SHOW_PAGE_FILE } from '../../packages/app/src/shared/contracts/show-page.ts';
import { SLIDES_PAGE_FILE } from '../../packages/app/src/shared/contracts/slides-page.ts';
import { frameSeconds, movieFrameAt } from '../../packages/app/src/shared/movie/movie-clock.ts';
import { playedMovie } from '../../packages/app/src/shared/movie/movie-timeline.ts';
import { exportDocumentOf } from '../../packages/app/src/main/output/staged-document.ts';
import { copySpace, copySpaces } from './copy-space.ts';
import { copyShowDeck } from './show-deck.ts';

/**
 * Compares pictures from the movie page with pictures from the show page, or from the movie page
 * under another setting, at moments taken from a played timeline. A presentation is copied to a
 * temporary folder, staged as an export document and turned into a deck, which the hidden pages
 * receive once they may read its files. Pixels are then compared byte by byte. The last test goes
 * through the real export instead and reads a frame back with ffmpeg.
 */
const size = { width: 640, height: 360 };

test('show and movie draw the same picture at every transition and step', async () => {
  const differences = await betweenShowAndMovie(copyShowDeck);
  // Without this check an empty list would pass, because the maximum of no numbers is -Infinity,
  // which is below any limit.
  expect(differences.length).toBeGreaterThanOrEqual(10);
  expect(Math.max(...differences)).toBeLessThan(1.5); // of 255: letters have other edges on a canvas
}, 180_000);

test('films of 3D layers look like them, also while objects go over to the next slide', async () => {
  const carry = { type: 'carry-over', duration: 0.2, interpolation: 'linear' };
  const scroll = { type: 'scroll', duration: 0.3 };
  const differences = await betweenShowAndMovie((folder) => copySpaces(folder, [carry, scroll]), true);
  expect(differences.length).toBe(5);
  expect(Math.max(...differences)).toBeLessThan(1.5);
}, 300_000);

/** In the middle of each transition, and of the first step of each slide. */
async function betweenShowAndMovie(
  copy: (folder: string) => Promise<void>,
  hasFilms = false,
): Promise<readonly number[]> {
  const place = await mkdtemp(join(tmpdir(), 'velmora-pictures-'));
  await copy(join(place, 'Talk'));
  const outputs = await openSlideOutputs([SLIDES_PAGE_FILE, MOVIE_PAGE_FILE, SHOW_PAGE_FILE, PIECE_PAGE_FILE]);
  try {
    const presentation = await outputs.presentationOf(join(place, 'Talk'));
    const document = await exportDocumentOf(presentation, outputs.services, { state: 'authored' });
    const pieces = scenePieces(outputs, join(place, 'movies'), size.height);
    const wait = { signal: new AbortController().signal, progress: () => undefined };
    if (hasFilms) await pieces.publish(document, wait);
    // Films are published before the start of the show is asked for. Without them this stays
    // undefined, and the grant and the release further down are skipped.
    const films = hasFilms ? await pieces.showStart(document, 0, wait) : undefined;
    const deck = await showDeckOf(document, document.fileKey, wait.signal, films);
    const timeline = playedMovie(deck.schedule, { 'slide-delay': 1, 'click-delay': 0.5 });
    const [movie, show] = await Promise.all(
      [MOVIE_PAGE_FILE, SHOW_PAGE_FILE].map((file) => outputs.hiddenPages.open({ size, source: { file } })),
    );
    for (const page of [movie!, show!]) outputs.serving.grant(page, 'vq-file', document.fileKey);
    if (films) outputs.serving.grant(show!, 'vq-file', films.fileRoot.key);
    const { width, height } = deck.settings;
    const plays = deck.slides.map(() => []);
    // The movie page gets only the width and height of the settings and an empty list of plays for
    // each slide, while the show page gets all settings, as a silent audience window.
    await movie!.call('movie', 'prepare', [{ ...deck, settings: { width, height }, timeline, plays, size }]);
    const settings = { ...deck.settings, role: 'audience', silent: true };
    await show!.call('show', 'retake', [{ ...deck, settings }, 'en']);

    // The stage has to fill the page and its neighbours have to go, or the screenshot would hold
    // more than the slide and its bytes would not line up with the movie's.
    const alone = 'html,body,main,.show-stage{height:100%;margin:0}main>:not(.show-stage){display:none}';
    await show!.runScript(
      `document.head.append(Object.assign(document.createElement('style'), { textContent: '${alone}' }))`,
    );

    // A slide gives up to two moments. With a start of 3, a transition end of 3.5 and a first step
    // from 4 that lasts 1, they are 3.25 and 4.5. A slide without a transition or without steps
    // leaves that moment out.
    const middles = timeline.slides.flatMap(({ start, transitionEnd, steps }) => [
      ...(transitionEnd > start ? [(start + transitionEnd) / 2] : []),
      ...steps.slice(0, 1).map((step) => step.start + step.duration / 2),
    ]);
    const differences: number[] = [];
    for (const [index, middle] of middles.entries()) {
      // The middle seldom falls exactly on a frame, so both pages use the time of the frame and
      // not the middle itself.
      const frame = movieFrameAt(middle);
      const seconds = frameSeconds(frame);
      // The last state that has begun by then holds at this moment, which relies on the states
      // being in order of time.
      const { shown } = timeline.states.findLast(({ at }) => at <= seconds)!;
      // The clock's start is in milliseconds and the frame's time in seconds. A frame at 4.5 with
      // a clock started at 3000 is held at 1.5.
      const clockHeld = seconds - shown.state.clock!.startedAt / 1000;
      await show!.call('show', 'slideReady', [shown.state.slide]);
      show!
        .call('show', 'applyState', [{ ...shown, state: { ...shown.state, clockHeld } }, 0, index + 1])
        .catch(() => undefined); // the transition never ends
      // The call above is not awaited, so this is what keeps the screenshot from being taken
      // before the held picture stands.
      await show!.call('show', 'whenStill', []);
      const filmed = (await movie!.call('movie', 'pixels', [frame])) as Uint8Array;
      // A screenshot may come without alpha. With it there are four bytes for each pixel, as the
      // comparison by index needs: 640 × 360 × 4 = 921,600.
      const { data } = await sharp(await show!.frame())
        .ensureAlpha()
        .raw()
        .toBuffer({ resolveWithObject: true });
      // The mean distance over all bytes: if one byte in ten is off by 10 and the rest agree, it
      // is 1. Missing bytes would make it NaN, which fails the limit too.
      const sum = filmed.reduce((total, value, at) => total + Math.abs(value - data[at]!), 0);
      differences.push(sum / filmed.length);
    }
    films?.release();
    await document.cleanup();
    return differences;
  } finally {
    // The pages read from the folder, so they are closed before it is removed.
    await outputs.close();
    await rm(place, { recursive: true });
  }
}

test('what moves in space is blurred as its camera says, and is sharp again at rest', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-blur-'));
  await copySpace(place);
  const file = join(place, 'presentation.velc');
  const written = JSON.parse(await readFile(file, 'utf8'));
  const { space } = written.slides;
  space.steps = [{ id: 'go', curves: { 'tree.position.x': { keyframes: { there: { time: 0.2, value: 900 } } } } }];
  const outputs = await openSlideOutputs([SLIDES_PAGE_FILE, MOVIE_PAGE_FILE]);
  /** In the middle of its step, and after it. */
  const pictures = async (): Promise<readonly Uint8Array[]> => {
    // Written anew on each call, so that what a test changes in `space`, which is part of
    // `written`, reaches the next pictures.
    await writeFile(file, JSON.stringify(written));
    const document = await exportDocumentOf(await outputs.presentationOf(place), outputs.services, {
      state: 'authored',
    });
    const deck = await showDeckOf(document, document.fileKey, new AbortController().signal);
    const timeline = playedMovie(deck.schedule, { 'slide-delay': 1, 'click-delay': 0 });
    const page = await outputs.hiddenPages.open({ size, source: { file: MOVIE_PAGE_FILE } });
    outputs.serving.grant(page, 'vq-file', document.fileKey);
    const { width, height } = deck.settings;
    await page.call('movie', 'prepare', [{ ...deck, settings: { width, height }, timeline, plays: [[]], size }]);
    const { start, end } = timeline.slides[0]!.steps[0]!;
    const shown: Uint8Array[] = [];
    // For a step from 1 to 1.2 these are 1.1, while the tree moves, and 1.4, when it rests.
    for (const time of [(start + end) / 2, end + 0.2]) {
      shown.push((await page.call('movie', 'pixels', [movieFrameAt(time)])) as Uint8Array);
    }
    await document.cleanup();
    return shown;
  };
  try {
    // Within this block `sharp` is a picture and hides the imported library.
    const [sharp, rests] = await pictures();
    space.overrides = { camera: { 'motion-blur': { shutter: 2, samples: 4 } } };
    const [blurred, restsAgain] = await pictures();
    // Equal bytes at rest also show that two runs draw alike, so the difference in the middle of
    // the step comes from the camera's blur.
    expect(Buffer.compare(rests!, restsAgain!)).toBe(0);
    expect(Buffer.compare(sharp!, blurred!)).not.toBe(0);
  } finally {
    await outputs.close();
    await rm(place, { recursive: true });
  }
}, 180_000);

test('a movie without backgrounds is transparent beside its objects', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-transparent-'));
  await copyShowDeck(join(place, 'Talk'));
  const outputs = await openSlideOutputs([SLIDES_PAGE_FILE, MOVIE_PAGE_FILE]);
  try {
    const movie = join(place, 'Talk.mov');
    const look = { resolution: 720, codec: 'prores4444', transparentBackground: true } as const;
    const course = { 'slide-delay': 0.1, 'click-delay': 0, slides: { first: 1, last: 1 } };
    const order = { place: movie, options: { ...look, ...course } };
    await writeMovieExport(
      { ...outputs, ...outputs.services },
      await outputs.presentationOf(join(place, 'Talk')),
      order,
    );
    const frame = ['-frames:v', '1', '-pix_fmt', 'rgba', '-f', 'rawvideo', 'pipe:1'];
    // A raw frame of 1280 × 720 with four bytes a pixel takes 3,686,400 bytes, more than Node's
    // default buffer of 1 MiB, so the limit is raised to 16 MiB.
    const pixels = execFileSync('ffmpeg', ['-v', 'error', '-i', movie, ...frame], { maxBuffer: 1 << 24 });
    // Rows follow each other without gaps and alpha is the fourth byte: for (640, 20) that is (20
    // × 1280 + 640) × 4 + 3 = 104,963.
    const alphaAt = (x: number, y: number) => pixels[(y * 1280 + x) * 4 + 3];
    expect([alphaAt(640, 20), alphaAt(130, 300)]).toEqual([0, 255]);
  } finally {
    await outputs.close();
    await rm(place, { recursive: true });
  }
}, 180_000);
