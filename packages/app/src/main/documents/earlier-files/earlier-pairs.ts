/**
 * The files as they were lately, and which of them somebody else had read before he wrote his own. What he lacks of those he
 * has deleted. What was saved here since isn't in his files either, and was never deleted by anybody.
 *
 * - A program on this computer mostly had read the newest ones, and `Readings` tell. Else it had taken its time, and is
 *   taken to have read those of which it would have changed least.
 * - Who edits in a room had what was there when he was last heard.
 * - Other people are known less well: a cloud drive brings each of their files by itself, and puts aside what was saved
 *   here meanwhile.
 */
import { BoundedCache } from '@velmora/core/base/caches/bounded-cache';
import type { LongText } from '@velmora/core/base/text/long-text';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { PresentationPair } from '@velmora/core/presentation/file/write-pair';
import { sha256 } from '@velmora/storage/files/digests';
import type { PairMember } from '../../collaboration/cloud-drives/conflict-names.ts';
import { chainKeyOf } from '../../collaboration/save-chain.ts';
import { slidesOf } from './changes-since.ts';
import { closestPair, leastChanged, type WrittenFiles } from './closest-pair.ts';
import {
  type EarlierPair,
  MEMBERS,
  pairOf,
  type ReadFiles,
  type Said,
  type SaidBy,
  saysSame,
  sharedPair,
  thinned,
} from './earlier-pair.ts';
import { heldRecord, withSlidesOf } from './held-records.ts';
import { withoutJoined, withWordsSaidIn } from './joined-slides.ts';
import { withWordsOf } from './known-saves.ts';
import { readByColleague } from './later-words.ts';
import { withUntouchedParts } from './untouched-parts.ts';

/** Somebody who has been in the room. */
export interface Colleague {
  /** All his saves have it. See `chainKeyOf`. */
  readonly key: string;
  /** When he was last heard there, by `performance.now()`. */
  readonly heard: number;
}

/** Whether whoever wrote the files had read the newest ones, as far as that can be told without a look at the texts. */
export interface Readings {
  /** A cloud drive brings each file by itself, and nobody knows what it was made from. */
  readonly areDelivered: boolean;
  knew(member: PairMember): boolean;
}

const NO_READINGS: Readings = { areDelivered: false, knew: () => false };

/** Whose save it was. A program knows what it has written itself; a colleague's window has merged what stood there. */
export type Writer = 'here' | 'colleague' | 'program';

/** One of the files, as it was before somebody else wrote the one that stands there now. */
export interface FileBefore {
  /** That one took the place of a file that was saved here, which he hadn't read. */
  readonly isOlder: boolean;
  /** The slides that the file named, the newest last. */
  readonly states: readonly Pick<ReadonlySet<string>, 'has'>[];
}

export interface EarlierFiles extends ReadFiles, Pick<EarlierPair, 'arrived'> {}

/** How long a change may be on its way to somebody in the room, in milliseconds. What was older when he was heard, he had. */
const LONGEST_WAY = 1000;

export class EarlierPairs {
  #pairs: readonly EarlierPair[] = [];
  /** The record of the newest pair itself. */
  #newest!: PresentationRecord;
  /** The presentation as people in the room had it, between the files. */
  #shared: readonly EarlierPair[] = [];
  /** What a program had read and written by its last files: it may take its changes back one by one. */
  readonly #steps: Record<PairMember, readonly EarlierPair[]> = { json: [], markdown: [] };
  /** From this one on, nobody else has read the file. */
  readonly #unread: Partial<Record<PairMember, EarlierPair>> = {};
  /** Of the newest texts: each is looked for in every pair. */
  readonly #digests = new BoundedCache<string, string>(MEMBERS.length);

  // What stood there

