/** Whether an object can be seen at some moment of its slide. */
import type { PresentationStep, InitialValue } from '../../animation/records.ts';
import { derivedSegments, isCopyNumber } from '../../objects/derived-ids.ts';
import { ObjectHierarchy } from '../../objects/hierarchy.ts';
import type { SlideObject } from '../resolution-types.ts';

export interface AnimatedObjects {
  readonly objects: readonly SlideObject[];
  readonly initial?: readonly InitialValue[];
  readonly steps: readonly PresentationStep[];
}

/** @returns a question about node ids. What is derived from an object is seen when the object is. */
export function shownObjectsPredicate({ objects, initial = [], steps }: AnimatedObjects): (nodeId: string) => boolean {
  const hidden = new Set(
    initial.flatMap(({ target, value }) =>
      target.parameter === 'visible' && value === false ? [target.objectId] : [],
    ),
  );
  const curves = steps.flatMap((step) => step.curves.filter(({ target }) => target.parameter === 'visible'));
  const revealed = new Set(
    curves.flatMap(({ target, keyframes }) => {
      const isShown = keyframes.some(({ value, interrupted }) => {
        return value !== false || (interrupted !== undefined && interrupted.value !== false);
      });
      return isShown ? [target.objectId] : [];
    }),
  );
  const hierarchy = new ObjectHierarchy(objects);
  const canShow = ({ id }: { readonly id: string }) => !hidden.has(id) || revealed.has(id);
  const shown = new Set(
    objects
      .filter(
        (object) => hierarchy.isVisible(object.id) && [object, ...hierarchy.ancestorChain(object.id)].every(canShow),
      )
      .map(({ id }) => id),
  );

  return (nodeId) => {
    // From the outermost: of what a repeated group holds, each part is asked for itself.
    for (const segment of derivedSegments(nodeId)) {
      if (isCopyNumber(segment)) continue;
      const object = hierarchy.get(segment);
      if (!object) return true;
      if (!shown.has(segment)) return false;
      if (object.type !== 'group') return true;
    }
    return true;
  };
}
