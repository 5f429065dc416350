/**
 * Changes laid over an object, as far as they can be read.
 *
 * All together are tried first, since some values are only right with others. When that fails each is tried by itself
 * with the keys that hang on it, so that one bad value costs its neighbours nothing.
 */
import { isRecord, type PlainRecord } from '../../base/data/plain-data.ts';
import { millionths } from '../../base/numbers/rounding.ts';
import { kebabCaseKeys } from '../../base/text/keys.ts';
import { authorReason } from '../../messages/author-message.ts';
import { messageWithin } from '../../messages/format-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { descriptorDefault } from '../../objects/catalogue/defaults.ts';
import { DEFAULT_OBJECT_ANCHOR } from '../../objects/catalogue/flat-look.ts';
import { grownSidesAsWritten } from '../../objects/catalogue/grown-sides.ts';
import {
  PARENT_DEPENDENT_KEYS,
  PARTIAL_OVERRIDE_KEYS,
  TEXT_FRAME_KEYS,
  TEXT_POINT_KEYS,
} from '../../objects/catalogue/key-families.ts';
import { compareObjectSourceKeys, LIGHT_TYPE_REQUIRED_KEYS } from '../../objects/catalogue/object-keys.ts';
import { hasProperty } from '../../objects/catalogue/object-properties.ts';
import { DEFAULT_SPEECH_BUBBLE_TAIL } from '../../objects/catalogue/outlines.ts';
import { NO_ROTATION, WHOLE_FLAT_SCALE, WHOLE_SCALE } from '../../objects/catalogue/spatial-values.ts';
import { DEFAULT_TILT } from '../../objects/catalogue/text-box.ts';
import { objectAnchorPoint, textGrowthPoint, type GrowingText } from '../../objects/geometry/anchors.ts';
import { framePointOnSlide, type PosedObject } from '../../objects/geometry/poses.ts';
import { writtenTextFrame } from '../../objects/geometry/text-growth.ts';
import { isAxisScaledObjectType, LIGHT_TYPES, type ObjectType } from '../../objects/object-types.ts';
import type { Frame, Point } from '../../objects/records/property-values.ts';
import { readObjectKey } from '../../objects/records/read-object-key.ts';
import type { OverrideWarning, SlideObject } from '../resolution-types.ts';
import { formRefusal, type FormReader } from './file-form.ts';

export interface OverrideEntry {
  readonly key: string;
  /** Null clears the property. */
  readonly value: unknown;
}

export interface AppliedEntries {
  readonly object: SlideObject;
  /** In the order in which they were applied. */
  readonly applied: readonly OverrideEntry[];
}

/** Nothing when no entry could be applied. */
export function applyOverrideEntries(
  object: SlideObject,
  form: PlainRecord,
  entries: readonly OverrideEntry[],
  warnings: OverrideWarning[],
  read: FormReader,
): AppliedEntries | undefined {
  refuseGrownSides(object, mergedForm(object.type, form, entries), entries, warnings);
  const attempt = (added: readonly OverrideEntry[], applied: readonly OverrideEntry[]) =>
    readMerged(object, form, [...applied, ...added], read);
  try {
    return { object: attempt(entries, []), applied: entries };
  } catch (error) {
    formRefusal(error); // anything else is a fault of the program
  }
  return applyOneByOne(object, entries, warnings, attempt);
}

function applyOneByOne(
  object: SlideObject,
  entries: readonly OverrideEntry[],
  warnings: OverrideWarning[],
  attempt: (added: readonly OverrideEntry[], applied: readonly OverrideEntry[]) => SlideObject,
): AppliedEntries | undefined {
  const waiting = new Set([...entries].sort((a, b) => compareObjectSourceKeys(a.key, b.key)));
  let current: SlideObject | undefined;
  let applied: readonly OverrideEntry[] = [];
  for (const entry of waiting) {
    waiting.delete(entry);
    const keys = dependentOverrideKeys(entry, object.type);
    const dependents = [...waiting].filter(({ key }) => keys.includes(key));
    let reason: AuthorMessage | undefined;
    for (const companions of largestFirst(dependents)) {
      try {
        current = attempt([entry, ...companions], applied);
      } catch (error) {
        reason = formRefusal(error);
        continue;
      }
      applied = [...applied, entry, ...companions];
      for (const each of companions) waiting.delete(each);
      reason = undefined;
      break;
    }
    if (reason) warnings.push(invalidOverride(object.id, entry.key, reason));
  }
  return current && { object: current, applied };
}

export function invalidOverride(
  objectId: string,
  property: string,
  reason: AuthorMessage,
  key = property,
): OverrideWarning {
  const values = { key, id: objectId, reason: messageWithin(reason, [property]) };
  const message: AuthorMessage = { code: 'scene.override-invalid', values };
  return { objectId, code: 'ignored-override-value', property, message };
}

