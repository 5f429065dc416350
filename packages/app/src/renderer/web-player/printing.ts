/** What a browser's own "Print" gives: the slide that shows, whole, on a page of its shape. */
import { element } from '../show-page/elements.ts';
import type { ShowPlayer } from '../show-page/show-player.ts';

/** The longer side of the page, in CSS pixels: ten inches, for which all usual paper has room. */
const PAGE = 960;

export function followPrinting(player: Pick<ShowPlayer, 'slideBox'>): void {
  const style = document.head.appendChild(element('style'));
  window.addEventListener('beforeprint', () => {
    const { left, top, width, height } = player.slideBox();
    const zoom = PAGE / Math.max(width, height);
    style.textContent = `@page{margin:0;size:${width * zoom}px ${height * zoom}px}
@media print{.web-stage{inset:auto;left:${-left}px;top:${-top}px;width:${innerWidth}px;height:${top + height}px;zoom:${zoom}}}`;
  });
}
