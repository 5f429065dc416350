/**
 * Which row and column of a new table are which of the old one. A table that comes as a whole, from a file or as typed
 * Markdown, has no ids; so its tracks are told by what they say. Those that stay keep their ids, and only the cells that
 * differ are written.
 */
import { groupedBy } from '@velmora/core/base/data/lists';
import { dataKey, sameData } from '@velmora/core/base/data/plain-data';
import type { TextDelta } from '../words/delta.ts';
import { samePairs } from '../words/sequence-diff.ts';
import { cellWords, newTrackIds, type TableWords, type TrackIdMaker } from './table-words.ts';

export interface Alignment {
  /** For each new position the old one that it is, or null. */
  readonly kept: readonly (number | null)[];
  /** The new positions of what stands elsewhere than before. */
  readonly moved: ReadonlySet<number>;
}

export interface TableMatch {
  readonly rows: Alignment;
  readonly columns: Alignment;
}

/** `category`: a row is told by its first cell alone, as in the data of a chart, or by its figures where all names are new. */
export type MatchMode = 'words' | 'category';

export function matchTableTracks(old: TableWords, next: TableWords, mode: MatchMode = 'words'): TableMatch {
  const sign = sameTexts(old, next) ? textSignature : dataKey;
  const headsOf = (table: TableWords) => table.columns.map(({ id }) => sign(cellWords(table, table.rows[0]!.id, id)));
  const columns = alignKeyLists(headsOf(old), headsOf(next));
  if (mode === 'category') return { rows: alignCategories(old, next), columns };

  const pairs = columns.kept.flatMap((from, to) => (from === null ? [] : [{ from, to }]));
  const oldNumbers = new Map(pairs.map(({ from }, number) => [old.columns[from]!.id, number]));
  const newNumbers = new Map(pairs.map(({ to }, number) => [next.columns[to]!.id, number]));
  return { rows: alignKeyLists(rowKeys(old, oldNumbers, sign), rowKeys(next, newNumbers, sign)), columns };
}

/** The new table with the ids of the tracks that the old one had. */
export function giveTableIdentities(
  old: TableWords,
  next: TableWords,
  mode?: MatchMode,
  idOf: TrackIdMaker = newTrackIds([...old.rows, ...old.columns].map(({ id }) => id)),
): TableWords {
  const match = matchTableTracks(old, next, mode);
  const idsOf = (axis: 'row' | 'column', { kept }: Alignment, tracks: TableWords['rows']) =>
    kept.map((from, index) => (from === null ? idOf(axis, index) : tracks[from]!.id));
  const rowIds = idsOf('row', match.rows, old.rows);
  const columnIds = idsOf('column', match.columns, old.columns);
  const columnOf = new Map(next.columns.map(({ id }, index) => [id, columnIds[index]!]));
  const cells = next.rows.flatMap(({ id }, index): [string, Map<string, TextDelta>][] => {
    const filled = next.cells.get(id);
    if (!filled) return [];
    return [[rowIds[index]!, new Map(Array.from(filled, ([column, words]) => [columnOf.get(column)!, words]))]];
  });
  return {
    rows: next.rows.map((row, index) => ({ ...row, id: rowIds[index]! })),
    columns: next.columns.map((column, index) => ({ ...column, id: columnIds[index]! })),
    cells: new Map(cells),
  };
}

// Keys

/** Whether the tables differ in nothing but the look of their words. */
function sameTexts(old: TableWords, next: TableWords): boolean {
  if (old.rows.length !== next.rows.length || old.columns.length !== next.columns.length) return false;
  return old.rows.every(({ id: oldRow }, row) =>
    old.columns.every(({ id: oldColumn }, column) => {
      const words = cellWords(next, next.rows[row]!.id, next.columns[column]!.id);
      return textSignature(cellWords(old, oldRow, oldColumn)) === textSignature(words);
    }),
  );
}

/** What the words say, however they look. */
function textSignature(delta: TextDelta): string {
  return delta.map(({ insert }) => (typeof insert === 'string' ? insert : `\0${dataKey(insert)}\0`)).join('');
}

function categoryKeys(table: TableWords): string[] {
  const first = table.columns[0]!.id;
  return table.rows.map(({ id }, index) =>
    index === 0 ? 'header' : `category ${textSignature(cellWords(table, id, first))}`,
  );
}

/** By their names, or by their figures where all names are translated and the figures are still the same. */
function alignCategories(old: TableWords, next: TableWords): Alignment {
  const names = [categoryKeys(old), categoryKeys(next)] as const;
  const known = new Set(names[0]);
  if (names[1].slice(1).some((name) => known.has(name))) return alignKeyLists(...names);
  const figures = [figureKeys(old), figureKeys(next)] as const;
  return alignKeyLists(...(sameData(figures[0].toSorted(), figures[1].toSorted()) ? figures : names));
}

