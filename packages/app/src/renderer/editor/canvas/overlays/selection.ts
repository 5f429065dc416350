/**
 * The boxes around what is selected, with their handles: two pixels wide around what the handles act on, one around what
 * belongs to it. While something moves only the held handle stays.
 */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AUDIO_MARKER_SIZE } from '@velmora/core/markup/styles/drawings';
import type { CanvasLine, CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { isTiltedGroup } from '@velmora/core/objects/geometry/standing-planes';
import type { AudioObject, ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { EqualSpacing } from '../../geometry/equal-spacing.ts';
import { resizeHandlesOf } from '../../geometry/handle-places.ts';
import { objectBounds } from '../../../../shared/plans/object-bounds.ts';
import type { ResizeHandle } from '../../geometry/resize.ts';
import type { DrawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import { boundsOf } from '../bounds-of.ts';
import type { RunningGesture } from '../canvas-store.ts';
import type { Adjustment } from '../gestures/adjust.ts';
import { rotationOf } from '../rotation-of.ts';
import { objectResizeHelp, resizeHandleMarks, type Resizing, selectionResizeHelp } from './handles.ts';
import type { Mark } from './marks.ts';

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
  /** Where an object is seen that stands in a tilted group. */
  readonly seenBox: (id: string) => Frame | undefined;
  readonly presses: HandlePresses;
}

/** One drawing shows the boxes of all its members, and not an element for each. */
export const isLargeSelection = (selected: readonly string[]): boolean => selected.length > 50;

export function selectionMarks(view: SelectionView): readonly Mark[] {
  const { objects, selected, hovered, gesture } = view;
  const shown = selected.flatMap((id) => objects.get(ownEntry(gesture?.copies, id) ?? id) ?? []);
  const pointed = hovered !== null && !selected.includes(hovered) && !gesture ? objects.get(hovered) : undefined;
  const hover = pointed ? outline(view, pointed, 'hover', 'materialized-hover-outline') : [];
  const [only] = shown;
  if (!only) return hover;
  if (shown.length === 1) return [...hover, ...enteredGroup(view, only), ...singleMarks(view, only)];
  const outlined = isLargeSelection(selected) ? [] : shown;
  const members = outlined.flatMap((object) => outline(view, object, 'member', 'materialized-selection-box'));
  const box = boundsOf(shown);
  return [...hover, ...members, ...(box ? [severalBox(view, box, shown)] : [])];
}

/** Objects that are tilted out of the slide can't be drawn around, and not be dragged either. */
function isTilted(objects: DrawnObjects, { id }: CanvasObject): boolean {
  return [objects.get(id), ...objects.ancestorChain(id)].some(
    (object) => object !== undefined && isTiltedGroup(object as ObjectRecord),
  );
}

export function placeOf(
  { objects, seenBox }: Pick<SelectionView, 'objects' | 'seenBox'>,
  object: CanvasObject,
): Pick<Mark, 'place' | 'rotation'> | undefined {
  if (object.type === 'audio') return undefined;
  if (isTilted(objects, object) || object.type === 'line') {
    const place = object.type === 'line' ? objectBounds(object) : seenBox(object.id);
    return place && { place };
  }
  return { place: object.frame, rotation: rotationOf(object) };
}

function outline(view: SelectionView, object: CanvasObject, kind: string, className: string): readonly Mark[] {
  const place = object.type === 'audio' ? { place: soundPlace(object, view.scale) } : placeOf(view, object);
  const shape = object.type === 'audio' ? ' is-round' : '';
  const data = kind === 'hover' ? {} : { vqSelectionObject: object.id };
  // There is one of the others: its element, with all its handles, moves on to the next object.
  const key = kind === 'member' ? `member ${object.id}` : kind;
  return place ? [{ key, className: className + shape, data, ...place }] : [];
}

/** The icon of a sound is as large on the screen at every zoom. */
function soundPlace({ iconPosition }: AudioObject, scale: number): Frame {
  const size = AUDIO_MARKER_SIZE / scale;
  return { ...iconPosition, width: size, height: size };
}

function enteredGroup(view: SelectionView, { id }: CanvasObject): readonly Mark[] {
  const [group] = view.objects.ancestorChain(id);
  return group ? outline(view, group, 'entered', 'materialized-entered-group') : [];
}

function singleMarks(view: SelectionView, object: CanvasObject): readonly Mark[] {
  const { objects, gesture, presses, scale, resizing, editingId } = view;
  const isMoving = gesture?.kind === 'move' || gesture?.kind === 'marquee';
  const className = `materialized-selection-box${isMoving ? '' : ' is-primary'}`;
  const [box] = outline(view, object, 'selected', className);
  if (!box || object.type === 'audio' || !mayChange(view, object) || isTilted(objects, object)) return box ? [box] : [];
  if (object.type === 'line') return lineMarks(view, object);

  const { id, type } = object;
  const rotation = rotationOf(object);
  const name = objectDisplayName(object as SlideObject);
  const isHeld = (handle: string): boolean => !gesture || gesture.handle === handle;
  const turns = type !== 'web-video' && editingId !== id && isHeld('rotate');
  const handles = resizeHandleMarks({
    handles: resizeHandlesOf(object, resizing.isProportional, 1 / scale).filter(isHeld),
    rotation,
    help: objectResizeHelp(name, type, resizing),
    data: { vqResizeObject: id },
    onPress: (handle, event) => presses.resize(id, handle, event),
    onDoubleClick: (handle, event) => presses.open(id, handle, event),
  });
  return [{ ...box, marks: [...(turns ? [rotationHandle(object, name, presses)] : []), ...handles] }];
}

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
  const isStill = !gesture || gesture.kind === 'resize';
  const mayResize = isStill && members.every((member) => mayChange(view, member) && !isTilted(objects, member));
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
