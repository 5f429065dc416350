/**
 * A name of a chart in the place of another one: "Center" that is spelled "Centre" now, or the party that came fifth in the
 * place of the one that did before. Only the first is the same row or column still, with its colour.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import type { TrackAxis } from '../layout.ts';
import { cellWords, type TableWords, tracksOf } from './table-words.ts';

/**
 * The rows or columns that kept their place and their id and stand for something else. Those have another name and other
 * figures. Where that is so for most of them, the table was translated or is another one, and keeps its colours by place.
 */
export function replacedNames(before: TableWords, after: TableWords, axis: TrackAxis): ReadonlySet<string> {
  const known = new Set(tracksOf(before, axis).map(({ id }) => id));
  const kept = tracksOf(after, axis)
    .slice(1)
    .filter(({ id }) => known.has(id));
  const renamed = kept.filter(({ id }) => !isSameName(nameOf(before, axis, id), nameOf(after, axis, id)));
  if (renamed.length * 2 >= kept.length) return new Set();
  return new Set(renamed.filter(({ id }) => !hasFiguresOf(before, after, axis, id)).map(({ id }) => id));
}

/** Also with a note behind it, as in "Labour*". */
const isSameName = (old: string, now: string): boolean => now === old || (old !== '' && now.startsWith(old));

function nameOf(table: TableWords, axis: TrackAxis, id: string): string {
  const [heading] = tracksOf(table, axis === 'row' ? 'column' : 'row');
  return wordsAt(table, axis, id, heading!.id)
    .map(({ insert }) => (typeof insert === 'string' ? insert : ''))
    .join('')
    .trim();
}

function hasFiguresOf(before: TableWords, after: TableWords, axis: TrackAxis, id: string): boolean {
  const known = new Set(tracksOf(before, axis === 'row' ? 'column' : 'row').map((crossing) => crossing.id));
  return tracksOf(after, axis === 'row' ? 'column' : 'row')
    .slice(1)
    .every(
      (crossing) =>
        !known.has(crossing.id) ||
        sameData(wordsAt(before, axis, id, crossing.id), wordsAt(after, axis, id, crossing.id)),
    );
}

const wordsAt = (table: TableWords, axis: TrackAxis, id: string, crossing: string) =>
  axis === 'row' ? cellWords(table, id, crossing) : cellWords(table, crossing, id);
