/**
 * The CRDT library, and the only file that imports it. Everything the shared document needs beyond the library's own
 * types stands here: documents that stay quick with thousands of roots, the items behind a shared type, changes under
 * a fixed writer, delete sets as bytes, and updates that are checked before anything of them is applied.
 *
 * Some of this uses members that the library doesn't promise, so its version is pinned.
 */
import { isDeeperThan } from '@velmora/core/base/data/plain-data';
import { MAX_JSON_DEPTH } from '@velmora/core/values/read-json';
import {
  AbstractType,
  applyUpdate,
  Array as SharedArray,
  ContentAny,
  createDeleteSet,
  createDeleteSetFromStructStore,
  createDocFromSnapshot,
  createSnapshot,
  decodeSnapshot,
  decodeStateVector,
  decodeUpdate,
  Doc as SharedDocument,
  encodeSnapshot,
  encodeStateAsUpdate,
  encodeStateVector,
  findIndexSS,
  type GC,
  getState,
  ID,
  Item,
  Map as SharedMap,
  mergeDeleteSets,
  mergeUpdates,
  Skip,
  Text as SharedText,
  Transaction,
  UndoManager,
  XmlElement as SharedElement,
  XmlText as SharedXmlText,
} from 'yjs';

export {
  decodeStateVector,
  encodeStateVector,
  mergeDeleteSets,
  mergeUpdates,
  SharedArray,
  SharedDocument,
  SharedElement,
  SharedMap,
  SharedText,
  SharedXmlText,
  Transaction,
  UndoManager,
};

/** Any shared map, array, text or element. */
// oxlint-disable-next-line typescript/no-explicit-any -- each type has events of its own
export type SharedType = AbstractType<any>;

/** A run of neighbouring values that one writer inserted at once. Item ids count from its clock. */
export type SharedItem = Item;

/** What is known to be deleted, or inserted: runs of clocks for each writer. */
export type DeleteSet = ReturnType<typeof createDeleteSet>;

/** A step of an undo manager that changes nothing in the document, but may carry what else belongs to it. */
export function emptyUndoEntry(): UndoManager['undoStack'][number] {
  return { insertions: createDeleteSet(), deletions: createDeleteSet(), meta: new Map() };
}

/**
 * What was deleted comes back as new items when that is undone, and the library forgets all but their first when they have
 * been parted since. So whoever inserted the old ones gets the new ones as well.
 *
 * @param deleted what an undo has just brought back
 */
export function withReturned(doc: SharedDocument, inserted: DeleteSet, deleted: DeleteSet): DeleteSet {
  const returned = createDeleteSet();
  for (const { client, clock, len } of sharedRuns(inserted, deleted)) {
    const structs = doc.store.clients.get(client)!;
    for (let at = findIndexSS(structs, clock); at < structs.length && structs[at]!.id.clock < clock + len; at++) {
      const struct = structs[at]!;
      if (!(struct instanceof Item) || !struct.redone) continue;
      const start = Math.max(clock, struct.id.clock);
      const end = Math.min(clock + len, struct.id.clock + struct.length);
      const runs = returned.clients.get(struct.redone.client) ?? [];
      runs.push({ clock: struct.redone.clock + start - struct.id.clock, len: end - start });
      returned.clients.set(struct.redone.client, runs);
    }
  }
  return returned.clients.size > 0 ? mergeDeleteSets([inserted, returned]) : inserted;
}

/** What is in both. */
export function sharedRuns(one: DeleteSet, other: DeleteSet): readonly (ItemId & { readonly len: number })[] {
  return Array.from(one.clients).flatMap(([client, runs]) => {
    const others = other.clients.get(client) ?? [];
    return runs.flatMap((a) =>
      others.flatMap((b) => {
        const clock = Math.max(a.clock, b.clock);
        const len = Math.min(a.clock + a.len, b.clock + b.len) - clock;
        return len > 0 ? [{ client, clock, len }] : [];
      }),
    );
  });
}

