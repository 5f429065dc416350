/** What the context of a slide knows about single objects, by their ids. */
import { ownEntry } from '../../base/data/plain-data.ts';
import type { ObjectMeasures } from '../nodes/node-input.ts';
import type { SceneContext } from '../types.ts';

export function objectMeasures(context: SceneContext): (id: string) => ObjectMeasures {
  const apart = new Set(context.lettersApart);
  return (id) => ({
    need: ownEntry(context.textNeeds, id),
    lettersApart: apart.has(id),
  });
}