/** All selections from the items, the whole first and none last, each made when it is asked for. */
function* largestFirst<Item>(items: readonly Item[]): Generator<readonly Item[]> {
  for (let size = items.length; size >= 0; size--) yield* selections(items, size);
}

function* selections<Item>(items: readonly Item[], size: number, from = 0): Generator<readonly Item[]> {
  if (size === 0) return yield [];
  for (let index = from; index <= items.length - size; index++) {
    for (const rest of selections(items, size - 1, index + 1)) yield [items[index]!, ...rest];
  }
}

/** The keys that may have to change together with this one. */
function dependentOverrideKeys({ key, value }: OverrideEntry, type: ObjectType): readonly string[] {
  switch (key) {
    case 'light-type': {
      const lightType = LIGHT_TYPES.find((each) => each === value);
      return lightType ? [...LIGHT_TYPE_REQUIRED_KEYS[lightType]] : [];
    }
    case 'rotation-mode':
      return ['rotation'];
    case 'parent':
      return PARENT_DEPENDENT_KEYS;
    case 'parent-node':
      return ['parent'];
    default: {
      const textKeys: readonly string[] = TEXT_FRAME_KEYS;
      return type === 'text' && textKeys.includes(key) ? textKeys.filter((each) => each !== key) : [];
    }
  }
}

// Merging

const PARTIAL_KEYS: ReadonlySet<string> = new Set(PARTIAL_OVERRIDE_KEYS);

/** The file form with the entries in it. An override may give a part of a record and keep the rest. */
export function mergedForm(type: ObjectType, form: PlainRecord, entries: readonly OverrideEntry[]): PlainRecord {
  const merged: Record<string, unknown> = { ...form };
  const mode = overriddenRotationMode(form, entries);
  // The anchor comes last: where a text's own lies follows from its other settings.
  const anchor = entries.filter(({ key }) => key === 'anchor-point');
  for (const { key, value } of [...entries.filter((entry) => !anchor.includes(entry)), ...anchor]) {
    if (value === null || value === undefined) delete merged[key];
    else merged[key] = mergedValue(key, value, merged[key], { type, form, merged, mode });
  }
  return merged;
}

export function overriddenRotationMode(form: PlainRecord, entries: readonly OverrideEntry[]): unknown {
  const entry = entries.find(({ key }) => key === 'rotation-mode');
  return entry ? (entry.value ?? undefined) : form['rotation-mode'];
}

interface MergingFacts {
  readonly type: ObjectType;
  /** The object before the override, and as far as it is merged. */
  readonly form: PlainRecord;
  readonly merged: PlainRecord;
  readonly mode: unknown;
}

function mergedValue(key: string, value: unknown, held: unknown, facts: MergingFacts): unknown {
  if (!PARTIAL_KEYS.has(key) || !isRecord(value)) return value;
  const { type, form, merged, mode } = facts;
  const defaultAnchor = type === 'text' ? textGrowthPoint(growthAsWritten(merged)) : undefined;
  const base = clearedPropertyDefault(key, held, { type, rotationMode: form['rotation-mode'], defaultAnchor }, mode);
  return isRecord(base) ? { ...base, ...value } : value;
}

function growthAsWritten(form: PlainRecord): GrowingText {
  return {
    autoSize: form['auto-size'],
    textPath: form['text-path'],
    columnCount: form['column-count'],
    align: form.align,
    textDirection: form['text-direction'],
    verticalAlign: form['vertical-align'],
  } as GrowingText;
}

export interface ClearedObject {
  readonly type: ObjectType;
  readonly rotationMode?: unknown;
  readonly defaultAnchor?: Point | undefined;
}

/** What a part of a record is laid over: the value that is there, or else what the object shows without one. */
export function clearedPropertyDefault(
  key: string,
  value: unknown,
  { type, rotationMode, defaultAnchor }: ClearedObject,
  modeInForce: unknown,
): unknown {
  if (key === 'rotation') {
    if (modeInForce === 'quaternion') return undefined; // given whole, or not at all
    return rotationMode === 'quaternion' ? { ...NO_ROTATION } : (value ?? { ...NO_ROTATION });
  }
  if (value !== undefined && value !== null) return value;
  switch (key) {
    case 'scale':
      if (type === 'model' || type === 'light') return { ...WHOLE_SCALE };
      return isAxisScaledObjectType(type) ? { ...WHOLE_FLAT_SCALE } : undefined;
    case 'tilt':
      return hasProperty(type, 'tilt') ? { ...DEFAULT_TILT } : undefined;
    case 'anchor-point':
      return hasProperty(type, 'anchorPoint') ? { ...(defaultAnchor ?? DEFAULT_OBJECT_ANCHOR) } : undefined;
    case 'tail':
      return type === 'shape' ? { ...DEFAULT_SPEECH_BUBBLE_TAIL } : undefined;
    case 'render-effects':
      return type === 'camera' ? kebabCaseKeys(descriptorDefault(type, 'renderEffects')) : undefined;
    default:
      return undefined;
  }
}

