/**
 * What the steps of the history are called: behind Undo and Redo, in the history and in an agent's list of changes. The
 * host and the windows use the same rules, so a step has one name wherever it is made.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import {
  batchMembers,
  type FrameTransform,
  type OperationOf,
  type OperationRecord,
  type OperationType,
} from '@velmora/core/edits/operations';
import { quaternionOfRotation, rotationOfQuaternion } from '@velmora/core/geometry/rotations';
import { constraintStrengthLabel } from '@velmora/core/interface/naming/parameter-labels';
import { propertyKeyName } from '@velmora/core/interface/naming/property-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { InterfaceText } from '@velmora/core/interface/text/english';
import { grownSides, NO_GROWN_SIDES } from '@velmora/core/objects/catalogue/grown-sides';
import { FRAME_KEYS } from '@velmora/core/objects/catalogue/key-families';
import { type ObjectProperty, OBJECT_PROPERTIES } from '@velmora/core/objects/catalogue/object-properties';
import { groupFrame, resolveCanvasObjects } from '@velmora/core/objects/geometry/canvas-objects';
import { restingObjects } from '@velmora/core/objects/geometry/resting-objects';
import type { ObjectType } from '@velmora/core/objects/object-types';
import type { ObjectOf, ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { Constraint, SpacePoint } from '@velmora/core/objects/records/property-values';

export type HistoryDirection = 'undo' | 'redo';

// Kinds of steps

/** What somebody did to words while typing. Plain typing has none. */
const TEXT_STEPS = [
  'color',
  'weight',
  'style',
  'list',
  'link',
  'paste',
  'insert-slide-number',
  'insert-slide-count',
  'insert-date',
  'insert-footer',
] as const;
export type TextStep = (typeof TEXT_STEPS)[number];

/**
 * `PlainStepName` keeps the keys of `historySteps` whose entry is a finished text. Each other key
 * maps to `never` and drops out of the union, because its entry is a function that needs
 * arguments, as `insert` or `changeProperty` do.
 */
type StepNames = InterfaceText['historySteps'];
type PlainStepName = { [Name in keyof StepNames]: StepNames[Name] extends string ? Name : never }[keyof StepNames];

/** What a command says that it does, where the operation alone doesn't tell. A property stands for its change. */
export type StepKind = PlainStepName | ObjectProperty | 'placeFiles' | 'remove' | 'turnOn' | 'turnOff';

/**
 * The cast only satisfies the parameter type of `includes`. At run time a value of another type
 * simply equals none of the words.
 */
export const isTextStep = (value: unknown): value is TextStep => TEXT_STEPS.includes(value as TextStep);

/**
 * The four words are listed here because `isPlainStepName` can't vouch for them: `remove`,
 * `turnOn` and `turnOff` are functions in the texts, and `placeFiles` is handled by
 * `changeStepName` alone. A new special word has to be added to `StepKind`, to this list and to
 * `changeStepName`.
 */
export function isStepKind(value: unknown): value is StepKind {
  if (typeof value !== 'string') return false;
  if (['placeFiles', 'remove', 'turnOn', 'turnOff'].includes(value)) return true;
  return isPlainStepName(value) || isObjectProperty(value);
}

/**
 * `hasOwn` keeps out inherited keys such as `toString`. The check of the type does at run time
 * what `PlainStepName` does for the compiler, so that the entry can be returned as a name without
 * a call.
 */
function isPlainStepName(kind: string): kind is PlainStepName {
  return Object.hasOwn(text.historySteps, kind) && typeof text.historySteps[kind as PlainStepName] === 'string';
}

/**
 * Typed as a set of strings, so that `has` takes an unchecked string, which a set of
 * `ObjectProperty` would refuse.
 */
const PROPERTIES: ReadonlySet<string> = new Set(OBJECT_PROPERTIES);
const isObjectProperty = (kind: string): kind is ObjectProperty => PROPERTIES.has(kind);

/** The objects of a slide as they were before the step. */
export type ObjectsOf = (slideId: string) => ReadonlyMap<string, ObjectRecord> | undefined;

// Words

