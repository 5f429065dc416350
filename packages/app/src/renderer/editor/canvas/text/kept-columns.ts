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

interface Widths {
  /** Until now. */
  readonly before: readonly number[];
  readonly now: readonly number[];
  /** Those that the layout has drawn there. */
  readonly drawn: readonly number[] | undefined;
  /** Where the slide ends on the right. */
  readonly edge: number;
}

/** @returns the widths that the columns have from now on */
export function keptColumns(
  grid: SharedElement | undefined,
  table: SlideObject & { readonly type: 'table' },
  { before, now, drawn, edge }: Widths,
  theme: TableTheme,
): readonly number[] {
  if (!grid?.doc || before.length === 0 || now.length < before.length) return now;
  if (sameData(now, before) && (given.has(grid) || isGiven(before, drawn))) return now;
  const list = trackListsOf('table').find(({ axis }) => axis === 'column')!;
  const isAsMany = now.length === before.length;
  // Widths that nobody gave follow from the words. They would move below the hands of whoever types, or once he is done.
  const isHeld = isAsMany && readTrackLists(grid, 'table')[list.key] === undefined;
  given.add(grid);
  if (!isHeld && (isAsMany || table.frame.x + sumOfTracks(now) <= edge)) return now;
  const widths = isHeld ? before : columnsFilling({ ...table, columnWidths: now }, sumOfTracks(before), theme);
  grid.doc.transact(() => writeTrackList(grid, list, widths));
  return widths;
}

/** Tables whose columns have widths of their own. To ask a large one takes too long for every key. */
const given = new WeakSet<SharedElement>();

/** By the layout, or by what columns have without one. */
function isGiven(widths: readonly number[], drawn: readonly number[] | undefined): boolean {
  return drawn ? sameData(widths, drawn) : widths.every((width) => width === widths[0]);
}
