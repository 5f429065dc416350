/**
 * Steps of the presentation's history that are being undone or redone. Their changes come like those of others; whoever
 * shows them leads the author there, and what he types meanwhile is meant for what they bring.
 */
import type { HistoryDirection } from '../../shared/history-step-names.ts';

/** Milliseconds from the answer until everybody who shows the change has done so. */
const SHOWN_WITHIN = 300;
/** A window that nobody sees paints no frames. */
const FRAME_WITHIN = 100;

interface Turn {
  readonly direction: HistoryDirection;
}

/** Asked for, and not on the screen yet. */
let underway = 0;
/** The last one, until somebody leads the author to its change. */
let unseen: Turn | undefined;
const listeners = new Set<() => void>();

/** @param turn settles once the window has the outcome */
export async function turning<Answer>(direction: HistoryDirection, turn: () => Promise<Answer>): Promise<Answer> {
  const own = { direction };
  unseen = own;
  underway += 1;
  try {
    const answer = await turn();
    await nextFrame();
    return answer;
  } finally {
    underway -= 1;
    for (const listener of listeners) listener();
    setTimeout(() => unseen === own && takeTurn(), SHOWN_WITHIN);
  }
}

export const isTurning = (): boolean => underway > 0;

/** Asked once for each change: what follows is somebody's work. */
export function takeTurn(): HistoryDirection | undefined {
  const turn = unseen;
  unseen = undefined;
  return turn?.direction;
}

function nextFrame(): Promise<void> {
  return new Promise((resolve) => {
    const timer = setTimeout(resolve, FRAME_WITHIN);
    requestAnimationFrame(() => {
      clearTimeout(timer);
      setTimeout(resolve);
    });
  });
}

/** @param listener called when one has ended */
export function followTurns(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}
