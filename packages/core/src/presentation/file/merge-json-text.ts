/**
 * One object or list of JSON merged from three texts: as it stands on disk, as we would have written what was read of
 * it, and as we want to save it. What didn't change keeps the spelling of the disk. `keep-json-spelling.ts` tells why.
 */
import { canonicalColor } from '../../base/colors/colors.ts';
import { isRecord, ownEntry } from '../../base/data/plain-data.ts';
import {
  objectAt,
  recordListAt,
  type MemberSpan,
  type ObjectScan,
  type RecordListScan,
  type RecordSpan,
} from '../../base/json/scan-json.ts';
import { millionths } from '../../base/numbers/rounding.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { withLeftovers } from '../unread-content/keyed-lists.ts';
import { joinedObject, memberOf, type PlacedMember, type ScannedObject } from './json-places.ts';

export interface MergeRules {
  /** For how many levels what only the disk has stays. */
  readonly keeps?: number;
  /** The spelling of the disk isn't wanted, only what could not be read there. */
  readonly anew?: boolean;
  /** The object has members that hold independent items, such as a slide's objects. */
  readonly holdsItems?: boolean;
  /** Each member, or each item, was read by itself: as long as we would write the same, the disk still says the same. */
  readonly standsAlone?: boolean;
  /** What reading left out of the object. It stays. */
  readonly refused?: PlaceTree | undefined;
}

/** Places below an object: each step leads to those below it. */
export interface PlaceTree extends ReadonlyMap<string | number, PlaceTree> {}

export function placeTree(places: readonly KeyPath[]): PlaceTree {
  interface Branch extends Map<string | number, Branch> {}
  const root: Branch = new Map();
  for (const place of places) {
    let branch = root;
    for (const step of place) {
      let below = branch.get(step);
      if (!below) branch.set(step, (below = new Map()));
      branch = below;
    }
  }
  return root;
}

// Objects

/** Members that hold items, each of which is read by itself: one that was refused must not go with the others. */
const ITEM_MEMBERS: ReadonlySet<string> = new Set(['objects', 'overrides', 'initial', 'steps']);

export function mergeJsonObject(
  disk: ScannedObject,
  base: ScannedObject,
  next: ScannedObject,
  rules: MergeRules,
): ScannedObject {
  const { keeps = 0, anew = false, holdsItems = false, standsAlone = false, refused } = rules;
  const known = membersById(base.scan);
  const keepsDiskOnly = keeps > 0 && !changesKind(base, next);
  const hasRefusedItems = (id: string) => holdsItems && ITEM_MEMBERS.has(id) && refused?.has(id) === true;
  const pairs = alignedMembers(disk.scan, base.scan, next.scan, ({ id }) =>
    known.has(id) ? hasRefusedItems(id) : keepsDiskOnly || refused?.has(id) === true,
  );

  const members = pairs.flatMap(({ id, onDisk, written }): PlacedMember[] => {
    const before = known.get(id);
    const below = {
      keeps: Math.max(0, keeps - 1),
      anew,
      standsAlone: standsAlone && holdsItems && ITEM_MEMBERS.has(id),
      refused: refused?.get(id),
    };
    if (!onDisk) return [{ text: next.text, span: written! }];
    if (!before && !written) return [{ text: disk.text, span: onDisk }];
    const isKept =
      before &&
      written &&
      !anew &&
      isUntouched([disk.text, onDisk], [base.text, before], [next.text, written], standsAlone);
    if (isKept) return [{ text: disk.text, span: onDisk }];
    if (hasRefusedItems(id)) {
      const empty = disk.text[onDisk.valueStart] === '[' ? '[]' : '{}';
      const value = mergedValue(
        valueIn(disk.text, onDisk),
        before ? valueIn(base.text, before) : { text: empty, start: 0, end: 2 },
        written ? valueIn(next.text, written) : { text: empty, start: 0, end: 2 },
        { ...below, keeps: 1 },
      );
      return !written && value.length <= 2 ? [] : [memberOf(id, keySpelling(disk.text, onDisk), { text: value })];
    }
    if (!before || !written) return [{ text: next.text, span: written! }];
    const values = [valueIn(disk.text, onDisk), valueIn(base.text, before), valueIn(next.text, written)] as const;
    return [memberOf(id, keySpelling(disk.text, onDisk), { text: mergedValue(...values, below) })];
  });
  return joinedMembers(disk, next, members);
}

/** A value and where it stands. */
interface ValueIn {
  readonly text: string;
  readonly start: number;
  readonly end: number;
}

function valueIn(text: string, { valueStart, end }: MemberSpan): ValueIn {
  return { text, start: valueStart, end };
}

