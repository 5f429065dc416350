/**
 * The files as they were lately. Another program reads them, takes its time and writes them back with its change; what
 * was saved here in between isn't in them, and was never deleted by anybody. So its files are compared with those that
 * it had read: the ones from which they differ least.
 */
import { changedStretch } from '@velmora/core/base/text/changed-stretch';
import { LongText, piecesApart } from '@velmora/core/base/text/long-text';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { PresentationPair } from '@velmora/core/presentation/file/write-pair';
import { withWordsOf } from './known-saves.ts';

interface PairTexts {
  readonly json: LongText;
  readonly markdown: LongText;
}

interface EarlierPair extends PairTexts {
  readonly record: PresentationRecord;
  /** Another program wrote these files. */
  readonly isOthers: boolean;
}

/** Of the older half every second one goes when there are more; the very first stays. */
const MOST_PAIRS = 60;

export class EarlierPairs {
  #pairs: readonly EarlierPair[] = [];

  note({ json, markdown }: PairTexts, record: PresentationRecord, isOthers: boolean): void {
    // Who wrote the files before they were opened isn't known.
    const pairs = [...this.#pairs, { json, markdown, record, isOthers: isOthers && this.#pairs.length > 0 }];
    const isKept = (index: number) => index % 2 === 0 || index >= MOST_PAIRS / 2;
    this.#pairs = pairs.length > MOST_PAIRS ? pairs.filter((_, index) => isKept(index)) : pairs;
  }

  /**
   * What the files said before another program changed them. Old files that came back as they were are no change of old
   * ones: somebody wants them back.
   */
  behind({ jsonText, markdownText }: PresentationPair): PresentationRecord {
    const newest = this.#pairs.at(-1)!;
    const read = this.#readable(!newest.json.says(jsonText) && !newest.markdown.says(markdownText));
    const json = this.#closest('json', jsonText, read);
    const markdown = this.#closest('markdown', markdownText, read);
    const isOldJson = json.json.says(jsonText);
    const isOldMarkdown = markdown.markdown.says(markdownText);
    if (isOldJson && isOldMarkdown) return newest.record;
    if (isOldJson) return joined(markdown, markdown.json.says(jsonText) ? markdown : newest);
    if (isOldMarkdown) return joined(json.markdown.says(markdownText) ? json : newest, json);
    return joined(markdown, json);
  }

  /**
   * What another program may have read before it wrote. It never goes back behind its own files: otherwise a slide that
   * it deletes, brings back and deletes once more would seem to be new here. Who writes both files at once is another
   * instance of the application, or one that manages versions. These always know the newest.
   */
  #readable(writesBoth: boolean): readonly EarlierPair[] {
    const last = this.#pairs.findLastIndex(({ isOthers }) => isOthers);
    return this.#pairs.filter(({ isOthers }, index) => index >= last || !(writesBoth || isOthers));
  }

  #closest(file: keyof PairTexts, text: string, read: readonly EarlierPair[]): EarlierPair {
    const same = this.#pairs.findLast((pair) => pair[file].says(text));
    if (same) return same;
    const differenceFrom = lineComparer(new LongText([text]));
    let closest = { pair: this.#pairs.at(-1)!, changed: Infinity, replaced: Infinity };
    /** Newer ones of other programs, the newest first. */
    const others: (typeof closest)[] = [];
    let newerOthers: readonly (typeof closest)[] = [];
    let last: { readonly text: LongText; readonly compared: typeof closest & SpareLines } | undefined;
    /** Newer ones from here, and lines that others had written by then. */
    const saves: SpareLines[] = [];
    const byOthers = new Set<string>();
    for (const pair of read.toReversed()) {
      if (!last || !pair[file].equals(last.text)) {
        const compared = { pair, ...differenceFrom(pair[file]) };
        const isOthers = last !== undefined && last.compared === others.at(-1);
        for (const line of isOthers ? newLines(compared, last!.compared) : []) byOthers.add(line);
        last = { text: pair[file], compared };
        const isTooOld = saves.some((save) => hasReadSince(compared, save, byOthers));
        if (!pair.isOthers) saves.push(compared);
        if (!isTooOld && compared.changed < closest.changed) {
          closest = last.compared;
          newerOthers = [...others];
        }
      }
      // Also when a save here has left this file as the other program wrote it.
      if (pair.isOthers && others.at(-1) !== last.compared) others.push(last.compared);
    }
    // A program that writes its own word anew seems to have read the files from before it wrote the first one.
    return newerOthers.find(({ replaced }) => replaced <= closest.replaced)?.pair ?? closest.pair;
  }
}

function joined(markdown: EarlierPair, json: EarlierPair): PresentationRecord {
  return markdown === json ? json.record : withWordsOf(markdown.record, json.record);
}

