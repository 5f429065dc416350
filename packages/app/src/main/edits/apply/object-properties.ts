/** The small edits of an object or a slide: its name, whether it shows or is locked, how it looks. */
import { isPlainRecord, isRecord, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import { kebabCaseKey, kebabCaseKeys } from '@velmora/core/base/text/keys';
import { PresentationNoChangeError, type SkippedItem } from '@velmora/core/edits/operation-results';
import { canonicalPresentationChanges, canonicalSlidePropertyChanges } from '@velmora/core/edits/property-changes';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import { grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import { PARENT_DEPENDENT_KEYS, PARTIAL_OVERRIDE_KEYS } from '@velmora/core/objects/catalogue/key-families';
import {
  hasProperty,
  OBJECT_PROPERTY_DESCRIPTORS,
  type ObjectProperty,
} from '@velmora/core/objects/catalogue/object-properties';
import { partialPropertyFormat } from '@velmora/core/objects/catalogue/property-formats';
import { isFixedObjectType } from '@velmora/core/objects/object-types';
import { type Background, readBackgroundRecord } from '@velmora/core/objects/records/backgrounds';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { shownScheme } from '@velmora/core/themes/schemes';
import { assertFormatKeys } from '@velmora/core/values/record-keys';
import { settingsValues } from '../../../shared/document/build.ts';
import { slideValues } from '../../../shared/document/write-slide.ts';
import { objectIdsAt } from '../operation-input.ts';
import type { Applier } from '../operation-run.ts';
import { ObjectPropertyWriter } from '../property-writer.ts';
import { changedApart, editedSlide, type SlideEditContext, slideOfEditedObject } from '../slide-edit-context.ts';
import type { StagedWrite } from '../staged-values.ts';

/**
 * A name of null, '' or only spaces all end as null, because trim() leaves '' for the last two and
 * || turns that into null, which ?? would not. Surrounding spaces are cut from any other name.
 */
export const setObjectName: Applier<'setObjectName'> = ({ slideId, objectId, name }, run) => {
  if (name !== null && typeof name !== 'string') throw new TypeError('setObjectName.name must be a string or null');
  const view = editedSlide(run, slideId, ['setObjectName', 'slideId']);
  const object = view.object(objectId, ['setObjectName', 'objectId']);
  if (view.takesNothing(object.id)) view.refuseLocked(object); // a lock doesn't hold the name
  const writer = new ObjectPropertyWriter(view);
  writer.set(object.id, 'name', name?.trim() || null);
  // stage() answers false when the writes change nothing, and the operation then ends as "no
  // change" instead of as a success.
  if (!writer.stage()) throw new PresentationNoChangeError();
  return {};
};

export const setObjectFlags: Applier<'setObjectFlags'> = ({ slideId, objectIds, locked, visible }, run) => {
  const view = editedSlide(run, slideId, ['setObjectFlags', 'slideId']);
  const objects = objectIdsAt(view, objectIds, ['setObjectFlags', 'objectIds']);
  // Tests for undefined and not for truthiness, since false is a real request: { locked: false }
  // gives [['locked', false]], while a flag left out drops away. A null passes this filter and
  // fails the boolean check below.
  const flags = Object.entries({ locked, visible }).filter(([, value]) => value !== undefined);
  if (flags.length === 0) throw new TypeError('setObjectFlags requires locked and/or visible');
  for (const [flag, value] of flags) {
    if (typeof value !== 'boolean') throw new TypeError(`setObjectFlags.${flag} must be boolean`);
  }
  const writer = new ObjectPropertyWriter(view);
  const skipped: SkippedItem[] = [];
  for (const { id, type } of objects) {
    // One fixed object refuses the whole operation. The throw comes before writer.stage(), so
    // flags set for earlier objects in the list aren't staged.
    if (isFixedObjectType(type)) {
      throw new PresentationOperationRefusedError({ code: 'edit.fixed-object-flags', values: { type } });
    }
    // An object that takes nothing is passed over and reported, while the others still get their
    // flags. Only when this holds for all of them does the operation refuse, with the message of
    // the first.
    if (view.takesNothing(id)) skipped.push(view.skipped(id));
    else for (const [flag, value] of flags) writer.set(id, flag, value);
  }
  if (skipped.length === objects.length) {
    throw new PresentationOperationRefusedError(view.lockedMessage(skipped[0]!.objectId)!, skipped);
  }
  // The skipped items travel with the error too, so the caller learns which objects were passed
  // over even when the rest already had these flags.
  if (!writer.stage()) throw new PresentationNoChangeError(skipped);
  return { skipped };
};

// Properties

interface PropertyChange {
  /**
   * The name used in the resolved object; key is the descriptor's source key for the same
   * property, used in messages and for resetting a part.
   */
  readonly property: ObjectProperty;
  readonly key: string;
  /**
   * Null whenever clear is true or part is present.
   */
  readonly value: unknown;
  readonly clear: boolean;
  /** A part of an override that is given back. */
  readonly part?: string;
}

/**
 * Locks are checked first, then all changes, then they are written and staged together.
 * changedApart is told only after staging has found a real difference.
 */
export const updateObjectProperties: Applier<'updateObjectProperties'> = ({ slideId, objectId, changes }, run) => {
  const view = slideOfEditedObject(run, slideId, objectId, ['updateObjectProperties', 'slideId']);
  const object = view.object(objectId, ['updateObjectProperties', 'objectId']);
  view.refuseLocked(object);
  const writer = new ObjectPropertyWriter(view);
  // The checked list is complete before writeProperties starts, so a fault in the last change
  // throws before the first one is written.
  writeProperties(writer, object, checkedChanges(view, object, changes));
  if (!writer.stage()) throw new PresentationNoChangeError();
  changedApart(view, object);
  return {};
};

/**
 * Turns raw input into typed changes and throws on the first bad one. A request to reset a part is
 * settled here: for an inherited object it stays a part, for an object of the slide's own it
 * becomes a full new value.
 */
function checkedChanges(view: SlideEditContext, object: SlideObject, changes: unknown): readonly PropertyChange[] {
  const label = 'updateObjectProperties';
  if (!Array.isArray(changes) || changes.length === 0) {
    throw new TypeError(`${label}.changes must contain at least one change`);
  }
  // Holds source keys, so two changes that reset different parts of the same property count as
  // duplicates, and the second throws.
  const seen = new Set<string>();
  return changes.map((change: unknown, index): PropertyChange => {
    const place = `${label}.changes[${index}]`;
    if (!isPlainRecord(change)) throw new TypeError(`${place} must be an object`);
    assertFormatKeys(change, ['property', 'value', 'clear', 'part'], ['property', 'value'], [label, 'changes', index]);
    const { property, value, clear, part } = change;
    // An explicit clear: false is refused as well; the flag is either left out or true.
    if (clear !== undefined && (clear !== true || value !== null)) {
      throw new TypeError(`${place}.clear must be true, with a null value`);
    }
    if (part !== undefined && (typeof part !== 'string' || value !== null || clear !== undefined)) {
      throw new TypeError(`${place}.part must be a part's name, with a null value`);
    }
    if (!isProperty(property)) throw new TypeError(`${place}.property is unknown`);
    const key = OBJECT_PROPERTY_DESCRIPTORS[property].sourceKey;
    // These keys make sense only together with the parent, so a lone write here would leave the
    // two out of step.
    if ((PARENT_DEPENDENT_KEYS as readonly string[]).includes(key)) {
      throw new TypeError(`${place}.property "${key}" is written with the object's parent, by reparentObjects`);
    }
    if (seen.has(key)) throw new TypeError(`${label} contains duplicate property "${key}"`);
    seen.add(key);
    if (!hasProperty(object.type, property)) {
      throw new TypeError(`Property "${key}" is illegal for ${object.type} objects`);
    }
    if (part === undefined) return { property, key, value, clear: clear === true };
    // The format's fields are looked up in kebab-case, while the object's own record is filtered
    // below by the part as it was given.
    const name = kebabCaseKey(part);
    if (!isResettablePart(object, key, name)) {
      throw new TypeError(`${place}.part names no part of "${key}" a reset gives back alone`);
    }
    // On an inherited object writer.resetPart does the work. Otherwise the value is rewritten
    // without the part: resetting a in { a: 1, b: 2 } writes { b: 2 }, and resetting a in { a: 1 }
    // writes null, so that no empty record is left.
    if (view.isInherited(object.id)) return { property, key, value: null, clear: false, part: name };
    const left = Object.entries((object as unknown as PlainRecord)[property] ?? {}).filter(([each]) => each !== part);
    return { property, key, value: left.length > 0 ? Object.fromEntries(left) : null, clear: false };
  });
}

/**
 * Object.hasOwn instead of "in", so that inherited names such as "toString" don't pass as
 * properties.
 */
function isProperty(property: unknown): property is ObjectProperty {
  return typeof property === 'string' && Object.hasOwn(OBJECT_PROPERTY_DESCRIPTORS, property);
}

/**
 * The format depends on the object's type as well as the key. Where a type has no partial format,
 * the empty fallback makes the answer false.
 */
function isResettablePart({ type }: SlideObject, key: string, part: string): boolean {
  const isPartial = (PARTIAL_OVERRIDE_KEYS as readonly string[]).includes(key);
  return isPartial && Object.hasOwn(partialPropertyFormat(key, type)?.fields ?? {}, part);
}

/**
 * Writes the requested changes first, then the ones that follow from them. A follow-up stays out
 * wherever the caller named that property too, so an explicit value wins.
 */
function writeProperties(writer: ObjectPropertyWriter, object: SlideObject, changes: readonly PropertyChange[]): void {
  const { id } = object;
  const changed = new Map(changes.map((change) => [change.property, change]));
  // Where the anchor point of an object lies may depend on everything else.
  const ordered = [
    ...changes.filter(({ property }) => property !== 'anchorPoint'),
    ...changes.filter(({ property }) => property === 'anchorPoint'),
  ];
  for (const { property, key, value, clear, part } of ordered) {
    if (part !== undefined) writer.resetPart(id, key, part);
    else writer.setProperty(id, property, value, { clear });
  }
  // A poster and a poster time replace each other: setting posterTime alone also writes poster as
  // null. If the call names both, both stay as sent.
  for (const [one, other] of [
    ['poster', 'posterTime'],
    ['posterTime', 'poster'],
  ] as const) {
    // A change to null and a missing change both count as not set, so removing one of the pair
    // leaves the other alone.
    const isSet = (changed.get(one)?.value ?? null) !== null;
    if (isSet && !changed.has(other)) writer.setProperty(id, other, null);
  }
  // Without a restyle change the left side is undefined, not null, so only an explicit removal
  // gets here.
  if (changed.get('restyle')?.value === null && !changed.has('restyledFrom')) giveBackOriginal(writer, object);
  // Read after all writes above, because whether the text still grows depends on their combined
  // result.
  const after = writer.after(id);
  const stopsGrowing =
    object.type === 'text' && after.type === 'text' && grownSides(object).height && !grownSides(after).height;
  // A minimum height left from growing text would otherwise stay on a text whose height no longer
  // grows.
  if (stopsGrowing && after.minHeight !== undefined && !changed.has('minHeight'))
    writer.setProperty(id, 'minHeight', null);
}

/** A picture that is restyled no longer is the one that it was made from. */
function giveBackOriginal(writer: ObjectPropertyWriter, object: SlideObject): void {
  // Looks at the object as it was before this edit, so its restyle is still there although the
  // writer has already been given null for it.
  if (object.type !== 'image' || object.restyle === undefined || typeof object.restyledFrom !== 'string') return;
  writer.set(object.id, 'file', object.restyledFrom);
  writer.setProperty(object.id, 'restyledFrom', null);
}

// Slides and presentations

export const updateSlideProperties: Applier<'updateSlideProperties'> = ({ slideId, changes }, run) => {
  // Each change becomes one write on the slide's entity. The two special cases, backgrounds and
  // schemes, compare the new value with what the slide has now.
  const view = editedSlide(run, slideId, ['updateSlideProperties', 'slideId']);
  const { record } = view.projection;
  const { master, layouts } = run.context.theme;
  const writes = canonicalSlidePropertyChanges(changes).map(({ property, value }): StagedWrite => {
    let next: unknown = value;
    if (property === 'background') next = withOriginalPicture(value, record.background);
    // A slide without a scheme of its own that is given the one it already shows keeps following
    // its layout. Once it has its own scheme, the same choice is stored as a value.
    const isLayoutsOwn =
      property === 'scheme' &&
      record.scheme === undefined &&
      value === shownScheme(master, layouts.get(record.layout)?.scheme);
    // Null and the layout's own scheme both end as undefined, which stands for no setting of the
    // slide's own.
    return [view.slide, property, next === null || isLayoutsOwn ? undefined : storedSetting(property, next)];
  });
  return stageDiffering(run.staged, writes);
};

/** The value of a slide's own setting as the document stores it. */
export function storedSetting(property: string, value: unknown): unknown {
  const slide: SlideRecord = { id: 'slide', layout: '', skipped: false, objects: {}, text: {}, [property]: value };
  return slideValues(slide)[property];
}

/** Without its restyle a background shows the picture that it was made from again. */
function withOriginalPicture(background: unknown, current: Background | undefined): unknown {
  if (!isRecord(background) || !isRecord(background.image)) return background;
  const { restyledFrom, ...image } = background.image;
  const was = current?.image;
  // Tells an origin carried over from the old picture from one sent with the new.
  const isOldOrigin = restyledFrom !== undefined && restyledFrom === was?.restyledFrom;
  // With file B made from A in place, a new file C that still names A loses that origin, whereas C
  // naming D keeps D. Without this, a later removal of the restyle would bring back a picture
  // unrelated to C.
  if (image.file !== was?.file)
    return canonical({
      ...background,
      image: { ...image, ...(!isOldOrigin && restyledFrom !== undefined && { restyledFrom }) },
    });
  // File B restyled from A, sent again without its restyle, becomes file A with no restyledFrom.
  if (was?.restyle !== undefined && image.restyle === undefined && typeof restyledFrom === 'string') {
    return canonical({ ...background, image: { ...image, file: restyledFrom } });
  }
  return background;
}

/**
 * The background was put together by hand above, so it goes through the record reader again to get
 * the model's form.
 */
function canonical(background: PlainRecord): unknown {
  return readBackgroundRecord(background, ['updateSlideProperties', 'background']).model;
}

export const updatePresentationProperties: Applier<'updatePresentationProperties'> = ({ changes }, run) => {
  const { settings } = run.handles;
  const writes = canonicalPresentationChanges(changes).map(({ property, value }): StagedWrite => {
    const key = kebabCaseKey(property);
    // Has to come before the conversion below, whose fallback is meant for values and not for a
    // removal.
    if (value === null) return [settings, key, undefined];
    const record = { slides: [], [property]: value } as unknown as PresentationRecord;
    // The settings writer decides the stored form. Where it gives nothing under this key, the
    // value is stored with its own keys in kebab-case.
    return [settings, key, settingsValues(record)[key] ?? kebabCaseKeys(value)];
  });
  return stageDiffering(run.staged, writes);
};

/**
 * Shared by slide and presentation edits. Writes equal to what is already staged or stored are
 * dropped, and if none is left it throws without staging, so a repeated edit isn't recorded as a
 * change.
 */
function stageDiffering(staged: SlideEditContext['staged'], writes: readonly StagedWrite[]): object {
  const changing = writes.filter(([entity, key, value]) => !sameData(staged.get(entity, key), value));
  if (changing.length === 0) throw new PresentationNoChangeError();
  staged.stage(changing);
  return {};
}
