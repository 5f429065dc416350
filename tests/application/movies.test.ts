/** A presentation leaves the application as a movie with sound, and one that is stopped leaves nothing. */
import { execFile } from 'node:child_process';
import { mkdtemp, readdir, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { expect, onTestFinished, test } from 'vitest';
import { asks, chooseExport } from './export-menu.ts';
import { copyShowDeck } from './show-deck.ts';
import { SLIDES_ARE_DRAWN } from './drawn-thumbnails.ts';
import { startApplication } from './start-application.ts';

/**
 * Exports a movie through the application's own dialog, then looks at what lies in the folder.
 * Both tests start from a helper that copies a deck, starts the application, waits until the
 * slides are drawn and opens the export dialog. One lets the export finish and examines the file
 * with ffprobe and ffmpeg; the other cancels it halfway.
 */
const PATIENTLY = { timeout: 60_000 };
const run = promisify(execFile);

async function openShowDeck() {
  const place = await mkdtemp(join(tmpdir(), 'velmora-movies-'));
  await copyShowDeck(join(place, 'Talk'));
  const application = await startApplication({ opens: join(place, 'Talk') });
  // Registered before the waits below, so that a wait that fails still stops the application, and
  // only then removes its folder.
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  const window = application.windows()[0]!;
  const inWindow = (script: string) => window.window.page.runScript(script);
  // Menus offer no export before all slides are drawn.
  await expect.poll(() => inWindow(SLIDES_ARE_DRAWN), PATIENTLY).toBe(true);
  await chooseExport(window, 'Movie…', 'Export movie');
  await window.shows('Duration', PATIENTLY.timeout);
  return { place, window, inWindow };
}

test('a slide with a sound becomes a movie, in which the sound begins with its click', async () => {
  const { place, window } = await openShowDeck();
  await window.click('From');
  await window.click('[aria-label="First slide"]');
  // Selects what the field holds, so that the 6 replaces it. With 6 as first and last slide the
  // movie has just that one.
  await window.press('Control+A');
  await window.type('6');
  await window.click('[aria-label="Last slide"]');
  await window.press('Control+A');
  await window.type('6');
  await window.click('720p');
  await window.click('Export…');
  await asks(window, 'New folder');
  await window.press('Enter');
  await window.shows('Exported “Talk.mp4”.', PATIENTLY.timeout);
  const movie = join(place, 'Talk.mp4');
  // The whole list is compared, so a leftover working file beside the movie would fail here.
  expect(await readdir(place)).toEqual(['Talk', 'Talk.mp4']);

  const asked = ['-v', 'error', '-count_frames', '-show_entries', 'stream=codec_name,nb_frames,nb_read_frames'];
  const { stdout } = await run('ffprobe', [...asked, '-of', 'json', movie]);
  const [pictures, sound] = JSON.parse(stdout).streams;
  expect([pictures.codec_name, sound.codec_name]).toEqual(['h264', 'aac']);
  // One number is what the file states and the other what ffprobe counted by decoding, so a broken
  // or missing frame shows.
  expect(pictures.nb_read_frames).toBe(pictures.nb_frames);
  const bytes = await readFile(movie);
  // With its index before the media data, a movie can start to play before all of it has loaded.
  expect(bytes.indexOf('moov')).toBeLessThan(bytes.indexOf('mdat'));

  // The first click plays the film, and the next one comes two seconds after its end.
  const silence = ['-i', movie, '-vn', '-af', 'silencedetect=noise=-50dB:duration=0.5', '-f', 'null', '-'];
  const { stderr } = await run('ffmpeg', silence);
  // ffmpeg reports silences on its error output. The end of the first one is where the sound
  // begins.
  const begins = Number(/silence_end: ([\d.]+)/.exec(stderr)![1]);
  // Two seconds before the first click, the length of the film, and two more: a film of 3 seconds
  // puts the sound at 7.
  expect(Math.abs(begins - (2 + (await lengthOf(join(place, 'Talk/media/film.webm'))) + 2))).toBeLessThan(1 / 30);
});

async function lengthOf(file: string): Promise<number> {
  const { stdout } = await run('ffprobe', ['-v', 'error', '-show_entries', 'format=duration', '-of', 'csv=p=0', file]);
  return Number(stdout);
}

test('a movie that is stopped leaves nothing behind', async () => {
  const { place, window, inWindow } = await openShowDeck();
  await window.click('Export…');
  await asks(window, 'New folder');
  await window.press('Enter');
  // Cancelling has to hit an export that is under way. Until the bar exists the script gives
  // undefined, and the poll goes on.
  await expect.poll(() => inWindow(`document.querySelector('progress')?.value`), PATIENTLY).toBeGreaterThan(0);
  await window.click('Cancel');
  await expect.poll(() => inWindow(`document.querySelector('.movie-export-dialog')`), PATIENTLY).toBeNull();
  expect(await readdir(place)).toEqual(['Talk']);
});
