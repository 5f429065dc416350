/** The slide itself, and what lies fixed behind its objects. */
import { rules } from './selectors.ts';

/**
 * Keeps a slide's colours from mixing with those of the page around it: the slide is painted as one picture. Paper has
 * nothing around it, and a filter there would turn the page into a picture.
 */
const SLIDE_SCREEN_FILTER = 'opacity(1)';

/**
 * Letters are drawn for the size that they have on a slide of the default size. So lines break at the same words when all
 * of a slide grows.
 */
const OPTICAL_SIZE = 'calc(1em / 1px / var(--vq-slide-scale,1))';

export const SLIDE_STYLES = rules(`
.vq-scene-slide,.vq-scene-slide *{box-sizing:border-box;font-variation-settings:"opsz" ${OPTICAL_SIZE}}
.vq-scene-slide{position:relative;overflow:hidden;background:var(--color-background);color:var(--color-text);font-family:var(--font-body);font-synthesis:none;-webkit-font-smoothing:antialiased;text-rendering:optimizeLegibility;line-break:auto;word-break:normal;overflow-wrap:normal;forced-color-adjust:none}
.vq-scene-slide{font-size:16px;font-weight:400;font-style:normal;line-height:1.2;letter-spacing:0;text-align:left;text-transform:none;text-indent:0;word-spacing:0;white-space:normal;font-kerning:auto;font-variant:normal;hyphens:manual;user-select:auto}
.vq-scene-slide :where(p,h1,h2,h3,h4,h5,h6,blockquote,pre,ul,ol,li,hr,table,th,td){margin:0;padding:0;border:0;font-size:inherit;font-weight:inherit}
@media screen{.vq-scene-slide{filter:${SLIDE_SCREEN_FILTER}}}
.vq-scene-fill{position:absolute;inset:0}
.vq-scene-background,.vq-scene-background img{position:absolute;display:block;object-fit:cover}
.vq-scene-3d{position:absolute;left:0;top:0;width:100%;height:100%;pointer-events:none}
`);

/** What a page of a fixed size adds: one slide to a page, without a margin. */
export function staticOutputCss(width: number, height: number): string {
  return rules(`
@page{size:${width}px ${height}px;margin:0}
html,body{margin:0;padding:0}
.vq-scene-slide{break-after:page;break-inside:avoid;-webkit-print-color-adjust:exact;print-color-adjust:exact}
.vq-scene-slide:last-of-type{break-after:auto}
`);
}
