/** The copies of repeated objects at a moment. Each does what its object does, a little later than the one before. */
import { slideRepeaters } from '../../objects/geometry/derived-limit.ts';
import { expandRepeaters, standingSubtree, type StandingObjects } from '../../objects/geometry/repeaters.ts';
import { ObjectHierarchy } from '../../objects/hierarchy.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';

/** @param earlier how the objects with these ids stood so many seconds before the moment */
export function withRepeatedCopies(
  objects: readonly ObjectRecord[],
  now: StandingObjects,
  defaultScale: number,
  earlier: (behind: number, ids: ReadonlySet<string>) => StandingObjects,
): StandingObjects {
  const { repeaters } = slideRepeaters(objects);
  if (repeaters.size === 0) return now;
  const hierarchy = new ObjectHierarchy(objects);
  return expandRepeaters({
    hierarchy,
    repeaters,
    defaultScale,
    standing(behind, id) {
      if (id === undefined) return now;
      if (behind === 0) return standingSubtree(now, hierarchy, id);
      return earlier(behind, new Set([id, ...hierarchy.subtree(id).map((member) => member.id)]));
    },
  });
}
