/** The levels of H.264: how large and how fast a picture may be for a player of the level. */
import type { SlideSize } from '@velmora/core/themes/records';

/** Ten times the level, and its most macroblocks in a second and in a picture. */
const LEVELS = [
  [10, 1485, 99],
  [11, 3000, 396],
  [12, 6000, 396],
  [13, 11_880, 396],
  [20, 11_880, 396],
  [21, 19_800, 792],
  [22, 20_250, 1620],
  [30, 40_500, 1620],
  [31, 108_000, 3600],
  [32, 216_000, 5120],
  [40, 245_760, 8192],
  [42, 522_240, 8704],
  [50, 589_824, 22_080],
  [51, 983_040, 36_864],
  [52, 2_073_600, 36_864],
] as const;

const HIGHEST = 52;

const MACROBLOCK = 16;

/** The lowest level that takes the pictures. What is beyond all of them gets the highest: players try. */
export function h264Level({ width, height }: SlideSize, framesPerSecond: number): number {
  const [across, down] = [Math.ceil(width / MACROBLOCK), Math.ceil(height / MACROBLOCK)];
  const blocks = across * down;
  const fits = LEVELS.find(([, speed, most]) => {
    const longestSide = Math.sqrt(8 * most);
    return blocks <= most && blocks * framesPerSecond <= speed && Math.max(across, down) <= longestSide;
  });
  return fits?.[0] ?? HIGHEST;
}
