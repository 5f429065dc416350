/**
 * Properties that are set in a step. The edit is made on the objects as they stand at the playhead; whatever a step can
 * animate of what then differs becomes a value, and a property that stays the same all the time is refused.
 */
import { animatesPresentationParameter } from '@velmora/core/animation/target-values';
import { effectiveValue, type TargetValue, writeValue } from '@velmora/core/animation/values/object-values';
import { isRecord, ownEntry, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import type { ObjectPropertyChange, OperationOf } from '@velmora/core/edits/operations';
import { propertyKeyName } from '@velmora/core/interface/naming/property-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { presentationAnimationParameters } from '@velmora/core/objects/catalogue/animation-parameters';
import { IMAGE_MAKING_KEYS } from '@velmora/core/objects/catalogue/key-families';
import { OBJECT_PROPERTY_DESCRIPTORS, type ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { changedObject } from '../../apply-to-plan.ts';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import type { Recorded, Recorder, RecordingContext } from './context.ts';
import { hiddenChangeRefusal } from './hidden-changes.ts';

/** The same in Base and in every step. */
const EVERY_SCOPE: ReadonlySet<string> = new Set([
  'anchorPoint',
  'constrainProportions',
  'alt',
  'decorative',
  'link',
  ...IMAGE_MAKING_KEYS,
]);

/**
 * Callers get the answer by name alone, whatever the type of the object. `recordProperties` writes
 * such changes to the object itself instead of turning them into values.
 */
export const isEveryScopeProperty = (property: string): boolean => EVERY_SCOPE.has(property);

/** A change of it is recorded like any other, but its row offers no keyframes. */
export function isKeylessProperty(property: string, object: ObjectRecord): boolean {
  // Some answers depend on the object: `stroke` lacks keyframes only on a path, and `color` only
  // on a counter chart.
  if (property === 'useAsMask' || isWordMotion(property)) return true;
  if (property === 'stroke') return object.type === 'path';
  return property === 'color' && object.type === 'chart' && object.chartType === 'counter';
}

/** How the words of an object come and go: the same look on the whole slide, of which steps animate the progress. */
const isWordMotion = (property: string): property is 'enter' | 'exit' => property === 'enter' || property === 'exit';

/**
 * Sorts the changes into three kinds: those for the object itself, whole word motions, and the
 * rest, which must become values. One operation can yield both a smaller operation and values.
 */
export const recordProperties: Recorder<'updateObjectProperties'> = (context, operation) => {
  const { objectId, changes } = operation;
  if (context.isNew(objectId)) return ownProperties(context, operation);
  // A change that names only a part of `enter` or `exit` is not a whole look, so it falls through
  // to the keyed changes.
  const looks = changes.filter(({ property, part }) => isWordMotion(property) && part === undefined);
  const own = changes.filter(({ property }) => isEveryScopeProperty(property));
  // Found by identity, which works because the filters above hand on the same change objects.
  const keyed = changes.filter((change) => !own.includes(change) && !looks.includes(change));
  const motions = looks.map((change) => wordMotion(context, objectId, change));
  const written = [...own, ...motions.flatMap(({ change }) => change ?? [])];
  // When nothing is left for the object itself, no operation is returned, so an edit that only
  // animates leaves the record as it is.
  return {
    operations: written.length > 0 ? [{ ...operation, changes: written }] : [],
    values: [
      ...motions.flatMap(({ value }) => value ?? []),
      ...(keyed.length > 0 ? changedValues(context, { ...operation, changes: keyed }) : []),
    ],
  };
};

/** Nobody has seen the object before, so it changes itself: but only where that shows. */
function ownProperties(context: RecordingContext, operation: OperationOf<'updateObjectProperties'>): Recorded {
  const { slide, scene, moment, values } = context;
  const before = slideHierarchy(slide).get(operation.objectId);
  const inherited = ownEntry(slide.provenance.objects, operation.objectId)?.inherited;
  const after = before && changedObject(before, operation, scene, inherited);
  const properties = operation.changes.map(({ property }) => property);
  // The check needs the object both before and after the change. If either is missing, the
  // operation goes on unchecked.
  const refusal = before && after && hiddenChangeRefusal(slide, { before, after, properties }, moment, values);
  if (refusal !== undefined) throw new AuthorError(refusal);
  return { operations: [operation] };
}

/** The look goes to the object, with the progress that it has there; the progress that was asked for animates. */
function wordMotion(
  { slide, sample }: RecordingContext,
  objectId: string,
  change: ObjectPropertyChange,
): { readonly change?: ObjectPropertyChange; readonly value?: TargetValue } {
  const { property, value } = change;
  const stored = slideHierarchy(slide).get(objectId) as Partial<Record<string, PlainRecord>> | undefined;
  const before = stored?.[property];
  // Without a record there is no progress to separate, so the change goes to the object as it
  // came.
  if (!isRecord(value)) return { change };
  const { progress, ...look } = value;
  // Stored progress wins over the requested one. With 0.2 stored and 0.7 asked for, the object
  // keeps 0.2 and 0.7 can become a value of the step. Without stored progress, the requested one
  // is written with the look.
  const kept = before?.progress ?? progress;
  const written = { ...look, ...(kept !== undefined && { progress: kept }) };
  const target = { objectId, parameter: `${property}.progress` };
  // A delivery in either the stored motion or the new look rules out a value for the progress, as
  // does a motion that the object didn't have before.
  const isDelivered = before?.delivery !== undefined || look.delivery !== undefined;
  const isAnimated = typeof progress === 'number' && before !== undefined && !isDelivered;
  // Both parts are optional: an unchanged look writes nothing, and progress equal to the sampled
  // one records nothing.
  return {
    ...(!sameData(written, before) && { change: { ...change, value: written } }),
    ...(isAnimated && progress !== sample.value(target) && { value: { target, value: progress } }),
  };
}

function changedValues(
  context: RecordingContext,
  operation: OperationOf<'updateObjectProperties'>,
): readonly TargetValue[] {
  // Applies the operation to a copy of the object as it stands at the playhead, then compares the
  // two parameter by parameter. An object that is missing from the sample gives no values.
  const { sample, scene, slide, edited, values } = context;
  const { objectId, changes } = operation;
  const standing = slideHierarchy({ objects: sample.parameterObjects as readonly SlideObject[] }).get(objectId);
  if (!standing) return [];
  // Earlier members of the same edit may have recorded values that the sample doesn't hold yet.
  // They are written on top first, otherwise this member would be compared with an outdated
  // object.
  const before = [...edited.values()]
    .filter(({ target }) => target.objectId === objectId)
    .reduce<ObjectRecord>((object, { target, value }) => writeValue(object, target.parameter, value, values), standing);
  const inherited = ownEntry(slide.provenance.objects, objectId)?.inherited;
  const after = changedObject(before as SlideObject, operation, scene, inherited);

  const changed = changes.flatMap((change) => {
    // Parameters belong to a property by their first segment, as `enter.progress` does to `enter`.
    // They are read from the changed object, so parameters that the change itself brings are found
    // too.
    const parameters = presentationAnimationParameters(after).filter(
      (parameter) => parameter.split('.', 1)[0] === change.property && animatesPresentationParameter(after, parameter),
    );
    const found = parameters.flatMap((parameter): TargetValue[] => {
      const [was, is] = [before, after].map((object) => effectiveValue(object, parameter, values));
      if (is === undefined || sameData(was, is)) return [];
      // A property that the change removed can still have an effective value. It is recorded as
      // null then, but only for the parameter that is the whole property: a dotted name is never a
      // key of the object.
      const isCleared = !Object.hasOwn(after, parameter) && parameter === change.property;
      return [{ target: { objectId, parameter }, value: isCleared ? null : is }];
    });
    // Replays the found values on the object from before. If that doesn't reproduce the property,
    // some of the change can't be animated, and the edit is refused rather than recorded in part.
    // A change that alters nothing finds no values and passes.
    const written = found.reduce<ObjectRecord>(
      (object, { target, value }) => writeValue(object, target.parameter, value, values),
      before,
    );
    if (!sameProperty(written, after, change)) throw new AuthorError(notAnimated(change, after));
    return found;
  });
  return changed;
}

/**
 * Compares just the property of this change, because `after` already carries all the other changes
 * of the operation, which are judged on their own turn.
 */
function sameProperty(a: ObjectRecord, b: ObjectRecord, { property }: ObjectPropertyChange): boolean {
  const [one, other] = [a, b].map((object) => (object as unknown as Readonly<Record<string, unknown>>)[property]);
  return sameData(one, other);
}

function notAnimated({ property, part }: ObjectPropertyChange, after: ObjectRecord): string {
  const { sourceKey, animation } = OBJECT_PROPERTY_DESCRIPTORS[property as ObjectProperty];
  const { refusals } = text.animation;
  const name = propertyKeyName(property, after.type) ?? sourceKey;
  // A property that can be animated but is absent after the change gets the message about removal.
  // In the other cases the part is named if it has a name, and otherwise the property.
  if (animation !== false && !Object.hasOwn(after, property)) return refusals.removeInBase(name);
  return refusals.notAnimated((part !== undefined && propertyKeyName(`${property}.${part}`, after.type)) || name);
}
