/** The pointers of other people, each as an arrow with a name. They glide from one sample to the next. */
import type { RoomPointer } from '../../../../shared/contracts/presence.ts';
import { setPersonColor } from '../overlays/marks.ts';

/** Shows these pointers in the layer, which is as large as the slide, and no others. */
export function pointerLayer(layer: HTMLElement): (pointers: readonly RoomPointer[]) => void {
  const shown = new Map<string, HTMLElement>();
  return (pointers) => {
    const here = new Set(pointers.map(({ peer }) => peer));
    for (const [peer, element] of shown) {
      if (here.has(peer)) continue;
      element.remove();
      shown.delete(peer);
    }
    for (const { peer, user, x, y } of pointers) {
      let element = shown.get(peer);
      if (!element) shown.set(peer, (element = newPointer()));
      element.dataset.vqPointerPerson = user.id;
      element.querySelector('span')!.textContent = user.name;
      setPersonColor(element, user.color);
      // The mark stands in the far corner of an element as large as the slide. So its place is told in parts of the slide,
      // and it doesn't lag behind while the zoom changes.
      element.style.translate = `${(x - 1) * 100}% ${(y - 1) * 100}%`;
      if (!element.isConnected) layer.append(element);
    }
  };
}

const SVG = 'http://www.w3.org/2000/svg';
const ARROW = '1,1 1,17.6 5.2,13.6 8,20 11,18.7 8.3,12.5 14,12.5';

function newPointer(): HTMLElement {
  const pointer = document.createElement('div');
  pointer.className = 'materialized-pointer';
  const mark = document.createElement('div');
  mark.className = 'materialized-pointer-mark';
  const arrow = document.createElementNS(SVG, 'svg');
  arrow.setAttribute('class', 'materialized-pointer-arrow');
  arrow.setAttribute('viewBox', '0 0 16 22');
  const shape = document.createElementNS(SVG, 'polygon');
  shape.setAttribute('points', ARROW);
  const name = document.createElement('span');
  name.className = 'materialized-pointer-name author-words';
  arrow.append(shape);
  mark.append(arrow, name);
  pointer.append(mark);
  return pointer;
}
