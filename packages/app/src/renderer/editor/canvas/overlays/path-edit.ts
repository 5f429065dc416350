/** A path whose points are edited: squares are corners, circles curves, and the selected point shows its handles. */
import { writePathData } from '@velmora/core/base/paths/write-path-data';
import { text } from '@velmora/core/interface/text/current-text';
import type { SlideSize } from '@velmora/core/themes/records';
import { type EditedPath, onSlide } from '../../geometry/edited-path.ts';
import { type HandleSide, pathMidpoints, pathPointAt } from '../../geometry/path-points.ts';
import type { PathPointAddress } from '../../geometry/smooth-point.ts';
import type { PathPresses } from '../gestures/path-editing.ts';
import type { Mark } from './marks.ts';

/**
 * Describes an edited path as marks to press and as path data, and draws such data in an SVG
 * element. The contours are held in the path's own coordinates, and onSlide takes each place to
 * the slide as it is given out. A mark carries its address, contour and index, both in its data
 * and in its press callback, so a press reaches the right point. The marks and the lines come from
 * separate functions, which must be given the same path and selection to agree.
 */
export interface PathEditView {
  readonly path: EditedPath;
  readonly selected: PathPointAddress | null;
  /** A point or a handle is being dragged. */
  readonly isHeld: boolean;
  readonly presses: PathPresses;
}

export function pathEditMarks(view: PathEditView): readonly Mark[] {
  const { path, selected, isHeld, presses } = view;
  const { midpoint } = text.canvas.path;
  const { label, ...help } = midpoint;
  // While a point or handle is held there are no midpoints to press, and they are not worked out.
  const middles = isHeld ? [] : pathMidpoints(path.contours);
  return [
    ...middles.map(({ contour, index, point }) => ({
      key: `middle ${contour}:${index}`,
      className: 'materialized-path-midpoint',
      place: onSlide(path, point),
      data: { vqPathMidpoint: `${contour}:${index}` },
      help: { label: label(index + 1), ...help },
      onPress: (event: PointerEvent) => presses.midpoint({ contour, index }, event),
    })),
    ...path.contours.flatMap(({ points }, contour) =>
      points.flatMap((_, index) => pointMarks(view, { contour, index }, selected)),
    ),
  ];
}

function pointMarks(view: PathEditView, at: PathPointAddress, selected: PathPointAddress | null): readonly Mark[] {
  const { path, presses } = view;
  const { contour, index } = at;
  // The address comes from the loop over these same contours, so there is a point at it.
  const point = pathPointAt(path.contours, at)!;
  // With nothing selected, the comparison is with undefined, which no contour number equals.
  const isSelected = contour === selected?.contour && index === selected.index;
  const { label, title, info, rows, cornerRows } = text.canvas.path.point;
  // One handle is enough to make a point smooth. This picks both its class and its rows of help.
  const isSmooth = point.in !== undefined || point.out !== undefined;
  const help = { title, info, rows: isSmooth ? rows : cornerRows };
  const states = [isSelected && 'is-selected', isSmooth && 'is-smooth'].filter(Boolean);
  // The handles of the selected point stand before the point itself in the list. The label names
  // the contour, counted from 1, when the path has more than one.
  return [
    ...(isSelected ? (['in', 'out'] as const).flatMap((side) => handleMark(view, at, side)) : []),
    {
      key: `${contour}:${index}`,
      className: ['materialized-path-point', ...states].join(' '),
      place: onSlide(path, point),
      data: { vqPathPoint: `${contour}:${index}` },
      help: { label: label(index + 1, path.contours.length > 1 ? contour + 1 : undefined), ...help },
      onPress: (event) => presses.point(at, 'point', event),
      onDoubleClick: () => presses.toggle(at),
    },
  ];
}

function handleMark({ path, presses }: PathEditView, at: PathPointAddress, side: HandleSide): readonly Mark[] {
  // A corner, or a point with a handle on one side, gives no mark for the side that is missing.
  const handle = pathPointAt(path.contours, at)![side];
  if (!handle) return [];
  const { label, ...help } = text.canvas.path.handle;
  return [
    {
      key: side,
      className: 'materialized-path-handle',
      place: onSlide(path, handle),
      data: { vqPathHandle: `${at.contour}:${at.index}:${side}` },
      help: { label: label(side, at.index + 1), ...help },
      onPress: (event) => presses.point(at, side, event),
    },
  ];
}

/** The path itself, and the lines from the selected point to its handles. */
export function pathEditLines({ path, selected }: Pick<PathEditView, 'path' | 'selected'>): string {
  const point = selected ? pathPointAt(path.contours, selected) : undefined;
  // Each handle gets an open contour of two points, from the selected point to the handle. These
  // stay in the path's coordinates, because the transform below is applied to them together with
  // the contours.
  const toHandles = [point?.in, point?.out].flatMap((handle) =>
    handle ? [{ closed: false, points: [{ x: point!.x, y: point!.y }, handle] }] : [],
  );
  return writePathData([...path.contours, ...toHandles], { precision: 2, transform: (place) => onSlide(path, place) });
}

const SVG = 'http://www.w3.org/2000/svg';

/** Lines over the slide, given as path data in its units. They are as thin at any zoom. */
export function createPathLines(layer: HTMLElement, className: string): (data: string | null, size: SlideSize) => void {
  // The elements are made once and kept by the returned function, which changes their attributes
  // on later calls.
  const drawing = document.createElementNS(SVG, 'svg');
  const path = document.createElementNS(SVG, 'path');
  drawing.setAttribute('class', className);
  drawing.append(path);
  return (data, { width, height }) => {
    // Null takes the drawing out of the layer but keeps the element, so the next data can put it
    // back.
    if (data === null) {
      drawing.remove();
      return;
    }
    drawing.setAttribute('viewBox', `0 0 ${width} ${height}`);
    path.setAttribute('d', data);
    // Appending just when it is out of the document keeps its place among its siblings during
    // updates.
    if (!drawing.isConnected) layer.append(drawing);
  };
}
