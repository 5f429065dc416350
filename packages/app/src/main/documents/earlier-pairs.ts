/**
 * The files as they were lately. Another program reads them, takes its time and writes them back with its change; what
 * was saved here in between isn't in them, and was never deleted by anybody. So its files are compared with those that
 * it may have read: the ones of which it would have changed least.
 */
import { BoundedCache } from '@velmora/core/base/caches/bounded-cache';
import { Memo } from '@velmora/core/base/caches/carried';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { LongText } from '@velmora/core/base/text/long-text';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import type { PresentationPair } from '@velmora/core/presentation/file/write-pair';
import { sha256 } from '@velmora/storage/files/digests';
import { readTableMarkdown } from '../../shared/document/tables/table-words.ts';
import type { PairMember } from '../collaboration/cloud-drives/conflict-names.ts';
import { chainKeyOf } from '../collaboration/save-chain.ts';
import { wordsIn } from '../outside-changes/merge-words.ts';
import { withWordsOf } from './known-saves.ts';
import { changesSince, slidesOf } from './changes-since.ts';
import type { EarlierFile } from './delivered-halves.ts';
import { withUntouchedParts } from './untouched-parts.ts';

/** Somebody who has been in the room. */
export interface Colleague {
  /** All his saves have it. See `chainKeyOf`. */
  readonly key: string;
  /** When he was last heard there, by `performance.now()`. */
  readonly heard: number;
}

type PairTexts = Readonly<Record<PairMember, LongText>>;
type PairStrings = Readonly<Record<PairMember, string>>;

/** Whether whoever wrote the files had read the newest ones, as far as that can be told without a look at the texts. */
export interface Readings {
  /** A cloud drive brings each of them by itself, and nobody knows what it was made from. */
  readonly areDelivered: boolean;
  knew(member: PairMember): boolean;
}

const NO_READINGS: Readings = { areDelivered: false, knew: () => false };

const MEMBERS = ['json', 'markdown'] as const;

export type SaidBy = Readonly<Record<PairMember, PresentationRecord>>;

export interface EarlierFiles extends PresentationPair, Pick<EarlierPair, 'record' | 'said' | 'arrived'> {}

interface EarlierPair extends Readonly<Record<PairMember, Pick<LongText, 'says'>>> {
  readonly record: PresentationRecord;
  /** What each file says by itself. */
  readonly said: SaidBy;
  /** Another program wrote these files. */
  readonly isOthers: boolean;
  /** Which of them was another one before. */
  readonly arrived: readonly PairMember[];
  /** They are of an earlier run, and what was saved in it afterwards is forgotten. */
  readonly isRemembered?: true;
  /** By `performance.now()`. */
  readonly at: number;
}

/** Of the older half every second one goes when there are more; the very first stays. It is some minutes of typing. */
const MOST_PAIRS = 250;

/** How long a change may be on its way to somebody in the room, in milliseconds. What was older when he was heard, he had. */
const LONGEST_WAY = 1000;

export class EarlierPairs {
  #pairs: readonly EarlierPair[] = [];
  /** The record of the newest pair itself. */
  #newest!: PresentationRecord;
  /** The presentation as people in the room had it, between the files. */
  #shared: readonly EarlierPair[] = [];
  /** What another program had read and written by its last files: it may take its changes back one by one. */
  readonly #steps: Record<PairMember, readonly EarlierPair[]> = { json: [], markdown: [] };
  /** From this one on, nobody else has read the file. */
  readonly #unread: Partial<Record<PairMember, EarlierPair>> = {};
  /** Of the newest texts: each is looked for in every pair. */
  readonly #digests = new BoundedCache<string, string>(MEMBERS.length);

