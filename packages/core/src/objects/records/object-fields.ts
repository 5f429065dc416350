/**
 * The fields of an object, read one by one. A value that can't be read becomes an issue and leaves its field out;
 * how much more it costs is for the kind to say.
 */
import { isRecord, ownEntry, type PlainRecord } from '../../base/data/plain-data.ts';
import { errorCount } from '../../issues/issue-list.ts';
import type { Issue } from '../../issues/issue.ts';
import { memberRefusalIssue } from '../../issues/refusal-issues.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { placedRefusal } from '../../messages/author-message.ts';
import type { FormatReading } from '../../values/format-reading.ts';
import { keptPropertyValue } from '../catalogue/defaults.ts';
import { grownSidesAsWritten, NO_GROWN_SIDES } from '../catalogue/grown-sides.ts';
import { LIGHT_TYPE_REQUIRED_KEYS, OBJECT_REQUIRED_KEYS } from '../catalogue/object-keys.ts';
import {
  OBJECT_PROPERTY_DESCRIPTORS,
  propertyOfSourceKey,
  type ObjectSourceKey,
} from '../catalogue/object-properties.ts';
import { isWholeFlatScale } from '../catalogue/spatial-values.ts';
import {
  isAxisScaledObjectType,
  LIGHT_TYPES,
  takesSpaceParent,
  type LightType,
  type ObjectType,
} from '../object-types.ts';
import { objectModelKey } from './object-key-names.ts';
import type { Point } from './property-values.ts';
import { readKeyModel, saysNothing, type KeyOptions } from './read-object-key.ts';

/** One object that is being read. */
export interface ObjectReadContext {
  readonly id: string;
  readonly type: ObjectType;
  readonly source: PlainRecord;
  /** Where the record stands in its file. */
  readonly path: KeyPath;
  readonly issues: Issue[];
  /** How many errors there were before the object. */
  readonly startErrors: number;
  readonly reading: FormatReading | undefined;
  readonly options: KeyOptions;
}

/** What the rest of the record says about the format of its keys. */
export function keyOptions(source: PlainRecord, type: ObjectType, theme: boolean): KeyOptions {
  return {
    theme,
    grows: type === 'text' ? grownSidesAsWritten(source) : NO_GROWN_SIDES,
    rotationMode: source['rotation-mode'] === 'quaternion' ? 'quaternion' : undefined,
    lightType: type === 'light' ? LIGHT_TYPES.find((each) => each === source['light-type']) : undefined,
  };
}

/** The record in memory while it is being made. */
export type ObjectDraft = Record<string, unknown>;

/**
 * Adds what the source holds under these keys to the object. False when a value can't be read and the object can't
 * do without it.
 */
export function readFields(context: ObjectReadContext, keys: ReadonlySet<string>, object: ObjectDraft): boolean {
  const { source, type, options } = context;
  let isWhole = true;
  for (const key of Object.keys(source)) {
    if (!keys.has(key) || source[key] === undefined) continue;
    const model = readKey(context, key);
    if (model === undefined) isWhole &&= !isIndispensable(key, type, options.lightType);
    else if (says(key, model, type, options.lightType)) object[objectModelKey(type, key)] = model;
  }
  return isWhole;
}

export function hasErrors({ issues, startErrors }: ObjectReadContext): boolean {
  return errorCount(issues) > startErrors;
}

export function readKey(context: ObjectReadContext, key: string): unknown {
  const { source, type, path, options, reading, issues } = context;
  const at = [...path, key];
  try {
    return readKeyModel(key, source[key], type, at, options, reading);
  } catch (error) {
    const isSpaceParent = key === 'parent' && takesSpaceParent(type);
    const refused = isSpaceParent ? placedRefusal(new TypeError(), { code: 'file.3d-parent' }, at) : error;
    memberRefusalIssue(refused, at, issues, isSpaceParent ? 'invalid-3d-parent' : issueCode(key, source[key]), reading);
    return undefined;
  }
}

/** The kinds of problem that have a name of their own. */
const ISSUE_CODES: Readonly<Partial<Record<ObjectSourceKey, string>>> = {
  parent: 'invalid-group-parent',
  'parent-inverse': 'invalid-parent-inverse',
  'parent-node': 'invalid-parent-node',
  frame: 'invalid-frame',
  'column-widths': 'invalid-table-lengths',
  'min-row-heights': 'invalid-table-lengths',
  'series-colors': 'invalid-chart-colors',
  'category-colors': 'invalid-chart-colors',
  icon: 'invalid-icon',
  file: 'invalid-file-path',
  poster: 'invalid-file-path',
  'restyled-from': 'invalid-file-path',
  restyle: 'invalid-restyle',
  prompt: 'invalid-prompt',
  'image-style': 'invalid-image-style',
};

function issueCode(key: string, value: unknown): string {
  if (key === 'start' || key === 'end') {
    return isRecord(value) && 'object' in value ? 'invalid-line-attachment' : 'invalid-line-point';
  }
  return ownEntry<string>(ISSUE_CODES, key) ?? 'invalid-value';
}

function isIndispensable(key: string, type: ObjectType, lightType: LightType | undefined): boolean {
  return (
    OBJECT_REQUIRED_KEYS[type].has(key) ||
    (lightType !== undefined && LIGHT_TYPE_REQUIRED_KEYS[lightType].has(key)) ||
    (takesSpaceParent(type) && (key === 'rotation' || key === 'rotation-mode')) ||
    key === 'icon'
  );
}

/** Whether the record in memory keeps the value. */
function says(key: string, model: unknown, type: ObjectType, lightType: LightType | undefined): boolean {
  const property = propertyOfSourceKey(key);
  if (!property) {
    if (key === 'scale' && isAxisScaledObjectType(type)) return !isWholeFlatScale(model as Point);
    return key !== 'position' || Object.keys(model as PlainRecord).length > 0;
  }
  if (saysNothing(property, model, type)) return false;
  const { silentAtDefault } = OBJECT_PROPERTY_DESCRIPTORS[property];
  return !silentAtDefault || keptPropertyValue(type, property, model, lightType) !== undefined;
}
