/** What somebody selected, as whole words: half a word can't be revised. */
import type { TextRange } from '../../base/text/lines.ts';
import { segmenter } from '../../base/text/segmenter.ts';

/**
 * Without the `g` flag, `test` keeps no position between calls, so the expression can be shared.
 */
export const WORD_CHARACTER = /[\p{L}\p{N}]/u;

/** Nothing when there is no word in it. */
export function wordRange(text: string, range: TextRange): TextRange | undefined {
  let start = Math.min(Math.max(0, range.start), text.length);
  let end = Math.min(range.end, text.length);
  while (start < end && isBlank(text, start)) start += 1;
  while (end > start && isBlank(text, end - 1)) end -= 1;
  if (start === end) return undefined;
  // The selection's own first and last characters are kept here, because the loop moves `start`
  // and `end` while it still compares with them.
  const [first, last] = [start, end - 1];
  for (const { segment, index, isWordLike } of segmenter('und', 'word').segment(text)) {
    if (index > last) break;
    const after = index + segment.length;
    if (!isWordLike) continue;
    if (first >= index && first < after) start = index;
    if (last < after) end = after;
  }
  // A selection of punctuation alone gets this far, since only blanks were trimmed.
  return WORD_CHARACTER.test(text.slice(start, end)) ? { start, end } : undefined;
}

const isBlank = (text: string, at: number): boolean => /\s/.test(text.charAt(at));
