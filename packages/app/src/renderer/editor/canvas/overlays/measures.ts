/** The single guides of the theme, and the distances that show while the option key is held over something. */
import { text } from '@velmora/core/interface/text/current-text';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { SlideSize } from '@velmora/core/themes/records';
import { measureSegments } from '../../geometry/distances.ts';
import type { StaticGuide } from '../../geometry/snap-candidates.ts';
import type { Mark } from './marks.ts';

/**
 * Guides with `repeat` are left out here; `paint` in overlays.ts hands them to the theme grid. A
 * guide on axis x at 120 becomes a mark at x 120, y 0 with the height of the slide, one on axis y
 * runs across its width. Keys count the guides that are left after filtering.
 */
export function themeGuideMarks(guides: readonly StaticGuide[], { width, height }: SlideSize): readonly Mark[] {
  const single = guides.filter(({ repeat }) => !repeat);
  return single.map(({ axis, position }, index) => ({
    key: String(index),
    className: `materialized-theme-guide is-${axis}`,
    place: axis === 'x' ? { x: position, y: 0, height } : { x: 0, y: position, width },
  }));
}

/**
 * Without both frames there is nothing to measure between, so the result is empty rather than an
 * error.
 */
export function distanceMarks(selection: Frame | undefined, target: Frame | undefined): readonly Mark[] {
  if (!selection || !target) return [];
  return measureSegments(selection, target).flatMap(({ axis, from, to, at }, index): Mark[] => {
    // From 100 to 140.26 the length is 40.26, the label stands at 120.13 and reads 40.3.
    const length = to - from;
    const isAcross = axis === 'x';
    const middle = from + length / 2;
    return [
      {
        key: `line ${index}`,
        className: `materialized-measure-line is-${axis}`,
        place: isAcross ? { x: from, y: at, width: length } : { x: at, y: from, height: length },
      },
      {
        key: `label ${index}`,
        className: 'materialized-measure-label',
        place: isAcross ? { x: middle, y: at } : { x: at, y: middle },
        text: text.canvas.readout.gap(Math.round(length * 10) / 10),
      },
    ];
  });
}
