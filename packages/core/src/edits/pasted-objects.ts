/**
 * Objects that arrive together: from the clipboard, from a script, or with a new slide. They have no ids yet, so they
 * name one another by their place in the list. Here they get their ids, and every such place becomes one.
 */
import type { InitialValue } from '../animation/records.ts';
import {
  canonicalPresentationAnimationTargetSyntax,
  canonicalPresentationAnimationValueSyntax,
} from '../animation/target-values.ts';
import { isPlainRecord, type PlainRecord } from '../base/data/plain-data.ts';
import { mintId } from '../base/text/stable-ids.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { locationText } from '../messages/format-message.ts';
import { LINE_END_SIDES } from '../objects/catalogue/spatial-values.ts';
import { spaceFrames } from '../objects/geometry/space-frames.ts';
import { isObjectType, isPresentationSpaceObject, takesSpaceParent } from '../objects/object-types.ts';
import { hasSpaceParent, isSpaceParentType } from '../objects/parents.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import type { Point, SpacePoint } from '../objects/records/property-values.ts';
import { canonicalPresentationStepInput, type StepInput } from '../presentation/file/step-input.ts';
import { assertExactKeys } from '../values/record-keys.ts';
import { transformAnimationValue, transformedAnimation, type SlideAnimation } from './animation-values.ts';
import { copyMoved, guardedCopy, spaceMove, type CopyMove } from './copies.ts';
import { sceneAtRest } from './drawn-scene.ts';
import { pastedParent, type PlacedPaste } from './grouping.ts';
import { insertObjectSource, type InsertedObject } from './object-input.ts';

export interface PastedObject extends InsertedObject {
  /** How far the object was moved, in the form of its record: its animation has to follow. */
  readonly move: CopyMove;
}

/**
 * Without offsets the objects stay where they were described.
 */
export interface PasteOptions {
  /**
   * For objects on the plane of the slide.
   */
  readonly offset?: Point;
  /**
   * For objects in 3D space, which ignore the plane's offset.
   */
  readonly spaceOffset?: SpacePoint;
  /** The objects go into a layout or a master. */
  readonly theme?: boolean;
}

/** `usedIds` gets the new ids. */
export function convertPastedObjects(
  items: unknown,
  at: KeyPath,
  usedIds: Set<string>,
  { offset = { x: 0, y: 0 }, spaceOffset = { x: 0, y: 0, z: 0 }, theme = false }: PasteOptions = {},
): readonly PastedObject[] {
  // An empty paste is refused rather than treated as nothing to do.
  if (!Array.isArray(items) || items.length === 0) {
    throw new RangeError(`${locationText(at)} must contain at least one object`);
  }
  // Every item is checked and has its id before the first one is read. That lets a line or an Aim
  // refer to an object further down the list.
  const records = items.map((item, index) => pasteItem(item, [...at, index]));
  const ids = records.map(({ type, idPrefix = type }) => {
    // An empty prefix passes the check in pasteItem and counts here as none at all. A missing one
    // has already become the type.
    const id = mintId((idPrefix as string) || undefined, usedIds);
    // Added at once, so that the next mintId call sees this id as taken.
    usedIds.add(id);
    return id;
  });

  // Grows in step with records, so an index in ids is the same index here. While an object is read
  // it holds the earlier ones only.
  const placed: PlacedPaste[] = [];
  const read = records.map((record, index): InsertedObject => {
    const group = pastedParent(record, index, placed, at);
    // A space parent is looked for only when pastedParent finds no group.
    const parent = group ?? pastedSpaceParent(record, index, records, ids, [...at, index]);
    const inserted = readItem(record, index, { ids, records, at: [...at, index], theme });
    // readItem never leaves a parent on the object, so this is the one place where it is set.
    const object = parent === undefined ? inserted.object : ({ ...inserted.object, parent } as ObjectRecord);
    // Nesting level: 0 outside a group, otherwise one more than the group itself. An object in a
    // group that is in a group gets 2.
    const depth = group === undefined ? 0 : placed[ids.indexOf(group)]!.depth + 1;
    placed.push({ object, depth });
    return { ...inserted, object };
  });
  // Moving waits until all objects are read, because the poses are worked out from the whole list.
  return movedPaste(read, ids, offset, spaceOffset);
}

