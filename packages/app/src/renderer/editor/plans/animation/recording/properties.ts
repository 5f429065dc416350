/**
 * Properties that are set in a step. The edit is made on the objects as they stand at the playhead; whatever a step can
 * animate of what then differs becomes a value, and a property that stays the same all the time is refused.
 */
import { animatesPresentationParameter } from '@velmora/core/animation/target-values';
import { effectiveValue, type TargetValue, writeValue } from '@velmora/core/animation/values/object-values';
import { ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import type { ObjectPropertyChange, OperationOf } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { presentationAnimationParameters } from '@velmora/core/objects/catalogue/animation-parameters';
import { IMAGE_MAKING_KEYS } from '@velmora/core/objects/catalogue/key-families';
import { OBJECT_PROPERTY_DESCRIPTORS, type ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { changedObject } from '../../apply-to-plan.ts';
import type { Recorder, RecordingContext } from './context.ts';

/** The same in Base and in every step. */
const EVERY_SCOPE: ReadonlySet<string> = new Set([
  'anchorPoint',
  'constrainProportions',
  'alt',
  'decorative',
  'link',
  ...IMAGE_MAKING_KEYS,
]);

/** They can be changed while a step is edited, but have no keyframes. */
const KEYLESS: ReadonlySet<string> = new Set(['useAsMask']);

export const isEveryScopeProperty = (property: string): boolean => EVERY_SCOPE.has(property);
export const isKeylessProperty = (property: string): boolean => KEYLESS.has(property);

export const recordProperties: Recorder<'updateObjectProperties'> = (context, operation) => {
  const { objectId, changes } = operation;
  const own = changes.filter(
    ({ property }) => context.isNew(objectId) || isEveryScopeProperty(property) || isKeylessProperty(property),
  );
  const keyed = changes.filter((change) => !own.includes(change));
  return {
    operations: own.length > 0 ? [{ ...operation, changes: own }] : [],
    values: keyed.length > 0 ? changedValues(context, { ...operation, changes: keyed }) : [],
  };
};

function changedValues(
  context: RecordingContext,
  operation: OperationOf<'updateObjectProperties'>,
): readonly TargetValue[] {
  const { sample, scene, slide, edited } = context;
  const { objectId, changes } = operation;
  const values = samplingContext(scene.context, scene.actions);
  const standing = sample.parameterObjects.find(({ id }) => id === objectId);
  if (!standing) return [];
  const before = [...edited.values()]
    .filter(({ target }) => target.objectId === objectId)
    .reduce<ObjectRecord>((object, { target, value }) => writeValue(object, target.parameter, value, values), standing);
  const inherited = ownEntry(slide.provenance.objects, objectId)?.inherited;
  const after = changedObject(before as SlideObject, operation, scene, inherited);

  const changed = changes.flatMap((change) => {
    const parameters = presentationAnimationParameters(after).filter(
      (parameter) => parameter.split('.', 1)[0] === change.property && animatesPresentationParameter(after, parameter),
    );
    const found = parameters.flatMap((parameter): TargetValue[] => {
      const [was, is] = [before, after].map((object) => effectiveValue(object, parameter, values));
      if (is === undefined || sameData(was, is)) return [];
      const isCleared = !Object.hasOwn(after, parameter) && parameter === change.property;
      return [{ target: { objectId, parameter }, value: isCleared ? null : is }];
    });
    const written = found.reduce<ObjectRecord>(
      (object, { target, value }) => writeValue(object, target.parameter, value, values),
      before,
    );
    if (!sameProperty(written, after, change)) throw new AuthorError(notAnimated(change));
    return found;
  });
  return changed;
}

function sameProperty(a: ObjectRecord, b: ObjectRecord, { property }: ObjectPropertyChange): boolean {
  const [one, other] = [a, b].map((object) => (object as unknown as Readonly<Record<string, unknown>>)[property]);
  return sameData(one, other);
}

function notAnimated({ property, part }: ObjectPropertyChange): string {
  const { sourceKey } = OBJECT_PROPERTY_DESCRIPTORS[property as ObjectProperty];
  return text.animation.refusals.notAnimated(part === undefined ? sourceKey : `${sourceKey}.${part}`);
}
