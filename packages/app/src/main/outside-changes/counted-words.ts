/** The words of texts, each as often as it stands there: one more "the" is a new word. */
import { changedStretch } from '@velmora/core/base/text/changed-stretch';

/** A word that stands there several times is numbered from the second one on. */
export function countedWords(texts: readonly string[]): ReadonlySet<string> {
  const counts = new Map<string, number>();
  return new Set(Array.from(texts.join('\n').matchAll(WORDS), ([word]) => numbered(word, counted(counts, word))));
}

const WORDS = /[\p{L}\p{M}\p{N}]+/gu;

const numbered = (word: string, count: number) => (count === 1 ? word : `${word} ${count}`);

/** Whether the word, as `countedWords` gives it, stands there before as well. */
export const isRepeated = (piece: string): boolean => /^[^:]+ \d+$/.test(piece);

function counted(counts: Map<string, number>, word: string): number {
  const count = (counts.get(word) ?? 0) + 1;
  counts.set(word, count);
  return count;
}

/** With more new words than these, all words are compared. */
const FEW = 30;

/**
 * What `countedWords` gives for the newer texts and not for the older ones. Long texts are noted at each save, and mostly
 * differ in a word: only what lies around it is taken apart.
 */
export function newWords(older: readonly string[], newer: readonly string[]): readonly string[] {
  const [old, now] = [older.join('\n'), newer.join('\n')];
  if (old === now) return [];
  const { start, end } = changedStretch(old, now);
  const head = start === 0 ? 0 : Math.max(now.lastIndexOf(' ', start - 1), now.lastIndexOf('\n', start - 1)) + 1;
  const rest = now.slice(now.length - (old.length - end));
  const tail = /[ \n][^]*/.exec(rest)?.[0] ?? '';
  const between = (text: string) => {
    const counts = new Map<string, number>();
    for (const [word] of text.slice(head, text.length - tail.length).matchAll(WORDS)) counted(counts, word);
    return counts;
  };
  const before = between(old);
  const gained = [...between(now)].filter(([word, count]) => count > (before.get(word) ?? 0));
  if (gained.length > FEW) {
    const known = countedWords(older);
    return [...countedWords(newer)].filter((word) => !known.has(word));
  }
  return gained.flatMap(([word, count]) => {
    const had = before.get(word) ?? 0;
    const around = timesIn(now.slice(0, head), word) + timesIn(tail, word);
    return Array.from({ length: count - had }, (_, index) => numbered(word, around + had + index + 1));
  });
}

function timesIn(text: string, word: string): number {
  let times = 0;
  for (let at = text.indexOf(word); at >= 0; at = text.indexOf(word, at + word.length)) {
    const end = at + word.length;
    if (!ENDS_IN_WORD.test(text.slice(Math.max(0, at - 2), at)) && !BEGINS_WITH_WORD.test(text.slice(end, end + 2))) {
      times += 1;
    }
  }
  return times;
}

const ENDS_IN_WORD = /[\p{L}\p{M}\p{N}]$/u;
const BEGINS_WITH_WORD = /^[\p{L}\p{M}\p{N}]/u;
