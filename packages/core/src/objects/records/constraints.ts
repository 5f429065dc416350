/**
 * Constraints: what holds the camera or a model to other objects, or to its own volume.
 *
 * In memory a constraint has every part of its kind. Files leave out what goes without saying.
 */
import { isRecord, type PlainRecord } from '../../base/data/plain-data.ts';
import { camelCaseKeys, kebabCaseKeys } from '../../base/text/keys.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { placedRefusal } from '../../messages/author-message.ts';
import type { FormatReading } from '../../values/format-reading.ts';
import { readFormatValue } from '../../values/read-value.ts';
import { CONSTRAINT_DEFAULTS } from '../catalogue/camera.ts';
import { leanValue } from '../catalogue/lean-values.ts';
import { propertyValueFormat } from '../catalogue/property-formats.ts';
import type { ObjectOf } from './object-record.ts';
import type { Constraint } from './property-values.ts';

/** The kinds of object that can be held. */
export type ConstrainedType = ObjectOf<'camera' | 'model'>['type'];

export function readConstraintList(
  type: ConstrainedType,
  value: unknown,
  at: KeyPath,
  reading?: FormatReading,
): readonly Constraint[] {
  if (!Array.isArray(value)) {
    throw placedRefusal(new TypeError(), { code: 'file.constraint-list', values: { at } }, at);
  }
  const constraints = camelCaseKeys(readFormatValue(formatOf(type), value, at, reading)) as Constraint[];
  refuseRepeatedId(constraints, value, at);
  return constraints;
}

/** The constraint as files hold it. */
export function constraintSource(constraint: Constraint): PlainRecord {
  const followsAllAxes =
    constraint.type === 'position' && constraint.axes.length === CONSTRAINT_DEFAULTS.axes.length
      ? { axes: CONSTRAINT_DEFAULTS.axes } // in whatever order they were listed
      : undefined;
  const [source] = leanValue(formatOf('model'), [kebabCaseKeys({ ...constraint, ...followsAllAxes })]) as PlainRecord[];
  return source!;
}

/** The format for models knows every kind of constraint, the one for the camera only its own. */
function formatOf(type: ConstrainedType) {
  return propertyValueFormat('constraints', type)!;
}

/** Each constraint is animated under its id. */
function refuseRepeatedId(constraints: readonly Constraint[], source: readonly unknown[], at: KeyPath): void {
  const seen = new Set<string>();
  const id = constraints.find((each) => seen.has(each.id) || !seen.add(each.id))?.id;
  if (id === undefined) return;
  const sourceIds = source.map((item) => (isRecord(item) ? item.id : undefined)); // a newer file has more than was read
  const place = [...at, sourceIds.indexOf(id, sourceIds.indexOf(id) + 1), 'id'];
  throw placedRefusal(new TypeError(), { code: 'file.constraint-repeated', values: { at: place, id } }, place);
}
