/**
 * Words that two sides changed, merged word by word: what only one side changed is taken from it, and where both wrote
 * something else, both stay. Only how words look can't be had twice; there one side is favoured.
 */
import { appendTo, compareText } from '@velmora/core/base/data/lists';
import { ownEntry, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import { segmenter } from '@velmora/core/base/text/segmenter';
import { editorDocumentToMarkdown } from '@velmora/core/words/rich-text/editor-document';
import { deltaToEditorDoc, type TextUnit } from '../../shared/document/words/delta.ts';
import { samePairs } from '../../shared/document/words/sequence-diff.ts';
import { align, commonTokens, type Hunk } from './align-words.ts';
import { withoutReworded } from './reworded-lines.ts';
import { withFrontsApart } from './typed-fronts.ts';
import {
  holdsRun,
  isBlank,
  isWord,
  keysOf,
  lineKey,
  type Lines,
  linesOf,
  opensBlock,
  type Token,
  tokensOf,
} from './word-tokens.ts';

/** `live`: what stands in the open presentation. `file`: what another program wrote. */
export type Side = 'live' | 'file';

/** Three states of one thing: as both sides last had it, and as each has it now. */
export interface Versions<Value> {
  readonly base: Value;
  readonly live: Value;
  readonly file: Value;
}

/**
 * Whoever wrote the file types as the author does, and didn't write sentences anew. `apart`: neither of them had any new
 * word of the other one. `mixed`: they may have, and what both say is one word then.
 */
export type Typing = 'apart' | 'mixed';

export function mergeWords({ base, live, file }: Versions<string>, favoured: Side, typing?: Typing): string {
  if (live === file || base === file) return live;
  if (base === live) return file;
  const [old, ...sides] = [tokensOf(base), tokensOf(live), tokensOf(file)] as const;
  const areTyped = typing !== undefined;
  const [ours, theirs] = areTyped ? withFrontsApart(old, ...sides) : sides;
  const tokens = { base: old, live: ours, file: theirs };
  const yielding = favoured === 'live' ? 'file' : 'live';
  const kept = withoutReworded(tokens.base, tokens[favoured], tokens[yielding], areTyped);
  const joined = mergeTokens({ ...tokens, [yielding]: kept }, favoured, typing);
  const merged = (areTyped ? withEndBlanks(joined, tokens.live) : joined).flatMap(({ units }) => units);
  return editorDocumentToMarkdown(deltaToEditorDoc(merged));
}

/**
 * What either text says, for texts that nobody knows a common state of. Nothing is taken away. Lines that have little in
 * common both stand, and are never made one.
 */
export function joinedWords(live: string, file: string): string {
  if (live === file) return live;
  const joined = joinedLines(tokensOf(live), tokensOf(file), 'live', (own, others) =>
    areTwo(own, others) ? undefined : joinedBegun(own.flat(), others.flat(), 'live'),
  );
  return editorDocumentToMarkdown(deltaToEditorDoc(joined.flatMap(({ units }) => units)));
}

/**
 * The words that stand in one of the other texts as well. Of one that `file` has only begun, as much as it has, and one
 * that is only begun here may stand there whole.
 */
export function wordsIn(words: string, other: string, file: string): string {
  const [tokens, theirs] = [tokensOf(words), tokensOf(file)];
  const known = new Map(commonTokens(tokens, tokensOf(other)).map(([at]) => [at, tokens[at]!]));
  let [from, theirFrom] = [0, 0];
  for (const [at, their] of [...commonTokens(tokens, theirs), [tokens.length, theirs.length] as const]) {
    const begun = theirs.slice(theirFrom, their).filter(isWord);
    for (let index = from; index < at; index++) {
      const own = tokens[index]!;
      const same = isWord(own) && begun.find(({ key }) => own.key.startsWith(key) || key.startsWith(own.key));
      if (same && !known.has(index)) known.set(index, own.key.startsWith(same.key) ? same : own);
    }
    if (at < tokens.length) known.set(at, tokens[at]!);
    [from, theirFrom] = [at + 1, their + 1];
  }
  for (const at of known.keys()) {
    const blank = isWord(tokens[at]!) && tokens[at - 1];
    if (blank && isBlank(blank)) known.set(at - 1, blank);
  }
  if (known.size === tokens.length && tokens.every((token, at) => known.get(at) === token)) return words;
  const kept = tokens.flatMap((_, at) => known.get(at)?.units ?? []);
  return editorDocumentToMarkdown(deltaToEditorDoc(kept));
}

/** With so many same words nobody begins a line by chance. */
const SAME_START = 3;

/** Such lines are one: somebody has read what the other one had written, and both went on with it. */
function beginAlike(...lines: readonly [readonly Token[], readonly Token[]]): boolean {
  const [one, other] = lines.map((line) => keysOf(line.filter(isWord)).slice(0, SAME_START));
  return one!.length === SAME_START && sameData(one, other);
}

/** Two lines each have more words of their own than in common, and don't begin alike. */
function areTwo(lines: Lines, others: Lines): boolean {
  const wordsOf = (line: readonly Token[] = []) => new Set(keysOf(line.filter(isWord)));
  return lines.some((line, at) => {
    const [own, other] = [wordsOf(line), wordsOf(others[at])];
    const common = [...own].filter((word) => other.has(word)).length;
    return !beginAlike(line, others[at] ?? []) && Math.min(own.size, other.size) > 2 * common;
  });
}

// The merge

/** All that both did, also where no sentence of either is left. */
export function mergeTokens(
  { base, live, file }: Versions<readonly Token[]>,
  favoured: Side,
  typing?: Typing,
): Token[] {
  const alignments = { live: align(base, live), file: align(base, file) };
  const changes = (['live', 'file'] as const).flatMap((side) =>
    alignments[side].hunks.map((hunk) => ({ ...hunk, side })),
  );
  const keptByBoth = (index: number): Token[] => {
    const [ours, theirs] = [alignments.live.kept[index], alignments.file.kept[index]];
    return ours && theirs ? [withMergedLook({ base: base[index]!, live: ours, file: theirs }, favoured)] : [];
  };
  const merged: (readonly Token[])[] = [];
  let at = 0;
  const keepUpTo = (end: number): void => {
    while (at < end) merged.push(keptByBoth(at++));
  };
  for (const { from, to, hunks } of clustersOf(changes)) {
    keepUpTo(from);
    const versionOf = (side: Side): Token[] => {
      const version: (readonly Token[])[] = [];
      let index = from;
      for (const hunk of hunks) {
        if (hunk.side !== side) continue;
        while (index < hunk.from) version.push(keptByBoth(index++));
        version.push(hunk.tokens);
        index = hunk.to;
      }
      while (index < to) version.push(keptByBoth(index++));
      return version.flat();
    };
    const writes = (side: Side) => hunks.some((hunk) => hunk.side === side && hunk.tokens.length > 0);
    if (writes('live') && writes('file')) {
      const [ours, theirs] = [versionOf('live'), versionOf('file')];
      const isMixed = typing === 'mixed' || (typing === 'apart' && beginAlike(ours, theirs));
      const join = isMixed ? joinedBegun : from === to ? inOrder : joinedTokens;
      const areApart = typing === 'apart' && !isMixed && from === to;
      merged.push(bothOf(ours, theirs, favoured, join, areApart));
    } else merged.push(versionOf(writes('file') ? 'file' : 'live'));
    at = to;
  }
  keepUpTo(base.length);
  return withBlanksBetween(merged.flat(), [live, file]);
}

/**
 * One side may have removed the very blank beside which the other one wrote. Then two words would be one, or a block would
 * begin with a blank as on neither side.
 */
function withBlanksBetween(tokens: readonly Token[], sides: readonly (readonly Token[])[]): Token[] {
  const leads = (token: Token, at: number, all: readonly Token[]) =>
    isBlank(token) && (at === 0 || opensBlock(all[at - 1]!));
  const mayLead = sides.some((side) => side.some(leads));
  const areOne = (one: Token, next: Token) => {
    if (![one, next].every((token) => token.key.startsWith('w') && isWord(token))) return false;
    const [word] = segmenter('und', 'word').segment(one.key.slice(1) + next.key.slice(1));
    return word!.segment.length === one.key.length + next.key.length - 2;
  };
  return tokens.flatMap((token, at) => {
    if (!mayLead && leads(token, at, tokens)) return [];
    const next = tokens[at + 1];
    return next && areOne(token, next) ? [token, blankAfter(token)] : [token];
  });
}

/**
 * Whoever has typed a blank at the end of a line is about to write his next word there. What somebody else wrote in that
 * line comes before the blank, or the two words would be one.
 */
function withEndBlanks(merged: readonly Token[], live: readonly Token[]): readonly Token[] {
  const endsLine = (tokens: readonly Token[], at: number) => at === tokens.length - 1 || opensBlock(tokens[at + 1]!);
  const last = new Set(
    live.filter((_, at) => at + 1 < live.length && isBlank(live[at + 1]!) && endsLine(live, at + 1)),
  );
  let isAwaited = false;
  return merged.flatMap((token, at) => {
    isAwaited = last.has(token) || (isAwaited && !opensBlock(token));
    return isAwaited && endsLine(merged, at) && !isBlank(token) ? [token, blankAfter(token)] : [token];
  });
}

interface Change extends Hunk {
  readonly side: Side;
}

interface Cluster {
  readonly from: number;
  to: number;
  readonly hunks: Change[];
}

/** Changes of the two sides that touch the same words belong together. */
function clustersOf(hunks: readonly Change[]): Cluster[] {
  const clusters: Cluster[] = [];
  for (const hunk of hunks.toSorted((a, b) => a.from - b.from || a.to - b.to)) {
    const last = clusters.at(-1);
    if (last && (hunk.from < last.to || (hunk.from === last.from && hunk.to === last.to))) {
      last.to = Math.max(last.to, hunk.to);
      last.hunks.push(hunk);
    } else clusters.push({ from: hunk.from, to: hunk.to, hunks: [hunk] });
  }
  return clusters;
}

/**
 * What both wrote in one place.
 *
 * @param join makes one text of what they wrote in a line
 * @param areApart neither had anything of the other one: two sentences may begin alike, and are saved word by word
 */
function bothOf(
  live: readonly Token[],
  file: readonly Token[],
  favoured: Side,
  join: (live: readonly Token[], file: readonly Token[], favoured: Side) => readonly Token[],
  areApart: boolean,
): readonly Token[] {
  const [ours, theirs] = [keysOf(live), keysOf(file)];
  const areTwo = areApart && live.some(isWord) && file.some(isWord);
  if (!areTwo && ours.length === theirs.length && holdsRun(ours, theirs)) return favoured === 'live' ? live : file;
  // Who has only typed the blank before his next word writes that behind the words of the other one.
  if (live.every(isBlank) && isWord(file.at(-1)!)) return [...file, ...live];
  if (file.every(isBlank) && isWord(live.at(-1)!)) return [...live, ...file];
  if (!areTwo && holdsRun(ours, theirs)) return live;
  if (!areTwo && holdsRun(theirs, ours)) return file;
  const [our, their] = [lineAndBelow(live), lineAndBelow(file)];
  if (our.below.length === 0 && their.below.length === 0) return join(live, file, favoured);
  return [...join(our.line, their.line, favoured), ...joinedLines(our.below, their.below, favoured)];
}

/** What goes on in the line that stands there, and new lines behind it. */
function lineAndBelow(tokens: readonly Token[]) {
  const start = tokens.findIndex(opensBlock);
  const end = start < 0 ? tokens.length : start;
  return { line: tokens.slice(0, end), below: tokens.slice(end) };
}

/**
 * New lines of both. One that a side has only begun is none of its own.
 *
 * @param asOne makes lines that differ one text, where they are
 */
function joinedLines(
  live: readonly Token[],
  file: readonly Token[],
  favoured: Side,
  asOne?: (own: Lines, others: Lines) => readonly Token[] | undefined,
): readonly Token[] {
  const [ours, theirs] = [linesOf(live), linesOf(file)];
  const joined: (readonly Token[])[] = [];
  let [ourAt, theirAt] = [0, 0];
  for (const [our, their] of [
    ...samePairs(ours.map(lineKey), theirs.map(lineKey)),
    [ours.length, theirs.length] as const,
  ]) {
    const [own, others] = [ours.slice(ourAt, our), theirs.slice(theirAt, their)];
    joined.push(asOne?.(own, others) ?? inOrder(withoutBegunLines(own, others), withoutBegunLines(others, own)));
    if (our < ours.length) joined.push((favoured === 'live' ? ours[our] : theirs[their])!);
    [ourAt, theirAt] = [our + 1, their + 1];
  }
  return joined.flat();
}

/** Only the others that have a line's rarest word may hold it. */
function withoutBegunLines(lines: Lines, others: Lines): readonly Token[] {
  const holders = new Map<string, string[][]>();
  for (const keys of others.map(keysOf)) for (const key of new Set(keys)) appendTo(holders, key, keys);
  const isBegun = (run: readonly string[]) => {
    const [fewest = []] = run.map((key) => holders.get(key) ?? []).toSorted((a, b) => a.length - b.length);
    return fewest.some((keys) => holdsRun(keys, run));
  };
  return lines.filter((line) => !isBegun(keysOf(line))).flat();
}

/**
 * All that either has, and what both have only once. The outcome follows from the words, so that it is the same wherever
 * they meet.
 *
 * @param ownOf what one side says of its own where the other one says something else
 */
function joinedTokens(
  live: readonly Token[],
  file: readonly Token[],
  favoured: Side,
  ownOf: (tokens: readonly Token[], others: readonly Token[]) => readonly Token[] = (tokens) => tokens,
): readonly Token[] {
  const isLiveFirst = compareText(keysOf(live).join(''), keysOf(file).join('')) <= 0;
  const [first, second] = isLiveFirst ? [live, file] : [file, live];
  const isFirstFavoured = isLiveFirst === (favoured === 'live');
  const common = withoutBlanksAmid(commonTokens(first, second), first, second);
  const elsewhere = spareWords(first, new Set(common.map(([at]) => at)));
  const joined: (readonly Token[])[] = [];
  let [firstAt, secondAt] = [0, 0];
  for (const [one, other] of [...common, [first.length, second.length] as const]) {
    const [own, added] = [first.slice(firstAt, one), second.slice(secondAt, other)];
    const around = [second[secondAt - 1], second[other]];
    const others = withoutSpare(elsewhere, added, around);
    joined.push(inOrder(ownOf(own, others), ownOf(others, own)));
    if (one < first.length) joined.push([isFirstFavoured ? first[one]! : second[other]!]);
    [firstAt, secondAt] = [one + 1, other + 1];
  }
  return joined.flat();
}

/** The same where one side may have the beginning of a word that the other one has whole. */
function joinedBegun(live: readonly Token[], file: readonly Token[], favoured: Side): readonly Token[] {
  return joinedTokens(live, file, favoured, withoutBegun);
}

/**
 * A file is also saved in the middle of a word, which the other side may have whole. Where it is known that neither had
 * anything of the other one, a short word is none of these: "1" beside "15" is a number of its own.
 */
function withoutBegun(tokens: readonly Token[], others: readonly Token[]): readonly Token[] {
  const [begun, ...more] = tokens.filter(isWord);
  const whole = others.find(isWord);
  const isBegun = begun && begun === tokens.at(-1) && more.length === 0 && whole?.key !== begun.key;
  return isBegun && whole?.key.startsWith(begun.key) ? tokens.slice(0, -1).filter((token) => !isBlank(token)) : tokens;
}

/** Where both say something else, the blanks between their words hold nothing together. */
function withoutBlanksAmid(
  common: readonly (readonly [number, number])[],
  first: readonly Token[],
  second: readonly Token[],
): readonly (readonly [number, number])[] {
  const isNear = ([one, other]: readonly [number, number], step: 1 | -1): boolean => {
    for (let by = step; ; by += step) {
      const [a, b] = [first[one + by], second[other + by]];
      if (a?.key !== b?.key) return false;
      if (!a || isWord(a)) return true;
    }
  };
  return common.filter((pair) => isWord(first[pair[0]]!) || isNear(pair, -1) || isNear(pair, 1));
}

/** How often each word stands in a text, but for some places. */
function spareWords(tokens: readonly Token[], without: ReadonlySet<number>): Map<string, number> {
  const counts = new Map<string, number>();
  for (const [at, token] of tokens.entries()) {
    if (isWord(token) && !without.has(at)) counts.set(token.key, (counts.get(token.key) ?? 0) + 1);
  }
  return counts;
}

/**
 * What a run of tokens says beyond the words on the list, which stand in another place and are taken off it.
 *
 * @param neighbours the tokens before and behind the run
 */
function withoutSpare(
  words: Map<string, number>,
  tokens: readonly Token[],
  [before, behind]: readonly (Token | undefined)[],
): readonly Token[] {
  const left: Token[] = [];
  let isLeft = !tokens.some(isWord);
  for (let at = 0; at < tokens.length; at++) {
    const token = tokens[at]!;
    const count = isWord(token) ? (words.get(token.key) ?? 0) : 0;
    if (count === 0) {
      left.push(token);
      isLeft ||= isWord(token);
      continue;
    }
    words.set(token.key, count - 1);
    // A blank goes along, and so does a block that held nothing else.
    const last = left.at(-1) ?? before;
    const next = tokens[at + 1] ?? behind;
    const isAlone = (!last || opensBlock(last)) && (!next || opensBlock(next));
    if (at + 1 < tokens.length && (isBlank(next!) || (isAlone && left.length === 0))) at++;
    else if (left.length > 0 && (isBlank(last!) || isAlone)) left.pop();
  }
  return isLeft ? left : [];
}

function inOrder(one: readonly Token[], other: readonly Token[]): readonly Token[] {
  if (one.length === 0 || (one.every(isBlank) && other.some(opensBlock))) return other;
  if (other.length === 0 || (other.every(isBlank) && one.some(opensBlock))) return one;
  // Behind a blank somebody is about to write his next word.
  const [goesOn, otherGoesOn] = [one, other].map((tokens) => isBlank(tokens.at(-1)!));
  const isFirst = goesOn === otherGoesOn ? compareText(keysOf(one).join(''), keysOf(other).join('')) <= 0 : otherGoesOn;
  const [first, second] = isFirst ? [one, other] : [other, one];
  const isApart = /\s$/.test(first.at(-1)!.key) || /^(w?\s|w[.,:;!?…])/.test(second[0]!.key);
  return isApart ? [...first, ...second] : [...first, blankAfter(first.at(-1)!), ...second];
}

function blankAfter({ units }: Token): Token {
  const { attributes } = units.at(-1)!;
  return { key: 'w ', units: [{ insert: ' ', attributes, opens: false }] };
}

function withMergedLook({ base, live, file }: Versions<Token>, favoured: Side): Token {
  if (live.units.every((unit, index) => sameData(unit, file.units[index]))) return live;
  const units = live.units.map((unit, index) => {
    const merged = (valuesOf: (unit: TextUnit) => PlainRecord) => {
      const [before, theirs] = [base.units[index]!, file.units[index]!];
      return mergeKeys({ base: valuesOf(before), live: valuesOf(unit), file: valuesOf(theirs) }, favoured);
    };
    // A blank may be the end of a line in the file.
    const { insert } = merged((each) => ({ insert: each.insert })) as Pick<TextUnit, 'insert'>;
    return { ...unit, insert, attributes: merged(({ attributes }) => attributes) };
  });
  return { key: live.key, units };
}

/** Each key of a record by itself: one that a single side changed is taken from there. */
export function mergeKeys({ base, live, file }: Versions<PlainRecord>, favoured: Side): PlainRecord {
  if (sameData(base, file) || sameData(live, file)) return live;
  if (sameData(base, live)) return file;
  const keys = new Set([...Object.keys(live), ...Object.keys(file)]);
  return Object.fromEntries(
    Array.from(keys).flatMap((key) => {
      const [before, ours, theirs] = [ownEntry(base, key), ownEntry(live, key), ownEntry(file, key)];
      const isOurs = sameData(before, theirs) || (favoured === 'live' && !sameData(before, ours));
      const value = isOurs ? ours : theirs;
      return value === undefined ? [] : [[key, value] as const];
    }),
  );
}
