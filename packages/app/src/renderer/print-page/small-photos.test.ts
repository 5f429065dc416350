/*
 * Tests `keepPhotosSmall` on real pages: it changes the pictures of a root in place, and the tests
 * read back their address, type, filter and pixels. Most go through `kept`, which shows one
 * picture twice and compares its looks before and after. The test of cut pictures builds its own
 * frames and slides, and looks at single pixels to see what was emptied.
 */
import { afterEach, expect, test } from 'vitest';
import { jpegWithSegments, orientationFacts, TINY_PICTURES } from '@velmora/core/media/pictures/tiny-pictures';
import { joinedBytes, latin1Bytes } from '@velmora/core/media/bytes';
import { keepPhotosSmall } from './small-photos.ts';

const { avif, avifWithAlpha, jpeg, png, lossyWebp, losslessWebp, extendedWebp } = TINY_PICTURES;

afterEach(() => document.body.replaceChildren());

// Orientation 1 is left out: it is upright, and upright photos keep their address, as a test below
// checks.
test.each([2, 3, 4, 5, 6, 7, 8])(
  'a photo with the orientation %i keeps its own pixels, and its looks',
  async (turn) => {
    const facts = joinedBytes([latin1Bytes('Exif\0\0'), orientationFacts(turn)]);
    const { before, after, picture } = await kept(jpegWithSegments(jpeg, facts), 'image/jpeg');
    expect(await typeOf(picture)).toBe('image/svg+xml');
    // On average less than one step of 255 for each channel.
    expect(distance(before, after)).toBeLessThan(1);
  },
);

/** 40 by 20 pixels in the inks of a press. */
const INKED_JPEG = latin1Bytes(
  atob(
    '/9j/7gAOQWRvYmUAZAAAAAAA/9sAQwAQCwwODAoQDg0OEhEQExgoGhgWFhgxIyUdKDozPTw5Mzg3QEhcTkBEV0U3OFBtUVdfYmdoZz5N' +
      'cXlwZHhcZWdj/8AAFAgAFAAoBEMRAE0RAFkRAEsRAP/EABYAAQEBAAAAAAAAAAAAAAAAAAAGB//EABQQAQAAAAAAAAAAAAAAAAAAAAD/' +
      '2gAOBEMATQBZAEsAAD8A0BEoJTgAAAAAAAAAAAAAAAAAA//Z',
  ),
);

test('what a filter makes of a photo, and a photo of another format, become JPEGs', async () => {
  // One case for each reason to write a JPEG: a filter, a lossy WebP, an AVIF with a filter, and a
  // JPEG in other inks.
  for (const [bytes, mime, filter] of [
    [jpeg, 'image/jpeg', 'brightness(0.5) url("#warm-1")'],
    [lossyWebp, 'image/webp', ''],
    [avif, 'image/avif', 'sepia(1)'],
    [INKED_JPEG, 'image/jpeg', ''],
  ] as const) {
    const { before, after, picture, address } = await kept(bytes, mime, filter);
    expect(picture.src).not.toBe(address);
    // The filter is now in the pixels, so the style must lose it. Otherwise `brightness(0.5)`
    // would work twice and leave a quarter of the light.
    expect([await typeOf(picture), picture.style.filter]).toEqual(['image/jpeg', '']);
    // Looser than for turned photos, because encoding anew costs some accuracy.
    expect(distance(before, after)).toBeLessThan(6);
  }
});

test('what is upright, transparent or without loss stays as it is', async () => {
  // The filter `none` counts as no filter, and a PNG keeps its address even with a real one.
  for (const [bytes, mime, filter] of [
    [jpeg, 'image/jpeg', 'none'],
    [extendedWebp, 'image/webp', ''],
    [avifWithAlpha, 'image/avif', ''],
    [losslessWebp, 'image/webp', ''],
    [png, 'image/png', 'contrast(2)'],
  ] as const) {
    const { picture, address } = await kept(bytes, mime, filter);
    // An untouched picture must keep its filter as well, or it would look different.
    expect([picture.src, picture.style.filter]).toEqual([address, filter]);
  }
});

test('a picture has no more pixels than its largest copy shows, and keeps its kind', async () => {
  for (const [bytes, mime] of [
    [jpeg, 'image/jpeg'],
    [png, 'image/png'],
  ] as const) {
    // The larger copy shows 40 by 20 pixels at twice their size, 80 by 40. With a sharpness of
    // 0.25 that takes 20 by 10.
    const { picture } = await kept(bytes, mime, '', 0.25);
    expect(await typeOf(picture)).toBe(mime);
    expect([picture.naturalWidth, picture.naturalHeight]).toEqual([20, 10]);
  }
});

