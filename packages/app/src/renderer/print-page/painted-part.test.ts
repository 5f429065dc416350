/*
 * Paints known shapes, and checks the box and the size of the PNG cut from it.
 */
import { expect, test } from 'vitest';
import { paintedPart } from './painted-part.ts';

async function picture(paint: (drawing: OffscreenCanvasRenderingContext2D) => void): Promise<Uint8Array> {
  const canvas = new OffscreenCanvas(40, 30);
  paint(canvas.getContext('2d')!);
  return new Uint8Array(await (await canvas.convertToBlob({ type: 'image/png' })).arrayBuffer());
}

test('a picture is cut down to what shows in it', async () => {
  const part = await paintedPart(
    await picture((drawing) => {
      drawing.fillRect(5, 7, 10, 3);
      drawing.fillRect(20, 8, 1, 12);
    }),
  );
  // The rectangles cover x from 5 to 20 and y from 7 to 19, both ends included: 16 by 13.
  expect(part?.box).toEqual({ x: 5, y: 7, width: 16, height: 13 });
  const { width, height } = await createImageBitmap(new Blob([new Uint8Array(part!.bytes)]));
  expect([width, height]).toEqual([16, 13]);
  // An untouched canvas is transparent throughout, so there is no box.
  expect(await paintedPart(await picture(() => undefined))).toBeNull();
});
