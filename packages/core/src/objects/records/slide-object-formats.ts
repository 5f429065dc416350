/**
 * What slides, layouts and masters hold about their objects, each member as one format: for schemas and the format
 * reference. The readers go key by key, so that one bad value needn't cost the object, and never load this.
 */
import { STABLE_ID } from '../../base/text/stable-ids.ts';
import {
  FORMAT_NULL,
  formatRecord,
  formatWords,
  type OneOfFormat,
  type RecordFields,
  type RecordFormat,
} from '../../values/formats.ts';
import { KEYS_BEYOND_THEMES } from '../catalogue/key-families.ts';
import { compareObjectSourceKeys, PRESENTATION_OBJECT_SOURCE_KEYS } from '../catalogue/object-keys.ts';
import {
  CAMERA_ID,
  isFixedObjectType,
  isPlaceholderType,
  PRESENTATION_OBJECT_TYPES,
  WORLD_OBJECT_ID,
  type ObjectType,
} from '../object-types.ts';
import { changedKeyFormat, LAYOUT_KEY, objectRecordFormat } from './record-formats.ts';

/** An object of any kind. The camera and the World stand in masters only. */
export const OBJECT_VALUE: OneOfFormat = {
  kind: 'one-of',
  key: 'type',
  records: Object.fromEntries(
    PRESENTATION_OBJECT_TYPES.map((type) => [
      type,
      objectRecordFormat(type, { theme: isFixedObjectType(type), placeholder: isPlaceholderType(type) }),
    ]),
  ),
};

/** The changes of inherited objects, by id. Only the camera and the World are known by theirs; null removes another. */
export const OVERRIDES_VALUE: RecordFormat = {
  ...formatRecord({
    [CAMERA_ID]: { value: formatRecord(changedFields(['camera'])) },
    [WORLD_OBJECT_ID]: { value: formatRecord(changedFields(['world'])) },
  }),
  named: {
    key: STABLE_ID,
    value: {
      kind: 'any-of',
      of: [
        FORMAT_NULL,
        formatRecord({
          type: { value: formatWords(['chart', 'table']) }, // what fills a placeholder
          'placeholder-layout': { value: LAYOUT_KEY },
          ...changedFields(PRESENTATION_OBJECT_TYPES),
        }),
      ],
    },
  },
};

// Themes

/** An object of a master. */
export const MASTER_OBJECT_VALUE = themeObjects(PRESENTATION_OBJECT_TYPES, () => false);

/** An object of a layout, which may be one that slides fill. */
export const LAYOUT_OBJECT_VALUE = themeObjects(
  PRESENTATION_OBJECT_TYPES.filter((type) => !isFixedObjectType(type)),
  isPlaceholderType,
);

function themeObjects(types: readonly ObjectType[], isPlaceholder: (type: ObjectType) => boolean): OneOfFormat {
  const recordOf = (type: ObjectType) => objectRecordFormat(type, { theme: true, placeholder: isPlaceholder(type) });
  return { kind: 'one-of', key: 'type', records: Object.fromEntries(types.map((type) => [type, recordOf(type)])) };
}

const FIXED_OBJECT_CHANGES = {
  [CAMERA_ID]: { value: formatRecord(changedFields(['camera'], { theme: true })) },
  [WORLD_OBJECT_ID]: { value: formatRecord(changedFields(['world'], { theme: true })) },
} as const satisfies RecordFields;

export const MASTER_OVERRIDES_VALUE: RecordFormat = formatRecord(FIXED_OBJECT_CHANGES);

export const LAYOUT_OVERRIDES_VALUE: RecordFormat = {
  ...formatRecord(FIXED_OBJECT_CHANGES),
  named: {
    key: STABLE_ID,
    value: {
      kind: 'any-of',
      of: [FORMAT_NULL, formatRecord(changedFields(PRESENTATION_OBJECT_TYPES, { theme: true }))],
    },
  },
};

function changedFields(types: readonly ObjectType[], { theme = false } = {}): RecordFields {
  const left: readonly string[] = ['type', ...(theme ? KEYS_BEYOND_THEMES : [])];
  const keys = new Set(types.flatMap((type) => [...PRESENTATION_OBJECT_SOURCE_KEYS[type]]));
  return Object.fromEntries(
    [...keys]
      .filter((key) => !left.includes(key))
      .sort(compareObjectSourceKeys)
      .map((key) => [key, { value: changedKeyFormat(key, types, { theme }) }]),
  );
}