/** Whether something stands in a text or a list that is in the set, and whether something else does. */
export function standingIn(type: SharedType, set: DeleteSet): { readonly isInSet: boolean; readonly isOther: boolean } {
  let [isInSet, isOther] = [false, false];
  for (let item = firstItemOf(type); item && !(isInSet && isOther); item = item.right) {
    if (item.deleted || !item.countable) continue;
    const { id, length } = item;
    const runs = (set.clients.get(id.client) ?? []).map(({ clock, len }) => {
      return Math.max(0, Math.min(clock + len, id.clock + length) - Math.max(clock, id.clock));
    });
    const covered = runs.reduce((sum, run) => sum + run, 0);
    isInSet ||= covered > 0;
    isOther ||= covered < length;
  }
  return { isInSet, isOther };
}

export interface ItemId {
  readonly client: number;
  readonly clock: number;
}

/**
 * The writer under which a document is first built from its files. It is the same in every copy of the application,
 * so that the same files give the same items everywhere.
 */
export const BUILD_WRITER = 1;

/** @param collectsGarbage whether deleted content may be forgotten; rooms need all of it */
export function newSharedDocument(collectsGarbage = true): SharedDocument {
  const doc = new SharedDocument({ gc: collectsGarbage });
  doc.share = new RootTypes();
  return doc;
}

const WRITERS = 2 ** 30;

/**
 * Where two insert something in one place at the same time, the lower writer's comes first. So whoever writes on behind his
 * own letters comes before a colleague who begins there, and both before what the host writes: no word is cut in two.
 */
export function writeInPage(doc: SharedDocument): void {
  doc.clientID %= WRITERS;
}

export function writeInHost(doc: SharedDocument): void {
  doc.clientID = 2 * WRITERS + (doc.clientID % WRITERS);
}

/**
 * Runs inside a transaction. Behind other letters than his own an author begins, and comes after whoever writes these on.
 *
 * @param at where the text changes first
 */
export function writeAmongOthers(text: SharedText | SharedXmlText, at: number, write: () => void): void {
  const doc = text.doc!;
  if (isOwnLetter(text, at - 1)) write();
  else transactAs(doc, doc.clientID + WRITERS, undefined, write);
}

/** Whether what stands there was written in this very copy of the document. */
export function isOwnLetter(text: SharedText | SharedXmlText, index: number): boolean {
  const own = text.doc!.clientID;
  let left = index;
  for (let item = firstItemOf(text); item && left >= 0; item = item.right) {
    if (item.deleted || !item.countable) continue;
    if (left < item.length) return item.id.client === own || item.id.client === own + WRITERS;
    left -= item.length;
  }
  return false;
}

/** A document from the whole state of another one that this application holds: so nothing in it needs a check. */
export function documentOfState(state: Uint8Array, origin?: unknown): SharedDocument {
  const doc = newSharedDocument();
  applyUpdate(doc, state, origin);
  return doc;
}

/** A new document with everything that this one holds. */
export function copySharedDocument(doc: SharedDocument, collectsGarbage = doc.gc): SharedDocument {
  const copy = newSharedDocument(collectsGarbage);
  applyUpdate(copy, encodeStateAsUpdate(doc));
  return copy;
}

/**
 * The document as it was for somebody who knew each writer up to a clock, and of these deletions. It has to be one that
 * forgets nothing.
 */
export function earlierDocument(
  doc: SharedDocument,
  vector: ReadonlyMap<number, number>,
  deleted: DeleteSet,
): SharedDocument {
  return createDocFromSnapshot(doc, createSnapshot(deleted, new Map(vector)), newSharedDocument(false));
}

export function isUnwritten(doc: SharedDocument): boolean {
  return doc.store.clients.size === 0 && doc.store.pendingStructs === null && doc.store.pendingDs === null;
}

/** Whether nothing was changed since the document was filled from its files. */
export function isAsBuilt(doc: SharedDocument): boolean {
  return Array.from(doc.store.clients.keys()).every((writer) => writer === BUILD_WRITER);
}

/** The name under which a document holds the type itself; none for a nested type or one that no document holds. */
export function rootNameOf(type: SharedType): string | undefined {
  if (type.doc === null || type._item !== null) return undefined;
  const roots = type.doc.share;
  return roots instanceof RootTypes ? roots.nameOf(type) : undefined;
}

