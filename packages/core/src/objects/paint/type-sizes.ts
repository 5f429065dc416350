/**
 * How large and how heavy words become by what they are: headings, code, raised letters. Every view takes these
 * numbers: the slide, its measures, letters made into models, and what other programs are given.
 */
import { clamp } from '../../base/numbers/rounding.ts';
import type { TextMark } from '../../words/rich-text/record.ts';

/** Of the text's font size, from the first level to the sixth. */
export const SCENE_HEADING_SIZE_SCALES = [2, 1.5, 1.25, 1.1, 1, 0.9] as const;
/** Letters of one width look larger than others. */
export const SCENE_CODE_SIZE_SCALE = 0.875;
export const SCENE_BASELINE_SIZE_SCALE = 0.65;

/** The lightest weight that still reads as bold. */
export const SCENE_BOLD_WEIGHT = 600;

export const BOLD_BLOCK_WEIGHTS = { least: 700, most: 900, beyond: 200 } as const;

/** The weight of headings and header cells among words of the given weight. */
export function boldBlockWeight(weight: number): number {
  const { least, most, beyond } = BOLD_BLOCK_WEIGHTS;
  return clamp(weight + beyond, least, most);
}

/** What a run's marks do to its size. */
export function markedSizeScale(marks: readonly TextMark[]): number {
  const code = marks.includes('code') ? SCENE_CODE_SIZE_SCALE : 1;
  const isRaised = marks.includes('superscript') || marks.includes('subscript');
  return code * (isRaised ? SCENE_BASELINE_SIZE_SCALE : 1);
}
