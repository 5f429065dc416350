/**
 * What stays of a text when it is written anew. Whole blocks are compared first, then the words of those that changed,
 * and letters only at the ends of changed words: letters that two different words happen to share say nothing.
 *
 * Every comparison is bounded. Texts that have little in common keep the beginnings of their blocks.
 */
import { appendTo, sameEnds } from '@velmora/core/base/data/lists';
import { dataKey } from '@velmora/core/base/data/plain-data';
import { segmenter } from '@velmora/core/base/text/segmenter';
import { diffArrays } from 'diff';
import type { TextUnit } from './delta.ts';

/** Steps go through both texts from the start: `keep` through both, `remove` through the old and `add` the new one. */
export interface DiffStep {
  readonly kind: 'keep' | 'remove' | 'add';
  readonly count: number;
}

/** A stretch of the old list, and what stands in its place in the new one. */
export interface Hunk {
  readonly oldStart: number;
  readonly oldEnd: number;
  readonly newStart: number;
  readonly newEnd: number;
}

/**
 * @param idOf the id of the block that a unit opens: one that both texts have is the same block in both
 * @param changed where the text was changed, in order, when that is known. Of `aaa` that was `aa` any letter may be new.
 */
export function textSteps(
  old: readonly TextUnit[],
  next: readonly TextUnit[],
  idOf: (opener: TextUnit) => string | undefined,
  changed?: readonly Hunk[],
): DiffStep[] {
  const idsOf = (units: readonly TextUnit[]) => new Set(units.map((unit) => (unit.opens ? idOf(unit) : undefined)));
  const [oldIds, newIds] = [idsOf(old), idsOf(next)];
  const keyOf = (unit: TextUnit) => {
    const id = unit.opens ? idOf(unit) : undefined;
    if (id !== undefined && oldIds.has(id) && newIds.has(id)) return `\n${id}`;
    return typeof unit.insert === 'string' ? unit.insert : dataKey(unit.insert);
  };
  const texts = { old: old.map(keyOf), next: next.map(keyOf) };

  const isKnown = changed !== undefined && saysTheRest(changed, texts);
  const hunks = isKnown
    ? changed.flatMap((stretch) => wordHunks(texts, narrowed(texts, stretch)))
    : changedBlocks(old, next, texts)
        .flatMap((stretch) => wordHunks(texts, withWholeWords(texts, narrowed(texts, stretch))))
        .map((hunk, at, all) => beforeBlank(texts, hunk, all[at - 1]?.oldEnd ?? 0));
  return stepsBetween(withWholeCharacters(hunks, texts), old.length);
}

function changedBlocks(old: readonly TextUnit[], next: readonly TextUnit[], texts: Texts): Hunk[] {
  const blocks = { old: blocksOf(old, texts.old), next: blocksOf(next, texts.next) };
  const runs = changedRuns(blocks.old, blocks.next) ?? [wholeOf(blocks.old, blocks.next)];
  return runs.map((run) => stretchOf(run, blocks, wholeOf(old, next)));
}

/** Whether both texts say the same outside of what is said to have changed. */
function saysTheRest(changed: readonly Hunk[], { old, next }: Texts): boolean {
  let [oldAt, newAt] = [0, 0];
  for (const hunk of [...changed, { oldStart: old.length, oldEnd: 0, newStart: next.length, newEnd: 0 }]) {
    if (hunk.oldStart < oldAt || hunk.oldStart - oldAt !== hunk.newStart - newAt) return false;
    while (oldAt < hunk.oldStart) if (old[oldAt++] !== next[newAt++]) return false;
    [oldAt, newAt] = [hunk.oldEnd, hunk.newEnd];
  }
  return true;
}

/** Which items of two lists stand for each other, in the order of both; where too much changed only the ends do. */
export function samePairs(old: readonly string[], next: readonly string[]): [old: number, next: number][] {
  const { head, tail } = sameEnds(old, next);
  const itemsOf = (keys: readonly string[]) =>
    keys.slice(head, keys.length - tail).map((key, index): Item => ({ key, start: head + index }));
  const [oldItems, newItems] = [itemsOf(old), itemsOf(next)];
  const mayShare = oldItems.length > 0 && newItems.length > 0;
  const runs = (mayShare && changedRuns(oldItems, newItems)) || [wholeOf(oldItems, newItems)];
  const pairs: [number, number][] = [];
  let [oldAt, newAt] = [0, 0];
  const keepUpTo = (oldEnd: number) => {
    while (oldAt < oldEnd) pairs.push([oldAt++, newAt++]);
  };
  for (const { oldStart, oldEnd, newEnd } of runs) {
    keepUpTo(head + oldStart);
    [oldAt, newAt] = [head + oldEnd, head + newEnd];
  }
  keepUpTo(old.length);
  return pairs;
}

/** What each unit of both texts says, however it looks. */
interface Texts {
  readonly old: readonly string[];
  readonly next: readonly string[];
}

// Lists

/** How many changed items a comparison looks for. Its time grows with the square of this. */
const MOST_CHANGES = 2000;

