/** Masks and wipes over a node: whether a region of the slide lies where all of them let the node show. */
import type { PathContour } from '../../../base/paths/contours.ts';
import { Carried } from '../../../base/caches/carried.ts';
import { pathContourPolyline } from '../../../geometry/path-lengths.ts';
import type { Polygon } from '../../../geometry/polygons.ts';
import { wipeGeometry } from '../../../objects/paint/wipe-geometry.ts';
import type { Wipe } from '../../../objects/records/property-values.ts';
import type { Placed, ShapeNode } from '../../node-types.ts';
import { encloses } from './covering.ts';
import { groupBlur, grown, inFrame } from './places.ts';

interface Clipped {
  readonly clip?: readonly PathContour[];
  readonly clipRule?: 'evenodd';
}

export function showsThroughMasks(shape: ShapeNode, region: Polygon): boolean {
  const { groups = [], wipe } = shape;
  // A blurred group softens the edges of the masks in it.
  const reached = grown(region, 3 * groupBlur(shape));
  return (
    (!wipe || wipeShows(wipe, shape, reached)) &&
    clipShows(shape, reached) &&
    groups.every((group) => {
      const { wipe: own, rotation = 0 } = group;
      return (!own || wipeShows(own.wipe, { frame: own.box, rotation }, reached)) && clipShows(group, reached);
    })
  );
}

function clipShows({ clip, clipRule }: Clipped, region: Polygon): boolean {
  return !clip || encloses(clipOutlines(clip), region, { evenodd: clipRule === 'evenodd' });
}

/** All members of a masked group have one and the same clip. */
function clipOutlines(clip: readonly PathContour[]): readonly Polygon[] {
  let outlines = prepared.get(clip);
  if (!outlines) prepared.set(clip, (outlines = clip.map(pathContourPolyline).filter(({ length }) => length > 2)));
  return outlines;
}
const prepared = new Carried<readonly PathContour[], readonly Polygon[]>();

/** The wipe has to be past the region with all of its feather. */
function wipeShows(wipe: Wipe, placed: Placed, region: Polygon): boolean {
  if (wipe.progress >= 1) return true;
  const { direction, start, edge, feather } = wipeGeometry(wipe, placed.frame);
  return inFrame(placed, region).every(({ x, y }) => {
    return (x - start.x) * direction.x + (y - start.y) * direction.y <= edge - feather;
  });
}
