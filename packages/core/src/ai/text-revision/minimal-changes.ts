/** The fewest words to replace so that one text becomes the other. All others keep their marks and their places. */
import { commonSubsequencePairs } from '../../base/text/common-subsequence.ts';
import { segmenter } from '../../base/text/segmenter.ts';
import type { TextReplacement } from '../../words/rich-text/text-ranges.ts';

/** Cells of the table in which tokens are compared. A longer text is replaced as a whole. */
const BUDGET = 4_000_000;

/** Words, blanks and punctuation. */
export const tokensOf = (text: string): string[] =>
  Array.from(segmenter('und', 'word').segment(text), ({ segment }) => segment);

/** @param offset where the segment begins in its block */
export function minimalReplacements(block: number, offset: number, old: string, revised: string): TextReplacement[] {
  const [before, after] = [tokensOf(old), tokensOf(revised)];
  if (before.length === 0) return []; // there is nothing to hang new words on
  const same = (row: number, column: number) => Number(before[row] === after[column]);
  const pairs = commonSubsequencePairs(before.length, after.length, same, BUDGET);
  if (!pairs) return [{ block, start: offset, end: offset + old.length, value: revised }];

  const starts = placesOf(before, offset);
  const replacements: TextReplacement[] = [];
  let [row, column] = [0, 0];
  for (const [nextRow, nextColumn] of [...pairs, [before.length, after.length] as const]) {
    const inserted = after.slice(column, nextColumn).join('');
    if (nextRow > row) replacements.push({ block, start: starts[row]!, end: starts[nextRow]!, value: inserted });
    else if (inserted !== '' && row > 0) {
      const value = `${before[row - 1]!}${inserted}`;
      replacements.push({ block, start: starts[row - 1]!, end: starts[row]!, value });
    } else if (inserted !== '') {
      replacements.push({ block, start: starts[0]!, end: starts[1]!, value: `${inserted}${before[0]!}` });
    }
    [row, column] = [nextRow + 1, nextColumn + 1];
  }
  return merged(replacements);
}

/** Where each token begins, and where the last one ends. */
function placesOf(tokens: readonly string[], offset: number): number[] {
  const places = [offset];
  for (const { length } of tokens) places.push(places.at(-1)! + length);
  return places;
}

/** Words before a token and words after it both replace that token. */
function merged(replacements: readonly TextReplacement[]): TextReplacement[] {
  const apart: TextReplacement[] = [];
  for (const next of replacements) {
    const last = apart.at(-1);
    if (!last || next.start >= last.end) apart.push(next);
    else {
      const value = last.value + next.value.slice(last.end - next.start);
      apart[apart.length - 1] = { ...last, end: Math.max(last.end, next.end), value };
    }
  }
  return apart;
}
