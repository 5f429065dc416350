/** Fractions as percent fields show and give them. */
import { hundredths, millionths } from '@velmora/core/base/numbers/rounding';

export const toPercent = (fraction: number): number => hundredths(fraction * 100);

export const fromPercent = (percent: number): number => millionths(percent / 100);
