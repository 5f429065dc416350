/**
 * Stops what plays as soon as its slide is no longer the one that is shown, or has changed. The host hears when something
 * plays, and leaves the processor to it.
 */
import { pageHost } from '../kit/page/page-host.ts';
import { stopTransport, type TransportState, transportState } from '../session/step-transport.ts';
import { isRuntimeReadOnly } from '../session/runtime-state.ts';
import { windowSession } from './state/editor-page.ts';
import { activeSlideOf } from './state/shown-objects.ts';

const plays = ({ playback }: TransportState): boolean => playback !== null && !playback.preparing;

export function followTransport(): () => void {
  const endTelling = transportState.subscribe((state, before) => {
    if (plays(state) !== plays(before)) pageHost().authorActivity(plays(state) ? 'watch' : 'watched');
  });
  const end = windowSession().runtime.subscribe((state, before) => {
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
