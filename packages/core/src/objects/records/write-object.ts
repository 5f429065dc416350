/**
 * Object records as files hold them: the keys in their one order, and nothing that goes without saying. So a file
 * says what its author decided, and comes back byte for byte when nobody changed anything.
 */
import { sameData, type PlainRecord } from '../../base/data/plain-data.ts';
import { millionths } from '../../base/numbers/rounding.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { hasTextStyle, objectPropertyDefault } from '../catalogue/defaults.ts';
import { compareObjectSourceKeys, PRESENTATION_OBJECT_SOURCE_KEYS } from '../catalogue/object-keys.ts';
import { hasProperty, OBJECT_PROPERTY_DESCRIPTORS, type ObjectProperty } from '../catalogue/object-properties.ts';
import { canonicalSourceForms, isWholeFlatScale } from '../catalogue/spatial-values.ts';
import { writtenTextFrame } from '../geometry/text-growth.ts';
import type { LightType, ObjectType } from '../object-types.ts';
import { objectModelKey } from './object-key-names.ts';
import type { ObjectFile, ObjectOf, ObjectRecord } from './object-record.ts';
import type { WebVideo } from './property-values.ts';
import { readObjectKey, sourceOfEdit, type PropertyReading } from './read-object-key.ts';

export interface SourceEntry {
  readonly key: string;
  readonly value: unknown;
}

/** What travels beside an object's record and is written into it. */
export interface ObjectCompanions {
  readonly file?: ObjectFile | undefined;
  readonly webVideo?: WebVideo | undefined;
  /** In a layout: the object is a placeholder. On a slide: the layout whose placeholder it stands for. */
  readonly placeholder?: true | string | undefined;
}

/**
 * What the file holds for the object, in order. `unread` is what a newer version wrote there and this one couldn't
 * read: it goes back as it was, but for keys that the object has a say about by now.
 */
export function objectSourceEntries(
  object: ObjectRecord,
  { file, webVideo, placeholder }: ObjectCompanions = {},
  unread: PlainRecord = {},
): SourceEntry[] {
  const { id, type } = object;
  const { name, parent, locked, visible }: Partial<ObjectOf<'text'>> = object as ObjectOf<'text'>;
  const takes = (key: string) => PRESENTATION_OBJECT_SOURCE_KEYS[type].has(key);
  const written = withoutMissing([
    ['id', id],
    ['type', type],
    placeholder === true ? ['placeholder', true] : ['placeholder-layout', placeholder],
    ['name', name || undefined],
    ['parent', parent ?? undefined],
    ['file', takes('file') ? file : undefined],
    ['url', takes('url') ? webVideo?.url : undefined],
    ['poster', takes('url') ? webVideo?.poster : undefined],
    ['locked', locked || undefined],
    ['visible', visible === false ? visible : undefined],
    ...spatialEntries(object),
    ...propertyEntries(object),
  ]);
  const keys = new Set(written.map(({ key }) => key));
  const isSettled = (key: string) =>
    keys.has(key) || (Object.hasOwn(object, objectModelKey(type, key)) && !isStandIn(key, type));
  const left = Object.entries(unread).filter(([key]) => !isSettled(key));
  return [...written, ...withoutMissing(left)].sort((a, b) => compareObjectSourceKeys(a.key, b.key));
}

type Entry = readonly [key: string, value: unknown];

function withoutMissing(entries: readonly Entry[]): SourceEntry[] {
  return entries.filter(([, value]) => value !== undefined).map(([key, value]) => ({ key, value }));
}

/** Whether memory holds something under the key even when nobody chose it. */
function isStandIn(key: string, type: ObjectType): boolean {
  return key === 'shape-type' || key === 'chart-type' || (type === 'floor' && key === 'position');
}

// Where the object stands

const { flatScale, frame, framePoint, lineEnd, rotation, spacePosition, spaceRotation, spaceScale } =
  canonicalSourceForms;
