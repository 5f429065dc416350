/** A picture of what lies below the 3D layer of a slide, for glass to look at. */
import { SCENE_3D_CLASS } from '@velmora/core/markup/vocabulary';
import type { SlideSize } from '@velmora/core/themes/records';
import { FilmedCanvas } from '../../slide-surface/filmed-canvas.ts';

/** @param slide its section, whose fonts and pictures are there */
export async function flatPicture(
  slide: HTMLElement,
  { width, height }: SlideSize,
  pixelRatio: number,
): Promise<ImageBitmap> {
  const pixels = { width: Math.round(width * pixelRatio), height: Math.round(height * pixelRatio) };
  const place = document.createElement('div');
  place.style.cssText = 'position:fixed;left:0;top:0;z-index:-1;pointer-events:none';
  place.inert = true;
  const film = new FilmedCanvas(place, pixels, { width, height });
  const copy = slide.cloneNode(true) as HTMLElement;
  for (const layer of copy.querySelectorAll(`.${SCENE_3D_CLASS}`)) layer.remove();
  copy.style.cssText += `;display:block;position:absolute;left:0;top:0;margin:0;transform-origin:0 0;transform:scale(${pixelRatio})`;
  film.host.append(copy);
  const root = slide.getRootNode(); // its style sheets are there
  (root instanceof ShadowRoot ? root : document.body).append(place);
  try {
    await Promise.all(Array.from(copy.querySelectorAll('img'), (image) => image.decode().catch(() => undefined)));
    await film.paint();
    return await createImageBitmap(film.canvas);
  } finally {
    place.remove();
  }
}
