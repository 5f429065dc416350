/** 3D layers are filmed ahead for shows, once. */
import { execFileSync } from 'node:child_process';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { openSlideOutputs } from '../../packages/app/scripts/slide-outputs.ts';
import { exportDocumentOf } from '../../packages/app/src/main/output/staged-document.ts';
import { RestGate } from '../../packages/app/src/main/rest-gate.ts';
import { ScenePieceCache } from '../../packages/app/src/main/scene3d-pieces/piece-cache.ts';
import { ScenePieceMovies } from '../../packages/app/src/main/scene3d-pieces/piece-movies.ts';
import { PIECE_PAGE_FILE } from '../../packages/app/src/shared/contracts/piece-page.ts';
import { SLIDES_PAGE_FILE } from '../../packages/app/src/shared/contracts/slides-page.ts';
import type { PieceNews } from '../../packages/app/src/shared/scene3d-movies/manifest.ts';
import { copySpace } from './copy-space.ts';

// The stages share one cache and one document, and their order matters: the second start finds
// nothing to do only because the first has filmed the same pieces at 90 lines. Each later stage
// picks a new number of lines, so that there is something to film again.
test('a motion and its rests are filmed as pictures with mattes, and never again', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-pieces-'));
  await copySpace(join(place, 'Talk'));
  const outputs = await openSlideOutputs([SLIDES_PAGE_FILE, PIECE_PAGE_FILE]);
  // The outputs are closed before the folder goes, as they may still work in it.
  onTestFinished(async () => {
    await outputs.close();
    await rm(place, { recursive: true });
  });
  const presentation = await outputs.presentationOf(join(place, 'Talk'));
  const document = await exportDocumentOf(presentation, outputs.services, { state: 'authored' });
  const movies = new ScenePieceMovies(join(place, 'movies'), Promise.resolve('build'), 1 << 30);
  let lines = 90;
  const cache = new ScenePieceCache({
    ...outputs,
    ...outputs.services,
    movies,
    restGate: new RestGate(),
    // Reads the variable when it is called, so assigning to lines between the stages changes the
    // size without a new cache.
    resolution: async () => lines,
  });
  // Here place is the position of a slide and hides the folder of the same name. The signal is
  // never aborted, and told gathers each report of progress in order.
  const start = async (place = 0) => {
    const told: [number, number][] = [];
    const { signal } = new AbortController();
    const started = await cache.showStart(document, place, {
      signal,
      progress: (done, total) => told.push([done, total]),
    });
    return { told, ...started! };
  };

  const { told, manifests, news, release } = await start();
  expect(told.at(-1)).toEqual([15, 15]); // 12 frames and the end, and two rests
  const [motion] = manifests.at(-1)!.motions.filter(({ seconds }) => seconds > 0);
  expect(motion).toMatchObject({ seconds: 0.2, video: { frames: 13 }, tail: { kind: 'still' } });
  expect(news.every((each) => 'url' in each)).toBe(true);
  const facts = ['-v', 'error', '-show_entries', 'stream=width,height,duration'];
  const probed = async ({ video }: { readonly video: { readonly key: string } }) => {
    const film = await movies.path(video.key);
    return String(execFileSync('ffprobe', [...facts, '-of', 'csv=p=0', film]))
      .trim()
      .split('\n');
  };
  // Two lines, one for each video stream; the second has the same width and half the height, 46
  // for 92. The 13 frames at 60 a second last 13 / 60 = 0.216667 seconds, one frame more than the
  // motion's 0.2.
  expect(await probed(motion!)).toEqual(['160,92,0.216667', '160,46,0.216667']);
  release();

  // A total of 0 means that no frame was left to film.
  expect((await start()).told).toEqual([
    [0, 0],
    [0, 0],
  ]);

  // A show that begins elsewhere doesn't wait, and hears of each piece.
  lines = 60;
  // The start returns with no news although pieces at 60 lines are still to be made; goOn makes
  // them later.
  const elsewhere = await start(7);
  expect([elsewhere.told.at(-1), elsewhere.news]).toEqual([[0, 0], []]);
  const heard: PieceNews[] = [];
  const film = elsewhere.manifests.at(-1)!.motions.at(-1)!.video.key;
  // Must come before goOn: the hurried film is then the first of the three pieces that are heard,
  // ahead of the two rests.
  elsewhere.hurry([film]);
  await elsewhere.goOn((piece) => heard.push(piece));
  expect(heard.map((piece) => 'url' in piece)).toEqual([true, true, true]);
  expect(heard[0]!.key, 'somebody waits for it').toBe(film);
  elsewhere.release();

  // A film that was interrupted isn't begun anew.
  lines = 30;
  // The eighth rest falls inside the film: four go to the two stills, the fifth comes before the
  // film, and the sixth to eighth follow its first three runs. So both stills are finished and the
  // film is not.
  const interrupting = new AbortController();
  let rests = 0;
  const rested = async () => {
    rests += 1;
    if (rests === 8) interrupting.abort(); // two for each still, one before the film and one after each of its runs
  };
  const { signal } = interrupting;
  const filming = cache.filmAhead(document, { signal, rested, isCurrent: () => true, tell: () => undefined });
  await expect(filming).rejects.toThrow('aborted');
  const goneOn = await start();
  // Of the 15 steps only the film's 13 remain, as the stills were kept. The first report beyond
  // zero exceeds a single run, so the runs from before the abort are counted and not filmed again.
  expect(goneOn.told[0]).toEqual([0, 13]);
  expect(goneOn.told[1]![0]).toBeGreaterThan(4); // what one run films
  // The joined film is as long as one made in a single go: no frame was lost or doubled at the
  // seam.
  expect(await probed(goneOn.manifests.at(-1)!.motions.at(-1)!)).toEqual(['52,32,0.216667', '52,16,0.216667']);

  // Others may have a graphics card, and get each picture.
  lines = 500;
  const { manifests: shown, release: end } = await start();
  end();
  const published = await cache.publish(document, { signal: new AbortController().signal, progress: () => undefined });
  const { video } = shown.at(-1)!.motions.at(-1)!;
  const count = ['-v', 'error', '-count_packets', '-show_entries', 'stream=nb_read_packets', '-of', 'csv=p=0'];
  // Packets are counted for each stream, one for each picture. The key comes from the show's
  // manifest, so the published files must be found under the same keys.
  const pictures = String(execFileSync('ffprobe', [...count, published!.files.get(video.key)!]));
  expect(pictures.trim().split('\n')).toEqual(['13', '13']);
  await document.cleanup();
}, 120_000);
