/**
 * Properties that have an entry for each row or column: widths, heights, colours of series. In the shared document the
 * entry stands with its track, so that it stays there when somebody inserts or moves another one at the same time. In
 * files and records it is a list as before.
 *
 * Such a list may be longer than the table. What is left of it waits for the tracks that come behind the last one.
 */
import { isPlainRecord, namedRecord, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import { DEFAULT_COLUMN_WIDTH } from '@velmora/core/objects/catalogue/tables';
import { isPictureFile, isWordFillType } from '@velmora/core/scene/word-objects';
import type { SharedElement } from '../crdt.ts';
import {
  type ElementRecord,
  type ElementRegistry,
  FILL_TYPE,
  isLive,
  isMade,
  PLACEHOLDER,
  registryOfSlide,
} from '../element-registry.ts';
import { type PropertyWrite, readSequenceValue, readSequenceValues, writeSequenceValue } from '../entity-values.ts';
import { type EntityMap, pastRecord, type TrackAxis } from '../layout.ts';
import { overrideKey, parseSlideKey, removalKey } from '../slide-keys.ts';
import { liveTracks } from './grid.ts';
import { type TableWords, tracksOf } from './table-words.ts';

export interface TrackList {
  /** The property as files call it. */
  readonly key: string;
  readonly axis: TrackAxis;
  /** The first track that it has an entry for: a chart's names have no colour. */
  readonly first: number;
  /** What stands in the list for a track without an entry, when others follow. */
  readonly filler: unknown;
}

const TRACK_LISTS: Readonly<Record<string, readonly TrackList[]>> = namedRecord<readonly TrackList[]>([
  [
    'table',
    [
      { key: 'column-widths', axis: 'column', first: 0, filler: DEFAULT_COLUMN_WIDTH },
      { key: 'min-row-heights', axis: 'row', first: 0, filler: 0 },
    ],
  ],
  [
    'chart',
    [
      { key: 'series-colors', axis: 'column', first: 1, filler: null },
      { key: 'category-colors', axis: 'row', first: 1, filler: null },
    ],
  ],
]);

/** @param type the kind of the object */
export function trackListsOf(type: unknown): readonly TrackList[] {
  return (typeof type === 'string' && TRACK_LISTS[type]) || [];
}

// In a grid

/** What the lists hold behind the last of these tracks. */
interface PastEntries {
  readonly tracks: readonly string[];
  readonly entries: readonly unknown[];
}

/** The lists of an object that the grid holds, by their keys. */
export function readTrackLists(grid: SharedElement, type: unknown): Record<string, readonly unknown[]> {
  const found = trackListsOf(type).flatMap((list): [string, readonly unknown[]][] => {
    const tracks = liveTracks(grid, list.axis);
    const past = pastEntries(readSequenceValue(pastRecord(grid), list.key));
    // Where tracks were taken out since or stand in another order, nobody can tell whose these entries would be.
    const isNext = past?.tracks.every((id, index) => tracks[index]?.id === id);
    const surplus = isNext ? past!.entries : [];
    const begin = isNext ? Math.max(past!.tracks.length, list.first) : tracks.length;
    const values = tracks.slice(list.first).map(({ record }, index) => {
      const own = readSequenceValue(record, list.key);
      return own === undefined ? surplus[list.first + index - begin] : own;
    });
    const entries = composed([...values, ...surplus.slice(Math.max(0, tracks.length - begin))], list);
    return entries.length > 0 ? [[list.key, entries]] : [];
  });
  return namedRecord(found);
}

function pastEntries(value: unknown): PastEntries | undefined {
  if (!isPlainRecord(value) || !Array.isArray(value.tracks) || !Array.isArray(value.entries)) return undefined;
  return value as unknown as PastEntries;
}

/** Spreads the list over the tracks, inside a transaction. Only entries that differ are written. */
export function writeTrackList(grid: SharedElement, { key, axis, first }: TrackList, values: unknown): void {
  const entries = listOf(values);
  const tracks = liveTracks(grid, axis);
  for (const [index, { record }] of tracks.entries()) {
    const value = index < first ? undefined : entryOf(entries[index - first]);
    if (!sameData(readSequenceValue(record, key), value)) writeSequenceValue(record, key, value);
  }
  const surplus = entries.slice(Math.max(0, tracks.length - first));
  const past = surplus.length > 0 ? { tracks: tracks.map(({ id }) => id), entries: surplus } : undefined;
  const record = pastRecord(grid);
  if (!sameData(readSequenceValue(record, key), past)) writeSequenceValue(record, key, past);
}

function listOf(values: unknown): readonly unknown[] {
  return Array.isArray(values) ? values : [];
}

/** Null in a list says that the track has nothing of its own. */
function entryOf(value: unknown): unknown {
  return value === null ? undefined : value;
}

function composed(values: readonly unknown[], { filler }: TrackList): unknown[] {
  const last = values.findLastIndex((value) => entryOf(value) !== undefined);
  return values.slice(0, last + 1).map((value) => entryOf(value) ?? filler);
}

// Of placeholders that a slide fills with a table

interface ThemedFill {
  readonly grid: SharedElement;
  readonly record: ElementRecord;
  /** As what the placeholder is filled. */
  readonly type: unknown;
}

function themedFill(registry: ElementRegistry, id: string): ThemedFill | undefined {
  const record = registry.themed(id);
  const grid = record && isMade(record) ? registry.grid(record) : undefined;
  if (!record || !grid) return undefined;
  const { [FILL_TYPE]: filled, [PLACEHOLDER]: placeholder } = readSequenceValues(record);
  return { grid, record, type: filled ?? placeholder };
}

/** What a slide changes of inherited placeholders by filling them with tables: the keys that its map doesn't hold. */
export function themedFillOverrides(slide: EntityMap): Record<string, unknown> {
  const overrides = namedRecord<unknown>();
  const registry = registryOfSlide(slide);
  for (const id of registry?.themedIds() ?? []) {
    const fill = themedFill(registry!, id);
    const isGone = isLive(registry!.own(id)) || readSequenceValue(slide, removalKey(id)) !== undefined;
    if (!fill || isGone) continue;
    for (const [key, list] of Object.entries(readTrackLists(fill.grid, fill.type)))
      overrides[overrideKey(id, key)] = list;
    const isTold = fill.type === readSequenceValue(fill.record, PLACEHOLDER);
    if (isWordFillType(fill.type) && !isTold && !isPictureFile(readSequenceValue(slide, overrideKey(id, 'file')))) {
      overrides[overrideKey(id, 'type')] = fill.type;
    }
  }
  return overrides;
}

/**
 * Writes what belongs to the tables of placeholders there, inside a transaction, and gives the writes that are the
 * slide's own.
 */
export function routeThemedFillWrites(slide: EntityMap, writes: Iterable<PropertyWrite>): PropertyWrite[] {
  const registry = registryOfSlide(slide);
  return Array.from(writes).flatMap(([key, value]): PropertyWrite[] => {
    const name = parseSlideKey(key);
    const fill = name?.kind === 'override' && registry ? themedFill(registry, name.objectId) : undefined;
    if (name?.kind !== 'override' || !fill) return [[key, value]];
    // What an older state of the slide says itself would come before the table's own.
    const cleared: PropertyWrite[] = readSequenceValue(slide, key) === undefined ? [] : [[key, undefined]];
    if (name.property === 'type') {
      registry!.writeFillType(fill.record, isWordFillType(value) ? value : undefined);
      return cleared;
    }
    const list = trackListsOf(fill.type).find((each) => each.key === name.property);
    if (!list) return [[key, value]];
    writeTrackList(fill.grid, list, value);
    return cleared;
  });
}

// Two people's tables

/** The lists of one side, and the table that they belong to. The ids of its tracks are those of the other sides. */
export interface TableSide {
  readonly table: TableWords;
  readonly lists: PlainRecord;
}

export interface MergedTrackList {
  readonly key: string;
  /** Where both sides changed the same entry, `own` has the live one and `over` the file's. */
  readonly own: readonly unknown[];
  readonly over: readonly unknown[];
  readonly overlaps: boolean;
}

/** The lists for a table that was merged from two, entry by entry. */
export function mergeTrackLists(
  type: unknown,
  sides: { readonly base: TableSide; readonly file: TableSide; readonly live: TableSide },
  result: TableWords,
): MergedTrackList[] {
  return trackListsOf(type).map((list) => {
    const [base, file, live] = [sides.base, sides.file, sides.live].map((side) => entriesOf(side, list));
    const picks = tracksOf(result, list.axis)
      .slice(list.first)
      .map(({ id }) => {
        const before = base!.byTrack.get(id);
        const of = (side: TrackEntries) => (side.byTrack.has(id) ? side.byTrack.get(id) : before);
        return pick(before, of(file!), of(live!));
      });
    const past = pick(base!.past, file!.past, live!.past);
    return {
      key: list.key,
      own: composed([...picks.map(({ own }) => own), ...listOf(past.own)], list),
      over: composed([...picks.map(({ over }) => over), ...listOf(past.over)], list),
      overlaps: past.overlaps || picks.some(({ overlaps }) => overlaps),
    };
  });
}

interface TrackEntries {
  readonly byTrack: ReadonlyMap<string, unknown>;
  readonly past: readonly unknown[];
}

function entriesOf({ table, lists }: TableSide, { key, axis, first }: TrackList): TrackEntries {
  const entries = listOf(lists[key]);
  const tracks = tracksOf(table, axis).slice(first);
  return {
    byTrack: new Map(tracks.map(({ id }, index) => [id, entryOf(entries[index])])),
    past: entries.slice(tracks.length),
  };
}

/** What three states of one value come to: whichever side changed it has it. */
function pick(
  base: unknown,
  file: unknown,
  live: unknown,
): Pick<MergedTrackList, 'overlaps'> & { own: unknown; over: unknown } {
  if (sameData(file, live) || sameData(file, base)) return { own: live, over: live, overlaps: false };
  if (sameData(live, base)) return { own: file, over: file, overlaps: false };
  return { own: live, over: file, overlaps: true };
}
