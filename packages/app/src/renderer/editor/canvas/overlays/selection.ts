/**
 * The boxes around what is selected, with their handles: two pixels wide around what the handles act on, one around what
 * belongs to it. While something moves only the held handle stays.
 */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { EqualSpacing } from '../../geometry/equal-spacing.ts';
import { objectBounds } from '../../geometry/object-bounds.ts';
import { isCorner, RESIZE_HANDLES, type ResizeHandle } from '../../geometry/resize.ts';
import type { RunningGesture } from '../canvas-store.ts';
import { boundsOf } from '../bounds-of.ts';
import { rotationOf } from '../rotation-of.ts';
import { fittingHandles, objectResizeHelp, resizeHandleMarks, selectionResizeHelp } from './handles.ts';
import type { Mark } from './marks.ts';

export interface HandlePresses {
  resize(objectId: string, handle: ResizeHandle, event: PointerEvent): void;
  resizeSelection(handle: ResizeHandle, event: PointerEvent): void;
  rotate(objectId: string, event: PointerEvent): void;
  lineEnd(objectId: string, end: 'start' | 'end', event: PointerEvent): void;
  spacing(spacing: EqualSpacing, gap: number, event: PointerEvent): void;
}

export interface SelectionView {
  readonly objects: ObjectHierarchy<CanvasObject>;
  readonly selected: readonly string[];
  readonly hovered: string | null;
  readonly gesture: RunningGesture | null;
  readonly readOnly: boolean;
  readonly scale: number;
  /** All members keep their proportions, or turn against one another. */
  readonly isProportional: boolean;
  /** Its words are open: they are what is typed into, and the box only tells where they end. */
  readonly editingId: string | null;
  readonly presses: HandlePresses;
}

export function selectionMarks(view: SelectionView): readonly Mark[] {
  const { objects, selected, hovered, gesture } = view;
  const shown = selected.flatMap((id) => objects.get(id) ?? []);
  const marks: Mark[] = [];
  const hoveredObject = hovered !== null && !selected.includes(hovered) && !gesture ? objects.get(hovered) : undefined;
  if (hoveredObject) marks.push(...outline(hoveredObject, 'hover', 'materialized-hover-outline'));
  if (shown.length === 1) return [...marks, ...enteredGroup(view, shown[0]!), ...singleMarks(view, shown[0]!)];
  for (const object of shown) marks.push(...outline(object, 'member', 'materialized-selection-box'));
  const box = boundsOf(shown);
  return box ? [...marks, groupBox(view, box, shown)] : marks;
}

function outline(object: CanvasObject, kind: string, className: string): Mark[] {
  if (object.type === 'audio') return [];
  const isLine = object.type === 'line';
  const place = isLine ? objectBounds(object) : object.frame;
  const rotation = rotationOf(object);
  const data = kind === 'hover' ? {} : { vqSelectionObject: object.id };
  return place ? [{ key: `${kind} ${object.id}`, className, place, rotation, data }] : [];
}

function enteredGroup({ objects }: SelectionView, { id }: CanvasObject): Mark[] {
  const [group] = objects.ancestorChain(id);
  return group ? outline(group, 'entered', 'materialized-entered-group') : [];
}

function singleMarks(view: SelectionView, object: CanvasObject): readonly Mark[] {
  if (object.type === 'audio') return [];
  if (object.type === 'line') return lineMarks(view, object);
  const { gesture, presses, scale, isProportional } = view;
  const { id, type, frame } = object;
  const rotation = rotationOf(object);
  const isMoving = gesture?.kind === 'move' || gesture?.kind === 'marquee';
  const size = { width: frame.width * scale, height: frame.height * scale };
  const handles = mayChange(view, object) ? fittingHandles(size, isProportional ? CORNERS : RESIZE_HANDLES) : [];
  const held = (handle: string): boolean => !gesture || gesture.handle === handle;
  const name = objectDisplayName(object as SlideObject);
  const { rotate } = text.canvas;
  const turns = handles.length > 0 && type !== 'web-video' && held('rotate');
  const rotationHandle: Mark = {
    key: 'rotate',
    className: 'materialized-rotation-handle',
    data: { vqRotationObject: id },
    help: {
      label: rotate.label(name),
      title: rotate.title(type === 'group'),
      info: rotate.info(type === 'group'),
      rows: rotate.rows,
    },
    onPress: (event) => presses.rotate(id, event),
  };
  return [
    {
      key: `selected ${id}`,
      className: `materialized-selection-box${isMoving ? '' : ' is-primary'}`,
      place: frame,
      rotation,
      data: { vqSelectionObject: id },
      marks: [
        ...(turns ? [rotationHandle] : []),
        ...resizeHandleMarks({
          handles: handles.filter(held),
          rotation,
          help: objectResizeHelp(name, type, isProportional),
          data: { vqResizeObject: id },
          onPress: (handle, event) => presses.resize(id, handle, event),
        }),
      ],
    },
  ];
}

const CORNERS = RESIZE_HANDLES.filter(isCorner);

function mayChange({ readOnly, objects }: SelectionView, { id }: CanvasObject): boolean {
  return !readOnly && !objects.hasFlag(id, 'locked') && objects.isVisible(id);
}

function lineMarks(view: SelectionView, line: Extract<CanvasObject, { type: 'line' }>): readonly Mark[] {
  const { gesture, presses } = view;
  if (!mayChange(view, line)) return outline(line, 'selected', 'materialized-selection-box');
  const name = objectDisplayName(line as SlideObject);
  const { endpoint } = text.canvas;
  return (['start', 'end'] as const)
    .filter((end) => !gesture || gesture.handle === end)
    .map((end) => ({
      key: `${end} ${line.id}`,
      className: 'materialized-line-endpoint-handle',
      place: { x: line[end].x, y: line[end].y },
      data: { vqLineObject: line.id, vqLineEndpoint: end },
      help: {
        label: endpoint.label(name, end),
        title: endpoint.title,
        info: endpoint.info,
        rows: endpoint.rows,
      },
      onPress: (event: PointerEvent) => presses.lineEnd(line.id, end, event),
    }));
}

function groupBox(view: SelectionView, place: Frame, members: readonly CanvasObject[]): Mark {
  const { gesture, presses, scale, isProportional } = view;
  const mayResize = members.every((member) => mayChange(view, member));
  const size = { width: place.width * scale, height: place.height * scale };
  const handles = mayResize ? fittingHandles(size, isProportional ? CORNERS : RESIZE_HANDLES) : [];
  return {
    key: 'selection',
    className: `materialized-selection-box is-multiple${gesture?.kind === 'move' ? '' : ' is-primary'}`,
    place,
    data: { vqSelectionGroup: 'true', vqSelectionIds: JSON.stringify(members.map(({ id }) => id)) },
    marks: resizeHandleMarks({
      handles: handles.filter((handle) => !gesture || gesture.handle === handle),
      rotation: 0,
      help: selectionResizeHelp(isProportional),
      data: { vqResizeSelection: '' },
      onPress: (handle, event) => presses.resizeSelection(handle, event),
    }),
  };
}
