/** What a press on the keyframes of a row does: it selects them, moves them, stretches them, or lets a move start later. */
import { smallest } from '@velmora/core/base/numbers/rounding';
import type { PointerEvent as ReactPointerEvent } from 'react';
import { isSecondaryClick } from '../../kit/focus/press-handling.ts';
import { editingUnavailable } from '../../session/runtime-state.ts';
import { stopTransport } from '../../session/step-transport.ts';
import type { KeyframeReference } from '../plans/animation/keyframes/named-keyframes.ts';
import type { TimelineEdit } from '../plans/animation/keyframes/timeline-edit.ts';
import { runtimeNow } from '../state/editor-page.ts';
import {
  chooseKeyframes,
  chosenKeyframes,
  type ResolvedKeyframe,
  referenceTo,
  resolveKeyframeEntries,
  toggleKeyframe,
} from './chosen-keyframes.ts';
import type { DelayedStart } from './curve-moves.ts';
import { tryTimelineEdit, writeTimelineEdit } from './held-keyframes.ts';
import { type KeyframeDrag, keyframeDragTimes } from './keyframe-drag.ts';
import type { BeginDrag } from './panel-drags.ts';
import { movePlayhead, shownStep } from './shown-step.ts';

/**
 * The button number alone is not enough, since a press with button 0 can still count as a
 * secondary click.
 */
const isMainPress = (event: ReactPointerEvent): boolean => event.button === 0 && !isSecondaryClick(event);

export function pressKeyframe(event: ReactPointerEvent, pressed: KeyframeReference, begin: BeginDrag): void {
  const shown = shownStep();
  // Returns before the event is stopped, so other presses still reach the elements around the
  // keyframe.
  if (!isMainPress(event) || !shown) return;
  event.stopPropagation();
  // With a modifier the press only adds to or takes from the selection; no drag begins.
  if (event.shiftKey || event.metaKey || event.ctrlKey) {
    toggleKeyframe(pressed);
    return;
  }
  // Pressing one of several selected keyframes must keep them all, or they could not be dragged
  // together. Reducing the selection to the pressed one waits for the click handler below.
  if (!chosenKeyframes.getState().ids.has(pressed.keyframeId)) chooseKeyframes([pressed]);
  const resolved = resolveKeyframeEntries(chosenKeyframes.getState().entries, shown.step);
  const held = resolved.find(({ keyframe }) => keyframe.id === pressed.keyframeId);
  if (!held) return;
  const { time } = held.keyframe;
  // Moving shifts every keyframe by the same amount and reads neither handle nor anchor. `held` is
  // passed on so that the playhead can follow the keyframe under the pointer.
  beginKeyframes(event, begin, resolved, { mode: 'move', handle: time, anchor: 0 }, held, () => {
    chooseKeyframes([pressed]);
    goToKeyframe(pressed);
  });
}

/** The playhead moves to the keyframe. */
export function goToKeyframe(reference: KeyframeReference): void {
  const shown = shownStep();
  const [found] = shown ? resolveKeyframeEntries([reference], shown.step) : [];
  if (!shown || !found) return;
  // Playback stops first, as it would otherwise carry the playhead on from the keyframe.
  stopTransport();
  movePlayhead(shown, found.keyframe.time);
}

export function pressStretch(event: ReactPointerEvent, side: 'start' | 'end', begin: BeginDrag): void {
  const shown = shownStep();
  if (!isMainPress(event) || !shown) return;
  event.stopPropagation();
  const resolved = resolveKeyframeEntries(chosenKeyframes.getState().entries, shown.step);
  const { from, to } = chosenSpan(resolved);
  // The side that is pressed moves and the other stays. With keyframes from 1 to 3 s, pressing the
  // start gives handle 1 and anchor 3. The two must differ, because the stretch divides by their
  // distance.
  const [handle, anchor] = side === 'start' ? [from, to] : [to, from];
  beginKeyframes(event, begin, resolved, { mode: 'stretch', handle, anchor });
}

export function pressMoveStart(
  event: ReactPointerEvent,
  pressed: KeyframeReference,
  { time, earliest }: DelayedStart,
  begin: BeginDrag,
): void {
  const shown = shownStep();
  if (!isMainPress(event) || !shown) return;
  event.stopPropagation();
  // Selects this keyframe alone, whatever was chosen before, because a drag of a start changes
  // just one.
  chooseKeyframes([pressed]);
  const resolved = resolveKeyframeEntries([pressed], shown.step);
  // `earliest` is what the start snaps to when it is dragged close, and it is then written as 0.
  beginKeyframes(event, begin, resolved, { mode: 'start', handle: time, anchor: earliest });
}

export function chosenSpan(resolved: readonly Pick<ResolvedKeyframe, 'keyframe'>[]) {
  const times = resolved.map(({ keyframe }) => keyframe.time);
  return { from: smallest(times), to: Math.max(...times.slice(0, 1), ...times) };
}

function beginKeyframes(
  event: ReactPointerEvent,
  begin: BeginDrag,
  resolved: readonly ResolvedKeyframe[],
  kind: Pick<KeyframeDrag, 'mode' | 'handle' | 'anchor'>,
  followed?: ResolvedKeyframe,
  click?: () => void,
): void {
  // Each caller has found a shown step within the same event. The aim is fixed here, so the
  // release writes to the step that was pressed even if another is shown by then.
  const { aim } = shownStep()!;
  const track = event.currentTarget.closest<HTMLElement>('.timeline-track');
  const panel = event.currentTarget.closest<HTMLElement>('.timeline');
  if (!track || !panel) return;
  // A snapshot from the moment of the press. Every pointer position is measured against it, so
  // rounding does not add up over many moves, and dragging back to the start restores the old
  // times.
  const drag: KeyframeDrag = {
    ...kind,
    startX: event.clientX,
    scale: Number(panel.dataset['shown']),
    width: track.getBoundingClientRect().width,
    keyframes: resolved.map(({ keyframe: { id, time, start } }) => ({ key: id, startTime: time, begins: start })),
  };
  const editAt = ({ clientX }: PointerEvent): TimelineEdit => {
    const { times, starts } = keyframeDragTimes(drag, clientX);
    const keyframes = resolved.map(({ curve, keyframe }) => {
      // Only what the drag changes is present: a start drag returns no times, and a keyframe
      // without a delayed start has none here. Leaving those fields out keeps them from being
      // overwritten with undefined.
      const [time, start] = [times.get(keyframe.id), starts.get(keyframe.id)];
      return {
        ...referenceTo({ curve, keyframe }),
        ...(time !== undefined && { time }),
        ...(start !== undefined && { start }),
      };
    });
    return { kind: 'move', keyframes };
  };
  // Settled once per press. When editing is unavailable the gesture still begins, so a click can
  // select and go to the keyframe, but moving and releasing change nothing.
  const mayEdit = !editingUnavailable(runtimeNow());
  begin(event, {
    move: (moved) => {
      if (!mayEdit) return;
      stopTransport();
      // Each move replaces the edit being tried, without writing it to the history.
      tryTimelineEdit(aim, editAt(moved));
    },
    release: (released) => {
      // The edit is reckoned once more from the place of release, which may differ from the last
      // move.
      if (mayEdit) void writeTimelineEdit(aim, editAt(released), { followed: followed?.keyframe });
    },
    // Passing null takes the held keyframes back, so the timeline and canvas show the stored times
    // again.
    cancel: () => tryTimelineEdit(aim, null),
    ...(click && { click }),
  });
}
