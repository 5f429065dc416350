/**
 * A cloud drive brings the two files one by one, so a slide may stand in one of them only. Either whoever wrote the other
 * file has deleted it, and that is certain before this one comes. Or he has added it, and its other half is on its way.
 */
import type { CompositeReading } from '@velmora/core/presentation/file/read-pair';
import type { PairMember } from '../collaboration/cloud-drives/conflict-names.ts';

type SlideIds = { has(slideId: string): boolean };

/** One of the files, as somebody else may have had it when he wrote what stands there now. */
export interface EarlierFile {
  /** Somebody else wrote the file that stands there. */
  readonly isArrived: boolean;
  /** It took the place of one that was saved here, which he hadn't read. */
  readonly isOlder: boolean;
  /** The slides that the file named, the newest last. */
  readonly states: readonly SlideIds[];
}

export interface DeliveredHalves {
  /** The slides that somebody deleted. */
  readonly deleted: ReadonlySet<string>;
  /** Those whose other half may be on its way. When it doesn't come, they stay: two may have meant different things. */
  readonly coming: ReadonlySet<string>;
}

export function deliveredHalves(
  { record, markdown }: CompositeReading,
  earlier: Readonly<Record<PairMember, EarlierFile>>,
): DeliveredHalves {
  const json = new Set(record?.slides.map(({ id }) => id));
  const words = new Set(markdown.blocks.map(({ slideId }) => slideId));
  const halves = [
    ...[...json].filter((id) => !words.has(id)).map((id) => [id, earlier.json, earlier.markdown] as const),
    ...[...words].filter((id) => !json.has(id)).map((id) => [id, earlier.markdown, earlier.json] as const),
  ];
  const isDeleted = ([id, , other]: (typeof halves)[number]) =>
    other.isArrived && other.states.every((state) => state.has(id));
  const deleted = new Set(halves.filter(isDeleted).map(([id]) => id));
  const isComing = ([id, holder, other]: (typeof halves)[number]) =>
    !deleted.has(id) && (isAdded(id, holder) || isInDoubt(id, other));
  const coming = new Set(halves.filter(isComing).map(([id]) => id));
  return { deleted, coming };
}

function isAdded(id: string, { isArrived, isOlder, states }: EarlierFile): boolean {
  if (!isArrived) return false;
  return isOlder ? !states.some((state) => state.has(id)) : !states.at(-1)!.has(id);
}

/** The slide is so new that he may never have had it. */
function isInDoubt(id: string, { isArrived, isOlder, states }: EarlierFile): boolean {
  return isArrived && !isOlder && states.at(-1)!.has(id);
}