// Frames

const SIDES = ['width', 'height'] as const;

/** Warns of a size for a side that grows with the words: the words set it. */
function refuseGrownSides(
  { id, type }: SlideObject,
  merged: PlainRecord,
  entries: readonly OverrideEntry[],
  warnings: OverrideWarning[],
): void {
  const frame = entries.find(({ key }) => key === 'frame')?.value;
  if (type !== 'text' || !isRecord(frame)) return;
  const grows = grownSidesAsWritten(merged);
  for (const side of SIDES) {
    if (!grows[side] || frame[side] === undefined) continue;
    const growing = { width: side === 'width', height: side === 'height' };
    try {
      readObjectKey('frame', { [side]: frame[side] }, type, ['frame'], { partial: true, grows: growing });
    } catch (error) {
      warnings.push(invalidOverride(id, 'frame', authorReason(error), `frame.${side}`));
    }
  }
}

/** Without the sizes that the words set. */
function tidied(type: ObjectType, form: PlainRecord): PlainRecord {
  const { frame } = form;
  if (type !== 'text' || !isRecord(frame)) return form;
  const grows = grownSidesAsWritten(form);
  const kept = Object.entries(frame).filter(([key]) => !SIDES.some((side) => side === key && grows[side]));
  return { ...form, frame: Object.fromEntries(kept) };
}

function readMerged(
  object: SlideObject,
  form: PlainRecord,
  entries: readonly OverrideEntry[],
  read: FormReader,
): SlideObject {
  const merged = tidied(object.type, mergedForm(object.type, form, entries));
  return keepInheritedPoint(object, read(merged), merged, entries, read);
}

const TEXT_POINT_KEY_SET: ReadonlySet<string> = new Set(TEXT_POINT_KEYS);

/** Another anchor or alignment alone doesn't move the object on the slide. */
function keepInheritedPoint(
  inherited: SlideObject,
  result: SlideObject,
  merged: PlainRecord,
  entries: readonly OverrideEntry[],
  read: FormReader,
): SlideObject {
  const given = entries.find(({ key }) => key === 'frame')?.value;
  const isGiven = (axis: 'x' | 'y') => isRecord(given) && given[axis] !== undefined;
  const movesPoint = ({ key }: OverrideEntry) =>
    key === 'anchor-point' || (inherited.type === 'text' && TEXT_POINT_KEY_SET.has(key));
  if (!hasFrame(inherited) || !hasFrame(result) || !isRecord(merged.frame)) return result;
  if (!entries.some(movesPoint) || (isGiven('x') && isGiven('y'))) return result;

  const point = inheritedPoint(inherited, result);
  const stored: PlainRecord = merged.frame;
  const moved = (['x', 'y'] as const).filter((axis) => !isGiven(axis) && point[axis] !== stored[axis]);
  if (moved.length === 0) return result;
  return read({ ...merged, frame: { ...stored, ...Object.fromEntries(moved.map((axis) => [axis, point[axis]])) } });
}

type FramedSlideObject = SlideObject & PosedObject & { readonly frame: Frame };

function hasFrame(object: SlideObject): object is FramedSlideObject {
  return 'frame' in object;
}

/**
 * Where the result has to be stored so that the point which the inherited object holds stays where it is drawn: of a
 * text the one that it grows from, of anything else the one that it turns about.
 */
function inheritedPoint(inherited: FramedSlideObject, result: FramedSlideObject): Point {
  const held = inherited.type === 'text' ? textGrowthPoint(inherited) : objectAnchorPoint(result);
  const drawnAt = (object: FramedSlideObject) =>
    framePointOnSlide(object, object.frame, { x: held.x * object.frame.width, y: held.y * object.frame.height });
  const unmoved = { ...result, frame: { ...result.frame, x: inherited.frame.x, y: inherited.frame.y } };
  const [was, is] = [drawnAt(inherited), drawnAt(unmoved)];
  const frame = { ...result.frame, x: inherited.frame.x + was.x - is.x, y: inherited.frame.y + was.y - is.y };
  if (result.type === 'text') return writtenTextFrame({ ...result, frame });
  return { x: millionths(frame.x), y: millionths(frame.y) };
}
