/**
 * Sentences that both sides changed. What they did in different places goes together; where their words would meet, it
 * would be a sentence that nobody wrote. So one side has its way, and the other one counts as not having touched it.
 */
import { changedStretch } from '@velmora/core/base/text/changed-stretch';
import { segmenter } from '@velmora/core/base/text/segmenter';
import { align, type Alignment, type Hunk } from './align-words.ts';
import { holdsRun, isBlank, isWord, keysOf, opensBlock, type Token } from './word-tokens.ts';

type Tokens = readonly Token[];

/**
 * What the yielding side says. Of sentences that can't be had from both, it says what stood there before.
 *
 * @param areTyped two people type there, and what they add to a sentence stays unless one of them replaces it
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

/** Too little of the sentence stands on both sides, or their words meet with nothing between that stood there before. */
function areApart(ours: Version, theirs: Version, areTyped: boolean): boolean {
  const [changes, others] = [changesOf(ours), changesOf(theirs)];
  if (changes.length === 0 || others.length === 0) return false;
  const pairs = touching(changes, others);
  const agreed = new Set(pairs.filter((pair) => doAgree(...pair) || areBehind(ours.old, pair)).flat());
  const own = [changes, others].map((side) => side.filter((change) => !change.isRight && !agreed.has(change)));
  const count = ours.old.filter(isWord).length;
  if (areTyped) return isReplaced(own, count);
  const gone = new Set(own.flat().flatMap(({ old }) => old.filter(isWord))).size;
  const written = own.map((side) => side.flatMap(({ now }) => now.filter(isWord)).length);
  const left = count - gone;
  if (left < Math.max(gone, Math.min(...written))) return true;
  const areAtOdds = pairs.filter((pair) => !pair.every((change) => agreed.has(change)));
  return areAtOdds.some((pair) => overlap(...pair) || !pair.some(isRight));
}

/**
 * One of two people who type wrote most of the sentence anew, or both put another word for the same one. Words that only
 * went are no reason to drop those of the other one: somebody may take back what he has just written. Nor is it one to put
 * another word for a title's only one, behind which the other one has written on.
 *
 * @param count the words of the sentence
 */
function isReplaced(sides: readonly (readonly Change[])[], count: number): boolean {
  const [ours, theirs] = sides.map((side) => side.filter(({ now }) => now.some(isWord))) as [Change[], Change[]];
  const wordsOf = (tokens: readonly Tokens[]) => tokens.flat().filter(isWord).length;
  const isMost = (side: readonly Change[], others: readonly Change[]) => {
    const added = others.filter(({ old }) => !old.some(isWord)).map(({ now }) => now);
    return 2 * wordsOf(side.map(({ old }) => old)) > count + wordsOf(added);
  };
  return isMost(ours, theirs) || isMost(theirs, ours) || touching(ours, theirs).some((pair) => overlap(...pair));
}

// Changes

/** What a side wrote in the place of some words. Places don't count blanks. */
interface Change {
  readonly from: number;
  readonly to: number;
  readonly old: Tokens;
  readonly now: Tokens;
  /** A word whose letters were put right, or the rest of it typed. It still stands there. */
  readonly isRight: boolean;
}

function changesOf({ old, from, hunks }: Version): readonly Change[] {
  let [at, place] = [0, 0];
  return hunks.flatMap((hunk) => {
    for (; at < hunk.from - from; at++) if (!isBlank(old[at]!)) place += 1;
    return changesIn(old.slice(at, hunk.to - from).filter(isSolid), hunk.tokens.filter(isSolid), place);
  });
}

const isSolid = (token: Token) => !isBlank(token);

function changesIn(old: Tokens, now: Tokens, place: number): readonly Change[] {
  const right = old.findIndex((token, at) => !now[at] || !isPutRight(token, now[at]));
  const count = right < 0 ? old.length : right;
  const changes = old.slice(0, count).map((token, at) => {
    return { from: place + at, to: place + at + 1, old: [token], now: [now[at]!], isRight: true };
  });
  if (count === old.length && count === now.length) return changes;
  const rest = { old: old.slice(count), now: now.slice(count), isRight: false };
  return [...changes, { ...rest, from: place + count, to: place + old.length }];
}

