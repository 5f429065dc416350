/** The look of one object for others. Each takes as much of it as it can have. */
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import { kebabCaseKey } from '@velmora/core/base/text/keys';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { NO_CANONICAL_DEFAULT, objectPropertyDefault } from '@velmora/core/objects/catalogue/defaults';
import { hasProperty, type ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import { propertyValueFormat } from '@velmora/core/objects/catalogue/property-formats';
import { isPresentationSpaceObject, type ObjectType } from '@velmora/core/objects/object-types';
import { sourceOfEdit } from '@velmora/core/objects/records/read-object-key';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { fitsFormat } from '@velmora/core/values/read-value';
import { selectionPropertyEdits } from './selection-properties.ts';
import { WORD_LOOK } from './text-facts.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';

const STROKE = ['stroke', 'strokeWeight', 'strokeStyle', 'capStart', 'capEnd'] as const;
const LOOK = ['fill', ...STROKE, 'dropShadow', 'opacity', 'blendMode'] as const;

export interface CopiedStyle {
  /** The kind of the object that it was copied from. */
  readonly type: ObjectType;
  /** What the object doesn't have is null: others lose it, too. */
  readonly values: ReadonlyMap<ObjectProperty, unknown>;
  /** How the object looks where it has nothing: its own kind looks like that without a word, others don't. */
  readonly unsaid: ReadonlyMap<ObjectProperty, unknown>;
}

/** Nothing for objects that are only heard, or stand in space. */
export function copiedStyle(object: SlideObject): CopiedStyle | undefined {
  if (isPresentationSpaceObject(object)) return undefined;
  const record = object as unknown as PlainRecord;
  const properties = [...LOOK, 'textStyle' as const, ...WORD_LOOK].filter((property) =>
    hasProperty(object.type, property),
  );
  if (!properties.some((property) => property !== 'opacity')) return undefined;
  const unsaid = properties.flatMap((property) => {
    const value = record[property] === undefined ? objectPropertyDefault(object, property) : NO_CANONICAL_DEFAULT;
    return value === NO_CANONICAL_DEFAULT ? [] : [[property, value] as const];
  });
  return {
    type: object.type,
    values: new Map(properties.map((property) => [property, record[property] ?? null])),
    unsaid: new Map(unsaid),
  };
}

/** Groups give it to everything in them. Null when nothing that is selected could take anything. */
export function styleOperation(
  slide: Pick<ResolvedSlide, 'id' | 'objects' | 'provenance'>,
  objectIds: readonly string[],
  style: CopiedStyle,
): OperationRecord | null {
  const hierarchy = slideHierarchy(slide);
  const objects = hierarchy.expand(objectIds).filter(({ type }) => type !== 'group');
  return joinOperations(
    objects.flatMap(({ id, type }) => {
      const edits = Array.from(style.values, ([property, value]) => ({
        property,
        value: type === style.type ? value : (value ?? style.unsaid.get(property) ?? null),
      }));
      return (
        selectionPropertyEdits(
          slide,
          [id],
          edits.filter((edit) => takes(type, edit, style.type)),
        ) ?? []
      );
    }),
  );
}

/** Kinds differ in what a property may hold: an icon has no thick lines, a table no gradient for its words. */
function takes(type: ObjectType, { property, value }: PropertyValue, from: ObjectType): boolean {
  if (!hasProperty(type, property) || isPresentationSpaceObject({ type })) return false;
  const format = propertyValueFormat(property, type);
  // Texts measure their shadows by their letters: 8 would be pixels there and eight letters here.
  if (property === 'dropShadow' && value !== null && format !== propertyValueFormat(property, from)) return false;
  return value === null || !format || fitsFormat(format, sourceOfEdit(kebabCaseKey(property), value));
}

interface PropertyValue {
  readonly property: ObjectProperty;
  readonly value: unknown;
}
