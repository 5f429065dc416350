/** What one side has kept of a text, and what it has in the place of the rest. */
import { samePairs } from '../../shared/document/words/sequence-diff.ts';
import { BLOCK_START, isWord, keysOf, type Token } from './word-tokens.ts';

/** What one side has in the place of some tokens of the base. */
export interface Hunk {
  readonly from: number;
  readonly to: number;
  readonly tokens: readonly Token[];
}

export interface Alignment {
  /** For each token of the base the side's own, where the side kept it. */
  readonly kept: readonly (Token | undefined)[];
  readonly hunks: readonly Hunk[];
}

/** Blocks that stayed are found first, so that equal words of different blocks aren't taken for each other. */
export function align(base: readonly Token[], other: readonly Token[]): Alignment {
  const kept: (Token | undefined)[] = Array.from({ length: base.length });
  const hunks: Hunk[] = [];
  const blocks = { base: blocksOf(base), other: blocksOf(other) };
  let [baseAt, otherAt] = [0, 0];
  const alignUpTo = (baseEnd: number, otherEnd: number): void => {
    const parts = [base.slice(baseAt, baseEnd), other.slice(otherAt, otherEnd)] as const;
    const pairs = slidToStart(commonTokens(...parts), keysOf(parts[0]), keysOf(parts[1]));
    const [baseStart, otherStart] = [baseAt, otherAt];
    for (const [old, next] of [...pairs, [baseEnd - baseStart, otherEnd - otherStart] as const]) {
      const [to, end] = [baseStart + old, otherStart + next];
      if (baseAt < to || otherAt < end) hunks.push({ from: baseAt, to, tokens: other.slice(otherAt, end) });
      if (to < baseEnd) kept[to] = other[end];
      [baseAt, otherAt] = [to + 1, end + 1];
    }
    [baseAt, otherAt] = [baseEnd, otherEnd];
  };
  const same = samePairs(
    blocks.base.map(({ key }) => key),
    blocks.other.map(({ key }) => key),
  );
  for (const [old, next] of same) {
    const [known, found] = [blocks.base[old]!, blocks.other[next]!];
    alignUpTo(known.start, found.start);
    alignUpTo(known.end, found.end);
  }
  alignUpTo(base.length, other.length);
  return { kept, hunks };
}

/**
 * Of "a b" that was "a" either blank may be the new one. What was added or removed is taken to begin as early as it can,
 * so that two sides who did the same are seen to have done so.
 */
function slidToStart(
  pairs: readonly (readonly [number, number])[],
  base: readonly string[],
  other: readonly string[],
): (readonly [number, number])[] {
  const slid = [...pairs];
  for (let index = 1; index <= slid.length; index++) {
    const [baseEnd, otherEnd] = slid[index] ?? [base.length, other.length];
    for (let [before, end] = [index - 1, [baseEnd, otherEnd] as const]; before >= 0; before--) {
      const [baseAt, otherAt] = slid[before]!;
      const [removed, added] = [end[0] - baseAt - 1, end[1] - otherAt - 1];
      if ((removed === 0) === (added === 0)) break; // nothing, or one thing in place of another
      if (base[end[0] - 1] !== other[end[1] - 1]) break;
      slid[before] = [end[0] - 1, end[1] - 1];
      end = slid[before]!;
    }
  }
  return slid;
}

function blocksOf(tokens: readonly Token[]): { readonly key: string; readonly start: number; readonly end: number }[] {
  const starts = tokens.flatMap(({ key }, index) => (key === BLOCK_START || index === 0 ? [index] : []));
  return starts.map((start, index) => {
    const end = starts[index + 1] ?? tokens.length;
    const words = tokens.slice(start, end).map(({ key }) => key);
    return { key: words.join('\0'), start, end };
  });
}

/**
 * The places of what both have, in order. Words are found first. Blanks are everywhere, and as many of them as possible
 * would leave words apart that belong together.
 */
export function commonTokens(one: readonly Token[], other: readonly Token[]): (readonly [number, number])[] {
  const wordsOf = (tokens: readonly Token[]) =>
    tokens.flatMap((token, at) => (isWord(token) ? [{ ...token, at }] : []));
  const [ours, theirs] = [wordsOf(one), wordsOf(other)];
  const common: (readonly [number, number])[] = [];
  let [oneAt, otherAt] = [0, 0];
  for (const [our, their] of [...samePairs(keysOf(ours), keysOf(theirs)), [ours.length, theirs.length] as const]) {
    const [oneEnd, otherEnd] = [ours[our]?.at ?? one.length, theirs[their]?.at ?? other.length];
    for (const [a, b] of samePairs(keysOf(one.slice(oneAt, oneEnd)), keysOf(other.slice(otherAt, otherEnd)))) {
      common.push([oneAt + a, otherAt + b]);
    }
    if (our < ours.length) common.push([oneEnd, otherEnd]);
    [oneAt, otherAt] = [oneEnd + 1, otherEnd + 1];
  }
  return common;
}
