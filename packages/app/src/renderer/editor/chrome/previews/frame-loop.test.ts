/*
 * Counts the draws of a loop over real animation frames, once with turning and once without: none
 * before it is ready, none while unseen, and none after closing.
 */
import { expect, test } from 'vitest';
import { FrameLoop } from './frame-loop.ts';

const frames = async (count: number) => {
  for (let frame = 0; frame < count; frame += 1) await new Promise(requestAnimationFrame);
};

test.for([true, false])('frames are drawn while they are seen, one after the other: %s', async (turning) => {
  let drawn = 0;
  const loop = new FrameLoop({ turning, draw: () => (drawn += 1) });
  const drawnIn = async (count: number) => {
    const before = drawn;
    await frames(count);
    return drawn - before;
  };
  expect(await drawnIn(3)).toBe(0);
  loop.ready();
  // Five frames bring several draws when turning, but a single one otherwise, and 1 > 1 is false.
  expect((await drawnIn(5)) > 1).toBe(turning);
  loop.seen = false;
  expect(await drawnIn(3)).toBe(0);
  loop.seen = true;
  expect(await drawnIn(3)).toBeGreaterThan(0);
  loop.close();
  loop.ready();
  expect(await drawnIn(3)).toBe(0);
});
