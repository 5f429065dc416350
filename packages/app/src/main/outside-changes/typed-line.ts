/**
 * A line in which the author is typing while another program writes it anew. Of two such sentences one has its way; but he
 * types on, and the rest of a word whose beginning went would stick to whatever stands there then.
 */
import { sameEnds } from '@velmora/core/base/data/lists';
import { editorDocumentToMarkdown } from '@velmora/core/words/rich-text/editor-document';
import { deltaToEditorDoc } from '../../shared/document/words/delta.ts';
import { samePairs } from '../../shared/document/words/sequence-diff.ts';
import { align, type Hunk } from './align-words.ts';
import { mergeTokens, mergeWords, type Side, type Typing, type Versions } from './merge-words.ts';
import { isBlank, isWord, keysOf, lineKey, type Lines, linesOf, type Token, tokensOf } from './word-tokens.ts';

/**
 * What the merge gives, with all that was typed: where it was typed in the line, behind what took the place of the words
 * around it, or in a line of its own when that one is gone.
 */
export function mergeTyped(versions: Versions<string>, favoured: Side, typing?: Typing): string {
  const merge = (live: string) => mergeWords({ ...versions, live }, favoured, typing);
  const merged = merge(versions.live);
  const [base, live, lines] = [linesIn(versions.base), linesIn(versions.live), linesIn(merged)];
  const { head, tail } = sameEnds(base.map(lineKey), live.map(lineKey));
  const at = base.length - tail - 1; // a new line belongs to the one before
  if (at < 0 || head < at) return merged;
  const [old, now] = [base[at]!, live.slice(at, live.length - tail).flat()];
  const counted = [base, linesIn(versions.file), lines].map((each) => solidKeys(each.flat()));
  const lost = align(old, now).hunks.filter(({ tokens }) => {
    const [before, theirs, stands] = counted.map((keys) => countRuns(keys, solidKeys(tokens))) as [
      number,
      number,
      number,
    ];
    return tokens.some(isWord) && stands <= theirs && theirs <= before; // the file may say the same
  });
  if (lost.length === 0) return merged;
  const typedIn = (line: readonly Token[]) =>
    mergeTokens({ base: old, live: withTyped(old, lost, line), file: line }, favoured, typing);
  const place = placeIn(lines, base, at);
  if (place !== undefined) return written(lines.with(place, typedIn(lines[place]!)));
  return merge(written(base.toSpliced(at + 1, 0, typedIn([old[0]!]))));
}

/** The old line with what was typed, which comes behind those words that the new line has others for. */
function withTyped(old: readonly Token[], typed: readonly Hunk[], line: readonly Token[]): readonly Token[] {
  const { hunks } = align(old, line);
  return typed.reduceRight((tokens, { from, to, tokens: words }) => {
    const replaced = hunks.find((hunk) => hunk.from < to && from < hunk.to);
    return replaced ? tokens.toSpliced(replaced.to, 0, ...words) : tokens.toSpliced(from, to - from, ...words);
  }, old);
}

/** The line that stands for one of the base, unless that is gone. */
function placeIn(lines: Lines, base: Lines, at: number): number | undefined {
  const [old, now] = [base.map(lineKey), lines.map(lineKey)];
  const moved = now.indexOf(old[at]!);
  if (moved >= 0) return moved;
  const same = samePairs(old, now);
  const [before, newBefore] = same.findLast(([place]) => place < at) ?? [-1, -1];
  const [next, newNext] = same.find(([place]) => place > at) ?? [old.length, now.length];
  const [were, are] = [next - before - 1, newNext - newBefore - 1];
  if (were === are) return newBefore + at - before;
  return were === 1 && are > 0 ? newNext - 1 : undefined;
}

const linesIn = (words: string): Lines => linesOf(tokensOf(words));

/** Blanks come and go beside words that stay. */
const solidKeys = (tokens: readonly Token[]) => keysOf(tokens.filter((token) => !isBlank(token)));

const countRuns = (keys: readonly string[], run: readonly string[]): number =>
  keys.filter((_, start) => run.every((key, index) => keys[start + index] === key)).length;

const written = (lines: Lines): string =>
  editorDocumentToMarkdown(deltaToEditorDoc(lines.flat().flatMap(({ units }) => units)));
