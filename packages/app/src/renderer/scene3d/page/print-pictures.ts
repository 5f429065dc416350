/**
 * Pictures in the place of 3D canvases, where a slide is drawn once and for all. A canvas takes much more memory, and
 * loses what it shows when the GPU process ends.
 */
import { SCENE_3D_FRAME_ATTRIBUTE } from '@velmora/core/markup/vocabulary';

/** What is drawn on the canvas, as a PNG file; nothing when it can't be had. */
export function canvasPng(canvas: HTMLCanvasElement): Promise<Blob | null> {
  return new Promise((settle) => canvas.toBlob(settle));
}

/** Puts the picture where the canvas was, in its size and under its names. */
export async function replaceByPicture(canvas: HTMLCanvasElement, png: Blob): Promise<void> {
  const picture = document.createElement('img');
  for (const { name, value } of canvas.attributes) {
    if (name !== SCENE_3D_FRAME_ATTRIBUTE) picture.setAttribute(name, value);
  }
  picture.alt = canvas.getAttribute('aria-label') ?? '';
  picture.src = URL.createObjectURL(png);
  try {
    await picture.decode();
  } catch (error) {
    throw new Error("A 3D layer's picture did not load", { cause: error });
  } finally {
    URL.revokeObjectURL(picture.src);
  }
  canvas.replaceWith(picture);
}

/** Pixels on a side that are looked at as one. */
const GRAIN = 16;

/** How much of a picture shows anything, from 0 to 1. */
export async function paintedShare(png: Blob): Promise<number> {
  const picture = await createImageBitmap(png);
  const small = new OffscreenCanvas(Math.ceil(picture.width / GRAIN), Math.ceil(picture.height / GRAIN));
  const context = small.getContext('2d', { willReadFrequently: true })!;
  context.imageSmoothingQuality = 'high';
  context.drawImage(picture, 0, 0, small.width, small.height);
  picture.close();
  const { data } = context.getImageData(0, 0, small.width, small.height);
  let painted = 0;
  for (let alpha = 3; alpha < data.length; alpha += 4) if (data[alpha] !== 0) painted += 1;
  return painted / (small.width * small.height);
}
