/** What commands and keys do with the selected keyframes. */
import { text } from '@velmora/core/interface/text/current-text';
import { createStore } from 'zustand/vanilla';
import { showNotice } from '../../session/notices.ts';
import { editingUnavailable } from '../../session/runtime-state.ts';
import { stopTransport } from '../../session/step-transport.ts';
import { copied, writeClipboard } from '../commands/clipboard/system-clipboard.ts';
import { chosenItem, type TimelineItem } from '../state/animation/chosen-item.ts';
import { runtimeNow } from '../state/editor-page.ts';
import { timingList } from '../state/timing-list.ts';
import {
  chooseKeyframes,
  chosenKeyframes,
  landedKeyframes,
  referenceTo,
  resolveKeyframeEntries,
} from './chosen-keyframes.ts';
import { copiedKeyframes, keyframesAt, readKeyframeClipboard } from './clipboard.ts';
import { writeTimelineEdit } from './held-keyframes.ts';
import { clipAt, removeEffect, writeItem } from './item-edits.ts';
import { followShownStep, playheadTime, shownStep } from './shown-step.ts';

/**
 * Entries are resolved anew against the step on show at each call, so the result is empty when no
 * step is shown.
 */
export function chosenNow() {
  const shown = shownStep();
  return shown ? resolveKeyframeEntries(chosenKeyframes.getState().entries, shown.step) : [];
}

/** Whatever is selected in the timeline: keyframes, or else a clip or an effect. */
async function deleteChosen(): Promise<unknown> {
  const item = chosenItemNow();
  if (!item) return deleteKeyframes();
  // The selection is let go before the write; the ids needed for it are already held in `item`.
  chosenItem.setState({ item: null });
  if (item.cueId !== undefined) return writeItem(clipAt(item.stepId, item.cueId, null));
  return removeEffect(item.stepId, item.objectId);
}

/**
 * The stored item may belong to a step or slide that is no longer shown. It then counts as nothing
 * selected, and deleting falls through to keyframes.
 */
function chosenItemNow(): TimelineItem | null {
  const [shown, { item }] = [shownStep(), chosenItem.getState()];
  return item && item.stepId === shown?.step.id && item.slideId === shown.slide.id ? item : null;
}

export async function deleteKeyframes(): Promise<unknown> {
  // The keyframes must be resolved before the selection is emptied below, or there would be
  // nothing left to remove.
  const [shown, chosen] = [shownStep(), chosenNow()];
  if (!shown || chosen.length === 0 || editingUnavailable(runtimeNow())) return undefined;
  stopTransport();
  chooseKeyframes([]);
  return writeTimelineEdit(shown.aim, { kind: 'remove', keyframes: chosen.map(referenceTo) });
}

/** False when others are selected by the time they are copied: cutting would delete those. */
export async function copyKeyframes(): Promise<boolean> {
  const [chosen, before] = [chosenNow(), chosenKeyframes.getState()];
  if (chosen.length === 0) return false;
  const record = JSON.stringify(copiedKeyframes(chosen));
  await copied(() => writeClipboard('keyframes', record, ''));
  keyframesCopied.setState({ any: true });
  // Compares the state object itself, which the store replaces with each change. Selecting
  // something else during the clipboard write therefore gives false, even if the same keyframes
  // were chosen again.
  return chosenKeyframes.getState() === before;
}

/** Whether there was anything to paste here: nobody may look at the clipboard before its author pastes. */
export const keyframesCopied = createStore<{ readonly any: boolean }>(() => ({ any: false }));

/** At the playhead. */
async function pasteKeyframes(record: string): Promise<unknown> {
  const [shown, keyframes] = [shownStep(), readKeyframeClipboard(record)];
  if (!shown || !keyframes || editingUnavailable(runtimeNow())) return undefined;
  // Keyframes name their objects by id, so those copied from objects that this slide lacks are
  // left out, and the rest are still pasted.
  const isThere = new Set(shown.slide.objects.map(({ id }) => id));
  const pasted = keyframesAt(
    keyframes.filter(({ objectId }) => isThere.has(objectId)),
    playheadTime(shown),
  );
  if (pasted.length === 0) {
    showNotice(text.animation.refusals.keyframeChanged);
    return undefined;
  }
  stopTransport();
  // Taken right before the write, to tell afterwards whether the selection was touched in the
  // meantime.
  const chosen = chosenKeyframes.getState();
  const result = await writeTimelineEdit(shown.aim, { kind: 'paste', keyframes: pasted });
  // Whoever has selected something else since goes on with that.
  const step = shownStep()?.step;
  // The pasted keyframes are looked up in the step as it is after the write, since the one read at
  // the start did not hold them yet.
  if (result?.status === 'applied' && step && chosenKeyframes.getState() === chosen) {
    chooseKeyframes(landedKeyframes(pasted, step));
  }
  return result;
}

/** Commands find the timeline's keyframes for as long as it is shown. */
export function offerTimingList(): () => void {
  const tell = (): void => {
    const isAny = chosenNow().length > 0;
    const { list } = timingList.getState();
    const canDelete = (isAny || chosenItemNow() !== null) && !editingUnavailable(runtimeNow());
    // Skips the update when neither flag has changed, so that moving from one selection to another
    // does not wake the subscribers. With no list yet, the comparison fails and one is offered.
    if (list?.canCopy === isAny && list.canDelete === canDelete) return;
    timingList.setState({
      list: { canCopy: isAny, canDelete, copy: copyKeyframes, delete: deleteChosen, paste: pasteKeyframes },
    });
  };
  // Subscriptions report later changes only, so the present state has to be told once by hand.
  tell();
  const ends = [chosenKeyframes.subscribe(tell), chosenItem.subscribe(tell), followShownStep(tell)];
  // The subscriptions end before the list is cleared, so no late change can offer it again.
  return () => {
    for (const end of ends) end();
    timingList.setState({ list: null });
  };
}
