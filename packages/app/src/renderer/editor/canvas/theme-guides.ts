/** The guides and the grid of the theme: lines that objects snap to. */
import type { SlideSize, ThemeMaster } from '@velmora/core/themes/records';
import { columnGrid, type StaticGuide } from '../geometry/snap-candidates.ts';
import { editorUi, type EditorUiState } from '../state/editor-ui-store.ts';
import type { CanvasContext } from './canvas-context.ts';

/**
 * Two separate switches: either kind of line can be shown while the other is hidden.
 */
type Shown = Pick<EditorUiState, 'guidesVisible' | 'gridVisible'>;

/**
 * Without a master, or with both switches off, the list is empty.
 */
function themeGuides(
  master: Pick<ThemeMaster, 'guides' | 'grid'> | undefined,
  { width, height }: SlideSize,
  { guidesVisible, gridVisible }: Shown,
): readonly StaticGuide[] {
  const { guides = [], grid } = master ?? {};
  const own = guidesVisible ? guides.map(({ axis, offset }): StaticGuide => ({ axis, position: offset })) : [];
  if (!gridVisible || !grid) return own;
  const { columns, baseline } = grid;
  const layout = columns && columnGrid(columns, width);
  // Only the two edges of the first column are listed, since the repeat carries each across the
  // others. With a margin of 100, columns of 200, a step of 220 and a count of 3, left edges run
  // 100, 320, 540 and right edges 300, 520, 740.
  const edges = layout ? [layout.margin, layout.margin + layout.columnWidth] : [];
  return [
    ...own,
    ...edges.map((position): StaticGuide => {
      // The layout is there whenever this runs, as without one there are no edges to map.
      const { step, count } = layout!;
      return { axis: 'x', position, repeat: { step, end: position + step * (count - 1) } };
    }),
    ...(baseline
      ? [{ axis: 'y', position: baseline.start, repeat: { step: baseline.increment, end: height } } as const]
      : []),
  ];
}

export function themeGuidesNow({ session, viewport }: CanvasContext): readonly StaticGuide[] {
  const { snapshot } = session.runtime.getState();
  return themeGuides(snapshot?.master?.document, viewport.slideSize, editorUi());
}
