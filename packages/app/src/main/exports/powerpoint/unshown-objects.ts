/**
 * What no show of a slide ever shows: objects that its author has hidden, or parked beside it. The file is there to be worked
 * on, so it has them, and the author is told.
 */
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import { parkedAmong } from '../../output/parked-objects.ts';

export function holdsUnshown({ slide, scene }: Pick<JoinedSlide, 'slide' | 'scene'>): boolean {
  const { objects, initial = [], steps } = slide;
  const changed = [...initial, ...steps.flatMap(({ curves }) => curves)].map(({ target }) => target);
  const appears = new Set(changed.flatMap(({ objectId, parameter }) => (parameter === 'visible' ? objectId : [])));
  const isHidden = objects.some((object) => {
    return 'visible' in object && object.visible === false && !appears.has(object.id);
  });
  if (isHidden) return true;
  const seen = scene.nodes.filter(({ type }) => type !== 'audio'); // whose signs nobody sees anyway
  return parkedAmong(seen, scene, { objects, animation: slide }).size > 0;
}
