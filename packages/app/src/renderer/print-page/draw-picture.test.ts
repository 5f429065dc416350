/*
 * Tests `drawPicture` with real image decoding and canvases, so it needs a browser. Small pictures
 * go through it, and its bytes are decoded again to check size and colour. The failures come back
 * as an `error` property, not as exceptions.
 */
import { expect, test } from 'vitest';
import { joinedBytes, latin1Bytes } from '@velmora/core/media/bytes';
import { withMetadata } from '@velmora/core/media/pictures/metadata';
import { TINY_PICTURES } from '@velmora/core/media/pictures/tiny-pictures';
import { drawPicture } from './draw-picture.ts';

/**
 * Makes a viewer turn the stored 40 by 20 pixels by a quarter, so that upright they are 20 wide
 * and 40 high.
 */
const LIES_ON_ITS_SIDE = joinedBytes([
  latin1Bytes('MM\0*\0\0\0\x08'),
  latin1Bytes('\0\x01\x01\x12\0\x03\0\0\0\x01\0\x06\0\0\0\0\0\0'),
]);

test('a picture is drawn upright, as large as asked, in its own format', async () => {
  for (const [mime, bytes] of [
    ['image/jpeg', TINY_PICTURES.jpeg],
    ['image/png', TINY_PICTURES.png],
  ] as const) {
    const turned = withMetadata({ bytes, mime }, { width: 40, height: 20 }, { exif: LIES_ON_ITS_SIDE });
    // Half of the upright size. The lower half of the stored pixels comes to lie on the left.
    const drawn = await drawPicture({ bytes: turned, mime, size: { width: 10, height: 20 } });
    if ('error' in drawn) throw new Error(drawn.error);
    const picture = await createImageBitmap(new Blob([new Uint8Array(drawn.bytes)], { type: mime }));
    expect([picture.width, picture.height]).toEqual([10, 20]);
    const drawing = new OffscreenCanvas(10, 20).getContext('2d')!;
    drawing.drawImage(picture, 0, 0);
    // Its lower half is red, and lies on the left.
    const [red, green] = drawing.getImageData(1, 10, 1, 1).data;
    // A wide margin instead of exact values, since JPEG changes colours a little.
    expect(red! - green!, mime).toBeGreaterThan(150);
  }
});

// If the HTML tainted the canvas, `convertToBlob` would reject and the result would hold `error`
// instead of `bytes`.
test('an SVG with HTML in it becomes a picture, too', async () => {
  const html = '<foreignObject width="4" height="4"><p xmlns="http://www.w3.org/1999/xhtml">ä</p></foreignObject>';
  const bytes = new TextEncoder().encode(`<svg xmlns="http://www.w3.org/2000/svg" width="4" height="4">${html}</svg>`);
  const size = { width: 8, height: 8 };
  const drawn = await drawPicture({ bytes, mime: 'image/svg+xml', drawnMime: 'image/png', size });
  expect(drawn).toHaveProperty('bytes');
});

test('what is no picture is told', async () => {
  const size = { width: 10, height: 10 };
  expect(await drawPicture({ bytes: latin1Bytes('words'), mime: 'image/png', size })).toEqual({ error: 'decode' });
  // Any error will do: such a canvas may fail when its context is made or when it is encoded.
  const turned = { bytes: TINY_PICTURES.png, mime: 'image/png', size: { width: 2 ** 17, height: 2 ** 17 } };
  expect(await drawPicture(turned)).toHaveProperty('error');
});
