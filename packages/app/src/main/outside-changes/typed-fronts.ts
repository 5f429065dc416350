/**
 * Whoever writes a word in front of another one has both as one until he comes to the blank. Where two people do so at
 * the same time, each would seem to have put another word in the place of that one.
 */
import { align } from './align-words.ts';
import { isWord, type Token } from './word-tokens.ts';

type Tokens = readonly Token[];

/** What each side says, with such words apart where both have one. */
export function withFrontsApart(base: Tokens, live: Tokens, file: Tokens): readonly [live: Tokens, file: Tokens] {
  const [ours, theirs] = [frontsOf(base, live), frontsOf(base, file)];
  const apart = (side: Tokens, own: Fronts, others: Fronts) => {
    const shared = new Map([...own].flatMap(([at, token]) => (others.has(at) ? [[token, base[at]!] as const] : [])));
    return shared.size === 0 ? side : side.flatMap((token) => halvesOf(token, shared.get(token)));
  };
  return [apart(live, ours, theirs), apart(file, theirs, ours)];
}

/** By the place of the old word the one that ends in it now. */
type Fronts = ReadonlyMap<number, Token>;

function frontsOf(base: Tokens, side: Tokens): Fronts {
  return new Map(
    align(base, side).hunks.flatMap(({ to, tokens }) => {
      const [old, now] = [base[to - 1], tokens.at(-1)];
      const isLonger = old && now && isWord(old) && now.units.length > old.units.length;
      return isLonger && now.key.endsWith(old.key.slice(1)) ? [[to - 1, now] as const] : [];
    }),
  );
}

function halvesOf(token: Token, old: Token | undefined): Tokens {
  if (!old) return [token];
  const at = token.units.length - old.units.length;
  return [
    { key: token.key.slice(0, at + 1), units: token.units.slice(0, at) },
    { key: old.key, units: token.units.slice(at) },
  ];
}