/** The names of a document's roots, in the order in which they came. The list grows; nothing leaves it. */
export function rootNamesOf(doc: SharedDocument): readonly string[] {
  const roots = doc.share;
  if (roots instanceof RootTypes) return roots.names;
  throw new TypeError('A shared document is made by newSharedDocument');
}

/** Whether anything was ever written into the type. */
export function isWritten(type: SharedType): boolean {
  return type._start !== null || type._map.size > 0;
}

/** The type that holds this one, and the key under which it does so when it is a map. */
export function holderOf(type: SharedType): { readonly holder: SharedType; readonly key: string | null } | undefined {
  const holder = type._item?.parent;
  return holder instanceof AbstractType ? { holder, key: type._item!.parentSub } : undefined;
}

export function rootTypeOf(type: SharedType): SharedType {
  let root = type;
  for (let up = holderOf(root); up; up = holderOf(root)) root = up.holder;
  return root;
}

/** The first item of a list-like type; the next is its `right`. Deleted items are among them. */
export function firstItemOf(type: SharedType): SharedItem | null {
  return type._start;
}

/** What a list holds that no document holds yet. */
export function valuesBeforeAttaching(array: SharedArray<unknown>): readonly unknown[] {
  return (array as unknown as Unattached<readonly unknown[]>)._prelimContent ?? [];
}

/** The value under a key, also when no document holds the map yet. */
export function valueIn(map: SharedMap<unknown>, key: string): unknown {
  if (map.doc !== null) return map.get(key);
  return (map as unknown as Unattached<ReadonlyMap<string, unknown>>)._prelimContent?.get(key);
}

/** The library keeps the content of such a type to itself, and reading it the usual way gives nothing. */
interface Unattached<Content> {
  readonly _prelimContent: Content | null;
}

/** Plain values of an item; none when it holds text, shared types or marks, or when its content is forgotten. */
export function plainValuesOf(item: SharedItem): readonly unknown[] | undefined {
  return item.content instanceof ContentAny ? item.content.arr : undefined;
}

/** How many changes of the writer the document knows: the clock of the next one. */
export function stateClock(doc: SharedDocument, client: number): number {
  return getState(doc.store, client);
}

/**
 * One transaction whose changes are the fixed writer's. No update from elsewhere may arrive in the meantime: the
 * library would take the writer for somebody else and give the document another id for good.
 */
export function transactAs<Result>(
  doc: SharedDocument,
  writer: number,
  origin: unknown,
  work: (transaction: Transaction) => Result,
): Result {
  const own = doc.clientID;
  doc.clientID = writer;
  try {
    return doc.transact(work, origin);
  } finally {
    doc.clientID = own;
  }
}

export function encodeDocument(doc: SharedDocument, since?: Uint8Array): Uint8Array {
  return encodeStateAsUpdate(doc, since);
}

export class DamagedUpdateError extends TypeError {
  override readonly name = 'DamagedUpdateError';
}

/**
 * Applies an update that came from a page or from another member. A damaged one throws before anything of it is
 * applied; the library by itself would take its first half.
 */
export function applyCheckedUpdate(doc: SharedDocument, update: Uint8Array, origin: unknown): void {
  if (!isSound(update))
    throw new DamagedUpdateError('An update is damaged, builds on itself, changes nothing or is nested too deeply');
  applyUpdate(doc, update, origin);
}

/**
 * The library takes formats without words out of texts that others have changed, as a change of its own. From a window
 * that would come back as typing, right after a step was undone, and nothing could be redone any more. In the host no step
 * would know of it, and words that undo brings back would have lost their looks.
 */
export function keepFormats(transaction: Transaction): void {
  transaction._needFormattingCleanup = false;
}

function isSound(update: Uint8Array): boolean {
  try {
    const { structs, ds } = decodeUpdate(update);
    const deletes = [...ds.clients.values()].flat();
    return (
      structs.every((struct) => buildsOnEarlier(struct) && canBeSaved(struct)) && deletes.every(({ len }) => len > 0)
    );
  } catch {
    return false;
  }
}

