/**
 * Texts cut into characters as people count them, words or sentences, by the rules of a language.
 *
 * The platform's segmenter takes time that grows with the square of the text's length: minutes for 200,000
 * characters. So a long text is handed to it in stretches. Where a piece begins, its rules look no further back, so
 * that each stretch begins where the last certain piece of the one before ended.
 */
import { BoundedCache } from '../caches/bounded-cache.ts';

export type SegmentGranularity = 'grapheme' | 'word' | 'sentence';

export interface TextSegment {
  readonly segment: string;
  /** Where it begins in the text, in UTF-16 code units. */
  readonly index: number;
  /** Whether it says something, and isn't a blank or a mark between words. Told of words only. */
  readonly isWordLike?: boolean;
}

export interface TextSegmenter {
  segment(text: string): Iterable<TextSegment>;
}

const segmenters = new BoundedCache<string, TextSegmenter>(64);

/** The segmenter for a locale, or for the computer's own without one. An unknown locale counts as `und`. */
export function segmenter(locale: string | undefined, granularity: SegmentGranularity): TextSegmenter {
  return segmenters.get(locale === undefined ? granularity : `${granularity} ${locale}`, () => {
    const platform = platformSegmenter(locale, granularity);
    return { segment: (text) => segments(text, platform, UNCERTAIN[granularity]) };
  });
}

function platformSegmenter(locale: string | undefined, granularity: SegmentGranularity): Intl.Segmenter {
  try {
    return new Intl.Segmenter(locale, { granularity });
  } catch {
    return new Intl.Segmenter('und', { granularity });
  }
}

const STRETCH = 1000;

/**
 * How many pieces at the end of a stretch may end elsewhere once the text goes on. Words of languages that write no
 * blanks are found together, so that a later one can move several before it.
 */
const UNCERTAIN: Readonly<Record<SegmentGranularity, number>> = { grapheme: 2, word: 30, sentence: 2 };

function* segments(text: string, platform: Intl.Segmenter, uncertain: number): Generator<TextSegment> {
  let start = 0;
  let length = STRETCH;
  for (;;) {
    const isLast = start + length >= text.length;
    const pieces = Array.from(platform.segment(text.slice(start, start + length)));
    const certain = isLast ? pieces.length : Math.max(0, pieces.length - uncertain);
    for (const { segment, index, isWordLike } of pieces.slice(0, certain)) {
      yield { segment, index: start + index, ...(isWordLike !== undefined && { isWordLike }) };
    }
    if (isLast) return;
    start += pieces[certain]!.index;
    length = certain > 0 ? STRETCH : 2 * length; // a piece can be longer than a stretch
  }
}
