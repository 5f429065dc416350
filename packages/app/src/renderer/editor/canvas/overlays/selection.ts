/**
 * The boxes around what is selected, with their handles: two pixels wide around what the handles act on, one around what
 * belongs to it. While something moves only the held handle stays.
 */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { CanvasLine, CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { EqualSpacing } from '../../geometry/equal-spacing.ts';
import { resizeHandlesOf } from '../../geometry/handle-places.ts';
import type { ResizeHandle } from '../../geometry/resize.ts';
import type { DrawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import type { RunningGesture } from '../canvas-store.ts';
import type { Adjustment } from '../gestures/adjust.ts';
import { rotationOf } from '../rotation-of.ts';
import { isTilted, type SeenPlace } from '../seen-places.ts';
import { objectResizeHelp, resizeHandleMarks, type Resizing, selectionResizeHelp } from './handles.ts';
import type { Mark } from './marks.ts';

/**
 * Works out which boxes and handles belong to the current selection, as marks that carry their own
 * press callbacks. A single object gets its box with handles, a line gets its two ends, and
 * several objects get thin boxes with one common box around them. The view supplies places, bounds
 * and permissions through functions, and the running gesture decides which handles remain. Nothing
 * is stored between calls: the marks follow from the view alone.
 */
export interface HandlePresses {
  resize(objectId: string, handle: ResizeHandle, event: PointerEvent): void;
  /** A double click on a handle. */
  open(objectId: string, handle: ResizeHandle, event: MouseEvent): void;
  resizeSelection(handle: ResizeHandle, event: PointerEvent): void;
  rotate(objectId: string, event: PointerEvent): void;
  lineEnd(objectId: string, end: 'start' | 'end', event: PointerEvent): void;
  adjust(adjustment: Adjustment, event: PointerEvent): void;
  spacing(spacing: EqualSpacing, gap: number, event: PointerEvent): void;
}

export interface SelectionView {
  readonly objects: DrawnObjects;
  readonly selected: readonly string[];
  readonly hovered: string | null;
  readonly gesture: RunningGesture | null;
  readonly readOnly: boolean;
  readonly scale: number;
  readonly resizing: Resizing;
  /** The object whose words are open. */
  readonly editingId: string | null;
  readonly placeOf: (id: string) => SeenPlace | undefined;
  readonly boundsOf: (ids: readonly string[]) => Frame | undefined;
  /** Whether the selected objects can be resized as one. */
  readonly holdsTogether: () => boolean;
  readonly presses: HandlePresses;
}

/** One drawing shows the boxes of all its members, and not an element for each. */
export const isLargeSelection = (selected: readonly string[]): boolean => selected.length > 50;

export function selectionMarks(view: SelectionView): readonly Mark[] {
  const { objects, selected, hovered, gesture } = view;
  // While a gesture makes copies, the box goes to the copy instead of the object it was made from.
  // Ids with no drawn object are dropped, so shown can be shorter than selected.
  const shown = selected.flatMap((id) => objects.get(ownEntry(gesture?.copies, id) ?? id) ?? []);
  // A hover outline needs an object outside the selection and no running gesture.
  const pointed = hovered !== null && !selected.includes(hovered) && !gesture ? objects.get(hovered) : undefined;
  const hover = pointed ? outline(view, pointed, 'hover', 'materialized-hover-outline') : [];
  const [only] = shown;
  if (!only) return hover;
  // This counts what is selected and not what is shown, so one remaining object of a larger
  // selection goes on to the next case and gets no handles.
  if (selected.length === 1) return [...hover, ...enteredGroup(view, only), ...singleMarks(view, only)];
  // What else is selected stands in space, and all of it is held there.
  if (shown.length === 1) return [...hover, ...outline(view, only, 'member', 'materialized-selection-box')];
  // A large selection gets no member marks here, but its members still count for the common box
  // below.
  const outlined = isLargeSelection(selected) ? [] : shown;
  const members = outlined.flatMap((object) => outline(view, object, 'member', 'materialized-selection-box'));
  const box = view.boundsOf(shown.map(({ id }) => id));
  return [...hover, ...members, ...(box ? [severalBox(view, box, shown)] : [])];
}

function outline(view: SelectionView, object: CanvasObject, kind: string, className: string): readonly Mark[] {
  // An object without a place gives no mark, and callers must expect the empty list.
  const seen = view.placeOf(object.id);
  const data = kind === 'hover' ? {} : { vqSelectionObject: object.id };
  // There is one of the others: its element, with all its handles, moves on to the next object.
  const key = kind === 'member' ? `member ${object.id}` : kind;
  return seen ? [{ key, className: className + (seen.isIcon ? ' is-round' : ''), data, ...seen }] : [];
}

function enteredGroup(view: SelectionView, { id }: CanvasObject): readonly Mark[] {
  // The first entry of the chain is used; an object outside any group has none and gets no extra
  // outline.
  const [group] = view.objects.ancestorChain(id);
  return group ? outline(view, group, 'entered', 'materialized-entered-group') : [];
}

function singleMarks(view: SelectionView, object: CanvasObject): readonly Mark[] {
  const { objects, gesture, presses, scale, resizing, editingId } = view;
  const isMoving = gesture?.kind === 'move' || gesture?.kind === 'marquee';
  const className = `materialized-selection-box${isMoving ? '' : ' is-primary'}`;
  const [box] = outline(view, object, 'selected', className);
  // The box stays without handles when the object is audio, may not be changed or is tilted. With
  // no box there are no handles either.
  if (!box || object.type === 'audio' || !mayChange(view, object) || isTilted(objects, object)) return box ? [box] : [];
  // A line shows its two ends in place of the box, so the box made above is left out.
  if (object.type === 'line') return lineMarks(view, object);

  const { id, type } = object;
  const rotation = rotationOf(object);
  const name = objectDisplayName(object as SlideObject);
  // Without a gesture each handle passes. During one, just the handle it holds passes, and a
  // gesture that holds none hides them all.
  const isHeld = (handle: string): boolean => !gesture || gesture.handle === handle;
  // Web video never gets a rotation handle, and an object loses it while its words are being
  // edited.
  const turns = type !== 'web-video' && editingId !== id && isHeld('rotate');
  const handles = resizeHandleMarks({
    handles: resizeHandlesOf(object, resizing.isProportional, 1 / scale).filter(isHeld),
    rotation,
    help: objectResizeHelp(name, type, resizing),
    data: { vqResizeObject: id },
    onPress: (handle, event) => presses.resize(id, handle, event),
    onDoubleClick: (handle, event) => presses.open(id, handle, event),
  });
  // The handles are nested in the mark of the box and not listed beside it.
  return [{ ...box, marks: [...(turns ? [rotationHandle(object, name, presses)] : []), ...handles] }];
}

/**
 * Decides about handles for one object and for several: a read-only view, a lock or a hidden
 * object rules them out.
 */
function mayChange({ readOnly, objects }: SelectionView, { id }: CanvasObject): boolean {
  return !readOnly && !objects.hasFlag(id, 'locked') && objects.isVisible(id);
}

function rotationHandle({ id, type }: CanvasObject, name: string, presses: HandlePresses): Mark {
  const { label, title, info, rows } = text.canvas.rotate;
  const isGroup = type === 'group';
  return {
    key: 'rotate',
    className: 'materialized-rotation-handle',
    data: { vqRotationObject: id },
    help: { label: label(name), title: title(isGroup), info: info(isGroup), rows },
    onPress: (event) => presses.rotate(id, event),
  };
}

function lineMarks({ gesture, presses }: SelectionView, line: CanvasLine): readonly Mark[] {
  const name = objectDisplayName(line as unknown as SlideObject);
  const { label, ...help } = text.canvas.endpoint;
  // Both ends show at rest. While one is dragged the other goes, and a gesture that holds neither
  // end leaves the list empty.
  return (['start', 'end'] as const)
    .filter((end) => !gesture || gesture.handle === end)
    .map((end) => ({
      key: `${end} ${line.id}`,
      className: 'materialized-line-endpoint-handle',
      place: { x: line[end].x, y: line[end].y },
      data: { vqLineObject: line.id, vqLineEndpoint: end },
      help: { label: label(name, end), ...help },
      onPress: (event: PointerEvent) => presses.lineEnd(line.id, end, event),
    }));
}

function severalBox(view: SelectionView, place: Frame, members: readonly CanvasObject[]): Mark {
  const { objects, gesture, presses, scale, resizing } = view;
  // The common box has handles at rest and while resizing; in other gestures the list is empty
  // from the start.
  const isStill = !gesture || gesture.kind === 'resize';
  const isFree = (member: CanvasObject): boolean => mayChange(view, member) && !isTilted(objects, member);
  // One locked, hidden or tilted member takes the handles from the whole selection. The question
  // whether it holds together comes last, so it is asked just when the other tests pass.
  const mayResize = isStill && members.every(isFree) && view.holdsTogether();
  // The selection is treated as a group with this frame, and at scale 0.5 the last argument is 2.
  // Its handles are not rotated, whatever the rotation of the members.
  const handles = mayResize ? resizeHandlesOf({ type: 'group', frame: place }, resizing.isProportional, 1 / scale) : [];
  return {
    key: 'selection',
    className: `materialized-selection-box is-multiple${gesture?.kind === 'move' ? '' : ' is-primary'}`,
    place,
    data: { vqSelectionGroup: 'true', vqSelectionIds: JSON.stringify(members.map(({ id }) => id)) },
    marks: resizeHandleMarks({
      handles: handles.filter((handle) => !gesture || gesture.handle === handle),
      rotation: 0,
      help: selectionResizeHelp(resizing),
      data: { vqResizeSelection: '' },
      onPress: (handle, event) => presses.resizeSelection(handle, event),
    }),
  };
}
