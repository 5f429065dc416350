/**
 * Numbers after an edit of a list. The items that stayed keep on counting: where one left, the next takes its number,
 * also when something else stands between them now. A list that went on counting behind a gap is joined when the gap is
 * filled.
 */
import { type ListContainer, type ListPlaces, type ListPlace, positionsOf } from './list-container.ts';

/** @param edited the blocks whose places the author changed */
export function withNumbersKept(
  { positions: before }: ListContainer,
  places: ListPlaces,
  edited: ReadonlySet<number>,
): ListPlaces {
  const next = [...places];
  const counts = expectedNumbers(before, edited);
  // A number that is set can close the list that the next block would have been in, so each is read after the last.
  const after = positionsOf(next);
  for (const [index, number] of counts) {
    const [position, place] = [after[index], next[index]];
    const old = before[index]!;
    if (!position?.opens || !place || position.kind !== 'ordered' || position.depth !== old.depth || edited.has(index))
      continue;
    if (!old.opens || position.start !== number) next[index] = withStart(place, number, index, after);
  }
  return withGapsClosed(next, edited);
}

/** The numbers of the ordered items that weren't edited, as if the edited ones had never been among them. */
function expectedNumbers(before: ListContainer['positions'], edited: ReadonlySet<number>): Map<number, number> {
  const numbers = new Map<number, number>();
  const counts: number[] = [];
  for (const [index, position] of before.entries()) {
    if (!position) {
      counts.length = 0;
      continue;
    }
    const { depth, opens, start = 1, item, kind } = position;
    counts.length = Math.min(counts.length, depth + 1);
    if (opens) counts[depth] = start;
    if (!item || kind !== 'ordered' || edited.has(index)) continue;
    numbers.set(index, counts[depth]!);
    counts[depth]! += 1;
  }
  return numbers;
}

/** A list at the beginning of a run starts at 1 by itself. */
export function withStart(
  place: ListPlace,
  number: number,
  index: number,
  after: ListContainer['positions'],
): ListPlace {
  const followsList = after[index - 1] !== undefined && after[index - 1]!.depth >= place.depth;
  return { ...place, start: number === 1 && !followsList ? undefined : number };
}

/** A list whose number is the one that the first new item before it took goes on with that item's list. */
function withGapsClosed(places: ListPlaces, edited: ReadonlySet<number>): ListPlaces {
  const next = [...places];
  /** For each depth, the last number of its open list, and the first one of the edited items at its end. */
  let open: { readonly last: number; readonly filled: number | undefined }[] = [];
  for (const [index, position] of positionsOf(next).entries()) {
    if (!position) {
      open = [];
      continue;
    }
    const { depth, item, kind, start } = position;
    const list = open[depth];
    open.length = Math.min(open.length, depth + 1);
    if (!item) continue;
    if (kind !== 'ordered') {
      open.length = depth;
      open[depth] = { last: NaN, filled: undefined };
      continue;
    }
    const place = next[index]!;
    const joins =
      position.opens &&
      place.start !== undefined &&
      list !== undefined &&
      (start === list.filled || (edited.has(index) && start === list.last + 1));
    if (joins) next[index] = { ...place, start: undefined };
    const number = list && (joins || !position.opens) ? list.last + 1 : (start ?? 1);
    const filled = edited.has(index) ? (list?.filled ?? number) : undefined;
    open[depth] = { last: number, filled };
  }
  return next;
}
