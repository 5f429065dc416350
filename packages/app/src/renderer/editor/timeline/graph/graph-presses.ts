/** Keyframes and handles that are dragged on the graph. */
import type { AnimationCurve } from '@velmora/core/animation/records';
import { wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import type { PointerEvent as ReactPointerEvent } from 'react';
import { isSecondaryClick } from '../../../kit/focus/press-handling.ts';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import { stopTransport } from '../../../session/step-transport.ts';
import { keptInTime, type KeyframeValue, type TimelineEdit } from '../../plans/animation/keyframes/timeline-edit.ts';
import { runtimeNow } from '../../state/editor-page.ts';
import {
  chooseKeyframes,
  chosenKeyframes,
  referenceTo,
  resolveKeyframeEntries,
  toggleKeyframe,
} from '../chosen-keyframes.ts';
import { tryTimelineEdit, type WriteOptions, writeTimelineEdit } from '../held-keyframes.ts';
import { draggedSeconds } from '../keyframe-drag.ts';
import { goToKeyframe } from '../keyframe-presses.ts';
import type { BeginDrag } from '../panel-drags.ts';
import { shownStep } from '../shown-step.ts';
import { easingOfHandle, type GraphHandle } from './bezier-handles.ts';
import type { GraphLine } from './graph-lines.ts';
import type { GraphMode, ValueRange } from './plot.ts';
import { graphValueDrag } from './value-drag.ts';

interface GraphPress {
  /**
   * Measured at the press, not when the graph is rendered.
   */
  readonly area: () => DOMRect;
  readonly range: ValueRange;
  /**
   * The time that the full width stands for.
   */
  readonly seconds: number;
  readonly mode: GraphMode;
  readonly lines: readonly GraphLine[];
  readonly begin: BeginDrag;
}

export interface KeyframePress extends GraphPress {
  /**
   * The curve is needed besides the id, as one keyframe can stand on several lines.
   */
  readonly pressed: { readonly curve: AnimationCurve; readonly id: string };
}

/**
 * A press of the main button can still count as a secondary click, so both are asked.
 */
const isMainPress = (event: ReactPointerEvent): boolean => event.button === 0 && !isSecondaryClick(event);

/**
 * Settles the choice first, then fixes everything the drag is reckoned from, and leaves trying and
 * writing to dragEdits.
 */
export function graphKeyframePress(event: ReactPointerEvent, press: KeyframePress): void {
  const shown = shownStep();
  if (!isMainPress(event) || !shown) return;
  // Comes after the checks, so a press that isn't taken here still reaches the elements around.
  event.stopPropagation();
  const { pressed, lines, range, seconds, mode, begin } = press;
  const reference = { target: pressed.curve.target, keyframeId: pressed.id };
  // Shift at the press toggles the keyframe and starts no drag. Shift during a drag is read
  // separately, and keeps it to one direction.
  if (event.shiftKey) {
    toggleKeyframe(reference);
    return;
  }
  // A keyframe that is already chosen leaves the choice alone, so that all chosen ones are dragged
  // together. The entries are read from the store only after this.
  if (!chosenKeyframes.getState().ids.has(pressed.id)) chooseKeyframes([reference]);
  // Compares just the parameter, so the same axis of other objects counts as well. Sorting by it
  // puts these curves last.
  const isPressedAxis = ({ target }: AnimationCurve) => target.parameter === pressed.curve.target.parameter;
  // A keyframe of a whole point stands on the lines of all its axes: here it is the one on the line that is dragged.
  const graphed = {
    curves: lines.map(({ curve }) => curve).sort((a, b) => Number(isPressedAxis(a)) - Number(isPressedAxis(b))),
  };
  const resolved = resolveKeyframeEntries(chosenKeyframes.getState().entries, graphed);
  const types = new Map(lines.map(({ object }) => [object.id, object.type]));
  // An item without a value gets none from graphValueDrag and moves in time only. That holds in
  // speed mode, for values that aren't numbers, and for the axes of a point other than the one
  // dragged.
  const items = resolved.map(({ curve, keyframe }) => ({
    target: curve.target,
    type: types.get(curve.target.objectId),
    ...(mode === 'value' &&
      typeof keyframe.value === 'number' &&
      (!curve.point || isPressedAxis(curve)) && { value: keyframe.value }),
  }));
  // Times, box and pointer are those of the press. Each move is reckoned from them anew, so
  // rounding doesn't add up on the way.
  const times = resolved.map(({ keyframe }) => keyframe.time);
  const { width, height } = press.area();
  const { clientX: x, clientY: y } = event;
  const editAt = ({ clientX, clientY, shiftKey }: PointerEvent): TimelineEdit => {
    let [right, down] = [clientX - x, clientY - y];
    // The longer direction wins, and a tie goes to time.
    if (shiftKey && Math.abs(right) >= Math.abs(down)) down = 0;
    else if (shiftKey) right = 0;
    // One shift serves all keyframes, which keeps their distances. On a width of 500 for 4
    // seconds, 50 to the right is 0.4 seconds before draggedSeconds and keptInTime have their say.
    const later = keptInTime(times, draggedSeconds((right / width) * seconds));
    // The page counts downwards, hence the minus: 20 up on a height of 200 with a range from 0 to
    // 1 is 0.1 higher.
    const higher = mode === 'value' ? (-down / height) * (range.high - range.low) : 0;
    const values = graphValueDrag(items, higher);
    const keyframes = resolved.map(({ curve, keyframe }, place): KeyframeValue => {
      // Items and values have the order of the resolved keyframes, so the place links them.
      const [time, value] = [wholeMicroseconds(keyframe.time + later), values[place]];
      // Only what differs is written. A keyframe back at its old place is just a reference.
      return {
        ...referenceTo({ curve, keyframe }),
        ...(time !== keyframe.time && { time }),
        ...(value !== undefined && value !== keyframe.value && { value }),
      };
    });
    return { kind: 'values', keyframes };
  };
  // The pressed keyframe as it was before the drag, which the write on release gets along with the
  // edit.
  const followed = resolved.find(({ keyframe }) => keyframe.id === pressed.id)?.keyframe;
  // A mere click narrows the choice to the pressed keyframe, even if several were chosen.
  dragEdits(event, begin, editAt, followed, () => {
    chooseKeyframes([reference]);
    goToKeyframe(reference);
  });
}

export interface HandlePress extends GraphPress {
  readonly handle: GraphHandle;
  readonly curve: AnimationCurve;
}

/**
 * Edits the owner of the handle, which may be the keyframe after the chosen one.
 */
export function graphHandlePress(event: ReactPointerEvent, press: HandlePress): void {
  if (!isMainPress(event)) return;
  event.stopPropagation();
  const { handle, curve, range, seconds, begin } = press;
  const { width, height } = press.area();
  const { clientX: x, clientY: y } = event;
  // The pointer's way is added to this place, so a handle that is gripped off its centre doesn't
  // jump.
  const { point } = handle;
  dragEdits(event, begin, ({ clientX, clientY }) => ({
    kind: 'interpolation',
    keyframes: [{ target: curve.target, keyframeId: handle.owner }],
    interpolation: easingOfHandle(handle, {
      time: point.time + ((clientX - x) / width) * seconds,
      value: point.value - ((clientY - y) / height) * (range.high - range.low),
    }),
  }));
}

/**
 * Each move tries an edit, the release writes one worked out from its own event, and a cancel
 * tries null and writes nothing.
 */
function dragEdits(
  event: ReactPointerEvent,
  begin: BeginDrag,
  editAt: (event: PointerEvent) => TimelineEdit,
  followed?: WriteOptions['followed'],
  click?: () => void,
): void {
  const shown = shownStep();
  if (!shown) return;
  // Taken once, so every edit of the drag goes to the step that was shown at the press.
  const { aim } = shown;
  // Where editing is unavailable the drag still begins, so a click can choose a keyframe all the
  // same.
  const mayEdit = !editingUnavailable(runtimeNow());
  begin(event, {
    move(moved) {
      if (!mayEdit) return;
      stopTransport();
      tryTimelineEdit(aim, editAt(moved));
    },
    release(released) {
      if (mayEdit) void writeTimelineEdit(aim, editAt(released), { followed });
    },
    cancel: () => tryTimelineEdit(aim, null),
    ...(click && { click }),
  });
}