/** The lines that one text has more often than the other, unless they are too many. */
interface SpareLines {
  readonly came: ReadonlySet<string>;
  readonly went: ReadonlySet<string>;
}

/**
 * Whether a program that wrote a text had read a newer save, by how the text differs from an old one and from that: all
 * that was written here in between stands in it. What other programs wrote in between, it may have deleted.
 */
function hasReadSince(old: SpareLines, save: SpareLines, byOthers: ReadonlySet<string>): boolean {
  const known = [...old.came].filter((line) => !save.came.has(line));
  if (known.length > 0 && known.length === old.came.size) return true; // it only deletes something
  return known.some(isTelling) && newLines(old, save).every((line) => byOthers.has(line));
}

/** Two programs hardly write the same sentence, or row of a table. The same setting or mark they do. */
const isTelling = (line: string): boolean =>
  !/^(?:<!--|\s*["{}[\]])/.test(line) && (line.match(/[\p{L}\p{N}]/gu)?.length ?? 0) >= TELLING_LETTERS;
const TELLING_LETTERS = 6;

/** Lines of the newer text that neither the older one nor the compared one has. */
const newLines = (old: SpareLines, newer: SpareLines): string[] =>
  [...newer.went].filter((line) => !old.went.has(line));

interface Difference extends SpareLines {
  /** What went and what came. */
  readonly changed: number;
  /** The same, where what came may stand in the place of what went. */
  readonly replaced: number;
}

/**
 * How much a text differs from others: in neighbouring lines, which tell their order, and in the words of lines that
 * both have changed. These others are versions of one file, dozens of them, and each mostly differs from the next in a
 * line or two. So only what lies between one and the next is looked at, and what differs so far is kept.
 */
function lineComparer(text: LongText): (other: LongText) => Difference {
  let last = text;
  const [lines, neighbours] = [new Spares(), new Spares()];
  const count = (part: readonly string[], by: number) => {
    for (const [at, line] of part.entries()) {
      lines.add(line, by);
      neighbours.add(`${line}\n${part[at + 1] ?? '\n'}`, by);
    }
  };
  return (other) => {
    const [before, after] = differingLines(...piecesApart(last, other, 2));
    count(before, 1);
    count(after, -1);
    last = other;
    const areTooMany = lines.gone + lines.added > MOST_LINES;
    const words = areTooMany ? { gone: 0, added: 0 } : wordsApart(lines.spare);
    const spareLines = (isMeant: (times: number) => boolean) =>
      new Set(areTooMany ? [] : [...lines.spare].flatMap(([line, times]) => (isMeant(times) ? [line] : [])));
    return {
      changed: neighbours.gone + neighbours.added + words.gone + words.added,
      replaced: Math.max(neighbours.gone, neighbours.added) + Math.max(words.gone, words.added),
      came: spareLines((times) => times > 0),
      went: spareLines((times) => times < 0),
    };
  };
}

/** Texts with more changed lines are told apart by these alone. */
const MOST_LINES = 500;

/** The lines between which two texts are the same, with the last one of those before and the first one behind. */
function differingLines(old: string, text: string): readonly [readonly string[], readonly string[]] {
  const { start, end } = changedStretch(old, text);
  const from = lineStart(old, Math.max(0, lineStart(old, start) - 1));
  const lineEnd = old.indexOf('\n', end);
  const nextEnd = lineEnd < 0 ? -1 : old.indexOf('\n', lineEnd + 1);
  const rest = nextEnd < 0 ? 0 : old.length - nextEnd;
  return [old.slice(from, old.length - rest).split('\n'), text.slice(from, text.length - rest).split('\n')];
}

const lineStart = (text: string, at: number) => (at === 0 ? 0 : text.lastIndexOf('\n', at - 1) + 1);

/** How often things stand in one text beyond another: only those that do. */
class Spares {
  readonly spare = new Map<string, number>();
  gone = 0;
  added = 0;

  add(item: string, by: number): void {
    const before = this.spare.get(item) ?? 0;
    const after = before + by;
    this.gone += Math.max(0, -after) - Math.max(0, -before);
    this.added += Math.max(0, after) - Math.max(0, before);
    if (after === 0) this.spare.delete(item);
    else this.spare.set(item, after);
  }
}

function wordsApart(lines: ReadonlyMap<string, number>): { gone: number; added: number } {
  const words = new Map<string, number>();
  for (const [line, times] of lines) {
    for (const word of line.match(/\S+/g) ?? []) words.set(word, (words.get(word) ?? 0) + times);
  }
  const apart = { gone: 0, added: 0 };
  for (const spare of words.values()) apart[spare < 0 ? 'gone' : 'added'] += Math.abs(spare);
  return apart;
}