/** The library waits for what other writers haven't sent yet, but takes a writer's own changes to come in order. */
function buildsOnEarlier(struct: Struct | Skip): boolean {
  if (struct.length < 1) return false;
  if (!(struct instanceof Item)) return true;
  const { id, origin, rightOrigin, parent } = struct;
  return [origin, rightOrigin, parent].every(
    (other) => !(other instanceof ID) || other.client !== id.client || other.clock < id.clock,
  );
}

/** No file with deeper values could be read again. */
function canBeSaved(struct: Struct | Skip): boolean {
  const values = struct instanceof Item ? plainValuesOf(struct) : undefined;
  return values === undefined || !isDeeperThan(values, DEEPEST_VALUE);
}

const DEEPEST_VALUE = MAX_JSON_DEPTH - 20;

/** From where and how far an update brings each writer's changes, and what it deletes. Nothing of it is applied. */
export function readUpdate(update: Uint8Array): {
  readonly starts: ReadonlyMap<number, number>;
  readonly ends: ReadonlyMap<number, number>;
  readonly deletes: DeleteSet;
} {
  const { structs, ds } = decodeUpdate(update);
  const [starts, ends] = [new Map<number, number>(), new Map<number, number>()];
  for (const struct of structs) {
    if (struct instanceof Skip) continue;
    const { client, clock } = struct.id;
    if (!starts.has(client)) starts.set(client, clock);
    ends.set(client, clock + struct.length);
  }
  return { starts, ends, deletes: ds };
}

export interface UpdateContent {
  /**
   * Where something changes: the name of a root, and the keys that lead from there to the changed type. Lists on the way
   * have an empty one.
   */
  readonly paths: Iterable<readonly string[]>;
  /** Whether the document has all that the update builds on. Otherwise it would wait, and everything after it, too. */
  readonly isComplete: boolean;
}

/** What an update would do to the document. Nothing of it is applied. */
export function lookIntoUpdate(doc: SharedDocument, update: Uint8Array): UpdateContent {
  const { structs, ds } = decodeUpdate(update);
  const arriving = new Map<number, Struct[]>();
  for (const struct of structs as Struct[]) {
    const known = arriving.get(struct.id.client);
    if (known) known.push(struct);
    else arriving.set(struct.id.client, [struct]);
  }
  const structAt = ({ client, clock }: ItemId): Struct | undefined => {
    const found = [doc.store.clients.get(client), arriving.get(client)].find((run) => {
      const [first, last] = [run?.[0], run?.at(-1)];
      return first && last && first.id.clock <= clock && clock < last.id.clock + last.length;
    });
    return found?.[findIndexSS(found, clock)];
  };

  const paths = new Map<string, readonly string[]>();
  const known = new Map<Struct, readonly string[] | undefined>();
  /** Of the type that holds the item; none for what is forgotten or still to come, where the library adds nothing. */
  const pathOf = (start: Struct | undefined, depth = 0): readonly string[] | undefined => {
    const passed: Struct[] = [];
    let struct = start;
    let path: readonly string[] | undefined;
    while (struct instanceof Item && !known.has(struct) && passed.length <= structs.length) {
      passed.push(struct);
      // Only items that are in the document name the type itself. Of the others, those without a parent have their neighbour's.
      const parent = struct.parent as SharedType | ItemId | string | null;
      if (parent === null) struct = structAt((struct.origin ?? struct.rightOrigin)!);
      else {
        if (typeof parent === 'string') path = [parent];
        else {
          const isRoot = parent instanceof AbstractType && parent._item === null;
          const holder = parent instanceof AbstractType ? parent._item : structAt(parent);
          const above = isRoot || depth > DEEPEST ? undefined : pathOf(holder ?? undefined, depth + 1);
          if (isRoot) path = [rootNameOf(parent)!];
          else if (above && holder instanceof Item) path = [...above, holder.parentSub ?? ''];
        }
        struct = undefined;
      }
    }
    if (struct) path = known.get(struct);
    for (const each of passed) known.set(each, path);
    return path;
  };
  const add = (struct: Struct): void => {
    const path = pathOf(struct);
    if (path) paths.set(path.join('\0'), path);
  };
  for (const struct of structs as Struct[]) {
    const { client, clock } = struct.id;
    const end = stateClock(doc, client);
    // What is known already changes nothing, and a struct that goes on from there goes on in the same place.
    if (clock + struct.length > end) add(clock < end ? structAt({ client, clock: end - 1 })! : struct);
  }
  for (const [client, runs] of ds.clients) {
    const held = doc.store.clients.get(client) ?? [];
    const end = stateClock(doc, client);
    for (const { clock, len } of runs) {
      if (clock >= end) continue;
      for (let at = findIndexSS(held, clock); at < held.length && held[at]!.id.clock < clock + len; at++) {
        if (!held[at]!.deleted) add(held[at]!);
      }
    }
  }
  const endOf = (client: number): number => {
    const last = arriving.get(client)?.at(-1);
    return Math.max(stateClock(doc, client), last ? last.id.clock + last.length : 0);
  };
  const isThere = (id: unknown): boolean =>
    !(id instanceof ID) || (id.clock < endOf(id.client) && structAt(id) !== undefined);
  const isComplete =
    Array.from(arriving).every(([client, run]) => run[0]!.id.clock <= stateClock(doc, client)) &&
    (structs as (Struct | Skip)[]).every(
      (struct) =>
        !(struct instanceof Skip) &&
        (!(struct instanceof Item) || [struct.origin, struct.rightOrigin, struct.parent].every(isThere)),
    ) &&
    Array.from(ds.clients).every(([client, runs]) => runs.every(({ clock, len }) => clock + len <= endOf(client)));
  return { paths: paths.values(), isComplete };
}

