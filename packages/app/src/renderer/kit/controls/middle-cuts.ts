/** A name without its middle: a quarter of what is kept stands before the ellipsis, the rest behind it. */
import { segmenter } from '@velmora/core/base/text/segmenter';

export const ELLIPSIS = '…';

export interface MiddleCut {
  /** How many characters are left, as people count them. */
  readonly kept: number;
  /** `null` for the whole name. */
  readonly parts: { readonly start: string; readonly end: string } | null;
  readonly shown: string;
}

export interface MiddleCuts {
  /** The longest one that fits, of those that keep fewer than `below`. */
  longest(fits: (cut: MiddleCut) => boolean, below?: number): MiddleCut;
  /** The next one that shows more. */
  longer(cut: MiddleCut): MiddleCut;
  shorter(): Generator<MiddleCut>;
}

export function cutAt(graphemes: readonly string[], kept: number): MiddleCut {
  let first = kept > 1 ? Math.max(1, Math.floor(kept / 4)) : 0;
  let last = graphemes.length - (kept - first);
  while (first > 0 && isBlank(graphemes[first - 1]!)) first -= 1;
  while (last < graphemes.length && isBlank(graphemes[last]!)) last += 1;
  const [start, end] = [graphemes.slice(0, first).join(''), graphemes.slice(last).join('')];
  return { kept, parts: { start, end }, shown: start + ELLIPSIS + end };
}

export function middleCutCuts(name: string): MiddleCuts {
  const graphemes = Array.from(segmenter(undefined, 'grapheme').segment(name), ({ segment }) => segment);
  const whole: MiddleCut = { kept: graphemes.length, parts: null, shown: name };
  return {
    longest(fits, below = Infinity) {
      if (whole.kept < below && fits(whole)) return whole;
      let [low, high] = [0, Math.max(0, Math.min(graphemes.length, below) - 1)];
      while (low < high) {
        const middle = Math.ceil((low + high) / 2);
        if (fits(cutAt(graphemes, middle))) low = middle;
        else high = middle - 1;
      }
      return cutAt(graphemes, low);
    },
    longer(cut) {
      for (let kept = cut.kept + 1; kept < graphemes.length; kept += 1) {
        const next = cutAt(graphemes, kept);
        if (next.shown !== cut.shown) return next;
      }
      return whole;
    },
    *shorter() {
      let before = '';
      for (let kept = graphemes.length - 1; kept >= 0; kept -= 1) {
        const cut = cutAt(graphemes, kept);
        if (cut.shown !== before) yield cut;
        before = cut.shown;
      }
    },
  };
}

const isBlank = (grapheme: string) => grapheme.trim() === '';