export function textEditStepName(kind?: TextStep): string {
  const { historySteps } = text;
  switch (kind) {
    case undefined:
      return historySteps.typing;
    case 'color':
      return changed('color');
    case 'weight':
      return changed('fontWeight');
    case 'style':
      return historySteps.changeStyle;
    case 'list':
      return historySteps.changeList;
    case 'link':
      return historySteps.changeLink;
    case 'paste':
      return historySteps.paste;
    default:
      // Only the four kinds that begin with `insert-` get here: `insert-slide-number` becomes
      // `slide-number`. The cast hides the rest from the compiler, so a new text step without that
      // prefix needs a case of its own, or it would lose its first seven characters.
      return historySteps.insertField(kind.slice('insert-'.length) as Parameters<StepNames['insertField']>[0]);
  }
}

/**
 * Without a name for the property, its raw key is shown instead. The type of the object is passed
 * on because the name of a property may depend on it.
 */
function changed(property: string, type?: ObjectType): string {
  return text.historySteps.changeProperty(propertyKeyName(property, type) ?? property);
}

// Keyframes

export type KeyframeEdit = 'move' | 'nudge' | 'interpolation' | 'values' | 'remove' | 'paste' | 'loop';

/** @param timed whether any keyframe of the edit gets another time */
export function keyframeEditStepName(edit: KeyframeEdit, timed = false): string {
  const { historySteps, inspector } = text;
  // `timed` counts for `values` alone. `move` and `nudge` take the default, which has the same
  // name as `values` with another time.
  switch (edit) {
    case 'values':
      return timed ? historySteps.moveKeyframes : historySteps.change;
    case 'interpolation':
      return historySteps.changeProperty(inspector.enter.ease.label);
    case 'remove':
      return historySteps.deleteKeyframes;
    case 'paste':
      return historySteps.pasteKeyframes;
    case 'loop':
      return historySteps.changeProperty(inspector.media.playback.loop.label);
    default:
      return historySteps.moveKeyframes;
  }
}

// Operations

/** @param kind what the command says of itself, if it does */
export function operationStepName(operation: OperationRecord, objectsOf: ObjectsOf, kind?: StepKind): string {
  // What the command says wins over anything that could be read from the operation.
  if (kind !== undefined) return changeStepName(kind, operation, objectsOf);
  const members = batchMembers(operation);
  const name = operation.type === 'batch' ? batchStepName(members, objectsOf) : ownName(operation, objectsOf);
  return name ?? text.historySteps.change;
}

function changeStepName(kind: StepKind, operation: OperationRecord, objectsOf: ObjectsOf): string {
  const { historySteps } = text;
  const members = batchMembers(operation);
  if (kind === 'placeFiles') {
    // Objects from all pastes of the step are put in one list, and a model names the step wherever
    // it stands in it: a picture followed by a model gives `insert('model')`. Without a model the
    // first object decides, and without any object the type is an empty string.
    const pasted = members.flatMap((each) => (each.type === 'pasteObjects' ? each.objects : []));
    const model = pasted.find(({ type }) => type === 'model');
    return historySteps.insert((model ?? pasted[0])?.type ?? '');
  }
  // A plain name is tried before a property, so a word that is both gets the finished text. Past
  // this block only `remove`, `turnOn` and `turnOff` are left, which need the name of what they
  // act on.
  if (kind !== 'remove' && kind !== 'turnOn' && kind !== 'turnOff') {
    return isPlainStepName(kind) ? historySteps[kind] : changed(kind);
  }
  // The first change of the first update stands for the whole step; further updates and changes
  // have no say.
  const update = members.find((each) => each.type === 'updateObjectProperties');
  const property = update?.changes[0]?.property;
  if (!update || !property) return historySteps.changeStyle;
  // Constraints are one property that holds a list, so its name wouldn't tell which of them was
  // removed or switched. `propertiesName` compares the list with the one before the step.
  if (property === 'constraints') return propertiesName(update, objectsOf);
  const type = objectsOf(update.slideId)?.get(update.objectId)?.type;
  return historySteps[kind](propertyKeyName(property, type) ?? property);
}