  /** These files stand there now. */
  note(
    files: Readonly<Record<PairMember, LongText>>,
    record: PresentationRecord,
    writer: Writer,
    saidBy?: SaidBy,
  ): void {
    const last = this.#pairs.at(-1);
    const isOurs = writer === 'here';
    const arrived = isOurs || !last ? [] : MEMBERS.filter((member) => !last[member].says(String(files[member])));
    for (const member of arrived) delete this.#unread[member];
    const texts = isOurs ? files : { json: this.#digestOf(files.json), markdown: this.#digestOf(files.markdown) };
    const isOfProgram = writer === 'program' && last !== undefined; // nobody knows who wrote the first ones
    this.#pairs = thinned([
      ...this.#pairs,
      pairOf(texts, record, saidBy, { arrived, ...(isOfProgram && { isOfProgram }) }),
    ]);
    this.#newest = record;
  }

  /** People in the room had the presentation like this, whatever the files said. */
  shared(record: PresentationRecord): void {
    if (this.#shared.at(-1)?.record !== heldRecord(record))
      this.#shared = thinned([...this.#shared, sharedPair(record)]);
  }

  /** Somebody else's file took the place of the one with this text, and was made from an older one. */
  displaced(member: PairMember, text: string): void {
    const last = this.#pairs.findLastIndex((pair) => pair[member].says(text));
    if (this.#pairs.slice(last + 1).some(({ arrived }) => arrived.includes(member))) return; // it was read already
    const before = this.#pairs.findLastIndex((pair, index) => index < last && !pair[member].says(text));
    if (before >= 0) this.#unread[member] = this.#pairs[before + 1]!;
  }

  /** What stood there in earlier runs, before files were saved here that a cloud drive may not have sent yet. */
  openedAfter(files: readonly EarlierFiles[]): void {
    const earlier = files.map(({ jsonText, markdownText, record, saidBy, arrived }) => {
      const texts = { json: this.#digestOf(jsonText), markdown: this.#digestOf(markdownText) };
      return pairOf(texts, record, saidBy, { arrived, isRemembered: true, at: 0 });
    });
    this.#pairs = [...earlier, ...this.#pairs];
  }

  /** Our own saves have most pieces in common. Of what others wrote, each would be held as a whole. */
  #digestOf(text: LongText | string): Said {
    const [length, digest] = [text.length, this.#digests.get(String(text), sha256)];
    return { says: (other) => other.length === length && this.#digests.get(other, sha256) === digest };
  }

  // What somebody had read

  /**
   * What the files said before somebody else changed them.
   *
   * @param files what they say now
   * @param colleague whoever wrote them, if he was heard in the room
   */
  behind(files: ReadFiles, readings: Readings = NO_READINGS, colleague?: Colleague): PresentationRecord {
    const record = heldRecord(files.record);
    const newest = this.#pairs.at(-1)!;
    const written = this.#writtenIn(files);
    const read = { json: newest, markdown: newest };
    // A program that writes both files had read them at one moment.
    const isOneMoment = !colleague && !readings.areDelivered;
    for (const members of isOneMoment ? [written] : written.map((member) => [member])) {
      const pair = this.#readBefore({ files, members }, readings, colleague);
      for (const member of members) read[member] = pair;
    }

    const isOnePair = read.json === read.markdown;
    let base = isOnePair ? read.json.record : withWordsOf(read.markdown.record, read.json.record);
    if (written.includes('markdown')) base = withWordsSaidIn(base, read.markdown.said.markdown, record);
    for (const member of written) {
      if (this.#unread[member]) {
        const pairs = this.#mayBeSent(member);
        const earlier = pairs.map((pair) => withoutJoined(pair.record, pair.said[member]));
        base = withUntouchedParts(base, record, member, earlier);
        // The saves of an earlier run are forgotten: of what was typed in it he had as much as he has now.
        if (member === 'markdown' && pairs[0]!.isRemembered) base = readByColleague(base, earlier[0]!, record);
      }
      this.#steps[member] = this.#stepsAfter(member, read[member]);
      delete this.#unread[member];
    }
    return base === newest.record ? this.#newest : withSlidesOf(base, this.#newest);
  }

  #readBefore(written: WrittenFiles, readings: Readings, colleague: Colleague | undefined): EarlierPair {
    const { files, members } = written;
    const steps = members.flatMap((member) => this.#steps[member]);
    if (colleague) {
      const pairs = this.#readBy(colleague, members);
      const read = closestPair(pairs, written, steps);
      const before = pairs[pairs.indexOf(read) - 1];
      // The connection broke amid what was typed then: he had as much of it as he has now.
      return before ? { ...read, record: readByColleague(read.record, before.record, files.record) } : read;
    }
    const unread = members.find((member) => this.#unread[member]);
    if (unread) return leastChanged(this.#mayBeSent(unread), { files, members: [unread] });
    if (members.every((member) => readings.knew(member))) return this.#pairs.at(-1)!;
    // What a drive hasn't sent never reached a colleague, also when it was put aside: see `displaced`.
    const pairs = readings.areDelivered ? this.#mayBeSent(members[0]!) : this.#pairs;
    return closestPair(pairs, written, steps);
  }

  /** What the newest one of the files says by itself. */
  newestSaid(member: PairMember): PresentationRecord {
    return this.#pairs.at(-1)!.said[member];
  }

  /** Whether a file says what it once did: a program may have had it open since then. */
  isOldCopy(files: PresentationPair): boolean {
    return this.#writtenIn(files).some((member) => this.#pairs.some((pair) => saysSame(pair, member, files)));
  }

  /** Whether nobody can tell exactly what these files said before somebody else changed them. */
  areOfUnknown(files: PresentationPair): boolean {
    return this.#writtenIn(files).some((member) => this.#mayBeSent(member)[0]!.isRemembered);
  }

  file(member: PairMember): FileBefore {
    const states = this.#mayBeSent(member).map(({ said }) => slidesOf(said[member]));
    return { isOlder: this.#unread[member] !== undefined, states };
  }

  /** The files that say something else than the newest ones. */
  #writtenIn(files: PresentationPair): readonly PairMember[] {
    const newest = this.#pairs.at(-1)!;
    return MEMBERS.filter((member) => !saysSame(newest, member, files));
  }

  #stepsAfter(member: PairMember, read: EarlierPair): readonly EarlierPair[] {
    const steps = this.#steps[member].filter((step) => this.#pairs.includes(step));
    const last = this.#pairs.findLast(({ isOfProgram }) => isOfProgram);
    const goesOn = last && (read.isOfProgram || steps.includes(read));
    return goesOn ? [...new Set([...steps, last, read])] : [read];
  }

  /** What somebody had last sent, and what was saved here since: a cloud drive takes nobody's file for an older one. */
  #mayBeSent(member: PairMember): readonly EarlierPair[] {
    const end = this.#pairs.findIndex((pair) => pair === this.#unread[member]);
    const pairs = end > 0 ? this.#pairs.slice(0, end) : this.#pairs;
    const start = pairs.findLastIndex(({ arrived }) => arrived.includes(member));
    return pairs.slice(Math.max(0, start));
  }

  /** A colleague had what was in the room when he was last heard there, and his own last files. */
  #readBy({ key, heard }: Colleague, members: readonly PairMember[]): readonly EarlierPair[] {
    const pairs = [...this.#shared, ...this.#pairs].sort((a, b) => a.at - b.at);
    const last = pairs.findLastIndex(({ at }) => at <= heard - LONGEST_WAY);
    const own = pairs.findLastIndex(
      ({ arrived, record: { saveId } }) =>
        saveId !== undefined && chainKeyOf(saveId) === key && members.every((member) => arrived.includes(member)),
    );
    return pairs.slice(Math.max(0, last, own));
  }
}
