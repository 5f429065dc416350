/**
 * Operations: every change to a presentation as one record, made by gestures, commands, scripts and agents alike.
 *
 * The types here say what a well-formed record holds. Records come from pages and agents, so their values count as
 * unknown until the applier of the type has read them: what `canonicalOperation` proves is the type and its keys.
 */
import type {
  AnimationKeyframe,
  AnimationMoment,
  AnimationTarget,
  AnimationValue,
  Cue,
  CurveLoop,
  StepEffect,
} from '../animation/records.ts';
import { isRecord, type PlainRecord } from '../base/data/plain-data.ts';
import { PresentationOperationRefusedError } from '../messages/refused-operation.ts';
import type { ObjectProperty } from '../objects/catalogue/object-properties.ts';
import type { Frame, LineEnd, Point, Restyle, SpacePoint } from '../objects/records/property-values.ts';
import type { CommentAuthor } from '../presentation/file/records.ts';
import type { StepInput } from '../presentation/file/step-input.ts';
import type { SlideSize } from '../themes/records.ts';
import { assertFormatKeys } from '../values/record-keys.ts';
import { unpairedSurrogate, unpairedSurrogateRefusal } from '../values/unpaired-surrogates.ts';
import type { PresentationPropertyChange, SlidePropertyChange } from './property-changes.ts';

// Slides and sections

/** How a presentation is fitted to another slide size; `fit` unless it says otherwise. */
export interface RescaleRequest {
  readonly from: SlideSize;
  readonly to: SlideSize;
  readonly policy?: 'fit' | 'fill';
}

interface SlideOperations {
  insertSlide: {
    readonly layout: string;
    /** The id of the new slide. */
    readonly slideId?: string;
    /** Null puts the slide first in its section, absent last. */
    readonly afterSlideId?: string | null;
    readonly sectionId?: string | null;
    readonly scheme?: string;
    /** Words for placeholders of the layout, by object id. */
    readonly text?: Readonly<Record<string, string>>;
    /** Pictures and videos for them. */
    readonly file?: Readonly<Record<string, string>>;
    readonly objects?: readonly PastedObjectInput[];
  };
  duplicateSlides: { readonly slideIds: readonly string[] };
  deleteSlides: { readonly slideIds: readonly string[] };
  reorderSlides: { readonly order: readonly string[] };
  moveSlides: {
    readonly slideIds: readonly string[];
    readonly sectionId: string | null;
    readonly beforeSlideId: string | null;
  };
  /** Slides that were copied elsewhere, with the theme they come from. */
  insertSlidePaste: { readonly paste: PlainRecord; readonly afterSlideId?: string | null };
  setSlideLayout: { readonly slideIds: readonly string[]; readonly layout: string; readonly scheme?: string };
  resetSlides: { readonly slideIds: readonly string[] };
  updateSlideProperties: { readonly slideId: string; readonly changes: readonly SlidePropertyChange[] };
  insertSection: { readonly beforeSlideId: string | null; readonly name: string; readonly sectionId?: string };
  renameSection: { readonly sectionId: string; readonly name: string };
  reorderSections: { readonly order: readonly string[] };
  deleteSection: { readonly sectionId: string; readonly withSlides: boolean };
  deleteAllSections: object;
}

interface PresentationOperations {
  setTheme: { readonly theme: string; readonly rescale?: RescaleRequest };
  rescaleSlides: { readonly rescale: RescaleRequest };
  updatePresentationProperties: { readonly changes: readonly PresentationPropertyChange[] };
  /** Every use of one file is given to another. */
  relinkFile: { readonly from: string; readonly to: string };
}

// Objects

/** A new object as its author describes it, in the spelling of memory. */
export interface ObjectInput {
  readonly type: string;
  readonly id?: string;
  readonly text?: string;
  readonly [property: string]: unknown;
}

/** An object among others that arrive together. They name one another by their place in the list. */
export interface PastedObjectInput extends ObjectInput {
  readonly id?: never;
  readonly parent?: never;
  /** What the new id begins with, instead of the object's type. */
  readonly idPrefix?: string;
  readonly parentIndex?: number;
}

export interface IndexedTarget {
  readonly objectIndex: number;
  readonly parameter: string;
}

/** The moment at which an edit keeps objects where they are drawn. */
export type EditMoment = Pick<AnimationMoment, 'stepId' | 'time' | 'ended'>;

export interface ObjectPropertyChange {
  readonly property: ObjectProperty;
  readonly value: unknown;
  /** Leaves the object without a value, even where it inherits one. */
  readonly clear?: true;
  /** Resets one part of the property. */
  readonly part?: string;
}

