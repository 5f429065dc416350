/** Why the animation of an object can't be changed here. */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { objectsBesideKeptWords } from '../plans/kept-words.ts';
import { lockedObjectsReason } from '../plans/lock-reasons.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';

/**
 * Nothing for an object that can be changed.
 *
 * @param selected the ids of the selected objects: what is locked can be unlocked in the inspector when it is one of them
 */
export function lockReasons(
  slide: ResolvedSlide,
  selected: ReadonlySet<string>,
): (objectId: string) => string | undefined {
  const hierarchy = slideHierarchy(slide);
  const keptWordsIds = objectsBesideKeptWords(slide);
  const selection = [...selected].flatMap((id) => hierarchy.get(id) ?? []);
  const known = new Map<string, string | undefined>();
  return (objectId) => {
    const object = hierarchy.get(objectId);
    if (!known.has(objectId) && object) {
      const locked = { hierarchy, keptWordsIds, nameOf: objectDisplayName };
      known.set(objectId, lockedObjectsReason(locked, [object], selection));
    }
    return known.get(objectId);
  };
}