type PasteRecord = PlainRecord & { readonly type: string };

/**
 * Checks only what minting ids and following indices rely on, the type and the prefix. The other
 * fields are left to insertObjectSource.
 */
function pasteItem(item: unknown, at: KeyPath): PasteRecord {
  if (!isPlainRecord(item) || !isObjectType(item.type))
    throw new TypeError(`${locationText(at)} must be a typed object`);
  const { idPrefix } = item;
  // Lower-case letters, digits and hyphens are allowed, and so is an empty string.
  if (idPrefix !== undefined && (typeof idPrefix !== 'string' || !/^[a-z0-9-]*$/.test(idPrefix))) {
    throw new TypeError(`${locationText([...at, 'idPrefix'])} must be the beginning of an id`);
  }
  return item as PasteRecord;
}

/**
 * What reading one item needs to know of the paste. Here at is the path of the item, or of the
 * constraint being read.
 */
interface ItemSituation {
  readonly ids: readonly string[];
  readonly records: readonly PasteRecord[];
  readonly at: KeyPath;
  readonly theme: boolean;
}

/**
 * Turns an item into the form insertObjectSource takes, with ids in place of indices, and lets
 * that function do the reading.
 */
function readItem(record: PasteRecord, index: number, { ids, records, at, theme }: ItemSituation): InsertedObject {
  // These three fields serve the paste alone and must not reach the record reader as they came.
  const { idPrefix: _prefix, parentIndex: _parent, parent: _group, ...described } = record;
  const { constraints } = described;
  const input = {
    ...described,
    ...(record.type === 'line' && {
      start: attachedEnd(record.start, index, ids, [...at, 'start']),
      end: attachedEnd(record.end, index, ids, [...at, 'end']),
    }),
    ...(Array.isArray(constraints) && {
      constraints: constraints.map((each: unknown, place) =>
        aimedConstraint(each, record, { ids, records, at: [...at, 'constraints', place], theme }),
      ),
    }),
    // What hangs on something is checked together with that. Its parent is set afterwards.
    ...(takesParentFields(record) && { parent: ids[index] }),
  };
  // The id was minted beforehand because other items may already refer to it.
  const inserted = insertObjectSource(input, ids[index]!, { at, stored: true, theme });
  if (!takesParentFields(record)) return inserted;
  // The object's own id was put in as parent just so that the fields depending on one could be
  // read. It comes off again, and convertPastedObjects sets the real parent.
  const { parent: _, ...object } = inserted.object as ObjectRecord & { parent?: string };
  return { ...inserted, object: object as ObjectRecord };
}

/**
 * True when the item has a parent in the paste and also says how it hangs there, by parentInverse
 * or parentNode.
 */
function takesParentFields({ parentInverse, parentNode, parentIndex }: PasteRecord): boolean {
  return parentIndex !== undefined && (parentInverse !== undefined || parentNode !== undefined);
}

/**
 * The id of the model or light that the object hangs on. Undefined means that it names no parent
 * or is of a type that takes none in space; a wrong index throws.
 */
function pastedSpaceParent(
  record: PasteRecord,
  index: number,
  records: readonly PasteRecord[],
  ids: readonly string[],
  at: KeyPath,
): string | undefined {
  const { type, parentIndex } = record;
  if (parentIndex === undefined || !isObjectType(type) || !takesSpaceParent(type)) return undefined;
  // The holder is looked up in all records, so it may come after the object. An index out of range
  // or the object's own gives undefined, which the next check turns down.
  const holder = indexIn(parentIndex, records) && parentIndex !== index ? records[parentIndex] : undefined;
  if (isSpaceParentType(holder?.type)) return ids[parentIndex as number];
  throw new TypeError(`${locationText([...at, 'parentIndex'])} must name a model or a light in the paste`);
}

/**
 * Accepts whole numbers from 0 to one below the length. For a list of three, 0 to 2 pass, while
 * -1, 1.5, 3 and the string "1" fail.
 */
function indexIn(index: unknown, list: readonly unknown[]): index is number {
  return Number.isInteger(index) && (index as number) >= 0 && (index as number) < list.length;
}

/**
 * Replaces the index in a line's end by an id: { objectIndex: 2, side: 'right' } becomes { object:
 * ids[2], side: 'right' }. Ends without objectIndex, such as plain points, pass through unchanged.
 */
