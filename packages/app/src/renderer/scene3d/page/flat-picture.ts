/** A picture of what lies below the 3D layer of a slide, for glass to look at. */
import { SCENE_3D_CLASS } from '@velmora/core/markup/vocabulary';
import type { SlideSize } from '@velmora/core/themes/records';
import { FilmedCanvas } from '../../slide-surface/filmed-canvas.ts';
import { slideReady } from '../../slide-surface/slide-ready.ts';

interface KnownPicture {
  readonly markup: string;
  readonly picture: ImageBitmap;
}

let known = new WeakMap<HTMLElement, KnownPicture>();

/** The same markup looks different in another font. */
document.fonts.addEventListener('loadingdone', () => (known = new WeakMap()));

/** The very same picture while the slide looks the same. It is good until it is asked for again. */
export async function flatPicture(slide: HTMLElement, size: SlideSize, pixelRatio: number): Promise<ImageBitmap> {
  const copy = slide.cloneNode(true) as HTMLElement;
  for (const layer of copy.querySelectorAll(`.${SCENE_3D_CLASS}`)) layer.remove();
  const markup = `${pixelRatio} ${copy.outerHTML}`;
  const last = known.get(slide);
  if (last?.markup === markup) return last.picture;

  const root = slide.getRootNode(); // its style sheets are there
  const picture = await pictureOf(copy, root instanceof ShadowRoot ? root : document.body, size, pixelRatio);
  last?.picture.close();
  known.set(slide, { markup, picture });
  return picture;
}

async function pictureOf(
  copy: HTMLElement,
  root: Node,
  { width, height }: SlideSize,
  pixelRatio: number,
): Promise<ImageBitmap> {
  const pixels = { width: Math.round(width * pixelRatio), height: Math.round(height * pixelRatio) };
  const place = document.createElement('div');
  place.style.cssText = 'position:fixed;left:0;top:0;z-index:-1;pointer-events:none';
  place.inert = true;
  const film = new FilmedCanvas(place, pixels, { width, height });
  copy.style.cssText += ';display:block;position:absolute;left:0;top:0;margin:0;transform-origin:0 0';
  copy.style.transform = `scale(${pixelRatio})`;
  film.host.append(copy);
  root.appendChild(place);
  try {
    await slideReady(copy);
    await film.paint();
    return await createImageBitmap(film.canvas);
  } finally {
    place.remove();
  }
}
