/**
 * Texts cut into characters as people count them, words or sentences, by the rules of a language.
 *
 * The platform's segmenter takes time that grows with the square of the text's length: 65 seconds for 200,000
 * characters. So a long text is handed to it in stretches, cut only where every rule ends a piece anyway.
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
    return { segment: (text) => segments(text, platform, CUTS[granularity]) };
  });
}

function platformSegmenter(locale: string | undefined, granularity: SegmentGranularity): Intl.Segmenter {
  try {
    return new Intl.Segmenter(locale, { granularity });
  } catch {
    return new Intl.Segmenter('und', { granularity });
  }
}

/** Long enough for speed with many lines, short enough for speed without any. */
const STRETCH = 1000;

/** A letter that begins a character: the four left out join what stands before them. */
const LETTER = '[^\\P{L}\\u0e33\\u0eb3\\uff9e\\uff9f]';

/** Where every piece ends, whatever stands around: after these characters, also those of East Asian texts. */
const CUTS: Readonly<Record<SegmentGranularity, RegExp>> = {
  grapheme: new RegExp(`\\n|[ -~\\u3001\\u3002](?=[ -~]|${LETTER})`, 'gu'),
  word: new RegExp(`\\n|[ \\u3001\\u3002](?=${LETTER})`, 'gu'),
  sentence: /\n/g,
};

function* segments(text: string, platform: Intl.Segmenter, cut: RegExp): Generator<TextSegment> {
  let start = 0;
  while (start < text.length) {
    const end = stretchEnd(text, start, cut);
    for (const { segment, index, isWordLike } of platform.segment(text.slice(start, end))) {
      yield isWordLike === undefined
        ? { segment, index: start + index }
        : { segment, index: start + index, isWordLike };
    }
    start = end;
  }
}

function stretchEnd(text: string, start: number, cut: RegExp): number {
  if (text.length - start <= STRETCH) return text.length;
  cut.lastIndex = start + STRETCH;
  return cut.test(text) ? cut.lastIndex : text.length;
}
