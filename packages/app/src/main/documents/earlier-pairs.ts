/**
 * The files as they were lately. Another program reads them, takes its time and writes them back with its change; what
 * was saved here in between isn't in them, and was never deleted by anybody. So its files are compared with those that
 * it had read: the ones from which they differ least.
 */
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { PresentationPair } from '@velmora/core/presentation/file/write-pair';
import { withWordsOf } from './known-saves.ts';

interface EarlierPair extends PresentationPair {
  readonly record: PresentationRecord;
  /** Another program wrote these files. */
  readonly isOthers: boolean;
}

/** Of the older half every second one goes when there are more; the very first stays. */
const MOST_PAIRS = 60;

export class EarlierPairs {
  #pairs: readonly EarlierPair[] = [];

  note({ jsonText, markdownText }: PresentationPair, record: PresentationRecord, isOthers: boolean): void {
    const pairs = [...this.#pairs, { jsonText, markdownText, record, isOthers }];
    const isKept = (index: number) => index % 2 === 0 || index >= MOST_PAIRS / 2;
    this.#pairs = pairs.length > MOST_PAIRS ? pairs.filter((_, index) => isKept(index)) : pairs;
  }

  /**
   * What the files said before another program changed them. Old files that came back as they were are no change of old
   * ones: somebody wants them back.
   */
  behind(files: PresentationPair): PresentationRecord {
    const newest = this.#pairs.at(-1)!;
    const json = this.#closest(files, 'jsonText');
    const markdown = this.#closest(files, 'markdownText');
    const isOldJson = json.jsonText === files.jsonText;
    const isOldMarkdown = markdown.markdownText === files.markdownText;
    if (isOldJson && isOldMarkdown) return newest.record;
    if (isOldJson) return joined(markdown, markdown.jsonText === files.jsonText ? markdown : newest);
    if (isOldMarkdown) return joined(json.markdownText === files.markdownText ? json : newest, json);
    return joined(markdown, json);
  }

  #closest(files: PresentationPair, file: keyof PresentationPair): EarlierPair {
    const text = files[file];
    const same = this.#pairs.findLast((pair) => pair[file] === text);
    if (same) return same;
    const differenceFrom = lineComparer(text);
    let closest = { pair: this.#pairs.at(-1)!, changed: Infinity, replaced: Infinity };
    /** Newer ones of other programs, the newest first. */
    const others: (typeof closest)[] = [];
    let newerOthers: readonly (typeof closest)[] = [];
    let last: string | undefined;
    for (const pair of this.#pairs.toReversed()) {
      if (pair[file] === last) continue;
      last = pair[file];
      const compared = { pair, ...differenceFrom(last) };
      if (compared.changed < closest.changed) {
        closest = compared;
        newerOthers = [...others];
      }
      if (pair.isOthers) others.push(compared);
    }
    // A program that writes its own word anew seems to have read the files from before it wrote the first one.
    return newerOthers.find(({ replaced }) => replaced <= closest.replaced)?.pair ?? closest.pair;
  }
}

function joined(markdown: EarlierPair, json: EarlierPair): PresentationRecord {
  return markdown === json ? json.record : withWordsOf(markdown.record, json.record);
}

interface Difference {
  /** What went and what came. */
  readonly changed: number;
  /** The same, where what came may stand in the place of what went. */
  readonly replaced: number;
}

/**
 * How much a text differs from others: in neighbouring lines, which tell their order, and in the words of lines that
 * both have changed. Dozens of long texts are compared at once, so lines become numbers first.
 */
function lineComparer(text: string): (other: string) => Difference {
  const [lines, neighbours] = [new Numbers<string>(), new Numbers<number>()];
  const read = (from: string) => {
    const own = from.split('\n').map((line) => lines.of(line));
    return { own, pairs: own.map((line, at) => neighbours.of(line * 2 ** 26 + (own[at + 1] ?? 0))) };
  };
  const now = read(text);
  return (other) => {
    const old = read(other);
    const [gone, added] = onlyIn(old.own, now.own, lines.size);
    const [before, after] = onlyIn(old.pairs, now.pairs, neighbours.size);
    const areTooMany = gone.length + added.length > MOST_LINES;
    const words = areTooMany ? { gone: 0, added: 0 } : wordsApart(gone.map(lines.at), added.map(lines.at));
    return {
      changed: before.length + after.length + words.gone + words.added,
      replaced: Math.max(before.length, after.length) + Math.max(words.gone, words.added),
    };
  };
}

/** Texts with more changed lines are told apart by these alone. */
const MOST_LINES = 500;

class Numbers<Item> {
  readonly #numbers = new Map<Item, number>();
  readonly #items: Item[] = [];

  get size(): number {
    return this.#items.length;
  }

  of(item: Item): number {
    let number = this.#numbers.get(item);
    if (number === undefined) this.#numbers.set(item, (number = this.#items.push(item) - 1));
    return number;
  }

  readonly at = (number: number): Item => this.#items[number]!;
}

/** What each list has beyond the other one, wherever it stands. */
function onlyIn(old: readonly number[], next: readonly number[], size: number): [gone: number[], added: number[]] {
  const spare = new Int32Array(size);
  for (const item of next) spare[item]!++;
  const gone = old.filter((item) => spare[item]!-- <= 0);
  for (const item of gone) spare[item]!++;
  return [gone, next.filter((item) => spare[item]! > 0 && spare[item]!-- > 0)];
}

function wordsApart(gone: readonly string[], added: readonly string[]): { gone: number; added: number } {
  const words = new Map<string, number>();
  const count = (lines: readonly string[], by: number) => {
    for (const word of lines.join('\n').match(/\S+/g) ?? []) words.set(word, (words.get(word) ?? 0) + by);
  };
  count(gone, -1);
  count(added, 1);
  const apart = { gone: 0, added: 0 };
  for (const spare of words.values()) apart[spare < 0 ? 'gone' : 'added'] += Math.abs(spare);
  return apart;
}
