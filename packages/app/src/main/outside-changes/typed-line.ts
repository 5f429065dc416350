/**
 * A line in which the author is typing while another program writes it anew. Of two such sentences one has its way; but he
 * types on, and the rest of a word whose beginning went would stick to whatever stands there then.
 */
import { sameEnds } from '@velmora/core/base/data/lists';
import { sameData } from '@velmora/core/base/data/plain-data';
import { editorDocumentToMarkdown } from '@velmora/core/words/rich-text/editor-document';
import { deltaToEditorDoc } from '../../shared/document/words/delta.ts';
import { samePairs } from '../../shared/document/words/sequence-diff.ts';
import { align } from './align-words.ts';
import { mergeWords, type Side, type Typing, type Versions } from './merge-words.ts';
import { blankAfter, isBlank, isWord, keysOf, lineKey, linesOf, opensBlock, tokensOf } from './word-tokens.ts';
import type { Lines, Token } from './word-tokens.ts';

/**
 * What the merge gives, with all that was typed: in its line, where that was only moved, behind what the line says now, or
 * in a line of its own where that one is gone.
 */
export function mergeTyped(versions: Versions<string>, favoured: Side, typing?: Typing): string {
  const merge = (live: string) => mergeWords({ ...versions, live }, favoured, typing);
  const merged = merge(versions.live);
  const [base, live, lines] = [linesIn(versions.base), linesIn(versions.live), linesIn(merged)];
  const { head, tail } = sameEnds(base.map(lineKey), live.map(lineKey));
  const at = base.length - tail - 1; // a new line belongs to the one before
  if (at < 0 || head < at) return merged;
  const [old, now] = [base[at]!, live.slice(at, live.length - tail).flat()];
  const counted = [base, linesIn(versions.file), lines].map((each) => keysOf(each.flat()));
  const lost = align(old, now).hunks.filter(({ tokens }) => {
    const [before, theirs, stands] = counted.map((keys) => countRuns(keys, keysOf(tokens))) as [number, number, number];
    return tokens.some(isWord) && stands <= theirs && theirs <= before; // the file may say the same
  });
  if (lost.length === 0) return merged;
  const typed = lost.flatMap(({ tokens }) => tokens);
  const place = placeIn(lines, base, at);
  if (place === undefined) {
    const own = opensBlock(typed[0]!) ? typed : behind([old[0]!], typed);
    return merge(written(base.toSpliced(at + 1, 0, own)));
  }
  const line = lines[place]!;
  if (lineKey(line) === lineKey(old)) return written(lines.with(place, now));
  const half = keysOf(old.slice(lost[0]!.from, lost[0]!.to)); // of a word that was saved meanwhile
  const isLast = half.length > 0 && sameData(keysOf(line.slice(-half.length)), half);
  return written(lines.with(place, behind(isLast ? line.slice(0, -half.length) : line, typed)));
}

/** What was typed comes behind the line's words, with a blank between them. */
function behind(line: readonly Token[], typed: readonly Token[]): readonly Token[] {
  const [last, first] = [line.at(-1)!, typed[0]!];
  if (isBlank(first)) return behind(line, typed.slice(1));
  const isApart = !isWord(first) || isBlank(last) || opensBlock(last);
  return isApart ? [...line, ...typed] : [...line, blankAfter(last), ...typed];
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

const countRuns = (keys: readonly string[], run: readonly string[]): number =>
  keys.filter((_, start) => run.every((key, index) => keys[start + index] === key)).length;

const written = (lines: Lines): string =>
  editorDocumentToMarkdown(deltaToEditorDoc(lines.flat().flatMap(({ units }) => units)));
