/** The objects that have to do with the 3D layer of a slide. Where nothing is drawn in it, none have. */
import { compareText } from '../../base/data/lists.ts';
import type { ObjectType } from '../../objects/object-types.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { SceneNode } from '../../scene/node-types.ts';
import type { SlideScene } from '../../scene/types.ts';

const SETTING: readonly ObjectType[] = ['camera', 'light', 'world'];

/** Their ids, sorted: what is drawn in 3D, what lights and shows it, and what models aim at. */
export function scene3dObjects(
  { nodes, lights }: Pick<SlideScene, 'nodes' | 'lights'>,
  { objects }: { readonly objects: readonly ObjectRecord[] },
  standsIn3d: (node: SceneNode) => boolean,
): readonly string[] {
  const drawn = new Set(nodes.filter(standsIn3d).map(({ id }) => id));
  if (drawn.size === 0) return [];
  const setting = objects.filter(({ type }) => SETTING.includes(type)).map(({ id }) => id);
  const aimedAt = objects.flatMap((object) => {
    if (object.type !== 'model' || !drawn.has(object.id)) return [];
    return (object.constraints ?? []).flatMap((each) => (each.type === 'aim' ? [each.target] : []));
  });
  return [...new Set([...drawn, ...lights.map(({ id }) => id), ...setting, ...aimedAt])].sort(compareText);
}
