/**
 * A group that was made just now is selected before it is drawn. Quick hands drag it already: what they press still looks
 * as if it stood alone.
 */
import type { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { DrawnObjects } from '../../../../shared/plans/drawn-objects.ts';

interface States {
  readonly drawn: DrawnObjects;
  readonly now: ObjectHierarchy<SlideObject>;
}

/** Such a group around the pressed object, with all that it holds; nothing when there is none. */
export function freshGroupAround(
  pressed: string,
  selected: readonly string[],
  { drawn, now }: States,
): readonly string[] {
  const group = now.ancestorChain(pressed).find(({ id }) => selected.includes(id) && !drawn.get(id));
  return group ? now.expand([group.id]).map(({ id }) => id) : [];
}