test('what frames and the edge of the slide cut off a picture is empty in it', async () => {
  const canvas = new OffscreenCanvas(200, 100);
  const drawing = canvas.getContext('2d')!;
  // White, so that what is kept reads bright and what is emptied reads dark in the red channel.
  drawing.fillStyle = '#fff';
  drawing.fillRect(0, 0, 200, 100);
  for (const type of ['image/jpeg', 'image/png']) {
    const address = URL.createObjectURL(await canvas.convertToBlob({ type }));
    const frame = (style: string) =>
      `<div style="position:relative;overflow:hidden;width:50px;height:100px">
        <img src="${address}" style="position:absolute;width:200px;height:100px;${style}"></div>`;
    // The first frame shows columns 0 to 49. The mirrored copy shows columns 150 to 199 of the
    // file, so the picture must keep both ends and may lose only the middle.
    document.body.innerHTML = frame('left:0') + frame('left:0;transform:scaleX(-1)');
    await keepPhotosSmall(document.body, 1);
    const pixels = await pixelsOf(document.querySelector('img')!);
    // Red values in row 50. The index counts on a width of 200, which a sharpness of 1 leaves as
    // it is.
    const shown = [10, 49, 100, 151, 190].map((x) => pixels[(50 * 200 + x) * 4]! > 128);
    expect(shown, type).toEqual([true, true, false, true, true]);

    // At half size the picture is 100 wide and begins 10 left of the slide, which is 80 wide. The
    // slide thus shows 10 to 90 of it, or columns 20 to 180 in the file.
    document.body.innerHTML = `<section style="position:relative;width:80px;height:100px">
      <div style="position:absolute;left:-10px;transform:scale(0.5);transform-origin:0 0">
        <img src="${address}" style="display:block;width:200px;height:100px"></div></section>`;
    // A sharpness of 2 makes up for the scale of 0.5, so the file stays 200 wide.
    await keepPhotosSmall(document.body, 2);
    const inside = await pixelsOf(document.querySelector('img')!);
    expect([2, 20, 100, 179, 198].map((x) => inside[(50 * 200 + x) * 4]! > 128)).toEqual([
      false,
      true,
      true,
      true,
      false,
    ]);

    // The second copy shows the picture whole, so nothing may be cut off for the first.
    document.body.innerHTML = `${frame('left:0')}<img src="${address}">`;
    await keepPhotosSmall(document.body, 1);
    expect(document.querySelector('img')!.src).toBe(address);
  }
});

/**
 * Puts two copies of one picture on the page, the second turned and twice as large, and returns
 * the first.
 */
async function kept(bytes: Uint8Array, type: string, filter = '', sharpness = 2) {
  const address = URL.createObjectURL(new Blob([new Uint8Array(bytes)], { type }));
  // The style stands in single quotes because a filter such as `url("#warm-1")` brings double
  // ones.
  document.body.innerHTML = `
    <svg width="0" height="0"><filter id="warm-1" color-interpolation-filters="sRGB">
      <feColorMatrix values="1 0 0 0 0 0 1 0 0 0 0 0 0.2 0 0 0 0 0 1 0"/></filter></svg>
    <img src="${address}" style='filter:${filter}'>
    <div style="transform:rotate(90deg) scale(2)"><img src="${address}" style='filter:${filter}'></div>`;
  const picture = document.querySelector('img')!;
  // Read before the call, which changes this same element.
  const before = await pixelsOf(picture);
  await keepPhotosSmall(document.body, sharpness);
  return { before, after: await pixelsOf(picture), picture, address };
}

/**
 * Paints the picture at its natural size through its own filter, so a filter still in the style
 * and one already in the pixels can be compared.
 */
async function pixelsOf(picture: HTMLImageElement): Promise<Uint8ClampedArray> {
  // A changed address has to load before the natural size and the pixels are there.
  await picture.decode();
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width: picture.naturalWidth, height: picture.naturalHeight });
  const drawing = canvas.getContext('2d')!;
  drawing.filter = picture.style.filter || 'none';
  drawing.drawImage(picture, 0, 0);
  return drawing.getImageData(0, 0, canvas.width, canvas.height).data;
}

const typeOf = async (picture: HTMLImageElement): Promise<string> => (await (await fetch(picture.src)).blob()).type;

/**
 * Mean difference over all channels, alpha included. Pictures with different numbers of pixels are
 * infinitely far apart, so they fail any limit.
 */
const distance = (one: ArrayLike<number>, other: ArrayLike<number>): number =>
  one.length === other.length
    ? Array.from(one).reduce((sum, value, at) => sum + Math.abs(value - other[at]!), 0) / one.length
    : Infinity;
