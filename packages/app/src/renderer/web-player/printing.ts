/**
 * What a browser's own "Print" gives: the slide that shows, whole, on a page of its shape. The slides around it are there,
 * too, behind an opaque ground, and so is what is only read aloud: a PDF would hold their words.
 */
import { element } from '../show-page/elements.ts';
import type { ShowPlayer } from '../show-page/show-player.ts';

/** The longer side of the page, in CSS pixels: ten inches, for which all usual paper has room. */
const PAGE = 960;

/** @param stage holds the slides as they show */
export function followPrinting(view: HTMLElement, stage: HTMLElement, player: Pick<ShowPlayer, 'slideBox'>): void {
  const style = document.head.appendChild(element('style'));
  stage.shadowRoot!.append(element('style', {}, '@media print{.layer[inert]{display:none}}'));
  window.addEventListener('beforeprint', () => {
    const [slide, room] = [player.slideBox(), view.getBoundingClientRect()];
    const zoom = PAGE / Math.max(slide.width, slide.height);
    const [width, height] = [slide.width * zoom, slide.height * zoom];
    const place = `left:${room.left - slide.left}px;top:${room.top - slide.top}px`;
    style.textContent = `@page{margin:0;size:${width}px ${height}px}
@media print{
.web-spoken{display:none}
.web-room{width:${width}px;height:${Math.floor(height)}px}
.web-stage{${place};width:${room.width}px;height:${room.height}px;zoom:${zoom}}
}`;
  });
}
