/**
 * How each kind of object is read.
 *
 * For most kinds one error costs the whole object: it would stand somewhere else, or mean something else, than its
 * author wrote. Texts, tables and pictures hold more of the author's work than their settings are worth, so once
 * their place is known a bad value costs them no more than itself.
 */
import { isRecord } from '../../base/data/plain-data.ts';
import { keepsUnknown, readsNewerMinor } from '../../values/format-reading.ts';
import { LIGHT_TYPE_KEYS, PRESENTATION_OBJECT_SOURCE_KEYS } from '../catalogue/object-keys.ts';
import { OBJECT_PROPERTY_VALUES, type ObjectSourceKey } from '../catalogue/object-properties.ts';
import { provisionalTableFrame } from '../geometry/table-frames.ts';
import { textFromStoredFrame } from '../geometry/text-growth.ts';
import { PRESENTATION_OBJECT_TYPES, type ObjectType } from '../object-types.ts';
import { hasErrors, readFields, type ObjectDraft, type ObjectReadContext } from './object-fields.ts';
import { isShownBeside } from './object-key-names.ts';
import type { ObjectRecord } from './object-record.ts';
import type { Frame, Point } from './property-values.ts';

/** The object, or nothing when it has to be left out. */
export function readObjectOfKind(context: ObjectReadContext): ObjectRecord | undefined {
  const { id, type } = context;
  if (type === 'text' && growsInUnknownWays(context)) return undefined;
  const object: ObjectDraft = { id, type };
  const isWhole = type === 'light' ? readLightFields(context, object) : readKindFields(context, object);
  if (!isWhole) return undefined;
  addStandIns(object, context);
  const record = object as unknown as ObjectRecord;
  return record.type === 'text' ? textFromStoredFrame(record) : record;
}

/** What memory always holds, whether the file says it or not. */
function addStandIns(object: ObjectDraft, { type, source }: ObjectReadContext): void {
  switch (type) {
    case 'text': {
      const { x, y, width = 0, height = 0 } = object.frame as Point & Partial<Frame>; // files leave out sides that grow
      object.frame = { x, y, width, height };
      break;
    }
    case 'table':
      object.frame = provisionalTableFrame(object.frame as Point, source['column-widths'], source['min-row-heights']);
      break;
    case 'shape':
      object.shapeType ??= 'rectangle';
      break;
    case 'chart':
      object.chartType ??= 'column';
      break;
    case 'floor':
      object.position ??= { y: 0 };
      break;
  }
}

type Keys = ReadonlySet<string>;

/** Where an object stands, and what it is for people who can't see it. */
const PLACING_KEYS: Keys = new Set<string>([
  'name',
  'parent',
  'parent-inverse',
  'frame',
  'rotation',
  'scale',
  'locked',
  'visible',
  'opacity',
  'blur',
  'blend-mode',
  'wipe',
  'link',
  'anchor-point',
  'constrain-proportions',
  'alt',
  'decorative',
] satisfies ObjectSourceKey[]);
const STROKE_KEYS: Keys = new Set<string>(['stroke', 'stroke-weight', 'stroke-style'] satisfies ObjectSourceKey[]);

const FORGIVING_TYPES: readonly ObjectType[] = ['text', 'table', 'icon', 'image', 'video'];

function isForgiven(key: string, type: ObjectType): boolean {
  return type === 'web-video' ? STROKE_KEYS.has(key) : FORGIVING_TYPES.includes(type) && !PLACING_KEYS.has(key);
}

/** The keys of which a single error costs the object. */
const STRICT_KEYS = keysOfKinds((key, type) => !isForgiven(key, type));
const FORGIVEN_KEYS = keysOfKinds(isForgiven);

function keysOfKinds(belongs: (key: string, type: ObjectType) => boolean): ReadonlyMap<ObjectType, Keys> {
  const keysOf = (type: ObjectType) =>
    [...PRESENTATION_OBJECT_SOURCE_KEYS[type]].filter(
      (key) => key !== 'type' && !isShownBeside(type, key) && belongs(key, type),
    );
  return new Map(PRESENTATION_OBJECT_TYPES.map((type) => [type, new Set(keysOf(type))]));
}

function readKindFields(context: ObjectReadContext, object: ObjectDraft): boolean {
  const isPlaced = readFields(context, STRICT_KEYS.get(context.type)!, object) && !hasErrors(context);
  return isPlaced && readFields(context, FORGIVEN_KEYS.get(context.type)!, object);
}

/** Keys that say little about a light without its intensity. */
const LIGHT_DETAIL_KEYS: Keys = new Set<string>([
  'cone-angle',
  'falloff-angle',
  'cast-shadow',
  'light-radius',
  'light-angle',
  'shape',
  'size',
] satisfies ObjectSourceKey[]);

/** Reads only the keys of the light's type: the others have already been refused. */
function readLightFields(context: ObjectReadContext, object: ObjectDraft): boolean {
  const { lightType } = context.options;
  const keys = lightType ? [...LIGHT_TYPE_KEYS[lightType]].filter((key) => key !== 'type') : ['light-type'];
  const isKnown = readFields(context, new Set(keys.filter((key) => !LIGHT_DETAIL_KEYS.has(key))), object);
  const isWhole = isKnown && readFields(context, new Set(keys.filter((key) => LIGHT_DETAIL_KEYS.has(key))), object);
  return isWhole && !hasErrors(context);
}

/** A newer version may let a text grow in a way that this one doesn't know, and then its box can't be told. */
function growsInUnknownWays({ source, reading }: ObjectReadContext): boolean {
  const { 'auto-size': growth, frame } = source;
  const isUnknown = typeof growth === 'string' && !OBJECT_PROPERTY_VALUES.autoSize?.includes(growth);
  const isOpen = isRecord(frame) && (frame.width === undefined || frame.height === undefined);
  return isUnknown && isOpen && readsNewerMinor(reading) && keepsUnknown(reading);
}
