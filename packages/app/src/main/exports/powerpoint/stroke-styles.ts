/** How PowerPoint draws our patterned strokes: its own dashes come nearest to them. */
import type { StrokeStyle } from '@velmora/core/scene/node-types';

export interface PowerPointDash {
  /** Of an `a:prstDash`. */
  readonly dash: 'solid' | 'dash' | 'sysDot';
  readonly cap: 'flat' | 'rnd';
}

/** A dash is three strokes long with a gap of two, and round ends take a half on each side; a dot is as wide as high. */
const DASHES: Readonly<Record<StrokeStyle, PowerPointDash>> = {
  solid: { dash: 'solid', cap: 'flat' },
  dashed: { dash: 'dash', cap: 'flat' },
  dotted: { dash: 'sysDot', cap: 'rnd' },
};

export function powerPointDash(style: StrokeStyle | undefined): PowerPointDash {
  return DASHES[style ?? 'solid'];
}
