/** The show that starts from this window: one at a time, from the press until it runs. */
import { createStore } from 'zustand/vanilla';
import type { RenderingProgress } from '../../../shared/contracts/presenting.ts';

export interface PresentPress {
  /** In milliseconds of the page's clock. */
  readonly at: number;
  readonly isCancelled: boolean;
  /** It takes long enough for its author to be told. */
  readonly isShown: boolean;
}

export interface ShowStart {
  readonly press: PresentPress | null;
  /** Shown in a dialog. */
  readonly preparation: RenderingProgress | null;
  /** A show of this window runs. */
  readonly isRunning: boolean;
}

export const showStart = createStore<ShowStart>(() => ({ press: null, preparation: null, isRunning: false }));
