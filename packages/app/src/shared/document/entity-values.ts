/**
 * The properties of an entity as a plain record: written into its sequence and read back.
 *
 * Whoever changes a property gives its whole new value. Only what differs is written, in the pieces that `key-kinds`
 * tells, so that two people who change different pieces of one property both keep their change.
 */
import { isPlainRecord, namedRecord, ownEntry, sameData, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { SharedArray, type SharedDocument, stateClock } from './crdt.ts';
import {
  definesRecord,
  isNeighbour,
  partOfField,
  placeOfEntry,
  placeOfProperty,
  type StoredUnit,
  UNPARTED,
} from './key-kinds.ts';
import { type Entity, type EntityMap, MADE, SEQUENCE, sequenceOf } from './layout.ts';
import { inKeyOrder, isOrderKey, orderKeysBetween, targetOrderKeys } from './order-keys.ts';
import {
  appendSequenceChange,
  cloneData,
  type KeyedEntry,
  liveValueOf,
  MARK,
  markOf,
  readPropertySequence,
  type Take,
} from './property-sequence.ts';

/** A property and its new value; absent, the property is removed. */
export type PropertyWrite = readonly [key: string, value: unknown];

/** Whether a value differs from the one that stands. */
export type IsChanged = (current: unknown, next: unknown) => boolean;

/** The properties of an entity. What can't be read is left out; nothing of it throws. */
export function readSequenceValues(entity: Entity): Record<string, unknown> {
  const values = namedRecord<unknown>();
  const sequence = sequenceOf(entity);
  if (!sequence) return values;
  for (const { unit, entries } of unitsOf(readPropertySequence(sequence, false).entries).values()) {
    for (const [key, value] of propertiesOf(unit, entries)) if (key !== MADE) values[key] = value;
  }
  return values;
}

export function readSequenceValue(entity: Entity, key: string): unknown {
  const sequence = sequenceOf(entity);
  if (!sequence) return undefined;
  const { unit } = placeOfProperty(key);
  if (unit.kind === 'plain') return liveValueOf(sequence, key);
  const held = unitsOf(readPropertySequence(sequence, false).entries).get(unit.key);
  return held && propertiesOf(unit, held.entries).find(([name]) => name === key)?.[1];
}

/** Fills the sequence of a new entity, which is a map or an empty sequence by itself. */
export function initSequenceValues(entity: Entity, record: PlainRecord): void {
  const entries = initialEntries(record, entity instanceof SharedArray || !isRootMap(entity)).map(({ key, value }) =>
    value === undefined ? [key] : [key, value],
  );
  if (entity instanceof SharedArray) {
    entity.push(entries);
    return;
  }
  const sequence = new SharedArray<unknown>();
  sequence.push(entries);
  entity.set(SEQUENCE, sequence);
}

function isRootMap(map: EntityMap): boolean {
  return map.doc !== null && map._item === null;
}

function initialEntries(record: PlainRecord, isMade: boolean): KeyedEntry[] {
  const units = new Map<string, { readonly unit: StoredUnit; readonly writes: PropertyWrite[] }>();
  for (const [key, value] of Object.entries(record)) {
    if (value === undefined || key === MADE) continue;
    const { unit } = placeOfProperty(key);
    const known = units.get(unit.key);
    if (known) known.writes.push([key, value]);
    else units.set(unit.key, { unit, writes: [[key, value]] });
  }
  const entries = [...units.values()].flatMap(({ unit, writes }) => {
    // Most are plain, and a new entity has nothing that they could supersede.
    if (unit.kind === 'plain') return [{ key: unit.key, value: cloneData(writes.at(-1)![1]) }];
    return planned(unit, [], writes, FIRST_MARK, true)?.appended ?? [];
  });
  return isMade ? [{ key: MADE, value: true }, ...entries] : entries;
}

/** Writes properties in one change. Where the entity belongs to a document, this runs inside a transaction. */
export function writeSequenceValues(
  entity: Entity,
  writes: Iterable<PropertyWrite>,
  isChanged: IsChanged = (current, next) => !sameData(current, next),
): void {
  // Nobody makes the settings anew, so whoever writes them mends them.
  if (!(entity instanceof SharedArray) && !sequenceOf(entity) && isRootMap(entity)) initSequenceValues(entity, {});
  const sequence = sequenceOf(entity);
  if (!sequence) throw new TypeError('Only an entity with a property sequence has properties');
  const read = readPropertySequence(sequence, false);
  const held = unitsOf(read.entries);
  const changes = new Map<string, { readonly unit: StoredUnit; readonly writes: Map<string, unknown> }>();
  for (const [key, value] of writes) {
    const { unit } = placeOfProperty(key);
    const known = changes.get(unit.key);
    if (known) known.writes.set(key, value);
    else changes.set(unit.key, { unit, writes: new Map([[key, value]]) });
  }

  const appended: KeyedEntry[] = [];
  const takes: Take[] = [];
  const mark = newMark(sequence.doc);
  for (const { unit, writes: unitWrites } of changes.values()) {
    const entries = held.get(unit.key)?.entries ?? [];
    const current = new Map(propertiesOf(unit, entries));
    const changed = [...unitWrites].filter(([key, value]) => isChanged(current.get(key), value));
    const plan = changed.length > 0 ? planned(unit, entries, changed, mark, false) : undefined;
    if (!plan) continue;
    appended.push(...plan.appended);
    takes.push(...plan.takes);
  }
  if (takes.length > 0) appendSequenceChange(read, { appended, takes });
}

export function writeSequenceValue(entity: Entity, key: string, value: unknown): void {
  writeSequenceValues(entity, [[key, value]]);
}

/** No two writers make the same mark, nor does one of them twice: what carries a mark raises the writer's clock. */
function newMark(doc: SharedDocument | null): string {
  return doc ? `${doc.clientID.toString(36)}-${stateClock(doc, doc.clientID).toString(36)}` : FIRST_MARK;
}

/** The mark of every record that came with its entity, the same in every copy that is built from the same files. */
const FIRST_MARK = '0';

// Units

interface HeldUnit {
  readonly unit: StoredUnit;
  readonly entries: KeyedEntry[];
}

function unitsOf(entries: readonly KeyedEntry[]): Map<string, HeldUnit> {
  const units = new Map<string, HeldUnit>();
  for (const entry of entries) {
    const { unit } = placeOfEntry(entry.key);
    const known = units.get(unit.key);
    if (known) known.entries.push(entry);
    else units.set(unit.key, { unit, entries: [entry] });
  }
  return units;
}

type Property = readonly [key: string, value: unknown];

/** The properties that the living entries of a unit give, each with a value. */
function propertiesOf(unit: StoredUnit, entries: readonly KeyedEntry[]): readonly Property[] {
  switch (unit.kind) {
    case 'plain': {
      const value = entries.at(-1)?.value;
      return value === undefined ? [] : [[unit.key, value]];
    }
    case 'group': {
      const members = entries.at(-1)?.value;
      return isPlainRecord(members) ? Object.entries(members).map(([name, value]) => [unit.scope + name, value]) : [];
    }
    case 'list': {
      const value = listOf(unit, entries);
      return value === undefined ? [] : [[unit.key, value]];
    }
    default:
      return partedProperties(unit, partedRecord(unit, entries).fields);
  }
}

interface Plan {
  readonly appended: readonly KeyedEntry[];
  readonly takes: readonly Take[];
}

/** The entries that bring a unit to its new values; none when nothing changes. */
function planned(
  unit: StoredUnit,
  entries: readonly KeyedEntry[],
  writes: readonly PropertyWrite[],
  mark: string,
  isNew: boolean,
): Plan | undefined {
  switch (unit.kind) {
    case 'plain':
      return wholeEntry(unit, entries, writes.at(-1)![1]);
    case 'group': {
      const members = namedRecord(propertiesOf(unit, entries).map(([key, value]) => [nameIn(unit, key), value]));
      for (const [key, value] of writes) {
        if (value === undefined) delete members[nameIn(unit, key)];
        else members[nameIn(unit, key)] = value;
      }
      return wholeEntry(unit, entries, Object.keys(members).length > 0 ? { ...members } : undefined);
    }
    case 'list':
      return listPlan(unit, entries, writes.at(-1)![1]);
    default:
      return partedPlan(unit, entries, writes, mark, isNew);
  }
}

function nameIn({ scope }: StoredUnit, key: string): string {
  return key.slice(scope.length);
}

/** One entry in the place of everything that the unit holds. */
function wholeEntry({ key }: StoredUnit, entries: readonly KeyedEntry[], value: unknown): Plan {
  const keys = new Set([key, ...entries.map((entry) => entry.key)]);
  return {
    appended: [value === undefined ? { key } : { key, value: cloneData(value) }],
    takes: Array.from(keys, (taken) => ({ key: taken })),
  };
}

// Records in parts

type Fields = Readonly<Record<string, unknown>>;

interface PartedRecord {
  /** None when the unit holds nothing, or was removed. */
  readonly fields: Fields | undefined;
  /** The mark of the whole; none while there are only parts. */
  readonly mark?: string;
  readonly isRemoved: boolean;
}

/**
 * The whole with the parts that were written against it. Each part carries the mark of its whole, so what somebody
 * changed of a record that was replaced at the same moment doesn't end in the new one.
 */
function partedRecord(unit: StoredUnit, entries: readonly KeyedEntry[]): PartedRecord {
  const whole = entries.findLast(({ key }) => key === unit.key);
  if (whole && !isPlainRecord(whole.value)) return { fields: undefined, isRemoved: true };
  const mark = markOf(whole?.value);
  const fields = namedRecord(whole ? fieldsIn(whole.value as PlainRecord) : []);
  let holdsParts = false;
  for (const { key, value } of entries) {
    if (key === unit.key || !isPlainRecord(value) || markOf(value) !== mark) continue;
    const part = key.slice(unit.key.length + 1);
    for (const field of Object.keys(fields)) if (partOfField(unit, field) === part) delete fields[field];
    for (const [field, fieldValue] of fieldsIn(value)) fields[field] = fieldValue;
    holdsParts = true;
  }
  const isHeld = whole !== undefined || holdsParts;
  return { fields: isHeld ? fields : undefined, ...(mark !== undefined && { mark }), isRemoved: false };
}

function fieldsIn(value: PlainRecord): [string, unknown][] {
  return Object.entries(value).filter(([field]) => field !== MARK);
}

/** The unit's own value and, for a frame, the properties that stand with it. */
function partedProperties(unit: StoredUnit, fields: Fields | undefined): readonly Property[] {
  if (!fields) return [];
  const own = Object.entries(fields).filter(([field]) => !isNeighbour(unit, field));
  const neighbours = Object.entries(fields).filter(([field]) => isNeighbour(unit, field));
  const value = Object.hasOwn(fields, UNPARTED) ? fields[UNPARTED] : Object.fromEntries(own);
  return [
    ...(own.length > 0 ? [[unit.key, value] as const] : []),
    ...neighbours.map(([field, each]) => [unit.scope + field, each] as const),
  ];
}

function partedPlan(
  unit: StoredUnit,
  entries: readonly KeyedEntry[],
  writes: readonly PropertyWrite[],
  mark: string,
  isNew: boolean,
): Plan | undefined {
  const held = partedRecord(unit, entries);
  const fields = held.fields ?? {};
  const next = namedRecord(Object.entries(fields));
  for (const [key, value] of writes) {
    if (key !== unit.key) setField(next, nameIn(unit, key), value);
    else {
      for (const field of Object.keys(next)) if (!isNeighbour(unit, field)) delete next[field];
      for (const [field, each] of ownFields(value)) next[field] = each;
    }
  }
  if (isNew) return wholeEntry(unit, entries, { [MARK]: mark, ...next });
  const changed = [...new Set([...Object.keys(fields), ...Object.keys(next)])].filter(
    (field) => !sameData(ownEntry(fields, field), ownEntry(next, field)),
  );
  if (changed.length === 0) return undefined;
  if (Object.keys(next).length === 0) return wholeEntry(unit, entries, undefined);

  const movesFrame =
    changed.some((field) => isNeighbour(unit, field)) && changed.some((field) => !isNeighbour(unit, field));
  if (held.isRemoved || movesFrame || changed.some(definesRecord)) {
    return wholeEntry(unit, entries, { [MARK]: mark, ...next });
  }
  const parts = new Set(changed.map((field) => partOfField(unit, field)));
  const marked = held.mark === undefined ? {} : { [MARK]: held.mark };
  return {
    appended: Array.from(parts, (part) => {
      const own = Object.entries(next).filter(([field]) => partOfField(unit, field) === part);
      return { key: `${unit.key}.${part}`, value: cloneData({ ...marked, ...Object.fromEntries(own) }) };
    }),
    takes: Array.from(parts, (part) => ({
      key: `${unit.key}.${part}`,
      ...(held.mark !== undefined && { mark: { mark: held.mark, isLoose: true } }),
    })),
  };
}

function setField(fields: Record<string, unknown>, field: string, value: unknown): void {
  if (value === undefined) delete fields[field];
  else fields[field] = value;
}

function ownFields(value: unknown): readonly Property[] {
  if (value === undefined) return [];
  return isPlainRecord(value) && Object.keys(value).length > 0 ? Object.entries(value) : [[UNPARTED, value]];
}

// Lists of items with ids

interface ListItem {
  readonly id: string;
  readonly order: string;
  readonly record: PlainRecord;
}

function itemsOf(unit: StoredUnit, entries: readonly KeyedEntry[]): ListItem[] {
  const items = new Map<string, ListItem>();
  for (const { key, value } of entries) {
    if (key === unit.key) continue;
    const id = key.slice(unit.key.length + 1);
    if (!isPlainRecord(value)) items.delete(id);
    else {
      const { order, ...record } = value;
      items.set(id, { id, order: typeof order === 'string' ? order : '', record });
    }
  }
  return inKeyOrder([...items.values()]);
}

/** A value that is no list, or an empty one, stands by itself until there are items. */
function listOf(unit: StoredUnit, entries: readonly KeyedEntry[]): unknown {
  const items = itemsOf(unit, entries);
  if (items.length > 0) return items.map(({ id, record }) => ({ id, ...record }));
  return entries.findLast(({ key }) => key === unit.key)?.value;
}

function listPlan(unit: StoredUnit, entries: readonly KeyedEntry[], value: unknown): Plan | undefined {
  const next = new Map<string, PlainRecord>();
  for (const item of Array.isArray(value) ? value : []) {
    if (!isPlainRecord(item) || typeof item.id !== 'string') continue;
    const { id, ...record } = item;
    next.set(id as string, record);
  }
  if (next.size === 0) return wholeEntry(unit, entries, value);

  const current = itemsOf(unit, entries);
  const held = new Map(current.map((item) => [item.id, item]));
  const ids = [...next.keys()];
  const keys = current.length > 0 ? targetOrderKeys(current, ids) : freshKeys(ids);
  const appended: KeyedEntry[] = [];
  for (const [id, record] of next) {
    const order = keys.get(id)!;
    const known = held.get(id);
    if (known?.order === order && isOrderKey(order) && sameData(known.record, record)) continue;
    appended.push({ key: `${unit.key}.${id}`, value: cloneData({ ...record, order }) });
  }
  for (const { id } of current) if (!next.has(id)) appended.push({ key: `${unit.key}.${id}` });
  const isOwnHeld = entries.some(({ key }) => key === unit.key);
  if (appended.length === 0 && !isOwnHeld) return undefined;
  return { appended, takes: [...appended.map(({ key }) => ({ key })), ...(isOwnHeld ? [{ key: unit.key }] : [])] };
}

function freshKeys(ids: readonly string[]): Map<string, string> {
  const keys = orderKeysBetween(ids.length);
  return new Map(ids.map((id, index) => [id, keys[index]!]));
}
