/** Where the words of a text are held on its path: at one of its ends or in its middle, moved along it by the offset. */
import type { PaintedTextStyle } from '../../scene/node-types.ts';

export type LineSide = 'left' | 'center' | 'right';

export function lineSide({ align, direction }: Pick<PaintedTextStyle, 'align' | 'direction'>): LineSide {
  return align === 'justify' ? (direction === 'rtl' ? 'right' : 'left') : align;
}

/** In percent of the path. */
export function pathLineHeld(side: LineSide, offset: number): number {
  return { left: 0, center: 50, right: 100 }[side] + offset * 100;
}
