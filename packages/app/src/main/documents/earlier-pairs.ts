/**
 * The files as they were lately. Another program reads them, takes its time and writes them back with its change; what
 * was saved here in between isn't in them, and was never deleted by anybody. So its files are compared with those that
 * it had read: the ones from which they differ least.
 */
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { PresentationPair } from '@velmora/core/presentation/file/write-pair';
import { samePairs } from '../../shared/document/words/sequence-diff.ts';
import { withWordsOf } from './known-saves.ts';

interface EarlierPair extends PresentationPair {
  readonly record: PresentationRecord;
}

/** Of the older half every second one goes when there are more; the very first stays. */
const MOST_PAIRS = 60;

export class EarlierPairs {
  #pairs: readonly EarlierPair[] = [];

  note({ jsonText, markdownText }: PresentationPair, record: PresentationRecord): void {
    const pairs = [...this.#pairs, { jsonText, markdownText, record }];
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
    const lines = text.split('\n');
    let closest = { pair: this.#pairs.at(-1)!, difference: Infinity };
    let last: string | undefined;
    for (const pair of this.#pairs.toReversed()) {
      if (pair[file] === last) continue;
      last = pair[file];
      const difference = differenceOf(last.split('\n'), lines);
      if (difference < closest.difference) closest = { pair, difference };
    }
    return closest.pair;
  }
}

function joined(markdown: EarlierPair, json: EarlierPair): PresentationRecord {
  return markdown === json ? json.record : withWordsOf(markdown.record, json.record);
}

/** Counts lines that aren't in both, and their words: two programs may have changed the same line. */
function differenceOf(old: readonly string[], next: readonly string[]): number {
  const pairs = samePairs(old, next);
  const [known, found] = [new Set(pairs.map(([at]) => at)), new Set(pairs.map(([, at]) => at))];
  const gone = old.filter((_, at) => !known.has(at));
  const added = next.filter((_, at) => !found.has(at));
  const words = new Map<string, number>();
  const count = (lines: readonly string[], by: number) => {
    for (const word of lines.join('\n').match(/\S+/g) ?? []) words.set(word, (words.get(word) ?? 0) + by);
  };
  count(gone, -1);
  count(added, 1);
  return gone.length + added.length + [...words.values()].reduce((sum, spare) => sum + Math.abs(spare), 0);
}
