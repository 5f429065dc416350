/**
 * How one value became another, told in few words: a record by the fields that differ, a list by the items that are
 * new, a long text by the stretch that is another one. Whoever holds the value before gets the value after, and all that
 * is the same stays the very same object.
 */
import { sameEnds } from '@velmora/core/base/data/lists';
import { isPlainRecord, isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';

export type Change =
  | { readonly to: unknown }
  | { readonly set: Readonly<Record<string, Change>>; readonly gone?: readonly string[] }
  | { readonly items: readonly ItemChange[] }
  | { readonly cut: readonly [from: number, to: number]; readonly put: string };

/** Where the items after come from: so many from a place of the list before, one of them changed, or new ones. */
export type ItemChange =
  | readonly [from: number, count: number]
  | readonly [from: number, change: Change]
  | { readonly add: readonly unknown[] };

/** Nothing when both say the same. */
export function changeOf(before: unknown, after: unknown): Change | undefined {
  if (Object.is(before, after)) return undefined;
  if (Array.isArray(after)) return Array.isArray(before) ? listChange(before, after) : { to: after };
  if (isPlainRecord(after)) return isPlainRecord(before) ? recordChange(before, after) : { to: after };
  if (typeof after === 'string' && after.length >= LONG_TEXT && typeof before === 'string') {
    return textChange(before, after);
  }
  return isSameCollection(before, after) ? undefined : { to: after };
}

/** @throws {RangeError} when the change was told of another value */
export function changed(before: unknown, change: Change | undefined): unknown {
  if (!change) return before;
  if ('to' in change) return change.to;
  if ('set' in change) return changedRecord(before, change);
  if ('cut' in change) return changedText(before, change);
  if (!Array.isArray(before)) throw new RangeError('The change is of a list');
  return change.items.flatMap((item) => changedItems(before, item));
}

/** The value after, made of the parts of the one before as far as they are equal. */
export function keptWhereEqual<Value>(before: unknown, after: Value): Value {
  return changed(before, changeOf(before, after)) as Value;
}

// Records

function recordChange(before: PlainRecord, after: PlainRecord): Change | undefined {
  const set: [string, Change][] = [];
  for (const [key, value] of Object.entries(after)) {
    if (value === undefined) continue; // absent for whoever receives it
    const change = changeOf(Object.hasOwn(before, key) ? before[key] : undefined, value);
    if (change) set.push([key, change]);
  }
  const gone = Object.keys(before).filter((key) => {
    return before[key] !== undefined && (!Object.hasOwn(after, key) || after[key] === undefined);
  });
  if (set.length === 0 && gone.length === 0) return undefined;
  return { set: Object.fromEntries(set), ...(gone.length > 0 && { gone }) };
}

function changedRecord(before: unknown, { set, gone = [] }: Extract<Change, { readonly set: unknown }>): PlainRecord {
  if (!isRecord(before)) throw new RangeError('The change is of a record');
  const left = new Set(gone);
  const kept = Object.entries(before).filter(([key]) => !left.has(key));
  const news = Object.entries(set).map(([key, change]) => {
    return [key, changed(Object.hasOwn(before, key) ? before[key] : undefined, change)] as const;
  });
  return Object.fromEntries([...kept, ...news]);
}

// Lists

function listChange(before: readonly unknown[], after: readonly unknown[]): Change | undefined {
  const { head, tail } = sameEnds(before, after);
  if (head === before.length && head === after.length) return undefined;
  const end = before.length - tail;
  const places = new Map(before.slice(head, end).map((item, at) => [nameOf(item) ?? head + at, head + at]));
  const items: ItemChange[] = head > 0 ? [[0, head]] : [];
  for (const [at, item] of after.slice(head, after.length - tail).entries()) {
    const from = places.get(nameOf(item) ?? head + at);
    const change = from === undefined ? undefined : changeOf(before[from], item);
    if (from === undefined) addItem(items, item);
    else if (change) items.push('to' in change ? { add: [item] } : [from, change]);
    else addRun(items, from);
  }
  if (tail > 0) addRun(items, end, tail);
  const [run] = items;
  const isWhole = items.length === 1 && Array.isArray(run) && run[0] === 0 && run[1] === before.length;
  return isWhole ? undefined : { items };
}

/** What an item of a list is known by, wherever it stands. */
function nameOf(item: unknown): string | undefined {
  if (!isRecord(item)) return undefined;
  const name = item.slideId ?? item.id ?? item.key;
  return typeof name === 'string' ? name : undefined;
}

function addItem(items: ItemChange[], item: unknown): void {
  const last = items.at(-1);
  if (last && 'add' in last) items[items.length - 1] = { add: [...last.add, item] };
  else items.push({ add: [item] });
}

function addRun(items: ItemChange[], from: number, count = 1): void {
  const last = items.at(-1);
  const follows = Array.isArray(last) && typeof last[1] === 'number' && last[0] + last[1] === from;
  if (follows) items[items.length - 1] = [last[0], (last[1] as number) + count];
  else items.push([from, count]);
}

function changedItems(before: readonly unknown[], item: ItemChange): readonly unknown[] {
  if ('add' in item) return item.add;
  const [from, what] = item;
  const count = typeof what === 'number' ? what : 1;
  if (from + count > before.length) throw new RangeError('The change is of a longer list');
  return typeof what === 'number' ? before.slice(from, from + what) : [changed(before[from], what)];
}

// Texts

/** Shorter ones aren't worth the search. */
const LONG_TEXT = 500;

function textChange(before: string, after: string): Change {
  const shorter = Math.min(before.length, after.length);
  let from = 0;
  while (from < shorter && before.charCodeAt(from) === after.charCodeAt(from)) from += 1;
  if (splitsCharacter(after, from)) from -= 1;
  let [end, to] = [before.length, after.length];
  while (Math.min(end, to) > from && before.charCodeAt(end - 1) === after.charCodeAt(to - 1)) {
    end -= 1;
    to -= 1;
  }
  if (splitsCharacter(after, to)) {
    end += 1;
    to += 1;
  }
  return { cut: [from, end], put: after.slice(from, to) };
}

/** Half a character can't travel. */
const splitsCharacter = (text: string, at: number): boolean => (text.codePointAt(at - 1) ?? 0) > 0xffff;

function changedText(before: unknown, { cut: [from, to], put }: Extract<Change, { readonly put: string }>): string {
  if (typeof before !== 'string' || to > before.length) throw new RangeError('The change is of another text');
  return before.slice(0, from) + put + before.slice(to);
}

// Maps and sets

function isSameCollection(a: unknown, b: unknown): boolean {
  if (a instanceof Set && b instanceof Set) return a.size === b.size && [...a].every((member) => b.has(member));
  if (!(a instanceof Map && b instanceof Map) || a.size !== b.size) return false;
  return Array.from(a).every(([key, value]) => b.has(key) && changeOf(value, b.get(key)) === undefined);
}
