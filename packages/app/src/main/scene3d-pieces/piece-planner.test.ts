/*
 * Plans two-slide shows with one point light on each slide, and looks at which films the
 * transition between them gets. The light's x position is the one difference in the scenes, so a
 * test chooses by two numbers whether anything in space changes.
 */
import type { PlayingTransition } from '@velmora/core/presentation/file/records';
import { expect, test } from 'vitest';
import { madeScene } from '../../shared/show/made-scene.ts';
import { planPieces } from './piece-planner.ts';

const slide = async (slideId: string, x: number, type: PlayingTransition['type']) => {
  const sun = { id: 'sun', type: 'light', 'light-type': 'point', intensity: 40, position: { x, y: 200, z: 100 } };
  return {
    slideId,
    motion: { transition: { type, duration: 0.5 } },
    animationScene: await madeScene({ objects: [sun] }),
    scene3dObjects: ['sun'],
    scene3dRevision: String(x),
  };
};

/**
 * Gives the pair of movies, or undefined when the first slide's manifest has no transition, which
 * the empty default object allows for.
 */
const passage = async (type: PlayingTransition['type'], ...places: readonly [number, number]) => {
  const slides = await Promise.all(places.map((x, index) => slide(`slide ${index}`, x, type)));
  const { manifests } = planPieces(slides, { width: 320, height: 180 });
  const [{ videos } = {}] = manifests[0]!.transitions;
  expect(manifests[1]!.transitions).toEqual([]); // the last slide leads nowhere
  return videos && [videos.leaving, videos.arriving];
};

test('a transition is filmed where something happens in space, once for both slides if they show the same', async () => {
  expect(await passage('push', 0, 400)).toBeUndefined();
  expect(await passage('carry-over', 400, 400)).toBeUndefined();
  const [leaving, arriving] = (await passage('carry-over', 0, 400))!;
  expect([leaving!.frames, arriving!.frames]).toEqual([31, 31]);
  expect(leaving!.key).not.toBe(arriving!.key);
  // The light differs here too, but neither slide gives a camera of its own, so both keys end in
  // "both" and the movies are equal.
  const [exit, entry] = (await passage('scroll', 0, 400))!;
  expect(exit).toEqual(entry);
});
