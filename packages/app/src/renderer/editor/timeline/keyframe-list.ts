/** What commands and keys do with the selected keyframes. */
import { text } from '@velmora/core/interface/text/current-text';
import { showNotice } from '../../session/notices.ts';
import { editingUnavailable } from '../../session/runtime-state.ts';
import { stopTransport } from '../../session/step-transport.ts';
import { copied, writeClipboard } from '../commands/clipboard/system-clipboard.ts';
import { runtimeNow } from '../state/editor-page.ts';
import { timingList } from '../state/timing-list.ts';
import { chooseKeyframes, chosenKeyframes, referenceTo, resolveKeyframeEntries } from './chosen-keyframes.ts';
import { copiedKeyframes, keyframesAt, readKeyframeClipboard } from './clipboard.ts';
import { writeTimelineEdit } from './held-keyframes.ts';
import { followShownStep, playheadTime, shownStep } from './shown-step.ts';

export function chosenNow() {
  const shown = shownStep();
  return shown ? resolveKeyframeEntries(chosenKeyframes.getState().entries, shown.step) : [];
}

export async function deleteKeyframes(): Promise<unknown> {
  const [shown, chosen] = [shownStep(), chosenNow()];
  if (!shown || chosen.length === 0 || editingUnavailable(runtimeNow())) return undefined;
  stopTransport();
  chooseKeyframes([]);
  return writeTimelineEdit(shown.aim, { kind: 'remove', keyframes: chosen.map(referenceTo) });
}

export async function copyKeyframes(): Promise<boolean> {
  const chosen = chosenNow();
  if (chosen.length === 0) return false;
  const record = JSON.stringify(copiedKeyframes(chosen));
  await copied(() => writeClipboard('keyframes', record, ''));
  return true;
}

/** At the playhead. */
async function pasteKeyframes(record: string): Promise<unknown> {
  const [shown, keyframes] = [shownStep(), readKeyframeClipboard(record)];
  if (!shown || !keyframes || editingUnavailable(runtimeNow())) return undefined;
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
  const result = await writeTimelineEdit(shown.aim, { kind: 'paste', keyframes: pasted });
  if (result?.status === 'applied') chooseKeyframes(pasted);
  return result;
}

/** Commands find the timeline's keyframes for as long as it is shown. */
export function offerTimingList(): () => void {
  const tell = (): void => {
    const isAny = chosenNow().length > 0;
    const { list } = timingList.getState();
    const canDelete = isAny && !editingUnavailable(runtimeNow());
    if (list?.canCopy === isAny && list.canDelete === canDelete) return;
    timingList.setState({
      list: { canCopy: isAny, canDelete, copy: copyKeyframes, delete: deleteKeyframes, paste: pasteKeyframes },
    });
  };
  tell();
  const ends = [chosenKeyframes.subscribe(tell), followShownStep(tell)];
  return () => {
    for (const end of ends) end();
    timingList.setState({ list: null });
  };
}
