/** Handles in the gaps of objects that stand in a row or a column with equal distances. */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { EqualSpacing } from '../../geometry/equal-spacing.ts';
import { extentOf } from '../../geometry/snapping.ts';
import type { Mark } from './marks.ts';

/** Narrower gaps leave no room for their handle, in pixels. */
const LEAST_GAP = 12;

export function spacingMarks(
  spacing: EqualSpacing | null,
  scale: number,
  onPress: (spacing: EqualSpacing, gap: number, event: PointerEvent) => void,
): readonly Mark[] {
  // The gap is in slide units and the scale turns it into screen pixels: a gap of 20 at scale 0.5
  // is 10 pixels wide and gets no handles.
  if (!spacing || spacing.gap * scale < LEAST_GAP) return [];
  const { axis, members } = spacing;
  const [along, across] = axis === 'horizontal' ? (['x', 'y'] as const) : (['y', 'x'] as const);
  // Skipping the first member shifts the index by one, so `members[gap]` is the neighbour before
  // `later`, and n members give n - 1 handles.
  return members.slice(1).map((later, gap) => {
    const earlier = members[gap]!;
    // Halfway through the gap: an end at 100 and a start at 140 give 120.
    const between = (extentOf(earlier.bounds, along).end + extentOf(later.bounds, along).start) / 2;
    const [one, other] = [extentOf(earlier.bounds, across), extentOf(later.bounds, across)];
    // The middle of the stretch that both neighbours share across the row: 0 to 100 and 40 to 200
    // give (40 + 100) / 2 = 70.
    const beside = (Math.max(one.start, other.start) + Math.min(one.end, other.end)) / 2;
    const { label, ...help } = text.canvas.spacing;
    return {
      key: later.object.id,
      className: `materialized-spacing-handle is-${axis}`,
      place: axis === 'horizontal' ? { x: between, y: beside } : { x: beside, y: between },
      data: { vqSpacingHandle: later.object.id, vqSpacingBefore: earlier.object.id, vqSpacingAxis: axis },
      help: { label: label(objectDisplayName(later.object as SlideObject)), ...help },
      onPress: (event) => onPress(spacing, gap, event),
    };
  });
}