  /** @param isProgram whoever wrote them wasn't a colleague's window, and knows his own words */
  note(
    { json, markdown }: PairTexts,
    record: PresentationRecord,
    isOthers: boolean,
    said: SaidBy = { json: record, markdown: record },
    isProgram = isOthers,
  ): void {
    const last = this.#pairs.at(-1);
    const given = { json, markdown };
    const arrived = isOthers && last ? MEMBERS.filter((member) => !last[member].says(String(given[member]))) : [];
    // Who wrote the files before they were opened isn't known.
    const texts = isOthers ? { json: this.#digestOf(json), markdown: this.#digestOf(markdown) } : { json, markdown };
    const isAnothers = isProgram && last !== undefined;
    const held = heldRecords(record, said);
    const pairs = [...this.#pairs, { ...texts, ...held, arrived, isOthers: isAnothers, at: performance.now() }];
    this.#newest = record;
    for (const member of arrived) delete this.#unread[member];
    this.#pairs = thinned(pairs);
  }

  /** People in the room had the presentation like this, whatever the files said. */
  shared(record: PresentationRecord): void {
    const held = heldRecords(record, { json: record, markdown: record });
    if (this.#shared.at(-1)?.record === held.record) return;
    const file = { says: () => false };
    const state = { json: file, markdown: file, ...held, arrived: [], isOthers: false, at: performance.now() };
    this.#shared = thinned([...this.#shared, state]);
  }

  /** Somebody else's file took the place of the one with this text, and was made from an older one. */
  displaced(member: PairMember, text: string): void {
    const last = this.#pairs.findLastIndex((pair) => pair[member].says(text));
    const before = this.#pairs.findLastIndex((pair, index) => index < last && !pair[member].says(text));
    if (before >= 0) this.#unread[member] = this.#pairs[before + 1]!;
  }

  /** What stood there in earlier runs, before files were saved here that a cloud drive may not have sent yet. */
  openedAfter(files: readonly EarlierFiles[]): void {
    const earlier = files.map(({ jsonText, markdownText, record, said, arrived }): EarlierPair => {
      const texts = { json: this.#digestOf(jsonText), markdown: this.#digestOf(markdownText) };
      return { ...texts, ...heldRecords(record, said), arrived, isOthers: false, isRemembered: true, at: 0 };
    });
    this.#pairs = [...earlier, ...this.#pairs];
  }

  /** Whether nobody can tell exactly what these files said before somebody else changed them. */
  areOfUnknown({ jsonText, markdownText }: PresentationPair): boolean {
    const texts = { json: jsonText, markdown: markdownText };
    const written = MEMBERS.filter((member) => !this.#pairs.at(-1)![member].says(texts[member]));
    return written.some((member) => this.#mayBeRead(member)[0]!.isRemembered);
  }

  /** The file as it was before somebody else wrote the one that stands there now. */
  file(member: PairMember): Pick<EarlierFile, 'isOlder' | 'states'> {
    const states = this.#mayBeRead(member).map(({ said }) => slidesOf(said[member]));
    return { isOlder: this.#unread[member] !== undefined, states };
  }

  /**
   * What the files said before another program changed them.
   *
   * @param now what they say now
   * @param colleague whoever wrote them, if he was heard in the room
   */
  behind(
    { jsonText, markdownText }: PresentationPair,
    now: PresentationRecord,
    readings: Readings = NO_READINGS,
    colleague?: Colleague,
  ): PresentationRecord {
    const record = heldRecord(now);
    const texts = { json: jsonText, markdown: markdownText };
    const newest = this.#pairs.at(-1)!;
    const written = MEMBERS.filter((member) => !newest[member].says(texts[member]));
    const areApart = colleague !== undefined || readings.areDelivered;
    const read = { json: newest, markdown: newest };
    const displacing = written.filter((member) => !colleague && this.#unread[member]);
    for (const member of displacing) read[member] = this.#closestSent(member, record);
    const known = written.filter((member) => !displacing.includes(member));
    // Who writes both files had read them at one moment.
    for (const members of areApart ? known.map((member) => [member]) : [known]) {
      const isNewest = !colleague && members.every((member) => readings.knew(member));
      const pairs = colleague ? this.#readBy(colleague, members) : this.#pairs;
      const pair = isNewest ? newest : this.#closest(pairs, members, texts, record);
      for (const member of members) read[member] = pair;
    }
    const isOneState = read.json === read.markdown;
    let base = isOneState ? read.json.record : withWordsOf(read.markdown.record, read.json.record);
    if (written.includes('markdown')) base = withWordsSaidIn(base, read.markdown.said.markdown, record);
    for (const member of written) {
      if (this.#unread[member]) {
        const earlier = this.#mayBeRead(member).map((pair) => pair.record);
        base = withUntouchedParts(base, record, member, earlier);
      }
      this.#steps[member] = this.#stepsAfter(member, read[member]);
      delete this.#unread[member];
    }
    return base === newest.record ? this.#newest : withSlidesOf(base, this.#newest);
  }

  /** What somebody had last sent, and what was saved here since: a cloud drive takes nobody's file for an older one. */
  #mayBeRead(member: PairMember): readonly EarlierPair[] {
    const end = this.#pairs.findIndex((pair) => pair === this.#unread[member]);
    const pairs = end > 0 ? this.#pairs.slice(0, end) : this.#pairs;
    const start = pairs.findLastIndex(({ arrived }) => arrived.includes(member));
    return pairs.slice(Math.max(0, start));
  }

  /** For a colleague's file that took the place of one which he hadn't read. */
  #closestSent(member: PairMember, record: PresentationRecord): EarlierPair {
    const pairs = this.#mayBeRead(member);
    const states = pairs.map(({ said }) => said[member]);
    const changes = changesSince(states, record, member);
    return pairs[changes.lastIndexOf(Math.min(...changes))]!;
  }

  #stepsAfter(member: PairMember, read: EarlierPair): readonly EarlierPair[] {
    const steps = this.#steps[member].filter((step) => this.#pairs.includes(step));
    const last = this.#pairs.findLast(({ isOthers }) => isOthers);
    const goesOn = last && (read.isOthers || steps.includes(read));
    return goesOn ? [...new Set([...steps, last, read])] : [read];
  }

  /** An old text that comes back is wanted, unless a program only takes back what it had changed itself. */
  #closest(
    pairs: readonly EarlierPair[],
    members: readonly PairMember[],
    texts: PairStrings,
    record: PresentationRecord,
  ): EarlierPair {
    const newest = pairs.at(-1)!;
    const lastOthers = pairs.findLastIndex(({ isOthers }) => isOthers);
    const steps = members.flatMap((member) => this.#steps[member]);
    const areSaid = (pair: EarlierPair) => members.every((member) => pair[member].says(texts[member]));
    if (pairs.some(areSaid)) return lastOthers >= 0 && steps.some(areSaid) ? pairs[lastOthers]! : newest;

    const saidIn = (member: PairMember) => pairs.map(({ said }) => said[member]);
    const counts = members.map((member) => changesSince(saidIn(member), record, member));
    const changes = pairs.map((_, index) => counts.reduce((sum, each) => sum + each[index]!, 0));
    const closest = (from: number) => {
      const least = Math.min(...changes.slice(from));
      const latest = changes.lastIndexOf(least);
      // Somebody in the room has rather missed the last words from here than deleted them.
      return this.#shared.includes(pairs[latest]!) ? changes.indexOf(least, from) : latest;
    };
    const found = closest(0);
    // A program that had read it before it wrote its last text changes its own words again.
    return pairs[found < lastOthers && steps.includes(pairs[found]!) ? closest(lastOthers) : found]!;
  }

  /** He had what was in the room when he was last heard there, and his own last files. */
  #readBy({ key, heard }: Colleague, members: readonly PairMember[]): readonly EarlierPair[] {
    const pairs = [...this.#shared, ...this.#pairs].sort((a, b) => a.at - b.at);
    const last = pairs.findLastIndex(({ at }) => at <= heard - LONGEST_WAY);
    const own = pairs.findLastIndex(
      ({ arrived, record: { saveId } }) =>
        saveId !== undefined && chainKeyOf(saveId) === key && members.every((member) => arrived.includes(member)),
    );
    return pairs.slice(Math.max(0, last, own));
  }

  /** Our own saves have most pieces in common. Of what others wrote, each would be held as a whole. */
  #digestOf(text: LongText | string): Pick<LongText, 'says'> {
    const [length, digest] = [text.length, this.#digests.get(String(text), sha256)];
    return { says: (other) => other.length === length && this.#digests.get(other, sha256) === digest };
  }
}

function thinned(pairs: readonly EarlierPair[]): readonly EarlierPair[] {
  const isKept = (index: number) => index % 2 === 0 || index >= MOST_PAIRS / 2;
  return pairs.length > MOST_PAIRS ? pairs.filter((_, index) => isKept(index)) : pairs;
}

const [copiedRecords, copiedSlides] = [
  new Memo<PresentationRecord, PresentationRecord>(),
  new Memo<SlideRecord, SlideRecord>(),
];

/**
 * A copy to be held for long: all that was worked out for showing a slide hangs on its record, and would stay with each
 * one that was ever saved. The same slide has the same copy.
 */
const heldRecord = (record: PresentationRecord): PresentationRecord =>
  copiedRecords.get(record, ({ slides, ...whole }) => ({
    ...whole,
    slides: slides.map((slide) => copiedSlides.get(slide, (each) => ({ ...each }))),
  }));

const heldRecords = (record: PresentationRecord, { json, markdown }: SaidBy): Pick<EarlierPair, 'record' | 'said'> => ({
  record: heldRecord(record),
  said: { json: heldRecord(json), markdown: heldRecord(markdown) },
});

/** The record with the slides themselves in place of their copies: whoever compares them is done at once. */
function withSlidesOf(held: PresentationRecord, newest: PresentationRecord): PresentationRecord {
  const standing = new Map(heldRecord(newest).slides.map((slide, index) => [slide, newest.slides[index]!]));
  return { ...held, slides: held.slides.map((slide) => standing.get(slide) ?? slide) };
}

/**
 * A slide that `slides.md` lacked was joined from what was known here: nobody who wrote that file had its words, or knew
 * its place. Who writes these very words now had them from before.
 */
function withWordsSaidIn(
  record: PresentationRecord,
  said: PresentationRecord,
  now: PresentationRecord,
): PresentationRecord {
  const named = slidesOf(said);
  const isNamed = ({ id }: SlideRecord): boolean => named.has(id);
  if (record.slides.every(isNamed)) return record;
  const joined = record.slides.filter((slide) => !isNamed(slide));
  const written = slidesOf(now);
  const bare = joined.map(({ notes: _notes, ...slide }): SlideRecord => {
    const theirs = written.get(slide.id)?.text;
    const common = Object.entries(slide.text).flatMap(([id, words]) => {
      const others = ownEntry(theirs, id);
      return others === undefined || readTableMarkdown(words) ? [] : [[id, wordsIn(words, '', others)] as const];
    });
    return { ...slide, text: Object.fromEntries(common) };
  });
  return { ...record, slides: [...record.slides.filter(isNamed), ...bare] };
}
