/** The handles that an object has beside those for its size and rotation, with what each does. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import type { CanvasLine, CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { tableShapeOf } from '@velmora/core/objects/tables/tracks';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { isUnfilledPlaceholder } from '@velmora/core/scene/slide-facts';
import { anchorBasis, anchorPointForDrag } from '../../geometry/anchor-point.ts';
import {
  dragGradientCenter,
  dragGradientLine,
  gradientCenterPlace,
  type GradientFrame,
  type GradientHandle,
  gradientLineEnds,
} from '../../../../shared/plans/gradient-line.ts';
import {
  bendHandlePlace,
  draggedBend,
  draggedTail,
  starHandlePlace,
  starPointsAt,
  tailHandlePlace,
} from '../../geometry/handle-places.ts';
import {
  resizedTrack,
  tableTracks,
  type TrackAxis,
  trackBoundaries,
  trackHandlePlace,
} from '../../geometry/table-edges.ts';
import { anchorOf } from '../../plans/handle-commit.ts';
import type { MarkHelp } from '../overlays/marks.ts';
import { rotationOf } from '../rotation-of.ts';
import type { Adjustment, AdjustmentMove, AdjustmentStep } from './adjust.ts';

/**
 * A handle as it is drawn, together with what dragging it does. Each one keeps the object as it
 * was when the handle was made, and `move` reckons from that state and from the place of the
 * press, never from the move before. So it can be called any number of times in a drag without
 * adding up, and the last answer alone is what `AdjustGesture` commits.
 */
export interface AdjustmentHandle extends Adjustment {
  readonly className: string;
  /**
   * Partial because some handles are mere points, with x and y but no size.
   */
  readonly place: Partial<Frame>;
  readonly rotation?: number;
  readonly data: Readonly<Record<string, string>>;
  readonly help: MarkHelp;
}

/**
 * What the object itself doesn't tell. The plan and `isAnimated` matter to tables, the name to the
 * anchor point.
 */
export interface AdjustmentContext {
  /**
   * Without it a table is reckoned with no needs of its rows and a default scale of 1.
   */
  readonly plan: AnimationScene | undefined;
  /** The line of a gradient or the anchor point that stands open. */
  readonly editor: 'gradient' | 'anchor' | null;
  /** In a step. */
  readonly isAnimated: boolean;
  readonly name: string;
}

/** How near the anchor point must come to a corner, a side or the middle to stay there, in pixels. */
const ANCHOR_DISTANCE = 8;

/**
 * The handle of the type comes first, then those of the open editor; `editor` has one value, so
 * anchor and gradient never show together. A star whose linear gradient stands open gets four:
 * points, start, line, end. A line returns early and has at most its bend, whatever editor is
 * open.
 */
export function adjustmentHandles(object: CanvasObject, context: AdjustmentContext): readonly AdjustmentHandle[] {
  if (object.type === 'audio' || object.type === 'web-video') return [];
  if (object.type === 'line') return object.connection === 'curved' ? [bendHandle(object)] : [];
  const own = [
    ...(context.editor === 'anchor' ? [anchorHandle(object, context)] : []),
    ...(context.editor === 'gradient' ? gradientHandles(object) : []),
  ];
  if (object.type === 'table') return [...tableHandles(object, context), ...own];
  if (object.type !== 'shape') return own;
  if (object.shapeType === 'star') return [starHandle(object), ...own];
  return object.shapeType === 'speech-bubble' ? [tailHandle(object), ...own] : own;
}

type ObjectOf<Type extends CanvasObject['type']> = Extract<CanvasObject, { readonly type: Type }>;
/**
 * What is left after the early returns of `adjustmentHandles`. A type that gets such a return of
 * its own belongs in this exclusion too, if it has no frame.
 */
type Framed = Exclude<CanvasObject, CanvasLine | ObjectOf<'audio' | 'web-video'>>;

const PROPERTY = 'materialized-shape-property-handle';

