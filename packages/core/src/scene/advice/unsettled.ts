/** Nodes that animation changes: what they look like when somebody reads the slide, its resting scene doesn't tell. */
import { derivedSegments } from '../../objects/derived-ids.ts';
import type { SceneNode } from '../node-types.ts';
import type { ResolvedSlide } from '../resolution-types.ts';

export type IsUnsettled = (node: SceneNode) => boolean;

/**
 * Any animated property makes its object unsettled, whatever its values are. The ids are gathered
 * once, and the returned predicate only looks them up.
 */
export function unsettledNodes({ initial = [], steps }: Pick<ResolvedSlide, 'initial' | 'steps'>): IsUnsettled {
  const animated = new Set([
    ...initial.map(({ target }) => target.objectId),
    ...steps.flatMap(({ curves, effects = [] }) => [
      ...curves.map(({ target }) => target.objectId),
      ...effects.map(({ objectId }) => objectId),
    ]),
  ]);
  if (animated.size === 0) return () => false;
  // Compares the segments of an id too, so a node derived from an animated object counts as well.
  const isNamed = (id: string) => derivedSegments(id).some((segment) => animated.has(segment));
  return (node) => {
    // Not every kind of node has groups. An animated group unsettles all its members.
    const groups = 'groups' in node ? (node.groups ?? []) : [];
    return isNamed(node.id) || isNamed(node.original ?? node.id) || groups.some(({ id }) => isNamed(id));
  };
}
