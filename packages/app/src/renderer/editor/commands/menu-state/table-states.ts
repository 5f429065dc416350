/** Whether the selected table can get or lose rows and columns. Those that go are the ones of a cell. */
import type { MenuState } from '@velmora/core/interface/commands/menu-state';
import { tableShapeOf } from '@velmora/core/objects/tables/tracks';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import type { TableCell } from '../../plans/table-tracks.ts';
import { themeWordsReason } from '../../plans/text-facts.ts';
import { selectedObjectsOf } from '../../state/shown-objects.ts';

export interface TableStateInputs {
  readonly slide: ResolvedSlide | null;
  readonly objectIds: readonly string[];
  readonly readOnly: boolean;
}

type TableSize = ReturnType<typeof tableShapeOf>;

/** How large the selected table is; without rows and columns when none can be changed. */
export function changeableTable({ slide, objectIds, readOnly }: TableStateInputs): TableSize {
  const [table, another] = selectedObjectsOf(slide, objectIds);
  const isFree =
    !readOnly &&
    slide &&
    table?.type === 'table' &&
    !another &&
    !slideHierarchy(slide).hasFlag(table.id, 'locked') &&
    !themeWordsReason(table, slide, 'table');
  return isFree ? tableShapeOf(table) : { rows: 0, columns: 0 };
}

export const tableStates = (
  { rows, columns }: TableSize,
  cell: TableCell | undefined,
): Pick<MenuState, 'canAddTableTracks' | 'canDeleteTableRow' | 'canDeleteTableColumn'> => ({
  canAddTableTracks: rows > 0,
  canDeleteTableRow: cell !== undefined && rows > 1,
  canDeleteTableColumn: cell !== undefined && columns > 1,
});