/** Nothing for operations that have nothing in common. */
function batchStepName(members: readonly OperationRecord[], objectsOf: ObjectsOf): string | undefined {
  const bringsObjects = members.find(
    (each) => each.type === 'pasteObjects' || (each.type === 'insertObject' && each.object.type === 'model'),
  );
  // What brings objects outranks all other members, wherever it stands in the batch: a model that
  // is inserted together with updates is still called an insertion.
  if (bringsObjects) return ownName(bringsObjects, objectsOf);

  const updates = members.filter((each) => each.type === 'updateObjectProperties');
  const isAnimated = members.every(({ type }) => ANIMATED_UPDATES.has(type));
  // A single update names the batch if the others merely carry it along, be it steps of the
  // animation or changes of the same object. Two `updateStep` and one update of a single property
  // are called after that property. Exactly one update is required, as with several it isn't clear
  // which one to name.
  if (updates.length === 1 && (isAnimated || changesOneObject(members))) return propertiesName(updates[0]!, objectsOf);
  // Equal names fall together in the set: three deletions are one "delete". Members without a name
  // count as one entry, too; if there are no others, the result is undefined and
  // `operationStepName` uses its general name.
  const names = new Set(members.map((each) => ownName(each, objectsOf)));
  if (names.size === 1) return [...names][0];
  // Updates alone whose names differ are still a change of style. The comparison also holds for an
  // empty list, where both lengths are 0.
  return updates.length === members.length ? text.historySteps.changeStyle : undefined;
}

/** The column of a table that gets wider, say, and the table with it. */
function changesOneObject(members: readonly OperationRecord[]): boolean {
  // Null stands for an operation that isn't about the properties or the place of objects, and a
  // single one makes the answer false. The local name hides the function `changed` in here.
  const changed = members.flatMap((each): readonly (string | null)[] => {
    if (each.type === 'transformObjects') return each.transforms.map(({ objectId }) => objectId);
    return each.type === 'updateObjectProperties' ? [each.objectId] : [null];
  });
  // An empty list gives false as well, since its set has size 0.
  return !changed.includes(null) && new Set(changed).size === 1;
}

const ANIMATED_UPDATES: ReadonlySet<OperationType> = new Set(['updateObjectProperties', 'updateStep', 'updateInitial']);

/** Operations that are called the same whatever they hold. */
const NAMES: { readonly [Type in OperationType]?: PlainStepName } = {
  insertSlide: 'newSlide',
  duplicateSlides: 'duplicateSlide',
  deleteSlides: 'deleteSlide',
  reorderSlides: 'moveSlide',
  moveSlides: 'moveSlide',
  insertSlidePaste: 'paste',
  setSlideLayout: 'changeLayout',
  resetSlides: 'resetSlide',
  insertSection: 'addSection',
  renameSection: 'rename',
  reorderSections: 'moveSection',
  deleteAllSections: 'removeAllSections',
  setTheme: 'changeTheme',
  rescaleSlides: 'changeSlideSize',
  updatePresentationProperties: 'changePresentation',
  relinkFile: 'relink',
  pasteObjects: 'paste',
  duplicateObjects: 'duplicate',
  deleteObjects: 'delete',
  groupObjects: 'group',
  ungroupObjects: 'ungroup',
  reorderObjects: 'arrange',
  setObjectName: 'rename',
  revertObjects: 'resetToLayout',
  replaceMedia: 'replaceMedia',
  replaceWebVideo: 'replaceVideo',
  setText: 'typing',
  setNotes: 'typing',
  replaceText: 'replace',
  insertTableRows: 'addRow',
  deleteTableRows: 'deleteRow',
  insertTableColumns: 'addColumn',
  deleteTableColumns: 'deleteColumn',
  insertSteps: 'addStep',
  updateStep: 'changeAnimation',
  deleteSteps: 'deleteStep',
  reorderSteps: 'moveStep',
  updateInitial: 'changeAnimation',
  addCommentThread: 'addComment',
  addCommentReply: 'reply',
  moveCommentThread: 'moveComment',
  deleteCommentThread: 'deleteThread',
  deleteCommentReply: 'deleteReply',
};

/**
 * Has cases for operations whose name depends on what they hold; the others are looked up in
 * `NAMES`. Types that are in neither, such as a batch within a batch, give undefined, which the
 * callers have to expect.
 */
