/** Masks that clip nothing: shapes with words, and what stands in no group. */
import type { HierarchyIssue } from '../../objects/hierarchy-repair.ts';
import { holdsWords } from '../../objects/object-words.ts';
import { objectModelKey } from '../../objects/records/object-key-names.ts';
import { propertyPlace } from '../inherit/provenance.ts';
import type { ResolvedSlide, SlideObject } from '../resolution-types.ts';
import { pushPlacedWarning, type CheckContext } from './placed-warnings.ts';

export function checkSlideMasks(
  context: CheckContext,
  slide: ResolvedSlide,
  problems: readonly HierarchyIssue[],
): void {
  const ungrouped = new Set(problems.flatMap(({ objectId, reason }) => (reason === 'order' ? [] : [objectId])));
  for (const object of slide.objects) {
    if (!('useAsMask' in object) || !object.useAsMask) continue;
    const { id, type } = object;
    const canMask = canClipFollowing(object);
    if (canMask && object.parent !== undefined) continue;
    // The later file decides: a slide that moves the mask out of its group is where the author looks.
    const keys = canMask && !ungrouped.has(id) ? (['use-as-mask', 'parent'] as const) : (['use-as-mask'] as const);
    const places = keys.flatMap((key) => {
      const place = propertyPlace(slide, object, key);
      return place ? [{ key, ...place }] : [];
    });
    const latest = places.reduce<(typeof places)[number] | undefined>(
      (found, each) => (found && found.file >= each.file ? found : each),
      undefined,
    );
    const about = { objectId: id, property: objectModelKey(type, latest?.key ?? 'use-as-mask') };
    if (canMask) {
      const message = { code: 'scene.root-mask', values: { id } } as const;
      pushPlacedWarning(context, 'mask-without-group', message, latest?.place, about);
    } else {
      pushPlacedWarning(context, 'ignored-key', { code: 'scene.text-mask', values: { id } }, latest?.place, about);
    }
  }
}

/** Whether the object could be a mask: words have no outline to cut along. */
export function canClipFollowing({ type, text }: SlideObject): boolean {
  return type === 'path' || (type === 'shape' && !holdsWords(text));
}
