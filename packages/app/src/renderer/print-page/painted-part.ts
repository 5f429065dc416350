/** Cuts a picture down to what isn't transparent in it. */
import type { PaintedPart } from '../../shared/contracts/slides-page.ts';

type Box = PaintedPart['box'];

/**
 * Null when each pixel is fully transparent. The box is in pixels of the given picture, so the
 * part can be put back in its place.
 */
export async function paintedPart(png: Uint8Array): Promise<PaintedPart | null> {
  const picture = await createImageBitmap(new Blob([new Uint8Array(png)], { type: 'image/png' }));
  const { width, height } = picture;
  const canvas = new OffscreenCanvas(width, height);
  const drawing = canvas.getContext('2d', { willReadFrequently: true })!;
  drawing.drawImage(picture, 0, 0);
  picture.close();
  const box = paintedBounds(drawing.getImageData(0, 0, width, height).data, width, height);
  if (!box) return null;
  // Must be read before the canvas is resized below, because setting its width or height clears
  // it.
  const part = drawing.getImageData(box.x, box.y, box.width, box.height);
  canvas.width = box.width;
  canvas.height = box.height;
  canvas.getContext('2d')!.putImageData(part, 0, 0);
  const bytes = new Uint8Array(await (await canvas.convertToBlob({ type: 'image/png' })).arrayBuffer());
  return { bytes, box };
}

/** The box of the pixels that show, of which each has four bytes. */
function paintedBounds(pixels: ArrayLike<number>, width: number, height: number): Box | undefined {
  // Starts inside out, so the first pixel that shows sets all sides; `right` stays -1 if there is
  // none.
  let [left, right, top, bottom] = [width, -1, height, -1];
  for (let y = 0; y < height; y += 1) {
    for (let x = 0; x < width; x += 1) {
      // The fourth byte is alpha: even a barely visible pixel counts.
      if (pixels[(y * width + x) * 4 + 3] === 0) continue;
      if (x < left) left = x;
      if (x > right) right = x;
      if (y < top) top = y;
      // Rows come in rising order, so the latest is the lowest.
      bottom = y;
    }
  }
  // Both edges are included: columns 5 to 20 are 16 wide.
  return right < 0 ? undefined : { x: left, y: top, width: right - left + 1, height: bottom - top + 1 };
}
