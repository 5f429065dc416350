/** Keys in the timeline. Delete, copy and paste are commands, which find the keyframes by themselves. */
import { LEAST_POSITIVE, wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import type { KeyboardEvent } from 'react';
import { isTextEntry } from '../../kit/focus/elements.ts';
import { isTaken, takeKey } from '../../kit/focus/taken-keys.ts';
import { editingUnavailable } from '../../session/runtime-state.ts';
import { stopTransport } from '../../session/step-transport.ts';
import { nudgeKey } from '../commands/keys/arrow-keys.ts';
import { keptInTime } from '../plans/animation/keyframes/timeline-edit.ts';
import { previewStep } from '../state/animation/auditions.ts';
import { runtimeNow, windowSession } from '../state/editor-page.ts';
import { chooseKeyframes, chosenKeyframes, referenceTo } from './chosen-keyframes.ts';
import { writeTimelineEdit } from './held-keyframes.ts';
import { chosenNow } from './keyframe-list.ts';
import { chooseAllKeyframes } from './marquee.ts';
import { isStepPlaying, movePlayhead, playheadTime, type ShownStep, shownStep } from './shown-step.ts';
import type { ObjectRows } from './step-rows.ts';

/**
 * Takes a key only when nobody took it before, no text is being typed and takes() acted on it. The
 * order matters: takes() changes things while it answers, so it has to come last in the condition.
 */
export function timelineKey(event: KeyboardEvent, shown: ShownStep, rows: readonly ObjectRows[]): void {
  const isField = event.target instanceof Element && isTextEntry(event.target);
  if (isTaken(event) || isField || !takes(event, shown, rows)) return;
  takeKey(event);
  // Reached only for keys that did something here. An unused key keeps its default and stays free
  // for other handlers.
  event.preventDefault();
}

/**
 * Does the work of the key and tells whether there was any. False leaves the event untouched, as
 * with Escape when no keyframe is chosen.
 */
function takes(event: KeyboardEvent, shown: ShownStep, rows: readonly ObjectRows[]): boolean {
  const { key, code, altKey, shiftKey, ctrlKey, metaKey } = event;
  if (key === 'Escape') {
    // Has to be read before the next line empties the list.
    const isAny = chosenKeyframes.getState().entries.length > 0;
    chooseKeyframes([]);
    return isAny;
  }
  if ((ctrlKey || metaKey) && !altKey && !shiftKey && key.toLowerCase() === 'a') {
    chooseAllKeyframes(event.currentTarget as Element);
    return true;
  }
  // Whatever else is held with Control or Command is not for the timeline, so Ctrl+J never gets to
  // the letters below.
  if (ctrlKey || metaKey) return false;
  // The physical key is read with Option: code "KeyK" gives "k". Lower case makes Shift+K count as
  // "k" too.
  const letter = altKey ? code.slice('Key'.length).toLowerCase() : key.toLowerCase(); // Option makes other letters
  if (letter === 'j' || letter === 'k') {
    // With Option the key leads the other way.
    const isBack = !shiftKey && (letter === 'j') !== altKey;
    // What remains is J for back, K or Shift+K for on, and Option+K for back. Shift+J and Option+J
    // come out as not back and are refused, as are all of them while the step plays.
    if ((!isBack && (letter === 'j' || altKey)) || isStepPlaying(shown)) return false;
    goToNeighbour(shown, rows, isBack);
    return true;
  }
  if (key === ' ' && !altKey && !shiftKey) return takesSpace(event.target, shown);
  // Seconds for each press: a hundredth, or a tenth with Shift.
  const steps: Readonly<Record<string, number>> = { ArrowLeft: -0.01, ArrowRight: 0.01 };
  const step = Object.hasOwn(steps, key) ? steps[key]! : undefined;
  if (step === undefined || altKey || !isKeyframe(event.target)) return false;
  return nudge(shiftKey ? step * 10 : step, (event.target as HTMLElement).dataset['keyframe']);
}

/** A playhead that stands on the keyframe with the keyboard stays on it: else the next edit would key beside it. */
function nudge(asked: number, focusedId: string | undefined): boolean {
  // Both are read at the moment of the key, not taken from the last render, so quick repeats start
  // from the times that hold now.
  const [shown, chosen] = [shownStep(), chosenNow()];
  if (!shown || chosen.length === 0 || editingUnavailable(runtimeNow())) return false;
  const times = chosen.map(({ keyframe }) => keyframe.time);
  // One delta for all chosen keyframes keeps the distances between them. What follows uses this
  // delta, not the asked one.
  const delta = keptInTime(times, asked);
  const focused = chosen.find(({ keyframe }) => keyframe.id === focusedId)?.keyframe;
  // Asked before the edit is written, while the playhead and the old time can still be compared.
  // The tolerance absorbs rounding in the fractions.
  const isThere = focused !== undefined && Math.abs(playheadTime(shown) - focused.time) < LEAST_POSITIVE;
  // Built from the step and the chosen ids: repeats with the same choice share a key, and another
  // choice or step gets its own.
  const coalesceKey = nudgeKey([shown.step.id, ...chosen.map(({ keyframe }) => keyframe.id)].join(' '));
  const edit = { kind: 'nudge', keyframes: chosen.map(referenceTo), delta } as const;
  void writeTimelineEdit(shown.aim, edit, { coalesceKey });
  // With the keyframe at 0.5 and a delta of 0.01 the playhead goes to 0.51, rounded to whole
  // microseconds.
  if (isThere) windowSession().scopes.movePlayhead(shown.step.id, wholeMicroseconds(focused.time + delta));
  return true;
}

const isKeyframe = (target: EventTarget): boolean =>
  target instanceof Element && target.matches('.timeline-keyframe, .timeline-point');

/** Controls have Space to themselves, but for the ruler. */
function takesSpace(target: EventTarget, shown: ShownStep): boolean {
  // Looks upwards too, as the target may be something inside the control.
  const control = target instanceof Element ? target.closest('button, input, select, textarea, [role="slider"]') : null;
  if (control && !control.matches('.timeline-ruler')) return false;
  togglePlaying(shown);
  return true;
}

export function togglePlaying(shown: ShownStep): void {
  if (isStepPlaying(shown)) stopTransport();
  else previewStep(shown.step.id);
}

/** To the next keyframe that is listed, or the one before. */
function goToNeighbour(shown: ShownStep, rows: readonly ObjectRows[], isBack: boolean): void {
  const now = playheadTime(shown);
  const times = rows.flatMap(({ curves }) => curves.flatMap(({ keyframes }) => keyframes.map(({ time }) => time)));
  // Strict comparisons skip a keyframe right under the playhead. With keyframes at 0.5, 1 and 2
  // and the playhead at 1, back gives 0.5 and on gives 2. The times need no sorting.
  const next = isBack
    ? times.filter((time) => time < now).reduce((a, b) => Math.max(a, b), -1)
    : times.filter((time) => time > now).reduce((a, b) => Math.min(a, b), Infinity);
  // With no neighbour the result is -1 or Infinity, and both fail here. So does a keyframe after
  // the end of the step.
  if (next >= 0 && next <= shown.timed.pass) movePlayhead(shown, next);
}