function mergedValue(disk: ValueIn, base: ValueIn, next: ValueIn, rules: MergeRules): string {
  const values = [disk, base, next] as const;
  const [a, b, c] = values.map(({ text, start }) => ({ text, scan: objectAt(text, start) }));
  if (a!.scan && b!.scan && c!.scan) {
    return mergeJsonObject(a as ScannedObject, b as ScannedObject, c as ScannedObject, rules).text;
  }
  const [d, e, f] = values.map(({ text, start }) => ({ text, scan: recordListAt(text, start) }));
  if (d!.scan && e!.scan && f!.scan) return mergeRecordList(d as PlacedList, e as PlacedList, f as PlacedList, rules);
  return next.text.slice(next.start, next.end);
}

/** Keys whose word decides which other keys a record may have. */
const KIND = /(?:^|-)type$/;

function changesKind(base: ScannedObject, next: ScannedObject): boolean {
  const kinds = ({ text, scan }: ScannedObject) =>
    scan.members.filter(({ id }) => KIND.test(id)).map(({ id, valueStart, end }) => [id, text.slice(valueStart, end)]);
  return String(kinds(base)) !== String(kinds(next));
}

// Members

export function membersById({ members }: ObjectScan): ReadonlyMap<string, MemberSpan> {
  return new Map(members.map((member) => [member.id, member]));
}

/** The key as the file spells it, with all up to its value. */
export function keySpelling(text: string, { start, valueStart }: MemberSpan): string {
  return text.slice(start, valueStart);
}

/** A member on disk with the one to be written; one of them may be missing. */
export interface MemberPair {
  readonly id: string;
  readonly onDisk?: MemberSpan | undefined;
  readonly written?: MemberSpan | undefined;
}

/**
 * The members to write. They stand as on disk, and a new one behind the one it follows in the new text. Only where
 * that text has changed the order of its own members does its order hold.
 */
export function alignedMembers(
  disk: ObjectScan,
  base: ObjectScan,
  next: ObjectScan,
  staysAlone: (member: MemberSpan) => boolean,
): readonly MemberPair[] {
  const onDisk = membersById(disk);
  const written = membersById(next);
  const keepsOrder = sameCommonOrder(base, next);
  const fromDisk = disk.members.map((member) => {
    const pair: MemberPair = { id: member.id, onDisk: member, written: written.get(member.id) };
    return [member.id, pair.written || staysAlone(member) ? pair : undefined] as const;
  });
  const fromNext = next.members.map((member) => {
    const pair: MemberPair = { id: member.id, onDisk: onDisk.get(member.id), written: member };
    return [member.id, pair] as const;
  });
  const aligned = keepsOrder
    ? withLeftovers(
        fromDisk.flatMap(([id, pair]) => (pair ? [[id, pair] as const] : [])),
        fromNext,
      )
    : withLeftovers(fromNext, fromDisk);
  return aligned.map(([, pair]) => pair);
}

function sameCommonOrder(base: ObjectScan, next: ObjectScan): boolean {
  const places = membersById(base);
  let last = -1;
  return next.members.every(({ id }) => {
    const place = places.get(id)?.index;
    if (place === undefined) return true;
    const isLater = place > last;
    last = place;
    return isLater;
  });
}

/** The object around these members, laid out as it is on disk. */
export function joinedMembers(
  { text, scan }: ScannedObject,
  next: ScannedObject,
  members: readonly PlacedMember[],
): ScannedObject {
  const layout = scan.members.length > 0 || next.scan.members.length === 0 ? { text, scan } : next;
  const [first, last] = [layout.scan.members[0], layout.scan.members.at(-1)];
  const opening = first ? layout.text.slice(layout.scan.start, first.start) : '{';
  const closing = last ? layout.text.slice(last.end, layout.scan.end) : '}';
  if (members.length === 0) return { text: '{}', scan: { start: 0, end: 2, members: [] } };

  const places = new Map(scan.members.map((member) => [member.id, member]));
  const separator = (index: number) => {
    const [before, after] = [places.get(members[index - 1]!.span.id), places.get(members[index]!.span.id)];
    const areNeighbours = before && after?.index === before.index + 1;
    return areNeighbours ? text.slice(before.end, after.start) : `,${opening.slice(1)}`;
  };
  return joinedObject(opening, members, separator, closing);
}

// Lists

interface PlacedList {
  readonly text: string;
  readonly scan: RecordListScan;
}

/** An item to write, with its places in both texts. */
interface ListItem {
  readonly text: string;
  readonly onDisk?: RecordSpan | undefined;
  readonly written?: RecordSpan | undefined;
}

