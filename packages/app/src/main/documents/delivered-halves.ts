/**
 * A cloud drive brings the two files one by one, so a slide may stand in one of them only. Either a colleague has deleted
 * it: the first file that comes without it says so, and nothing needs to wait for the second one. Or he has added it, and
 * its other half is on its way.
 */
import type { CompositeReading } from '@velmora/core/presentation/file/read-pair';
import type { PairMember } from '../collaboration/cloud-drives/conflict-names.ts';
import type { FileBefore } from './earlier-files/earlier-pairs.ts';

export interface EarlierFile extends FileBefore {
  /** Somebody else wrote the file that stands there. */
  readonly isArrived: boolean;
  /** He did so on another computer. A program here may have had an old copy open. */
  readonly isBrought: boolean;
}

export interface DeliveredHalves {
  /** The slides that somebody deleted. */
  readonly deleted: ReadonlySet<string>;
  /** Those whose other half may be on its way. When it doesn't come, they stay: two may have meant different things. */
  readonly coming: ReadonlySet<string>;
  /**
   * Those of them whose words the drive put aside for what was saved here. Whoever wrote them puts them in again, once
   * the slide itself has reached him.
   */
  readonly wordless: ReadonlySet<string>;
}

/** A slide that stands in one of the files only. */
interface Half {
  readonly id: string;
  readonly holder: EarlierFile;
  /** The one that lacks it. */
  readonly other: EarlierFile;
}

export function deliveredHalves(
  { record, markdown }: CompositeReading,
  earlier: Readonly<Record<PairMember, EarlierFile>>,
): DeliveredHalves {
  const json = new Set(record?.slides.map(({ id }) => id));
  const words = new Set(markdown.blocks.map(({ slideId }) => slideId));
  const halves: Half[] = [
    ...[...json].filter((id) => !words.has(id)).map((id) => ({ id, holder: earlier.json, other: earlier.markdown })),
    ...[...words].filter((id) => !json.has(id)).map((id) => ({ id, holder: earlier.markdown, other: earlier.json })),
  ];
  const idsOf = (those: readonly Half[]) => new Set(those.map(({ id }) => id));
  const coming = halves.filter((half) => !isDeleted(half) && (isAdded(half) || isInDoubt(half)));
  const isWordless = ({ holder, other }: Half) => holder === earlier.json && holder.isOlder && !other.isArrived;
  return {
    deleted: idsOf(halves.filter(isDeleted)),
    coming: idsOf(coming),
    wordless: idsOf(coming.filter(isWordless)),
  };
}

/** Whoever wrote the other file had the slide. */
function isDeleted({ id, other: { isArrived, isBrought, states } }: Half): boolean {
  return isArrived && isBrought && states.every((state) => state.has(id));
}

function isAdded({ id, holder: { isArrived, isOlder, states } }: Half): boolean {
  if (!isArrived) return false;
  return isOlder ? !states.some((state) => state.has(id)) : !states.at(-1)!.has(id);
}

/** The slide is so new that he may never have had it. */
function isInDoubt({ id, other: { isArrived, isOlder, states } }: Half): boolean {
  return isArrived && !isOlder && states.at(-1)!.has(id);
}
