/** The handles of what is selected in space: arrows, rings and boxes at its place. While one is held the others are gone. */
import type { Point } from '@velmora/core/objects/records/property-values';
import { handleKey } from '../../geometry/manipulator/handles.ts';
import { type LaidHandle, layoutHandles } from '../../geometry/manipulator/layout.ts';
import { type HandleOutline, manipulatorHandleOutline } from '../../geometry/manipulator/outlines.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { type SpaceSelection, spaceSelection, spaceViewNow } from '../gestures/space-selection.ts';
import { closedLine, openLine } from './line-data.ts';
import { describe } from './marks.ts';
import { spaceHandleHelp } from './space-handle-help.ts';
import type { SpaceChrome } from './space-outlines.ts';

/**
 * Draws the handles for a selection in space and sends a press on one of them to the caller, with
 * the selection and layout it was drawn from. Each update lays the handles out again, removes
 * those that are gone and reuses the elements of those that stay, matched by key. While a handle
 * is held, just that one remains. The drawing leaves the layer when there is nothing to show.
 */
export type SpaceHandlePress = (held: SpaceSelection, laid: LaidHandle, event: PointerEvent) => void;

const SVG = 'http://www.w3.org/2000/svg';

interface ShownHandle {
  readonly element: SVGGElement;
  readonly paths: readonly SVGPathElement[];
  press: (event: PointerEvent) => void;
}

/** Each handle is a wide line that takes the pointer, a white rim, and the line itself. */
export function createSpaceHandles(
  context: CanvasContext,
  layer: HTMLElement,
  press: SpaceHandlePress,
): (chrome: SpaceChrome) => void {
  const drawing = document.createElementNS(SVG, 'svg');
  drawing.setAttribute('class', 'materialized-space-handles');
  // Holds the handles now in the drawing. An entry and its element must be added and removed
  // together, or a later update would reuse an element that is gone.
  const shown = new Map<string, ShownHandle>();

  const made = (key: string): ShownHandle => {
    const element = document.createElementNS(SVG, 'g');
    element.dataset.vqSpaceHandle = key;
    const paths = ['reach', 'rim', 'line'].map((name) => {
      const path = document.createElementNS(SVG, 'path');
      path.setAttribute('class', `is-${name}`);
      element.append(path);
      return path;
    });
    const handle: ShownHandle = { element, paths, press: () => undefined };
    // The listener is added once and looks up press when the event comes, so each update can
    // replace what it does without adding another listener.
    element.addEventListener('pointerdown', (event) => handle.press(event));
    return handle;
  };

  return ({ selected, gesture, readOnly }) => {
    const view = spaceViewNow(context);
    const isHeld = gesture?.kind === 'space';
    // Handles need a view, the right to edit, and either no gesture or one in space; any other
    // gesture hides them.
    const held = view && !readOnly && (!gesture || isHeld) ? spaceSelection(context, selected) : null;
    const laid = held && view ? layoutHandles(held.manipulator, view) : [];
    // The held handle is found by its key, because the layout makes its list anew in each update.
    const now = laid.filter(({ handle }) => !isHeld || gesture.handle === handleKey(handle));
    const keys = new Set(now.map(({ handle }) => handleKey(handle)));
    // This runs before the early return below, so an empty list also clears the map. A Map allows
    // entries to be deleted while it is walked through.
    for (const [key, { element }] of shown) {
      if (keys.has(key)) continue;
      element.remove();
      shown.delete(key);
    }
    if (!held || !view || now.length === 0) {
      drawing.remove();
      return;
    }
    drawing.setAttribute('viewBox', `0 0 ${view.size.width} ${view.size.height}`);
    for (const one of now) {
      const key = handleKey(one.handle);
      let handle = shown.get(key);
      if (!handle) shown.set(key, (handle = made(key)));
      const outline = manipulatorHandleOutline(one, held.manipulator.tool, view.pixel);
      // Renewed each time, so a press passes on the selection and layout that are on the screen
      // and not those from when the element was made.
      handle.press = (event) => press(held, one, event);
      handle.element.setAttribute('class', `materialized-space-handle is-${outline.kind}`);
      // The three paths share one outline; their classes tell them apart.
      for (const path of handle.paths) path.setAttribute('d', outlineData(outline));
      describe(handle.element, spaceHandleHelp(held.manipulator, one));
      // An element already in the drawing is not appended again, so a held handle is not moved
      // about in the document during its drag.
      if (handle.element.parentNode !== drawing) drawing.append(handle.element);
    }
    if (!drawing.isConnected) layer.append(drawing);
  };
}

function outlineData(outline: HandleOutline): string {
  // The shaft is open and the head closed, both in one string, so a single path draws the arrow.
  if (outline.kind === 'arrow') return openLine([outline.from, outline.to]) + closedLine(outline.head);
  // Of the outlines made of points, just the arc stays open; the others are closed.
  if ('points' in outline) return outline.kind === 'arc' ? openLine(outline.points) : closedLine(outline.points);
  const { center, radius } = outline;
  if (outline.kind === 'center' && outline.box) {
    // The corners are given as signs: with centre 50, 50 and radius 10, corner(-1, 1) is 40, 60.
    const corner = (x: number, y: number): Point => ({ x: center.x + x * radius, y: center.y + y * radius });
    return closedLine([corner(-1, -1), corner(1, -1), corner(1, 1), corner(-1, 1)]);
  }
  // A circle takes two half arcs, starting at its left: centre 50, 50 and radius 10 give "M40
  // 50a10 10 0 1 0 20 0a10 10 0 1 0 -20 0Z". The ticks of an aim follow in the same string.
  const round = `M${center.x - radius} ${center.y}a${radius} ${radius} 0 1 0 ${2 * radius} 0a${radius} ${radius} 0 1 0 ${-2 * radius} 0Z`;
  return outline.kind === 'aim' ? round + outline.ticks.map((tick) => openLine(tick)).join('') : round;
}
