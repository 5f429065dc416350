/**
 * Stops what plays as soon as its slide is no longer the one that is shown, or has changed, and leaves a step that isn't
 * there any more. The host hears when something plays, and leaves the processor to it.
 */
import { pageHost } from '../kit/page/page-host.ts';
import { stopTransport, type TransportState, transportState } from '../session/step-transport.ts';
import { isRuntimeReadOnly, type RuntimeState } from '../session/runtime-state.ts';
import { windowSession } from './state/editor-page.ts';
import { activeSlideOf } from './state/shown-objects.ts';

const plays = ({ playback }: TransportState): boolean => playback !== null && !playback.preparing;

export function followTransport(): () => void {
  const endTelling = transportState.subscribe((state, before) => {
    if (plays(state) !== plays(before)) pageHost().authorActivity(plays(state) ? 'watch' : 'watched');
  });
  const end = windowSession().runtime.subscribe((state, before) => {
    leaveGoneSteps(state, before);
    const { playback } = transportState.getState();
    if (!playback) return;
    const [slide, known] = [activeSlideOf(state), activeSlideOf(before)];
    const { slideId, stepId } = playback.source;
    const isShown = slide?.id === slideId && (slide === known || slide.steps.some(({ id }) => id === stepId));
    if (!isShown || isRuntimeReadOnly(state)) stopTransport();
  });
  return () => {
    end();
    stopTransport();
    endTelling();
  };
}

/** Undo takes steps away, and so do other people and programs. */
function leaveGoneSteps({ snapshot }: RuntimeState, { snapshot: before }: RuntimeState): void {
  if (!snapshot || !before || snapshot === before) return;
  const { scopes } = windowSession();
  const { slideId } = scopes.getState().editing;
  const [now, known] = [snapshot, before].map(({ document }) =>
    document.presentation.slides.find(({ id }) => id === slideId),
  );
  if (!known || now?.steps === known.steps) return;
  const left = new Set(now?.steps.map(({ id }) => id));
  const gone = known.steps.flatMap(({ id }) => (left.has(id) ? [] : [id]));
  if (gone.length > 0) scopes.leaveSteps(known, gone);
}
