/*
 * Checks that scheduleSlides puts the sound of an autoplaying film into the step that reveals the
 * hidden group around it, and leaves the slide itself without sounds.
 */
import { frame } from '@velmora/core/scene/made-slides';
import { expect, test } from 'vitest';
import { madeScene } from './made-scene.ts';
import type { PlayedMedium } from './played-media.ts';
import { scheduleSlides } from './schedule-slides.ts';

test('a film that starts by itself waits until a step shows the group around it', async () => {
  const animationScene = await madeScene({
    objects: [
      { id: 'band', type: 'group' },
      { id: 'clip', type: 'video', parent: 'band', frame, file: 'media/film.webm', 'start-on': 'slide' },
    ],
    initial: { 'band.visible': false },
    steps: [{ id: 'go', curves: { 'band.visible': { keyframes: { a: { time: 0.5, value: true } } } } }],
  });
  const film = { kind: 'video', objectId: 'clip', src: 'a', autoplay: true } as PlayedMedium;
  const [schedule] = scheduleSlides([{ slideId: 'one', animationScene, media: [film] }], new Map([['a', 3]]));
  // The group turns visible 0.5 seconds into the step and the film lasts 3 seconds, so its sound
  // runs from 0.5 to 3.5.
  expect(schedule).toMatchObject({ id: 'one', steps: [{ sounds: [{ objectId: 'clip', start: 0.5, end: 3.5 }] }] });
  expect(schedule!.sounds).toBeUndefined();
});
