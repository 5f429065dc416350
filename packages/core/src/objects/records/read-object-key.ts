/**
 * One key of an object, read by itself: from a file, or from an edit that gives the value as memory holds it. The
 * answer has both spellings, so whoever changes an object writes exactly what the next opening will accept.
 */
import { isRecord, type PlainRecord } from '../../base/data/plain-data.ts';
import { camelCaseKeys, kebabCaseKeys } from '../../base/text/keys.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { coded, placedRefusal } from '../../messages/author-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { fillFromSource } from '../../values/colors.ts';
import { keepsUnknown, readsNewerMinor, type FormatReading } from '../../values/format-reading.ts';
import type { ValueFormat } from '../../values/formats.ts';
import { readFormatValue } from '../../values/read-value.ts';
import { NO_GROWN_SIDES, type GrownSides } from '../catalogue/grown-sides.ts';
import { leanValue } from '../catalogue/lean-values.ts';
import { propertyOfSourceKey, type ObjectProperty } from '../catalogue/object-properties.ts';
import { partialPropertyFormat } from '../catalogue/property-formats.ts';
import { canonicalSpaceRotation, frameFormat, isIdentityParentInverse } from '../catalogue/spatial-values.ts';
import { STRUCTURAL_KEYS } from '../catalogue/structure.ts';
import { takesFlatParentInverse, takesSpaceParent, type ObjectType } from '../object-types.ts';
import { constraintSource, readConstraintList, type ConstrainedType } from './constraints.ts';
import type { Constraint, EnterMotion, ExitMotion, Fill, FlatParentInverse, MediaTrim } from './property-values.ts';
import { objectKeyFormat, type KeySituation } from './record-formats.ts';
import { readTextMotion, writtenTextMotion } from './text-motion.ts';

export interface PropertyReading {
  /** As files hold it, without what goes without saying. Null when there is nothing to write. */
  readonly value: unknown;
  /** As memory holds it. */
  readonly model: unknown;
}

export interface KeyOptions extends KeySituation {
  /** Whose spelling the value has: a file's, or that of an edit, which gives values as memory holds them. */
  readonly spelling?: 'file' | 'edit';
  /** A record may be given in part, to change that part of an inherited one. */
  readonly partial?: boolean;
}

export function readObjectKey(
  key: string,
  value: unknown,
  type: ObjectType,
  at: KeyPath,
  options: KeyOptions = {},
  reading?: FormatReading,
): PropertyReading {
  const { spelling, partial, rotationMode, grows = NO_GROWN_SIDES } = options;
  const source = spelling === 'edit' ? sourceOfEdit(key, value) : value;
  if (spelling === 'edit' && source === null) return { value: null, model: null };
  const format = partial && isRecord(source) ? partialPropertyFormat(key, type, rotationMode, grows) : undefined;
  if (format) {
    if (key === 'frame') refuseGrownSides(source as PlainRecord, type, grows, at, reading);
    const part = readFormatValue(format, source, at, reading);
    return { value: part, model: part };
  }
  const model = readKeyModel(key, source, type, at, options, reading);
  return { value: writtenKey(key, model, type, options), model };
}

/** The value in memory of what a file holds under the key. */
export function readKeyModel(
  key: string,
  source: unknown,
  type: ObjectType,
  at: KeyPath,
  options: KeyOptions,
  reading: FormatReading | undefined,
): unknown {
  const property = propertyOfSourceKey(key);
  if (!property) return readStructuralKey(key, source, type, at, options, reading);
  const format = objectKeyFormat(key, type, options);
  const form = FORMS[property];
  return form ? form.read(source, at, { type, format, reading }) : readPlainly(source, at, { type, format, reading });
}

function readStructuralKey(
  key: string,
  source: unknown,
  type: ObjectType,
  at: KeyPath,
  options: KeyOptions,
  reading: FormatReading | undefined,
): unknown {
  if (!Object.hasOwn(STRUCTURAL_KEYS, key)) {
    throw coded(new TypeError(), { code: 'file.property-unknown', values: { at } });
  }
  const { rotationMode, grows = NO_GROWN_SIDES } = options;
  if (key === 'rotation' && takesSpaceParent(type)) return canonicalSpaceRotation(source, rotationMode, at, reading);
  if (key !== 'frame') return readFormatValue(objectKeyFormat(key, type, options), source, at, reading);
  if (isRecord(source)) refuseGrownSides(source, type, grows, at, reading);
  return readFormatValue(frameFormat(type, grows), source, at, reading);
}

