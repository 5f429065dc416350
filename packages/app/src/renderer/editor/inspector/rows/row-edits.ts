/**
 * One property as a row sees it, over everything that is selected, and the ways to change it. This is all that a row of
 * its own kind needs; the ready ones stand in `selection-rows.tsx` and `object-rows.tsx`.
 */
import { ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import { OBJECT_PROPERTY_DESCRIPTORS, type ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import { draws } from '@velmora/core/objects/catalogue/property-formats';
import type { ObjectType } from '@velmora/core/objects/object-types';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { useContext, useMemo } from 'react';
import type { CommitAnswer } from '../../../kit/control-props.ts';
import { RowAnimationsContext } from '../../controls/animated-row.tsx';
import type { ValueUpdate } from '../frame/change-entries.ts';
import { type EditOptions, useInspector } from '../frame/context.ts';
import { fallbackValue, isAuthored, shownValue } from '../../plans/object-values.ts';
import { NOT_SHOWN, type RowFacts, useRowFact } from '../moment/row-facts.ts';

export interface PropertyReading<Value = unknown> {
  /** For the row's control, so that half a typed value never lands on the next selection. */
  readonly key: string;
  /** The selected objects that have the property. */
  readonly ids: readonly string[];
  readonly types: readonly ObjectType[];
  /** What they all show: their own value, else what they inherit, else the default. */
  readonly value: Value | undefined;
  /** They show several values; `value` is then absent. */
  readonly mixed: boolean;
  /** What a reset brings back, where that is one value for all. */
  readonly fallback: Value | undefined;
  /** Some of them set the property, so there is something to reset, and it can be done where their author edits. */
  readonly authored: boolean;
  /** A reset goes back to the theme rather than to a default. */
  readonly inherits: boolean;
  /** Some of them are nothing without a value of their own, so it can't be taken away. */
  readonly needed: boolean;
}

/**
 * @param ids of some objects, instead of the whole selection
 * @param part reads one value inside the property's record, by its path: `anchorPoint.x` of a repeater
 */
export function useProperty<Value = unknown>(
  property: ObjectProperty,
  { ids, part }: { readonly ids?: readonly string[] | undefined; readonly part?: string | undefined } = {},
): PropertyReading<Value> {
  const animations = useContext(RowAnimationsContext);
  const reading = useRowFact((facts) => readProperty(facts, property, ids, part)) as PropertyReading<Value>;
  return reading.authored && !animations.takesReset(property, part) ? { ...reading, authored: false } : reading;
}

function readProperty(
  { slide, objects, style }: RowFacts,
  property: ObjectProperty,
  ids?: readonly string[],
  part?: string,
): PropertyReading | typeof NOT_SHOWN {
  const shown = objects.filter(({ id, type }) => draws(type, property) && (!ids || ids.includes(id)));
  const [first] = shown;
  if (!first || !slide) return NOT_SHOWN;
  const { provenance } = slide;
  const isInherited = ({ id }: SlideObject) => ownEntry(provenance.objects, id)?.inherited !== undefined;
  const fallbackOf = (object: SlideObject): unknown => partOf(fallbackValue(object, property, style, provenance), part);
  const fallbacks = common(shown, fallbackOf);
  const values = common(shown, (object) => {
    return partOf(shownValue(object, property, style), part);
  });
  return {
    key: `${shown.map(({ id }) => id).join(':')} ${property}`,
    ids: shown.map(({ id }) => id),
    types: [...new Set(shown.map(({ type }) => type))],
    value: values.value,
    mixed: values.mixed,
    fallback: fallbacks.value,
    authored: shown.some((object) => isAuthored(object, property, provenance)),
    inherits: isInherited(first),
    needed: shown.some((object) => needs(object, property) && !isInherited(object)),
  };
}

function needs(object: SlideObject, property: ObjectProperty): boolean {
  const { required = [] } = OBJECT_PROPERTY_DESCRIPTORS[property];
  return required === true || (object.type === 'light' && required.includes(object.lightType));
}

function common(
  objects: readonly SlideObject[],
  read: (object: SlideObject) => unknown,
): { readonly value: unknown; readonly mixed: boolean } {
  const value = read(objects[0]!);
  const mixed = objects.some((object, index) => index > 0 && !sameData(read(object), value));
  return { value: mixed ? undefined : value, mixed };
}

export function partOf(value: unknown, part: string | undefined): unknown {
  if (part === undefined) return value;
  return part.split('.').reduce<unknown>((record, key) => ownEntry(record as Record<string, unknown>, key), value);
}

export interface RowEdits {
  /** Null gives the value back, like `reset`. */
  readonly set: (value: unknown, options?: EditOptions) => CommitAnswer;
  /** Changes what each object shows when the edit's turn comes. */
  readonly update: (update: ValueUpdate, options?: EditOptions) => CommitAnswer;
  readonly reset: (part?: string) => CommitAnswer;
  /** "None", "Off", "Remove": no value, whatever the layout says. */
  readonly clear: () => CommitAnswer;
  /** Shows a value on the canvas; it may be a `ValueUpdate`. Null ends that. */
  readonly preview: (value: unknown) => void;
}

export function useRowEdits(property: ObjectProperty, ids: readonly string[]): RowEdits {
  const inspector = useInspector();
  return useMemo(() => {
    const reset = (part?: string) =>
      inspector.onUpdate(ids, [{ property, reset: true, ...(part !== undefined && { part }) }]);
    return {
      set: (value, options) =>
        value === null || value === undefined ? reset() : inspector.onUpdate(ids, [{ property, value }], options),
      update: (update, options) => inspector.onUpdate(ids, [{ property, value: update }], options),
      reset,
      clear: () => inspector.onUpdate(ids, [{ property, clear: true }]),
      preview: (value) => inspector.onStylePreview({ objectIds: ids, property, value }),
    };
  }, [inspector, property, ids]);
}
