/*
 * Draws a box lit by nothing but its World and compares the colour of one pixel between
 * environments. The tests share a renderer, which keeps the maps it has built, so the studio and
 * the sky are each built once for it. The second test needs a renderer of its own, because only a
 * fresh one has to build the studio in steps.
 */
import { afterAll, expect, onTestFinished, test, vi } from 'vitest';
import type { PageWorld } from '../frame/page-frame.ts';
import { boxFile, drawnPixels, madeFrame, madeModel, pixelsOf } from '../made-frames.ts';
import { Scene3dRenderer } from '../renderer.ts';

const renderer = new Scene3dRenderer();
afterAll(() => renderer.dispose());

async function lightOf(world: PageWorld): Promise<readonly number[]> {
  // With no lights and the World replaced by the one under test, the environment alone decides the
  // colour.
  const frame = madeFrame([madeModel(boxFile())], { lights: [], world: { intensity: 0 } });
  return (await drawnPixels(renderer, { ...frame, world }))(240, 135).slice(0, 3);
}

/** A picture of one colour, and of no more pixels than it takes. */
function evenPicture(color: readonly [number, number, number, number]): Blob {
  // 32 pixels of four bytes match the 4 rows of 8 in the header. They are stored unpacked, so a
  // colour must not start like a packed line, with 2, 2 and a third byte below 128.
  const pixels = new Uint8Array(4 * 32);
  for (let at = 0; at < pixels.length; at += 4) pixels.set(color, at);
  return new Blob(['#?RADIANCE\nFORMAT=32-bit_rle_rgbe\n\n-Y 4 +X 8\n', pixels]);
}

test('a place lights objects with its picture, and the studio stands in for one that doesn’t load', async () => {
  const load = window.fetch;
  const served = new Map([['sky', evenPicture([0, 0, 128, 128])]]); // half blue
  // Only requests for `.hdr` files are answered here. Names that aren't served get a 404, which
  // makes the loader fail and `prepare` fall back to the studio.
  const fetched = vi.spyOn(window, 'fetch').mockImplementation(async (request, options) => {
    const name = /([\w-]+)\.hdr/.exec(request instanceof Request ? request.url : String(request))?.[1];
    if (!name) return load(request, options);
    const picture = served.get(name);
    return picture ? new Response(picture) : new Response(null, { status: 404 });
  });
  onTestFinished(() => fetched.mockRestore());

  const sky = await lightOf({ intensity: 1, environment: 'sky' });
  expect([sky[0]! < 40, sky[2]! > 120]).toEqual([true, true]);
  expect(await lightOf({ intensity: 1, environment: 'loft' })).toEqual(await lightOf({ intensity: 1 }));

  const even = await lightOf({ intensity: 1, color: '#0000BC' }); // half blue, as screens count
  for (const [channel, value] of even.entries()) expect(Math.abs(value - sky[channel]!)).toBeLessThan(12);
  // Half of the sky's half blue and half of a half red give about 0.25 each, so the two channels
  // should match. The check after it rules out that both are merely dark.
  const between = await lightOf({ intensity: 1, color: '#BC0000', shares: { sky: 0.5 } });
  expect(Math.abs(between[0]! - between[2]!)).toBeLessThan(12);
  expect(between[2]).toBeGreaterThan(60);
});

test('the studio is the same when it was built a little at a time', async () => {
  const ahead = new Scene3dRenderer();
  onTestFinished(() => ahead.dispose());
  const frame = madeFrame([madeModel(boxFile())], { lights: [], world: { intensity: 1 } });
  let pauses = 0;
  const pause = () => {
    pauses += 1;
    return new Promise((settle) => setTimeout(settle));
  };
  expect(await ahead.warm(frame, { signal: new AbortController().signal, pause })).toBe(true);
  expect(pauses).toBeGreaterThan(50);
  // Nothing is prepared in between, so the light can only come from the map that `warm` built. The
  // canvas is read before the await, while it still shows this picture.
  ahead.draw(frame);
  expect(pixelsOf(ahead.canvas)(240, 135).slice(0, 3)).toEqual(await lightOf({ intensity: 1 }));
});
