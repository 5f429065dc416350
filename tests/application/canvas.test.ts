/** The canvas in a window, from the pointer to the files. */
import { expect, test } from 'vitest';
import { HELD, openCanvas, PATIENTLY, type Place } from './open-canvas.ts';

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

test('a dropped object never jumps back, however long the host takes', async () => {
  const { run, press, drag, release, middle, written, window } = await openCanvas();
  const at = await middle('ellipse');
  const first = { x: at.x + 60, y: at.y + 30 };
  const second = { x: at.x + 90, y: at.y - 40 };
  const pull = async (from: Place, to: Place): Promise<void> => {
    await press(from);
    await drag({ x: from.x + 8, y: from.y }, HELD.control);
    await drag(to, HELD.control);
    await release(to, HELD.control);
  };
  const near = ({ x, y }: Place) => ({ x: expect.closeTo(x, 0), y: expect.closeTo(y, 0) });

  await run(`setHostDelay(1500); globalThis.places = [];
    const look = () => { places.push(placeOf('ellipse')); requestAnimationFrame(look); }; look()`);
  await pull(at, first);
  await pull(first, second); // before the first edit was answered
  await run('places.length = 0');
  await written();
  const places = (await run('return places')) as Place[];
  expect(places.filter(({ x, y }) => Math.hypot(x - second.x, y - second.y) > 1.5)).toEqual([]);
  expect(await middle('ellipse')).toEqual(near(second));

  await press(second);
  await drag(first);
  await window.press('Escape');
  expect(await middle('ellipse')).toEqual(near(second));
  await release(first);
  expect(await run('return session.pendingWrites.getState().length')).toBe(0);
});

test('of slides that are walked through quickly only the last one stays', async () => {
  const { run, middle } = await openCanvas();
  await middle('ellipse');
  const shown = await run(`
    const ids = session.runtime.getState().snapshot.document.presentation.slides.map(({ id }) => id);
    await Promise.all([...ids, ...ids].map((id) => selectSlides([id])));
    const section = () => slideRoot().querySelector('section')?.id;
    const last = 'slide-' + ids.at(-1);
    for (let tries = 0; section() !== last && tries < 100; tries++) await new Promise((settle) => setTimeout(settle, 20));
    const seen = [];
    new MutationObserver(() => seen.push(section())).observe(slideRoot(), { childList: true });
    await new Promise((settle) => setTimeout(settle, 700));
    return [section() === last, seen.filter((id) => id !== last)]`);
  expect(shown).toEqual([true, []]);
});
