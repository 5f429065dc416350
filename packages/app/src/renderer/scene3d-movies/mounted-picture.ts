/** How a picture lies on the canvas of a slide's 3D layer. */
import type { SlideSize } from '@velmora/core/themes/records';

/** Whether nothing was ever drawn on it. */
export const isBlank = (mount: HTMLCanvasElement): boolean => mount.style.transform === '';

/**
 * The canvas has the pixels of the picture: whoever films the slide draws it pixel by pixel, whatever its box. It shows
 * nothing until the picture is drawn on it.
 */
export function fitMount(mount: HTMLCanvasElement, { width, height }: SlideSize, slide: SlideSize): void {
  Object.assign(mount, { width, height });
  Object.assign(mount.style, {
    width: `${width}px`,
    height: `${height}px`,
    transformOrigin: '0 0',
    transform: `scale(${slide.width / width},${slide.height / height}) translateZ(0)`,
  });
}
