/** How words read against the very pixels behind them, whatever lies there: pictures, gradients, other objects. */
import type { TextContrast } from '../../automation/measure-results.ts';
import { compositeColor, contrastRatio, shownContrast, type RgbaColor } from '../../base/colors/color-math.ts';
import { compareText } from '../../base/data/lists.ts';
import { clamp } from '../../base/numbers/rounding.ts';
import type { Rect } from '../../base/paths/contours.ts';
import { requiredContrast } from './text-contrast.ts';

/** Letters of one look. */
export interface InkedRun {
  readonly color: RgbaColor;
  /** Around the letters. */
  readonly stroke?: RgbaColor | undefined;
  /** In pixels of the picture, one for each line. */
  readonly rects: readonly Rect[];
  /** As they are drawn, in pixels of the slide. */
  readonly size: number;
  readonly weight: number;
}

export interface InkedText {
  readonly id: string;
  readonly runs: readonly InkedRun[];
}

/** Red, green, blue and alpha of each pixel, row by row. */
export interface Pixels {
  readonly data: Uint8Array;
  readonly width: number;
}

/** The text that falls shortest of its need comes first. Those that lie beside the picture are left out. */
export function textContrastRatios(pixels: Pixels, texts: readonly InkedText[]): readonly TextContrast[] {
  const measured = texts.flatMap(({ id: objectId, runs }) => {
    const ratios = runs.flatMap((run) => {
      const ratio = runContrastRatio(pixels, run);
      const requiredRatio = requiredContrast(run.size, run.weight);
      return ratio === undefined ? [] : [{ objectId, ratio, requiredRatio, share: ratio / requiredRatio }];
    });
    return ratios.toSorted((a, b) => a.share - b.share).slice(0, 1);
  });
  return measured
    .toSorted((a, b) => a.share - b.share || compareText(a.objectId, b.objectId))
    .map(({ objectId, ratio, requiredRatio }) => ({ objectId, ratio: shownContrast(ratio, 2), requiredRatio }));
}

/** So few pixels may read worse than what is told of a run. */
const PASSED_OVER = 0.05;

/** Nothing for a run that covers no pixel. */
function runContrastRatio(pixels: Pixels, { color, stroke, rects }: InkedRun): number | undefined {
  const counts = coveredColors(pixels, rects);
  const ratios = Array.from(counts, ([packed, count]) => {
    const behind = { r: (packed >> 16) / 255, g: ((packed >> 8) & 255) / 255, b: (packed & 255) / 255, a: 1 };
    const against = (ink: RgbaColor) => contrastRatio(compositeColor(ink, behind)!, behind);
    return { ratio: Math.max(against(color), stroke ? against(stroke) : 0), count };
  }).sort((a, b) => a.ratio - b.ratio);
  let left = Math.floor(ratios.reduce((sum, { count }) => sum + count, 0) * PASSED_OVER);
  return ratios.find(({ count }) => (left -= count) < 0)?.ratio;
}

/** How many pixels of each colour lie in the boxes. Most slides have few colours behind their words. */
function coveredColors({ data, width }: Pixels, rects: readonly Rect[]): ReadonlyMap<number, number> {
  const height = data.length / 4 / width;
  const counts = new Map<number, number>();
  for (const rect of rects) {
    const [left, right] = [rect.x, rect.x + rect.width].map((edge) => clamp(Math.round(edge), 0, width));
    const [top, bottom] = [rect.y, rect.y + rect.height].map((edge) => clamp(Math.round(edge), 0, height));
    for (let y = top!; y < bottom!; y++) {
      for (let place = (y * width + left!) * 4; place < (y * width + right!) * 4; place += 4) {
        const packed = (data[place]! << 16) | (data[place + 1]! << 8) | data[place + 2]!;
        counts.set(packed, (counts.get(packed) ?? 0) + 1);
      }
    }
  }
  return counts;
}
