/*
 * Runs one invented walk through `walkingModel` and `slipsAndWalks`, with round numbers that can
 * be checked by hand, and then a model whose only action has no steps.
 */
import { expect, test } from 'vitest';
import { slipsAndWalks, walkingModel } from './foot-slips.ts';

const foot = { nodeIndex: 3, name: 'Foot', contact: 0.5, speed: 1 };

test('a foot that slides while it stands is told', () => {
  const stride = { type: 'inPlace', distance: 1, speed: 1, forward: { x: 0, y: 0, z: 1 }, certain: true } as const;
  const model = walkingModel({ height: 2, actions: [{ name: 'Walk', stride: { ...stride, feet: [foot] } }] })!;
  // On the ground for three samples, then in the air.
  const feet = [0, 0, 0, 60, 60].map((y, sample) => [sample * 5, y, 0] as const);
  // Samples lie 0.1 seconds apart. The body moves 10 a sample, which makes 40 in 0.4 seconds, or
  // 100 a second; the foot moves 5, or 50 a second.
  const places = feet.map((place, sample) => ({
    time: sample / 10,
    body: [sample * 10, 0, 0] as const,
    feet: [place],
  }));
  // The two planted steps join into one contact over samples 0 to 2, hence 0.2 seconds and a
  // distance of 10. Scale 100 turns height 2 into 200.
  expect(slipsAndWalks('fox', model, places, 100)).toEqual({
    slips: [
      {
        modelId: 'fox',
        foot: { nodeIndex: 3, name: 'Foot' },
        modelHeight: 200,
        bodySpeed: 100,
        plantedSpeed: 50,
        plantedSamples: 3,
        contacts: [{ start: 0, end: 0.2, distance: 10 }],
      },
    ],
    walks: [{ modelId: 'fox', action: 'Walk', speed: 100, certain: true }],
  });
});

test('a model without feet has no slips', () => {
  expect(walkingModel({ height: 2, actions: [{ name: 'Spin', stride: { type: 'none' } }] })).toBeUndefined();
});