interface Item {
  /** Equal for items that are the same. */
  readonly key: string;
  /** Its first unit. */
  readonly start: number;
}

/** What differs between the lists, or nothing where nearly everything does. */
function changedRuns(old: readonly Item[], next: readonly Item[]): Hunk[] | undefined {
  const keysOf = (items: readonly Item[]) => items.map(({ key }) => key);
  const changes = diffArrays(keysOf(old), keysOf(next), { maxEditLength: MOST_CHANGES });
  if (!changes) return undefined;
  const runs: Hunk[] = [];
  let [oldAt, newAt] = [0, 0];
  for (const { count, added, removed } of changes) {
    const run = {
      oldStart: oldAt,
      oldEnd: added ? oldAt : oldAt + count,
      newStart: newAt,
      newEnd: removed ? newAt : newAt + count,
    };
    if (added || removed) joinHunk(runs, run);
    [oldAt, newAt] = [run.oldEnd, run.newEnd];
  }
  return runs;
}

/** Pairs each block of the old list with the next one of the new list that is the same. */
function runsBetweenOpeners(old: readonly Item[], next: readonly Item[]): Hunk[] {
  const places = new Map<string, number[]>();
  for (const [index, { key }] of next.entries()) if (key.startsWith('\n')) appendTo(places, key, index);
  const used = new Map<string, number>();
  const runs: Hunk[] = [];
  let [oldAt, newAt] = [0, 0];
  const close = (oldEnd: number, newEnd: number) => {
    if (oldEnd > oldAt || newEnd > newAt) runs.push({ oldStart: oldAt, oldEnd, newStart: newAt, newEnd });
    [oldAt, newAt] = [oldEnd + 1, newEnd + 1];
  };
  for (const [index, { key }] of old.entries()) {
    const found = places.get(key);
    if (!found) continue;
    let at = used.get(key) ?? 0;
    while (at < found.length && found[at]! < newAt) at++;
    used.set(key, at + 1);
    if (at < found.length) close(index, found[at]!);
  }
  close(old.length, next.length);
  return runs;
}

function wholeOf(old: readonly unknown[], next: readonly unknown[]): Hunk {
  return { oldStart: 0, oldEnd: old.length, newStart: 0, newEnd: next.length };
}

/** The units of a run of items, which stand in the stretch. */
function stretchOf(
  run: Hunk,
  items: { readonly old: readonly Item[]; readonly next: readonly Item[] },
  stretch: Hunk,
): Hunk {
  return {
    oldStart: items.old[run.oldStart]?.start ?? stretch.oldEnd,
    oldEnd: items.old[run.oldEnd]?.start ?? stretch.oldEnd,
    newStart: items.next[run.newStart]?.start ?? stretch.newEnd,
    newEnd: items.next[run.newEnd]?.start ?? stretch.newEnd,
  };
}

// Blocks and words

/** The blocks of a text. Their keys are equal when they say the same and look the same. */
function blocksOf(units: readonly TextUnit[], texts: readonly string[]): Item[] {
  const blocks: { key: string; start: number }[] = [];
  let look: unknown;
  for (const [index, { opens, attributes }] of units.entries()) {
    const begins = opens || index === 0;
    if (begins) blocks.push({ key: '', start: index });
    const block = blocks.at(-1)!;
    if (begins || attributes !== look) block.key += `\0${dataKey(attributes)}\0`;
    look = attributes;
    block.key += texts[index];
  }
  return blocks;
}

/** What differs in a stretch of units, as narrow as its words allow. */
function wordHunks(texts: Texts, narrow: Hunk): Hunk[] {
  const { oldStart, oldEnd, newStart, newEnd } = narrow;
  if (oldStart === oldEnd && newStart === newEnd) return [];
  if (oldStart === oldEnd || newStart === newEnd) return [withBlockStart(texts, narrow)];
  const words = { old: wordsOf(texts.old, oldStart, oldEnd), next: wordsOf(texts.next, newStart, newEnd) };
  const runs = changedRuns(words.old, words.next) ?? runsBetweenOpeners(words.old, words.next);
  return runs.map((run) => withBlockStart(texts, narrowed(texts, stretchOf(run, words, narrow))));
}

/**
 * A block that came or went takes the line feed before it along, not the one behind it: that one belongs to the next
 * block, and so does its id.
 */
function withBlockStart(texts: Texts, hunk: Hunk): Hunk {
  const { old, next } = texts;
  const last = hunk.oldStart === hunk.oldEnd ? next[hunk.newEnd - 1] : old[hunk.oldEnd - 1];
  return last?.startsWith('\n') && old[hunk.oldStart - 1] === last ? slidTo(hunk.oldStart - 1, hunk, texts) : hunk;
}

/** The last letter of an old word may also end a new one, which is no reason to take it out of its own. */
function withWholeWords({ old }: Texts, hunk: Hunk): Hunk {
  let { oldStart, oldEnd, newStart, newEnd } = hunk;
  if (oldStart === oldEnd && newStart === newEnd) return hunk;
  const isLetter = (text: string | undefined) => text !== undefined && /^\S$/.test(text);
  for (; isLetter(old[oldStart - 1]); oldStart--) newStart--;
  for (; isLetter(old[oldEnd]); oldEnd++) newEnd++;
  return { oldStart, oldEnd, newStart, newEnd };
}