function attachedEnd(end: unknown, index: number, ids: readonly string[], at: KeyPath): unknown {
  if (!isPlainRecord(end) || end.objectIndex === undefined) return end;
  assertExactKeys(end, ['objectIndex', 'side'], at);
  const { objectIndex, side } = end;
  // A line cannot be attached to itself.
  if (!indexIn(objectIndex, ids) || objectIndex === index) {
    throw new TypeError(`${locationText([...at, 'objectIndex'])} must name another object in the paste`);
  }
  if (!LINE_END_SIDES.some((each) => each === side)) {
    throw new TypeError(`${locationText([...at, 'side'])} must be one of ${LINE_END_SIDES.join(', ')}`);
  }
  return { object: ids[objectIndex], side };
}

/**
 * Replaces targetIndex by the target's id. Constraints without it are returned as they are, for
 * insertObjectSource to judge.
 */
function aimedConstraint(constraint: unknown, owner: PasteRecord, { ids, records, at }: ItemSituation): unknown {
  if (!isPlainRecord(constraint) || constraint.targetIndex === undefined) return constraint;
  const { targetIndex, ...rest } = constraint;
  const place = locationText([...at, 'targetIndex']);
  if (owner.type !== 'model' || rest.type !== 'aim') throw new TypeError(`${place} is for a model's Aim`);
  // Without this check the id below would silently replace the target that was given.
  if (rest.target !== undefined) {
    throw new TypeError(`${locationText(at)} names its target by target or by targetIndex, not both`);
  }
  if (!indexIn(targetIndex, records)) throw new TypeError(`${place} must name an object in the paste`);
  const { type } = records[targetIndex]!;
  // The target must be an object in space. World and floor are ruled out by name.
  if (!isObjectType(type) || !isPresentationSpaceObject({ type }) || type === 'world' || type === 'floor') {
    throw new TypeError(`${place} names a ${type}, which an Aim cannot aim at`);
  }
  return { ...rest, target: ids[targetIndex] };
}

/** Groups have no place of their own: each object moves by itself, as far as it has to in the poses around it. */
function movedPaste(
  inserted: readonly InsertedObject[],
  ids: readonly string[],
  offset: Point,
  spaceOffset: SpacePoint,
): readonly PastedObject[] {
  // Scene and frames are built once, from the objects before any of them moves. Each move is
  // therefore independent of the order in the list.
  const objects = inserted.map(({ object }) => object);
  const scene = sceneAtRest(objects);
  const frames = spaceFrames(objects);
  // Every object of the paste counts as copied: its lines keep their hold.
  const copiedIds = new Map(ids.map((id) => [id, id]));
  return inserted.map((each) => {
    const { object } = each;
    // Space objects take spaceOffset and the rest take offset, turned by the scene into a vector
    // for that object. Whether a space object has a parent matters: one that hangs on a moved
    // model must not be moved a second time.
    const move = isPresentationSpaceObject(object)
      ? spaceMove(object, hasSpaceParent(object), spaceOffset, frames(object.id))
      : { ...scene.vector(object.id, offset), z: 0 };
    const situation = { scene, sourceId: object.id, copiedIds };
    // The move is returned beside the object, since movedPasteAnimation needs the same one later.
    return { ...each, object: guardedCopy('paste', () => copyMoved(object, move, ['paste'], situation)), move };
  });
}

// Their animation

export interface PastedAnimation {
  readonly initial: readonly InitialValue[];
  readonly steps: readonly StepInput[];
}

/** Initial values and steps that name their objects by place, too. `ids` are those of the objects in their order. */
export function readPastedAnimation(
  { initial = [], steps = [] }: { readonly initial?: unknown; readonly steps?: unknown },
  ids: readonly string[],
  at: KeyPath,
): PastedAnimation {
  // A missing list counts as empty. Null does not, and is refused by listAt.
  return {
    initial: listAt(initial, [...at, 'initial']).map((value, index) =>
      pastedValue(value, ids, [...at, 'initial', index]),
    ),
    steps: listAt(steps, [...at, 'steps']).map((step, index) => pastedStep(step, ids, [...at, 'steps', index])),
  };
}

function listAt(value: unknown, at: KeyPath): readonly unknown[] {
  if (!Array.isArray(value)) throw new TypeError(`${locationText(at)} must be an array`);
  return value;
}

