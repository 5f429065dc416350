/**
 * What files hold for a whole object, and for a change of an inherited one.
 *
 * The formats follow from the catalogue. They tell which keys are wrong, and the published schemas are made from
 * them; the values themselves are read key by key, so that one bad value needn't cost the object.
 */
import { STABLE_ID } from '../../base/text/stable-ids.ts';
import {
  aboutText,
  FORMAT_BOOLEAN,
  FORMAT_NULL,
  formatRecord,
  formatWords,
  type AnyOfFormat,
  type OneOfFormat,
  type RecordField,
  type RecordFields,
  type RecordFormat,
  type TextFormat,
  type ValueFormat,
} from '../../values/formats.ts';
import { formatJsonSchema } from '../../values/json-schema.ts';
import { KEYS_BEYOND_THEMES } from '../catalogue/key-families.ts';
import {
  LIGHT_TYPE_KEYS,
  LIGHT_TYPE_REQUIRED_KEYS,
  OBJECT_REQUIRED_KEYS,
  PRESENTATION_OBJECT_SOURCE_KEYS,
} from '../catalogue/object-keys.ts';
import {
  hasProperty,
  OBJECT_PROPERTY_DESCRIPTORS,
  propertyOfSourceKey,
  type ObjectSourceKey,
} from '../catalogue/object-properties.ts';
import { partialPropertyFormat, propertyValueFormat } from '../catalogue/property-formats.ts';
import { rotationFormat } from '../catalogue/spatial-values.ts';
import {
  STRUCTURAL_KEYS,
  structuralKeyFormat,
  TEXT_FRAME_PARTS,
  type StructuralContext,
  type StructuralKeyName,
} from '../catalogue/structure.ts';
import { OBJECT_ID } from '../catalogue/value-formats.ts';
import {
  CAMERA_ID,
  LIGHT_TYPES,
  PRESENTATION_OBJECT_TYPES,
  takesSpaceParent,
  WORLD_OBJECT_ID,
  type LightType,
  type ObjectType,
} from '../object-types.ts';
import { WEB_VIDEO_URL } from './web-video-links.ts';

/** What else decides the format of a key. */
export interface KeySituation extends StructuralContext {
  readonly lightType?: LightType | undefined;
}

/** Whether the object stands in a theme. */
type ThemeSituation = Pick<KeySituation, 'theme'>;

/** What files hold under a key of a kind. */
export function objectKeyFormat(key: string, type: ObjectType, situation: KeySituation = {}): ValueFormat {
  const property = propertyOfSourceKey(key);
  if (property && hasProperty(type, property)) {
    return propertyValueFormat(property, type, situation.lightType, situation.theme)!;
  }
  if (key === 'poster') return propertyValueFormat('poster', 'video', undefined, situation.theme)!;
  if (key === 'url') return WEB_VIDEO_URL;
  if (isStructuralKey(key)) return structuralKeyFormat(key, type, situation);
  throw new Error(`No grammar reads ${type}'s ${key}`);
}

function isStructuralKey(key: string): key is Exclude<StructuralKeyName, 'url'> {
  return Object.hasOwn(STRUCTURAL_KEYS, key);
}

export const LAYOUT_KEY: TextFormat = {
  kind: 'text',
  pattern: STABLE_ID,
  refused: (at) => ({ code: 'file.placeholder-layout', values: { at: at.slice(0, -1) } }),
};

const recordFormats = new Map<string, RecordFormat | OneOfFormat>();

interface RecordSituation extends ThemeSituation {
  /** It has the key by which layouts and slides mark placeholders. */
  readonly placeholder?: boolean;
}

export function objectRecordFormat(
  type: ObjectType,
  { theme = false, placeholder = false }: RecordSituation = {},
): RecordFormat | OneOfFormat {
  const name = `${type} ${theme} ${placeholder}`;
  let format = recordFormats.get(name);
  if (!format) recordFormats.set(name, (format = makeRecordFormat(type, { theme, placeholder })));
  return format;
}

function makeRecordFormat(
  type: ObjectType,
  { theme, placeholder }: Required<RecordSituation>,
): RecordFormat | OneOfFormat {
  const left: readonly string[] = theme ? KEYS_BEYOND_THEMES : [];
  const keys = [...PRESENTATION_OBJECT_SOURCE_KEYS[type]].filter((key) => !left.includes(key));
  const fields: RecordFields = {
    id: { value: idFormat(type), required: true },
    type: recordField('type', type, { theme }),
    ...(placeholder &&
      (theme
        ? { placeholder: { value: FORMAT_BOOLEAN, about: aboutText('Whether it is one that slides fill.') } }
        : { 'placeholder-layout': { value: LAYOUT_KEY } })),
    ...Object.fromEntries(keys.map((key) => [key, recordField(key, type, { theme })])),
  };
  if (type === 'light')
    return lightRecordFormat(fields, (key, lightType) => recordField(key, type, { theme, lightType }));
  return type === 'text' ? { ...formatRecord(fields), gives: TEXT_FRAME_PARTS } : formatRecord(fields);
}