function ownName(operation: OperationRecord, objectsOf: ObjectsOf): string | undefined {
  const { historySteps } = text;
  switch (operation.type) {
    case 'insertObject':
      return historySteps.insert(operation.object.type);
    case 'transformObjects':
      // For an unknown slide the map is empty, and the name has to come from the transforms alone.
      return transformStepName(operation, objectsOf(operation.slideId) ?? new Map());
    case 'updateObjectProperties':
      return propertiesName(operation, objectsOf);
    case 'updateSlideProperties': {
      // Taking two entries is enough to tell one change from several. Only a background that
      // changes by itself is named; no change at all counts as a change of the slide.
      const [only, more] = operation.changes;
      return only?.property === 'background' && !more ? changed('background') : historySteps.changeSlide;
    }
    case 'deleteSection':
      return operation.withSlides ? historySteps.removeSectionAndSlides : historySteps.removeSection;
    case 'reparentObjects':
      return operation.parent === null ? historySteps.unparent : historySteps.parent;
    case 'setObjectFlags':
      // `locked` is looked at first, so it names the operation even if `visible` is set, too.
      if (operation.locked !== undefined) return operation.locked ? historySteps.lock : historySteps.unlock;
      return operation.visible === false ? historySteps.hide : historySteps.show;
    case 'placeGeneratedPicture':
      return operation.restyledFrom === undefined ? historySteps.generateImage : historySteps.restyleImage;
    case 'setTableAlignment':
      return changed('align');
    case 'setCommentText':
      return operation.replyId === null ? historySteps.editComment : historySteps.editReply;
    case 'setCommentResolved':
      return operation.resolved ? historySteps.resolveThread : historySteps.reopenThread;
    default: {
      const name = NAMES[operation.type];
      return name && historySteps[name];
    }
  }
}

function propertiesName(operation: OperationOf<'updateObjectProperties'>, objectsOf: ObjectsOf): string {
  const { historySteps } = text;
  const [only, more] = operation.changes;
  // No change and several changes both end here, so from here on `only` is the whole operation.
  if (!only || more) return historySteps.changeStyle;
  const object = objectsOf(operation.slideId)?.get(operation.objectId);
  if (only.property === 'constraints') {
    // The operation holds the complete new list, not what was done to it. What was added, removed
    // or edited comes from comparing it with the list before the step.
    return constraintStepName(
      constraintsIn((object as ConstrainedObject | undefined)?.constraints),
      constraintsIn(only.value),
    );
  }
  if (only.property === 'decorative') return only.value ? historySteps.markDecorative : historySteps.markNotDecorative;
  return changed(only.property, object?.type);
}

interface ConstrainedObject {
  readonly constraints?: unknown;
}

/**
 * Anything but a list counts as no constraints. An object that never had any and a value that
 * clears them can thus be compared like the others.
 */
function constraintsIn(value: unknown): readonly Constraint[] {
  return Array.isArray(value) ? (value as readonly Constraint[]) : [];
}

// Transforms

type Transform = OperationOf<'transformObjects'>['transforms'][number];
type Objects = ReadonlyMap<string, ObjectRecord>;

function transformStepName({ transforms }: OperationOf<'transformObjects'>, objects: Objects): string {
  const { historySteps } = text;
  // A single value that changes gives the most exact name, so both lookups come before the general
  // kinds. Each of them answers only for exactly one transform, which is why `transforms[0]`
  // exists in the next line.
  const property = spaceTransformProperty(transforms, objects) ?? frameTransformProperty(transforms, objects);
  if (property) return changed(property, objects.get(transforms[0]!.objectId)?.type);
  // The kinds of all transforms are put together, and the strongest names the step: resize before
  // scale, scale before rotate. If one object is resized and two are moved along, it is a resize.
  // Nothing in the set means a move.
  const done = new Set(transforms.flatMap((transform) => transformKinds(transform, objects)));
  if (done.has('resize')) return historySteps.resize;
  if (done.has('scale')) return historySteps.scale;
  return done.has('rotate') ? historySteps.rotate : historySteps.move;
}

