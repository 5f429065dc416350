/**
 * What entities say, wherever it stands: in their own sequence, or with the rows and columns of a table.
 *
 * `entity-values` knows the sequence alone. Whoever reads or changes objects and slides goes through here.
 */
import { namedRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { SharedArray, type SharedDocument, type SharedElement, type SharedType, type Transaction } from './crdt.ts';
import { elementContextOf, type ElementRecord, slideIdOf } from './element-registry.ts';
import { type PropertyWrite, readSequenceValue, readSequenceValues, writeSequenceValues } from './entity-values.ts';
import type { Entity } from './layout.ts';
import {
  readTrackLists,
  routeThemedFillWrites,
  themedFillOverrides,
  trackListsOf,
  writeTrackList,
} from './tables/track-lists.ts';

export function readProperties(entity: Entity): Record<string, unknown> {
  const own = readSequenceValues(entity);
  if (!(entity instanceof SharedArray)) {
    if (slideIdOf(entity) === undefined) return own;
    const filled = Object.entries(themedFillOverrides(entity));
    return filled.length === 0 ? own : namedRecord([...filled, ...Object.entries(own)]);
  }
  const grid = trackListsOf(own.type).length > 0 ? gridOf(entity) : undefined;
  return grid ? namedRecord([...Object.entries(readTrackLists(grid, own.type)), ...Object.entries(own)]) : own;
}

const known = new WeakMap<SharedDocument, WeakMap<SharedType, Record<string, unknown>>>();

/**
 * The same between two transactions: the very same record until somebody changes the entity, so that whatever was made
 * of it is still right.
 */
export function readKnownProperties(entity: Entity): Readonly<Record<string, unknown>> {
  // What a table says stands in many places, and so does what a slide says of tables.
  if (!(entity instanceof SharedArray) || entity.doc === null) return readProperties(entity);
  let ofDocument = known.get(entity.doc);
  if (!ofDocument) {
    const values = new WeakMap<SharedType, Record<string, unknown>>();
    known.set(entity.doc, (ofDocument = values));
    entity.doc.on('beforeObserverCalls', ({ changed }: Transaction) => {
      for (const type of changed.keys()) values.delete(type);
    });
  }
  let values = ofDocument.get(entity);
  if (!values) {
    values = readProperties(entity);
    if (trackListsOf(values.type).length === 0) ofDocument.set(entity, values);
  }
  return values;
}

/** Runs inside a transaction. */
export function writeProperties(entity: Entity, writes: Iterable<PropertyWrite>): void {
  if (entity instanceof SharedArray) writeSequenceValues(entity, withoutTrackLists(entity, writes));
  else if (slideIdOf(entity) === undefined) writeSequenceValues(entity, writes);
  else writeSequenceValues(entity, routeThemedFillWrites(entity, writes));
}

/** Writes the lists of a table to its tracks, and gives what the object itself holds. */
function withoutTrackLists(record: ElementRecord, writes: Iterable<PropertyWrite>): PropertyWrite[] {
  const given = [...writes];
  const type = given.findLast(([key]) => key === 'type')?.[1] ?? readSequenceValue(record, 'type');
  const lists = trackListsOf(type).filter(({ key }) => given.some(([written]) => written === key));
  const grid = lists.length > 0 ? gridOf(record) : undefined;
  if (!grid) return given;
  return given.flatMap(([key, value]): PropertyWrite[] => {
    const list = lists.find((each) => each.key === key);
    if (!list) return [[key, value]];
    writeTrackList(grid, list, value);
    // What an older state of the object says itself would come before the table's own.
    return readSequenceValue(record, key) === undefined ? [] : [[key, undefined]];
  });
}

/** The table of an own object, once it has one. */
function gridOf(record: ElementRecord): SharedElement | undefined {
  const registry = elementContextOf(record)?.registry;
  if (!registry || registry.elementOf(record)?.inc.kind !== 'own') return undefined;
  return registry.isFilled(record, 'grid') ? registry.grid(record) : undefined;
}

/** The values of a new object apart: its own, and those that its table takes once it has words. */
export function splitTrackLists(values: PlainRecord): {
  readonly own: Record<string, unknown>;
  readonly lists: readonly PropertyWrite[];
} {
  const keys = new Set(trackListsOf(values.type).map(({ key }) => key));
  const entries = Object.entries(values);
  return {
    own: namedRecord(entries.filter(([key]) => !keys.has(key))),
    lists: entries.filter(([key]) => keys.has(key)),
  };
}