interface TransformOf {
  readonly objectId: string;
}

export interface FrameTransform extends TransformOf {
  /** Without `height` for tables and texts that grow with their words. */
  readonly frame: Omit<Frame, 'height'> & Partial<Pick<Frame, 'height'>>;
  readonly rotation?: number;
  /** Of a group: its members' sizes of type, outlines and the like change with it. */
  readonly scaleLengths?: true;
  readonly withAnimation?: true;
}

export interface LineTransform extends TransformOf {
  readonly start?: LineEnd;
  readonly end?: LineEnd;
  readonly withAnimation?: true;
}

export interface IconTransform extends TransformOf {
  readonly iconPosition: Point;
}

export interface SpaceChange {
  readonly position?: Partial<SpacePoint>;
  readonly rotation?: SpacePoint & { readonly w?: number };
  readonly scale?: Partial<SpacePoint>;
  readonly width?: number;
  readonly height?: number;
}

export interface SpaceTransform extends TransformOf {
  readonly space: SpaceChange;
}

export interface ScaleTransform extends TransformOf {
  readonly scale: Partial<Point>;
}

export type ObjectTransform = FrameTransform | LineTransform | IconTransform | SpaceTransform | ScaleTransform;

/** The files of a copy, where the original's can't be reached. */
export interface CopiedFiles {
  readonly file?: string;
  readonly poster?: string;
  readonly restyledFrom?: string;
  readonly webPoster?: string;
}

export type PictureTarget =
  | { readonly type: 'image-object'; readonly slide: string; readonly object: string }
  | { readonly type: 'slide-background'; readonly slide: string };

interface OnObject {
  readonly slideId: string;
  readonly objectId: string;
}

interface OnObjects {
  readonly slideId: string;
  readonly objectIds: readonly string[];
}

interface ObjectOperations {
  insertObject: { readonly slideId: string; readonly object: ObjectInput };
  pasteObjects: {
    readonly slideId: string;
    readonly objects: readonly PastedObjectInput[];
    readonly offset: Point;
    readonly spaceOffset?: SpacePoint;
    /** The group they land in. */
    readonly parent?: string | null;
    readonly beforeObjectId?: string;
    readonly initial?: readonly { readonly target: IndexedTarget; readonly value: AnimationValue }[];
    readonly steps?: readonly PlainRecord[];
  };
  duplicateObjects: OnObjects & {
    readonly offset: Point;
    readonly spaceOffset?: SpacePoint;
    /** The id of each copy by that of its source, members of groups included. */
    readonly copyIds?: Readonly<Record<string, string>>;
    readonly files?: Readonly<Record<string, CopiedFiles>>;
    readonly at?: EditMoment;
  };
  deleteObjects: OnObjects;
  groupObjects: OnObjects & { readonly groupId?: string; readonly at?: EditMoment };
  ungroupObjects: OnObjects & { readonly at?: EditMoment };
  reparentObjects: OnObjects & {
    readonly parent: string | null;
    readonly parentNode?: string;
    readonly beforeObjectId?: string;
    readonly at?: EditMoment;
  };
  reorderObjects: { readonly slideId: string; readonly order: readonly string[] };
  transformObjects: {
    readonly slideId: string;
    readonly transforms: readonly ObjectTransform[];
    /** For previews: the sizes that the page shows, by object id. */
    readonly plannedSides?: Readonly<Record<string, SlideSize>>;
  };
  updateObjectProperties: OnObject & { readonly changes: readonly ObjectPropertyChange[] };
  setObjectName: OnObject & { readonly name: string | null };
  setObjectFlags: OnObjects & { readonly locked?: boolean; readonly visible?: boolean };
  revertObjects: OnObjects & {
    /** Without them everything goes back to the layout. */
    readonly properties?: readonly (ObjectProperty | 'file' | 'text' | 'type' | 'locked')[];
  };
  replaceMedia: OnObject & { readonly file: string | null };
  replaceWebVideo: OnObject & { readonly url: string; readonly poster?: string };
  placeGeneratedPicture: {
    readonly target: PictureTarget;
    readonly file: string;
    readonly restyledFrom?: string;
    readonly restyle?: Restyle;
    readonly opacity?: number;
  };
}

// Words and tables

export interface TextReplacementTarget {
  readonly slideId: string;
  /** Null for the notes of the slide. */
  readonly objectId: string | null;
  /** The Markdown in which the matches were found. */
  readonly before: string;
  readonly replacements: readonly {
    readonly block: number;
    readonly start: number;
    readonly end: number;
    readonly value: string;
  }[];
}

