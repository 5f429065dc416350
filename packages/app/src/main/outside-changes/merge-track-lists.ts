/**
 * Widths of columns, heights of rows and colours of series, of a slide that may have changed on both sides. They stand in
 * lists beside the tables, and an entry belongs to its row or column wherever that one is by now.
 */
import { namedRecord, ownEntry, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import { overrideKey } from '../../shared/document/slide-keys.ts';
import type { EntityMap } from '../../shared/document/layout.ts';
import { type NamedColor, withKnownColors } from '../../shared/document/tables/known-colors.ts';
import { replacedNames, trackNames } from '../../shared/document/tables/replaced-names.ts';
import { type TableWords, tracksOf } from '../../shared/document/tables/table-words.ts';
import {
  mergeTrackLists,
  type TableSide,
  type TrackList,
  trackListsOf,
} from '../../shared/document/tables/track-lists.ts';
import { type MergedTable, mergedTable } from './merge-tables.ts';
import type { Side, Versions } from './merge-words.ts';
import type { SlideState } from './slide-state.ts';

/** A table or chart that all three states have, as an object of the slide or in a placeholder. */
interface SharedTable {
  readonly id: string;
  readonly type: string;
  readonly isOwn: boolean;
  readonly merged: MergedTable;
}

export interface MergedLists {
  /** The states without the lists, for a merge of everything else. */
  readonly others: Versions<SlideState>;
  /** Gives a merged slide its lists. */
  readonly join: (state: SlideState) => SlideState;
  readonly overlaps: boolean;
}

export function mergeLists(sides: Versions<SlideState>, favoured: Side, slide?: EntityMap): MergedLists {
  const lists = sharedTables(sides, favoured).flatMap((table) => {
    const { tables, table: result } = table.merged;
    const [before, ours, theirs] = [sides.base, sides.live, sides.file].map((state) => listsOf(state, table));
    const mergedWith = (file: TableSide) => {
      const [base, live] = [
        { table: tables.base, lists: before! },
        { table: tables.live, lists: ours! },
      ];
      return mergeTrackLists(table.type, { base, live, file }, result);
    };
    const asTold = mergedWith({ table: tables.file, lists: theirs! });
    const following = mergedWith({ table: tables.base, lists: listsLeft(table, theirs!) });
    return trackListsOf(table.type).map((list, index) => {
      const { key } = list;
      // Whoever adds, removes or moves a column in the words alone wants no other widths: they go with their columns.
      const isUntouched = sameData(ownEntry(before!, key), ownEntry(theirs!, key));
      if (!isUntouched) return { ...asTold[index]!, table };
      const colorsOf = slide && table.type === 'chart' && colorsComingBack(slide, table, list, ownEntry(ours!, key));
      const { own, over, overlaps } = following[index]!;
      return { key, table, overlaps, own: colorsOf ? colorsOf(own) : own, over: colorsOf ? colorsOf(over) : over };
    });
  });
  if (lists.length === 0) return { others: sides, join: (state) => state, overlaps: false };
  const written = (state: SlideState, valueOf: (list: (typeof lists)[number]) => readonly unknown[]) =>
    lists.reduce((next, list) => withList(next, list.table, list.key, valueOf(list)), state);
  const without = (state: SlideState) => written(state, () => []);
  return {
    others: { base: without(sides.base), live: without(sides.live), file: without(sides.file) },
    join: (state) => written(state, ({ own, over }) => (favoured === 'live' ? own : over)),
    overlaps: lists.some(({ overlaps }) => overlaps),
  };
}

/** Without the colours of names that others have taken the place of. */
function listsLeft({ type, merged }: SharedTable, lists: PlainRecord): PlainRecord {
  if (type !== 'chart') return lists;
  const { base, file } = merged.tables;
  return namedRecord(
    trackListsOf(type).flatMap(({ key, axis, first }) => {
      const entries = ownEntry(lists, key);
      if (!Array.isArray(entries)) return [];
      const replaced = replacedNames(base, file, axis);
      const tracks = tracksOf(base, axis).slice(first);
      return [[key, entries.map((entry: unknown, at) => (replaced.has(tracks[at]?.id ?? '') ? null : entry))] as const];
    }),
  );
}

/** Gives names that a chart had earlier the colours of then. */
function colorsComingBack(
  slide: EntityMap,
  { id, merged }: SharedTable,
  { key, axis, first }: TrackList,
  now: unknown,
): (colors: readonly unknown[]) => readonly unknown[] {
  const named = (table: TableWords, colors: readonly unknown[]): readonly NamedColor[] =>
    trackNames(table, axis)
      .slice(first)
      .map((name, at) => [name, colors[at]]);
  const before = named(merged.tables.live, Array.isArray(now) ? now : []);
  return (colors) => {
    const found = withKnownColors(slide, [id, key], before, named(merged.table, colors));
    const all = [...found, ...colors.slice(found.length)];
    return all.slice(0, 1 + all.findLastIndex(Boolean)).map((color) => color ?? null);
  };
}

function sharedTables(sides: Versions<SlideState>, favoured: Side): SharedTable[] {
  const { base, live, file } = sides;
  return Array.from(file.text).flatMap(([id, theirs]): SharedTable[] => {
    const words = { base: base.text.get(id), live: live.text.get(id), file: theirs };
    if (words.base === undefined || words.live === undefined) return [];
    const kinds = [base, live, file].map((state) => state.objects.get(id)?.type);
    const isOwn = kinds[0] !== undefined;
    if (kinds.some((kind) => kind !== kinds[0])) return [];
    const types = isOwn ? [String(kinds[0])] : ['table', 'chart'];
    const type = types.find((each) =>
      [base, live, file].some((state) => Object.keys(listsOf(state, { id, type: each, isOwn })).length > 0),
    );
    const place = { id, type: type ?? '', isOwn };
    // A file that says of a table what it said before leaves it as it is here.
    const isLeft = words.base === theirs && type && sameData(listsOf(base, place), listsOf(file, place));
    const merged = type && !isLeft && mergedTable({ base: words.base, live: words.live, file: words.file }, favoured);
    return merged ? [{ ...place, merged }] : [];
  });
}

type ListPlace = Pick<SharedTable, 'id' | 'type' | 'isOwn'>;

function listsOf({ objects, values }: SlideState, { id, type, isOwn }: ListPlace): PlainRecord {
  return namedRecord(
    trackListsOf(type).flatMap(({ key }) => {
      const list = isOwn ? ownEntry(objects.get(id)!, key) : ownEntry(values, overrideKey(id, key));
      return list === undefined ? [] : [[key, list] as const];
    }),
  );
}

function withList(state: SlideState, { id, isOwn }: ListPlace, key: string, list: readonly unknown[]): SlideState {
  if (!isOwn) return { ...state, values: withEntry(state.values, overrideKey(id, key), list) };
  const object = state.objects.get(id);
  return object ? { ...state, objects: new Map(state.objects).set(id, withEntry(object, key, list)) } : state;
}

function withEntry(values: PlainRecord, key: string, list: readonly unknown[]): PlainRecord {
  const others = Object.entries(values).filter(([each]) => each !== key);
  return namedRecord(list.length > 0 ? [...others, [key, list]] : others);
}
