/** What shows while something moves: the lines that it snapped to, equal gaps and sizes, and an area that selects. */
import { text } from '@velmora/core/interface/text/current-text';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { SlideSize } from '@velmora/core/themes/records';
import type { ChromeGuides, GuideLine, GuideMark } from '../../geometry/snapping.ts';
import type { Mark } from './marks.ts';

/**
 * Turns the guides of a running gesture into marks: up to one line for each axis, then the smart
 * marks in their given order. An upright line needs the height of the slide and a level one its
 * width, for guides that have no span of their own. The area of a marquee is a separate mark.
 * Missing guides or a missing marquee give an empty list.
 */
export function guideMarks(guides: ChromeGuides | null, size: SlideSize): readonly Mark[] {
  if (!guides) return [];
  const { x, y, marks } = guides;
  return [
    ...(x ? [guideMark('x', x, size.height)] : []),
    ...(y ? [guideMark('y', y, size.width)] : []),
    ...marks.map(smartMark),
  ];
}

/**
 * Without a span the line crosses the slide: an x guide at 480 on a slide 540 high gets y 0 and
 * height 540.
 */
function guideMark(axis: 'x' | 'y', { position, span }: GuideLine, whole: number): Mark {
  const { start, end } = span ?? { start: 0, end: whole };
  const place =
    axis === 'x' ? { x: position, y: start, height: end - start } : { x: start, y: position, width: end - start };
  return { key: axis, className: `materialized-guide is-${axis}`, place };
}

function smartMark({ kind, from, to, value }: GuideMark, index: number): Mark {
  // A pivot is a place and not a stretch, so it needs neither length nor direction. Its key has no
  // index.
  if (kind === 'pivot') return { key: 'pivot', className: 'materialized-smart-mark is-pivot', place: from };
  const [across, down] = [to.x - from.x, to.y - from.y];
  const length = Math.hypot(across, down);
  // The longer direction decides, and a tie counts as level. An angle is never upright here,
  // because it is turned instead.
  const isUpright = kind !== 'angle' && Math.abs(down) > Math.abs(across);
  const shown = kind === 'gap' && value !== undefined ? text.canvas.readout.gap(value) : undefined;
  // Taking the smaller coordinate lets the ends come in either order: from 100 to 40 gives x 40
  // and width 60. An angle must begin at "from", since it is turned about there; 0 across and 10
  // down gives 90 degrees.
  return {
    key: `${kind} ${index}`,
    className: `materialized-smart-mark is-${kind} is-${isUpright ? 'y' : 'x'}`,
    place: isUpright
      ? { x: from.x, y: Math.min(from.y, to.y), height: length }
      : { x: kind === 'angle' ? from.x : Math.min(from.x, to.x), y: from.y, width: length },
    ...(kind === 'angle' && { rotation: (Math.atan2(down, across) * 180) / Math.PI }),
    ...(shown !== undefined && { marks: [{ key: 'value', className: 'materialized-smart-value', text: shown }] }),
  };
}

export function marqueeMarks(marquee: Frame | null): readonly Mark[] {
  return marquee ? [{ key: 'marquee', className: 'materialized-marquee', place: marquee }] : [];
}
