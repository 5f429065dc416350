/** The numbers beside the pointer: to the right and below it, or on the other side near an edge of the pane. */
import type { Readout } from '../canvas-store.ts';
import { showWords } from './marks.ts';

const ROOM = 120;

export function createReadout(container: HTMLElement): (readout: Readout | null) => void {
  const element = document.createElement('output');
  element.className = 'materialized-readout';
  element.hidden = true;
  container.append(element);
  let pane: DOMRect | undefined;
  return (readout) => {
    element.hidden = readout === null;
    if (!readout) {
      pane = undefined;
      return;
    }
    // Once for each gesture: to ask in every frame would lay out the slide that was just changed.
    pane ??= container.getBoundingClientRect();
    const { right, bottom, left, top } = pane;
    const { text, at } = readout;
    showWords(element, text);
    element.style.left = `${at.x - left}px`;
    element.style.top = `${at.y - top}px`;
    element.classList.toggle('is-left', at.x > right - ROOM);
    element.classList.toggle('is-above', at.y > bottom - ROOM / 2);
  };
}
