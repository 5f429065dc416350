/**
 * A secondary click on the canvas, or the menu key while it has the keyboard. What was clicked is selected first, so
 * that the menu is about what its author sees.
 */
import { clamp } from '@velmora/core/base/numbers/rounding';
import type { Point } from '@velmora/core/objects/records/property-values';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import type { TableCell } from '../../plans/table-tracks.ts';
import { cellInMind } from '../../state/cell-in-mind.ts';
import { editorUi } from '../../state/editor-ui-store.ts';
import { applySelection, selectionNow } from '../../state/selection.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { mayEditNow } from '../gestures/edits.ts';
import type { CanvasMenuTarget } from '../ports.ts';
import { seenBounds } from '../seen-places.ts';
import { objectsAt } from './hits-at.ts';
import { selectableObject } from './intent.ts';
import { modifiersOf } from './modifiers.ts';
import { spaceObjectsOf } from './space-hits.ts';

/** @returns what ends it */
export function installContextMenu(context: CanvasContext): () => void {
  const { viewport } = context.elements;
  const listener = (event: MouseEvent): void => {
    if (event.defaultPrevented || !context.ports.openMenu || editorUi().commentMode) return;
    const isByKey = event.button !== 2 && !event.ctrlKey;
    if (!isByKey && isInWords(event)) return; // fields have a menu of their own
    event.preventDefault();
    if (isByKey) openByKey(context);
    else openAtPointer(context, event);
  };
  viewport.addEventListener('contextmenu', listener);
  return () => viewport.removeEventListener('contextmenu', listener);
}

function isInWords(event: Event): boolean {
  const isEditable = (node: EventTarget): boolean => node instanceof HTMLElement && node.isContentEditable;
  return Boolean(editorSessions.session?.words) && event.composedPath().some(isEditable);
}

function openAtPointer(context: CanvasContext, event: MouseEvent): void {
  const { elements, viewport } = context;
  elements.viewport.focus({ preventScroll: true }); // a button that was pressed may be gone when the menu closes
  const objectId = clickedObject(context, event);
  const cell = objectId === null ? undefined : cellUnder(context, event, objectId);
  const target = objectId === null ? beside(context, viewport.slidePoint(event)) : objectMenu(context, objectId, cell);
  if (!target) return;
  const { activeSlideId: slideId } = selectionNow() ?? {};
  if (slideId && target.kind === 'object') cellInMind.keep({ slideId, objectId: target.objectId }, cell);
  context.ports.openMenu?.({ x: event.clientX, y: event.clientY }, target);
}

/** Whatever can be changed comes before what can't, though that may lie in front of it. */
function clickedObject(context: CanvasContext, event: MouseEvent): string | null {
  const { objects } = context.store.getState();
  const { primaryObjectId = null } = selectionNow() ?? {};
  const button = event.composedPath().find((node) => node instanceof HTMLButtonElement);
  const buttonOf = button && (button.dataset.vqMenuObject ?? primaryObjectId); // handles are those of what is selected
  if (buttonOf) return buttonOf;
  const inSpace = spaceObjectsOf(context);
  const isFree = (id: string): boolean =>
    !objects.hasFlag(id, 'locked') && objects.isVisible(id) && !inSpace.get(id)?.locked;
  const under = objectsAt(context, event);
  const hit = under.find(isFree) ?? under[0];
  return hit === undefined ? null : selectableObject(objects, hit, primaryObjectId, modifiersOf(event).primary);
}

/** The selection stays when the object is part of it. Nothing while the object can't be selected. */
function objectMenu(context: CanvasContext, objectId: string, cell?: TableCell): CanvasMenuTarget | null {
  if (selectionNow()?.primaryObjectId !== objectId) {
    if (!mayEditNow(context)) return null;
    void applySelection((current) => {
      const objectIds = current.objectIds.includes(objectId) ? current.objectIds : [objectId];
      return { ...current, objectIds, primaryObjectId: objectId };
    });
  }
  return selectionNow()?.primaryObjectId === objectId ? { kind: 'object', objectId, ...(cell && { cell }) } : null;
}

export function cellUnder(
  { surface, store }: CanvasContext,
  { clientX, clientY }: MouseEvent,
  id: string,
): TableCell | undefined {
  if (store.getState().objects.get(id)?.type !== 'table') return undefined; // every click asks
  const table = `[data-vq-object="${CSS.escape(id)}"]`;
  for (const element of surface.root.elementsFromPoint(clientX, clientY)) {
    const cell = element.closest('[data-vq-cell-row]');
    if (!cell?.closest(table)) continue;
    const [row, column] = ['row', 'column'].map((axis) => Number(cell.getAttribute(`data-vq-cell-${axis}`)));
    return { row: row!, column: column! };
  }
  return undefined;
}

function beside({ viewport }: CanvasContext, { x, y }: Point): CanvasMenuTarget {
  const { width, height } = viewport.slideSize;
  const at = { x: Math.round(clamp(x, 0, width)), y: Math.round(clamp(y, 0, height)) };
  const isOnSlide = x >= 0 && y >= 0 && x <= width && y <= height;
  return { kind: isOnSlide ? 'slide' : 'pasteboard', at };
}

/** In the middle of the selection, as far as that is in sight, or of the slide. */
function openByKey(context: CanvasContext): void {
  const { elements, store, viewport, ports } = context;
  const { crop } = store.getState();
  if (crop) return; // its frame has the keyboard
  const { objectIds = [], primaryObjectId } = selectionNow() ?? {};
  const objectId = primaryObjectId ?? objectIds[0];
  const box = seenBounds(context, objectIds);
  const slide = elements.size.getBoundingClientRect();
  const pane = elements.viewport.getBoundingClientRect();
  const middle = { x: pane.left + pane.width / 2, y: pane.top + pane.height / 2 };
  const place =
    box && objectId !== undefined
      ? {
          x: clamp(slide.left + (box.x + box.width / 2) * viewport.scale, pane.left, pane.right),
          y: clamp(slide.top + (box.y + box.height / 2) * viewport.scale, pane.top, pane.bottom),
        }
      : middle;
  const target =
    box && objectId !== undefined
      ? objectMenu(context, objectId)
      : beside(context, viewport.slidePoint({ clientX: middle.x, clientY: middle.y }));
  if (target) ports.openMenu?.({ x: Math.round(place.x), y: Math.round(place.y), fromKeys: true }, target);
}
