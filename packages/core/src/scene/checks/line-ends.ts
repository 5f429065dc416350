/** Lines that can't be drawn because of what they hold on to. */
import { lazily } from '../../base/caches/carried.ts';
import { isAttachedLineEnd, isLineTargetType } from '../../objects/geometry/line-ends.ts';
import { endsAcrossPlanes, isTiltedGroup, standingPlane } from '../../objects/geometry/standing-planes.ts';
import { ObjectHierarchy } from '../../objects/hierarchy.ts';
import type { LineObject } from '../../objects/records/object-record.ts';
import { propertyPlace } from '../inherit/provenance.ts';
import { scenePage } from '../inherit/slide-inheritance.ts';
import type { ResolvedSlide } from '../resolution-types.ts';
import { pushPlacedWarning, type CheckContext } from './placed-warnings.ts';

/**
 * Goes over each line twice: first for ends whose target is absent or of a type that takes no
 * lines, then for ends whose target stands in another plane.
 */
export function checkLineEnds(context: CheckContext, slide: ResolvedSlide): void {
  const { objects } = slide;
  const types = new Map(objects.map(({ id, type }) => [id, type]));
  const isTarget = (id: string) => {
    const type = types.get(id);
    return type !== undefined && isLineTargetType(type);
  };
  const targetOf = (line: LineObject, side: 'start' | 'end') => {
    const end = line[side];
    return isAttachedLineEnd(end) ? end.object : undefined;
  };
  // Planes differ only through tilted groups. Without one the second pass is skipped and the
  // hierarchy isn't built.
  const hasTilted = objects.some(isTiltedGroup);
  const hierarchy = lazily(() => new ObjectHierarchy(objects));

  for (const line of objects) {
    if (line.type !== 'line') continue;
    const { id } = line;
    for (const side of ['start', 'end'] as const) {
      const target = targetOf(line, side);
      // An end that is a bare point has no target and can't fail here.
      if (target === undefined || isTarget(target)) continue;
      const message = { code: 'scene.line-target', values: { id, kind: scenePage(context.theme), target } } as const;
      pushPlacedWarning(context, 'unresolved-line-end', message, propertyPlace(slide, line, side)?.place, {
        objectId: id,
      });
    }
    for (const side of hasTilted ? endsAcrossPlanes(hierarchy(), line) : []) {
      const target = targetOf(line, side)!;
      // Such an end was told in the first pass and would otherwise be told twice.
      if (!isTarget(target)) continue;
      const [own, other] = [standingPlane(hierarchy(), id), standingPlane(hierarchy(), target)];
      // An undefined plane means that no tilt applies. A flat line to a card in a tilted group
      // gives `target`, the reverse gives `line`, and two different tilted planes give `both`.
      const tilted = own === undefined ? 'target' : other === undefined ? 'line' : 'both';
      const message = { code: 'scene.line-plane', values: { id, target, tilted } } as const;
      pushPlacedWarning(context, 'unresolved-line-end', message, propertyPlace(slide, line, side)?.place, {
        objectId: id,
      });
    }
  }
}
