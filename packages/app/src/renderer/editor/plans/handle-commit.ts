/**
 * The end of a drag at a handle: a tail, the points of a star, the columns of a table, an anchor point, a gradient. Its
 * values were worked out for the object as the gesture found it, so they are only written while it still is like that.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import type { ObjectPropertyChange, OperationRecord } from '@velmora/core/edits/operations';
import { joinOperations } from '@velmora/core/edits/operations';
import { DEFAULT_SPEECH_BUBBLE_TAIL, outlines } from '@velmora/core/objects/catalogue/outlines';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { objectAnchorPoint } from '@velmora/core/objects/geometry/anchors';
import { lineCurrentBend } from '@velmora/core/objects/geometry/line-route';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { tableFrameSince } from '../geometry/table-edges.ts';
import { isStillEditable, sameGeometry } from './transforms.ts';
import type { DrawnObjects } from '../../../shared/plans/drawn-objects.ts';

export interface HandleCommit {
  /** The object as the gesture found it. */
  readonly before: CanvasObject;
  /** What the handle is for, where that isn't the form of the object. */
  readonly edits?: 'anchor' | 'gradient';
  readonly changes: readonly ObjectPropertyChange[];
  /** A new box, as it is drawn. */
  readonly frame?: Frame;
  /** The rows and columns of a table, as they were. */
  readonly trackIds?: readonly string[];
}

const NO_TRACKS: readonly string[] = [];

/** Null when the object has changed since, or can't have a box. */
export function gestureCommit(
  slideId: string,
  commit: HandleCommit,
  now: DrawnObjects,
  trackIds: readonly string[] = NO_TRACKS,
  lenient = false,
): OperationRecord | null {
  const { before, changes } = commit;
  const { id: objectId, type } = before;
  const applies = lenient ? isSameKind(commit, now, trackIds) : gestureStillApplies(commit, now, trackIds);
  if (!applies || (commit.frame && type === 'line')) return null;
  const rotation = ('rotation' in before && before.rotation) || 0;
  const frame = commit.frame && frameNow(commit.frame, before, now);
  return joinOperations([
    ...(frame ? [{ type: 'transformObjects', slideId, transforms: [{ objectId, frame, rotation }] } as const] : []),
    { type: 'updateObjectProperties', slideId, objectId, changes },
  ]);
}

/** The words of a table may have given it another height while one of its edges was dragged. */
function frameNow(frame: Frame, before: CanvasObject, now: DrawnObjects): Frame {
  const current = now.get(before.id);
  if (before.type !== 'table' || current?.type !== 'table') return frame;
  return tableFrameSince(frame, frame.height + current.frame.height - before.frame.height, before.rotation);
}

function asHighAsNow(before: CanvasObject, current: CanvasObject): CanvasObject {
  if (before.type !== 'table' || current.type !== 'table') return before;
  return { ...before, frame: tableFrameSince(before.frame, current.frame.height, before.rotation) };
}

function isSameKind({ before, trackIds }: HandleCommit, now: DrawnObjects, current: readonly string[]): boolean {
  return isStillEditable(before, now) && (trackIds === undefined || sameData(trackIds, current));
}

function gestureStillApplies(
  commit: HandleCommit,
  now: DrawnObjects,
  trackIds: readonly string[] = NO_TRACKS,
): boolean {
  const { before, edits } = commit;
  const current = now.get(before.id);
  if (!current || !isStillEditable(before, now)) return false;
  if (edits === 'anchor') return before.type !== 'line' && sameData(anchorOf(before), anchorOf(current));
  if (edits === 'gradient') return 'fill' in before && 'fill' in current && sameData(before.fill, current.fill);
  if (!sameGeometry(asHighAsNow(before, current), current)) return false;
  if (before.type === 'table' && !sameData(commit.trackIds ?? NO_TRACKS, trackIds)) return false;
  const [form, currentForm] = [formOf(before), formOf(current)];
  return form !== undefined && sameData(form, currentForm);
}

/** A drawn object turns about its middle and remembers where its own anchor point is. */
export function anchorOf(object: CanvasObject): Point {
  return ('anchor' in object && (object.anchor as Point | undefined)) || objectAnchorPoint(object);
}

/** What handles change of a kind, beside its box; nothing for an object without such handles. */
function formOf(object: CanvasObject): readonly unknown[] | undefined {
  switch (object.type) {
    case 'line': {
      const { connection, startAnchor = null, endAnchor = null } = object;
      return connection === 'curved' ? [lineCurrentBend(object), startAnchor, endAnchor] : undefined;
    }
    case 'table':
      return [object.columnWidths ?? null, object.minRowHeights ?? null];
    case 'path':
      return [object.geometry];
    case 'text':
      return [object.textPath ?? null];
    case 'shape': {
      const { shapeType, pointCount = outlines.pointCount.defaultValue, tail = DEFAULT_SPEECH_BUBBLE_TAIL } = object;
      if (shapeType === 'star') return [shapeType, pointCount];
      return shapeType === 'speech-bubble' ? [shapeType, tail] : undefined;
    }
    default:
      return undefined;
  }
}
