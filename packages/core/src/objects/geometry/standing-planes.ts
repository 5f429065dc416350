/** The planes in which objects stand. A tilted group turns everything in it out of the plane of the slide. */
import { tilts } from '../catalogue/spatial-values.ts';
import type { ObjectHierarchy } from '../hierarchy.ts';
import type { LineObject, ObjectRecord } from '../records/object-record.ts';

/** The nearest tilted group around the object; nothing for one in the plane of the slide. */
export function standingPlane(hierarchy: ObjectHierarchy, id: string): string | undefined {
  return hierarchy.ancestorChain(id).find(isTiltedGroup)?.id;
}

export function isTiltedGroup(object: ObjectRecord): boolean {
  return object.type === 'group' && tilts(object.tilt);
}

/** The ends of a line that hold on to objects in another plane than its own. Such a line can't be drawn. */
export function endsAcrossPlanes(hierarchy: ObjectHierarchy, line: LineObject): ('start' | 'end')[] {
  const plane = standingPlane(hierarchy, line.id);
  return (['start', 'end'] as const).filter((side) => {
    const end = line[side];
    return 'object' in end && hierarchy.get(end.object) !== undefined && standingPlane(hierarchy, end.object) !== plane;
  });
}
