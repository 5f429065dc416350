/**
 * What rows say of a change, and the operation that it becomes. Rows speak of properties; which of the selected objects
 * have them, and what stands in a record when the edit's turn comes, is found out here.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { groupedBy } from '@velmora/core/base/data/lists';
import {
  batchMembers,
  joinOperations,
  type ObjectPropertyChange,
  type OperationRecord,
} from '@velmora/core/edits/operations';
import { descriptorDefault } from '@velmora/core/objects/catalogue/defaults';
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import { draws } from '@velmora/core/objects/catalogue/property-formats';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { type PropertyEdit, selectionPropertyEdits } from '../../plans/selection-properties.ts';
import { shownValue, type StyleContext } from '../../plans/object-values.ts';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';

/**
 * Makes the new value of the one that an object shows when the edit's turn comes: for changes of one part of a record.
 * Null gives the value back, `undefined` leaves it as it is.
 */
export type ValueUpdate = (shown: unknown, object: SlideObject) => unknown;

export type ChangeEntry =
  /** `value` may be a `ValueUpdate`. */
  | { readonly property: ObjectProperty; readonly value: unknown }
  /** No value at all, whatever the layout says: "None", "Off", "Remove". */
  | { readonly property: ObjectProperty; readonly clear: true }
  /** Back to what the layout, the text style or the default gives; of some records one part alone. */
  | { readonly property: ObjectProperty; readonly reset: true; readonly part?: string };

/** Null when none of the objects has the properties, or all are locked. */
export function changesOperation(
  slide: ResolvedSlide,
  objectIds: readonly string[],
  entries: readonly ChangeEntry[],
  style: StyleContext,
): OperationRecord | null {
  const hierarchy = slideHierarchy(slide);
  const objects = objectIds.flatMap((id) => hierarchy.get(id) ?? []);
  // Of a selection of several kinds some may lack a property: the others change all the same.
  const byTypes = groupedBy(objects, ({ type }) =>
    entries.map(({ property }) => (draws(type, property) ? 'x' : '-')).join(''),
  );
  const operation = joinOperations(
    Array.from(byTypes, ([taken, group]) => {
      const edits = entries.filter((_, index) => taken[index] === 'x').map(editOf);
      return selectionPropertyEdits(
        slide,
        group.map(({ id }) => id),
        edits,
      );
    }).filter((each) => each !== null),
  );
  if (!operation) return null;
  const updated = batchMembers(operation).flatMap((member): OperationRecord[] => {
    if (member.type !== 'updateObjectProperties') return [member];
    const object = hierarchy.get(member.objectId)!;
    const shown = (property: ObjectProperty): unknown => shownValue(object, property, style);
    const changes = member.changes.flatMap((change) => updatedChange(change, object, shown));
    return changes.length === 0 ? [] : [{ ...member, changes: withVisibleLine(changes, shown, slide) }];
  });
  return joinOperations(updated);
}

function editOf(entry: ChangeEntry): PropertyEdit {
  const { property } = entry;
  if ('reset' in entry) return entry;
  return { property, value: 'clear' in entry ? null : (entry.value ?? null) };
}

/** Updates travel as values until it is known which object they are for. */
function updatedChange(
  change: ObjectPropertyChange,
  object: SlideObject,
  shown: (property: ObjectProperty) => unknown,
): ObjectPropertyChange[] {
  const { property, value } = change;
  if (typeof value !== 'function') return [change];
  const before = shown(property);
  const next = (value as ValueUpdate)(before, object);
  return next === undefined || sameData(next, before) ? [] : [{ property, value: next }];
}

/** A line that gets a style is meant to be seen: without a weight it takes that of a new one. */
function withVisibleLine(
  changes: readonly ObjectPropertyChange[],
  shown: (property: ObjectProperty) => unknown,
  { defaultScale }: ResolvedSlide,
): readonly ObjectPropertyChange[] {
  const isStyled = changes.some(({ property, value }) => property === 'strokeStyle' && value !== null);
  const isWeighed = changes.some(({ property }) => property === 'strokeWeight');
  if (!isStyled || isWeighed || shown('strokeWeight') !== 0) return changes;
  return [...changes, { property: 'strokeWeight', value: descriptorDefault('path', 'strokeWeight', defaultScale) }];
}
