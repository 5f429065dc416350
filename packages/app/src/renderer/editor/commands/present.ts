/**
 * Presenting: the host makes the show of what the author has written until now, and the window tells only of what takes
 * long. When the show is over, the editor stands on the slide on which it ended.
 */
import type { PresentMode, PresentRequest, ShowRendering } from '../../../shared/contracts/presenting.ts';
import { dialogStands } from '../../kit/dialogs/dialog-stack.ts';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { showNotice } from '../../session/notices.ts';
import { presentingBridge, runtimeNow, windowSession } from '../state/editor-page.ts';
import { selectionNow, selectSlides } from '../state/selection.ts';
import { type PresentPress, showStart } from '../state/show-start.ts';

/** After so many milliseconds a start is told on its button, and then in a dialog. */
const TOLD_AFTER = 300;
const DIALOG_AFTER = 900;

export const presentCurrent = (mode?: PresentMode) => (): Promise<void> => {
  const slides = runtimeNow().snapshot?.document.presentation.slides ?? [];
  const active = selectionNow()?.activeSlideId;
  const slideIndex = slides.findIndex(({ id }) => id === active) + 1;
  return startShow({ slideIndex, stays: true, ...(mode && { mode }) });
};

export const presentFromStart = (): Promise<void> => startShow({ slideIndex: 1 });

/** The slide that was selected then. Whoever has gone on since stays where they are. */
let startedOn: string | null | undefined;

async function startShow({ slideIndex, ...way }: Omit<PresentRequest, 'sessionId'>): Promise<void> {
  const sessionId = runtimeNow().snapshot?.sessionId;
  if (sessionId === undefined || showStart.getState().press) return;
  startedOn = selectionNow()?.activeSlideId;
  let press: PresentPress = { at: performance.now(), isCancelled: false, isShown: false };
  showStart.setState({ press });
  const tell = setTimeout(() => {
    const { press: now } = showStart.getState();
    if (now) showStart.setState({ press: { ...now, isShown: true } });
  }, TOLD_AFTER);
  const letKeysGo = keepKeysForShow();
  try {
    await windowSession().runtime.settle(); // all that was typed goes along
    press = showStart.getState().press ?? press;
    if (press.isCancelled) return;
    const request = { sessionId, slideIndex: Math.max(1, slideIndex), ...way };
    showStart.setState({ isRunning: await presentingBridge().runtimePresent(request) });
  } catch (error) {
    showNotice(failureSentence(error, runtimeNow().snapshot), 'transient', { failure: true });
  } finally {
    letKeysGo();
    clearTimeout(tell);
    showStart.setState({ press: null });
  }
}

/**
 * Until the show has the keyboard, Escape can only mean its start, and other keys the show: unseen, they would change the
 * slides.
 */
function keepKeysForShow(): () => void {
  const press = (event: KeyboardEvent): void => {
    const isEscape = event.key === 'Escape' && !event.isComposing;
    const isCommand = event.ctrlKey || event.metaKey || event.altKey;
    if (!isEscape && (isCommand || dialogStands())) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    if (isEscape) cancelShowStart();
  };
  window.addEventListener('keydown', press, { capture: true });
  return () => window.removeEventListener('keydown', press, { capture: true });
}

export function cancelShowStart(): void {
  const { press } = showStart.getState();
  showStart.setState({ press: press && { ...press, isCancelled: true }, preparation: null });
  const sessionId = runtimeNow().snapshot?.sessionId;
  if (press && sessionId !== undefined) void presentingBridge().runtimeCancelPresent({ sessionId });
}

export function followShows(): () => void {
  const ends = [
    followPreparations(),
    presentingBridge().onShowEnded(({ sessionId, slideId }) => {
      showStart.setState({ isRunning: false });
      const { snapshot } = runtimeNow();
      const isThere = snapshot?.document.presentation.slides.some(({ id }) => id === slideId);
      const isWaiting = selectionNow()?.activeSlideId === startedOn && !editorSessions.session;
      if (snapshot?.sessionId === sessionId && isThere && isWaiting) void selectSlides([slideId]);
    }),
  ];
  return () => {
    for (const end of ends) end();
  };
}

/** What is ready soon is never told: the dialog would only flash. */
function followPreparations(): () => void {
  let followed: string | null = null;
  let latest: ShowRendering['progress'] = null;
  let due: ReturnType<typeof setTimeout> | undefined;
  const hide = (): void => {
    clearTimeout(due);
    due = undefined;
    showStart.setState({ preparation: null });
  };
  const show = (): void => {
    due = undefined;
    const isDone = latest !== null && 'done' in latest && latest.done >= latest.total;
    if (!isDone && !showStart.getState().press?.isCancelled) showStart.setState({ preparation: latest });
  };
  return presentingBridge().onShowRendering(({ sessionId, sheet, progress }) => {
    if (sessionId !== runtimeNow().snapshot?.sessionId) return;
    if (progress === null) {
      if (sheet !== followed) return;
      followed = null;
      hide();
      return;
    }
    followed = sheet;
    latest = progress;
    const { press, preparation } = showStart.getState();
    if (preparation || 'failed' in progress) showStart.setState({ preparation: progress });
    else due ??= setTimeout(show, Math.max(0, (press?.at ?? performance.now()) + DIALOG_AFTER - performance.now()));
  });
}