const { cameraPosition, floorPosition } = canonicalSourceForms;

function spatialEntries(object: ObjectRecord): readonly Entry[] {
  switch (object.type) {
    case 'line':
      return [place('start', object.start, lineEnd), place('end', object.end, lineEnd)];
    case 'audio':
      return [place('frame', object.iconPosition, framePoint)];
    case 'world':
      return [];
    case 'floor':
      return object.position.y === 0 ? [] : [place('position', object.position, floorPosition)];
    case 'camera': {
      const { position = {} } = object;
      return Object.keys(position).length > 0
        ? [place('position', position, cameraPosition), ...spaceRotationEntries(object)]
        : spaceRotationEntries(object);
    }
    case 'shadow-catcher':
      return [place('position', object.position, spacePosition), ...spaceRotationEntries(object)];
    case 'model':
    case 'light':
      return [
        place('position', object.position, spacePosition),
        ...spaceRotationEntries(object),
        place('scale', object.scale, spaceScale),
      ];
    case 'web-video':
      return [place('frame', object.frame, frame)];
    case 'group':
      return [rotationEntry(object)];
    default:
      return [
        frameEntry(object),
        rotationEntry(object),
        place('scale', isWholeFlatScale(object.scale) ? undefined : object.scale, flatScale),
      ];
  }
}

function frameEntry(object: Exclude<ObjectRecord, { type: 'line' }> & { frame: ObjectOf<'text'>['frame'] }): Entry {
  if (object.type === 'text') return ['frame', writtenTextFrame(object)];
  return place('frame', object.frame, object.type === 'table' ? framePoint : frame);
}

function rotationEntry({ rotation: degrees = 0 }: { readonly rotation?: number }): Entry {
  return place('rotation', millionths(degrees) || undefined, rotation);
}

function spaceRotationEntries(object: ObjectOf<'camera' | 'model' | 'light' | 'shadow-catcher'>): readonly Entry[] {
  const { rotationMode, rotation: turn } = object;
  return [
    ['rotation-mode', rotationMode],
    place('rotation', turn, (value, at) => spaceRotation(value, rotationMode, at)),
  ];
}

/** A place in its canonical form. One that has none, since a newer version made it, is written as it is. */
function place(key: string, value: unknown, canonical: (value: unknown, at: KeyPath) => unknown): Entry {
  if (value === undefined) return [key, value];
  try {
    return [key, canonical(value, [key])];
  } catch {
    return [key, value];
  }
}

// What it looks like

function propertyEntries(object: ObjectRecord): readonly Entry[] {
  const { type } = object;
  const styled = hasTextStyle(object as Partial<ObjectOf<'text'>>);
  const lightType = type === 'light' ? object.lightType : undefined;
  return Object.entries(object as unknown as PlainRecord).flatMap(([name, model]): Entry[] => {
    if (!isPropertyOf(type, name) || model === undefined) return [];
    const { sourceKey } = OBJECT_PROPERTY_DESCRIPTORS[name];
    if (model === null) return [[sourceKey, null]]; // cleared
    const { value, model: canonical } = canonicalProperty(sourceKey, model, type, lightType);
    const isSaid = value !== null && !sameData(canonical, objectPropertyDefault({ type }, name, styled, lightType));
    return isSaid ? [[sourceKey, value]] : [];
  });
}

function isPropertyOf(type: ObjectType, name: string): name is ObjectProperty {
  return Object.hasOwn(OBJECT_PROPERTY_DESCRIPTORS, name) && hasProperty(type, name as ObjectProperty);
}

/** A value that this version can't judge, such as one that a newer version made, only changes its spelling. */
function canonicalProperty(
  sourceKey: string,
  model: unknown,
  type: ObjectType,
  lightType: LightType | undefined,
): PropertyReading {
  try {
    return readObjectKey(sourceKey, model, type, [sourceKey], { spelling: 'edit', lightType });
  } catch {
    return { value: sourceOfEdit(sourceKey, model), model };
  }
}
