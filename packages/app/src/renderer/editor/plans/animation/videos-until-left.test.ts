/*
 * Checks how many seconds a video has before a slide that leaves by itself goes, whether a click
 * must start it first, and when its length is too much for that room.
 */
import type { PresentationStep } from '@velmora/core/animation/records';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { playingSlide } from './recording/recorded-edits.ts';
import { isCutOff, videosUntilLeft } from './videos-until-left.ts';

const film = { id: 'film', type: 'video', file: 'media/film.mp4', frame: { x: 0, y: 0, width: 100, height: 50 } };
/**
 * The cue plays at 0 and the step lasts 0.5, so the room is 0.5 + 6 = 6.5. Without a step it is
 * just the delay of 6.
 */
const plays = (start?: PresentationStep['start']): PresentationStep => ({
  id: 'play',
  ...(start && { start }),
  minDuration: 0.5,
  curves: [],
  cues: [{ id: 'cue', time: 0, cue: { type: 'play', object: 'film' } }],
});

test.each([
  ['starts with a click', {}, [plays()], false, { areAwaited: true, room: 6.5 }],
  ['starts by itself', {}, [plays('after-previous')], false, { areAwaited: false, room: 6.5 }],
  ['starts in a show that plays itself', {}, [plays()], true, { areAwaited: false, room: 6.5 }],
  ['starts with its slide', { startOn: 'slide' }, [], false, { areAwaited: false, room: 6 }],
  ['plays again and again', { startOn: 'slide', loop: 'repeat' }, [], false, { areAwaited: false }],
] as const)(
  'what a slide that leaves after six seconds does to a video that %s',
  (_, more, steps, isSelfPlaying, expected) => {
    const transition = { type: 'none', start: 'automatically', delay: 6 } as const;
    const slide = { ...playingSlide([{ ...film, ...more }], [...steps]), transition } as ResolvedSlide;
    const { areAwaited, videos } = videosUntilLeft(slide, isSelfPlaying)!;
    // A looping video is left out of `videos`, so `room` is undefined here and the expected object
    // has no such key.
    const [room] = videos.map((video) => video.room);
    expect({ areAwaited, ...(room !== undefined && { room }) }).toEqual(expected);
    expect(videosUntilLeft({ ...slide, transition: { type: 'none' } }, isSelfPlaying)).toBeUndefined();
  },
);

test('a trimmed video is as long as what is left of it', () => {
  // 7 seconds exceed the room of 6, while exactly 6 still fit. A trim that starts at 2 leaves 7 -
  // 2 = 5.
  const video = { file: 'media/film.mp4', room: 6 };
  expect([isCutOff(video, 7), isCutOff(video, 6), isCutOff({ ...video, trim: { start: 2 } }, 7)]).toEqual([
    true,
    false,
    false,
  ]);
  expect(isCutOff({ ...video, trim: { start: 0, end: 5 } }, 60)).toBe(false);
});
