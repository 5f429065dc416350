/**
 * A name of a chart in the place of another one: "Center" that is spelled "Centre" now, or the party that came fifth in the
 * place of the one that did before. Only the first is the same row or column still, with its colour.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import type { TrackAxis } from '../layout.ts';
import { cellWords, type TableWords, tracksOf } from './table-words.ts';

/**
 * The rows or columns that kept their place and their id and stand for something else. While all figures stay, names are
 * only spelled otherwise. And where all of them are new, the table was translated or is another one, and keeps its colours by
 * place.
 */
export function replacedNames(before: TableWords, after: TableWords, axis: TrackAxis): ReadonlySet<string> {
  const known = new Set(tracksOf(before, axis).map(({ id }) => id));
  const kept = tracksOf(after, axis)
    .slice(1)
    .filter(({ id }) => known.has(id));
  const renamed = kept.filter(({ id }) => !isSameName(nameOf(before, axis, id), nameOf(after, axis, id)));
  const isOther = renamed.length > 0 && renamed.length < kept.length && !sameData(figuresOf(before), figuresOf(after));
  return new Set(isOther ? renamed.map(({ id }) => id) : []);
}

/** Also with a note behind it, as in "Labour*". */
const isSameName = (old: string, now: string): boolean => now === old || (old !== '' && now.startsWith(old));

/** What the rows or columns of a chart are called. */
export const trackNames = (table: TableWords, axis: TrackAxis): readonly string[] =>
  tracksOf(table, axis).map(({ id }) => nameOf(table, axis, id));

function nameOf(table: TableWords, axis: TrackAxis, id: string): string {
  const [heading] = tracksOf(table, axis === 'row' ? 'column' : 'row');
  return (axis === 'row' ? cellWords(table, id, heading!.id) : cellWords(table, heading!.id, id))
    .map(({ insert }) => (typeof insert === 'string' ? insert : ''))
    .join('')
    .trim();
}

const figuresOf = (table: TableWords) =>
  table.rows.slice(1).map((row) => table.columns.slice(1).map((column) => cellWords(table, row.id, column.id)));
