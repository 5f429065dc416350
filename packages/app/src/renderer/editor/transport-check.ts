/** Stops what plays as soon as its slide is no longer the one that is shown, or has changed. */
import { stopTransport, transportState } from '../session/step-transport.ts';
import { isRuntimeReadOnly } from '../session/runtime-state.ts';
import { editorSession } from './state/editor-page.ts';
import { activeSlideOf } from './state/shown-objects.ts';

export function followTransport(): () => void {
  const end = editorSession().runtime.subscribe((state, before) => {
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
  };
}