/** The digits of each row, however much room its language leaves between them. */
function figureKeys({ rows, columns, cells }: TableWords): string[] {
  return rows.map(({ id }, index) => {
    const figures = columns.slice(1).map((column) => textSignature(cells.get(id)?.get(column.id) ?? []));
    return index === 0 ? 'header' : figures.map((figure) => figure.replaceAll(/\s/g, '')).join(' ');
  });
}

/** What each row says in the columns that both tables have. */
function rowKeys(
  table: TableWords,
  numbers: ReadonlyMap<string, number>,
  sign: (delta: TextDelta) => string,
): string[] {
  return table.rows.map(({ id }) => {
    const cells = Array.from(table.cells.get(id) ?? []).flatMap(([column, words]): [number, string][] => {
      const number = numbers.get(column);
      return number === undefined ? [] : [[number, sign(words)]];
    });
    return JSON.stringify(cells.sort(([a], [b]) => a - b));
  });
}

// Alignment

interface Pair {
  old: number;
  next: number;
}

/**
 * Pairs equal keys in their order, then what moved, and then, between two pairs, what was changed where it stands. A key
 * that comes several times is never taken for moved.
 */
export function alignKeyLists(old: readonly string[], next: readonly string[]): Alignment {
  const pairs = samePairs(old, next).map(([from, to]): Pair => ({ old: from, next: to }));
  const kept: (number | null)[] = next.map(() => null);
  const used = new Set<number>();
  const pair = (from: number, to: number) => {
    kept[to] = from;
    used.add(from);
  };
  for (const { old: from, next: to } of pairs) pair(from, to);

  const moved = new Set<number>();
  const placesOf = (keys: readonly string[]) => groupedBy(keys.keys(), (index) => keys[index]!);
  const [oldPlaces, newPlaces] = [placesOf(old), placesOf(next)];
  for (const [key, [to, ...more]] of newPlaces) {
    const [from, ...others] = oldPlaces.get(key) ?? [];
    if (to === undefined || from === undefined || more.length > 0 || others.length > 0 || kept[to] !== null) continue;
    pair(from, to);
    moved.add(to);
  }

  slideEqualRuns(pairs, old, next, kept, used);
  for (const gap of gapsBetween(pairs, old.length, next.length)) {
    let from = gap.old.start;
    for (let to = gap.next.start; to < gap.next.end; to++) {
      if (kept[to] !== null) continue;
      while (from < gap.old.end && used.has(from)) from++;
      if (from === gap.old.end) break;
      pair(from, to);
    }
  }
  return { kept, moved };
}

interface Gap {
  readonly old: { readonly start: number; readonly end: number };
  readonly next: { readonly start: number; readonly end: number };
}

/** One before each pair, and one behind the last. */
function gapsBetween(pairs: readonly Pair[], oldLength: number, newLength: number): Gap[] {
  return [...pairs, { old: oldLength, next: newLength }].map((end, index) => {
    const before = pairs[index - 1] ?? { old: -1, next: -1 };
    return { old: { start: before.old + 1, end: end.old }, next: { start: before.next + 1, end: end.next } };
  });
}

/**
 * Of several equal rows in a row any could be the one that came or went. The run is moved to where the rest of both
 * tables then fits in place.
 */
function slideEqualRuns(
  pairs: Pair[],
  old: readonly string[],
  next: readonly string[],
  kept: (number | null)[],
  used: Set<number>,
): void {
  for (let start = 0, end; start < pairs.length; start = end) {
    const first = pairs[start]!;
    end = start + 1;
    while (end < pairs.length && isNextOf(pairs[end]!, pairs[end - 1]!) && old[pairs[end]!.old] === old[first.old])
      end++;

    const [before, after] = [pairs[start - 1], pairs[end]];
    const last = pairs[end - 1]!;
    const balance = (from: Pair, to: Pair) => {
      let [oldFree, newFree] = [0, 0];
      for (let at = from.old + 1; at < to.old; at++) if (!used.has(at)) oldFree++;
      for (let at = from.next + 1; at < to.next; at++) if (kept[at] === null) newFree++;
      return oldFree - newFree;
    };
    const balanceBefore = balance(before ?? { old: -1, next: -1 }, first);
    const balanceAfter = balance(last, after ?? { old: old.length, next: next.length });
    if (balanceBefore * balanceAfter >= 0) continue;

    const slidesNew = balanceBefore > 0;
    const drift = slidesNew ? first.old - first.next : first.next - first.old;
    const reach = Math.min(Math.abs(balanceBefore), Math.abs(balanceAfter), drift);
    const [keys, from] = slidesNew ? [next, last.next] : [old, last.old];
    let count = 0;
    while (count < reach && keys[from + count + 1] === old[first.old]) count++;
    if (count === 0) continue;

    const run = pairs.slice(start, end);
    for (const pair of run) {
      kept[pair.next] = null;
      used.delete(pair.old);
    }
    for (const pair of run) {
      if (slidesNew) pair.next += count;
      else pair.old += count;
      kept[pair.next] = pair.old;
      used.add(pair.old);
    }
  }
}

function isNextOf(pair: Pair, before: Pair): boolean {
  return pair.old === before.old + 1 && pair.next === before.next + 1;
}