function transformKinds(transform: Transform, objects: Objects): ('resize' | 'scale' | 'rotate')[] {
  if ('scale' in transform) return ['scale'];
  if ('space' in transform) {
    // A position needs no kind of its own: a transform that holds nothing else gives an empty
    // list, which ends as a move.
    const { scale, width, height, rotation } = transform.space;
    return [
      ...((scale ?? width ?? height) === undefined ? [] : ['scale' as const]),
      ...(rotation ? ['rotate' as const] : []),
    ];
  }
  if (!('frame' in transform)) return [];
  const { scaleLengths, objectId } = transform;
  const object = objects.get(objectId);
  const changes = frameChanges(transform, objects);
  // Without a frame to compare with, as for an object that isn't in the map, the transform counts
  // as a resize. For a group whose lengths are scaled the new sides are part of the scaling, so
  // only `scale` is told.
  const isResized = !changes || changes.includes('width') || changes.includes('height');
  return [
    ...(scaleLengths ? ['scale' as const] : []),
    ...(isResized && !(scaleLengths && object?.type === 'group') ? ['resize' as const] : []),
    ...(isTurned(transform, object) ? ['rotate' as const] : []),
  ];
}

/** Nothing for objects without a frame. Sides that follow the words are never what somebody changed. */
function frameChanges(
  { frame, objectId }: FrameTransform,
  objects: Objects,
): readonly (typeof FRAME_KEYS)[number][] | undefined {
  const object = objects.get(objectId);
  const before =
    object?.type === 'group'
      ? groupFrame(resolveCanvasObjects(restingObjects([...objects.values()])), objectId)
      : object && 'frame' in object
        ? object.frame
        : undefined;
  if (!before) return undefined;
  // The defaults come first, so that what `grownSides` tells of a text replaces them. If its
  // height follows the words, widening it from 200 to 260 with a new height gives `['width']`
  // only.
  const follows = { x: false, y: false, ...(object?.type === 'text' ? grownSides(object) : NO_GROWN_SIDES) };
  // A key that the new frame leaves out counts as unchanged.
  return FRAME_KEYS.filter((key) => !follows[key] && differs(frame[key] ?? before[key], before[key]));
}

function isTurned({ rotation }: FrameTransform, object: ObjectRecord | undefined): boolean {
  // An object without a rotation counts as 0, so setting 0 on it is no turn.
  const before = (object as { readonly rotation?: number } | undefined)?.rotation ?? 0;
  return rotation !== undefined && differs(rotation, before);
}

/** The one coordinate or side of a frame that changes, such as `frame.x`. */
function frameTransformProperty(transforms: readonly Transform[], objects: Objects): string | undefined {
  const [only, more] = transforms;
  if (!only || more || !('frame' in only) || only.scaleLengths) return undefined;
  if (isTurned(only, objects.get(only.objectId))) return undefined;
  const changes = frameChanges(only, objects);
  // From x 100 to 140 with the rest as before gives `frame.x`. Two changed keys, or none, leave
  // the name to `transformKinds`.
  return changes?.length === 1 ? `frame.${changes[0]}` : undefined;
}

/**
 * Absorbs the rounding of floating point numbers: 0.1 + 0.2 and 0.3 count as equal.
 */
function differs(a: number, b: number, tolerance = 1e-6): boolean {
  return Math.abs(a - b) > tolerance;
}

const AXES = ['x', 'y', 'z'] as const;