interface WordOperations {
  setText: OnObject & {
    readonly value: string;
    /** The Markdown as its author typed it, kept while it says the same. */
    readonly spelling?: string;
    /** What the words make of a placeholder. */
    readonly fill?: 'chart' | 'table';
  };
  /** The presenter's notes as a whole. */
  setNotes: { readonly slideId: string; readonly value: string };
  replaceText: { readonly targets: readonly TextReplacementTarget[] };
  insertTableRows: OnObject & { readonly beforeRow?: number; readonly afterRow?: number; readonly count?: number };
  deleteTableRows: OnObject & { readonly fromRow: number; readonly count?: number };
  insertTableColumns: OnObject & {
    readonly beforeColumn?: number;
    readonly afterColumn?: number;
    readonly count?: number;
  };
  deleteTableColumns: OnObject & { readonly fromColumn: number; readonly count?: number };
  setTableAlignment: OnObject & { readonly align: 'left' | 'center' | 'right' | null };
}

// Animation

/** Null takes an entry out. */
type Entries<Entry> = Readonly<Record<string, Entry | null>>;

interface AnimationOperations {
  insertSteps: {
    readonly slideId: string;
    readonly steps: readonly StepInput[];
    /** Null puts them first, absent last. */
    readonly afterStepId?: string | null;
  };
  updateStep: {
    readonly slideId: string;
    readonly stepId: string;
    readonly name?: string | null;
    readonly minDuration?: number;
    readonly start?: 'with-previous' | 'after-previous' | null;
    readonly repeatCount?: number | null;
    readonly loopStart?: number | null;
    readonly keyframes?: Entries<Omit<AnimationKeyframe, 'id'> & { readonly target: AnimationTarget }>;
    readonly cues?: Entries<{ readonly time: number; readonly cue: Cue }>;
    readonly effects?: Entries<Omit<StepEffect, 'objectId'>>;
    readonly loops?: readonly { readonly target: AnimationTarget; readonly loop: CurveLoop | null }[];
  };
  deleteSteps: { readonly slideId: string; readonly stepIds: readonly string[] };
  reorderSteps: { readonly slideId: string; readonly order: readonly string[] };
  updateInitial: {
    readonly slideId: string;
    /** Null gives a target back to the object; with `clear` the target starts without a value. */
    readonly values: readonly {
      readonly target: AnimationTarget;
      readonly value: AnimationValue;
      readonly clear?: true;
    }[];
  };
}

// Comments

/** A comment as somebody writes it; its id is given to it. */
export interface CommentInput {
  readonly author: CommentAuthor;
  readonly created: string;
  readonly text: string;
}

interface CommentOperations {
  addCommentThread: { readonly slide: string; readonly thread: CommentInput & { readonly position: Point } };
  addCommentReply: { readonly threadId: string; readonly reply: CommentInput };
  setCommentText: { readonly threadId: string; readonly replyId: string | null; readonly text: string };
  moveCommentThread: { readonly threadId: string; readonly position: Point };
  setCommentResolved: { readonly threadId: string; readonly resolved: boolean };
  deleteCommentThread: { readonly threadId: string };
  deleteCommentReply: { readonly threadId: string; readonly replyId: string };
}

// Records

interface Operations
  extends
    SlideOperations,
    PresentationOperations,
    ObjectOperations,
    WordOperations,
    AnimationOperations,
    CommentOperations {
  /** Several operations as one change. */
  batch: { readonly operations: readonly OperationRecord[] };
}

export type OperationType = keyof Operations;

/** The records of one type, or of each of several. */
export type OperationOf<Type extends OperationType> = {
  [Each in Type]: { readonly type: Each } & Operations[Each];
}[Type];

/** Any operation as its sender writes it. */
export type OperationRecord = OperationOf<OperationType>;

/** An operation as it arrives: it has the right keys, but nobody has looked at their values. */
export type ArrivedOperation<Type extends OperationType = OperationType> = {
  [Each in Type]: { readonly type: Each } & { readonly [Key in keyof Operations[Each]]: unknown };
}[Type];

/** Each key of the type, true for a required one. */
type KeysOf<Type extends OperationType> = {
  readonly [Key in keyof Operations[Type]]-?: object extends Pick<Operations[Type], Key> ? false : true;
};

interface CatalogueEntry<Type extends OperationType> {
  /** Whether the operation may stand in a batch. */
  readonly batched: boolean;
  readonly keys: KeysOf<Type>;
}

