/**
 * One property as a row sees it, over everything that is selected, and the ways to change it. This is all that a row of
 * its own kind needs; the ready ones stand in `selection-rows.tsx` and `object-rows.tsx`.
 */
import { ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import { OBJECT_PROPERTY_DESCRIPTORS, type ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import { draws } from '@velmora/core/objects/catalogue/property-formats';
import type { ObjectType } from '@velmora/core/objects/object-types';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { useContext, useMemo, useState } from 'react';
import type { CommitAnswer } from '../../../kit/control-props.ts';
import { type RowControl, RowAnimationsContext } from '../../controls/animated-row.tsx';
import type { ValueUpdate } from '../frame/change-entries.ts';
import { type EditOptions, useInspector } from '../frame/context.ts';
import { fallbackValue, isAuthored, shownValue } from '../../plans/object-values.ts';
import { NOT_SHOWN, type RowFacts, useRowFact, useRowFactsNow } from '../moment/row-facts.ts';

export interface PropertyReading<Value = unknown> {
  /** The selected objects that have the property: how many, and of which kinds. */
  readonly count: number;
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
 * The objects that a row writes to. Rows that show the same for the next selection aren't drawn again, so this is asked
 * only when something is written.
 */
export type RowObjects = () => readonly string[];

interface PropertyOptions {
  /** Only of those selected objects that draw this one, too. */
  readonly beside?: ObjectProperty | undefined;
  /** Reads one value inside the property's record, by its path: `anchorPoint.x` of a repeater. */
  readonly part?: string | undefined;
}

export interface PropertyRow<Value> extends PropertyReading<Value> {
  readonly ids: RowObjects;
  readonly control: RowControl;
}

export function useProperty<Value = unknown>(
  property: ObjectProperty,
  { beside, part }: PropertyOptions = {},
): PropertyRow<Value> {
  const animations = useContext(RowAnimationsContext);
  const now = useRowFactsNow();
  // A control that somebody uses keeps the objects that it was taken up for.
  const [{ place, held }, setControl] = useState<{ readonly place: number; readonly held: readonly string[] | null }>({
    place: 0,
    held: null,
  });
  const { selected, ...reading } = useRowFact((facts) => {
    const shown = drawnBy(facts, property, beside);
    const read = readProperty(facts, shown, property, part);
    return read === NOT_SHOWN ? read : { ...read, selected: held && idsOf(shown) };
  });
  if (held && !sameData(held, selected)) setControl({ place: place + 1, held: null });
  const ids = useMemo(
    () => (held ? () => held : () => idsOf(drawnBy(now(), property, beside))),
    [held, now, property, beside],
  );
  const authored = reading.authored && animations.takesReset(property, part);
  const control = { place, use: () => held ?? setControl({ place, held: ids() }) };
  return { ...(reading as PropertyReading<Value>), authored, ids, control };
}

const idsOf = (objects: readonly SlideObject[]) => objects.map(({ id }) => id);

const drawnBy = ({ objects }: RowFacts, property: ObjectProperty, beside = property): readonly SlideObject[] =>
  objects.filter(({ type }) => draws(type, property) && draws(type, beside));

function readProperty(
  { slide, style }: RowFacts,
  shown: readonly SlideObject[],
  property: ObjectProperty,
  part?: string,
): PropertyReading | typeof NOT_SHOWN {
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
    count: shown.length,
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

export function useRowEdits(property: ObjectProperty, ids: RowObjects | readonly string[]): RowEdits {
  const inspector = useInspector();
  return useMemo(() => {
    const objects = typeof ids === 'function' ? ids : () => ids;
    const reset = (part?: string) =>
      inspector.onUpdate(objects(), [{ property, reset: true, ...(part !== undefined && { part }) }]);
    return {
      set: (value, options) =>
        value === null || value === undefined ? reset() : inspector.onUpdate(objects(), [{ property, value }], options),
      update: (update, options) => inspector.onUpdate(objects(), [{ property, value: update }], options),
      reset,
      clear: () => inspector.onUpdate(objects(), [{ property, clear: true }]),
      preview: (value) => inspector.onStylePreview({ objectIds: objects(), property, value }),
    };
  }, [inspector, property, ids]);
}
