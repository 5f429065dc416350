/**
 * Slides on paper: each on a page of its own.
 *
 * A page measures whole 1/300 inches here, so it can be a hair larger than its slide, which lies in its upper left corner:
 * the host cuts the rest off. The browser must not see anything reach over a page, such as a table that runs off its
 * slide: it would make all pages smaller until that fits.
 */
import { TILTED_CLASS } from '@velmora/core/markup/vocabulary';
import { px } from '@velmora/core/markup/write';

/** In pixels. */
const PAPER_STEP = 96 / 300;

/** @param scale of the slide on its page: the sides of a page can't be of any length */
export function printStyle({ width, height }: Pick<DOMRect, 'width' | 'height'>, scale: number): string {
  const page = { width: paperLength(width * scale), height: paperLength(height * scale) };
  return `
@page{size:${px(page.width)} ${px(page.height)};margin:0}
.vq-page{height:${Math.floor(page.height)}px;contain:size layout;break-after:page;break-inside:avoid}
.vq-page:last-child{break-after:auto}
.vq-page>.vq-scene-slide{transform-origin:0 0;transform:scale(${scale});break-after:auto}`;
}

function paperLength(length: number): number {
  return Math.ceil(length / PAPER_STEP - 0.001) * PAPER_STEP;
}

/** On paper the browser draws every wider blur as if it had so many pixels. */
const WIDEST_BLUR = 170;

/** More of them take minutes. */
const MOST_BLURS = 4;

/** Several blurs, one upon the other, are as wide as the root of the sum of their squares. */
export function splitWideBlurs(root: HTMLElement): void {
  for (const { style } of root.querySelectorAll<HTMLElement>('[style*="blur("]')) {
    style.filter = style.filter.replaceAll(/blur\(([\d.]+)px\)/g, (_, length: string) => {
      const count = Math.min(MOST_BLURS, Math.max(1, Math.ceil((Number(length) / WIDEST_BLUR) ** 2)));
      return Array<string>(count)
        .fill(`blur(${px(Number(length) / Math.sqrt(count))})`)
        .join(' ');
    });
  }
}

/**
 * The browser draws the border of a box as one line, and a line loses its weight in a PDF when it is seen in perspective.
 * Where a corner isn't quite round, it fills the border instead.
 */
export function fillTiltedBorders(root: ParentNode): void {
  for (const box of root.querySelectorAll<HTMLElement>(`.${TILTED_CLASS} [style*="border-width"]`)) {
    const corner = getComputedStyle(box).borderTopLeftRadius;
    if (!corner.includes(' ')) box.style.borderTopLeftRadius = `calc(${corner} + 0.01px) calc(${corner} + 0.02px)`;
  }
}

/** Makes headings of the objects that title the slides, all of one level: none belongs to the slide before it. */
export function markTitles(root: HTMLElement, titles: readonly (string | null)[]): void {
  for (const [index, slide] of [...root.querySelectorAll(':scope>section')].entries()) {
    const id = titles[index];
    const title = id && slide.querySelector(`[data-vq-object="${CSS.escape(id)}"]`);
    if (!title) continue;
    const heading = title.querySelector('h1,h2,h3,h4,h5,h6') ?? title;
    heading.role = 'heading';
    heading.ariaLevel = '1';
  }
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
