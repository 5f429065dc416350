/**
 * Sentences that both sides wrote anew. Merged word by word they would say what nobody wrote, so one side has its way, and
 * the other one counts as not having touched them. Small changes of both go together as ever.
 */
import { sameEnds, sameStrings } from '@velmora/core/base/data/lists';
import { changedStretch } from '@velmora/core/base/text/changed-stretch';
import { segmenter } from '@velmora/core/base/text/segmenter';
import { align, type Alignment, type Hunk } from './align-words.ts';
import { holdsRun, isWord, keysOf, opensBlock, type Token } from './word-tokens.ts';

type Tokens = readonly Token[];

/**
 * What the yielding side says. Of sentences that both wrote anew, it says what stood there before.
 *
 * @param areTyped two people type there, and whatever they only add to a sentence stays
 */
export function withoutReworded(base: Tokens, winning: Tokens, yielding: Tokens, areTyped: boolean): Tokens {
  const [theirs, ours] = [align(base, winning), align(base, yielding)];
  const sentences = sentencesOf(base, [...theirs.hunks, ...ours.hunks]);
  const winner = versionsOf(base, sentences, theirs);
  const versions = versionsOf(base, sentences, ours);
  const isReworded = versions.map((version, at) => areApart(version, winner[at]!, areTyped));
  if (!isReworded.includes(true)) return yielding;
  return versions.flatMap(({ old, now, below }, at) => [...(isReworded[at] ? old : now), ...below]);
}

/** Both have less than half of the old sentence in common, or of their new ones, or put something else in one place. */
function areApart(ours: Version, theirs: Version, areTyped: boolean): boolean {
  const { old } = ours;
  const [before, our, their] = [old, ours.now, theirs.now].map(keysOf) as [string[], string[], string[]];
  if (sameStrings(before, our) || sameStrings(before, their) || sameStrings(our, their)) return false;
  const left = old.filter((token, at) => isWord(token) && [ours, theirs].every((side) => isLeft(side, at)));
  if (areTyped && left.length === wordsOf(old).length) return false;
  const [words, others] = [wordsOf(ours.now), wordsOf(theirs.now)];
  const { head } = sameEnds(words, others); // both may have written the same, and one went on
  const common = Math.max(left.length, head);
  const length = Math.max(1, wordsOf(old).length);
  const added = Math.min(words.length, others.length) - common;
  if (2 * common < length || added > Math.min(common, Math.max(2, length / 2))) return true;
  return clash(ours, theirs, added > Math.max(1, length / 4));
}

const wordsOf = (tokens: Tokens) => keysOf(tokens.filter(isWord));

/** A word also stays when its letters are put right, or the rest of it is typed. */
function isLeft({ from, old, changes }: Version, at: number): boolean {
  const change = changes[at];
  if (!change) return true;
  const [was, is] = [old[at]!, change.tokens[from + at - change.from]].map((token) => token?.key.slice(1) ?? '') as [
    string,
    string,
  ];
  const { start, end } = changedStretch(was, is);
  return is.startsWith(was) || 4 * (start + was.length - end) >= was.length + is.length;
}

/** @param areLong what both added is too much to stand one behind the other */
function clash({ from, old, hunks }: Version, { hunks: theirs }: Version, areLong: boolean): boolean {
  let next = 0;
  return hunks.some((our) => {
    while (next < theirs.length && theirs[next]!.to < our.from) next++;
    for (let at = next; at < theirs.length && theirs[at]!.from <= our.to; at++) {
      const their = theirs[at]!;
      const both = old.slice(Math.max(our.from, their.from) - from, Math.max(0, Math.min(our.to, their.to) - from));
      if (areAtOdds(our, their, both.some(isWord), areLong)) return true;
    }
    return false;
  });
}

/** @param isSameWord both replaced it; a blank at the end of a line is none, though both go on there */
function areAtOdds(ours: Hunk, theirs: Hunk, isSameWord: boolean, areLong: boolean): boolean {
  const isSamePlace = ours.from === theirs.from && ours.to === theirs.to;
  if (!isSameWord && !(isSamePlace && areLong)) return false;
  if (![ours, theirs].every(({ tokens }) => tokens.some(isWord))) return false;
  const [our, their] = [keysOf(ours.tokens), keysOf(theirs.tokens)];
  return !holdsRun(our, their) && !holdsRun(their, our);
}

// Sentences

interface Sentence {
  readonly from: number;
  readonly to: number;
}

/** A line's last one needs no full stop. Those across which somebody has changed something are one. */
function sentencesOf(base: Tokens, hunks: readonly Hunk[]): readonly Sentence[] {
  const ends = new Set([0, base.length]);
  let line = new Map<number, number>();
  let text = '';
  const endLine = () => {
    for (const { index } of segmenter('und', 'sentence').segment(text)) if (index > 0) ends.add(line.get(index) ?? 0);
    [line, text] = [new Map(), ''];
  };
  for (const [at, token] of base.entries()) {
    if (opensBlock(token)) {
      endLine();
      ends.add(at);
      continue;
    }
    line.set(text.length, at);
    text += token.units.map(({ insert }) => (typeof insert === 'string' ? insert : OBJECT)).join('');
  }
  endLine();
  for (const { from, to } of hunks) for (let at = from + 1; at < to; at++) ends.delete(at);
  return Array.from(ends)
    .toSorted((a, b) => a - b)
    .map((to, at, all) => ({ from: all[at - 1] ?? 0, to }));
}

/** Stands for what is no letter. */
const OBJECT = '\ufffc';

interface Version {
  readonly from: number;
  /** What stood there, and by what each word of it was replaced. */
  readonly old: Tokens;
  readonly changes: readonly (Hunk | undefined)[];
  readonly hunks: readonly Hunk[];
  readonly now: Tokens;
  /** New lines behind it. */
  readonly below: Tokens;
}

function versionsOf(base: Tokens, sentences: readonly Sentence[], { kept, hunks }: Alignment): readonly Version[] {
  let next = 0;
  return sentences.map(({ from, to }) => {
    const now: Token[] = [];
    const changes: (Hunk | undefined)[] = [];
    const own: Hunk[] = [];
    let below: Tokens = [];
    for (let at = from; ; at++) {
      const hunk = hunks[next];
      if (hunk && hunk.from === at && hunk.to <= to) {
        next += 1;
        const isLast = hunk.to === to && (to === base.length || opensBlock(base[to]!));
        const isWhole = from < to && hunk.from === from; // begins with the line itself
        const end = isLast ? hunk.tokens.findIndex((token, index) => opensBlock(token) && (index > 0 || !isWhole)) : -1;
        const tokens = end < 0 ? hunk.tokens : hunk.tokens.slice(0, end);
        now.push(...tokens);
        own.push({ ...hunk, tokens });
        if (end >= 0) below = hunk.tokens.slice(end);
        while (at < hunk.to) {
          changes.push(hunk);
          at += 1;
        }
      }
      if (at >= to) break;
      now.push(kept[at]!);
      changes.push(undefined);
    }
    return { from, old: base.slice(from, to), changes, hunks: own, now, below };
  });
}
