/**
 * Slides on paper: each on a page of its own.
 *
 * A page measures whole 1/300 inches, so it can be a hair larger than its slide. The slide is laid over its edges, or a
 * white line would stand there.
 */
import { px } from '@velmora/core/markup/write';

/** The largest difference between a page and its slide, in pixels. */
const HAIR = 96 / 300;

/** @param scale of the slide on its page: the sides of a page can't be of any length */
export function printStyle({ width, height }: DOMRect, scale: number): string {
  const [pageWidth, pageHeight] = [width * scale, height * scale];
  const drawn = scale * (1 + HAIR / Math.min(pageWidth, pageHeight));
  return `
@page{size:${px(pageWidth)} ${px(pageHeight)};margin:0}
.vq-page{width:${px(pageWidth)};height:${px(pageHeight)};break-after:page;break-inside:avoid;overflow:visible}
.vq-page:last-child{break-after:auto}
.vq-page>.vq-scene-slide{transform-origin:0 0;transform:scale(${drawn});break-after:auto}`;
}

/** Puts a page around each slide of the root. */
export function layOnPages(root: HTMLElement): void {
  for (const slide of root.querySelectorAll(':scope>section')) {
    const page = document.createElement('div');
    page.className = 'vq-page';
    slide.replaceWith(page);
    page.append(slide);
  }
}
