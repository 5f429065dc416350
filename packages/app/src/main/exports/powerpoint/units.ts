/** Lengths, angles and fractions as PowerPoint files count them: in whole numbers of small units. */
import type { Size } from '@velmora/shell/desktop-shell';

/** English metric units. */
const EMU_PER_INCH = 914_400;
const EMU_PER_HUNDREDTH_POINT = 127;

/** So a slide of 1920 by 1080 has PowerPoint's usual size, and text of size 32 has 16 points. */
const LENGTHS_PER_INCH = 144;

/** The sides that PowerPoint allows a slide, in inches. */
const SIDES = { least: 1, most: 56 };

/** What one export counts with. Everything on a slide keeps its proportions, whatever size the slide gets. */
export interface SlideUnits {
  /** For places, sizes and the widths of lines. */
  readonly emu: (length: number) => number;
  /** For type and the room around it, in hundredths of a point. */
  readonly type: (length: number) => number;
}

export function slideUnits({ width, height }: Size): SlideUnits {
  const [shorter, longer] = [Math.min(width, height), Math.max(width, height)];
  const usual = 1 / LENGTHS_PER_INCH;
  const inches = Math.min(Math.max(usual, SIDES.least / shorter), SIDES.most / longer);
  const emu = inches * EMU_PER_INCH;
  return {
    emu: (length) => Math.round(length * emu),
    type: (length) => Math.round((length * emu) / EMU_PER_HUNDREDTH_POINT),
  };
}

/** The largest type and the highest line, in hundredths of a point. */
export const LARGEST_TYPE = 400_000;
export const HIGHEST_LINE = 158_400;

/** In 60,000ths of a degree, from 0 to a whole turn. */
export function angleUnits(degrees: number): number {
  const turn = 360 * 60_000;
  return ((Math.round(degrees * 60_000) % turn) + turn) % turn;
}

/** A fraction in thousandths of a percent. */
export function fractionUnits(fraction: number): number {
  return Math.round(fraction * 100_000);
}