function recordAt(value: unknown, at: KeyPath): PlainRecord {
  if (!isPlainRecord(value)) throw new TypeError(`${locationText(at)} must be an object`);
  return value;
}

/**
 * Takes the path of the record that holds the index and adds objectIndex to it for the message.
 */
function idAt(index: unknown, ids: readonly string[], at: KeyPath): string {
  if (indexIn(index, ids)) return ids[index]!;
  throw new TypeError(`${locationText([...at, 'objectIndex'])} must name an object in the paste`);
}

/**
 * The index becomes an id first, so the usual reader of targets sees nothing particular to a
 * paste.
 */
function pastedTarget(value: unknown, ids: readonly string[], at: KeyPath) {
  const target = recordAt(value, at);
  assertExactKeys(target, ['objectIndex', 'parameter'], at);
  const objectId = idAt(target.objectIndex, ids, at);
  return canonicalPresentationAnimationTargetSyntax({ objectId, parameter: target.parameter }, at);
}

function pastedValue(value: unknown, ids: readonly string[], at: KeyPath): InitialValue {
  const initial = recordAt(value, at);
  assertExactKeys(initial, ['target', 'value'], at);
  // The target has to be read first, because the value is read against it.
  const target = pastedTarget(initial.target, ids, [...at, 'target']);
  return { target, value: canonicalPresentationAnimationValueSyntax(initial.value, target, [...at, 'value']) };
}

/**
 * Puts ids in place of indices in the curves, cues and effects of a step, then has the result read
 * like any other step.
 */
function pastedStep(value: unknown, ids: readonly string[], at: KeyPath): StepInput {
  const step = recordAt(value, at);
  // Refused rather than ignored, so a caller doesn't count on an id that the step would not keep.
  if (step.id !== undefined) throw new TypeError(`${locationText([...at, 'id'])} is minted by the paste`);
  // Rewrites the list under one key. When the step lacks that key the result is false, which adds
  // nothing when spread, so no empty list appears.
  const items = (key: string, change: (item: PlainRecord, place: KeyPath) => PlainRecord) =>
    step[key] !== undefined && {
      [key]: listAt(step[key], [...at, key]).map((item, index) => {
        const place = [...at, key, index];
        return change(recordAt(item, place), place);
      }),
    };
  // Cues call the field object and effects call it objectId. Giving it directly is an error,
  // because objects in a paste are named by place.
  const named = (item: PlainRecord, key: 'object' | 'objectId', place: KeyPath): PlainRecord => {
    if (item[key] !== undefined) {
      throw new TypeError(`${locationText([...place, key])} names its object by objectIndex in a paste`);
    }
    const { objectIndex, ...rest } = item;
    return { ...rest, [key]: idAt(objectIndex, ids, place) };
  };
  // The rewritten lists are spread after the step and so take the place of its own.
  const input = {
    ...step,
    ...items('curves', (curve, place) => ({ ...curve, target: pastedTarget(curve.target, ids, [...place, 'target']) })),
    ...items('cues', (cue, place) => ({
      ...cue,
      cue: named(recordAt(cue.cue, [...place, 'cue']), 'object', [...place, 'cue']),
    })),
    ...items('effects', (effect, place) => named(effect, 'objectId', place)),
  };
  // Fields that were not rewritten are checked here, together with the new ids.
  return canonicalPresentationStepInput(input, at);
}

/** The animation moved along with its objects. */
export function movedPasteAnimation<
  Animation extends { readonly initial: readonly InitialValue[]; readonly steps: readonly StepInput[] },
>(animation: Animation, objects: readonly PastedObject[]): Animation {
  // Requires the animation to name its objects by the ids in this list, as readPastedAnimation
  // does when given the same ids.
  const byId = new Map(objects.map((each) => [each.object.id, each]));
  return guardedCopy('paste', () =>
    transformedAnimation(animation as unknown as SlideAnimation, (target, value) => {
      const pasted = byId.get(target.objectId);
      // Values of objects outside the paste stay as they are.
      if (!pasted) return value;
      // With a move of 10 to the right, a value of 50 for frame.x becomes 60.
      return transformAnimationValue(target, value, pasted.object, { translate: pasted.move, move: pasted.move });
    }),
  ) as unknown as Animation;
}
