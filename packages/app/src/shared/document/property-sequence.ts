/**
 * The list in which an entity of the shared document keeps its properties.
 *
 * Nothing in it is ever edited. A change appends entries and says which older ones they supersede: those of this
 * writer are deleted, and those of others are hidden up to the clock that this writer has seen. So what somebody else
 * wrote at the same moment stays, every copy sees the same living entries, and the last of a key is its value.
 */
import { appendTo, groupedBy } from '@velmora/core/base/data/lists';
import { isPlainRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import {
  BUILD_WRITER,
  firstItemOf,
  plainValuesOf,
  type SharedArray,
  stateClock,
  valuesBeforeAttaching,
} from './crdt.ts';

export type PropertySequence = SharedArray<unknown>;

/** Pairs of a writer and the clock below which its entries are superseded, in one flat list. */
export type WriterBounds = readonly number[];

/**
 * What an entry supersedes beside the entries of its own key: a key (an empty one is the entry's own), bounds, and for
 * the parts of a marked value their mark and whether parts without a mark are meant too.
 */
export type TakeItem =
  | readonly [key: string, bounds: WriterBounds]
  | readonly [key: string, bounds: WriterBounds, mark: string, isLoose?: true];

export interface SequenceEntry {
  /** None when the entry does nothing but supersede others. */
  readonly key?: string | undefined;
  /** None when the entry removes its key. */
  readonly value?: unknown;
  /** The build's entries are superseded: all of the key, or those of the value's mark strictly (0) or loosely (1). */
  readonly buildTake?: true | 0 | 1 | undefined;
  readonly ownTakes?: WriterBounds | undefined;
  readonly bounds?: readonly TakeItem[] | undefined;
  /** Who wrote the entry, where that isn't the writer of its item. */
  readonly stamp?: readonly [client: number, clock: number] | undefined;
}

export interface KeyedEntry extends SequenceEntry {
  readonly key: string;
}

/** What a change supersedes: every entry of a key, or only those that carry a mark. */
export interface Take {
  readonly key: string;
  readonly mark?: TakenMark;
}

export interface TakenMark {
  readonly mark: string;
  /** Whether entries that carry no mark are meant as well. */
  readonly isLoose: boolean;
}

export interface SequenceChange {
  readonly appended: readonly KeyedEntry[];
  readonly takes: readonly Take[];
  /**
   * Deletes also what others wrote. Once that was undone and redone it has another writer, whom the bounds of this change
   * don't name: redone, it would find nothing to supersede.
   */
  readonly erases?: true;
}

export interface ReadSequence {
  readonly sequence: PropertySequence;
  /** Every element in order; one that can't be read is absent. */
  readonly elements: readonly (SequenceEntry | undefined)[];
  /** Writer and clock of each element, in one flat list. */
  readonly ids: readonly number[];
  /** The entries that stand. */
  readonly entries: readonly KeyedEntry[];
  /** Where each living entry stands among the elements; absent when all are alive. */
  readonly at?: readonly number[];
}

/** The field of a value under which it carries its mark. */
export const MARK = '@';

export function markOf(value: unknown): string | undefined {
  if (!isPlainRecord(value) || !Object.hasOwn(value, MARK)) return undefined;
  const mark = value[MARK];
  return typeof mark === 'string' ? mark : undefined;
}

function takeCovers({ key, mark }: Take, entry: SequenceEntry): boolean {
  if (key !== entry.key) return false;
  return mark === undefined || markCovers(mark, entry.value);
}

function markCovers({ mark, isLoose }: TakenMark, value: unknown): boolean {
  if (!isPlainRecord(value)) return false;
  const carried = markOf(value);
  return carried === mark || (isLoose && carried === undefined);
}

/** Stored, an entry is a list of at most six slots without empty ones at its end. */
function storedEntry({ key, value, buildTake, ownTakes, bounds, stamp }: SequenceEntry): unknown[] {
  const slots = [key, value, buildTake, ownTakes, bounds, stamp];
  while (slots.at(-1) === undefined) slots.pop();
  return slots;
}

export function readSequenceEntry(element: unknown): SequenceEntry | undefined {
  if (!Array.isArray(element) || element.length === 0 || element.length > 6 || element.at(-1) === undefined) return;
  const [key, value, buildTake, ownTakes, bounds, stamp] = element as readonly unknown[];
  if (key === undefined) {
    if (value !== undefined || buildTake !== undefined || ownTakes !== undefined || bounds === undefined) return;
  } else if (typeof key !== 'string' || key === '') return;

  const isMarkTake = (buildTake === 0 || buildTake === 1) && isPlainRecord(value);
  if (buildTake !== undefined && buildTake !== true && !isMarkTake) return;
  if (ownTakes !== undefined && !isWriterBounds(ownTakes)) return;
  if (bounds !== undefined && !isTakeList(bounds, key !== undefined)) return;
  if (stamp !== undefined && !(Array.isArray(stamp) && stamp.length === 2 && stamp.every(isCount))) return;
  // All entries have the same fields: documents hold so many of them that it shows.
  return {
    key,
    value,
    buildTake: buildTake as SequenceEntry['buildTake'],
    ownTakes,
    bounds,
    stamp: stamp as SequenceEntry['stamp'],
  };
}

function isCount(value: unknown): boolean {
  return Number.isSafeInteger(value) && (value as number) >= 0;
}

function isWriterBounds(value: unknown): value is WriterBounds {
  return Array.isArray(value) && value.length > 0 && value.length % 2 === 0 && value.every(isCount);
}

function isTakeList(value: unknown, mayNameOwnKey: boolean): value is readonly TakeItem[] {
  if (!Array.isArray(value) || value.length === 0) return false;
  return value.every((item: unknown) => {
    if (!Array.isArray(item) || item.length < 2 || item.length > 4) return false;
    const [key, bounds, mark, isLoose] = item as readonly unknown[];
    if (typeof key !== 'string' || (key === '' && !mayNameOwnKey) || !isWriterBounds(bounds)) return false;
    return item.length === 2 || (typeof mark === 'string' && (item.length === 3 || isLoose === true));
  });
}

/** @param isStrict whether an element that can't be read throws; else it counts as one that says nothing */
export function readPropertySequence(sequence: PropertySequence, isStrict = true): ReadSequence {
  const elements: (SequenceEntry | undefined)[] = [];
  const ids: number[] = [];
  let allLive = true;
  const add = (element: unknown, client: number, clock: number): void => {
    const entry = readSequenceEntry(element);
    if (entry?.key === undefined || holdsTakes(entry)) allLive = false;
    if (isStrict && entry === undefined) {
      throw new TypeError(
        'Shared property sequence entries must hold a key, an optional value, a stamp and bounds, or bounds alone',
      );
    }
    elements.push(entry);
    ids.push(client, clock);
  };
  if (sequence.doc === null) for (const element of valuesBeforeAttaching(sequence)) add(element, 0, 0);
  for (let item = firstItemOf(sequence); item; item = item.right) {
    if (item.deleted || !item.countable) continue;
    const values = plainValuesOf(item);
    for (let offset = 0; offset < item.length; offset++) add(values?.[offset], item.id.client, item.id.clock + offset);
  }

  if (allLive) return { sequence, elements, ids, entries: elements as KeyedEntry[] };
  const at = livingAmong(elements, ids);
  return { sequence, elements, ids, entries: at.map((index) => elements[index] as KeyedEntry), at };
}

function holdsTakes(entry: SequenceEntry): boolean {
  return entry.ownTakes !== undefined || entry.buildTake !== undefined || entry.bounds !== undefined;
}

function livingAmong(elements: readonly (SequenceEntry | undefined)[], ids: readonly number[]): number[] {
  const takes = new PropertySequenceTakes();
  for (const entry of elements) if (entry) takes.addAll(entry);
  return elements.flatMap((entry, index) => {
    if (entry?.key === undefined) return [];
    const [client, clock] = entry.stamp ?? [ids[2 * index]!, ids[2 * index + 1]!];
    return takes.hides(entry, client, clock) ? [] : [index];
  });
}

/** The value of the last living entry of a key. */
export function liveValueOf(sequence: PropertySequence, key: string): unknown {
  if (sequence.doc === null) return liveEntriesOf(sequence, new Set([key])).at(-1)?.value;
  let value: unknown;
  for (let item = firstItemOf(sequence); item; item = item.right) {
    if (item.deleted) continue;
    for (const element of plainValuesOf(item) ?? []) {
      if (!Array.isArray(element)) continue;
      // Most sequences hold nothing that supersedes anything.
      if (element.length > 2) return liveEntriesOf(sequence, new Set([key])).at(-1)?.value;
      if (element[0] === key && (element.length === 1 || element[1] !== undefined)) value = element[1];
    }
  }
  return value;
}

/** The living entries of some keys, without reading those that have nothing to do with them. */
export function liveEntriesOf(sequence: PropertySequence, keys: ReadonlySet<string>): KeyedEntry[] {
  const takes = new PropertySequenceTakes(keys);
  const found: { readonly entry: KeyedEntry; readonly client: number; readonly clock: number }[] = [];
  const consider = (element: unknown, client: number, clock: number): void => {
    if (!Array.isArray(element) || !(keys.has(element[0] as string) || element[4] !== undefined)) return;
    const entry = readSequenceEntry(element);
    if (!entry) return;
    takes.addAll(entry);
    if (entry.key === undefined || !keys.has(entry.key)) return;
    const [writer, written] = entry.stamp ?? [client, clock];
    found.push({ entry: entry as KeyedEntry, client: writer, clock: written });
  };
  if (sequence.doc === null) for (const element of valuesBeforeAttaching(sequence)) consider(element, 0, 0);
  for (let item = firstItemOf(sequence); item; item = item.right) {
    if (item.deleted) continue;
    plainValuesOf(item)?.forEach((element, offset) => consider(element, item.id.client, item.id.clock + offset));
  }
  return found.filter(({ entry, client, clock }) => !takes.hides(entry, client, clock)).map(({ entry }) => entry);
}

/** Everything that the entries of a sequence supersede, or only what concerns some keys. */
class PropertySequenceTakes {
  readonly #only: ReadonlySet<string> | undefined;
  readonly #whole = new Map<string, Map<number, number>>();
  readonly #marked = new Map<string, { readonly mark: TakenMark; readonly bounds: Map<number, number> }[]>();

  constructor(only?: ReadonlySet<string>) {
    this.#only = only;
  }

  addAll(entry: SequenceEntry): void {
    for (const [take, bounds] of takesHeldBy(entry)) {
      if (this.#only && !this.#only.has(take.key)) continue;
      if (take.mark) appendTo(this.#marked, take.key, { mark: take.mark, bounds: raised(new Map(), bounds) });
      else this.#whole.set(take.key, raised(this.#whole.get(take.key) ?? new Map(), bounds));
    }
  }

  /** Whether the entry is superseded, taken as written by this writer at this clock. */
  hides(entry: SequenceEntry, client: number, clock: number): boolean {
    if (entry.key === undefined) return false;
    const reaches = (bounds: ReadonlyMap<number, number> | undefined): boolean => (bounds?.get(client) ?? -1) > clock;
    if (reaches(this.#whole.get(entry.key))) return true;
    const marked = this.#marked.get(entry.key);
    return marked !== undefined && marked.some(({ mark, bounds }) => reaches(bounds) && markCovers(mark, entry.value));
  }
}

/** A bound for the build covers all that it wrote, since the same files give the same items in every copy. */
function raised(bounds: Map<number, number>, added: WriterBounds): Map<number, number> {
  for (let index = 0; index < added.length; index += 2) {
    const client = added[index]!;
    const bound = client === BUILD_WRITER ? Infinity : added[index + 1]!;
    if (bound > (bounds.get(client) ?? -1)) bounds.set(client, bound);
  }
  return bounds;
}

const ALL_OF_THE_BUILD: WriterBounds = [BUILD_WRITER, 0];

function takesHeldBy({ key, value, buildTake, ownTakes, bounds }: SequenceEntry): [Take, WriterBounds][] {
  const takes: [Take, WriterBounds][] = [];
  if (key !== undefined) {
    if (ownTakes) takes.push([{ key }, ownTakes]);
    if (buildTake === true) takes.push([{ key }, ALL_OF_THE_BUILD]);
    else if (buildTake !== undefined) {
      const mark = markOf(value);
      if (mark !== undefined) takes.push([{ key, mark: { mark, isLoose: buildTake === 1 } }, ALL_OF_THE_BUILD]);
    }
  }
  for (const item of bounds ?? []) {
    const taken = item[0] || key!;
    const mark = item[2];
    takes.push([
      mark === undefined ? { key: taken } : { key: taken, mark: { mark, isLoose: item[3] === true } },
      item[1],
    ]);
  }
  return takes;
}

/** Writes a change. Where the sequence belongs to a document, this runs inside a transaction. */
export function appendSequenceChange(read: ReadSequence, change: SequenceChange): void {
  const { sequence, elements, ids, entries, at } = read;
  const takesOf = groupedBy(change.takes, ({ key }) => key);
  const covering = (entry: SequenceEntry): readonly Take[] =>
    (takesOf.get(entry.key!) ?? []).filter((take) => takeCovers(take, entry));
  const uncovered = change.appended.find((entry) => covering(entry).length === 0);
  if (uncovered) throw new Error(`A change's takes leave out what it appends: ${uncovered.key}`);

  const { doc } = sequence;
  const isLocal = (client: number): boolean => doc === null || client === doc.clientID || client === BUILD_WRITER;
  const written = new WrittenTakes();
  entries.forEach((entry, index) => {
    const takes = covering(entry);
    if (takes.length === 0 || doc === null) return;
    const element = at ? at[index]! : index;
    const [client, clock] = entry.stamp ?? [ids[2 * element]!, ids[2 * element + 1]!];
    if (client === BUILD_WRITER && doc.clientID !== BUILD_WRITER) {
      for (const take of takes) written.add(take, ALL_OF_THE_BUILD);
    } else if (!isLocal(client)) {
      const bound = Math.max(stateClock(doc, client), clock + 1);
      for (const take of takes) written.add(take, [client, bound]);
    }
  });

  const deleted = elements.flatMap((entry, index) => {
    if (entry?.key === undefined || !(change.erases || isLocal(entry.stamp?.[0] ?? ids[2 * index]!))) return [];
    if (covering(entry).length === 0) return [];
    // What it hid must not come back.
    for (const [take, bounds] of takesHeldBy(entry)) written.add(take, bounds);
    return [index];
  });

  const appended = carryingTakes(change.appended, written).map(storedEntry);
  if (appended.length > 0) sequence.push(appended);
  for (let end = deleted.length; end > 0;) {
    let start = end - 1;
    while (start > 0 && deleted[start - 1] === deleted[start]! - 1) start--;
    sequence.delete(deleted[start]!, end - start);
    end = start;
  }
}

/** The bounds that a change must write down, gathered for each take. */
class WrittenTakes {
  readonly #byName = new Map<string, { readonly take: Take; readonly bounds: Map<number, number> }>();

  add(take: Take, bounds: WriterBounds): void {
    const name = JSON.stringify([take.key, take.mark?.mark, take.mark?.isLoose]);
    let known = this.#byName.get(name);
    if (!known) this.#byName.set(name, (known = { take, bounds: new Map() }));
    raised(known.bounds, bounds);
  }

  [Symbol.iterator](): Iterator<{ readonly take: Take; readonly bounds: Map<number, number> }> {
    return this.#byName.values();
  }
}

/** The appended entries with their takes: each travels on an entry of its key, else on the first, else by itself. */
function carryingTakes(appended: readonly KeyedEntry[], written: WrittenTakes): SequenceEntry[] {
  const entries: Mutable<SequenceEntry>[] = appended.map((entry) => ({ ...entry }));
  const firstOfKey = new Map(entries.toReversed().map((entry) => [entry.key, entry]));
  const alone: TakeItem[] = [];
  for (const { take, bounds } of written) {
    const carrier = firstOfKey.get(take.key) ?? entries[0];
    const isOwn = carrier?.key === take.key;
    if (carrier && isOwn && carrier.buildTake === undefined && bounds.has(BUILD_WRITER)) {
      if (!take.mark) carrier.buildTake = true;
      else if (markOf(carrier.value) === take.mark.mark) carrier.buildTake = take.mark.isLoose ? 1 : 0;
      if (carrier.buildTake !== undefined) bounds.delete(BUILD_WRITER);
    }
    if (bounds.size === 0) continue;
    const pairs = Array.from(bounds, ([client, bound]) => [client, bound === Infinity ? 0 : bound]).flat();
    if (carrier && isOwn && !take.mark) carrier.ownTakes = pairs;
    else if (carrier) carrier.bounds = [...(carrier.bounds ?? []), takeItem(isOwn ? '' : take.key, pairs, take.mark)];
    else alone.push(takeItem(take.key, pairs, take.mark));
  }
  return alone.length > 0 ? [...entries, { bounds: alone }] : entries;
}

type Mutable<Type> = { -readonly [Key in keyof Type]: Type[Key] };

function takeItem(key: string, bounds: WriterBounds, mark: TakenMark | undefined): TakeItem {
  if (!mark) return [key, bounds];
  return mark.isLoose ? [key, bounds, mark.mark, true] : [key, bounds, mark.mark];
}

/** A deep copy of plain data, so that what the document stores is never shared with a caller's records. */
export function cloneData<Value>(value: Value): Value {
  if (typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) return value.map(cloneData) as Value;
  if (!isPlainRecord(value)) return structuredClone(value);
  // Unlike an assignment, this makes an ordinary key of any name.
  return Object.fromEntries(
    Object.entries(value as PlainRecord).map(([key, entry]) => [key, cloneData(entry)]),
  ) as Value;
}
