/**
 * Words that two sides changed, merged word by word: what only one side changed is taken from it, and where both wrote
 * something else, both stay. Only how words look can't be had twice; there one side is favoured.
 */
import { compareText } from '@velmora/core/base/data/lists';
import { dataKey, ownEntry, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import { segmenter } from '@velmora/core/base/text/segmenter';
import { editorDocumentToMarkdown, markdownToEditorDocument } from '@velmora/core/words/rich-text/editor-document';
import { deltaToEditorDoc, editorDocToDelta, type TextUnit, unitsOf } from '../../shared/document/words/delta.ts';
import { samePairs } from '../../shared/document/words/sequence-diff.ts';

/** `live`: what stands in the open presentation. `file`: what another program wrote. */
export type Side = 'live' | 'file';

/** Three states of one thing: as both sides last had it, and as each has it now. */
export interface Versions<Value> {
  readonly base: Value;
  readonly live: Value;
  readonly file: Value;
}

export function mergeWords({ base, live, file }: Versions<string>, favoured: Side): string {
  if (live === file || base === file) return live;
  if (base === live) return file;
  const tokens = { base: tokensOf(base), live: tokensOf(live), file: tokensOf(file) };
  const merged = mergeTokens(tokens, favoured).flatMap(({ units }) => units);
  return editorDocumentToMarkdown(deltaToEditorDoc(merged));
}

/** What either text says, for texts that nobody knows a common state of. Nothing is taken away. */
export function joinedWords(live: string, file: string): string {
  if (live === file) return live;
  const joined = joinedTokens(tokensOf(live), tokensOf(file), 'live').flatMap(({ units }) => units);
  return editorDocumentToMarkdown(deltaToEditorDoc(joined));
}

// Tokens

/** A word, a blank between words, an embed, or the beginning of a block. */
interface Token {
  readonly key: string;
  readonly units: readonly TextUnit[];
}

const BLOCK_START = '\n';

const keysOf = (tokens: readonly Token[]) => tokens.map(({ key }) => key);
const isWord = ({ key }: Token) => key.startsWith('embed ') || /[\p{L}\p{N}]/u.test(key.slice(1));

function tokensOf(markdown: string): Token[] {
  const units = unitsOf(editorDocToDelta(markdownToEditorDocument(markdown)));
  const tokens: Token[] = [];
  for (let start = 0; start < units.length;) {
    const { insert, opens } = units[start]!;
    if (typeof insert !== 'string' || opens) {
      tokens.push({ key: opens ? BLOCK_START : `embed ${dataKey(insert)}`, units: [units[start++]!] });
      continue;
    }
    let end = start;
    let text = '';
    while (end < units.length && typeof units[end]!.insert === 'string' && !units[end]!.opens) {
      text += units[end++]!.insert as string;
    }
    for (const { segment, index } of segmenter('und', 'word').segment(text)) {
      tokens.push({ key: `w${segment}`, units: units.slice(start + index, start + index + segment.length) });
    }
    start = end;
  }
  return tokens;
}

// Alignment

/** What one side has in the place of some tokens of the base. */
interface Hunk {
  readonly side: Side;
  readonly from: number;
  readonly to: number;
  readonly tokens: readonly Token[];
}

interface Alignment {
  /** For each token of the base the side's own, where the side kept it. */
  readonly kept: readonly (Token | undefined)[];
  readonly hunks: readonly Hunk[];
}

/** Blocks that stayed are found first, so that equal words of different blocks aren't taken for each other. */
function align(base: readonly Token[], other: readonly Token[], side: Side): Alignment {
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
      if (baseAt < to || otherAt < end) hunks.push({ side, from: baseAt, to, tokens: other.slice(otherAt, end) });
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

// The merge

function mergeTokens({ base, live, file }: Versions<readonly Token[]>, favoured: Side): Token[] {
  const alignments = { live: align(base, live, 'live'), file: align(base, file, 'file') };
  const keptByBoth = (index: number): Token[] => {
    const [ours, theirs] = [alignments.live.kept[index], alignments.file.kept[index]];
    return ours && theirs ? [withMergedLook({ base: base[index]!, live: ours, file: theirs }, favoured)] : [];
  };
  const merged: (readonly Token[])[] = [];
  let at = 0;
  const keepUpTo = (end: number): void => {
    while (at < end) merged.push(keptByBoth(at++));
  };
  for (const { from, to, hunks } of clustersOf([...alignments.live.hunks, ...alignments.file.hunks])) {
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
    if (writes('live') && writes('file')) merged.push(bothOf(versionOf('live'), versionOf('file'), favoured));
    else merged.push(versionOf(writes('file') ? 'file' : 'live'));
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

interface Cluster {
  readonly from: number;
  to: number;
  readonly hunks: Hunk[];
}

/** Changes of the two sides that touch the same words belong together. */
function clustersOf(hunks: readonly Hunk[]): Cluster[] {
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

/** What both wrote in one place. */
function bothOf(live: readonly Token[], file: readonly Token[], favoured: Side): readonly Token[] {
  const [ours, theirs] = [keysOf(live), keysOf(file)];
  if (ours.length === theirs.length && holdsRun(ours, theirs)) return favoured === 'live' ? live : file;
  if (holdsRun(ours, theirs)) return live;
  if (holdsRun(theirs, ours)) return file;
  return joinedTokens(live, file, favoured);
}

/**
 * All that either has, and what both have only once. The outcome follows from the words, so that it is the same wherever
 * they meet.
 */
function joinedTokens(live: readonly Token[], file: readonly Token[], favoured: Side): readonly Token[] {
  const isLiveFirst = compareText(keysOf(live).join(''), keysOf(file).join('')) <= 0;
  const [first, second] = isLiveFirst ? [live, file] : [file, live];
  const isFirstFavoured = isLiveFirst === (favoured === 'live');
  const common = commonTokens(first, second);
  const elsewhere = spareWords(first, new Set(common.map(([at]) => at)));
  const joined: (readonly Token[])[] = [];
  let [firstAt, secondAt] = [0, 0];
  for (const [one, other] of [...common, [first.length, second.length] as const]) {
    const added = second.slice(secondAt, other);
    const around = [second[secondAt - 1], second[other]];
    joined.push(inOrder(first.slice(firstAt, one), withoutSpare(elsewhere, added, around)));
    if (one < first.length) joined.push([isFirstFavoured ? first[one]! : second[other]!]);
    [firstAt, secondAt] = [one + 1, other + 1];
  }
  return joined.flat();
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

const opensBlock = ({ key }: Token) => key === BLOCK_START;
const isBlank = ({ key }: Token) => /^w\s+$/.test(key);

function inOrder(one: readonly Token[], other: readonly Token[]): readonly Token[] {
  if (one.length === 0 || (one.every(isBlank) && other.some(opensBlock))) return other;
  if (other.length === 0 || (other.every(isBlank) && one.some(opensBlock))) return one;
  const isFirst = compareText(keysOf(one).join(''), keysOf(other).join('')) <= 0;
  const [first, second] = isFirst ? [one, other] : [other, one];
  const isApart = /\s$/.test(first.at(-1)!.key) || /^w?\s/.test(second[0]!.key);
  return isApart ? [...first, ...second] : [...first, blankAfter(first.at(-1)!), ...second];
}

/**
 * The places of what both have, in order. Words are found first. Blanks are everywhere, and as many of them as possible
 * would leave words apart that belong together.
 */
function commonTokens(one: readonly Token[], other: readonly Token[]): (readonly [number, number])[] {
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

function holdsRun(keys: readonly string[], run: readonly string[]): boolean {
  for (let start = 0; start + run.length <= keys.length; start++) {
    if (run.every((key, index) => keys[start + index] === key)) return true;
  }
  return false;
}

function blankAfter({ units }: Token): Token {
  const { attributes } = units.at(-1)!;
  return { key: 'w ', units: [{ insert: ' ', attributes, opens: false }] };
}

function withMergedLook({ base, live, file }: Versions<Token>, favoured: Side): Token {
  const units = live.units.map((unit, index) => {
    const looks = {
      base: base.units[index]!.attributes,
      live: unit.attributes,
      file: file.units[index]!.attributes,
    };
    return { ...unit, attributes: mergeKeys(looks, favoured) };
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