/** The one value of a 3D object that changes, such as `position.x`. */
function spaceTransformProperty(transforms: readonly Transform[], objects: Objects): string | undefined {
  const [only, more] = transforms;
  if (!only || more || !('space' in only)) return undefined;
  // Keys that are present but undefined are dropped, so that they don't count as a second value.
  const given = Object.entries(only.space).filter(([, value]) => value !== undefined);
  const [change] = given;
  if (!change || given.length > 1) return undefined;
  const [name, value] = change;
  if (typeof value === 'number') return name;
  if (name !== 'rotation') {
    // The parts that are given count, not whether they differ from before: `{ x: 5 }` for the
    // position gives `position.x`, while x and y together give no single name.
    const parts = Object.keys(value as object);
    return parts.length === 1 ? `${name}.${parts[0]}` : undefined;
  }
  const object = objects.get(only.objectId);
  if (!object || !('position' in object) || !object.position) return undefined;
  const { rotation = { x: 0, y: 0, z: 0 }, rotationMode } = object as Pick<
    ObjectOf<'model'>,
    'rotation' | 'rotationMode'
  >;
  // A rotation is compared with the one before, unlike the other values, because it may come whole
  // or as a quaternion, whose parts aren't axes. From (0, 30, 0) to (0, 45, 0) only y differs,
  // which gives `rotation.y`.
  const [before, after] = [rotation, value as SpacePoint].map(inDegrees) as [SpacePoint, SpacePoint];
  // Objects in quaternion mode get a wider tolerance: a difference of 0.004 on an axis doesn't
  // count as a turn there, but does in other modes.
  const tolerance = rotationMode === 'quaternion' ? 0.005 : 1e-9;
  const turned = AXES.filter((axis) => differs(before[axis], after[axis], tolerance));
  return turned.length === 1 ? `rotation.${turned[0]}` : undefined;
}

function inDegrees(rotation: SpacePoint): SpacePoint {
  // Only a quaternion has a `w`; without one the angles are taken as they are.
  return 'w' in rotation ? rotationOfQuaternion(quaternionOfRotation(rotation), undefined) : rotation;
}

// Constraints

function constraintStepName(before: readonly Constraint[], after: readonly Constraint[]): string {
  const { historySteps } = text;
  // Constraints are matched by id, not by place or content, so an edited or moved one is neither
  // added nor removed.
  const missingIn = (others: readonly Constraint[]) => (each: Constraint) => !others.some(({ id }) => id === each.id);
  const added = after.filter(missingIn(before));
  const removed = before.filter(missingIn(after));
  if (added.length === 1 && removed.length === 0) return historySteps.addConstraint(constraintName(added[0]!));
  if (removed.length === 1 && added.length === 0) return historySteps.removeConstraint(constraintName(removed[0]!));
  // Fields are compared only if both lists have the same ids. `changedFields` relies on this: it
  // takes for granted that it finds each constraint in the new list.
  const fields = added.length + removed.length > 0 ? [] : before.flatMap((each) => changedFields(each, after));
  const [only] = fields;
  // One changed field in all of the constraints is named itself. The same field changed in two
  // constraints makes two entries, and a new order makes none; both get the general name, as does
  // one constraint exchanged for another.
  return only && fields.length === 1 ? historySteps.changeProperty(only) : changed('constraints');
}

function changedFields(before: Constraint, constraints: readonly Constraint[]): string[] {
  const after = constraints.find(({ id }) => id === before.id)!;
  // Keys of both sides are needed, as a field may be there only before or only after the step.
  const keys = new Set([...Object.keys(before), ...Object.keys(after)]);
  return [...keys].flatMap((key) => {
    const isSame = sameData(before[key as keyof Constraint], after[key as keyof Constraint]);
    return isSame ? [] : [constraintFieldName(key, after)];
  });
}

function constraintName({ type }: Constraint): string {
  const { aim, space, position } = text.inspector;
  // Each type of constraint needs an entry here, or the lookup by `type` doesn't compile.
  return { aim: aim.title, 'squash-and-stretch': space.squashAndStretch.label, position: position.undoName }[type];
}

function constraintFieldName(field: string, { type }: Constraint): string {
  const { aim, space, position, propertyNames } = text.inspector;
  // The strength is handled apart from the table because its label depends on the type of the
  // constraint.
  if (field === 'strength') return constraintStrengthLabel(type);
  const names: Readonly<Record<string, string>> = {
    node: aim.node.label,
    target: aim.target.label,
    axis: aim.axis.label,
    targetNode: aim.targetNode.label,
    mode: space.squashAndStretch.mode.label,
    freeAxis: space.freeAxis.label,
    volume: propertyNames.squashAndStretchVolume,
    axes: position.axes.label,
    relativeToTarget: position.offset.label,
    spring: position.spring.label,
  };
  // A field without an entry shows its raw key in the history, so new fields of constraints belong
  // in the table.
  return names[field] ?? field;
}