function starHandle(before: ObjectOf<'shape'>): AdjustmentHandle {
  const { label, ...help } = text.canvas.starPoints;
  return {
    handle: 'points',
    objectId: before.id,
    className: PROPERTY,
    place: starHandlePlace(before),
    data: { vqShapePropertyObject: before.id, vqShapeProperty: 'points' },
    help: { label, ...help },
    // Takes the place of the pointer, not the way it went: the number of points follows from where
    // the pointer is over the star.
    move({ to }) {
      const value = starPointsAt(before, to);
      const changes = [{ property: 'pointCount', value }] as const;
      return { commit: { before, changes }, readout: text.canvas.readout.points(value) };
    },
  };
}

function tailHandle(before: ObjectOf<'shape'>): AdjustmentHandle {
  return {
    handle: 'tail',
    objectId: before.id,
    className: PROPERTY,
    place: tailHandlePlace(before),
    data: { vqShapePropertyObject: before.id, vqShapeProperty: 'tail' },
    help: text.canvas.speechBubbleTail,
    // Takes the way since the press, so that a press beside the middle of the handle doesn't count
    // as a move. Pressed at (100, 50) and now at (130, 40), the offset is (30, -10), put to the
    // tail as it was before.
    move: ({ offset }) => ({
      commit: { before, changes: [{ property: 'tail', value: draggedTail(before, offset) }] },
    }),
  };
}

function bendHandle(before: CanvasLine): AdjustmentHandle {
  return {
    handle: 'bend',
    objectId: before.id,
    className: PROPERTY,
    place: bendHandlePlace(before),
    data: { vqLineBendObject: before.id },
    help: text.canvas.bend,
    // Zoom and the command key go along to `draggedBend`. There is no readout, so the gesture
    // clears the one in the store.
    move: ({ offset, zoom, command }) => ({
      commit: { before, changes: [{ property: 'bend', value: draggedBend(before, offset, zoom, command) }] },
    }),
  };
}

function anchorHandle(before: Framed, { name }: AdjustmentContext): AdjustmentHandle {
  const anchorPoint = anchorOf(before);
  // Worked out once from the object before the drag. The preview may already show the object
  // changed, but the whole drag is measured against this basis.
  const basis = anchorBasis(before.frame, rotationOf(before), anchorPoint);
  const { label, ...help } = text.canvas.anchor;
  return {
    handle: 'anchor',
    objectId: before.id,
    className: 'materialized-anchor-handle',
    place: basis.painted,
    data: { vqAnchorObject: before.id },
    help: { label: label(name), ...help },
    move({ offset, zoom, command }) {
      // The distance is meant in pixels of the screen and the drag in units of the slide, hence
      // the division: at a zoom of 2 the anchor point is held within 4 units, at 0.5 within 16.
      const value = anchorPointForDrag(anchorPoint, basis, offset, ANCHOR_DISTANCE / zoom, command);
      return { commit: { before, edits: 'anchor', changes: [{ property: 'anchorPoint', value }] } };
    },
  };
}

