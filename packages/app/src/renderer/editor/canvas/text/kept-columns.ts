/**
 * Columns of the table in which somebody types. Pasted cells can bring more along: as when columns are added by command,
 * they get their room from the others where the table would leave the slide.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { columnsFilling, type TableTheme } from '@velmora/core/objects/tables/fitted-columns';
import { sumOfTracks } from '@velmora/core/objects/tables/tracks';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { SharedElement } from '../../../../shared/document/crdt.ts';
import { readTrackLists, trackListsOf, writeTrackList } from '../../../../shared/document/tables/track-lists.ts';

/**
 * @param before their widths until now
 * @param edge where the slide ends on the right
 * @returns the widths that the columns have from now on
 */
export function keptColumns(
  grid: SharedElement | undefined,
  table: SlideObject & { readonly type: 'table' },
  { before, now, edge }: { readonly before: readonly number[]; readonly now: readonly number[]; readonly edge: number },
  theme: TableTheme,
): readonly number[] {
  if (!grid?.doc || before.length === 0 || now.length < before.length || sameData(now, before)) return now;
  const list = trackListsOf('table').find(({ axis }) => axis === 'column')!;
  const isAsMany = now.length === before.length;
  // Widths that nobody gave follow from the words. They would move below the hands of whoever types.
  const isHeld = isAsMany && readTrackLists(grid, 'table')[list.key] === undefined;
  if (!isHeld && (isAsMany || table.frame.x + sumOfTracks(now) <= edge)) return now;
  const widths = isHeld ? before : columnsFilling({ ...table, columnWidths: now }, sumOfTracks(before), theme);
  grid.doc.transact(() => writeTrackList(grid, list, widths));
  return widths;
}
