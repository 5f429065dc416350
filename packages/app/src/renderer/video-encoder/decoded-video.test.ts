/*
 * Takes one film forwards past its end and then back, closing each sample, and compares the
 * timestamps of the pictures that came.
 */
import { expect, test } from 'vitest';
import { DecodedVideo } from './decoded-video.ts';

test('a film ends with its last picture, also when the decoder has given several at once', async () => {
  const video = (await DecodedVideo.open(new URL('./fixtures/twelve-pictures.mp4', import.meta.url).href))!;
  const shown: (number | undefined)[] = [];
  // 1.2 lies behind the last picture, which begins at 1.1, and is asked for twice; 0.35 lies
  // before the picture held by then, so the film is sought anew.
  for (const seconds of [0, 0.85, 0.95, 1.05, 1.2, 1.2, 0.35]) {
    const sample = await video.at(seconds);
    shown.push(sample?.timestamp);
    sample?.close();
  }
  video.close();
  expect(shown).toEqual([0, 0.8, 0.9, 1, 1.1, 1.1, 0.3]);
});
