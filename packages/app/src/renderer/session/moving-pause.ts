/**
 * The pause while the host moves the presentation onto the document of somebody who has it open, too. Other pauses let
 * words go on, which only arrive later then; these would be lost.
 */
import { MOVES_DOCUMENT } from '../../shared/contracts/flush.ts';
import type { RuntimeStateStore } from './runtime-state.ts';

export const movingPause = (runtime: Pick<RuntimeStateStore, 'getState' | 'subscribe'>) => ({
  isOn: () => runtime.getState().inputPausedReason === MOVES_DOCUMENT,
  subscribe: (listener: () => void) => runtime.subscribe(listener),
});