/**
 * Of "to stay to go" that was "to go" either "to" may be the new one. Words that came begin as early as they can, with the
 * blank before them: somebody may have typed the later ones just now, and goes on behind them or takes them back.
 *
 * @param from where the change before it ends
 */
function beforeBlank(texts: Texts, hunk: Hunk, from: number): Hunk {
  const { old, next } = texts;
  const { oldStart, oldEnd, newEnd } = hunk;
  if (oldStart !== oldEnd) return hunk;
  let place = oldStart;
  for (let by = 1; oldStart - by >= from && old[oldStart - by] === next[newEnd - by]; by++) {
    if (old[oldStart - by]!.startsWith('\n')) break;
    if (old[oldStart - by] === ' ') place = oldStart - by;
  }
  return slidTo(place, hunk, texts);
}

function wordsOf(texts: readonly string[], start: number, end: number): Item[] {
  const words: Item[] = [];
  for (let at = start; at < end;) {
    // Openers and embeds are no text, and neither is one of more than a unit.
    let last = at;
    while (last < end && texts[last]!.length === 1 && texts[last] !== '\n') last++;
    if (last === at) words.push({ key: texts[at]!, start: at++ });
    else {
      const run = texts.slice(at, last).join('');
      for (const { segment, index } of segmenter('und', 'word').segment(run)) {
        words.push({ key: segment, start: at + index });
      }
      at = last;
    }
  }
  return words;
}

/** The hunk without what is the same at both of its ends. */
function narrowed({ old, next }: Texts, { oldStart, oldEnd, newStart, newEnd }: Hunk): Hunk {
  while (oldStart < oldEnd && newStart < newEnd && old[oldStart] === next[newStart]) {
    oldStart++;
    newStart++;
  }
  while (oldStart < oldEnd && newStart < newEnd && old[oldEnd - 1] === next[newEnd - 1]) {
    oldEnd--;
    newEnd--;
  }
  return { oldStart, oldEnd, newStart, newEnd };
}

/** Moves what was only added or only removed to the place, when it says the same there. */
function slidTo(place: number, hunk: Hunk, { old, next }: Texts): Hunk {
  const { oldStart, oldEnd, newStart, newEnd } = hunk;
  if (oldStart < oldEnd && newStart < newEnd) return hunk;
  const [text, start, end] = oldStart < oldEnd ? [old, oldStart, oldEnd] : [next, newStart, newEnd];
  const by = place - oldStart;
  const isSame =
    by < 0
      ? start + by >= 0 && sameUnits(text, start + by, end + by, -by)
      : end + by <= text.length && sameUnits(text, start, end, by);
  if (!isSame) return hunk;
  return { oldStart: oldStart + by, oldEnd: oldEnd + by, newStart: newStart + by, newEnd: newEnd + by };
}

function sameUnits(text: readonly string[], a: number, b: number, count: number): boolean {
  for (let index = 0; index < count; index++) if (text[a + index] !== text[b + index]) return false;
  return true;
}

// Steps

/** The hunks with both halves of every character that one of them would split. */
function withWholeCharacters(hunks: readonly Hunk[], { old, next }: Texts): Hunk[] {
  const whole: Hunk[] = [];
  const splits = (oldAt: number, newAt: number) => splitsCharacter(old, oldAt) || splitsCharacter(next, newAt);
  for (const { oldStart, oldEnd, newStart, newEnd } of hunks) {
    const before = splits(oldStart, newStart) ? 1 : 0;
    const after = splits(oldEnd, newEnd) ? 1 : 0;
    joinHunk(whole, {
      oldStart: oldStart - before,
      oldEnd: oldEnd + after,
      newStart: newStart - before,
      newEnd: newEnd + after,
    });
  }
  return whole;
}

function splitsCharacter(texts: readonly string[], at: number): boolean {
  return /^[\ud800-\udbff]$/.test(texts[at - 1] ?? '') && /^[\udc00-\udfff]$/.test(texts[at] ?? '');
}

/** Adds the hunk, or what it has more than the last one when they touch. */
function joinHunk(hunks: Hunk[], next: Hunk): void {
  const last = hunks.at(-1);
  if (last && last.oldEnd >= next.oldStart && last.newEnd >= next.newStart) {
    hunks[hunks.length - 1] = { ...next, oldStart: last.oldStart, newStart: last.newStart };
  } else hunks.push(next);
}

function stepsBetween(hunks: readonly Hunk[], oldLength: number): DiffStep[] {
  const steps: DiffStep[] = [];
  let at = 0;
  for (const { oldStart, oldEnd, newStart, newEnd } of hunks) {
    steps.push(
      { kind: 'keep', count: oldStart - at },
      { kind: 'remove', count: oldEnd - oldStart },
      { kind: 'add', count: newEnd - newStart },
    );
    at = oldEnd;
  }
  steps.push({ kind: 'keep', count: oldLength - at });
  return steps.filter(({ count }) => count > 0);
}
