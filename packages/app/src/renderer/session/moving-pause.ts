/**
 * The pause while the host moves the presentation onto the document of somebody who has it open, too. Other pauses let
 * words go on, which only arrive later then; these would be lost.
 */
import { MOVES_DOCUMENT } from '../../shared/contracts/flush.ts';
import { followTurns, isTurning } from '../kit/history-turn.ts';
import type { RuntimeStateStore } from './runtime-state.ts';

export const movingPause = (runtime: Runtime) => ({
  isOn: () => runtime.getState().inputPausedReason === MOVES_DOCUMENT,
  subscribe: (listener: () => void) => runtime.subscribe(listener),
});

/** The same for letters alone: those that follow an undo would go with the words that it takes away. */
export const typingPause = (runtime: Runtime) => {
  const moving = movingPause(runtime);
  return {
    isOn: () => moving.isOn() || isTurning(),
    subscribe(listener: () => void) {
      const stops = [moving.subscribe(listener), followTurns(listener)];
      return () => stops.forEach((stop) => stop());
    },
  };
};

type Runtime = Pick<RuntimeStateStore, 'getState' | 'subscribe'>;