function mergeRecordList(disk: PlacedList, base: PlacedList, next: PlacedList, rules: MergeRules): string {
  const nextText = next.text.slice(next.scan.start, next.scan.end);
  const known = itemsById(base.scan);
  const ids = itemsById(next.scan);
  if (known.size < base.scan.records.length || ids.size < next.scan.records.length) return nextText;

  const firstOnDisk = itemsById(disk.scan);
  const textOnDisk = ({ start, end }: RecordSpan) => disk.text.slice(start, end);
  const written = next.scan.records.map((record): [string | undefined, ListItem] => {
    const [onDisk, before] = [firstOnDisk.get(record.id), known.get(record.id)];
    const text = mergedItem([disk.text, onDisk], [base.text, before], [next.text, record], rules);
    return [record.id, { text, onDisk, written: record }];
  });
  const filed = disk.scan.records.map((record): [string | undefined, ListItem | undefined] => {
    const item = { text: textOnDisk(record), onDisk: record };
    if (record.id === undefined || firstOnDisk.get(record.id) === record) {
      const before = known.get(record.id);
      const wasRead = before !== undefined && (before.object !== undefined || !record.object);
      return [record.id, rules.keeps && !wasRead ? item : undefined];
    }
    // An id was used twice and the later item refused. It must not come back in place of one that was deleted.
    return [undefined, rules.keeps && ids.has(record.id) ? item : undefined];
  });
  const items = withLeftovers(written, filed).map(([, item]) => item);
  const [first, last] = [disk.scan.records[0], disk.scan.records.at(-1)];
  if (items.length === 0 || !first || !last) return nextText;

  const opening = disk.text.slice(disk.scan.start, first.start);
  const pieces = items.map((item, index) => {
    const before = items[index - 1];
    return before ? separatorOf(before, item, disk.text, next.text, `,${opening.slice(1)}`) + item.text : item.text;
  });
  return opening + pieces.join('') + disk.text.slice(last.end, disk.scan.end);
}

function itemsById({ records }: RecordListScan): ReadonlyMap<string | undefined, RecordSpan> {
  const items = new Map<string | undefined, RecordSpan>();
  for (const record of records) if (record.id !== undefined && !items.has(record.id)) items.set(record.id, record);
  return items;
}

type Sided<Span> = readonly [text: string, span: Span];

function mergedItem(
  [diskText, onDisk]: Sided<RecordSpan | undefined>,
  [baseText, before]: Sided<RecordSpan | undefined>,
  [nextText, record]: Sided<RecordSpan>,
  { anew = false, keeps = 0, standsAlone = false, refused }: MergeRules,
): string {
  const text = nextText.slice(record.start, record.end);
  if (!onDisk) return text;
  const textOnDisk = diskText.slice(onDisk.start, onDisk.end);
  if (keeps > 0 && onDisk.object && !before?.object && !record.object) return textOnDisk; // only its place was read
  if (!before) return text;
  if (!anew && isUntouched([diskText, onDisk], [baseText, before], [nextText, record], standsAlone)) return textOnDisk;
  if (!onDisk.object || !before.object || !record.object) return text;
  return mergeJsonObject(
    { text: diskText, scan: onDisk.object },
    { text: baseText, scan: before.object },
    { text: nextText, scan: record.object },
    { anew, refused: refused?.get(record.id!) },
  ).text;
}

function separatorOf(before: ListItem, after: ListItem, disk: string, next: string, otherwise: string): string {
  if (before.onDisk && after.onDisk?.index === before.onDisk.index + 1) {
    return disk.slice(before.onDisk.end, after.onDisk.start);
  }
  if (before.written && after.written?.index === before.written.index + 1) {
    return next.slice(before.written.end, after.written.start);
  }
  return otherwise;
}

// Unchanged values

interface Span {
  readonly start: number;
  readonly valueStart?: number;
  readonly end: number;
}

/** Whether the disk's text of a member or an item can stay: it is the new one, or says what we read and still mean. */
function isUntouched(
  [diskText, onDisk]: Sided<Span>,
  [baseText, before]: Sided<Span>,
  [nextText, written]: Sided<Span>,
  standsAlone: boolean,
): boolean {
  const text = nextText.slice(written.start, written.end);
  if (diskText.slice(onDisk.start, onDisk.end) === text) return true;
  if (baseText.slice(before.start, before.end) !== text) return false;
  if (standsAlone) return true;
  const valueOf = (source: string, { start, valueStart = start, end }: Span): unknown =>
    JSON.parse(source.slice(valueStart, end));
  return saysTheSame(valueOf(diskText, onDisk), valueOf(nextText, written));
}

/** Whether reading `disk` gives what we write as `written`, which has no defaults, short colours or long fractions. */
function saysTheSame(disk: unknown, written: unknown): boolean {
  if (Array.isArray(written)) {
    return (
      Array.isArray(disk) &&
      disk.length === written.length &&
      written.every((item, index) => saysTheSame(disk[index], item))
    );
  }
  if (isRecord(written)) {
    return isRecord(disk) && Object.keys(written).every((key) => saysTheSame(ownEntry(disk, key), written[key]));
  }
  if (typeof written === 'number') return typeof disk === 'number' && millionths(disk) === millionths(written);
  if (typeof written === 'string') return typeof disk === 'string' && canonicalColor(disk) === canonicalColor(written);
  return disk === written;
}
