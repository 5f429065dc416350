/** The two files as they stood together at one moment, or the presentation as people in a room had it then. */
import type { LongText } from '@velmora/core/base/text/long-text';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { PresentationPair } from '@velmora/core/presentation/file/write-pair';
import type { PairMember } from '../../collaboration/cloud-drives/conflict-names.ts';
import { heldRecord } from './held-records.ts';

/** A text that is only asked whether it is another one. */
export type Said = Pick<LongText, 'says'>;

/** What each file says by itself. */
export type SaidBy = Readonly<Record<PairMember, PresentationRecord>>;

/** Files as they were read. */
export interface ReadFiles extends PresentationPair {
  readonly record: PresentationRecord;
  /** Given where that isn't the record. */
  readonly saidBy?: SaidBy | undefined;
}

export interface EarlierPair extends Readonly<Record<PairMember, Said>> {
  readonly record: PresentationRecord;
  readonly said: SaidBy;
  /** Which of the files somebody else had just written. */
  readonly arrived: readonly PairMember[];
  /** It was a program on this computer. */
  readonly isOfProgram?: true;
  /** They are of an earlier run, and what was saved in it afterwards is forgotten. */
  readonly isRemembered?: true;
  /** There were no files: people in the room had the presentation like this. */
  readonly isShared?: true;
  /** By `performance.now()`. */
  readonly at: number;
}

export const MEMBERS = ['json', 'markdown'] as const;

export const pairOf = (
  { json, markdown }: Readonly<Record<PairMember, Said>>,
  record: PresentationRecord,
  said: SaidBy = { json: record, markdown: record },
  more: Partial<EarlierPair> = {},
): EarlierPair => ({
  json,
  markdown,
  record: heldRecord(record),
  said: { json: heldRecord(said.json), markdown: heldRecord(said.markdown) },
  arrived: [],
  at: performance.now(),
  ...more,
});

const NO_FILE: Said = { says: () => false };

export const sharedPair = (record: PresentationRecord): EarlierPair =>
  pairOf({ json: NO_FILE, markdown: NO_FILE }, record, undefined, { isShared: true });

const TEXT = { json: 'jsonText', markdown: 'markdownText' } as const;

/** Whether the file said then what it does in these. */
export const saysSame = (pair: EarlierPair, member: PairMember, files: PresentationPair): boolean =>
  pair[member].says(files[TEXT[member]]);

/** Of the older half every second one goes when there are more; the very first stays. It is some minutes of typing. */
const MOST_PAIRS = 250;

export function thinned(pairs: readonly EarlierPair[]): readonly EarlierPair[] {
  const isKept = (index: number) => index % 2 === 0 || index >= MOST_PAIRS / 2;
  return pairs.length > MOST_PAIRS ? pairs.filter((_, index) => isKept(index)) : pairs;
}
