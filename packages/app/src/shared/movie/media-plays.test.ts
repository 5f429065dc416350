/*
 * Checks when the sounds of a slide play and how movie time becomes a medium's own time. The first
 * test builds a scene, lays it on a movie timeline and drains the plays made from both. The second
 * gives the clock its intervals by hand.
 */
import { drained } from '@velmora/core/base/resumable';
import { expect, it } from 'vitest';
import { madeScene } from '../show/made-scene.ts';
import { keptTimeClock, mediaPlays } from './media-plays.ts';
import { movieTimeline } from './movie-timeline.ts';

const sound = { kind: 'audio', src: 'song.wav', loop: false, volume: 0.5 } as const;

it('starts sounds with their slide or their cue, anew with each play, and halts them while they are hidden', async () => {
  const frame = { x: 0, y: 0 };
  const animationScene = await madeScene({
    objects: [
      { id: 'music', type: 'audio', frame, file: 'media/song.wav' },
      { id: 'bell', type: 'audio', frame, file: 'media/song.wav' },
    ],
    steps: [
      {
        id: 'ring',
        'repeat-count': 2,
        curves: { 'music.volume': { keyframes: { a: { time: 1, value: 0 } } } },
        cues: { c: { time: 0.25, type: 'play', object: 'bell' } },
      },
    ],
  });
  const media = [
    { ...sound, objectId: 'music', autoplay: true },
    { ...sound, objectId: 'bell', autoplay: false },
  ];
  const slide = { slideId: 'one', animationScene, media };
  const timeline = movieTimeline([slide], { 'slide-delay': 1, 'click-delay': 1 });
  const [music, ...bells] = drained(mediaPlays(slide, timeline, timeline.slides[0]!));
  // The step begins at 1, after the click delay, so its cue at 0.25 rings at 1.25 and its second
  // pass at 2.25. The second ring ends the first.
  expect(bells.map(({ start, end }) => [start, end])).toEqual([
    [1.25, 2.25],
    [2.25, timeline.slides[0]!.end],
  ]);
  expect(music).toMatchObject({ start: 0, intervals: [{ start: 0, end: timeline.slides[0]!.end }] });
  expect(music!.volumes.length).toBeGreaterThan(20);
  expect(music!.volumes.at(-1)!.volume).toBe(0);
});

it('keeps the time of a medium over its breaks', () => {
  const intervals = [
    { start: 1, end: 2 },
    { start: 4, end: 6 },
  ];
  const clock = keptTimeClock(intervals, 2.5, false);
  // At 3 the break holds the clock at 1, at 5 it stands at 1 + 1, and at 9 the 3 seconds played
  // are cut to the length of 2.5.
  expect([0.5, 1.5, 3, 5, 9].map(clock)).toEqual([null, 0.5, 1, 2, 2.5]);
  // Two seconds played in a loop of 0.75 leave 2 − 1.5 = 0.5.
  expect(keptTimeClock(intervals, 0.75, true)(5)).toBe(0.5);
});