function idFormat(type: ObjectType): ValueFormat {
  if (type === 'camera') return formatWords([CAMERA_ID]);
  return type === 'world' ? formatWords([WORLD_OBJECT_ID]) : OBJECT_ID;
}

/** Angles or a quaternion: the key beside it says which. */
const SPACE_ROTATION: AnyOfFormat = {
  kind: 'any-of',
  of: [rotationFormat('model'), rotationFormat('model', 'quaternion')],
};

function recordField(key: string, type: ObjectType, situation: KeySituation): RecordField {
  const property = propertyOfSourceKey(key);
  const requires = property && OBJECT_PROPERTY_DESCRIPTORS[property].requires;
  return {
    value: key === 'rotation' && takesSpaceParent(type) ? SPACE_ROTATION : objectKeyFormat(key, type, situation),
    ...(OBJECT_REQUIRED_KEYS[type].has(key) && { required: true }),
    ...(requires && { requires }),
  };
}

/** One record for each type of light, with the keys of that type. */
function lightRecordFormat(
  fields: RecordFields,
  fieldFor: (key: string, lightType: LightType) => RecordField,
): OneOfFormat {
  const recordFor = (lightType: LightType) =>
    Object.entries(fields).flatMap(([key, field]): [string, RecordField][] => {
      if (key === 'light-type') return [[key, { value: formatWords([lightType]), required: true }]];
      if (!PRESENTATION_OBJECT_SOURCE_KEYS.light.has(key)) return [[key, field]];
      if (!LIGHT_TYPE_KEYS[lightType].has(key)) return [];
      const own = fieldFor(key, lightType);
      return [[key, LIGHT_TYPE_REQUIRED_KEYS[lightType].has(key) ? { ...own, required: true } : own]];
    });
  const records = LIGHT_TYPES.map((type) => [type, formatRecord(Object.fromEntries(recordFor(type)))] as const);
  return { kind: 'one-of', key: 'light-type', records: Object.fromEntries(records) };
}

const overrideFormats = new Map<string, AnyOfFormat>();

/**
 * What a change of an inherited object may hold under a key. It doesn't say what kind of object it changes, so this
 * is whatever any kind holds there, or a part of it. Null clears the property.
 */
export function overrideKeyFormat(key: ObjectSourceKey, { theme = false }: ThemeSituation = {}): AnyOfFormat {
  const name = `${key} ${theme}`;
  let format = overrideFormats.get(name);
  if (!format) overrideFormats.set(name, (format = changedKeyFormat(key, PRESENTATION_OBJECT_TYPES, { theme })));
  return format;
}

/** The same for an object that is known to be of one of these kinds. */
export function changedKeyFormat(
  key: string,
  types: readonly ObjectType[],
  { theme = false }: ThemeSituation = {},
): AnyOfFormat {
  const holders = types.filter((type) => PRESENTATION_OBJECT_SOURCE_KEYS[type].has(key));
  return { kind: 'any-of', of: [FORMAT_NULL, ...formatsOfKinds(key, holders, theme)] };
}

function formatsOfKinds(key: string, types: readonly ObjectType[], theme: boolean): ValueFormat[] {
  if (key === 'file') return types.map((type) => objectKeyFormat(key, type, { theme }));

  const rotationModes = key === 'rotation' ? ([undefined, 'quaternion'] as const) : [undefined];
  const formats = types.flatMap((type) =>
    rotationModes.flatMap((rotationMode) => [
      partialPropertyFormat(key, type, rotationMode),
      ...lightTypesWith(type, key).map((lightType) =>
        objectKeyFormat(key, type, { rotationMode, lightType, theme: theme && key === 'poster' }),
      ),
    ]),
  );
  // Formats that take the same values have the same schema.
  const distinct = new Map(
    formats.flatMap((format) => (format ? [[JSON.stringify(formatJsonSchema(format)), format]] : [])),
  );
  return [...distinct.values()];
}

function lightTypesWith(type: ObjectType, key: string): readonly (LightType | undefined)[] {
  return type === 'light' ? LIGHT_TYPES.filter((lightType) => LIGHT_TYPE_KEYS[lightType].has(key)) : [undefined];
}