/** Words set the length of a side that grows, and columns and rows the size of a table. */
function refuseGrownSides(
  frame: PlainRecord,
  type: ObjectType,
  grows: GrownSides,
  at: KeyPath,
  reading: FormatReading | undefined,
): void {
  const refuse = (side: 'height' | 'width', message: AuthorMessage) => {
    if (frame[side] !== undefined && !keepsUnknown(reading))
      throw placedRefusal(new TypeError(), message, [...at, side]);
  };
  if (type === 'table') {
    refuse('height', { code: 'file.frame-height-table', values: { at } });
    refuse('width', { code: 'file.frame-width-table', values: { at } });
  }
  if (grows.height) refuse('height', { code: 'file.frame-height-auto-size', values: { at } });
  if (grows.width) refuse('width', { code: 'file.frame-width-auto-size', values: { at } });
}

// Properties

interface ReadingSituation {
  readonly type: ObjectType;
  readonly format: ValueFormat;
  readonly reading: FormatReading | undefined;
}

/** How a property is read and written that memory holds in another form than files. */
interface PropertyForm {
  readonly read: (source: unknown, at: KeyPath, situation: ReadingSituation) => unknown;
  readonly write?: (model: never) => unknown;
}

const FORMS: Partial<Record<ObjectProperty, PropertyForm>> = {
  fill: { read: readFill, write: writtenFill },
  mediaTrim: { read: readMediaTrim },
  constraints: {
    read: (source, at, { type, reading }) => readConstraintList(type as ConstrainedType, source, at, reading),
    write: (constraints: readonly Constraint[]) => constraints.map(constraintSource),
  },
  enter: {
    read: (source, at, { reading }) => readTextMotion('enter', source, at, reading),
    write: (motion: EnterMotion) => writtenTextMotion('enter', motion),
  },
  exit: {
    read: (source, at, { reading }) => readTextMotion('exit', source, at, reading),
    write: (motion: ExitMotion) => writtenTextMotion('exit', motion),
  },
};

/** Most values differ from those of files in the spelling of their keys alone. */
function readPlainly(source: unknown, at: KeyPath, { format, reading }: ReadingSituation): unknown {
  const read = readFormatValue(format, source, at, reading);
  return typeof read === 'object' ? camelCaseKeys(read) : read;
}

function readFill(source: unknown, at: KeyPath, { format, reading }: ReadingSituation): unknown {
  if (isRecord(source) && !readsNewerMinor(reading)) fillFromSource(source, at); // refuses a spelling in clearer words
  return fillFromSource(readFormatValue(format, source, at, reading), at);
}

function writtenFill(fill: Fill): unknown {
  if (fill.type === 'none') return 'none';
  return fill.type === 'solid' ? fill.color : fill;
}

function readMediaTrim(source: unknown, at: KeyPath, situation: ReadingSituation): MediaTrim {
  const trim = readPlainly(source, at, situation) as MediaTrim;
  if (trim.end === undefined || trim.end > trim.start) return trim;
  throw placedRefusal(new TypeError(), { code: 'file.trim-end', values: { at } }, [...at, 'end']);
}

/** A value from memory in the spelling of files. It may be anything: the format of the key judges it. */
export function sourceOfEdit(key: string, value: unknown): unknown {
  return key === 'fill' && isRecord(value) ? writtenFill(value as Fill) : kebabCaseKeys(value);
}

function writtenKey(key: string, model: unknown, type: ObjectType, options: KeyOptions): unknown {
  const property = propertyOfSourceKey(key);
  if (!property) return model;
  if (saysNothing(property, model, type)) return null;
  const written = FORMS[property]?.write?.(model as never) ?? kebabCaseKeys(model);
  return typeof written === 'object' ? leanValue(objectKeyFormat(key, type, options), written) : written;
}

/** Whether the value is the same as none: a list by index or id that is empty, or a pose that undoes nothing. */
export function saysNothing(property: ObjectProperty, model: unknown, type: ObjectType): boolean {
  switch (property) {
    case 'seriesColors':
    case 'categoryColors':
    case 'constraints':
      return Array.isArray(model) && model.length === 0;
    case 'parentInverse':
      return takesFlatParentInverse(type) && isIdentityParentInverse(model as FlatParentInverse);
    default:
      return false;
  }
}
