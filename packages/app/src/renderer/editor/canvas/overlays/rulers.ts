/** The rulers along the top and the left edge of the pane, with the extent of the selection. */
import type { Frame } from '@velmora/core/objects/records/property-values';
import { extentOf } from '../../geometry/snapping.ts';
import { rulerTicks } from '../../geometry/distances.ts';

/**
 * Draws one ruler as an SVG element, along either axis, and redraws its contents whenever the
 * returned function gets a view. Positions along the ruler are in pixels from its beginning, while
 * the selection is in slide units, so it is scaled and moved by the origin. The element itself
 * stays; its children are made anew each time.
 */
const SVG = 'http://www.w3.org/2000/svg';
/** In pixels. */
export const RULER_THICKNESS = 20;
const SHORT = 6;

export interface RulerView {
  readonly length: number;
  /** Where the slide begins, in pixels from the beginning of the ruler. */
  readonly origin: number;
  readonly scale: number;
  readonly selection: Frame | undefined;
}

export type Ruler = (view: RulerView) => void;

export function createRuler(container: HTMLElement, axis: 'x' | 'y'): Ruler {
  const ruler = document.createElementNS(SVG, 'svg');
  ruler.setAttribute('class', `canvas-ruler is-${axis === 'x' ? 'top' : 'left'}`);
  ruler.setAttribute('aria-hidden', 'true');
  container.append(ruler);
  const isAcross = axis === 'x';
  const rect = (className: string, from: number, length: number): SVGElement => {
    const element = document.createElementNS(SVG, 'rect');
    // From and length run along the ruler, and the other side is its thickness; the axis decides
    // which is which.
    const [x, y, width, height] = isAcross ? [from, 0, length, RULER_THICKNESS] : [0, from, RULER_THICKNESS, length];
    for (const [name, value] of Object.entries({ class: className, x, y, width, height })) {
      element.setAttribute(name, String(value));
    }
    return element;
  };

  return ({ length, origin, scale, selection }) => {
    const ticks = rulerTicks(length, origin, scale);
    const lines = document.createElementNS(SVG, 'path');
    const data = ticks.map(({ at, label }) => {
      // A tick without a label runs from 14 to 20, next to the slide; one with a label crosses the
      // whole thickness.
      const from = label === undefined ? RULER_THICKNESS - SHORT : 0;
      return isAcross ? `M${at} ${from}V${RULER_THICKNESS}` : `M${from} ${at}H${RULER_THICKNESS}`;
    });
    lines.setAttribute('d', data.join(''));
    const labels = ticks.flatMap(({ at, label }) => {
      if (label === undefined) return [];
      const element = document.createElementNS(SVG, 'text');
      // Labels stand 3 pixels past their tick. On the left ruler they are turned to read upwards,
      // so past the tick means a smaller y.
      element.setAttribute('transform', isAcross ? `translate(${at + 3} 10)` : `translate(10 ${at - 3}) rotate(-90)`);
      element.textContent = label;
      return [element];
    });
    const extent = selection && extentOf(selection, axis);
    // With origin 40, scale 0.5 and an extent from 100 to 300, the band begins at 90 and is 100
    // long.
    const band = extent
      ? [rect('canvas-ruler-band', origin + extent.start * scale, (extent.end - extent.start) * scale)]
      : [];
    // Later children paint over earlier ones: the ground must come first, and the band lies
    // beneath ticks and labels.
    ruler.replaceChildren(rect('canvas-ruler-ground', 0, length), ...band, lines, ...labels);
  };
}