function isPutRight(old: Token, now: Token): boolean {
  if (!isWord(old) || !isWord(now)) return !isWord(old) && !isWord(now);
  const [was, is] = [old.key.slice(1), now.key.slice(1)];
  const { start, end } = changedStretch(was, is);
  const isMostlySame = 3 * (start + was.length - end) >= 2 * Math.max(was.length, is.length);
  return isMostlySame || is.startsWith(was) || lettersOf(was) === lettersOf(is);
}

/** In whatever order, and with whatever number. */
const lettersOf = (word: string) => [...word.replace(/\p{N}+/gu, '')].toSorted().join('');

/** Changes of both sides with nothing between them. */
function touching(ours: readonly Change[], theirs: readonly Change[]): readonly (readonly [Change, Change])[] {
  let next = 0;
  return ours.flatMap((our) => {
    while (next < theirs.length && theirs[next]!.to < our.from) next++;
    const pairs: (readonly [Change, Change])[] = [];
    for (let at = next; at < theirs.length && theirs[at]!.from <= our.to; at++) pairs.push([our, theirs[at]!]);
    return pairs;
  });
}

/** Both wrote the same, and one may have gone on. */
function doAgree(ours: Change, theirs: Change): boolean {
  const [our, their] = [keysOf(ours.now), keysOf(theirs.now)];
  const isSamePlace = ours.from === theirs.from && ours.to === theirs.to;
  const isOneLeft = (our.length === 0) !== (their.length === 0);
  return isSamePlace && !isOneLeft && (holdsRun(our, their) || holdsRun(their, our));
}

/**
 * Both went on behind all that stood there, so that what each of them wrote can stay as it is. Of two full stops, the
 * first one seems to be new.
 */
function areBehind(sentence: Tokens, changes: readonly Change[]): boolean {
  const keys = keysOf(sentence.filter(isSolid));
  const isBehind = ({ from, old, now }: Change) => {
    return old.length === 0 && keys.slice(from).every((key, at) => key === now[at]?.key);
  };
  return sentence.some(isWord) && changes.every(isBehind);
}

const isRight = (change: Change) => change.isRight;
const overlap = (ours: Change, theirs: Change) => ours.from < theirs.to && theirs.from < ours.to;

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
  for (const { from, to } of hunks) {
    // What comes between two sentences of a line may belong to either, and without its full stop a sentence goes on.
    let at = from === to ? from : from + 1;
    for (; at < to || (at < base.length && isBlank(base[at]!)); at++) if (at > 0) ends.delete(at);
    if (at > 0 && at < base.length && !opensBlock(base[at]!)) ends.delete(at);
  }
  return Array.from(ends)
    .toSorted((a, b) => a - b)
    .map((to, at, all) => ({ from: all[at - 1] ?? 0, to }));
}

/** Stands for what is no letter. */
const OBJECT = '\ufffc';

interface Version {
  readonly from: number;
  readonly old: Tokens;
  readonly hunks: readonly Hunk[];
  readonly now: Tokens;
  /** New lines behind it. */
  readonly below: Tokens;
}

function versionsOf(base: Tokens, sentences: readonly Sentence[], { kept, hunks }: Alignment): readonly Version[] {
  let next = 0;
  return sentences.map(({ from, to }) => {
    const now: Token[] = [];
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
        for (const token of tokens) now.push(token); // more than one call can take
        own.push({ ...hunk, tokens });
        if (end >= 0) below = hunk.tokens.slice(end);
        at = hunk.to;
      }
      if (at >= to) break;
      now.push(kept[at]!);
    }
    return { from, old: base.slice(from, to), hunks: own, now, below };
  });
}
