/*
 * Builds slides that hold nothing but web videos and checks the notice that webVideoLimitations
 * gives for them on a display smaller than the slide. Each case says only what differs from a
 * Vimeo video of 400 × 400 at the slide's corner. The table covers videos that start with the
 * slide or not at all, and the last test covers one that a cue starts.
 */
import { expect, test } from 'vitest';
import { madeScene } from '../../shared/show/made-scene.ts';
import { webVideoLimitations } from './web-videos.ts';

/**
 * At half size this takes 200 × 200 on the display, just the least that is accepted, so a height
 * of 399 comes to 199.5 and is too small.
 */
const FRAME = { x: 0, y: 0, width: 400, height: 400 };
const DISPLAY = { width: 960, height: 540 }; // half as large as the slide

interface Written {
  readonly videos: Record<string, { readonly url?: string; readonly frame?: object; readonly autoplay?: boolean }>;
  readonly steps?: readonly object[];
  readonly covered?: true;
}

/** What is said of one slide. */
async function told({ videos, steps = [], covered }: Written): Promise<string | undefined> {
  const written = Object.entries(videos).map(([id, { url = 'https://vimeo.com/1', frame, autoplay }]) => {
    return { id, type: 'web-video', url, frame: { ...FRAME, ...frame }, ...(autoplay && { 'start-on': 'slide' }) };
  });
  const animationScene = await madeScene({ objects: written, steps });
  const webVideos = written.map(({ id, url, frame }) => {
    return { objectId: id, url, frame, autoplay: videos[id]!.autoplay ?? false, ...(covered && { covered }) };
  });
  const slides = [{ index: 3, webVideos, animationScene }];
  return webVideoLimitations({ width: 1920, height: 1080, slides }, DISPLAY, new AbortController().signal);
}

/**
 * A YouTube id has eleven characters, so one letter repeated makes an id that parses and differs
 * for each letter.
 */
const youtube = (id: string) => ({ url: `https://www.youtube.com/watch?v=${id.repeat(11)}` });
const play = { start: { time: 1, type: 'play', object: 'clip' } };

test.each<[why: string, written: Written, words: string | undefined]>([
  ['it plays as it stands', { videos: { clip: { autoplay: true } } }, undefined],
  ['it is too small', { videos: { clip: { autoplay: true, frame: { height: 399 } } } }, 'at least 200 × 200'],
  ['it is cut off', { videos: { clip: { autoplay: true, frame: { x: -1 } } } }, 'entirely on the slide'],
  ['nothing starts it', { videos: { clip: { frame: { x: -1 } } } }, undefined],
  ['something lies before it', { videos: { clip: { autoplay: true } }, covered: true }, 'in front of it'],
  ['two are from YouTube', { videos: { a: youtube('a'), b: youtube('b'), c: {} } }, 'only the first YouTube'],
  ['two are from elsewhere', { videos: { a: youtube('a'), b: {}, c: {} } }, undefined],
])('an author is warned of web videos only where they differ: %s', async (_why, written, words) => {
  const notice = await told(written);
  if (words === undefined) expect(notice).toBeUndefined();
  else expect(notice).toContain(words);
});

test('a video counts from the cue on that starts it', async () => {
  // The cue plays the clip at 1 s. Hidden from 0.5 s on, it is never both started and visible;
  // hidden only at 1.5 s, it plays for half a second while partly off the slide.
  const goesAt = (time: number) => {
    const curves = { 'clip.visible': { keyframes: { gone: { time, value: false } } } };
    return told({ videos: { clip: { frame: { x: -1 } } }, steps: [{ id: 'one', cues: play, curves }] });
  };
  expect(await goesAt(0.5)).toBeUndefined();
  expect(await goesAt(1.5)).toContain('entirely on the slide');
});
