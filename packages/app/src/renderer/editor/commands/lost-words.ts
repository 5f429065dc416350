/** Tells an author whose words somebody else has deleted with their slide or object, and offers to bring them back. */
import { text } from '@velmora/core/interface/text/current-text';
import type { LostWords, LostWordsAnswer } from '../../../shared/contracts/runtime-edits.ts';
import type { RuntimeSnapshot } from '../../../shared/contracts/runtime-snapshot.ts';
import { fadeNotice, noticeState, showNotice, withdrawNotice } from '../../session/notices.ts';
import { windowSession } from '../state/editor-page.ts';
import { forgetLostWords, lostWords } from '../state/lost-words.ts';
import { turnDocument } from './history.ts';

/**
 * The returned function ends both the subscription and the listening for presses. Notices that
 * tell has already shown keep their own subscriptions.
 */
export function followLostWords(): () => void {
  const ends = [lostWords.subscribe(({ words }) => words && void tell(words))];
  // Events that a script dispatches aren't trusted, so only a real press makes the words
  // forgotten. Capturing notices it even where an element below stops the event.
  const press = (event: PointerEvent): void => void (event.isTrusted && forgetLostWords());
  window.addEventListener('pointerdown', press, { capture: true });
  ends.push(() => window.removeEventListener('pointerdown', press, { capture: true }));
  return () => ends.forEach((end) => end());
}

async function tell(words: LostWords): Promise<void> {
  const answer = await windowSession()
    .runtime.lostWords(words)
    .catch(() => null); // the window is closing
  if (answer?.step === undefined) {
    // Other words may have been lost during the wait. They have a call of their own and must not
    // be forgotten here.
    if (lostWords.getState().words === words) forgetLostWords();
    return;
  }
  const { step } = answer;
  const { label } = text.commands.undo;
  const { bringsBack: info } = text.presentationRuntime.wordsLost;
  const run = () => turnDocument('undo', step);
  const message = sentenceOf(answer);
  showNotice(message, 'persistent', { action: { label, info, run } });
  // Has to follow showNotice, because it takes the notice that is current at that moment.
  fadeOnceForgotten(words);
  const { runtime } = windowSession();
  const sessionId = runtime.getState().snapshot?.sessionId;
  // The watch ends when the presentation closes or changes, when another message has taken the
  // place of this one, or when the words are back in the document, by whatever way they returned.
  const stop = runtime.subscribe(({ snapshot }) => {
    const isOpen = snapshot !== null && snapshot.sessionId === sessionId;
    if (!isOpen) forgetLostWords();
    const isShown = noticeState.getState().notice?.message === message;
    if (isOpen && isShown && !standsIn(snapshot, words)) return;
    stop();
    withdrawNotice(message);
  });
}

/** Until then the author's keys do nothing, and it says why. */
function fadeOnceForgotten(words: LostWords): void {
  const { notice } = noticeState.getState();
  // The words may have been forgotten or replaced while the answer was awaited. No later change
  // would then start the fading, so it starts now.
  if (lostWords.getState().words !== words) return fadeNotice(notice);
  const stop = lostWords.subscribe(() => {
    stop();
    fadeNotice(notice);
  });
}

/**
 * Without an objectId the slide itself was lost, and its return is enough. Otherwise the object
 * must be on it again as well.
 */
function standsIn({ document }: RuntimeSnapshot, { slideId, objectId }: LostWords): boolean {
  const slide = document.presentation.slides.find(({ id }) => id === slideId);
  return slide !== undefined && (objectId === undefined || slide.objects.some(({ id }) => id === objectId));
}

function sentenceOf({ isSlide = false, version }: LostWordsAnswer): string {
  const { slide, text: words, kept } = text.presentationRuntime.wordsLost;
  const what = isSlide ? slide : words;
  return version === undefined ? what : text.notices.sentences([what, kept(version)]);
}
