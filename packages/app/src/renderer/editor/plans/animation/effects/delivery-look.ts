/** Words whose paragraphs steps call one by one: an effect that is chosen for them is the way each paragraph arrives. */
import { namedLookOf, withNamedLook } from '@velmora/core/animation/text-motion/named-looks';
import type { PresentationStep } from '@velmora/core/animation/records';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { EnterMotion } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';

/** The looks that are like effects on whole objects. */
const LOOKS: ReadonlyMap<string, string> = new Map([
  ['appear', 'cut'],
  ['fade', 'fade'],
  ['rise', 'rise'],
  ['scale', 'scale'],
  ['blur', 'blur'],
  ['wipe', 'wipe'],
]);

export function deliveredMotion(object: SlideObject): EnterMotion | undefined {
  const { enter } = object as { readonly enter?: EnterMotion };
  return enter?.delivery ? enter : undefined;
}

export function isCalledIn({ cues = [] }: Pick<PresentationStep, 'cues'>, object: SlideObject): boolean {
  return (
    deliveredMotion(object) !== undefined &&
    cues.some(({ cue }) => cue.type === 'paragraph' && cue.object === object.id)
  );
}

export function changedDelivery(
  slideId: string,
  objects: readonly SlideObject[],
  effect: string,
): { readonly operation: OperationRecord | null } | { readonly refusal: string } {
  const look = LOOKS.get(effect);
  if (look === undefined) return { refusal: text.effects.refusals.cannotTake(objectDisplayName(objects[0]!)) };
  const changed = objects.flatMap((object): OperationRecord[] => {
    const motion = deliveredMotion(object);
    if (!motion || namedLookOf('enter', motion) === look) return [];
    const value = withNamedLook('enter', motion, look);
    return [{ type: 'updateObjectProperties', slideId, objectId: object.id, changes: [{ property: 'enter', value }] }];
  });
  return { operation: joinOperations(changed) };
}