const ON_OBJECT = { slideId: true, objectId: true } as const;
const ON_OBJECTS = { slideId: true, objectIds: true } as const;

const PRESENTATION_OPERATIONS: { readonly [Type in OperationType]: CatalogueEntry<Type> } = {
  insertSlide: {
    batched: true,
    keys: {
      layout: true,
      slideId: false,
      afterSlideId: false,
      sectionId: false,
      scheme: false,
      text: false,
      file: false,
      objects: false,
    },
  },
  duplicateSlides: { batched: true, keys: { slideIds: true } },
  deleteSlides: { batched: true, keys: { slideIds: true } },
  reorderSlides: { batched: true, keys: { order: true } },
  moveSlides: { batched: true, keys: { slideIds: true, sectionId: true, beforeSlideId: true } },
  insertSlidePaste: { batched: false, keys: { paste: true, afterSlideId: false } },
  setSlideLayout: { batched: true, keys: { slideIds: true, layout: true, scheme: false } },
  resetSlides: { batched: true, keys: { slideIds: true } },
  updateSlideProperties: { batched: true, keys: { slideId: true, changes: true } },
  insertSection: { batched: true, keys: { beforeSlideId: true, name: true, sectionId: false } },
  renameSection: { batched: true, keys: { sectionId: true, name: true } },
  reorderSections: { batched: true, keys: { order: true } },
  deleteSection: { batched: true, keys: { sectionId: true, withSlides: true } },
  deleteAllSections: { batched: true, keys: {} },

  setTheme: { batched: false, keys: { theme: true, rescale: false } },
  rescaleSlides: { batched: false, keys: { rescale: true } },
  updatePresentationProperties: { batched: true, keys: { changes: true } },
  relinkFile: { batched: true, keys: { from: true, to: true } },

  insertObject: { batched: true, keys: { slideId: true, object: true } },
  pasteObjects: {
    batched: true,
    keys: {
      slideId: true,
      objects: true,
      offset: true,
      spaceOffset: false,
      parent: false,
      beforeObjectId: false,
      initial: false,
      steps: false,
    },
  },
  duplicateObjects: {
    batched: true,
    keys: { ...ON_OBJECTS, offset: true, spaceOffset: false, copyIds: false, files: false, at: false },
  },
  deleteObjects: { batched: true, keys: ON_OBJECTS },
  groupObjects: { batched: true, keys: { ...ON_OBJECTS, groupId: false, at: false } },
  ungroupObjects: { batched: true, keys: { ...ON_OBJECTS, at: false } },
  reparentObjects: {
    batched: true,
    keys: { ...ON_OBJECTS, parent: true, parentNode: false, beforeObjectId: false, at: false },
  },
  reorderObjects: { batched: true, keys: { slideId: true, order: true } },
  transformObjects: { batched: true, keys: { slideId: true, transforms: true, plannedSides: false } },
  updateObjectProperties: { batched: true, keys: { ...ON_OBJECT, changes: true } },
  setObjectName: { batched: true, keys: { ...ON_OBJECT, name: true } },
  setObjectFlags: { batched: true, keys: { ...ON_OBJECTS, locked: false, visible: false } },
  revertObjects: { batched: true, keys: { ...ON_OBJECTS, properties: false } },
  replaceMedia: { batched: true, keys: { ...ON_OBJECT, file: true } },
  replaceWebVideo: { batched: true, keys: { ...ON_OBJECT, url: true, poster: false } },
  placeGeneratedPicture: {
    batched: true,
    keys: { target: true, file: true, restyledFrom: false, restyle: false, opacity: false },
  },

  setText: { batched: true, keys: { ...ON_OBJECT, value: true, spelling: false, fill: false } },
  setNotes: { batched: true, keys: { slideId: true, value: true } },
  replaceText: { batched: true, keys: { targets: true } },
  insertTableRows: { batched: true, keys: { ...ON_OBJECT, beforeRow: false, afterRow: false, count: false } },
  deleteTableRows: { batched: true, keys: { ...ON_OBJECT, fromRow: true, count: false } },
  insertTableColumns: { batched: true, keys: { ...ON_OBJECT, beforeColumn: false, afterColumn: false, count: false } },
  deleteTableColumns: { batched: true, keys: { ...ON_OBJECT, fromColumn: true, count: false } },
  setTableAlignment: { batched: true, keys: { ...ON_OBJECT, align: true } },

  insertSteps: { batched: true, keys: { slideId: true, steps: true, afterStepId: false } },
  updateStep: {
    batched: true,
    keys: {
      slideId: true,
      stepId: true,
      name: false,
      minDuration: false,
      start: false,
      repeatCount: false,
      loopStart: false,
      keyframes: false,
      cues: false,
      effects: false,
      loops: false,
    },
  },
  deleteSteps: { batched: true, keys: { slideId: true, stepIds: true } },
  reorderSteps: { batched: true, keys: { slideId: true, order: true } },
  updateInitial: { batched: true, keys: { slideId: true, values: true } },

  addCommentThread: { batched: true, keys: { slide: true, thread: true } },
  addCommentReply: { batched: true, keys: { threadId: true, reply: true } },
  setCommentText: { batched: true, keys: { threadId: true, replyId: true, text: true } },
  moveCommentThread: { batched: true, keys: { threadId: true, position: true } },
  setCommentResolved: { batched: true, keys: { threadId: true, resolved: true } },
  deleteCommentThread: { batched: true, keys: { threadId: true } },
  deleteCommentReply: { batched: true, keys: { threadId: true, replyId: true } },

  batch: { batched: false, keys: { operations: true } },
};

