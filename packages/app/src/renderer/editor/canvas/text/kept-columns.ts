/**
 * Pasted cells can bring columns along. As when columns are added by command, they get their room from the others where
 * the table would leave the slide.
 */
import { sumOfTracks } from '@velmora/core/objects/tables/tracks';
import type { SharedElement } from '../../../../shared/document/crdt.ts';
import { trackListsOf, writeTrackList } from '../../../../shared/document/tables/track-lists.ts';

/**
 * @param room from the table's left edge to that of the slide on the right
 * @returns the widths that the columns have from now on
 */
export function keptColumns(
  grid: SharedElement | undefined,
  before: readonly number[],
  now: readonly number[],
  room: number,
): readonly number[] {
  const [was, wide] = [sumOfTracks(before), sumOfTracks(now)];
  if (!grid?.doc || before.length === 0 || now.length <= before.length || wide <= room) return now;
  const widths = now.map((width) => Math.max(1, Math.floor((width * was) / wide)));
  const list = trackListsOf('table').find(({ axis }) => axis === 'column')!;
  grid.doc.transact(() => writeTrackList(grid, list, widths));
  return widths;
}
