/**
 * Which files somebody had read who wrote these, where nothing but their contents tells it: those of which he would have
 * changed least.
 */
import type { PairMember } from '../../collaboration/cloud-drives/conflict-names.ts';
import { changesSince } from './changes-since.ts';
import { type EarlierPair, type ReadFiles, saysSame } from './earlier-pair.ts';
import { heldRecord } from './held-records.ts';

export interface WrittenFiles {
  readonly files: ReadFiles;
  /** Those that he wrote. */
  readonly members: readonly PairMember[];
}

/**
 * The same, if it may have been a program that changes its mind.
 *
 * @param steps what it had read and written by its last files
 */
export function closestPair(
  pairs: readonly EarlierPair[],
  written: WrittenFiles,
  steps: readonly EarlierPair[],
): EarlierPair {
  const { files, members } = written;
  const lastOfProgram = pairs.findLastIndex(({ isOfProgram }) => isOfProgram);
  // An old text that comes back is wanted, unless a program only takes back what it had changed itself.
  const isSame = (pair: EarlierPair) => members.every((member) => saysSame(pair, member, files));
  if (pairs.some(isSame)) return pairs.at(steps.some(isSame) ? lastOfProgram : -1)!;

  const changes = changesBetween(pairs, written);
  const found = leastOf(pairs, changes);
  // A program that had read it before it wrote its last text changes its own words again.
  const isItsOwn = found < lastOfProgram && steps.includes(pairs[found]!);
  return pairs[isItsOwn ? leastOf(pairs, changes, lastOfProgram) : found]!;
}

export function leastChanged(pairs: readonly EarlierPair[], written: WrittenFiles): EarlierPair {
  return pairs[leastOf(pairs, changesBetween(pairs, written))]!;
}

function leastOf(pairs: readonly EarlierPair[], changes: readonly number[], from = 0): number {
  const least = Math.min(...changes.slice(from));
  const latest = changes.lastIndexOf(least);
  // Somebody in the room has rather missed the last words from here than deleted them.
  return pairs[latest]!.isShared ? changes.indexOf(least, from) : latest;
}

/** How much he has changed of each pair. What his files lack and was joined from here tells nothing. */
function changesBetween(
  pairs: readonly EarlierPair[],
  { members, files: { record, saidBy } }: WrittenFiles,
): readonly number[] {
  const counts = members.map((member) =>
    changesSince(
      pairs.map(({ said }) => said[member]),
      heldRecord(saidBy?.[member] ?? record),
      member,
    ),
  );
  return pairs.map((_, index) => counts.reduce((sum, each) => sum + each[index]!, 0));
}
