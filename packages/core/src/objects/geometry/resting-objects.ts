/** The objects of a slide on which nothing plays, as they are drawn: under their parent inverses, with all copies. */
import { Carried } from '../../base/caches/carried.ts';
import { ObjectHierarchy } from '../hierarchy.ts';
import type { ObjectRecord } from '../records/object-record.ts';
import { slideRepeaters } from './derived-limit.ts';
import { posedByOwnInverse, posedRecord, posedThrough, restPlacement } from './group-poses.ts';
import { parentInverseEntries, transformOrder } from './poses.ts';
import { expandRepeaters, standingSubtree } from './repeaters.ts';

/**
 * Results are kept under the array of objects passed in, so asking again with the same array skips
 * the hierarchy and pose work.
 */
const resting = new Carried<readonly ObjectRecord[], readonly ObjectRecord[]>();

/** Those of a sampled moment have their copies already. */
export function restingObjects(objects: readonly ObjectRecord[]): readonly ObjectRecord[] {
  let records = resting.get(objects);
  if (!records) resting.set(objects, (records = newRestingObjects(objects)));
  return records;
}

function newRestingObjects(objects: readonly ObjectRecord[]): readonly ObjectRecord[] {
  const { repeaters } = slideRepeaters(objects);
  // One object with an `original` key is enough to leave the whole list unexpanded; otherwise its
  // repeaters would copy the copies again.
  const hasCopies = objects.some((object) => 'original' in object);
  if (repeaters.size === 0 || hasCopies) return restPlacement(objects).records;

  const hierarchy = new ObjectHierarchy(objects);
  const depth = (id: string) => hierarchy.ancestorChain(id).length;
  const poses = parentInverseEntries(objects, (id) => hierarchy.subtree(id)).sort(transformOrder(depth));
  const all = { records: objects, poses };
  // The first argument goes unused: with nothing playing, the slide stands the same whatever
  // number is passed. Without an id the whole slide stands, with one just that subtree.
  const standing = (_behind: number, id?: string) => (id === undefined ? all : standingSubtree(all, hierarchy, id));
  const copied = expandRepeaters({ hierarchy, repeaters, standing });
  // Posing comes after expansion, so that copies go through it like their originals, each record
  // with its own entry.
  return posedThrough(copied.records, copied.poses, (record, entry) =>
    posedByOwnInverse(posedRecord(record, entry), entry),
  );
}
