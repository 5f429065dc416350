/** Arrow keys move what is selected, or the selected point of a path, a unit of the slide at a time, with Shift ten. */
import type { Point } from '@velmora/core/objects/records/property-values';
import type { FocusKind } from '../../../kit/focus/focus-kind.ts';
import { isRuntimeReadOnly } from '../../../session/runtime-state.ts';
import { transportState } from '../../../session/step-transport.ts';
import { canvasSlot } from '../../state/canvas-slots.ts';
import { windowSession, runtimeNow } from '../../state/editor-page.ts';
import { editorUi } from '../../state/editor-ui-store.ts';
import { selectionNow } from '../../state/selection.ts';
import { moveSelectionBy } from '../move-selection.ts';

const DIRECTIONS: ReadonlyMap<string, Point> = new Map([
  ['ArrowLeft', { x: -1, y: 0 }],
  ['ArrowRight', { x: 1, y: 0 }],
  ['ArrowUp', { x: 0, y: -1 }],
  ['ArrowDown', { x: 0, y: 1 }],
]);

export function arrowKey(event: KeyboardEvent, focus: FocusKind): boolean {
  const direction = DIRECTIONS.get(event.key);
  if (!direction || event.ctrlKey || event.metaKey || event.altKey) return false;
  if (focus.text !== null || focus.keepsArrows || (focus.scope !== null && focus.scope !== 'objects')) return false;
  const selection = selectionNow();
  if (!selection || selection.objectIds.length === 0 || isRuntimeReadOnly(runtimeNow()) || editorUi().commentMode) {
    return focus.scope === 'objects' || document.activeElement === document.body; // they would push the slide out of view
  }
  const step = event.shiftKey ? 10 : 1;
  const delta = { x: direction.x * step, y: direction.y * step };
  const axis = delta.x === 0 ? 'y' : 'x';
  const points = canvasSlot('pathEdit');
  if (points?.selectedPoint) {
    const { objectId, contour, index } = points.selectedPoint;
    points.moveSelectedPoint(delta, nudgeKey([selection.activeSlideId, objectId, contour, index, axis].join(':')));
    return true;
  }
  const key = [selection.activeSlideId, selection.objectIds.join('\u001f'), axis].join(':');
  const run = (by: Point) => moveSelectionBy(by, nudgeKey(key));
  const isHeld =
    !transportState.getState().playback &&
    canvasSlot('nudges')?.hold({ key: event.key, delta, holdKey: key, objectIds: selection.objectIds, run });
  if (!isHeld) void run(delta);
  return true;
}

/** Nudges that follow each other are one step of the history. */
const CHAIN_MS = 1000;
let chain = { key: '', began: 0, last: 0 };

export function nudgeKey(key: string): string {
  const now = performance.now();
  const goesOn = chain.key === key && now - chain.last < CHAIN_MS;
  chain = { key, began: goesOn ? chain.began : now, last: now };
  return `nudge:${key}:${windowSession().runtime.getState().snapshot?.sessionId}:${chain.began}`;
}

/** The author has done something else: the next nudge is a step of its own. */
export function resetNudgeChain(): void {
  chain = { key: '', began: 0, last: 0 };
}