/** Operations that only the host itself makes, from things it has checked. */
const HOST_ONLY: ReadonlySet<OperationType> = new Set(['rescaleSlides', 'insertSlidePaste', 'placeGeneratedPicture']);

function isOperationType(type: unknown): type is OperationType {
  return typeof type === 'string' && Object.hasOwn(PRESENTATION_OPERATIONS, type);
}

/** Whether windows may send the operation; a batch only when they may send all that is in it. */
export function isWindowOperationType(operation: PlainRecord | OperationRecord | ArrivedOperation): boolean {
  const { type, operations } = operation as PlainRecord;
  if (!isOperationType(type) || HOST_ONLY.has(type)) return false;
  if (type !== 'batch' || !Array.isArray(operations)) return true;
  return operations.every((each) => isRecord(each) && each.type !== 'batch' && isWindowOperationType(each));
}

export function presentationOperationKeys(type: OperationType): {
  readonly allowed: readonly string[];
  readonly required: readonly string[];
} {
  const keys = Object.entries<boolean>(PRESENTATION_OPERATIONS[type].keys);
  return {
    allowed: ['type', ...keys.map(([key]) => key)],
    required: ['type', ...keys.flatMap(([key, required]) => (required ? [key] : []))],
  };
}

/**
 * The record with its own keys and no others, or a refusal of what can't be an operation. The operations of a batch are
 * read with it.
 */
export function canonicalOperation(value: unknown): ArrivedOperation {
  if (!isRecord(value)) throw new TypeError('An operation must be an object');
  const { type } = value;
  if (typeof type !== 'string') throw new TypeError('An operation must name its type');
  if (!isOperationType(type)) throw new TypeError(`Unknown operation type "${type}"`);
  const { allowed, required } = presentationOperationKeys(type);
  assertFormatKeys(value, allowed, required, [type]);
  if (type === 'batch') return { type, operations: batchedOperations(value.operations) };

  const broken = unpairedSurrogate(value);
  if (broken) throw new PresentationOperationRefusedError(unpairedSurrogateRefusal(broken));
  return Object.fromEntries(Object.entries(value).filter(([, each]) => each !== undefined)) as ArrivedOperation;
}

function batchedOperations(operations: unknown): readonly ArrivedOperation[] {
  if (!Array.isArray(operations)) throw new TypeError('batch.operations must be an array');
  if (operations.length === 0) throw new RangeError('batch.operations must contain a leaf operation');
  return operations.map((operation: unknown) => {
    if (!isRecord(operation)) throw new TypeError('batch child must be an object');
    if (isOperationType(operation.type) && !PRESENTATION_OPERATIONS[operation.type].batched) {
      throw new TypeError('batch children must be non-batch presentation operations');
    }
    return canonicalOperation(operation);
  });
}

export function batchOperation(operations: readonly OperationRecord[]): OperationOf<'batch'> {
  return { type: 'batch', operations };
}

/** The operations that an operation is made of: those of a batch, or itself. */
export function batchMembers(operation: OperationRecord): readonly OperationRecord[] {
  return operation.type === 'batch' ? operation.operations : [operation];
}

/** One operation for all of them, or null for none. Batches among them are taken apart. */
export function joinOperations(operations: readonly OperationRecord[]): OperationRecord | null {
  const members = operations.flatMap(batchMembers);
  return members.length > 1 ? batchOperation(members) : (members[0] ?? null);
}
