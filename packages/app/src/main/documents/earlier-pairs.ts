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
  /** What another program had read and written by its last files: it may take its changes back one by one. */
  readonly #steps: Record<keyof PairTexts, readonly EarlierPair[]> = { json: [], markdown: [] };

  note({ json, markdown }: PairTexts, record: PresentationRecord, isOthers: boolean): void {
    // Who wrote the files before they were opened isn't known.
    const pairs = [...this.#pairs, { json, markdown, record, isOthers: isOthers && this.#pairs.length > 0 }];
    const isKept = (index: number) => index % 2 === 0 || index >= MOST_PAIRS / 2;
    this.#pairs = pairs.length > MOST_PAIRS ? pairs.filter((_, index) => isKept(index)) : pairs;
  }

  /**
   * What the files said before another program changed them. Old files that came back as they were are no change of old
   * ones: somebody wants them back.
   *
   * @param knewNewest whether who wrote the file had surely read the newest one
   */
  behind(
    { jsonText, markdownText }: PresentationPair,
    knewNewest: (file: keyof PairTexts) => boolean = () => false,
  ): PresentationRecord {
    const newest = this.#pairs.at(-1)!;
    const writesBoth = !newest.json.says(jsonText) && !newest.markdown.says(markdownText);
    const read = (file: keyof PairTexts, text: string) =>
      this.#read(file, text, knewNewest(file) ? newest : this.#closest(file, text, writesBoth));
    const json = read('json', jsonText);
    const markdown = read('markdown', markdownText);
    const isOldJson = json.json.says(jsonText);
    const isOldMarkdown = markdown.markdown.says(markdownText);
    if (isOldJson && isOldMarkdown) return newest.record;
    if (isOldJson) return joined(markdown, markdown.json.says(jsonText) ? markdown : newest);
    if (isOldMarkdown) return joined(json.markdown.says(markdownText) ? json : newest, json);
    return joined(markdown, json);
  }

  #read(file: keyof PairTexts, text: string, read: EarlierPair): EarlierPair {
    if (this.#pairs.at(-1)![file].says(text)) return read;
    const steps = this.#steps[file].filter((step) => this.#pairs.includes(step));
    const last = this.#pairs.findLast(({ isOthers }) => isOthers);
    const goesOn = last && (read.isOthers || steps.includes(read));
    this.#steps[file] = goesOn ? [...new Set([...steps, last, read])] : [read];
    return read;
  }

  /**
   * What another program had read before it wrote the text. It never goes back behind its own last files: where they
   * come without its word, it takes that back, and what was typed here since stays. Only a text that lacks some of
   * their words may be from a second program, which had read older ones. An old text that comes back whole is only
   * taken for a step back of that program where nothing of it was deleted here since: otherwise somebody wants just
   * that back. Who writes both files at once is another instance of the application, or one that manages versions.
   * These always know the newest.
   */
  #closest(file: keyof PairTexts, text: string, writesBoth: boolean): EarlierPair {
    const lastOthers = this.#pairs.findLastIndex(({ isOthers }, index) => isOthers || index === 0);
    const same = this.#pairs.findLastIndex((pair) => pair[file].says(text));
    if (same >= lastOthers) return this.#pairs[same]!;
    const compared = this.#compared(file, text);
    const own = closestOf(compared.slice(lastOthers));
    if (same >= 0) {
      const isStep = this.#steps[file].some((step) => step[file].says(text));
      const lackedBefore = Math.max(lackingWords(own), lackingWords(compared[lastOthers - 1]!));
      return isStep && lackingWords(compared.at(-1)!) <= lackedBefore ? own.pair : this.#pairs[same]!;
    }
    if (writesBoth || !own.lacksWords) return own.pair;
    if (text.startsWith(String(own.pair[file]))) return own.pair; // it had written half of the file
    const older = compared
      .slice(0, lastOthers)
      .filter((old, at) => !compared.slice(at + 1).some((newer) => hasReadSince(old, newer)));
    const closest = closestOf([...older, own]);
    // A program that writes its own word anew seems to have read the files from before it wrote the first one.
    return (own.replaced <= closest.replaced || changesAgain(own, closest) ? own : closest).pair;
  }

  #compared(file: keyof PairTexts, text: string): readonly Compared[] {
    const differenceFrom = lineComparer(new LongText([text]));
    const compared: Compared[] = [];
    for (const pair of this.#pairs.toReversed()) {
      const newer = compared[0];
      const isSame = newer && pair[file].equals(newer.pair[file]);
      compared.unshift({ ...(isSame ? newer : differenceFrom(pair[file])), pair });
    }
    return compared;
  }
}

