/** Words whose paragraphs steps call one by one: an effect that is chosen for them is the way each paragraph arrives. */
import { namedLookOf, withNamedLook } from '@velmora/core/animation/text-motion/named-looks';
import type { PresentationStep } from '@velmora/core/animation/records';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { EnterMotion } from '@velmora/core/objects/records/property-values';
import { readTextMotion } from '@velmora/core/objects/records/text-motion';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';

/** The looks that are like effects on whole objects, by the effect. */
const LOOKS: ReadonlyMap<string, string> = new Map([
  ['appear', 'cut'],
  ['fade', 'fade'],
  ['rise', 'rise'],
  ['scale', 'scale'],
  ['blur', 'blur'],
  ['wipe', 'wipe'],
]);

export type CallingSlide = Pick<ResolvedSlide, 'steps' | 'stepDuration'>;

/** How each paragraph arrives that steps call. Files may call paragraphs without a word about that: they are just there. */
export function deliveredMotion(slide: CallingSlide, object: SlideObject): EnterMotion | undefined {
  const { enter } = object as { readonly enter?: EnterMotion };
  if (enter) return enter.delivery ? enter : undefined;
  return slide.steps.some((step) => callsParagraphs(step, object.id)) ? plainDelivery(slide.stepDuration) : undefined;
}

function plainDelivery(duration: number): EnterMotion {
  const plain = readTextMotion('enter', { 'based-on': 'paragraph' }, []);
  return { ...plain, interpolation: 'hold', delivery: 'by-paragraph', duration };
}

export function callsParagraphs({ cues = [] }: Pick<PresentationStep, 'cues'>, objectId: string): boolean {
  return cues.some(({ cue }) => cue.type === 'paragraph' && cue.object === objectId);
}

export function isCalledIn(slide: CallingSlide, step: Pick<PresentationStep, 'cues'>, object: SlideObject): boolean {
  return callsParagraphs(step, object.id) && deliveredMotion(slide, object) !== undefined;
}

/** The effect that brings a whole object in as its paragraphs arrive. */
export function effectLikeDelivery(motion: EnterMotion): string | undefined {
  const look = namedLookOf('enter', motion);
  return Array.from(LOOKS).find(([, each]) => each === look)?.[0];
}

export function changedDelivery(
  slide: CallingSlide & Pick<ResolvedSlide, 'id'>,
  objects: readonly SlideObject[],
  effect: string,
): { readonly operation: OperationRecord | null } | { readonly refusal: string } {
  const look = LOOKS.get(effect);
  if (look === undefined) return { refusal: text.effects.refusals.cannotTake(objectDisplayName(objects[0]!)) };
  const changed = objects.flatMap((object): OperationRecord[] => {
    const motion = deliveredMotion(slide, object);
    if (!motion || namedLookOf('enter', motion) === look) return [];
    const value = withNamedLook('enter', motion, look);
    const changes = [{ property: 'enter', value }] as const;
    return [{ type: 'updateObjectProperties', slideId: slide.id, objectId: object.id, changes }];
  });
  return { operation: joinOperations(changed) };
}