function gradientHandles(before: Framed): readonly AdjustmentHandle[] {
  const fill = 'fill' in before ? before.fill : undefined;
  // An object without a fill, or with one that is no object, has no gradient to drag.
  if (typeof fill !== 'object') return [];
  const box: GradientFrame = { frame: before.frame, rotation: rotationOf(before) };
  const { gradient } = text.canvas;
  // A drag writes the whole fill as one value, not the part that changed.
  const commit = (value: unknown): AdjustmentStep => ({
    commit: { before, edits: 'gradient', changes: [{ property: 'fill', value }] },
  });
  // What all gradient handles share. Only the two ends have rows in their help; for the line and
  // the centre the spread of `false` adds nothing.
  const handle = (part: GradientHandle | 'center', place: Point, move: (move: AdjustmentMove) => AdjustmentStep) => ({
    handle: part,
    objectId: before.id,
    className: `materialized-gradient-handle is-${part}`,
    place,
    data: { vqGradientPart: part },
    help: {
      ...gradient[part],
      info: part === 'center' ? gradient.centerInfo : part === 'line' ? gradient.lineInfo : gradient.endInfo,
      ...(part !== 'center' && part !== 'line' && { rows: gradient.endRows }),
    },
    move,
  });
  // A radial gradient has just its centre, which goes to where the pointer is. A linear one has
  // three handles, and any other type has none.
  if (fill.type === 'radial') {
    return [handle('center', gradientCenterPlace(fill, box), ({ to }) => commit(dragGradientCenter(fill, box, to)))];
  }
  if (fill.type !== 'linear') return [];
  const { start, end } = gradientLineEnds(fill, box);
  // The handle for the whole line sits halfway: ends at (100, 40) and (300, 80) put it at (200,
  // 60).
  const middle = { x: (start.x + end.x) / 2, y: (start.y + end.y) / 2 };
  // Fixes the part first, so that the three handles differ only in the name they hand to
  // `dragGradientLine`.
  const drag = (part: GradientHandle) => (move: AdjustmentMove) =>
    commit(dragGradientLine(fill, box, part, move, move.shift));
  return [handle('start', start, drag('start')), handle('line', middle, drag('line')), handle('end', end, drag('end'))];
}

function tableHandles(before: ObjectOf<'table'>, { plan, isAnimated }: AdjustmentContext): readonly AdjustmentHandle[] {
  // The needs are looked up by the table's id and used only if they are a list; otherwise
  // `rowNeeds` is left out altogether.
  const needs = ownEntry(plan?.context.textNeeds, before.id);
  // Both the places of the handles and the resizing use these measures. With different ones, a
  // track would jump as soon as its handle is dragged.
  const measures = {
    ...(Array.isArray(needs) && { rowNeeds: needs as readonly number[] }),
    defaultScale: plan?.context.defaultScale ?? 1,
  };
  const along = (axis: TrackAxis): readonly AdjustmentHandle[] => {
    const boundaries = trackBoundaries(tableTracks(before, axis, measures));
    const shown = boundaries.slice(0, -1); // the last one is the edge of the table
    const { label, title, info, columnRows, rowRows } = text.canvas.tableTrack;
    // With three boundaries there are two handles, for the tracks 0 and 1, which the help calls 1
    // and 2. An index holds only as long as the same tracks stand in the table, so `tracks` lets
    // `AdjustGesture` compare their ids with those at the press and stop where they differ.
    return shown.map((boundary, index) => ({
      handle: `${axis} ${index}`,
      objectId: before.id,
      tracks: axis,
      className: `materialized-table-${axis}-handle`,
      place: trackHandlePlace(before, axis, boundary),
      rotation: rotationOf(before),
      data: {
        vqTableAxis: axis,
        vqTableTrack: String(index),
        vqTableObject: before.id,
        vqTableTracks: String(boundaries.length),
      },
      help: {
        label: label(axis, index + 1),
        title: title(axis, index + 1),
        info: info(axis),
        rows: axis === 'column' ? columnRows : rowRows,
      },
      move({ offset, shift }) {
        // The new frame is committed together with the tracks, as both come from the same
        // reckoning. Rounding is for the readout alone: a length of 120.4 reads as 120.
        const { frame, property, tracks, length } = resizedTrack(before, axis, index, offset, shift, measures);
        const changes = [{ property, value: tracks }];
        return { commit: { before, changes, frame }, readout: text.canvas.readout.pixels(Math.round(length)) };
      },
    }));
  };
  // A place that waits for its words has no lines: a double click anywhere in it fills it.
  const isDrawn = before.frame.height > 0 && !isUnfilledPlaceholder(before as SlideObject);
  // A table with no height, one still waiting for its words or one without columns gets no handles
  // at all.
  if (!isDrawn || tableShapeOf(before).columns === 0) return [];
  // Columns are as wide on the whole slide.
  return [...(isAnimated ? [] : along('column')), ...along('row')];
}