function joined(markdown: EarlierPair, json: EarlierPair): PresentationRecord {
  return markdown === json ? json.record : withWordsOf(markdown.record, json.record);
}

interface Compared extends Difference {
  readonly pair: EarlierPair;
}

/** The newest of those that are equally close. */
const closestOf = (compared: readonly Compared[]): Compared =>
  compared.reduceRight((closest, each) => (each.changed < closest.changed ? each : closest));

/** How many words of the text the other one lacks. One that was typed on there isn't lacking. */
function lackingWords({ words }: Compared): number {
  if (!words) return Infinity;
  const others = [...words].flatMap(([word, times]) => (times < 0 ? [word] : []));
  const lacking = [...words].filter(([word, times]) => times > 0 && !others.some((other) => other.startsWith(word)));
  return lacking.reduce((sum, [, times]) => sum + times, 0);
}

/**
 * Whether a program that wrote a text had read files newer than these, by how the text differs from both: it has a line
 * that came in between, or only deletes something of the newer ones.
 */
function hasReadSince(old: Compared, newer: Compared): boolean {
  const known = [...old.came].filter((line) => !newer.came.has(line));
  return (known.length > 0 && known.length === old.came.size) || known.some(isTelling);
}

/** Whether the text has changed a word that the newer files had changed, too, in the same line of the older ones. */
function changesAgain(newer: Compared, old: Compared): boolean {
  const lines = [...old.went].filter((line) => !newer.went.has(line) && isTelling(line));
  return lines.flatMap(wordsOf).some((word) => timesIn(old, word) < Math.min(0, timesIn(newer, word)));
}

const timesIn = ({ words }: Compared, word: string) => words?.get(word) ?? 0;

/** Two programs hardly write the same sentence, or row of a table. The same setting or mark they do. */
const isTelling = (line: string): boolean =>
  !/^(?:<!--|\s*["{}[\]])/.test(line) && (line.match(/[\p{L}\p{N}]/gu)?.length ?? 0) >= TELLING_LETTERS;
const TELLING_LETTERS = 6;

interface Difference {
  /** What went and what came. */
  readonly changed: number;
  /** The same, where what came may stand in the place of what went. */
  readonly replaced: number;
  /** The lines that the text has more often, unless too many differ. */
  readonly came: ReadonlySet<string>;
  /** Those that it has less often. */
  readonly went: ReadonlySet<string>;
  readonly lacksWords: boolean;
  /** How much more often the text has a word, in lines that differ, unless these are too many. */
  readonly words: ReadonlyMap<string, number> | undefined;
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
    const words = wordsApart(areTooMany ? new Map() : lines.spare);
    return {
      changed: neighbours.gone + neighbours.added + words.gone + words.added,
      replaced: Math.max(neighbours.gone, neighbours.added) + Math.max(words.gone, words.added),
      came: new Set(areTooMany ? [] : [...lines.spare].flatMap(([line, times]) => (times > 0 ? [line] : []))),
      went: new Set(areTooMany ? [] : [...lines.spare].flatMap(([line, times]) => (times < 0 ? [line] : []))),
      lacksWords: words.gone > 0,
      words: areTooMany ? undefined : words.spare,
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

function wordsApart(lines: ReadonlyMap<string, number>): Spares {
  const words = new Spares();
  for (const [line, times] of lines) for (const word of wordsOf(line)) words.add(word, times);
  return words;
}

const wordsOf = (line: string): readonly string[] => line.match(/\S+/g) ?? [];