type Struct = Item | GC;

/** Nothing of ours stands deeper in the document than a few types. */
const DEEPEST = 20;

/** Whether changes wait in the document for others that haven't arrived. */
export function awaitsChanges(doc: SharedDocument): boolean {
  return doc.store.pendingStructs !== null || doc.store.pendingDs !== null;
}

/** Gives up waiting. Whoever has what such changes build on will be asked for both again. */
export function forgetWaitingChanges(doc: SharedDocument): void {
  doc.store.pendingStructs = null;
  doc.store.pendingDs = null;
}

export function emptyDeleteSet(): DeleteSet {
  return createDeleteSet();
}

export function deletedIn(doc: SharedDocument): DeleteSet {
  return createDeleteSetFromStructStore(doc.store);
}

/** The library writes a delete set only as a part of a snapshot, so it stands in one without a state. */
export function encodeDeleteSet(set: DeleteSet): Uint8Array {
  return encodeSnapshot(createSnapshot(set, new Map()));
}

export function decodeDeleteSet(bytes: Uint8Array): DeleteSet {
  return decodeSnapshot(bytes).ds;
}

/**
 * The roots of a document. Whenever the library writes an item of a root, it looks for the root's name by going
 * through all of them, which takes seconds where each slide has dozens. Here such a search begins with the few roots
 * that hold the whole presentation, and goes on around the last hit, since a slide's roots are written one after
 * another.
 */
class RootTypes extends Map<string, SharedType> {
  readonly names: string[] = [];
  readonly #nameOf = new WeakMap<SharedType, string>();
  readonly #common: string[] = [];
  #lastHit = 0;

  nameOf(type: SharedType): string | undefined {
    return this.#nameOf.get(type);
  }

  override set(name: string, type: SharedType): this {
    if (!this.has(name)) {
      this.names.push(name);
      if (isCommon(name)) this.#common.push(name);
    }
    this.#nameOf.set(type, name);
    return super.set(name, type);
  }

  /** Every root once. The entry at which the caller stops is a hit. */
  override *entries(): MapIterator<[string, SharedType]> {
    for (const name of this.#common) yield [name, this.get(name)!];
    const { names } = this;
    const middle = this.#lastHit;
    for (let distance = 0; distance < names.length; distance += 1) {
      for (const index of distance === 0 ? [middle] : [middle + distance, middle - distance]) {
        const name = names[index];
        if (name === undefined || isCommon(name)) continue;
        this.#lastHit = index;
        yield [name, this.get(name)!];
      }
    }
  }
}

/** The roots of slides are named after them. */
const isCommon = (name: string): boolean => !name.includes('/');
