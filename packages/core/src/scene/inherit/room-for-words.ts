/**
 * Some layouts take the number of the slide, its footer or its section away, since a text of theirs stands there. Where
 * a later layout has no place for its words, they still stand there, and nothing of the master is written over them.
 */
import { ownEntry } from '../../base/data/plain-data.ts';
import { overlap } from '../../geometry/plane.ts';
import type { Frame } from '../../objects/records/property-values.ts';
import type { SlideRecord } from '../../presentation/file/records.ts';
import type { ResolvedTheme } from '../../themes/records.ts';
import type { KeptOverride, LayoutInheritance, SlideObject } from '../resolution-types.ts';

export function withRoomForWords(
  inherited: LayoutInheritance,
  kept: ReadonlyMap<string, KeptOverride>,
  { objects: changed, order = [] }: SlideRecord,
  { layouts }: ResolvedTheme,
): LayoutInheritance {
  const words = [...kept].flatMap(([name, { left, changes }]) => {
    const scene = left === undefined ? undefined : layouts.get(left)?.scene;
    const entry = ownEntry(scene?.objects ?? {}, name);
    if (!scene || entry?.type !== 'own' || !('frame' in entry.object)) return [];
    return [{ scene, frame: { ...(entry.object.frame as Frame), ...(changes.frame as Partial<Frame>) } }];
  });
  const isInTheWay = (object: SlideObject): boolean =>
    object.type === 'text' &&
    inherited.levels.get(object.id) === 'master' &&
    !ownEntry(changed, object.id) &&
    !order.includes(object.id) &&
    words.some(
      ({ scene, frame }) => ownEntry(scene.objects, object.id)?.type === 'removal' && overlap(frame, object.frame),
    );
  return inherited.objects.some(isInTheWay)
    ? { ...inherited, objects: inherited.objects.filter((object) => !isInTheWay(object)) }
    : inherited;
}
