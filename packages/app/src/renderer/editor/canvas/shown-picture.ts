/** The pictures of an object as the slide shows them, and how large they are. Files don't always tell that. */
import type { SlideSize } from '@velmora/core/themes/records';
import type { CanvasContext } from './canvas-context.ts';

export function shownPictures({ surface }: CanvasContext, objectId: string): readonly HTMLImageElement[] {
  return [...(surface.dom?.element(`object:${objectId}`)?.querySelectorAll('img') ?? [])];
}

/** Only its proportions count. Nothing before the picture has loaded. */
export function shownPictureSize(picture: HTMLImageElement | undefined): SlideSize | undefined {
  if (!picture?.naturalWidth) return undefined;
  return { width: parseFloat(picture.style.width), height: parseFloat(picture.style.height) };
}
