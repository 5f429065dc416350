/**
 * Moving slides by one place in the list that the navigator shows. The heading of a section is a row of that list, so a
 * slide can pass it and then belongs to the other section.
 */
import { groupedBy } from '@velmora/core/base/data/lists';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

export interface SlidesInSections {
  readonly slides: readonly Pick<ResolvedSlide, 'id' | 'section'>[];
  readonly sections?: readonly { readonly id: string }[] | undefined;
}

type Row = { readonly start: string } | { readonly slide: string; readonly section: string | undefined };

/** Null when nothing can move that way. @param toward below 0 for earlier */
export function moveSlidesOperation(
  { slides, sections = [] }: SlidesInSections,
  selectedSlideIds: readonly string[],
  toward: number,
): OperationRecord | null {
  const first = sections[0]?.id;
  const bySection = groupedBy(slides, ({ section }) => section ?? first);
  const rowsOf = (section: string | undefined): readonly Row[] =>
    (bySection.get(section) ?? []).map(({ id }) => ({ slide: id, section }));
  const rows =
    first === undefined
      ? slides.map(({ id }): Row => ({ slide: id, section: undefined }))
      : sections.flatMap(({ id }, index) => [...(index > 0 ? [{ start: id }] : []), ...rowsOf(id)]);

  const moved = movedRows(rows, new Set(selectedSlideIds), toward);
  if (moved.every((row, index) => row === rows[index])) return null;

  const order: string[] = [];
  const changed = new Map<string, string[]>();
  let section = first;
  for (const row of moved) {
    if ('start' in row) {
      section = row.start;
      continue;
    }
    order.push(row.slide);
    if (section === undefined || row.section === section) continue;
    changed.set(section, [...(changed.get(section) ?? []), row.slide]);
  }
  const moves = Array.from(changed, ([sectionId, slideIds]): OperationRecord => {
    return { type: 'moveSlides', slideIds, sectionId, beforeSlideId: null };
  });
  return joinOperations([...moves, { type: 'reorderSlides', order }]);
}

/** Each run of selected rows changes places with the row beside it. */
function movedRows(rows: readonly Row[], selected: ReadonlySet<string>, toward: number): readonly Row[] {
  const isSelected = (row: Row | undefined): boolean => row !== undefined && 'slide' in row && selected.has(row.slide);
  const result = toward < 0 ? [...rows] : rows.toReversed();
  for (let index = 1; index < result.length; index++) {
    const [before, row] = [result[index - 1]!, result[index]!];
    if (isSelected(row) && !isSelected(before)) [result[index - 1], result[index]] = [row, before];
  }
  return toward < 0 ? result : result.reverse();
}
