/** The canvas in a window, from the pointer to the files. */
import { expect, test } from 'vitest';
import { HELD, openCanvas, PATIENTLY } from './open-canvas.ts';

test('an object follows the pointer, stays where it is dropped, and is written', async () => {
  const { run, press, drag, release, middle, object, written } = await openCanvas();
  const scale = (await run('return zoomStore.getState().fitScale')) as number;
  const from = await middle('rectangle');
  const { frame } = await object('rectangle');
  const there = { x: from.x + 100, y: from.y + 50 };
  const isThere = { x: expect.closeTo(there.x, 1), y: expect.closeTo(there.y, 1) };

  await press(from);
  await drag({ x: from.x + 10, y: from.y }, HELD.control); // nothing pulls it
  await drag(there, HELD.control);
  expect(await middle('rectangle')).toEqual(isThere);
  await release(there, HELD.control);
  expect(await middle('rectangle')).toEqual(isThere);
  const { x } = frame as unknown as { x: number };
  await expect
    .poll(async () => (await object('rectangle')).frame, PATIENTLY)
    .toMatchObject({
      x: expect.closeTo(x + 100 / scale, 3),
    });
  await written();
  expect(await middle('rectangle')).toEqual(isThere);
});
