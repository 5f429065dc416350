/** What dragging a handle in space does, in words. */
import { text } from '@velmora/core/interface/text/current-text';
import type { Manipulator } from '../../geometry/manipulator/handles.ts';
import type { LaidHandle } from '../../geometry/manipulator/layout.ts';
import type { MarkHelp } from './marks.ts';

/**
 * Chooses the words for one handle by its part, the tool and the way it is laid out, and returns
 * them as help for a mark. Aiming is settled first, whatever the tool; then come rotating and
 * scaling, and what is left is moving. Within a tool an axis is tried before a plane, and the last
 * return serves the handle that has neither.
 */
export function spaceHandleHelp({ tool }: Manipulator, { handle, ...laid }: LaidHandle): MarkHelp {
  const words = text.canvas.manipulator;
  const named = (
    { title, info }: { readonly title: string; readonly info: string },
    rows: MarkHelp['rows'],
  ): MarkHelp => ({
    label: title,
    title,
    info,
    ...(rows && { rows }),
  });
  // Titles for axes and planes are functions of a name; this fills the name in, so that named can
  // take both kinds of entry.
  const along = (entry: { readonly title: (axis: string) => string; readonly info: string }, axis: string) => ({
    title: entry.title(axis),
    info: entry.info,
  });
  // A plane is known by its normal and named by the other two axes: "z" gives "XY".
  const plane = (normal: string): string => ['X', 'Y', 'Z'].filter((axis) => axis !== normal.toUpperCase()).join('');
  if (handle.part === 'aim') return named(words.aim, words.aimRows);
  if (tool === 'rotate') {
    if ('axis' in handle) return named(along(words.rotateAxis, handle.axis.toUpperCase()), words.rotateRows);
    return named(handle.part === 'view' ? words.rotateView : words.rotateFree, words.rotateRows);
  }
  // An axis laid out as a circle has its own words for scaling and moving, apart from those for an
  // axis seen from the side.
  const isEndOn = laid.form === 'circle';
  if (tool === 'scale') {
    if ('axis' in handle) {
      const entry = isEndOn ? words.scaleAxisEndOn : words.scaleAxis;
      return named(along(entry, handle.axis.toUpperCase()), words.scaleRows);
    }
    if ('normal' in handle) return named(along(words.scalePlane, plane(handle.normal)), words.scaleRows);
    return named(words.scaleCenter, words.scaleRows);
  }
  if ('axis' in handle) {
    // Which way is nearer matters just for the circle, where it chooses between two wordings for
    // moving.
    const above = laid.form === 'circle' && laid.upNearer;
    const entry = isEndOn ? (above ? words.moveAxisEndOnAbove : words.moveAxisEndOn) : words.moveAxis;
    return named(along(entry, handle.axis.toUpperCase()), words.moveRows);
  }
  if ('normal' in handle) return named(along(words.movePlane, plane(handle.normal)), words.moveRows);
  return named(words.moveView, words.moveRows);
}
