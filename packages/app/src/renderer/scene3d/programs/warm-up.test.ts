/*
 * Warms, draws and sweeps with one real renderer, and counts the calls of linkProgram to tell
 * whether a drawing had to make a program. The order of the tests matters: the first needs a
 * renderer that has made few programs yet.
 */
import { afterAll, expect, test, vi } from 'vitest';
import { boxFile, drawnPixels, madeFrame, madeLight, madeModel } from '../made-frames.ts';
import { Scene3dRenderer } from '../renderer.ts';

const renderer = new Scene3dRenderer();
afterAll(() => renderer.dispose());

const glass = { extensions: { KHR_materials_transmission: { transmissionFactor: 1 } } };
const file = boxFile();
/**
 * Solid, fading and glass models, a mirroring floor and two lights with shadows ask for different
 * programs. The model at x 5000 is far beside the picture, where culling would skip it if the
 * warm-up didn't switch that off.
 */
const frame = madeFrame(
  [
    madeModel(file),
    madeModel(file, { id: 'fading', opacity: 0.5 }),
    madeModel(boxFile({ material: glass }), { id: 'glass' }),
    madeModel(file, { id: 'beside', world: [100, 0, 0, 0, 0, 100, 0, 0, 0, 0, 100, 0, 5000, 0, 0, 1] }),
    {
      type: 'floor',
      id: 'floor',
      height: 0,
      shadowColor: '#000000',
      opacity: 1,
      reflection: { strength: 1, roughness: 0 },
    } as never,
  ],
  { lights: [madeLight({ castShadow: true }), madeLight({ id: 'lamp', lightType: 'point', castShadow: true })] },
);

test('after it was warmed up, a first drawing makes no program, and the page had its turn in between', async () => {
  const linked = vi.spyOn(WebGL2RenderingContext.prototype, 'linkProgram');
  const counts = new Set<number>();
  const pause = async () => {
    counts.add(linked.mock.calls.length);
    await new Promise((settle) => setTimeout(settle));
  };
  expect(await renderer.warm(frame, { signal: new AbortController().signal, pause })).toBe(true);
  const made = linked.mock.calls.length;
  renderer.draw(frame);
  expect(linked).toHaveBeenCalledTimes(made);
  // Three different counts mean that linking went on between at least two pairs of pauses.
  expect(counts.size).toBeGreaterThan(2);
});

test('it ends when its signal does', async () => {
  const ending = new AbortController();
  // The first pause already aborts, so the warm-up ends before it compiles anything.
  const pause = async () => ending.abort();
  expect(await renderer.warm(frame, { signal: ending.signal, pause })).toBe(false);
});

test('the programs of a slide are still there when it comes back', async () => {
  const other = madeFrame([madeModel(boxFile(), { id: 'other' })]);
  const clear = { extensions: { KHR_materials_clearcoat: { clearcoatFactor: 1 } } };
  const coated = madeFrame([madeModel(boxFile({ material: clear }), { id: 'coated' })]);
  await drawnPixels(renderer, coated);
  renderer.sweep([other]);
  await drawnPixels(renderer, other);
  const linked = vi.spyOn(WebGL2RenderingContext.prototype, 'linkProgram');
  // The spy of the first test may still be in place, with its calls.
  linked.mockClear();
  renderer.sweep([coated]);
  await drawnPixels(renderer, coated);
  expect(linked).not.toHaveBeenCalled();
});
