/**
 * Arithmetic with colours. A channel is a fraction from 0 to 1 of sRGB, whose steps look alike but don't measure
 * alike: whatever adds up light works on linear channels.
 */
import { cleanFloatingPoint } from '../numbers/rounding.ts';

export interface RgbaColor {
  readonly r: number;
  readonly g: number;
  readonly b: number;
  readonly a: number;
}

/** Alphas that differ by less look the same. */
export const COLOR_EPSILON = 0.001;

export function srgbToLinear(c: number): number {
  return c <= 0.04045 ? c / 12.92 : ((c + 0.055) / 1.055) ** 2.4;
}

export function linearToSrgb(c: number): number {
  return c <= 0.0031308 ? c * 12.92 : 1.055 * c ** (1 / 2.4) - 0.055;
}

/** The first colour laid over the second, as pages paint them; nothing when both are wholly transparent. */
export function compositeColor(top: RgbaColor, bottom: RgbaColor): RgbaColor | undefined {
  const under = bottom.a * (1 - top.a);
  const a = top.a + under;
  if (a <= 0) return undefined;
  const mixed = (channel: 'r' | 'g' | 'b') => (top[channel] * top.a + bottom[channel] * under) / a;
  return { r: mixed('r'), g: mixed('g'), b: mixed('b'), a };
}

/** From 0 for black to 1 for white, as the accessibility guidelines (WCAG 2) define it. */
export function relativeLuminance({ r, g, b }: RgbaColor): number {
  return 0.2126 * srgbToLinear(r) + 0.7152 * srgbToLinear(g) + 0.0722 * srgbToLinear(b);
}

/** From 1 for equal colours to 21 for black and white, in either order. */
export function contrastRatio(first: RgbaColor, second: RgbaColor): number {
  const [darker, lighter] = [relativeLuminance(first), relativeLuminance(second)].sort((a, b) => a - b);
  return (lighter! + 0.05) / (darker! + 0.05);
}

/** The ratio as it is told, with so many decimals. It is never rounded up: 4.499 doesn't reach 4.5. */
export function shownContrast(ratio: number, decimals: number): number {
  const scale = 10 ** decimals;
  return Math.floor(cleanFloatingPoint(ratio * scale)) / scale;
}
